"""The pursuit: its sky, its steps, and the wanted when they speak."""
from backgrounds import space
from brushes import sheen
from campaign import under_bars
from palette import *
from people import CONQUEST, bust
from recipe import picture


@picture("img/space/pursuit.jpg", 1440, 640)
def sky(c):
    space(c, "#4a2a80", "#1c3c6c", density=0.4)
    under_bars(c)


@picture("img/icon/i-progress-arrow-%s.png", 30, 18, each={"a": AMBER, "c": CYAN, "n": GREY})
def step(c, colour):
    c.shape((15, 1), (28, 10), (28, 17), (15, 9), (2, 17), (2, 10)).fill(sheen(colour, -6, 30))


@picture("img/asset/npc-r0-%d.png", 320, 400, each=CONQUEST)
def speaking(c, person):
    bust(c, person, 160, 168, 1.9)
