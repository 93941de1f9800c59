/*
 * Copies the parsed JSON of a battle into plain structs. The line-ups come from the init block, or
 * from the first process entry where init has none, and then each process entry becomes one turn
 * with its fleets and messages in list order. The heroes are read by a separate call from a list
 * of their own.
 */
#include "warprocess/timeline/WarRecord.h"

namespace
{
std::vector<WarFleetEntry> readFleets(const JsonView& list)
{
    std::vector<WarFleetEntry> fleets;
    for (JsonView fleet : list) {
        // Entries past the fifth are dropped. Both sides together then fit into the ten targets
        // that a WarSkill can hold.
        if (fleets.size() == WarRecord::kSlots)
            break;
        // A negative ship count becomes 0; the entry itself stays.
        fleets.push_back({.slot = fleet.at("id").integer(),
                          .position = fleet.at("pos").integer(),
                          .type = fleet.at("type").integer(),
                          .number = std::max(0, fleet.at("number").integer()),
                          .range = fleet.at("range").integer(),
                          .rate = fleet.at("rate").integer()});
    }
    return fleets;
}

std::vector<WarTurnFleet> readTurnFleets(const JsonView& list)
{
    std::vector<WarTurnFleet> fleets;
    for (JsonView fleet : list)
        fleets.push_back({fleet.at("pos").integer(), fleet.at("number").integer(), fleet.at("stealth").number() > 0});
    return fleets;
}

WarMessage readMessage(const JsonView& message)
{
    return {.type = message.at("type").integer(),
            .skill = message.at("skill").integer(),
            .attackSide = message.at("attack_side").integer(),
            .attackId = message.at("attack_id").integer(),
            .defenceId = message.at("defence_id").integer(),
            .destroy = message.at("destroy").integer(),
            .damage = message.at("damage").number(),
            .weaponId = message.at("weapon_id").integer(),
            .weaponType = message.at("weapon_type").integer(),
            .turn = message.at("turn").integer(),
            .data1 = message.at("data1").integer(),
            .data2 = message.at("data2").integer()};
}
} // namespace

WarRecord WarRecord::read(const JsonView& data)
{
    WarRecord record;
    const JsonView process = data.at("process");
    const JsonView first = process.at(0);

    record.fleets[0] = readFleets(data("init.my_info.m_fleet"));
    // Each side falls back by itself, so own fleets can come from init while the enemy's come from
    // the first process entry.
    if (record.fleets[0].empty())
        record.fleets[0] = readFleets(first.at("m_fleet"));
    record.fleets[1] = readFleets(data("init.target_info.t_fleet"));
    if (record.fleets[1].empty())
        record.fleets[1] = readFleets(first.at("t_fleet"));

    for (JsonView entry : process) {
        // This reference holds until the next emplace_back, which may move the turns.
        WarTurn& turn = record.turns.emplace_back();
        turn.fleets[0] = readTurnFleets(entry.at("m_fleet"));
        turn.fleets[1] = readTurnFleets(entry.at("t_fleet"));
        for (JsonView message : entry.at("msg"))
            turn.messages.push_back(readMessage(message));
    }
    return record;
}

std::vector<WarHeroEntry> WarRecord::readHeroes(const JsonView& list)
{
    std::vector<WarHeroEntry> heroes;
    for (JsonView hero : list) {
        const int slot = hero.at("assign").integer();
        // Slots 0 to 4 pass. Heroes with another slot are left out, so the result can be shorter
        // than the list.
        if (slot < 0 || slot >= kSlots)
            continue;
        heroes.push_back({.slot = slot,
                          .grade = hero.at("grade").integer(),
                          .image = hero.at("image").integer(),
                          .level = hero.at("level").integer(),
                          .skill = hero.at("skill_id").integer()});
    }
    return heroes;
}
