/*
 * Plays a list of timed keyframes on a hero's portrait. mNext points at the next one due;
 * updateEntity shows it when its time comes and moves on. The parts are looked up once before the
 * start, and a missing one is passed over.
 */
#include "warprocess/actors/VeskWarEntityHero.h"

#include "engine/services/Log.h"

namespace
{
constexpr int kGlowTag = 1, kMovingTag = 3, kCutInTag = 4, kCutInPictureTag = 1;
constexpr float kSeconds = 0.3f, kRate = 4.3f;
constexpr Point kRaised{0, 10};
} // namespace

std::string VeskWarEntityHero::getStringMapKey(int side, int slot)
{
    return format("h-%d-%d", side, slot);
}

void VeskWarEntityHero::prepareBeforeStart()
{
    moveNextActiveKeyframe(0);
    if (!mHeroNode)
        return;
    if ((mMovingPart = mHeroNode->childByTag(kMovingTag)))
        mRest = mMovingPart->position();
    if ((mGlow = mHeroNode->childByTag(kGlowTag)))
        mGlow->setOpacity(0);
    placeCutIn();
}

void VeskWarEntityHero::placeCutIn()
{
    Node* cutIn = mHeroNode->childByTag(kCutInTag);
    const Node* screen = mHeroNode->parent() ? mHeroNode->parent()->parent() : nullptr;
    if (!cutIn || !screen)
        return;
    // The cut-in is a child of the portrait, so the origin is turned into the portrait's
    // coordinates to undo the portrait's own place.
    cutIn->setPosition(mHeroNode->toLocal({}));
    // Side 2 has its picture at the right edge: 1000 wide with a picture of 300 gives x 700.
    if (Node* picture = cutIn->childByTag(kCutInPictureTag); picture && mSide == 2)
        picture->setPosition(screen->contentSize().width - picture->contentSize().width, picture->position().y);
}

void VeskWarEntityHero::updateEntity(float time)
{
    if (mNext >= mKeyframes.size() || time < mKeyframes[mNext].time)
        return;
    show(mKeyframes[mNext].active);
    moveNextActiveKeyframe(time);
}

void VeskWarEntityHero::moveNextActiveKeyframe(float time)
{
    // Stops at the first later keyframe, so they must be added in order of time.
    mNext = 0;
    while (mNext < mKeyframes.size() && mKeyframes[mNext].time <= time)
        ++mNext;
}

void VeskWarEntityHero::show(bool active)
{
    if (active && mHeroNode)
        mHeroNode->setZ(100);
    // Both moves aim at places fixed from mRest, so one that is cut short leaves no drift.
    if (mMovingPart)
        mMovingPart->run(active ? act::easeOut(act::moveTo(kSeconds, mRest + kRaised), kRate)
                                : act::easeInOut(act::moveTo(kSeconds, mRest), kRate));
    if (mGlow)
        mGlow->run(act::fadeTo(kSeconds, active ? 255 : 0));
}
