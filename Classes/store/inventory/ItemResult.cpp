/*
 * Works out how the result of a used item is presented: form of the popup, picture, title, text
 * and sound. The constructor picks the form from the item's kind and then, where one gain is to be
 * shown, asks gainOf for picture and text; that tries the fixed ids first and the type and
 * attribute of the table afterwards. What the two yield numbers mean depends on the item: the
 * first may be an amount, or an id whose amount is the second.
 */
#include "store/inventory/ItemResult.h"

#include "core/Format.h"
#include "core/Store.h"
#include "data/DataItem.h"
#include "data/Terms.h"

namespace
{
struct Gain {
    std::string image, text;
};

bool within(int value, int first, int last)
{
    return value >= first && value <= last;
}

std::string icon(const std::string& resource)
{
    return "img/icon/i-r-" + resource + ".png";
}

std::string counted(const std::string& name, int amount)
{
    return name + " " + std::to_string(amount);
}

/// A few items are known by their ids, whatever the table says of them.
std::optional<Gain> gainById(int id, int first, int second)
{
    if (within(id, 411, 413))
        return Gain{icon("gold-a"), counted(term("gold"), first)};
    if (within(id, 421, 423))
        return Gain{icon("mineral-a"), counted(term("mineral"), first)};
    // The empty result sends gainOf on to the type and attribute of the table.
    if (!within(id, 301, 303) && !within(id, 451, 453) && !within(id, 461, 463) && !within(id, 471, 473))
        return {};
    // For these ids a first number from 0 to 2 is the index of an element; anything else is taken
    // as an item's id.
    if (!within(first, 0, 2))
        return Gain{Terms::getMyItemMiniImagePath(first), counted("", second)};
    // The index counts from 0, pictures and terms from 1: first 1 and second 50 give the picture
    // "met-2" and the term "element2" followed by 50.
    const std::string element = std::to_string(first + 1);
    return Gain{icon("met-" + element), counted(term("element" + element), second)};
}

Gain gainOf(const Item& item, int first, int second)
{
    if (const std::optional<Gain> gain = gainById(item.id, first, second))
        return *gain;
    if (item.type == Item::kCube)
        return {icon("dark"), counted(term("result_get_dark"), first)};
    if (item.is(Item::kDarkMatter) || item.is(Item::kCrystals))
        return {icon(item.is(Item::kCrystals) ? "crystal" : "dark"), number_format(first)};
    // Stands before the switch, so that a yield naming a known item with an amount is shown as
    // that item, whatever the attribute of the one used. A hero card is read this way even if a
    // number is 0.
    if (item.is(Item::kHeroCard) || (first != 0 && second != 0 && DataItem::isVailedId(first)))
        return {Terms::getMyItemMiniImagePath(first), counted(DataItem::getNameById(first), second)};
    switch (item.attribute) {
    case Item::kGold:
        return {icon("gold-a"), number_format(first)};
    case Item::kMineral:
        return {icon("mineral-a"), number_format(first)};
    case Item::kElement1:
    case Item::kElement2:
    case Item::kElement3:
        // For kElement2 this is (720 - 700) / 10 = 2, the picture "met-2". The amount is the
        // second number here, unlike gold and mineral.
        return {icon("met-" + std::to_string((item.attribute - Item::kElements) / 10)), number_format(second)};
    }
    return {Terms::getMyItemMiniImagePath(first), ""};
}

const char* soundOf(const Item& item)
{
    // An empty name means silence; ItemUse then plays nothing.
    if (item.type == Item::kHeroItem)
        return "";
    if (item.type == Item::kSupply && within(item.attribute, 300, 399))
        return "popup_newplanet";
    if ((item.type == Item::kSupply && within(item.attribute, 500, 799)) || item.type == Item::kCube)
        return "popup_resourceacq";
    if (item.type == Item::kSupply && within(item.attribute, 900, 998))
        return "popup_itemacq";
    if (item.type == Item::kBooster && within(item.attribute, 1, 6))
        return "popup_booster";
    return item.type == Item::kActionPoints ? "popup_aprecover" : "sound_market_buy3";
}
} // namespace

ItemResult::ItemResult(const Item& item, const ItemYield& yield)
    : title(item.field("msg_result")), sound(soundOf(item)), bringsNewHero(item.is(Item::kHeroCard) && yield.third == 0)
{
    // The range from kHeroItem to kTronCasket covers the types 5 to 7, boosters included.
    const bool isDone = item.bringsPlanet() || within(item.type, Item::kHeroItem, Item::kTronCasket) ||
                        item.id == Item::kApItemId || bringsNewHero;
    form = item.is(Item::kElements) ? kThreeElements : isDone ? kDone : kReceived;
    // Image and text stay empty for a new hero and for the three elements, whose amounts ItemUse
    // passes to the popup separately.
    if (bringsNewHero) {
        title = term("result_hero_hire");
    } else if (form != kThreeElements) {
        const Gain gain = gainOf(item, yield.first, yield.second);
        image = gain.image;
        text = gain.text;
    }
}
