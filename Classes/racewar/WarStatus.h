#pragma once

#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "engine/scene/Node.h"

#include <array>
#include <vector>

/// The race war, as the state store has it. Regions count from 1, and region n yields element n.
namespace racewar
{
constexpr int kRegions = 3;
/// A region's code; 1 and 2 are the race that holds it.
constexpr int kAtWar = 3;
enum Phase { kRest = 0, kWar = 1, kDoublePoints = 2 };
/// Where "VeskWarScene" begins.
enum Opening { kOnMap = 0, kOnRegionAtWar = 1 };
/// The seconds that the phase has left.
constexpr const char* kClock = "info.rws.time";

int phase();
bool rewardsAreDoubled();
/// The points of a victory count twice in the last hours of a war, and twice with a booster.
int pointDoublings();
/// What changes when a war begins or ends.
std::vector<int64_t> situation();
/// All that maps are drawn from, besides the clock: the situation, points, runs and yields.
std::vector<int64_t> figures();
/// The player's bracket, from 1 as its texts count.
int grade();
using ::ownRace;
inline int otherRace()
{
    return ownRace() == 1 ? 2 : 1;
}

int regionCode(int region);
bool holdsRegion(int region);
/// The first that is at war; 0 when none is.
int regionAtWar();
int64_t hourlyYield(int region);

/// The points of the running war; each is at least 1.
struct Balance {
    int64_t own = 1, other = 1;
    bool operator==(const Balance&) const = default;
    double share() const { return static_cast<double>(own) / (static_cast<double>(own) + static_cast<double>(other)); }
};
Balance balance();

/// A war that has ended.
struct Round {
    explicit Round(const JsonView& entry);
    /// A draw goes to the second race.
    int winner() const { return points[0] > points[1] ? 1 : 2; }
    /// "3 hours ago"
    std::string timeAgo() const;

    int64_t id = 0, time = 0;
    int region = 0; ///< 0 when it names none
    std::array<int64_t, 2> points{};
};
constexpr int kRecentRounds = 5;
/// The newest first.
std::vector<Round> recentRounds();

/// How a race has done in some rounds. The run is the newest ones that ended alike.
struct Record {
    Record(const std::vector<Round>& newestFirst, int race);
    int wins = 0, losses = 0, losingRun = 0;
};

/// The player's rank and points in the last war, by the stored reward "C07020".
struct Standing {
    int64_t rank = store("C07020.step").number(), points = store("C07020.step2").number();
};

/// The points that a victory over an opponent may bring.
struct WinPoints {
    int64_t low = 1, high = 1;
};
WinPoints winPoints(int level, int64_t fleetPower, float levelFactor, float powerPerPoint, float percent);
/// By the factors that came with the stored opponents, "C07200".
WinPoints winPoints(int level, int64_t fleetPower);

// --- In words ---
std::string raceName(int race);
/// Each race has its colour, on whichever side it stands: that of its emblem.
constexpr Color raceColor(int race)
{
    return race == 1 ? Color{79, 211, 255} : Color{255, 182, 72};
}
std::string regionName(int region);
std::string gradeName();
/// Beyond a thousand no rank is told.
std::string rankText(int64_t rank);
} // namespace racewar
