#include "practice/world/Newcomers.h"

#include "practice/shared/Grants.h"
#include "practice/world/Heroes.h"
#include "practice/world/Planets.h"
#include "practice/world/Trons.h"

#include <algorithm>

namespace
{
constexpr int kActionPoints = 1, kSupplies = 43; // kinds of gifts
constexpr int kHireTwo = 1005, kColonize = 1014, kEquipTron = 1016;

bool hasFreeHero(Empire& empire)
{
    const Json::Value& heroes = empire["C16000"]["hero_list"];
    return std::ranges::any_of(heroes, [](const Json::Value& hero) { return hero["status"] == "N"; });
}

void welcomeVisitors(Empire& empire, int64_t wanted)
{
    for (int64_t waiting = empire["C16000"]["hero_list2"].size(); waiting < wanted; ++waiting)
        sendVisitor(empire);
}

void postSupplies(Empire& empire, const pugi::xml_node& takes)
{
    for (const int kind : {kSupplies, kActionPoints})
        if (find(empire["C11400"]["giftbox_list"], "type", kind))
            return;
    for (const Goods& goods : goodsIn(takes))
        postGoods(empire, kSupplies, empire.reliefFor(goods));
}
} // namespace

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
    constexpr int kTronType = 21;
    const pugi::xml_node takes = mission.child("takes");
    const Json::Value& progress = empire.info()["tutorial_mission"];
    postSupplies(empire, takes);
    if (number(takes, "hero") && !hasFreeHero(empire))
        welcomeVisitors(empire, 1);
    switch (number(mission, "id")) {
    case kHireTwo:
        return welcomeVisitors(empire, progress["max"].asInt64() - progress["cur"].asInt64());
    case kColonize:
        if (empire["new_planets"].empty())
            findPlanet(empire);
        return;
    case kEquipTron:
        if (empire["C16100"]["tron_list"].empty())
            grantTron(empire, kTronType, 1);
        return;
    }
}
