#pragma once

#include "engine/Action.h"
#include "warprocess/VeskWarEntity.h"
#include "warprocess/VeskWarEntityShotEffectData.h"

class VeskWarEntityCamera;

/// A battle entity with a life span and a place on the field, and an effect whose pieces it plays at their times.
class VeskWarEntityActor : public VeskWarEntity {
public:
    virtual void setTimeBirth(float time) { mBirth = time; }
    float getTimeBirth() const { return mBirth; }
    virtual void setTimeLife(float life)
    {
        mLife = life;
        mDeath = mBirth + life;
    }
    float getTimeLife() const { return mLife; }
    void setTimeDeath(float time) { mDeath = time; }
    float getTimeDeath() const { return mDeath; }
    void setSpeed(float pointsPerSecond) { mSpeed = pointsPerSecond; }
    float getSpeed() const { return mSpeed; }
    void setStartPosition(Point position) { mStart = position; }

    virtual Point getPositionAt(float time, int round) const { return mStart; }
    virtual float getPositionFollowX() const { return getEntity() ? getEntity()->position().x : 0; }
    virtual float getPositionFollowY() const { return getEntity() ? getEntity()->position().y : 0; }

    /// The camera looks at the last actor that asked for it.
    void cameraFollow(bool on);
    void clearEntity() override;

protected:
    /// Works out when each piece starts and ends, and makes the sprites and particles.
    void makeEffectPieces(float end);
    void cookEffectSprite(VeskShotEffectViewData& entry);
    void cookEffectParticle(VeskShotEffectViewData& entry);
    void cookEffectSpriteAnimation(VeskShotEffectViewData& entry);
    void setAndRunSpriteAnimation(VeskShotEffectViewData& entry);
    void clearEffectAnimation(VeskShotEffectViewData& entry);
    /// A sprite is placed there; so is what its particles come from.
    static void placePiece(VeskShotEffectViewData& entry, Point position);
    static Action* cookActionEasing(int code, Action* action);

    VeskWarEntityCamera* camera() const;

    VeskWarEntityShotEffectData mEffect;
    Point mStart, mTarget;     // of its path
    Point mCurrent;            // where it is drawn in this frame
    float mHeading = 0;        // degrees, from start to target
    float mScaleX = 1, mScaleY = 1; // for pieces without a scale of their own
    float mBirth = 0, mLife = 0, mDeath = 0;
    float mSpeed = 0;

private:
    bool mFollowed = false;
};
