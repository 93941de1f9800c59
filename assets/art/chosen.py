"""What the player has chosen looks the same everywhere: lit from above, in a bright frame, with a line of light below."""
from canvas import clear, darker, linear
from palette import *
from recipe import picture

LIT = "#2a86b0"


def lit(c, cuts=(0, 9, 0, 9), frame=1.5):
    c.box(0.75, 0.75, cuts=cuts).fill(linear(0, 0, 0, c.height, clear(LIT, 0.95), clear("#10304a", 0.95))).line(CYAN, frame)
    c.box(cuts[3], c.height - 3, c.width - cuts[3], 3).fill(CYAN)


def unlit(c, cuts, colour=STEEL):
    c.box(0.5, 0.5, cuts=cuts).fill(linear(0, 0, 0, c.height, clear(colour, 0.5), clear(DEEP, 0.9))).line(LINE, 1, 0.5)


@picture("img/ui/chosen.png", 48, 48)
def chosen(c):
    lit(c)


@picture("img/ui/cell-%s.png", 48, 48, each=["h", "s"])
def cell(c, state):
    """A list cell while it is pressed or chosen; frames.py has it at rest."""
    lit(c)


# A row of tabs disables the one that is open, a switch highlights its chosen side.
@picture("img/ui/page-tab-%s.png", 48, 48, each={"n": STEEL, "h": STEEL_LIGHT, "d": None, "s": None})
def page_tab(c, colour):
    unlit(c, (0, 12, 0, 0), colour) if colour else lit(c, (0, 12, 0, 0), 1)


@picture("img/ui/switch-%s.png", 48, 48, each={"n": STEEL, "h": None, "d": STEEL, "s": None})
def switch(c, colour):
    unlit(c, (0, 9, 0, 9), colour) if colour else lit(c)


@picture("img/hero/side-tab-%s.png", 64, 64, each={"n": PANEL, "h": STEEL, "d": LIT})
def side_tab(c, colour):
    """Stands at the left of its page, so its light comes from there and its line of light is at the right."""
    chosen = colour == LIT
    c.box(1, 1, cuts=(0, 10, 0, 10)).fill(linear(0, 0, 64, 0, darker(colour, 0.6 if chosen else 0.25), colour), 0.95)
    c.line(CYAN if chosen else LINE, 1.5, 1 if chosen else 0.5)
    c.box(60, 10, 3, 53).fill(CYAN, chosen)


@picture("img/hub/topic-%s.png", 48, 48, each={"n": STEEL, "h": STEEL_LIGHT, "d": None})
def topic(c, colour):
    """Its text is dark once it is chosen, so it shines brighter than the others."""
    if colour:
        return unlit(c, (0, 9, 0, 9), colour)
    c.box(0.75, 0.75, cuts=(0, 9, 0, 9)).fill(linear(0, 0, 0, 48, WHITE, "#a4dff8")).line(CYAN, 1.5)
    c.box(9, 45, 39, 3).fill(CYAN)
