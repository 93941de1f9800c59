"""The player's own pages and the mailbox."""
from canvas import clear, lighter, linear
from palette import *
from recipe import picture

SIGNS = {"message": ("\uf0e0", CYAN), "r-m-gift": ("\uf06b", AMBER), "report-new": ("\uf06a", AMBER)}


@picture("img/icon/i-%s.png", 40, 40, each=SIGNS)
def sign(c, code, colour):
    c.symbol(code, 20, 20, 30, linear(0, 6, 0, 34, lighter(colour, 0.6), colour), outline=(clear(NIGHT, 0.55), 1.2))
