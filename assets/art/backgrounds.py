"""Space, from noise: the splash and the backgrounds of screens."""
import numpy

from canvas import Canvas, blurred, clear, linear, mix, noise, radial, rgba
from palette import *
from recipe import picture


def space(c, first, second, stars=1.0, density=0.5):
    """Nebula clouds of two colours over the night, with stars of three sizes."""
    width, height = c.surface.get_width(), c.surface.get_height()
    seed = c.seed
    cloud = noise(width, height, width * 0.45, seed, 7, 0.55)
    other = noise(width, height, width * 0.35, seed + 1, 7, 0.55)
    veil = numpy.clip((cloud - density) * 3.2, 0, 1) ** 1.5
    haze = numpy.clip((other - density) * 3.0, 0, 1) ** 1.7
    dust = numpy.clip((noise(width, height, width * 0.2, seed + 2, 7, 0.6) - 0.45) * 3, 0, 1)
    field = numpy.ones((height, width, 4), numpy.float32)
    for part in range(3):
        base = rgba(NIGHT)[part] * (0.7 + 0.6 * (1 - numpy.arange(height) / height))[:, None]
        light = rgba(first)[part] * veil * 0.62 + rgba(second)[part] * haze * 0.42 + (veil * haze) * 0.25
        field[:, :, part] = base + light * (1 - 0.7 * dust)
    source = numpy.random.default_rng(seed + 3)
    count = int(width * height / 900 * stars)
    spots = numpy.zeros((height, width))
    spots[source.integers(0, height, count), source.integers(0, width, count)] = source.random(count) ** 3
    field[:, :, :3] += (spots * 1.3 + blurred(spots, 1.2) * 2.5)[:, :, None] * numpy.array([0.9, 0.95, 1.0])
    c.put(field)
    for _ in range(int(width * height / 26000 * stars)):
        x, y, size = c.random.random() * c.width, c.random.random() * c.height, 2 + c.random.random() ** 3 * 9
        c.circle(x, y, size).fill(radial(x, y, size, clear(WHITE, 0.9), clear("#bfe3ff", 0.25), clear("#6fb4ff", 0)))


def horizon(c, y, colour):
    """The lit edge of a planet along the bottom."""
    radius = c.width * 1.25
    x, centre = c.width * 0.5, y + radius
    air = c.layer()
    air.circle(x, centre, radius + 3).line(colour, 22, 0.9)
    c.lay(air, blur=26, add=True)
    c.circle(x, centre, radius).fill(linear(0, y, 0, y + c.height * 0.3, "#123252", "#081525", "#04080f"))
    c.pen.save()
    c.pen.clip()
    edge = c.layer()
    edge.circle(x, centre, radius).line(colour, 7)
    c.lay(edge, 0.75, blur=7, add=True)
    c.pen.restore()
    c.circle(x, centre, radius).line(WHITE, 1.2, 0.75)
    sun = c.layer()
    sun.oval(x, y, c.width * 0.30, 5).fill(WHITE)
    sun.circle(x, y - 2, 16).fill(WHITE)
    c.lay(sun, 0.8, blur=12, add=True)


def emblem(c, x, y, size):
    """A ring with a ship's arrow rising through it."""
    mark = c.layer()
    mark.arc(x, y, size, 122, 418).line(LINE, size * 0.05)
    mark.arc(x, y, size * 0.84, 135, 405).line(clear(CYAN, 0.8), size * 0.018)
    mark.shape((x, y - size * 1.22), (x + size * 0.40, y + size * 0.62), (x, y + size * 0.34), (x - size * 0.40, y + size * 0.62))
    mark.fill(linear(x - size * 0.4, 0, x + size * 0.4, 0, "#ffffff", "#c4dcf0"))
    mark.shape((x, y - size * 1.22), (x + size * 0.40, y + size * 0.62), (x, y + size * 0.34)).fill("#86a9c8")
    mark.shape((x, y + size * 0.50), (x + size * 0.13, y + size * 0.66), (x, y + size * 1.05), (x - size * 0.13, y + size * 0.66)).fill(AMBER)
    c.halo(mark, CYAN, size * 0.25, 0.55)
    c.lay(mark)


BATTLE_SKIES = {"": ("#24549c", "#5a3f9e"), "_red": ("#9c2f35", "#5e2a70"), "_yellow": ("#9a7424", "#7a3d22"), "_green": ("#1f7d5c", "#24548a")}


@picture("img/war/war_bg%s.jpg", 1800, 900, each=BATTLE_SKIES)
def battle_sky(c, first, second):
    """Quiet where the fleets meet, with a far planet off their way."""
    space(c, first, second, stars=0.8, density=0.46)
    x, y, radius = 1270, 690, 150
    air = c.layer()
    air.circle(x - 5, y - 5, radius + 2).fill(first)
    c.lay(air, blur=14, add=True)
    c.circle(x, y, radius).fill(radial(x - 95, y - 100, radius * 1.5, mix(first, WHITE, 0.25), mix(first, NIGHT, 0.5), NIGHT, "#03060b"))
    c.pen.clip()
    for _ in range(26):
        level = y + c.random.uniform(-radius, radius)
        c.curve((x - radius, level + 30), (x, level + 14), (x + radius, level - 46), closed=False).line(NIGHT, c.random.uniform(2, 14), 0.13)


@picture("img/bg/bg_loding.png", 1440, 640)
def splash(c):
    space(c, "#2b6cc4", "#6a4fc0")
    horizon(c, 500, "#59b7ff")
    emblem(c, 720, 262, 84)


@picture("img/bg/loading_body_n.png", 600, 16)
def loading_bar(c):
    c.box(0, 0, cut=4).fill(linear(0, 0, 0, 16, "#d8f5ff", CYAN, "#1e7fb3"))
    for x in range(12, 600, 12):
        c.shape((x, 0), (x - 6, 16), closed=False).line(NIGHT, 2, 0.35)


@picture("img/deco/deco-space-line.png", 400, 3)
def streak(c):
    c.box(0, 0).fill(linear(0, 0, 400, 0, clear(CYAN, 0), clear("#bfe9ff", 0.6), WHITE))
