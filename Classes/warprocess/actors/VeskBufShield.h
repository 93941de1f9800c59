#pragma once

#include "engine/scene/Layer.h"

/// The bubble around a fleet that takes one or two hits for it.
class VeskBufShield : public Layer
{
public:
    static constexpr int kTagInSlot = 70;

    void initShieldHoldDamage(int hits);
    bool holdsDamage() const { return mHoldsDamage; }
    void appear();
    void disappear();
    /// The shots of one message have the same key and count once.
    void addDamage(int hits, int key);

    void onEnter() override;
    void timelineEnded(const std::string& name) override;

private:
    bool mHoldsDamage = false;
    int mHoldCount = 1;
    int mRemaining = 1;
    int mLastHitKey = -1;
};
