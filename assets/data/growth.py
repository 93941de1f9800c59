"""What grows by level is told by two numbers in the tables; the lists of levels are made from them here."""
import copy
import xml.etree.ElementTree as xml


def add(parent, element_name, text=None, **attributes):
    element = xml.SubElement(parent, element_name, {key: str(value) for key, value in attributes.items()})
    if text is not None:
        element.text = str(text)
    return element


def add_all(parent, element_name, **fields):
    element = add(parent, element_name)
    for key, text in fields.items():
        add(element, key, text)
    return element


def effect_at(row, level):
    """The number for whoever reckons with it, and the sentence that tells it."""
    amount = int(row["first"]) + int(row["step"]) * (level - 1)
    return amount, row["effect"].replace("{n}", str(amount))


# Which chip trains a skill, by the last two digits of its id; all others hit one fleet hard.
GUNNERY, CHIPS = 211, {212: (51, 52, 53, 54, 55), 213: (26, 61, 62, 63, 64, 65, 74, 76, 86), 214: (72, 85), 215: (22, 25, 73), 216: (21, 23, 31, 67, 68, 75, 77)}


def skill_levels(record, row):
    """Fifteen levels can be trained; trons lift a skill further."""
    advanced = int(row["id"]) > 100
    chip = next((chip for chip, skills in CHIPS.items() if int(row["id"]) % 100 in skills), GUNNERY)
    levels = add(record, "specdatas")
    occurs = "Works from the start of the battle." if row["opens"] else "Comes with one volley in five."
    for level in range(1, 20):
        amount, effect = effect_at(row, level)
        add_all(levels, "specdata", lv=level, amount=amount, desc1=effect + ".", desc2=occurs,
                cost=(4000 if advanced else 1500) * level, need_item=chip, need_num=(1 + level // 4) * (2 if advanced else 1))


def advance_skills(root):
    """A skill with an advanced form tells what it takes to get there."""
    known = {record.findtext("id") for record in root}
    for record in root:
        advanced = str(int(record.findtext("id")) + 100)
        if advanced in known:
            for key, text in (("adv_skill", advanced), ("adv_cost", 60000), ("adv_item_id", 206), ("adv_item_num", 30)):
                add(record, key, text)


def leader_levels(record, row):
    """Five levels; the last one costs nothing more."""
    levels = add(record, "leveldatas")
    for level in range(1, 6):
        last = level == 5
        amount, effect = effect_at(row, level)
        add_all(levels, "leveldata", lv=level, amount=amount, desc=effect, cost=0 if last else 20000 * level,
                need_item=206, need_num=0 if last else 10 * level)


def formation_changes(record, row):
    """Its strengths and its weaknesses, in figures and in words."""
    words = dict(attack="attack", health="hit points", aim="accuracy", dodge="evasion", speed="speed", resist="resistance")
    changes = {figure: int(row[figure]) for figure in words if row[figure]}
    add_all(record, "changes", **changes)
    for name, sign in (("desc_spec1", 1), ("desc_spec2", -1)):
        told = ["%s %+d%%" % (words[figure], change) for figure, change in changes.items() if change * sign > 0]
        add(record, name, ", ".join(told).capitalize() or "No weakness")


def job_grades(record, row):
    grades = add(record, "abildatas")
    for grade in range(1, 7):
        add_all(grades, "abildata", grade=grade, delta=int(row["first"]) + int(row["step"]) * (grade - 1) // 2)


def hero_ranks(root):
    """The heroes a player meets have come as far as the player: recruits, veterans, masters."""
    for record in root:
        heroes = record.find("herodatas")
        recruit = heroes[0]
        # The collection holds the two highest grades: unique heroes (1) and special ones (2).
        if category := {"6": 1, "5": 2}.get(recruit.findtext("grade")):
            number = record.findtext("id")
            for name, text in (("category", category), ("collection_id", number), ("full_img", "hero/full/hero-%s.png" % number),
                               ("full_img_collect", "hero/full/hero-%s-collected.png" % number)):
                add(record, name, text)
        for most, level, skill, share in ((30, 1, 1, 100), (60, 20, 3, 150), (200, 50, 6, 240)):
            hero = copy.deepcopy(recruit)
            for name in ("leadership", "att", "def", "gov"):
                hero.find(name).text = str(int(hero.findtext(name)) * share // 100)
            hero.find("skill_level").text = str(skill + 2 * (hero.findtext("special") == "6"))  # born with two more
            add(hero, "level", level)
            add(hero, "max_level", most)
            heroes.append(hero)
        heroes.remove(recruit)


def sound_keys(root):
    """The game looks for the key itself, and for key_2 when the player is of the second race."""
    for sound in list(root):
        root.remove(sound)
        add(root, sound.findtext("key"), sound.findtext("file"))
        add(root, sound.findtext("key") + "_2", sound.findtext("second") or sound.findtext("file"))


def tron_ranks(record, row):
    add(record, "max_level", 200)


def system_levels(record, row):
    """Level 0 is the site before anything stands on it."""
    levels = add(record, "system_leveldatas")
    for level in range(0, 11):
        last = level == 10
        value = 0 if level == 0 else int(row["first"]) + int(row["step"]) * (level - 1)
        text = row["effect"].replace("{n}", f"{value:,}")
        cost = 0 if last else level + 1
        add_all(levels, "system_leveldata", lv=level, up_part_num=cost, effect_text_1=text if level else "Not built yet",
                effect_text_2=f"Cools down for {int(row['cool']) // 60} hours" if level else "Needs one module of each kind",
                time_cool=row["cool"], up_gold=cost * 30000, up_cosment1=cost * 80, up_cosment2=cost * 60,
                up_cosment3=cost * 40, up_dark=cost * 20, up_rp=cost * 400, result_msg=text, amount=value)


# By table: what each record gets, and what is done when all are read.
MAKERS = {
    "vqdata_skill": skill_levels,
    "vqdata_heroleader": leader_levels,
    "vqdata_formation": formation_changes,
    "vqdata_herodata": job_grades,
    "vqdata_tronspecial": tron_ranks,
    "vqdata_system": system_levels,
}
FINISHERS = {
    "vqdata_skill": advance_skills,
    "vqdata_herospecial2": hero_ranks,
    "vqdata_sound": sound_keys,
}


def hero_experience():
    """Level n begins at "exp" and ends "up_exp" later; 200 is the last."""
    root = xml.Element("heroleveldata")
    begin = 0
    for level in range(1, 201):
        need = 0 if level == 200 else 60 * level + 12 * level * level
        add_all(root, "herolevelinfo", level=level, exp=begin, up_exp=need)
        begin += need
    return root


def empire_levels():
    """What a new rank of the empire brings; an effect that is missing grants nothing."""
    root = xml.Element("leveldata")
    for level in range(1, 101):
        record = add_all(root, "levelinfo", level=level, exp=40 * level * level)
        effects = add(record, "effects")
        add(effects, "maxap", 2 if level % 5 else 5)
        if level % 5 == 0:
            add(effects, "cash", 10 + level)
        if level % 10 == 0:
            add(effects, "maxhero", 1)
    return root


def ability_training():
    """The first six callings serve in fleets and cost more than those that serve on planets."""
    root = xml.Element("veskdata_herodatas")
    for jobs, price in (("1 2 3 4 5 6", 3000), ("7 8 9 10 11 12", 2000)):
        group = add_all(root, "herotraindatas", job=jobs)
        for level in range(1, 31):
            add_all(group, "herotraindata", level=level, cost=price * level, need_item=205, need_num=3 + level)
    return root


def stat_training():
    """Programmes by what they train: 1 attack, 2 defence, 3 government. The first gain tells the kind."""
    root = xml.Element("herotrain_stat_datas")
    gains = {1: (3, 1, 0), 2: (0, 3, 1), 3: (0, 0, 4)}
    for kind, gain in gains.items():
        record = add_all(root, "herotrain_stat_data", train_type=kind, need_item=206)
        programs = add(record, "program_datas")
        for number in range(0, 20):
            program = add_all(programs, "program_data", train_num=number, odd_id=1 + number % 3, need_item=206,
                              make_num=5 + number, train_cost=5000 * (number + 1))
            results = add(program, "results")
            for grade in (1, 2, 3):
                add_all(results, "result", odd=grade, grade=grade, delta_att=gain[0] * grade, delta_def=gain[1] * grade,
                        delta_gov=gain[2] * grade)
    return root


def reward_places():
    """Where rewards stand in their popups, around the middle: in one row up to five, in two rows above that."""
    root = xml.Element("reward_pos_datas")
    for name, most, width, height in (("type1", 10, 130, 150), ("type2", 5, 150, 0), ("type3", 5, 150, 0), ("type4", 14, 110, 160)):
        kind = add(root, "reward_pos", name=name)
        row = 7 if name == "type4" else 5
        for count in range(1, most + 1):
            places = add(kind, "pos_datas", item_num=count)
            rows = 1 if count <= row else 2
            first = (count + rows - 1) // rows
            for index in range(count):
                upper = index < first
                column, length = (index, first) if upper else (index - first, count - first)
                add(places, "pos", x=int((column - (length - 1) / 2) * width), y=0 if rows == 1 else height // 2 * (1 if upper else -1))
    return root


# Files that are nothing but growth.
FILES = {
    "vqdata_herolevel": hero_experience,
    "vqdata_level": empire_levels,
    "vqdata_herotrain": ability_training,
    "vqdata_herotrain_stat": stat_training,
    "vqeff_pos": reward_places,
}
