"""Friends and account links: the picture of a player who has none, marks, and the providers that the title lacks."""
from canvas import darker, lighter, linear
from palette import *
from recipe import picture


@picture("img/icon/i-profile.png", 64, 64)
def profile(c):
    c.box(1, 1, cuts=(0, 8, 0, 8)).fill(linear(0, 0, 0, 64, STEEL, NIGHT)).line(LINE, 1)
    c.symbol("\uf007", 32, 33, 42, linear(0, 10, 0, 56, MIST, LINE))


@picture("img/icon/i-%s.png", 30, 30, each={"linked": ("\uf00c", GREEN), "referrer": ("\uf005", AMBER)})
def mark(c, sign, colour):
    c.regular(15, 15, 14, 6).fill(linear(0, 0, 0, 30, colour, darker(colour, 0.4))).line(lighter(colour, 0.5), 1)
    c.symbol(sign, 15, 15, 16, WHITE)


@picture("img/icon/i-gamecenter%s.png", 56, 56, each={"": "\uf11b", "-account": "\uf007", "-move": "\uf0ac"})
def game_center(c, sign):
    c.box(1.5, 1.5, cuts=(0, 9, 0, 9)).fill(linear(0, 0, 0, 56, VIOLET, darker(VIOLET, 0.5))).line(lighter(VIOLET, 0.5), 1)
    c.symbol(sign, 28, 28, 32, WHITE)


@picture("img/ui/button-white-%s.png", 48, 48, each={"n": WHITE, "h": MIST, "d": "#7f8c9b"})
def white_button(c, colour):
    """Disabled, it bears a black caption as well as a white one."""
    c.box(1, 1, cuts=(0, 10, 0, 10)).fill(colour).line(LINE, 1.5)
