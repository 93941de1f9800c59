"""Ships: four classes and their hyper ships, of two races and of the pirates, each built once from mirrored parts and then seen from several sides."""
import functools
import math

import numpy

from canvas import Canvas, clear, lighter, linear, mix, rgba
from palette import *
from recipe import picture, sheet
from relief import Relief

# Per class: length, half width of the body at bow, shoulder, waist and stern, wings (from, to, span, sweep), pods (x, y, length, radius),
# towers up the spine, engines, guns a side. 11 to 14 are the hyper ships of the classes 1 to 4.
CLASSES = {
    1: dict(length=236, body=(5, 15, 17, 18), wings=[(0.30, 0.50, 34, 22), (0.62, 0.95, 62, 26)], pods=[], towers=1, engines=2, guns=2),
    2: dict(length=300, body=(8, 28, 24, 30), wings=[(0.28, 0.62, 50, 40)], pods=[(42, 0.82, 96, 10)], towers=2, engines=3, guns=4),
    3: dict(length=350, body=(10, 30, 50, 58), wings=[(0.62, 0.98, 84, 50)], pods=[(30, 0.24, 90, 9)], towers=4, engines=5, guns=7),
    4: dict(length=376, body=(34, 62, 46, 68), wings=[(0.06, 0.30, 80, -22), (0.72, 0.97, 94, 12)], pods=[(80, 0.50, 200, 10)], towers=4, engines=5, guns=8),
    11: dict(length=280, body=(3, 18, 10, 26), wings=[(0.05, 0.42, 66, -52), (0.55, 0.98, 78, 64)], pods=[], towers=2, engines=3, guns=4),
    12: dict(length=330, body=(6, 22, 46, 30), wings=[(0.20, 0.95, 88, 100)], pods=[(58, 0.62, 150, 9)], towers=3, engines=4, guns=6),
    13: dict(length=366, body=(18, 34, 24, 54), wings=[(0.04, 0.34, 60, -30), (0.52, 0.98, 92, 74)], pods=[(40, 0.46, 130, 9)], towers=4, engines=5, guns=7),
    14: dict(length=384, body=(14, 52, 34, 60), wings=[(0.02, 0.30, 72, -40), (0.40, 0.62, 90, 20), (0.74, 0.99, 90, 40)], pods=[(52, 0.28, 130, 10)], towers=5, engines=5, guns=8),
}
MIDDLE = 100        # of a field 200 wide and 400 long, the bow up


