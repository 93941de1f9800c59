#pragma once

#include "core/Store.h"

/// The players whom this one has sponsored: the stored "C12930".
struct SponsoredPlayers {
    int64_t all = store("C12930.step").number(), aboveLevel10 = store("C12930.step2").number();
    int rewardsReached = store("C12930.step3").integer();
    bool hasNewReward = store("C12930.step4").number() > 0;
};
