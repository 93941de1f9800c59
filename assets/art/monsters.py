"""The beasts of the raids as they swim into battle: a ribbed body with limbs, seen like the enemy's ships."""
from canvas import Canvas, darker, lighter, mix
from recipe import sheet
from relief import Relief

# Skin, light, half widths of the body from head to tail, pairs of limbs, how far they reach and how far they sweep back.
BEASTS = {
    301: ("#9fc3d8", "#8ff4ff", (30, 52, 64, 60, 46, 30, 18, 10), 4, 74, 46),
    302: ("#4c5f86", "#ffe27a", (32, 34, 28, 27, 25, 22, 17, 11), 8, 40, 34),
    303: ("#a8843f", "#9dff6a", (24, 36, 20, 44, 62, 66, 52, 26), 3, 104, -34),
    304: ("#7b8794", "#59b7ff", (44, 84, 100, 88, 48, 18, 10, 6), 6, 52, 110),
    305: ("#5a3a6e", "#ff5fd0", (46, 62, 44, 52, 36, 40, 22, 12), 6, 92, 70),
}
MIDDLE = 150


def beast(number):
    skin, light, widths, limbs, reach, sweep = BEASTS[number]
    body = Relief(300, 420, "beast/%d" % number)
    at = lambda index: 62 + index * 44
    for pair in range(limbs):
        place = 1 + 5 * pair / limbs
        x, y = MIDDLE + widths[int(place)] * 0.6, at(place)
        far = reach * (1 - 0.35 * pair / limbs)
        body.add(lambda c: c.curve((x - 8, y - 15), (x + far * 0.7, y - 14 + sweep * 0.2), (x + far, y + sweep), (x + far * 0.55, y + 6 + sweep * 0.25), (x - 8, y + 14)).fill("#ffffff"),
                 14, darker(skin, 0.25), bevel=5)
        body.shine(lambda c: c.circle(x + far * 0.93, y + sweep * 0.85, 6).fill("#ffffff"), light, 1.2)
    body.add(lambda c: c.curve((MIDDLE + widths[0] * 0.9, at(0)), (MIDDLE + widths[0], 28), (MIDDLE + 8, 4), (MIDDLE + widths[0] * 0.55, 30), (MIDDLE + 6, at(0))).fill("#ffffff"),
             16, lighter(skin, 0.4), bevel=3)
    for index, half in enumerate(widths):
        high = 18 + half * 0.5
        body.add(lambda c: c.oval(MIDDLE, at(index), half, max(33, half * 0.8)).fill("#ffffff"), high, mix(skin, "#101018", 0.1 + 0.18 * (index % 2)), bevel=half * 0.55)
        body.add(lambda c: c.shape((MIDDLE, at(index) - 17), (MIDDLE + 7, at(index)), (MIDDLE, at(index) + 20), (MIDDLE - 7, at(index))).fill("#ffffff"),
                 high + 18, lighter(skin, 0.35), bevel=4, base=high - 8)
        body.shine(lambda c: c.oval(MIDDLE + half * 0.58, at(index) - 4, 3 + half * 0.05, 9).fill("#ffffff"), light, 1.6 if index == 0 else 0.8)
    for _ in range(160):
        x, y, size = MIDDLE + body.random.uniform(0, 100), body.random.uniform(30, 400), body.random.uniform(2, 6)
        body.carve(lambda c: c.circle(x, y, size).fill("#ffffff"), 1.3)
    return body


@sheet("img/eff_battle/effectset_%d", each=[37])
def beasts(_):
    frames = {}
    for number in BEASTS:
        frame = frames["wmon%d_1.png" % number] = Canvas(400, 250)
        beast(number).seen(frame, 200, 138, 0.9, turn=249, pitch=42, glow=6)
    return frames
