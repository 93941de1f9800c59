#pragma once

#include "practice/shared/Schedule.h"

/// The drop event and the probe event take turns: every reply tells of one of them, in "dropevent". What an empire has
/// done in one belongs to the `round` of its turn.
enum TimedEventPhase { kDropRuns, kDropEnds, kDropOver, kProbeRuns, kProbeEnds, kProbeOver };

inline const Schedule kTimedEvents("timed events",
                                   {2 * kHour, 20 * kMinute, 5 * kMinute, 2 * kHour, 20 * kMinute, 5 * kMinute});

inline constexpr int kCometDust = 109, kFuel = 110;

/// The item that battles bring while its event runs, else 0. Only a mode whose reply names items hands it out: what no
/// reply tells, nobody would notice.
inline int eventItem(Empire& empire)
{
    const int phase = kTimedEvents.turn(empire).phase;
    return phase == kDropRuns ? kCometDust : phase == kProbeRuns ? kFuel : 0;
}
