/*
 * Fetches the requests for friendship, draws a row for each from the store, and sends the player's
 * answers. The stored list is the sole source of the rows: an answered request is erased there and
 * the rows are built anew, without asking the server again. The ifLost callbacks fetch the list
 * afresh instead. bindList() must come first, since the rows go into mRequestScroll.
 */
#include "friends/requests/RequestList.h"

#include "bases/Lists.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "friends/PagedRows.h"
#include "friends/VeskFriendPopupOne.h"
#include "friends/Wording.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr const char* kOffers = "C16036.offer_list";
} // namespace

void RequestList::bindList(Binder& layout)
{
    BIND(layout, mRequestScroll, mNoRequestGroup);
    BIND_OPTIONAL(layout, mRequestOneSample);
    setShown({mRequestOneSample, mNoRequestGroup}, false);
}

void RequestList::requestFriendSuggest_A16036(const Callback<>& arrived)
{
    const auto offersArrived = [this, arrived] {
        createRequestList();
        arrived();
    };
    ask("A16036", "/_content/friend_suggest.php", {{"mode", 1}}, {this, offersArrived});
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
    // Goes by the rows that were made, not by the stored offers: if no row could be created, the
    // note shows too.
    setShown(mNoRequestGroup, rows.empty());
}

void RequestList::FriendRequestBtnLCallback(const Acquaintance& who)
{
    // An accepted request leaves the list only when the player has confirmed the message, whereas
    // a rejected one goes at once. `who` is copied because both steps run later.
    const auto accepted = [this, who] {
        announce({.name = termWithName("result_friend_success", who.shownName),
                  .onOk = {this, [this, who] { dropSelectedRequestNode(who); }}});
    };
    send_A16033(who, kAcceptFriendship,
                {.ifLost = {this, [this] { requestFriendSuggest_A16036({}); }}, .done = {this, accepted}});
}

void RequestList::FriendRequestBtnRCallback(const Acquaintance& who)
{
    send_A16033(who, kRejectFriendship,
                {.ifLost = {this, [this] { requestFriendSuggest_A16036({}); }},
                 .done = {this, [this, who] { dropSelectedRequestNode(who); }}});
}

void RequestList::dropSelectedRequestNode(const Acquaintance& who)
{
    // Erasing comes first, as createRequestList() reads the store. With requests 4, 7 and 9, an
    // answer to 7 leaves rows for 4 and 9.
    eraseFromStoredList(kOffers, "e_id", who.id);
    createRequestList();
}
