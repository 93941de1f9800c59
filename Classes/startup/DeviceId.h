#pragma once

#include <string>

/// A guest's account hangs on this id alone, so nobody may guess it. Decimal digits that end in 1.
std::string newDeviceId();

/// The id of this device's guest, which is made at the first start.
void loadDeviceId();
/// False when nothing can be stored: the guest's empire would be lost with the end of the game.
bool isDeviceIdKept();
/// A guest plays with it, so no other account gets it from now on.
void giveDeviceIdToGuest();
/// An account that has gone to a provider's: where it was the guest's, the next guest begins anew.
void takeFromGuest(const std::string& account);
/// True once for each id of the guest: two accounts that led to the same would share its empire.
bool giveGuestsIdAway();
/// The login server has refused the link.
void takeGuestsIdBack();
/// For a provider's new account: the device's own id while it is nobody's, else a new one.
std::string idForNewAccount();
