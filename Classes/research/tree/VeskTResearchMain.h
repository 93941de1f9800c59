/*
 * Binds four cards of the menu to the weapon, ship, formation and alien weapon pages of the
 * research scene, and fills in a picture that depends on the player's race.
 */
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
        constexpr int kScreen = 201;
        bindCard<VeskResearchScene::kWeaponTrees>(layout, 2, kScreen, 201);
        bindCard<VeskResearchScene::kShipTrees>(layout, 3, kScreen, 202);
        bindCard<VeskResearchScene::kFormationTree>(layout, 4, kScreen, 203);
        bindCard<VeskResearchScene::kAlienWeapons>(layout, 5, kScreen, 204);
        BIND_OPTIONAL(layout, mShipPicture);
    }

protected:
    // The race number is part of the file name: race 2 gives card-ship-2.png.
    void fill() override { setImage(mShipPicture, format("img/research/card-ship-%d.png", ownRace())); }

private:
    Ref<Sprite> mShipPicture;
};
