#pragma once

#include "engine/time/Action.h"
#include "warprocess/actors/VeskWarEntity.h"
#include "warprocess/timeline/VeskWarEntityShotEffectData.h"

class VeskWarEntityCamera;

/// A battle entity with a life span and a place on the field, and an effect whose pieces it plays at their times.
class VeskWarEntityActor : public VeskWarEntity
{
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
    Point getPositionFollow() const { return {getPositionFollowX(), getPositionFollowY()}; }
    /// Pictures that follow it show only while it is; a fleet is no more once its last ship is lost.
    bool isAlive() const { return mAlive; }

    /// Makes its node, and joins the manager and its war container.
    void enterWar();
    /// The camera looks at the last actor that asked for it.
    void cameraFollow(bool on);
    void clearEntity() override;

protected:
    static constexpr int ZORDER_EFFECT_PARTICLE = 20000;

    /// Works out when each piece starts and ends, and makes the sprites and particles.
    void makeEffectPieces(float end);
    /// The same for the pieces that an actor of this variant plays; the others are dropped.
    void makeVariantPieces(float end, int variant);
    void cookEffectSprite(VeskShotEffectViewData& entry);
    void cookEffectParticle(VeskShotEffectViewData& entry);
    void cookEffectSpriteAnimation(VeskShotEffectViewData& entry);
    void setAndRunSpriteAnimation(VeskShotEffectViewData& entry);
    void clearEffectAnimation(VeskShotEffectViewData& entry);
    /// Starts and ends a piece when its time has come; true while it shows. `variant` picks among pieces with a `def`.
    bool playPiece(VeskShotEffectViewData& entry, float time, int variant);
    /// Puts a shown piece where it belongs on the actor's path, moved by `offset`, and turns and scales it with the
    /// actor.
    void placePieceOnPath(VeskShotEffectViewData& entry, Point offset = {}) const;
    /// Plays and places all pieces.
    void playPiecesOnPath(float time, int variant);
    /// Puts a shown piece on another actor; a sprite goes when that one is no more.
    static void placePieceOn(VeskShotEffectViewData& entry, const VeskWarEntityActor& bearer);
    /// A sprite is placed there; so is what its particles come from.
    static void placePiece(VeskShotEffectViewData& entry, Point position);
    static Action* cookActionEasing(int code, Action* action);
    /// Degrees, counter-clockwise from the x axis.
    static float headingOf(Point from, Point to);

    VeskWarEntityCamera* camera() const;

    VeskWarEntityShotEffectData mEffect;
    Point mStart, mTarget;          // of its path
    Point mCurrent;                 // where it is drawn in this frame
    float mHeading = 0;             // degrees, from start to target
    float mScaleX = 1, mScaleY = 1; // for pieces without a scale of their own
    float mBirth = 0, mLife = 0, mDeath = 0;
    float mSpeed = 0;
    bool mAlive = true;

private:
    static void cookEffectActions(VeskShotEffectViewData& entry);

    bool mFollowed = false;
    bool mPiecesPlayed = false;
};
