"""The research screens: the menus' cards, the trees' arrows and tabs, alien designs, and the hyper facility."""
import math

from backgrounds import space
from badges import EQUIPMENT, badge
from brushes import *
from canvas import Canvas, clear, darker, lighter, linear, mix, radial
from palette import *
from recipe import picture
from ships import ship


@picture("img/ui/chosen-frame.png", 100, 100)
def chosen_frame(c):
    c.box(2, 2, 96, 96, cuts=(0, 10, 0, 10)).line(CYAN, 3)


def shining(c, colour, draw, blur=6):
    light = c.layer()
    draw(light)
    c.halo(light, colour, blur, 0.9).lay(light)


def trace(c, *points):
    return c.shape(*points, closed=False)


# --- The menus ---

def drawing_board(c, colour):
    c.box(0, 0).fill(radial(108, 150, 250, darker(colour, 0.45), darker(colour, 0.8), NIGHT))
    for at in range(0, 400, 18):
        trace(c, (at, 0), (at, 400)).line(colour, 1, 0.09)
        trace(c, (0, at), (216, at)).line(colour, 1, 0.09)


def constellation(c, colour, middle, around):
    """One large sign, linked to smaller ones."""
    drawing_board(c, colour)
    places = [(108 + 76 * math.cos(turn), 160 + 104 * math.sin(turn)) for turn in (math.radians(-130 + 360 * n / len(around)) for n in range(len(around)))]
    shining(c, colour, lambda s: [trace(s, (108, 160), place).line(lighter(colour, 0.4), 2, 0.8) for place in places])
    aura(c, colour, 0.6, 108, 160, 100)
    placed(c, 108, 160, 1.12, badge, "six", colour, middle)
    for (x, y), (sign, tint) in zip(places, around):
        placed(c, x, y, 0.54, badge, "six", tint, sign)


def ships_card(c, race):
    space(c, "#2a5fd0", "#39a0d8", density=0.36)
    for kind, x, y, size in ((1, 58, 66, 0.24), (2, 160, 262, 0.3), (3, 110, 166, 0.56)):
        ship(race, kind).seen(c, x, y, size, turn=62, pitch=42, glow=3)


def formation_card(c):
    drawing_board(c, GREEN)
    for x, y in ((108, 76), (68, 156), (148, 156), (40, 240), (176, 240)):
        shining(c, GREEN, lambda s: s.regular(x, y, 36, 6).line(GREEN, 1.6, 0.9), 4)
        placed(c, x, y, 0.56, glyph, hull(2), lighter(GREEN, 0.5), 50, 50, 78)


def alien_card(c):
    space(c, "#7a2fd0", "#20b890", density=0.3)

    def relic(s):
        for radius, start in ((52, 20), (70, 140), (88, 260)):
            for turn in (0, 180):
                s.arc(108, 160, radius, start + turn, start + turn + 120).line("#7ff5de", 3, 0.85)
        s.regular(108, 160, 36, 3).fill(linear(0, 124, 0, 180, WHITE, VIOLET)).line(WHITE, 2)
        s.oval(108, 162, 5, 12).fill(NIGHT)
    shining(c, "#7ff5de", relic, 9)


GUNS = list(WEAPONS.values())
CARDS = {
    "weapon": lambda c: constellation(c, RED, "crosshairs", GUNS),
    "ship-1": lambda c: ships_card(c, 1), "ship-2": lambda c: ships_card(c, 2), "formation": formation_card, "alien": alien_card,
    "economy": lambda c: constellation(c, GOLD, "globe", [("database", GOLD), ("cubes", LINE), ("battery-full", GREEN), ("flask", CYAN), ("industry", RED)]),
    "weaponry": lambda c: constellation(c, VIOLET, "flask", GUNS),
    "shipbuilding": lambda c: constellation(c, CYAN, "wrench", [(hull(kind), LINE) for kind in range(1, 5)]),
}


