#include "warprocess/actors/VeskWarEntityFleetMonster.h"

#include "warprocess/timeline/VeskWarCustomData.h"

void VeskWarEntityFleetMonster::prepareFleetView()
{
    mEffect = VeskWarCustomData::getInstance()->cookEffectFleetDatas("mon" + mImageKey + "s2");
    for (VeskShotEffectViewData& entry : mEffect.entries)
        entry.idx = 0; // no part of it goes with a lost ship
}
