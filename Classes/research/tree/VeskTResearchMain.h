#pragma once

#include "core/OwnEmpire.h"
#include "engine/services/Log.h"
#include "research/ResearchMenu.h"

/// The menu of the technology trees: weapons, ships, formations and what aliens have left.
class VeskTResearchMain : public ResearchMenu
{
public:
    void bind(Binder& layout) override
    {
        bindCard<VeskResearchScene::kWeaponTrees>(layout, "onResearch2Clicked");
        bindCard<VeskResearchScene::kShipTrees>(layout, "onResearch3Clicked");
        bindCard<VeskResearchScene::kFormationTree>(layout, "onResearch4Clicked");
        bindCard<VeskResearchScene::kAlienWeapons>(layout, "onResearch5Clicked");
        BIND_OPTIONAL(layout, mShipPicture);
    }

protected:
    void fill() override { setImage(mShipPicture, format("img/research/card-ship-%d.png", ownRace())); }

private:
    Ref<Sprite> mShipPicture;
};
