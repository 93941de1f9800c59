"""The research files, made from their short tables and from the tables of hulls and parts: no figure is written twice."""
import copy

from growth import add, add_all

HIGHEST_LEVEL = 60
KINDS = ("beam", "missile", "fighter", "cannon")
PART_KINDS = ("Bm", "Ms", "Ft", "Cn")
# What explains a row of figures: the texts "tip_tech_N".
DAMAGE, ACCURACY, RANGE, PAUSE, HEALTH, ATTACK, SPEED, ENERGY, RESISTANCE, EVASION, KIND, EFFECT = range(1, 13)


def number(record, field):
    return float(record.findtext(field) or 0)


def by_id(records):
    return {record.findtext("ID") or record.findtext("id"): record for record in records}


def put(record, **fields):
    """Sets what the table has left empty."""
    for name, text in fields.items():
        if record.find(name) is None:
            add(record, name, text)


def take(record, field):
    element = record.find(field)
    if element is None:
        return None
    record.remove(element)
    return element.text


# --- General research ---

def research_levels(lines):
    """The table holds level 0 of each line, and what each level adds."""
    for line in list(lines):
        lines.remove(line)
        gain, power = float(take(line, "gain")), int(take(line, "power"))
        for level in range(HIGHEST_LEVEL + 1):
            record = copy.deepcopy(line)
            record.find("ID").text = str(int(line.findtext("ID")) + level)
            steps = 3 + level // 4 if level < HIGHEST_LEVEL else 0  # nothing is left to do in the last one
            amount = gain * level + 0
            put(record, Grade=steps, pointrequired=power + 3 * level * level + 20 * level, amount="%g" % amount, DescEffect="%+g%%" % amount,
                Name="%s, level %d" % (line.findtext("NameSub"), level + 1),
                DescEffectNext="%s %+g%%" % (line.findtext("EffectIconName"), gain * (level + 1)))
            lines.append(record)


# --- The trees. A row of figures is (name, type, value, tip, number) ---

def pips(name, value, most, tip):
    return name, 1, max(1, round(20 * value / most)), tip, "%g" % value


def against(part, fields, word, tip):
    """Figures against each kind of weapon, as bars."""
    return [("%s %ss" % (word, kind), 2, round(3 * number(part, field)), tip, "%g" % number(part, field)) for kind, field in zip(KINDS, fields)]


def weapon_rows(part, files):
    return [("Kind", 3, KINDS[int(number(part, "Type1")) - 1].title(), KIND, 0), pips("Damage", number(part, "DmgC"), 26000, DAMAGE),
            pips("Accuracy", number(part, "Acc"), 100, ACCURACY), pips("Range", number(part, "range"), 120, RANGE),
            pips("Reload", number(part, "time"), 8, PAUSE)]


def hull_rows(hull, files):
    kind = by_id(files["vqdata_shiptype"])[hull.findtext("type")].findtext("name")
    mean = sum(number(hull, "rss_" + weapon) for weapon in KINDS) // len(KINDS)
    return [("Class", 3, kind, KIND, 0), pips("Hit points", number(hull, "HP"), 720000, HEALTH), pips("Attack", number(hull, "attack"), 43, ATTACK),
            pips("Speed", number(hull, "Spd"), 40, SPEED), pips("Mean resistance", mean, 40, RESISTANCE), pips("Energy per ship", number(hull, "Eng"), 160, ENERGY)]


def engine_rows(part, files):
    return [pips("Speed", number(part, "Spd"), 24, SPEED)] + against(part, PART_KINDS, "Evades", EVASION)


def armor_rows(part, files):
    return [pips("Hit points, %", number(part, "Hp"), 250, HEALTH)] + against(part, PART_KINDS, "Resists", RESISTANCE)


def device_rows(part, files):
    fields = [("hp", "Hit points, %", HEALTH), ("speed", "Speed", SPEED)]
    for stem, words, tip in (("dmg", "Damage of %ss, %%", DAMAGE), ("acc", "Accuracy of %ss", ACCURACY), ("rss", "Resists %ss", RESISTANCE), ("eva", "Evades %ss", EVASION)):
        fields += [("%s_%s" % (stem, kind), words % kind, tip) for kind in KINDS]
    return [(name, 2, round(3 * number(part, field)), tip, part.findtext(field)) for field, name, tip in fields if part.findtext(field)]


def formation_rows(formation, files):
    return [(name, 3, formation.findtext(field), EFFECT, 0) for name, field in (("Strength", "desc_spec1"), ("Weakness", "desc_spec2"))]


