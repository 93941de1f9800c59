#pragma once

#include "fleet/FleetGauges.h"
#include "hero/HeroBadge.h"

/// All about one fleet, as the layout template "fleet-sheet" lays it out: hull and ships, gauges, hero.
class FleetSheet
{
public:
    void bind(Binder& layout);
    void bindTips(Binder& layout) { mGauges.bindTips(layout, "ship"); }
    /// An empty slot changes nothing.
    void show(const Fleet& fleet);

private:
    void showHero(const Fleet& fleet);

    FleetGauges mGauges;
    HeroBadge mHero;
    Ref<Sprite> mFleetImg;
    Ref<Label> mFleetName, mShipNum, mShipNumReserve, mHeroName, mHeroJobLbl, mHeroSkillLbl;
    Ref<Node> mShipCapaBar, mAttackBoosterIcon, mDefenseBoosterIcon, mHeroLevelLbl;
};
