"""The chat: its banner, and the small parts of a line."""
from backgrounds import space
from canvas import clear, linear
from palette import *
from recipe import picture
from title import planet


@picture("img/chat/banner.png", 680, 60)
def banner(c):
    space(c, "#2464c8", "#7a3fc0", density=0.5)
    planet(c, 590, 84, 70, "#12477f", "#4c6b48", "#59b7ff", sun=(-0.55, -0.75, 0.2), seed=3)
    c.box(0, 0).fill(linear(0, 0, 520, 0, clear(NIGHT, 0.85), clear(NIGHT, 0)))
    c.symbol("\uf086", 36, 30, 32, AMBER)
    c.symbol("\uf054", 660, 30, 20, WHITE, outline=(clear(NIGHT, 0.6), 1.5))
    c.box(0.5, 0.5, 679, 59).line(LINE, 1, 0.6)


@picture("img/chat/stripe.png", 64, 8)
def stripe(c):
    c.box(0, 0).fill(linear(0, 0, 64, 0, clear(LINE, 0.16), clear(LINE, 0.06)))


@picture("img/chat/info.png", 20, 20)
def info(c):
    c.circle(10, 10, 8).fill(STEEL).line(CYAN, 1.2, 0.8)
    c.symbol("\uf129", 10, 10, 11, WHITE)
