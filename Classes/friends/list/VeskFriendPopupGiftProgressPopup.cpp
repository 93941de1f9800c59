#include "friends/list/VeskFriendPopupGiftProgressPopup.h"

#include "core/Format.h"
#include "core/News.h"
#include "core/StoreWriting.h"
#include "friends/Wording.h"
#include "friends/list/Dispatch.h"
#include "friends/list/VeskFriendPopupKakaoList.h"

SendingPopup::Entries VeskFriendPopupGiftProgressPopup::makeEntries()
{
    Entries friends;
    for (const JsonView entry : store("C16031.friend_list"))
        if (entry.at("gift").number() == 1)
            friends[entry.at("id").id()] = urlDecode(entry.at("name").text());
    return friends;
}

void VeskFriendPopupGiftProgressPopup::send(int64_t friendId, const ReplyHandler& handler)
{
    send_A16005(heroId, friendId, handler, {.waiting = false}); // the stop button stays usable
}

bool VeskFriendPopupGiftProgressPopup::received(int64_t, const Reply& reply)
{
    if (!reply.is("C16005"))
        return false;
    reply.keep();
    return true;
}

std::string VeskFriendPopupGiftProgressPopup::describe(int64_t, const std::string& name) const
{
    return termWithName("msg_result_friendship_1", name);
}

void VeskFriendPopupGiftProgressPopup::ended(State state)
{
    if (state != kFinished && state != kStopped)
        return;
    updateHeroLevel(heroId);
    news().showLevelupColonyPopup();
    if (list)
        list->requestFriendList_A16031();
}
