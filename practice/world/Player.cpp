// The player's own pages: the record, titles, options, defence reports and the reset.

#include "core/Store.h"
#include "engine/services/Http.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/Rivals.h"
#include "practice/shared/Schedule.h"
#include "practice/shared/Tally.h"
#include "practice/world/Profiles.h"
#include "practice/world/RaceWar.h"

namespace
{
// --- Record and titles ---

/// Titles for what can be counted are awarded when the player looks at the record.
void awardTitles(Empire& empire)
{
    constexpr int kNightOwl = 19, kOwlHour = 4;
    const int64_t level = empire.level(), planets = counted(empire, "planets"), heroes = counted(empire, "heroes"),
                  wins = ownRecord(empire)["a_win"].asInt64(), steps = counted(empire, "A04200");
    // Each condition stands alone, so a player at level 20 meets those of titles 2 and 3 in one
    // look. The last holds during one hour of the day: 100 hours on the clock leave 4 after whole
    // days, and it is met.
    const std::pair<int, bool> conditions[] = {{2, level >= 10},   {3, level >= 20},
                                               {4, level >= 40},   {5, planets >= 2},
                                               {6, planets >= 5},  {7, planets >= 10},
                                               {8, heroes >= 10},  {9, heroes >= 25},
                                               {10, wins >= 10},   {11, wins >= 100},
                                               {12, wins >= 1000}, {15, steps >= 20},
                                               {16, steps >= 100}, {kNightOwl, empire.now() / kHour % 24 == kOwlHour}};
    for (const auto& [title, earned] : conditions)
        if (earned)
            grantTitle(empire, title);
}

PracticeReply information(Empire& empire, const PracticeRequest&)
{
    // Comes before the titles are counted, so that those just earned are in the number.
    awardTitles(empire);
    Json::Value data;
    data["record"] = ownRecord(empire);
    data["title_num"] = empire["C18001"]["id_list"].size();
    return data;
}

PracticeReply wearTitle(Empire& empire, const PracticeRequest& request)
{
    const int title = static_cast<int>(request.number("tid"));
    if (!hasTitle(empire, title))
        return PracticeReply::refuse(refusal::kNotPossible);
    empire.info()["user"]["title"] = title;
    return {};
}

// --- Options and the reset ---

PracticeReply saveOptions(Empire& empire, const PracticeRequest& request)
{
    // Goes through the options the empire already has, so a request cannot add new ones. Anything
    // but zero is stored as 1.
    for (const std::string& option : empire["C01600"].getMemberNames())
        empire["C01600"][option] = request.number(option) ? 1 : 0;
    return {};
}

PracticeReply reset(World& world, const PracticeRequest& request)
{
    // Works on the world's accounts and not on an empire, which is why it is registered with the
    // gate's answers.
    return world.accounts().evict(request.number("eid")) ? PracticeReply()
                                                         : PracticeReply::refuse(refusal::kNotPossible);
}

// --- Defence ---

Json::Value& reports(Empire& empire)
{
    return empire["C10100"]["report_list"];
}

/// The stronger fleets win. Only who has scored at the front in this war scores here, too.
void report(Empire& empire, const Rival& attacker, int64_t time, bool read)
{
    // Writes the report and counts the battle, but moves no goods and no war points;
    // letRivalsAttack does that from the entry written here. Attacks entered as read did not just
    // happen, so they raise no notice.
    constexpr int kHeld = 101, kOverrun = 1;
    constexpr Json::ArrayIndex kKept = 20;
    // Equal fleets count as a defence that held.
    const bool held = attacker.fleetPower <= asRival(empire).fleetPower;
    const bool scores = read || warPoints(empire) > 0;
    const JsonView treasury(empire.info()["resource"]);
    Json::Value entry;
    entry["e_id"] = whole(attacker.id);
    entry["e_name"] = escapeQuery(attacker.name);
    entry["e_level"] = attacker.level;
    entry["isRead"] = read ? 1 : 0;
    entry["time"] = whole(time);
    entry["result"]["result"] = held ? kHeld : kOverrun;
    // An attacker of level 15 brings 8 points. A lost battle brings none.
    entry["result"]["warPoint"] = held && scores ? attacker.level / 2 + 1 : 0;
    // The loss grows with the attacker's level, 4200 gold at level 10, but is never more than the
    // treasury has.
    entry["result"]["gold"] = whole(held ? 0 : std::min<int64_t>(420 * attacker.level, treasury("gold.cur").number()));
    entry["result"]["mineral"] =
        whole(held ? 0 : std::min<int64_t>(310 * attacker.level, treasury("mineral.cur").number()));
    // The newest report stands first, and letRivalsAttack relies on finding its own at the front.
    // Beyond twenty the oldest fall off the end.
    reports(empire).insert(0, entry);
    reports(empire).resize(std::min(reports(empire).size(), kKept));
    Json::Value& battles = empire["record"][held ? "d_win" : "d_lose"];
    battles = battles.asInt() + 1;
    empire["ntf"]["defence"] = empire["ntf"]["defence"].asInt() + !read;
}

PracticeReply readReports(Empire& empire, const PracticeRequest&)
{
    // The copy is taken before the reports are marked, so this answer still shows which ones were
    // new.
    const Json::Value data = empire["C10100"];
    for (Json::Value& entry : reports(empire))
        entry["isRead"] = 1;
    empire["ntf"]["defence"] = 0;
    return data;
}

constexpr int kFirstLevelAttacked = 10;

/// Most are a little weaker.
std::vector<Rival> attackersOf(Empire& empire)
{
    // A player at level 30 meets empires near level 27.
    return rivalsNear(empire.level() * 9 / 10, 5, otherRace(empire));
}

void reportPastAttacks(Empire& empire)
{
    if (empire.level() < kFirstLevelAttacked)
        return;
    // Attacks lie twelve hours apart and are entered oldest first, since each report goes to the
    // front. Five attackers give 50, 38, 26, 14 and 2 hours ago.
    int64_t hoursAgo = 62;
    for (const Rival& attacker : attackersOf(empire))
        report(empire, attacker, empire.now() - (hoursAgo -= 12) * kHour, true);
}

/// Twice a day another empire tries its luck, unless there is a truce or the player's is at peace.
void letRivalsAttack(Empire& empire, int64_t seconds)
{
    // Time since the founding is cut into spans of twelve hours, and an attack falls on each
    // border. At an age of 25 hours with 2 hours passed, the span goes from 1 to 2, so an attack
    // took place one hour ago. One call brings one attack at most, even if several borders were
    // crossed.
    constexpr int64_t kBetweenAttacks = 12 * kHour;
    const int64_t age = empire.now() - empire["founded"].asInt64(), attack = age / kBetweenAttacks;
    const int64_t time = empire.now() - age % kBetweenAttacks;
    // Peace is measured at the time of the attack and not now, so a peace that ran out since then
    // still prevents it.
    if (attack == (age - seconds) / kBetweenAttacks || empire.level() < kFirstLevelAttacked ||
        empire.info()["booster"]["peace"].asInt64() > time || empire.info()["rws"]["status"].asInt() == 0)
        return;
    const std::vector<Rival> attackers = attackersOf(empire);
    // The number of the span picks the attacker, so the rivals take turns.
    report(empire, attackers[attack % attackers.size()], time, false);
    const JsonView result = JsonView(reports(empire)[0])("result");
    // The goods lost and the points won come from the report, where one side is zero by the
    // outcome. The report has already capped the loss at what the treasury holds.
    empire.pay({.gold = result("gold").number(), .mineral = result("mineral").number()});
    gainWarPoints(empire, result("warPoint").number());
}

const FeatureHooks kDefenceHooks("defence", {.begin = reportPastAttacks, .passTime = letRivalsAttack});
const Answers kPlayerAnswers{
    {"A01400", information}, {"A18002", wearTitle}, {"A01700", saveOptions}, {"A10100", readReports}};
const GateAnswers kGateAnswers{{"A01110", reset}};
} // namespace
