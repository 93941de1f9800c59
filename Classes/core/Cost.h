#pragma once

#include <cstdint>
#include <string>

/// A price beside what the player owns of it now.
struct Cost {
    std::string icon;
    std::string name;
    int64_t price = 0;
    int64_t owned = 0;

    bool isShort() const { return owned < price; }
};

Cost crystalCost(int64_t price);
Cost goldCost(int64_t price);
Cost mineralCost(int64_t price);
