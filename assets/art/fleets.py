"""Fleets in battle: their ships as they are seen there, what they stand on, and how they are placed."""
from xml.etree import ElementTree

from canvas import Canvas, clear, radial
from palette import *
from recipe import picture, sheet, written
from ships import ALL, PIRATES, flames, plan_of, ship

# The battle looks from the own side (up to the right) towards the enemy (down to the left).
HEADINGS = {1: 69, 2: 249}
SIDES = {1: "#3ec6ff", 2: "#ff5a3c"}
WAVES, MONSTERS, GROUNDS = 38, 37, 904
HULL_SHEETS = {1: 31, 2: 33, 3: 35}
BATTLE = [(race, kind, side) for race, kind in ALL for side in HEADINGS]


def in_battle(c, race, kind, side, plume=75):
    """A little ahead of the middle, to leave room for its plume, which tells the side from afar."""
    length, turn, ahead = plan_of(race, kind)["length"], HEADINGS[side], plume / 8 if side == 1 else -plume / 8
    size, x, y = 0.385 * (1.56 - 0.56 * length / 380), c.width / 2 + ahead, c.height / 2 - ahead / 7
    flames(c, race, kind, x, y, size, turn, 42, plume / length, SIDES[side], half=10)
    ship(race, kind).seen(c, x, y, size, turn=turn, pitch=42, glow=3)


@picture("img/asset/f-rm-r%d-t%d-d%d.png", 160, 108, each=BATTLE)
def battle(c, race, kind, side):
    in_battle(c, race, kind, side)


@picture("img/asset/f-rm-npc1-t%d-d2.png", 160, 108, each=(1, 2, 3, 4, 5))
def pirate(c, kind):
    in_battle(c, PIRATES, kind if kind < 5 else 13, 2)


@picture("img/asset/f-rm-npc1-t1-d12.png", 160, 108)
def unknown_pirate(c):
    in_battle(c, PIRATES, 1, 2)


@sheet("img/eff_battle/effectset_%d", each={number: race for race, number in HULL_SHEETS.items()})
def fleets(race):
    """The ships of the battle field, each about as large as it is shown there: the leader "wr<race>t<class>s<side>_1.png" and, with an "e", its escort."""
    frames = {}
    for kind in (1, 2, 3, 4, 11, 12, 13, 14):
        for side in HEADINGS:
            for mark, scale in (("", 1), ("e", 0.4)):
                frame = Canvas(192 * scale, 80 * scale, scale=scale)    # fifty are drawn in a frame: no empty margin
                in_battle(frame, race, kind, side, plume=120)
                frames["wr%dt%ds%d%s_1.png" % (race, kind, side, mark)] = frame
    return frames


@sheet("img/eff_battle/effectset_%d", each=[WAVES])
def blast_wave(_):
    wave = Canvas(256, 160)
    wave.pen.translate(128, 80)
    wave.pen.scale(1, 0.62)
    wave.circle(0, 0, 126).fill(radial(0, 0, 126, *(clear("#ffb070", alpha) for alpha in (0, 0, 0, 0, 0, 0.04, 0.12, 0.3)), clear(WHITE, 0.9), clear(AMBER, 0)))
    return {"wfleetwave_1.png": wave}


@sheet("img/eff_battle/effectset_%d", each=[GROUNDS])
def grounds(_):
    """What a fleet stands on: a faint field in its side's colour, by which fleets are told apart from afar."""
    frames = {}
    for side, colour in SIDES.items():
        field = frames["wground%d_1.png" % side] = Canvas(256, 136)
        field.pen.translate(128, 68)
        field.pen.rotate(-0.14)
        field.pen.scale(1, 0.46)
        field.circle(0, 0, 108).fill(radial(0, 0, 108, *(clear(colour, alpha) for alpha in (0.20, 0.17, 0.14, 0.12, 0.12, 0.15, 0.26, 0))))
    return frames


# --- How each kind of fleet is put together ---

# Where the five ships of the own side stand: the leader, who is the last to go, and its escort. The enemy's are turned round.
WEDGE = [(8, 0), (-60, 26), (26, -44), (-58, -34), (74, 28)]
FLAGSHIPS = {"lioness": 13, "longbow": 12, "bulwark": 14, "dawn": 11}   # of the heroes who have one, and their hulls
LEADERS, ESCORT = {1: 1.35, 2: 1.4, 3: 1.5, 4: 1.6}, 1.35    # sizes, by class


def piece(key, batch, **more):
    return {"key": key, "batch": batch, "frame": 1, "per": 1, "loop": -1, "def": -1, "posrate": -1, "timerate": -1, **more}


WAVE = piece("fleetwave", WAVES, state=-1, scale=-1, loop=1, per=0.9, alphato=0)


def fleet_look(race, side, kind, flagship=None):
    """Each ship twice: the entry with "def" 1 is never drawn, but counted."""
    turn = 1 if side == 1 else -1
    leader = piece("r%dt%ds%d" % (race, flagship or kind, side), HULL_SHEETS[race], scale=1.8 if flagship else LEADERS[kind % 10])
    escort = piece("r%dt%ds%de" % (race, kind, side), HULL_SHEETS[race], scale=ESCORT)
    ships = [{**(escort if number else leader), "idx": number + 1, "rx": turn * x, "ry": turn * y} for number, (x, y) in enumerate(WEDGE)]
    ships.sort(key=lambda ship: -ship["ry"])    # the nearest is drawn last
    return [piece("ground%d" % side, GROUNDS, ry=-6)] + ships + [{**ship, "def": 1} for ship in ships] + [WAVE]


def monster_look(image):
    """Shots aim 149 points left of a fleet's middle and 40 below: there is a boss's head, and the first of its brood."""
    if image > 300:
        return [piece("mon%d" % image, MONSTERS, rx=-30, ry=-5, scale=1.25), WAVE]
    return [piece("ground2", GROUNDS, rx=-48, ry=-2, scale=1.2)] + [piece("mon%d" % (300 + image), MONSTERS, rx=x, ry=y, scale=0.3) for x, y in ((10, 60), (-75, 20), (30, 0), (-135, -38), (-35, -45))] + [WAVE]


@written("data/vqeff_%s.xml", each=["fleet"])
def looks(_):
    made = {"mon%ds2" % image: monster_look(image) for number in range(1, 6) for image in (number, 300 + number)}
    for race in HULL_SHEETS:
        for side in (1, 2):
            for kind in LEADERS:
                made["fleet-r%d-s%d-1%d00" % (race, side, kind)] = fleet_look(race, side, kind)
                made["fleet-r%d-s%d-1%d11" % (race, side, kind)] = fleet_look(race, side, 10 + kind)
            for name, hull in FLAGSHIPS.items():
                made["fleet-r%d-s%d-%s" % (race, side, name)] = fleet_look(race, side, 1, flagship=hull)
    root = ElementTree.Element("eff_fleet")
    for key, pieces in made.items():
        effect = ElementTree.SubElement(root, "eff", id=key)
        for attributes in pieces:
            ElementTree.SubElement(effect, "sprite", {name: str(value) for name, value in attributes.items()})
    ElementTree.indent(root)
    return ElementTree.tostring(root, encoding="unicode")
