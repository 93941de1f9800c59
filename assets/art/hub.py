"""The hub: the headquarters and the view from it, the menu's cards and captions, the small signs around them."""
import math

import cairo

from canvas import Canvas, clear, darker, lighter, linear, mix, radial
from monsters import beast
from palette import *
from recipe import picture, texts
from backgrounds import space
from people import CONQUEST, HEROES, bust
from title import flare, fleet, planet


def stroke(c, *points):
    return c.shape(*points, closed=False)


def shine(c, draw, blur=5):
    """What draw(layer) paints, with a soft light around it."""
    light = c.layer()
    draw(light)
    c.lay(light.layer().lay(light), 0.9, blur=blur, add=True).lay(light, add=True)


# --- The headquarters. Wide enough for the menu's whole way on the widest window. ---

VIEWS = {1: ("#2464c8", "#7a3fc0", "#12477f", "#4c6b48", "#59b7ff"),      # peace
         2: ("#b0562a", "#5a3fb0", "#5d4630", "#a8814f", "#ffc27a"),      # war in the second region
         3: ("#b8302f", "#6a2f90", "#3a2230", "#7a4638", "#ff7a5a")}      # war in the third


@picture("img/bg/hq_space_bg_%d.jpg", 1900, 640, each=VIEWS)
def view(c, first, second, sea, land, air):
    space(c, first, second, density=0.42)
    planet(c, 1330, 150, 30, "#6b5a58", "#a58a7c", "#ffcf9a", sun=(-0.8, -0.1, 0.4), seed=7)
    planet(c, 560, 560, 400, sea, land, air, sun=(-0.55, -0.75, 0.2), seed=3)
    flare(c, 250, 210, 240, air)


def window_outline(c, race, x, width):
    top, sill = 92, 536
    if race == 1:
        c.shape((x + 70, top), (x + width - 70, top), (x + width - 14, top + 70), (x + width - 14, sill - 90),
                (x + width - 44, sill), (x + 44, sill), (x + 14, sill - 90), (x + 14, top + 70))
    else:
        c.rounded(x + 16, top - 8, width - 32, sill - top + 8, 120)
    return c


@picture("img/bg/race_hq_%d.png", 1800, 640, each=(1, 2))
def headquarters(c, race):
    """A wall of steel with wide windows, ribs between them and a row of desks below."""
    dark, light, hull = (RACES[race][part] for part in ("dark", "light", "hull"))
    bays = [(x, 600) for x in (-20, 580, 1180, 1780)]
    c.box(0, 0).fill(linear(0, 0, 0, 640, darker(dark, 0.75), darker(dark, 0.25), darker(dark, 0.55), darker(dark, 0.3), darker(dark, 0.8)))
    for y in (30, 62, 566, 604):
        stroke(c, (0, y), (1800, y)).line(NIGHT, 3, 0.6)
        stroke(c, (0, y + 2), (1800, y + 2)).line(hull, 1, 0.16)
    for x in range(40, 1800, 120):
        for top, bottom in ((0, 62), (566, 640)):
            stroke(c, (x, top), (x, bottom)).line(NIGHT, 2, 0.5)
    for x, width in bays:
        window_outline(c, race, x, width).line(darker(dark, 0.7), 22).line(mix(dark, hull, 0.35), 12).line(darker(dark, 0.4), 6)
        c.pen.set_operator(cairo.OPERATOR_CLEAR)
        c.fill(WHITE)
        c.pen.set_operator(cairo.OPERATOR_OVER)
        c.fill(linear(x, 90, x + width, 540, *(clear(light, a) for a in (0.07, 0, 0.04, 0, 0.05)))).glow_inside(light, 16, 0.14)

    def lamps(s):
        for x, width in bays:
            window_outline(s, race, x, width).line(light, 1.2, 0.55)
            stroke(s, (x + 170, 76), (x + width - 170, 76)).line(lighter(light, 0.4), 2.5, 0.8)
            for y in range(230, 420, 26):
                s.box(x - 2, y, 4, 14).fill(light, 0.75)
        stroke(s, (0, 552), (1800, 552)).line(light, 1.5, 0.5)
        for x in range(20, 1800, 15):
            if s.random.random() < 0.5:
                s.box(x, 578 + 9 * s.random.randrange(2), 9, 3).fill(s.random.choice((light, light, WHITE, AMBER)), s.random.uniform(0.1, 0.4))
    shine(c, lamps)


