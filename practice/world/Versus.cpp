// The versus event. The player's part stands in "C01200"."vsevent"; the rest is reckoned from the schedule and the
// rivals.

#include "practice/world/Versus.h"

#include "engine/services/Http.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Rivals.h"
#include "practice/shared/Schedule.h"

#include <set>

namespace
{
// The schedule counts its phases from 0 and a status is the phase plus 1. The last of the four
// phases therefore has status 4 and no name here: the result still stands in it, but nothing can
// be claimed any more.
enum Status { kEntry = 1, kContest, kRewards };
constexpr int64_t kContestSeconds = 45 * kMinute, kFeverSeconds = 15 * kMinute, kBattlePoints = 100;
const Schedule kPhases("versus", {30 * kMinute, kContestSeconds, 10 * kMinute, 5 * kMinute});
const std::set<std::string> kBattles{"A06008", "A07100", "A07703", "A07803", "A07806", "A16039", "A16042", "A17002"};

Json::Value& eventOf(Empire& empire)
{
    return empire["C01200"]["vsevent"];
}

// The player's side is the one chosen in join, and 0 before that. A rival's side hangs on a matter
// that names no round, unlike the points in standings.
int sideOf(Empire& empire, const Rival& who)
{
    if (who.id == empire.info()["user"]["e_id"].asInt64())
        return eventOf(empire)["side"].asInt();
    return static_cast<int>(who.trait("versus side", 1, 2));
}

/// The ranking of one side, or of both with 0. The rivals start with a quarter of their points, and gather the rest
/// evenly.
std::vector<Ranked> standings(Empire& empire, int side)
{
    const Json::Value& event = eventOf(empire);
    const int status = event["status"].asInt();
    // Only three quarters of the time left count as still to run. With all 45 minutes left that is
    // 33:45, so 11:15 or a quarter has run already; with none left, and in the later phases, the
    // whole has.
    const int64_t toRun = status == kContest ? event["left"].asInt64() * 3 / 4 : 0;
    const int64_t run = status < kContest ? 0 : kContestSeconds - toRun;
    const std::string matter = "versus " + event["round"].asString();
    std::vector<Ranked> places = ranking(empire, event["score"].asInt64(), [&](const Rival& rival) {
        return rival.trait(matter, 1, rival.level) * kBattlePoints * run / kContestSeconds;
    });
    // Whoever has no points holds no place, so before the contest no rival is listed.
    std::erase_if(places, [&](const Ranked& place) {
        return place.score == 0 || (side != 0 && sideOf(empire, place.who) != side);
    });
    // The ranks given by ranking span both sides; after the removal they are counted afresh from
    // 1, so that a side's list has no gaps.
    for (int rank = 0; Ranked & place : places)
        place.rank = ++rank;
    return places;
}

int ownRank(Empire& empire, const std::vector<Ranked>& places)
{
    return rankIn(places, asRival(empire).id);
}

// Reads "status", "left" and "round" through standings, so followClock must have written them
// first. Sums and ranks then stand still until time passes again: a battle counted or a side
// joined shows in them only at the next turn of the clock.
void countSides(Empire& empire)
{
    Json::Value& event = eventOf(empire);
    const int own = event["side"].asInt();
    for (const int side : {1, 2}) {
        const std::string ending = "_" + std::to_string(side);
        const int64_t members = (own == side) + std::ranges::count(rivals(), side, [&](const Rival& rival) {
                                    return sideOf(empire, rival);
                                });
        const std::vector<Ranked> places = standings(empire, side);
        int64_t points = 0;
        for (const Ranked& place : places)
            points += place.score;
        event["num" + ending] = whole(members);
        event["score" + ending] = whole(points);
        // A side with fewer members than half the number of rivals earns a tenth more per battle.
        // With 40 rivals, 19 members give 38 < 40 and a rate of 110; 20 members give 100.
        event["rate" + ending] = members * 2 < std::ssize(rivals()) ? 110 : 100;
        if (own == side)
            event["srank"] = ownRank(empire, places);
    }
    event["trank"] = own ? ownRank(empire, standings(empire, 0)) : 0;
    // Nobody has won before the rewards phase, and a tie goes to side 1.
    event["win"] = event["status"].asInt() < kRewards                     ? 0
                   : event["score_1"].asInt() >= event["score_2"].asInt() ? 1
                                                                          : 2;
}

void followClock(Empire& empire, int64_t)
{
    const Schedule::Turn turn = kPhases.turn(empire);
    Json::Value& event = eventOf(empire);
    // Compared before "round" is overwritten below. A new round wipes the player's side, points
    // and claims, which is what lets him join and claim again.
    if (event["round"].asInt64() != turn.round)
        for (const char* own : {"side", "score", "score_reward", "trank", "trank_reward", "srank", "srank_reward"})
            event[own] = 0;
    const int status = turn.phase + 1;
    const bool hasFever = status == kContest && turn.left <= kFeverSeconds;
    event["round"] = whole(turn.round);
    event["status"] = status;
    event["left"] = whole(turn.left);
    event["fever"] = hasFever ? 1 : 0;
    event["f_left"] = whole(hasFever ? turn.left : 0);
    countSides(empire);
}

// Called after each answer that was not refused. Only battles from kBattles count, and only during
// the contest for a player who has joined a side.
void countBattle(Empire& empire, const PracticeRequest& request, PracticeReply& reply)
{
    Json::Value& event = eventOf(empire);
    if (!kBattles.contains(request.id) || event["status"].asInt() != kContest || event["side"].asInt() == 0)
        return;
    // Multiplied before dividing, as these are whole numbers: a rate of 110 gives 100 * 110 / 100
    // = 110 points, and the fever doubles them to 220.
    const int64_t plain = kBattlePoints * event["rate_" + event["side"].asString()].asInt() / 100;
    const int64_t points = plain * (1 + event["fever"].asInt());
    event["score"] = whole(event["score"].asInt64() + points);
    reply.data["vspoint"] = whole(points);
    reply.data["vspoint_fever"] = event["fever"];
}

PracticeReply state(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["vsevent"] = eventOf(empire);
    return data;
}

PracticeReply join(Empire& empire, const PracticeRequest& request)
{
    Json::Value& event = eventOf(empire);
    const int64_t side = request.number("sel");
    // A side can be chosen once a round and only in the entry phase; afterwards it holds until
    // followClock wipes it.
    if (event["status"].asInt() != kEntry || event["side"].asInt() != 0 || (side != 1 && side != 2))
        return PracticeReply::refuse(refusal::kGone);
    event["side"] = whole(side);
    return {};
}

PracticeReply rankList(Empire& empire, const PracticeRequest& request)
{
    Json::Value data;
    data["rank_list"] = Json::arrayValue;
    for (const Ranked& place : standings(empire, static_cast<int>(request.number("side")))) {
        Json::Value row;
        row["R"] = place.rank;
        row["N"] = escapeQuery(place.who.name);
        row["A"] = whole(place.score);
        row["S"] = sideOf(empire, place.who);
        row["E"] = whole(place.who.id);
        row["T"] = place.who.title;
        row["P"] = place.who.race;
        data["rank_list"].append(row);
    }
    return data;
}

PracticeReply grant(Empire& empire, const pugi::xml_node& step)
{
    // The claims write their mark before they come here. When no step was found, this refusal
    // makes World::decide put the empire back as it was, mark included.
    if (!step)
        return PracticeReply::refuse(refusal::kGone);
    grantReward(empire, number(step, "reward_id"));
    Json::Value data;
    data["step"] = whole(number(step, "reward_id"));
    return data;
}

PracticeReply claimPoints(Empire& empire, const PracticeRequest& request)
{
    Json::Value& event = eventOf(empire);
    // Finds the first step above the points already rewarded, so the steps must stand in rising
    // order in the table. As "sid" has to name that very step, none can be skipped or claimed
    // twice.
    const pugi::xml_node next =
        empire.tables().file("vqdata_vsevent").child("point_rewards").find_child([&](pugi::xml_node step) {
            return number(step, "need_point") > event["score_reward"].asInt64();
        });
    const int64_t points = number(next, "need_point");
    if (points != request.number("sid") || points > event["score"].asInt64() || event["status"].asInt() > kRewards)
        return PracticeReply::refuse(refusal::kGone);
    event["score_reward"] = whole(points);
    return grant(empire, next);
}

PracticeReply claimRank(Empire& empire, const std::string& ranking, const char* list)
{
    Json::Value& event = eventOf(empire);
    const int rank = event[ranking].asInt();
    if (event["status"].asInt() != kRewards || event[ranking + "_reward"].asInt() != 0)
        return PracticeReply::refuse(refusal::kGone);
    // The rank itself serves as the mark that the reward was claimed, so a second claim in the
    // same round is refused.
    event[ranking + "_reward"] = rank;
    // Both ends of a band belong to it: rank 10 still falls into a band from 4 to 10.
    return grant(empire, empire.tables().file("vqdata_vsevent").child(list).find_child([rank](pugi::xml_node step) {
        return number(step, "rank_min") <= rank && rank <= number(step, "rank_max");
    }));
}

PracticeReply claimTotalRank(Empire& empire, const PracticeRequest&)
{
    return claimRank(empire, "trank", "totalranking_rewards");
}

PracticeReply claimSideRank(Empire& empire, const PracticeRequest&)
{
    // In the rewards phase "win" is 1 or 2, so a player without a side, who has 0, never matches.
    // Earlier both may be 0, but then claimRank refuses because of the status.
    const bool hasWon = eventOf(empire)["win"].asInt() == eventOf(empire)["side"].asInt();
    return hasWon ? claimRank(empire, "srank", "winner_rewards") : PracticeReply::refuse(refusal::kGone);
}

const FeatureHooks kVersusHooks("versus", {.passTime = followClock, .afterAnswer = countBattle});
const Answers kVersusAnswers{
    {"A02320", state},       {"A02321", join},           {"A02322", rankList},
    {"A02323", claimPoints}, {"A02324", claimTotalRank}, {"A02325", claimSideRank},
};
} // namespace

void skipVersusTo(Empire& empire, int status, int side, int64_t points)
{
    kPhases.skipTo(empire, status - 1);
    // Must come before the side and points are set, since a change of round would wipe them. Ranks
    // and sums follow at the next turn of the clock.
    followClock(empire, 0);
    eventOf(empire)["side"] = side;
    eventOf(empire)["score"] = whole(points);
}
