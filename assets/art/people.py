"""Everyone with a face: heroes, pirates, operators, commanders."""
from dataclasses import replace

from busts import Person, bust, soft
from canvas import Canvas, clear, lighter, linear, mix
from palette import *
from recipe import jobs, picture

HEROES = {
    0: Person(skin="grey", hair="bald", colour="silver", wears="cloak", cloth="steel", trim=LINE, marks=("hood", "mask")),
    1: Person(skin="fair", hair="back", colour="brown", cloth="navy", age=1, face=3, mood="proud", marks=("stubble",)),
    2: Person(woman=True, skin="dark", hair="braids", colour="black", eyes="#8a5a2c", wears="armour", cloth="steel", trim=CYAN, face=4, marks=("earring",)),
    3: Person(skin="tan", hair="messy", colour="chestnut", eyes="#5d8a4e", wears="pilot", cloth="rust", face=5, mood="sly", marks=("scar",)),
    4: Person(woman=True, skin="pale", hair="bun", colour="silver", eyes="#6c7fd1", cloth="white", age=1, face=1, mood="proud"),
    5: Person(skin="fair", hair="buzz", colour="ash", wears="coat", cloth="green", age=1, jaw=3, mood="weary", marks=("glasses",)),
    6: Person(woman=True, skin="fair", hair="bob", colour="black", eyes="#3b2c26", wears="pilot", cloth="white", trim=RED, mood="keen", marks=("headset",)),
    7: Person(skin="fair", hair="bald", colour="red", wears="coat", cloth="sand", age=1, jaw=4, mood="glad", marks=("beard",)),
    8: Person(woman=True, skin="olive", hair="tail", colour="chestnut", eyes="#6b4a22", wears="coat", cloth="white", trim=CYAN, face=1, mood="keen", marks=("glasses",)),
    9: Person(woman=True, skin="pale", hair="wavy", colour="red", eyes="#4e8f62", cloth="green", age=1, face=6, mood="stern"),
    10: Person(skin="tan", hair="long", colour="ash", wears="cloak", cloth="sand", trim=CYAN, mood="weary", marks=("stubble",)),
    11: Person(woman=True, skin="tan", hair="curls", colour="brown", eyes="#7a5427", wears="officer", cloth="plum", mood="sly", marks=("earring",)),
    12: Person(skin="pale", hair="crop", colour="blond", eyes="#5f8fb9", wears="armour", cloth="navy", jaw=3, mood="stern", marks=("scar", "stubble")),
    13: Person(woman=True, skin="fair", hair="long", colour="black", eyes="#8457b8", wears="armour", cloth="wine", mood="stern"),
    14: Person(skin="pale", hair="messy", colour="red", eyes="#5b8b5f", wears="coat", cloth="teal", jaw=-3, mood="glad", marks=("glasses",)),
    15: Person(woman=True, skin="olive", hair="long", colour="brown", eyes="#2f8a7a", wears="cloak", cloth="teal", marks=("paint", "earring")),
    16: Person(skin="fair", hair="side", colour="blond", cloth="steel", trim=CYAN, jaw=-1, mood="keen"),
    17: Person(woman=True, skin="tan", hair="pixie", colour="chestnut", wears="pilot", cloth="sand", trim=CYAN, mood="kind"),
    18: Person(skin="pale", hair="bald", colour="black", wears="armour", cloth="black", trim=RED, jaw=4, age=1, mood="stern", marks=("patch", "beard")),
    19: Person(woman=True, skin="dark", hair="curls", colour="black", eyes="#6f4423", wears="coat", cloth="white", trim=AMBER, mood="kind", marks=("earring",)),
    20: Person(skin="fair", hair="messy", colour="blond", eyes="#4fa0b4", wears="pilot", cloth="teal", jaw=-3, mood="glad", marks=("headset",)),
    21: Person(woman=True, skin="pale", hair="braids", colour="blond", eyes="#6f97bd", wears="armour", cloth="sand", age=1, jaw=2, mood="stern"),
    22: Person(skin="olive", hair="back", colour="black", eyes="#4d3824", wears="coat", cloth="wine", mood="sly", marks=("moustache",)),
    23: Person(woman=True, skin="fair", hair="pixie", colour="white", eyes="#8da9c9", cloth="navy", trim=CYAN, age=1, mood="kind"),
    24: Person(skin="pale", hair="side", colour="silver", cloth="black", age=2, mood="proud", marks=("moustache", "cap")),
    25: Person(woman=True, skin="pale", hair="tail", colour="blond", eyes="#5aa4d6", wears="pilot", cloth="navy", mood="keen", marks=("paint",)),
    26: Person(skin="brown", hair="curls", colour="black", eyes="#6a4526", wears="cloak", cloth="rust", mood="glad", marks=("beard",)),
    27: Person(woman=True, skin="fair", hair="bob", colour="silver", eyes="#7d8b96", wears="armour", cloth="black", trim=CYAN, marks=("visor",)),
    28: Person(skin="pale", hair="long", colour="black", eyes="#a33b3b", wears="officer", cloth="wine", trim="#c9d3de", mood="proud"),
    29: Person(woman=True, skin="brown", hair="bun", colour="black", eyes="#5b3a20", wears="officer", cloth="teal", marks=("earring",)),
    30: Person(skin="pale", hair="curls", colour="white", wears="coat", cloth="navy", age=2, jaw=-1, mood="kind", marks=("glasses", "moustache")),
    31: Person(woman=True, skin="pale", hair="crest", colour="teal", eyes="#35a39c", wears="armour", cloth="teal", trim=CYAN, face=4, mood="sly", marks=("paint",)),
    32: Person(skin="fair", hair="back", colour="black", eyes="#33261f", wears="officer", cloth="white", trim=RED, marks=("implant",)),
    33: Person(woman=True, skin="pale", hair="wavy", colour="blond", eyes="#5f93a8", wears="coat", cloth="steel", trim=CYAN, face=4, marks=("headset",)),
    34: Person(skin="dark", hair="buzz", colour="black", eyes="#4a2f1c", wears="pilot", cloth="green", jaw=2, mood="glad", marks=("stubble", "visor")),
    35: Person(woman=True, skin="olive", hair="wavy", colour="violet", eyes="#c08a2e", wears="cloak", cloth="black", mood="proud", marks=("earring", "implant")),
    36: Person(skin="fair", hair="back", colour="white", cloth="plum", age=2, face=5, mood="kind", marks=("beard",)),
    37: Person(skin="brown", hair="crop", colour="black", wears="coat", cloth="black", trim=CYAN, mood="weary", marks=("glasses", "stubble")),
    38: Person(woman=True, skin="fair", hair="messy", colour="red", eyes="#5e9a63", wears="pilot", cloth="sand", mood="glad"),
    39: Person(skin="pale", hair="crop", colour="white", eyes="#b8c7d6", wears="armour", cloth="wine", age=1, jaw=3, face=4, mood="stern", marks=("scar", "implant")),
    40: Person(woman=True, skin="fair", hair="long", colour="blond", eyes="#d0a136", wears="armour", cloth="white", trim=AMBER, face=8, mood="kind"),
}

