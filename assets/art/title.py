"""What a player sees first: the title's backdrop and logo, the galaxies to choose from, the two races' cards."""
import math

import numpy

from canvas import Canvas, clear, darker, lighter, linear, mix, noise, radial, rgba
from palette import *
from recipe import picture
from backgrounds import emblem, space
from people import COMMANDERS, bust
from ships import flames, ship


def planet(c, x, y, radius, sea, land, air, sun=(-0.6, -0.6, 0.35), seed=1):
    """A lit ball with seas, coasts and clouds, the lights of cities on its night side and a rim of air."""
    width, height = c.surface.get_width(), c.surface.get_height()
    across, down = numpy.meshgrid((numpy.arange(width) - x) / radius, (numpy.arange(height) - y) / radius)
    reach = numpy.hypot(across, down)
    towards = numpy.sqrt(numpy.clip(1 - reach ** 2, 0, 1))
    side = int(min(1800, radius * 3.4))
    # The map is pressed together towards the rim.
    bend = numpy.arcsin(numpy.clip(reach, 0, 1)) / numpy.maximum(reach, 1e-6) / math.pi
    at = tuple(numpy.clip((0.5 + way * bend) * side, 0, side - 1).astype(int) for way in (down, across))
    ground, cloud, towns = (noise(side, side, side / cells, seed + cells, 8, gain)[at] for cells, gain in ((9, 0.55), (15, 0.62), (60, 0.9)))
    colour = lambda name: numpy.array(rgba(name)[:3])
    dry = numpy.clip((ground - 0.52) * 45, 0, 1)[:, :, None]
    white = numpy.clip((cloud - 0.52) * 5, 0, 0.9)[:, :, None]
    surface = (colour(sea) * (0.3 + 1.4 * ground[:, :, None]) * (1 - dry) + colour(land) * (0.5 + towns[:, :, None]) * dry) * (1 - white) + white
    sun = numpy.array(sun) / numpy.linalg.norm(sun)
    facing = across * sun[0] + down * sun[1] + towards * sun[2]
    day = numpy.clip(facing * 1.25 + 0.06, 0, 1)[:, :, None]
    cities = numpy.clip((towns - 0.585) * 14, 0, 1)[:, :, None] * dry * (1 - white) * numpy.clip(1 - day * 5, 0, 1)
    rim = ((1 - towards) ** 2.6 * numpy.clip(facing + 0.55, 0.05, 1))[:, :, None]
    ball = surface * (day + 0.035) + cities * colour(AMBER) * 0.8 + rim * colour(air) * 1.2
    solid = numpy.clip((1 - reach) * radius, 0, 1)[:, :, None]
    lit = numpy.clip((across * sun[0] + down * sun[1]) / numpy.maximum(reach, 1e-6) + 0.35, 0.06, 1)
    halo = (numpy.exp(-numpy.maximum(reach - 1, 0) * radius / (4 + radius * 0.03)) * lit)[:, :, None] * colour(air)
    field = c.field()
    field[:, :, :3] = (field[:, :, :3] + halo) * (1 - solid) + ball * solid
    c.put(field)


def flare(c, x, y, size, colour):
    light = c.layer()
    light.circle(x, y, size).fill(radial(x, y, size, clear(colour, 0.55), clear(colour, 0.18), clear(colour, 0.05), clear(colour, 0)))
    light.circle(x, y, size * 0.2).fill(radial(x, y, size * 0.2, WHITE, clear(WHITE, 0.45), clear(colour, 0)))
    light.oval(x, y, size * 1.5, size * 0.012).fill(radial(x, y, size * 1.5, WHITE, clear(colour, 0.5), clear(colour, 0)))
    c.lay(light, blur=1, add=True)


def fleet(c, race, turn, ships):
    """ships: (class, x, y, size), the farthest first; the small ones fade into the distance."""
    for kind, x, y, size in ships:
        one = c.layer()
        flames(one, race, kind, x, y, size, turn, 34, reach=0.42)
        ship(race, kind).seen(one, x, y, size, turn=turn, pitch=34, glow=3)
        haze, field = min(1.0, 0.5 + size * 0.6), one.field()
        field[:, :, :3] = field[:, :, :3] * haze + field[:, :, 3:] * numpy.array(rgba(STEEL)[:3]) * (1 - haze) * 0.7
        c.lay(one.put(field))


# --- The title ---

@picture("img/bg/title-back.png", 1440, 640)
def backdrop(c):
    space(c, "#2464c8", "#8a3fb8", density=0.46)
    planet(c, 1110, 84, 34, "#6b5a58", "#a58a7c", "#ffcf9a", sun=(-0.8, 0.5, 0.1), seed=5)
    planet(c, 720, 1330, 900, "#12477f", "#4c6b48", "#59b7ff", sun=(0, -0.75, -0.66))
    c.box(0, 450, 1440, 190).fill(linear(0, 450, 0, 640, clear(NIGHT, 0), clear(NIGHT, 0.55), clear(NIGHT, 0.85)))  # under the buttons
    flare(c, 720, 428, 300, "#7cc8ff")


