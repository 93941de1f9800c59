/*
 * Animates a search as blips that jump about and two sights that chase one of them. start() sets
 * the blips going, and each then keeps itself alive: when its light has flickered out, a callback
 * begins its next turn, until stop() clears mSearching. Most turns also make the blip's new place
 * mTarget, which update() reads to move the sights, so the owner has to call update() in each
 * frame between start() and stop().
 */
#include "racewar/opponents/SearchRadar.h"

#include "bases/TaggedParts.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"

#include <cmath>

namespace
{
// Negative, so that the test for a tag of 0 or more picks out the blips and leaves the sights.
constexpr int kLeadingSight = -10, kTrailingSight = -11;
enum BlipPart { kLight = 1, kEcho, kCaption };
constexpr float kJump = 30;

float spread(float reach)
{
    return (2 * KvTween::random() - 1) * reach;
}

Point towards(Point from, Point to, float share)
{
    return {std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)};
}

Action* flicker(float longer)
{
    return act::sequence({act::fadeTo(0.1f + longer, 255), act::fadeTo(0.2f + longer, 0)});
}
} // namespace

void SearchRadar::bind(Binder& layout)
{
    BIND(layout, mDecoPointContainer);
    needTagged(layout, mDecoPointContainer, {kLeadingSight, kTrailingSight});
    for (const Ref<Node>& child : mDecoPointContainer->children())
        if (child->tag() >= 0) {
            needTagged(layout, child, {kLight, kEcho, kCaption});
            child->setVisible(false); // until the search starts
        }
}

void SearchRadar::start()
{
    mSearching = true;
    for (const Ref<Node>& child : mDecoPointContainer->children()) {
        if (child->tag() >= 0) {
            child->setVisible(true);
            doActionWaittingPoint(child);
        } else if (Node* light = child->childByTag(kLight)) {
            // Ends a closing scale that stop() may have left running, which would work against the
            // scale that update() sets.
            child->stopAllActions();
            light->stopAllActions();
            light->run(act::forever(act::sequence({act::fadeTo(0.05f, 180), act::fadeTo(0.05f, 120)})));
        }
    }
}

void SearchRadar::stop()
{
    mSearching = false;
    mDecoPointContainer->childByTag(kLeadingSight)->run(act::scaleTo(0.3f, 0));
    mDecoPointContainer->childByTag(kTrailingSight)->run(act::scaleTo(0.35f, 0));
}

Point SearchRadar::focus() const
{
    return mDecoPointContainer->toWorld(mDecoPointContainer->childByTag(kLeadingSight)->position());
}

void SearchRadar::update()
{
    Node* leading = mDecoPointContainer->childByTag(kLeadingSight);
    Node* trailing = mDecoPointContainer->childByTag(kTrailingSight);
    const Point way = mTarget - leading->position();
    // Measured before the move: a sight 150 points away is drawn at 1.5 times its size, and
    // shrinks to 1 as it arrives.
    const float scale = 1 + std::hypot(way.x, way.y) / 300;
    leading->setPosition(towards(leading->position(), mTarget, 0.7f));
    trailing->setPosition(towards(trailing->position(), mTarget, 0.5f));
    leading->setScale(scale);
    trailing->setScale(scale);
}

void SearchRadar::doActionWaittingPoint(Node* blip)
{
    // stop() doesn't cut a flicker short; the blip plays it out and ends here.
    if (!mSearching)
        return;
    blip->setPosition(blip->position() + Point{spread(kJump), spread(kJump)});
    if (KvTween::random() > 0.3f)
        mTarget = blip->position();

    const float longer = KvTween::random();
    Node *light = blip->childByTag(kLight), *echo = blip->childByTag(kEcho), *caption = blip->childByTag(kCaption);
    for (Node* part : {light, echo, caption}) {
        part->stopAllActions();
        part->setOpacity(part == echo ? 255 : 0);
    }
    light->setScale(0.8f);
    // The light carries the callback because no part outlasts it: with longer at 0.5 it takes 1.3
    // seconds, the echo 0.8.
    light->run(act::sequence({flicker(longer), act::call(this, &SearchRadar::onEndActionWaittingPoint)}));
    echo->setScale(0);
    echo->setColor({255, 255, 255});
    const float seconds = 0.3f + longer;
    echo->run(act::together({act::tintTo(seconds, {255, 0, 0}), act::scaleTo(seconds, 1), act::fadeTo(seconds, 0)}));
    caption->run(flicker(longer));
}
