/*
 * Answers the requests about trons, the parts they are assembled from and the exters fitted to
 * them. "C16100" holds both lists and their limits, "step" for trons and "step2" for exters.
 * Handlers change just these lists and the "assign" fields, which link an exter to its tron and a
 * tron to its hero. dressHeroes() then carries the changes into the copies and figures of the
 * heroes, at the beginning and after each "A16" answer. wornShare() and shareOf() work out what a
 * tron adds to one figure.
 */
#include "practice/world/Trons.h"

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/HeroGrowth.h"

#include <algorithm>

namespace
{
// The order counts: shareOf() treats kAttack to kGovern as the range that kAll covers, worth()
// divides from kJob upwards, and the random draws run from kCommand to kJob or kSkill.
enum Stat { kCommand = 1, kAttack, kDefence, kGovern, kJob, kAll, kSkill };
constexpr int kPartType = 2, kFirstPart = 701, kPartKinds = 7, kNextGrade = 10, kBestPart = 3, kBattlePivot = 3;
constexpr int kSlotsBought = 5, kAssemblyEvent = 12;

/// The fields of a hero's record that trons raise.
const std::map<std::string, Stat> kRaised{{"leadership", kCommand}, {"att", kAttack}, {"def", kDefence},
                                          {"gov", kGovern},         {"effect", kJob}, {"skill_level", kSkill}};
/// The stat of a tron's own effect, by its type.
const std::map<int, Stat> kEffects{{11, kJob},    {12, kCommand}, {14, kGovern},  {21, kAll},
                                   {22, kAttack}, {23, kDefence}, {24, kCommand}, {25, kCommand}};

int effectOf(int type)
{
    // 0 stands for a type without an effect on a hero, such as 13. It equals none of the stats, so
    // shareOf() adds no skill for it.
    return kEffects.contains(type) ? kEffects.at(type) : 0;
}

/// Stats differ in how much of them is worth the same.
int worth(int stat, int points)
{
    // 12 points are worth 60 of command, 12 of attack or 3 of kJob. The result is at least 1, and
    // for kSkill it is 1 whatever the points.
    return stat == kSkill ? 1 : std::max(1, stat == kCommand ? points * 5 : stat >= kJob ? points / 4 : points);
}

Json::Value& rack(Empire& empire)
{
    return empire["C16100"]["tron_list"];
}

Json::Value& exters(Empire& empire)
{
    return empire["C16100"]["exter_list"];
}

void drop(Json::Value& list, const char* field, int64_t value)
{
    // From the back, so that removing an entry does not shift those still to be looked at.
    for (Json::ArrayIndex i = list.size(); i-- > 0;)
        if (list[i][field].asInt64() == value)
            list.removeIndex(i, nullptr);
}

int64_t shareOf(const Json::Value& tron, Stat wanted)
{
    // An effect on kAll counts for attack, defence and govern, but not for command, kJob or
    // kSkill.
    const auto raises = [&](int64_t stat) {
        return stat == wanted || (stat == kAll && wanted >= kAttack && wanted <= kGovern);
    };
    // The exter's "value" counts if its type matches the tron's effect or one of its options,
    // while "value2" needs no match. Take an attack tron with skill 20, an option of 6 defence,
    // and an exter with 5 attack and 2 defence as its special: attack gains 20 + 5 = 25 and
    // defence 6 + 2 = 8.
    const int effect = effectOf(tron["type"].asInt()), fitted = tron["exter"]["type"].asInt();
    const int64_t extra = fitted == wanted ? tron["exter"]["value"].asInt64() : 0;
    int64_t share = raises(effect) ? tron["skill"].asInt64() + (fitted == effect ? extra : 0) : 0;
    for (const Json::Value& option : tron["option"])
        if (const int64_t stat = asNumber(option["id"]); raises(stat))
            share += asNumber(option["val"]) + (fitted != effect && fitted == stat ? extra : 0);
    return share + (raises(tron["exter"]["special"].asInt64()) ? tron["exter"]["value2"].asInt64() : 0);
}

/// Trons carry a copy of their exter, heroes of their trons; a hero's values include what it wears.
void dressHeroes(Empire& empire)
{
    // Trons come first, because the heroes copy them with their exters inside. A tron whose hero
    // is gone becomes free.
    for (Json::Value& tron : rack(empire)) {
        const Json::Value* exter = find(exters(empire), "assign", tron["id"].asInt64());
        tron["exter"] = exter ? *exter : Json::objectValue;
        if (!empire.hero(tron["assign"].asInt64()))
            tron["assign"] = 0;
    }
    for (Json::Value& hero : empire["C16000"]["hero_list"]) {
        Json::Value dressed;
        dressed["tron"] = Json::arrayValue;
        for (const Json::Value& tron : rack(empire))
            if (tron["assign"].asInt64() == hero["id"].asInt64())
                dressed["tron"].append(tron);
        // The figure moves by the difference between new and old share: from 20 to 25 adds 5, and
        // a second run adds 0. The old share is read from hero["tron"], so that list is replaced
        // afterwards.
        for (const auto& [field, stat] : kRaised)
            raiseFigure(hero[field], wornShare(dressed, field) - wornShare(hero, field));
        hero["tron"] = dressed["tron"];
    }
}

// --- The rack ---

int rackPrice(Empire& empire)
{
    // The price grows with the rack: 30 slots make the next extension cost 150 crystals.
    return 5 * empire["C16100"]["step"].asInt();
}

PracticeReply rackOffer(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["C16100"]["step"];
    data["step2"] = rackPrice(empire);
    return data;
}

PracticeReply extendRack(Empire& empire, const PracticeRequest&)
{
    if (const std::string missing = empire.pay({.crystal = rackPrice(empire)}); !missing.empty())
        return PracticeReply::refuse(missing);
    empire["C16100"]["step"] = empire["C16100"]["step"].asInt() + kSlotsBought;
    Json::Value data;
    data["step3"] = kSlotsBought;
    return data;
}

/// One support and one battle tron a hero; hero 0 takes it off.
PracticeReply wear(Empire& empire, const PracticeRequest& request)
{
    Json::Value* tron = find(rack(empire), "id", request.number("t_id"));
    const int64_t hero = request.number("h_id");
    if (!tron || (hero && !empire.hero(hero)))
        return PracticeReply::refuse(refusal::kGone);
    // The tens digit of the type tells support (1) from battle (2). What the hero wore of the same
    // kind is taken off; the tron itself may be among these and gets its hero back right after.
    for (Json::Value& other : rack(empire))
        if (hero && other["assign"].asInt64() == hero && other["type"].asInt() / 10 == (*tron)["type"].asInt() / 10)
            other["assign"] = 0;
    (*tron)["assign"] = whole(hero);
    return {};
}

/// Brings minerals and one part, the better the tron the better; its exter is lost.
PracticeReply dismantle(Empire& empire, const PracticeRequest& request)
{
    const int64_t id = request.number("t_id");
    const Json::Value* tron = find(rack(empire), "id", id);
    if (!tron)
        return PracticeReply::refuse(refusal::kGone);
    // Grades 1 to 3 give a part of the first grade, 4 of the second and 5 of the third. Grade 5
    // thus draws from 721 to 727.
    const int grade = std::clamp((*tron)["grade"].asInt() - 2, 1, kBestPart);
    const int part = kFirstPart + kNextGrade * (grade - 1) + empire.roll(0, kPartKinds - 1);
    // The price is read before takeOut() removes the entry that "tron" points to.
    empire.gain({.mineral = (*tron)["price"].asInt64(), .item = part, .itemNumber = 1});
    takeOut(rack(empire), id);
    drop(exters(empire), "assign", id);
    Json::Value data;
    data["step"] = part;
    return data;
}

// --- Parts ---

/// The table's row of a part that the empire owns; empty for anything else.
pugi::xml_node ownedPart(Empire& empire, int64_t id)
{
    const pugi::xml_node item = empire.tables().record("vqdata_item", id);
    return number(item, "type") == kPartType && empire.itemNumber(static_cast<int>(id)) > 0 ? item : pugi::xml_node();
}

/// The parts lie in the common stores; "C16103" shows only them.
PracticeReply parts(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["inventory"] = Json::arrayValue;
    for (const Json::Value& item : empire["C14000"]["inventory"])
        if (ownedPart(empire, item["id"].asInt()))
            data["inventory"].append(item);
    return data;
}

PracticeReply destroyParts(Empire& empire, const PracticeRequest& request)
{
    if (!ownedPart(empire, request.number("tpid")))
        return PracticeReply::refuse(refusal::kGone);
    const int part = static_cast<int>(request.number("tpid"));
    // A "mode" other than 0 destroys the whole stack, otherwise one part goes.
    empire.addItem(part, request.number("mode") ? -empire.itemNumber(part) : -1);
    return {};
}

PracticeReply improveParts(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node item = ownedPart(empire, request.number("tpid"));
    // At least 1, since the count is divided by it below.
    const int part = static_cast<int>(number(item, "id")), need = std::max(empire.setting("tron_part_upgrade"), 1);
    if (!item || number(item, "value") >= kBestPart || empire.itemNumber(part) < need)
        return PracticeReply::refuse(refusal::kNotPossible);
    // With 17 parts and a need of 5, "mode" improves 3 times, uses up 15 and leaves 2. The same
    // part of the next grade has an id 10 higher.
    const int64_t times = request.number("mode") ? empire.itemNumber(part) / need : 1;
    empire.addItem(part, -times * need);
    empire.addItem(part + kNextGrade, times);
    Json::Value data;
    data["step"] = part + kNextGrade;
    data["step2"] = whole(times);
    return data;
}

/// The pivot tells the slot, the optor the purpose.
int assembledType(int64_t pivot, int64_t optor)
{
    // Each optor names a battle and a support type. Pivot 3 with optor 6 gives 23, another pivot
    // gives 14; an optor outside the table gives 21 or 13.
    const std::map<int64_t, std::pair<int, int>> types{{5, {22, 11}}, {6, {23, 14}}, {7, {24, 12}}};
    const auto [battle, support] = types.contains(optor) ? types.at(optor) : std::pair{21, 13};
    return pivot == kBattlePivot ? battle : support;
}

/// Level and grade fall within what the assembly screen forecasts.
PracticeReply assemble(Empire& empire, const PracticeRequest& request)
{
    int levels = 0, values = 0, best = 0;
    std::vector<int64_t> attributes;
    for (const char* slot : {"c_id", "o_id", "p_id"}) {
        const pugi::xml_node part = ownedPart(empire, request.number(slot));
        if (!part)
            return PracticeReply::refuse(refusal::kGone);
        levels += static_cast<int>(number(part, "level"));
        values += static_cast<int>(number(part, "value"));
        best = std::max(best, static_cast<int>(number(part, "value")));
        attributes.push_back(number(part, "attribute"));
        // Taken from the stores inside the loop, so a part named for two slots has to be there
        // twice. If a later slot fails, the refusal has to bring the earlier parts back.
        empire.addItem(static_cast<int>(number(part, "id")), -1);
    }
    // Values 1, 1 and 3 add up to 5, but the best part lifts the least grade to 3, and the roll
    // gives 3 to 5. Three parts of value 1 give 1 to 4.
    const int leastGrade = values >= 9 ? 4 : values >= 6 || best == kBestPart ? 3 : values >= 4 ? 2 : 1;
    const int grade = empire.roll(leastGrade, leastGrade == 1 ? 4 : 5);
    Json::Value data;
    // The attributes stand in the order of the slots, so 1 is the optor and 2 the pivot. Part
    // levels adding up to 60 give a tron of level 45 to 70.
    data["tron"] =
        grantTron(empire, assembledType(attributes[2], attributes[1]), grade, levels * 3 / 4 + empire.roll(0, 25));
    if (data["tron"].isNull())
        return PracticeReply::refuse(refusal::kTronsFull);

    // The event's value is a percentage off: a factor of 10 with 60 levels costs 600 gold, or 420
    // at 30 percent.
    const int64_t rebate = empire.dailyEvent(kAssemblyEvent).value_or(0);
    const std::string missing =
        empire.pay({.gold = empire.setting("factor_tron_make") * levels * (100 - rebate) / 100});
    return missing.empty() ? PracticeReply(data) : PracticeReply::refuse(missing);
}

// --- Exters ---

/// One that was fitted before is lost.
PracticeReply fitExter(Empire& empire, const PracticeRequest& request)
{
    const int64_t tron = request.number("tid");
    const Json::Value* exter = find(exters(empire), "id", request.number("exid"));
    if (!exter || !find(rack(empire), "id", tron))
        return PracticeReply::refuse(refusal::kGone);
    // "A16110" fits into an empty tron, while "A16112" may replace what is there.
    if ((*exter)["assign"].asInt64() || (request.id == "A16110" && find(exters(empire), "assign", tron)))
        return PracticeReply::refuse(refusal::kNotPossible);
    // Removing entries can move the others in the list, so the exter is looked up afresh
    // afterwards instead of through the old pointer.
    drop(exters(empire), "assign", tron);
    (*find(exters(empire), "id", request.number("exid")))["assign"] = whole(tron);
    return {};
}

PracticeReply extractExter(Empire& empire, const PracticeRequest& request)
{
    // Unfitted exters have "assign" 0, so a "tid" of 0 would find one of those; hence the check.
    Json::Value* exter = request.number("tid") ? find(exters(empire), "assign", request.number("tid")) : nullptr;
    if (!exter)
        return PracticeReply::refuse(refusal::kGone);
    (*exter)["assign"] = 0;
    const std::string missing = empire.pay({.crystal = empire.setting("cost_exter_extract")});
    return missing.empty() ? PracticeReply() : PracticeReply::refuse(missing);
}

PracticeReply destroyExter(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* exter = find(exters(empire), "id", request.number("exid"));
    // A fitted exter has to be extracted before it can be destroyed.
    if (!exter || (*exter)["assign"].asInt64())
        return PracticeReply::refuse(exter ? refusal::kNotPossible : refusal::kGone);
    takeOut(exters(empire), request.number("exid"));
    return {};
}

const Answers kTronAnswers{
    {"A16101", dismantle},    {"A16102", wear},         {"A16103", parts},        {"A16104", assemble},
    {"A16105", destroyParts}, {"A16110", fitExter},     {"A16111", extractExter}, {"A16112", fitExter},
    {"A16113", destroyExter}, {"A16114", improveParts}, {"A16115", extendRack},   {"A16116", rackOffer},
};

void afterAnswer(Empire& empire, const PracticeRequest& request, PracticeReply&)
{
    // The prefix takes in the hero training requests too, so trons of a hero that was passed on
    // are freed in the same answer.
    if (request.id.starts_with("A16"))
        dressHeroes(empire);
}

const FeatureHooks kTronHooks("trons", {.begin = dressHeroes, .afterAnswer = afterAnswer});
} // namespace