@picture("img/bg/race_hq_front_%d.png", 640, 130, each=(1, 2))
def desk(c, race):
    """The edge of a desk, too near to be sharp."""
    dark, light = RACES[race]["dark"], RACES[race]["light"]
    near = c.layer()
    edge = ((10, 140), (110, 46), (420, 30), (660, 22))
    near.shape(*edge, (660, 140)).fill(linear(0, 20, 0, 130, darker(dark, 0.35), darker(dark, 0.85)))
    stroke(near, *edge).line(light, 3, 0.5)
    for x in range(150, 600, 74):
        near.shape((x, 66), (x + 56, 64), (x + 46, 90), (x - 14, 93)).fill(light, near.random.uniform(0.06, 0.2))
    c.lay(near, blur=3)


# --- The menu's cards ---

def card(name, width=186, height=185, each=None):
    """The function paints the scene; it gets the card's shape and a dark foot for the caption."""
    def declare(paint):
        @picture("img/hub/card-%s.png" % name, width, height, each)
        def framed(c, *arguments):
            scene = Canvas(width, height, seed=name)
            paint(scene, *arguments)
            scene.box(0, height - 84, width, 84).fill(linear(0, height - 84, 0, height, clear(NIGHT, 0), clear(NIGHT, 0.8), clear(NIGHT, 0.94)))
            c.box(1, 1, cuts=(0, 14, 0, 14)).pen.clip()
            c.lay(scene)
        return paint
    return declare


def grid(c, colour):
    c.box(0, 0).fill(radial(c.width / 2, c.height * 0.4, c.width * 0.8, darker(colour, 0.45), darker(colour, 0.8), NIGHT))
    for at in range(3, int(max(c.width, c.height)), 18):
        stroke(c, (at, 0), (at, c.height)).line(colour, 1, 0.09)
        stroke(c, (0, at), (c.width, at)).line(colour, 1, 0.09)


def figure(c, person, x, y, size):
    one = c.layer()
    bust(one, person, x, y, size)
    c.halo(one, NIGHT, 6, 0.9).lay(one)


@card("explore-%d", 200, 380, each=(1, 2))
def campaign(c, race):
    space(c, "#2f7fe0", "#c0559a", density=0.34)
    planet(c, 168, 62, 74, "#7a4a2a", "#c9955a", "#ffc27a", sun=(-0.8, 0.2, 0.5), seed=4)
    route = ((30, 150), (62, 112), (40, 66), (74, 34))

    def waypoints(s):
        s.pen.set_dash((4, 4))
        stroke(s, (70, 196), *route).line(AMBER, 1.5)
        s.pen.set_dash(())
        for x, y in route:
            s.regular(x, y, 6, 4).line(AMBER, 1.5).fill(AMBER, 0.35)
    shine(c, waypoints, 4)
    fleet(c, race, 32, [(1, 165, 190, 0.16), (1, 34, 250, 0.2), (2, 112, 232, 0.62)])


@card("planet")
def planets(c):
    space(c, "#1f6fb0", "#2a9c8a", density=0.4)
    planet(c, 30, 34, 12, "#6b6a70", "#a5a09c", "#cfd8e8", seed=2)
    planet(c, 108, 88, 68, "#14589c", "#4f8a48", "#6cc4ff", sun=(-0.6, -0.5, 0.6), seed=9)


@card("research")
def research(c):
    grid(c, "#2fc7b0")

    def atom(s):
        for turn in (0, 60, 120):
            s.pen.save()
            s.pen.translate(93, 72)
            s.pen.rotate(math.radians(turn))
            s.oval(0, 0, 62, 21).line("#7ff5de", 1.8, 0.85)
            s.circle(62 * math.cos(turn + 0.7), 21 * math.sin(turn + 0.7), 4.5).fill(WHITE)
            s.pen.restore()
        s.circle(93, 72, 12).fill(radial(90, 69, 14, WHITE, "#7ff5de", "#1a9c88"))
    shine(c, atom, 7)


@card("hero")
def heroes(c):
    grid(c, "#e09a3a")
    figure(c, HEROES[2], 34, 76, 0.62)
    figure(c, HEROES[33], 152, 76, 0.62)
    figure(c, HEROES[24], 93, 72, 0.8)


