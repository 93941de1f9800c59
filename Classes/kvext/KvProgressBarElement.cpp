/*
 * Turns a value into a percentage of the maximum and spreads it over the segments, from kDim for
 * an unlit one to 255 for a full one.
 */
#include "kvext/KvProgressBarElement.h"

#include "engine/services/Log.h"
#include "engine/time/Action.h"
#include "kv/KvTween.h"

namespace
{
constexpr int kDim = 50;
}

bool KvProgressBarElement::setValue(int value, float animate)
{
    if (!mTarget)
        return false;
    const int count = static_cast<int>(mTarget->children().size());
    // Multiplied in 64 bits before dividing; a maximum of 0 gives 0 percent.
    const int64_t percent = mMaxValue ? int64_t{value} * 100 / mMaxValue : 0;
    const int percentEach = count ? 100 / count : 0;
    // With 4 segments of 25 percent, 60 percent gives 2.4: two full, the third at 0.4, the last
    // dim. Above 100 segments percentEach is 0, and the other formula serves.
    const float lit = percentEach ? static_cast<float>(percent) / percentEach : percent * count / 100.0f;
    traceLine("value = %i, value_persent = %i", value, static_cast<int>(percent));
    for (int i = 0; i < count; ++i) {
        Node* segment = mTarget->childByTag(i);
        if (!segment)
            continue;
        segment->setOpacity(static_cast<int>(kDim + std::clamp(lit - i, 0.0f, 1.0f) * (255 - kDim)));
        if (animate > 0)
            segment->run(act::blink(KvTween::random(), 5));
    }
    return true;
}

bool KvProgressBarElement::setValueAndMaxValue(int value, int max, float animate)
{
    setMaxValue(max);
    return setValue(value, animate);
}
