"""What a player owns and buys: resources, the items of the stores, the shop's articles."""
import math

from brushes import *
from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import table

ORE, CRYSTAL, DARK = "#7fb2d9", "#ff7ad9", "#8a5cff"
ELEMENTS = {1: "#ff7a45", 2: "#3fe0b0", 3: "#7c8cff"}       # helion, auralite, noctium


# --- Resources ---

def coin(c):
    solid(c.circle(50, 50, 42), sheen(GOLD))
    c.circle(50, 50, 32).fill(linear(0, 18, 0, 82, darker(GOLD, 0.3), GOLD)).line(lighter(GOLD, 0.6), 2)
    c.star(50, 52, 23, 10).line(darker(GOLD, 0.5), 3).fill(lighter(GOLD, 0.6))


def facets(c, colour, outline, *faces):
    """A cut stone: its outline, then (light, corners) for each face."""
    solid(c.shape(*outline), colour)
    for light, *corners in faces:
        c.shape(*corners).fill(lighter(colour, light) if light > 0 else darker(colour, -light))


def ore(c, colour=ORE):
    a, b, d, e, f, g, middle, low = (30, 16), (68, 10), (92, 44), (80, 84), (34, 90), (8, 56), (58, 44), (34, 54)
    facets(c, colour, (a, b, d, e, f, g), (0.6, a, b, middle, low), (0.1, b, d, middle), (-0.5, d, e, middle), (-0.25, e, f, low, middle), (-0.05, f, g, low), (0.3, g, a, low))


def gem(c, colour=CRYSTAL):
    a, b, d, tip, e, left, right = (27, 16), (73, 16), (94, 40), (50, 92), (6, 40), (33, 40), (67, 40)
    facets(c, colour, (a, b, d, tip, e), (0.7, (50, 16), left, right), (0.45, a, left, e), (0.25, a, (50, 16), left), (0.1, b, d, right), (-0.15, e, left, tip), (0.2, left, right, tip),
           (-0.45, right, d, tip))


def element(c, number):
    colour = ELEMENTS[number]
    if number == 1:
        solid(c.curve((54, 6), (60, 30), (80, 54), (76, 82), (50, 94), (24, 82), (20, 56), (38, 32)), radial(50, 72, 60, "#fff0a8", colour, darker(colour, 0.4)))
    elif number == 2:
        for x, y, size, turn in ((30, 62, 0.6, -0.5), (70, 62, 0.66, 0.5), (50, 50, 1, 0)):
            placed(c, x, y, size, lambda c: facets(c, colour, ((50, 5), (66, 24), (62, 92), (38, 92), (34, 24)), (0.55, (50, 5), (50, 92), (38, 92), (34, 24))), turn=turn)
    else:
        top, left, right, low, middle = (50, 5), (12, 56), (88, 56), (50, 95), (44, 62)
        facets(c, colour, (top, right, low, left), (0.5, top, middle, left), (-0.3, left, middle, low), (-0.6, middle, right, low))


def dark_matter(c):
    aura(c, DARK, 1)
    c.circle(50, 50, 31).fill(radial(44, 44, 42, "#05020c", "#150a33", DARK)).line(lighter(DARK, 0.55), 3)
    placed(c, 50, 50, 1, lambda c: c.oval(50, 50, 46, 11).line(lighter(DARK, 0.7), 3), turn=-0.5)


def bolt(c):
    solid(c.shape((60, 4), (20, 56), (45, 56), (36, 96), (80, 40), (54, 40)), sheen("#9be85a"))


RESOURCES = {"gold": coin, "mineral": ore, "crystal": gem, "dark": dark_matter, "ap": bolt, **{"met-%d" % n: (element, n) for n in ELEMENTS}}


@icon("img/icon/i-r-%s.png", 40, each={**RESOURCES, **{name + form: RESOURCES[name] for name in ("gold", "mineral", "crystal", "ap") for form in ("-a", "-d")}})
def resource(c, draw, *arguments):
    draw(c, *arguments)


# --- Items ---

