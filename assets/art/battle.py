"""The replay's own pictures: what frames the field, and what stands above a fleet."""
from canvas import Canvas, clear, darker, lighter, linear, radial
from palette import *
from recipe import picture, sheet

# --- Around the field ---


@picture("img/war/plate-%s.png", 120, 46, each={"own": (CYAN, False), "enemy": (RED, True)})
def name_plate(c, colour, mirrored):
    if mirrored:
        c.pen.translate(120, 0)
        c.pen.scale(-1, 1)
    c.shape((0, 1), (119, 1), (96, 45), (0, 45)).fill(linear(0, 0, 0, 46, darker(colour, 0.72), NIGHT))
    c.shape((0, 44.5), (96, 44.5), (118.5, 1), closed=False).line(colour, 2, 0.9)


@picture("img/war/panel.png", 48, 48)
def panel(c):
    """Solid: ships and fire pass below it when the camera closes in."""
    c.box(0.5, 0.5, cuts=(0, 8, 0, 8)).fill(linear(0, 0, 0, 48, DEEP, NIGHT)).line(STEEL_LIGHT, 1)


@picture("img/war/booster-%d.png", 30, 30, each={0: (CYAN, "\uf132"), 1: (AMBER, "\uf05b")})
def booster(c, colour, code):
    badge(c, colour, code)


@picture("img/war/skip.png", 28, 28)
def skip(c):
    c.symbol("\uf04e", 14, 14, 20, CYAN)


@picture("img/war/warning.png", 960, 130)
def warning(c):
    fade = lambda alpha: linear(0, 0, 960, 0, clear(RED, 0), clear(RED, alpha), clear(RED, alpha), clear(RED, 0))
    c.box(0, 0).fill(fade(0.42))
    for y in (2, 116):
        for x in range(0, 960, 32):
            c.shape((x + 10, y), (x + 28, y), (x + 18, y + 12), (x, y + 12)).fill(fade(0.95))


@picture("img/war/mote.png", 32, 32)
def mote(c):
    """Dust that passes close to the eye."""
    c.circle(16, 16, 15).fill(radial(16, 16, 15, clear(MIST, 0.9), clear(MIST, 0.4), clear(MIST, 0)))


@picture("img/war/hero-empty.png", 64, 90)
def hero_empty(c):
    c.box(1.5, 2).fill(DEEP, 0.6).line(STEEL_LIGHT, 1)
    c.symbol("\uf007", 32, 44, 34, STEEL, 0.7)


@picture("img/war/hero-glow.png", 112, 138)
def hero_glow(c):
    light = c.layer()
    light.box(18, 18).fill(AMBER)
    c.lay(light, blur=9)


# --- Above and around a fleet ---


@picture("img/war/bar-back.png", 116, 10)
def bar_back(c):
    c.box(0.5, 0.5).fill(NIGHT, 0.85).line(STEEL_LIGHT, 1)


@picture("img/war/bar-%s.png", 112, 6, each={"health": GREEN, "trail": RED})
@picture("img/war/bar-%s.png", 118, 6, each={"rounds": AMBER})
def bar(c, colour):
    c.box(0, 0).fill(linear(0, 0, 0, 6, lighter(colour, 0.4), colour, darker(colour, 0.25)))


@picture("img/war/ring.png", 260, 170)
def ring(c):
    lines = c.layer()
    lines.oval(130, 85, 116, 71).line(CYAN, 4)
    lines.oval(130, 85, 102, 61).line(WHITE, 1.5, 0.6)
    c.halo(lines, CYAN, 7, 1.6).lay(lines)


