/*
 * Shows the exchange shop of a drop event in a popup, together with the time left. The strip
 * handles offers and purchases by the rules table and calls fill again through its callback once
 * the server has told what is left. fill then redraws the strip and picks the texts by the stored
 * status. A clock drives the countdown while the event runs; it is stopped when only exchanges
 * remain or the popup closes.
 */
#include "store/exchange/VeskDropEventInfoPopup.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
/// Once it has ended nothing more is found, but what was found can still be exchanged. Then the record may be that of
/// another event.
constexpr int kRuns = 1, kExchangesOnly = 2;

int status()
{
    return store("dropevent.status").integer();
}

int64_t ownedFinds(int item)
{
    // Counts in the record where the reply to the info request is kept, not in the player's
    // inventory C14000.
    return itemsIn(store("C02301.inventory"), item);
}

// The strip holds only a reference to these rules, so they must outlive it; at namespace scope
// they do.
const ExchangeRules kEventRules{
    .file = "vqdata_dropevent.xml",
    .path = "eventdata/event_rewarddata",
    .info = {"A02301", "/_content/drop_event_info.php"},
    .buy = {"A02302", "/_content/drop_event_reward.php"},
    .record = "C02301",
    .cellLayout = "ccb/VeskDropEventInfoOne",
    .emptyLayout = "ccb/VeskDropEventInfoEmptyOne",
    .resultLayout = "ccb/VeskDropEventRewardPopup",
    .resultTag = tags::kDropEventReward,
    .question = "msg_event_exchange",
    .costCaption = "cost_event_exchange",
    .resultTitle = "result_event_exchange",
    .soldOut = "msg_dropevent_end",
    .owned = ownedFinds,
    .replyNamesReward = true,
};
} // namespace

VeskDropEventInfoPopup::VeskDropEventInfoPopup()
    : Popup(tags::VeskDropEventInfoPopup),
      mStrip(create<ExchangeStrip>(kEventRules, Callback<>(this, &VeskDropEventInfoPopup::fill)))
{
}

void VeskDropEventInfoPopup::bind(Binder& layout)
{
    mStrip->bind(layout);
    BIND(layout, mTime, mTip);
    layout.button("onConfirmClicked", this, &VeskDropEventInfoPopup::onConfirmClicked);
}

void VeskDropEventInfoPopup::fill()
{
    mStrip->show(0);
    mEvent.watch(status, {this, &VeskDropEventInfoPopup::fill});
    // With any other status neither branch runs: the strip is drawn, but texts and clock stay as
    // they were.
    if (status() == kRuns) {
        setText(mTip, term("tip_dropevent"));
        mClock.watch("dropevent.left", {this, &VeskDropEventInfoPopup::refreshRemainTime});
    } else if (status() == kExchangesOnly) {
        // Without this stop a later tick would write a countdown over the closing text in mTime.
        mClock.stop();
        setText(mTip, term("end_dropevent"));
        setText(mTime, term("msgend_dropevent"));
    }
}

void VeskDropEventInfoPopup::refreshRemainTime(int seconds)
{
    setText(mTime, countdownText(seconds));
}
