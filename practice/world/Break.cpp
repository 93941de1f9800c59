// The breakthrough: "break" holds the day's chances, each break's stars under "runs", and the stage under "attack".

#include "core/Store.h"
#include "practice/battle/Fights.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/TimedEvents.h"
#include "practice/world/Fleets.h"

#include <algorithm>

namespace
{
constexpr int kFullStars = 3, kMostRefills = 5, kRefillItem = 123;

/// The stage that a request names.
struct Stage {
    // Looks through the stages of one level for the requested id and counts its place from 0,
    // since stars are kept by place and not by id. An unknown stage leaves the record empty, which
    // isOpen refuses.
    Stage(Empire& empire, const PracticeRequest& request)
        : breakId(request.number("bid")), level(static_cast<int>(request.number("grade"))),
          blockade(empire.tables().record("vqdata_break", breakId))
    {
        for (const pugi::xml_node entry : blockade.child(("d" + std::to_string(level) + "_stagedatas").c_str())) {
            if (number(entry, "stage_id") == request.number("sid")) {
                record = entry;
                break;
            }
            ++index;
        }
    }
    std::string key() const
    {
        return std::to_string(breakId) + "/" + std::to_string(level) + "/" + std::to_string(index);
    }

    // Has to be declared before the blockade, which is looked up with it while the members are
    // initialised in this order.
    int64_t breakId;
    int level, index = 0;
    pugi::xml_node blockade, record;
};

/// Null below the break's level.
Json::Value* runOf(Empire& empire, const pugi::xml_node& blockade)
{
    if (!blockade || empire.level() < number(blockade, "min_level"))
        return nullptr;
    Json::Value& run = empire["break"]["runs"][text(blockade, "id")];
    // Status is the highest level that is open. Raising it to 1 here opens the first level as soon
    // as the break is asked for.
    run["status"] = std::max(run["status"].asInt(), 1);
    return &run;
}

std::string starsKey(int level)
{
    return "stage_star" + std::to_string(level);
}

int starsAt(const Json::Value& run, int level, int index)
{
    // Reading through a const value gives 0 for a stage without stars and adds nothing to the
    // saved run.
    return run[starsKey(level)][index].asInt();
}

bool isOpen(Empire& empire, const Stage& stage)
{
    const Json::Value* run = runOf(empire, stage.blockade);
    // A level's first stage needs only the level itself; each later one needs at least one star in
    // the stage before it.
    return run && stage.record && stage.level <= (*run)["status"].asInt() &&
           (stage.index == 0 || starsAt(*run, stage.level, stage.index - 1) > 0);
}

// --- Chances ---

void fillChances(Empire& empire)
{
    empire["break"]["chances"] = whole(empire.setting("max_break_num"));
}

bool takeChance(Empire& empire)
{
    Json::Value& chances = empire["break"]["chances"];
    if (chances.asInt() <= 0)
        return false;
    chances = chances.asInt() - 1;
    return true;
}

void beginDay(Empire& empire, int64_t)
{
    Json::Value& state = empire["break"];
    // A new empire has no day yet, and null would read as 0. The type is checked so that its
    // chances are filled even on day 0.
    if (state["day"].isNumeric() && state["day"].asInt64() == empire.now() / kDay)
        return;
    state["day"] = whole(empire.now() / kDay);
    state["refills"] = 0;
    fillChances(empire);
}

void noticeCharge(Empire& empire, const PracticeRequest& request, PracticeReply& reply)
{
    if (request.id != "A14010" || request.number("item_id") != kRefillItem)
        return;
    // The item fills the chances up to the maximum and doesn't add to what is left, so with full
    // chances the reply becomes a refusal.
    if (empire["break"]["chances"].asInt64() >= empire.setting("max_break_num"))
        reply = PracticeReply::refuse(refusal::kAttemptsFull);
    else
        fillChances(empire);
}

PracticeReply refill(Empire& empire, const PracticeRequest&)
{
    constexpr int kCheaperRefillEvent = 10, kPercentDuringEvent = 70;
    const int bought = empire["break"]["refills"].asInt();
    if (bought >= kMostRefills)
        return PracticeReply::refuse(refusal::kDaysLimit);
    // Refills set the chances to the maximum, so any that were left would be lost in the purchase.
    if (empire["break"]["chances"].asInt() > 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    // The price depends on how many were bought today: the first uses "cost_break_refill_0", the
    // fifth "cost_break_refill_4". During the event a price of 50 becomes 35.
    int64_t price = empire.setting("cost_break_refill_" + std::to_string(bought));
    if (empire.dailyEvent(kCheaperRefillEvent))
        price = price * kPercentDuringEvent / 100;
    // An empty answer means that the price is paid. Only then are the refill counted and the
    // chances filled.
    if (const std::string missing = empire.pay({.crystal = price}); !missing.empty())
        return PracticeReply::refuse(missing);
    empire["break"]["refills"] = bought + 1;
    fillChances(empire);
    return {};
}

// --- What the screens show ---

PracticeReply overview(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["break"]["chances"];
    data["step2"] = empire["break"]["refills"];
    data["step3"] = kMostRefills;
    data["inventory"] = empire["C14000"]["inventory"];
    return data;
}

PracticeReply details(Empire& empire, const PracticeRequest& request)
{
    const Json::Value* run = runOf(empire, empire.tables().record("vqdata_break", request.number("bid")));
    if (!run)
        return PracticeReply::refuse(refusal::kNotPossible);
    PracticeReply reply = overview(empire, request);
    reply.data["break_info"] = *run;
    return reply;
}

// --- Battles ---

void grantSpoils(Empire& empire, const Stage& stage, Json::Value& data)
{
    constexpr int kFinds[] = {205, 122, 701, 702, 703, 704, 143, 134, 571, 572, 573, 574};
    // Stage index 3 of break 2 at level 1 is worth (12 + 3) * 2 = 30, which makes 12000 gold, 9000
    // mineral and 300 fame.
    const int64_t worth = (6 * stage.breakId + stage.index) * (stage.level + 1);
    const Goods spoils{.gold = 400 * worth, .mineral = 300 * worth, .item = eventItem(empire), .itemNumber = 1};
    empire.gain(spoils);
    empire.gainFame(10 * worth);
    data["step"] = whole(spoils.gold);
    data["step2"] = whole(spoils.mineral);
    // One find more than the level, told from "step5" on: level 1 brings two, in "step5" and
    // "step6". The event's item follows in "step12", so the finds keep clear of it up to level 6.
    for (int find = 0; find <= stage.level; ++find) {
        const int item = kFinds[empire.roll(0, std::size(kFinds) - 1)];
        empire.addItem(item, 1);
        data["step" + std::to_string(5 + find)] = item;
    }
    data["step12"] = spoils.item;
}

/// By the share of ships that the whole attack has cost.
int starsFor(const Stage& stage, const Json::Value& report)
{
    int64_t ships = 0, lost = 0;
    for (const Json::Value& fleet : report) {
        ships += fleet["number"].asInt64();
        // Losses are taken times 100 to compare percentages without dividing. Of 200 ships, 30
        // lost give 3000: within 40 percent (8000) and 20 percent (4000), so three stars. Under
        // the strict condition it is within 25 percent (5000) but not 10 (2000), so two.
        lost += fleet["number_1"].asInt64() * 100;
    }
    const bool strict = text(stage.record, "star_condition") == "strict";
    return 1 + (lost <= ships * (strict ? 25 : 40)) + (lost <= ships * (strict ? 10 : 20));
}

void clearStage(Empire& empire, const Stage& stage, Json::Value& data)
{
    const int stars = starsFor(stage, data["result"]["m_fleet"]);
    // Not null here, because fightEnemy comes this far only for the stage that startAttack found
    // open.
    Json::Value& run = *runOf(empire, stage.blockade);
    // A worse result later on doesn't take away stars that were won before.
    run[starsKey(stage.level)][stage.index] = std::max(stars, starsAt(run, stage.level, stage.index));
    // Without a stage behind it, this is the level's last one, and clearing it with any number of
    // stars opens the next level. The maximum keeps higher levels open when an old one is cleared
    // again.
    if (!stage.record.next_sibling())
        run["status"] = std::max(run["status"].asInt(), stage.level + 1);
    data["step4"] = stars;
    grantSpoils(empire, stage, data);
}

/// Makes the report of a battle tell of the whole attack: the ships at its start, what it has cost after all repairs,
/// and what the heroes have learned. `earlier` is the report of the battle before.
void reportAttack(Json::Value& earlier, Json::Value& data)
{
    Json::Value& report = data["result"]["m_fleet"];
    const auto raise = [](Json::Value& figure, int64_t by) { figure = whole(figure.asInt64() + by); };
    // Repaired ships come off this battle's losses first, so that the sums below add up what each
    // battle really cost. A fleet of 100 that loses 30, gets 10 back and then loses 5 more ends
    // with 25 lost of 100.
    for (const Json::Value& repair : data["pair_list"])
        if (Json::Value* fleet = find(report, "id", repair["id"].asInt64()))
            raise((*fleet)["number_1"], -repair["num"].asInt64());
    // Empty in the first battle of an attack, whose report then stays as it is apart from the
    // repairs.
    for (const Json::Value& before : earlier) {
        Json::Value* fleet = find(report, "id", before["id"].asInt64());
        if (!fleet) { // it was lost
            report.append(before);
            continue;
        }
        for (const char* sum : {"number_1", "exp3"})
            raise((*fleet)[sum], before[sum].asInt64());
        // The figures from the start of the attack replace those from the start of this battle;
        // otherwise the stars would be measured against an already reduced fleet.
        for (const char* first : {"number", "exp1"})
            (*fleet)[first] = before[first];
    }
    // Kept with the attack, so the next battle adds to sums that already cover all battles before
    // it.
    earlier = report;
}

PracticeReply startAttack(Empire& empire, const PracticeRequest& request)
{
    const Stage stage(empire, request);
    if (formationPower(empire) == 0)
        return PracticeReply::refuse(kNoShips);
    // The chance is taken last, after every other reason to refuse, so that a refused attack costs
    // none.
    if (!isOpen(empire, stage) || !takeChance(empire))
        return PracticeReply::refuse(refusal::kNotPossible);
    // A fresh object also drops the report of an attack that was broken off, whose losses would
    // count in this one.
    empire["break"]["attack"] = Json::objectValue;
    empire["break"]["attack"]["stage"] = stage.key();
    // Without this, attacking the same stage again would bring back the old reply to its last
    // battle instead of a new fight.
    empire["break"].removeMember("told");
    return {};
}

/// One enemy of a stage. Only the last one of an attack that was started clears it. Who asks for the same one again
/// hasn't heard how the battle ended.
PracticeReply fightEnemy(Empire& empire, const PracticeRequest& request)
{
    const Stage stage(empire, request);
    const pugi::xml_node list = stage.record.child("npc_ids");
    const std::vector<pugi::xml_node> enemies(list.begin(), list.end());
    const int64_t turn = request.number("nid");
    // An unknown stage has no enemies, so this refuses every turn of it as well.
    if (turn < 0 || turn >= std::ssize(enemies))
        return PracticeReply::refuse(refusal::kGone);
    const std::string name = stage.key() + "/" + std::to_string(turn);
    // The stored reply is given again without a fight, so a repeated request neither costs ships
    // nor brings spoils twice.
    if (empire["break"]["told"]["battle"] == name)
        return empire["break"]["told"]["reply"];
    const int64_t might = number(empire.tables().record("vqdata_npcnew", enemies[turn].text().as_int()), "level");

    Json::Value order = ownSide(empire, kWarBreak);
    // Both figures grow with the stage's level: at level 2, an enemy of might 12 gives 4 and 32.
    addEnemies(empire, order, kPirateRace, 2 + stage.level, static_cast<int>(might) + 10 * stage.level);
    order["repair_rate"] = whole(number(stage.record, "repair_rate"));
    PracticeReply reply = fight(empire, order, 0);
    // Has to come before clearStage, which reads the stars from this report and needs the losses
    // of the whole attack in it.
    reportAttack(empire["break"]["attack"]["report"], reply.data);
    const bool last = turn + 1 == std::ssize(enemies);
    // The key ties the win to the attack that took a chance: beating the last enemy of some other
    // stage clears nothing.
    if (won(reply) && last && empire["break"]["attack"]["stage"] == stage.key())
        clearStage(empire, stage, reply.data);
    // The last enemy or a defeat ends the attack and removes its stage and report. This waits
    // until the stage has been compared above.
    if (last || !won(reply))
        empire["break"].removeMember("attack");
    // Stored only now, so that the reply includes stars and spoils. A refused battle isn't stored
    // and can be asked for again.
    if (reply.error == refusal::kNone) {
        empire["break"]["told"]["battle"] = name;
        empire["break"]["told"]["reply"] = reply.data;
    }
    return reply;
}

PracticeReply sweep(Empire& empire, const PracticeRequest& request)
{
    const Stage stage(empire, request);
    // isOpen comes first because it makes sure that there is a run to read the stars from; the
    // chance comes last, so that a refusal doesn't use it up.
    if (!isOpen(empire, stage) || starsAt(*runOf(empire, stage.blockade), stage.level, stage.index) < kFullStars ||
        !takeChance(empire))
        return PracticeReply::refuse(refusal::kNotPossible);
    Json::Value data;
    grantSpoils(empire, stage, data);
    return data;
}

/// The rewards of a level are received in their order.
PracticeReply starReward(Empire& empire, const PracticeRequest& request)
{
    const Stage stage(empire, request);
    const std::string level = std::to_string(stage.level);
    Json::Value* run = runOf(empire, stage.blockade);
    if (!run)
        return PracticeReply::refuse(refusal::kNotPossible);
    int stars = 0;
    for (const JsonView earned : JsonView (*run)(starsKey(stage.level)))
        stars += earned.integer();
    // Holds the star count of the last box received, 0 before the first.
    Json::Value& received = (*run)["star_reward" + level];
    // The first box above that count is next, which relies on the table listing them in rising
    // order. With boxes at 5, 10 and 15 and 5 received, only a request for 10 passes, and only
    // with 10 stars or more on this level.
    const pugi::xml_node next =
        stage.blockade.child(("d" + level + "_star_rewards").c_str()).find_child([&](const pugi::xml_node& box) {
            return number(box, "num") > received.asInt();
        });
    if (!next || number(next, "num") != request.number("rid") || number(next, "num") > stars)
        return PracticeReply::refuse(refusal::kNotPossible);
    received = whole(number(next, "num"));
    grantReward(empire, number(next, "reward_id"));
    return {};
}

const Answers kBreakAnswers{{"A07800", overview},   {"A07801", details}, {"A07802", startAttack},
                            {"A07803", fightEnemy}, {"A07804", refill},  {"A07805", starReward},
                            {"A07806", sweep}};
// The refill item is used through a request that this feature doesn't answer itself, so
// noticeCharge watches for it after the answer.
const FeatureHooks kBreakHooks("break", {.passTime = beginDay, .afterAnswer = noticeCharge});
} // namespace
