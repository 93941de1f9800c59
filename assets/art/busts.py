"""How people are made: a bust in the round from skin, head, hair, clothes and a few marks."""
from dataclasses import dataclass
import math
import random
from types import SimpleNamespace

import numpy

from canvas import darker, lighter, linear, mix, radial
from palette import *
from sculpt import Figure, Texture, points, rgb, step, through

SKINS = {"pale": "#e8bfa6", "fair": "#dca987", "tan": "#c9916a", "olive": "#c08d64", "brown": "#98664a", "dark": "#6d4633", "grey": "#a9b3b4", "rust": "#b98a72"}
HAIRS = {"black": "#23222b", "brown": "#4d3324", "chestnut": "#7a4526", "red": "#a8452a", "blond": "#d1a45c", "ash": "#a39a8c", "white": "#dfe4e8",
         "silver": "#a7b4c2", "blue": "#3d5f9e", "violet": "#6c4a91", "teal": "#2e7f83", "pink": "#c46a8e"}
CLOTHES = {"navy": "#24395c", "steel": "#56697f", "white": "#cfd8e0", "green": "#3c5547", "wine": "#6b2a38", "black": "#22262f", "sand": "#9a7f5c",
           "teal": "#1f5a66", "plum": "#4b3560", "rust": "#80452c"}


@dataclass(frozen=True)
class Person:
    woman: bool = False
    skin: str = "fair"
    hair: str = "side"          # a style below
    colour: str = "brown"       # of the hair
    eyes: str = "#4f7fa8"
    wears: str = "officer"      # officer, armour, pilot, coat, cloak
    cloth: str = "navy"
    trim: str = AMBER
    jaw: float = 0.0            # broader or narrower
    age: int = 0                # 0 young, 1 middle, 2 old
    mood: str = "calm"          # one of MOODS
    face: int = 0               # another number, another face
    marks: tuple = ()           # beard, stubble, moustache, scar, patch, visor, headset, implant, glasses, earring, paint, cap, hood, mask


def soft(c, blur, alpha, draw):
    """Something drawn with a soft edge."""
    fresh = c.layer()
    draw(fresh)
    c.lay(fresh, alpha, blur=blur)


def clipped(c, draw):
    """draw() reaches no further than the path."""
    c.pen.save()
    c.pen.clip()
    draw()
    c.pen.restore()
    c.pen.new_path()


# --- The head: its half width, front and back by height; the middle of the face is (0, 0), y runs down, z to the viewer ---

HEAD = {False: ((-62, 0, 1, -1), (-58, 16, 17, -22), (-50, 25, 28, -36), (-40, 30.5, 35, -44), (-28, 33.2, 39, -49), (-14, 33.6, 40, -49), (0, 33, 39, -45), (12, 31.2, 38.5, -38),
                (22, 28.4, 38, -28), (30, 25.4, 37.5, -17), (38, 20.8, 37, -4), (45, 15.6, 36.5, 9), (50, 9.5, 33, 17), (53, 0, 26, 25)),
        True: ((-62, 0, 1, -1), (-58, 16, 17, -22), (-50, 25, 28, -36), (-40, 30, 35, -44), (-28, 32, 39, -48), (-14, 32, 39.5, -48), (0, 31.2, 39, -44), (12, 29.8, 38.5, -36),
               (22, 27, 38, -26), (30, 24.2, 37.5, -13), (37, 19.8, 37, 1), (43, 14.2, 36, 12), (47, 9, 33, 19), (49.5, 0, 27, 26))}


# How somebody looks at the world: the mouth's smile, one corner higher, the brows' inner ends down, the lids closed.
MOODS = {"calm": (0.4, 0, 0, 0.1), "glad": (1.2, 0, -0.3, 0.25), "composed": (0.2, 0, 0.15, 0.3), "kind": (1.0, 0, -0.2, 0.2), "stern": (-0.3, 0, 1.1, 0.3),
         "proud": (0.15, 0.3, 0.6, 0.5), "sly": (0.8, 1.2, 0.4, 0.4), "keen": (0.3, 0, 0.5, -0.1), "weary": (-0.1, 0, -0.6, 0.7)}


def traits(p):
    """What makes a face somebody's own, each from -1 to 1: as a caricature has it, a few stand out and the others hardly do. They stay the same in every picture."""
    pick = random.Random(repr((p.woman, p.skin, p.hair, p.colour, p.eyes, p.wears, p.cloth, p.marks, p.face)))
    names = ("skull", "forehead", "length", "cheeks", "jaw", "chin", "nose", "bridge", "hook", "wings", "eyes", "apart", "slant", "brows", "arch", "lips", "mouth", "ears", "build")
    strong = pick.sample(names, 8)
    t = SimpleNamespace(**{name: pick.choice((-1, 1)) * pick.uniform(0.75, 1) if name in strong else pick.uniform(-0.35, 0.35) for name in names})
    side = pick.choice((-1, 1)) if not {"scar", "patch", "implant"} & set(p.marks) else -1        # one sees those
    t.yaw, t.pitch, t.roll = side * pick.uniform(8, 31), pick.uniform(-6, 6), -side * pick.uniform(-6, 8)
    t.smile, t.smirk, t.frown, t.lids = MOODS[p.mood]
    t.smirk *= side
    t.eye, t.tip = 14.4 + 1.1 * t.apart, 13.6 + 2.4 * t.nose - 0.8 * p.woman      # how far the eyes lie aside, and the tip of the nose down
    return t


def shaped(t):
    """Pulls the usual head into somebody's own; hair, hats and glasses follow."""
    heights = numpy.arange(-100, 130, 0.02)
    wide = 1 + through((-100, 0), (-62, 0.06 * t.skull), (-25, 0.07 * t.skull), (8, 0.07 * t.cheeks + 0.03 * t.build), (32, 0.13 * t.jaw + 0.06 * t.build), (50, 0.15 * t.jaw + 0.15 * t.chin), (80, 0), (130, 0))(heights)
    low = heights + through((-100, -4 * t.forehead), (-55, -4 * t.forehead), (-8, 0), (4, 0), (52, 6 * t.length), (130, 6 * t.length))(heights)

    def pull(place):
        row = ((place[..., 1] + 100) * 50).astype(numpy.int32)
        return points(place[..., 0] * wide.take(row, mode="clip"), low.take(row, mode="clip"), place[..., 2])
    return pull


def rows(p, y):
    """Half width, front and back at the heights y."""
    table = HEAD[p.woman]
    wide = numpy.sqrt(numpy.clip(through(*((row[0], row[1] ** 2) for row in table))(y), 0, None))
    wide *= 1 + p.jaw * 0.011 * (1 + step(-10, 34, y))
    deep = numpy.sqrt(numpy.clip(through(*((row[0], (row[2] - row[3]) ** 2 / 4) for row in table))(y), 0, None))
    middle = through(*((row[0], (row[2] + row[3]) / 2) for row in table))(y)
    return wide, middle + deep, middle - deep


def around(angle, y, wide, front, back):
    """Points of the cross sections: angle 0 looks ahead."""
    sin, cos = numpy.sin(angle), numpy.cos(angle)
    middle, deep = (front + back) / 2, (front - back) / 2
    square = lambda v: numpy.sign(v) * numpy.abs(v) ** 0.9
    return points(wide * square(sin), y, middle + deep * square(cos))


def hill(x, y, at, size, high):
    return high * numpy.exp(-((x - at[0]) / size[0]) ** 2 - ((y - at[1]) / size[1]) ** 2)


