#include "core/Requests.h"

#include "core/Session.h"

static void ask(const char* id, const std::string& script, const ReplyHandler& handler,
                const std::vector<Argument>& arguments = {})
{
    HttpGet::getInstance()->send(id, gameAddress("/_content/" + script + ".php", arguments), handler);
}

void requestStatus(const ReplyHandler& handler)
{
    ask("A01200", "empire_status", handler);
}

void requestInventory(const ReplyHandler& handler)
{
    ask("A14000", "item_inventory", handler);
}

void requestHeroList(const ReplyHandler& handler)
{
    ask("A16000", "hero_info", handler);
}

void requestTronList(const ReplyHandler& handler)
{
    ask("A16100", "tron_list", handler);
}

void requestTronParts(const ReplyHandler& handler)
{
    ask("A16103", "tron_makeinfo", handler);
}

void requestPlanetList(const ReplyHandler& handler)
{
    ask("A02100", "planet_list", handler);
}

void requestExpedition(const ReplyHandler& handler)
{
    ask("A02201", "exped_info", handler);
}

void requestSystems(const ReplyHandler& handler)
{
    ask("A13001", "ht_system_info", handler);
}

void requestMissionList(const ReplyHandler& handler)
{
    ask("A08000", "mission_list", handler);
}

void requestRaceWar(const ReplyHandler& handler)
{
    ask("A07010", "racewar_info", handler);
}

void requestRaceWarReward(const ReplyHandler& handler)
{
    ask("A07020", "racewar_reward", handler);
}

void requestOpponents(const ReplyHandler& handler)
{
    ask("A07200", "recomm_list", handler);
}

void requestConquest(const ReplyHandler& handler)
{
    ask("A07700", "conquer_info", handler);
}

void requestProbeEvent(const ReplyHandler& handler)
{
    ask("A02304", "probe_event_info", handler);
}

void requestVersusEvent(const ReplyHandler& handler)
{
    ask("A02320", "vsevent_info", handler);
}

void requestChipShop(const ReplyHandler& handler)
{
    ask("A12860", "ldshop_info", handler);
}

void requestTechnologies(const ReplyHandler& handler)
{
    ask("A04101", "research_info", handler, {{"type", 0}});
}

void requestShopPrices(const ReplyHandler& handler)
{
    ask("A12820", "buy_shop_price", handler, {{"sub_id", 0}});
}

void requestProfile(int64_t empireId, const ReplyHandler& handler)
{
    ask("A01300", "other_empire_req", handler, {{"tid", empireId}});
}

void requestPlanet(int planetId, const ReplyHandler& handler)
{
    ask("A02110", "planet_detail", handler, {{"pid", planetId}});
}

void requestMissionReward(int missionId, const ReplyHandler& handler)
{
    ask("A08100", "mission_reward", handler, {{"id", missionId}});
}

void requestUseOfItem(int itemId, const ReplyHandler& handler)
{
    ask("A14010", "item_use", handler, {{"item_id", itemId}});
}

void requestHeroPost(int heroId, HeroPost post, int place, const ReplyHandler& handler)
{
    ask("A16004", "hero_assign", handler, {{"h_id", heroId}, {"h_f", static_cast<int>(post)}, {"h_f_id", place}});
}

void requestFriendList(const ReplyHandler& handler, const SendOptions& options)
{
    HttpGet::getInstance()->send("A16031", gameAddress("/_content/friend_list.php"), handler, options);
}

void requestFriendship(int64_t empireId, int type, FriendshipMode mode, const ReplyHandler& handler)
{
    const std::vector<Argument> arguments{
        {"fid", empireId}, {"eid", store("login.empire_id").id()}, {"mode", int{mode}}, {"f_type", type}};
    HttpGet::getInstance()->send("A16033", serverAddress(session().gameBase, "/_content/friend_add_one.php", arguments),
                                 handler);
}
