"""The light and fire of a battle: effect sheets and particle files. battle_looks.py says when which of them plays.

Even sheets are drawn additively. Sheets up to 899 lie above the ships in the order of their numbers, 902 below them.
All that flies points to the right.
"""
import math

import cairo
import numpy

from canvas import Canvas, clear, darker, lighter, linear, mix, noise, radial, rgba
from palette import *
from recipe import picture, sheet, written

LIGHTS = {"cyan": "#38c8ff", "blue": "#4f7dff", "green": "#46e88a", "gold": "#ffc53d", "fire": "#ff7a24", "red": "#ff3d3d", "violet": "#b561ff"}


def frames(key, width, height, count, draw, *arguments):
    """"w<key>_1.png" and on; draw(canvas, how far from 0 to 1, *arguments). All frames have the same dice."""
    made = {}
    for number in range(count):
        canvas = Canvas(width, height, seed=key)
        draw(canvas, number / count, *arguments)
        made["w%s_%d.png" % (key, number + 1)] = canvas
    return made


def in_all_lights(*families):
    made = {}
    for name, colour in LIGHTS.items():
        for key, width, height, count, draw in families:
            made.update(frames("%s-%s" % (key, name), width, height, count, draw, colour))
    return made


def shine(c, lines, colour, radius, strength=2.2):
    """A layer's lines with their glow."""
    c.halo(lines, colour, radius, strength).lay(lines, add=True)


def ball(c, x, y, radius, colour, alpha=1.0):
    c.circle(x, y, radius).fill(radial(x, y, radius, clear("#ffffff", alpha), clear(lighter(colour, 0.3), 0.8 * alpha),
                                       clear(colour, 0.35 * alpha), clear(colour, 0.1 * alpha), clear(colour, 0)))


def polar(c, angle, radius):
    return c.width / 2 + radius * math.cos(angle), c.height / 2 + radius * math.sin(angle)


# --- Shots ---

def streak(c, y, half, colour, head=None):
    head = head or c.width - 16
    lines = c.layer()
    fade = lambda tone: linear(6, 0, head, 0, clear(colour, 0), clear(colour, 0.75), tone)
    lines.shape((6, y), (head - 22, y - half), (head, y), (head - 22, y + half)).fill(fade(lighter(colour, 0.3)))
    lines.shape((head * 0.35, y), (head - 20, y - half / 2.4), (head - 3, y), (head - 20, y + half / 2.4)).fill(fade("#ffffff"))
    shine(c, lines, colour, 4, 1.6)


def bolt(c, _, colour):
    streak(c, c.height / 2, 5, colour)


def twin(c, _, colour):
    streak(c, c.height / 2 - 9, 4, colour)
    streak(c, c.height / 2 + 9, 4, colour, c.width - 40)


def lance(c, t, colour):
    middle, coil = c.height / 2, c.layer()
    streak(c, middle, 9, colour)
    for half_turn in (0, math.pi):
        points = [(x, middle + 17 * math.sin(x / 17 + half_turn + t * math.pi) * math.sin(math.pi * (x - 20) / (c.width - 40)))
                  for x in range(20, int(c.width) - 18, 4)]
        coil.shape(*points, closed=False).line(linear(20, 0, c.width, 0, clear(colour, 0), lighter(colour, 0.4)), 2)
    shine(c, coil, colour, 3, 1.2)


def tracer(c, _, colour):
    middle, lines = c.height / 2, c.layer()
    for half, tone in ((4.5, colour), (1.6, "#ffffff")):
        lines.shape((0, middle), (440, middle - half), (510, middle), (440, middle + half))
        lines.fill(linear(0, 0, 512, 0, clear(tone, 0.35), clear(tone, 0.8), tone))
    shine(c, lines, colour, 3, 1.4)


def flash(c, _, colour):
    x, y = c.width / 2, c.height / 2
    ball(c, x, y, x * 0.8, colour)
    c.star(x, y, x - 1, 5, 4, 0).fill(radial(x, y, x, "#ffffff", clear(lighter(colour, 0.4), 0.8), clear(colour, 0)))


def ring(c, _, colour):
    x, y = c.width / 2, c.height / 2
    wave = cairo.RadialGradient(x, y, 0, x, y, x - 1)
    for place, tone in ((0.5, clear(colour, 0)), (0.82, clear(colour, 0.3)), (0.92, clear(lighter(colour, 0.6), 0.95)), (1, clear(colour, 0))):
        wave.add_color_stop_rgba(place, *tone)
    c.circle(x, y, x).fill(wave)


