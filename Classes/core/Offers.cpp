// What the player is offered when something is missing: the shop page that sells it, or one more slot for crystals.

#include "core/Offers.h"

#include "bases/Popup.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Tags.h"
#include "core/VeskCommon.h"
#include "core/WhenAnswered.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "kv/Popup2Full.h"
#include "tabView/TabView.h"

#include <pugixml.hpp>

namespace
{
// The same codes as in the texts that showBuyPopup compares, but as numbers, for the callbacks
// that get the code as an `int`.
constexpr int kCrystalCode = 121, kActionPointCode = 109;

const char* buyButton(const std::string& code)
{
    static const std::map<std::string, const char*> kButtons = {
        {"108", "button_buy_gold"},      {"114", "button_buy_mineral"}, {"121", "button_buy_crystal"},
        {"154", "button_buy_hero_item"}, {"161", "button_buy_element"}, {"209", "button_buy_dark"},
    };
    // A code without an entry gets the plain close button. 109 has none because showBuyPopup picks
    // its button itself.
    const auto button = kButtons.find(code);
    return button == kButtons.end() ? "button_close" : button->second;
}

// The frame that all offers share. The first button gets no action here: each caller has to set
// one on the dialog it gets back, and has to expect null if the layout can't be read.
Popup2Full* makeOffer(const std::string& code, const std::string& body, const char* button)
{
    auto* dialog = readLayout<Popup2Full>("ccb/Popup2Full", runningScene());
    if (!dialog)
        return nullptr;
    dialog->setTag(tags::kOffer); // before it is added: an offer ends a repeat battle
    popups().addModalPopup(dialog);
    dialog->setBodyText(body);
    // Text that doesn't begin with a number becomes 0, the code for which goShopByError opens no
    // shop.
    dialog->callbackValue = std::atoi(code.c_str());
    dialog->setButton0Text(term(button));
    dialog->setButton1Text(term("button_cancel"));
    return dialog;
}

bool listHolds(const std::string& path, int code)
{
    const JsonView list = store(path);
    // A path that leads to no list means that nothing has been bought.
    if (!list.isList())
        return false;
    for (const JsonView entry : list)
        if (entry.integer() == code)
            return true;
    return false;
}

void ask(const char* request, const char* endpoint, const ReplyHandler& handler, const Callback<>& afterShop = {})
{
    HttpGet::getInstance()->send(request, gameAddress(endpoint), handler, {.afterShop = afterShop});
}
} // namespace

// --- Shortages ---

Popup2Full* Offers::showBuyPopup(const std::string& code, int ownedApItems, const Callback<>& afterShop)
{
    // Only 154 has a wording of its own; the other codes use their error text, and 109 replaces it
    // below.
    std::string body = code == "154" ? term("msg_hero_item1_no") : errorText(code);
    const char* button = buyButton(code);
    const bool usesItem = code == "109" && ownedApItems > 0;
    if (code == "109") {
        // With 3 items owned the player is offered to use one, and the text ends in ": 3)". With
        // none the same dialog leads to the shop instead.
        button = usesItem ? "button_use_apitem" : "button_go_apitem";
        body = term("msg_ap_allin") + "\n" + term(usesItem ? "msg_ap_use" : "msg_ap_buy") + "\n(" + term("own_apitem") +
               " : " + std::to_string(ownedApItems) + ")";
    }
    Popup2Full* dialog = makeOffer(code, body, button);
    // `afterShop` is not used in this case, because using an item doesn't leave the screen.
    if (dialog && usesItem)
        dialog->setButton0KCallback(&common(), &Offers::showBuyPopupUseCallback);
    else if (dialog)
        dialog->setButton0KCallback({&common(), [=, this] { goShopByError(std::atoi(code.c_str()), afterShop); }});
    return dialog;
}

void Offers::showBuyPopupCallback(Node*, int code)
{
    goShopByError(code);
}

void Offers::showBuyPopupUseCallback(Node*, int code)
{
    popups().closePopupSeq(true);
    // For any other code the dialog is just closed.
    if (code == kActionPointCode)
        features::useActionPointItem();
}

