#pragma once

// Figures of the empire which the server only numbers. Most belong to its status, the stored "C01200".

/// The campaign's next point. The map's own answer tells it too.
inline constexpr const char *kCampaignStep = "C01200.step", *kCampaignStepOnMap = "C17000.step";
inline constexpr const char* kDiscoveries = "C01200.step2";
/// The boss of the empire's raid, 0 without one, and how many of his fleets are beaten.
inline constexpr const char *kRaidBoss = "C01200.step3", *kRaidFleetsBeaten = "C01200.step4";
/// The place in the ranking of all empires, 0 beyond the thousandth.
inline constexpr const char* kOwnRank = "C07600.step";
/// The item that was used last, as the server tells it.
inline constexpr const char* kUsedItem = "C14010.step";
