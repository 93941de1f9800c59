"""The player's own pages and the mailbox."""
from canvas import clear, darker, lighter, linear
from palette import *
from recipe import picture


def switch(c, colour, lit):
    top, bottom = (colour, darker(colour, 0.45)) if lit else (DEEP, NIGHT)
    c.box(0.5, 0.5, cuts=(0, 9, 0, 9)).fill(linear(0, 0, 0, 48, top, bottom)).line(lighter(colour, 0.5) if lit else STEEL, 1)


# The chosen side of a switch is the highlighted one.
STATES = {"n": False, "h": True, "d": False, "s": True}


@picture("img/ui/switch-on-%s.png", 48, 48, each=STATES)
def switch_on(c, lit):
    switch(c, "#2f9e63", lit)


@picture("img/ui/switch-off-%s.png", 48, 48, each=STATES)
def switch_off(c, lit):
    switch(c, "#b8483f", lit)


SIGNS = {"message": ("\uf0e0", CYAN), "r-m-gift": ("\uf06b", AMBER), "report-new": ("\uf06a", AMBER)}


@picture("img/icon/i-%s.png", 40, 40, each=SIGNS)
def sign(c, code, colour):
    c.symbol(code, 20, 20, 30, linear(0, 6, 0, 34, lighter(colour, 0.6), colour), outline=(clear(NIGHT, 0.55), 1.2))
