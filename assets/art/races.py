"""The two races: their signs, and the bridges of their headquarters with the view out of the window."""
import math

from backgrounds import space
from canvas import clear, darker, lighter, linear, radial
from palette import *
from planets import globe
from recipe import picture
from ships import flames, ship


def sign(c, race, x, y, size):
    """The Federation's tower in a shield, the Alliance's wings in a ring."""
    light, mark = RACES[race]["light"], c.layer()
    mark.pen.translate(x, y)
    mark.pen.scale(size / 50, size / 50)
    metal = linear(0, -40, 0, 40, WHITE, light)
    (mark.regular(0, 0, 49, 6) if race == 1 else mark.circle(0, 0, 46)).fill(linear(0, -50, 0, 50, RACES[race]["dark"], NIGHT)).line(light, 3)
    if race == 1:
        mark.shape((0, -36), (8, -20), (8, 28), (0, 34), (-8, 28), (-8, -20)).fill(metal)
    else:
        mark.star(0, -2, 26, 6, 4).fill(metal)
    for way in (-1, 1):
        if race == 1:
            mark.shape((way * 14, -14), (way * 29, -3), (way * 29, 15), (way * 14, 25)).fill(metal)
        else:
            mark.shape((way * 36, -20), (way * 33, 8), (way * 2, 35), (way * 2, 28), (way * 22, 6)).fill(metal)
    c.halo(mark, light, size * 0.15, 0.5).lay(mark)


@picture("img/asset/race-%d-large.png", 160, 160, each=(1, 2))
@picture("img/asset/race-%d-big.png", 96, 96, each=(1, 2))
@picture("img/asset/race-%d-s.png", 48, 48, each=(1, 2))
@picture("img/asset/race-%d-nano.png", 28, 28, each=(1, 2))
def emblem(c, race):
    sign(c, race, c.width / 2, c.height / 2, c.width * (0.41 if c.width > 100 else 0.46))


# Peace, the war's first front, its last: nebulae, the planet below, and whether shots fly.
VIEWS = {1: ("#2b6cc4", "#6a4fc0", 1, 0), 2: ("#b4562b", "#6a3f90", 2, 7), 3: ("#c42b3a", "#c47a2b", 4, 16)}


@picture("img/bg/hq_space_bg_%d.jpg", 1680, 640, each=VIEWS)
def view(c, first, second, world, shots):
    space(c, first, second, density=0.42)
    globe(c, world, 1010, 470, 300)
    globe(c, 3, 560, 170, 26)
    for x, y, kind, size in ((700, 210, 1, 0.22), (800, 165, 2, 0.24), (1340, 190, 1, 0.2), (610, 290, 3, 0.36)):
        flames(c, 1, kind, x, y, size, 72, 30)
        ship(1, kind).seen(c, x, y, size, turn=72, pitch=30, glow=2)
    fire = c.layer()
    for _ in range(shots):
        x, y = c.random.uniform(500, 1500), c.random.uniform(120, 330)
        fire.shape((x - 110, y + 22), (x, y), closed=False).line(linear(x - 110, 0, x, 0, clear(RED, 0), AMBER), 1.6)
        fire.circle(x, y, 12).fill(radial(x, y, 12, WHITE, clear(AMBER, 0.5), clear(RED, 0)))
    c.lay(fire, add=True)


def lamp(c, colour, draw):
    light = c.layer()
    draw(light)
    c.halo(light, colour, 9, 1.1).lay(light)


def screen(c, colour, x, y, width, height):
    """A display with a few lines of figures."""
    c.box(x, y, width, height, cuts=(0, 5, 0, 5)).fill(colour, 0.16).line(colour, 1, 0.7)
    for row in range(5, int(height) - 4, 6):
        c.box(x + 5, y + row, (width - 10) * c.random.uniform(0.25, 1), 2).fill(colour, c.random.uniform(0.3, 0.8))


