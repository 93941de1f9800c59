"""Everyone with a face: heroes, pirates, operators, commanders. A bust is put together from skin, head, hair, clothes and a few marks."""
from dataclasses import dataclass, replace

from canvas import Canvas, clear, darker, lighter, linear, mix, radial
from palette import *
from recipe import picture

SKINS = {"pale": "#f3d3bd", "fair": "#eabf9f", "tan": "#d3a07a", "olive": "#c08d64", "brown": "#98664a", "dark": "#6d4633", "grey": "#a9b3b4", "rust": "#b98a72"}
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
    mood: int = 0               # 1 glad, -1 downcast
    marks: tuple = ()           # beard, stubble, moustache, scar, patch, visor, headset, implant, glasses, earring, paint, cap, hood, mask


# Hair around a head whose middle is (0, 0), half as wide as 33: what hangs behind it, and what lies on it, from the left temple over the
# skull and back along the hairline. "part" is where the strands begin.
HAIR = {
    "crop": dict(front=[(-34, -8), (-36, -30), (-24, -55), (0, -61), (24, -55), (36, -30), (34, -8), (31, -18), (27, -34), (10, -39), (-10, -39), (-27, -34), (-31, -18)], part=(0, -70)),
    "buzz": dict(front=[(-33, -10), (-34, -30), (-23, -52), (0, -57), (23, -52), (34, -30), (33, -10), (31, -22), (25, -36), (0, -40), (-25, -36), (-31, -22)], part=(0, -90), thin=0.75),
    "side": dict(front=[(-35, -2), (-39, -28), (-30, -56), (-6, -68), (20, -64), (37, -44), (38, -22), (35, -2), (31, -18), (27, -34), (12, -44), (-12, -34), (-28, -26), (-31, -12)], part=(22, -64)),
    "back": dict(front=[(-35, -2), (-38, -28), (-28, -58), (0, -67), (28, -58), (38, -28), (35, -2), (31, -18), (28, -36), (14, -45), (0, -47), (-14, -45), (-28, -36), (-31, -18)], part=(0, -30)),
    "messy": dict(front=[(-35, 0), (-42, -22), (-37, -44), (-30, -62), (-14, -66), (-2, -75), (12, -66), (28, -64), (36, -44), (42, -26), (35, 0), (31, -16), (29, -30), (20, -26), (12, -38), (3, -24), (-8, -38), (-16, -24), (-25, -34), (-31, -14)], part=(-4, -76)),
    "long": dict(behind=[(-38, -30), (-47, 10), (-50, 60), (-44, 92), (44, 92), (50, 60), (47, 10), (38, -30), (0, -60)],
                 front=[(-40, 24), (-42, -24), (-30, -58), (0, -69), (30, -58), (42, -24), (40, 24), (34, 6), (32, -12), (24, -32), (4, -50), (-10, -36), (-27, -22), (-33, -6), (-34, 8)], part=(4, -66)),
    "wavy": dict(behind=[(-38, -30), (-55, 0), (-50, 24), (-60, 52), (-50, 84), (50, 84), (60, 52), (50, 24), (55, 0), (38, -30), (0, -60)],
                 front=[(-44, 34), (-47, 6), (-42, -28), (-28, -62), (2, -72), (32, -60), (43, -26), (47, 6), (44, 34), (36, 14), (33, -10), (20, -38), (-4, -46), (-24, -28), (-33, -4), (-37, 16)], part=(-6, -68)),
    "bob": dict(behind=[(-38, -30), (-47, 6), (-45, 36), (-30, 44), (30, 44), (45, 36), (47, 6), (38, -30), (0, -60)],
                front=[(-43, 40), (-46, 4), (-40, -34), (-24, -62), (0, -69), (24, -62), (40, -34), (46, 4), (43, 40), (33, 30), (34, 0), (30, -22), (16, -27), (0, -28), (-16, -27), (-30, -22), (-34, 0), (-33, 30)], part=(0, -72)),
    "bun": dict(behind=[(-17, -62), (-22, -78), (0, -92), (22, -78), (17, -62)],
                front=[(-34, -4), (-37, -28), (-27, -56), (0, -65), (27, -56), (37, -28), (34, -4), (32, -18), (27, -34), (12, -46), (0, -48), (-12, -46), (-27, -34), (-32, -18)], part=(0, -30)),
    "tail": dict(behind=[(26, -58), (48, -58), (62, -30), (58, 18), (50, 52), (44, 20), (40, -20), (24, -46)],
                 front=[(-35, 6), (-38, -28), (-28, -58), (0, -68), (28, -58), (38, -28), (35, -2), (32, -18), (27, -34), (8, -46), (-8, -34), (-24, -28), (-32, -10)], part=(14, -56)),
    "pixie": dict(front=[(-36, 4), (-40, -24), (-32, -56), (-4, -69), (26, -62), (39, -34), (36, -2), (32, -14), (29, -30), (18, -42), (-2, -28), (-20, -18), (-33, -10)], part=(24, -58)),
    "curls": dict(behind=[(-40, -40), (-58, -10), (-52, 26), (-36, 36), (36, 36), (52, 26), (58, -10), (40, -40), (0, -70)],
                  front=[(-42, 6), (-53, -24), (-40, -60), (0, -80), (40, -60), (53, -24), (42, 6), (33, -14), (26, -34), (0, -42), (-26, -34), (-33, -14)], part=(0, -40), curls=True),
    "braids": dict(behind=[(-38, -30), (-44, 10), (-40, 60), (-28, 84), (-24, 30), (24, 30), (28, 84), (40, 60), (44, 10), (38, -30), (0, -60)],
                   front=[(-35, 6), (-38, -28), (-28, -57), (0, -66), (28, -57), (38, -28), (35, 6), (32, -16), (26, -34), (2, -48), (-26, -34), (-32, -16)], part=(0, -66), rows=True),
    "crest": dict(front=[(-13, -36), (-17, -50), (-19, -66), (-12, -66), (-10, -78), (-3, -74), (3, -84), (8, -74), (15, -76), (14, -64), (19, -60), (15, -46), (11, -36), (0, -41)], part=(0, -30), shaved=True),
    "bald": dict(front=[], part=(0, 0)),
}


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


