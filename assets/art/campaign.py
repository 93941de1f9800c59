"""The campaign's maps: zones, points and the routes between them, and those who speak in its stories."""
import math

from backgrounds import space
from brushes import GOLD, aura, glyph, icon, plate, swords
from canvas import clear, darker, lighter, linear, mix, radial
from palette import *
from people import STRANGERS, bust
from recipe import picture

# The two colours of each zone's sky; the first is also its world's.
ZONES = {1: ("#2b6cc4", "#3f8f9e"), 2: ("#6a4fc0", "#24548a"), 3: ("#b08a34", "#5a4a2e"), 4: ("#c2582c", "#4a2a70"), 5: ("#8a8296", "#8a3a3a"),
         6: ("#3fb4c4", "#4a5fb0"), 7: ("#8a9c28", "#8a5a1e"), 8: ("#b04fa8", "#2f6ab0"), 9: ("#b03238", "#2c3c5c"), 10: ("#1f9c7c", "#2a2a70")}


def grid(c, x, y):
    """The lines of a star chart, around a pole."""
    for radius in range(160, 1500, 130):
        c.circle(x, y, radius).line(CYAN, 1, 0.1)
    for step in range(36):
        way = math.radians(step * 10)
        c.shape((x + 160 * math.cos(way), y + 160 * math.sin(way)), (x + 1600 * math.cos(way), y + 1600 * math.sin(way)), closed=False).line(CYAN, 1, 0.07)


def under_bars(c):
    c.box(0, 0, c.width, 170).fill(linear(0, 0, 0, 170, clear(NIGHT, 0.95), clear(NIGHT, 0.75), clear(NIGHT, 0)))


def world(c, x, y, radius, colour):
    aura(c, colour, 0.45, x, y, radius * 1.35)
    c.circle(x, y, radius).fill(radial(x - radius * 0.5, y - radius * 0.55, radius * 1.6, lighter(colour, 0.55), colour, darker(colour, 0.7), "#03060b"))
    c.pen.save()
    c.pen.clip()
    for _ in range(14):
        level = y + c.random.uniform(-radius, radius)
        c.curve((x - radius, level + radius * 0.2), (x, level + radius * 0.1), (x + radius, level - radius * 0.3), closed=False)
        c.line(NIGHT, c.random.uniform(0.02, 0.12) * radius, 0.16)
    c.pen.restore()


@picture("img/space/chart.jpg", 1440, 640)
def chart(c):
    space(c, "#24549c", "#43357e", density=0.47)
    grid(c, 720, 1000)
    under_bars(c)


@picture("img/space/zone-%d.jpg", 1440, 640, each=ZONES)
def sky(c, first, second):
    space(c, first, second, density=0.38)
    x, y = c.random.uniform(260, 330), c.random.uniform(260, 460)
    grid(c, x, y)
    world(c, x, y, 110, first)
    world(c, c.random.uniform(900, 1250), c.random.uniform(190, 420), 22, second)
    c.box().fill(NIGHT, 0.25)
    under_bars(c)


@picture("img/space/zone-%d-thumb.png", 220, 220, each=ZONES)
def system(c, first, second):
    c.circle(110, 110, 100).fill(radial(110, 110, 100, mix(second, NIGHT, 0.45), mix(second, NIGHT, 0.85)))
    c.glow_inside(first, 12, 0.5).line(lighter(first, 0.45), 2)
    for radius in (62, 75, 88):
        c.circle(110, 110, radius).line(WHITE, 1, 0.2)
        way = c.random.uniform(0, math.tau)
        world(c, 110 + radius * math.cos(way), 110 + radius * math.sin(way), c.random.uniform(4, 8), lighter(second, 0.3))
    world(c, 110, 110, 46, first)


@picture("img/space/zone-closed.png", 220, 220)
def uncharted(c):
    c.circle(110, 110, 78).fill(radial(110, 110, 78, DEEP, NIGHT))
    for step in range(24):
        c.arc(110, 110, 78, step * 15, step * 15 + 8).line(LINE, 2, 0.6)
    glyph(c, "lock", GREY, 110, 110, 52)


@picture("img/space/zone-here.png", 250, 250)
def sight(c):
    for quarter in range(4):
        c.arc(125, 125, 112, quarter * 90 + 14, quarter * 90 + 76).line(AMBER, 4)
        way = quarter * math.pi / 2
        c.regular(125 + 114 * math.cos(way), 125 + 114 * math.sin(way), 10, 3, quarter * 90 + 180).fill(AMBER)


@icon("img/space/zone-cleared.png", 160)
def cleared(c):
    plate(c, GOLD, "six")
    glyph(c, "flag", GOLD, size=46)


@picture("img/space/route-on.png", 200, 14)
def route(c):
    c.box().fill(linear(0, 0, 0, 14, clear(CYAN, 0), clear(CYAN, 0.7), clear(CYAN, 0)))
    c.box(0, 6, 200, 2).fill(WHITE)


@picture("img/space/route-off.png", 200, 14)
def route_ahead(c):
    for x in range(4, 200, 20):
        c.box(x, 5.5, 12, 3).fill(MIST, 0.6)


@picture("img/space/route-joint.png", 14, 14)
def joint(c):
    c.circle(7, 7, 5).fill(NIGHT).line(MIST, 2)


# An outpost, a stronghold and the zone's boss; locked, next and cleared.
KINDS = {"a": ("round", "crosshairs", 0.8), "b": ("six", swords, 0.92), "c": ("shield", "fire", 1.0)}
LOOKS = {"1": GREY, "2": AMBER, "2_p": lighter(AMBER, 0.6), "3": CYAN, "3_p": lighter(CYAN, 0.6)}


@icon("img/space/Map_Sebu_btn_%s.png", 84, each={kind + look: (*KINDS[kind], LOOKS[look]) for kind in KINDS for look in LOOKS})
def point(c, form, sign, size, colour):
    c.pen.translate(50 - 50 * size, 50 - 50 * size)
    c.pen.scale(size, size)
    plate(c, colour, form)
    glyph(c, sign, colour, size=48)


DROPS = {"core": (CYAN, "dot-circle-o"), "opter": (MIST, "eye"), "pivot-combat": (RED, "cog"), "pivot-assist": (GREEN, "cog"),
         "opter-15": (RED, "eye"), "opter-16": (CYAN, "eye"), "opter-17": (AMBER, "eye"), "opter-18": (VIOLET, "eye")}


@icon("img/icon/i-tron-part-%s.png", 40, each=DROPS)
def drop(c, colour, sign):
    plate(c, colour)
    glyph(c, sign, colour, size=62)


@picture("img/asset/npc-r0-s%d.png", 320, 400, each={key: STRANGERS[key] for key in STRANGERS if key % 2 == 0})
def boss_speaking(c, person):
    bust(c, person, 160, 168, 1.9)
