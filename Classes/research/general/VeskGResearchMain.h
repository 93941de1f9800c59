#pragma once

#include "research/ResearchMenu.h"

/// The menu of general research: buildings, weapons and ships.
class VeskGResearchMain : public ResearchMenu
{
public:
    void bind(Binder& layout) override
    {
        bindCard<VeskResearchScene::kBuildingLines>(layout, 1, 230, 231);
        bindCard<VeskResearchScene::kWeaponLines>(layout, 2);
        bindCard<VeskResearchScene::kShipLines>(layout, 3);
    }
};