void Offers::goShopByError(int code, const Callback<>& afterShop)
{
    // Comes before the test for 0, so the dialog closes even when there is no shop to go to.
    popups().closePopupSeq(true);
    if (code == 0)
        return;
    // The shop is already open, so changing its tab is enough. The step kept from the first way
    // into the shop stays as it is.
    if (inShop && code == kCrystalCode && TabView::active()) {
        TabView::active()->onTab2Clicked();
        return;
    }
    // The old shop page is replaced by the new one. `mAfterShop` and `mLeftForShop` are left
    // alone, since the running scene is now a shop and not the screen that waits for the step.
    if (inShop) { // one is enough: each further one would be a page more to leave
        director().pop();
    } else {
        mAfterShop = afterShop;
        // Has to be noted before the shop is pushed, while the player's own screen is still the
        // running scene.
        mLeftForShop = runningScene();
    }
    if (features::pushShop(code) && TabView::active())
        TabView::active()->showMenu(true);
}

/// A frame after a shop has left the stage, when the whole scene beneath has entered and popups can open.
void Offers::returnFromShop(float)
{
    // Another scene than the one that was left, or no shop visit at all: the step stays where it
    // is.
    if (!runningScene() || runningScene() != mLeftForShop.get())
        return;
    mLeftForShop = nullptr;
    // Taken out before it is called, because the step may lead to a shop again and store a new
    // one, which clearing afterwards would wipe out.
    const Callback<> goOn = std::exchange(mAfterShop, {});
    const auto* screen = dynamic_cast<Node*>(goOn.target());
    // A screen that has left the stage meanwhile is not called. A target that is no node, such as
    // `common()`, gives null in the cast and is called regardless.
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

bool Offers::isValidLevelPackage(const pugi::xml_node& package) const
{
    const int level = store("info.level.cur").integer();
    // Both limits are included: with 10 and 20, levels 10 and 20 fit and 21 does not. pugixml
    // reads a missing element as 0, so a package without `max_lv` fits no level above 0.
    return package.child("min_lv").text().as_int() <= level && level <= package.child("max_lv").text().as_int();
}

// --- Hero slots ---

Popup2Full* Offers::showHeroUnlockConfirmPopup(const std::string& code, bool reserve)
{
    Popup2Full* dialog = makeOffer(code, errorText(code), reserve ? "button_add_reserve_hero" : "button_add_slot_hero");
    if (!dialog)
        return nullptr;
    // Remembered for the whole purchase: the reply handler, the price question, the choice of
    // request and the result popup all read it later. It must not change in between.
    heroSlotReserveMode = reserve;
    dialog->setButton0KCallback(&common(), &Offers::send_A16013);
    return dialog;
}

Popup2Full* Offers::showHeroUnlockPopup()
{
    const std::string title = term(heroSlotReserveMode ? "msg_add_reserve_hero" : "msg_add_slot_hero");
    const std::string body = term(heroSlotReserveMode ? "desc_add_reserve_hero" : "desc_add_slot_hero");
    // The price comes from the stored C16013 reply, so onRecv_C16013 has to keep that reply before
    // it opens this question.
    const int price = store(heroSlotReserveMode ? "C16013.step5" : "C16013.step2").integer();
    return commonPopup2({.body = filled(body, {{"{{crystal}}", price}}),
                         .title = title,
                         .costText = term("cost_slot_hero"),
                         .costs = {crystalCost(price)},
                         .onButton0 = {&common(), heroSlotReserveMode ? &Offers::send_A16022 : &Offers::send_A16014}});
}

Node* Offers::showHeroUnlockResultPopup()
{
    auto* popup = readLayout<SlotResultPopup>("ccb/hero/VeskHeroUnlockResultPopup");
    if (!popup)
        return nullptr;
    // Becomes 1 for a reserve slot and 0 for an ordinary one.
    popup->subject = heroSlotReserveMode;
    popups().addModalPopup(popup);
    popup->setButtonConfirmButtonCallback(mHeroUnlock);
    return popup;
}

// --- Tron slots ---

Popup2Full* Offers::showTronUnlockConfirmPopup(const std::string& code)
{
    Popup2Full* dialog = makeOffer(code, errorText(code), "button_buy_tron_slot");
    if (dialog)
        dialog->setButton0KCallback(&common(), &Offers::send_A16116);
    return dialog;
}

Popup2Full* Offers::showTronUnlockPopup()
{
    // As with the heroes, the price is there only once onRecv_C16116 has kept its reply.
    const int price = store("C16116.step2").integer();
    // Here the price is filled into the title, whereas the hero question has it in the body.
    const std::string title = filled(term("popup_tron_slot"), {{"{{crystal}}", price}});
    return commonPopup2({.body = term("msg_tron_slot"),
                         .button0 = term("button_tron_slot"),
                         .button1 = term("button_close"),
                         .title = title,
                         .costText = term("cost_tron_slot"),
                         .costs = {crystalCost(price)},
                         .onButton0 = {&common(), &Offers::send_A16115}});
}

Node* Offers::showTronUnlockResultPopup()
{
    auto* popup = readLayout<SlotResultPopup>("ccb/hero/VeskTronUnlockResultPopup");
    if (!popup)
        return nullptr;
    popups().addModalPopup(popup);
    popup->setButtonConfirmButtonCallback(mTronUnlock);
    return popup;
}

// --- Requests ---

void Offers::send_A16013()
{
    // The offer is closed before the request goes out, so it is gone when the answer opens the
    // next dialog.
    popups().closePopupSeq(true);
    ask("A16013", "/_content/hero_limit_info.php", {&common(), &Offers::onRecv_C16013});
}

void Offers::send_A16116()
{
    popups().closePopupSeq(true);
    ask("A16116", "/_content/tron_limit_info.php", {&common(), &Offers::onRecv_C16116});
}

void Offers::send_A16014()
{
    // If the player has to go to the shop first, the price question is put again on the way back.
    // It can be drawn without a new request because the C16013 reply is still in the store.
    ask("A16014", "/_content/hero_limit_add.php", whenAnswered(&common(), [this] { showHeroUnlockResultPopup(); }),
        {&common(), [this] { showHeroUnlockPopup(); }});
}

void Offers::send_A16022()
{
    // The mode is still the reserve one, so the shared question and result popup show the reserve
    // wording.
    ask("A16022", "/_content/hero_limit_add2.php", whenAnswered(&common(), [this] { showHeroUnlockResultPopup(); }),
        {&common(), [this] { showHeroUnlockPopup(); }});
}

void Offers::send_A16115()
{
    ask("A16115", "/_content/tron_limit_add.php", whenAnswered(&common(), [this] { showTronUnlockResultPopup(); }),
        {&common(), [this] { showTronUnlockPopup(); }});
}

void Offers::send_A16000()
{
    // Nothing is left to do here once the list has arrived, hence the empty step.
    requestHeroList(whenAnswered(&common(), [] {}));
}

void Offers::send_A01200()
{
    requestStatus(whenAnswered(&common(), features::refreshHubNotices));
}

void Offers::onRecv_C16013(const Reply& reply)
{
    // Without a proper answer nothing is stored and no question is opened.
    if (!reply.isAnswer())
        return;
    reply.keep();
    // Reserve and ordinary slots are counted in different fields but measured against the same
    // limit.
    const int64_t owned = reply(heroSlotReserveMode ? "step4" : "step").number();
    // At the limit no further slot is offered: with a limit of 100, a count of 99 leads to the
    // question and 100 to the message.
    if (owned < setting("max_hero_num"))
        showHeroUnlockPopup();
    else
        commonPopup1(term(heroSlotReserveMode ? "msg_max_hero_reserve" : "msg_slot_hero_limit"));
}

void Offers::onRecv_C16116(const Reply& reply)
{
    if (!reply.isAnswer())
        return;
    // Kept first, since showTronUnlockPopup reads the price from the store and not from this
    // reply.
    reply.keep();
    if (reply("step").number() < setting("max_tron_expand"))
        showTronUnlockPopup();
    else
        commonPopup1(term("msg_max_tron"));
}
