"""Planets of the five environments, from orbit and from the ground, and what is built on them."""
import numpy

from backgrounds import space
from brushes import INK, icon, round_sheen
from canvas import Canvas, clear, darker, lighter, linear, mix, noise, radial, rgba
from palette import *
from recipe import picture

# Barren, ocean, dune, terra, ember, eden: the ground from its deeps to its peaks, the air, how cloudy it is.
WORLDS = {
    0: (("#30353c", "#4a515a", "#6b737c", "#8a929b", "#a9b0b8"), "#8fa0b4", 0.0),
    1: (("#08224e", "#0f4a8c", "#1670ae", "#2f9cc4", "#d8e2b0"), "#6fbfff", 1.0),
    2: (("#6b3a1e", "#a5622f", "#cf9450", "#e6bd7c", "#f5e2b8"), "#ffc58a", 0.3),
    3: (("#0b2c5c", "#1662a0", "#3f8a4c", "#8a8f52", "#e8eef0"), "#8fcfff", 0.9),
    4: (("#ffcf5a", "#e0481c", "#3a1c18", "#2a2226", "#54464a"), "#ff7a45", 0.15),
    5: (("#0f5c6c", "#2fb8b0", "#2f9a4a", "#8fd45a", "#f5c8e8"), "#a8f0d0", 0.6),
}


def tones(ground, height):
    return numpy.dstack([numpy.interp(height, (0.32, 0.49, 0.52, 0.62, 0.74), [rgba(tone)[part] for tone in ground]) for part in range(3)])


