"""The league: the emblems of its grades, its trophies, the pictures of its help, and small signs."""
import math

from backgrounds import space
from brushes import *
from canvas import darker, lighter, linear, radial
from palette import *
from recipe import picture

# --- Grades ---

# The metal, the colour of the field, and the grades that wear them. Each grade more is a feather more.
TIERS = ((BRONZE, "#8c2f1c", 4), (SILVER, "#27589c", 3), (GOLD, "#a3202e", 3), ("#8fe6ff", "#5a2fb8", 1))
GRADES = dict(enumerate(((metal, field, tier, step + 1) for tier, (metal, field, steps) in enumerate(TIERS) for step in range(steps)), 1))
SHIELD = ((0, -27), (9, -22), (21, -21), (21, 8), (13, 21), (0, 30))


def polished(metal, top, bottom):
    return linear(0, top, 0, bottom, lighter(metal, 0.8), lighter(metal, 0.15), darker(metal, 0.35), lighter(metal, 0.2), darker(metal, 0.45))


def inlay(path, paint):
    path.pen.set_line_join(1)
    return path.line(INK, 1.8, 0.9).fill(paint)


def wings(c, metal, feathers):
    for way in (-1, 1):
        for index in reversed(range(feathers)):
            angle = math.radians(-52 + index * 21)
            along = lambda far, aside: (50 + way * (12 + far * math.cos(angle) - aside * math.sin(angle)), 55 + far * math.sin(angle) + aside * math.cos(angle))
            length = 46 - index * 4.5 if index < 3 else 35 - index
            inlay(c.shape(along(0, -5), along(length * 0.7, -6), along(length, -3), along(length * 0.8, 4.5), along(0, 5)), lighter(metal, 0.45))
            c.shape(along(0, 0), along(length, -3), along(length * 0.8, 4.5), along(0, 5)).fill(darker(metal, 0.25))


def crown(c, metal, gem):
    inlay(c.shape((37, 31), (33, 14), (43, 21), (50, 7), (57, 21), (67, 14), (63, 31)), polished(metal, 6, 34))
    for x, y in ((33, 14), (50, 7), (67, 14)):
        inlay(c.circle(x, y, 2.6), lighter(gem, 0.4))


def shield(c, size):
    return c.shape(*((50 + x * size, 55 + y * size) for x, y in SHIELD), *((50 - x * size, 55 + y * size) for x, y in reversed(SHIELD)))


def faceted_star(c, x, y, radius, metal):
    inlay(c.star(x, y, radius, radius * 0.42), lighter(metal, 0.55))
    at = lambda degrees, far: (x + far * math.cos(math.radians(degrees)), y + far * math.sin(math.radians(degrees)))
    for tip in range(-90, 270, 72):
        c.shape((x, y), at(tip, radius), at(tip + 36, radius * 0.42)).fill(darker(metal, 0.15))


def emblem(c, metal, field, tier, step):
    champion = tier == len(TIERS) - 1
    wings(c, metal, 6 if champion else step + 1 + (tier > 0))
    if tier >= 2:
        crown(c, metal, field)
    inlay(shield(c, 1.1), polished(metal, 24, 88))
    inlay(shield(c, 0.88), radial(50, 44, 36, lighter(field, 0.25), field, darker(field, 0.65)))
    c.shape((50, 31), (58, 36), (68, 37), (68, 44), (32, 56), (32, 37), (42, 36)).fill(WHITE, 0.12)
    faceted_star(c, 50, 54 if champion else 50, 16 if champion else 12.5, metal)
    for index in range(0 if champion else step):
        inlay(c.box(48.4 + (index - (step - 1) / 2) * 5.2, 64, 3.2, 7.5), lighter(metal, 0.6))


@icon("img/icon/i-league-grade-%d.png", 160, each=GRADES)
def grade(c, metal, *look):
    aura(c, metal, 0.55)
    emblem(c, metal, *look)


@icon("img/icon/i-league-grade-m-%d.png", 160, each=GRADES)
def plain_grade(c, _metal, _field, tier, step):
    """Of the grades that aren't the player's; the chart gives it its colour."""
    emblem(c, "#f4f4f4", "#4a4a4a", tier, step)


# --- Trophies ---

def cup(c, metal):
    for way in (-1, 1):
        handle = lambda: c.curve((50 + way * 20, 22), (50 + way * 36, 20), (50 + way * 35, 38), (50 + way * 16, 51), closed=False)
        handle().line(INK, 7, 0.9)
        handle().line(polished(metal, 16, 54), 4.4)
    inlay(c.shape((45, 56), (55, 56), (53, 68), (62, 78), (38, 78), (47, 68)), round_sheen(metal, 38, 62))
    half = ((25, 14), (25, 26), (23, 38), (18, 49), (11, 56), (4, 60))
    inlay(c.shape(*((50 + x, y) for x, y in half), *((50 - x, y) for x, y in reversed(half))), round_sheen(metal, 25, 75))
    inlay(c.box(22, 10, 56, 6, cut=2), round_sheen(lighter(metal, 0.25), 22, 78))
    inlay(c.box(31, 78, 38, 14, cuts=(3, 3, 0, 0)), round_sheen("#2c3b52", 31, 69))
    c.box(40, 82.5, 20, 5).fill(sheen(metal, 78, 92))
    faceted_star(c, 50, 35, 12, metal)


