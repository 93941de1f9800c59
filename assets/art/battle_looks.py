"""What each weapon, skill and state looks like in a battle: which pictures and particles of effects.py play when and where.

A piece starts at `timerate` of its actor's life and sits at `posrate` of its way, or with -1 where the actor is.
"""
from xml.etree import ElementTree

from recipe import written

# The sheet and the number of frames of each family of pictures.
PICTURES = {"bolt": (200, 1), "twin": (200, 1), "lance": (200, 3), "tracer": (200, 1), "flash": (200, 1), "ring": (200, 1),
            "blast": (202, 10), "burst": (202, 6), "guard": (202, 6), "sigil": (902, 8),
            "sights": (204, 1), "lightning": (204, 4), "pillar": (204, 1), "emblem": (204, 1)}
CRAFT = (201, 2)
FRAME_TIME = 0.05


def sprite(key, seconds=None, repeats=False, **more):
    """Plays once in `seconds`, or `repeats` for so long; without them it stays to its actor's end."""
    batch, frames = PICTURES.get(key.split("-")[0], CRAFT)
    if seconds is None:
        per, loop = FRAME_TIME, -1
    elif repeats:
        per, loop = FRAME_TIME, max(1, round(seconds / frames / FRAME_TIME))
    else:
        per, loop = seconds / frames, 1
    return "sprite", {"key": key, "batch": batch, "frame": frames, "per": per, "loop": loop, "def": -1, **more}


def particle(key, **more):
    return "particle", {"key": key, "def": -1, **more}


def fading(key, seconds, scale, scaleto, **more):
    return sprite(key, seconds, scale=scale, scaleto=scaleto, alphato=0, **more)


def placed(pieces, **where):
    """Gives all pieces what they don't say themselves; offsets add up."""
    return [(kind, {**where, **piece, **{key: where[key] + piece.get(key, 0) for key in ("rx", "ry") if key in where}}) for kind, piece in pieces]


def document(root, effects):
    top = ElementTree.Element(root)
    for name, (times, pieces) in effects.items():
        effect = ElementTree.SubElement(top, "eff", id=str(name), **{key: "%g" % value for key, value in times.items()})
        for kind, piece in pieces:
            ElementTree.SubElement(effect, kind, {key: value if isinstance(value, str) else "%g" % value for key, value in piece.items()})
    ElementTree.indent(top)
    return ElementTree.tostring(top, encoding="unicode", xml_declaration=True) + "\n"


# --- Weapons ---

FLYING = dict(posrate=-1, rotsync=-1)
FLIGHT = 0.8    # of its duration


def impact(light, power, fire=None):
    """Light alone, or with `fire` an explosion; a target that fends the weapon off shows its deflector instead."""
    hit = [sprite("blast-" + fire, 0.55, scale=0.9 + 0.3 * power, alpha=150), particle("sparks-" + light)] if fire else []
    hit.append(sprite("burst-" + light, 0.3, scale=1.0 + 0.3 * power, alpha=200))
    if power > 2:
        hit.append(fading("ring-" + light, 0.45, 0.3, 0.5 * power, isom=1))
    pieces = [(kind, {**piece, "def": 0}) for kind, piece in hit] + [sprite("guard", 0.35, scale=1.1, **{"def": 1})]
    return placed(pieces, timerate=1, posrate=1)


def muzzle(light, power):
    return fading("flash-" + light, 0.22, 0.6 + 0.25 * power, 0.3, rotsync=-1)


def beam(duration, shape, light, power):
    return [muzzle(light, power), sprite("%s-%s" % (shape, light), scale=1.25, **FLYING)] + impact(light, power, light if power > 2 else None)


def missile(duration, shape, light, power):
    return [muzzle(light, 0), particle("trail-" + light, posrate=-1), sprite(shape, scale=1.3, **FLYING)] + impact(light, power, "fire" if power < 4 else light)


def fighter(duration, shape, light, power):
    out_and_home = 2 * FLIGHT * duration - 0.05
    return [sprite(shape, out_and_home, True, scale=1.15, **FLYING), fading("twin-" + light, 0.14, 0.5, 0.7, timerate=0.72, **FLYING)] + impact(light, power, "fire")


def cannon(duration, shape, light, power):
    return [muzzle(light, power + 1), fading("ring-" + light, 0.3, 0.1, 0.3 + 0.1 * power),
            sprite("tracer-" + light, 0.5, scale=-1, alphato=0, posrate=0.5, rotsync=-1)] + impact(light, power + 0.5, light)