def features(x, y, p, t):
    """How far the face stands out of the plain head."""
    x = numpy.abs(x)
    man = not p.woman
    rise = hill(x, y, (10, -12), (13, 5), (2.8 + 0.9 * t.brows) if man else 1.0) + hill(x, y, (0, -10), (7, 5), 0.8)
    rise -= hill(x, y, (t.eye, -3), (9.5, 6.5), 5.0 if man else 4.2)
    rise += hill(x, y, (t.eye, -2.2), (6.8, 4.8), 3.8)
    rise += hill(x, y, (21, 9), (9, 7), 1.6 + 1.2 * t.cheeks + 0.8 * max(0, t.smile)) - hill(x, y, (21, 25), (9, 11), (1.2 if man else 0.6) + 0.9 * t.cheeks - 2.4 * t.build)
    # The nose: its ridge rises from the brow to a round tip, between two wings.
    tip = t.tip
    ridge = through((-14, 0), (-8, 1.4 + 1.2 * t.bridge), (-2, 3.2 + 1.4 * t.bridge), ((tip - 2) / 2, 6.4 + 0.9 * t.bridge + 1.4 * t.hook), (tip - 1, 10.0 + t.nose), (tip + 2.2, 8.6 + t.nose), (tip + 4.8, 2.6), (tip + 7, 0.8), (tip + 10, 0))(y)
    broad = (0.84 if p.woman else 1.0) * (1 + 0.16 * t.wings)
    rise += ridge * numpy.exp(-(x / (through((-14, 5.0), (-4, 2.9), (tip / 2, 3.3), (tip, 4.5), (tip + 4.5, 2.6), (tip + 9, 3.5))(y) * broad)) ** 2)
    rise += hill(x, y, (5.7 * broad, tip + 1.0), (2.3, 2.6), 4.2)
    # Lips, the dent above and below them, the chin.
    full = (1.2 if p.woman else 0.85) * (1 + 0.35 * t.lips)
    rise += hill(x, y, (3.2, 26.2), (7.5, 2.2), 2.3 * full) + hill(x, y, (0, 32.4), (7.5, 2.9), 2.9 * full) - hill(x, y, (0, 29.2), (10, 1.0), 1.5)
    rise += hill(x, y, (0, 28), (14, 9), 1.6) - hill(x, y, (0, 38), (9, 2.6), 1.5) + hill(x, y, (0, 45), (8.5, 5), (1.8 if p.woman else 2.8) * (1 + 0.6 * t.chin))
    fold = 0.55 * p.age + 0.5 * max(0, t.smile)
    rise -= hill(x - 13.5 - (y - 20) * 0.3, y, (0, 20), (1.8, 8), fold) + hill(x, y, (15, 7), (7, 1.6), 0.25 * p.age)
    return numpy.minimum(rise, 4) if "mask" in p.marks else rise


# --- What is painted on it ---

def eye(c, p, t, side):
    skin, ink = SKINS[p.skin], "#1d1214"
    x, y = side * t.eye, -2.4
    wide, high = (9.6 if p.woman else 9.0) * (1 + 0.08 * t.eyes), (5.6 if p.woman else 4.7) * (1 + 0.16 * t.eyes) * (1 - 0.40 * t.lids)
    turn = lambda px, py: (x + side * px, y + py - (0.5 + t.slant) * px * 0.11)
    upper = [turn(-wide, 1.6), turn(-wide * 0.5, -high * 0.68), turn(wide * 0.08, -high), turn(wide * 0.6, -high * 0.68), turn(wide, 0.3)]
    below = high * (1 - 0.25 * max(0, t.smile))        # a smile lifts the lower lid
    lower = [turn(wide * 0.55, below * 0.55), turn(0, below * 0.78), turn(-wide * 0.6, below * 0.62)]
    c.curve(*upper, *lower).fill(radial(x, y, wide, "#f1eeea", "#e2dcd8", "#a88f8a"))
    gaze = x - math.sin(math.radians(t.yaw)) * 5.6, y - 0.1 - math.sin(math.radians(t.pitch)) * 4
    size = (5.0 if p.woman else 4.5) * (1 + 0.06 * t.eyes)

    def inside():
        c.circle(*gaze, size).fill(radial(gaze[0], gaze[1] + 1.4, size * 1.15, lighter(p.eyes, 0.45), p.eyes, darker(p.eyes, 0.65))).line(darker(p.eyes, 0.8), 0.8)
        c.circle(*gaze, size * 0.43).fill("#07080a")
        soft(c, 0.9, 0.62, lambda s: s.curve(*upper, closed=False).line("#24140f", 3.4))
        c.circle(gaze[0] - 1.5, gaze[1] - 1.5, 1.15).fill("#ffffff")
        c.oval(gaze[0] + 1.4, gaze[1] + 1.9, 1.2, 0.7).fill("#ffffff", 0.4)
    clipped(c, inside)
    c.curve(upper[-1], *lower, upper[0], closed=False).line(mix(darker(skin, 0.45), "#7a2a2a", 0.3), 0.8, 0.75)
    lash = [(px, py - (0.6 + 0.4 * index) * (1.0 if p.woman else 0.6)) for index, (px, py) in enumerate(upper)]
    tail = [turn(wide + 1.9, -1.4)] if p.woman and t.slant > 0 else []
    c.curve(*upper, *tail, *lash[::-1]).fill(ink, 0.9).line(ink, 0.5, 0.9)
    crease = [turn(-wide * 0.8, -high * 0.6 - 1.9), turn(0, -high - 2.2 + t.lids), turn(wide * 0.95, -high * 0.5 - 1.6)]
    c.curve(*crease, closed=False).line(mix(darker(skin, 0.6), "#5a2030", 0.3), 1.1, 0.5)


def eyebrow(c, p, t, side):
    """Hair by hair, those near the nose upright."""
    x, y = side * t.eye, (-13.8 if p.woman else -12.6) - 0.8 * t.arch
    colour = darker(HAIRS[p.colour], 0.2 if p.colour in ("white", "silver", "blond", "ash") else 0.4)
    thick = ((1.6 if p.woman else 2.4) + 0.3 * p.age) * (1 + 0.35 * t.brows)
    line = through((-10, 1.0), (-3, -0.2), (4, -1.3 - 0.9 * t.arch), (12, 1.6))
    raised = 1.3 if t.smirk * side > 0 else 0
    for index in range(26):
        px = -10 + 21.5 * index / 25
        middle, reach, lean = y + float(line(px)) + t.frown * (1.8 - px * 0.25) - raised, thick * min(0.65, 0.25 + (px + 10) * 0.10, 0.12 + (12 - px) * 0.08), (px + 11) / 12
        c.shape((x + side * (px - reach * lean), middle + reach), (x + side * (px + (reach + 0.8) * lean), middle - reach), closed=False).line(colour, 0.8, 0.85)


