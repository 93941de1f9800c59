/*
 * Keeps a newcomer from being stuck on a mission by posting what it takes as gifts. Mission
 * records are turned into goods by goodsIn, which the claiming of rewards uses as well, and
 * supplyFor decides which record's needs are posted. It is called after answered requests for as
 * long as the tutorial's mission is unfinished, so each step first looks whether help is still
 * needed or already waiting.
 */
#include "practice/world/Newcomers.h"

#include "practice/shared/Grants.h"
#include "practice/world/Friends.h"
#include "practice/world/Planets.h"

#include <algorithm>

namespace
{
constexpr int kActionPointsGift = 1, kSuppliesGift = 43;
constexpr int kInvite = 1004, kColonize = 1014, kAssembleTron = 1015, kMakeFriend = 1121;

bool hasFreeHero(Empire& empire)
{
    const Json::Value& heroes = empire["C16000"]["hero_list"];
    return std::ranges::any_of(heroes, [](const Json::Value& hero) { return hero["status"] == "N"; });
}

// One waiting gift of either kind holds back all new supplies, or every request would add another.
// The check stands before the loop, so that one mission's several goods can be posted together.
void postSupplies(Empire& empire, const pugi::xml_node& takes)
{
    for (const int kind : {kSuppliesGift, kActionPointsGift})
        if (find(empire["C11400"]["giftbox_list"], "type", kind))
            return;
    for (const Goods& goods : goodsIn(takes))
        postGoods(empire, kSuppliesGift, empire.reliefFor(goods));
}
} // namespace

// The first entry is always there and holds resources and crystals, even if all are zero; an item
// whose id reads as 0 is left out.
std::vector<Goods> goodsIn(const pugi::xml_node& list)
{
    std::vector<Goods> goods{resourcesOf(list)};
    goods.front().crystal = number(list, "cash");
    for (const std::string item : {"item1", "item2", "item3"})
        if (const auto id = static_cast<int>(number(list, (item + "_id").c_str())))
            goods.push_back({.item = id, .itemNumber = number(list, (item + "_num").c_str())});
    return goods;
}

void supplyFor(Empire& empire, const pugi::xml_node& mission)
{
    const pugi::xml_node takes = mission.child("takes");
    const auto postWhatTakes = [&empire](int earlier) {
        postSupplies(empire, empire.tables().record("vqdata_mission", earlier).child("takes"));
    };
    // The mission's own needs go first: a gift posted here holds back the ones below until it has
    // been opened.
    postSupplies(empire, takes);
    const bool wantsVisitor = takes.child("visitor") || (takes.child("hero") && !hasFreeHero(empire));
    if (wantsVisitor && empire["C16000"]["hero_list2"].empty())
        postWhatTakes(kInvite);
    if (takes.child("tron") && empire["C16100"]["tron_list"].empty())
        postWhatTakes(kAssembleTron);
    // The next survey would take a while; the aide opens the mission with the news that the scouts have found one.
    if (number(mission, "id") == kColonize && empire["new_planets"].empty())
        findPlanet(empire);
    if (number(mission, "id") == kMakeFriend) // the aide says that a request is waiting
        receiveRequest(empire);
}