def head(c, p):
    w, chin = (30 if p.woman else 33) + p.jaw, 46 if p.woman else 50
    wide = 0.70 if p.woman else 0.84
    right = [(w * 0.70, -46), (w, -18), (w * 0.97, 6), (w * wide, 28), (w * 0.40, chin - 4)]
    return c.curve((0, -54), *right, (0, chin), *[(-x, y) for x, y in reversed(right)])


def strands(c, p, style, colour):
    """Fine light and dark lines from the parting outwards, over the path."""
    pick, part = c.random, style["part"]

    def draw():
        c.pen.set_line_cap(1)
        if style.get("curls"):
            for _ in range(240):
                x, y, size = pick.uniform(-60, 60), pick.uniform(-84, 40), pick.uniform(3, 6)
                start = pick.uniform(0, 360)
                c.arc(x, y, size, start, start + 210).line(lighter(colour, 0.35) if pick.random() < 0.45 else darker(colour, 0.45), 1.6, 0.55)
            return
        for _ in range(90):
            side = pick.choice((-1, 1))
            far = pick.uniform(4, 74)
            c.pen.new_path()
            c.pen.move_to(part[0] + side * pick.uniform(0, 5), part[1] + pick.uniform(-4, 4))
            c.pen.curve_to(part[0] + side * far * 0.7, -72 + far * 0.2, side * far, -40 + far * 0.2, side * far * 0.92, 96)
            light = pick.random() < 0.5
            c.line(lighter(colour, 0.45) if light else darker(colour, 0.5), pick.uniform(0.7, 1.9), 0.34 if light else 0.40)
        if style.get("rows"):
            for x in range(-36, 40, 7):
                c.curve((x * 0.3, -66), (x, -44), (x * 1.15, 0), (x, 90), closed=False).line(darker(colour, 0.6), 1.6, 0.8)
        soft(c, 6, 0.5, lambda s: s.oval(-12, -54, 22, 7).fill(lighter(colour, 0.65)))
        soft(c, 9, 0.6, lambda s: s.oval(40, -10, 14, 46).fill(darker(colour, 0.75)))
    clipped(c, draw)


def hair(c, p, where):
    style, colour = HAIR[p.hair], HAIRS[p.colour]
    points = style.get(where)
    if not points:
        return
    stretch = ((30 if p.woman else 33) + p.jaw) / 33 * 1.02
    points = [(x * stretch, y) for x, y in points]
    paint = linear(-40, 0, 44, 0, lighter(colour, 0.10), colour, darker(colour, 0.35)) if where == "front" else darker(colour, 0.42)
    c.curve(*points).fill(paint, style.get("thin", 1.0))
    strands(c, p, style, colour if where == "front" else darker(colour, 0.42))


def eye(c, p, side):
    x, y = side * 14.5, -2
    size = 1.10 if p.woman else 1.0
    almond = [(x - 8.4 * size, y + 1.2), (x - 3.5, y - 3.4 * size), (x + 3.5, y - 3.4 * size), (x + 8.4 * size, y + 0.6), (x + 3, y + 3.2), (x - 3.5, y + 3.3)]
    if side < 0:
        almond = [(2 * x - px, py) for px, py in almond]
    soft(c, 2.6, 0.55, lambda s: s.oval(x, y - 2, 10.5, 6).fill(darker(SKINS[p.skin], 0.55)))
    c.curve(*almond).fill("#e3e8ea")

    def inside():
        c.circle(x, y - 0.4, 4.1).fill(radial(x, y + 1.2, 4.6, lighter(p.eyes, 0.55), p.eyes, darker(p.eyes, 0.55))).line("#14181d", 0.7)
        c.circle(x, y - 0.4, 1.7).fill("#0b0d10")
        c.box(x - 10, y - 5, 20, 3.2).fill("#20242c", 0.45)
        c.circle(x - 1.5, y - 1.9, 1.15).fill("#ffffff")
    clipped(c, inside)
    lid = sorted(almond)[:1] + sorted(almond[1:3]) + sorted(almond)[-1:]
    c.curve(*lid, closed=False).line("#1d1618", 2.3 if p.woman else 1.7)
    if p.woman:
        outer = max(almond, key=lambda q: abs(q[0]))
        c.shape(outer, (outer[0] + side * 2.6, outer[1] - 2.4), closed=False).line("#1d1618", 1.6)
    brow = darker(HAIRS[p.colour], 0.35) if p.colour not in ("white", "silver", "blond") else darker(HAIRS[p.colour], 0.25)
    high, thick = (-13.5, 2.1) if p.woman else (-11.5, 3.6)
    c.curve((x - side * 8.5, y + high + 2.6 - (2.5 if p.mood < 0 else 0)), (x - side * 1, y + high), (x + side * 9.5, y + high + 2.2), (x + side * 1, y + high + thick)).fill(brow)


