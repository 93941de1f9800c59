#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Empire;

constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

/// Phases or events that take turns by the galaxy's clock, round after round. A new empire finds the first one
/// just begun: `const Schedule kSeason("league", {2 * kHour, 10 * kMinute});`
class Schedule
{
public:
    struct Turn {
        int phase = 0;
        int64_t round = 0; ///< how often all phases have gone by
        int64_t left = 0;  ///< seconds until the next phase
    };

    /// The seconds of each phase.
    Schedule(std::string name, std::vector<int64_t> lengths) : mName(std::move(name)), mLengths(std::move(lengths)) {}

    Turn turn(Empire& empire) const;
    /// For ways in and tests: winds this schedule on to the next beginning of a phase, unless that phase is on.
    void skipTo(Empire& empire, int phase) const;

private:
    std::string mName;
    std::vector<int64_t> mLengths;
};
