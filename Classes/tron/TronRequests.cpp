/*
 * Asks before a tron is sold and then carries out the sale. The two questions only pass on the
 * confirmed callback; the caller starts sellTron from there. The sale is a server order whose
 * answer names the part gained, and the next step runs once that message is closed.
 */
#include "tron/TronRequests.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "popups/VeskActionPopup.h"
#include "tron/TronRecord.h"

void askToSellTron(const Tron& tron, const Callback<>& confirmed)
{
    const std::string body = filled(term("msg_tron_sell"), {{"{{name}}", tron.title()}}) + "\n" +
                             filled(term("msg_tron_sell2"), {{"{{num}}", tron.price}});
    // The tron's exter is lost to the sale with it, so the alarm text is filled only when one is
    // fitted.
    commonPopup2({.body = body,
                  .button0 = term("button_tron_sell"),
                  .alarm = tron.exter.exists ? term("msg_tron_sell_confirm") : "",
                  .onButton0 = confirmed});
}

void offerTronPrice(const Tron& tron, const Callback<>& confirmed)
{
    const std::string body = filled(term("msg_tron_sell"), {{"{{name}}", tron.title()}});
    commonPopup2({.body = body,
                  .button0 = term("button_tron_sell"),
                  .heading = term("popup_alert"),
                  .message = term("popup_message"),
                  .costText = term("tron_sell_price"),
                  .costs = {{"img/icon/i-r-mineral-a.png", term("mineral"), tron.price, tron.price}},
                  .onButton0 = confirmed});
}

// The callback's target is handed to the order as well, and both lambdas hold their own copy of
// the callback, because the answer arrives after this function has returned.
void sellTron(int64_t tronId, const Callback<>& then)
{
    constexpr int kTronSold = 92;
    const auto sold = [then](const Reply& reply) {
        const int part = GainedParts(reply.data()).part;
        announce({.kind = kTronSold,
                  .image = Terms::getMyItemMediumImagePath(part),
                  .name = DataItem::getNameById(part),
                  .amount = "X1",
                  .onOk = then});
    };
    // For a lost answer, the stored list decides: a tron that is no longer in it has been sold.
    const auto isSold = [tronId] { return tronIndexOf(tronId) < 0; };
    order("A16101", "/_content/tron_sell.php", {{"t_id", tronId}},
          {.ifLost = tellIfDone(
               then.target(), requestTronList, isSold, [then] { tellUnseen(then); }, {}, then),
           .done = {then.target(), sold}});
}
