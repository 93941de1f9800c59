"""Raids: the alarm, and the beasts on their cards and as speakers of their stories."""
from backgrounds import space
from brushes import GOLD, aura, icon, solid
from canvas import clear, lighter, radial
from monsters import beast
from palette import *
from recipe import picture

SKIES = {301: "#2b6cc4", 302: "#2bc48a", 303: "#8a4fc0", 304: "#c4502b", 305: "#c42b4a"}
BOSSES = {number: (number, colour) for number, colour in SKIES.items()}


@icon("img/space/raid-star.png", 20)
def star(c):
    solid(c.star(50, 52, 48, 21), GOLD)


@picture("img/space/raid-alarm.png", 256, 256)
def alarm(c):
    c.box().fill(radial(128, 128, 180, clear(RED, 0), clear(RED, 0.05), clear(RED, 0.25), clear(RED, 0.7)))


@picture("img/space/raid-stripes.png", 1440, 16)
def stripes(c):
    c.box().fill(NIGHT)
    for x in range(-16, 1440, 40):
        c.shape((x, 16), (x + 16, 0), (x + 36, 0), (x + 20, 16)).fill(RED)


@picture("boss/large/bl_%d.png", 480, 360, each=BOSSES)
@picture("boss/small/bs_%d.png", 240, 180, each=BOSSES, scale=1 / 2)
def boss(c, number, colour):
    c.box(2, 2, cuts=(0, 30, 0, 30))
    c.pen.clip()
    sky = c.layer()
    sky.seed = c.seed
    space(sky, colour, RED, density=0.36)
    c.lay(sky)
    aura(c, colour, 0.5, 240, 185, 200)
    beast(number).seen(c, 240, 200, 1.12, turn=232, pitch=48, glow=7)
    c.box(3, 3, cuts=(0, 30, 0, 30)).glow_inside(colour, 12, 0.5).line(lighter(colour, 0.3), 3)


@picture("img/asset/npc-r0-%d.png", 320, 400, each=BOSSES)
def beast_speaking(c, number, colour):
    aura(c, colour, 0.7, 160, 230, 158)
    beast(number).seen(c, 160, 236, 0.8, turn=212, pitch=55, glow=6)
