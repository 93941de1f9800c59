// The battles of every kind: the empire's own fleets against an enemy made to measure. Nothing is lost for good.

#include "practice/battle/Battle.h"
#include "practice/world/World.h"

namespace
{
// rivalsRace gives 1 or 2, so this number stays apart from both.
constexpr int kPirates = 3; // as a race
constexpr int kRivalsFormation = 6003;
constexpr int kActionPoints = 2;

// `assign` ties the hero to the fleet whose `id` is the same slot. A field that the source lacks
// becomes an empty string.
Json::Value hero(int slot, const Json::Value& source, const std::string& level)
{
    Json::Value entry;
    entry["assign"] = std::to_string(slot);
    entry["level"] = level;
    for (const char* field : {"image", "grade", "skill_id"})
        entry[field] = source[field].asString();
    return entry;
}

// The fleet's `rate` is the `time` of its weapon, which later sets how many rounds pass between
// two of its volleys.
Json::Value fleet(Empire& empire, int slot, int hull, int weapon, int ships)
{
    Json::Value entry;
    entry["id"] = slot;
    entry["type"] = hull;
    entry["weapon"] = weapon;
    entry["number"] = ships;
    entry["rate"] = static_cast<int>(number(empire.tables().record("vqdata_weapon", weapon), "time"));
    return entry;
}

/// The first five fleets with their heroes.
Json::Value ownSide(Empire& empire, int warType)
{
    Json::Value order;
    order["type"] = warType;
    // The counter goes up with each order and doubles as the seed, so the next battle rolls other
    // numbers. An empire without a counter starts at 1.
    order["seed"] = empire["battles"] = empire["battles"].asInt() + 1;
    const Json::Value& designs = empire["fleets"]["slots"];
    // Fewer than five designs are fine. A skipped slot keeps its number: with ships in slots 0 and
    // 2 alone, the fleets have the ids 0 and 2.
    for (int slot = 0; slot < std::min<int>(5, designs.size()); ++slot) {
        const Json::Value& design = designs[slot];
        if (design["number"].asInt() <= 0)
            continue;
        order["my_info"]["m_fleet"].append(
            fleet(empire, slot, design["hull"].asInt(), design["weapon"].asInt(), design["number"].asInt()));
        // A fleet without a hero still takes part; it just has no entry in the hero list.
        if (const Json::Value* leader = empire.hero(design["hero"].asInt64()))
            order["my_hero_list"].append(hero(slot, *leader, (*leader)["level"]["cur"].asString()));
    }
    order["my_formation"] = empire["fleets"]["formation"];
    order["target_formation"] = kRivalsFormation;
    return order;
}

/// Fleets of every class and weapon, `percent` as strong as those of a veteran.
void addEnemies(Empire& empire, Json::Value& order, int race, int count, int percent)
{
    // There are five rows, so `count` must not be above 5.
    constexpr struct {
        int hull, weapon, ships;
    } kFleets[] = {{1302, 2401, 30}, {1103, 2101, 70}, {1202, 2201, 45}, {1401, 2301, 14}, {1111, 2103, 30}};
    order["target_info"]["t_race"] = race;
    for (int slot = 0; slot < count; ++slot) {
        const auto& [hull, weapon, ships] = kFleets[slot];
        // The division cuts off the fraction: 14 ships at 85 percent make 11. The lower bound of 1
        // keeps a small percentage from making a fleet without ships.
        order["target_info"]["t_fleet"].append(fleet(empire, slot, hull, weapon, std::max(1, ships * percent / 100)));
    }
}

// Race 1 meets race 2; any other race meets race 1.
int rivalsRace(Empire& empire)
{
    return empire.info()["user"]["r_id"].asInt() == 1 ? 2 : 1;
}

PracticeReply fight(Empire& empire, const Json::Value& order, int actionPoints)
{
    // An empty answer from `pay` means that the price is settled. It comes before the battle, so
    // that a refusal gives no result.
    if (const std::string missing = empire.pay({.ap = actionPoints}); !missing.empty())
        return PracticeReply::refuse(missing);
    return fightBattle(order);
}

/// Against another player, with heroes and boosters.
Answers::Answer againstRival(int warType, int actionPoints)
{
    // The captures must be copies, because againstRival has long returned when the answer is
    // called.
    return [=](Empire& empire, const PracticeRequest&) {
        Json::Value order = ownSide(empire, warType);
        addEnemies(empire, order, rivalsRace(empire), 5, 85);
        order["target_info"]["b_a"] = 1;
        order["target_info"]["b_d"] = 0;
        for (const int id : {18, 15, 13, 5, 19}) {
            const Json::Value recruit = empire.recruit(id, empire.level());
            // The slot is read before the append, so it runs from 0 to 4 and fits the ids that
            // addEnemies has given out. It also raises the level: at level 30 the heroes have
            // levels 30 to 34.
            const int slot = static_cast<int>(order["target_hero_list"].size());
            order["target_hero_list"].append(hero(slot, recruit, std::to_string(empire.level() + slot)));
        }
        return fight(empire, order, actionPoints);
    };
}

Answers::Answer againstPirates(int warType)
{
    return [=](Empire& empire, const PracticeRequest&) {
        Json::Value order = ownSide(empire, warType);
        // At 80 percent the four fleets have 24, 56, 36 and 11 ships.
        addEnemies(empire, order, kPirates, 4, 80);
        Json::Value captain;
        captain["image"] = 107;
        captain["grade"] = 0;
        captain["skill_id"] = 42;
        // Slot 0 puts the captain with the first enemy fleet. The other three fight without a
        // hero.
        order["target_hero_list"].append(hero(0, captain, "19"));
        return fight(empire, order, kActionPoints);
    };
}

PracticeReply raid(Empire& empire, const PracticeRequest& request)
{
    constexpr int kBossHealth = 50; // a boss is one body, which its count wears down
    const pugi::xml_node monster = empire.tables().record("vqdata_npcmonster", request.number("tid"));
    // An unknown monster is turned away before the battle counter moves and before any action
    // points are paid.
    if (!monster)
        return PracticeReply::refuse("120");
    Json::Value order = ownSide(empire, 208);
    order["target_info"]["t_eid"] = static_cast<int>(number(monster, "id"));
    Json::Value& parts = order["target_info"]["t_fleet"];
    for (const pugi::xml_node& part : monster.child("fleetdatas").children()) {
        // Taken before the append, so the first part gets 0 and becomes the boss. Its own
        // `ship_num` is not read; the parts after it bring as many ships as theirs says.
        const int slot = static_cast<int>(parts.size());
        Json::Value& added =
            parts.append(slot == 0 ? fleet(empire, 0, 1401, 2103, kBossHealth)
                                   : fleet(empire, slot, 1101, 2301, static_cast<int>(number(part, "ship_num"))));
        added["pos"] = slot == 0 ? 12 : slot == 1 ? 20 : 26; // it needs room
    }
    return fight(empire, order, kActionPoints);
}

/// Each stage of a run starts with the ships that the one before has left and repaired.
PracticeReply breakStage(Empire& empire, const PracticeRequest& request)
{
    // Any stage outside 0 to 9 is pulled to the nearer end.
    const int stage = static_cast<int>(std::clamp(request.number("nid"), 0LL, 9LL));
    Json::Value order = ownSide(empire, 210);
    // Stage 0 starts afresh from the empire's designs. Later stages swap in the fleets that were
    // kept, while heroes and formation still come from ownSide; without a kept run the fresh
    // fleets stay.
    if (stage > 0 && empire["break_run"].isArray())
        order["my_info"]["m_fleet"] = empire["break_run"];
    // Stage 0 meets two fleets, stage 1 three, and from stage 3 on all five come.
    addEnemies(empire, order, kPirates, std::min(5, 2 + stage), 60);
    PracticeReply reply = fight(empire, order, kActionPoints);
    // A refused fight must leave the run as it is, so this comes before the list is emptied.
    if (reply.error != "100")
        return reply;
    Json::Value& left = empire["break_run"] = Json::arrayValue;
    // Each entry is a copy, so the order keeps the numbers that the battle started with.
    for (Json::Value ships : order["my_info"]["m_fleet"]) {
        const int id = ships["id"].asInt();
        // Each fleet of the order needs an entry among the losses, since the pointer is used
        // without a check. A missing repair counts as 0.
        const Json::Value* losses = find(reply.data["result"]["m_fleet"], "id", id);
        const Json::Value* repair = find(reply.data["pair_list"], "id", id);
        // 30 ships with 10 lost and 2 repaired go on as 22.
        ships["number"] =
            ships["number"].asInt() - (*losses)["number_1"].asInt() + (repair ? (*repair)["num"].asInt() : 0);
        // A fleet with nothing left drops out for the rest of the run. One that lost all of its 5
        // ships can stay, if a repair gives one back.
        if (ships["number"].asInt() > 0)
            left.append(ships);
    }
    return reply;
}

/// What is known of the other player before a battle.
PracticeReply briefing(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["formation_info"]["id"] = empire["fleets"]["formation"];
    data["formation_info_diff"]["id"] = kRivalsFormation;
    data["diff_info"]["level"] = empire.level() + 2;
    data["diff_info"]["e_name"] = escape("Ashen Crown");
    return data;
}

PracticeReply leagueFormation(Empire& empire, const PracticeRequest&)
{
    // The order serves only to have the enemies made. Count and percentage are those of
    // againstRival, so the list shows the fleets that such a battle brings. It costs nothing and
    // leaves the battle counter alone.
    Json::Value order, data;
    addEnemies(empire, order, rivalsRace(empire), 5, 85);
    for (Json::Value entry : order["target_info"]["t_fleet"]) {
        entry["formation"] = kRivalsFormation;
        data["lf_list"].append(entry);
    }
    return data;
}

// War type and price are fixed for each entry when the table is built. A price of 0 still passes
// through `fight` and `pay`.
const Answers kBattles = {
    {"A07000", briefing},
    {"A16038", briefing},
    {"A06005", leagueFormation},
    {"A17002", againstPirates(204)},
    {"A07100", againstRival(206, kActionPoints)},
    {"A16039", againstRival(207, 0)},
    {"A16042", raid},
    {"A07703", againstPirates(209)},
    {"A07803", breakStage},
    {"A06008", againstRival(212, 0)},
    {"A06015", againstRival(215, 0)},
    {"A07102", [](Empire&, const PracticeRequest&) { return PracticeReply(longBattle()); }},
};
} // namespace
