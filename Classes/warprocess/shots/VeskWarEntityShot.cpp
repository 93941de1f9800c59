/*
 * Runs one attack through its life and shows its number. initShot copies the times, joins the war
 * and looks up both fleets; then beforeUpdateEntity compares the time with birth and hit and calls
 * onShotStart and onShotEnd once each, which pass the fired mark and special states to the fleets.
 * Subclasses can choose the label in didSetShotData, and printLabelDamage draws it at mTarget for
 * a second after the hit.
 */
#include "warprocess/shots/VeskWarEntityShot.h"

#include "data/Terms.h"
#include "engine/drawing/BitmapLabel.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/timeline/VeskWarCustomData.h"
#include "warprocess/timeline/WarChance.h"
#include "warprocess/timeline/WarSkillRules.h"

namespace
{
constexpr float kDurationScale = 0.8f;
constexpr float kShortestFlight = 0.01f;
constexpr int ZORDER_DEMAGE_LABEL = 30000;

// The weapons of hyper ships.
constexpr int kReloadResetBeam = 2191, kHyperMissile = 2291, kHyperFighter = 2391, kHyperCannon = 2491;
} // namespace

WarShotTimes VeskWarEntityShot::timesOf(int weaponId)
{
    const VeskWarEntityShotEffectData& effect = VeskWarCustomData::getInstance()->effectOf(weaponId);
    // A duration of 0.5 flies for 0.4 seconds; one of 0 still gets 0.01, so that a flight is never
    // without length.
    return {std::max(kShortestFlight, effect.duration * kDurationScale), effect.delay};
}

void VeskWarEntityShot::initShot(const WarShot& shot, VeskWarEntityActor* centre)
{
    mData = shot.data;
    mShip = shot.ship;
    mBirth = shot.birth;
    mHitTime = shot.hit;
    mLife = shot.hit - shot.birth;
    mDeath = shot.death;
    mCentre = centre;
    enterWar();
    mOwner = manager()->getFleet(mData.attacker);
    mTargetFleet = manager()->getFleet(mData.defender);
    // Comes last, because overrides read the data and may drop the target fleet, and a label needs
    // the entity's parent.
    didSetShotData();
}

Node* VeskWarEntityShot::makeEntity()
{
    keepOwnEntity(create<Node>());
    getEntity()->setZ(ZORDER_EFFECT_PARTICLE);
    return getEntity();
}

void VeskWarEntityShot::didSetShotData()
{
    if (mData.carriesDamage)
        createLabelDamage(mData.miss ? kMissed : mData.damage);
}

void VeskWarEntityShot::clearEntity()
{
    // The label hangs on the entity's parent, not on the entity, so it has to be taken away by
    // itself.
    if (mLabel)
        mLabel->removeFromParent();
    mLabel = nullptr;
    getEntity()->removeFromParent();
    VeskWarEntityActor::clearEntity();
}

void VeskWarEntityShot::beforeUpdateEntity(float time)
{
    // One step per call: if a long frame jumps the whole flight, the start runs now and the end on
    // the next update.
    if (!mStarted && mBirth < time) {
        mStarted = true;
        onShotStart();
    } else if (mStarted && !mEnded && time > mHitTime) {
        mEnded = true;
        onShotEnd();
    }
}

void VeskWarEntityShot::lateUpdateEntity(float time)
{
    playPiecesOnPath(time, mDefended);
}

void VeskWarEntityShot::onShotStart()
{
    if (!mOwner)
        return;
    mOwner->markFired();
    if (mData.weaponId == kHyperFighter && mData.carriesDamage)
        mOwner->setHyper(kHyperFighter, true, 0);
}

void VeskWarEntityShot::onShotEnd()
{
    if (!mTargetFleet || !mData.carriesDamage)
        return;
    if (mData.weaponId == kReloadResetBeam && landsDamage())
        mTargetFleet->resetBulletRound();
    if ((mData.weaponId == kHyperMissile || mData.weaponId == kHyperCannon) && mData.turns > 0)
        mTargetFleet->setHyper(mData.weaponId, true, mData.turns);
    if ((mData.skill == kStaticStorm || mData.skill == kIonTempest) && landsDamage())
        mTargetFleet->setHyper(kStaticStorm, true, mData.turns);
}

void VeskWarEntityShot::createLabelDamage(int64_t value)
{
    // Marks the miss in the data too, so that landsDamage is false at the hit. A loss of 120 is
    // written as -120.
    if (value < 0)
        mData.miss = true;
    setLabelDamageString(value < 0 ? term("war_miss") : std::to_string(-value), kDamageFont);
}

/// The drawn fonts have only Latin letters.
static Node* writtenOrDrawn(const std::string& text, const char* font)
{
    // In UTF-8 a letter beyond ASCII has the top bit set in all its bytes, so one such byte is
    // enough to choose the written label.
    if (std::ranges::all_of(text, [](char letter) { return (letter & 0x80) == 0; }))
        return create<BitmapLabel>(text, font);
    auto* label = create<Label>(text, 30);
    label->setFontName("bold");
    label->setColor({255, 140, 92});
    label->setOutline(2, {42, 10, 6});
    return label;
}

void VeskWarEntityShot::setLabelDamageString(const std::string& text, const char* font)
{
    mLabel = writtenOrDrawn(text, font);
    mLabel->setVisible(false);
    if (Node* field = getEntity()->parent())
        field->addChild(mLabel, ZORDER_DEMAGE_LABEL);
}

void VeskWarEntityShot::visibleDamage(bool visible)
{
    mVisibleDamage = visible;
    if (mLabel)
        mLabel->setVisible(visible);
}

void VeskWarEntityShot::hideLabelDamage()
{
    if (mLabel)
        mLabel->setVisible(false);
}

void VeskWarEntityShot::printLabelDamage(float time)
{
    const float left = 1 - (time - mHitTime);
    if (!mLabel || left <= 0 || time <= mHitTime)
        return hideLabelDamage();
    const bool fades = left < 0.5f;
    // The extra size falls from 1 at the hit to 2^-2 = 0.25 after 0.1 seconds; in the last half
    // second it is 0 and the opacity drops instead, to 127 with 0.25 left.
    const float pop = fades ? 0 : std::exp2(-20 * (1 - left));
    mLabel->setVisible(mVisibleDamage);
    mLabel->setOpacity(fades ? static_cast<int>(2 * 255 * left) : 255);
    mLabel->setScale(pop + 1 / camera()->getZoomScale()); // the number keeps its size on the screen
    mLabel->setPosition(mTarget);
}

// Each call draws a new offset, so callers keep the point in mTarget instead of asking again. With
// neither fleet nor centre, the present mTarget serves.
Point VeskWarEntityShot::impactAt(float time, float spread) const
{
    if (mTargetFleet)
        return mTargetFleet->getBodyPositionAt(time, mData.turnIndex) + scatter(spread);
    return (mCentre ? mCentre->getPositionAt(time, mData.turnIndex) : mTarget) + scatter(spread);
}

Point VeskWarEntityShot::scatter(float spread)
{
    return {warChance(-spread, spread), warChance(-spread, spread)};
}