@picture("img/bg/race_hq_%d.png", 1920, 640, each=(1, 2))
def bridge(c, race):
    """A wall of windows, angular for the Federation and round for the Alliance, over a deck with its desks."""
    dark, light, hull = (RACES[race][part] for part in ("dark", "light", "hull"))
    panes = range(-130, 1920, 520)

    def pane(target, x, inset=0):
        left, right, top, bottom = x + 22 + inset, x + 498 - inset, 62 + inset, 440 - inset
        if race == 1:
            return target.box(left, top, right - left, bottom - top, cuts=(70, 70, 34, 34))
        return target.rounded(left, top, right - left, bottom - top, 110 - inset)

    wall = c.layer()
    wall.box(0, 0).fill(linear(0, 0, 0, 480, darker(dark, 0.7), darker(dark, 0.25), darker(dark, 0.55)))
    for x in range(0, 1920, 65):
        wall.box(x + 3, 8, 59, 26).fill(hull, 0.05).line(NIGHT, 1, 0.6)
    for x in panes:
        pane(wall, x, -9).fill(linear(0, 50, 0, 450, darker(hull, 0.7), darker(hull, 0.45), darker(hull, 0.62))).line(NIGHT, 2)
        wall.pen.save()
        wall.pen.set_operator(0)
        pane(wall, x).fill(NIGHT)
        wall.pen.restore()
        pane(wall, x).fill(linear(x, 60, x + 300, 440, clear(light, 0.10), clear(light, 0), clear(light, 0.04))).line(lighter(hull, 0.2), 1.2, 0.7)
    c.lay(wall)

    c.box(0, 470, 1920, 170).fill(linear(0, 470, 0, 640, darker(dark, 0.2), darker(dark, 0.6), NIGHT))
    for x in range(-1400, 3400, 130):
        c.shape((960 + (x - 960) * 0.55, 470), (x, 640), closed=False).line(hull, 1, 0.10)
    for y in (486, 510, 546, 600):
        c.box(0, y, 1920, 1).fill(hull, 0.10)
    shine = c.layer()
    for x in panes:
        shine.shape((x + 70, 480), (x + 450, 480), (x + 500, 600), (x + 20, 600)).fill(linear(0, 480, 0, 600, light, clear(light, 0)))
    c.lay(shine, 0.16, blur=18, add=True)

    def lights(layer):
        layer.box(0, 468, 1920, 2).fill(light)
        for x in panes:
            layer.box(x + 150, 42, 220, 3).fill(lighter(light, 0.6))
            for y in range(180, 330, 30):
                layer.box(x - 2, y, 4, 18).fill(light)
    lamp(c, light, lights)
    for x in panes:
        c.shape((x + 140, 452), (x + 380, 452), (x + 396, 474), (x + 124, 474)).fill(darker(hull, 0.5)).line(NIGHT, 1.5)
        c.shape((x + 124, 474), (x + 396, 474), (x + 376, 512), (x + 144, 512)).fill(linear(0, 474, 0, 512, darker(dark, 0.4), NIGHT))
        for step in range(3):
            screen(c, light, x + 152 + step * 74, 408, 68, 40)
        for step in range(14):
            c.box(x + 146 + step * 16.5, 460, 10, 5).fill(c.random.choice((light, light, MIST, AMBER)), 0.75)


@picture("img/bg/race_hq_front_%d.png", 480, 640, each=(1, 2))
def chart_table(c, race):
    """Stands at the right edge, nearest to the player, and shows a star system in light."""
    dark, light, hull = (RACES[race][part] for part in ("dark", "light", "hull"))
    c.shape((190, 560), (130, 380), (450, 380), (390, 560)).fill(linear(0, 560, 0, 380, clear(light, 0.26), clear(light, 0)))
    c.shape((100, 572), (480, 572), (450, 640), (130, 640)).fill(linear(0, 572, 0, 640, darker(dark, 0.3), NIGHT))
    c.oval(290, 570, 188, 32).fill(linear(0, 538, 0, 602, darker(hull, 0.7), darker(hull, 0.4))).line(NIGHT, 2)
    c.oval(290, 566, 150, 21).fill(darker(light, 0.75))

    def chart(layer):
        layer.oval(290, 566, 150, 21).line(light, 2)
        layer.circle(290, 478, 9).fill(lighter(light, 0.7))
        for radius, angle in ((44, 0.6), (82, 3.6), (124, 2.2)):
            layer.oval(290, 478, radius, radius * 0.26).line(light, 1, 0.55)
            layer.circle(290 + radius * math.cos(angle), 478 + radius * 0.26 * math.sin(angle), 4).fill(light)
    lamp(c, light, chart)


@picture("img/deco/deco-space-line.png", 400, 3)
def streak(c):
    c.box(0, 0).fill(linear(0, 0, 400, 0, clear(CYAN, 0), clear("#bfe9ff", 0.6), WHITE))