@functools.lru_cache(maxsize=4)
def ship(race, kind):
    plan, look = CLASSES[kind], RACES[race]
    relief = Relief(200, 400, "%d/%d" % (race, kind))
    length, pick = plan["length"], relief.random
    bow = 200 - length / 2
    at = lambda share: bow + share * length
    nose, shoulder, waist, stern = plan["body"]
    hull, dark, trim, light = look["hull"], look["dark"], look["trim"], look["light"]
    angular = race == 1

    def outline(c, grow=0.0, start=0.0, end=1.0):
        half = [(nose, 0.0), (shoulder * 0.9, 0.24), (shoulder, 0.42), (waist, 0.66), (stern, 0.86), (stern * 0.7, 1.0)]
        half = [(max(1.5, x * (1 + grow)), at(start + (end - start) * y)) for x, y in half]
        points = [(MIDDLE + x, y) for x, y in half] + [(MIDDLE - x, y) for x, y in reversed(half)]
        c.shape(*points) if angular else c.curve(*points)
        c.fill("#ffffff")

    # Wings and pods first, the body over them.
    for start, end, span, sweep in plan["wings"]:
        def wing(c, start=start, end=end, span=span, sweep=sweep):
            tip = (end - start) * length * 0.34
            points = [(MIDDLE, at(start)), (MIDDLE + span, at(start) + sweep), (MIDDLE + span * 1.04, at(start) + sweep + tip), (MIDDLE + 6, at(end))]
            c.shape(*points) if angular else c.curve((MIDDLE, at(start)), (MIDDLE + span * 0.7, at(start) + sweep * 0.45), points[1], points[2], (MIDDLE + span * 0.5, at(end) - 6), points[3])
            c.fill("#ffffff")
        relief.add(wing, 9, mix(hull, dark, 0.25), bevel=4)
        relief.paint(lambda c, s=start, p=span, w=sweep: c.shape((MIDDLE + p * 0.72, at(s)), (MIDDLE + p * 0.86, at(s)), (MIDDLE + p * 0.86, at(1)), (MIDDLE + p * 0.72, at(1))).fill("#ffffff"), trim, 0.8)
        relief.shine(lambda c, s=start, e=end, p=span, w=sweep: c.shape((MIDDLE + p * 1.01, at(s) + w + 3), (MIDDLE + p * 1.01, at(s) + w + (e - s) * length * 0.3), closed=False).line("#ffffff", 2.4), light, 1.0)
    for x, y, size, radius in plan["pods"]:
        def pod(c, x=x, y=y, size=size, radius=radius, grow=0):
            c.rounded(MIDDLE + x - radius - grow, at(y) - size / 2, 2 * (radius + grow), size, radius if not angular else 3).fill("#ffffff")
        relief.add(pod, 17, mix(hull, trim, 0.15), bevel=radius * 0.7)
        relief.shine(lambda c, x=x, y=y, s=size, r=radius: c.rounded(MIDDLE + x - r * 0.6, at(y) + s / 2 - 6, r * 1.2, 5, 2).fill("#ffffff"), light, 1.3)
    relief.add(outline, 20, hull, bevel=9)
    relief.add(lambda c: outline(c, -0.42, 0.16, 0.95), 28, mix(hull, trim, 0.22), bevel=6, base=18)

    # Plates, grooves and small works.
    for _ in range(int(length / 7)):
        y, x = at(0.08 + 0.88 * pick.random()), pick.uniform(2, stern * 0.9)
        wide, long = pick.uniform(4, 16), pick.uniform(5, 22)
        tone = mix(hull, dark if pick.random() < 0.55 else trim, pick.uniform(0.12, 0.4))
        relief.paint(lambda c: c.box(MIDDLE + x, y, wide, long).fill("#ffffff"), tone, 0.75)
    for share in [0.14 + 0.09 * i + 0.03 * pick.random() for i in range(9)]:
        relief.carve(lambda c: c.box(MIDDLE - 95, at(share), 190, 1.2).fill("#ffffff"), 2.0)
    relief.carve(lambda c: c.box(MIDDLE + max(4, waist * 0.55), at(0.1), 1.2, length * 0.8).fill("#ffffff"), 2.0)
    for _ in range(int(length / 16)):
        y, x = at(0.2 + 0.72 * pick.random()), pick.uniform(0, waist * 0.62)
        high = pick.uniform(1, 3)
        relief_top = float(relief.height[int(y), min(199, int(MIDDLE + x))])
        if relief_top > 12:
            relief.add(lambda c: c.box(MIDDLE + x, y, pick.uniform(3, 8), pick.uniform(3, 9)).fill("#ffffff"), relief_top + high, mix(hull, trim, pick.uniform(0.2, 0.6)), bevel=0, base=relief_top)

    # Towers with the bridge on the last, guns along the sides, engines, windows.
    for index in range(plan["towers"]):
        y, half = at(0.40 + 0.46 * index / max(1, plan["towers"])), max(5, waist * (0.34 - 0.04 * index))
        relief.add(lambda c: c.box(MIDDLE - half, y, 2 * half, length * 0.085, cut=3 if angular else 0).fill("#ffffff") if angular
                   else c.oval(MIDDLE, y + length * 0.045, half, length * 0.05).fill("#ffffff"), 34 + 5 * index, mix(hull, trim, 0.5), bevel=2, base=26)
        relief.shine(lambda c: c.box(MIDDLE - half * 0.7, y + 2, half * 1.4, 2).fill("#ffffff"), light, 0.9)
    for index in range(plan["guns"]):
        y = at(0.24 + 0.6 * index / max(1, plan["guns"]))
        x = MIDDLE + max(7, (shoulder + waist) / 2 * 0.72)
        relief.add(lambda c: c.circle(x, y, 3.6).fill("#ffffff"), 30, mix(dark, trim, 0.35), bevel=0, base=22)
        relief.add(lambda c: c.box(x - 0.9, y - 11, 1.8, 11).fill("#ffffff"), 29, mix(dark, trim, 0.5), bevel=0, base=26)
    engines = plan["engines"]
    for index in range(engines):
        x = MIDDLE + (index - (engines - 1) / 2) * (2 * stern * 0.72 / max(1, engines))
        relief.add(lambda c: c.box(x - 5, at(0.95), 10, length * 0.06).fill("#ffffff"), 20, dark, bevel=1, mirror=False)
        relief.shine(lambda c: c.box(x - 3.6, at(0.985), 7.2, length * 0.028).fill("#ffffff"), light, 1.6, mirror=False)
    for _ in range(int(length / 5)):
        y, x = at(0.12 + 0.8 * pick.random()), pick.uniform(0, stern)
        relief.shine(lambda c: c.box(MIDDLE + x, y, 1.2, 2.2).fill("#ffffff"), "#fff3cf", 0.75)
    return relief