@sheet("img/eff_battle/effectset_200")
def shots():
    return in_all_lights(("bolt", 192, 36, 1, bolt), ("twin", 208, 52, 1, twin), ("lance", 288, 56, 3, lance),
                         ("tracer", 512, 28, 1, tracer), ("flash", 96, 96, 1, flash), ("ring", 160, 160, 1, ring))


def exhaust(c, x, y, length, half, colour, t):
    length *= 1 - 0.5 * t
    c.shape((x, y - half), (x - length, y), (x, y + half)).fill(linear(x, 0, x - length, 0, "#ffffff", colour, clear(colour, 0)))


def missile(c, x, y, length, half, colour, t):
    tail = x - length
    exhaust(c, tail, y, length * 0.9, half * 0.9, colour, t)
    c.shape((tail - 2, y - half * 2.2), (tail + length * 0.3, y), (tail - 2, y + half * 2.2)).fill(darker(colour, 0.35))
    c.shape((tail, y - half), (x - half * 2.5, y - half), (x, y), (x - half * 2.5, y + half), (tail, y + half))
    c.fill(linear(0, y - half, 0, y + half, WHITE, MIST, STEEL))
    c.shape((x - half * 2.5, y - half), (x, y), (x - half * 2.5, y + half)).fill(colour)


def fighter(c, x, y, size, sweep, colour, t):
    """Seen from above; `sweep` is how far back its wing tips lie, or forward when negative."""
    exhaust(c, x - size * 0.5, y, size * 0.9, size * 0.1, colour, t)
    for side, tone in ((-1, MIST), (1, STEEL_LIGHT)):
        tip = (x - size * (0.15 + sweep), y + side * size * 0.48)
        c.shape((x + size * 0.15, y), tip, (x - size * 0.42, y + side * size * 0.14), (x - size * 0.45, y)).fill(tone).line(NIGHT, 0.7, 0.7)
        c.circle(*tip, size * 0.05).fill(colour)
    c.shape((x + size * 0.55, y), (x - size * 0.2, y - size * 0.12), (x - size * 0.5, y), (x - size * 0.2, y + size * 0.12))
    c.fill(linear(0, y - size * 0.12, 0, y + size * 0.12, WHITE, LINE))
    c.oval(x + size * 0.1, y, size * 0.13, size * 0.05).fill(colour)


# Each craft: how one is drawn, its two measures, its light, and where those of one flight stand.
CRAFT = {
    "rockets": (missile, 30, 3.2, "fire", [(92, 24), (80, 40)]),
    "torpedo": (missile, 52, 6, "green", [(104, 32)]),
    "salvo": (missile, 36, 4, "red", [(104, 32), (80, 14), (76, 50)]),
    "warhead": (missile, 56, 8, "violet", [(108, 32)]),
    "wasps": (fighter, 22, 0.3, "gold", [(84, 32), (56, 13), (56, 51)]),
    "falcons": (fighter, 31, -0.4, "cyan", [(84, 18), (56, 46)]),
    "raven": (fighter, 52, 0.45, "violet", [(76, 32)]),
    "phoenix": (fighter, 54, -0.5, "red", [(78, 32)]),
}


def flight(c, t, name):
    draw, first, second, light, places = CRAFT[name]
    for x, y in places:
        draw(c, x, y, first, second, LIGHTS[light], t)


@sheet("img/eff_battle/effectset_201")
def craft():
    return {name: canvas for key in CRAFT for name, canvas in frames(key, 112, 64, 2, flight, key).items()}


@picture("img/eff_battle/missile-0.png", 112, 64)
def lone_missile(c):
    flight(c, 0, "torpedo")


@picture("img/eff_battle/newEffect/effect-%d.png", 112, 64, each={2101: "wasps", 2301: "wasps", 2302: "falcons", 2303: "raven", 2391: "phoenix"})
def lone_flight(c, name):
    flight(c, 0, name)


# --- Hits ---

