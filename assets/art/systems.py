"""Star systems, and the modules that they are built from."""
import math

from badges import SYSTEMS
from brushes import aura, glyph, icon
from canvas import darker, lighter, mix, radial
from palette import *
from things import cube

KINDS = (("#4a8fd0", "anchor"), ("#d0a84a", "sun-o"), ("#4ac08a", "plug"), ("#d0604a", "tachometer"), ("#9a6ad0", "wifi"))
# Sealed ones from 791 on; from 801 on the five that are fitted into each system.
MODULES = {**{791 + kind: (mix(colour, STEEL, 0.6), "lock") for kind, (colour, _) in enumerate(KINDS)},
           **{801 + 5 * system + kind: look for system in range(8) for kind, look in enumerate(KINDS)}}


@icon("img/asset/item_%d.png", 128, each=MODULES)
@icon("img/asset/inven-m-%d.png", 64, each=MODULES)
def module(c, colour, sign):
    cube(c, colour, sign)


@icon("img/icon/system_img_%d.png", 240, each={number: (number, *SYSTEMS[number]) for number in range(1, 9)})
def star_system(c, number, colour, sign):
    """A sun within rings of stations, whose far halves pass behind it."""
    def rings(start):
        for ring in range(2 + number % 2):
            turn, across = math.radians(number * 23 + ring * (60 if number % 2 else 75)), 45 - 3 * ring
            def at(degrees):
                x, y = across * math.cos(math.radians(degrees)), 0.42 * across * math.sin(math.radians(degrees))
                return 50 + x * math.cos(turn) - y * math.sin(turn), 50 + x * math.sin(turn) + y * math.cos(turn)
            way = [at(degrees) for degrees in range(start, start + 181, 5)]
            c.shape(*way, closed=False).line(DEEP, 2.6).line(darker(MIST, 0.45 if start else 0), 1.3)
            for x, y in way[3::7]:
                c.regular(x, y, 2.3, 6).fill(STEEL).line(lighter(colour, 0.4), 0.7)

    aura(c, colour, 0.85)
    rings(180)
    c.circle(50, 50, 19).fill(radial(47, 46, 24, WHITE, lighter(colour, 0.45), colour))
    rings(0)
    glyph(c, sign, darker(colour, 0.6), size=17, rim=False)
