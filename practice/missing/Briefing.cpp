// Stands in until the war room has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
/// What is known of the other player before a battle.
PracticeReply briefing(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["formation_info"]["id"] = empire["fleets"]["formation"];
    data["formation_info_diff"]["id"] = 6003;
    data["diff_info"]["level"] = empire.level() + 2;
    data["diff_info"]["e_name"] = escape("Ashen Crown");
    return data;
}

const Answers kAnswers{{"A07000", briefing}, {"A16038", briefing}};
} // namespace