LARGE, SMALL = (200, 280), (96, 96)


def inside_frame(c, margin, cut):
    """Heroes stand in the frame of their grade, within its lines."""
    c.box(margin, margin, cuts=(0, cut, 0, cut))
    c.pen.clip()


@picture("hero/large/hero-%d.png", *LARGE, each=HEROES)
def hero_large(c, person):
    inside_frame(c, 6, 18)
    bust(c, person, 100, 130, 1.34)


@picture("hero/small/hero-%d.png", *SMALL, each=HEROES)
def hero_small(c, person):
    inside_frame(c, 4, 9)
    bust(c, person, 48, 53, 0.68)


def grade_frame(c, grade, margin, cut):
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
    grade_frame(c, grade - 1, 6, 20)


@picture("hero/small/hero-grade-%d.png", *SMALL, each=range(1, 10))
def frame_small(c, grade):
    grade_frame(c, grade - 1, 4, 11)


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
    101: Person(skin="tan", hair="long", colour="ash", wears="cloak", cloth="sand", age=2, mood="weary", marks=("beard",)),
    121: Person(skin="fair", hair="messy", colour="red", wears="pilot", cloth="sand", eyes="#5d8a4e", jaw=-2, mood="glad", marks=("headset",)),
    122: Person(woman=True, skin="brown", hair="braids", colour="black", wears="pilot", cloth="rust", trim=AMBER, mood="keen", marks=("paint",)),
    123: Person(skin="olive", hair="buzz", colour="black", wears="coat", cloth="steel", jaw=5, mood="stern", marks=("stubble", "patch")),
    124: Person(woman=True, skin="pale", hair="bun", colour="silver", wears="armour", cloth="plum", age=1, mood="weary", marks=("scar",)),
    102: Person(skin="fair", hair="bald", colour="brown", wears="pilot", cloth="green", age=1, jaw=5, mood="sly", marks=("moustache", "headset")),
    103: Person(skin="grey", hair="buzz", colour="silver", wears="armour", cloth="steel", marks=("visor",)),
    104: Person(woman=True, skin="pale", hair="back", colour="black", wears="cloak", cloth="black", trim="#c9d3de", eyes="#9a3038", mood="proud", marks=("hood",)),
    105: Person(skin="olive", hair="buzz", colour="brown", wears="armour", cloth="green", jaw=3, mood="stern", marks=("scar", "stubble", "paint"), trim=RED),
    106: Person(skin="pale", hair="side", colour="black", wears="coat", cloth="black", jaw=-3, trim=RED, mood="sly", marks=("glasses",)),
    107: Person(woman=True, skin="tan", hair="wavy", colour="red", wears="officer", cloth="wine", eyes="#5d8a4e", mood="sly", marks=("patch", "earring")),
    108: Person(skin="grey", hair="bald", colour="black", wears="cloak", cloth="rust", trim="#ffcf6a", marks=("hood", "visor")),
    109: Person(skin="grey", hair="bald", colour="black", wears="coat", cloth="navy", marks=("mask", "cap"), trim="#c9d3de"),
    110: Person(woman=True, skin="fair", hair="bun", colour="white", wears="cloak", cloth="plum", age=2, mood="weary", marks=("glasses",)),
    111: Person(skin="rust", hair="bald", colour="black", wears="armour", cloth="rust", jaw=6, mood="stern", marks=("implant", "mask"), trim=RED),
    112: Person(woman=True, skin="grey", hair="long", colour="white", wears="cloak", cloth="white", trim=CYAN, eyes="#8ff4ff", marks=("paint",)),
    113: Person(skin="pale", hair="back", colour="black", wears="officer", cloth="wine", trim="#c9d3de", eyes="#a33b3b", mood="glad", marks=("moustache", "scar")),
    114: Person(woman=True, skin="olive", hair="crest", colour="blond", wears="armour", cloth="black", trim=AMBER, mood="proud", marks=("visor",)),
    115: Person(skin="grey", hair="crop", colour="silver", wears="coat", cloth="steel", trim=CYAN, marks=("visor", "implant")),
    116: Person(woman=True, skin="pale", hair="bob", colour="white", wears="pilot", cloth="black", trim=VIOLET, eyes=VIOLET, mood="keen", marks=("paint",)),
    117: Person(skin="rust", hair="long", colour="white", wears="cloak", cloth="rust", age=2, mood="weary", marks=("beard", "implant"), trim=RED),
    118: Person(skin="fair", hair="side", colour="silver", wears="officer", cloth="black", trim=RED, age=2, mood="stern", marks=("cap", "patch")),
    119: Person(skin="grey", hair="long", colour="black", wears="armour", cloth="black", trim=VIOLET, eyes="#c9a8ff", face=1, mood="stern", marks=("hood", "mask")),
    120: Person(skin="grey", hair="bald", colour="black", wears="cloak", cloth="teal", trim="#8ff4ff", eyes="#8ff4ff", marks=("hood", "mask", "visor")),
}