def face(c, p):
    skin = SKINS[p.skin]
    shade, blush = mix(darker(skin, 0.45), "#5b2036", 0.18), mix(skin, "#c4423c", 0.40)
    w = (30 if p.woman else 33) + p.jaw
    for side in (-1, 1):
        c.oval(side * (w + 1), 2, 5.5, 10).fill(mix(skin, shade, 0.25 if side < 0 else 0.6))
    head(c, p).fill(skin)

    def inside():
        soft(c, 9, 0.75, lambda s: s.curve((w * 0.55, -60), (w + 22, -40), (w + 22, 60), (6, 62), (w * 0.42, 30), (w * 0.62, 0)).fill(shade))
        soft(c, 8, 0.40, lambda s: s.oval(-13, -32, 17, 12).fill(lighter(skin, 0.55)))
        soft(c, 6, 0.45, lambda s: s.oval(-w * 0.60, 14, 9, 8).fill(blush).oval(w * 0.56, 15, 8, 8).fill(blush))
        soft(c, 5, 0.55, lambda s: s.curve((-w, -48), (0, -36), (w, -48), (w, -62), (-w, -62)).fill(shade))       # under the hair
        if "beard" in p.marks or "stubble" in p.marks:
            full = "beard" in p.marks
            colour = darker(HAIRS[p.colour], 0.15)

            def beard(s):
                s.curve((-w - 2, 4), (-w * 0.78, 12), (-15, 18), (0, 16), (15, 18), (w * 0.78, 12), (w + 2, 4), (w + 2, 60), (0, 66), (-w - 2, 60)).fill(colour)
            soft(c, 1.2 if full else 3, 0.96 if full else 0.34, beard)
            if full:
                for _ in range(70):
                    x = c.random.uniform(-w, w)
                    y = c.random.uniform(18, 50)
                    c.shape((x, y), (x * 0.92, y + 8), closed=False).line(lighter(colour, 0.35), 0.8, 0.4)
        if p.age:
            for side in (-1, 1):
                c.curve((side * 9, 13), (side * 13, 19), (side * 14.5, 27), closed=False).line(shade, 1.1, 0.30 * p.age)
                c.curve((side * 8, 5.5), (side * 14, 8), (side * 20, 5.5), closed=False).line(shade, 1, 0.32 * p.age)
                if p.age > 1:
                    c.shape((side * 24, -2), (side * 30, -5), closed=False).line(shade, 0.8, 0.5)
            if p.age > 1:
                for y in (-24, -29):
                    c.curve((-13, y + 1), (0, y), (13, y + 1), closed=False).line(shade, 0.9, 0.4)
    clipped(c, inside)
    head(c, p).line(darker(shade, 0.35), 0.8, 0.6)
    for side in (-1, 1):
        eye(c, p, side)
    # Nose, lit from the left, and the mouth.
    soft(c, 1.8, 0.62, lambda s: s.curve((2.5, -8), (4.6, 4), (8, 15), (3, 18.5), (0.5, 16.5), (2, 4)).fill(shade))
    soft(c, 1.3, 0.75, lambda s: s.curve((-0.8, -6), (0.6, 6), (0.8, 14), (-2.6, 14), (-2.2, 4)).fill(lighter(skin, 0.5)))
    for side in (-1, 1):
        c.oval(side * 3.6, 17.4, 1.9, 0.95).fill(darker(shade, 0.3), 0.75)
    lips = mix(skin, "#a8323c", 0.62) if p.woman else mix(shade, skin, 0.35)
    y, wide = 29, 10 if p.woman else 11.5
    corner = y - 2.2 * p.mood
    c.curve((-wide, corner), (-3.5, y - 2.8), (0, y - 1.8), (3.5, y - 2.8), (wide, corner), (0, y + 1)).fill(darker(lips, 0.14))
    if p.woman:
        c.curve((-wide + 1, corner + 0.4), (0, y + 1), (wide - 1, corner + 0.4), (4, y + 5), (-4, y + 5)).fill(lips)
        c.oval(-2.2, y + 2.8, 2.6, 0.8).fill("#ffffff", 0.35)
    c.curve((-wide, corner), (0, y + 1), (wide, corner - 0.2), closed=False).line(darker(shade, 0.55), 1.3)
    soft(c, 1.8, 0.45, lambda s: s.oval(0, y + 8, 7, 2).fill(shade))


