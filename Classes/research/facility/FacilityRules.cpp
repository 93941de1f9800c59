/*
 * Works out stage states, the picture and run prices from plain numbers, without keeping any
 * state.
 */
#include "research/facility/FacilityRules.h"

#include <algorithm>

namespace
{
constexpr int kStepsEachStage = 10, kDiscountPercent = 80;
}

facility::StageState facility::stageState(int step, int stage)
{
    // Each stage spans ten steps from 100 on: step 115 is phase 5 of stage 2, so that stage is
    // building and stage 1 is done.
    const int64_t phase = int64_t{step} - kNotBegun - kStepsEachStage * (stage - 1);
    if (phase >= kStepsEachStage)
        return kDone;
    return phase == 0 ? kCanStart : phase == 5 ? kBuilding : phase == 9 ? kBuilt : kLocked;
}

int facility::pictureOf(int step)
{
    // Steps 101 to 110 give 1, and 111 gives 2.
    return step <= kNotBegun ? 0 : std::min((step - kNotBegun - 1) / kStepsEachStage + 1, kStages);
}

int64_t facility::runCost(int64_t base, bool aimed, int surcharge, int dailyEvent)
{
    // A base of 1000 with a surcharge of 50 costs 1500, or 1200 on the discount day. Both
    // divisions round down.
    const int64_t cost = aimed ? base * (int64_t{100} + surcharge) / 100 : base;
    return dailyEvent == kDiscountEvent ? cost * kDiscountPercent / 100 : cost;
}
