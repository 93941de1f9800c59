"""Panels, buttons, bars and small controls. All stretch as nine-patches with 16 points at each side kept."""
from canvas import clear, darker, lighter, linear, mix, radial
from palette import *
from recipe import picture


@picture("img/blank.png", 8, 8)
@picture("img/icon/blank.png", 8, 8)
def blank(c):
    pass


def plate(c, top, bottom, edge, glow=None, cuts=(0, 9, 0, 9), edge_alpha=0.85, strength=0.45):
    """The game's one shape: a plate with two cut corners, a thin light line and a soft inner light."""
    c.box(0.5, 0.5, cuts=cuts).fill(linear(0, 0, 0, c.height, top, bottom))
    if glow:
        c.glow_inside(glow, 7, strength)
    c.line(edge, 1, edge_alpha)
    c.pen.new_path()


PANELS = {
    "panel": (clear(PANEL, 1), clear(DEEP, 1), LINE, CYAN),  # opaque: what lies under a popup is not drawn
    "panel-dark": (clear(NIGHT, 0.82), clear(NIGHT, 0.90), STEEL_LIGHT, None),
    "panel-light": (clear(STEEL, 0.95), clear(PANEL, 0.95), LINE, LINE),
    "panel-amber": (clear("#33270f", 0.96), clear("#1a1408", 0.96), AMBER, AMBER),
    "cell": (clear("#1a2d47", 0.92), clear("#132238", 0.92), STEEL_LIGHT, None),
    "cell-on": (clear("#23405e", 0.95), clear("#172d45", 0.95), LINE, LINE),
    "tooltip": (clear("#0a1420", 0.97), clear("#0a1420", 0.97), CYAN, CYAN),
}


@picture("img/ui/%s.png", 48, 48, each=PANELS)
def panel(c, top, bottom, edge, glow):
    plate(c, top, bottom, edge, glow, strength=0.28)


@picture("img/ui/cell-n.png", 48, 48)
def cell_button(c):
    """A whole list cell that can be pressed; switched off, it looks as ever."""
    plate(c, *PANELS["cell"])


@picture("img/ui/field.png", 48, 48)
def field(c):
    c.box(0.5, 0.5, cut=4).fill(clear(NIGHT, 0.9)).glow_inside("#000000", 5, 0.6).line(STEEL_LIGHT, 1)
    c.shape((6, 47.5), (42, 47.5), closed=False).line(LINE, 1)


@picture("img/ui/title.png", 48, 48)
def title_strip(c):
    """The band behind a popup's title: light at the left, a line below."""
    c.box(0, 0).fill(linear(0, 0, 0, 48, clear(STEEL_LIGHT, 0.55), clear(STEEL, 0.35)))
    c.shape((0, 47), (48, 47), closed=False).line(CYAN, 2, 0.8)


@picture("img/ui/band.png", 256, 48)
def band(c):
    """Lies across the whole window behind a result and fades out at both sides."""
    c.box(0, 0).fill(linear(0, 0, 256, 0, clear(DEEP, 0.55), DEEP, PANEL, DEEP, clear(DEEP, 0.55)))
    for y in (0, 46):
        c.box(0, y, 256, 2).fill(linear(0, 0, 256, 0, clear(CYAN, 0), CYAN, WHITE, CYAN, clear(CYAN, 0)))


@picture("img/ui/tooltip-arrow-%s.png", 22, 11, each={"up": (11, 1), "down": (0, 10)})
def tooltip_arrow(c, base, tip):
    corners = (1, base), (11, tip), (21, base)
    c.shape(*corners).fill("#12303f")
    c.shape(*corners, closed=False).line(CYAN, 1.2)


BUTTON_KINDS = {"button": (STEEL_LIGHT, CYAN), "button-go": ("#b97a1d", AMBER), "button-flat": (STEEL, LINE),
                "button-no": ("#8b3536", RED)}
BUTTON_STATES = ("n", "h", "d", "s")


@picture("img/ui/%s-%s.png", 48, 48, each={(kind, state): BUTTON_KINDS[kind] + (state,) for kind in BUTTON_KINDS for state in BUTTON_STATES})
def button(c, body, light, state):
    """States: normal, highlighted (pressed or chosen), disabled, selected."""
    cuts = (0, 9, 0, 9)
    if state == "d":
        plate(c, clear("#2b3540", 0.85), clear("#1d252e", 0.85), GREY, cuts=cuts, edge_alpha=0.5)
        return
    top, bottom = {"n": (mix(body, "#0a1626", 0.12), mix(body, "#0a1626", 0.52)),
                   "h": (mix(body, light, 0.62), mix(body, light, 0.28)),
                   "s": (mix(body, light, 0.38), mix(body, light, 0.10))}[state]
    plate(c, top, bottom, lighter(light, 0.35) if state != "n" else mix(light, LINE, 0.4), light, cuts, 0.95, 0.30 if state == "n" else 0.6)
    c.shape((cuts[0] + 3, 2), (c.width - cuts[1] - 3, 2), closed=False).line("#ffffff", 1, 0.28)


