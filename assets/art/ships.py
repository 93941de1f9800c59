"""Ships: four classes and their hyper ships, of two races and of the pirates, each built once from mirrored parts and then seen from several sides."""
import functools
import math

import numpy

from canvas import Canvas, clear, lighter, linear, mix, rgba
from palette import *
from recipe import picture
from relief import Relief

# How the races build. The Federation: straight edges, wedges and twin hulls. The Alliance: rounded like things of the sea, rings and domes.
# Pirates: claws and spikes. Each part is (form, height, tone, ...) on the right side and is mirrored; x is counted from the middle, y runs from
# the bow (0) to the stern (1). Forms: "flat" and "soft" go through points, "ball" has (x, y, half width, half length), "ring" has (x, y, radius, width).
# Tones: 0 the hull, 1 its trim, -1 in the shade, "sign" the colours of the race. Engines are (x, y).
PLANS = {
    (1, 1): dict(length=236, engines=((8, 0.99),), guns=2, parts=(
        ("flat", 9, 0, (8, 0.40), (62, 0.84), (64, 0.99), (14, 0.90)), ("flat", 11, "sign", (36, 0.64), (62, 0.84), (64, 0.99), (44, 0.95)), ("flat", 10, 1, (4, 0.20), (24, 0.33), (24, 0.38), (8, 0.36)),
        ("flat", 20, 0, (0, 0), (6, 0.12), (13, 0.45), (18, 0.80), (13, 1), (0, 1)), ("flat", 29, 1, (0, 0.38), (6, 0.44), (9, 0.76), (0, 0.82)))),
    (1, 2): dict(length=300, engines=((7, 0.95), (47, 1.0)), guns=4, parts=(
        ("flat", 12, -1, (8, 0.50), (40, 0.44), (40, 0.58), (8, 0.72)), ("flat", 10, -1, (8, 0.80), (40, 0.76), (40, 0.84), (8, 0.90)),
        ("flat", 20, 0, (43, 0.14), (52, 0.30), (56, 0.94), (50, 1), (40, 1), (36, 0.92), (36, 0.30)), ("flat", 24, "sign", (41, 0.30), (50, 0.33), (52, 0.56), (40, 0.56)),
        ("flat", 22, 0, (0, 0), (9, 0.18), (15, 0.50), (18, 0.88), (12, 0.95), (0, 0.95)), ("flat", 32, 1, (0, 0.34), (7, 0.40), (10, 0.74), (0, 0.80)))),
    (1, 3): dict(length=350, engines=((9, 0.98), (30, 0.98)), guns=6, parts=(
        ("flat", 14, 0, (10, 0.66), (88, 0.24), (97, 0.28), (97, 0.40), (74, 0.72), (12, 0.92)), ("flat", 17, "sign", (70, 0.35), (88, 0.24), (97, 0.28), (97, 0.40), (84, 0.58)),
        ("flat", 18, 1, (40, 0.54), (46, 0.48), (50, 0.60), (50, 0.86), (42, 0.86)), ("flat", 22, 0, (0, 0), (8, 0.04), (14, 0.30), (17, 0.62), (40, 0.76), (42, 0.95), (34, 1), (0, 1)),
        ("flat", 31, 0, (0, 0.30), (7, 0.34), (11, 0.64), (26, 0.80), (24, 0.93), (0, 0.94)), ("flat", 41, 1, (0, 0.66), (10, 0.70), (13, 0.84), (0, 0.87)))),
    (1, 4): dict(length=376, engines=((10, 0.97), (32, 0.98), (54, 0.98)), guns=8, parts=(
        ("flat", 10, "sign", (50, 0.58), (97, 0.88), (97, 1), (58, 0.94)), ("flat", 12, 0, (34, 0.20), (64, 0.36), (64, 0.42), (44, 0.40)),
        ("flat", 20, 0, (13, 0), (27, 0.03), (46, 0.30), (68, 0.62), (72, 0.92), (58, 0.99), (0, 0.97), (0, 0.30), (11, 0.26)), ("flat", 24, "sign", (17, 0.04), (26, 0.06), (37, 0.24), (19, 0.24)),
        ("flat", 30, 0, (0, 0.38), (24, 0.40), (44, 0.66), (48, 0.90), (0, 0.93)), ("flat", 40, 1, (0, 0.56), (16, 0.58), (24, 0.80), (0, 0.84)))),
    (2, 1): dict(length=216, engines=((6, 0.97),), guns=2, parts=(
        ("soft", 11, 0, (0, 0.16), (20, 0.24), (52, 0.44), (86, 0.92), (58, 0.78), (22, 0.84), (0, 0.90)), ("soft", 13, "sign", (46, 0.46), (60, 0.56), (86, 0.92), (60, 0.74)),
        ("ball", 24, 0, 0, 0.50, 15, 0.47), ("ball", 31, 1, 0, 0.40, 8, 0.18))),
    (2, 2): dict(length=290, engines=((14, 0.98),), guns=4, parts=(
        ("ball", 12, -1, 0, 0.42, 12, 0.30), ("soft", 18, 0, (0, 0), (34, 0.03), (60, 0.14), (56, 0.22), (28, 0.22), (0, 0.26)), ("soft", 21, "sign", (30, 0.05), (56, 0.14), (54, 0.19), (32, 0.17)),
        ("ball", 24, 0, 0, 0.72, 34, 0.26), ("ball", 17, 1, 47, 0.72, 10, 0.20), ("ball", 34, 1, 0, 0.66, 15, 0.13))),
    (2, 3): dict(length=340, engines=((9, 0.98),), guns=5, parts=(
        ("flat", 12, -1, (0, 0.52), (70, 0.50), (70, 0.56), (0, 0.62)), ("ring", 20, 0, 0, 0.53, 72, 19), ("ring", 23, "sign", 0, 0.53, 72, 7),
        ("soft", 26, 0, (0, 0), (12, 0.04), (17, 0.16), (10, 0.34), (17, 0.60), (24, 0.86), (16, 0.98), (0, 0.98)), ("ball", 38, 1, 0, 0.54, 17, 0.09))),
    (2, 4): dict(length=376, engines=((10, 0.98), (30, 0.95)), guns=7, parts=(
        ("soft", 14, 0, (36, 0.30), (70, 0.10), (92, 0.06), (97, 0.20), (84, 0.36), (48, 0.48)), ("soft", 17, "sign", (74, 0.11), (92, 0.06), (97, 0.20), (85, 0.30)),
        ("soft", 14, 0, (40, 0.66), (80, 0.76), (94, 0.96), (66, 0.94), (34, 0.88)), ("soft", 17, "sign", (76, 0.78), (94, 0.96), (72, 0.92)),
        ("ball", 20, 1, 0, 0.10, 21, 0.10), ("ball", 25, 0, 0, 0.55, 62, 0.42), ("ring", 30, "sign", 0, 0.53, 47, 6), ("ball", 36, 0, 0, 0.53, 38, 0.16), ("ball", 47, 1, 0, 0.53, 19, 0.08))),
    (3, 1): dict(length=230, engines=((6, 0.98),), guns=2, parts=(
        ("soft", 12, 0, (6, 0.62), (38, 0.56), (66, 0.36), (84, 0.02), (80, 0.44), (50, 0.76), (8, 0.84)), ("soft", 14, "sign", (62, 0.42), (76, 0.26), (84, 0.02), (78, 0.42), (64, 0.60)),
        ("flat", 21, 0, (0, 0), (3, 0.16), (13, 0.46), (10, 0.62), (15, 0.90), (9, 1), (0, 1)), ("flat", 30, -1, (0, 0.42), (6, 0.46), (6, 0.70), (0, 0.76)))),
    (3, 2): dict(length=300, engines=((8, 0.96), (40, 0.97)), guns=4, parts=(
        ("flat", 12, -1, (6, 0.56), (38, 0.50), (38, 0.62), (6, 0.76)), ("flat", 11, 0, (42, 0.58), (94, 0.36), (70, 0.64), (96, 0.74), (44, 0.82)),
        ("soft", 20, 0, (30, 0), (42, 0.22), (50, 0.56), (46, 0.92), (34, 0.98), (30, 0.70), (33, 0.32)), ("soft", 23, "sign", (30, 0), (41, 0.22), (44, 0.36), (34, 0.34)),
        ("flat", 24, 0, (0, 0.20), (8, 0.34), (13, 0.60), (18, 0.94), (0, 0.97)), ("flat", 33, -1, (0, 0.46), (7, 0.50), (9, 0.74), (0, 0.80)))),
    (3, 3): dict(length=346, engines=((10, 0.96), (32, 0.94)), guns=5, parts=(
        ("flat", 11, 0, (40, 0.62), (98, 0.70), (44, 0.76)), ("flat", 11, 0, (36, 0.76), (90, 1.0), (34, 0.90)),
        ("soft", 18, 0, (30, 0.52), (62, 0.46), (70, 0.28), (46, 0.02), (84, 0.12), (94, 0.34), (80, 0.56), (44, 0.66)), ("soft", 21, "sign", (58, 0.08), (84, 0.13), (92, 0.32), (80, 0.34)),
        ("flat", 25, 0, (0, 0.30), (16, 0.32), (42, 0.48), (50, 0.70), (40, 0.93), (0, 0.97)), ("flat", 35, -1, (0, 0.46), (16, 0.50), (22, 0.76), (0, 0.84)))),
    (3, 4): dict(length=380, engines=((12, 0.97), (38, 0.96)), guns=8, parts=(
        ("soft", 16, "sign", (20, 0.26), (52, 0.20), (56, 0), (74, 0.20), (62, 0.36), (34, 0.42)), ("flat", 12, 0, (50, 0.46), (98, 0.40), (64, 0.58), (98, 0.68), (62, 0.74), (94, 0.98), (46, 0.90)),
        ("flat", 23, 0, (0, 0.10), (12, 0.16), (28, 0.30), (56, 0.48), (64, 0.72), (50, 0.95), (0, 0.97)), ("flat", 26, "sign", (8, 0.30), (26, 0.36), (34, 0.44), (10, 0.42)),
        ("flat", 33, 0, (0, 0.48), (26, 0.54), (40, 0.74), (32, 0.90), (0, 0.92)), ("flat", 43, -1, (0, 0.58), (14, 0.62), (18, 0.80), (0, 0.84)))),
}
# The hyper ships of the classes 1 to 4 are 11 to 14: longer, dark, with blades of light.
BLADES = {1: ("flat", 13, "light", (10, 0.30), (92, 0.62), (96, 0.74), (30, 0.58)), 2: ("soft", 13, "light", (10, 0.20), (70, 0.06), (97, 0.34), (66, 0.20), (12, 0.36)),
          3: ("flat", 13, "light", (8, 0.36), (96, 0.10), (40, 0.44), (97, 0.54), (10, 0.54))}
