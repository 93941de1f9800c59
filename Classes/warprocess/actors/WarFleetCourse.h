#pragma once

#include "warprocess/timeline/WarRecord.h"

#include <map>
#include <vector>

/// The course of one fleet in a battle, by war time: the ships it loses, its buffs, its stealth and its end.
class WarFleetCourse
{
public:
    static constexpr int kMostLosses = 2550;

    enum Buff { kOff = 0, kOn = 1, kOnAsEnchanter = 2, kBlink = 3 };
    struct BuffKeyframe {
        float time;
        int value;
    };

    /// The slot its hero stands in, 0 to 4.
    int getFleetSlotId() const { return mSlotId; }
    void setFleetSlotId(int slot) { mSlotId = slot; }

    /// Ships at the start, and how many pictures they are drawn with.
    void seFleetNum(int count) { mCountMax = count; }
    int getCountFleetMax() const { return mCountMax; }
    void setImageCount(int count) { mImageCount = count; }

    void setWarTimeDestoryFleet(float time, int count);
    int getCountFleetAt(float time) const;
    /// Pictures shown for a number of ships: at least one as long as a ship is left.
    int getCountFleetViewOf(int count) const;
    int getCountFleetViewAt(float time) const { return getCountFleetViewOf(getCountFleetAt(time)); }

    void setWarTimeEliminateFleet(float time) { mTimeEliminate = time; }
    float getWarTimeEliminateFleet() const { return mTimeEliminate; }
    void setRoundDestoryAll(int round) { mRoundDestoryAll = round; }
    int getRoundDestoryAll() const { return mRoundDestoryAll; }
    bool isEliminatedAt(float time) const { return mTimeEliminate >= 0 && time >= mTimeEliminate; }

    void setStealthUntil(float time) { mStealthUntil = time; }
    bool isStealthAt(float time) const { return mStealthUntil > 0 && time <= mStealthUntil; }

    void setBuff(int code, int value, float time);
    const std::vector<BuffKeyframe>* getBuffKeyframes(int code) const;
    const BuffKeyframe* getBuffKeyframeAt(int code, float time) const;
    /// The buff's value at that time, -1 before it was ever set.
    int isActiveBuff(int code, float time) const;
    /// When the buff that was set last takes effect, -1 without one.
    float getActivationTime() const { return mActivationTime; }

    void setDebuffAllResistDown(float, bool on) { mAllResistDown = on; }
    bool isDebuffAllResistDown(float) const { return mAllResistDown; }

    /// Skills make the weapon reload slower or faster, in rounds.
    void adjustWeaponTimes(int rounds) { mWeaponTimes += rounds; }
    int getWeaponTimes() const { return mWeaponTimes; }

private:
    struct Loss {
        float time;
        int count;
    };

    int mSlotId = -1;
    int mCountMax = 0;
    int mImageCount = 0;
    std::vector<Loss> mLosses;
    float mTimeEliminate = -1;
    int mRoundDestoryAll = 0;
    float mStealthUntil = 0;
    std::map<int, std::vector<BuffKeyframe>> mBuffs;
    float mActivationTime = -1;
    bool mAllResistDown = false;
    int mWeaponTimes = 0;
};