def blast(c, t, colour):
    """A ball of fire that swells, tears and cools."""
    size = int(c.width)
    y, x = numpy.mgrid[0:size, 0:size] / (size / 2) - 1
    reach = 0.38 + 0.5 * (1 - (1 - t) ** 2.5)
    billows = noise(size, size, size / 6, c.seed, 4, 0.6)
    distance = numpy.hypot(x, y) / reach + (billows - 0.5) * (0.5 + 0.6 * t)
    torn = numpy.clip((billows - t * 0.72 + 0.1) * 3.2, 0, 1)
    heat = numpy.clip((1.05 - distance) * 2.1, 0, 1.5) * torn * (1.05 - t * 0.62) * numpy.clip((1 - numpy.hypot(x, y)) * 8, 0, 1)
    ramp = [(0, 0, 0), rgba(darker(colour, 0.55)), rgba(colour), rgba(mix(colour, "#fff4c0", 0.65)), (1, 1, 1)]
    light = numpy.dstack([numpy.interp(heat, [0, 0.25, 0.6, 1.0, 1.4], [tone[part] for tone in ramp]) for part in range(3)])
    c.put(numpy.dstack([light, light.max(axis=2)]))


def burst(c, t, colour):
    """Rays that fly apart from a point of light."""
    middle, rays = c.width / 2, c.layer()
    for index in range(13):
        angle, reach = (index + c.random.random()) * math.tau / 13, (middle - 8) * c.random.uniform(0.55, 1)
        rays.shape(polar(c, angle, reach * t), polar(c, angle, reach * min(1, 0.45 + t * 0.7)), closed=False)
        rays.line(lighter(colour, 0.6), 3 * (1 - t) + 0.5, 1 - t * 0.7)
    shine(c, rays, colour, 3)
    ball(c, middle, middle, middle * (0.8 - 0.3 * t), colour, (1 - t) ** 1.5)


def guard(c, t):
    """A ripple through the cells of a deflector."""
    middle, cells = c.width / 2, c.layer()
    for row in range(-4, 5):
        for column in range(-4, 5):
            x, y = (column + row % 2 / 2) * 19, row * 16.5
            near = 1 - abs(math.hypot(x, y) - 10 - t * 50) / 26
            if near > 0 and math.hypot(x, y) < middle - 16:
                cells.regular(middle + x, middle + y, 9.6, 6).fill(CYAN, 0.35 * near * (1 - t)).line(lighter(CYAN, 0.5), 1.5, near * (1 - t * 0.6))
    shine(c, cells, CYAN, 3, 0.9)


@sheet("img/eff_battle/effectset_202")
def hits():
    return {**in_all_lights(("blast", 128, 128, 10, blast), ("burst", 112, 112, 6, burst)), **frames("guard", 144, 144, 6, guard)}


# --- Skills ---

def sigil(c, t, colour):
    """Two wheels that turn against each other; each frame is a part of a sixth of a turn."""
    middle, lines, tone = c.width / 2, c.layer(), lighter(colour, 0.35)
    lines.circle(middle, middle, middle - 10).line(tone, 1.2)
    for sixth in range(6):
        lines.arc(middle, middle, middle - 18, (sixth + t) * 60, (sixth + t) * 60 + 38).line(tone, 4.5)
        for tick in range(3):
            angle = math.radians((sixth - t) * 60 + tick * 9)
            lines.shape(polar(c, angle, middle - 28), polar(c, angle, middle - 36), closed=False).line(tone, 1.6)
    lines.regular(middle, middle, middle - 40, 6, -t * 60).line(tone, 1.2, 0.8)
    c.circle(middle, middle, middle - 10).fill(radial(middle, middle, middle - 10, clear(colour, 0), clear(colour, 0.05), clear(colour, 0.22)))
    shine(c, lines, colour, 3, 1.0)


@sheet("img/eff_battle/effectset_902")
def under_the_ships():
    return in_all_lights(("sigil", 192, 192, 8, sigil))


def sights(c, _, colour):
    middle, lines, tone = c.width / 2, c.layer(), lighter(colour, 0.35)
    for quarter in range(4):
        lines.arc(middle, middle, middle - 22, quarter * 90 + 16, quarter * 90 + 74).line(tone, 3)
        angle = quarter * math.pi / 2
        lines.shape(polar(c, angle, middle - 36), polar(c, angle - 0.09, middle - 10), polar(c, angle + 0.09, middle - 10)).fill(tone)
    lines.circle(middle, middle, 14).line(tone, 1.5)
    shine(c, lines, colour, 3, 1.2)


