#include "practice/world/Newcomers.h"

#include "practice/world/Fleets.h"
#include "practice/world/Heroes.h"
#include "practice/world/Planets.h"
#include "practice/world/Trons.h"

#include <algorithm>

namespace
{
constexpr int kInvitation = 506, kInsight = 100, kSmallCell = 122, kCore = 701, kOptor = 702, kPivot = 707;

/// What a deed of the first steps takes. A row holds until the next one; later missions are for empires that pay.
constexpr struct {
    int64_t mission;
    Goods least;
} kPrices[] = {
    {1001, {.ap = 1, .gold = 3000, .mineral = 2000}},
    {1004, {.ap = 1, .item = kInvitation, .itemNumber = 1}},
    {1005, {.ap = 1, .gold = 10000}},
    {1006, {.ap = 10, .gold = 12000, .mineral = 6000}},
    {1009, {.ap = 2}},
    {1010, {.ap = 1, .item = kInsight, .itemNumber = 1500}},
    {1011, {.item = kSmallCell, .itemNumber = 1}},
    {1012, {.ap = 1}},
    {1014, {.ap = 8, .gold = 4000, .mineral = 3000}},
    {1016, {.ap = 1}},
    {1018, {.crystal = 5}},
    {1019, {.ap = 2}},
    {1121, {}},
    {1151, {.ap = 4, .gold = 6000, .mineral = 4000}},
    {1201, {}},
};

bool hasFreeHero(Empire& empire)
{
    const Json::Value& heroes = empire["C16000"]["hero_list"];
    return std::any_of(heroes.begin(), heroes.end(), [](const Json::Value& hero) { return hero["status"] == "N"; });
}

void welcomeVisitors(Empire& empire)
{
    const Json::Value& mission = empire.info()["tutorial_mission"];
    for (int missing = mission["max"].asInt() - mission["cur"].asInt() -
                       static_cast<int>(empire["C16000"]["hero_list2"].size());
         missing > 0; --missing)
        sendVisitor(empire);
}

void findParts(Empire& empire)
{
    for (const int part : {kCore, kOptor, kPivot})
        if (empire.itemNumber(part) == 0)
            empire.addItem(part, 1);
}
} // namespace

void equipFor(Empire& empire, int64_t mission)
{
    constexpr int kVolunteer = 30, kTronType = 21;
    Goods least;
    for (const auto& price : kPrices)
        if (price.mission <= mission)
            least = price.least;
    empire.raiseTo(least);
    if (mission >= 1009)
        replaceLostFleet(empire);
    if (mission == 1005)
        welcomeVisitors(empire);
    else if (mission >= 1006 && mission <= 1013 && !hasFreeHero(empire))
        empire["C16000"]["hero_list"].append(empire.recruit(kVolunteer, 1));
    else if (mission == 1014 && empire["new_planets"].empty())
        findPlanet(empire);
    else if (mission == 1015)
        findParts(empire);
    else if (mission == 1016 && empire["C16100"]["tron_list"].empty())
        grantTron(empire, kTronType, 1);
}
