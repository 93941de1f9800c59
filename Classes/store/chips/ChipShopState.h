#pragma once

#include <array>
#include <cstdint>

// The state of the skill chip shop and the training chip exchange: the stored reply "C12860".

/// The currency of the skill chip shop, and the two kinds of training chips.
constexpr int kShardItem = 200, kTrainingChipItem = 205, kMasterChipItem = 206;

/// Renewals of the skill chips on offer: those that are left today, of how many, and the seconds until it renews
/// itself.
inline constexpr const char *kRenewalsLeft = "C12860.step", *kRenewals = "C12860.step2", *kNextRenewal = "C12860.step6";
/// The yield of an exchange of training chips, and the shards of an extraction.
inline constexpr const char *kChipsReceived = "C12864.step2", *kShardsExtracted = "C12863.step2";

/// How many of the three the player owns.
struct ChipCounts {
    int shards = 0, training = 0, master = 0;

    static ChipCounts stored();
    void keep() const;
};

/// A chip is paid in shards as far as they go, the rest in crystals.
struct ChipPrice {
    int64_t shards = 0, crystals = 0;

    static ChipPrice of(int value, int ownedShards);
};

/// In crystals; 0 when none is left.
int nextRenewalPrice();
