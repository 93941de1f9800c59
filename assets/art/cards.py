"""The cards of the card games, and the lights on a chosen one."""
import math

from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import picture


@picture("img/element/card-face.png", 140, 196)
def face(c):
    c.box(2, 2, 136, 192, cut=12).fill(radial(70, 64, 150, STEEL_LIGHT, PANEL, DEEP))
    c.box(2, 2, 136, 192, cut=12).line(linear(0, 0, 0, 196, lighter(AMBER, 0.5), darker(AMBER, 0.25)), 3)
    c.box(8, 8, 124, 180, cut=9).line(LINE, 1, 0.45)


@picture("img/element/card-back.png", 140, 196)
def back(c):
    c.box(2, 2, 136, 192, cut=12).fill(radial(70, 98, 130, STEEL, DEEP))
    c.box(2, 2, 136, 192, cut=12).line(linear(0, 0, 0, 196, lighter(CYAN, 0.4), darker(CYAN, 0.35)), 3)
    c.box(10, 10, 120, 176, cut=9).line(CYAN, 1, 0.4)
    c.shape((70, 18), (124, 98), (70, 178), (16, 98)).line(CYAN, 1.5, 0.35)
    c.circle(70, 98, 34).fill(NIGHT, 0.7)
    c.circle(70, 98, 34).line(CYAN, 2, 0.8)
    c.star(70, 98, 28, 7, points=4).fill(linear(0, 70, 0, 126, WHITE, CYAN))


@picture("img/element/get_eft.png", 256, 256)
def rays(c):
    light = radial(128, 128, 128, clear(lighter(AMBER, 0.6), 0.9), clear(AMBER, 0.4), clear(AMBER, 0))
    for ray in range(14):
        edges = (math.tau * (ray + side) / 14 for side in (0, 0.3 + ray % 2 * 0.2))
        c.shape((128, 128), *((128 + 128 * math.cos(edge), 128 + 128 * math.sin(edge)) for edge in edges)).fill(light)
    c.circle(128, 128, 70).fill(radial(128, 128, 70, clear(AMBER, 0.6), clear(AMBER, 0)))


@picture("img/element/get_eft_3.png", 256, 256)
def flash(c):
    c.circle(128, 128, 120).fill(radial(128, 128, 120, WHITE, clear(CYAN, 0.5), clear(CYAN, 0)))
    c.star(128, 128, 126, 14, points=4).fill(radial(128, 128, 126, WHITE, clear(WHITE, 0)))
