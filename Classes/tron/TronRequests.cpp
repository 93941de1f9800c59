#include "tron/TronRequests.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/SharedPopups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "popups/VeskActionPopup.h"
#include "tron/TronRecord.h"

namespace
{
std::string exterWarning(const Tron& tron)
{
    return tron.exter.exists ? term("msg_tron_sell_confirm") : "";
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
} // namespace

void askToSellTron(const Tron& tron, const Callback<>& confirmed)
{
    const std::string body =
        filled(term("msg_tron_sell"), {{"{{name}}", tron.title()}}) + "\n" + term("msg_tron_sell2");
    commonPopup2(
        {.body = body, .button0 = term("button_tron_sell"), .alarm = exterWarning(tron), .onButton0 = confirmed});
}

void offerTronPrice(const Tron& tron, const Callback<>& confirmed)
{
    const std::string body = filled(term("msg_tron_sell"), {{"{{name}}", tron.title()}});
    commonPopup2({.body = body,
                  .button0 = term("button_tron_sell"),
                  .heading = term("popup_alert"),
                  .message = term("popup_message"),
                  .alarm = exterWarning(tron),
                  .costText = term("tron_sell_price"),
                  .costs = {{"img/icon/i-r-mineral-a.png", term("mineral"), tron.price, tron.price}},
                  .onButton0 = confirmed});
}

void sellTron(int64_t tronId, const Callback<>& then)
{
    const auto sold = [then](const Reply& reply) {
        if (reply.isLost())
            return then(); // it may be sold all the same
        if (reply.is("C16101"))
            showPartReceived(reply, then);
    };
    HttpGet::getInstance()->send("A16101", gameAddress("/_content/tron_sell.php", {{"t_id", tronId}}),
                                 ReplyHandler(then.target(), sold));
}