@card("fleet-%d", each=(1, 2))
def fleets(c, race):
    space(c, "#2a5fd0", "#39a0d8", density=0.36)
    fleet(c, race, 62, [(1, 48, 30, 0.17), (1, 158, 112, 0.2), (3, 98, 76, 0.5)])


@card("raid")
def raids(c):
    space(c, "#c8382a", "#8a2a60", density=0.3)
    flare(c, 140, 36, 70, "#ff8a5a")
    beast(303).seen(c, 92, 82, 0.42, turn=232, pitch=48, glow=4)


@card("conquer")
def pursuit(c):
    grid(c, "#9a62e8")
    figure(c, CONQUEST[4], 93, 70, 0.76)

    def sights(s):
        for start in range(14, 360, 90):
            s.arc(93, 70, 56, start, start + 62).line(RED, 2.2)
        for dx, dy in ((1, 0), (-1, 0), (0, 1), (0, -1)):
            stroke(s, (93 + dx * 46, 70 + dy * 46), (93 + dx * 68, 70 + dy * 68)).line(RED, 2.2)
    shine(c, sights, 4)


@card("league")
def league(c):
    grid(c, "#d8a53a")
    for ray in range(0, 360, 30):
        ends = [(93 + 150 * math.cos(math.radians(a)), 70 + 150 * math.sin(math.radians(a))) for a in (ray, ray + 12)]
        c.shape((93, 70), *ends).fill(radial(93, 70, 120, clear(AMBER, 0.4), clear(AMBER, 0)))
    cup = c.layer()
    cup.symbol("\uf091", 93, 74, 98, linear(50, 30, 136, 116, "#fff6d0", AMBER, "#b9701a", "#ffd98a"), outline=("#5a3608", 1.2))
    cup.star(93, 58, 13, 5.5).fill("#fffbe8")
    c.halo(cup, AMBER, 10, 0.7).lay(cup)


@card("break")
def breakthrough(c):
    space(c, "#d07a2a", "#3a4fc0", density=0.38)

    def barrier(s):
        for row in range(7):
            for column in range(3):
                x, y = 118 + column * 25.5, row * 29.4 - 14 + 14.7 * (column % 2)
                if math.hypot(x - 128, y - 62) > 30:
                    s.regular(x, y, 15.5, 6, 0).line("#ff9a4a", 1.3, 0.8).fill("#ff7a2a", 0.13)
    shine(c, barrier, 4)
    flare(c, 132, 60, 60, AMBER)
    fleet(c, 2, 66, [(2, 74, 84, 0.42)])


@card("tron")
def trons(c):
    grid(c, "#5f7cf0")
    head = c.layer()
    head.shape((20, 185), (34, 134), (74, 118), (112, 118), (152, 134), (166, 185)).fill(linear(20, 0, 166, 0, "#8194b3", "#2a3650"))
    head.box(79, 100, 28, 26).fill("#161e30")
    for x in (46, 128):
        head.box(x, 50, 12, 34, cut=4).fill("#4a5b7c")
    head.shape((70, 18), (116, 18), (131, 38), (131, 84), (108, 114), (78, 114), (55, 84), (55, 38))
    head.fill(linear(55, 18, 131, 114, "#eef4ff", "#9aabc8", "#46557a")).line(NIGHT, 1.5)
    head.shape((60, 52), (93, 58), (126, 52), (122, 74), (93, 80), (64, 74)).fill(NIGHT)
    head.shape((86, 18), (100, 18), (97, 46), (89, 46)).fill("#46557a")
    for x in (84, 90, 96, 102):
        stroke(head, (x, 93), (x, 106)).line(NIGHT, 2, 0.7)
    c.halo(head, NIGHT, 6, 0.9).lay(head)
    shine(c, lambda s: stroke(s, (67, 62), (93, 68), (119, 62)).line(CYAN, 4.5))


@card("system")
def systems(c):
    space(c, "#5a3fb8", "#2060b0", density=0.42)
    flare(c, 93, 72, 110, "#ffc060")
    for radius, angle, size, sea in ((38, 2.4, 5, "#a8683a"), (62, 0.6, 9, "#2a78c0"), (86, 3.9, 7, "#4a9a6a")):
        c.oval(93, 72, radius, radius * 0.46).line(MIST, 1, 0.55)
        x, y = radius * math.cos(angle), radius * 0.46 * math.sin(angle)
        planet(c, 93 + x, 72 + y, size, sea, sea, "#bfe3ff", sun=(-x / radius, -y / radius, 0.7), seed=radius)


