/*
 * Lets a fleet with a single body reuse the fleet code by giving every ship index the same point
 * and moving the body and gauge offsets.
 */
#pragma once

#include "warprocess/actors/VeskWarEntityFleet.h"

/// A raid boss's fleet: one great body instead of ships.
class VeskWarEntityFleetMonster : public VeskWarEntityFleet
{
public:
    // Part of the look's name, so it has to be set before prepareFleetView.
    void setImageKey(std::string key) { mImageKey = std::move(key); }

    void prepareFleetView() override;
    bool showsSkillStatus() const override { return false; }
    Point getShotPositionAtWithIndex(float time, int, int round) const override
    {
        return getBodyPositionAt(time, round);
    }
    Point getBodyPositionAtWithIndex(float time, int, int round) const override
    {
        return getBodyPositionAt(time, round);
    }

protected:
    Point bodyOffset() const override { return {-80, 40}; }
    WarFleetGauge::Place gaugePlace() const override { return {.label = {69, 215}, .bar = {69, 210}, .barScale = 2}; }

private:
    std::string mImageKey;
};