def heap(c, draw, amount):
    """1 to 5: how much of it lies there."""
    spots = {1: ((34, 60), (64, 54)), 2: ((50, 38), (30, 64), (68, 66)), 3: ((38, 38), (64, 40), (24, 66), (76, 66), (50, 68))}
    spots[4] = ((50, 26),) + tuple((x, y + 6) for x, y in spots[3])
    spots[5] = ((24, 34), (76, 34)) + spots[4]
    for x, y in spots[amount]:
        placed(c, x, y, 0.58 - 0.035 * amount, draw, turn=(x - 50) * 0.008)


def flask(c, colour, sign=None):
    body = ((41, 16), (59, 16), (59, 38), (82, 78), (76, 90), (24, 90), (18, 78), (41, 38))
    solid(c.shape(*body), "#2c4560")
    c.shape((34, 53), (66, 53), (80, 78), (75, 88), (25, 88), (20, 78)).fill(sheen(colour, 50, 100))
    c.shape(*body).line(MIST, 2)
    c.shape((45, 22), (45, 40), (27, 74), closed=False).line(WHITE, 2.5, 0.6)
    solid(c.box(37, 7, 26, 11, cut=2), round_sheen(SILVER, 37, 63))
    if sign:
        placed(c, 52, 71, 0.3, *sign)


def chest(c, colour, trim, sign):
    solid(c.box(10, 44, 80, 42, cuts=(0, 0, 6, 6)), sheen(colour, 10, 90))
    solid(c.shape((10, 44), (20, 20), (80, 20), (90, 44)), sheen(colour, 14, 70))
    for way in (-1, 1):
        c.shape((50 + way * 20, 20), (50 + way * 26, 20), (50 + way * 34, 44), (50 + way * 34, 86), (50 + way * 27, 86), (50 + way * 27, 44)).fill(sheen(trim))
    c.box(10, 42, 80, 4).fill(INK, 0.8)
    solid(c.regular(50, 52, 19, 6), DEEP).line(trim, 2)
    glyph(c, sign, trim, 50, 52, 20, False)


def cell(c, charge):
    solid(c.box(41, 6, 18, 10, cut=2), round_sheen(SILVER, 41, 59))
    solid(c.rounded(27, 14, 46, 78, 7), round_sheen(STEEL_LIGHT, 27, 73))
    c.box(33, 24, 34, 58).fill(INK)
    c.box(35, 80 - 54 * charge, 30, 54 * charge).fill(round_sheen("#58c84a", 35, 65))
    placed(c, 50, 53, 0.46, bolt)


def chip(c, colour, sign):
    for at in range(28, 73, 11):
        solid(c.box(at - 2.5, 8, 5, 84), GOLD)
        solid(c.box(8, at - 2.5, 84, 5), GOLD)
    solid(c.box(17, 17, 66, 66, cut=7), sheen(darker(colour, 0.55)))
    c.box(23, 23, 54, 54, cut=4).fill(INK, 0.6).line(colour, 1.6)
    glyph(c, sign, lighter(colour, 0.3), size=34, rim=False)


def letter(c, colour, stars):
    solid(c.rounded(8, 22, 84, 58, 3), linear(0, 22, 0, 80, "#f4efe0", "#b9b49f"))
    c.shape((8, 80), (50, 46), (92, 80), closed=False).line("#7b775f", 1.2)
    c.shape((9, 23), (91, 23), (50, 58)).fill(sheen(colour, 0, 80)).line(INK, 1.2, 0.6)
    solid(c.circle(50, 55, 11), sheen(RED, 40, 70))
    c.star(50, 55.5, 7, 3).fill(GOLD)
    pips(c, stars, colour)


def medal(c, colour, sign):
    for way in (-1, 1):
        solid(c.shape((50 + way * 30, 5), (50 + way * 8, 5), (50 - way * 8, 40), (50 + way * 12, 40)), darker(RED, 0.25 + way * 0.15))
    solid(c.star(50, 62, 33, 28, 12), sheen(colour, 30, 96))
    c.circle(50, 62, 22).fill(darker(colour, 0.55)).line(lighter(colour, 0.5), 1.5)
    glyph(c, sign, lighter(colour, 0.3), 50, 62, 25, False)


def book(c, colour, sign):
    solid(c.rounded(20, 12, 64, 80, 4), "#e6dfc8")
    solid(c.rounded(16, 8, 64, 76, 4), sheen(darker(colour, 0.35)))
    c.box(16, 9, 9, 74).fill(INK, 0.4)
    glyph(c, sign, WHITE, 53, 45, 36)