def marks(c, p):
    w = (30 if p.woman else 33) + p.jaw
    if "moustache" in p.marks or "beard" in p.marks:
        colour = lighter(HAIRS[p.colour], 0.08)
        c.curve((0, 21), (8, 21.5), (15, 28), (17, 33), (9, 28.5), (0, 26), (-9, 28.5), (-17, 33), (-15, 28), (-8, 21.5)).fill(colour).line(darker(colour, 0.4), 0.6, 0.6)
    if "scar" in p.marks:
        c.shape((15, -22), (19, -8), (17, 16), closed=False).line("#f2c7b8", 1.9, 0.85).line("#8f3b38", 0.7)
    if "paint" in p.marks:
        for side in (-1, 1):
            c.shape((side * 10, 8), (side * 25, 5), (side * 25, 8), (side * 10, 11)).fill(p.trim, 0.85)
    if "patch" in p.marks:
        c.shape((-w - 2, -20), (w + 2, -4), closed=False).line("#17191f", 2.4)
        c.curve((5, -10), (15, -11.5), (25, -7), (23, 5), (14, 8), (6, 3)).fill(linear(5, -10, 25, 8, "#3a4150", "#12151b")).line("#0b0d12", 1)
    if "glasses" in p.marks:
        for side in (-1, 1):
            c.rounded(side * 14.5 - 10, -9, 20, 15, 5).fill(clear(CYAN, 0.14)).line("#2a3442", 1.6)
        c.shape((-4.5, -3), (4.5, -3), closed=False).line("#2a3442", 1.6)
    if "visor" in p.marks:
        c.curve((-w - 3, -12), (0, -15), (w + 3, -12), (w + 2, 2), (10, 7), (0, 3.5), (-10, 7), (-w - 2, 2)).fill(linear(-w, -12, w, 6, lighter(p.trim, 0.55), clear(p.trim, 0.86), darker(p.trim, 0.6))).line(lighter(p.trim, 0.5), 1)
    if "implant" in p.marks:
        c.shape((w * 0.62, 8), (w + 2, -2), (w + 1, 20), (w * 0.74, 24)).fill(linear(18, 0, 36, 20, "#7d8da0", "#333e4c")).line("#1a212b", 0.8)
        soft(c, 1.6, 1, lambda s: s.circle(w * 0.84, 12, 2.8).fill(p.trim))
        c.circle(w * 0.84, 12, 1.5).fill("#ffffff")
    if "headset" in p.marks:
        c.arc(0, -8, w + 7, 180, 360).line("#2a3442", 4).line("#6c7f95", 1.4)
        for side in (-1, 1):
            c.rounded(side * (w + 5) - 5, -10, 10, 22, 4).fill(linear(0, -10, 0, 12, "#5e7086", "#232c38")).line("#141a22", 0.8)
        c.curve((-w - 5, 12), (-w, 30), (-15, 35), closed=False).line("#2a3442", 2)
        c.oval(-14, 34.6, 4, 2.4).fill("#39475a")
        c.circle(-w - 5, 1, 2).fill(CYAN)
    if "earring" in p.marks:
        for side in (-1, 1):
            c.circle(side * (w + 2), 15, 2.2).fill(p.trim).line(lighter(p.trim, 0.6), 0.6)
    if "cap" in p.marks:
        cloth = CLOTHES[p.cloth]
        c.curve((-w - 4, -34), (-w - 12, -56), (-16, -78), (16, -78), (w + 12, -56), (w + 4, -34), (0, -42)).fill(linear(-40, 0, 44, 0, lighter(cloth, 0.14), cloth, darker(cloth, 0.45))).line(darker(cloth, 0.6), 1)
        c.curve((-w - 4, -36), (0, -46), (w + 4, -36), (w + 3, -28), (0, -38), (-w - 3, -28)).fill(p.trim)
        c.curve((-w - 4, -28), (0, -38), (w + 4, -28), (24, -20), (0, -24), (-24, -20)).fill(linear(0, -38, 0, -20, "#3d4653", "#0f1319"))
        c.star(0, -57, 8, 3.4).fill(p.trim).line(lighter(p.trim, 0.5), 0.7)
    if "mask" in p.marks:
        c.curve((-w, 4), (-10, 9), (0, 6), (10, 9), (w, 4), (w * 0.9, 30), (14, 52), (0, 56), (-14, 52), (-w * 0.9, 30)).fill(linear(-30, 0, 30, 0, "#66768a", "#3b4655", "#1b222c")).line("#10151c", 1)
        for x in (-9, 0, 9):
            c.rounded(x - 2, 24, 4, 15, 2).fill("#0d1117")
        c.circle(-20, 26, 2).fill(p.trim).circle(20, 26, 2).fill(p.trim)


def body(c, p):
    """Neck, shoulders and clothes, down to y = 175 below the middle of the head."""
    skin, cloth, wide = SKINS[p.skin], CLOTHES[p.cloth], 74 if p.woman else 90
    neck, down = 15 if p.woman else 21, 54 if p.woman else 52
    shade = mix(darker(skin, 0.45), "#5b2036", 0.2)
    c.shape((-neck, 26), (neck, 26), (neck + 3, 84), (-neck - 3, 84)).fill(linear(-neck, 0, neck, 0, skin, mix(skin, shade, 0.5), shade))
    soft(c, 6, 0.85, lambda s: s.oval(4, 48, neck + 2, 13).fill(darker(shade, 0.25)))
    shoulders = [(-neck - 2, down), (-neck - 20, down + 10), (-wide * 0.86, down + 27), (-wide, down + 56), (-wide - 5, 190), (wide + 5, 190), (wide, down + 56), (wide * 0.86, down + 27), (neck + 20, down + 10), (neck + 2, down)]

    def torso():
        return c.curve(*shoulders)
    torso().fill(linear(-wide, 0, wide, 0, lighter(cloth, 0.20), cloth, darker(cloth, 0.55)))

    def inside():
        soft(c, 10, 0.7, lambda s: s.oval(8, down + 8, 44, 16).fill(darker(cloth, 0.75)))
        soft(c, 9, 0.5, lambda s: s.oval(-wide * 0.62, down + 32, 26, 9).fill(lighter(cloth, 0.55)))
        DRESS[p.wears](c, p, cloth, wide, neck, down)
    clipped(c, inside)
    torso().line(darker(cloth, 0.7), 1)


def collar(c, cloth, trim, neck, down, height=16, open_=10):
    for side in (-1, 1):
        tone = lighter(cloth, 0.16) if side < 0 else darker(cloth, 0.25)
        c.shape((side * (neck + 6), down - height), (side * (neck + 13), down + 6), (side * (neck + 4), down + 26), (side * open_ * 0.2, down + 30), (side * open_, down + 14)).fill(tone).line(trim, 1.5)


