// Skill chips for shards, shards from skill chips, and the two kinds of training chips for each other.

#include "practice/shared/Schedule.h"
#include "practice/world/World.h"

#include <algorithm>

namespace
{
constexpr int kShard = 200, kTrainingChip = 205, kMasterChip = 206;
constexpr int kCrystalsPerShard = 4;
// Indexed by the renewals already made in a round, so the length of this list is also their limit.
constexpr int kRenewalPrices[] = {10, 20, 30, 50, 80};
constexpr int kRenewals = std::ssize(kRenewalPrices);

const Schedule kStock("chip shop", {4 * kHour});

bool isSkillChip(const pugi::xml_node& item)
{
    return number(item, "type") == 9 && number(item, "attribute") > 10;
}

// Each chosen chip leaves the list of candidates, so the three places differ from each other. The
// new chips overwrite the old ones, and with them the zeros of places already sold.
void restock(Empire& empire)
{
    std::vector<int> chips;
    for (const pugi::xml_node& item : empire.tables().file("vqdata_item").children())
        if (isSkillChip(item))
            chips.push_back(static_cast<int>(number(item, "id")));
    for (int place = 0; place < 3; ++place) {
        const auto chosen = chips.begin() + empire.roll(0, static_cast<int>(chips.size()) - 1);
        empire["chip_shop"]["item"][place] = *chosen;
        chips.erase(chosen);
    }
}

/// Each round of the schedule brings new chips and all renewals.
Json::Value& shopOf(Empire& empire)
{
    Json::Value& shop = empire["chip_shop"];
    const int64_t round = kStock.turn(empire).round;
    // The first visit needs the test for null: a missing round reads as 0 and would pass for round
    // 0, leaving the shop without chips.
    if (shop.isNull() || shop["round"].asInt64() != round) {
        shop["round"] = whole(round);
        shop["renewed"] = 0;
        restock(empire);
    }
    return shop;
}

PracticeReply chipShop(Empire& empire, const PracticeRequest&)
{
    const Json::Value& shop = shopOf(empire);
    Json::Value data;
    data["step"] = kRenewals - shop["renewed"].asInt();
    data["step2"] = kRenewals;
    data["step6"] = whole(kStock.turn(empire).left);
    data["item"] = shop["item"];
    for (const int price : kRenewalPrices)
        data["cost"].append(price);
    data["strvalue3"] = std::to_string(empire.itemNumber(kShard)) + " " +
                        std::to_string(empire.itemNumber(kTrainingChip)) + " " +
                        std::to_string(empire.itemNumber(kMasterChip));
    return data;
}

PracticeReply renew(Empire& empire, const PracticeRequest& request)
{
    // The count of renewals picks the price before it grows: with 0 made the next costs 10
    // crystals, with 4 it costs 80, and with 5 the test below keeps the index inside the list.
    const int renewed = shopOf(empire)["renewed"].asInt();
    if (renewed >= kRenewals)
        return PracticeReply::refuse(refusal::kNotPossible);
    if (const std::string missing = empire.pay({.crystal = kRenewalPrices[renewed]}); !missing.empty())
        return PracticeReply::refuse(missing);
    shopOf(empire)["renewed"] = renewed + 1;
    restock(empire);
    return chipShop(empire, request);
}

PracticeReply buy(Empire& empire, const PracticeRequest& request)
{
    for (Json::Value& place : shopOf(empire)["item"]) {
        const int chip = place.asInt();
        // A sold place holds 0, so it must not match a request whose item_id is 0.
        if (chip == 0 || chip != request.number("item_id"))
            continue;
        const int64_t value = number(empire.tables().record("vqdata_item", chip), "value");
        const int64_t shards = std::min(value, empire.itemNumber(kShard));
        // Shards go first and crystals fill the gap: a chip of value 30 with 12 shards in store
        // costs 12 shards and 18 * 4 = 72 crystals.
        const Goods price{.crystal = (value - shards) * kCrystalsPerShard, .item = kShard, .itemNumber = shards};
        if (const std::string missing = empire.pay(price); !missing.empty())
            return PracticeReply::refuse(missing);
        empire.addItem(chip, 1);
        // The place stays empty until the next restock, so each offer sells once.
        place = 0;
        return chipShop(empire, request);
    }
    return PracticeReply::refuse(refusal::kGone);
}

// A number below 1 is refused here because `pay` would accept a price of nothing. `extract` counts
// on this when the player has none of the chip.
PracticeReply trade(Empire& empire, const Goods& given, const Goods& taken)
{
    if (given.itemNumber < 1 || !empire.pay(given).empty())
        return PracticeReply::refuse(refusal::kNotPossible);
    empire.gain(taken);
    Json::Value data;
    data["step2"] = whole(taken.itemNumber);
    return data;
}

/// A shard for each chip, as the question has said.
PracticeReply extract(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node item = empire.tables().record("vqdata_item", request.number("item_id"));
    if (!isSkillChip(item))
        return PracticeReply::refuse(refusal::kGone);
    const int chip = static_cast<int>(number(item, "id"));
    // Mode 1 asks for ten at once but takes what is there: 7 chips give 7 shards.
    const int64_t times = std::min<int64_t>(empire.itemNumber(chip), request.number("mode") == 1 ? 10 : 1);
    return trade(empire, {.item = chip, .itemNumber = times}, {.item = kShard, .itemNumber = times});
}

PracticeReply exchangeChips(Empire& empire, const PracticeRequest& request)
{
    // Ten training chips make one master chip, which gives back five, so a trade there and back
    // loses half.
    if (request.number("option") == 1)
        return trade(empire, {.item = kTrainingChip, .itemNumber = 10}, {.item = kMasterChip, .itemNumber = 1});
    return trade(empire, {.item = kMasterChip, .itemNumber = 1}, {.item = kTrainingChip, .itemNumber = 5});
}

const Answers kChipShopAnswers{
    {"A12860", chipShop}, {"A12861", renew}, {"A12862", buy}, {"A12863", extract}, {"A12864", exchangeChips}};
} // namespace
