// Stands in until the blockade run has a file in practice/world.

#include "practice/missing/StandIns.h"

namespace
{
/// Each stage of a run starts with the ships that the one before has left and repaired.
PracticeReply breakStage(Empire& empire, const PracticeRequest& request)
{
    const int stage = static_cast<int>(std::clamp(request.number("nid"), 0LL, 9LL));
    Json::Value order = ownSide(empire, request, 210);
    if (stage > 0 && empire["break_run"].isArray())
        order["my_info"]["m_fleet"] = empire["break_run"];
    addEnemies(empire, order, kPirateRace, std::min(5, 2 + stage), 60);
    PracticeReply reply = fight(empire, order);
    if (reply.error != "100")
        return reply;
    Json::Value& left = empire["break_run"] = Json::arrayValue;
    for (Json::Value ships : order["my_info"]["m_fleet"]) {
        const int id = ships["id"].asInt();
        const Json::Value* losses = find(reply.data["result"]["m_fleet"], "id", id);
        const Json::Value* repair = find(reply.data["pair_list"], "id", id);
        ships["number"] =
            ships["number"].asInt() - (*losses)["number_1"].asInt() + (repair ? (*repair)["num"].asInt() : 0);
        if (ships["number"].asInt() > 0)
            left.append(ships);
    }
    return reply;
}

const Answers kAnswers{{"A07800", withInventory}, {"A07802", withInventory}, {"A07803", breakStage}};
} // namespace
