#pragma once

#include "fleet/Fleet.h"
#include "hero/HeroBadge.h"

/// A fleet as a card, as the layout template "fleet-face" lays it out: hero, hull and ships, and on request its
/// figures.
class FleetFace
{
public:
    void bind(Binder& layout);
    void show(const Fleet& fleet);
    /// An empty card has no figures to show.
    void setDetail(bool shown);

private:
    void showFigures(const Fleet& fleet);

    HeroBadge mHero;
    Ref<Node> mForceInfoContainer, mEmptyImage, mDark, mDetail, mDetailOverlay, mActive, mDeployIcon, mHandleContainer,
        mHeroLv, mShipNumberBg, mItemFrame;
    Ref<Sprite> mShipImg, mWeaponTypeIcon;
    Ref<Label> mShipNumber, mAtkLbl, mAccLbl, mDurLbl, mEvaLbl, mRssLbl;
};
