"""The probe event: its board, dice and storms, and the heroes at the end of the road."""
import math

from backgrounds import space
from brushes import *
from canvas import Canvas, clear, darker, lighter, linear, radial
from palette import *
from people import HEROES, bust
from planets import globe
from recipe import picture
from things import flask

FINALISTS = {28: "Corvin Dray", 31: "Nerys Pryce", 32: "Hiro Tanabe"}


# --- The board. A cell is as high as the board, with its square in one of three rows. ---

def pad(c, colour):
    c.circle(50, 50, 49).fill(radial(50, 50, 49, STEEL, DEEP), 0.9)
    c.circle(50, 50, 48).glow_inside(colour, 8, 0.4).line(colour, 2)


def planet(c, rim, environment, ringed):
    pad(c, rim)
    world = Canvas(100, 100)
    globe(world, environment, 50, 50, 32)
    c.paste(world, 0, 0, 100, 100)
    if ringed:
        c.curve((19, 54), (10, 63), (52, 57), (90, 37), (79, 37), closed=False).line(lighter(rim, 0.6), 2.5, 0.8)


def storm(c):
    aura(c, VIOLET, 0.8)
    for arm in range(5):
        turns = ((arm * math.tau / 5 + step * 0.4, 4 + step * 5.5) for step in range(8))
        c.curve(*((50 + r * math.cos(a), 50 + r * math.sin(a)) for a, r in turns), closed=False).line(radial(50, 50, 46, WHITE, VIOLET, clear(RED, 0.3)), 4)


def marked(c, colour, sign=None):
    pad(c, colour)
    if sign == storm:
        storm(c)
    elif sign:
        glyph(c, sign, colour, size=46)
    else:
        c.star(50, 50, 14, 3, points=4).fill(MIST, 0.7)


LOOKS = {"s01": (marked, GREEN, "rocket"), "e01": (marked, AMBER, "flag-checkered"), "m01": (marked, RED, storm), "1": (marked, STEEL_LIGHT),
         **{"%d0%d" % (kind, n): (planet, rim, n, kind > 1)
            for kind, rim in enumerate((LINE, CYAN, VIOLET, AMBER), 1) for n in range(1, 6)}}


@picture("img/deco/d-exevt_cell_%d-%s.png", 110, 420, each={(row, look): (row, *LOOKS[look]) for row in range(3) for look in LOOKS})
def cell(c, row, draw, *arguments):
    placed(c, 55, 70 + 140 * row, 1, draw, *arguments)


@picture("img/deco/d-exevt_space.png", 920, 420)
def sky(c):
    space(c, "#1f6d8c", "#5a3f9e", stars=0.7, density=0.46)
    for x, y, colour in ((180, 330, CYAN), (700, 90, VIOLET)):
        c.box().fill(radial(x, y, 380, clear(colour, 0.12), clear(colour, 0)))
    c.box(0.5, 0.5, 919, 419).line(LINE, 1, 0.5)


@picture("img/deco/d-exevt_column.png", 170, 420)
def column(c):
    for line in (((169.5, 0), (169.5, 420)), ((0, 140.5), (170, 140.5)), ((0, 280.5), (170, 280.5))):
        c.shape(*line, closed=False).line(LINE, 1, 0.12)


@picture("img/deco/d-exevt_road_%s.png", 70, 10, each={"off": STEEL_LIGHT, "on": CYAN})
def road(c, colour):
    c.box(0, 0, 70, 10).fill(colour, 0.25)
    c.box(0, 3, 70, 4).fill(colour)


@icon("img/deco/d-exevt_joint.png", 12)
def joint(c):
    c.circle(50, 50, 44).fill(MIST)


@icon("img/deco/d-exevt_badge.png", 48)
def badge(c):
    c.circle(50, 50, 47).fill(NIGHT, 0.9).line(LINE, 3)


@icon("img/deco/d-exevt_target.png", 124)
def target(c):
    c.circle(50, 50, 46).glow_inside(AMBER, 12, 0.7).line(lighter(AMBER, 0.4), 3)


