"""Badges of the honorific titles: the symbol tells the group, the metal and the stars the step within it."""
from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import picture

METALS = ["#c98d5a", "#b9cadb", AMBER, "#8ff4ff"]
# Symbol, colour and number of steps of each group, in the order of the titles' table.
GROUPS = [("\uf005", "#2f66b3", 4), ("\uf0ac", "#23876a", 3), ("\uf0c0", "#7a4fb8", 2), ("\uf05b", "#b03a38", 3),
          ("\uf1b0", "#8a5a24", 2), ("\uf0c3", "#1f8496", 2), ("\uf024", "#a83c6c", 2), ("\uf186", "#39406e", 2)]
TITLES = dict(enumerate([("\uf128", STEEL, GREY, 0)] + [(symbol, colour, METALS[step], step + 1)
                                                        for symbol, colour, steps in GROUPS for step in range(steps)]))


@picture("img/icon_rank/ching_b_%03d.png", 128, 128, each=TITLES)
@picture("img/icon_rank/ching_a_%03d.png", 48, 48, each=TITLES, scale=0.375)
def badge(c, symbol, colour, metal, stars):
    c.regular(64, 64, 61, 6).fill(linear(20, 4, 108, 124, lighter(metal, 0.6), metal, darker(metal, 0.55)))
    c.regular(64, 64, 51, 6).fill(radial(64, 44, 70, lighter(colour, 0.15), darker(colour, 0.7)))
    c.regular(64, 64, 51, 6).line(NIGHT, 2, 0.7)
    c.symbol(symbol, 64, 56 if stars else 64, 48, linear(0, 30, 0, 82, WHITE, metal), outline=(clear(NIGHT, 0.6), 2))
    for star in range(stars):
        c.star(64 + (star - (stars - 1) / 2) * 14, 92, 7, 3).fill(lighter(metal, 0.4))


@picture("img/icon/i-badge-no.png", 128, 128)
def no_badge(c):
    c.regular(64, 64, 56, 6).fill(DEEP, 0.8)
    c.regular(64, 64, 56, 6).line(STEEL_LIGHT, 5)
