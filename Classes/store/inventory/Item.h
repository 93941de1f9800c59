#pragma once

#include "data/DataText.h"

#include <cstdint>

class JsonView;

/// An item of the table. Its type and attribute decide what a touch and a use do.
struct Item {
    enum Type { kSupply = 4, kHeroItem, kBooster, kTronCasket, kActionPoints, kChip, kCube = 11 };
    /// The attributes of supplies.
    enum Supply {
        kUsedAtOnce = 210,
        kPieces = 211,
        kGold = 500,
        kMineral = 600,
        kElements = 700,
        kElement1 = 710,
        kElement2 = 720,
        kElement3 = 730,
        kDarkMatter = 740,
        kCrystals = 750,
        kRandomBox = 1000,
        kHeroCard = 5000,
        kGalaxyWarp = 99999,
    };
    /// The one that a shortage of action points offers.
    static constexpr int kApItemId = 121;

    explicit Item(int id = -1);

    DataText field(const std::string& name) const;
    /// How many the player has, by the stored inventory.
    int64_t owned() const;

    bool is(Supply supply) const { return type == kSupply && attribute == supply; }
    bool bringsPlanet() const { return type == kSupply && attribute >= 301 && attribute <= 398; }
    bool isSkillChip() const { return type == kChip && attribute > 10; }
    /// True for one that is used elsewhere, if at all: a touch only tells what it is.
    bool isOnlyDescribed() const;
    bool needsMaterials() const;

    int id, type, attribute;
};

/// Stores the inventory of a reply in the order of its ids, each once.
void keepInventory(const JsonView& records);
