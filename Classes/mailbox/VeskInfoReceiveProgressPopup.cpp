/*
 * Chooses the gifts to open, sends a request for each and gathers the replies. Each opened gift
 * leaves the stored list at once, so the list is right even if the run breaks off. At the end come
 * the totals, then the number of gifts that were gone, and last `onGiftsTaken`.
 */
#include "mailbox/VeskInfoReceiveProgressPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "mailbox/Gifts.h"
#include "reward/VeskRewardType1Popup.h"

SendingPopup::Entries VeskInfoReceiveProgressPopup::makeEntries()
{
    Entries senders;
    for (const JsonView gift : store(kGiftList)) {
        const int64_t id = gift("id").id(), kind = gift("type").number();
        if (kind == kGiftFromPlayer) {
            senders[id] = urlDecode(gift("name").text());
        } else if (kind == kGiftRaidHelp) {
            // Raid calls have no sender to name: describe() turns the empty name into an empty
            // line.
            senders[id] = "";
            mRaidCalls.insert(id);
        }
    }
    return senders;
}

void VeskInfoReceiveProgressPopup::send(int64_t id, const Order& steps)
{
    requestGiftOpening(id, steps);
}

void VeskInfoReceiveProgressPopup::received(int64_t id, const Reply& reply)
{
    mAnyTaken = true;
    eraseFromStoredList(kGiftList, "id", id);
    // The reply to a raid call stays out of the totals.
    if (!mRaidCalls.contains(id))
        mResults.append(reply.data().json());
}

std::string VeskInfoReceiveProgressPopup::describe(int64_t, const std::string& name) const
{
    return name.empty() ? "" : filled(term("msg_result_present"), {{"{{name}}", name}});
}

void VeskInfoReceiveProgressPopup::ended(State state)
{
    // Stored before the totals popup is made, which gets no rewards as an argument.
    putStore("C11410", mResults);
    auto* totals =
        mResults.empty() ? nullptr : sharedPopups().showRewardType1Popup(0, {}, VeskRewardType1Popup::kGifts);
    if (totals) {
        totals->setTitleText(term("result_get_reward"));
        totals->setButton0KCallback(Callback<>(this, &VeskInfoReceiveProgressPopup::tellGone).holding());
    } else if (mAnyTaken || mGone > 0 || state == kLost) {
        // After raid calls alone there are no results, but `mAnyTaken` is set, so the inbox is
        // still told. If nothing was taken, gone or lost, its list hasn't changed and it isn't.
        tellGone();
    }
}

void VeskInfoReceiveProgressPopup::tellGone()
{
    if (mGone > 0)
        commonPopup1({.body = filled(term("msg_present_gone"), {{"{{num}}", mGone}}), .onButton0 = onGiftsTaken});
    else
        onGiftsTaken();
}
