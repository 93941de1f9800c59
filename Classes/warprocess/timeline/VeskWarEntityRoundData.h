#pragma once

#include <algorithm>
#include <array>

/// When each round of a battle starts, and which one is on.
struct VeskWarEntityRoundData {
    static constexpr int kMostRounds = 51;

    std::array<float, kMostRounds> starts{};
    int current = 0;
    int last = 0;
    float duration = 0;
    float closeBattle = 0;

    void setRoundKeyframe(int round, float time)
    {
        if (round < 0 || round >= kMostRounds)
            return;
        starts[round] = time;
        last = std::max(last, round);
    }
    /// The highest round that has started, 0 before the first.
    int getRoundByWartime(float time) const
    {
        int round = 0;
        while (round < last && time >= starts[round + 1])
            ++round;
        return round;
    }
    float getWartimeByRound(int round) const { return starts[std::clamp(round, 0, kMostRounds - 1)]; }
};