def drawn_once(person, colour, paths, grey=()):
    """With a ground and a frame of its own: the same picture for several paths, and without its colours for those who are beaten."""
    def run():
        c = Canvas(*LARGE)
        c.box(1, 1, cuts=(0, 20, 0, 20)).fill(linear(0, 0, 0, 280, mix(colour, NIGHT, 0.84), mix(colour, NIGHT, 0.66), mix(colour, NIGHT, 0.9)))
        c.pen.save()
        c.pen.clip()
        soft(c, 30, 0.4, lambda s: s.oval(100, 112, 72, 84).fill(colour))
        bust(c, person, 100, 130, 1.34)
        c.pen.restore()
        c.box(1.5, 1.5, cuts=(0, 20, 0, 20)).glow_inside(colour, 8, 0.5).line(lighter(colour, 0.2), 2)
        field = c.field()
        field[:, :, :3] = (field[:, :, :3] @ [0.3, 0.59, 0.11])[:, :, None] * 0.75
        return {**{path: c for path in paths}, **{path: Canvas(*LARGE).put(field) for path in grey}}
    jobs.append(([*paths, *grey], run))


for number, person in STRANGERS.items():
    drawn_once(person, "#c2573f", ["hero/small/ns_%d.png" % number], grey=["hero/small/ns_%d_grey.png" % number])


