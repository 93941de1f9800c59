// The effects of items. The inventory itself is the empire's part "C14000".

#include "practice/shared/Grants.h"
#include "practice/world/Heroes.h"
#include "practice/world/Planets.h"
#include "practice/world/Store.h"
#include "practice/world/Trons.h"
#include "practice/world/World.h"

#include <algorithm>

namespace
{
// The unnumbered names count on from kBooster, so kTronCasket is 7 and kActionPoints is 8.
// `useItem` compares these numbers with the "type" in the item's record.
enum ItemType { kSupply = 4, kBooster = 6, kTronCasket, kActionPoints, kCube = 11 };
constexpr int kMasterChip = 206;
constexpr const char* kTooFewPieces = "14001";
constexpr int64_t kMostAtOnce = 999;

/// One request's use of an item that the empire owns.
struct Use {
    Empire& empire;
    pugi::xml_node item;
    int64_t times;

    int id() const { return static_cast<int>(number(item, "id")); }
    int attribute() const { return static_cast<int>(number(item, "attribute")); }
    int value() const { return static_cast<int>(number(item, "value")); }
    // `times` has 64 bits, so the product is worked out in 64 bits although `value()` is an int.
    int64_t amount() const { return value() * times; }
};

// Steps that the caller leaves out are still sent, as 0.
Json::Value steps(int64_t step, int64_t step2 = 0, int64_t step3 = 0)
{
    Json::Value data;
    data["step"] = whole(step);
    data["step2"] = whole(step2);
    data["step3"] = whole(step3);
    return data;
}

PracticeReply gained(const Use& use, const Goods& goods, const Json::Value& data)
{
    use.empire.gain(goods);
    return data;
}

// The materials are paid for all the boxes together, before the first reward is drawn. A box that
// needs 2 of a material takes 20 of it when ten are opened.
PracticeReply openBoxes(const Use& use)
{
    for (const std::string row : {"1", "2", "3"}) {
        const Goods material{.item = static_cast<int>(number(use.item, ("need_item_id" + row).c_str())),
                             .itemNumber = number(use.item, ("need_item_num" + row).c_str()) * use.times};
        if (!use.empire.pay(material).empty())
            return PracticeReply::refuse(refusal::kNotPossible);
    }
    // Equal rewards are merged into one entry. Draws of 7, 9 and 7 are sent as rid 7 with num 2
    // and rid 9 with num 1.
    std::map<int, int> drawn;
    for (int64_t box = 0; box < use.times; ++box)
        for (const int rid : grantReward(use.empire, use.value()))
            ++drawn[rid];
    Json::Value data;
    for (const auto& [rid, times] : drawn) {
        Json::Value& entry = data["reward_rcv_list"].append(Json::objectValue);
        entry["rid"] = rid;
        entry["num"] = times;
    }
    return data;
}

/// Makes as many wholes as there are pieces for. `useItem` has taken `times` pieces already.
PracticeReply joinPieces(const Use& use)
{
    // This is the divisor below, so it must be at least 1.
    const int64_t needed = std::max<int64_t>(number(use.item, "level"), 1);
    // The pieces already taken are added back, so the whole stock counts however many were asked
    // for. With 25 pieces, 10 needed and one used, 24 are left and (24 + 1) / 10 makes 2 wholes.
    // The correction below is then 1 - 20 = -19, which leaves 5 pieces.
    const int64_t wholes = (use.empire.itemNumber(use.id()) + use.times) / needed;
    if (wholes == 0)
        return PracticeReply::refuse(kTooFewPieces);
    use.empire.addItem(use.id(), use.times - wholes * needed);
    return gained(use, {.item = use.value(), .itemNumber = wholes}, steps(use.value(), wholes));
}

PracticeReply callHero(const Use& use)
{
    constexpr int kChipsInstead = 5;
    // The hero is made before anything is decided, because its image tells whether the empire has
    // it already. If so, it isn't welcomed: chips are gained instead, and the third step is 1.
    const Json::Value called = use.empire.recruit(use.value());
    for (const Json::Value& hero : use.empire["C16000"]["hero_list"])
        if (hero["image"] == called["image"])
            return gained(use, {.item = kMasterChip, .itemNumber = kChipsInstead},
                          steps(kMasterChip, kChipsInstead, 1));
    welcome(use.empire, called);
    return steps(use.value());
}

PracticeReply openCasket(const Use& use)
{
    constexpr int kTypes[] = {11, 12, 13, 14, 21, 22, 23, 24};
    Json::Value data = steps(use.id());
    // The division is between integers, so of the rolls 0 to 3 only a 3 adds one to the value. A
    // null tron means that none was granted, and the request is refused.
    data["tron"] = grantTron(use.empire, kTypes[use.empire.roll(0, 7)], use.value() + use.empire.roll(0, 3) / 3);
    return data["tron"].isNull() ? PracticeReply::refuse(refusal::kTronsFull) : data;
}

/// Designs are cubes too; their value names a technology.
PracticeReply openCubes(const Use& use)
{
    constexpr int kInADesign = 50;
    // With attribute 1 the value is an amount. With another attribute it isn't one, so each cube
    // counts a fixed 50: three give 150.
    const int64_t amount = use.attribute() == 1 ? use.amount() : kInADesign * use.times;
    return gained(use, {.dark = amount}, steps(amount));
}

PracticeReply useSupply(const Use& use)
{
    constexpr int kShardsInASack = 5;
    const int64_t amount = use.amount();
    switch (use.attribute()) {
    case 210:
        // Here the value is the id of the item to hand out, so `amount` has no meaning in this
        // case.
        return gained(use, {.item = use.value(), .itemNumber = kShardsInASack * use.times},
                      steps(use.value(), kShardsInASack * use.times));
    case 211:
        return joinPieces(use);
    case 301:
    case 302:
        findPlanet(use.empire);
        return steps(use.id());
    case 500:
        return gained(use, {.gold = amount}, steps(amount));
    case 600:
        return gained(use, {.mineral = amount}, steps(amount));
    case 700:
        return gained(use, {.element1 = amount, .element2 = amount, .element3 = amount}, steps(amount, amount, amount));
    // A single element reports its amount in the second step and leaves the first at 0, unlike
    // gold or mineral.
    case 710:
        return gained(use, {.element1 = amount}, steps(0, amount));
    case 720:
        return gained(use, {.element2 = amount}, steps(0, amount));
    case 730:
        return gained(use, {.element3 = amount}, steps(0, amount));
    case 740:
        return gained(use, {.dark = amount}, steps(amount));
    case 750:
        return gained(use, {.crystal = amount}, steps(amount));
    case 800: // the breakthrough notices it
        return steps(use.id());
    case 1000:
        return openBoxes(use);
    case 5000:
        return callHero(use);
    default:
        return PracticeReply::refuse(refusal::kNotPossible);
    }
}

PracticeReply useItem(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node item = empire.tables().record("vqdata_item", request.number("item_id"));
    // An item without a record counts as not owned, so it gets the same refusal as one that has
    // run out.
    const int64_t owned = item ? empire.itemNumber(static_cast<int>(number(item, "id"))) : 0;
    if (owned < 1)
        return PracticeReply::refuse(refusal::kGone);
    const bool all = request.number("option") == 1 || request.id == "A14011";
    // Using all is capped: of 1500 owned, 999 are used and 501 stay. Otherwise it is one, which
    // the check above has shown to be there.
    const Use use{empire, item, all ? std::min(owned, kMostAtOnce) : 1};
    // The items are taken before their effect. `joinPieces` relies on this order when it adds
    // `times` back to the stock.
    empire.addItem(use.id(), -use.times);
    switch (number(item, "type")) {
    case kSupply:
        return useSupply(use);
    case kBooster:
        lengthenBooster(empire, use.attribute(), use.amount());
        return steps(use.id());
    case kTronCasket:
        return openCasket(use);
    case kActionPoints:
        return gained(use, {.ap = use.amount()}, steps(use.id()));
    case kCube:
        return openCubes(use);
    default:
        return PracticeReply::refuse(refusal::kNotPossible);
    }
}

/// This galaxy looks the same from every corner.
PracticeReply warp(Empire& empire, const PracticeRequest& request)
{
    const pugi::xml_node item = empire.tables().record("vqdata_item", request.number("item_id"));
    if (number(item, "attribute") != 99999)
        return PracticeReply::refuse(refusal::kGone);
    // `pay` answers with an empty string when the price was paid, and otherwise with the code for
    // the refusal.
    const std::string missing = empire.pay({.item = static_cast<int>(number(item, "id")), .itemNumber = 1});
    return missing.empty() ? PracticeReply() : PracticeReply::refuse(missing);
}

// Two requests share `useItem`, which tells them apart by the request's id: A14011 uses all
// without needing the option.
const Answers kInventoryAnswers{{"A14010", useItem}, {"A14011", useItem}, {"A01999", warp}};
} // namespace