def officer(c, p, cloth, wide, neck, down):
    c.shape((-26, down + 28), (0, down + 34), (26, down + 28), (22, 200), (-22, 200)).fill(linear(-24, 0, 24, 0, lighter(cloth, 0.12), darker(cloth, 0.3)))
    for side in (-1, 1):
        c.shape((side * 26, down + 28), (side * 22, 200), closed=False).line(p.trim, 1.8)
        c.shape((side * (neck + 24), down + 12), (side * wide * 0.98, down + 34), (side * wide * 1.02, down + 50), (side * (neck + 26), down + 24)).fill(linear(0, down + 12, 0, down + 48, lighter(p.trim, 0.3), darker(p.trim, 0.3))).line(darker(p.trim, 0.5), 0.8)
        for step in range(4):
            c.circle(side * 15, down + 46 + step * 19, 2.7).fill(lighter(p.trim, 0.35)).line(darker(p.trim, 0.45), 0.7)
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
    for step in range(-5, 6):
        c.curve((step * 5, down + 22), (step * 12, down + 60), (step * 18, 200), closed=False).line(darker(cloth, 0.6) if step % 2 else lighter(cloth, 0.25), 3, 0.4)
    for side in (-1, 1):
        c.curve((side * (neck - 2), down - 2), (side * (neck + 26), down + 2), (side * 34, down + 26), (0, down + 44), (side * 4, down + 24)).fill(linear(0, down, 0, down + 44, lighter(cloth, 0.25 if side < 0 else 0.05), darker(cloth, 0.35))).line(darker(cloth, 0.65), 1)
    c.regular(0, down + 36, 9, 6).fill(linear(0, down + 26, 0, down + 46, lighter(p.trim, 0.5), darker(p.trim, 0.3))).line(darker(p.trim, 0.6), 1)


DRESS = {"officer": officer, "armour": armour, "pilot": pilot, "coat": coat, "cloak": cloak}


def bust(c, p, x, y, size):
    """A person, the middle of the face at (x, y); a size of 1 makes a head about 100 points high."""
    figure = c.layer()
    figure.pen.translate(x, y)
    figure.pen.scale(size, size)
    figure.scale = c.scale * size
    if "hood" in p.marks:
        cloth = CLOTHES[p.cloth]
        figure.curve((-50, 74), (-56, 10), (-46, -46), (0, -84), (46, -46), (56, 10), (50, 74)).fill(linear(-54, 0, 56, 0, lighter(cloth, 0.12), darker(cloth, 0.3), darker(cloth, 0.65)))
    hair(figure, p, "behind")
    body(figure, p)
    if "hood" in p.marks:
        figure.curve((-40, 62), (-42, 6), (-34, -40), (0, -62), (34, -40), (42, 6), (40, 62)).fill("#07090d", 0.8)
    face(figure, p)
    if HAIR[p.hair].get("shaved"):
        soft(figure, 3, 0.35, lambda s: s.curve((-31, -14), (-31, -34), (0, -54), (31, -34), (31, -14), (0, -40)).fill(HAIRS[p.colour]))
    hair(figure, p, "front")
    marks(figure, p)
    figure.scale = c.scale
    c.lay(figure)
    return figure


