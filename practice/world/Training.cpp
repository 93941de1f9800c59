/*
 * Answers the requests that train a hero, and those that pass its learning on to another. onHero()
 * looks up the hero and hands it to a handler, which checks the limits, changes the hero in place
 * and ends in paid() where the step has a price. Since the change comes before the payment,
 * handlers read the price row first and rely on a refusal to undo the rest. A hero's figures
 * include what its trons add, so limits on skill go by ownSkill(). "brought" holds what the hero
 * had on joining, which legacyOf() leaves out of a transfer.
 */
#include "practice/shared/HeroGrowth.h"
#include "practice/world/Trons.h"
#include "practice/world/World.h"

#include <algorithm>

namespace
{
// The item that trainExperience() accepts as "p_id" and spends.
constexpr int kInsight = 100;
constexpr int kMostAbilityTrainings = 19, kLeastAbilityGrade = 3, kHighestSkill = 15, kPromotionSkill = 12;
constexpr int kSkillSpecialist = 6, kSpecialistsLead = 2;
constexpr const char* kStats[] = {"att", "def", "gov"};

using Training = PracticeReply (*)(Empire&, Json::Value& hero, const PracticeRequest&);

/// Finds the hero that a request names.
Answers::Answer onHero(Training training)
{
    return [training](Empire& empire, const PracticeRequest& request) {
        // The id comes as "hid" or as "h_id"; if a request has both, "hid" counts.
        Json::Value* hero = empire.hero(request.number(request.fields.contains("hid") ? "hid" : "h_id"));
        return hero ? training(empire, *hero, request) : PracticeReply::refuse(refusal::kGone);
    };
}

/// A refusal takes back what the training has changed so far.
PracticeReply paid(Empire& empire, const Goods& price, const Json::Value& data = Json::objectValue)
{
    const std::string missing = empire.pay(price);
    return missing.empty() ? PracticeReply(data) : PracticeReply::refuse(missing);
}

// Fields that the step lacks become 0 in the price, so a step without need_item asks for gold
// alone.
Goods priceOf(const pugi::xml_node& step)
{
    return {.gold = number(step, "cost"),
            .item = static_cast<int>(number(step, "need_item")),
            .itemNumber = number(step, "need_num")};
}

PracticeReply stores(Empire& empire, Json::Value&, const PracticeRequest&)
{
    Json::Value data;
    data["inventory"] = empire["C14000"]["inventory"];
    return data;
}

// --- Ability, skill and unique skill ---

int64_t ownSkill(const Json::Value& hero)
{
    // A shown level of 9 with 2 from trons is an own level of 7.
    return asNumber(hero["skill_level"]) - wornShare(hero, "skill_level");
}

// The gain for one training depends on job and grade: 3 levels at a delta of 4 raise "effect" by
// 12 and "num_train" by 3. transfer() uses this for the heir too, so the heir gains by its own job
// and grade.
void raiseAbility(Empire& empire, Json::Value& hero, int64_t levels)
{
    const pugi::xml_node job =
        rowWith(empire.tables().file("vqdata_herodata").children(), "jid", asNumber(hero["job"]));
    const pugi::xml_node grade = rowWith(job.child("abildatas").children(), "grade", asNumber(hero["grade"]));
    raiseFigure(hero["effect"], levels * number(grade, "delta"));
    hero["num_train"] = whole(asNumber(hero["num_train"]) + levels);
}

// How many trainings are still open: 3 after 16 of them, none below the least grade.
int64_t abilityRoom(const Json::Value& hero)
{
    return asNumber(hero["grade"]) < kLeastAbilityGrade ? 0 : kMostAbilityTrainings - asNumber(hero["num_train"]);
}

// Not below 0, even if the own level is past the highest. legacyOf() needs that, as std::clamp
// requires an upper bound that is not under the lower one.
int64_t skillRoom(const Json::Value& hero)
{
    return asNumber(hero["skill_id"]) == 0 ? 0 : std::max<int64_t>(kHighestSkill - ownSkill(hero), 0);
}

PracticeReply trainAbility(Empire& empire, Json::Value& hero, const PracticeRequest&)
{
    for (const pugi::xml_node& group : empire.tables().file("vqdata_herotrain").children()) {
        // The row to pay for is that of the training to come: after 4 trainings it is level 5. It
        // is found before raiseAbility() counts up "num_train".
        const pugi::xml_node step = rowWith(group.children(), "level", asNumber(hero["num_train"]) + 1);
        // "job" is a list parted by spaces. The spaces around both sides make whole entries match,
        // so that job 1 is not found in "11 12".
        const bool hasJob =
            (" " + text(group, "job") + " ").find(" " + hero["job"].asString() + " ") != std::string::npos;
        if (hasJob && abilityRoom(hero) > 0) {
            raiseAbility(empire, hero, 1);
            return paid(empire, priceOf(step));
        }
    }
    return PracticeReply::refuse(refusal::kNotPossible);
}

PracticeReply trainSkill(Empire& empire, Json::Value& hero, const PracticeRequest&)
{
    if (skillRoom(hero) == 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    const pugi::xml_node skill = empire.tables().record("vqdata_skill", asNumber(hero["skill_id"]));
    // Read before the level rises. A specialist pays as if its skill were two levels lower: at an
    // own level of 7 it pays the price of row 5.
    const int64_t level = ownSkill(hero) - (asNumber(hero["special"]) == kSkillSpecialist ? kSpecialistsLead : 0);
    raiseFigure(hero["skill_level"], 1);
    return paid(empire, priceOf(rowWith(skill.child("specdatas").children(), "lv", level)));
}

/// The advanced form begins at its first level.
PracticeReply promoteSkill(Empire& empire, Json::Value& hero, const PracticeRequest&)
{
    const pugi::xml_node skill = empire.tables().record("vqdata_skill", asNumber(hero["skill_id"]));
    if (!number(skill, "adv_skill") || ownSkill(hero) < kPromotionSkill)
        return PracticeReply::refuse(refusal::kNotPossible);
    hero["skill_id"] = text(skill, "adv_skill");
    // Brings the own level to 1 and leaves the trons' share in the figure: 14 with 2 from trons is
    // an own level of 12, so 11 come off and 3 remain.
    raiseFigure(hero["skill_level"], 1 - ownSkill(hero));
    // Levels of the advanced form count as learnt from here on, so legacyOf() has to measure from
    // 1 and no longer from the level on joining.
    hero["brought"]["skill_level"] = 1;
    return paid(empire, {.gold = number(skill, "adv_cost"),
                         .item = static_cast<int>(number(skill, "adv_item_id")),
                         .itemNumber = number(skill, "adv_item_num")});
}

PracticeReply trainLeader(Empire& empire, Json::Value& hero, const PracticeRequest&)
{
    const pugi::xml_node leader = empire.tables().record("vqdata_heroleader", asNumber(hero["leader_id"]));
    const pugi::xml_node step = rowWith(leader.child("leveldatas").children(), "lv", asNumber(hero["leader_level"]));
    // A cost of 0 ends the training. A level without a row reads as 0 as well.
    if (number(step, "cost") == 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    hero["leader_level"] = hero["leader_level"].asInt() + 1;
    return paid(empire, priceOf(step));
}

PracticeReply trainExperience(Empire& empire, Json::Value& hero, const PracticeRequest& request)
{
    const int64_t points = request.number("num");
    if (request.number("p_id") != kInsight || points <= 0 || points > empire.itemNumber(kInsight))
        return PracticeReply::refuse(refusal::kNotPossible);
    // The charge is the "exp3" that gainExperience() reports, which need not be the number asked
    // for. The experience is therefore given before the payment.
    return paid(empire, {.item = kInsight, .itemNumber = gainExperience(empire, hero, points)["exp3"].asInt64()});
}

// --- Stat programmes ---

pugi::xml_node programOf(Empire& empire, const Json::Value& hero, int64_t type)
{
    // "train_type" picks the kind of programme and the number of finished programmes picks its
    // stage.
    const pugi::xml_node kind = rowWith(empire.tables().file("vqdata_herotrain_stat").children(), "train_type", type);
    return rowWith(kind.child("program_datas").children(), "train_num", asNumber(hero["num_stat_train"]));
}

/// The first stat that the hero's programme raises, from 1; 0 without a programme.
int heldType(const Json::Value& hero)
{
    // The type itself is not stored with the hero. trainStats() goes by this number to find the
    // programme's row again.
    for (int type = 1; type <= 3; ++type)
        if (asNumber(hero[std::string("tp_") + kStats[type - 1]]) > 0)
            return type;
    return 0;
}

/// Draws by the odds that the player is shown.
pugi::xml_node drawOutcome(Empire& empire, const pugi::xml_node& program)
{
    const pugi::xml_node odds = empire.tables().record("vqdata_odd", number(program, "odd_id"));
    std::vector<pugi::xml_node> lots;
    for (const pugi::xml_node& result : program.child("results").children()) {
        const pugi::xml_node odd = rowWith(odds.children("odd"), "value", number(result, "odd"));
        // A result goes in as many times as its rate says, or once without a row of odds. Rates of
        // 3 and 1 make four lots, so an even roll from 0 to 3 picks the first result three times
        // in four.
        lots.insert(lots.end(), odd ? number(odd, "rate") : 1, result);
    }
    return lots.at(empire.roll(0, static_cast<int>(lots.size()) - 1));
}

PracticeReply createProgram(Empire& empire, Json::Value& hero, const PracticeRequest& request)
{
    const pugi::xml_node program = programOf(empire, hero, request.number("id"));
    // One programme at a time: the hero has to finish or drop the old one first.
    if (!program || heldType(hero))
        return PracticeReply::refuse(refusal::kNotPossible);
    const pugi::xml_node outcome = drawOutcome(empire, program);
    Json::Value data;
    data["step2"] = whole(number(program, "make_num"));
    int step = 3;
    // Hero and reply get the same value: "step3" is att, "step4" def and "step5" gov.
    for (const std::string stat : kStats)
        data["step" + std::to_string(step++)] = hero["tp_" + stat] = whole(number(outcome, ("delta_" + stat).c_str()));
    return paid(empire, {.item = static_cast<int>(number(program, "need_item")), .itemNumber = data["step2"].asInt64()},
                data);
}

PracticeReply dropProgram(Empire&, Json::Value& hero, const PracticeRequest&)
{
    // "num_stat_train" stays as it is, so the next programme is of the same stage, and what
    // createProgram() charged is not given back.
    for (const std::string stat : kStats)
        hero["tp_" + stat] = 0;
    return {};
}

PracticeReply trainStats(Empire& empire, Json::Value& hero, const PracticeRequest& request)
{
    const pugi::xml_node program = programOf(empire, hero, heldType(hero));
    if (!program)
        return PracticeReply::refuse(refusal::kNotPossible);
    Json::Value data;
    // Copied for the reply before dropProgram() sets the fields to 0.
    data["step"] = hero["tp_att"];
    data["step2"] = hero["tp_def"];
    data["step3"] = hero["tp_gov"];
    for (const std::string stat : kStats)
        raiseFigure(hero[stat], asNumber(hero["tp_" + stat]));
    // Counted up after the programme's row has been found, since programOf() searches by this
    // number.
    hero["num_stat_train"] = hero["num_stat_train"].asInt() + 1;
    dropProgram(empire, hero, request);
    return paid(empire, {.gold = number(program, "train_cost")}, data);
}

// --- Transfer ---

struct Legacy {
    int64_t experience, ability, skill;
    bool operator==(const Legacy&) const = default;
};

/// No hero rises above the empire's level.
int64_t experienceRoom(Empire& empire, const Json::Value& hero)
{
    // A hero already above the empire's level may still fill up its own level.
    const int64_t highest = std::max<int64_t>(empire.level(), asNumber(hero["level"]["cur"]));
    const pugi::xml_node row = rowWith(empire.tables().file("vqdata_herolevel").children(), "level", highest);
    // Stops one point short of the next level: with exp 1000 and up_exp 200 the top is 1199, so a
    // hero at 1150 has room for 49.
    return std::max<int64_t>(number(row, "exp") + number(row, "up_exp") - 1 - asNumber(hero["level"]["exp"]), 0);
}

/// Half of what the hero has learnt since joining, or all of it, as far as the heir has room.
Legacy legacyOf(Empire& empire, const Json::Value& hero, const Json::Value& heir, bool advanced)
{
    const int parts = advanced ? 1 : 2;
    const Json::Value& brought = hero["brought"];
    const int64_t experience = asNumber(hero["level"]["exp"]) - asNumber(brought["exp"]);
    // At least one level stays behind. With an own level of 8 and 2 on joining, 6 are learnt and
    // the normal transfer offers 3; an heir with room for 2 gets 2.
    const int64_t skill = ownSkill(hero) - std::max<int64_t>(asNumber(brought["skill_level"]), 1);
    return {std::min(experience / parts, experienceRoom(empire, heir)),
            std::min(asNumber(hero["num_train"]) / parts, abilityRoom(heir)),
            std::clamp<int64_t>(skill / parts, 0, skillRoom(heir))};
}

/// Free when the heir has no room for more than the normal transfer passes on.
int64_t advancedPrice(Empire& empire, const Json::Value& hero, const Json::Value& heir)
{
    const bool brings = legacyOf(empire, hero, heir, true) != legacyOf(empire, hero, heir, false);
    // A hero of level 40 costs 50 + 200 = 250 crystals.
    return brings ? 50 + 5 * asNumber(hero["level"]["cur"]) : 0;
}

void tell(Json::Value& data, const Legacy& legacy, const char* experience, const char* ability, const char* skill)
{
    data[experience] = whole(legacy.experience);
    data[ability] = whole(legacy.ability);
    data[skill] = whole(legacy.skill);
}

PracticeReply previewTransfer(Empire& empire, Json::Value& hero, const PracticeRequest& request)
{
    const Json::Value* heir = empire.hero(request.number("h_id2"));
    if (!heir || heir == &hero)
        return PracticeReply::refuse(refusal::kGone);
    Json::Value data;
    // The steps 1 to 3 forecast the normal transfer, 4 to 6 the advanced one, and 7 the price of
    // the latter.
    tell(data, legacyOf(empire, hero, *heir, false), "step", "step2", "step3");
    tell(data, legacyOf(empire, hero, *heir, true), "step4", "step5", "step6");
    data["step7"] = whole(advancedPrice(empire, hero, *heir));
    return data;
}

PracticeReply transfer(Empire& empire, Json::Value& hero, const PracticeRequest& request)
{
    Json::Value* heir = empire.hero(request.number("h_id2"));
    if (!heir || heir == &hero)
        return PracticeReply::refuse(refusal::kGone);
    if (hero["status"] != "N" && hero["status"] != "S")
        return PracticeReply::refuse(refusal::kHeroBusy);
    const bool advanced = request.number("mode") == 2;
    // Price and legacy are both worked out before the heir changes, because they depend on the
    // room that it has left.
    const Goods price{.crystal = advanced ? advancedPrice(empire, hero, *heir) : 0};
    const Legacy legacy = legacyOf(empire, hero, *heir, advanced);
    Json::Value data;
    data["hero"].append(gainExperience(empire, *heir, legacy.experience));
    raiseAbility(empire, *heir, legacy.ability);
    raiseFigure((*heir)["skill_level"], legacy.skill);
    tell(data, legacy, "step", "step2", "step3");
    data["hero_info"] = *heir;

    // The hero leaves last, when nothing more is read through "hero" or "heir". Trons it wore are
    // freed by dressHeroes() after the answer.
    takeOut(empire["C16000"]["hero_list"], request.number("h_id"));
    return paid(empire, price, data);
}

const Answers kTrainingAnswers{
    {"A16008", onHero(stores)},          {"A16009", onHero(trainAbility)}, {"A16011", onHero(stores)},
    {"A16012", onHero(trainSkill)},      {"A16015", onHero(promoteSkill)}, {"A16016", onHero(createProgram)},
    {"A16017", onHero(trainStats)},      {"A16018", onHero(dropProgram)},  {"A16066", onHero(trainLeader)},
    {"A16067", onHero(stores)},          {"A16068", onHero(stores)},       {"A16069", onHero(trainExperience)},
    {"A16117", onHero(previewTransfer)}, {"A16118", onHero(transfer)},
};
} // namespace