@picture("img/bg/title-fleet-1.png", 560, 420)
def first_fleet(c):
    fleet(c, 1, 68, [(1, 400, 146, 0.20), (1, 330, 70, 0.22), (2, 200, 110, 0.42), (1, 480, 300, 0.40), (3, 270, 250, 1.05)])


@picture("img/bg/title-fleet-2.png", 560, 420)
def second_fleet(c):
    fleet(c, 2, -68, [(1, 170, 136, 0.20), (1, 240, 70, 0.22), (2, 370, 112, 0.42), (1, 76, 306, 0.40), (4, 290, 250, 0.95)])


# The outlines of the name, each letter 100 high.
LETTERS = [
    (118, [(0, 0), (27, 0), (59, 70), (91, 0), (118, 0), (71, 100), (47, 100)]),
    (96, [(0, 0), (96, 0), (87, 21), (24, 21), (24, 40), (80, 40), (72, 60), (24, 60), (24, 79), (96, 79), (87, 100), (0, 100)]),
    (102, [(16, 0), (100, 0), (91, 21), (24, 21), (24, 40), (86, 40), (102, 56), (102, 84), (86, 100), (0, 100), (9, 79), (78, 79), (78, 60), (16, 60), (0, 44), (0, 16)]),
    (110, [(0, 0), (24, 0), (24, 39), (38, 39), (76, 0), (107, 0), (59, 49), (110, 100), (78, 100), (38, 60), (24, 60), (24, 100), (0, 100)]),
]


@picture("img/bg/title-title-a_ENG.png", 600, 170)
def name(c):
    gap = 18
    x, face, side = (600 - sum(wide + gap for wide, _ in LETTERS) + gap) / 2, c.layer(), c.layer()
    for wide, outline in LETTERS:
        for depth in range(6, 0, -1):
            side.shape(*((x + a, 32 + b + depth) for a, b in outline)).fill(mix("#2d5682", NIGHT, depth / 8))
        face.shape(*((x + a, 32 + b) for a, b in outline))
        face.fill(linear(0, 32, 0, 132, "#ffffff", "#f2f9ff", "#cfe4f6", "#7fa6cb", "#a9cdec", "#e2f4ff")).glow_inside(WHITE, 2, 0.8).line(WHITE, 1)
        x += wide + gap
    c.halo(face, NIGHT, 14, 1.0).halo(face, CYAN, 9, 0.6).lay(side).lay(face)


@picture("img/bg/title-title-b_ENG.png", 200, 200)
def crest(c):
    emblem(c, 100, 106, 58)


@picture("img/window-icon.png", 64, 64)
def icon(c):
    """Clear at 16 pixels too, on a desktop's light ground and on its dark one."""
    c.circle(32, 32, 30).fill(linear(0, 0, 0, 64, "#1d5f94", NIGHT)).line(CYAN, 3)
    emblem(c, 32, 32, 22)


@picture("img/bg/title-title-sub_ENG.png", 600, 48)
def motto(c):
    words, line = "EMPIRES AMONG THE STARS", c.layer()
    for index, letter in enumerate(words):
        line.text(letter, 300 + (index - (len(words) - 1) / 2) * 19, 24, 19, lighter(AMBER, 0.3))
    for way in (-1, 1):
        line.shape((300 + way * 232, 24), (300 + way * 296, 24), closed=False).line(linear(300 + way * 232, 0, 300 + way * 296, 0, AMBER, clear(AMBER, 0)), 2)
    c.halo(line, NIGHT, 5, 1.6).lay(line)


@picture("img/bg/title-title-light_ENG.png", 300, 200)
def glint(c):
    flare(c, 150, 100, 90, CYAN)


# --- Signing in ---

PROVIDERS = {"facebook": ("\uf09a", "#3b6fd0"), "googleplus": ("\uf11b", "#2f9e63"), "apple": ("\uf179", "#55606e"), "guest": ("\uf007", STEEL_LIGHT)}


@picture("img/icon/i-%s.png", 56, 56, each=PROVIDERS)
def provider(c, sign, colour):
    c.box(1.5, 1.5, cuts=(0, 9, 0, 9)).fill(linear(0, 0, 0, 56, lighter(colour, 0.12), darker(colour, 0.35))).line(lighter(colour, 0.5), 1)
    c.symbol(sign, 28, 28, 32, WHITE)


@picture("img/icon/i-google-%s.png", 104, 104, each={"achievement": ("\uf091", AMBER), "leaderboard": ("\uf080", CYAN)})
def service(c, sign, colour):
    mark = c.layer().symbol(sign, 52, 52, 68, linear(0, 20, 0, 84, lighter(colour, 0.6), colour))
    c.halo(mark, colour, 7, 0.5).lay(mark)


