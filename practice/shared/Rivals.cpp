/*
 * Makes a fixed set of computer-run empires from a list of names and offers lookups, a choice by
 * level and rankings that include the player. The set is built on first use and shared from then
 * on, so what `changeRivals` alters is seen by all later calls. Figures come from a hash of the
 * name rather than from chance, which gives the same rivals on every run. For rankings the player
 * is put into the same form by `asRival`.
 */
#include "practice/shared/Rivals.h"

#include "core/Format.h"
#include "engine/services/Http.h"
#include "practice/shared/Schedule.h"
#include "practice/world/Fleets.h"

#include <algorithm>
#include <stdexcept>

namespace
{
constexpr int64_t kFirstId = 9001;
constexpr int kFirstFormation = 6001, kKnownHeroes = 40;

// The place in this list sets id, race and level: the first of the 60 is at level 60, the last at
// 1. A name added at the end lifts all the others by a level, and a changed name changes the
// figures drawn from it.
constexpr const char* kNames[] = {
    "Iron Meridian", "Red Halcyon",  "Vantor",        "Night Tide",  "Solenne",        "Black Lantern", "High Orrery",
    "Karsk",         "Pale Armada",  "Wolfsbane",     "Aurelian",    "Ninth Ember",    "Cold Harbour",  "Tessaly",
    "Starwright",    "Grim Regatta", "Ostrava",       "Dust Choir",  "Lumen Court",    "Marrowgate",    "Blue Bastion",
    "Zephyrine",     "Old Compass",  "Thornreach",    "Ashen Crown", "Quicksilver",    "Halberd",       "Free Drifters",
    "Novagrad",      "Saltmarch",    "Glass Citadel", "Rook's Nest", "Ivory Wake",     "Brightwater",   "Corvane",
    "Last Ferry",    "Amber Reach",  "Skerry",        "True North",  "Moth and Flame", "Palisade",      "Rust Belt",
    "Evenfall",      "Kestrel Bay",  "White Anvil",   "Juniper",     "Long Watch",     "Tin Comet",     "Fairhaven",
    "Stray Signal",  "Oriel",        "Copper Moon",   "Second Dawn", "Windlass",       "Little Ursa",   "Driftwood",
    "New Tarn",      "Paper Rocket", "First Light",   "Pebble",
};

int titleAt(int level)
{
    return level >= 40 ? 4 : level >= 20 ? 3 : level >= 10 ? 2 : 1;
}

Rival makeRival(int index)
{
    Rival made{.id = kFirstId + index, .name = kNames[index], .race = 1 + index % 2};
    const int level = made.level = static_cast<int>(std::size(kNames)) - index;
    // Grows with the square of the level, then varies by 15 percent either way: fleets at level 10
    // start from 1880 and end between 1598 and 2162.
    const auto grown = [&](const char* matter, int64_t base, int64_t perSquare) {
        return (base + perSquare * level * level) * made.trait(matter, 85, 115) / 100;
    };
    // From level 20 on, every third place in the list draws a special title; the rest go by level.
    made.title = level >= 20 && index % 3 == 0 ? static_cast<int>(made.trait("title", 5, 18)) : titleAt(level);
    // The first part is 40 times the sum of the squares below the level, 200 at level 3. The extra
    // stays under 40 times the level's own square, so at most 551 there, and level 4 starts at
    // 560. A higher level thus always means more fame.
    made.fame = 40 * (level - 1) * level * (2 * level - 1) / 6 + made.trait("fame", 0, 39 * level * level);
    made.fleetPower = grown("fleets", 280, 16);
    made.planetPoints = grown("planets", 100, 4);
    made.researchPower = grown("research", 20, 2);
    made.producePower = grown("production", 60, 1) / 3;
    made.planets = 1 + level / 8;
    made.formation = kFirstFormation + static_cast<int>(made.trait("formation", 0, level / 8));
    // One fleet more for every six levels, up to five. Steps of 7 within 40 never repeat in five
    // fleets: index 1 gives heroes 4, 11, 18, 25 and 32.
    for (int fleet = 0; fleet < std::min(5, 1 + level / 6); ++fleet)
        made.heroes.push_back(1 + (index * 3 + fleet * 7) % kKnownHeroes);
    // One in four may have been away for days, the others for hours.
    made.awaySeconds = made.trait("away", kMinute, index % 4 == 3 ? 6 * kDay : 5 * kHour);
    return made;
}

// The vector keeps its size once built, so pointers from `rival` stay valid while the program
// runs.
std::vector<Rival>& allRivals()
{
    static std::vector<Rival> all = [] {
        std::vector<Rival> made;
        for (size_t index = 0; index < std::size(kNames); ++index)
            made.push_back(makeRival(static_cast<int>(index)));
        return made;
    }();
    return all;
}
} // namespace