@picture("img/research/card-%s.png", 216, 400, each={name: name for name in CARDS})
def menu_card(c, name):
    scene = Canvas(216, 400, seed=name)
    CARDS[name](scene)
    scene.box(0, 280, 216, 120).fill(linear(0, 280, 0, 400, clear(NIGHT, 0), clear(NIGHT, 0.85), clear(NIGHT, 0.95)))
    c.box(1, 1, cuts=(0, 14, 0, 14)).pen.clip()
    c.lay(scene)


# --- The trees ---

TABS = {**{"tech_" + name: GUNS[place] for place, name in enumerate(("beam", "missile", "fighter", "cannon"))},
        "tech_hull": (hull(3), MIST), "tech_engine": ("fire", AMBER), "tech_armor": ("shield", CYAN), "tech_device": ("cog", GREEN), "tech_formation": ("th", CYAN),
        "research-alien-weapon": ("bolt", VIOLET), "research-alien-device": ("eye", VIOLET)}


@icon("img/icon_rch/i-%s.png", 64, each=TABS)
def tab(c, sign, colour):
    glyph(c, sign, lighter(colour, 0.35), size=76)


def arrow(c, end, drop):
    """From (6, 14), where a node ends; the lights of TechNode run the same way."""
    share = (end - 6) / 171
    way = [(6, 14), (6 + 30 * share, 14), (6 + 140 * share, 14 + drop), (end - 10, 14 + drop)]
    shining(c, CYAN, lambda s: (trace(s, *way).line(CYAN, 3), s.shape((end, 14 + drop), (end - 13, 6 + drop), (end - 13, 22 + drop)).fill(CYAN)), 3)


for _name, _end, _pitch in (("tech", 177, 180), ("alien", 77, 220)):
    for _rows in range(3):
        picture("img/research/arrow-%s-%d.png" % (_name, _rows + 1), _end + 8, 28 + _rows * _pitch)(lambda c, end=_end, drop=_rows * _pitch: arrow(c, end, drop))


@picture("img/research/node-%s.png", 184, 150, each={"open": (AMBER, 0.5), "locked": (GREY, 0), "done": (CYAN, 0.35)})
def node(c, colour, light):
    c.box(1.5, 1.5, 181, 147, cuts=(0, 16, 0, 16)).fill(radial(92, 50, 150, mix(colour, DEEP, 0.84 - 0.3 * light), clear(DEEP, 0.96)))
    c.glow_inside(colour, 9, light).line(colour, 2, 0.5 + light)


@picture("img/research/segment.png", 16, 16)
def segment(c):
    c.box(0, 0).fill(linear(0, 0, 0, 16, "#ffffff", "#b9c6d2"))


@icon("img/research/ring.png", 150)
def ring(c):
    c.circle(50, 50, 46).line("#ffffff", 5)


DESIGNS = dict(zip((901, 902, 903, 904, 905, 906, 911, 912, 913, 914), (2151, 2152, 2451, 2452, 2251, 2351, 5151, 5152, 5153, 5154)))


@icon("img/asset/item_%d.png", 128, each=DESIGNS)
@icon("img/asset/inven-m-%d.png", 64, each=DESIGNS)
def design(c, technology):
    aura(c, VIOLET)
    solid(c.box(16, 10, 68, 80, cuts=(0, 16, 0, 0)), linear(0, 10, 0, 90, "#5a3aa0", "#241650"))
    for at in range(26, 84, 12):
        trace(c, (20, at), (80, at)).line(VIOLET, 1, 0.4)
    glyph(c, EQUIPMENT[technology][1], "#7ff5de", y=52, size=46)


# --- The hyper facility ---

X, Y, TILT = 200, 170, 0.36


def hoop(c, paint, radius, width):
    for down, colour in ((5, darker(paint, 0.6)), (0, paint)):
        c.oval(X, Y + down, radius, radius * TILT).line(colour, width)
    for turn in range(0, 360, 15):
        c.circle(X + radius * math.cos(math.radians(turn)), Y + radius * TILT * math.sin(math.radians(turn)), 1.4).fill(CYAN)


def around(radius, count, first=0):
    return [(X + radius * math.cos(turn), Y + radius * TILT * math.sin(turn)) for turn in (math.radians(first + 360 * n / count) for n in range(count))]