# Seconds of flight (a fighter's below 1.25, or its number and a skill's icons come too late), seconds to the next
# shot of the volley, shape, light, power. 1 stands in for unknown weapons; those ending in 91 are the hyper ships'.
WEAPONS = {
    1: (beam, 0.6, 0.08, "bolt", "blue", 1),
    2101: (beam, 0.6, 0.08, "bolt", "cyan", 1),
    2102: (beam, 0.65, 0.09, "twin", "green", 2),
    2103: (beam, 0.7, 0.11, "lance", "gold", 3),
    2191: (beam, 0.75, 0.12, "lance", "violet", 4),
    2201: (missile, 1.05, 0.09, "rockets", "fire", 1),
    2202: (missile, 1.15, 0.12, "torpedo", "green", 2),
    2203: (missile, 1.1, 0.1, "salvo", "red", 3),
    2291: (missile, 1.2, 0.13, "warhead", "violet", 4),
    2301: (fighter, 1.15, 0.1, "wasps", "gold", 1),
    2302: (fighter, 1.1, 0.11, "falcons", "cyan", 2),
    2303: (fighter, 1.2, 0.12, "raven", "violet", 3),
    2391: (fighter, 1.2, 0.12, "phoenix", "red", 4),
    2401: (cannon, 0.25, 0.1, None, "blue", 1),
    2402: (cannon, 0.3, 0.13, None, "fire", 2),
    2403: (cannon, 0.3, 0.14, None, "red", 3),
    2491: (cannon, 0.3, 0.15, None, "violet", 4),
}
# The side branches of the trees, and alien weapons, look like one of their kind.
WEAPONS.update({kind + mark: WEAPONS[kind + like] for kind in (2100, 2200, 2300, 2400) for mark, like in ((4, 1), (5, 2), (6, 3), (51, 2), (52, 3))})


@written("data/vqeff_battle.xml")
def weapons():
    return document("eff_battle", {weapon: (dict(duration=duration, delay=delay), kind(duration, *look))
                                   for weapon, (kind, duration, delay, *look) in WEAPONS.items()})


# --- Skills ---

# A skill's way leads from the corner of its user's slot to that of its target's.
ON_USER, ON_TARGET = dict(posrate=0, rx=69, ry=80), dict(posrate=1, rx=69, ry=80)
# Of a skill's life, about: its name has been shown, its shots land; and the same start for the short life of a buff.
START, HIT, BUFF_START = 0.33, 0.66, 0.6


def casting(light, emblem, size):
    """While the name is typed: a wheel below the fleet, light that gathers, and the skill's sign beside the name."""
    pieces = [sprite("sigil-" + light, 1.6, True, scale=1.3 * size, scaleto=1.9 * size, alphato=0, easing=31, isom=1, ry=-12),
              particle("gather-" + light), fading("flash-" + light, 1.0, 1.2, 2.4 * size, easing=31, alpha=130)]
    sign = [fading("emblem-" + emblem, 1.5, 0.9, 1.5, easing=31), fading("ring-" + light, 1.5, 0.6, 1.0, easing=31)]
    return placed(pieces + placed(sign, rx=280, ry=147), **ON_USER)


def at_target(light, size, during, finish=True):
    closing = sprite("sights-" + light, 0.9, scale=3.2, scaleto=1.5, alpha=40, alphato=255, easing=32)
    end = [sprite("blast-" + light, 0.8, scale=2.6 * size, alpha=190), fading("ring-" + light, 0.8, 0.4, 3.8 * size, isom=1), particle("sparks-" + light)]
    return placed([closing] + during, timerate=START, **ON_TARGET) + placed(end if finish else [], timerate=HIT, **ON_TARGET)


def strike(light, size):
    return at_target(light, size, [])


def barrage(light, size):
    places = ((-55, 20), (45, -25), (-15, -35), (60, 30))
    return at_target(light, size, [sprite("blast-fire", 0.5, scale=1.1 * size, rx=x, ry=y, timerate=0.56 + 0.05 * index) for index, (x, y) in enumerate(places)])


def smite(light, size):
    return at_target(light, size, [fading("pillar-" + light, 0.8, 2.6 * size, 1.8, ry=130, timerate=HIT - 0.04, easing=31)])


def storm(light, size):
    return at_target(light, size, [sprite("lightning-" + light, 1.4, True, scale=1.5 * size, timerate=0.5)], finish=False)


def waves(light, size):
    return at_target(light, size, [fading("ring-" + light, 0.9, 0.3, 3.6 * size, isom=1, timerate=0.42 + 0.08 * index) for index in range(4)], finish=False)


def weather(family, **where):
    return lambda light, size: at_target(light, size, [particle("%s-%s" % (family, light), timerate=0.42, **where)])


