// The pursuit: "pursuit" is the "conquer" of its replies, with the chosen enemy and the end of the rest.

#include "practice/world/Pursuit.h"

#include "practice/battle/Fights.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/TimedEvents.h"
#include "practice/world/Fleets.h"
#include "practice/world/Trons.h"

#include <algorithm>

namespace
{
// Runs a ladder of ten battles for a player, whose run is kept in the "pursuit" record. It goes
// from resting to rested, then choosing, then won or lost: start opens step 1, choose marks a
// target, battle settles it, and goOrStop climbs a step or keeps the prize. The handlers compare
// states by size, so their order matters, and a player without a record counts as resting because
// null reads as 0.
enum Status { kResting, kRested, kChoosing, kWon, kLost };
constexpr int kFirstLevel = 20, kSteps = 10, kChoices = 3, kFreeSteps = 3;
constexpr int kBounty = 107, kTrophy = 108, kConsolation = 205;
constexpr int kQuickStartPrice = 50, kRefreshPrice = 10, kBountyPerStep = 5;
constexpr int64_t kRest = 2 * kHour;
constexpr const char* kEnemies = "vqdata_npc_conquest";

int status(Empire& empire)
{
    return empire["pursuit"]["status"].asInt();
}

int degree(Empire& empire)
{
    return empire["pursuit"]["degree"].asInt();
}

void setStatus(Empire& empire, Status now)
{
    // The state lives in three places, so a change has to pass through here to keep them equal.
    empire["pursuit"]["status"] = empire.info()["user"]["conquer"] = empire["C01200"]["conquer"] = now;
}

void endRest(Empire& empire, int64_t)
{
    // A quick start leaves rest_end in the record; the check for resting keeps that time from
    // throwing a running pursuit back when it passes.
    if (status(empire) == kResting && empire["pursuit"]["rest_end"].asInt64() <= empire.now())
        setStatus(empire, kRested);
}

PracticeReply pursuit(Empire& empire, const PracticeRequest& = {})
{
    PracticeReply reply;
    reply.data["inventory"] = empire["C14000"]["inventory"];
    // This is a copy inside the reply, so the costs and the time added below never reach the
    // stored record.
    Json::Value& run = reply.more["conquer"] = empire["pursuit"];
    run["cost"] = status(empire) == kResting ? kQuickStartPrice : kRefreshPrice;
    // Going on is free after steps 1 and 2, then costs 15 after step 3 and 45 after step 9.
    run["cost2"] = degree(empire) < kFreeSteps ? 0 : kBountyPerStep * degree(empire);
    run["time"] = whole(std::max<int64_t>(run["rest_end"].asInt64() - empire.now(), 0));
    return reply;
}

/// The table rises in strength: each step draws from six of it, two further on than the step before.
void drawTargets(Empire& empire)
{
    constexpr int kNear = 6, kStride = 2;
    const pugi::xml_node table = empire.tables().file(kEnemies);
    const std::vector<pugi::xml_node> all(table.begin(), table.end());
    // Step 1 draws from rows 0 to 5, step 2 from 2 to 7, step 10 from 18 to 23. A shorter table
    // holds the window at its last six rows.
    const int first = std::min(kStride * (degree(empire) - 1), static_cast<int>(all.size()) - kNear);
    const int share = kNear / kChoices;
    for (int choice = 0; choice < kChoices; ++choice) {
        Json::Value& target = empire["pursuit"]["target"][choice];
        pugi::xml_node enemy = all.at(first + choice * share + empire.roll(0, share - 1));
        // Each choice has its own pair of rows. If the roll hits the enemy that this slot already
        // shows, the other row of the pair replaces it, which works only while a pair is two rows.
        if (target == text(enemy, "id")) // never the same again
            enemy = enemy == all[first + choice * share] ? enemy.next_sibling() : enemy.previous_sibling();
        target = text(enemy, "id");
    }
    // The earlier choice may not be among the new targets, so the player has to choose again.
    empire["pursuit"].removeMember("chosen");
}

/// The first steps bring common exters, the others advanced ones; each is worth more than the one before.
Json::Value prizeOf(Empire& empire, int step)
{
    return drawExter(empire, step < 3 ? 1 : 2, 6 * step);
}

// The step has to be stored before drawTargets, which reads it to place its window. When goOrStop
// passes new_exter, the copy becomes exter and the preview of the following step takes its place.
void enterStep(Empire& empire, int step, Json::Value prize)
{
    empire["pursuit"]["degree"] = step;
    empire["pursuit"]["exter"] = std::move(prize);
    empire["pursuit"]["new_exter"] = prizeOf(empire, std::min(step + 1, kSteps));
    drawTargets(empire);
    setStatus(empire, kChoosing);
}

void endRun(Empire& empire)
{
    // This drops the step, the targets and both exters, so a prize must be kept before this call.
    empire["pursuit"] = Json::objectValue;
    empire["pursuit"]["rest_end"] = whole(empire.now() + kRest);
    setStatus(empire, kResting);
}

PracticeReply start(Empire& empire, const PracticeRequest& request)
{
    const bool resting = status(empire) == kResting;
    // The rested start for nothing; whoever still rests must send mode 1 and pay 50 crystals.
    if (empire.level() < kFirstLevel || status(empire) > kRested || (resting && request.number("mode") != 1))
        return PracticeReply::refuse(refusal::kNotPossible);
    if (const std::string missing = empire.pay({.crystal = resting ? kQuickStartPrice : 0}); !missing.empty())
        return PracticeReply::refuse(missing);
    enterStep(empire, 1, prizeOf(empire, 1));
    return pursuit(empire);
}

PracticeReply refresh(Empire& empire, const PracticeRequest&)
{
    if (status(empire) != kChoosing)
        return PracticeReply::refuse(refusal::kNotPossible);
    if (const std::string missing = empire.pay({.crystal = kRefreshPrice}); !missing.empty())
        return PracticeReply::refuse(missing);
    drawTargets(empire);
    return pursuit(empire);
}

PracticeReply choose(Empire& empire, const PracticeRequest& request)
{
    const Json::Value& targets = empire["pursuit"]["target"];
    if (status(empire) != kChoosing || std::find(targets.begin(), targets.end(), request.text("tid")) == targets.end())
        return PracticeReply::refuse(refusal::kNotPossible);
    empire["pursuit"]["chosen"] = whole(request.number("tid"));
    return {};
}

void payBounty(Empire& empire, const pugi::xml_node& enemy, Json::Value& data)
{
    const auto give = [&](const char* key, int64_t item, int64_t amount) {
        if (item <= 0 || amount <= 0)
            return;
        empire.addItem(static_cast<int>(item), amount);
        data[key]["id"] = whole(item);
        data[key]["num"] = whole(amount);
    };
    give("item4", kBounty, number(enemy, "bounty_num"));
    give("item1", kTrophy, number(enemy, "special_num"));
    give("item3", number(enemy, ("itemdrop" + std::to_string(empire.roll(1, 3)) + "_id").c_str()), 1);
    give("item2", eventItem(empire), 1);
    empire.gainFame(10 * number(enemy, "level"));
}

/// Without a chosen enemy it is a fight against the first of the wanted, with nothing at stake.
PracticeReply battle(Empire& empire, const PracticeRequest&)
{
    constexpr int kFleets = 5;
    constexpr double kBetterPerLevel = 1.5; // the stronger they are, the better they are fitted, too
    // Outside the choosing state the stored choice is ignored, so another battle after a victory
    // can't pay the bounty twice.
    const int64_t chosen = status(empire) == kChoosing ? empire["pursuit"]["chosen"].asInt64() : 0;
    const pugi::xml_node enemy = empire.tables().record(kEnemies, std::max<int64_t>(chosen, 1));
    Json::Value order = ownSide(empire, kWarConquest);
    order["target_info"]["t_race"] = kPirateRace;
    const int hull = hullOf(text(enemy, "icon_ship")), weapon = weaponOf(text(enemy, "icon_weapon"));
    // Five fleets share the strength evenly: a scale of 10000 gives each 2000, or 100 ships if one
    // ship has a power of 20.
    const auto ships = static_cast<int>(number(enemy, "scale") / kFleets / fleetPower(empire, hull, 1));
    const double better = kBetterPerLevel * enemy.child("level").text().as_double();
    for (int slot = 0; slot < kFleets; ++slot)
        order["target_info"]["t_fleet"].append(orderedFleet(empire, slot, hull, weapon, ships, better));
    addCaptain(order, enemy, number(enemy, "icon_skill1"));
    order["target_hero_list"][0]["second_skill"] = whole(number(enemy, "icon_skill2"));

    PracticeReply reply = fight(empire, order);
    if (chosen == 0)
        return reply;
    setStatus(empire, won(reply) ? kWon : kLost);
    if (won(reply))
        payBounty(empire, enemy, reply.data);
    return reply;
}

PracticeReply goOrStop(Empire& empire, const PracticeRequest& request)
{
    const bool goesOn = request.number("gostop") == 1;
    if (status(empire) != kWon || (goesOn && degree(empire) >= kSteps))
        return PracticeReply::refuse(refusal::kNotPossible);
    if (goesOn) {
        // Charging the price from the reply keeps it equal to the one the player is shown.
        const int64_t price = pursuit(empire).more["conquer"]["cost2"].asInt64();
        if (empire.itemNumber(kBounty) < price)
            return PracticeReply::refuse(refusal::kNotPossible);
        empire.addItem(kBounty, -price);
        enterStep(empire, degree(empire) + 1, empire["pursuit"]["new_exter"]);
    } else if (keepExter(empire, empire["pursuit"]["exter"]).isNull()) {
        // The run stays won here, so the player can try again later without losing the prize.
        return PracticeReply::refuse(refusal::kExtersFull);
    } else {
        endRun(empire);
    }
    return pursuit(empire);
}

/// Whoever has fought gets a consolation.
PracticeReply giveUp(Empire& empire, const PracticeRequest&)
{
    if (status(empire) < kChoosing)
        return PracticeReply::refuse(refusal::kNotPossible);
    // Step 2 is reached only by a victory, so a higher step proves a fight even while choosing. It
    // must be worked out before endRun wipes the step.
    const bool fought = status(empire) != kChoosing || degree(empire) > 1;
    if (fought)
        empire.addItem(kConsolation, 1);
    endRun(empire);
    Json::Value data;
    data["step"] = fought ? kConsolation : 0;
    return data;
}

const Answers kPursuitAnswers{{"A07700", pursuit},  {"A07701", start},  {"A07702", choose}, {"A07703", battle},
                              {"A07704", goOrStop}, {"A07705", giveUp}, {"A07706", refresh}};
const FeatureHooks kPursuitHooks("pursuit", {.passTime = endRest});
} // namespace

// enterStep leaves the run choosing, so the state is changed afterwards. No battle is fought and
// no bounty paid.
void winPursuitUpTo(Empire& empire, int degree)
{
    enterStep(empire, degree, prizeOf(empire, degree));
    setStatus(empire, kWon);
}

void losePursuitAt(Empire& empire, int degree)
{
    winPursuitUpTo(empire, degree);
    setStatus(empire, kLost);
}
