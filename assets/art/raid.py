"""Raids: the alarm, and the beasts as speakers of their stories."""
from brushes import GOLD, aura, icon, solid
from canvas import clear, radial
from machines import BOSSES, PIRATES, flames, ship
from palette import *
from recipe import picture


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


@picture("img/asset/npc-r0-%d.png", 320, 400, each=BOSSES)
def beast_speaking(c, kind, colour):
    aura(c, colour, 0.7, 160, 240, 158)
    flames(c, PIRATES, kind, 160, 240, 0.7, 232, 40)
    ship(PIRATES, kind).seen(c, 160, 240, 0.7, turn=232, pitch=40, glow=5)