LIVERY = {1: dict(hull="#a9bddb", dark="#33507c", trim="#eef5ff", sign="#2470e0"), 2: dict(hull="#6f9d7c", dark="#234a3c", trim="#d5ecd2", sign="#f09a1c"),
          3: dict(hull="#7a5a52", dark="#2b1d1d", trim="#c9a08c", sign="#d3261c")}
MIDDLE = 100        # of a field 200 wide and 400 long, the bow up


def plan_of(race, kind):
    plan = PLANS[race, kind % 10]
    return dict(plan, length=min(388, plan["length"] + 30), parts=(BLADES[race],) + plan["parts"]) if kind > 10 else plan


@functools.lru_cache(maxsize=4)
def ship(race, kind):
    plan, look, light = plan_of(race, kind), LIVERY[race], RACES[race]["light"]
    relief = Relief(200, 400, "%d/%d" % (race, kind))
    length, pick = plan["length"], relief.random
    bow = 200 - length / 2
    at = lambda share: bow + share * length
    hull, dark, trim = look["hull"], look["dark"], look["trim"]
    if kind > 10:
        hull, dark = mix(hull, "#10141f", 0.62), mix(dark, "#05070c", 0.6)
    tones = {0: hull, 1: mix(hull, trim, 0.55), -1: mix(hull, dark, 0.6), "sign": look["sign"], "light": light}

    def drawn(form, *where):
        def draw(c):
            if form == "ball":
                c.oval(MIDDLE + where[0], at(where[1]), where[2], where[3] * length).fill("#ffffff")
            elif form == "ring":
                c.circle(MIDDLE + where[0], at(where[1]), where[2]).line("#ffffff", where[3])
            else:
                spots = [(MIDDLE + x, at(y)) for x, y in where]
                (c.shape if form == "flat" else c.curve)(*spots).fill("#ffffff")
        return draw
    for form, high, tone, *where in plan["parts"]:
        part = drawn(form, *where)
        relief.add(part, high, tones[tone], bevel=2 if tone == "sign" else {1: 3, 2: 7, 3: 4}[race], base=max(0, high - 12))
        if tone == "light":
            relief.shine(part, light, 0.4)

    # Plates, grooves, small works on top and rows of lit windows, wherever there is a hull to carry them.
    for _ in range(int(length / 5)):
        x, y = pick.uniform(0, 88), at(pick.uniform(0.04, 0.96))
        wide, long = pick.uniform(4, 15), pick.uniform(5, 24)
        relief.paint(lambda c: c.box(MIDDLE + x, y, wide, long).fill("#ffffff"), dark if pick.random() < 0.6 else trim, pick.uniform(0.10, 0.30))
    for share in [0.10 + 0.085 * index + 0.03 * pick.random() for index in range(10)]:
        relief.carve(lambda c: c.box(MIDDLE - 98, at(share), 196, 1.3).fill("#ffffff"), 2.2)
    tops = relief.height.copy()

    def top(x, y):
        return float(tops[min(399, max(0, int(y))), min(199, int(MIDDLE + x))])
    for _ in range(int(length / 7)):
        x, y = pick.uniform(0, 60), at(pick.uniform(0.12, 0.94))
        if top(x, y) > 14:
            relief.add(lambda c: c.box(MIDDLE + x, y, pick.uniform(3, 8), pick.uniform(3, 9)).fill("#ffffff"), top(x, y) + pick.uniform(1.5, 4), mix(hull, trim, pick.uniform(0.1, 0.6)), bevel=0, base=top(x, y))
    guns = 0
    for _ in range(60):
        x, y = pick.uniform(7, 62), at(pick.uniform(0.2, 0.85))
        if guns < plan["guns"] and top(x, y) > 15 and abs(top(x, y) - top(x, y - 8)) < 2:
            guns += 1
            relief.add(lambda c: c.circle(x + MIDDLE, y, 4).fill("#ffffff"), top(x, y) + 6, mix(dark, trim, 0.4), bevel=0, base=top(x, y))
            relief.add(lambda c: c.box(x + MIDDLE - 1.1, y - 13, 2.2, 13).fill("#ffffff"), top(x, y) + 5, mix(dark, trim, 0.6), bevel=0, base=top(x, y) + 2)
    for _ in range(int(length / 9)):
        x, y, count = pick.uniform(2, 80), at(pick.uniform(0.08, 0.9)), pick.randint(3, 7)
        if top(x, y) > 12:
            relief.shine(lambda c: [c.box(MIDDLE + x, y + 5 * index, 2.0, 3.0).fill("#ffffff") for index in range(count)], "#ffe9b0", 1.0)
    for x, y in plan["engines"]:
        relief.add(lambda c: c.box(MIDDLE + x - 6, at(y) - 12, 12, 14, cut=2).fill("#ffffff"), 22, dark, bevel=1, base=8)
        relief.shine(lambda c: c.box(MIDDLE + x - 4.6, at(y) - 5, 9.2, 7).fill("#ffffff"), light, 1.8)
    return relief


