/*
 * Turns a fleet's stat into a share of its full figure and shows that share as the width of a bar
 * or the place of a marker, both measured along the parent node. The methods for single stats
 * choose the full figure and pass it to one of two common methods. Gauges for attack and
 * durability multiply the figure by energy and ship count, the other gauges take it plain, and the
 * guides multiply it by energy alone.
 */
#include "kvext/KvCCElementHandlerFleetSpec.h"

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "engine/time/Action.h"

namespace
{
/// How much of a gauge a value fills, 0 to 1.
float shareOf(int64_t value, int64_t max, bool inverted)
{
    // Also keeps the division below from meeting a zero.
    if (max <= 0)
        return 0;
    // Zero stays zero when inverted, so a missing value leaves the gauge empty instead of full.
    if (inverted && value != 0)
        value = max - value;
    // A value above the maximum fills the gauge and no more; an inverted one goes below zero there
    // and ends at 0.
    return static_cast<float>(std::clamp<int64_t>(value, 0, max)) / max;
}

/// Energy and count come from the server, and even 64 bits don't hold every product of them.
int64_t summed(int64_t each, int energy, int count)
{
    // The product is formed in doubles and limited before the cast, since casting a double that
    // int64_t can't hold is undefined.
    return static_cast<int64_t>(std::clamp(static_cast<double>(each) * energy * count, 0.0, 1e18));
}
} // namespace

void KvCCElementHandlerFleetSpec::setSpecValueWithGauge(bool, int value, int64_t max, Label* label, NinePatch* bar,
                                                        bool inverted) const
{
    if (label)
        label->setText(std::to_string(value));
    // The parent is the track, and without it there is no width to measure against. The label has
    // its number by then.
    if (!bar || !bar->parent())
        return;
    const Size track = bar->parent()->contentSize();
    bar->setAnchor(0, 0);
    bar->setPreferredSize({shareOf(value, max, inverted) * track.width, track.height});
    // The bar already has its final width and opens from a horizontal scale of 0.
    bar->setScale(0, bar->scaleY());
    // An earlier run that is still under way would go on changing the scale beside the new one.
    bar->stopAllActions();
    bar->run(act::scaleTo(mDuration, 1));
}

void KvCCElementHandlerFleetSpec::setSpecGuideWithGuide(bool, int value, int64_t max, Sprite* marker,
                                                        bool inverted) const
{
    if (!marker || !marker->parent())
        return;
    const float x = shareOf(value, max, inverted) * marker->parent()->contentSize().width;
    marker->stopAllActions();
    // Unlike a bar, a marker starts from where it stands, and it keeps its height.
    marker->run(act::moveTo(0.5f, {x, marker->position().y}));
}

void KvCCElementHandlerFleetSpec::setATTSpecValueWithGauge(bool flag, int value, Label* label, NinePatch* bar,
                                                           int count) const
{
    // Two ships at energy 1 make 5000 * 1 * 2 = 10000, so a value of 2500 fills a quarter.
    setSpecValueWithGauge(flag, value, summed(mATTD, mEnergy, count), label, bar, false);
}

void KvCCElementHandlerFleetSpec::setACCSpecValueWithGauge(bool flag, int value, Label* label, NinePatch* bar) const
{
    setSpecValueWithGauge(flag, value, mACCD, label, bar, false);
}

void KvCCElementHandlerFleetSpec::setHPSpecValueWithGauge(bool flag, int value, Label* label, NinePatch* bar,
                                                          int count) const
{
    setSpecValueWithGauge(flag, value, summed(mDURD, mEnergy, count), label, bar, false);
}

void KvCCElementHandlerFleetSpec::setRangeSpecValueWithGauge(bool flag, int value, Label* label, NinePatch* bar) const
{
    setSpecValueWithGauge(flag, value, mRAND, label, bar, false);
}

void KvCCElementHandlerFleetSpec::setRateSpecValueWithGauge(bool flag, int value, Label* label, NinePatch* bar) const
{
    // Inverted: a value of 3 out of 12 fills (12 - 3) / 12 = 0.75.
    setSpecValueWithGauge(flag, value, mRATD, label, bar, true);
}

void KvCCElementHandlerFleetSpec::setATTSpecGuideWithGuide(bool flag, int value, Sprite* marker) const
{
    // The figure is a 64-bit constant, so its product with an int energy can't overflow.
    setSpecGuideWithGuide(flag, value, mATTD * mEnergy, marker, false);
}

void KvCCElementHandlerFleetSpec::setACCSpecGuideWithGuide(bool flag, int value, Sprite* marker) const
{
    setSpecGuideWithGuide(flag, value, mACCD * mEnergy, marker, false);
}

void KvCCElementHandlerFleetSpec::setHPSpecGuideWithGuide(bool flag, int value, Sprite* marker) const
{
    setSpecGuideWithGuide(flag, value, mDURD * mEnergy, marker, false);
}

void KvCCElementHandlerFleetSpec::setRangeSpecGuideWithGuide(bool flag, int value, Sprite* marker) const
{
    setSpecGuideWithGuide(flag, value, mRAND * mEnergy, marker, false);
}

void KvCCElementHandlerFleetSpec::setRateSpecGuideWithGuide(bool flag, int value, Sprite* marker) const
{
    setSpecGuideWithGuide(flag, value, mRATD * mEnergy, marker, true);
}