ALL = [(race, kind) for race in (1, 2) for kind in (1, 2, 3, 4)]
PIRATES = 3


def flames(c, race, kind, x, y, size, turn, pitch, reach=0.20):
    """A plume behind each engine, in the direction of the stern."""
    plan, across, along = CLASSES[kind], math.radians(turn), math.sin(math.radians(pitch))
    plumes, engines = c.layer(), plan["engines"]

    def spot(side, back):
        return (x + (side * math.cos(across) - back * math.sin(across)) * size,
                y + (side * math.sin(across) + back * math.cos(across)) * size * along - 9 * size * math.cos(math.radians(pitch)))
    for index in range(engines):
        side = (index - (engines - 1) / 2) * (2 * plan["body"][3] * 0.72 / engines)
        start, end = plan["length"] * 0.49, plan["length"] * (0.5 + reach)
        colour = RACES[race]["light"]
        fade = linear(*spot(side, start), *spot(side, end), lighter(colour, 0.5), clear(colour, 0.7), clear(colour, 0.2), clear(colour, 0))
        plumes.shape(spot(side - 4, start), spot(side + 4, start), spot(side + 1, end), spot(side - 1, end)).fill(fade)
    soft = plumes.layer().lay(plumes)
    c.lay(soft, 0.9, blur=5 * size, add=True).lay(plumes, 0.8, blur=0.8, add=True)


def view(c, race, kind, x, y, turn, pitch, room):
    """As large as the room for a class allows: small ships stay visibly smaller."""
    size = room * (1.34 - 0.36 * CLASSES[kind]["length"] / 380)
    flames(c, race, kind, x, y, size, turn, pitch)
    ship(race, kind).seen(c, x, y, size, turn=turn, pitch=pitch, glow=3)


@picture("img/asset/f-rn-r%d-t%d-d2.png", 400, 240, each=ALL)
@picture("img/asset/f-rl-r%d-t%d-d2.png", 200, 120, each=ALL, scale=0.5)
def portrait(c, race, kind):
    view(c, race, kind, 214, 124, 62, 42, 0.92)


@picture("img/asset/f-pn-r%d-t%d-d2.png", 400, 240, each=ALL)
def blueprint(c, race, kind):
    """From above, in lines of light on a grid."""
    for x in range(20, 400, 20):
        c.shape((x, 0), (x, 240), closed=False).line(CYAN, 1, 0.10 if x % 100 else 0.22)
    for y in range(20, 240, 20):
        c.shape((0, y), (400, y), closed=False).line(CYAN, 1, 0.10 if y % 100 else 0.22)
    body = ship(race, kind)
    down, right = numpy.gradient(body.height)
    edges = numpy.clip(numpy.hypot(down, right) * 0.16, 0, 1) * (body.height > 0)
    ink = numpy.clip(edges + 0.16 * (body.height > 0), 0, 1)
    drawing = Canvas(200, 400).put(numpy.dstack([ink * part for part in rgba(CYAN)[:3]] + [ink]))
    c.pen.translate(200, 120)
    c.pen.rotate(math.pi / 2)
    c.paste(drawing, -98, -196, 196, 392)


# The battle looks from the own side (up to the right) towards the enemy (down to the left).
HEADINGS = {1: 69, 2: 249}
BATTLE = [(race, kind, side) for race, kind in ALL for side in HEADINGS]


def in_battle(c, race, kind, side):
    view(c, race, kind, c.width / 2, c.height / 2, HEADINGS[side], 42, 0.36)


@picture("img/asset/f-rm-r%d-t%d-d%d.png", 160, 108, each=BATTLE)
def battle(c, race, kind, side):
    in_battle(c, race, kind, side)


@picture("img/asset/f-rm-npc1-t%d-d2.png", 160, 108, each=(1, 2, 3, 4, 5))
def pirate(c, kind):
    in_battle(c, PIRATES, kind if kind < 5 else 13, 2)


@picture("img/asset/f-rm-npc1-t1-d12.png", 160, 108)
def unknown_pirate(c):
    in_battle(c, PIRATES, 1, 2)


@sheet("img/eff_battle/effectset_%d", each={31: 1, 33: 2, 35: PIRATES})
def fleets(race):
    """The ships of the battle field: "wr<race>t<class>s<side>_1.png"."""
    frames = {}
    for kind in CLASSES:
        for side in HEADINGS:
            frame = Canvas(160, 80)     # fifty are drawn in a frame: no empty margin
            in_battle(frame, race, kind, side)
            frames["wr%dt%ds%d_1.png" % (race, kind, side)] = frame
    return frames
