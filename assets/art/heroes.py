"""The hero screens: signs of posts and stats, status banners, and the illustrations of the collection's heroes."""
import functools
import math

import cairo

from backgrounds import space
from brushes import glyph, icon, plate
from canvas import Canvas, clear, darker, lighter, linear, mix, radial
from palette import *
from people import HEROES, bust, grade_frame
from recipe import picture, table

STATS = {"Leadership": "flag", "Attack": "crosshairs", "Defence": "shield", "Politics": "university"}
POSTS = {"planet": ("globe", GREEN), "hresearch": ("flask", VIOLET), "fleet": ("rocket", CYAN), "expedition": ("compass", AMBER)}
SIGNS = {"hero-activate": "sign-in", "hero-inactivate": "bed", "hero-view-basic": "user", "hero-view-spec": "bar-chart", "hero-view-tron": "microchip"}
ORDERS = {"assign": "sitemap", "hero-att": STATS["Attack"], "hero-def": STATS["Defence"], "hero-pla": STATS["Politics"], "hero-recruit": "clock-o"}
BANNERS = {"ready": STEEL_LIGHT, "planet": GREEN, "research": VIOLET, "fleet": CYAN, "explore": AMBER, "reserve": GREY}


@icon("img/hero/stat-%s.png", 40, each=STATS)
@icon("img/icon/i-%s.png", 40, each=SIGNS)
def sign(c, name):
    glyph(c, name, size=74)


@icon("img/icon/i-%s-desc.png", 40, each=ORDERS)
def order(c, name):
    glyph(c, name, x=40, size=62)
    glyph(c, "long-arrow-down", CYAN, x=86, size=58)


@icon("img/icon/i-f-%s.png", 40, each=POSTS)
def post(c, name, colour):
    plate(c, colour, "round")
    glyph(c, name, lighter(colour, 0.5), size=56)


@icon("img/icon/i-f-no.png", 40)
def no_post(c):
    c.circle(50, 50, 40).fill(NIGHT, 0.45).line(LINE, 5, 0.6)
    c.box(34, 46, 32, 8).fill(LINE, 0.7)


@picture("img/component/fm-hero_status_%s.png", 240, 32, each=BANNERS)
def banner(c, colour):
    c.box(0, 0, cut=5).fill(linear(0, 0, 240, 0, mix(colour, NIGHT, 0.5), mix(colour, NIGHT, 0.8)))
    c.box(0, 5, 4, 22).fill(colour)


@icon("hero/small/%s_0.png", 96, each={"sa": "life-ring", "ta": "crosshairs"})
def empty_slot(c, name):
    c.box(3, 3, 94, 94, cuts=(0, 12, 0, 12)).fill(NIGHT, 0.7).line(LINE, 2.5, 0.6)
    glyph(c, name, STEEL_LIGHT, size=50, rim=False)


@picture("img/hero/card-overlay.png", 32, 32)
def card_overlay(c):
    """Takes the colour of the player's race."""
    c.box(0, 0).fill("#1c1c1c", 0.94)
    c.box(0, 0, 32, 2).fill("#ffffff")


@picture("img/hero/new.png", 48, 22)
def new_tag(c):
    c.box(1, 1, cut=5).fill(linear(0, 0, 0, 22, lighter(RED, 0.2), darker(RED, 0.25))).line(WHITE, 1, 0.7)


@picture("img/hero/train-ring.png", 58, 58)
def train_ring(c):
    c.circle(29, 29, 26.5).line("#ffffff", 4)


@picture("img/hero/ray.png", 70, 340)
def ray(c):
    light = c.layer()
    light.shape((35, 338), (8, 6), (62, 6)).fill(linear(0, 340, 0, 0, "#ffffff", clear("#ffffff", 0)))
    c.lay(light, 0.8, blur=3)


# --- Illustrations ---

COLLECTED = {int(record.findtext("id")): int(record.findtext("herodatas/herodata/grade")) for record in table("herospecial2") if record.findtext("category")}


def rays(c, x, y, reach, colour, alpha, count=18):
    for index in range(count):
        turn, half = 2 * math.pi * index / count, math.pi / count / 2
        edges = [(x + reach * math.cos(turn + side * half), y + reach * math.sin(turn + side * half)) for side in (-1, 1)]
        c.shape((x, y), *edges).fill(radial(x, y, reach, clear(colour, alpha), clear(colour, 0)))


