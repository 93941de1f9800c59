"""The sheets that the decorations of panels and screens are drawn from. Lengths are fixed by the decorations."""
from canvas import Canvas, clear, linear
from palette import *
from recipe import sheet

LINE_LENGTHS = (10, 30, 60, 90, 120, 240)


def line_piece(length, colour):
    """Seen from all sides: frames turn and mirror it."""
    c = Canvas(length, 3)
    c.box(0, 0).fill(colour, 0.22)
    c.box(0, 1, length, 1).fill(colour, 0.95)
    return c


def corner(top):
    """A cut corner, heavier than the lines that run on from it."""
    c = Canvas(20, 20)
    points = [(1.5, 20), (1.5, 9), (9, 1.5), (20, 1.5)]
    c.shape(*(points if top else [(x, 20 - y) for x, y in points]), closed=False)
    c.line(CYAN, 5, 0.18).line(CYAN, 2)
    return c


def curve():
    """Leads from the upper line down to the lower one."""
    c = Canvas(20, 20)
    c.shape((0, 1.5), (2, 1.5), (17, 18.5), (20, 18.5), closed=False).line(MIST, 3, 0.2).line(MIST, 1, 0.95)
    return c


def grid(size, body, line, dot, shade="#ffffff"):
    c = Canvas(size, size)
    c.box(0, 0).fill(shade, body)
    c.box(0, 0, size, 1).fill("#ffffff", line)
    c.box(0, 1, 1, size - 1).fill("#ffffff", line)
    c.box(0, 0, 5, 1).fill("#ffffff", dot)
    c.box(0, 0, 1, 5).fill("#ffffff", dot)
    return c


def highlight_box():
    c = Canvas(48, 48)
    c.box(0.5, 0.5, cuts=(0, 9, 0, 9)).fill(CYAN, 0.16).glow_inside(CYAN, 8, 0.5).line(WHITE, 1)
    return c


def frame_body():
    c = Canvas(48, 48)
    c.box(0.5, 0.5, cuts=(0, 9, 0, 9)).fill(linear(0, 0, 0, 48, clear(STEEL, 0.75), clear(DEEP, 0.75))).line(LINE, 1)
    return c


@sheet("skin/ui_comp_basic_1")
def basic():
    frames = {"cp-corner-tl20-n.png": corner(True), "cp-corner-bl20-n.png": corner(False), "cp-curve-l20-light.png": curve(),
              "cp-deco-grid-light.png": grid(40, 0, 0.045, 0.16), "cp-deco-hlbox-n.png": highlight_box(), "cp-frame-body-n.png": frame_body()}
    for length in LINE_LENGTHS:
        frames["cp-line-%d-n.png" % length] = line_piece(length, LINE)
        frames["cp-line-%d-light.png" % length] = line_piece(length, MIST)
    for grade, colour in enumerate([STEEL] + GRADES[1:6]):
        pip = frames["cp-progressbar-grade%d-n.png" % grade] = Canvas(12, 12)
        pip.box(0, 0).fill(colour)
    return frames


@sheet("skin/ui_comp_overlay_1")
def overlay():
    """Tinted with the colour of the player's race."""
    return {"dark_cp-deco-grid-light.png": grid(64, 0.62, 0.4, 0.9, "#8d99a6")}


@sheet("skin/ui_comp_overlaydark_1")
def overlay_dark():
    """Tinted black behind the message box."""
    return {"ov_cp-dark-bg-1.png": grid(64, 1, 0, 0)}