def globe(c, environment, x, y, radius):
    """Lit from the upper left."""
    ground, air, cloudy = WORLDS[environment]
    size = int(radius * 2 * c.scale) + 2
    down, across = (numpy.mgrid[:size, :size] - (size - 1) / 2) / (size / 2 - 1)
    away = numpy.hypot(down, across)
    front = numpy.sqrt(numpy.clip(1 - away ** 2, 0, 1))
    rows, columns = (numpy.clip((way / (1 + front) + 1) * size, 0, 2 * size - 1).astype(int) for way in (down, across))
    height = noise(2 * size, 2 * size, size * 0.36, environment, 7, 0.55)[rows, columns]
    colour = tones(ground, height)
    cloud = numpy.clip((noise(2 * size, 2 * size, size * 0.16, environment + 9, 6, 0.6)[rows, columns // 2] - 0.52) * 6, 0, 1)[:, :, None] * cloudy
    sun = numpy.clip(-0.55 * across - 0.5 * down + 0.62 * front, 0, 1)[:, :, None]
    colour = (colour * (1 - cloud) + cloud) * (0.06 + 1.05 * sun) + numpy.array(rgba(air)[:3]) * (1 - front[:, :, None]) ** 2.5 * (0.15 + sun * 1.3)
    cover = numpy.clip((1 - away) * size / 2, 0, 1)[:, :, None]
    halo = c.layer()
    halo.circle(x - radius * 0.012, y - radius * 0.012, radius * 1.01).fill(linear(x - radius, y - radius, x + radius * 0.6, y + radius * 0.6, air, clear(air, 0.1)))
    c.lay(halo, 0.8, blur=2 + radius * 0.04)
    c.paste(Canvas(size, size).put(numpy.dstack([colour * cover, cover])), x - radius, y - radius, 2 * radius, 2 * radius)


@picture("img/asset/p-0-0.png", 200, 200)
def no_planet(c):
    """The surveyors' empty grid."""
    c.circle(100, 100, 86).fill(radial(70, 70, 130, clear(CYAN, 0.16), clear(CYAN, 0.02))).line(LINE, 2, 0.8)
    for across in (30, 62):
        c.oval(100, 100, across, 86).line(LINE, 1, 0.4)
    for down in (-58, -30, 0, 30, 58):
        half = (86 ** 2 - down ** 2) ** 0.5
        c.shape((100 - half, 100 + down), (100 + half, 100 + down), closed=False).line(LINE, 1, 0.4)


@picture("img/asset/p-%d-0.png", 200, 200, each=range(1, 6))
def planet(c, environment):
    globe(c, environment, 100, 100, 86)


# --- From the ground. Lengths count in the height of the eye; the plain begins at a distance of 1. ---

HORIZON, FARTHEST = 330, 18


def sampled(field, across, along):
    """Between its points, and mirrored beyond its edges."""
    last = len(field) - 1
    x, y = (numpy.abs((way + last) % (2 * last) - last).clip(0, last - 1e-3) for way in (across, along))
    left, top = x.astype(int), y.astype(int)
    upper, lower = (field[row, left] * (1 - x + left) + field[row, left + 1] * (x - left) for row in (top, top + 1))
    return upper * (1 - y + top) + lower * (y - top)


def sky(c, air, cloudy):
    c.box(0, 0).fill(linear(0, 0, 0, HORIZON + 20, mix(air, NIGHT, 0.9), mix(air, NIGHT, 0.62), mix(air, NIGHT, 0.25), lighter(air, 0.3)))
    down, across = numpy.mgrid[:HORIZON, :1440]
    distance = 420 / (HORIZON + 60 - down)
    cover = (sampled(noise(512, 512, 70, c.seed, 6, 0.55), (across - 720) * distance / 12 + 256, distance * 60) - 0.5).clip(0, 0.2) * (1 + 2 * cloudy)
    c.paste(Canvas(1440, HORIZON).put(cover[:, :, None] * rgba(lighter(air, 0.6))), 0, 0, 1440, HORIZON)


def terrain(seed, ground, air):
    """Slice behind slice from near to far: the row of the picture that each point reaches up to, and its colour."""
    distance = numpy.geomspace(1, FARTHEST, 900)[:, None] + numpy.zeros(1440)
    side = (numpy.arange(1440) - 720) / 900 * distance
    ranges, soil = noise(768, 768, 80, seed + 1, 6, 0.5), noise(768, 768, 120, seed + 2, 7, 0.68)
    rise = numpy.clip((distance - 4.2) / 7, 0, 1) ** 1.3

    def height_at(x):
        crests = ((sampled(ranges, x * 26 + 384, distance * 26) - 0.25) * 2.3).clip(0) ** 2
        return crests * rise * 4.6 + sampled(soil, x * 90 + 384, distance * 90) * 0.05

    height = height_at(side)
    sun = (0.62 + numpy.tanh((height_at(side + 0.03) - height) * 22) * 0.42)[:, :, None]
    kind = 0.545 + (sampled(soil, side * 90 + 384, distance * 90) - 0.5) * 0.3 + height * 0.05
    haze = (1 - numpy.exp(-(distance - 1) / 15))[:, :, None]
    near = numpy.clip(0.25 + distance * 0.33, 0, 1)[:, :, None]
    return HORIZON + (640 - HORIZON) * (1 - height) / distance, tones(ground, kind) * sun * near * 1.15 * (1 - haze) + numpy.array(rgba(air)[:3]) * haze * 0.85


@picture("img/planet/planet_scape_%d.png", 1440, 640, each=(1,))
@picture("img/planet/planet_scape_%d.jpg", 1440, 640, each=range(1, 6))
def landscape(c, environment):
    """Mountains in the haze, and a plain to build on."""
    ground, air, cloudy = WORLDS[environment]
    sky(c, air, cloudy)
    tops, colours = terrain(c.seed, ground, air)
    skyline = numpy.minimum.accumulate(tops)
    slices = numpy.array([numpy.searchsorted(-column, -numpy.arange(0, 640, 0.5)) for column in skyline.T]).T
    cover = (slices < len(tops))[:, :, None]
    seen = numpy.dstack([colours[slices.clip(0, len(tops) - 1), numpy.arange(1440)] * cover, cover])
    c.paste(Canvas(1440, 640).put((seen[::2] + seen[1::2]) / 2), 0, 0, 1440, 640)


# --- Buildings: blocks, tanks and domes on a slab, seen from a corner. Each stage adds to the one before. ---

def spot(u, v, up=0):
    return 50 + u - v, 74 + (u + v) / 2 - up


def block(c, light, u, v, half, height, colour="#93a7bf"):
    corners = [(u - half, v - half), (u + half, v - half), (u + half, v + half), (u - half, v + half)]
    for (a, b), shade in (((corners[3], corners[2]), 0.25), ((corners[2], corners[1]), 0.58)):
        c.shape(spot(*a), spot(*b), spot(*b, height), spot(*a, height)).fill(darker(colour, shade)).line(INK, 0.5)
        for up in range(4, int(height) - 1, 5):
            c.pen.set_dash([1.6, 1])
            c.shape(spot(*a, up), spot(*b, up), closed=False).line(light, 1.3, 0.9)
            c.pen.set_dash([])
    c.shape(*(spot(*corner, height) for corner in corners)).fill(lighter(colour, 0.2)).line(INK, 0.5)
    c.shape(*(spot((x * 2 + u) / 3, (y * 2 + v) / 3, height) for x, y in corners)).fill(darker(colour, 0.45)).line(light, 0.5)
    if height > 20:
        c.shape(spot(u, v, height), spot(u, v, height + 7), closed=False).line(MIST, 0.6).circle(*spot(u, v, height + 7), 0.9).fill(RED)


def tank(c, light, u, v, radius, height):
    x, y = spot(u, v)
    paint = round_sheen("#93a7bf", x - radius, x + radius)
    c.oval(x, y, radius, radius / 2).fill(paint).box(x - radius, y - height, 2 * radius, height).fill(paint)
    c.box(x - radius, y - height * 0.7, 2 * radius, 1.6).fill(light)
    c.oval(x, y - height, radius, radius / 2).fill(INK).line(MIST, 0.8).oval(x, y - height, radius * 0.6, radius * 0.3).fill(light)


def dome(c, light, u, v, radius, _=0):
    x, y = spot(u, v)
    paint = radial(x - radius * 0.35, y - radius * 0.6, radius * 1.5, WHITE, light, darker(light, 0.75))
    c.oval(x, y, radius + 1, radius / 2 + 1).fill(STEEL).oval(x, y, radius, radius / 2).fill(paint).arc(x, y, radius, 180, 360).fill(paint)
    for across in (-0.75, -0.3, 0.3, 0.75):
        foot = (1 - across ** 2) ** 0.5 / 2
        rib = ((x + radius * across * numpy.sin(bend), y + radius * (foot * numpy.sin(bend) - numpy.cos(bend))) for bend in numpy.linspace(0, numpy.pi / 2, 9))
        c.shape(*rib, closed=False).line(darker(light, 0.6), 0.45, 0.6)


def slab(c, light):
    c.shape(spot(-22, 22, -3), spot(24, 23, -3), spot(25, -22, -3)).fill(NIGHT, 0.35)
    c.shape(spot(-22, 22), spot(22, 22), spot(22, -22), spot(22, -22, -3), spot(22, 22, -3), spot(-22, 22, -3)).fill(DEEP)
    c.shape(spot(-22, -22), spot(22, -22), spot(22, 22), spot(-22, 22)).fill(linear(6, 52, 94, 96, lighter(STEEL, 0.2), darker(STEEL, 0.3))).line(light, 0.7, 0.8)
    for step in (-11, 0, 11):
        for ends in (((step, -22), (step, 22)), ((-22, step), (22, step))):
            c.shape(*(spot(*end) for end in ends), closed=False).line(LINE, 0.4, 0.35)
    for step in range(-18, 19, 6):
        for lamp in (spot(step, 22, -1.5), spot(22, step, -1.5)):
            c.circle(*lamp, 0.6).fill(light)


BUILDINGS = {
    1: ("#7fb2d9", (tank, -4, -4, 15, 7), (block, 12, -12, 4, 32), (tank, -12, 12, 6, 18), (block, 11, 11, 6, 9)),
    2: (AMBER, (block, -6, -6, 8, 26), (dome, -8, 12, 9), (block, 12, -8, 6, 36), (block, 10, 10, 6, 11)),
    3: ("#9be85a", (tank, -9, -9, 11, 30), (dome, 8, 8, 11), (tank, 12, -12, 8, 22), (tank, -12, 12, 8, 22)),
    4: (CYAN, (dome, -3, -3, 18), (block, 13, -13, 4, 34), (dome, -12, 13, 8), (block, 12, 12, 5, 8)),
    5: ("#ff8a5c", (block, 2, 2, 12, 12), (block, -14, -14, 3, 46), (block, 15, -14, 3, 38), (block, -14, 15, 3, 38)),
    6: (GREEN, (block, -5, -5, 7, 46), (dome, 11, 11, 8), (block, 12, -10, 5, 24), (block, -10, 12, 5, 24)),
    7: (VIOLET, (tank, -10, -10, 6, 38), (block, 9, 9, 8, 9), (tank, 10, -12, 6, 30), (tank, -12, 10, 6, 24)),
}
STAGES = [(kind, stage) for kind in BUILDINGS for stage in (1, 2, 3)]


@icon("img/planet/planet_struct_%d_%d.png", 190, each=STAGES)
@icon("img/planet/planet_scape_1_s%d_%d.png", 240, each=STAGES)
def building(c, kind, stage):
    light, *parts = BUILDINGS[kind]
    slab(c, light)
    standing = sorted(parts[:stage + 1], key=lambda part: part[1] + part[2])
    for draw, u, v, size, *_ in standing:
        reach = size * (2.2 if draw is block else 1.35)
        c.oval(*spot(u + 1.5, v), reach, reach / 2).fill(NIGHT, 0.35)
    for draw, u, v, size, *height in standing:
        draw(c, light, u, v, size, *(high * (0.7 + 0.12 * stage) for high in height))


@icon("img/planet/free-ground.png", 240)
def free_ground(c):
    slab(c, CYAN)
    c.oval(*spot(0, 0), 14, 7).fill(CYAN, 0.15).line(CYAN, 0.7)
    for ends in (((43, 66), (57, 66)), ((50, 59), (50, 73))):
        c.shape(*ends, closed=False).line(lighter(CYAN, 0.4), 3)


# --- The star chart ---

@picture("img/icon/i-g-planet-%d.png", 60, 26, each=range(11))
def planet_grade(c, grade):
    colour = GRADES[min(max(grade - 1, 0), len(GRADES) - 1)]
    c.box(1, 1, 58, 24, cut=6).fill(linear(0, 0, 0, 26, darker(colour, 0.45), darker(colour, 0.75))).line(colour, 1.5)
    c.star(16, 13.5, 8, 3.6).fill(lighter(colour, 0.4))
    c.text(str(grade), 39, 13, 17, WHITE)


@picture("img/planet/sky.jpg", 1440, 640)
def chart_sky(c):
    space(c, "#24549c", "#3a3f9e", density=0.44)


@picture("img/planet/chart.png", 1000, 260, scale=0.5)
def chart(c):
    """The orbits around the home sun, at half the size it is shown in."""
    for orbit in range(1, 7):
        c.oval(1000, 260, 40 + 155 * orbit, 14 + 40 * orbit).line(LINE, 2, 0.5 - 0.05 * orbit)
    c.circle(1000, 260, 190).fill(radial(1000, 260, 190, clear(AMBER, 0.75), clear(AMBER, 0.22), clear(AMBER, 0.06), clear(AMBER, 0)))
    c.oval(1000, 260, 330, 5).fill(radial(1000, 260, 330, clear("#fffbe8", 0.9), clear(AMBER, 0.25), clear(AMBER, 0)))
    c.circle(1000, 260, 62).fill(radial(1000, 260, 62, "#ffffff", "#fffbe8", "#ffe9a8", clear(AMBER, 0)))
