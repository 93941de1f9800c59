#include "tron/TronRequests.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/SharedPopups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "kv/Popup2Full.h"
#include "popups/VeskActionPopup.h"
#include "tron/TronRecord.h"

void askToSellTron(const Tron& tron, const Callback<>& confirmed)
{
    const std::string body =
        filled(term("msg_tron_sell"), {{"{{name}}", tron.title()}}) + "\n" + term("msg_tron_sell2");
    auto* dialog = commonPopup2({.owner = confirmed.target(), .body = body, .button0 = term("button_tron_sell")});
    if (!dialog)
        return;
    dialog->setButton0KCallback(confirmed);
    if (tron.exter.exists)
        dialog->setAlarmText(term("msg_tron_sell_confirm"));
}

void offerTronPrice(const Tron& tron, const Callback<>& confirmed)
{
    const std::string body = filled(term("msg_tron_sell"), {{"{{name}}", tron.title()}});
    auto* dialog = commonPopup2({.owner = confirmed.target(), .body = body, .button0 = term("button_tron_sell")});
    if (!dialog)
        return;
    dialog->setBodyTitle(term("popup_alert"));
    dialog->setMessageLabel(term("popup_message"));
    dialog->setCostText(term("tron_sell_price"));
    dialog->setCost(0, {"img/icon/i-r-mineral-a.png", term("mineral"), tron.price, tron.price});
    dialog->setButton0KCallback(confirmed);
}

void requestTronSale(int64_t tronId, const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A16101", gameAddress("/_content/tron_sell.php", {{"t_id", tronId}}), handler);
}

void showPartReceived(const Reply& reply, const Callback<>& then)
{
    constexpr int kTronSold = 92;
    VeskActionPopup* popup = sharedPopups().showActionPopup(kTronSold);
    if (!popup)
        return then();
    const int part = reply("step").integer();
    popup->setActionData(Terms::getMyItemMediumImagePath(part), DataItem::getNameById(part), "", "X1");
    popup->setButton0KCallback(then);
}
