"""Trons, and the parts that are fixed onto them."""
from brushes import GOLD, aura, glyph, placed, round_sheen, sheen, solid, swords
from canvas import darker, lighter, mix, radial
from palette import *
from people import LARGE, SMALL, grade_frame
from recipe import picture

# By kind: the colour of its light and the sign it wears. 1x advise, 2x fight; 14 and 24 look like 12 and 21.
TRONS = {11: (GREEN, "graduation-cap"), 12: (AMBER, "flag"), 13: (VIOLET, "level-up"), 15: (CYAN, "book"),
         21: (WHITE, "asterisk"), 22: (RED, swords), 23: (CYAN, "shield"), 25: (AMBER, "bullhorn"), 26: (VIOLET, "eye")}
OPTIONS = {1: (AMBER, "flag"), 2: (RED, swords), 3: (CYAN, "shield"), 4: (GOLD, "university"), 5: (GREEN, "graduation-cap"), 6: (WHITE, "asterisk"), 7: ("#ff8a45", "magic"),
           13: (VIOLET, "level-up")}
METAL = "#9fb2c8"


def adviser(c, light, sign, grade):
    """A floating ball with one eye, and a fin for each grade."""
    for index in range(grade + 1):
        placed(c, 50, 50, 1, lambda c: solid(c.shape((50, 4), (57, 22), (43, 22)), sheen(METAL, 0, 30)), turn=(index - grade / 2) * 0.62)
    solid(c.circle(50, 50, 32), radial(40, 36, 48, WHITE, METAL, darker(METAL, 0.7)))
    c.arc(50, 50, 26, 20, 160).line(light, 2)
    solid(c.circle(50, 48, 17), radial(50, 48, 18, darker(light, 0.3), darker(light, 0.8))).line(light, 1.5)
    glyph(c, sign, lighter(light, 0.5), 50, 48, 18, False)
    aura(c, light, 0.6, 50, 92, 9)


def warrior(c, light, sign, grade):
    """Helmet and shoulders; its horns grow with the grade."""
    for way in (-1, 1):
        at = lambda *points: c.shape(*((50 + way * x, y) for x, y in points))
        solid(at((14, 62), (38, 54), (47, 68), (44, 90), (22, 86)), sheen(METAL, 50, 100))
        at((28, 66), (40, 63), (41, 67), (29, 70)).fill(light)
        solid(at((14, 34), (22 + grade, 20 - grade * 2.6), (24, 40), (16, 48)), sheen(mix(METAL, light, 0.4), 0, 50))
    solid(c.shape((28, 60), (72, 60), (68, 96), (32, 96)), sheen(darker(METAL, 0.3), 50, 110))
    solid(c.shape((50, 14), (65, 21), (68, 42), (59, 60), (41, 60), (32, 42), (35, 21)), round_sheen(METAL, 30, 72))
    solid(c.shape((36, 33), (50, 38), (64, 33), (62, 41), (53, 44), (52, 54), (48, 54), (47, 44), (38, 41)), lighter(light, 0.3))
    aura(c, light, 0.4, 50, 40, 20)
    solid(c.regular(50, 79, 12, 6), DEEP).line(light, 1.2)
    glyph(c, sign, light, 50, 79, 12, False)


def fitting(c, light, sign, grade):
    solid(c.star(50, 50, 44, 33, 3 + grade), sheen(METAL))
    solid(c.regular(50, 50, 26, 6), radial(50, 50, 28, darker(light, 0.4), darker(light, 0.85))).line(light, 2)
    glyph(c, sign, lighter(light, 0.4), size=27, rim=False)


def framed(c, draw, grade, light, sign):
    """In the frame of its grade, as large as a hero in one."""
    large = c.width > 100
    grade_frame(c, max(grade, 1) - 1, 6 if large else 4, 20 if large else 11)
    placed(c, c.width / 2, c.height / 2, c.width / 116, draw, light, sign, grade)


EVERY_TRON = {(grade, kind): (adviser if kind < 20 else warrior, grade, *look) for grade in range(1, 7) for kind, look in TRONS.items()}
EVERY_FITTING = {(grade, kind): (fitting, grade, *look) for grade in range(1, 7) for kind, look in OPTIONS.items()}

for folder, size in (("hero/small/%ss_", SMALL), ("hero/large/%sl_", LARGE)):
    picture(folder % "t" + "%d%d.png", *size, each=EVERY_TRON)(framed)
    picture(folder % "e" + "%d%02d.png", *size, each=EVERY_FITTING)(framed)
    picture(folder % "t" + "%d.png", *size, each={0: (adviser, 0, GREY, "question")})(framed)
    picture(folder % "e" + "%d.png", *size, each={0: (fitting, 0, GREY, "plus")})(framed)
