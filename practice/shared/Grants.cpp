/*
 * Turns table rewards into goods, pays them out or posts them as gifts, and reads gifts back into
 * goods. Both directions go through one table that ties each kind of goods to its reward type and
 * its mailbox code. `postGoods` and `goodsOfGift` must therefore agree on the layout of a gift's
 * data.
 */
#include "practice/shared/Grants.h"

#include "core/Store.h"
#include "engine/services/Http.h"
#include "practice/world/World.h"

namespace
{
/// The reward table and the mailbox each number the goods in their own way.
constexpr struct {
    // The member that holds the amount, so that one loop can read or fill any kind. The two codes
    // differ for some: crystals are 3 as a reward but 6 in a gift.
    int64_t Goods::*amount;
    int rewardType;
    int giftCode;
} kNumberings[] = {
    {&Goods::gold, 1, 1},     {&Goods::mineral, 2, 2},  {&Goods::crystal, 3, 6}, {&Goods::element1, 4, 3},
    {&Goods::element2, 5, 4}, {&Goods::element3, 6, 5}, {&Goods::dark, 7, 8},    {&Goods::itemNumber, 9, 7},
};
constexpr int kAllOfIt = 1;
constexpr int kActionPointGift = 1;
} // namespace

Goods goodsOf(const pugi::xml_node& reward)
{
    // The item code is copied whatever the type; only the amount tells whether an item is meant.
    Goods goods{.item = static_cast<int>(number(reward, "code"))};
    for (const auto& kind : kNumberings)
        if (kind.rewardType == number(reward, "type"))
            goods.*kind.amount = number(reward, "num");
    return goods;
}

std::vector<int> grantReward(Empire& empire, int64_t id)
{
    const pugi::xml_node entry = empire.tables().record("vqdata_reward", id);
    std::vector<int> granted;
    for (const pugi::xml_node& reward : entry.child("rewards").children())
        granted.push_back(static_cast<int>(number(reward, "rid")));
    // `roll` gets the first and last index. The check for an empty list keeps it from a range that
    // ends at -1, and the index from an empty vector.
    if (number(entry, "r_type") != kAllOfIt && !granted.empty())
        granted = {granted[empire.roll(0, static_cast<int>(granted.size()) - 1)]};
    for (const int rid : granted)
        grantCard(empire, id, rid);
    return granted;
}

// Pays every card of the entry that has this rid, so rids have to be distinct within an entry.
void grantCard(Empire& empire, int64_t id, int rid)
{
    for (const pugi::xml_node& reward : empire.tables().record("vqdata_reward", id).child("rewards").children())
        if (number(reward, "rid") == rid)
            empire.gain(goodsOf(reward));
}

int postGift(Empire& empire, int kind, const std::vector<int64_t>& data, const std::string& name)
{
    Json::Value gift;
    gift["id"] = empire.nextId();
    gift["type"] = kind;
    gift["time"] = whole(empire.now());
    gift["name"] = escapeQuery(name);
    gift["data"] = Json::arrayValue;
    // The values travel as text, also the numbers.
    for (const int64_t value : data)
        gift["data"].append(std::to_string(value));
    Json::Value& box = empire["C11400"]["giftbox_list"];
    box.append(gift);
    // The notice shows how many gifts the box holds, not just the new one.
    empire["ntf"]["gift"] = box.size();
    return gift["id"].asInt();
}

void postGoods(Empire& empire, int kind, const Goods& goods, const std::string& name)
{
    // Action points have no code in the table; their gift holds the bare amount and has its own
    // kind, whatever `kind` says.
    if (goods.ap > 0)
        postGift(empire, kActionPointGift, {goods.ap}, name);
    // Each amount above 0 becomes a gift of its own: 50 crystals give [6, 50, 0], two items give
    // [7, 2, item].
    for (const auto& good : kNumberings)
        if (const int64_t amount = goods.*good.amount; amount > 0)
            postGift(empire, kind, {good.giftCode, amount, good.amount == &Goods::itemNumber ? goods.item : 0}, name);
}

Goods goodsOfGift(const Json::Value& gift)
{
    const JsonView data = JsonView(gift).at("data");
    // The kind decides how the data is read: here the first value is the amount, elsewhere it is a
    // code.
    if (gift["type"] == kActionPointGift)
        return {.ap = data.at(0).number()};
    Goods goods;
    for (const auto& good : kNumberings)
        if (good.giftCode == data.at(0).number())
            goods.*good.amount = data.at(1).number();
    goods.item = goods.itemNumber ? data.at(2).integer() : 0;
    return goods;
}

bool hasTitle(Empire& empire, int id)
{
    return holds(empire.tree()["C18001"]["id_list"], id);
}

void grantTitle(Empire& empire, int id)
{
    const pugi::xml_node title = empire.tables().record("vqdata_nick", id);
    // Checked before anything is added, so a title pays its crystals only once and an unknown id
    // changes nothing.
    if (!title || hasTitle(empire, id))
        return;
    empire["C18001"]["id_list"].append(id);
    empire.info()["title_up"].append(std::to_string(id));
    empire.gain({.crystal = number(title, "crystal")});
}
