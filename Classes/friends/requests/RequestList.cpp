#include "friends/requests/RequestList.h"

#include "bases/Lists.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "friends/PagedRows.h"
#include "friends/VeskFriendPopup.h"
#include "friends/VeskFriendPopupOne.h"
#include "friends/Wording.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr const char* kOffers = "C16036.offer_list";
} // namespace

void RequestList::bindList(Binder& layout)
{
    layout.member("mRequestScroll", mRequestScroll);
    layout.member("mNoRequestGroup", mNoRequestGroup);
}

void RequestList::requestFriendSuggest_A16036(const Callback<>& arrived)
{
    mArrived = arrived;
    HttpGet::getInstance()->send("A16036", gameAddress("/_content/friend_suggest.php", {{"mode", 1}}), this,
                                 &RequestList::onRecvPacket);
}

void RequestList::onRecvPacket(const Reply& reply)
{
    if (reply.is("C16036")) {
        reply.keep();
        createRequestList();
        mArrived();
    } else if (reply.is("C16033")) {
        reply.keep();
        if (mMode == kAcceptFriendship)
            announceFriendship();
        else
            dropSelectedRequestNode();
    }
}

void RequestList::createRequestList()
{
    std::vector<Node*> rows;
    for (const JsonView entry : store(kOffers)) {
        VeskFriendPopupOne* row = VeskFriendPopupOne::createOne(VeskFriendPopupOne::kRequest, mRequestScroll);
        if (!row)
            continue;
        row->setBtnCallback({this, &RequestList::FriendRequestBtnLCallback},
                            {this, &RequestList::FriendRequestBtnRCallback});
        row->setData(Acquaintance::ofOfferEntry(entry));
        rows.push_back(row);
    }
    placeRows(mRequestScroll, rows, {.gap = PagedRows::kGap});
    setShown(mNoRequestGroup, rows.empty());
}

void RequestList::answer(const Acquaintance& who, FriendshipMode mode)
{
    mSelected = who;
    mMode = mode;
    send_A16033(who, mode, {this, &RequestList::onRecvPacket});
}

void RequestList::announceFriendship()
{
    VeskActionPopup* result = announceDeed(termWithName("result_friend_success", mSelected.shownName));
    if (!result)
        return dropSelectedRequestNode();
    result->setButton0KCallback(this, &RequestList::dropSelectedRequestNode);
}

void RequestList::dropSelectedRequestNode()
{
    eraseFromStoredList(kOffers, "e_id", mSelected.id);
    createRequestList();
    if (VeskFriendPopup* popup = VeskFriendPopup::current(); popup && mMode == kAcceptFriendship)
        popup->recount();
}
