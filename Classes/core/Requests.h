#pragma once

#include "core/Server.h"

// Questions and orders that more than one screen sends. Beside each stands the reply that answers it.

/// Any of those that take no arguments.
using Requester = bool (*)(const ReplyHandler& next, const Question& question);

bool requestFriendList(const ReplyHandler& next, const Question& question = {});   // "C16031"
bool requestStatus(const ReplyHandler& next, const Question& question = {});       // "C01200"
bool requestInventory(const ReplyHandler& next, const Question& question = {});    // "C14000"
bool requestHeroList(const ReplyHandler& next, const Question& question = {});     // "C16000"
bool requestTronList(const ReplyHandler& next, const Question& question = {});     // "C16100"
bool requestTronParts(const ReplyHandler& next, const Question& question = {});    // "C16103"
bool requestPlanetList(const ReplyHandler& next, const Question& question = {});   // "C02100"
bool requestExpedition(const ReplyHandler& next, const Question& question = {});   // "C02201"
bool requestSystems(const ReplyHandler& next, const Question& question = {});      // "C13001"
bool requestMissionList(const ReplyHandler& next, const Question& question = {});  // "C08000"
bool requestRaceWar(const ReplyHandler& next, const Question& question = {});      // "C07010"
bool requestOpponents(const ReplyHandler& next, const Question& question = {});    // "C07200"
bool requestProbeEvent(const ReplyHandler& next, const Question& question = {});   // "C02304"
bool requestVersusEvent(const ReplyHandler& next, const Question& question = {});  // "C02320"
bool requestChipShop(const ReplyHandler& next, const Question& question = {});     // "C12860"
bool requestTechnologies(const ReplyHandler& next, const Question& question = {}); // "C04101"
bool requestShopPrices(const ReplyHandler& next, const Question& question = {});   // "C12820"

bool requestProfile(int64_t empireId, const ReplyHandler& next, const Question& question = {}); // "C01300"
bool requestPlanet(int planetId, const ReplyHandler& next, const Question& question = {});      // "C02110"

// --- Orders ---

void requestRaceWarReward(const ReplyHandler& done);          // "C07020"
void requestMissionReward(int missionId, const Order& steps); // "C08100"
void requestUseOfItem(int itemId, const Order& steps);        // "C14010"

enum class HeroPost { Planet = 1, Fleet, HyperResearch };
/// `place` is the id of the planet or fleet. Answered by "C16004".
void requestHeroPost(int heroId, HeroPost post, int place, const Order& steps);

enum FriendType { kPlatformFriend = 1, kGameFriend = 2 };
enum FriendshipMode { kAskFriendship = 1, kAcceptFriendship = 2, kRejectFriendship = 3 };
/// Answered by "C16033".
void requestFriendship(int64_t empireId, int type, FriendshipMode mode, const Order& steps);
