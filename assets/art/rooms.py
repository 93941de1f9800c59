"""Where the large scenes stand: rooms of the flagship, each with its own light and view."""
import math

import numpy

from backgrounds import horizon, space
from brushes import GLYPHS
from canvas import Canvas, clear, darker, lighter, linear, mix, noise, radial
from palette import *
from planets import globe
from recipe import picture

WIDTH, HEIGHT, EYE = 1600, 640, (800, 262)
FAR = 2.35      # how deep the rooms are; their front stands at 1


def at(x, y, z):
    """A point of the room: x and y from -1 (left, ceiling) to 1, z away from the viewer."""
    return EYE[0] + x * 860 / z, EYE[1] + y * 400 / z


def lamp(c, width, colour, *points, strength=1.0):
    """A strip of light and what it throws around."""
    glow = c.layer()
    glow.pen.set_line_cap(1)
    glow.shape(*points, closed=False).line(colour, width * 2.5)
    c.lay(glow, 0.85 * strength, blur=width * 3, add=True)
    c.shape(*points, closed=False).line(lighter(colour, 0.65), width, strength)


def walls(c, metal, light, view):
    """Floor, ceiling and walls in plates, brighter towards the great window, with ribs and strips of light."""
    steps = [1.0, 1.14, 1.32, 1.55, 1.82, 2.1, FAR]
    sides = {"floor": ((-1, 1), (1, 1), 6), "ceiling": ((-1, -1), (1, -1), 4), "left": ((-1, -1), (-1, 1), 4), "right": ((1, 1), (1, -1), 4)}
    for name, ((ax, ay), (bx, by), count) in sides.items():
        for near, far in zip(steps, steps[1:]):
            for index in range(count):
                p, q = index / count, (index + 1) / count
                spot = lambda share, z: at(ax + (bx - ax) * share, ay + (by - ay) * share, z)
                tone = {"floor": 0.44, "ceiling": 0.20, "left": 0.38, "right": 0.30}[name] * (0.55 + 0.62 * (far - 1) / (FAR - 1)) * c.random.uniform(0.86, 1.14)
                plate = mix(mix("#050912", metal, tone * 1.5), light, 0.10 * (far - 1))
                c.shape(spot(p, near), spot(q, near), spot(q, far), spot(p, far)).fill(plate).line("#03060b", 2, 0.8)
                if name != "floor" and c.random.random() < 0.5:
                    inset = 0.14 / count
                    middle = near + (far - near) * 0.2
                    c.shape(spot(p + inset, middle), spot(q - inset, middle), spot(q - inset, far * 0.97), spot(p + inset, far * 0.97)).fill(lighter(plate, 0.05)).line(lighter(plate, 0.16), 1, 0.7)
    # What comes in through the window lies on the floor.
    shine = c.layer()
    shine.shape(at(-0.8, 1, FAR), at(0.8, 1, FAR), at(0.62, 1, 1), at(-0.62, 1, 1)).fill(linear(0, at(0, 1, FAR)[1], 0, 640, clear(mix(view, WHITE, 0.3), 0.75), clear(view, 0)))
    c.lay(shine, 0.8, blur=18, add=True)
    for z in steps[1:-1:2]:
        thick = 26 / z
        rib = [at(-1, 1, z), at(-1, -0.62, z), at(-0.78, -1, z), at(0.78, -1, z), at(1, -0.62, z), at(1, 1, z)]
        c.shape(*rib, closed=False).line("#04070d", thick * 1.5).line(mix(metal, "#0a111d", 0.35), thick).line(lighter(metal, 0.12), 2, 0.55)
        inner = [(x + (EYE[0] - x) * 0.018, y + (EYE[1] - y) * 0.018) for x, y in rib]
        lamp(c, 5 / z, light, *inner[:3])
        lamp(c, 5 / z, light, *inner[3:])


def window(c, sky, second, draw=None):
    """The far wall is one great pane."""
    left, top = at(-1, -1, FAR)
    right, low = at(1, 1, FAR)
    frame = [(left, top + 36), (left + 60, top), (right - 60, top), (right, top + 36), (right, low), (left, low)]
    outside = Canvas(WIDTH, HEIGHT, seed=c.seed)
    space(outside, sky, second, stars=1.4, density=0.36)
    if draw:
        draw(outside)
    c.shape(*frame).pen.clip()
    c.lay(outside)
    c.pen.reset_clip()
    c.shape(*frame).line("#04070d", 14).line(mix(sky, "#8296ad", 0.5), 3, 0.9)


def column(c, x, z, draw):
    """Draws on a field of 100 by 100 that stands on the floor."""
    foot, size = at(x, 1, z), 400 / z / 100
    c.pen.save()
    c.pen.translate(foot[0], foot[1])
    c.pen.scale(size, size)
    c.pen.translate(-50, -100)
    draw(c)
    c.pen.restore()


