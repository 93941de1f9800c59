#pragma once

#include "warprocess/actors/WarFleetCourse.h"

/// How long a shot flies, and how long after it the next shot of its volley leaves.
struct WarShotTimes {
    float duration = 0;
    float delay = 0;
};

/// The battle field, as the time line needs it.
class WarField
{
public:
    virtual ~WarField() = default;

    /// The fleet at a position code, null when there is none.
    virtual WarFleetCourse* getFleet(const WarFleetKey& key) = 0;
    virtual WarShotTimes getShotTimes(int weaponId) const = 0;
    /// How long the free effect of a skill plays.
    virtual float getFlowEffectTime(int skill) const = 0;
};
