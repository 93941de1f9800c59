"""What the league's screens need beside the badges of its grades."""
from brushes import *
from palette import *
from recipe import picture


@icon("img/icon/i-league-%s.png", 40, each={"attacked": (RED, swords), "defensed": (CYAN, "shield")})
def record_sign(c, colour, sign):
    glyph(c, sign, colour, size=76)


@picture("img/league/time-ring.png", 88, 88)
def time_ring(c):
    c.circle(44, 44, 40).line(WHITE, 4)


@picture("img/league/cell.png", 144, 56)
def cell(c):
    c.shape((2, 36), (42, 2), (142, 20), (102, 54)).line("#3f6288", 2)
