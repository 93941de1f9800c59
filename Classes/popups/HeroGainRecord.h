#pragma once

#include "core/Store.h"

/// The experience that a hero has just gained.
struct HeroGain {
    int before = 0, nextLevel = 0, gained = 0, thisLevel = 0;

    /// After a construction or a gift replies only number these figures.
    static HeroGain numberedIn(const JsonView& reply)
    {
        return {reply("step").integer(), reply("step2").integer(), reply("step3").integer(), reply("step4").integer()};
    }
    /// After an inspection or a transfer they have names.
    static HeroGain namedIn(const JsonView& reply)
    {
        return {reply("exp1").integer(), reply("exp2").integer(), reply("exp3").integer(), reply("exp4").integer()};
    }
};
