#pragma once

#include "core/Store.h"

/// 1 before the first purchase with money: a friend who brought the player gets a share of it.
inline constexpr const char* kFirstPurchase = "C12820.step";

/// The prize of a medal purchase: the stored "C12840".
struct MedalPrize {
    enum Kind { kItem = 1, kHero, kCrystals };
    MedalPrize()
    {
        const JsonView prize = store("C12840");
        kind = prize("step").integer();
        value = prize("step2").integer();
        count = prize("step3").integer();
    }
    int kind, value, count; ///< the value is an id, or the amount of crystals
};

/// By the record of the league's shop.
inline int64_t leaguePoints()
{
    return store("C06011.step").number();
}
/// The reward that an exchange has brought, by the answer to it.
inline int exchangedReward(const JsonView& reply)
{
    return reply("step").integer();
}