CARD_FRAMES = {"n": (LINE, 0.0, 0.12), "h": (WHITE, 0.16, 0.7), "plain": (CYAN, 0.0, 0.2), "lit": (AMBER, 0.0, 0.8)}


@picture("img/hub/frame-%s.png", 64, 64, each=CARD_FRAMES)
def card_frame(c, colour, veil, glow):
    c.box(1, 1, cuts=(0, 14, 0, 14)).fill(CYAN, veil).glow_inside(colour, 8, glow).line(colour, 1.5, 0.9)


@picture("img/hub/card-light-%s.png", 186, 185, each={name: CARD_FRAMES[name] for name in ("plain", "lit")})
def card_light(c, *look):
    """Two that take turns on a card whose notice is on."""
    card_frame(c, *look)


# The captions are pictures named after their texts.
TEXTS = texts("hub")
CAPTIONS = "planet research system hero tron fleet warroom conquest league raid break explore".split()


@picture("%s.png", 176, 36, each=[TEXTS.findtext("main_" + name) for name in CAPTIONS])
def caption(c, words):
    letters = c.layer()
    letters.text(words.upper(), 6, 18, min(22, 228 / len(words)), linear(0, 8, 0, 28, "#ffffff", "#bfe0f7"), align=0)
    c.halo(letters, NIGHT, 3, 1.6).lay(letters)


# --- Around the cards ---

SIGNS = {"market": ("\uf07a", AMBER), "mail": ("\uf0e0", CYAN), "inventory": ("\uf1b3", CYAN), "ally": ("\uf0c0", CYAN),
         "info": ("\uf19c", CYAN), "community": ("\uf086", CYAN), "mission": ("\uf046", GREEN), "news": ("\uf0a1", CYAN),
         "daily": ("\uf274", AMBER), "games": ("\uf11b", GREEN), "help": ("\uf059", CYAN), "drop": ("\uf06b", VIOLET),
         "probe": ("\uf14e", VIOLET), "weekend": ("\uf0e7", AMBER), "coupon": ("\uf145", AMBER), "referral": ("\uf234", GREEN),
         "review": ("\uf005", AMBER), "telegram": ("\uf1d8", CYAN), "reward": ("\uf091", AMBER), "shield": ("\uf132", GREEN),
         "alert": ("\uf05b", RED), "war": ("\uf024", RED)}


def sign(c, code, colour, x=22, y=22, size=28):
    mark = c.layer()
    mark.symbol(code, x, y, size, linear(0, y - size / 2, 0, y + size / 2, lighter(colour, 0.85), colour))
    c.halo(mark, colour, 4, 0.45).lay(mark)


@picture("img/hub/sign-%s.png", 44, 44, each=SIGNS)
def menu_sign(c, code, colour):
    sign(c, code, colour)


@picture("img/icon/i-r-energy.png", 40, 40)
def energy(c):
    """A charged cell."""
    c.rounded(15, 3, 10, 6, 1.5).fill(MIST).line(NIGHT, 1)
    c.rounded(9, 7, 22, 30, 4).fill(linear(9, 0, 31, 0, STEEL_LIGHT, NIGHT)).line(MIST, 2)
    for y in (12, 19.5, 27):
        c.box(13, y, 14, 5.5).fill(linear(13, 0, 27, 0, lighter(GREEN, 0.5), GREEN))


def event_plate(c, look):
    edge = {"n": LINE, "d": GREY}.get(look, CYAN)
    c.box(3.5, 3.5, cuts=(0, 9, 0, 9)).fill(linear(0, 0, 0, c.height, clear(STEEL if edge == CYAN else PANEL, 0.92), clear(NIGHT, 0.92)))
    c.glow_inside(edge, 6, 0.6 if edge == CYAN else 0.12).line(edge, 1, 0.7)


@picture("img/hub/tile-%s.png", 48, 48, each=("n", "h", "d"))
def tile(c, look):
    event_plate(c, look)


