#include "friends/referral/VeskReferralSelectPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/Wording.h"
#include "friends/referral/VeskReferralSelectOne.h"
#include "hub/VeskGameMain.h"
#include "popups/VeskActionPopup.h"

using Self = VeskReferralSelectPopup;

void VeskReferralSelectPopup::bind(Binder& layout)
{
    layout.member("mDesc", mDesc);
    layout.member("mFriendScroll", mFriendScroll);
    layout.member("mNobodyNode", mNobodyNode);
    layout.button("onCloseClicked", this, &Self::onCloseClicked);
    layout.button("onDetailButtonClicked", this, &Self::onDetailButtonClicked);
}

void VeskReferralSelectPopup::fill()
{
    send_A16043(true, {this, &Self::onRecvPacket});
}

void VeskReferralSelectPopup::onRecvPacket(const Reply& reply)
{
    if (reply.is("C16043")) {
        reply.keep();
        mCandidates = offersOfType(reply("friend_list"), kPlatformFriend);
        updateData();
    } else if (reply.is("C16050")) {
        reply.keep();
        if (VeskGameMain* hub = VeskGameMain::current())
            hub->updateNotify();
        closeThen(this, &Self::showReward);
    }
}

void VeskReferralSelectPopup::updateData()
{
    const std::string text =
        mCandidates.empty() ? termLines("msg_set_refer_no_", 1, 4) : termLines("msg_set_refer_", 5, 7);
    const int server = session().serverId;
    setText(mDesc, filled(text, {{"{{server_num}}", decimalToRoman(server)},
                                 {"{{server_name}}", std::string(Terms::getSettingServerInfo("name", server))}}));
    setShown(mNobodyNode, mCandidates.empty());
    if (mFriendScroll)
        mFriendScroll->show(static_cast<int>(mCandidates.size()),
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
    mChosenId = who.id;
    commonPopup2({.body = termLines("desc_set_refer_", 1, 2),
                  .button0 = term("button_ok"),
                  .title = termWithName("popup_set_refer", who.shownName),
                  .onButton0 = {this, &Self::send_A16050}});
}

void VeskReferralSelectPopup::send_A16050()
{
    HttpGet::getInstance()->send("A16050", gameAddress("/_content/sponsor_set.php", {{"f_id", mChosenId}}), this,
                                 &Self::onRecvPacket);
}

void VeskReferralSelectPopup::showReward()
{
    constexpr int kReferralAction = 120;
    if (VeskActionPopup* result = sharedPopups().showActionPopup(kReferralAction))
        result->setActionData("", "", "", Terms::getSettingInfo("crystal_referal"));
}

void VeskReferralSelectPopup::onDetailButtonClicked()
{
    if (VeskGameMain* hub = VeskGameMain::current())
        closeThen(hub, &VeskGameMain::goFriendReferral);
    else
        close();
}
