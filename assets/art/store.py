"""The store: what its packages look like, its marks, and the items of its own table."""
import math

from brushes import *
from canvas import clear, darker, lighter, linear, radial
from palette import *
from recipe import picture
from things import CRYSTAL, DARK, cell, chest, chip, coin, cube, gem, heap, letter, medal, ore, sign

# --- Packages ---

GROUNDS = {"blue": "#2f7fe0", "green": "#2fb98a", "violet": "#9a55f0", "amber": "#e0902f", "red": "#e0485a"}


@picture("img/deco/pack-%s.png", 256, 256, each=GROUNDS)
def ground(c, colour):
    """Stretched to every shape, so it has no edges."""
    c.box().fill(radial(96, 90, 170, clear(colour, 0.62), clear(colour, 0.24), clear(colour, 0.02)))


@icon("img/deco/pack-rays.png", 256)
def rays(c):
    for ray in range(14):
        edges = [(ray + side * 0.24) * math.tau / 14 for side in (-1, 1)]
        c.shape((50, 50), *((50 + 50 * math.cos(turn), 50 + 50 * math.sin(turn)) for turn in edges))
        c.fill(radial(50, 50, 50, clear(WHITE, 0.55), clear(WHITE, 0.16), clear(WHITE, 0)))


# The chest, and what lies to its left and right.
PACKAGES = {
    "welcome": (("#7a2f6c", CRYSTAL, "diamond"), (heap, gem, 2), (letter, CYAN, 3)),
    "cadet": (("#2f6d54", SILVER, "gift"), (heap, gem, 2), (heap, coin, 2)),
    "captain": (("#6d3a24", GOLD, "gift"), (heap, gem, 3), (letter, VIOLET, 3)),
    "convoy": (("#7a2f3c", CRYSTAL, "truck"), (heap, gem, 3), (cell, 1)),
    "fleet": (("#2f5d94", CYAN, "rocket"), (heap, coin, 3), (cell, 1)),
    "colony": (("#2f6d54", GREEN, "globe"), (heap, coin, 3), (heap, ore, 2)),
    "lieutenant": (("#2f5d94", SILVER, "angle-double-up"), (heap, coin, 2), (letter, VIOLET, 4)),
    "commodore": (("#7a2f3c", GOLD, "angle-double-up"), (heap, coin, 4), (chip, AMBER, "graduation-cap")),
    "smuggler": (("#3a3f48", VIOLET, "user-secret"), (cube, DARK), (heap, coin, 2)),
}


@icon("img/deco/package-%s.png", 220, each=PACKAGES)
def package(c, box, left, right):
    placed(c, 50, 44, 0.76, chest, *box)
    placed(c, 20, 72, 0.38, *left, turn=-0.15)
    placed(c, 80, 72, 0.38, *right, turn=0.15)


@icon("img/asset/item-%d.png", 160, each={3041: PACKAGES["convoy"]})
@icon("img/asset/item-c-%d.png", 128, each={17: PACKAGES["captain"]})
def article(c, *parts):
    package(c, *parts)


# --- Marks ---

@picture("img/store/line.png", 1, 2)
def line(c):
    """Strikes a price out; code stretches it."""
    c.box().fill(RED)


@picture("img/store/%s.png", 40, 28, each={"arrow": 16})
@picture("img/store/%s.png", 82, 28, each={"arrow-wide": 32})
def arrow(c, left):
    """Leaves room for the line before it; the wide one also for a crystal behind it."""
    solid(c.shape((left, 5), (left + 14, 14), (left, 23)), WHITE)


@icon("img/store/burst.png", 84)
def burst(c):
    solid(c.star(50, 50, 48, 40, 14), linear(0, 0, 0, 100, lighter(RED, 0.15), darker(RED, 0.4)))


@icon("img/store/sale.png", 56)
def sale(c):
    burst(c)
    c.text("%", 50, 50, 52, WHITE, outline=(INK, 3))


@picture("img/store/frame.png", 48, 48)
def frame(c):
    """Around a reward that the player can afford."""
    c.box(1, 1, 46, 46, cuts=(0, 9, 0, 9)).glow_inside(AMBER, 7, 0.4).line(AMBER, 2)


@icon("img/icon/i-cristal-%s.png", 128, each={"item": 3, "ex": 4})
def crystals(c, amount):
    heap(c, gem, amount)


# --- Items ---

def dust(c):
    aura(c, CYAN, 0.7)
    heap(c, lambda c: solid(c.star(50, 50, 46, 18, 4), sheen("#bff0ff")), 3)


ITEMS = {106: (medal, CYAN, "trophy"), 109: (dust,), 124: (chest, "#39414d", RED, "lock"), 125: (sign, GOLD, "key"),
         126: (sign, BRONZE, "shopping-bag"), 441: (sign, "#ffd9a0", "id-card")}


@icon("img/asset/item_%d.png", 128, each=ITEMS)
@icon("img/asset/inven-m-%d.png", 64, each=ITEMS)
def item(c, draw, *arguments):
    draw(c, *arguments)