# The wanted of the conquest, by the "image" that their table names.
CONQUEST = {
    1: Person(skin="pale", hair="crest", colour="black", wears="pilot", cloth="black", jaw=5, mood="proud", marks=("patch", "mask")),
    2: Person(skin="tan", hair="crop", colour="teal", wears="pilot", cloth="wine", trim=CYAN, jaw=2, mood="keen", marks=("implant", "paint", "headset", "earring")),
    3: Person(skin="dark", hair="messy", eyes="#6b4a22", wears="cloak", cloth="teal", trim=CYAN, jaw=-1, age=2, mood="stern", marks=("headset", "earring")),
    4: Person(skin="tan", hair="back", eyes="#8457b8", wears="cloak", cloth="green", jaw=-1, mood="stern", marks=("visor", "headset")),
    5: Person(woman=True, skin="rust", hair="wavy", colour="white", eyes="#a33b3b", wears="coat", cloth="black", trim=VIOLET, jaw=5, mood="keen", marks=("implant", "headset", "mask")),
    6: Person(skin="rust", hair="messy", colour="pink", eyes="#6b4a22", wears="coat", jaw=3, mood="weary", marks=("implant", "stubble")),
    7: Person(skin="pale", hair="crest", colour="white", wears="coat", cloth="wine", trim=VIOLET, jaw=3, age=1, mood="keen", marks=("patch",)),
    8: Person(woman=True, skin="dark", hair="tail", colour="black", wears="coat", cloth="steel", trim=CYAN, jaw=1, age=1, mood="sly", marks=("patch", "mask", "earring")),
    9: Person(skin="olive", hair="crest", colour="blond", eyes="#5d8a4e", wears="coat", cloth="steel", trim=CYAN, jaw=5, age=2, mood="weary", marks=("implant", "paint")),
    10: Person(skin="tan", hair="back", colour="blond", eyes="#6b4a22", wears="pilot", cloth="green", jaw=1, age=2, mood="proud", marks=("scar", "visor", "beard")),
    11: Person(woman=True, skin="tan", hair="tail", eyes="#6b4a22", wears="coat", cloth="white", trim=VIOLET, jaw=1, mood="proud"),
    12: Person(woman=True, skin="pale", hair="tail", wears="cloak", cloth="white", trim=CYAN, jaw=5, mood="proud", marks=("patch", "mask")),
    13: Person(skin="olive", hair="messy", colour="teal", eyes="#5d8a4e", trim=RED, jaw=2, age=1, mood="stern", marks=("beard",)),
    14: Person(woman=True, skin="tan", hair="crest", colour="teal", wears="cloak", cloth="steel", jaw=3, mood="sly", marks=("scar", "mask")),
    15: Person(skin="tan", hair="back", colour="violet", eyes="#6b4a22", wears="armour", cloth="wine", jaw=4, mood="weary"),
    16: Person(skin="rust", hair="back", colour="pink", eyes="#a33b3b", cloth="rust", trim=VIOLET, jaw=-2, age=1, mood="keen", marks=("scar", "headset")),
    17: Person(skin="grey", hair="bald", colour="red", eyes="#8457b8", wears="armour", cloth="rust", jaw=3, mood="keen", marks=("patch", "implant")),
    18: Person(woman=True, skin="olive", hair="crest", colour="white", eyes="#5d8a4e", wears="pilot", trim=VIOLET, jaw=1, mood="weary", marks=("visor", "implant", "paint", "mask")),
    19: Person(woman=True, skin="pale", hair="wavy", colour="chestnut", eyes="#8457b8", wears="pilot", cloth="sand", trim=VIOLET, jaw=-1, age=2, mood="weary", marks=("patch", "mask")),
    20: Person(woman=True, skin="brown", hair="bob", colour="red", wears="armour", cloth="white", jaw=4, age=1, mood="stern", marks=("scar", "visor")),
    21: Person(woman=True, skin="dark", hair="pixie", colour="teal", eyes="#8457b8", wears="pilot", cloth="teal", trim=VIOLET, jaw=-2, age=2, mood="sly", marks=("patch", "visor", "implant")),
    22: Person(skin="dark", hair="crest", colour="blond", eyes="#5d8a4e", wears="coat", cloth="plum", trim=RED, jaw=2, age=1, mood="stern", marks=("scar", "earring")),
    23: Person(woman=True, hair="braids", colour="pink", wears="cloak", cloth="green", trim=CYAN, jaw=5, age=2, mood="weary", marks=("implant", "mask")),
    24: Person(skin="olive", hair="crest", colour="violet", wears="coat", cloth="green", trim=VIOLET, jaw=1, age=2, mood="weary", marks=("beard", "earring")),
    25: Person(woman=True, skin="rust", hair="pixie", colour="silver", eyes="#8457b8", cloth="wine", trim=RED, jaw=2, age=2, mood="stern"),
    26: Person(skin="grey", hair="back", colour="blond", eyes="#5d8a4e", wears="coat", age=2, mood="weary", marks=("headset", "earring")),
    27: Person(skin="brown", hair="bald", colour="red", wears="coat", cloth="sand", jaw=5, age=2, mood="sly", marks=("paint", "stubble", "beard", "earring")),
    28: Person(skin="olive", hair="bald", colour="silver", eyes="#8457b8", wears="pilot", cloth="wine", trim=RED, jaw=3, age=1, mood="proud", marks=("patch", "mask")),
    29: Person(skin="olive", hair="back", colour="ash", eyes="#6b4a22", wears="cloak", cloth="teal", trim=VIOLET, jaw=-1, age=1, mood="sly", marks=("beard",)),
    30: Person(woman=True, skin="brown", hair="tail", colour="ash", eyes="#8457b8", wears="coat", cloth="teal", jaw=1, age=2, mood="proud", marks=("headset",)),
}
for number, person in CONQUEST.items():
    drawn_once(person, VIOLET, [folder + "/cq-%03d.png" % number for folder in ("img/people", "hero/small")] + ["img/asset/cq-011.png"] * (number == 11))


