// The race war goes from region to region by the clock. Both races gather points as time passes; the player's victories
// come on top. "racewar" holds the war that was last seen, the rounds before it and the reward that waits.

#include "practice/world/RaceWar.h"

#include "core/Store.h"
#include "engine/services/Http.h"
#include "practice/battle/Fights.h"
#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/HeroGrowth.h"
#include "practice/shared/TimedEvents.h"
#include "racewar/WarStatus.h"

#include <algorithm>
#include <cmath>

namespace
{
// Keeps an endless series of wars in step with the clock. followClock compares the stored round
// with the one the schedule gives, closes what has ended through endRound, and then rewrites the
// status that the handlers read. Attacks add to the player's points, which count for his race,
// decide his rank and become a reward when the round closes; claim pays it out. Scores, prizes and
// rewards are worked out from the stored round, so they have to be read before it moves on.
constexpr int64_t kPlainTime = 3 * kHour, kDoubleTime = kHour, kWarTime = kPlainTime + kDoubleTime,
                  kTruce = 10 * kMinute;
// The state of a region is the number of the race that won it, 1 or 2, or kAtWar while it is
// fought over.
constexpr int kRegions = 3, kAtWar = 3, kFirstArea = 101, kRoundsKept = 6, kFirstRound = 41;
constexpr int kLevelsPerBracket = 25, kBrackets = 3, kOpponents = 6;
constexpr const char* kTruceHolds = "7001";
constexpr int kPowerPerPoint = 1000, kHonourEvent = 7, kFrontTitle = 17, kHeroTitle = 18;

Json::Value& raceWar(Empire& empire)
{
    return empire["racewar"];
}

Json::Value& warStatus(Empire& empire)
{
    return empire.info()["rws"];
}

int regionOf(int64_t round)
{
    return static_cast<int>(round % kRegions);
}

/// The points that a race gathers without the player. Their luck changes from round to round, and it is always a close
/// thing.
int64_t gathered(int64_t round, int race, int64_t seconds)
{
    constexpr int kLead[] = {-300, 450, -700, 250, 600, -150, 1100};
    // A positive lead goes to race 1, a negative one to race 2. Round 41 takes the last entry,
    // 1100: after 14400 seconds race 1 has 4100 + 1100 + 2400 = 7600 and race 2 has 6500.
    const int lead = kLead[round % std::size(kLead)];
    return 4100 + std::max(race == 1 ? lead : -lead, 0) + seconds / 6;
}

int64_t pointsOf(Empire& empire, int race, int64_t seconds)
{
    const int64_t own = race == asRival(empire).race ? warPoints(empire) : 0;
    return gathered(raceWar(empire)["round"].asInt64(), race, seconds) + own;
}

int bracketOf(int level)
{
    // Levels below 25 are bracket 0, 25 to 49 bracket 1, and all from 50 on bracket 2.
    return std::min(level / kLevelsPerBracket, kBrackets - 1);
}

/// The ranking of the player's race and bracket.
std::vector<Ranked> standings(Empire& empire)
{
    const std::string matter = "war " + raceWar(empire)["round"].asString();
    const auto score = [&](const Rival& rival) { return rival.level * rival.trait(matter, 2, 24); };
    std::vector<Ranked> places = ranking(empire, warPoints(empire), score, asRival(empire).race);
    std::erase_if(places, [&](const Ranked& place) { return bracketOf(place.who.level) != bracketOf(empire.level()); });
    // Dropping the other brackets leaves gaps in the ranks, so they are counted anew from 1.
    for (int rank = 0; Ranked & place : places)
        place.rank = ++rank;
    return places;
}

int ownRank(Empire& empire)
{
    return rankIn(standings(empire), asRival(empire).id);
}

/// The prize for a rank, from the table that the player is shown.
int64_t prize(Empire& empire, int rank, const char* kind)
{
    constexpr int kLastRanks[] = {1, 2, 3, 5, 10, 20, 30, 50, 100, 200, 500, 1000};
    // Finds the first row whose last rank is not below the given one. Rank 4 falls to the row that
    // ends at 5, the fourth, so a player of bracket 1 reads "top4_gold_2".
    const auto row = std::ranges::lower_bound(kLastRanks, rank) - kLastRanks + 1;
    const std::string key =
        "top" + std::to_string(row) + "_" + kind + "_" + std::to_string(warStatus(empire)["degree"].asInt() + 1);
    std::string amount = text(empire.tables().file("vqterm"), key.c_str());
    // The table writes thousands with commas, and atoll would stop at the first: "12,500" would
    // become 12.
    std::erase(amount, ',');
    return std::atoll(amount.c_str()) * (warStatus(empire)["double"].asInt() + 1);
}

// Rank, points, bracket and doubling are all read from the current state, so endRound calls this
// before it clears the points and moves the round on.
Json::Value rewardFor(Empire& empire, const Json::Value& round)
{
    const int rank = ownRank(empire);
    Json::Value reward;
    reward["rank_history"] = round;
    reward["step"] = rank;
    reward["step2"] = whole(warPoints(empire));
    reward["mark"]["num"] = std::to_string(prize(empire, rank, "honor"));
    reward["gold"] = whole(prize(empire, rank, "gold"));
    reward["mineral"] = whole(prize(empire, rank, "mineral"));
    return reward;
}

void endRound(Empire& empire, int64_t time)
{
    Json::Value& war = raceWar(empire);
    const int64_t number = war["round"].asInt64(), first = pointsOf(empire, 1, kWarTime),
                  second = pointsOf(empire, 2, kWarTime);
    Json::Value round;
    round["id"] = whole(number);
    round["time"] = whole(time);
    round["area"] = kFirstArea + regionOf(number);
    round["point"].append(std::to_string(first));
    round["point"].append(std::to_string(second));
    war["history"].append(round);
    if (war["history"].size() > kRoundsKept)
        war["history"].removeIndex(0, nullptr);

    // A tie goes to race 2. The streak is positive while race 1 wins and negative while it loses:
    // 2 becomes 3 after a victory, but -1 after a defeat. streak_1 mirrors it.
    const int winner = first > second ? 1 : 2, streak = warStatus(empire)["streak_0"].asInt();
    warStatus(empire)["status_" + std::to_string(regionOf(number))] = winner;
    warStatus(empire)["streak_0"] = winner == 1 ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
    warStatus(empire)["streak_1"] = -warStatus(empire)["streak_0"].asInt();
    if (warPoints(empire) > 0) {
        Json::Value reward = rewardFor(empire, round);
        // A reward not yet claimed is added to the new one, so gold, minerals and honour pile up,
        // while rank and points shown are those of the latest round.
        const JsonView unclaimed = JsonView(war)("reward");
        reward["gold"] = whole(reward["gold"].asInt64() + unclaimed("gold").number());
        reward["mineral"] = whole(reward["mineral"].asInt64() + unclaimed("mineral").number());
        reward["mark"]["num"] = std::to_string(asNumber(reward["mark"]["num"]) + unclaimed("mark.num").number());
        war["reward"] = reward;
        warStatus(empire)["reward"] = 1;
    }
    // Cleared only after the reward is worked out. If several rounds are closed in a row, the
    // player's points count in the first alone.
    war["contribute"] = 0;
    war["round"] = whole(number + 1);
}

void followClock(Empire& empire, int64_t = 0)
{
    constexpr int kStatusOf[] = {1, 2, 0};
    const Schedule::Turn turn = warSchedule().turn(empire);
    // The truce already belongs to the next round, so a war is closed as soon as its truce begins.
    const int64_t round = kFirstRound + turn.round + (turn.phase == kWarRests);
    // Time fought in this round: with one hour of the plain time left it is two hours. In the
    // truce it is negative, the time until the war begins.
    const int64_t fought = turn.phase == kWarRuns      ? kPlainTime - turn.left
                           : turn.phase == kWarDoubles ? kWarTime - turn.left
                                                       : -turn.left;

    Json::Value& seen = raceWar(empire)["round"];
    // A new player starts six rounds back, so the loop fills his history at once.
    if (seen.isNull())
        seen = whole(round - kRoundsKept);
    while (seen.asInt64() < round) {
        // now - fought is the start of the current round. For the round just before it, the sum
        // gives ten minutes earlier, which is when that war ended.
        endRound(empire, empire.now() - fought + kWarTime - (round - seen.asInt64()) * (kWarTime + kTruce));
        // endRound has already raised this same value by one. After a long absence the loop skips
        // what the history wouldn't keep: from 41 to 60 it closes 41, then 54 to 59.
        seen = whole(std::max(seen.asInt64(), round - kRoundsKept));
    }

    Json::Value& war = warStatus(empire);
    war["status"] = kStatusOf[turn.phase];
    war["time"] = whole(turn.left);
    war["status_" + std::to_string(regionOf(round))] = kAtWar;
    // Bracket and doubling are renewed only after the loop, because the prizes of the closed
    // rounds still need the old values. Round 42 is a double one, as 42 % 4 is 2.
    war["degree"] = bracketOf(empire.level());
    war["double"] = round % 4 == 2 ? 1 : 0;
    for (const int race : {1, 2})
        war["point_" + std::to_string(race - 1)] = whole(fought < 0 ? 0 : pointsOf(empire, race, fought));
}

PracticeReply details(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["rwm"]["contribute"] = whole(warPoints(empire));
    data["rwm"]["rank"] = ownRank(empire);
    data["rank_history"] = raceWar(empire)["history"];
    return data;
}

PracticeReply warRanking(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["rank_list"] = Json::arrayValue;
    for (const Ranked& place : standings(empire)) {
        if (place.score == 0 || warStatus(empire)["status"].asInt() == 0)
            continue;
        Json::Value& row = data["rank_list"].append(Json::objectValue);
        row["R"] = place.rank;
        row["L"] = place.who.level;
        row["N"] = escapeQuery(place.who.name);
        row["P"] = whole(place.score);
        row["T"] = place.who.title;
    }
    return data;
}

PracticeReply claim(Empire& empire, const PracticeRequest&)
{
    if (warStatus(empire)["reward"].asInt() <= 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    const Json::Value& history = raceWar(empire)["history"];
    // This is a copy, so it outlives the removal below. If the flag is set but no reward is
    // stored, one is worked out from the last round.
    const Json::Value reward = raceWar(empire).get("reward", rewardFor(empire, history[history.size() - 1]));
    raceWar(empire).removeMember("reward");
    warStatus(empire)["reward"] = 0;
    empire.gain({.gold = reward["gold"].asInt64(), .mineral = reward["mineral"].asInt64()});
    Json::Value& medals = empire.info()["user"]["medal_num"];
    medals = medals.asInt() + std::stoi(reward["mark"]["num"].asString());
    if (reward["step2"].asInt64() > 0) { // with thirty rivals, everybody is among the best hundred
        grantTitle(empire, kFrontTitle);
        grantTitle(empire, kHeroTitle);
    }
    return reward;
}

/// How badly an enemy fits: twice as strong is worse than half as strong.
double misfit(const Rival& enemy, int64_t ownPower)
{
    constexpr double kIfStronger = 3;
    // Twice as strong gives about 2.08, half as strong about 0.69; an enemy must be eight times
    // weaker to fit as badly as one twice as strong. The lower bound of 1 avoids a division by
    // zero.
    const double ratio = static_cast<double>(enemy.fleetPower) / static_cast<double>(std::max<int64_t>(ownPower, 1));
    return ratio > 1 ? kIfStronger * std::log(ratio) : -std::log(ratio);
}

/// Percent of what a victory is worth. A race that keeps losing earns more, until it wins again.
int64_t worthToday(Empire& empire)
{
    // A losing streak is negative, so the sign is turned: two defeats in a row give 125 percent,
    // three or more 150, before the day's event changes it.
    const int lost = -warStatus(empire)[asRival(empire).race == 1 ? "streak_0" : "streak_1"].asInt();
    return changedBy(lost >= 3 ? 150 : lost == 2 ? 125 : 100, empire.dailyEvent(kHonourEvent).value_or(0));
}

PracticeReply opponents(Empire& empire, const PracticeRequest&)
{
    constexpr int kChoice = kOpponents + 2;
    if (warStatus(empire)["status"].asInt() == 0)
        return PracticeReply::refuse(kTruceHolds);
    if (empire.level() < kWarLevel)
        return PracticeReply::refuse(refusal::kLevelTooLow);
    const int64_t power = asRival(empire).fleetPower;
    std::vector<Rival> near = rivalsNear(empire.level(), rivals().size(), otherRace(empire));
    std::ranges::stable_sort(near, {}, [power](const Rival& enemy) { return misfit(enemy, power); });
    // Of the eight that fit best, the one nearest to two thirds of the player's power goes first
    // and stays there. The loop below draws the other five from the remaining seven without
    // repeats.
    near.resize(kChoice);
    // The tutorial points at the first: whoever has just begun has to win.
    std::iter_swap(near.begin(), std::ranges::min_element(
                                     near, {}, [power](const Rival& enemy) { return misfit(enemy, power * 2 / 3); }));
    Json::Value data;
    for (int i = 0; i < kOpponents; ++i) {
        if (i > 0)
            std::swap(near[i], near[empire.roll(i, static_cast<int>(near.size()) - 1)]);
        data["recomm_list"].append(near[i].row())["fleet_power"] = whole(near[i].fleetPower);
    }
    data["step"] = kPowerPerPoint;
    data["step2"] = whole(worthToday(empire));
    return data;
}

int64_t pointsForBeating(Empire& empire, const Rival& enemy)
{
    const float levelFactor =
        empire.tables().file("vqdata_setting").child("factor_racewar_level_factor").text().as_float();
    const auto [low, high] = racewar::winPoints(enemy.level, enemy.fleetPower, levelFactor, kPowerPerPoint,
                                                static_cast<float>(worthToday(empire)));
    // The hour of double points and the booster multiply, so together they make four times the
    // roll.
    return empire.roll(static_cast<int>(low), static_cast<int>(high)) *
           (warStatus(empire)["status"].asInt() == 2 ? 2 : 1) * (empire.isBoosted("product") ? 2 : 1);
}

PracticeReply attack(Empire& empire, const PracticeRequest& request)
{
    const Rival* enemy = rival(request.number("tid"));
    if (!enemy)
        return PracticeReply::refuse(refusal::kGone);
    if (warStatus(empire)["status"].asInt() == 0)
        return PracticeReply::refuse(kTruceHolds);
    Json::Value order = ownSide(empire, kWarOfRaces);
    addRival(empire, order, *enemy);
    PracticeReply reply = fight(empire, order);
    // A fight that didn't take place leaves ceasefire, points and fame untouched.
    if (reply.error != refusal::kNone)
        return reply;
    empire.info()["booster"]["peace"] = 0; // who attacks has ended his ceasefire
    const int64_t points = won(reply) ? pointsForBeating(empire, *enemy) : 0;
    reply.data["result"]["warPoint"] = whole(points);
    gainWarPoints(empire, points);
    if (won(reply)) {
        const int item = eventItem(empire);
        const JsonView result = JsonView(reply.data)("result");
        empire.gain({.gold = result("gold").number(),
                     .mineral = result("mineral").number(),
                     .element1 = result("element.0").number(),
                     .element2 = result("element.1").number(),
                     .element3 = result("element.2").number(),
                     .item = item,
                     .itemNumber = 1});
        reply.data["step2"] = item;
    }
    empire.gainFame(5 * points);
    // Rewrites the races' points in the status, so that they hold this victory at once.
    followClock(empire);
    return reply;
}

const FeatureHooks kRaceWarHooks("race war", {.passTime = followClock});
const Answers kRaceWarAnswers{{"A07010", details},    {"A07110", details},   {"A07020", claim},
                              {"A07030", warRanking}, {"A07200", opponents}, {"A07100", attack}};
} // namespace

const Schedule& warSchedule()
{
    // The order of these times has to match WarTurn, since followClock compares the phase with its
    // values and uses it as an index.
    static const Schedule schedule("race war", {kPlainTime, kDoubleTime, kTruce});
    return schedule;
}

int64_t warPoints(Empire& empire)
{
    return raceWar(empire)["contribute"].asInt64();
}

void gainWarPoints(Empire& empire, int64_t points)
{
    raceWar(empire)["contribute"] = whole(warPoints(empire) + points);
}
