/*
 * Asks the server for the referred players and lists them below a header. The header is taken out
 * of the layout until the answer arrives, then handed to the rows with the list. The invite button
 * depends on Facebook: a connected player gets the invitation, and others are asked to go to the
 * account screen.
 */
#include "friends/referral/VeskFriendPopupReferral.h"

#include "bases/Fill.h"
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/referral/VeskFriendPopupReferralOne.h"

void VeskFriendPopupReferral::bind(Binder& layout)
{
    BIND(layout, mReferralScroll, mHeaderNode, mNoReferralMsg);
    layout.button("onInviteButtonClicked", this, &Self::onInviteButtonClicked);
}

void VeskFriendPopupReferral::fill()
{
    send_A16051();
    mHeaderNode->removeFromParent(); // it comes back with the list
}

void VeskFriendPopupReferral::send_A16051()
{
    ask("A16051", "/_content/sponsor_list.php", {}, {this, &Self::createReferralList});
}

void VeskFriendPopupReferral::createReferralList()
{
    const int total = store("C16051.sponsor_list").size();
    const auto row = [this](int index) { return makeRow(store("C16051.sponsor_list").at(index)); };
    // An empty list still goes on to the rows below, as that call is what brings the header back.
    setShown(mNoReferralMsg, total == 0);
    mRows->show(mReferralScroll, total, row, mHeaderNode, total);
}

AcquaintanceRow* VeskFriendPopupReferral::makeRow(const JsonView& entry)
{
    VeskFriendPopupReferralOne* row = VeskFriendPopupReferralOne::createOne(this);
    // A row whose layout couldn't be read is passed on as null.
    if (row)
        row->setData(Acquaintance::ofListEntry(entry), entry.at("paid").flag());
    return row;
}

void VeskFriendPopupReferral::onInviteButtonClicked()
{
    if (moduleManager().isFacebookConnected())
        moduleManager().moduleFunc(kFacebookShowFriendInvite);
    else
        commonPopup2({.body = term("popup_go_account"), .onButton0 = {this, &Self::goInfo}});
}

void VeskFriendPopupReferral::goInfo()
{
    // The front popup is closed before the new scene is pushed on top.
    popups().closeFront();
    pushFeatureScene("VeskInfoScene");
}
