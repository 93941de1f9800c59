/*
 * Keeps a fleet's losses and buffs with their times and answers what holds at a given moment. Both
 * lists are searched in the order they were filled, so entries must be added in order of time.
 */
#include "warprocess/actors/WarFleetCourse.h"

void WarFleetCourse::setWarTimeDestoryFleet(float time, int count)
{
    // Losses beyond the limit are dropped, not stored.
    if (mLosses.size() < kMostLosses)
        mLosses.push_back({time, count});
}

int WarFleetCourse::getCountFleetAt(float time) const
{
    int64_t count = mCountMax;
    for (const Loss& loss : mLosses) {
        // A loss at exactly `time` already counts.
        if (loss.time > time)
            break;
        count = std::max<int64_t>(0, count - loss.count);
    }
    return static_cast<int>(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}

int WarFleetCourse::getCountFleetViewOf(int count) const
{
    if (mCountMax <= 0 || count <= 0)
        return 0;
    // Rounds up, so the last ships stay visible: with 5 images for 100 ships, 41 ships show (205 +
    // 99) / 100 = 3 and a single ship still shows 1.
    const int64_t images = (int64_t(mImageCount) * count + mCountMax - 1) / mCountMax;
    return static_cast<int>(std::min<int64_t>(images, mImageCount));
}

void WarFleetCourse::setBuff(int code, int value, float time)
{
    mBuffs[code].push_back({time, value});
    mActivationTime = time;
}

const std::vector<WarFleetCourse::BuffKeyframe>* WarFleetCourse::getBuffKeyframes(int code) const
{
    auto found = mBuffs.find(code);
    return found == mBuffs.end() ? nullptr : &found->second;
}

const WarFleetCourse::BuffKeyframe* WarFleetCourse::getBuffKeyframeAt(int code, float time) const
{
    const auto* keyframes = getBuffKeyframes(code);
    if (!keyframes || time <= keyframes->front().time)
        return nullptr;
    // Unlike a loss, a buff set at exactly `time` doesn't count yet.
    auto last =
        std::find_if(keyframes->rbegin(), keyframes->rend(), [&](auto& keyframe) { return keyframe.time < time; });
    return last == keyframes->rend() ? nullptr : &*last;
}

int WarFleetCourse::isActiveBuff(int code, float time) const
{
    const BuffKeyframe* keyframe = getBuffKeyframeAt(code, time);
    return keyframe ? keyframe->value : -1;
}
