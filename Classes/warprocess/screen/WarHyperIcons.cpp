/*
 * Keeps the icon of each special state, with the rounds it lasts, in a map by code. switchOn and
 * switchOff animate an icon, store its state and arrange the row again, while update switches off
 * what has ended by round or by buff. prepare has to come first, since it fills the map and codes
 * that aren't in it are ignored.
 */
#include "warprocess/screen/WarHyperIcons.h"

#include "engine/time/Action.h"
#include "warprocess/actors/WarFleetCourse.h"
#include "warprocess/timeline/VeskWarEntityRoundData.h"

namespace
{
void change(Node* icon, int fromOpacity, float fromScale, int toOpacity, float toScale)
{
    icon->stopAllActions();
    icon->setOpacity(fromOpacity);
    icon->setScale(fromScale);
    icon->run(act::together({act::fadeTo(0.5f, toOpacity), act::easeOut(act::scaleTo(0.5f, toScale), 0.3f)}));
}
} // namespace

void WarHyperIcons::prepare(Node* container)
{
    mHypers.clear();
    if (!container)
        return;
    for (const Ref<Node>& icon : container->children()) {
        icon->setOpacity(0);
        mHypers[icon->tag()] = {icon};
    }
}

void WarHyperIcons::switchOn(int code, int currentRound, int rounds)
{
    const auto found = mHypers.find(code);
    if (found == mHypers.end())
        return;
    Hyper& hyper = found->second;
    change(hyper.icon, 0, 5, 255, 1);
    // On in round 4 for 3 rounds gives end round 7, so update takes it off in round 8; an end of 0
    // means none, and update passes over it.
    hyper = {hyper.icon, true, currentRound, rounds > 0 ? int64_t(currentRound) + rounds : 0};
    arrange();
}

void WarHyperIcons::switchOff(int code)
{
    if (!state(code))
        return;
    Hyper& hyper = mHypers[code];
    change(hyper.icon, 255, 1, 24, 0.1f);
    hyper = {hyper.icon};
    arrange();
}

/// Side by side from the fleet's ship count on; those that go fade where they stand.
void WarHyperIcons::arrange()
{
    // Counted in icon widths from the right: in a parent 200 wide, icons 40 wide stand at 180 and
    // 140.
    float place = 0.5f;
    for (auto& [code, hyper] : mHypers)
        if (hyper.on)
            hyper.icon->setPosition(hyper.icon->parent()->contentSize().width -
                                        hyper.icon->contentSize().width * place++,
                                    hyper.icon->position().y);
}

int WarHyperIcons::state(int code) const
{
    const auto found = mHypers.find(code);
    return found != mHypers.end() && found->second.on;
}

void WarHyperIcons::update(const WarFleetCourse& course, const VeskWarEntityRoundData& rounds, float time)
{
    for (const auto& [code, hyper] : mHypers) {
        if (hyper.endRound <= 0)
            continue;
        // A state that outlasts the battle can still be taken off in its last round.
        const float until = hyper.endRound > rounds.last ? rounds.duration : rounds.starts[hyper.endRound];
        const WarFleetCourse::BuffKeyframe* buff = course.getBuffKeyframeAt(code, time);
        // An off keyframe from before this state began belongs to an earlier one and must not end
        // it.
        const bool takenOff = buff && buff->value == WarFleetCourse::kOff &&
                              buff->time >= rounds.getWartimeByRound(hyper.startRound) && buff->time <= until;
        if (hyper.endRound < rounds.current || takenOff)
            switchOff(code);
    }
}
