"""The war room and the results: boosters, the light behind a result, the shade on a fleet's card."""
from brushes import glyph, icon, plate
from canvas import clear, linear, radial
from effects import particles
from palette import *
from recipe import picture, written

BOOSTERS = {"defense": ("shield", GREEN), "attack": ("crosshairs", RED), "exp": ("graduation-cap", VIOLET), "contribute": ("star", AMBER)}


@icon("img/icon/i-b-%s.png", 52, each={f"{name}-{state}": (sign, colour if state == "on" else GREY)
                                       for name, (sign, colour) in BOOSTERS.items() for state in ("on", "off")})
def booster(c, sign, colour):
    plate(c, colour, "round")
    glyph(c, sign, colour, size=48)


@picture("img/icon/i-x%d-contribute.png", 64, 40, each=(2, 4))
def multiplier(c, times):
    c.box(1, 1, cuts=(8, 0, 8, 0)).fill(linear(0, 0, 0, 40, "#7a4a10", "#3a2206")).line(AMBER, 1.5)
    c.text(f"\u00d7{times}", 32, 20, 24, AMBER)


@picture("img/popup/result-box-%s-bg.png", 760, 300, each={"win": AMBER, "lose": RED})
def result_light(c, colour):
    c.pen.scale(760 / 300, 1)
    c.circle(150, 150, 150).fill(radial(150, 150, 150, clear(colour, 0.5), clear(colour, 0.16), clear(colour, 0)))


@picture("img/war/result-balance.png", 48, 12)
def balance(c):
    """White, to take the colour of each race; what was just won stays white."""
    c.box(0, 0, cut=3).fill(linear(0, 0, 0, 12, WHITE, "#d6dee6", "#8f98a2"))


@picture("img/ui/shade-up.png", 16, 128)
def shade(c):
    c.box(0, 0).fill(linear(0, 0, 0, 128, clear(NIGHT, 0), clear(NIGHT, 0.82), clear(NIGHT, 0.95)))


@written("particle/state_update.plist")
def refitted():
    return particles("glow", 50, 0.5, (14, 2), "#ffffff", CYAN, 1.0, speed=30, speedVariance=20)
