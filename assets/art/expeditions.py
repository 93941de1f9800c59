"""The five areas that expeditions go to."""
from backgrounds import space
from canvas import clear, radial
from palette import *
from planets import globe
from recipe import picture

# Two colours of the nebula, and the environment of the world before it.
AREAS = {1: (CYAN, "#3050c0", 1), 2: (GREEN, "#1f8fa0", 5), 3: ("#ff7a45", RED, 4), 4: (VIOLET, "#3050c0", 0), 5: (AMBER, "#ff9ee8", 2)}


@picture("img/space/expedition-%d-cell.jpg", 164, 210, each=AREAS, scale=164 / 240)
@picture("img/space/expedition-%d.jpg", 240, 306, each=AREAS)
def area(c, first, second, environment):
    space(c, first, second, 1.0, 0.34)
    c.circle(52, 60, 70).fill(radial(52, 60, 70, WHITE, clear(first, 0.35), clear(first, 0.1), clear(first, 0)))
    globe(c, 0, 52, 236, 15)
    globe(c, environment, 142, 170, 62)


@picture("img/space/search-ring.png", 320, 320)
def search_ring(c):
    for quarter in range(4):
        c.arc(160, 160, 154, 90 * quarter + 12, 90 * quarter + 78).line(CYAN, 5)
    c.circle(160, 160, 142).line(CYAN, 2, 0.6)
