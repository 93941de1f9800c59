// The way out when something is missing: the shop page that sells it, or one more slot for crystals.

#include "core/Offers.h"

#include "bases/Popup.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/Shared.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/Popup2Full.h"
#include "popups/SlotRecord.h"
#include "tabView/TabView.h"

#include <pugixml.hpp>

namespace
{
constexpr int kCrystalCode = 121;

// Gives the term key for the button; a code without an entry gets the key for closing.
const char* buyButton(const std::string& code)
{
    static const std::map<std::string, const char*> kButtons = {
        {refusal::kNoGold, "button_buy_gold"},        {refusal::kNoMinerals, "button_buy_mineral"},
        {refusal::kNoCrystals, "button_buy_crystal"}, {refusal::kNoInvitations, "button_buy_hero_item"},
        {refusal::kNoElements, "button_buy_element"}, {refusal::kNoDarkMatter, "button_buy_dark"},
    };
    const auto button = kButtons.find(code);
    return button == kButtons.end() ? "button_close" : button->second;
}

// A missing entry or one that isn't a list counts as not holding the code.
bool listHolds(const std::string& path, int code)
{
    const JsonView list = store(path);
    if (!list.isList())
        return false;
    for (const JsonView entry : list)
        if (entry.integer() == code)
            return true;
    return false;
}

void showSlotResult(const char* layout, int kind, const Callback<>& goOn)
{
    auto* popup = readLayout<SlotResultPopup>(layout);
    if (!popup)
        return;
    // The kind is set before the popup is added, so that it is there when the popup fills itself.
    // If the layout fails to load, `goOn` is not run.
    popup->subject = kind;
    popups().addModalPopup(popup);
    popup->setButtonConfirmButtonCallback(goOn);
}
} // namespace

// --- Shortages ---

Offers& offers()
{
    return shared<Offers>();
}

// Offers the way to whatever `code` says is missing. Action points are the special case: with 2
// items owned the button uses one at once, with 0 it leads to the shop, and the body shows the
// number owned either way.
Popup2Full* Offers::showBuyPopup(const std::string& code, int ownedApItems, const Callback<>& afterShop)
{
    std::string body = code == refusal::kNoInvitations ? term("msg_hero_item1_no") : errorText(code);
    const char* button = buyButton(code);
    const bool usesItem = code == refusal::kNoActionPoints && ownedApItems > 0;
    if (code == refusal::kNoActionPoints) {
        button = usesItem ? "button_use_apitem" : "button_go_apitem";
        body = term("msg_ap_allin") + "\n" + term(usesItem ? "msg_ap_use" : "msg_ap_buy") + "\n(" + term("own_apitem") +
               " : " + std::to_string(ownedApItems) + ")";
    }
    // The code and the step are copied into the callback, which runs long after this call. A code
    // that doesn't start with a number becomes 0, for which `openShop` merely closes the popup.
    const Callback<> buy{this, [=, this] { showBuyPopupCallback(std::atoi(code.c_str()), afterShop); }};
    return commonPopup2({.body = body,
                         .button0 = term(button),
                         .isOffer = true,
                         .onButton0 = usesItem ? Callback<>(this, &Offers::useActionPointItem) : buy});
}

void Offers::useActionPointItem()
{
    // The offer closes first, so that a popup opened by using the item isn't the one closed.
    popups().closeFront();
    features::useActionPointItem();
}

// Used from an offer: when a shop is already open, the new page goes on top of it.
void Offers::showBuyPopupCallback(int code, const Callback<>& afterShop)
{
    openShop(code, afterShop, true);
}

// Here a shop that is already open is popped first, so the new page takes its place.
void Offers::goShopByError(int code, const Callback<>& afterShop)
{
    openShop(code, afterShop, false);
}

// Common path to the shop. The front popup is closed in every case, even for code 0, which opens
// nothing.
void Offers::openShop(int code, const Callback<>& afterShop, bool overShop)
{
    popups().closeFront();
    if (code == 0)
        return;
    // Crystals wanted inside the shop need no new scene, just another tab. `afterShop` is not kept
    // on this path.
    if (inShop && code == kCrystalCode && TabView::active()) {
        TabView::active()->onTab2Clicked();
        return;
    }
    // Only the first entry into the shop records the step and the scene to return to. Going from
    // one shop page to another keeps them, so the way back still ends at the screen where it
    // began.
    if (!inShop) {
        mAfterShop = afterShop;
        mLeftForShop = runningScene();
    } else if (!overShop) {
        director().pop();
    }
    if (features::pushShop(code) && TabView::active())
        TabView::active()->showMenu(true);
}

/// A frame after a shop has left the stage, when the whole scene beneath has entered and popups can open.
void Offers::returnFromShop(float)
{
    // On any other scene the step stays stored, to be run once the scene that was left is back.
    if (!runningScene() || runningScene() != mLeftForShop.get())
        return;
    // Scene and step are cleared before the step runs, because it may open the shop again and
    // store new ones.
    mLeftForShop = nullptr;
    const Callback<> goOn = std::exchange(mAfterShop, {});
    const auto* screen = dynamic_cast<Node*>(goOn.target());
    // A step that belongs to a node is dropped if that node is no longer running; one with no node
    // as its target runs regardless.
    if (!screen || screen->isRunning())
        goOn();
}

// --- Packages ---

bool Offers::isCrystalPackBought(int code) const
{
    return listHolds("info.user.crystal_pack", code);
}

bool Offers::isStarterPackBought(int code) const
{
    return listHolds("info.user.starter", code);
}