def lightning(c, t, colour):
    c.random.seed(t)
    lines = c.layer()
    for _ in range(4):
        angle = c.random.uniform(0, math.tau)
        points = [polar(c, angle + c.random.uniform(-1, 1) * 9 / step, step) for step in range(8, int(c.width / 2) - 8, 8)]
        lines.shape(*points, closed=False).line(lighter(colour, 0.75), 1.7)
    shine(c, lines, colour, 4, 3)


def pillar(c, _, colour):
    across = numpy.linspace(-1, 1, int(c.width))[None, :]
    along = numpy.sin(numpy.linspace(0, 1, int(c.height)) ** 1.6 * math.pi)[:, None] ** 1.5
    glow, core = numpy.exp(-(across * 2.2) ** 2) * along * 0.75, numpy.exp(-(across * 7) ** 2) * along * 0.7
    light = numpy.dstack([glow * part + core for part in rgba(colour)[:3]])
    c.put(numpy.dstack([light, light.max(axis=2)]))


EMBLEMS = {
    "crosshairs": "\uf05b", "bolt": "\uf0e7", "flag": "\uf024", "lock": "\uf023", "rocket": "\uf135", "moon": "\uf186", "gauge": "\uf0e4",
    "ship": "\uf21a", "needles": "\uf103", "hammer": "\uf0e3", "bomb": "\uf1e2", "fire": "\uf06d", "star": "\uf005", "waves": "\uf09e",
    "bug": "\uf188", "sun": "\uf185", "shield": "\uf132", "jet": "\uf0fb", "heart": "\uf004",
    "mute": "\uf026", "chain": "\uf127", "wrench": "\uf0ad", "ghost": "\uf21b", "horn": "\uf0a1", "eraser": "\uf12d", "cross": "\uf0b2",
    "scissors": "\uf0c4", "target": "\uf140", "return": "\uf112", "compass": "\uf14e", "anchor": "\uf13d", "battery": "\uf240",
    "medkit": "\uf0fa", "ring": "\uf1cd", "up": "\uf102",
}


def emblem(c, _, code):
    sign = c.layer().symbol(code, c.width / 2, c.height / 2, 54, clear(WHITE, 0.9))
    shine(c, sign, LINE, 6, 0.8)


@sheet("img/eff_battle/effectset_204")
def skills():
    made = in_all_lights(("sights", 160, 160, 1, sights), ("lightning", 176, 176, 4, lightning), ("pillar", 80, 240, 1, pillar))
    for name, code in EMBLEMS.items():
        made.update(frames("emblem-" + name, 96, 96, 1, emblem, code))
    return made


# --- Particles ---

@picture("particle/war-glow.png", 32, 32)
def glow(c):
    c.circle(16, 16, 16).fill(radial(16, 16, 16, "#ffffff", clear("#ffffff", 0.45), clear("#ffffff", 0.12), clear("#ffffff", 0)))


@picture("particle/war-streak.png", 64, 64)
def falling_streak(c):
    c.shape((2, 32), (54, 28.5), (62, 32), (54, 35.5)).fill(linear(2, 0, 62, 0, clear("#ffffff", 0), "#ffffff"))


@picture("particle/war-plus.png", 32, 32)
def plus(c):
    shine(c, c.layer().box(13, 7, 6, 18).fill("#ffffff").box(7, 13, 18, 6).fill("#ffffff"), "#ffffff", 3, 0.7)


@picture("particle/war-cloud.png", 64, 64)
def cloud(c):
    y, x = numpy.mgrid[0:64, 0:64] / 32 - 1
    cover = numpy.clip((1 - numpy.hypot(x, y)) * 1.6, 0, 1) * numpy.clip(noise(64, 64, 14, 5) * 2 - 0.35, 0, 1)
    c.put(numpy.dstack([cover] * 4))


@picture("img/eff_battle/battke-smoke-emit.png", 48, 48)
def burning_wreckage(c):
    ball(c, 24, 24, 23, LIGHTS["fire"])


