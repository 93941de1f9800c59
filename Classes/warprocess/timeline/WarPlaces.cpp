/*
 * Turns a position code into an offset from the middle of the field, mirrored for side 1.
 */
#include "warprocess/timeline/WarPlaces.h"

WarPlaces::Offset WarPlaces::fleet(int position, int side, bool raidBoss)
{
    const int row = position / 10;
    const int column = position % 10;
    const float direction = side == 1 ? -1.0f : 1.0f;
    const float aside = (raidBoss && side == 2 ? 0.8f : 1.0f) * direction * ((row == 2 ? 3 : 2) - column);
    // Position 11 of side 1 has 28 stages and aside -1, so x is -819 - 132 = -951.
    const float stages = row + 7.0f + POS_MOVE_STAGE_COUNT;
    return {direction * (stages * POS_DISTANCE_X_DELTA + 35.0f * row) + aside * POS_SIDE_X_GAP,
            direction * (stages * POS_DISTANCE_Y_DELTA + 9.0f * row) + aside * POS_SIDE_Y_GAP};
}
