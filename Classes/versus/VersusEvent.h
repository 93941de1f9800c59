#pragma once

#include "core/Requests.h"

/// The contest of two sides, as it is stored.
namespace versus
{
enum Phase { kNone, kEntry, kContest, kRewards, kOver };
inline const std::string kStored = "C02320.vsevent";

/// A figure of the stored event: "status", "side", "score", ...
int figure(const char* name);
std::string sideName(int side);

/// Asks for the event as it stands, and goes on once it is stored.
bool fetch(const ReplyHandler& next, const Question& question = {});
/// The hub's notices read a copy in the empire's status.
void copyToStatus();
/// Asks for the ranking of a side, or of all with 0.
void askRanking(int side, const ReplyHandler& next, const Question& question = {});

/// The reward that a claim has brought, by the answer to it.
int claimedReward(const Reply& reply);
/// The reward of a place in one of the event file's rankings.
int rewardOfPlace(const char* ranking, int place);
/// Shows an entry of the reward table, and then goes on.
void showReward(int rewardId, const std::string& title, const Callback<>& then);
} // namespace versus
