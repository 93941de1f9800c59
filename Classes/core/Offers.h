#pragma once

#include "engine/objects/Callback.h"

#include <string>

namespace pugi
{
class xml_node;
}

class Node;
class Popup2Full;

/// The way out when something is missing: the shop page that sells it, or one more slot for crystals.
/// Reached as `offers()`.
class Offers : public Object
{
public:
    /// The shop is on stage.
    bool inShop = false;
    Popup2Full* showBuyPopup(const std::string& code, int ownedApItems = 0, const Callback<>& afterShop = {});
    void useActionPointItem();
    /// Opens the shop on the page that sells it; a shop that is open stays beneath. An interrupted order goes on when
    /// its scene comes back from under the shop.
    void showBuyPopupCallback(int code, const Callback<>& afterShop = {});
    /// The same, in place of a shop that is open.
    void goShopByError(int code, const Callback<>& afterShop = {});
    /// An order that a shortage has interrupted waits for it.
    bool isPurchaseAwaited() const { return mAfterShop && mLeftForShop; }
    void returnFromShop(float dt);

    // --- Packages ---
    bool isCrystalPackBought(int code) const;
    bool isStarterPackBought(int code) const;
    bool isValidLevelPackage(const pugi::xml_node& package) const;

    // --- Slots ---
    Popup2Full* showHeroUnlockConfirmPopup(const std::string& code, bool reserve);
    Popup2Full* showTronUnlockConfirmPopup(const std::string& code);
    /// Asks what one more costs, and offers it.
    void send_A16013(bool reserve);
    void send_A16116();
    Popup2Full* showHeroUnlockPopup(bool reserve);
    Popup2Full* showTronUnlockPopup();
    void setHeroUnlockCallback(const Callback<>& callback) { mHeroUnlock = callback; }
    void setTronUnlockCallback(const Callback<>& callback) { mTronUnlock = callback; }

    void send_A16000();
    void send_A01200();

private:
    void openShop(int code, const Callback<>& afterShop, bool overShop);
    void send_A16014();
    void send_A16022();
    void send_A16115();
    void showHeroUnlockResultPopup(bool reserve);
    void showTronUnlockResultPopup();

    Callback<> mHeroUnlock, mTronUnlock, mAfterShop;
    Weak<Node> mLeftForShop;
};

Offers& offers();