needles, meteors = weather("needles", rx=-190, ry=410), weather("meteors", rx=-190, ry=410)
flames, swarm = weather("flames"), weather("swarm")


def mend(light, size):
    return placed([fading("pillar-" + light, 1.6, 1.6 * size, 2.2 * size, ry=80, easing=31), particle("mend-" + light),
                   fading("ring-" + light, 1.0, 0.3, 2.0 * size, isom=1)], timerate=START, **ON_TARGET)


def rally(light, size):
    return placed([fading("ring-" + light, 0.8, 0.4, 4 * size, isom=1), fading("pillar-" + light, 0.6, 1.0, 1.6, ry=60, alpha=170)], timerate=BUFF_START, **ON_USER)


def veil(light, size):
    return placed([sprite("ring-" + light, 0.7, scale=3 * size, scaleto=0.3, alpha=0, alphato=255, isom=1, timerate=START + 0.15 * index) for index in range(3)], **ON_USER)


# The advanced form of a skill, 100 above it, is the same and larger.
SKILLS = {
    11: (strike, "gold", "crosshairs"), 21: (storm, "blue", "bolt"), 22: (waves, "fire", "flag"), 23: (storm, "green", "lock"),
    24: (swarm, "red", "rocket"), 25: (veil, "violet", "moon"), 26: (veil, "gold", "gauge"), 31: (storm, "red", "chain"),
    41: (barrage, "fire", "ship"), 42: (needles, "cyan", "needles"), 43: (smite, "gold", "hammer"), 44: (smite, "red", "bomb"),
    51: (flames, "fire", "fire"), 52: (meteors, "fire", "star"), 53: (waves, "blue", "waves"), 54: (swarm, "green", "bug"), 55: (flames, "gold", "sun"),
    61: (rally, "fire", "bolt"), 62: (rally, "blue", "rocket"), 63: (rally, "cyan", "jet"), 64: (rally, "gold", "bomb"), 65: (rally, "green", "shield"),
    67: (veil, "blue", "mute"), 68: (rally, "red", "sun"),
    71: (smite, "violet", "chain"), 72: (mend, "green", "wrench"), 73: (swarm, "violet", "ghost"), 74: (rally, "gold", "ring"),
    75: (rally, "violet", "eraser"), 76: (rally, "cyan", "shield"), 77: (rally, "red", "cross"),
    78: (smite, "blue", "scissors"), 79: (needles, "green", "jet"), 80: (strike, "violet", "target"), 81: (strike, "cyan", "return"),
    82: (meteors, "blue", "compass"), 83: (storm, "cyan", "anchor"), 84: (barrage, "red", "battery"),
    85: (mend, "cyan", "medkit"), 86: (mend, "gold", "heart"),
}
OTHER_SKILLS = {
    0: (rally, "cyan", "up"),   # unknown skills, and all of the opening turn
    199: (barrage, "violet", "bomb"), 901: (swarm, "fire", "bug"), 902: (meteors, "green", "bomb"), 911: (swarm, "violet", "bug"), 912: (meteors, "red", "bomb"),
    3421: (rally, "fire", "horn"), 3431: (rally, "blue", "shield"),
}


def state(light, crackles=False):
    """Pictures only: they go with their fleet, as particles would not."""
    pieces = [sprite("sigil-" + light, scale=1.25, alpha=150, isom=1, ry=-12, per=0.09)]
    return pieces + [sprite("lightning-" + light, alpha=150, per=0.1)] * crackles


STATES = {25: state("violet"), 125: state("blue"), 26: state("gold"), 73: state("violet", True), 173: state("violet", True), 131: state("red", True)}


def flow(light, family):
    return dict(duration=1.2), [particle("%s-%s" % (family, light)), fading("ring-" + light, 0.9, 0.3, 1.8, isom=1)]


FLOWS = {24: flow("red", "gather"), 124: flow("red", "gather"), 72: flow("green", "mend"), 172: flow("green", "mend"),
         85: flow("cyan", "mend"), 185: flow("cyan", "mend"), 86: flow("gold", "mend"), 186: flow("gold", "mend")}


@written("data/vqeff_skill.xml")
def skills():
    sized = [(skill, look, 1.0) for skill, look in {**OTHER_SKILLS, **SKILLS}.items()] + [(skill + 100, look, 1.3) for skill, look in SKILLS.items()]
    effects = {skill: ({}, casting(light, emblem, size) + effect(light, size)) for skill, (effect, light, emblem), size in sized}
    effects.update({"st_%d" % code: ({}, pieces) for code, pieces in STATES.items()})
    effects.update({"f-e-%d" % skill: effect for skill, effect in FLOWS.items()})
    return document("eff_skill", effects)
