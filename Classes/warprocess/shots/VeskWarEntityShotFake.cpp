/*
 * Prints the number as usual, then moves it from the fixed impact point to where the target fleet
 * is now.
 */
#include "warprocess/shots/VeskWarEntityShotFake.h"

#include "warprocess/actors/VeskWarEntityFleet.h"

bool VeskWarEntityShotFake::printLabelOnTarget(float time, float rise)
{
    printLabelDamage(time);
    Node* label = getLabelDamage();
    if (!label || !label->isVisible())
        return false;
    if (mTargetFleet)
        label->setPosition(mTargetFleet->getPositionFollow() + Point{0, rise});
    return true;
}