def mouth(c, p, t):
    skin = SKINS[p.skin]
    lips = mix(skin, "#a82636", 0.55) if p.woman else mix(skin, "#8f3a34", 0.38)
    y, wide = 29.2, (10.0 if p.woman else 11.0) * (1 + 0.12 * t.mouth) + 1.3 * max(0, t.smile)
    left, right = (-wide, y - 2.9 * t.smile + 1.5 * t.smirk), (wide, y - 2.9 * t.smile - 1.5 * t.smirk)
    full = (1.12 if p.woman else 0.78) * (1 + 0.35 * t.lips)
    upper = [left, (-3.8, y - 3.2 * full), (0, y - 2.3 * full), (3.8, y - 3.2 * full), right]
    line = [left, (-wide * 0.45, y + 0.4 + 0.3 * t.smile), (0, y + 0.1 + 0.5 * t.smile), (wide * 0.45, y + 0.4 + 0.3 * t.smile), right]
    open_ = 3.4 if t.smile > 1 else 0
    below = [(wide * 0.5, y + open_ * 0.8 + 0.5), (0, y + open_ + 0.6), (-wide * 0.5, y + open_ * 0.8 + 0.5)]
    soft(c, 0.8, 0.9, lambda s: s.curve(*line, (4.8, y + open_ + 4.4 * full), (-4.8, y + open_ + 4.4 * full)).fill(linear(0, y, 0, y + open_ + 4.6 * full, darker(lips, 0.12), lighter(lips, 0.08), lips)))
    soft(c, 0.6, 0.9, lambda s: s.curve(*upper, *line[3:0:-1]).fill(darker(lips, 0.22)))
    if open_:
        c.curve(*line, *below).fill("#4a1c1e")
        clipped(c, lambda: soft(c, 0.5, 1, lambda s: s.curve((-wide * 0.82, y - 4), (wide * 0.82, y - 4), (wide * 0.6, y + 1.6), (0, y + 3.0), (-wide * 0.6, y + 1.6)).fill(linear(0, y - 1, 0, y + 3, "#b9aaa2", "#efeae2"))))
    soft(c, 0.6, 0.35 if p.woman else 0.15, lambda s: s.oval(-1.8, y + open_ + 2.5 * full, 3.4, 0.8).fill("#ffffff"))
    c.curve(*line, closed=False).line(mix("#2a0f12", skin, 0.15), 1.0, 0.75)
    soft(c, 1.0, 0.35, lambda s: [s.circle(corner[0] * 1.05, corner[1], 1.5).fill(darker(skin, 0.7)) for corner in (left, right)])


def painted_face(c, p, t):
    skin = SKINS[p.skin]
    blush, shade = mix(skin, "#c83f3a", 0.42), mix(darker(skin, 0.45), "#5b2036", 0.2)
    c.box(-70, -90, 140, 170).fill(skin)
    soft(c, 6, 0.45, lambda s: [s.oval(side * 21, 12, 9, 7).fill(blush) for side in (-1, 1)])
    soft(c, 3, 0.35, lambda s: s.oval(0, 12, 6, 5).fill(blush))
    if not p.woman:     # where a beard would grow
        soft(c, 6, 0.16, lambda s: s.curve((-40, 8), (-22, 22), (0, 21), (22, 22), (40, 8), (36, 62), (-36, 62)).fill(mix(shade, HAIRS[p.colour], 0.4)))
    if p.colour == "red":
        spots = random.Random(p.hair)
        for _ in range(70):
            c.circle(spots.gauss(0, 15), spots.gauss(8, 5), spots.uniform(0.3, 0.7)).fill(mix(skin, "#8a3f1c", 0.7), 0.45)
    if {"stubble", "beard", "moustache"} & set(p.marks):
        soft(c, 5, 0.34, lambda s: s.curve((-45, 0), (-24, 14), (-15, 19), (0, 18), (15, 19), (24, 14), (45, 0), (45, 60), (0, 66), (-45, 60)).fill(darker(mix(HAIRS[p.colour], skin, 0.6), 0.45)))
        soft(c, 1.5, 0.8, lambda s: s.oval(0, 30, 10, 3).fill(skin))
    if p.age > 1:
        for y in (-24, -30):
            soft(c, 1.0, 0.4, lambda s: s.curve((-15, y + 1), (-5, y - 0.6), (4, y + 0.4), (15, y), closed=False).line(shade, 1.3))
    if p.age:
        for side in (-1, 1):
            soft(c, 0.6, 0.30 * p.age, lambda s: s.curve((side * 9, 12), (side * 14, 18), (side * 16, 27), closed=False).line(shade, 1.5))
            soft(c, 0.5, 0.16 * p.age, lambda s: s.curve((side * 8, 5.2), (side * 14, 7.4), (side * 21, 4.6), closed=False).line(shade, 1.2))
    soft(c, 0.7, 0.6, lambda s: [s.oval(side * 3.2, t.tip + 4.4, 1.6, 0.8).fill(darker(shade, 0.4)) for side in (-1, 1)])
    soft(c, 2.2, 0.42, lambda s: [s.oval(side * (t.eye + 1), -5.8, 10, 4.6).fill(mix(darker(skin, 0.5), "#5a2030", 0.35)) for side in (-1, 1)])
    for side in (-1, 1):
        eye(c, p, t, side)
        eyebrow(c, p, t, side)
    mouth(c, p, t)
    if "scar" in p.marks:
        c.curve((17, -23), (20, -8), (17, 4), (20, 17), closed=False).line(shade, 1.9, 0.5).line(lighter(mix(skin, "#c8584e", 0.3), 0.25), 1.0)
    if "paint" in p.marks:
        for side in (-1, 1):
            c.curve((side * 8, 9), (side * 27, 5), (side * 30, 10), (side * 9, 13)).fill(p.trim, 0.92)
            c.curve((side * 11, 15.5), (side * 25, 13), (side * 26, 16), (side * 12, 18)).fill(p.trim, 0.7)


# --- Hair: "low" is its lower edge by the angle from the face, in degrees; "lift" how high it lies over the head and "fall" its half width where it hangs, by height. ---
# "part" and "tuft" are the angles where it parts and rises; "locks" is their number, "round" how thick they are, "wave" how far they swing, "jag" how much their lengths differ.
# With a "jag" of more than 1 locks end in points; otherwise they lie flat at the edge, combed back from there.

SHORT = ((0, -40), (40, -39), (58, -30), (70, -14), (80, 4), (92, -4), (112, 4), (140, 20), (180, 23))
WIDEST, DOME = -14, 48      # where the head is widest, and how high it rises from there
HAIR = {
    "buzz": dict(low=SHORT, lift=((-62, 1.6), (-20, 1.4), (25, 0.6)), locks=60, round=0.1, jag=0.6),
    "crop": dict(low=((0, -44), (30, -43), (52, -33), (66, -18), (80, 4), (92, -4), (112, 4), (140, 20), (180, 23)), lift=((-62, 6), (-45, 5), (-30, 2.4), (0, 1.4), (25, 0.8)), locks=50, round=0.6, jag=1.4, tuft=-14),
    "side": dict(low=((-180, 23), (-92, -4), (-80, 4), (-66, -16), (-50, -34), (-25, -43), (0, -38), (30, -29), (52, -24), (66, -16), (80, 4), (92, -4), (180, 23)), lift=((-62, 10), (-45, 9), (-28, 5), (0, 2.6), (25, 1)), part=-32, locks=46, round=1, jag=2, tuft=26),
    "back": dict(low=((0, -42), (30, -44), (46, -40), (62, -28), (72, -12), (80, 3), (92, -4), (112, 4), (140, 22), (180, 27)), lift=((-62, 8), (-45, 7), (-25, 4), (0, 3), (25, 1.5)), locks=40, round=1, jag=0.8, tuft=0),
    "messy": dict(low=((0, -33), (30, -32), (55, -26), (70, -14), (80, 3), (92, -4), (112, 4), (140, 20), (180, 23)), lift=((-62, 12), (-45, 10), (-28, 5), (0, 2.4), (25, 1)), locks=32, round=2, jag=6),
    "pixie": dict(low=((-180, 24), (-120, 12), (-92, 6), (-78, 12), (-62, -12), (-30, -36), (0, -32), (28, -20), (52, -12), (70, -2), (82, 14), (120, 12), (180, 24)), lift=((-62, 9), (-40, 8), (-20, 6), (5, 4), (25, 1.5)), part=-32, locks=40, round=1.2, jag=5),
    "long": dict(low=((0, -42), (30, -37), (46, -24), (55, 0), (59, 30), (64, 90), (70, 112), (76, 114)), lift=((-62, 7), (-40, 7), (-10, 6), (20, 5)), fall=((0, 37), (30, 39), (95, 43)), part=-8, locks=46, round=1.2, jag=2),
    "wavy": dict(low=((-86, 106), (-74, 84), (-66, 26), (-58, 0), (-45, -28), (-20, -42), (0, -36), (30, -28), (50, -14), (60, 8), (66, 30), (74, 84), (86, 106)), lift=((-62, 9), (-40, 10), (20, 8)), fall=((0, 40), (25, 44), (55, 49), (95, 44)), part=-22, locks=42, round=1.5, jag=3.5, wave=0.1),
    "bob": dict(low=((0, -19), (40, -18), (54, -14), (60, 6), (64, 32), (70, 42), (110, 40), (180, 30)), lift=((-62, 7), (-40, 8), (-10, 10), (20, 7)), fall=((0, 41), (25, 42), (45, 38)), locks=50, round=1.2, jag=1.5),
    "bun": dict(low=((0, -41), (40, -39), (58, -28), (70, -12), (80, 2), (92, -4), (112, 6), (180, 16)), lift=((-62, 4), (0, 3), (25, 1)), locks=44, round=0.7, jag=0.5),
    "tail": dict(low=((0, -40), (40, -38), (56, -28), (68, -10), (76, 12), (84, 2), (112, 6), (180, 16)), lift=((-62, 5), (0, 3), (25, 1)), locks=44, round=0.8, jag=0.8),
    "curls": dict(low=((0, -35), (40, -32), (56, -22), (68, -8), (78, 12), (95, 24), (180, 32)), lift=((-62, 15), (-54, 19), (-40, 21), (-15, 19), (10, 15), (30, 11)), fall=((0, 46), (32, 42)), jag=3),
    "braids": dict(low=SHORT, lift=((-62, 2), (0, 1.4), (25, 0.5)), jag=0.3),
    "crest": dict(low=SHORT, lift=((-62, 0.9), (25, 0.6)), locks=50, round=0.1, jag=0.4),
    "bald": None,
}


