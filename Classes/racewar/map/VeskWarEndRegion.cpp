/*
 * Draws one region's holder and hourly yield, with fill as its own callback for changed figures.
 */
#include "racewar/map/VeskWarEndRegion.h"

#include "core/Format.h"

using namespace racewar;

void VeskWarEndRegion::bind(Binder& layout)
{
    mSides.bind(layout);
    layout.members("mRaceStatus%d", mRaceStatus, 1);
    BIND(layout, mAreaName, mElementStatus, mAreaStatus, mAreaNotOwn);
}

void VeskWarEndRegion::fill()
{
    mWar.watch(figures, {this, &VeskWarEndRegion::fill});
    const bool own = holdsRegion(region);
    const bool yields = store(format("info.resource.element.delta%d", region)).real() > 0;
    mSides.show();
    setText(mAreaName, regionName(region));
    setText(mElementStatus, "+" + number_format(hourlyYield(region)) + "/h");
    // The holder is asked first: a region of the other race is called the enemy's whatever its
    // yield, and only an own one tells whether it gathers.
    setText(mAreaStatus, term(!own ? "msg_enemy_region" : yields ? "msg_element_gather" : "msg_no_element"));
    setShown(mAreaNotOwn, !own);
    setShown(mRaceStatus[0], own);
    setShown(mRaceStatus[1], !own);
}