@picture("img/ui/bar-back.png", 48, 16)
def bar_back(c):
    c.box(0.5, 0.5, cut=4).fill(clear(NIGHT, 0.9)).line(STEEL_LIGHT, 1)


BARS = {"": CYAN, "-amber": AMBER, "-green": GREEN, "-red": RED}


@picture("img/ui/bar-fill%s.png", 48, 12, each=BARS)
def bar_fill(c, colour):
    c.box(0, 0, cut=3).fill(linear(0, 0, 0, 12, lighter(colour, 0.45), colour, darker(colour, 0.35)))


@picture("img/ui/slider-track.png", 48, 12)
def slider_track(c):
    c.rounded(0.5, 2.5, 47, 7, 3.5).fill(NIGHT).line(STEEL_LIGHT, 1)


@picture("img/ui/slider-progress.png", 48, 12)
def slider_progress(c):
    c.rounded(1, 3, 46, 6, 3).fill(linear(0, 3, 0, 9, lighter(CYAN, 0.3), darker(CYAN, 0.25)))


@picture("img/ui/slider-thumb.png", 36, 36)
def slider_thumb(c):
    c.regular(18, 18, 16, 6).fill(linear(0, 2, 0, 34, lighter(STEEL_LIGHT, 0.25), darker(STEEL_LIGHT, 0.45))).line(WHITE, 1.5, 0.9)
    c.regular(18, 18, 6, 6).fill(CYAN)


@picture("img/ui/check-%s.png", 36, 36, each={"off": False, "on": True})
def check(c, on):
    c.box(2.5, 2.5, cut=6).fill(clear(NIGHT, 0.9)).line(CYAN if on else LINE, 1.5)
    if on:
        c.shape((9, 18), (15.5, 25), (27, 11), closed=False).line(CYAN, 4)


@picture("img/ui/spinner.png", 64, 64)
def spinner(c):
    for step in range(48):
        c.arc(32, 32, 25, step * 7, step * 7 + 8).line(CYAN, 4, (step / 47) ** 1.6)
    c.pen.new_path()
    c.circle(32 + 25 * 0.84, 32 - 25 * 0.54, 4).fill(WHITE)


ARROWS = {"left": 180, "right": 0, "up": -90, "down": 90}


@picture("img/ui/arrow-%s.png", 36, 36, each=ARROWS)
def arrow(c, turn):
    c.pen.translate(18, 18)
    c.pen.rotate(turn * 3.14159265 / 180)
    c.shape((-6, -13), (7, 0), (-6, 13), closed=False).line(clear(CYAN, 0.25), 8).line(CYAN, 3.5).line(WHITE, 1.2)


@picture("img/ui/close-%s.png", 44, 44, each={"n": LINE, "h": CYAN})
def close(c, colour):
    c.box(4.5, 4.5, cuts=(0, 7, 0, 7)).fill(clear(STEEL, 0.9)).line(colour, 1)
    for a, b in (((15, 15), (29, 29)), ((29, 15), (15, 29))):
        c.shape(a, b, closed=False).line(WHITE, 3)


@picture("img/ui/star%s.png", 28, 28, each={"": AMBER, "-off": None})
def star(c, colour):
    c.star(14, 15, 12.5, 5.6)
    if colour:
        c.fill(linear(0, 2, 0, 27, lighter(colour, 0.6), colour, darker(colour, 0.25))).line(lighter(colour, 0.7), 1)
    else:
        c.fill(clear(NIGHT, 0.7)).line(STEEL_LIGHT, 1)


@picture("img/ui/glow.png", 64, 64)
def glow(c):
    """A white soft dot: tint it; looks best with additive blending."""
    c.circle(32, 32, 32).fill(radial(32, 32, 32, clear(WHITE, 1), clear(WHITE, 0.45), clear(WHITE, 0.15), clear(WHITE, 0.04), clear(WHITE, 0)))


@picture("img/ui/spark.png", 64, 64)
def spark(c):
    c.circle(32, 32, 14).fill(radial(32, 32, 14, clear(WHITE, 0.9), clear(WHITE, 0.2), clear(WHITE, 0)))
    c.star(32, 32, 31, 2.2, 4).fill(radial(32, 32, 31, clear(WHITE, 1), clear(WHITE, 0.5), clear(WHITE, 0)))


@picture("img/ui/divider.png", 64, 2)
def divider(c):
    c.box(0, 0).fill(linear(0, 0, 64, 0, clear(LINE, 0), clear(LINE, 0.9), clear(LINE, 0)))


@picture("img/ui/white.png", 8, 8)
def white(c):
    c.box(0, 0).fill("#ffffff")