ALL = [(race, kind) for race in (1, 2) for kind in (1, 2, 3, 4)]
PIRATES = 3


def flames(c, race, kind, x, y, size, turn, pitch, reach=0.20, colour=None, half=5):
    """A plume behind each engine, in the direction of the stern."""
    plan, across, along = plan_of(race, kind), math.radians(turn), math.sin(math.radians(pitch))
    plumes, colour = c.layer(), colour or RACES[race]["light"]

    def spot(side, back):
        return (x + (side * math.cos(across) - back * math.sin(across)) * size,
                y + (side * math.sin(across) + back * math.cos(across)) * size * along - 9 * size * math.cos(math.radians(pitch)))
    for out, back in plan["engines"]:
        for side in (out, -out) if out else (0,):
            start, end = plan["length"] * (back - 0.51), plan["length"] * (back - 0.5 + reach)
            fade = linear(*spot(side, start), *spot(side, end), lighter(colour, 0.6), clear(colour, 0.8), clear(colour, 0.25), clear(colour, 0))
            plumes.shape(spot(side - half, start), spot(side + half, start), spot(side + 1, end), spot(side - 1, end)).fill(fade)
    soft = plumes.layer().lay(plumes)
    c.lay(soft, 0.9, blur=5 * size, add=True).lay(plumes, 0.8, blur=0.8, add=True)


def view(c, race, kind, x, y, turn, pitch, room, reach=0.20):
    """As large as the room for a class allows: small ships stay visibly smaller."""
    size = room * (1.56 - 0.56 * plan_of(race, kind)["length"] / 380)
    flames(c, race, kind, x, y, size, turn, pitch, reach)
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
