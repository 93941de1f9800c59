"""The versus event: its title, the two sides' emblems, and the pictures of its help in the practice galaxy."""
from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import picture

SIDES = {1: ("\uf186", CYAN), 2: ("\uf185", AMBER)}


def shield(c, x, y, size, symbol, colour):
    def outline(scale):
        corners = ((0, -50), (42, -38), (42, 8), (26, 34), (0, 50), (-26, 34), (-42, 8), (-42, -38))
        return c.shape(*((x + across * size * scale / 100, y + down * size * scale / 100) for across, down in corners))
    outline(1).fill(linear(0, y - size / 2, 0, y + size / 2, lighter(colour, 0.45), darker(colour, 0.45)))
    outline(0.9).fill(radial(x, y - size / 5, size * 0.7, darker(colour, 0.5), NIGHT))
    c.symbol(symbol, x, y - size * 0.03, size * 0.48, linear(0, y - size / 4, 0, y + size / 4, WHITE, colour))


@picture("img/deco/group%d.png", 150, 150, each=SIDES)
def emblem(c, symbol, colour):
    shield(c, 75, 75, 144, symbol, colour)


def letters(c, x, y, size):
    unit = size / 100
    v = ((-62, -30), (-38, 30), (-14, -30))
    s = ((60, -30), (24, -30), (14, -18), (22, -4), (50, 4), (58, 18), (48, 30), (10, 30))
    for points, colour in ((v, CYAN), (s, AMBER)):
        path = [(x + across * unit, y + down * unit) for across, down in points]
        c.shape(*path, closed=False).line(NIGHT, 20 * unit, 0.8)
        c.shape(*path, closed=False).line(linear(0, y - size / 2, 0, y + size / 2, WHITE, colour, darker(colour, 0.3)), 13 * unit)


@picture("img/versus/title.png", 200, 100)
def title(c):
    c.star(100, 50, 50, 16, points=8).fill(radial(100, 50, 50, clear(WHITE, 0.6), clear(WHITE, 0)))
    letters(c, 100, 50, 100)


@picture("img/versus/winner.png", 52, 52)
def winner(c):
    c.symbol("\uf091", 26, 26, 44, linear(0, 4, 0, 48, lighter(AMBER, 0.6), AMBER), outline=(clear(NIGHT, 0.7), 2))


@picture("img/bg/practice_versus_%d.jpg", 660, 170, each=(1, 2))
def help_page(c, page):
    c.box().fill(linear(0, 0, 660, 0, darker(CYAN, 0.6), NIGHT, darker(AMBER, 0.6)))
    shield(c, 130, 85, 130, *SIDES[1])
    shield(c, 530, 85, 130, *SIDES[2])
    if page == 1:
        letters(c, 330, 85, 130)
    else:
        c.symbol("\uf091", 330, 85, 110, linear(0, 30, 0, 140, lighter(AMBER, 0.6), AMBER))
