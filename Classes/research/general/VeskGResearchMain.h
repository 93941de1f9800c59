#pragma once

#include "research/ResearchMenu.h"

/// The menu of general research: buildings, weapons and ships.
class VeskGResearchMain : public ResearchMenu
{
public:
    void bind(Binder& layout) override
    {
        bindCard<VeskResearchScene::kBuildingLines>(layout, "onResearch1Clicked");
        bindCard<VeskResearchScene::kWeaponLines>(layout, "onResearch2Clicked");
        bindCard<VeskResearchScene::kShipLines>(layout, "onResearch3Clicked");
    }
};
