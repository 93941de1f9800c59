#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"

#include <vector>

class Binder;

/// The hub's menus: their captions and figures, and the way from each to its feature. Two tables list them.
class HubMenus
{
public:
    /// The guide's number for the hub.
    static constexpr int kTutorialScreen = 100;

    explicit HubMenus(Node& hub);
    void bind(Binder& layout);
    /// Captions in the player's language, and what the guide may point at.
    void dressMenus();
    /// The figures, from the state store.
    void updateData();

private:
    /// A menu's parts, for a row of the captions' table.
    struct Menu {
        Ref<Button> button;
        Ref<Label> label;
        Ref<Sprite> picture;
    };

    void updateRaidBoss();

    Node& mHub;
    std::vector<Menu> mMenus;
    Ref<Node> mBreakNode;
    Ref<Label> mPlanetInfo, mFleetInfo, mHeroInfo, mAllyInfo, mExploreInfo, mResearchInfo, mConquerInfo, mRaidInfo;
    Ref<Sprite> mExplorePicture, mFleetPicture, mRaidImg, mRaidAlertIcon;
    Ref<NinePatch> mRaidCurHp;
};
