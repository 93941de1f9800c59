#pragma once

#include "core/Store.h"

#include <vector>

// Figures of a battle that the server only numbers, beside the "result" of the stored "C07100" or, in the campaign, of
// "C17002". One number tells other things in other kinds of battle.

/// The paths of what a battle pays; `item` is null where no item is told.
struct BattleSpoils {
    const char *gold = "C07100.result.gold", *mineral = "C07100.result.mineral", *item = "C07100.step2";
};
inline constexpr BattleSpoils kRaidSpoils{"C07100.step", "C07100.step2", "C07100.step6"};
/// The items of the campaign are picked from cards.
inline constexpr BattleSpoils kCampaignSpoils{"C17002.step", "C17002.step2", nullptr};

/// The captain at a point of the campaign, by his entry in the opponents' file, and the power of his fleets.
inline constexpr const char *kCaptain = "C17001.step2", *kCaptainsPower = "C17001.step3";

/// The card pick after a battle in the campaign.
struct CampaignCards {
    /// 0 for no card; without a first one there is no pick.
    std::vector<int> items{store("C17002.step4").integer(), store("C17002.step5").integer(),
                           store("C17002.step6").integer()};
    /// They lie face up.
    bool open = store("C17002.step8").number() > 0;
};
/// The item on a picked card, by the answer to the pick.
inline int pickedItem(const JsonView& reply)
{
    return reply("step").integer();
}

/// In the league: the most stars won against this rival before, and those of this battle.
inline constexpr const char *kStarsBefore = "C07100.step", *kStarsWon = "C07100.step2";
/// In an old battle of the league.
inline constexpr const char *kOwnFormation = "C07100.step3", *kEnemyFormation = "C07100.step4";

/// The attempts at breakthroughs that are left: as stored, and in a newer answer that isn't.
inline constexpr const char* kBreakAttempts = "C07801.step";
inline int64_t breakAttemptsIn(const JsonView& reply)
{
    return reply("step").number();
}
