// The campaign: "C01200"."step" is the next point to clear, and "campaign" holds the point under attack and its cards.

#include "campaign/CampaignPoints.h"
#include "practice/battle/Fights.h"
#include "practice/shared/Effects.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"
#include "practice/shared/TimedEvents.h"
#include "practice/world/Fleets.h"
#include "practice/world/Raids.h"

#include <algorithm>
#include <utility>

using namespace campaign;

namespace
{
constexpr int kPriceOfSecondCard = 10, kVictoriesPerRaid = 4, kCaptainsSkill = 42;

int nextPoint(Empire& empire)
{
    return std::max(empire["C01200"]["step"].asInt(), kFirstPoint);
}

pugi::xml_node pointOf(Empire& empire, int64_t id)
{
    return empire.tables().record("vqdata_explore", id);
}

/// The enemies at the first points: each costs a newcomer's first fleet of ten ships only a few of them.
struct Squadron {
    int hull, weapon, ships;
};
const std::vector<std::vector<Squadron>> kSmallFry{
    {{1101, 2101, 3}},
    {{1101, 2201, 4}},
    {{1201, 2401, 2}},
    {{1201, 2101, 2}, {1101, 2301, 1}},
    {{1201, 2201, 2}, {1201, 2401, 1}},
};

const std::vector<Squadron>* smallFryAt(int point)
{
    const size_t index = static_cast<size_t>(std::max(point, kFirstPoint) - kFirstPoint);
    return index < kSmallFry.size() ? &kSmallFry[index] : nullptr;
}

/// Each zone has a henchman, who says three things by turns, and a boss at its last point.
int captainOf(int point)
{
    constexpr int kFirstCaptain = 101, kFirstOfSmallFry = 121, kHisOwnHideout = 105, kOtherWords = 100;
    if (point < kHisOwnHideout)
        return kFirstOfSmallFry + std::max(point, kFirstPoint) - kFirstPoint;
    const int place = indexInZone(point), henchman = kFirstCaptain + 2 * (zoneOf(point) - 1);
    return henchman + (place == kPointsPerZone - 1 ? 1 : place % 3 * kOtherWords);
}

int fleetsAt(int point)
{
    return std::min(zoneOf(point), 5);
}

/// In percent of the veteran's fleets.
int percentAt(int point)
{
    return 5 + point - kFirstPoint;
}

/// A drop code is a grade and a kind of tron part.
int partOf(int64_t drop)
{
    constexpr int kParts[] = {701, 701, 702, 706, 707, 703, 704, 705, 702, 702};
    return kParts[drop % 10] + 10 * std::max(static_cast<int>(drop / 10) - 1, 0);
}

void addPirates(Empire& empire, Json::Value& order, int point)
{
    const std::vector<Squadron>* smallFry = smallFryAt(point);
    if (!smallFry)
        return addEnemies(empire, order, kPirateRace, fleetsAt(point), percentAt(point));
    order["target_info"]["t_race"] = kPirateRace;
    for (const auto& [hull, weapon, ships] : *smallFry) {
        Json::Value& fleets = order["target_info"]["t_fleet"];
        fleets.append(orderedFleet(empire, static_cast<int>(fleets.size()), hull, weapon, ships));
    }
}

/// The enemy's power at a point, by the ships that wait there.
int64_t powerAt(Empire& empire, int point)
{
    Json::Value order;
    addPirates(empire, order, point);
    int64_t power = 0;
    for (const Json::Value& fleet : order["target_info"]["t_fleet"])
        power += fleetPower(empire, fleet["type"].asInt(), fleet["number"].asInt());
    return power;
}

/// The map asks as soon as the player is back on it: cards that still lie there were left on purpose.
PracticeReply status(Empire& empire, const PracticeRequest&)
{
    empire["campaign"]["cards"] = Json::arrayValue;
    PracticeReply reply;
    reply.data["step"] = empire["C01200"]["step"];
    reply.isOnlyAQuestion = true;
    return reply;
}

PracticeReply start(Empire& empire, const PracticeRequest& request)
{
    const int64_t wanted = request.number("area_id");
    if (wanted > nextPoint(empire) || !pointOf(empire, wanted))
        return PracticeReply::refuse(refusal::kNotPossible);
    const int point = static_cast<int>(wanted);
    empire["campaign"]["point"] = point;
    Json::Value data;
    data["step2"] = captainOf(point);
    data["step3"] = whole(powerAt(empire, point));
    return data;
}

/// At the first victory the cards lie open, and the player chooses. One is the item of the event that runs.
void dealCards(Empire& empire, int point, bool open, Json::Value& data)
{
    constexpr int kSundries[] = {205, 206, 122, 506};
    const int64_t drop = number(pointOf(empire, point), "drop");
    std::vector<int> items{partOf(drop), partOf(drop / 10 * 10 + empire.roll(1, 7)), kSundries[empire.roll(0, 3)]};
    if (const int item = eventItem(empire))
        items.back() = item;
    if (!open)
        std::rotate(items.begin(), items.begin() + empire.roll(0, 2), items.end());
    for (int card = 0; const char* key : {"step4", "step5", "step6"})
        empire["campaign"]["cards"].append(data[key] = items[card++]);
    data["step8"] = open ? 1 : 0;
}

void celebrate(Empire& empire, int point, Json::Value& data)
{
    const int strength = percentAt(point), today = empire.dailyEvent(kSpoilsEvent).value_or(0);
    const Goods spoils{.gold = changedBy(200 * strength, today), .mineral = changedBy(150 * strength, today)};
    empire.gain(spoils);
    empire.gainFame(10 * strength);
    data["step"] = whole(spoils.gold);
    data["step2"] = whole(spoils.mineral);

    const bool first = point == nextPoint(empire);
    if (first)
        empire["C01200"]["step"] = point + 1;

    empire["campaign"]["victories"] = empire["campaign"]["victories"].asInt() + mayFindRaid(empire);
    dealCards(empire, point, first, data);
}

/// Now and then a beast comes before the battle. Its alarm takes the place of the results, so nothing is won or lost.
bool meetsBeast(Empire& empire, Json::Value& data)
{
    Json::Value& victories = empire["campaign"]["victories"];
    if (victories.asInt() < kVictoriesPerRaid || !mayFindRaid(empire))
        return false;
    victories = 0;
    data["alien"] = findRaid(empire);
    data["result"] = Json::objectValue;
    return true;
}

PracticeReply battle(Empire& empire, const PracticeRequest&)
{
    Json::Value& state = empire["campaign"];
    const int point = state.get("point", nextPoint(empire)).asInt();
    if (!pointOf(empire, point))
        return PracticeReply::refuse(refusal::kNotPossible);
    state["cards"] = Json::arrayValue;
    state["picks"] = 0;
    if (Json::Value alarm; meetsBeast(empire, alarm))
        return alarm;

    Json::Value order = ownSide(empire, kWarAdventure);
    addPirates(empire, order, point);
    addCaptain(order, empire.tables().record("vqdata_npcnew", captainOf(point)), kCaptainsSkill);

    PracticeReply reply = fight(empire, order);
    if (won(reply))
        celebrate(empire, point, reply.data);
    return reply;
}

PracticeReply pickCard(Empire& empire, const PracticeRequest& request)
{
    Json::Value& state = empire["campaign"];
    const int64_t card = request.number("r_id");
    const int picks = state["picks"].asInt();
    if (card < 1 || card > state["cards"].size() || picks > 1)
        return PracticeReply::refuse(refusal::kNotPossible);
    Json::Value& item = state["cards"][static_cast<int>(card - 1)];
    if (item.asInt() == 0)
        return PracticeReply::refuse(refusal::kNotPossible);
    if (const std::string missing = empire.pay({.crystal = picks * kPriceOfSecondCard}); !missing.empty())
        return PracticeReply::refuse(missing);
    state["picks"] = picks + 1;
    empire.addItem(item.asInt(), 1);
    Json::Value data;
    data["step"] = std::exchange(item, 0);
    return data;
}

/// Whose game ended before a card was picked finds one in the mailbox at the next start.
void sendLeftCard(Empire& empire, const PracticeRequest& request, PracticeReply&)
{
    constexpr int kLeftBehind = 44;
    Json::Value& state = empire["campaign"];
    if (request.id != "A01120" || state["cards"].empty())
        return;
    if (state["picks"].asInt() == 0)
        postGoods(empire, kLeftBehind, {.item = state["cards"][0].asInt(), .itemNumber = 1});
    state["cards"] = Json::arrayValue;
}

const FeatureHooks kCampaignHooks("campaign", {.afterAnswer = sendLeftCard});
const Answers kCampaignAnswers{{"A17000", status}, {"A17001", start}, {"A17002", battle}, {"A17003", pickCard}};
} // namespace
