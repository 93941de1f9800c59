#pragma once

#include "bases/ListCell.h"
#include "engine/controls/Button.h"
#include "fleet/Fleet.h"
#include "hero/HeroBadge.h"

class VeskFleetOwn;

/// One slot of the fleet list: a fleet with or without its hero, room for a new one, or a lock.
class VeskFleetOwnOne : public ListCell
{
public:
    VeskFleetOwnOne() : ListCell(601) {}
    void bind(Binder& layout) override;

    /// `lockLevel` is 0 for a slot that is open.
    void show(VeskFleetOwn* owner, int slot, int lockLevel);
    Node* tutorialTarget() const { return mTutorialTarget; }

private:
    void showFleet(const Fleet& fleet);
    void onButtonMiniAddFleetClicked();
    void onBackButtonClicked();

    Weak<VeskFleetOwn> mOwner;
    int mSlot = 0;

    HeroBadge mHero;
    Ref<Sprite> mShipImg;
    Ref<Label> mFleetName, mFleetCur, mFleetMax, mLockTxt;
    Ref<Node> mHeroContainer, mLvLbl, mFleetCurContainer, mShipCapa, mShipCapaBar, mLockGroup, mReserve,
        mTutorialTarget;
    Ref<Node> mBgDark, mIconPlus, mFleetNumber, mFleetNumName, mHeroPlaced;
    Ref<Node> mBackButton, mButtonMiniAddFleet, mButtonMiniRequireHero;
};
