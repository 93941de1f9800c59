#pragma once

#include "practice/world/Empire.h"

#include <functional>
#include <vector>

/// Another empire of the galaxy, as rankings, opponents, friends, the league, profiles and the chat show one.
/// Rivals never change; what one of them is to the player (friend, foe, league mate) is kept in the player's empire.
struct Rival {
    int64_t id = 0;
    std::string name; ///< plain: `escapeQuery` it for a reply
    int race = 1;
    int level = 1;
    int title = 0;
    int64_t fame = 0;
    int64_t fleetPower = 0;
    int64_t planetPoints = 0;
    int64_t researchPower = 0;
    int64_t producePower = 0;
    int planets = 0;
    int formation = 0;
    std::vector<int> heroes; ///< for `Empire::recruit`, one for each of its one to five fleets
    int64_t awaySeconds = 0; ///< since it was last seen

    /// A number from low to high that is always the same for this rival and this matter: trait("league", 0, 21).
    int64_t trait(const std::string& matter, int64_t low, int64_t high) const;
    /// "e_id", "e_name", "r_id", "level" and "title": what most lists say of an empire.
    Json::Value row() const;
};

/// Sixty of them, from level 60 down to level 1; the races take turns.
const std::vector<Rival>& rivals();
/// Before the galaxy answers anybody: for a look at the screens among other rivals.
void changeRivals(void (*change)(Rival&));
/// Null when there is none.
const Rival* rival(int64_t id);
/// The same for an id that was saved. Throws when there is none: the deed is refused then.
const Rival& knownRival(int64_t id);
/// By its name without spaces, which a sponsor's field doesn't take.
const Rival* rivalNamed(const std::string& name);
/// The rivals nearest to a level, the nearest first; of one race, or of both with 0.
std::vector<Rival> rivalsNear(int level, size_t count, int race = 0);

/// The player in the same shape, to stand in the same lists.
Rival asRival(Empire& empire);
int otherRace(Empire& empire);

struct Ranked {
    int rank = 0; ///< from 1
    int64_t score = 0;
    Rival who;
};
/// The player among the rivals (of one race, or of both with 0), the highest score first.
std::vector<Ranked> ranking(Empire& empire, int64_t ownScore, const std::function<int64_t(const Rival&)>& score,
                            int race = 0);

/// 0 for an empire that the ranking doesn't have.
int rankIn(const std::vector<Ranked>& places, int64_t id);
