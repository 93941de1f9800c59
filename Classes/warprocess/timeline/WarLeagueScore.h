#pragma once

#include "warprocess/timeline/WarRecord.h"

#include <string>
#include <string_view>

/// The league's running score: what is left of each side's weighted strength, and the stars that go or come by it.
class WarLeagueScore
{
public:
    static constexpr int kUnchanged = -1000;

    struct StarMove {
        int star; // 1 and 2 own, 3 to 5 the enemy's
        std::string_view animation;
        bool operator==(const StarMove&) const = default;
    };

    void setFleet(int side, int slot, int shipType, int weight, int count);
    void setCount(int side, int slot, int count);
    /// The stars that change now. Repairs never play one backwards.
    std::vector<StarMove> moveStars(int side);
    std::string text() const;

private:
    struct Fleet {
        int shipType = 0;
        int weight = 0;
        int start = 0;
        int current = 0;
    };

    float score(int side) const;

    Fleet mFleets[2][WarRecord::kSlots];
    int mOwnLevel = 2;
    int mEnemyLevel = 0;
};
