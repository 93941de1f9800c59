"""Badges of what has no body: skills, abilities, equipment, research, formations."""
from brushes import *
from canvas import lighter
from palette import *
from recipe import picture, table

FLAME = "#ff8a45"


def numbers(records, *fields):
    return [tuple(int(record.findtext(field)) for field in fields) for record in records]


def badge(c, form, colour, sign, level=0):
    plate(c, colour, form)
    glyph(c, sign, lighter(colour, 0.55), 50, 45 if level else 50, 54 if form == "box" else 46)
    pips(c, level, y=84)


# --- Heroes ---

# The colour tells what a skill is for. Its advanced form, 100 higher, has the same sign and a star.
SKILLS = {number: (colour, sign) for colour, signs in {
    GREY: {0: "minus"},
    RED: {11: "crosshairs", 41: cannon, 42: "braille", 43: "gavel", 44: "exclamation", 71: "chain-broken", 77: "arrows-alt", 78: "scissors", 79: fighter, 80: "bullseye",
          81: "reply", 82: "compass", 83: "anchor", 84: missile, 901: "bug", 902: "tint"},
    FLAME: {51: "fire", 52: "bomb", 53: "podcast", 54: "bug", 55: "sun-o"},
    VIOLET: {21: "bolt", 22: "magic", 23: "lock", 24: "sign-in", 25: "eye-slash", 31: "unlock", 67: "microphone-slash", 68: "cloud", 73: "clone"},
    CYAN: {26: "tachometer", 61: "music", 62: "shield", 63: "forward", 64: "eye", 65: "heartbeat", 74: "flag", 76: "users"},
    GREEN: {72: "wrench", 75: "eraser", 85: "medkit", 86: "life-ring"},
}.items() for number, sign in signs.items()}


@icon("img/icon/i-skill-%d.png", 64, each=[0] + [number for number, in numbers(table("skill"), "id")])
def skill(c, number):
    badge(c, "box", *(SKILLS.get(number) or SKILLS.get(number - 100) or (LINE, "star")))
    if 100 < number < 200:
        c.box(3, 3, 94, 94, cuts=(0, 16, 0, 16)).line(GOLD, 4)
        solid(c.star(19, 19, 14, 6), sheen(GOLD, 5, 35))


@icon("img/icon/i-leader-%d.png", 64, each={
    0: (GREY, "minus"), 3001: (RED, swords), 3002: (CYAN, "shield"), 3003: (GREEN, "forward"), 3004: (AMBER, "crosshairs"), 3005: (AMBER, "clock-o"),
    **{3005 + kind: (colour, sign) for kind, (sign, colour) in WEAPONS.items()}, 3010: (VIOLET, "eye"), 3162: (FLAME, "refresh"), 3511: (GOLD, "star"),
    3421: (RED, "bullhorn"), 3431: (CYAN, "hand-paper-o")})
def leader(c, colour, sign):
    badge(c, "shield", colour, sign)


@icon("img/icon/i-ab-%d.png", 48, each=dict(enumerate((
    (GREY, "minus"), (RED, swords), (CYAN, "shield"), (GREEN, "compass"), (FLAME, "crosshairs"), (MIST, "cubes"), (CYAN, "wrench"), (GOLD, "database"), (LINE, "diamond"),
    (VIOLET, "flask"), (AMBER, "university"), (GREEN, "map"), (VIOLET, "graduation-cap")))))
def ability(c, colour, sign):
    badge(c, "round", colour, sign)


@picture("img/icon/i-g-hero-%s.png", 120, 24, each=range(1, 10))
@picture("img/icon/i-g-tron-%d.png", 120, 24, each=range(1, 10))
def grade(c, stars):
    step = min(20, 98 / max(1, stars - 1))
    reach = min(60, (stars - 1) / 2 * step + 14)
    c.rounded(60 - reach, 0, 2 * reach, 24, 12).fill(NIGHT, 0.72)
    for index in range(stars):
        c.star(60 + (index - (stars - 1) / 2) * step, 13, 10, 4.6).line(INK, 2.5).fill(sheen(GRADES[stars - 1] if stars > 5 else GOLD, 2, 26))


# --- Equipment and research ---

EQUIPMENT = {
    **{number: (WEAPONS[kind][1], WEAPONS[kind][0], level) for number, kind, level in numbers(table("weapon"), "ID", "Type1", "Lv")},
    **{number: (GRADES[level], "shield", level) for number, level in numbers(table("armor"), "ID", "Lv")},
    **{number: (GRADES[level], "fire", level) for number, level in numbers(table("engine"), "ID", "Lv")},
    **{number: (GRADES[level], ("cubes", "bullseye", "arrows", "circle-o-notch", "eye-slash")[kind % 1000 - 1], level) for number, kind, level in numbers(table("device"), "id", "type", "lv")},
    **{number: (AMBER if hyper else LINE, hull(kind), 0 if hyper else number % 10) for number, kind, hyper in numbers(table("ship"), "ID", "type", "hyper")},
    "w-0": (GREY, cannon), "a-0": (GREY, "shield"), "e-0": (GREY, "fire"), "d-0": (GREY, "cog"),
}
# What buildings and research raise: its colour and sign, and the name of its small icon.
EFFECTS = {
    "goldplus": (GOLD, "database", "gold-point"), "mineralplus": ("#7fb2d9", "cubes", "mineral-point"), "energyplus": ("#9be85a", "battery-full", "energy-point"),
    "researchpoint": (CYAN, "flask", "research-point"), "productionpoint": (FLAME, "industry", "production-point"), "allpoint": (GREEN, "line-chart", "all-point"),
    "elements": (VIOLET, "tint", "elements"), "productioncost": (AMBER, "tag", "production-cost"),
    **{name: (WEAPONS[kind][1], WEAPONS[kind][0], name) for kind, name in enumerate(("beam", "missile", "fighter", "cannon"), 1)},
    **{name: (MIST, hull(kind), name) for kind, name in enumerate(("cruiser", "destroyer", "battleship", "mothership"), 1)},
}
RESEARCH = {int(line.findtext("ID")): EFFECTS[line.findtext("EffectIcon")][:2] for line in table("research")}


