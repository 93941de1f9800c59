#pragma once

#include "engine/drawing/Label.h"
#include "warprocess/actors/VeskWarEntityActor.h"
#include "warprocess/timeline/WarScript.h"

class VeskWarEntityFleet;

/// One attack of a message: leaves its owner at its birth, reaches its target at its hit time and shows the damage
/// there. It decides nothing; who hits whom, for how much and when, the time line has said.
class VeskWarEntityShot : public VeskWarEntityActor
{
public:
    /// How long a shot of that weapon flies, and how long after it the next of its volley leaves.
    static WarShotTimes timesOf(int weaponId);

    /// Takes its times, and joins the manager and its war container. It aims at `centre` when it has no target fleet.
    void initShot(const WarShot& shot, VeskWarEntityActor* centre);
    float getTimeShotEnd() const { return mHitTime; }
    /// Null on a shot that doesn't show the result.
    Node* getLabelDamage() const { return mLabel; }
    /// Whether its number may be shown.
    void visibleDamage(bool visible);
    bool isVisibleDamage() const { return mVisibleDamage; }

    Node* makeEntity() override;
    void clearEntity() override;
    void beforeUpdateEntity(float time) override;
    void lateUpdateEntity(float time) override;

protected:
    static constexpr const char* kDamageFont = "fonts/bm_text_state.fnt";
    static constexpr int kMissed = -1;

    /// Makes the label, if this shot has one.
    virtual void didSetShotData();
    virtual void onShotStart();
    virtual void onShotEnd();

    /// A negative value is the miss.
    void createLabelDamage(int64_t value);
    void setLabelDamageString(const std::string& text, const char* font);
    /// The number pops at the hit, settles, and is gone a second later.
    void printLabelDamage(float time);
    void hideLabelDamage();

    /// The middle of the target at a time, off by up to `spread` points each way.
    Point impactAt(float time, float spread) const;
    static Point scatter(float spread);
    bool landsDamage() const { return mData.carriesDamage && !mData.miss; }

    VeskWarEntityShotData mData;
    VeskWarEntityFleet* mOwner = nullptr; // the manager holds fleets as long as their shots
    VeskWarEntityFleet* mTargetFleet = nullptr;
    int mShip = 0; // which picture of the owner fires
    float mHitTime = 0;
    bool mDefended = false;

private:
    VeskWarEntityActor* mCentre = nullptr;
    Ref<Node> mLabel;
    bool mVisibleDamage = true;
    bool mStarted = false, mEnded = false;
};
