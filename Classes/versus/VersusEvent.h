#pragma once

#include "core/HttpGet.h"
#include "core/Requests.h"

/// The contest of two sides, as it is stored.
namespace versus
{
enum Phase { kNone, kEntry, kContest, kRewards, kOver };
inline const std::string kStored = "C02320.vsevent";

/// One of its figures: "status", "side", "score", ...
int figure(const char* name);
std::string sideName(int side);

/// Keeps the reply to `requestVersusEvent`; false for any other.
bool take(const Reply& reply);
/// The hub's notices read a copy in the empire's status.
void copyToStatus();
/// Asks for the ranking of a side, or of all with 0.
void askRanking(int side, const ReplyHandler& handler);

/// Shows what a claim has brought, and then goes on.
void showReward(const Reply& reply, const std::string& title, const Callback<>& then);
} // namespace versus
