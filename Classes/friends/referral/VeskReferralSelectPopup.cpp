/*
 * Fetches the friend list, offers its platform friends as referrers in paged rows, and asks for
 * confirmation before it sends the choice to the server. fill() requests the list, and the answer
 * fills mCandidates, which updateData() turns into text and rows. A click on a row leads through
 * onSelectReferral() to send_A16050(), which hands showReward() on as the last callback.
 */
#include "friends/referral/VeskReferralSelectPopup.h"

#include "bases/PopupOrder.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/Wording.h"
#include "friends/referral/VeskReferralSelectOne.h"
#include "hub/HubNeeds.h"
#include "popups/VeskActionPopup.h"

void VeskReferralSelectPopup::bind(Binder& layout)
{
    BIND(layout, mDesc, mFriendScroll, mNobodyNode);
    BIND_OPTIONAL(layout, mDetailButton);
    layout.button("onCloseClicked", this, &Self::onCloseClicked);
    layout.button("onDetailButtonClicked", this, &Self::onDetailButtonClicked);
}

void VeskReferralSelectPopup::fill()
{
    // The right wording depends on whether there are candidates, so the text stays empty until
    // updateData() knows.
    setText(mDesc, "");
    const auto arrived = [this] {
        mCandidates = offersOfType(store("C16043.friend_list"), kPlatformFriend);
        updateData();
    };
    send_A16043(true, {this, arrived});
}

void VeskReferralSelectPopup::updateData()
{
    const std::string text =
        mCandidates.empty() ? termLines("msg_set_refer_no_", 1, 4) : termLines("msg_set_refer_", 5, 7);
    const int server = session().serverId;
    setText(mDesc, filled(text, {{"{{server_num}}", decimalToRoman(server)},
                                 {"{{server_name}}", std::string(Terms::getSettingServerInfo("name", server))}}));
    setShown({mNobodyNode, mDetailButton}, mCandidates.empty());
    // The row maker indexes mCandidates when it is called, so the vector must stay in step with
    // the count given here.
    mRows->show(mFriendScroll, static_cast<int>(mCandidates.size()),
                [this](int index) { return makeRow(mCandidates[index]); });
}

AcquaintanceRow* VeskReferralSelectPopup::makeRow(const Acquaintance& who)
{
    VeskReferralSelectOne* row = VeskReferralSelectOne::createOne(this);
    if (row)
        row->setData(who, {this, &Self::onSelectReferral});
    return row;
}

void VeskReferralSelectPopup::onSelectReferral(const Acquaintance& who)
{
    // The dialog answers later, so the id is copied out of `who`, which is only a reference.
    commonPopup2({.body = termLines("desc_set_refer_", 1, 2),
                  .button0 = term("button_ok"),
                  .title = termWithName("popup_set_refer", who.shownName),
                  .onButton0 = {this, [this, id = who.id] { send_A16050(id); }}});
}

void VeskReferralSelectPopup::send_A16050(int64_t friendId)
{
    // Holds once the stored sponsor is the very friend whose id was sent, not merely when some
    // sponsor is set.
    const auto isNamed = [friendId] { return store("info.user.sponsor").id() == friendId; };
    order("A16050", "/_content/sponsor_set.php", {{"f_id", friendId}},
          thenClose(this, requestStatus, {}, isNamed, {this, &Self::showReward}));
}

void VeskReferralSelectPopup::showReward()
{
    constexpr int kReferralAction = 120;
    // The hub's Referral notice shows only while no sponsor is set, so the notices are refreshed
    // once one has been named.
    features::refreshHubNotices();
    announce({.kind = kReferralAction, .amount = Terms::getSettingInfo("crystal_referal")});
}

void VeskReferralSelectPopup::onDetailButtonClicked()
{
    closeThen({this, features::goFriendReferral});
}
