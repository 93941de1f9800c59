"""What stands behind a tip while a battle loads."""
from backgrounds import space
from brushes import aura, glyph, placed, plate, swords
from canvas import darker, lighter
from palette import *
from recipe import picture

TIPS = {"default": (CYAN, "rocket"), "hero": (AMBER, "user"), "weapon": (RED, swords), "mission": (GREEN, "flag"), "planet": (GREEN, "globe"),
        "formation": (CYAN, "th"), "tron": (VIOLET, "microchip"), "research": (CYAN, "flask"), "system": (AMBER, "sun-o")}


@picture("img/tips/tip_%s.png", 720, 400, each=TIPS)
def tip(c, colour, sign):
    space(c, darker(colour, 0.3), "#3a4fc0")
    aura(c, colour, 0.35, 360, 170, 170)
    placed(c, 360, 170, 1.7, plate, colour, "six")
    glyph(c, sign, lighter(colour, 0.5), 360, 170, 80)