HEROES = {
    0: Person(skin="grey", hair="bald", colour="silver", wears="cloak", cloth="steel", trim=LINE, marks=("hood", "mask")),
    1: Person(skin="fair", hair="back", colour="brown", cloth="navy", age=1, marks=("stubble",)),
    2: Person(woman=True, skin="dark", hair="braids", colour="black", eyes="#8a5a2c", wears="armour", cloth="steel", trim=CYAN, marks=("earring",)),
    3: Person(skin="tan", hair="messy", colour="chestnut", eyes="#5d8a4e", wears="pilot", cloth="rust", marks=("scar",)),
    4: Person(woman=True, skin="pale", hair="bun", colour="silver", eyes="#6c7fd1", cloth="white", age=1),
    5: Person(skin="fair", hair="buzz", colour="ash", wears="coat", cloth="green", age=1, jaw=3, marks=("glasses",)),
    6: Person(woman=True, skin="fair", hair="bob", colour="black", eyes="#3b2c26", wears="pilot", cloth="white", trim=RED, marks=("headset",)),
    7: Person(skin="fair", hair="bald", colour="red", wears="coat", cloth="sand", age=1, jaw=4, marks=("beard",)),
    8: Person(woman=True, skin="olive", hair="tail", colour="chestnut", eyes="#6b4a22", wears="coat", cloth="white", trim=CYAN, marks=("glasses",)),
    9: Person(woman=True, skin="pale", hair="wavy", colour="red", eyes="#4e8f62", cloth="green", age=1),
    10: Person(skin="tan", hair="long", colour="ash", wears="cloak", cloth="sand", trim=CYAN, marks=("stubble",)),
    11: Person(woman=True, skin="tan", hair="curls", colour="brown", eyes="#7a5427", wears="officer", cloth="plum", marks=("earring",)),
    12: Person(skin="pale", hair="crop", colour="blond", eyes="#5f8fb9", wears="armour", cloth="navy", jaw=3, marks=("scar", "stubble")),
    13: Person(woman=True, skin="fair", hair="long", colour="black", eyes="#8457b8", wears="armour", cloth="wine", marks=()),
    14: Person(skin="pale", hair="messy", colour="red", eyes="#5b8b5f", wears="coat", cloth="teal", jaw=-3, marks=("glasses",)),
    15: Person(woman=True, skin="olive", hair="long", colour="brown", eyes="#2f8a7a", wears="cloak", cloth="teal", marks=("paint", "earring")),
    16: Person(skin="fair", hair="side", colour="blond", cloth="steel", trim=CYAN, jaw=-1),
    17: Person(woman=True, skin="tan", hair="pixie", colour="chestnut", wears="pilot", cloth="sand", trim=CYAN),
    18: Person(skin="pale", hair="bald", colour="black", wears="armour", cloth="black", trim=RED, jaw=4, age=1, marks=("patch", "beard")),
    19: Person(woman=True, skin="dark", hair="curls", colour="black", eyes="#6f4423", wears="coat", cloth="white", trim=AMBER, marks=("earring",)),
    20: Person(skin="fair", hair="messy", colour="blond", eyes="#4fa0b4", wears="pilot", cloth="teal", jaw=-3, marks=("headset",)),
    21: Person(woman=True, skin="pale", hair="braids", colour="blond", eyes="#6f97bd", wears="armour", cloth="sand", age=1, jaw=2),
    22: Person(skin="olive", hair="back", colour="black", eyes="#4d3824", wears="coat", cloth="wine", marks=("moustache",)),
    23: Person(woman=True, skin="fair", hair="pixie", colour="white", eyes="#8da9c9", cloth="navy", trim=CYAN, age=1),
    24: Person(skin="pale", hair="side", colour="silver", cloth="black", age=2, marks=("moustache", "cap")),
    25: Person(woman=True, skin="pale", hair="tail", colour="blond", eyes="#5aa4d6", wears="pilot", cloth="navy", marks=("paint",)),
    26: Person(skin="brown", hair="curls", colour="black", eyes="#6a4526", wears="cloak", cloth="rust", marks=("beard",)),
    27: Person(woman=True, skin="fair", hair="bob", colour="silver", eyes="#7d8b96", wears="armour", cloth="black", trim=CYAN, marks=("visor",)),
    28: Person(skin="pale", hair="long", colour="black", eyes="#a33b3b", wears="officer", cloth="wine", trim="#c9d3de"),
    29: Person(woman=True, skin="brown", hair="bun", colour="black", eyes="#5b3a20", wears="officer", cloth="teal", marks=("earring",)),
    30: Person(skin="pale", hair="curls", colour="white", wears="coat", cloth="navy", age=2, jaw=-1, marks=("glasses", "moustache")),
    31: Person(woman=True, skin="pale", hair="crest", colour="teal", eyes="#35a39c", wears="armour", cloth="teal", trim=CYAN, marks=("paint",)),
    32: Person(skin="fair", hair="back", colour="black", eyes="#33261f", wears="officer", cloth="white", trim=RED, marks=("implant",)),
    33: Person(woman=True, skin="pale", hair="wavy", colour="blond", eyes="#5f93a8", wears="coat", cloth="steel", trim=CYAN, marks=("headset",)),
    34: Person(skin="dark", hair="buzz", colour="black", eyes="#4a2f1c", wears="pilot", cloth="green", jaw=2, marks=("stubble", "visor")),
    35: Person(woman=True, skin="olive", hair="wavy", colour="violet", eyes="#c08a2e", wears="cloak", cloth="black", marks=("earring", "implant")),
    36: Person(skin="fair", hair="back", colour="white", cloth="plum", age=2, marks=("beard",)),
    37: Person(skin="brown", hair="crop", colour="black", wears="coat", cloth="black", trim=CYAN, marks=("glasses", "stubble")),
    38: Person(woman=True, skin="fair", hair="messy", colour="red", eyes="#5e9a63", wears="pilot", cloth="sand"),
    39: Person(skin="pale", hair="crop", colour="white", eyes="#b8c7d6", wears="armour", cloth="wine", age=1, jaw=3, marks=("scar", "implant")),
    40: Person(woman=True, skin="fair", hair="long", colour="blond", eyes="#d0a136", wears="armour", cloth="white", trim=AMBER),
}

LARGE, SMALL = (200, 280), (96, 96)


def inside_frame(c, margin, cut):
    """Heroes stand in the frame of their grade, within its lines."""
    c.box(margin, margin, cuts=(0, cut, 0, cut))
    c.pen.clip()


@picture("hero/large/hero-%d.png", *LARGE, each=HEROES)
def hero_large(c, person):
    inside_frame(c, 6, 18)
    bust(c, person, 100, 122, 1.30)


@picture("hero/small/hero-%d.png", *SMALL, each=HEROES)
def hero_small(c, person):
    inside_frame(c, 4, 9)
    bust(c, person, 48, 48, 0.70)


def grade_frame(c, grade, margin, cut, star):
    colour = GRADES[min(grade, len(GRADES) - 1)]
    w, h = c.width, c.height
    c.box(1, 1, cuts=(0, cut, 0, cut)).fill(linear(0, 0, 0, h, mix(colour, NIGHT, 0.78), mix(colour, NIGHT, 0.60), mix(colour, NIGHT, 0.88)))
    c.pen.save()
    c.pen.clip_preserve()
    glow = c.layer()
    glow.oval(w / 2, h * 0.42, w * 0.34, h * 0.30).fill(colour)
    c.lay(glow, 0.30, blur=w * 0.16, add=True)
    for step in range(-3, 12):
        c.shape((0, h * step * 0.11), (w, h * (step * 0.11 - 0.28)), closed=False).line(colour, 1, 0.10)
    c.pen.restore()
    c.box(1.5, 1.5, cuts=(0, cut, 0, cut)).glow_inside(colour, margin * 1.6, 0.55).line(lighter(colour, 0.25), 2.2)
    c.box(margin - 0.5, margin - 0.5, cuts=(0, cut - 2, 0, cut - 2)).line(colour, 0.8, 0.6)
    c.shape((2, h * 0.2), (2, 2), (w * 0.22, 2), closed=False).line("#ffffff", 2, 0.75)


@picture("hero/large/hero-grade-%d.png", *LARGE, each=range(1, 10))
def frame_large(c, grade):
    grade_frame(c, grade - 1, 6, 20, 15)


@picture("hero/small/hero-grade-%d.png", *SMALL, each=range(1, 10))
def frame_small(c, grade):
    grade_frame(c, grade - 1, 4, 11, 9)


