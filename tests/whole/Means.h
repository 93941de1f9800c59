/*
 * Takes stock of an empire as a flat map from names to amounts, and tells two such stocktakings
 * apart. A test calls meansOf before and after a deed and hands both maps to changes, which leaves
 * the differences worth noticing: a minus for what was paid, a plus for what came in. Both
 * functions work on plain values, so a snapshot stays as it was while the empire goes on changing.
 */
#pragma once

#include "core/Format.h"
#include "tests/support/Game.h"

inline constexpr int64_t kYield = 5000; // more than a screen's time brings by itself

/// What the empire owns by the galaxy's record: "crystals", "item 109", "hero 1001".
using Means = std::map<std::string, int64_t>;

// The names built here are the keys by which changes matches two snapshots, and some are compared
// there literally, such as "gold" or the beginning "element". Rename them in both places.
inline Means meansOf(Empire& empire)
{
    const JsonView record(empire.tree());
    Means means;
    for (const auto& [name, path] :
         std::initializer_list<std::pair<const char*, const char*>>{{"crystals", "user.credit"},
                                                                    {"dark matter", "user.dark"},
                                                                    {"action points", "resource.ap.cur"},
                                                                    {"gold", "resource.gold.cur"},
                                                                    {"minerals", "resource.mineral.cur"},
                                                                    {"element 1", "resource.element.rare1"},
                                                                    {"element 2", "resource.element.rare2"},
                                                                    {"element 3", "resource.element.rare3"}})
        means[name] = record("info")(path).number();
    for (const JsonView item : record("C14000.inventory"))
        means["item " + item("id").text()] = item("number").number();
    // A hero has no amount, so it counts as 1: one who leaves shows as -1 in changes, a new one as
    // +1.
    for (const JsonView hero : record("C16000.hero_list"))
        means["hero " + hero("id").text()] = 1;
    for (const JsonView tron : record("C16100.tron_list"))
        means["tron " + tron("id").text()] = 1;
    // Fleets go by their position in the list, not by an id.
    for (int slot = 0; const JsonView fleet : record("fleets.slots"))
        means["ships " + std::to_string(slot++)] = fleet("number").number();
    return means;
}

/// Without what grows by itself.
inline Means changes(const Means& before, const Means& after)
{
    // Starting from the later snapshot keeps what is new. What has vanished since is created at 0
    // by the subtraction, so 3 of an item used up read as -3.
    Means all = after;
    for (const auto& [what, amount] : before)
        all[what] -= amount;
    // Gold at +4999 is dropped as yield, at +5000 it stays, and a loss of 1 stays too. Action
    // points are dropped at +1 but not at -1.
    std::erase_if(all, [](const auto& change) {
        const auto& [what, amount] = change;
        const bool grows = what == "gold" || what == "minerals" || what.starts_with("element");
        return amount == 0 || (grows && amount > 0 && amount < kYield) || (what == "action points" && amount == 1);
    });
    return all;
}