def desk(colour):
    def draw(c):
        c.shape((8, 62), (92, 62), (98, 70), (86, 100), (14, 100), (2, 70)).fill(linear(0, 60, 0, 100, "#22344c", "#080e18")).line("#03060b", 1)
        c.shape((14, 44), (86, 44), (92, 62), (8, 62)).fill(linear(0, 44, 0, 62, clear(colour, 0.42), clear(colour, 0.14))).line(colour, 1, 0.6)
        for index in range(5):
            c.box(16 + index * 14, 49 + index % 3 * 2, 10, 2).fill(WHITE, 0.35)
    return draw


def tank(colour):
    """A glass with something glowing in it."""
    def draw(c):
        c.box(24, 14, 52, 78).fill(linear(24, 0, 76, 0, clear(colour, 0.5), clear(lighter(colour, 0.3), 0.85), clear(colour, 0.35), clear(colour, 0.6)))
        c.oval(50, 55, 11, 18).fill(radial(50, 55, 18, clear(WHITE, 0.9), clear(colour, 0.5), clear(colour, 0)))
        for _ in range(12):
            c.circle(c.random.uniform(28, 72), c.random.uniform(20, 88), c.random.uniform(0.6, 1.8)).fill(WHITE, 0.6)
        c.box(30, 16, 5, 74).fill(WHITE, 0.35)
        for y in (4, 88):
            c.box(18, y, 64, 12, cut=3).fill(linear(18, 0, 82, 0, "#41556e", "#9db2c9", "#2a3a50", "#0e1622")).line("#03060b", 1)
    return draw


def stall(colour, sign):
    def draw(c):
        c.box(6, 62, 88, 38).fill(linear(0, 62, 0, 100, "#2c2440", "#0c0a16")).line("#03060b", 1)
        for index in range(5):
            c.box(10 + index * 17, 66, 13, 12, cut=2).fill(mix(("#ffb648", "#58d68d", "#b583ff", "#4fd3ff", "#ff5a50")[index], "#101018", 0.35))
        for index in range(8):
            c.shape((index * 12.5, 26), (index * 12.5 + 12.5, 26), (index * 12.5 + 12.5, 38), (index * 12.5 + 6, 42), (index * 12.5, 38)).fill(colour if index % 2 else mix(colour, WHITE, 0.7), 0.9)
        c.symbol(GLYPHS[sign], 50, 10, 20, lighter(colour, 0.5))
        c.box(6, 42, 88, 20).fill(linear(0, 42, 0, 62, clear(AMBER, 0.55), clear(AMBER, 0.12)))
    return draw


def crane(c, side, z):
    """An arm over the dock, in lattice."""
    a, b = at(side, -0.72, z), at(side * 0.34, -0.50, z)
    thick = 40 / z
    c.shape(a, b, (b[0], b[1] + thick * 0.6), (a[0], a[1] + thick)).fill("#1a2536").line(AMBER, 2.2 / z, 0.9)
    for index in range(9):
        share, after = index / 9, (index + 1) / 9
        c.shape((a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share), (a[0] + (b[0] - a[0]) * after, a[1] + (b[1] - a[1]) * after + thick * 0.7), closed=False).line(AMBER, 1.6 / z, 0.7)
    c.shape(b, (b[0], b[1] + 70 / z), closed=False).line("#95a7ba", 2 / z)
    lamp(c, 5 / z, AMBER, (b[0] - 6, b[1] + 72 / z), (b[0] + 6, b[1] + 72 / z))


def deck(c):
    """Command: the planet's edge before the bow."""
    window(c, "#2f6fd0", "#6a5ad0", lambda o: horizon(o, 300, CYAN))
    walls(c, "#5f84b0", AMBER, "#4f9dff")
    for x, z in ((-0.66, 1.9), (0.66, 1.9), (-0.78, 1.4), (0.78, 1.4)):
        column(c, x, z, desk(CYAN))


def dock(c):
    """Cranes before the open gate; either race's ships lie here."""
    window(c, "#1f4a80", "#2f8fb0", lambda o: globe(o, 3, 800, 262, 105))
    walls(c, "#6d8096", "#ffcf7a", "#ffb648")
    for z in (2.0, 1.5):
        for side in (-1, 1):
            crane(c, side, z)
    for side in (-1, 1):        # the marked way for loads
        for index in range(9):
            z = 1 + index * 0.2
            c.shape(at(side * 0.66, 1, z), at(side * 0.74, 1, z), at(side * 0.74, 1, z + 0.1), at(side * 0.66, 1, z + 0.1)).fill(AMBER, 0.75)


