"""The race war's mini map."""
import math

from canvas import clear, linear, radial
from palette import *
from recipe import picture

# The middles of the regions, from the upper left corner; the layout's markers stand on them.
REGIONS = {1: (112, 122), 2: (308, 122), 3: (210, 182)}
CELL, SQUASH = 24, 0.62


def cells(middle):
    """A region is a patch of hexagons, seen at a slant."""
    for q in range(-2, 3):
        for r in range(-2, 3):
            if abs(q + r) <= 2 and (q, r) not in ((2, -2), (-2, 2), (0, 2), (0, -2)):
                x, y = middle[0] + CELL * 1.5 * q * 0.86, middle[1] + CELL * math.sqrt(3) * (r + q / 2) * SQUASH * 0.86
                yield [(x + CELL * 0.8 * math.cos(i * math.pi / 3), y + CELL * 0.8 * SQUASH * math.sin(i * math.pi / 3))
                       for i in range(6)]


@picture("img/war/minimap.png", 420, 300)
def table(c):
    c.oval(210, 146, 204, 100).fill(radial(210, 146, 210, clear(STEEL, 0.9), clear(NIGHT, 0.9)))
    for share, alpha in ((1, 0.9), (0.95, 0.3), (0.62, 0.18), (0.3, 0.18)):
        c.oval(210, 146, 204 * share, 100 * share).line(CYAN, 1.5, alpha)
    for step in range(48):
        x, y = math.cos(step * math.pi / 24), math.sin(step * math.pi / 24)
        c.shape((210 + 194 * x, 146 + 95 * y), (210 + 203 * x, 146 + 99.5 * y), closed=False).line(CYAN, 1.2, 0.5)
    for middle in REGIONS.values():
        for corners in cells(middle):
            c.shape(*corners).line(LINE, 1, 0.45)
    c.box(62, 249, 296, 22, cut=6).fill(NIGHT, 0.85)
    c.box(62, 249, 296, 22, cut=6).line(LINE, 1, 0.6)


@picture("img/war/minimap-region-%d.png", 420, 300, each=REGIONS)
def region(c, x, y):
    """White: the layout gives it its holder's colour."""
    for corners in cells((x, y)):
        c.shape(*corners).fill(radial(x, y, 90, clear(WHITE, 0.75), clear(WHITE, 0.3)))
        c.shape(*corners).line(WHITE, 1.2)


@picture("img/war/minimap-ring.png", 160, 104)
def ring(c):
    c.oval(80, 52, 76, 47).line(RED, 5, 0.5)
    c.oval(80, 52, 76, 47).line(WHITE, 1.5, 0.9)


@picture("img/war/minimap-point.png", 40, 40)
def point(c):
    c.circle(20, 20, 17).fill(NIGHT, 0.9)
    c.circle(20, 20, 17).line(RED, 2)
    c.symbol("\uf05b", 20, 20, 23, WHITE)


@picture("img/war/balance.png", 12, 12)
def balance(c):
    c.box().fill(linear(0, 0, 0, 12, "#ffffff", "#9a9a9a"))