# --- The galaxies ---

GALAXIES = {1: ("#4f9dff", "#ffe3b0", 2, -24), 2: ("#c070ff", "#ffd0e8", 3, 20), 3: ("#ff9a50", "#fff0c0", 2, -8)}


@picture("img/space/server-%d.png", 220, 170, each=GALAXIES)
def galaxy(c, arms, core, count, tilt):
    space(c, darker(arms, 0.55), STEEL, stars=1.5)
    stars = c.layer()
    stars.pen.translate(110, 85)
    stars.pen.rotate(math.radians(tilt))
    stars.pen.scale(1, 0.52)
    for _ in range(7000):
        far = c.random.random() ** 1.3
        angle = c.random.randrange(count) * math.tau / count + far * 6.5 + c.random.gauss(0, 0.26)
        reach = far * 98 + c.random.gauss(0, 2.5)
        stars.circle(reach * math.cos(angle), reach * math.sin(angle), 0.4 + c.random.random() ** 6).fill(mix(core, arms, min(1, far * 1.9)), 0.5)
    stars.circle(0, 0, 36).fill(radial(0, 0, 36, WHITE, clear(core, 0.4), clear(core, 0)))
    c.lay(stars.layer().lay(stars), 0.9, blur=6, add=True).lay(stars, 0.85, add=True)


@picture("img/icon/i-mountbusy-%d.png", 40, 24, each={0: (0, GREY), 1: (1, "#92e91c"), 2: (2, "#f16b53"), 3: (3, "#ec192a"), 4: (4, "#ec192a")})
def traffic(c, level, colour):
    for bar in range(4):
        c.box(1 + bar * 10, 17 - bar * 5, 7, 6 + bar * 5).fill(colour if bar < level else clear(LINE, 0.3))


@picture("img/ui/new-ribbon.png", 68, 28)
def ribbon(c):
    c.shape((0, 1), (67, 1), (58, 27), (0, 27)).fill(linear(0, 0, 0, 28, lighter(AMBER, 0.35), darker(AMBER, 0.12)))


# --- The races ---

SKIES = {1: ("#2b6cc4", "#3f4fc0", "#12477f", "#5d7a66", "#59b7ff"), 2: ("#2f8f6a", "#c47a2b", "#7a4a22", "#b08a4a", "#ffc27a")}


@picture("img/bg/race-space.png", 1520, 640)
def race_space(c):
    space(c, "#1f4f94", "#27705c", density=0.5)


def home_world(race):
    """The race's fleet above its home, 560 x 520; the commander stands on the side that the fleet comes from."""
    first, second, sea, land, air = SKIES[race]
    c, way = Canvas(560, 520, seed=race), 1 if race == 1 else -1
    space(c, first, second, density=0.40)
    planet(c, 280 + way * 150, 470, 290, sea, land, air, sun=(-way * 0.55, -0.75, 0.05), seed=race)
    fleet(c, race, way * 68, [(kind, 280 + way * x, y, size) for kind, x, y, size in
                              ((1, -130, 108, 0.22), (2, -170, 150, 0.36), (1, 225, 196, 0.24), (2 + race, 100, 140, 0.72))])
    c.box(0, 0, 560, 110).fill(linear(0, 0, 0, 110, clear(NIGHT, 0.9), clear(NIGHT, 0.55), clear(NIGHT, 0)))
    return c


def framed(c, race, shade_from):
    """The home world's middle, darkened towards the bottom, in the plate's shape."""
    cuts, light = (0, 22, 0, 22), RACES[race]["light"]
    c.pen.save()
    c.box(1, 1, cuts=cuts).pen.clip()
    c.paste(home_world(race), (c.width - 560) / 2, (c.height - 520) / 2, 560, 520)
    c.box(0, 0).fill(linear(0, shade_from, 0, shade_from + 150, clear(NIGHT, 0), clear(NIGHT, 0.72), clear(NIGHT, 0.88)))
    c.pen.restore()
    c.box(1, 1, cuts=cuts).glow_inside(light, 10, 0.3).line(light, 2, 0.9)


@picture("img/bg/race-card-%d.png", 360, 470, each=(1, 2))
def card(c, race):
    framed(c, race, 240)


@picture("img/bg/race-card-%d-open.png", 560, 520, each=(1, 2))
def open_card(c, race):
    framed(c, race, 170)


@picture("img/bg/race-card-%d-leader.png", 280, 320, each=COMMANDERS)
def leader(c, person):
    figure = c.layer()
    bust(figure, person, 140, 112, 1.3)
    c.halo(figure, NIGHT, 8, 0.8).lay(figure)
    c.put(c.field() * numpy.clip((305 - numpy.arange(320)) / 80, 0, 1)[:, None, None])