@picture("img/war/shield.png", 220, 150)
def shield(c):
    """White, to be tinted: a bubble of cells, bright at its rim."""
    c.pen.translate(110, 75)
    c.pen.scale(1, 0.68)
    rim = lambda most: radial(0, 0, 106, *(clear(WHITE, most * share) for share in (0, 0.02, 0.06, 0.14, 0.35, 1)))
    c.circle(0, 0, 106).fill(rim(0.5)).line(WHITE, 2, 0.8)
    c.pen.clip()
    for row in range(-6, 7):
        for column in range(-5, 6):
            c.regular(column * 24 + row % 2 * 12, row * 20.8, 13.8, 6).line(rim(0.7), 1.2)


@sheet("img/eff_battle/effectset_%d", each=[101])
def bullets(_):
    """The weapon's sign, one pip for each round of reloading (white, to be tinted), and the cap after the last."""
    frames = {}
    for kind, code in {1: "\uf0e7", 2: "\uf135", 3: "\uf0fb", 4: "\uf1e2"}.items():
        sign = frames["bullet_type_%d.png" % kind] = Canvas(20, 18)
        sign.box(0, 0, cuts=(4, 0, 0, 4)).fill(NIGHT, 0.85)
        sign.symbol(code, 10.5, 9, 13, CYAN)
    for number in (0, 1):
        pip = frames["bullet_common_%d.png" % number] = Canvas(8, 18)
        pip.box(0, 0).fill("#000000", 0.8)
        pip.box(1.5, 3, cuts=(2, 2, 0, 0)).fill(darker("#ffffff", 0.08 * number))
    cap = frames["bullet_info_endcap.png"] = Canvas(4, 18)
    cap.box(0, 0, cuts=(0, 4, 4, 0)).fill(NIGHT, 0.85)
    return frames


def badge(c, colour, code, edge=None):
    middle = c.width / 2
    c.box(1, 1, cuts=(0, 5, 0, 5)).fill(linear(0, 0, 0, c.height, darker(colour, 0.45), darker(colour, 0.8))).line(edge or colour, 1.6)
    c.symbol(code, middle, middle, c.width * 0.56, lighter(colour, 0.6))


# What helps is blue or green, what harms is red, what a leader brings is amber. A skill's advanced form has a bright edge.
SKILL_BUFFS = {61: (CYAN, "\uf0e7"), 62: (CYAN, "\uf135"), 63: (CYAN, "\uf0fb"), 64: (CYAN, "\uf1e2"), 65: (CYAN, "\uf132"), 67: (VIOLET, "\uf05e"),
               68: (VIOLET, "\uf06d"), 74: (GREEN, "\uf0c1"), 76: (CYAN, "\uf132"), 77: (RED, "\uf05b"), 86: (GREEN, "\uf004")}
BUFFS = {**SKILL_BUFFS, **{100 + code: look + (WHITE,) for code, look in SKILL_BUFFS.items()},
         71: (CYAN, "\uf132"), 121: (RED, "\uf070"), 122: (GREEN, "\uf24d"), 131: (RED, "\uf103"),
         **{code: (AMBER, sign) for code, sign in {
             3001: "\uf102", 3002: "\uf132", 3003: "\uf1d8", 3004: "\uf140", 3005: "\uf024", 3006: "\uf0e7", 3007: "\uf135", 3008: "\uf0fb",
             3009: "\uf1e2", 3010: "\uf06e", 3162: "\uf017", 3421: "\uf0a1", 3431: "\uf256", 3511: "\uf005"}.items()}}


# They fly in from close to the eye, at five times their size.
@picture("img/eff_battle/battle-buff-%d.png", 39, 39, scale=1.5, each=BUFFS)
@picture("img/eff_battle/battle-buff-%d-enchanter.png", 39, 39, scale=1.5, each={74: (GREEN, "\uf0c0", AMBER), 174: (GREEN, "\uf0c0", WHITE)})
@picture("img/eff_battle/battle-hyper-%d.png", 39, 39, scale=1.5, each={21: (RED, "\uf070"), 2291: (RED, "\uf06d"), 2391: (AMBER, "\uf0fb"), 2491: (VIOLET, "\uf127")})
def buff(c, colour, code, edge=None):
    badge(c, colour, code, edge)