@functools.lru_cache(maxsize=1)
def portrait(number):
    return bust(Canvas(800, 640, scale=2), HEROES[number], 200, 132, 1.45)


@picture("hero/full/hero-%d%s.png", 640, 800, each={(number, name): (number, bool(name)) for number in COLLECTED for name in ("", "-collected")})
def illustration(c, number, collected):
    """The game turns it a quarter to the left, so it lies on its right side here."""
    poster = Canvas(800, 640, seed=c.seed, scale=2)
    grade_frame(poster, COLLECTED[number] - 1, 6, 20)
    poster.box(6, 6, cuts=(0, 18, 0, 18))
    poster.pen.clip()
    if collected:
        rays(poster, 200, 130, 300, "#ffe9a8", 0.6)
    poster.lay(portrait(number))
    c.pen.translate(c.width, 0)
    c.pen.rotate(math.pi / 2)
    c.paste(poster, 0, 0, c.height, c.width)


@picture("hero/full/back.png", 640, 800, scale=4 / 3)
def illustration_back(c):
    c.box(0, 0).fill(radial(240, 300, 330, STEEL, DEEP, NIGHT))
    for _ in range(160):
        c.circle(c.random.uniform(0, 480), c.random.uniform(0, 600), c.random.uniform(0.3, 1)).fill(WHITE, c.random.uniform(0.2, 0.8))


@picture("img/hero/scientist.png", 220, 290)
def scientist(c):
    """For the help on hyper research."""
    grade_frame(c, 3, 6, 20)
    c.box(6, 6, cuts=(0, 18, 0, 18))
    c.pen.clip()
    bust(c, HEROES[8], 110, 124, 1.28)


# --- The scene ---


@icon("img/hero/tab-month.png", 40)
def month(c):
    glyph(c, "star", AMBER, size=80)


@icon("img/hero/lock.png", 96)
def lock(c):
    plate(c, AMBER, "six")
    glyph(c, "unlock-alt", AMBER, size=50)


# --- Recruitment ---

# The sky, and who stands before it from the back to the front.
RECRUITMENTS = {
    "normal": ("#2b6cc4", CYAN, (20, 17, 16)), "advanced": ("#6a3fb0", VIOLET, (12, 8, 6)), "special": ("#b0702b", AMBER, (28, 19, 13)),
    "4": ("#b0502b", AMBER, (1, 2, 4)), "40": ("#b03040", AMBER, (40,)), "35": ("#6a3fb0", RED, (28, 13, 35)), "39": ("#2b6cc4", RED, (39,)),
}


@picture("img/hero/banner-%s.png", 736, 290, each=RECRUITMENTS)
def recruitment(c, sky, light, heroes):
    """Fades out to the left, where a wider window adds room for the words."""
    c.box(2, 2, cuts=(0, 10, 0, 0))
    c.pen.clip()
    stars = c.layer()
    stars.seed = c.seed
    space(stars, sky, light)
    c.lay(stars)
    rays(c, 550, 130, 330, light, 0.35)
    c.pen.set_operator(cairo.OPERATOR_DEST_OUT)
    c.box(0, 0).fill(linear(0, 0, 460, 0, NIGHT, clear(NIGHT, 0.7), clear(NIGHT, 0)))
    c.pen.set_operator(cairo.OPERATOR_OVER)
    for x, number in zip((425, 670), heroes[:-1]):
        bust(c, HEROES[number], x, 150, 0.92)
    bust(c, HEROES[heroes[-1]], 548, 122, 1.3)


@picture("img/hero/reveal-frame.png", 320, 448, scale=1.6)
def reveal_frame(c):
    """White, for the colour of the grade."""
    grade_frame(c, len(GRADES) - 1, 6, 20)


@picture("img/hero/grade-glow.png", 64, 64)
def grade_glow(c):
    c.box(1.5, 1.5, cut=6).glow_inside("#ffffff", 12, 0.8).line("#ffffff", 3)


@icon("img/hero/points.png", 64)
def points(c):
    plate(c, CYAN, "six")
    glyph(c, "comments", size=50)


@icon("img/hero/direction-%s.png", 104, each={name: (STATS[name], colour) for name, colour in (("Attack", RED), ("Defence", CYAN), ("Politics", GREEN))})
def direction(c, name, colour):
    plate(c, colour, "six")
    glyph(c, name, size=48)
