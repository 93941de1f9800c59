// Stands in until the league has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
// The enemy line-up is built inside a battle order that is never fought, and its fleets are then
// copied into the reply, each with the formation id added.
PracticeReply leagueFormation(Empire& empire, const PracticeRequest&)
{
    Json::Value order, data;
    addEnemies(empire, order, otherRace(empire), 5, 85);
    for (Json::Value entry : order["target_info"]["t_fleet"]) {
        entry["formation"] = 6003;
        data["lf_list"].append(entry);
    }
    return data;
}

const Answers kAnswers{{"A06004", withInventory},
                       {"A06005", leagueFormation},
                       {"A06008", againstRival(212, 0)},
                       {"A06015", againstRival(215, 0)}};
} // namespace
