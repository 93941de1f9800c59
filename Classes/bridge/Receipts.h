#pragma once

#include "core/HttpGet.h"

#include <string>

/// The paper that the phone's store hands over once the player has paid, and the form in which it goes to the game
/// server, which delivers.
namespace receipts
{
bool isForMoney(const JsonView& receipt);
/// False when it can't leave now: only what is sent again, which nobody waits for.
bool send(const JsonView& receipt, const ReplyHandler& handler, bool again);

void fromGooglePlay(const std::string& receipt, const std::string& mac, int itemCode, const std::string& sign,
                    const std::string& rec);
void fromAmazon(int itemCode, const std::string& receipt, const std::string& userId);
void fromOneStore(int itemCode, const std::string& txid, const std::string& signdata);
void fromDmm(const std::string& receipt, int itemCode);
/// This store tells the game server itself: the game only waits for the crystals.
void fromQsdk(const std::string& sdkOrderId, const std::string& cpOrderId, const std::string& extras);

/// The store has cancelled or failed.
void cameToNothing();
/// The player can tap again; a receipt may still come.
void storeHasClosed();
/// The shop switches it off while a purchase is under way.
void enableBackKey();
} // namespace receipts
