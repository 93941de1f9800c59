"""The signs of the two races."""
from canvas import linear
from palette import *
from recipe import picture


def sign(c, race, x, y, size):
    """The Federation's tower in a shield, the Alliance's wings in a ring."""
    light, mark = RACES[race]["light"], c.layer()
    mark.pen.translate(x, y)
    mark.pen.scale(size / 50, size / 50)
    metal = linear(0, -40, 0, 40, WHITE, light)
    (mark.regular(0, 0, 49, 6) if race == 1 else mark.circle(0, 0, 46)).fill(linear(0, -50, 0, 50, RACES[race]["dark"], NIGHT)).line(light, 3)
    if race == 1:
        mark.shape((0, -36), (8, -20), (8, 28), (0, 34), (-8, 28), (-8, -20)).fill(metal)
    else:
        mark.star(0, -2, 26, 6, 4).fill(metal)
    for way in (-1, 1):
        if race == 1:
            mark.shape((way * 14, -14), (way * 29, -3), (way * 29, 15), (way * 14, 25)).fill(metal)
        else:
            mark.shape((way * 36, -20), (way * 33, 8), (way * 2, 35), (way * 2, 28), (way * 22, 6)).fill(metal)
    c.halo(mark, light, size * 0.15, 0.5).lay(mark)


@picture("img/asset/race-%d-large.png", 160, 160, each=(1, 2))
@picture("img/asset/race-%d-big.png", 96, 96, each=(1, 2))
@picture("img/asset/race-%d-s.png", 48, 48, each=(1, 2))
@picture("img/asset/race-%d-nano.png", 28, 28, each=(1, 2))
def emblem(c, race):
    sign(c, race, c.width / 2, c.height / 2, c.width * (0.41 if c.width > 100 else 0.46))