def booster(c, colour, sign, hours=0):
    placed(c, 50, 50, 0.94, plate, colour, "six")
    glyph(c, sign, lighter(colour, 0.4), 50, 46 if hours else 50, 42)
    if hours:
        c.text("%dh" % hours, 50, 82, 21, WHITE, outline=(INK, 3))


def core(c, colour, level):
    solid(c.star(50, 46, 41, 35, 8, turn=-67.5), sheen(STEEL_LIGHT))
    solid(c.circle(50, 46, 25), radial(46, 42, 30, WHITE if level > 1 else colour, colour, darker(colour, 0.6)))
    aura(c, colour, 0.2 * level, 50, 46, 42)
    pips(c, level, colour)


def optor(c, colour, level):
    solid(c.curve((4, 46), (28, 22), (72, 22), (96, 46), (72, 70), (28, 70)), sheen(SILVER))
    solid(c.circle(50, 46, 22), radial(50, 46, 22, INK, colour, lighter(colour, 0.4), darker(colour, 0.5)))
    c.circle(42, 38, 4).fill(WHITE, 0.9)
    pips(c, level, colour)


def pivot(c, colour, level):
    for turn in range(3):
        placed(c, 50, 50, 1, lambda c: solid(c.box(41, 6, 18, 40, cuts=(5, 5, 0, 0)), round_sheen(SILVER, 41, 59)).box(45, 12, 10, 8).fill(colour), turn=turn * math.tau / 3)
    solid(c.regular(50, 50, 20, 6), sheen(STEEL_LIGHT, 30, 70))
    c.circle(50, 50, 9).fill(radial(50, 50, 9, WHITE, colour))
    pips(c, level, colour)


def cube(c, colour, sign=None):
    top, left, right, middle, low = (50, 6), (10, 27), (90, 27), (50, 48), (50, 95)
    facets(c, colour, (top, right, (90, 73), low, (10, 73), left), (0.35, top, right, middle, left), (-0.25, left, middle, low, (10, 73)), (-0.55, right, middle, low, (90, 73)))
    for end in (left, right, low):
        c.shape(middle, end, closed=False).line(lighter(colour, 0.7), 1.6)
    if sign:
        solid(c.circle(50, 52, 22), DEEP).line(lighter(colour, 0.5), 2)
        glyph(c, sign, WHITE, 50, 52, 25, False)


def sign(c, colour, name):
    glyph(c, name, colour, size=74)


def elements(c):
    for number, (x, y) in zip(ELEMENTS, ((50, 32), (28, 66), (72, 66))):
        placed(c, x, y, 0.54, element, number)