@icon("img/icon_equ/eq-%s.png", 80, each=EQUIPMENT)
def equipment(c, *look):
    badge(c, "box", *look)


@icon("img/icon_rch/i-rg-%d.png", 80, each=RESEARCH)
@icon("img/icon_rch/%s.png", 80, each={"no": (GREY, "question")})
def research(c, *look):
    badge(c, "six", *look)


SYSTEMS = dict(enumerate(((GREY, "question"), (GOLD, "database"), (LINE, "cubes"), (VIOLET, "tint"), (GREEN, "heartbeat"), (RED, "bullhorn"), (CYAN, "shield"),
                          (MIST, "moon-o"), ("#8a5cff", "circle-o-notch"))))


@icon("img/icon/system_icon_%d.png", 80, each=SYSTEMS)
def system(c, colour, sign):
    badge(c, "round", colour, sign)


# --- Small signs without a ground ---

BY_LETTER = dict(zip("BMFC", WEAPONS.values()))
UPGRADES = {0: "question", 101: "heart", 102: swords, 103: "tag", **{110 + kind: sign for kind, (sign, _) in WEAPONS.items()}}
SIGNS = {
    **{"i-" + name: (colour, sign) for colour, sign, name in EFFECTS.values()},
    **{"i-attack-%d" % kind: (colour, sign) for kind, (sign, colour) in WEAPONS.items()},
    **{family + letter: (colour, sign) for family in ("i-boss-fea-", "weapon-") for letter, (sign, colour) in BY_LETTER.items()},
    **{"ship-" + letter: (MIST, hull(kind)) for kind, letter in enumerate("CDBM", 1)}, "ship-N": (GREY, hull(2)),
    "i-tron": (MIST, "microchip"), "i-tron-job": (GREEN, "graduation-cap"), "i-tron-eng": (AMBER, "flag"), "i-tron-ex": (VIOLET, "level-up"), "i-tron-pla": (GOLD, "university"),
    "i-tron-all": (WHITE, "asterisk"), "i-tron-att": (RED, swords), "i-tron-def": (CYAN, "shield"), "i-tron-skill": (FLAME, "magic"),
    **{"i-up-att-%d" % code: (CYAN, sign) for code, sign in UPGRADES.items()}, **{"i-up-att-%d" % (120 + kind): (GREEN, sign) for kind, (sign, _) in WEAPONS.items()},
    "i-war-balance-0": (MIST, "minus"), "i-war-balance-a1": (GREEN, "angle-up"), "i-war-balance-a2": (GREEN, "angle-double-up"),
    "i-war-balance-d1": (RED, "angle-down"), "i-war-balance-d2": (RED, "angle-double-down"),
    "i-league-endstatus-1": (GREEN, "arrow-up"), "i-league-endstatus-2": (MIST, "minus"), "i-league-endstatus-3": (RED, "arrow-down"),
    **{"i-mt-%d" % number: (CYAN, sign) for number, sign in enumerate(("star", swords, "rocket", "graduation-cap", "user", "globe", "flask", "paw", "compass", "flag", "users", "microchip"), 1)},
    "not_img": (GREY, "question"),
}


@icon("img/icon/%s.png", 40, each=SIGNS)
@icon("img/asset/%s.png", 40, each={"i-attack-1": SIGNS["i-attack-1"]})
@icon("img/deco/%s.png", 40, each={"not_img": SIGNS["not_img"]})
def small_sign(c, colour, sign):
    glyph(c, sign, colour, size=76)


# --- Formations ---

def cell_of(code):
    """Column and row on the field, as the game reads a position."""
    place = code if 20 <= code <= 29 else code + 1
    return 3 - place % 10, 2 - place // 10


FORMATIONS = {int(record.findtext("id")): ([cell_of(int(position.text)) for position in record.iter("position")],) for record in table("formation")}


@icon("img/asset/f-%d.png", 96, each={0: ([],), **FORMATIONS})
@icon("img/asset/f-i-%d.png", 48, each={0: ([],), **FORMATIONS})
@icon("img/asset/f-p-%d.png", 240, each=FORMATIONS)
def formation(c, cells):
    plate(c, LINE if cells else GREY)
    for column in range(3):
        for row in range(3):
            x, y = 25 + column * 25, 75 - row * 25
            if (column, row) in cells:
                aura(c, CYAN, 0.6, x, y, 15)
                c.shape((x, y - 10), (x + 8, y + 8), (x, y + 4), (x - 8, y + 8)).fill(sheen(lighter(CYAN, 0.4), y - 10, y + 20))
            else:
                c.circle(x, y, 2).fill(LINE, 0.6)


@icon("img/icon_equ/eq-%d.png", 80, each={number: (*FORMATIONS[number], level) for number, level in numbers(table("formation"), "id", "lv")})
def formation_technology(c, cells, level):
    colour = GRADES[level + 1]
    plate(c, colour)
    for column in range(3):
        for row in range(3):
            x, y = 28 + column * 22, 64 - row * 21
            if (column, row) in cells:
                c.shape((x, y - 10), (x + 8, y + 8), (x, y + 4), (x - 8, y + 8)).fill(sheen(lighter(colour, 0.55), y - 10, y + 20))
            else:
                c.circle(x, y, 2).fill(LINE, 0.6)
    pips(c, level, y=84)
