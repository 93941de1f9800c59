#pragma once

#include "core/Tags.h"

#include <array>

/// One of the three kinds of hyper technology: ships, weapons and devices.
struct HyperFamily {
    const char* popup; ///< class and layout, as is `card`
    const char* card;
    tags::Popup tag;
    int type; ///< in the data file
    int mode; ///< in requests, from 1
    int knowledgeItem;
    int developResult, upgradeResult;
};

inline constexpr std::array<HyperFamily, 3> kHyperFamilies{{
    {"VeskHResearchShipPopup", "VeskHResearchShipOne", tags::VeskHResearchShipPopup, 31, 1, 103, 132, 133},
    {"VeskHResearchWeaponPopup", "VeskHResearchWeaponOne", tags::VeskHResearchWeaponPopup, 32, 2, 104, 136, 137},
    {"VeskHResearchDevicePopup", "VeskHResearchDeviceOne", tags::VeskHResearchDevicePopup, 35, 3, 105, 134, 135},
}};
