/*
 * Works out where a fleet and its ships are from time and round alone. setMovePosition must come
 * first, as it sets the speed that getPositionAt turns into progress along a stage; body and shot
 * positions add their offsets to that result.
 */
#include "warprocess/VeskWarEntityFleet.h"

#include "warprocess/WarPlaces.h"

namespace {
constexpr Point kStage { WarPlaces::POS_DISTANCE_X_DELTA, WarPlaces::POS_DISTANCE_Y_DELTA };
} // namespace

void VeskWarEntityFleet::setMovePosition(Point target)
{
    mTarget = target;
    const Point way = mTarget - mStart;
    // From radians to degrees.
    mHeading = std::atan2(way.y, way.x) * 57.29578f;
    setSpeed(kStage.length() / WarPlaces::POS_DISTANCE_DELTA_SEC);
}

Point VeskWarEntityFleet::getPositionAt(float time, int round) const
{
    const float forward = direction();
    if (round > WarPlaces::POS_MOVE_STAGE_COUNT)
        return mStart + kStage * (WarPlaces::POS_MOVE_STAGE_COUNT * forward);
    // Rounds after the battle's last one keep the fleet at the last stage.
    const int stage = std::min(round, rounds().last);
    // The part of the stage covered since the round began. Halfway through round 3 it is 0.5,
    // which puts the fleet 2.5 stages from its start.
    const float way = getSpeed() * (time - rounds().getWartimeByRound(stage)) / kStage.length();
    if (std::abs(way) > 1) // the stage is reached
        return mStart + kStage * (stage * forward);
    return mStart + kStage * ((stage - 1 + way) * forward);
}

Point VeskWarEntityFleet::getFleetRelativePosition(int ship) const
{
    for (const VeskShotEffectViewData& entry : mEffect.entries) {
        // Ships count from 0 and pieces from 1, so ship 0 takes piece 1. A ship without a piece
        // gets no offset.
        if (entry.idx == ship + 1)
            return { static_cast<float>(entry.rx), static_cast<float>(entry.ry) };
    }
    return {};
}

Point VeskWarEntityFleet::getBodyPositionAtWithIndex(float time, int ship, int round) const
{
    return getPositionAt(time, round) + mBodyOffset + getFleetRelativePosition(ship);
}

Point VeskWarEntityFleet::getShotPositionAtWithIndex(float time, int ship, int round) const
{
    // Shots leave one stage ahead of the ship's body, toward the enemy.
    return getBodyPositionAtWithIndex(time, ship, round) + kStage * direction();
}
