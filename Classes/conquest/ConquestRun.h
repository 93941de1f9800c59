#pragma once

#include "core/Server.h"

#include <array>

/// The state of the pursuit, which "C07700" holds as the whole reply.
namespace conquest
{
enum Status { kCooldown, kFreeStart, kChoosing, kWon, kLost };
enum Decision { kGoOn = 1, kStop = 2 };
constexpr int kFirstLevel = 20, kSteps = 10, kChoices = 3;
constexpr int kBountyItem = 107, kTrophyItem = 108;

/// A member of its "conquer".
JsonView state(const std::string& key);
/// Stores a reply that tells the whole state as "C07700", and its status for the hub.
void keepState(const Reply& reply);
/// Asks for the state. It is stored also when the screen of `next` has been covered meanwhile.
bool requestState(const ReplyHandler& next, const Question& question = {});
/// Stores a reply whole, and its "conquer" in place of the state's.
void keepRunOf(const Reply& reply);
/// Sends "A07704".
void sendDecision(Decision decision, const Order& steps);
/// The amount of an item; of several entries the last counts.
int64_t owned(int item);
/// The same for bounty and trophies, which the shop's stored record "C07707" tells.
int64_t ownedInShop(int item);
/// The item that makes up for a run given up, by the answer to that; 0 for none.
int consolation(const Reply& reply);

/// Between 1, far stronger, and 5, far weaker: the first of the falling percentages that the player's power reaches.
int verdict(int64_t own, int64_t enemy, const std::array<int, 4>& thresholds);
} // namespace conquest
