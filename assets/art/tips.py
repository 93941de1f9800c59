"""What stands behind a tip while a battle loads: a scene, and the sign of its subject in the corner."""
from backgrounds import space
from brushes import glyph, placed, plate, swords
from canvas import darker, lighter
from palette import *
from people import HEROES, bust
from recipe import picture
from title import flare, fleet, planet


def convoy(c, race):
    planet(c, 590, 380, 210, "#14589c", "#4f8a48", "#6cc4ff", seed=3)
    fleet(c, race, 64, [(1, 520, 80, 0.26), (1, 190, 300, 0.34), (3, 340, 190, 1.05)])


def officers(c, race):
    for hero, x, size in ((2, 200, 1.35), (33, 520, 1.35), (24, 360, 1.7)):
        one = c.layer()
        bust(one, HEROES[hero], x, 400 - size * 125, size)
        c.halo(one, NIGHT, 10, 0.9).lay(one)


def duel(c, race):
    fleet(c, 3 - race, 244, [(1, 630, 190, 0.26), (3, 540, 110, 0.56)])
    for offset in (0, 16):
        c.shape((330 + offset, 226 + offset), (500 + offset, 124 + offset / 2), closed=False).line(lighter(CYAN, 0.5), 2.5, 0.9)
    flare(c, 506, 126, 110, "#ff8a5a")
    fleet(c, race, 60, [(2, 230, 270, 1.0)])


def wedge(c, race):
    fleet(c, race, 60, [(1, 250, 110, 0.42), (1, 520, 320, 0.5), (2, 370, 130, 0.5), (2, 530, 230, 0.56), (3, 500, 130, 0.66)])


def world(c, race):
    planet(c, 140, 270, 38, "#6b6a70", "#a5a09c", "#cfd8e8", seed=2)
    planet(c, 420, 210, 160, "#14589c", "#4f8a48", "#6cc4ff", sun=(-0.6, -0.5, 0.6), seed=9)


def system(c, race):
    flare(c, 230, 170, 260, "#ffc27a")
    planet(c, 410, 130, 24, "#6b6a70", "#a5a09c", "#cfd8e8", sun=(-0.9, 0.1, 0.3), seed=2)
    planet(c, 560, 270, 96, "#7a4a2a", "#c9955a", "#ffc27a", sun=(-0.8, -0.3, 0.4), seed=4)


TIPS = {"default": (CYAN, "rocket", convoy), "hero": (AMBER, "user", officers), "weapon": (RED, swords, duel), "mission": (GREEN, "flag", convoy),
        "planet": (GREEN, "globe", world), "formation": (CYAN, "th", wedge), "tron": (VIOLET, "microchip", officers), "research": (CYAN, "flask", duel),
        "system": (AMBER, "sun-o", system)}


@picture("img/tips/tip_%s.png", 720, 400, each=TIPS)
def tip(c, colour, sign, scene, race=1):
    space(c, darker(colour, 0.3), "#3a4fc0")
    scene(c, race)
    placed(c, 62, 62, 0.84, plate, colour, "six")
    glyph(c, sign, lighter(colour, 0.5), 62, 62, 40)


@picture("img/tips/2/tip_%s.png", 720, 400, each={name: look for name, look in TIPS.items() if look[2] in (convoy, duel, wedge)})
def tip_with_alliance_ships(c, *look):
    tip(c, *look, race=2)
