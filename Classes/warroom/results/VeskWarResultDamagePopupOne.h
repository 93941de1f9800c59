#pragma once

#include "engine/scene/Layer.h"
#include "hero/HeroBadge.h"

/// One position in the damage report: the fleet's losses and its hero's experience.
class VeskWarResultDamagePopupOne : public Layer
{
public:
    void bind(Binder& layout) override;

    /// Shows an entry of the result's "m_fleet".
    void show(const JsonView& fleet, bool boosted);
    void setHero(const JsonView& hero) { mHero.show(hero); }

private:
    HeroBadge mHero;
    Ref<Node> mFleetInfoContainer, mExpBarContainer, mExpInfoContainer, mShipImg, mEmptyImage;
    Ref<Node> mExpBooster, mCurBar, mExpGainBar;
    Ref<Label> mShipName, mShipOwn, mShipLost, mExpGain, mExpTotal;
};
