#pragma once

/// The codes of the server's answers that the game tells apart. Their texts stand in `assets/texts/errors.xml`.
namespace refusal
{
inline constexpr const char *kNone = "100", *kTestServer = "153"; // both: done

// Something is missing, and mostly the shop has it.
inline constexpr const char *kNoGold = "108", *kNoMinerals = "114", *kNoElements = "161", *kNoDarkMatter = "209";
inline constexpr const char *kNoCrystals = "121", *kNoActionPoints = "109", *kNoInvitations = "154";
inline constexpr const char *kNoMedals = "210", *kTooFewPoints = "211";

// There is no room, or no more for today.
inline constexpr const char *kHeroSlotsFull = "167", *kHeroListFull = "335", *kReserveFull = "334";
inline constexpr const char *kTronsFull = "183", *kExtersFull = "184", *kFriendsFull = "185", *kVisitorsFull = "307";
inline constexpr const char *kAttemptsFull = "166", *kDaysLimit = "992";

// The world is another than the screen shows.
inline constexpr const char *kGone = "101", *kNotPossible = "105", *kChanged = "157", *kTaken = "158";
inline constexpr const char *kBattleOver = "313", *kEventOver = "912", *kHasHeroAlready = "309";
inline constexpr const char *kLevelTooLow = "120", *kNoSuchEmpire = "260", *kLastPlanet = "150", *kHeroBusy = "239";

// The store, and coupons.
inline constexpr const char *kNotPaid = "103", *kDeliveredAlready = "147", *kServerTrouble = "999";
inline constexpr const char *kCouponUsed = "250", *kNoSuchCoupon = "251";

// The game can't go on like this.
inline constexpr const char *kUpdateOffered = "142", *kUpdateNeeded = "143", *kSignedInElsewhere = "145";
inline constexpr const char* kAccountClosed = "348";
} // namespace refusal

using refusal::kGone;
