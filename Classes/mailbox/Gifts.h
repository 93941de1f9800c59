#pragma once

#include "bases/Reward.h"
#include "core/Server.h"

/// The kinds of gifts that have rules of their own. Any other holds [code, amount, item].
enum GiftKind {
    kGiftActionPoints = 1,
    kGiftFromPlayer = 2,
    kGiftRaidHelp = 9,
    kGiftRaidBasic = 10, ///< [dark matter, count, item]; 11 to 13 are for the best three
    kGiftRaidFinder = 14,
    kGiftGold = 21,
    kGiftReferral = 31,
    kGiftLevel = 32,
    kGiftCrystals = 33,
};

inline constexpr const char* kGiftList = "C11400.giftbox_list";
inline constexpr const char* kMessageList = "C11400.opmsg_list";

void requestGiftOpening(int64_t id, const Order& steps);

/// The looks of a gift's row.
struct GiftLook {
    std::string text, icon, count;
};
GiftLook lookOfGift(const JsonView& gift);

/// The yield of a gift as far as the list tells it: nobody knows what a player has sent.
Reward contentsOfGift(const JsonView& gift);
/// The item of a raid's reward.
Reward raidItemOf(const JsonView& gift);
