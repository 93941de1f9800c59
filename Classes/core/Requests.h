#pragma once

#include "core/HttpGet.h"

// What more than one screen asks of the server. Beside each stands the reply that answers it.

/// Any of those that take nothing but their handler.
using Requester = void (*)(const ReplyHandler&);

void requestStatus(const ReplyHandler& handler);        // "C01200"
void requestInventory(const ReplyHandler& handler);     // "C14000"
void requestHeroList(const ReplyHandler& handler);      // "C16000"
void requestTronList(const ReplyHandler& handler);      // "C16100"
void requestTronParts(const ReplyHandler& handler);     // "C16103"
void requestPlanetList(const ReplyHandler& handler);    // "C02100"
void requestExpedition(const ReplyHandler& handler);    // "C02201"
void requestSystems(const ReplyHandler& handler);       // "C13001"
void requestMissionList(const ReplyHandler& handler);   // "C08000"
void requestRaceWar(const ReplyHandler& handler);       // "C07010"
void requestRaceWarReward(const ReplyHandler& handler); // "C07020"
void requestOpponents(const ReplyHandler& handler);     // "C07200"
void requestConquest(const ReplyHandler& handler);      // "C07700"
void requestProbeEvent(const ReplyHandler& handler);    // "C02304"
void requestVersusEvent(const ReplyHandler& handler);   // "C02320"
void requestChipShop(const ReplyHandler& handler);      // "C12860"
void requestTechnologies(const ReplyHandler& handler);  // "C04101"
void requestShopPrices(const ReplyHandler& handler);    // "C12820"

void requestProfile(int64_t empireId, const ReplyHandler& handler);    // "C01300"
void requestPlanet(int planetId, const ReplyHandler& handler);         // "C02110"
void requestMissionReward(int missionId, const ReplyHandler& handler); // "C08100"
void requestUseOfItem(int itemId, const ReplyHandler& handler);        // "C14010"

enum class HeroPost { Planet = 1, Fleet, HyperResearch };
/// `place` is the id of the planet or fleet. Answered by "C16004".
void requestHeroPost(int heroId, HeroPost post, int place, const ReplyHandler& handler);

void requestFriendList(const ReplyHandler& handler, const SendOptions& options = {}); // "C16031"
enum FriendType { kPlatformFriend = 1, kGameFriend = 2 };
enum FriendshipMode { kAskFriendship = 1, kAcceptFriendship = 2, kRejectFriendship = 3 };
/// Answered by "C16033".
void requestFriendship(int64_t empireId, int type, FriendshipMode mode, const ReplyHandler& handler);
