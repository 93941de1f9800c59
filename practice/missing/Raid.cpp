// Stands in until the raid has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
PracticeReply raid(Empire& empire, const PracticeRequest& request)
{
    constexpr int kBossHealth = 50; // a boss is one body, which its count wears down
    const pugi::xml_node monster = empire.tables().record("vqdata_npcmonster", request.number("rid"));
    if (!monster)
        return PracticeReply::refuse("120");
    Json::Value order = ownSide(empire, request, 208);
    order["target_info"]["t_eid"] = static_cast<int>(number(monster, "id"));
    Json::Value& parts = order["target_info"]["t_fleet"];
    for (const pugi::xml_node& part : monster.child("fleetdatas").children()) {
        const int slot = static_cast<int>(parts.size());
        Json::Value& added = parts.append(
            slot == 0 ? orderedFleet(empire, 0, 1401, 2103, kBossHealth)
                      : orderedFleet(empire, slot, 1101, 2301, static_cast<int>(number(part, "ship_num"))));
        added["pos"] = slot == 0 ? 12 : slot == 1 ? 20 : 26; // it needs room
    }
    return fight(empire, order);
}

const Answers kAnswers{{"A16042", raid}};
} // namespace