@picture("img/icon/i-noti-vsevent%d-%s_eng.png", 92, 72, each=[(stage, look) for stage in (1, 2, 3) for look in ("n", "active", "d")])
def versus(c, stage, look):
    event_plate(c, look)
    c.text("V", 36, 27, 27, CYAN).text("S", 56, 29, 27, RED)


@picture("img/hub/badge-%s.png", 32, 32, each={"new": ("\uf12a", RED), "done": ("\uf00c", "#2fa866"), "plus": ("\uf067", "#2fa866")})
def badge(c, code, colour):
    disc = c.layer()
    disc.circle(16, 16, 11).fill(linear(0, 5, 0, 27, lighter(colour, 0.2), darker(colour, 0.25))).line(WHITE, 1.3)
    c.halo(disc, colour, 3, 0.9).lay(disc).symbol(code, 16, 16, 14, WHITE)


@picture("img/hub/rail.png", 104, 16)
def rail(c):
    c.box(0, 0, 96, 16).fill(linear(0, 0, 96, 0, clear(NIGHT, 0.98), clear(DEEP, 0.96)))
    c.box(96, 0, 8, 16).fill(linear(96, 0, 104, 0, clear(NIGHT, 0.6), clear(NIGHT, 0)))
    c.box(95, 0, 1, 16).fill(LINE, 0.6)


@picture("img/hub/top-%s.png", 16, 72, each={"hub": 0.9, "solid": 1.0})
def top_band(c, cover):
    c.box(0, 0, 16, 64).fill(linear(0, 0, 0, 64, clear(PANEL, cover), clear(NIGHT, cover)))
    c.box(0, 64, 16, 8).fill(linear(0, 64, 0, 72, clear(NIGHT, 0.6), clear(NIGHT, 0)))
    c.box(0, 63, 16, 1).fill(CYAN, 0.65)


@picture("img/hub/ring%s.png", 56, 56, each={"": AMBER, "-back": STEEL})
def ring(c, colour):
    c.circle(28, 28, 24.5).line(colour, 5)


BOOSTERS = dict(enumerate((("\uf2b5", WHITE), ("\uf1c0", AMBER), ("\uf1b2", CYAN), ("\uf19d", VIOLET), ("\uf005", AMBER),
                           ("\uf05b", RED), ("\uf132", GREEN)), 1))


@picture("img/hub/booster-%d.png", 34, 34, each=BOOSTERS)
def booster(c, code, colour):
    c.circle(17, 17, 15).fill(NIGHT).line(STEEL, 3)
    sign(c, code, colour, 17, 17, 15)


@picture("img/hub/booster-ring.png", 34, 34)
def booster_ring(c):
    c.circle(17, 17, 15).line(GREEN, 3)


@picture("img/hub/package-%s.png", 250, 76, each={"n": 0.0, "h": 0.25})
def package(c, pressed):
    c.box(1, 1, cuts=(0, 14, 0, 14)).fill(linear(0, 0, 250, 76, lighter("#6a2f9c", pressed), lighter("#2a1650", pressed)))
    c.glow_inside(AMBER, 8, 0.35).line(AMBER, 1.5)
    c.pen.clip()
    for ray in range(0, 360, 30):
        ends = [(44 + 120 * math.cos(math.radians(a)), 38 + 120 * math.sin(math.radians(a))) for a in (ray, ray + 13)]
        c.shape((44, 38), *ends).fill(radial(44, 38, 90, clear(AMBER, 0.4), clear(AMBER, 0)))
    sign(c, "\uf06b", AMBER, 44, 38, 50)


# --- The announcement board ---

def poster(c, colours, race):
    space(c, *colours, density=0.36)
    planet(c, 470, 250, 170, "#14589c", "#4f8a48", "#6cc4ff", seed=race)
    fleet(c, race, 68, [(1, 330, 44, 0.2), (1, 90, 50, 0.24), (race + 2, 210, 104, 0.7)])


@picture("img/bg/practice_news_%d.jpg", 600, 190, each={1: (("#2464c8", "#7a3fc0"), 1), 2: (("#c8622a", "#8a2a60"), 2)})
def news(c, colours, race):
    """What the practice server's board shows."""
    poster(c, colours, race)


@picture("img/bg/announce_fail.jpg", 600, 190)
def no_news(c):
    space(c, STEEL, PANEL)
    sign(c, SIGNS["news"][0], LINE, 300, 95, 80)