@picture("hero/large/hero-%d-full.png", 480, 600, each={**HEROES, 901: HEROES[40]}, scale=1.5)
def hero_full(c, person):
    """For the whole screen, without a frame."""
    bust(c, person, 160, 150, 1.85)


@picture("hero/large/hero-%d-face.png", 200, 200, each={901: HEROES[40]})
def hero_face(c, person):
    bust(c, person, 100, 104, 1.4)


@picture("hero/large/hero-%d-name.png", 240, 60, each={901: "Aurelia"})
def hero_name(c, name):
    c.text(name, 120, 30, 38, linear(0, 12, 0, 50, WHITE, AMBER), outline=(clear(NIGHT, 0.8), 2))


# Those one meets out there. They stand where heroes stand, so their pictures are as large as a hero in a frame.
STRANGERS = {
    101: Person(skin="tan", hair="long", colour="ash", wears="cloak", cloth="sand", age=2, marks=("beard",)),
    121: Person(skin="fair", hair="messy", colour="red", wears="pilot", cloth="sand", eyes="#5d8a4e", jaw=-2, marks=("headset",)),
    122: Person(woman=True, skin="brown", hair="braids", colour="black", wears="pilot", cloth="rust", trim=AMBER, marks=("paint",)),
    123: Person(skin="olive", hair="buzz", colour="black", wears="coat", cloth="steel", jaw=5, marks=("stubble", "patch")),
    124: Person(woman=True, skin="pale", hair="bun", colour="silver", wears="armour", cloth="plum", age=1, marks=("scar",)),
    102: Person(skin="fair", hair="bald", colour="brown", wears="pilot", cloth="green", age=1, jaw=5, marks=("moustache", "headset")),
    103: Person(skin="grey", hair="buzz", colour="silver", wears="armour", cloth="steel", marks=("visor",)),
    104: Person(woman=True, skin="pale", hair="back", colour="black", wears="cloak", cloth="black", trim="#c9d3de", eyes="#9a3038", marks=("hood",)),
    105: Person(skin="olive", hair="buzz", colour="brown", wears="armour", cloth="green", jaw=3, marks=("scar", "stubble", "paint"), trim=RED),
    106: Person(skin="pale", hair="side", colour="black", wears="coat", cloth="black", jaw=-3, trim=RED, marks=("glasses",)),
    107: Person(woman=True, skin="tan", hair="wavy", colour="red", wears="officer", cloth="wine", eyes="#5d8a4e", marks=("patch", "earring")),
    108: Person(skin="grey", hair="bald", colour="black", wears="cloak", cloth="rust", trim="#ffcf6a", marks=("hood", "visor")),
    109: Person(skin="grey", hair="bald", colour="black", wears="coat", cloth="navy", marks=("mask", "cap"), trim="#c9d3de"),
    110: Person(woman=True, skin="fair", hair="bun", colour="white", wears="cloak", cloth="plum", age=2, marks=("glasses",)),
    111: Person(skin="rust", hair="bald", colour="black", wears="armour", cloth="rust", jaw=6, marks=("implant", "mask"), trim=RED),
    112: Person(woman=True, skin="grey", hair="long", colour="white", wears="cloak", cloth="white", trim=CYAN, eyes="#8ff4ff", marks=("paint",)),
    113: Person(skin="pale", hair="back", colour="black", wears="officer", cloth="wine", trim="#c9d3de", eyes="#a33b3b", mood=1, marks=("moustache", "scar")),
    114: Person(woman=True, skin="olive", hair="crest", colour="blond", wears="armour", cloth="black", trim=AMBER, marks=("visor",)),
    115: Person(skin="grey", hair="crop", colour="silver", wears="coat", cloth="steel", trim=CYAN, marks=("visor", "implant")),
    116: Person(woman=True, skin="pale", hair="bob", colour="white", wears="pilot", cloth="black", trim=VIOLET, eyes=VIOLET, marks=("paint",)),
    117: Person(skin="rust", hair="long", colour="white", wears="cloak", cloth="rust", age=2, marks=("beard", "implant"), trim=RED),
    118: Person(skin="fair", hair="side", colour="silver", wears="officer", cloth="black", trim=RED, age=2, marks=("cap", "patch")),
    119: Person(skin="grey", hair="long", colour="black", wears="armour", cloth="black", trim=VIOLET, eyes="#c9a8ff", marks=("hood", "mask")),
    120: Person(skin="grey", hair="bald", colour="black", wears="cloak", cloth="teal", trim="#8ff4ff", eyes="#8ff4ff", marks=("hood", "mask", "visor")),
}


def on_ground(c, person, colour):
    """With a ground and a frame of its own."""
    w, h, small = c.width, c.height, c.width / 200
    c.box(1, 1, cuts=(0, 20 * small, 0, 20 * small)).fill(linear(0, 0, 0, h, mix(colour, NIGHT, 0.84), mix(colour, NIGHT, 0.66), mix(colour, NIGHT, 0.9)))
    c.pen.save()
    c.pen.clip()
    soft(c, 30 * small, 0.4, lambda s: s.oval(w / 2, h * 0.4, w * 0.36, h * 0.3).fill(colour))
    bust(c, person, 100 * small, 122 * small, 1.3 * small)
    c.pen.restore()
    c.box(1.5, 1.5, cuts=(0, 20 * small, 0, 20 * small)).glow_inside(colour, 8 * small, 0.5).line(lighter(colour, 0.2), 2)


@picture("hero/small/ns_%d.png", *LARGE, each=STRANGERS)
def stranger(c, person):
    on_ground(c, person, "#c2573f")


