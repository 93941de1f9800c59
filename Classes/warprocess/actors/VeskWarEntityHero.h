#pragma once

#include "warprocess/actors/VeskWarEntityActor.h"

/// Raises a hero's portrait and lets it glow while the hero's fleet acts.
class VeskWarEntityHero : public VeskWarEntityActor
{
public:
    /// The name that the manager knows it by.
    static std::string getStringMapKey(int side, int slot);

    void setSideID(int side) { mSide = side; }
    int getSideID() const { return mSide; }
    void setSlotID(int slot) { mSlot = slot; }
    int getSlotID() const { return mSlot; }
    void setHeroNode(Node* node) { mHeroNode = node; }

    void setHeroActiveAt(float time, int skill = 0) { mKeyframes.push_back({time, true, skill}); }
    void setHeroInactiveAt(float time) { mKeyframes.push_back({time, false, 0}); }

    void prepareBeforeStart() override;
    void updateEntity(float time) override;

private:
    struct Keyframe {
        float time;
        bool active;
        int skill;
    };

    void moveNextActiveKeyframe(float time);
    void placeCutIn();
    void show(bool active);

    int mSide = -1;
    int mSlot = -1;
    Ref<Node> mHeroNode, mGlow, mMovingPart;
    Point mRest;
    std::vector<Keyframe> mKeyframes;
    size_t mNext = 0; // past the end: none
};