// Both bounds are included: 10 to 20 admits levels 10 and 20. A bound missing from the data reads
// as 0, so without `max_lv` no level above 0 fits.
bool Offers::isValidLevelPackage(const pugi::xml_node& package) const
{
    const int level = ownLevel();
    return package.child("min_lv").text().as_int() <= level && level <= package.child("max_lv").text().as_int();
}

// --- Hero slots ---

Popup2Full* Offers::showHeroUnlockConfirmPopup(const std::string& code, bool reserve)
{
    return commonPopup2({.body = errorText(code),
                         .button0 = term(reserve ? "button_add_reserve_hero" : "button_add_slot_hero"),
                         .isOffer = true,
                         .onButton0 = {this, [=, this] { send_A16013(reserve); }}});
}

void Offers::send_A16013(bool reserve)
{
    popups().closeFront();
    // The slots are read only once the answer is in, so the limit is checked against fresh
    // numbers. With the limit reached, the player gets a notice instead of a price.
    const auto answered = [=, this] {
        if (heroSlots(reserve).owned < setting("max_hero_num"))
            showHeroUnlockPopup(reserve);
        else
            commonPopup1({.body = term(reserve ? "msg_max_hero_reserve" : "msg_slot_hero_limit")});
    };
    ask("A16013", "/_content/hero_limit_info.php", {}, {this, answered});
}

Popup2Full* Offers::showHeroUnlockPopup(bool reserve)
{
    // The same price goes into the text and the cost field, so the two can't differ.
    const int price = heroSlots(reserve).price;
    const std::string body = term(reserve ? "desc_add_reserve_hero" : "desc_add_slot_hero");
    return commonPopup2({.body = filled(body, {{"{{crystal}}", price}}),
                         .title = term(reserve ? "msg_add_reserve_hero" : "msg_add_slot_hero"),
                         .costText = term("cost_slot_hero"),
                         .costs = {crystalCost(price)},
                         .onButton0 = {this, reserve ? &Offers::send_A16022 : &Offers::send_A16014}});
}

// After a visit to the shop the question is asked again, not the order sent, so the player
// confirms the price once more.
void Offers::send_A16014()
{
    order("A16014", "/_content/hero_limit_add.php", {},
          {.ifLost = mHeroUnlock,
           .done = {this, [this] { showHeroUnlockResultPopup(false); }},
           .afterShop = {this, [this] { showHeroUnlockPopup(false); }}});
}

// The counterpart for reserve slots; it differs in the request and in the `true` that keeps the
// follow-up popups on the reserve kind.
void Offers::send_A16022()
{
    order("A16022", "/_content/hero_limit_add2.php", {},
          {.ifLost = mHeroUnlock,
           .done = {this, [this] { showHeroUnlockResultPopup(true); }},
           .afterShop = {this, [this] { showHeroUnlockPopup(true); }}});
}

// The flag becomes the popup's `subject`: 0 for a normal slot, 1 for a reserve one. `mHeroUnlock`
// runs when the result is confirmed, and it also serves as `ifLost` in both orders.
void Offers::showHeroUnlockResultPopup(bool reserve)
{
    showSlotResult("ccb/hero/VeskHeroUnlockResultPopup", reserve, mHeroUnlock);
}

// --- Tron slots ---

Popup2Full* Offers::showTronUnlockConfirmPopup(const std::string& code)
{
    // Starts the same chain for Tron slots, which come in one kind and so need no flag.
    return commonPopup2({.body = errorText(code),
                         .button0 = term("button_buy_tron_slot"),
                         .isOffer = true,
                         .onButton0 = {this, &Offers::send_A16116}});
}

void Offers::send_A16116()
{
    popups().closeFront();
    // As with heroes, the count is compared with the limit only after the answer, and a full set
    // ends in a notice.
    const auto answered = [this] {
        if (tronSlots().owned < setting("max_tron_expand"))
            showTronUnlockPopup();
        else
            commonPopup1({.body = term("msg_max_tron")});
    };
    ask("A16116", "/_content/tron_limit_info.php", {}, {this, answered});
}

Popup2Full* Offers::showTronUnlockPopup()
{
    // Here the price stands in the title, not in the body, besides the cost field.
    const int price = tronSlots().price;
    return commonPopup2({.body = term("msg_tron_slot"),
                         .button0 = term("button_tron_slot"),
                         .button1 = term("button_close"),
                         .title = filled(term("popup_tron_slot"), {{"{{crystal}}", price}}),
                         .costText = term("cost_tron_slot"),
                         .costs = {crystalCost(price)},
                         .onButton0 = {this, &Offers::send_A16115}});
}

void Offers::send_A16115()
{
    // A lost answer and a confirmed result both end in `mTronUnlock`; a return from the shop leads
    // back to the question.
    order("A16115", "/_content/tron_limit_add.php", {},
          {.ifLost = mTronUnlock,
           .done = {this, &Offers::showTronUnlockResultPopup},
           .afterShop = {this, [this] { showTronUnlockPopup(); }}});
}

void Offers::showTronUnlockResultPopup()
{
    // The kind is fixed at 0, as there is nothing to tell apart.
    showSlotResult("ccb/hero/VeskTronUnlockResultPopup", 0, mTronUnlock);
}

// --- What is asked for along the way ---

void Offers::send_A16000()
{
    // Passes an empty callback: no step follows the hero list here.
    requestHeroList({});
}

void Offers::send_A01200()
{
    // The hub's notices are refreshed by the callback, after the status request, so they don't
    // show the state from before it.
    requestStatus({this, features::refreshHubNotices});
}
