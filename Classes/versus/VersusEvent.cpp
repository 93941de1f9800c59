#include "versus/VersusEvent.h"

#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "reward/VeskRewardType1Popup.h"

int versus::figure(const char* name)
{
    return store(kStored).at(name).integer();
}

std::string versus::sideName(int side)
{
    return term(side == 1 ? "name_group1" : "name_group2");
}

bool versus::take(const Reply& reply)
{
    if (!reply.is("C02320"))
        return false;
    reply.keep();
    copyToStatus();
    return true;
}

void versus::copyToStatus()
{
    putStore("C01200.vsevent", Json::Value(store(kStored).json()));
}

void versus::askRanking(int side, const ReplyHandler& handler)
{
    HttpGet::getInstance()->send("A02322", gameAddress("/_content/vsevent_rank_list.php", {{"side", side}}), handler);
}

void versus::showReward(const Reply& reply, const std::string& title, const Callback<>& then)
{
    reply.keep();
    playSound("popup_itemacq");
    if (auto* popup =
            sharedPopups().showRewardType1Popup(reply("step").integer(), {}, VeskRewardType1Popup::kVersusEvent)) {
        popup->setTitleText(title);
        popup->setButton0KCallback(then);
    }
}
