/*
 * Reads and rewrites the chip counts in the stored shop reply and works out the prices of chips
 * and renewals.
 */
#include "store/chips/ChipShopState.h"

#include "core/Store.h"
#include "engine/services/Log.h"

#include <algorithm>
#include <sstream>

ChipCounts ChipCounts::stored()
{
    ChipCounts counts;
    // Text that ends early or isn't a number leaves the remaining counts at 0.
    std::istringstream(store("C12860.strvalue3").text()) >> counts.shards >> counts.training >> counts.master;
    return counts;
}

void ChipCounts::keep() const
{
    setStore("C12860.strvalue3", format("%d %d %d", shards, training, master));
}

ChipPrice ChipPrice::of(int value, int ownedShards)
{
    constexpr int kCrystalsPerShard = 4;
    // A value of 10 with 3 shards owned costs 3 shards and (10 - 3) * 4 = 28 crystals.
    const int64_t shards = std::max(std::min(ownedShards, value), 0);
    return {shards, (value - shards) * kCrystalsPerShard};
}

int nextRenewalPrice()
{
    constexpr int kMostRenewals = 10;
    const int64_t used = int64_t{store(kRenewals).integer()} - store(kRenewalsLeft).integer();
    // The cost list is indexed by the renewals already used: with 7 of 10 left, entry 3 is read.
    return used >= 0 && used < kMostRenewals ? store("C12860.cost").at(static_cast<int>(used)).integer() : 0;
}
