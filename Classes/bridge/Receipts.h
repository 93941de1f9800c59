#pragma once

#include <string>

/// What the phone's store hands over once the player has paid goes to the game server, which delivers.
namespace receipts
{
/// A purchase begins: what the store hands over for it, however late, is for the empire that is played now.
void rememberBuyer(int itemCode);
/// An empire enters the game: what waits for it is sent.
void deliverWaiting();

void fromGooglePlay(const std::string& receipt, const std::string& mac, int itemCode, const std::string& sign,
                    const std::string& rec);
void fromAmazon(int itemCode, const std::string& receipt, const std::string& userId);
void fromOneStore(int itemCode, const std::string& txid, const std::string& signdata);
void fromDmm(const std::string& receipt, int itemCode);
/// This store tells the game server itself: the game only waits for the crystals.
void fromQsdk(const std::string& sdkOrderId, const std::string& cpOrderId, const std::string& extras);

/// The shop switches it off while a purchase is under way.
void enableBackKey();
} // namespace receipts
