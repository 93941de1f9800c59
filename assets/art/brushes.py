"""Brushes that several families of icons share. They draw on a field of 100 by 100 points."""
import re

from canvas import clear, darker, lighter, linear, mix, radial
from palette import *
from recipe import picture

with open("/usr/share/fonts-font-awesome/css/font-awesome.css", encoding="utf-8") as _sheet:
    GLYPHS = {name: chr(int(code, 16)) for names, code in re.findall(r'([^{}]+)\{\s*content: "\\(\w+)"', _sheet.read())
              for name in re.findall(r"\.fa-([\w-]+):before", names)}

INK = "#08101b"     # the rim of every thing
GOLD, SILVER, BRONZE = "#ffc445", "#c3d2e2", "#cf8a52"


def icon(pattern, size, each=None):
    """A square picture of any size, drawn on the field."""
    return picture(pattern, size, size, each=each, scale=size / 100)


def placed(c, x, y, size, draw, *arguments, turn=0.0):
    """Draws a whole field around (x, y), `size` times as large."""
    c.pen.save()
    c.pen.translate(x, y)
    c.pen.rotate(turn)
    c.pen.scale(size, size)
    c.pen.translate(-50, -50)
    draw(c, *arguments)
    c.pen.restore()


def sheen(colour, top=10, bottom=90):
    return linear(0, top, 0, bottom, lighter(colour, 0.55), colour, darker(colour, 0.45))


def round_sheen(colour, left, right):
    """Of something that stands like a can."""
    return linear(left, 0, right, 0, darker(colour, 0.2), lighter(colour, 0.5), colour, darker(colour, 0.3), darker(colour, 0.55))


def solid(path, paint):
    """Fills what was outlined and gives it its rim."""
    path.pen.set_line_join(1)
    return path.line(INK, 4, 0.85).fill(paint)


def aura(c, colour, strength=0.5, x=50, y=50, radius=50):
    c.circle(x, y, radius).fill(radial(x, y, radius, clear(colour, strength), clear(colour, strength * 0.45), clear(colour, 0)))


def glyph(c, sign, colour=WHITE, x=50, y=50, size=60, rim=True):
    """A symbol of the icon font by its name, or a brush that draws one: sign(c, paint)."""
    if callable(sign):
        placed(c, x, y, size / 78, sign, sheen(colour, -20, 150))
    else:
        c.symbol(GLYPHS[sign], x, y, size, sheen(colour, y - size, y + size * 1.3), outline=(clear(INK, 0.75), 2) if rim else None)


def plate(c, colour, form="box"):
    """The ground of a badge."""
    outline = {"box": lambda: c.box(3, 3, 94, 94, cuts=(0, 16, 0, 16)), "six": lambda: c.regular(50, 50, 48, 6), "round": lambda: c.circle(50, 50, 47),
               "shield": lambda: c.shape((50, 3), (91, 15), (88, 62), (50, 97), (12, 62), (9, 15))}[form]
    outline().fill(radial(50, 36, 70, mix(colour, NIGHT, 0.42), mix(colour, NIGHT, 0.76), mix(colour, NIGHT, 0.92)))
    c.glow_inside(colour, 7, 0.45).line(lighter(colour, 0.25), 2.6)


def pips(c, count, colour=AMBER, y=88):
    """A level as a row of small diamonds."""
    for index in range(count):
        solid(c.regular(50 + (index - (count - 1) / 2) * 13, y, 5.5, 4), colour)


# --- Signs that the icon font lacks ---

def beam(c, paint):
    solid(c.shape((10, 80), (20, 90), (42, 72), (28, 58)), paint)
    solid(c.shape((35, 59), (41, 65), (76, 28), (72, 24)), paint)
    solid(c.star(76, 24, 20, 5, 4), paint)


def missile(c, paint):
    def upright(c):
        for way in (-1, 1):
            solid(c.shape((50 + way * 8, 56), (50 + way * 22, 78), (50 + way * 22, 86), (50 + way * 8, 78)), paint)
        solid(c.shape((50, -2), (58, 14), (59, 24), (59, 80), (41, 80), (41, 24), (42, 14)), paint)
        c.box(41, 24, 18, 3).fill(INK, 0.7)
        solid(c.shape((44, 85), (56, 85), (50, 104)), paint)
    placed(c, 50, 50, 1, upright, turn=0.785)


def _mirrored(c, paint, *half):
    solid(c.shape(*((50 + x, y) for x, y in half), *((50 - x, y) for x, y in reversed(half))), paint)


def fighter(c, paint):
    _mirrored(c, paint, (0, 6), (7, 26), (9, 44), (38, 66), (38, 40), (42, 40), (42, 84), (10, 72), (16, 92), (0, 84))
    c.oval(50, 38, 3, 9).fill(INK, 0.7)


def cannon(c, paint):
    """A turret that fires."""
    solid(c.shape((2, 72), (8, 44), (20, 34), (44, 34), (52, 44), (54, 72)), paint)
    solid(c.box(50, 45, 24, 13), paint)
    solid(c.box(70, 41, 8, 21), paint)
    solid(c.star(92, 51, 21, 7, 8), paint)
    solid(c.box(-6, 74, 68, 13, cut=4), paint)


def hull(kind):
    """A class of ships from above: cruiser 1 to mothership 4."""
    halves = {1: ((0, 10), (7, 34), (7, 58), (22, 74), (22, 84), (6, 80), (0, 88)),
              2: ((0, 4), (10, 26), (10, 40), (24, 50), (24, 92), (16, 92), (14, 72), (8, 74), (6, 90), (0, 90)),
              3: ((0, 2), (8, 8), (14, 30), (20, 32), (20, 52), (34, 70), (34, 90), (18, 86), (14, 96), (0, 96)),
              4: ((0, 14), (12, 14), (14, 4), (30, 12), (30, 34), (42, 38), (42, 76), (30, 80), (34, 96), (0, 92))}

    def draw(c, paint):
        _mirrored(c, paint, *halves[kind])
        c.box(47.5, 40, 5, 26).fill(INK, 0.6)
    return draw


def swords(c, paint):
    def sword(c):
        solid(c.shape((50, -4), (56, 8), (55, 70), (45, 70), (44, 8)), paint)
        solid(c.box(46.5, 74, 7, 24), paint)
        solid(c.box(35, 70, 30, 7), paint)
    for turn in (-0.75, 0.75):
        placed(c, 50, 50, 1, sword, turn=turn)


WEAPONS = {1: (beam, CYAN), 2: (missile, "#ff8a5c"), 3: (fighter, GREEN), 4: (cannon, AMBER)}
