"""Signs of the tron lists and of training."""
from brushes import GOLD, aura, glyph, icon, swords
from palette import *


@icon("img/icon/%s.png", 40, each={
    "i-f-sa": (GREEN, "life-ring"), "i-f-ta": (RED, swords), "i-tron-assign-no": (MIST, "user"), "i-tron-type-desc": (MIST, "sort-amount-desc"),
    "i-exter-dsc": (MIST, "sort-amount-desc"), "i-exter-asc": (MIST, "sort-amount-asc")})
def sign(c, colour, name):
    glyph(c, name, colour, size=76)


@icon("img/icon/sort_mini_%02d_%s.png", 28, each={(tab, way): (way,) for tab in (5, 6, 7) for way in ("desc", "asc", "off")})
def direction(c, way):
    if way == "off":
        glyph(c, "sort", GREY, size=64)
    else:
        glyph(c, "sort-amount-" + way, CYAN, size=76)


@icon("img/icon/i-hero-%s-up.png", 80, each={"att": (RED, swords), "def": (CYAN, "shield"), "pla": (GOLD, "university")})
def program(c, colour, name):
    aura(c, colour, 0.35)
    glyph(c, name, colour, 44, 54, 62)
    glyph(c, "arrow-up", GREEN, 80, 24, 32)


@icon("img/icon/i-exp-step-%d.png", 80, each={1: ("angle-up",), 2: ("angle-double-up",), 3: ("rocket",)})
def step(c, name):
    aura(c, AMBER, 0.35)
    glyph(c, name, AMBER, size=70)
