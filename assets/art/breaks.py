"""The breakthrough: its blockades, their stages, stars and boxes."""
import math

from backgrounds import space
from brushes import GOLD, aura, glyph, icon, sheen, solid
from canvas import darker, lighter, mix, radial
from palette import *
from recipe import picture
from ships import PIRATES, view
from things import chest

# The colours of each blockade's sky, and who holds it.
BREAKS = {1: ("#b03238", "#2c3c5c", PIRATES), 2: ("#3fb4c4", "#4a5fb0", 1), 3: ("#b04fa8", "#2f6ab0", 2)}
# The largest class of ships at each stage.
STAGES = {10 * number + place: (*BREAKS[number], kind) for number in BREAKS for place, kind in enumerate((1, 2, 12, 3, 4, 14), 1)}


def fence(c, y, colour):
    """The blockade: buoys with a beam between them."""
    buoys = [(x, y + 26 * math.sin(x / 90)) for x in range(-20, int(c.width) + 60, 58)]
    for width, strength in ((12, 0.12), (5, 0.3), (1.5, 1)):
        c.shape(*buoys, closed=False).line(lighter(colour, 0.5), width, strength)
    for at in buoys:
        aura(c, lighter(colour, 0.4), 0.7, *at, 16)
        c.regular(*at, 6, 4).fill(WHITE)


# The height of each blockade's fence on its poster, and the class, place and size of its ships.
FORMATIONS = {1: (90, ((2, 70, 120, 0.26), (3, 215, 140, 0.3), (4, 145, 245, 0.64))),
              2: (270, ((1, 60, 55, 0.2), (12, 145, 150, 0.66), (2, 205, 295, 0.3))),
              3: (50, ((14, 145, 165, 0.66), (1, 60, 300, 0.24), (1, 140, 290, 0.24), (1, 220, 280, 0.24)))}


@picture("img/space/break-%d.jpg", 278, 350, each={number: (*BREAKS[number], *FORMATIONS[number]) for number in BREAKS})
def blockade(c, first, second, race, wall, ships):
    space(c, first, second, density=0.7)
    aura(c, first, 0.55, c.width * 0.7, c.height * 0.25, 240)
    aura(c, second, 0.6, c.width * 0.15, c.height * 0.85, 200)
    fence(c, wall, first)
    for kind, x, y, size in ships:
        view(c, race, kind, x, y, 62, 42, size)


@picture("img/space/break-scene-%d.jpg", 340, 190, each=STAGES)
def scene(c, first, second, race, kind):
    space(c, first, second, density=0.7)
    aura(c, first, 0.55, c.width * 0.7, c.height * 0.25, 240)
    aura(c, second, 0.6, c.width * 0.15, c.height * 0.85, 200)
    fence(c, 50, first)
    view(c, race, 1, 60, 70, 62, 42, 0.2)
    view(c, race, kind, 195, 108, 62, 42, 0.6)


@picture("img/space/break-stage-%d.png", 140, 140, each=STAGES)
def stage(c, first, second, race, kind):
    c.circle(70, 70, 65).fill(radial(70, 70, 65, mix(first, NIGHT, 0.35), mix(second, NIGHT, 0.8)))
    c.glow_inside(first, 10, 0.6).line(lighter(first, 0.5), 3)
    view(c, race, kind, 73, 72, 62, 42, 0.31)


def points(c):
    corners = [(46 if n % 2 == 0 else 21, math.radians(36 * n - 90)) for n in range(10)]
    return c.shape(*((50 + radius * math.cos(way), 54 + radius * math.sin(way)) for radius, way in corners))


@icon("img/space/break-star.png", 56)
def star(c):
    solid(points(c), sheen(GOLD))


@icon("img/space/break-star-off.png", 56)
def missing_star(c):
    points(c).fill(NIGHT, 0.8).line(LINE, 4, 0.6)


@icon("img/space/break-box-%s.png", 64, each={"later": (STEEL, MIST, "lock"), "now": (darker(AMBER, 0.15), GOLD, "star"), "taken": (PANEL, GREEN, "check")})
def box(c, colour, trim, sign):
    chest(c, colour, trim, sign)
