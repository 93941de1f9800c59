"""The signs of missions and bonuses."""
from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import picture


@picture("img/mission/orders.png", 120, 120)
def orders(c):
    c.regular(60, 60, 57, 6).fill(linear(0, 0, 0, 120, lighter(CYAN, 0.3), darker(CYAN, 0.55)))
    c.regular(60, 60, 51, 6).fill(radial(60, 44, 70, STEEL, NIGHT))
    c.symbol("\uf024", 60, 60, 52, linear(0, 34, 0, 86, WHITE, CYAN), outline=(clear(NIGHT, 0.6), 2))


@picture("img/mission/done.png", 56, 56)
def done(c):
    c.circle(28, 28, 26).fill(NIGHT, 0.8)
    c.circle(28, 28, 23).fill(linear(0, 4, 0, 52, lighter(GREEN, 0.3), darker(GREEN, 0.35)))
    c.shape((16, 29), (25, 38), (41, 19), closed=False).line(WHITE, 5.5)


@picture("img/mission/waits.png", 24, 24)
def waits(c):
    c.circle(12, 12, 11).fill(NIGHT, 0.8)
    c.circle(12, 12, 9.5).fill(linear(0, 2, 0, 22, lighter(AMBER, 0.4), darker(AMBER, 0.15)))
    c.shape((12, 6.5), (12, 13), closed=False).line(NIGHT, 2.6)
    c.circle(12, 17, 1.5).fill(NIGHT)


@picture("img/mission/later.png", 32, 32)
def later(c):
    c.symbol("\uf023", 16, 16, 22, GREY)


@picture("img/mission/today.png", 160, 28)
def today(c):
    c.box().fill(linear(0, 0, 160, 0, clear(AMBER, 0.45), clear(AMBER, 0.08)))