# The own side: the operators, who are the player's aides, and the commanders at headquarters.
OPERATORS = {
    1: Person(woman=True, skin="fair", hair="bob", colour="blue", eyes="#3f8fd0", wears="officer", cloth="navy", trim=CYAN, face=33, marks=("headset",)),
    2: Person(woman=True, skin="tan", hair="tail", colour="chestnut", eyes="#c08a2e", wears="officer", cloth="green", trim=AMBER, face=35, marks=("headset",)),
}
# 0 is for most of the time, 1 for a victory, 2 for a defeat and the breakthrough.
OPERATOR_MOODS = {(race, n): replace(person, mood=mood) for race, person in OPERATORS.items() for n, mood in enumerate(("kind", "glad", "composed"))}
COMMANDERS = {
    1: Person(skin="fair", hair="side", colour="silver", eyes="#5f93c8", wears="officer", cloth="navy", trim=CYAN, age=1, face=2, marks=("stubble",)),
    2: Person(woman=True, skin="brown", hair="braids", colour="black", eyes="#c08a2e", wears="armour", cloth="green", trim=AMBER, face=8, marks=("earring",)),
}


@picture("img/asset/npc-oper-small-r%d-%d.png", 160, 160, each=OPERATOR_MOODS)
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
    102: Person(skin="tan", hair="buzz", colour="ash", wears="pilot", cloth="sand", age=1, jaw=4, mood="weary", marks=("beard",)),
    103: Person(skin="pale", hair="curls", colour="white", wears="coat", cloth="steel", age=2, mood="kind", marks=("glasses",)),
    104: Person(woman=True, skin="brown", hair="braids", colour="black", wears="officer", cloth="teal", trim=CYAN, marks=("implant",)),
    105: Person(woman=True, skin="pale", hair="bun", colour="silver", wears="officer", cloth="white", age=1),
    106: Person(skin="dark", hair="crop", colour="black", wears="coat", cloth="wine", mood="keen", marks=("glasses",)),
    107: Person(woman=True, skin="olive", hair="wavy", colour="black", wears="cloak", cloth="plum", mood="sly", marks=("earring",)),
    108: Person(skin="fair", hair="messy", colour="blond", wears="armour", cloth="steel", trim=CYAN, mood="keen", marks=("scar",)),
    109: Person(skin="grey", hair="bald", colour="black", wears="cloak", cloth="black", trim=RED, mood="stern", marks=("hood", "mask")),
    110: Person(skin="rust", hair="back", colour="white", wears="officer", cloth="black", trim=RED, age=1, mood="proud", marks=("patch",)),
}


@picture("img/asset/npc-oper-big-r%d-%d.png", 320, 400, each=OPERATOR_MOODS)
@picture("img/asset/npc-r%d-%s.png", 320, 400, each={(race, str(key)): SPEAKERS[key] for key in SPEAKERS for race in ((0, 1) if key == 101 else (0,))})
def speaker(c, person):
    bust(c, person, 160, 168, 1.9)
