"""The daily events' pictures."""
from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import picture

# By event code; 0 is the aliens' visit.
EVENTS = {0: ("\uf197", GREEN), 1: ("\uf1c0", AMBER), 2: ("\uf1b3", CYAN), 3: ("\uf0ac", VIOLET), 4: ("\uf135", CYAN),
          5: ("\uf0c3", GREEN), 6: ("\uf234", AMBER), 7: ("\uf024", RED), 8: ("\uf1b0", RED), 9: ("\uf085", VIOLET),
          10: ("\uf132", CYAN), 11: ("\uf002", AMBER), 12: ("\uf2db", VIOLET)}


@picture("img/icon/weekend-event-%d.png", 136, 136, each=EVENTS)
def event(c, symbol, colour):
    c.star(68, 68, 66, 55, points=16).fill(linear(0, 0, 0, 136, lighter(colour, 0.3), darker(colour, 0.45)))
    c.circle(68, 68, 50).fill(radial(68, 52, 66, darker(colour, 0.5), NIGHT))
    c.circle(68, 68, 50).line(lighter(colour, 0.5), 2)
    c.symbol(symbol, 68, 68, 54, linear(0, 40, 0, 96, WHITE, colour), outline=(clear(NIGHT, 0.6), 2))