// An FNV-1a hash of name and matter, so each matter gives a rival its own lasting value. Both ends
// are included; if `high` is below `low`, the result is `low`.
int64_t Rival::trait(const std::string& matter, int64_t low, int64_t high) const
{
    uint64_t hash = 14695981039346656037u;
    for (const unsigned char letter : name + matter)
        hash = (hash ^ letter) * 1099511628211u;
    return low + static_cast<int64_t>((hash >> 16) % static_cast<uint64_t>(std::max<int64_t>(high - low, 0) + 1));
}

Json::Value Rival::row() const
{
    Json::Value row;
    row["e_id"] = whole(id);
    row["e_name"] = escapeQuery(name);
    row["r_id"] = race;
    row["level"] = level;
    row["title"] = title;
    return row;
}

const std::vector<Rival>& rivals()
{
    return allRivals();
}

void changeRivals(void (*change)(Rival&))
{
    std::ranges::for_each(allRivals(), change);
}

const Rival* rival(int64_t id)
{
    const auto found = std::ranges::find(rivals(), id, &Rival::id);
    return found == rivals().end() ? nullptr : &*found;
}

const Rival& knownRival(int64_t id)
{
    if (const Rival* known = rival(id))
        return *known;
    throw std::out_of_range("there is no rival " + std::to_string(id));
}

// Compares without the spaces of the rival's name, so `name` has to come without them too:
// "NightTide" finds Night Tide. Case counts.
const Rival* rivalNamed(const std::string& name)
{
    const auto found = std::ranges::find(rivals(), name, [](const Rival& rival) {
        std::string typed = rival.name;
        std::erase(typed, ' ');
        return typed;
    });
    return found == rivals().end() ? nullptr : &*found;
}

// Gives copies, nearest level first; race 0 admits both races. The stable sort keeps list order
// among equals, so for level 30 the order begins 30, 31, 29. Fewer than `count` come back if the
// list runs out.
std::vector<Rival> rivalsNear(int level, size_t count, int race)
{
    std::vector<Rival> near = rivals();
    std::erase_if(near, [&](const Rival& other) { return race && other.race != race; });
    std::ranges::stable_sort(near, {}, [&](const Rival& other) { return std::abs(other.level - level); });
    near.resize(std::min(count, near.size()));
    return near;
}

Rival asRival(Empire& empire)
{
    const Json::Value& user = empire.info()["user"];
    return {.id = user["e_id"].asInt64(),
            .name = urlDecode(user["e_name"].asString()),
            .race = user["r_id"].asInt(),
            .level = empire.level(),
            .title = user["title"].asInt(),
            .fame = empire.info()["level"]["fame"].asInt64(),
            .fleetPower = formationPower(empire),
            .planetPoints = user["planet_point"].asInt64(),
            .researchPower = user["research_power"].asInt64(),
            .producePower = user["produce_power"].asInt64(),
            .planets = static_cast<int>(empire["planets"].size()),
            .formation = empire["fleets"]["formation"].asInt()};
}

int otherRace(Empire& empire)
{
    return empire.info()["user"]["r_id"].asInt() == 1 ? 2 : 1;
}

// Race 0 ranks everyone; otherwise places are counted within that race, and the player is missing
// if of another.
std::vector<Ranked> ranking(Empire& empire, int64_t ownScore, const std::function<int64_t(const Rival&)>& score,
                            int race)
{
    std::vector<Ranked> list;
    for (const Rival& other : rivals())
        if (!race || other.race == race)
            list.push_back({.score = score(other), .who = other});
    if (const Rival own = asRival(empire); !race || own.race == race)
        list.push_back({.score = ownScore, .who = own});
    // The player was added last and the sort is stable, so at equal scores the rivals stand ahead.
    // Places are never shared.
    std::ranges::stable_sort(list, std::greater(), &Ranked::score);
    for (size_t place = 0; place < list.size(); ++place)
        list[place].rank = static_cast<int>(place) + 1;
    return list;
}

// Gives 0 for an id that is not in the list, as real places start at 1.
int rankIn(const std::vector<Ranked>& places, int64_t id)
{
    const auto place = std::ranges::find(places, id, [](const Ranked& ranked) { return ranked.who.id; });
    return place == places.end() ? 0 : place->rank;
}