ITEMS = {
    0: (cube, GREY, "question"),
    100: (sign, "#ffe27a", "lightbulb-o"), 101: (medal, GOLD, swords), 102: (medal, SILVER, "star"), 103: (book, CYAN, hull(3)), 104: (book, RED, cannon),
    105: (book, GREEN, "cog"), 107: (medal, BRONZE, "crosshairs"), 108: (sign, GOLD, "trophy"), 121: (cell, 1), 122: (cell, 0.35), 123: (sign, RED, "bomb"),
    **{131 + n: (heap, coin, 1 + n + n // 2) for n in range(3)}, **{134 + n: (heap, ore, 1 + n + n // 2) for n in range(3)},
    137: (elements,), **{137 + n: (flask, darker(ELEMENTS[n], 0.2), (element, n)) for n in ELEMENTS}, 141: (flask, DARK, (dark_matter,)), 142: (heap, gem, 2),
    143: (chest, "#5b6875", BRONZE, "wrench"), 144: (chest, "#2f5d94", SILVER, "anchor"), 145: (chest, "#7a2f5c", GOLD, "star"),
    146: (sign, "#c9b98c", "puzzle-piece"), 147: (sign, "#e8d9a8", "map"), 148: (flask, GREEN, (glyph, "leaf", WHITE, 50, 50, 80)), 149: (booster, AMBER, "wrench"),
    # Rewards name the resources by these numbers.
    151: (coin,), 152: (ore,), **{152 + n: (element, n) for n in ELEMENTS}, 156: (gem,), 157: (dark_matter,),
    161: (cube, DARK), 200: (ore, GREEN), 205: (chip, CYAN, "graduation-cap"), 206: (chip, AMBER, "graduation-cap"), 211: (chip, RED, "crosshairs"),
    212: (chip, "#ff8a45", "fire"), 213: (chip, CYAN, "flag"), 214: (chip, GREEN, "wrench"), 215: (chip, MIST, "eye-slash"), 216: (chip, VIOLET, "bug"),
    406: (sign, "#f1e3b5", "file-text"), 433: (chest, "#27505c", GRADES[2], "microchip"), 434: (chest, "#3c2d66", GRADES[3], "microchip"),
    **{500 + n: (letter, GRADES[n], n) for n in range(1, 5)}, **{505 + n: (letter, (CYAN, VIOLET, AMBER)[n - 1], n + 2) for n in range(1, 4)},
    571: (booster, CYAN, "user-plus"), 572: (booster, GREEN, "forward"), 573: (booster, VIOLET, "graduation-cap"), 574: (booster, AMBER, "search"),
    601: (booster, GOLD, "database", 8), 602: (booster, GOLD, "database", 24), 603: (booster, ORE, "cubes", 8), 604: (booster, ORE, "cubes", 24),
    605: (booster, VIOLET, "graduation-cap", 8), 606: (booster, AMBER, "star", 8), 607: (booster, RED, "crosshairs", 8), 608: (booster, RED, "crosshairs", 24),
    609: (booster, GREEN, "shield", 8), 610: (booster, GREEN, "shield", 24),
    **{701 + 10 * grade + n: (*part, grade + 1) for grade in range(3)
       for n, part in enumerate(((core, VIOLET), (optor, GREEN), (optor, RED), (optor, CYAN), (optor, AMBER), (pivot, RED), (pivot, GREEN)))},
}


@icon("img/asset/item_%d.png", 128, each=ITEMS)
@icon("img/asset/inven-m-%d.png", 64, each=ITEMS)
def item(c, draw, *arguments):
    draw(c, *arguments)


# --- The shop: an article that is an item looks like it ---

ARTICLES = {
    **{int(article.findtext("code")): ITEMS[int(article.findtext("item_id"))] for group in table("market") for article in group.iter("subitem") if article.findtext("item_id")},
    **{1201 + n: ITEMS[131 + n] for n in range(3)}, **{1301 + n: ITEMS[134 + n] for n in range(3)}, 1401: ITEMS[138], 1411: ITEMS[139], 1421: ITEMS[140],
    1501: ITEMS[141], 1502: (heap, dark_matter, 2), 2071: (booster, MIST, "handshake-o", 24), 2072: (booster, MIST, "handshake-o", 72),
    **{3000 + n: (heap, gem, n) for n in range(1, 6)}, 3020: (chest, "#7a2f6c", CRYSTAL, "diamond"), 3031: (chest, "#2f6d54", SILVER, "gift"), 3032: (chest, "#6d3a24", GOLD, "gift"),
    5001: (chest, "#2f5d94", CYAN, "rocket"), 5002: (chest, "#2f6d54", GREEN, "globe"), 6001: ITEMS[101],
    7010: (chest, "#2f5d94", SILVER, "angle-double-up"), 7020: (chest, "#7a2f3c", GOLD, "angle-double-up"), 8010: (chest, "#3a3f48", VIOLET, "user-secret"),
}
SHELVES = {0: ITEMS[0], 2: (booster, AMBER, "angle-double-up"), 3: (heap, gem, 3), 4: (booster, MIST, "handshake-o"), 5: ITEMS[132], 6: ITEMS[507], 7: ITEMS[137], 8: ITEMS[121],
           9: ARTICLES[5001], 10: ITEMS[102], 12: ITEMS[135], 13: ARTICLES[7020], 14: ARTICLES[8010], 15: ARTICLES[3032], 16: ITEMS[141]}


@icon("img/asset/item-%d.png", 160, each=ARTICLES)
@icon("img/asset/item-c-%d.png", 128, each=SHELVES)
def article(c, draw, *arguments):
    aura(c, CYAN, 0.35)
    placed(c, 50, 50, 0.88, draw, *arguments)