// The field has to be one of those in kRaised, as at() throws for others. The sum goes by the
// copies in the hero's record, which are as old as the last dressHeroes().
int64_t wornShare(const Json::Value& hero, const std::string& field)
{
    int64_t share = 0;
    for (const Json::Value& tron : hero["tron"])
        share += shareOf(tron, kRaised.at(field));
    return share;
}

Json::Value grantTron(Empire& empire, int type, int grade, int level)
{
    // A full rack gives null and takes no id; assemble() turns that into a refusal.
    if (rack(empire).size() >= empire["C16100"]["step"].asUInt())
        return {};
    Json::Value tron;
    tron["id"] = empire.nextId();
    tron["type"] = type;
    tron["grade"] = grade;
    tron["level"] = level;
    // Grade 4 at level 60 makes 32 + 30 = 62 points: 62 of attack, or 15 of kJob.
    tron["skill"] = worth(effectOf(type), 8 * grade + level / 2);
    tron["option"] = Json::arrayValue;
    // Half the grade in options: none at grade 1, two at grade 5. The stats follow one another
    // from a random start, with 1 after 7, so they differ. Their values are stored as text, which
    // shareOf() reads through asNumber().
    for (int stat = empire.roll(kCommand, kSkill), n = 0; n < grade / 2; ++n, stat = stat % kSkill + 1) {
        tron["option"][n]["id"] = std::to_string(stat);
        tron["option"][n]["val"] = std::to_string(worth(stat, empire.roll(grade, 3 * grade)));
    }
    tron["exter"] = Json::objectValue;
    tron["assign"] = 0;
    // dismantle() pays this out in minerals: grade 3 at level 40 brings 4500 + 4000 = 8500.
    tron["price"] = 500 * grade * grade + 100 * level;
    return rack(empire).append(tron);
}

Json::Value drawExter(Empire& empire, int grade, int points)
{
    // From grade 2 on there is a second stat, the one after the first, with 1 after 5, so the two
    // differ. It is worth a quarter of the points. The exter is not stored until keepExter() is
    // called.
    const int stat = empire.roll(kCommand, kJob), special = grade > 1 ? stat % kJob + 1 : 0;
    Json::Value exter;
    exter["id"] = empire.nextId();
    exter["grade"] = grade;
    exter["type"] = stat;
    exter["value"] = worth(stat, empire.roll(points, points + 4));
    exter["special"] = special;
    exter["value2"] = special ? worth(special, points / 4) : 0;
    exter["assign"] = 0;
    return exter;
}

Json::Value keepExter(Empire& empire, const Json::Value& exter)
{
    // Null when the exters have reached their limit; the list then stays as it was.
    if (exters(empire).size() >= empire["C16100"]["step2"].asUInt())
        return {};
    return exters(empire).append(exter);
}