# By tree: the table, the last digit of "type", and the rows.
WEAPONS, DEVICES = ("vqdata_weapon", 2, weapon_rows), ("vqdata_device", 5, device_rows)
TREES = {1: WEAPONS, 2: WEAPONS, 3: WEAPONS, 4: WEAPONS, 5: ("vqdata_ship", 1, hull_rows), 6: ("vqdata_engine", 3, engine_rows),
         7: ("vqdata_armor", 4, armor_rows), 8: DEVICES, 9: ("vqdata_formation", 6, formation_rows), 11: WEAPONS, 12: DEVICES}


def costs(tier, tree):
    elements = 0 if tree == 9 else 14 * max(tier - 2, 0) ** 2
    return dict(ap=2 * tier, gold=1500 * tier ** 2, mineral=1000 * tier ** 2, element1=elements, element2=elements * 3 // 5, element3=elements * 3 // 10,
                dark=12 * tier if tree > 9 else 0, rprequired=0 if tree > 9 else 120 * max(tier - 2, 0) ** 2)


def technologies(files):
    trees = {}
    for tech in files["vqdata_technology"]:
        tree, key = int(tech.findtext("show")), tech.findtext("ID")
        table, kind, rows = TREES[tree]
        part = by_id(files[table])[key]
        put(tech, value=key, type=kind + (20 if tree > 9 else 0), Name=part.findtext("Name") or part.findtext("name"), Desc=part.findtext("desc"),
            **costs(int(take(tech, "tier")), tree))
        figures = add(tech, "tagdatas")
        for row in rows(part, files)[:7]:
            add_all(figures, "tagdata", **dict(zip(("t_name", "t_type", "t_value", "t_tip", "t_num"), row)))
        trees.setdefault(tree, []).append(tech)
    for tree in trees.values():
        for place, tech in enumerate(tree):
            first = max(0, min(place - 2, len(tree) - 4))
            compares = add(tech, "compares")
            for neighbour in tree[first:first + 4]:
                add(compares, "data", neighbour.findtext("ID"))


# --- Hyper technologies ---

# By "type": the table, the knowledge that pays, and the heading in the catalogue.
FAMILIES = {"31": ("vqdata_ship", 103, "Hyper ships"), "32": ("vqdata_weapon", 104, "Hyper weapons"), "35": ("vqdata_device", 105, "Hyper devices")}
DEVELOP_COST, MOST_UPGRADES = 120, 12


def hyper_technologies(files):
    """An ability that names a field starts at the table's value; one with an "up_value" is a part that can be upgraded."""
    catalogue = files["vqdata_hyper_help_tech"] = files["vqdata_hyper_tech"].makeelement("category_data", {})
    lists = {kind: add(add_all(catalogue, "categorydata", c_name=family[2]), "techdatas") for kind, family in FAMILIES.items()}
    for tech in files["vqdata_hyper_tech"]:
        table, knowledge, _ = FAMILIES[tech.findtext("type")]
        part = by_id(files[table])[tech.findtext("ID")]
        name = part.findtext("Name") or part.findtext("name")
        put(tech, value=tech.findtext("ID"), Name=name, itemrequired=knowledge, total_max=MOST_UPGRADES)
        prices = add(tech, "upgrade_cost_datas")
        for level in range(MOST_UPGRADES + 1):
            add_all(prices, "cost_data", lv=level, num=15 + 10 * level if level else DEVELOP_COST)
        parts = add(tech, "upgrade_part_datas")
        tags = add(add_all(lists[tech.findtext("type")], "techdata", id=tech.findtext("ID"), name=name, desc=tech.findtext("Desc")), "tagdatas")
        for ability in tech.find("abil_datas"):
            put(ability, abil_value=part.findtext(ability.findtext("field") or "none"), abil_tag="")
            gain = take(ability, "up_value")
            if gain:
                add_all(parts, "upgrade_part_data", up_code=ability.findtext("abil_upcode"), up_value=gain.strip("+-%"), up_value_text=gain)
            ability.find("icon").text = "img/icon/%s.png" % ability.findtext("icon")
            add_all(tags, "tagdata", icon=ability.findtext("icon"), tag=ability.findtext("abil_name"),
                    value=f"{number(ability, 'abil_value'):,g}" + ability.findtext("abil_tag"))


def complete(files):
    research_levels(files["vqdata_research"])
    technologies(files)
    hyper_technologies(files)
