/*
 * Reads the stored versus event, asks the server for it and its rankings, and finds and shows
 * rewards. The functions keep no state of their own: figure gives what the store holds at that
 * moment, so fresh values need a fetch first.
 */
#include "versus/VersusEvent.h"

#include "core/Features.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "reward/VeskRewardType1Popup.h"

int versus::figure(const char* name)
{
    return store(kStored).at(name).integer();
}

// Any side but 1 gets the second name, even 0, so callers check for a side first.
std::string versus::sideName(int side)
{
    return term(side == 1 ? "name_group1" : "name_group2");
}

bool versus::fetch(const ReplyHandler& next, const Question& question)
{
    const auto arrived = [next = next.holding()](const Reply& reply) {
        // The copy is made before next runs, which therefore finds the status up to date.
        copyToStatus();
        next(reply);
    };
    return requestVersusEvent({&session(), arrived}, question);
}

void versus::copyToStatus()
{
    putStore("C01200.vsevent", Json::Value(store(kStored).json()));
    features::refreshHubNotices(); // a lost answer closes the popup, which would do it
}

void versus::askRanking(int side, const ReplyHandler& next, const Question& question)
{
    ask("A02322", "/_content/vsevent_rank_list.php", {{"side", side}}, next, question);
}

int versus::claimedReward(const Reply& reply)
{
    return reply("step").integer();
}

int versus::rewardOfPlace(const char* ranking, int place)
{
    pugi::xml_document file;
    loadXmlDoc(file, "vqdata_vsevent.xml");
    // Both bounds belong to a step: one from 4 to 10 covers places 4 and 10. The first match wins,
    // and a place outside all steps gives 0.
    for (const pugi::xml_node& step : file.child("vs_event_datas").child(ranking).children("rewards"))
        if (numberOf(step, "rank_min") <= place && place <= numberOf(step, "rank_max"))
            return numberOf(step, "reward_id");
    return 0;
}

void versus::showReward(int rewardId, const std::string& title, const Callback<>& then)
{
    playSound("popup_itemacq");
    if (auto* popup = sharedPopups().showRewardType1Popup(rewardId, {}, VeskRewardType1Popup::kVersusEvent)) {
        popup->setTitleText(title);
        popup->setButton0KCallback(then);
    }
}
