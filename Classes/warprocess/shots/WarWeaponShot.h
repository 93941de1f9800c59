#pragma once

#include "warprocess/shots/VeskWarEntityShot.h"

/// The base of the shots of the four weapons: their aim, the straight flight, and what the hit does to the target. Seen
/// are the pieces of their effect, which follow the place, heading and scale they write each frame.
class WarWeaponShot : public VeskWarEntityShot
{
public:
    void prepareBeforeStart() override;
    void updateEntity(float time) override;

protected:
    static constexpr float kSpread = 30;

    /// `defenceBuff`: a target that has it fends this weapon off.
    explicit WarWeaponShot(int defenceBuff) : mDefenceBuff(defenceBuff) {}

    /// Finds where it leaves from and where it lands.
    virtual void aim();
    /// Called between its birth and its hit, and from there to its death.
    virtual void fly(float time) = 0;
    virtual void land(float time) { hitTarget(); }
    virtual void shotExplodeBasic();

    /// Counts on the target's shield, and explodes; only the first call does.
    void hitTarget();
    Point straightAt(float time) const { return mStart + (mTarget - mStart) * ((time - mBirth) / mLife); }
    void moveTo(Point position, Point towards);

private:
    void shotExplodeDefence();

    int mDefenceBuff;
    bool mExploded = false;
};