@icon("img/icon/i-league-winner-%d.png", 128, each={number: look[0] for number, look in GRADES.items()})
@icon("img/icon/i-league-trophy-%d-%d.png", 128, each={(number, place): (GOLD, SILVER, BRONZE)[place - 1] for number in GRADES for place in (1, 2, 3)})
@icon("img/icon/i-league-trophy-%d.png", 128, each={0: GREY})
def trophy(c, metal):
    aura(c, metal, 0.4)
    cup(c, metal)


# --- Help ---

def podium(c):
    for x, metal, size in ((76, SILVER, 1.05), (284, BRONZE, 1.05), (180, GOLD, 1.7)):
        placed(c, x, 222 - size * 42, size, cup, metal)


def pay(c):
    placed(c, 180, 118, 1.6, cup, GOLD)
    for index in range(5):
        faceted_star(c, 84 + index * 48, 232, 21, GOLD)


def rounds(c):
    c.circle(180, 150, 104).line(LINE, 3, 0.7)
    for index in range(7):
        angle = math.radians(-90 + index * 360 / 7)
        x, y = 180 + 104 * math.cos(angle), 150 + 104 * math.sin(angle)
        placed(c, x, y, 0.5, plate, CYAN, "six")
        c.text(str(index + 1), x, y, 24, WHITE)
    placed(c, 180, 150, 1.2, cup, GOLD)


def ladder(c):
    for index, number in enumerate((4, 7, 10, 11)):
        placed(c, 62 + index * 76, 226 - index * 48, 0.95 + index * 0.1, emblem, *GRADES[number])


def defence(c):
    placed(c, 180, 150, 2.4, plate, CYAN, "shield")
    for x, y in ((180, 96), (138, 142), (222, 142), (180, 190)):
        glyph(c, hull(2), lighter(CYAN, 0.4), x, y, 44)


def stars(c):
    glyph(c, swords, "#ff8a78", 180, 112, 120)
    for index, x in enumerate((62, 114, 194, 246, 298)):
        faceted_star(c, x, 232, 23, GOLD if index < 4 else STEEL_LIGHT)


def best_battle(c):
    for y, won, metal in ((100, 2, SILVER), (196, 4, GOLD)):
        for index in range(5):
            faceted_star(c, 68 + index * 56, y, 25, metal if index < won else "#33465e")
    c.box(30, 158, 300, 74, cuts=(0, 14, 0, 14)).line(AMBER, 2.5)


@picture("img/league/help-%s.png", 360, 300, each={draw.__name__: (draw,) for draw in (podium, pay, rounds, ladder, defence, stars, best_battle)})
def help_picture(c, draw):
    c.box(1, 1, cuts=(0, 18, 0, 18))
    c.pen.clip()
    sky = c.layer()
    sky.seed = c.seed
    space(sky, "#27589c", "#5a2fb8", density=0.3)
    c.box().fill(NIGHT)
    c.lay(sky, 0.55)
    aura(c, CYAN, 0.25, 180, 150, 170)
    draw(c)
    c.box(2, 2, cuts=(0, 18, 0, 18)).line(LINE, 2)


# --- Small signs ---

@icon("img/icon/i-league-%s.png", 40, each={"attacked": (RED, swords), "defensed": (CYAN, "shield")})
def record_sign(c, colour, sign):
    glyph(c, sign, colour, size=76)


@icon("img/league/star-%s.png", 72, each={"held": GOLD, "new": CYAN, "open": None})
def battle_star(c, colour):
    if colour:
        faceted_star(c, 50, 54, 47, colour)
    else:
        c.star(50, 54, 44, 18.5).fill(NIGHT, 0.7).line(STEEL_LIGHT, 3)


@picture("img/league/step.png", 48, 48)
def step_of_chart(c):
    """Takes the colour of its grade."""
    c.box(1, 1, cuts=(0, 10, 0, 0)).fill(linear(0, 0, 0, 48, "#a0a0a0", "#565656", "#2a2a2a"), 0.92).line("#ffffff", 1.5, 0.85)


@picture("img/league/time-ring.png", 88, 88)
def time_ring(c):
    c.circle(44, 44, 40).line(WHITE, 4)


@picture("img/league/cell.png", 144, 56)
def cell(c):
    c.shape((2, 36), (42, 2), (142, 20), (102, 54)).fill("#3f6288", 0.18).line("#3f6288", 2)
