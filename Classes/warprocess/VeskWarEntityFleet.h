#pragma once

#include "warprocess/VeskWarEntityActor.h"
#include "warprocess/WarFleetCourse.h"

/// One fleet on the battle field. Where it stands and how many of its ships are left follows from the war time.
class VeskWarEntityFleet : public VeskWarEntityActor, public WarFleetCourse {
public:
    void initWithData(int side, int fleetId, int hullType)
    {
        mSide = side;
        mFleetId = fleetId;
        mHullType = hullType;
    }
    int getSideId() const { return mSide; }
    int getFleetId() const { return mFleetId; }
    int getFleetType() const { return mHullType; }

    /// 20 stages toward the enemy; it passes one in each round.
    void setMovePosition(Point target);
    Point getPositionAt(float time, int round) const override;
    // Where shots leave from and what they hit, for the fleet or for one of its ships.
    virtual Point getShotPositionAt(float time, int round) const { return getPositionAt(time, round) + mShotOffset; }
    virtual Point getBodyPositionAt(float time, int round) const { return getPositionAt(time, round) + mBodyOffset; }
    virtual Point getShotPositionAtWithIndex(float time, int ship, int round) const;
    virtual Point getBodyPositionAtWithIndex(float time, int ship, int round) const;
    /// Where a ship stands in its fleet.
    Point getFleetRelativePosition(int ship) const;

protected:
    float direction() const { return mSide == 1 ? 1.0f : -1.0f; }

    Point mShotOffset { 69, 80 };
    Point mBodyOffset { 69, 80 };

private:
    int mSide = 0;
    int mFleetId = 0;
    int mHullType = -1;
};
