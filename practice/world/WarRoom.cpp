// Fleets and formation as the war room asks for them, and what it changes of them.

#include "practice/shared/Rivals.h"
#include "practice/shared/Technology.h"
#include "practice/world/Fleets.h"

#include <sstream>

namespace
{
// A formation is known once the technology with the same id is developed.
bool knows(Empire& empire, const pugi::xml_node& formation)
{
    return isDeveloped(empire, number(formation, "id"));
}

PracticeReply formations(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["step"] = empire["fleets"]["bought"];
    data["fleet_list"] = fleetList(empire);
    // Set to an array first, so that a player who knows no formation gets an empty list and not
    // null.
    data["id_list"] = Json::arrayValue;
    for (const pugi::xml_node& formation : empire.tables().file("vqdata_formation").children())
        if (knows(empire, formation))
            data["id_list"].append(whole(number(formation, "id")));
    data["formation_list"][0]["id"] = empire["fleets"]["formation"];
    return data;
}

/// The same before a battle against another empire, with what is known of it.
PracticeReply briefing(Empire& empire, const PracticeRequest& request)
{
    const Rival* enemy = rival(request.number("tid"));
    if (!enemy)
        return PracticeReply::refuse(refusal::kGone);
    // Builds on the answer of formations, but gives the player's formation as "formation_info",
    // beside the enemy's in "formation_info_diff", in place of the list.
    Json::Value data = formations(empire, request).data;
    data.removeMember("formation_list");
    data["formation_info"]["id"] = empire["fleets"]["formation"];
    data["formation_info_diff"]["id"] = enemy->formation;
    data["diff_info"] = enemy->row();
    return data;
}

PracticeReply chooseFormation(Empire& empire, const PracticeRequest& request)
{
    if (!knows(empire, empire.tables().record("vqdata_formation", request.number("formation_id"))))
        return PracticeReply::refuse(refusal::kLevelTooLow);
    empire["fleets"]["formation"] = whole(request.number("formation_id"));
    return {};
}

/// "2 0 1 3 4": the fleet of slot 2 comes first.
PracticeReply arrange(Empire& empire, const PracticeRequest& request)
{
    // The new order is put together in a copy, so a refusal halfway leaves the slots untouched.
    // For "2 0 1 3 4", the first fleet of the new order is before[2] and the second before[0].
    const Json::Value before = empire["fleets"]["slots"];
    Json::Value after = Json::arrayValue;
    std::vector<bool> placed(before.size());
    std::istringstream order(request.text("fleet_pos"));
    for (size_t from; order >> from;) {
        // Refuses a slot that doesn't exist or is named twice. A negative number wraps round to a
        // huge one when read as size_t and is refused here too.
        if (from >= placed.size() || placed[from])
            return PracticeReply::refuse(refusal::kNotPossible);
        placed[from] = true;
        after.append(before[static_cast<Json::ArrayIndex>(from)]);
    }
    // Reading stops at the end or at anything that is no number. A list that is too short would
    // lose fleets; with the check above, each fleet is kept exactly once.
    if (after.size() != before.size())
        return PracticeReply::refuse(refusal::kNotPossible);
    empire["fleets"]["slots"] = after;
    return formations(empire, request);
}

const Answers kWarRoomAnswers{
    {"A05021", formations},      {"A07000", briefing}, {"A16038", briefing},
    {"A05020", chooseFormation}, {"A05023", arrange},
};
} // namespace