def tower(c, paint, x, y, width, height):
    c.rounded(x - width / 2, y - height / 2, width, height, min(width, height) / 4).fill(round_sheen(paint, x - width / 2, x + width / 2)).line(INK, 1, 0.7)
    for at in range(6, int(height) - 3, 9):
        c.box(x - width / 4, y - height / 2 + at, width / 2, 1.6).fill(CYAN, 0.8)


def vanes(c, paint):
    for side in (-1, 1):
        for top in (36, 62):
            c.shape((X + side * 10, top), (X + side * 96, top - 16), (X + side * 96, top + 2), (X + side * 10, top + 18)).fill(linear(X, 0, X + side * 96, 0, darker(paint, 0.5), "#2a5fd0")).line(paint, 1)


def lit_core(c, paint):
    aura(c, VIOLET, 0.9, X, Y, 96)
    c.circle(X, Y, 27).fill(radial(X - 4, Y - 5, 32, "#ffffff", "#e2ccff", VIOLET))


# What each stage adds, in the order of drawing.
STAGES = [
    (1, lambda c, p: [(trace(c, (X, Y), place).line(p, 2.5), tower(c, p, *place, 9, 22)) for place in around(184, 4, 45)]),
    (2, lambda c, p: (tower(c, p, X, 76, 20, 124), tower(c, p, X, 264, 20, 124))),
    (3, lambda c, p: (tower(c, p, X, 282, 62, 34), tower(c, p, X, 248, 40, 20))),
    (7, vanes),
    (6, lambda c, p: hoop(c, p, 156, 13)),
    (4, lambda c, p: hoop(c, p, 84, 10)),
    (5, lambda c, p: [tower(c, p, *place, 20, 30) for place in around(118, 6)]),
    (8, lambda c, p: [tower(c, p, *place, 44, 18) for place in around(172, 2)]),
    (9, lambda c, p: (c.circle(X, Y, 46).fill(CYAN, 0.12).line(CYAN, 1.5, 0.8), c.oval(X, Y, 18, 46).line(CYAN, 1, 0.5), c.oval(X, Y, 46, 16).line(CYAN, 1, 0.5))),
    (10, lit_core),
]


@picture("img/deco/d-hr_construct_c%d.png", 400, 340, each=range(11))
def facility(c, built):
    """What is still to come shows as a faint plan."""
    aura(c, "#2a5fd0", 0.35, X, Y, 168)
    plan = c.layer()
    for stage, draw in STAGES:
        if built < stage < 10:
            draw(plan, CYAN)
    c.lay(plan, 0.16)
    for stage, draw in STAGES:
        if stage <= built:
            draw(c, "#93a7bf")


@icon("img/icon/i-hresearch-construct-%d.png", 56, each=dict(enumerate(((GREY, "lock"), (AMBER, "wrench"), (CYAN, "cog"), (GREEN, "star"), (GREEN, "check")))))
def stage_state(c, colour, sign):
    badge(c, "round", colour, sign)


@icon("img/research/core.png", 200)
def core(c):
    aura(c, VIOLET, 0.9)
    c.circle(50, 50, 21).fill(radial(46, 45, 26, "#ffffff", "#e2ccff", VIOLET))
    for turn in (0, 60, 120):
        placed(c, 50, 50, 1, lambda s: s.oval(50, 50, 36, 12).line("#e2ccff", 0.7, 0.8), turn=math.radians(turn))


@icon("img/research/core-ring-%d.png", 300, each={1: (35, 3, 2.6, CYAN), 2: (45, 8, 4.5, "#93a7bf")})
def core_ring(c, radius, pieces, width, colour):
    def draw(s):
        s.circle(50, 50, radius).line(colour, 0.4, 0.7)
        for piece in range(pieces):
            start = piece * 360 / pieces
            s.arc(50, 50, radius, start, start + 260 / pieces).line(linear(0, 0, 100, 100, lighter(colour, 0.4), darker(colour, 0.35)), width)
            s.circle(50 + radius * math.cos(math.radians(start - 50 / pieces)), 50 + radius * math.sin(math.radians(start - 50 / pieces)), 1).fill(CYAN)
    shining(c, CYAN, draw, 2)