def laboratory(c):
    window(c, "#1f8a7a", "#3a6fd0")
    walls(c, "#5f9aa0", "#7dffd8", "#58d6b0")
    for z, colour in ((1.95, GREEN), (1.52, CYAN), (1.2, GREEN)):
        for x in (-0.82, 0.82):
            halo = c.layer()
            column(halo, x, z, lambda s: s.box(24, 14, 52, 78).fill(colour))
            c.lay(halo, 0.5, blur=26 / z, add=True)
            column(c, x, z, tank(colour))
    for radius, turn in ((150, 20), (118, 140), (84, 250)):
        c.pen.save()
        c.pen.translate(800, 300)
        c.pen.scale(1, 0.42)
        c.arc(0, 0, radius, turn, turn + 250).line("#7dffd8", 3, 0.55)
        c.pen.restore()


def market(c):
    window(c, "#8a4fd0", "#d0603f", lambda o: globe(o, 2, 960, 215, 80))
    walls(c, "#8a6fa8", "#ff9a5c", "#c07aff")
    for x, z, colour, sign in ((-0.78, 1.9, VIOLET, "diamond"), (0.78, 1.9, CYAN, "flask"), (-0.84, 1.42, "#ff8a5c", "rocket"), (0.84, 1.42, GREEN, "shield")):
        column(c, x, z, stall(colour, sign))
    for index in range(9):      # lanterns over the way
        x, y = at(-0.8 + 0.2 * index, -0.78 + 0.16 * math.sin(index * math.pi / 8), 1.5)
        aura = c.layer()
        aura.circle(x, y, 15).fill((AMBER, "#ff7a5c", VIOLET)[index % 3])
        c.lay(aura, 0.8, blur=12, add=True)
        c.circle(x, y, 7).fill("#fff0cf")


def observatory(c):
    def view(o):
        globe(o, 5, 790, 290, 120)
        globe(o, 4, 1000, 175, 34)
    window(c, "#3a5ad0", "#c04f9a", view)
    walls(c, "#5a6aa8", "#9ab8ff", "#6f8aff")
    for radius, tilt in ((250, 0.22), (330, 0.30), (430, 0.26)):
        c.pen.save()
        c.pen.translate(800, 290)
        c.pen.rotate(-0.10)
        c.pen.scale(1, tilt)
        c.circle(0, 0, radius).line(AMBER, 3, 0.42)
        c.pen.restore()
        spot = 800 + radius * math.cos(radius), 290 + radius * tilt * math.sin(radius)
        c.circle(*spot, 9).fill(radial(spot[0] - 3, spot[1] - 3, 12, "#fff2d0", AMBER, "#5a3210"))


def arena(c):
    window(c, "#d0802f", "#a03f5a")
    walls(c, "#a88a5a", "#ffd45e", "#ffb648")
    for x, z, colour in ((-0.76, 2.05, RED), (0.76, 2.05, CYAN), (-0.8, 1.6, CYAN), (0.8, 1.6, RED), (-0.86, 1.2, RED), (0.86, 1.2, CYAN)):
        left, top = at(x - 0.13, -0.86, z)
        right, low = at(x + 0.13, 0.35, z)
        c.shape((left, top), (right, top), (right, low), ((left + right) / 2, low + 40 / z), (left, low)).fill(linear(left, 0, right, 0, darker(colour, 0.5), darker(colour, 0.2), darker(colour, 0.55))).line("#ffd45e", 3 / z)
        c.symbol(GLYPHS["trophy"], (left + right) / 2, (top + low) / 2, 90 / z, "#ffd45e")


ROOMS = {"deck": deck, "dock": dock, "laboratory": laboratory, "market": market, "observatory": observatory, "arena": arena}


@picture("img/bg/room-%s.jpg", WIDTH, HEIGHT, each=ROOMS)
def room(c, draw):
    c.box(0, 0).fill("#04070d")
    draw(c)
    # Air between the walls, wear on the plates, and darkness at the sides.
    haze = c.layer()
    haze.oval(*EYE, 420, 190).fill(radial(*EYE, 420, clear("#bcd6ff", 0.20), clear("#bcd6ff", 0.06), clear("#bcd6ff", 0)))
    c.lay(haze, blur=40, add=True)
    field = c.field()
    down, across = numpy.mgrid[:HEIGHT, :WIDTH].astype(numpy.float32)
    away = numpy.hypot((across - EYE[0]) / 1050, (down - 330) / 560)
    wear = 0.80 + 0.4 * noise(WIDTH, HEIGHT, 90, c.seed, 6, 0.62)
    field[:, :, :3] *= (wear * numpy.clip(1.18 - 0.72 * away ** 1.8, 0.25, 1.2))[:, :, None]
    field[:, :, :3] = field[:, :, :3] ** 1.16
    c.put(field)
