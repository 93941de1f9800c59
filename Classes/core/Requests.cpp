/*
 * Binds the requests that several screens share to their id, page and fields, and leaves sending
 * and sorting the replies to ask() and order(). A question passes on the result of ask(), so false
 * means that it was unasked and couldn't leave; its `next` runs only for the matching answer. An
 * order returns nothing and reports through the handlers of its Order, whose ifLost the caller has
 * to choose. The race war reward brings its own ifLost and takes only `done`.
 */
#include "core/Requests.h"

#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"

bool requestStatus(const ReplyHandler& next, const Question& question)
{
    return ask("A01200", "/_content/empire_status.php", {}, next, question);
}

bool requestInventory(const ReplyHandler& next, const Question& question)
{
    return ask("A14000", "/_content/item_inventory.php", {}, next, question);
}

bool requestHeroList(const ReplyHandler& next, const Question& question)
{
    return ask("A16000", "/_content/hero_info.php", {}, next, question);
}

bool requestTronList(const ReplyHandler& next, const Question& question)
{
    return ask("A16100", "/_content/tron_list.php", {}, next, question);
}

bool requestTronParts(const ReplyHandler& next, const Question& question)
{
    return ask("A16103", "/_content/tron_makeinfo.php", {}, next, question);
}

bool requestPlanetList(const ReplyHandler& next, const Question& question)
{
    return ask("A02100", "/_content/planet_list.php", {}, next, question);
}

bool requestExpedition(const ReplyHandler& next, const Question& question)
{
    return ask("A02201", "/_content/exped_info.php", {}, next, question);
}

bool requestSystems(const ReplyHandler& next, const Question& question)
{
    return ask("A13001", "/_content/ht_system_info.php", {}, next, question);
}

bool requestMissionList(const ReplyHandler& next, const Question& question)
{
    return ask("A08000", "/_content/mission_list.php", {}, next, question);
}

bool requestRaceWar(const ReplyHandler& next, const Question& question)
{
    return ask("A07010", "/_content/racewar_info.php", {}, next, question);
}

bool requestOpponents(const ReplyHandler& next, const Question& question)
{
    return ask("A07200", "/_content/recomm_list.php", {}, next, question);
}

bool requestProbeEvent(const ReplyHandler& next, const Question& question)
{
    return ask("A02304", "/_content/probe_event_info.php", {}, next, question);
}

bool requestVersusEvent(const ReplyHandler& next, const Question& question)
{
    return ask("A02320", "/_content/vsevent_info.php", {}, next, question);
}

bool requestChipShop(const ReplyHandler& next, const Question& question)
{
    return ask("A12860", "/_content/ldshop_info.php", {}, next, question);
}

bool requestTechnologies(const ReplyHandler& next, const Question& question)
{
    // The type is fixed, so the function keeps the signature of a Requester and can be passed on
    // as one.
    return ask("A04101", "/_content/research_info.php", {{"type", 0}}, next, question);
}

bool requestShopPrices(const ReplyHandler& next, const Question& question)
{
    return ask("A12820", "/_content/buy_shop_price.php", {{"sub_id", 0}}, next, question);
}

bool requestProfile(int64_t empireId, const ReplyHandler& next, const Question& question)
{
    // `tid` is the empire that is looked at. No field here is named "eid", so addressOf takes the
    // address that puts the player's own empire first.
    return ask("A01300", "/_content/other_empire_req.php", {{"tid", empireId}}, next, question);
}

bool requestPlanet(int planetId, const ReplyHandler& next, const Question& question)
{
    return ask("A02110", "/_content/planet_detail.php", {{"pid", planetId}}, next, question);
}

bool requestFriendList(const ReplyHandler& next, const Question& question)
{
    return ask("A16031", "/_content/friend_list.php", {}, next, question);
}

void requestRaceWarReward(const ReplyHandler& done)
{
    // Every screen reads in the status whether it still waits.
    const auto isClaimed = [] { return store("info.rws.reward").number() <= 0; };
    // For a lost answer tellIfDone gets requestStatus to fetch with and isClaimed to judge by: a
    // reward of 0 or less in the stored status counts as claimed, anything above 0 as still
    // waiting. A refusal has no handler here, so `done` isn't called for it.
    order("A07020", "/_content/racewar_reward.php", {},
          {.ifLost = tellIfDone(HttpGet::getInstance(), requestStatus, isClaimed, [] { tellUnseen(); }), .done = done});
}

void requestMissionReward(int missionId, const Order& steps)
{
    order("A08100", "/_content/mission_reward.php", {{"id", missionId}}, steps);
}

void requestUseOfItem(int itemId, const Order& steps)
{
    order("A14010", "/_content/item_use.php", {{"item_id", itemId}}, steps);
}

void requestHeroPost(int heroId, HeroPost post, int place, const Order& steps)
{
    // The post travels as its number: Planet is 1, Fleet 2 and HyperResearch 3. An entry put
    // between them would shift those behind it and change what is sent.
    order("A16004", "/_content/hero_assign.php", {{"h_id", heroId}, {"h_f", static_cast<int>(post)}, {"h_f_id", place}},
          steps);
}

void requestFriendship(int64_t empireId, int type, FriendshipMode mode, const Order& steps)
{
    // The own empire is named here as "eid", so addressOf doesn't put it in front a second time.
    // Accepting a game friend sends mode 2 and f_type 2.
    order("A16033", "/_content/friend_add_one.php",
          {{"fid", empireId}, {"eid", ownEmpireId()}, {"mode", int{mode}}, {"f_type", type}}, steps);
}
