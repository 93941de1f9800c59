/*
 * Fetches the friends into the store, builds a row for each and handles the rows' buttons. The
 * stored "C16031.friend_list" is the shared state: the rows, the button for all friends and the
 * gift popups read it, and giftSent() changes it in place. A fetch ends in showFriends(), which
 * draws everything anew, then calls the caller's own step. A gift to all comes back here from the
 * gift popup, as this screen opens the progress popup.
 */
#include "friends/list/VeskFriendPopupKakaoList.h"

#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/StoreWriting.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopup.h"
#include "friends/VeskFriendPopupFBConnect.h"
#include "friends/VeskFriendPopupOne.h"
#include "friends/Wording.h"
#include "friends/list/VeskFriendPopupGiftPopup.h"
#include "friends/list/VeskFriendPopupGiftProgressPopup.h"
#include "platform/TrackingKit.h"
#include "warroom/WarRoomApi.h"

namespace
{
JsonView friendList()
{
    return store("C16031.friend_list");
}

std::string lastLoginText(int64_t login)
{
    constexpr int64_t kDay = 86400;
    // Counts full spans of 24 hours, not calendar days: 86399 seconds ago is still today, and
    // 200000 seconds give 2 days. A login later than the stored time counts as today too, and a
    // negative one is taken as 0.
    const int64_t days = (store("info.time").number() - std::max<int64_t>(login, 0)) / kDay;
    return days < 1 ? term("time_today") : std::to_string(days) + " " + term("time_day") + " " + term("time_ago");
}
} // namespace

void VeskFriendPopupKakaoList::bind(Binder& layout)
{
    BIND(layout, mScroll, mNoFriendNode, mFBConnect, mSendAllButton);
    BIND_OPTIONAL(layout, mOneSample);
    layout.button("onSendAllButtonClicked", this, &Self::onSendAllButtonClicked);
}

void VeskFriendPopupKakaoList::fill()
{
    VeskFriendPopupFBConnect::takeOut(mFBConnect);
    setShown({mOneSample, mNoFriendNode}, false);
    requestFriendList_A16031();
}

void VeskFriendPopupKakaoList::fetchFriends(const Callback<>& shown)
{
    // The caller's step comes second, so it finds the new rows in place.
    // requestFriendList_A16031() passes an empty callback, which is called here all the same.
    const auto arrived = [this, shown] {
        showFriends();
        shown();
    };
    requestFriendList({this, arrived});
}

void VeskFriendPopupKakaoList::showFriends()
{
    const int total = friendList().size();
    tracking().setUserFriendCount(total);
    checkSendAllButton();
    setShown(mNoFriendNode, total == 0);
    // Each row reads the store at the moment it is made, so an index means a place in the list as
    // it is stored then.
    mRows->show(mScroll, total, [this](int index) { return makeRow(friendList().at(index)); });
    if (VeskFriendPopup* popup = VeskFriendPopup::current())
        popup->showFriendNum();
}

AcquaintanceRow* VeskFriendPopupKakaoList::makeRow(const JsonView& entry)
{
    VeskFriendPopupOne* row = VeskFriendPopupOne::createOne(VeskFriendPopupOne::kListedFriend, this);
    if (!row)
        return nullptr;
    row->setButton(VeskFriendPopupOne::kLeft, entry.at("drill").flag());
    row->setButton(VeskFriendPopupOne::kRight, entry.at("gift").flag());
    row->setBtnCallback({this, &Self::btnLCallback}, {this, &Self::btnRCallback}, {this, &Self::btnDelCallback});
    row->setData(Acquaintance::ofListEntry(entry));
    row->setTime(lastLoginText(entry.at("login").number()));
    return row;
}

void VeskFriendPopupKakaoList::checkSendAllButton()
{
    bool anybodyWaits = false;
    for (const JsonView entry : friendList())
        anybodyWaits = anybodyWaits || entry.at("gift").number() > 0;
    setEnabled(mSendAllButton, anybodyWaits);
}

// --- Drill ---

void VeskFriendPopupKakaoList::btnLCallback(const Acquaintance& who)
{
    // The friends popup closes only once the war room has opened; after a refusal the player stays
    // on the list.
    if (!openWarRoom({.type = kWarDrill, .targetId = who.id}))
        return;
    popups().closePopup(tags::VeskFriendPopup);
    waiting().disableTouchForAWhile();
}

// --- Gifts ---

void VeskFriendPopupKakaoList::btnRCallback(const Acquaintance& who)
{
    showGiftPopup(&who);
}

void VeskFriendPopupKakaoList::onSendAllButtonClicked()
{
    if (!popups().showServerErrorPopup())
        showGiftPopup(nullptr);
}

// A null pointer means all friends. Otherwise the friend is copied into the popup, which then
// doesn't depend on the row that was tapped.
void VeskFriendPopupKakaoList::showGiftPopup(const Acquaintance* who)
{
    auto* popup = readLayout<VeskFriendPopupGiftPopup>("ccb/VeskFriendPopupGiftPopup", this);
    if (!popup)
        return;
    popup->list = this;
    if (who)
        popup->receiver = *who;
    popups().addModalPopup(popup);
}

void VeskFriendPopupKakaoList::showFriendPopupGiftProgressPopup(int heroId)
{
    auto* popup = readLayout<VeskFriendPopupGiftProgressPopup>("ccb/VeskFriendPopupGiftProgressPopup", this);
    if (!popup)
        return;
    popup->list = this;
    popup->heroId = heroId;
    popups().addModalPopup(popup);
}

void VeskFriendPopupKakaoList::giftSent(int64_t friendId)
{
    // Changing the stored entry spares a new fetch, and a row that is made later will read the
    // cleared mark from it.
    for (int index = 0; index < friendList().size(); ++index)
        if (friendList().at(index).at("id").id() == friendId)
            setStore("C16031.friend_list." + std::to_string(index) + ".gift", 0);
    // The friend may have no row at present, in which case the cast gives null and the store alone
    // is changed.
    if (auto* row = dynamic_cast<VeskFriendPopupOne*>(mRows->rowOf(friendId)))
        row->setButton(VeskFriendPopupOne::kRight, false);
}

// --- Removal ---

void VeskFriendPopupKakaoList::btnDelCallback(const Acquaintance& who)
{
    // The id is copied into the callback because who is only a reference, and the answer comes
    // after this method has returned.
    commonPopup2({.body = termWithName("msg_delete_friend", who.empireName),
                  .onButton0 = {this, [this, id = who.id] { requestFriendDelete_A16037(id); }}});
}

void VeskFriendPopupKakaoList::requestFriendDelete_A16037(int64_t friendId)
{
    // The list is fetched whether the order succeeded or its reply was lost, so the screen shows
    // what the server holds in both cases.
    const Callback<> fetch{this, &Self::requestFriendList_A16031};
    order("A16037", "/_content/friend_delete.php", {{"f_id", friendId}}, {.ifLost = fetch, .done = fetch});
}