@icon("img/deco/d-exevt_arrow.png", 48)
def arrow(c):
    solid(c.shape((32, 6), (68, 6), (68, 44), (92, 44), (50, 94), (8, 44), (32, 44)), sheen(AMBER))


@icon("img/deco/d-exevt_probe.png", 96)
def probe(c):
    aura(c, CYAN, 0.9)
    c.shape((30, 43), (2, 50), (30, 57)).fill(linear(30, 0, 2, 0, WHITE, clear(CYAN, 0.2)))
    for y in (10, 66):
        solid(c.box(36, y, 22, 24), sheen("#3f7fe0", y, y + 30))
        c.shape((47, y), (47, y + 24), closed=False).line(WHITE, 1, 0.6)
    solid(c.box(44, 34, 6, 32), SILVER)
    solid(c.shape((28, 41), (66, 38), (92, 50), (66, 62), (28, 59)), sheen(WHITE, 36, 66))
    solid(c.circle(68, 50, 5), AMBER)


icon("img/deco/d-exevt_storm.png", 200)(storm)


@icon("img/deco/d-exevt_help.png", 320)
def overview(c):
    c.shape((20, 74), (50, 50), (80, 74), closed=False).line(CYAN, 1.5)
    placed(c, 20, 74, 0.32, marked, RED, storm)
    placed(c, 80, 74, 0.32, planet, AMBER, 2, True)
    placed(c, 50, 50, 0.42, probe)
    placed(c, 24, 20, 0.24, die, 3)
    placed(c, 76, 20, 0.24, die, 5)


# --- Dice and signs ---

@icon("img/icon/i-move-r%d.png", 110, each=range(7))
def die(c, eyes):
    solid(c.rounded(8, 8, 84, 84, 16), linear(0, 8, 0, 92, WHITE, MIST))
    if not eyes:
        glyph(c, "question", STEEL, size=56, rim=False)
    pairs = ((-1, -1), (1, -1), (-1, 0))[:eyes // 2]
    for x, y in [(0, 0)] * (eyes % 2) + [(x * side, y * side) for x, y in pairs for side in (1, -1)]:
        c.circle(50 + 22 * x, 50 + 22 * y, 8).fill(PANEL)


@icon("img/icon/i-trap-%s-%d.png", 130, each=[(way, n) for way in ("forward", "back") for n in (1, 2, 3)])
def throw(c, way, squares):
    colour = GREEN if way == "forward" else RED
    pad(c, colour)
    glyph(c, "forward" if way == "forward" else "backward", colour, y=30, size=26)
    c.text(("+%d" if way == "forward" else "-%d") % squares, 50, 64, 38, WHITE)


@icon("img/icon/i-probe-card-%d.png", 64, each={2: (CYAN, "question"), 3: (VIOLET, "hand-pointer-o"), 4: (AMBER, "star")})
def card(c, colour, sign):
    solid(c.rounded(18, 6, 64, 88, 8), sheen(darker(colour, 0.25)))
    glyph(c, sign, WHITE, size=50)


# --- Fuel and heroes ---

@icon("img/asset/item_110.png", 128)
@icon("img/asset/inven-m-110.png", 64)
def fuel(c):
    flask(c, CYAN, (glyph, "rocket", WHITE, 50, 50, 80))


BEACONS = dict(zip((442, 443, 444), FINALISTS))


@icon("img/asset/item_%d.png", 128, each=BEACONS)
@icon("img/asset/inven-m-%d.png", 64, each=BEACONS)
def beacon(c, hero):
    pad(c, AMBER)
    c.circle(50, 50, 46)
    c.pen.clip()
    bust(c, HEROES[hero], 50, 50, 0.7)


@icon("img/asset/explorevent_end_hero.png", 64)
def any_hero(c):
    aura(c, AMBER)
    glyph(c, "user", GOLD, size=78)


@picture("img/deco/d-exevt_hero_%d.png", 360, 330, each=list(FINALISTS))
def finalist(c, hero):
    c.box().fill(radial(180, 170, 170, clear(AMBER, 0.35), clear(AMBER, 0)))
    bust(c, HEROES[hero], 180, 140, 1.6)
    c.text(FINALISTS[hero], 180, 308, 26, WHITE, outline=(INK, 3))