def waves(angle, y, seed, counts):
    """Ridges down the head, from -1 to 1: the same all the way round."""
    pick = random.Random(seed)
    return sum(numpy.sin(count * angle + pick.uniform(0, 6.3) + 1.2 * numpy.sin(y * pick.uniform(0.01, 0.035) + pick.uniform(0, 6.3))) for count in counts) / len(counts)


def hairline(style, angle):
    return through(*((math.radians(a), y) for a, y in style["low"]))(angle if style["low"][0][0] else numpy.abs(angle))


def scalp(p, style, y):
    """Half width, front and back of what hair lies on, and how high it rises from there."""
    lift = through(*style["lift"])(y)
    wide, front, back = rows(p, numpy.minimum(y, 0 if "fall" in style else 34))
    if "fall" in style:     # it hangs on where the head narrows
        hang, low = step(-12, 10, y), step(30, 90, y)
        wide, front, back = wide + (through(*style["fall"])(y) - wide - lift) * hang, front - hang * 6 - low * 10, back + low * 6
    return wide, front, back, lift


def combed(p, style, angle, edge, v):
    """Hairs from their roots to an angle and a height. Seen from above, the head is a disc: ahead of the crown they leave the parting at a right angle, all others run straight down from the crown."""
    part = math.radians(style.get("part", 0))
    radius = lambda y: numpy.sqrt(numpy.clip(1 - (numpy.minimum(y - WIDEST, 0) / DOME) ** 2, 1e-4, 1))
    aside = (angle - part + math.pi) % (2 * math.pi) - math.pi
    ahead = numpy.clip(radius(edge) * numpy.cos(aside), 0, 1) * ("part" in style)
    root = WIDEST - DOME * numpy.sqrt(1 - (0.92 * ahead) ** 2)
    y = root + (edge - root) * v * v * (2 - v)
    out = radius(y)
    flow = numpy.clip(ahead * (0.92 + 0.08 * v) / out, 0, 1)
    parted = numpy.where(ahead > 0, out * numpy.sqrt(1 - flow * flow), 1) + step(0.8, 0.2, out)      # how far from the parting, which ends before the crown
    row = ((y + 62) * 200).astype(numpy.int32)      # a table by height is quicker than to ask for every point
    wide, front, back, lift = (table.take(row, mode="clip") for table in scalp(p, style, numpy.arange(-62, edge.max(), 1 / 200, dtype=numpy.float32)))
    return SimpleNamespace(y=y, angle=numpy.where(ahead > 0, part + numpy.sign(aside) * numpy.arccos(flow), angle), end=angle, edge=edge, parted=parted, wide=wide, front=front, back=back, lift=lift, out=out, up=numpy.sqrt(1 - out * out))


def locks(p, style, pick, u, v):
    """Each lock runs over its neighbours and to a point; a column of points belongs to one."""
    count, pointed = style["locks"], style["jag"] > 1
    number = numpy.minimum(numpy.floor(u * count), count - 1)
    own = lambda low, high: pick.uniform(low, high, count).astype(numpy.float32)[number.astype(int)]        # for each lock another
    strand = numpy.random.default_rng(1).normal(0, 1, u.shape).astype(numpy.float32).repeat(2, axis=1)[:, :u.shape[1]]
    beside, half = 2 * (u * count - number) - 1, math.pi / count        # from -1 to 1 across a lock, and half its share of the head
    middle = (2 * number + 1 + own(-0.3, 0.3)) * half - math.pi
    edge = hairline(style, middle + 0.75 * half * beside) + style["jag"] * own(-1, 1)
    hairs = combed(p, style, middle + 2 * half * beside, edge, v)
    rise = step(0, 0.4, hairs.parted)       # locks begin flat at the parting
    tip = step(-22, 0, hairs.y - edge) ** 2 * step(0, 22, edge - hairs.y[0]) * rise * pointed
    hairs.angle = hairs.angle - 1.6 * half * beside * tip + style.get("wave", 0) * numpy.sin(hairs.y / 7.5) * step(-30, 10, hairs.y)
    hairs.lift = (hairs.lift * (0.8 + 0.2 * rise) + (1 - beside ** 2 + own(0, 0.7)) * style["round"] * rise) * (1 - 0.6 * tip if pointed else step(0, -12, hairs.y - edge) ** 0.6)
    if "tuft" in style:
        hairs.lift *= 1 + 0.5 * numpy.exp(-((middle - math.radians(style["tuft"])) / 0.8) ** 2) * step(0.1, 0.7, v) * rise
    hairs.tone, hairs.shine = 0.95 + own(-0.16, 0.16) + 0.07 * strand - 0.25 * beside ** 4, numpy.clip(0.8 + 0.25 * strand, 0, 1.4) if style["round"] > 0.5 else 0.25
    hairs.keep = (numpy.abs(beside) < 1 - 2 * count / u.shape[1]) & (hairs.y < edge - strand)        # without the columns that border on another lock
    return hairs