@picture("hero/small/ns_%d_grey.png", *LARGE, each=STRANGERS)
def stranger_grey(c, person):
    """Already beaten."""
    on_ground(c, person, "#c2573f")
    field = c.field()
    grey = (field[:, :, :3] @ [0.3, 0.59, 0.11])[:, :, None] * 0.75
    field[:, :, :3] = grey
    c.put(field)


def anyone(seed):
    """A rough stranger of the conquest, made up from a number."""
    pick = Canvas(1, 1, seed="conquest %d" % seed).random
    woman = pick.random() < 0.4
    some = [mark for mark in ("scar", "patch", "visor", "implant", "paint", "headset", "mask", "stubble", "beard", "earring") if pick.random() < 0.2]
    if woman:
        some = [mark for mark in some if mark not in ("stubble", "beard")]
    return Person(woman=woman, skin=pick.choice(list(SKINS)), hair=pick.choice(("crop", "buzz", "messy", "crest", "bald", "back") if not woman else ("pixie", "tail", "braids", "crest", "bob", "wavy")),
                  colour=pick.choice(list(HAIRS)), eyes=pick.choice(("#4f7fa8", "#5d8a4e", "#6b4a22", "#a33b3b", "#8457b8")), wears=pick.choice(list(DRESS)),
                  cloth=pick.choice(list(CLOTHES)), trim=pick.choice((RED, AMBER, CYAN, VIOLET)), jaw=pick.randint(-2, 5), age=pick.choice((0, 0, 1, 2)), marks=tuple(some))


CONQUEST = {number: anyone(number) for number in range(1, 31)}


@picture("img/people/cq-%03d.png", *LARGE, each=CONQUEST)
@picture("hero/small/cq-%03d.png", *LARGE, each=CONQUEST)
@picture("img/asset/cq-%03d.png", *LARGE, each={11: CONQUEST[11]})
def conquest(c, person):
    on_ground(c, person, VIOLET)


# The own side: operators (0 calm, 1 after a victory, 2 after a defeat) and the commander at headquarters.
OPERATORS = {
    1: Person(woman=True, skin="fair", hair="bob", colour="blue", eyes="#3f8fd0", wears="officer", cloth="navy", trim=CYAN, marks=("headset",)),
    2: Person(woman=True, skin="tan", hair="tail", colour="chestnut", eyes="#c08a2e", wears="officer", cloth="green", trim=AMBER, marks=("headset",)),
}
MOODS = {(race, n): replace(OPERATORS[race], mood=(0, 1, -1)[n]) for race in OPERATORS for n in range(3)}
COMMANDERS = {
    1: Person(skin="fair", hair="side", colour="silver", eyes="#5f93c8", wears="officer", cloth="navy", trim=CYAN, age=1, marks=("stubble",)),
    2: Person(woman=True, skin="brown", hair="braids", colour="black", eyes="#c08a2e", wears="armour", cloth="green", trim=AMBER, marks=("earring",)),
}


@picture("img/asset/npc-oper-big-r%d-%d.png", 320, 400, each=MOODS)
def operator_big(c, person):
    bust(c, person, 160, 168, 1.9)


@picture("img/asset/npc-oper-small-r%d-%d.png", 160, 160, each=MOODS)
def operator_small(c, person):
    bust(c, person, 80, 84, 1.1)


@picture("img/asset/npc-oper-nano-r%d.png", 72, 72, each=OPERATORS)
def operator_nano(c, person):
    c.regular(36, 36, 34, 6, 0).fill(linear(0, 0, 0, 72, STEEL, NIGHT))
    c.pen.save()
    c.pen.clip_preserve()
    bust(c, person, 36, 39, 0.56)
    c.pen.restore()
    c.regular(36, 36, 34, 6, 0).line(person.trim, 2)


@picture("img/bg/race_commaner_%d.png", 520, 620, each=COMMANDERS)
def commander(c, person):
    bust(c, person, 260, 235, 2.6)


# Who speaks in stories. Race 0 stands for both.
SPEAKERS = {
    101: Person(woman=True, skin="fair", hair="pixie", colour="chestnut", eyes="#4fa0b4", wears="pilot", cloth="navy", marks=("headset",)),
    102: Person(skin="tan", hair="buzz", colour="ash", wears="pilot", cloth="sand", age=1, jaw=4, marks=("beard",)),
    103: Person(skin="pale", hair="curls", colour="white", wears="coat", cloth="steel", age=2, marks=("glasses",)),
    104: Person(woman=True, skin="brown", hair="braids", colour="black", wears="officer", cloth="teal", trim=CYAN, marks=("implant",)),
    105: Person(woman=True, skin="pale", hair="bun", colour="silver", wears="officer", cloth="white", age=1),
    106: Person(skin="dark", hair="crop", colour="black", wears="coat", cloth="wine", marks=("glasses",)),
    107: Person(woman=True, skin="olive", hair="wavy", colour="black", wears="cloak", cloth="plum", marks=("earring",)),
    108: Person(skin="fair", hair="messy", colour="blond", wears="armour", cloth="steel", trim=CYAN, marks=("scar",)),
    109: Person(skin="grey", hair="bald", colour="black", wears="cloak", cloth="black", trim=RED, marks=("hood", "mask")),
    110: Person(skin="rust", hair="back", colour="white", wears="officer", cloth="black", trim=RED, age=1, marks=("patch",)),
}


@picture("img/asset/npc-r%d-%s.png", 320, 400, each={(race, str(key)): SPEAKERS[key] for key in SPEAKERS for race in ((0, 1) if key == 101 else (0,))})
def speaker(c, person):
    bust(c, person, 160, 168, 1.9)
