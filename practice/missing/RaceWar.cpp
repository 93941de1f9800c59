// Stands in until the race war has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
// The figures are fixed: the empire is neither read nor changed.
PracticeReply raceWar(Empire&, const PracticeRequest&)
{
    Json::Value data;
    data["rwm"]["contribute"] = 0;
    data["rwm"]["rank"] = 0;
    data["rank_history"] = Json::arrayValue;
    return data;
}

// Pays one fixed reward while the empire's "reward" counter is above 0, and refuses otherwise.
PracticeReply warReward(Empire& empire, const PracticeRequest&)
{
    constexpr int kGold = 50000, kMinerals = 40000, kMedals = 30;
    Json::Value& waits = empire.info()["rws"]["reward"];
    if (waits.asInt() <= 0)
        return PracticeReply::refuse("105");
    // `waits` refers to the empire's own record, so this clears it and a second request is
    // refused. A counter above 1 is cleared too, for a single payment.
    waits = 0;
    empire.gain({.gold = kGold, .mineral = kMinerals});
    // Medals are raised in the user record directly, apart from the goods that `gain` adds.
    Json::Value& medals = empire.info()["user"]["medal_num"];
    medals = medals.asInt() + kMedals;

    Json::Value data;
    data["step"] = 12;    // the rank
    data["step2"] = 4800; // the points
    data["gold"] = kGold;
    data["mineral"] = kMinerals;
    data["mark"]["num"] = std::to_string(kMedals);
    return data;
}

const Answers kAnswers{{"A07010", raceWar}, {"A07020", warReward}, {"A07100", againstRival(206, kBattleActionPoints)}};
} // namespace
