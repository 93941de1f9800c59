/*
 * Supplies a round of sendings with its friends, its order and its wording. The friends are
 * gathered from the stored list, and when the round ends the hero's level and that list are
 * renewed.
 */
#include "friends/list/VeskFriendPopupGiftProgressPopup.h"

#include "core/Format.h"
#include "core/StoreWriting.h"
#include "friends/Wording.h"
#include "friends/list/Dispatch.h"
#include "friends/list/VeskFriendPopupKakaoList.h"

SendingPopup::Entries VeskFriendPopupGiftProgressPopup::makeEntries()
{
    Entries friends;
    // Entries are keyed by id, so a friend who is listed twice gets one gift.
    for (const JsonView entry : store("C16031.friend_list"))
        if (entry.at("gift").number() == 1)
            friends[entry.at("id").id()] = urlDecode(entry.at("name").text());
    return friends;
}

void VeskFriendPopupGiftProgressPopup::send(int64_t friendId, const Order& steps)
{
    Order quiet = steps;
    quiet.waiting = false; // the stop button stays usable
    send_A16005(heroId, friendId, quiet);
}

std::string VeskFriendPopupGiftProgressPopup::describe(int64_t, const std::string& name) const
{
    return termWithName("msg_result_friendship_1", name);
}

void VeskFriendPopupGiftProgressPopup::ended(State state)
{
    // A failed round leaves the stored level and the friend list as they are.
    if (state == kFailed)
        return;
    updateHeroLevel(heroId);
    if (list)
        list->requestFriendList_A16031();
}
