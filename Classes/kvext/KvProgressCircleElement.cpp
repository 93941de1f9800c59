/*
 * Puts a radial progress in place of a node's sprite and passes percentages on to it.
 */
#include "kvext/KvProgressCircleElement.h"

#include "kv/ProgressStandIn.h"

std::unique_ptr<KvProgressCircleElement> KvProgressCircleElement::newElement(Node* node)
{
    auto element = std::make_unique<KvProgressCircleElement>();
    element->setElementTarget(node);
    return element;
}

KvProgressCircleElement::~KvProgressCircleElement()
{
    // The reference is weak, so it is null if the timer has already gone with its scene.
    if (mTimer)
        mTimer->removeFromParent();
}

bool KvProgressCircleElement::setElementTarget(Node* node)
{
    mTarget = node;
    if (!node)
        return false;
    // Without such a sprite no timer is made, yet the target is kept and the result is still true.
    if (auto* sprite = node->childByTag<Sprite>(1))
        mTimer = standInFor(sprite, Progress::Kind::Radial);
    return true;
}

void KvProgressCircleElement::setPercentage(float percent)
{
    if (mTimer)
        mTimer->setPercent(percent);
}

void KvProgressCircleElement::setProgressValue(float value, float max, float duration)
{
    runProgress(mTimer, value, max, duration);
}