def curled(hairs):
    """Curls in rings round the head, each a coil."""
    size, y = 6.2, hairs.y
    down = (numpy.maximum(y, WIDEST) - DOME * numpy.arcsin(hairs.up)) / size + 0.35 * numpy.sin(hairs.angle * 7 + y / 9)
    ring = numpy.floor(down)
    count = numpy.maximum(3, numpy.floor(2 * math.pi * 52 / size * numpy.cos(numpy.minimum(ring * size - WIDEST, 0) / DOME)))
    along = (hairs.angle / 2 / math.pi + 0.5) * count + ring * 0.38 + 0.25 * numpy.sin(y / 5)
    x, z = 2 * (along % 1) - 1, 2 * (down % 1) - 1
    off = numpy.minimum(numpy.hypot(x, z), 1.15)        # from the curl's middle
    turn = numpy.arctan2(z, x) + 5.5 * off + numpy.floor(along) * 2.3 + ring * 1.7
    hairs.lift = (hairs.lift + 3 * (1 - off ** 2) + 0.6 * numpy.cos(turn) * step(0, 0.3, off)) * (1 - 0.6 * step(-8, 0, y - hairs.edge) ** 2)
    hairs.tone, hairs.shine, hairs.keep = 1.02 + 0.08 * numpy.cos(turn) + 0.08 * numpy.cos(4 * turn) - 0.2 * off ** 4, 0.2, y < hairs.edge + 4 * (1 - off ** 2)


def plaited(hairs):
    """Plaits close to the head, from the forehead straight back, and skin between them."""
    x, y, z = numpy.moveaxis(around(hairs.angle, hairs.y, hairs.wide, hairs.front, hairs.back), 2, 0)
    beside = 2 * (numpy.arctan2(x, -8 - y) * 4.4 % 1) - 1        # across a plait: they fan out round an axis from the nose back
    over = numpy.sin((z + 0.6 * y) * 0.95 + 2.2 * numpy.abs(beside))
    hairs.lift = hairs.lift + (3.4 + 0.7 * over) * numpy.sqrt(numpy.clip(1 - (beside / 0.8) ** 2, 0, 1)) * step(0, -4, y - hairs.edge)
    hairs.tone, hairs.shine, hairs.keep = 0.9 + 0.2 * over, 0.3, (y < hairs.edge) & (numpy.abs(beside) < 0.8)


def hair(figure, p, pose):
    """A surface over the whole head, made of locks, curls or plaits, and what stands out from it."""
    style, long, colour, pick = HAIR[p.hair], "fall" in HAIR[p.hair], rgb(HAIRS[p.colour]), numpy.random.default_rng(list((p.colour + p.hair).encode()))
    u, v = figure.grid(360 if long else 215, 58 + 1.1 * max(y for _, y in style["low"]))
    u = u if long else 0.12 + 0.76 * u      # nobody sees the back of the head
    if "locks" in style:
        hairs = locks(p, style, pick, u, v)
    else:
        angle = (u - 0.5) * 2 * math.pi
        hairs = combed(p, style, angle, hairline(style, angle), v)
        (curled if p.hair == "curls" else plaited)(hairs)
    if "part" in style or p.hair == "curls":        # on the side turned away it lies on the temple, or one would look under it
        hairs.lift *= 1 - 0.95 * step(-20, 16, hairs.y - hairline(style, 0.78 * hairs.end)) * step(10, -10, hairs.y) * step(0.5, 1, hairs.end * numpy.sign(pose["yaw"]))
    surface = around(hairs.angle, hairs.y - hairs.lift * hairs.up, hairs.wide + hairs.lift * hairs.out, hairs.front + hairs.lift, hairs.back - hairs.lift)
    figure.add(surface, colour * (hairs.tone * (0.8 + 0.2 * step(0, 0.4, v)))[:, :, None], keep=hairs.keep, gloss=0.05, strands=hairs.shine, skin=0.6 * (p.hair == "curls"), both=long, inside=points(0, numpy.minimum(hairs.y, 60), -5) if long else (0, 0, 0), turn=pose)
    standing_out(figure, p, colour, pick, pose)


def standing_out(figure, p, colour, pick, pose):
    """What stands up from the head or hangs down."""
    def lock(line, radius, tone=0.95):
        figure.tube(line, radius, colour * numpy.float32(tone), strands=0.8, gloss=0.1, turn=pose)
    if p.hair == "messy":
        for n in range(10):
            a, low = math.radians(-95 + n * 20 + pick.uniform(-9, 9)), pick.uniform(-36, -22)
            lock([(math.sin(a + turn) * out * 0.93, y, math.cos(a + turn) * out * 1.12 - 4) for turn, out, y in ((-0.6, 10, -72), (-0.3, 27, -68), (0, 40, -52), (0.3, 42, low))], [3, 6, 6, 0.4])
    if p.hair == "bun":
        figure.ball((0, -63, -26), (19, 17, 18), colour * 0.95, strands=0.7, turn=pose)
    if p.hair == "tail":
        figure.ball((0, -52, -44), (9, 9, 9), p.trim, gloss=0.6, turn=pose)
        side = 1 if pose["yaw"] < 0 else -1     # where one sees it
        for _ in range(12):
            x, y, z = pick.uniform(-1, 1, 3) * (7, 4, 7)
            lock([(0, -54, -46), (side * (22 + x), -58 + y, -58), (side * (44 + x), -22 + y, -56 + z), (side * (46 + x), 32 + y, -46 + z), (side * (38 + 1.6 * x), 66 + 4 * y, -40 + z)], [3, 5, 6, 4.5, 0.4], pick.uniform(0.78, 1.1))
    if p.hair == "braids":
        down = numpy.linspace(0, 1, 40)
        for side, n in ((-1, 0), (-1, 1), (-1, 2), (1, 0), (1, 1), (1, 2)):
            x, y, z = side * (31 + 5 * n + 20 * down - 15 * down ** 2), 4 + 4 * n + (84 - 4 * n) * down, -14 - 10 * n + 18 * down
            for turn in (28 * down + n + strand * math.pi * 2 / 3 for strand in range(3)):      # from side to side, over one strand and under the other
                lock(numpy.stack([x + 2.1 * numpy.sin(turn), y, z + 1.6 * numpy.sin(2 * turn)], axis=1), 2.7)
            figure.ball((x[-1], y[-1], z[-1]), (4.6, 3.4, 4.6), p.trim, gloss=0.8, turn=pose)
    if p.hair == "crest":
        for n in range(15):     # over the skull, from the forehead back
            a, long = math.radians(-38 + n * 11), 27 - abs(n - 5) * 1.3
            lock([(3 * share * math.sin(n * n), -6 - 50 * math.cos(a) - long * share * math.cos(a - 0.25), -2 - 44 * math.sin(a) - long * share * math.sin(a + 0.15)) for share in (0, 0.5, 1)], [3, 6, 0.6])


def beard(figure, p, t, pose):
    """On cheeks and chin; a moustache only over the lips."""
    colour, skin = rgb(lighter(HAIRS[p.colour], 0.03)), rgb(SKINS[p.skin])
    u, v = figure.grid(150, 64)
    angle, y = (u - 0.5) * math.radians(200), 2 + 55 * v
    base = around(angle, y, *rows(p, numpy.minimum(y, 48.5)))
    x, full = base[:, :, 0], "beard" in p.marks
    base[:, :, 2] += features(x, y, p, t) * (numpy.cos(angle) > 0.1)
    hairs = waves(angle + 0.05 * numpy.sin(y / 3.1), y * 2, "beard", (53, 83, 131, 197))
    cover = numpy.clip(1.6 - numpy.abs((numpy.abs(x) - 0.5) / 15.5) - ((y - 24.4 - numpy.abs(x) * 0.16 - (x / 15) ** 2 * 2) / 3.4) ** 2, 0, 1) * (numpy.abs(x) < 17)
    if full:
        line = through((0, 35.5), (7, 35), (12, 30), (16, 21), (24, 14), (30, 6), (40, -2))(numpy.abs(x)) + 1.2 * hairs
        cover = numpy.maximum(cover, step(0, 4, y - line) * step(0, 6, 57 - (x / 26) ** 2 * 12 - y))
    thick = cover ** 0.6 * ((2.6 + 5 * step(34, 50, y)) if full else 2.4)
    away = points(x * 0.016, 0.35 * step(30, 50, y), 0.9 - 0.25 * numpy.abs(x) / 30)
    figure.add(base + away * (thick + hairs * 0.6 * cover)[:, :, None], skin + (colour * (0.85 + 0.28 * hairs)[:, :, None] - skin) * step(-0.2, 0.5, cover + 0.2 * hairs)[:, :, None], keep=cover > 0.16 + 0.12 * hairs, gloss=0.04, strands=0.45, inside=(0, 20, 0), turn=pose)


