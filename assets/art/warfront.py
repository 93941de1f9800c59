"""The race war's own screens: the map of the regions, the board's gauge and the radar."""
import math

from backgrounds import space
from brushes import glyph, icon, plate
from campaign import under_bars, world
from canvas import clear, linear, radial
from effects import particles
from palette import *
from recipe import picture, written

# A region is nineteen hexagons, seen at a slant; the layout's tiles stand on them.
CELL, SQUASH = 31, 0.72
SKIES = {1: ("#b0742c", "#7a2c35"), 2: ("#2c9c8a", "#2c4a9c"), 3: ("#6a3fb0", "#8a2c55")}


def hexagon(c, x, y, share):
    return c.shape(*((x + CELL * share * math.cos(i * math.pi / 3), y + CELL * share * SQUASH * math.sin(i * math.pi / 3)) for i in range(6)))


@picture("img/war/front-%d.jpg", 1440, 640, each=SKIES)
def front(c, first, second):
    space(c, first, second, density=0.38)
    world(c, 720, 1010, 520, first)
    c.box().fill(NIGHT, 0.35)
    under_bars(c)


@picture("img/war/region.png", 256, 200)
def region(c):
    """White: the layout gives it its holder's colour."""
    for q in range(-2, 3):
        for r in range(max(-2, -2 - q), min(2, 2 - q) + 1):
            hexagon(c, 128 + CELL * 1.5 * q, 100 + CELL * math.sqrt(3) * (r + q / 2) * SQUASH, 0.94)
            c.fill(radial(128, 100, 130, clear(WHITE, 0.5), clear(WHITE, 0.18))).line(WHITE, 1.4, 0.9)


@picture("img/war/region-tile.png", 62, 46)
def tile(c):
    hexagon(c, 31, 23, 0.8).fill(NIGHT, 0.6)


@icon("img/war/region-lost.png", 48)
def lost(c):
    plate(c, RED, "round")
    glyph(c, "ban", RED)


@picture("img/war/war-zone-%d-%s-line.png", 200, 14, each={(side, f"{n}{war}"): RED if war else colour
                                                           for side, colour in ((1, CYAN), (2, AMBER)) for n in SKIES for war in ("", "A")})
def line(c, colour):
    c.box().fill(linear(0, 0, 0, 14, clear(colour, 0), clear(colour, 0.6), clear(colour, 0)))
    c.box(0, 6, 200, 2).fill(colour)


@picture("img/war/alert-ring.png", 200, 200)
def ring(c):
    c.circle(100, 100, 96).fill(radial(100, 100, 96, clear(WHITE, 0), clear(WHITE, 0), clear(AMBER, 0.3))).line("#ffe9b0", 4)


@picture("img/war/gauge.png", 880, 40)
def gauge(c):
    c.box(0, 0, cut=10).fill(linear(0, 0, 0, 40, "#e8e8e8", "#9a9a9a", "#5c5c5c"))
    for x in range(44, 880, 44):
        c.shape((x, 0), (x, 40), closed=False).line(NIGHT, 4 if x == 440 else 1.5, 0.8 if x == 440 else 0.3)


@picture("img/war/gauge-band.png", 16, 40)
def band(c):
    """What one race has gained: a sheen from the middle to the front line."""
    c.box(4, 0, 8, 40).fill(linear(0, 0, 0, 40, clear(WHITE, 0.5), clear(WHITE, 0.12), clear(WHITE, 0.3)))
    for x in (4, 12):
        c.shape((x, 0), (x, 40), closed=False).line(WHITE, 2, 0.9)


@written("particle/pwar.plist")
def front_line():
    return particles("glow", 60, 0.9, (12, 2), "#ffe9b0", "#ff6a3a", speed=24, speedVariance=16, particleLifespanVariance=0.4)


@picture("img/war/radar.png", 900, 450)
def radar(c):
    for share in (1, 0.75, 0.5, 0.25):
        c.oval(450, 225, 446 * share, 221 * share).fill(CYAN, 0.025).line(CYAN, 1.5, 0.35)
    for step in range(12):
        way = step * math.pi / 6
        c.shape((450, 225), (450 + 446 * math.cos(way), 225 + 221 * math.sin(way)), closed=False).line(CYAN, 1, 0.16)


MARKS = {"win": (GREEN, "check", False), "win-now": (GREEN, "check", True), "lose": (RED, "times", False), "lose-now": (RED, "times", True)}


@icon("img/icon/i-war-%s.png", 30, each=MARKS)
def mark(c, colour, sign, newest):
    plate(c, colour, "round")
    if newest:
        c.circle(50, 50, 45).fill(colour, 0.5).line(WHITE, 8)
    glyph(c, sign, WHITE if newest else colour, size=56)


@icon("img/icon/i-x%d.png", 40, each=(2, 4))
def times(c, factor):
    plate(c, AMBER, "round")
    c.text("x%d" % factor, 50, 50, 54, AMBER)
