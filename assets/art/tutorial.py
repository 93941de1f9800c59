"""What the tutorial guide points with."""
from canvas import clear, lighter, linear
from palette import *
from recipe import picture


@picture("img/ui/tutorial-arrow.png", 64, 72)
def arrow(c):
    corners = ((21, 6), (43, 6), (43, 32), (58, 32), (32, 66), (6, 32), (21, 32))
    c.shape(*corners).line(NIGHT, 7, 0.8)
    c.shape(*corners).fill(linear(0, 6, 0, 66, lighter(AMBER, 0.6), AMBER, "#e07c14"))
    c.shape(*corners).line(WHITE, 1.5)


@picture("img/ui/tutorial-ring.png", 96, 96)
def ring(c):
    c.circle(48, 48, 42).line(AMBER, 9, 0.35)
    c.circle(48, 48, 42).line(lighter(AMBER, 0.4), 3)


@picture("img/ui/tutorial-shade.png", 8, 128)
def shade(c):
    c.box().fill(linear(0, 0, 0, 128, clear(NIGHT, 0), clear(NIGHT, 0.8), clear(NIGHT, 0.94)))