# --- What they wear on their heads ---

def plate(figure, p, draw, top, bottom, pose, off=3.0, gloss=0.5, glow=0.0, flat=False):
    """Something bent round the face, drawn unrolled: draw(canvas), x along the head. What isn't covered stays open."""
    texture = Texture(-72, top, 72, bottom, figure.fine * 1.2)
    draw(texture.canvas)
    x, y, colour, cover = texture.unrolled()
    wide, front, back = rows(p, numpy.full_like(y, -6) if flat else y)
    figure.add(around(x / 37, y, wide + off / 2, front + off, back - off), colour, keep=cover > 0.5, gloss=gloss, glow=glow, inside=(0, 0, 0), turn=pose)


def worn(figure, p, t, pose):
    steel, dark, w = "#7688a0", "#2b3542", 33 + p.jaw * 0.4       # half the head's width
    if "glasses" in p.marks:
        for side in (-1, 1):
            rim = [(side * 14.8 + 10.2 * math.cos(a), -1.5 + 8.2 * math.sin(a)) for a in numpy.linspace(0, 2 * math.pi, 15)]
            figure.tube([(x, y, 43.5 - 0.012 * x ** 2) for x, y in rim], 1.15, "#20262f" if p.trim != CYAN else "#3d5266", gloss=0.9, turn=pose)
            figure.tube([(side * 25, -4, 37), (side * 33, -5, 20), (side * 35, -4, -6)], 1.1, "#20262f", gloss=0.9, turn=pose)
        figure.tube([(-5, -3.5, 43.5), (0, -5, 44.5), (5, -3.5, 43.5)], 1.0, "#20262f", gloss=0.9, turn=pose)
    if "patch" in p.marks:
        def patch(c):
            c.shape((-72, -40), (72, 6), closed=False).line("#12151b", 2.6)
            c.curve((5, -9), (15, -12), (27, -8), (25, 5), (15, 9), (6, 4)).fill("#191d25").line("#39424f", 1.2)
        plate(figure, p, patch, -44, 14, pose, off=3.4, gloss=0.3)
    if "visor" in p.marks:
        def visor(c):
            c.curve((-66, -9), (-36, -13), (0, -14), (36, -13), (66, -9), (66, -1), (36, 4), (10, 7), (0, 4), (-10, 7), (-36, 4), (-66, -1)).fill(linear(0, -14, 0, 8, lighter(p.trim, 0.45), p.trim, darker(p.trim, 0.45))).line("#1b222c", 2)
            c.shape((-30, -9), (-8, -10), (-14, 3), (-34, 1)).fill("#ffffff", 0.45)
        plate(figure, p, visor, -16, 10, pose, off=6.5, gloss=1.0, glow=0.55, flat=True)
        for side in (-1, 1):
            figure.ball((side * (w + 4), -4, -2), (4, 9, 9), dark, gloss=0.7, turn=pose)
    if "implant" in p.marks:
        def implant(c):
            c.shape((20, 6), (34, -14), (62, -16), (62, 14), (38, 20), (24, 18)).fill(linear(20, 0, 62, 0, steel, "#4c5a6c")).line("#1a212b", 1.5)
            c.shape((28, 12), (38, -4), (58, -4), closed=False).line("#1a212b", 1.2)
        plate(figure, p, implant, -18, 24, pose, off=3.4, gloss=0.9)
        figure.ball((w - 1.5, 6, 17), (2.6, 3.4, 3.4), lighter(p.trim, 0.3), glow=1.0, turn=pose)
    if "mask" in p.marks:
        def mask(c):
            c.curve((-66, -2), (-40, 4), (-12, 10), (0, 5), (12, 10), (40, 4), (66, -2), (60, 26), (30, 45), (0, 48), (-30, 45), (-60, 26)).fill(linear(0, 0, 0, 52, "#7b8ba0", "#3a4554")).line("#141a22", 1.6)
            for x in (-9, -3, 3, 9):
                c.rounded(x - 1.5, 24, 3, 15, 1.5).fill("#0b0f14")
            for side in (-1, 1):
                c.circle(side * 24, 26, 6).fill("#2a333f").line("#10151c", 1)
                c.circle(side * 24, 26, 3).fill(p.trim)
        plate(figure, p, mask, -4, 54, pose, off=6.0, gloss=0.7)
    if "headset" in p.marks:
        lift = 5 if p.hair == "bald" else 11
        figure.tube([(math.sin(a) * (w + 8), -8 - math.cos(a) * (54 + lift), -8) for a in numpy.linspace(-1.62, 1.62, 13)], 2.5, dark, gloss=0.8, turn=pose)
        for side in (-1, 1):
            figure.ball((side * (w + 6), -2, -6), (6.5, 12, 10), steel, gloss=0.7, turn=pose)
            figure.ball((side * (w + 10), -2, -5), (3.5, 6, 5.5), p.trim, glow=0.6, gloss=0.5, turn=pose)
        side = 1 if t.yaw < 0 else -1
        figure.tube([(side * (w + 7), 4, 0), (side * (w + 2), 24, 22), (side * 23, 36, 36)], 1.3, dark, gloss=0.8, turn=pose)
        figure.ball((side * 21, 36.5, 38), (4, 3, 3), "#3e4c5e", gloss=0.4, turn=pose)
    if "earring" in p.marks:
        for side in (-1, 1):
            figure.ball((side * (w + 2), 15.5, -5), (2.4, 4.0, 2.4), p.trim, gloss=1.0, turn=pose)
    if "cap" in p.marks:
        cap(figure, p, pose)
    if "hood" in p.marks:
        hood(figure, p, pose)


def cap(figure, p, pose):
    """Crown and band in one, the peak, the badge."""
    u, v = figure.grid(270, 85)
    angle, band = (u - 0.5) * 2 * math.pi, v > 0.67
    wide = numpy.sqrt(numpy.clip(through((0, 0), (0.3, 36 ** 2), (0.5, 45 ** 2), (0.62, 40 ** 2), (0.68, 37 ** 2), (1, 36.5 ** 2))(v), 0, None))
    y = through((0, -71), (0.3, -69), (0.5, -61), (0.62, -50), (0.68, -46), (1, -32))(v) - numpy.cos(angle) * (8 - 8 * step(0.35, 0.66, v) + 4 * step(0.6, 1, v))      # higher in front
    colour = numpy.where(band[:, :, None], rgb(p.trim), rgb(lighter(CLOTHES[p.cloth], 0.06)))
    figure.add(points(wide * numpy.sin(angle) * 0.98, y, wide * 1.14 * numpy.cos(angle) - 4), colour, gloss=numpy.where(band, 0.7, 0.15), inside=(0, -45, 0), turn=pose)
    u, v = figure.grid(90, 24)
    angle = (u - 0.5) * 2.3
    out = 37 + 17 * v * numpy.cos(angle * 1.36) ** 0.5
    figure.add(points(out * numpy.sin(angle), -33 + 8 * v - 3 * numpy.cos(angle), out * 1.12 * numpy.cos(angle) - 3), "#171b22", gloss=1.0, both=True, inside=(0, 0, 0), turn=pose)
    figure.ball((0, -59, 47.5), (5, 6, 3.5), lighter(p.trim, 0.25), gloss=1.0, turn=pose)


