/*
 * Shows a fleet's losses on a ship count and two bars, which are looked up by tag below the slot.
 * prepare() has to come first: it places the nodes, swaps the bar sprites for progress bars and
 * keeps the maximum from which change() works out its percentages. A node that the layout lacks
 * leaves its member null, so the later methods test each one before they use it.
 */
#include "warprocess/actors/WarFleetGauge.h"

#include "engine/drawing/Label.h"
#include "engine/time/Action.h"
#include "kv/ProgressStandIn.h"
#include "kvext/KvCCElementLabelNumberHandler.h"
#include "warprocess/timeline/WarChance.h"

namespace
{
constexpr int kBarsTag = 12, kCountTag = 20; // in the slot
constexpr int kHealthTag = 0, kTrailTag = 1; // in the bars' node

// Every move is measured from `rest`, not from where the node is now, so a hit during an earlier
// jolt cannot shift it for good. A draw of 5 flings it to rest + (20, 10) within 0.02 seconds,
// then half a second of elastic easing brings it back.
void jolt(Node* node, Point rest)
{
    if (!node)
        return;
    const float away = warChance(-10, 10);
    node->stopAllActions();
    node->setPosition(rest + Point{1, -10});
    node->run(act::sequence({act::moveTo(0.02f, rest + Point{4 * away, 2 * away}),
                             act::ease(act::moveTo(0.5f, rest), act::Curve::ElasticOut)}));
}

Progress* fillingBar(Node* bars, int tag)
{
    Progress* bar = replaceByBar(bars->childByTag<Sprite>(tag), 0);
    if (bar)
        bar->run(act::progressFromTo(1, 0, 100));
    return bar;
}
} // namespace

WarFleetGauge::WarFleetGauge() = default;
WarFleetGauge::~WarFleetGauge() = default;

void WarFleetGauge::prepare(Node* slot, const Place& place, int maximum)
{
    mPlace = place;
    mMaximum = maximum;
    if ((mLabel = slot->childByTag<Label>(kCountTag))) {
        mLabel->setText(std::to_string(maximum));
        mLabel->setPosition(place.label);
        mCounter = create<KvCCElementLabelNumberHandler>();
        mCounter->setTarget(mLabel);
    }
    if ((mBars = slot->childByTag(kBarsTag))) {
        mBars->setScale(place.barScale, 1);
        mBars->setPosition(place.bar);
        mTrail = fillingBar(mBars, kTrailTag);
        mHealth = fillingBar(mBars, kHealthTag);
    }
}

void WarFleetGauge::change(int from, int to)
{
    // 30 ships of 120 give 25; a maximum of 0 gives 0 instead of a division by zero.
    const auto percent = [this](int count) { return mMaximum > 0 ? 100.0f * count / mMaximum : 0.0f; };
    if (mCounter)
        mCounter->animateCountNumber(static_cast<float>(to));
    if (mHealth) {
        mHealth->stopAllActions(); // in a fast replay it may still be filling, and would end full
        mHealth->run(act::progressFromTo(0.5f, percent(from), percent(to)));
    }
    // The health bar drops at once, while this one waits 1.5 seconds before it covers the same
    // range, so the lost share stays visible meanwhile.
    if (mTrail)
        mTrail->run(act::sequence({act::wait(1.5f), act::progressFromTo(0.5f, percent(from), percent(to))}));
    jolt(mBars, mPlace.bar);
    jolt(mLabel, mPlace.label);
}

void WarFleetGauge::setZoom(float zoom)
{
    // The inverse cancels the camera: at zoom 0.5 the label is drawn at scale 2. The zoom must not
    // be 0.
    if (mLabel)
        mLabel->setScale(1 / zoom);
}

void WarFleetGauge::showDestroyed()
{
    if (mLabel)
        mLabel->setOpacity(100);
    if (mBars)
        mBars->setVisible(false);
}

void WarFleetGauge::clear()
{
    if (mCounter)
        mCounter->stopAllAnimate();
    if (mBars)
        mBars->setVisible(false);
}
