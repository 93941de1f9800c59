/*
 * Works out fleet orders and formation choices without touching the screen. placed() applies a
 * player's choice to the positions, arrangement() turns positions into the complete order as text,
 * and bestFormations() thins out a list of ids.
 */
#include "warroom/room/Arrangement.h"

#include "data/DataFormation.h"

#include <algorithm>
#include <map>
#include <set>

std::string arrangement(const Positions& positions, int slots)
{
    std::vector<int> order(positions.begin(), positions.end());
    std::set<int> used(order.begin(), order.end());
    const auto takeUnused = [&used] {
        int slot = 0;
        while (!used.insert(slot).second)
            ++slot;
        return slot;
    };
    while (static_cast<int>(order.size()) < slots)
        order.push_back(takeUnused());

    std::string text;
    std::set<int> written;
    // The first mention of a slot is kept. With positions 3 1 3 and five slots, the order is
    // filled up to 3 1 3 0 2 and written as "3 1 4 0 2".
    for (const int slot : order)
        text += (text.empty() ? "" : " ") + std::to_string(written.insert(slot).second ? slot : takeUnused());
    return text;
}

Positions placed(Positions positions, int position, int slot, const std::string& reply)
{
    const auto placeOf = [&positions](int wanted) { return std::find(positions.begin(), positions.end(), wanted); };
    // An empty slot that already stands somewhere is exchanged for another empty one not yet
    // placed. If there is none, the swap below applies.
    if (!Fleet(reply, slot).exists())
        for (int other = 0; other < slotCount(reply) && placeOf(slot) != positions.end(); ++other)
            if (!Fleet(reply, other).exists() && placeOf(other) == positions.end())
                slot = other;
    if (const auto elsewhere = placeOf(slot); elsewhere != positions.end())
        *elsewhere = positions[position];
    positions[position] = slot;
    return positions;
}

std::vector<int> bestFormations(const JsonView& ids)
{
    const auto figure = [](int id, const char* field) { return DataFormation::getDataById(id, field).number(); };
    std::map<int, int> byType;
    for (const JsonView entry : ids) {
        const int id = entry.integer();
        int& best = byType.try_emplace(figure(id, "type"), id).first->second;
        // At equal levels the id listed first stays.
        if (figure(id, "lv") > figure(best, "lv"))
            best = id;
    }
    std::vector<int> formations;
    for (const auto& [type, id] : byType)
        formations.push_back(id);
    return formations;
}