def hood(figure, p, pose):
    u, v = figure.grid(330, 200)
    angle, y = (u - 0.5) * 2 * math.pi, -80 + 165 * (1 - numpy.cos(v * math.pi / 2))
    wide = numpy.sqrt(numpy.clip(through((-80, 0), (-72, 26 ** 2), (-50, 43 ** 2), (-10, 50 ** 2), (40, 53 ** 2), (90, 66 ** 2))(y), 0, None))
    folds = waves(angle, y, "hood", (9, 15, 22))
    surface = around(angle, y, wide + 1.6 * folds, (wide * 1.02 + 4) * (1 - 1.1 * step(36, 84, y)), -wide * 1.1)       # below it goes under the collar
    opening = numpy.sqrt(numpy.clip(1 - ((y - 10) / 68) ** 2, 0, None))
    figure.add(surface, rgb(lighter(CLOTHES[p.cloth], 0.05)) * (0.95 + 0.12 * folds)[:, :, None], keep=numpy.abs(angle) > opening, gloss=0.05, both=True, inside=points(0, numpy.minimum(y, 60), 0), turn=pose)


def head(figure, p, t, pose):
    texture = Texture(-48, -78, 48, 66, figure.fine * 1.5)
    painted_face(texture.canvas, p, t)
    u, v = figure.grid(170, 116 * 1.5)
    top, chin = -61.9, 49.3 if p.woman else 52.7
    angle, y = (u - 0.5) * 1.5 * math.pi, (top + chin) / 2 - (chin - top) / 2 * numpy.cos(v * math.pi)
    surface = around(angle, y, *rows(p, y))
    x = surface[:, :, 0]
    ahead = step(0.05, 0.4, numpy.cos(angle))
    surface[:, :, 2] += features(x, y, p, t) * ahead
    skin = rgb(SKINS[p.skin])
    colour = skin + (texture.at(x, y) - skin) * ahead[:, :, None]
    if HAIR[p.hair]:        # it grows out of the skin, not from a line
        roots = step(5, -2, y - hairline(HAIR[p.hair], angle) + HAIR[p.hair]["jag"] * 1.2) * (0.25 if p.hair == "braids" else 0.75) * (1 - step(-14, -4, y) * ("fall" in HAIR[p.hair])) * (y < 24)
        colour = colour + (rgb(darker(HAIRS[p.colour], 0.25)) - colour) * roots[:, :, None]
    figure.add(surface, colour, gloss=0.16, skin=1.0, inside=(0, 0, 0), turn=pose)
    for side in (-1, 1):
        ear(figure, p, t, side, pose)


def ear(figure, p, t, side, pose):
    """A shell with a rolled rim, standing off to the back."""
    u, v = figure.grid(50, 24, 1.5)
    angle, large, x = u * 2 * math.pi, 0.92 + 0.16 * t.ears, 33 + p.jaw * 0.5 - 1.2 * p.woman
    rim = through((0, -1.8), (0.4, -1.5), (0.82, 1.0), (1, 0.2))(v) + 0.4 * numpy.cos(angle)
    back, down = -v * (6.2 - 1.6 * numpy.sin(angle)) * large * numpy.cos(angle), v * large * (10.5 * numpy.sin(angle) - 1.4 * numpy.cos(angle))
    warm = rgb(mix(SKINS[p.skin], "#b8423c", 0.20)) * (0.82 + 0.07 * rim)[:, :, None]
    figure.add(points(side * (x + 2.2 + rim - 0.30 * (back - 3) * (1 + 0.5 * t.ears)), 1.5 + down, back - 6), warm, gloss=0.1, skin=1.0, both=True, inside=(0, 0, -6), turn=pose)


def trunk(figure, p, t, pose, reach, low):
    """Neck, shoulders and clothes, as far to the sides and down as one sees them. These are drawn from the front."""
    _, wide, down = SHOULDERS[p.woman]
    neck = (16 if p.woman else 20.5 + p.jaw * 0.4) + 2 * t.build
    figure.tube([(0, 18, -14), (0, 45, -13), (0, 78, -16)], [neck, neck, neck + 5], mix(SKINS[p.skin], "#6b3226", 0.16), skin=1.0, gloss=0.1, turn=dict(yaw=t.yaw, pivot=pose["pivot"]))
    texture = Texture(-reach, 26, reach, low, figure.fine * 1.1)
    body(texture.canvas, p)
    x, y, colour, cover = texture.unrolled()
    side = numpy.abs(x)
    z = 9 + 13 * step(44, 110, y) - 34 * (side / (wide + 6)) ** 2.4 - 12 * (1 - step(50, 78, y)) * step(14, 40, side)
    if p.woman:
        z += hill(side, y, (24, 128), (20, 22), 9)
    if p.wears != "armour":     # cloth hangs in folds from the neck, and creases where the arm begins
        z += 1.1 * numpy.sin(side * 0.30 - y * 0.13 + 1.5 * numpy.sin(y * 0.06)) * step(20, 45, side) * step(62, 95, y)
        z -= 7 * numpy.exp(-((side - wide * 0.70 - 4.2 - (y - 110) * 0.05) / 4.5) ** 2) * step(84, 125, y)
    z += numpy.clip(colour.mean(axis=2), 0, 0.8) * 1.2      # what is bright stands out, lines are grooves
    throat = {"officer": 25 - 1.5 * side, "coat": 12 - 0.8 * side, "cloak": 27 - 1.3 * side}.get(p.wears, 18 - 24 * (x / (neck + 9)) ** 2)
    figure.add(points(x * (1 + 0.08 * t.build), y - 4 * p.woman, z), colour, keep=(cover > 0.5) & (y > down + throat), gloss=0.35 if p.wears == "armour" else 0.08, inside=(0, 110, -80), turn=dict(yaw=-t.yaw * 0.25, pivot=pose["pivot"]))


# --- Clothes ---

SHOULDERS = {False: (21, 90, 52), True: (15, 74, 54)}     # half the width of the neck and of the shoulders, and where the neck meets them


def body(c, p):
    """Shoulders and clothes, down to y = 175 below the middle of the head."""
    cloth, (neck, wide, down) = CLOTHES[p.cloth], SHOULDERS[p.woman]
    shoulders = [(-neck - 2, down), (-neck - 20, down + 10), (-wide * 0.86, down + 27), (-wide, down + 56), (-wide - 5, 190), (wide + 5, 190), (wide, down + 56), (wide * 0.86, down + 27), (neck + 20, down + 10), (neck + 2, down)]

    torso = lambda: c.curve(*shoulders)
    torso().fill(linear(-wide, 0, wide, 0, lighter(cloth, 0.12), lighter(cloth, 0.04), darker(cloth, 0.2)))

    def inside():
        soft(c, 10, 0.7, lambda s: s.oval(8, down + 8, 44, 16).fill(darker(cloth, 0.75)))
        soft(c, 9, 0.5, lambda s: s.oval(-wide * 0.62, down + 32, 26, 9).fill(lighter(cloth, 0.55)))
        for side in (-1, 1):    # the sleeves' seams
            line = [(side * (wide * 0.7 + more), y) for more, y in ((1, down + 14), (7, down + 34), (4, down + 58), (7, 190))]
            c.curve(*line, closed=False).line(lighter(cloth, 0.35), 2.6, 0.35).line(darker(cloth, 0.6), 1.1, 0.8)
        DRESS[p.wears](c, p, cloth, wide, neck, down)
    clipped(c, inside)
    torso().line(darker(cloth, 0.7), 1)