def particles(image, count, life, size, start, end=None, duration=-1, at_once=False, additive=True, **more):
    """`size` at the start and at the end. What lasts `at_once` is one burst."""
    made = {"textureFileName": "war-%s.png" % image, "maxParticles": count, "particleLifespan": life, "duration": duration,
            "startParticleSize": size[0], "startParticleSizeVariance": size[0] * 0.3, "finishParticleSize": size[1],
            "blendFuncDestination": 1 if additive else 771, "angleVariance": 180}
    if at_once:
        made["emissionRate"] = count * 100
    for key, colour in (("startColor", rgba(start)), ("finishColor", clear(end or start, 0))):
        made.update({key + name: value for name, value in zip(("Red", "Green", "Blue", "Alpha"), colour)})
    return {**made, **more}


def falling(colour, count, size, speed, life):
    """From above and from the left; the pictures lie along their way."""
    return particles("streak", count, life, (size, size), lighter(colour, 0.4), colour, 1.1, finishColorAlpha=0.6, angle=-65, angleVariance=0,
                     rotationStart=65, rotationEnd=65, speed=speed, speedVariance=speed * 0.1, sourcePositionVariancex=95, sourcePositionVariancey=30)


# An effect takes its particles away one duration after its own end: a burst lives a little longer than it lasts, so
# that it isn't sent a second time.
FAMILIES = {
    "trail": lambda colour: particles("glow", 24, 0.35, (72, 30), clear(colour, 0.8), darker(colour, 0.3), speed=12, startParticleSizeVariance=0),
    "sparks": lambda colour: particles("glow", 14, 0.55, (24, 5), lighter(colour, 0.6), colour, 0.5, True, speed=210, speedVariance=130),
    "gather": lambda colour: particles("glow", 36, 0.5, (14, 28), colour, "#ffffff", 0.7, emitterType=1, maxRadius=150, maxRadiusVariance=30,
                                       minRadius=8, rotatePerSecond=120, finishColorAlpha=0.5),
    "swarm": lambda colour: particles("glow", 70, 0.7, (34, 18), lighter(colour, 0.4), colour, 1.3, emitterType=1, maxRadius=170, maxRadiusVariance=50,
                                      minRadius=45, rotatePerSecond=420, rotatePerSecondVariance=160, finishColorAlpha=0.6),
    "mend": lambda colour: particles("plus", 18, 0.9, (40, 22), lighter(colour, 0.3), colour, 1.2, angle=90, angleVariance=0, speed=75, speedVariance=25,
                                     sourcePositionVariancex=80, sourcePositionVariancey=35),
    "flames": lambda colour: particles("cloud", 24, 0.7, (100, 170), lighter(colour, 0.3), darker(colour, 0.4), 1.1, angle=90, angleVariance=25, speed=70,
                                       sourcePositionVariancex=130, sourcePositionVariancey=50, rotationStartVariance=180, rotationEndVariance=180),
    "needles": lambda colour: falling(colour, 50, 130, 1100, 0.42),
    "meteors": lambda colour: falling(colour, 8, 300, 800, 0.56),
}


@written("particle/p%s-%s.plist", each=[(family, light) for family in FAMILIES for light in LIGHTS])
def coloured_particles(family, light):
    return FAMILIES[family](LIGHTS[light])


NAMED = {
    "buff-activeicon": particles("glow", 14, 0.6, (14, 2), "#ffffff", CYAN, 0.1, True, speed=70, speedVariance=25),
    # The end of a fleet: debris that flies on along its course, the ball of fire, and the smoke of each piece of wreckage.
    "fleet_destory": particles("glow", 70, 1.3, (18, 3), "#fff0b8", LIGHTS["fire"], 0.15, True, angleVariance=75, speed=230, speedVariance=190,
                               particleLifespanVariance=0.5, sourcePositionVariancex=35, sourcePositionVariancey=20),
    "fleet-destroy": particles("cloud", 26, 0.9, (90, 190), "#ffc470", "#b02a08", 0.45, emissionRate=70, speed=60, speedVariance=45, particleLifespanVariance=0.3,
                               sourcePositionVariancex=50, sourcePositionVariancey=28, rotationStartVariance=180, rotationEndVariance=180),
    "explodesmoke": particles("cloud", 22, 1.1, (24, 58), clear("#c98a58", 0.7), "#39404d", 1.7, additive=False, speed=6,
                              rotationStartVariance=180, rotationEndVariance=180),
}


@written("particle/%s.plist", each=list(NAMED))
def named_particles(name):
    return NAMED[name]