def collar(c, cloth, trim, neck, down):
    soft(c, 3.5, 0.65, lambda s: s.shape((-neck - 15, down + 2), (-neck - 5, down + 31), (0, down + 37), (neck + 5, down + 31), (neck + 15, down + 2)).fill(darker(cloth, 0.8)))
    for side in (-1, 1):
        tone = lighter(cloth, 0.16) if side < 0 else darker(cloth, 0.25)
        c.shape((side * (neck + 6), down - 16), (side * (neck + 13), down + 6), (side * (neck + 4), down + 26), (side * 2, down + 30), (side * 10, down + 14)).fill(tone).line(trim, 1.5)


def officer(c, p, cloth, wide, neck, down):
    c.shape((-26, down + 28), (0, down + 34), (26, down + 28), (22, 200), (-22, 200)).fill(linear(-24, 0, 24, 0, lighter(cloth, 0.12), darker(cloth, 0.3)))
    for side in (-1, 1):
        c.shape((side * 26, down + 28), (side * 22, 200), closed=False).line(p.trim, 1.8)
        c.shape((side * (neck + 24), down + 12), (side * wide * 0.98, down + 34), (side * wide * 1.02, down + 50), (side * (neck + 26), down + 24)).fill(linear(0, down + 12, 0, down + 48, lighter(p.trim, 0.3), darker(p.trim, 0.3))).line(darker(p.trim, 0.5), 0.8)
        for index in range(4):
            c.circle(side * 15, down + 46 + index * 19, 2.7).fill(lighter(p.trim, 0.35)).line(darker(p.trim, 0.45), 0.7)
    for index in range(3):
        c.box(34 + index * 9, down + 62, 7.5, 5).fill((CYAN, RED, p.trim)[index]).line("#0b111a", 0.5)
    collar(c, cloth, p.trim, neck, down)


def armour(c, p, cloth, wide, neck, down):
    c.shape((-44, down + 26), (0, down + 36), (44, down + 26), (50, down + 76), (26, 200), (-26, 200), (-50, down + 76)).fill(linear(-46, 0, 50, 0, lighter(cloth, 0.38), cloth, darker(cloth, 0.45))).line(darker(cloth, 0.65), 1.2)
    c.shape((0, down + 36), (0, 200), closed=False).line(darker(cloth, 0.6), 1.4)
    for side in (-1, 1):
        c.curve((side * (neck + 18), down + 8), (side * wide * 0.8, down + 14), (side * (wide + 6), down + 46), (side * wide * 0.84, down + 72), (side * 50, down + 46)).fill(linear(0, down + 8, 0, down + 74, lighter(cloth, 0.5 if side < 0 else 0.22), cloth, darker(cloth, 0.5))).line(darker(cloth, 0.7), 1.2)
        c.curve((side * (neck + 24), down + 18), (side * wide * 0.78, down + 24), (side * (wide - 1), down + 48), closed=False).line(p.trim, 2)
    soft(c, 4, 0.9, lambda s: s.regular(0, down + 60, 9, 6).fill(p.trim))
    c.regular(0, down + 60, 6, 6).fill(lighter(p.trim, 0.6))
    c.curve((-neck - 9, down - 6), (0, down + 18), (neck + 9, down - 6), (neck + 14, down + 14), (0, down + 36), (-neck - 14, down + 14)).fill(linear(-30, 0, 30, 0, lighter(cloth, 0.32), darker(cloth, 0.4))).line(darker(cloth, 0.7), 1)


def pilot(c, p, cloth, wide, neck, down):
    for side in (-1, 1):
        c.shape((side * 30, down + 14), (side * 42, down + 18), (side * 30, 200), (side * 18, 200)).fill(darker(cloth, 0.55)).line(darker(cloth, 0.75), 0.8)
        c.shape((side * 56, down + 22), (side * 70, down + 30), (side * 74, 200), (side * 60, 200)).fill(p.trim, 0.85)
    c.box(-19, down + 62, 38, 13, cut=3).fill(linear(0, down + 62, 0, down + 75, "#8a9bb0", "#3c4858")).line("#151b24", 1)
    c.circle(0, down + 68.5, 3.4).fill(CYAN)
    c.shape((0, down + 24), (0, down + 62), closed=False).line(lighter(cloth, 0.5), 1.8)
    c.curve((-neck - 12, down - 4), (0, down + 14), (neck + 12, down - 4), (neck + 18, down + 12), (0, down + 32), (-neck - 18, down + 12)).fill(linear(-32, 0, 32, 0, "#8c9cae", "#39434f")).line("#161c25", 1)


def coat(c, p, cloth, wide, neck, down):
    shirt = mix(p.trim, "#e7edf2", 0.72)
    c.shape((-neck - 4, down - 4), (neck + 4, down - 4), (0, 160)).fill(linear(-20, 0, 20, 0, shirt, darker(shirt, 0.35)))
    c.shape((-4, down + 12), (4, down + 12), (5, 150), (0, 158), (-5, 150)).fill(p.trim)
    for side in (-1, 1):
        tone = lighter(cloth, 0.18) if side < 0 else darker(cloth, 0.2)
        c.shape((side * (neck + 2), down - 8), (side * (neck + 22), down + 12), (side * 40, down + 46), (side * 28, down + 52), (side * 2, 165)).fill(tone).line(darker(cloth, 0.55), 1)
    c.box(34, down + 60, 20, 4).fill(p.trim)


def cloak(c, p, cloth, wide, neck, down):
    for fold in range(-5, 6):
        c.curve((fold * 5, down + 22), (fold * 12, down + 60), (fold * 18, 200), closed=False).line(darker(cloth, 0.6) if fold % 2 else lighter(cloth, 0.25), 3, 0.4)
    for side in (-1, 1):
        c.curve((side * (neck - 2), down - 2), (side * (neck + 26), down + 2), (side * 34, down + 26), (0, down + 44), (side * 4, down + 24)).fill(linear(0, down, 0, down + 44, lighter(cloth, 0.25 if side < 0 else 0.05), darker(cloth, 0.35))).line(darker(cloth, 0.65), 1)
    c.regular(0, down + 36, 9, 6).fill(linear(0, down + 26, 0, down + 46, lighter(p.trim, 0.5), darker(p.trim, 0.3))).line(darker(p.trim, 0.6), 1)


DRESS = {"officer": officer, "armour": armour, "pilot": pilot, "coat": coat, "cloak": cloak}


def bust(c, p, x, y, size):
    """A person, the middle of the face at (x, y); a size of 1 makes a head about 100 points high."""
    t = traits(p)
    scale = c.pen.user_to_device_distance(size, 0)[0]
    figure = Figure(scale * (2 if scale < 2.4 else 1.15))       # small ones are drawn twice as large, for smooth edges
    pose = dict(yaw=t.yaw, pitch=t.pitch, roll=t.roll, pivot=(0, 46, -12), shape=shaped(t))
    left, top = c.pen.user_to_device(x, y)
    trunk(figure, p, t, pose, min(104, max(left, c.surface.get_width() - left) / scale + 8), min(186, max(60, (c.surface.get_height() - top) / scale + 8)))
    head(figure, p, t, pose)
    if HAIR[p.hair] and ("fall" in HAIR[p.hair] or not {"hood", "cap"} & set(p.marks)):
        hair(figure, p, pose)
    if "beard" in p.marks or "moustache" in p.marks:
        beard(figure, p, t, pose)
    worn(figure, p, t, pose)
    return figure.drawn(c, x, y, size, p.trim)
