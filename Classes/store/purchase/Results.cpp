/*
 * Shows the yield of a purchase as a chain of popups, in which the button of one opens the next. A
 * message comes first; a starter package then lists its resources, its items and its hero, other
 * packages list their items, and an exchange of medals shows the prize. Purchases for money begin
 * with the list itself. Each step hands the same Purchase on, and the redraw hangs on the end of a
 * package's chain.
 */
#include "store/purchase/Results.h"

#include "core/Format.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "hero/HeroRecord.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskActionPopup.h"
#include "store/ItemSlots.h"
#include "store/StoreApi.h"
#include "store/StoreRecord.h"
#include "store/inventory/Item.h"
#include "store/products/VeskMarketShopDetailStarterOne.h"

namespace
{
constexpr int kBought = 50, kBoughtWithPicture = 51;
constexpr const char* kCrystalIcon = "img/icon/i-r-crystal-a.png";

/// A step that runs whether or not the list is still there.
Callback<> step(void (*next)(const Purchase&), const Purchase& purchase)
{
    // The purchase is captured by value, because the caller's reference is gone by the time the
    // player presses the button.
    return {&session(), [next, purchase] { next(purchase); }};
}

// An item for action points is drawn by its own id, or by kApItemId if that is 0. Resource shelves
// have fixed icons, and shelf 402 gives picture 506 + 402 - 401 = 507. An empty result makes
// announce() take the kind of popup without a picture.
std::string pictureOf(const Offer& offer)
{
    constexpr int kFirstInvitationShelf = 401, kLastInvitationShelf = 403, kFirstInvitation = 506;
    constexpr std::pair<int, const char*> kResources[] = {
        {shelf::kGold, "gold-a"}, {shelf::kMineral, "mineral-a"},
        {111, "met-1"},           {112, "met-2"},
        {113, "met-3"},           {114, "dark"},
    };
    if (offer.category == category::kApItems) {
        const int id = numberOf(offer.product, "item_id");
        return Terms::getMyItemMiniImagePath(id ? id : Item::kApItemId);
    }
    for (const auto& [group, icon] : kResources)
        if (offer.group() == group)
            return format("img/icon/i-r-%s.png", icon);
    if (offer.group() >= kFirstInvitationShelf && offer.group() <= kLastInvitationShelf)
        return Terms::getMyItemMiniImagePath(kFirstInvitation + offer.group() - kFirstInvitationShelf);
    return "";
}

void announce(const Purchase& purchase, const std::string& picture, const Callback<>& then)
{
    playSound("popup_purchase");
    VeskActionPopup* popup = sharedPopups().showActionPopup(picture.empty() ? kBought : kBoughtWithPicture);
    // Without a popup there is no button to carry `then`, so the chain stops here.
    if (!popup)
        return;
    const std::string message = purchase.offer.field("msg_result");
    // A server number of 0 means that there is none, and the message stays as it is written.
    popup->setActionData(picture, "",
                         purchase.serverNumber ? replaceString(message, "{{server_data}}", purchase.serverNumber)
                                               : message);
    popup->setButton0KCallback(then);
}

struct Line {
    std::string picture, caption;
};

void showLines(const std::string& heading, const std::vector<Line>& lines, const Callback<>& then = {})
{
    VeskActionItemAcquirePopup* popup = sharedPopups().showActionItemAcquirePopup();
    if (!popup)
        return;
    popup->setActionData("", heading);
    for (const Line& line : lines)
        popup->insertItem(line.picture, line.caption);
    popup->setButton0KCallback(then);
}

/// `id`: which of an entry's two numbers names the item.
std::vector<Line> linesOf(const std::vector<PackItem>& items, int PackItem::*id)
{
    std::vector<Line> lines;
    // Entries without a positive number for the item, or without a count, are dropped, so the
    // result can be empty.
    for (const PackItem& item : items)
        if (item.*id > 0 && !item.number.empty())
            lines.push_back(
                {Terms::getMyItemMiniImagePath(item.*id), DataItem::getNameById(item.*id) + "\n X" + item.number});
    return lines;
}

// --- Packages ---

void starterPackResultHero(const Purchase& purchase)
{
    showHeroReceived(VeskMarketShopDetailStarterOne::genHeroJson(purchase.offer.code()), purchase.redraw);
}

void starterPackResultNext(const Purchase& purchase)
{
    const std::vector<Line> lines = linesOf(packItemsOf(purchase.offer.product), &PackItem::id);
    showLines(term("result_get_item"), lines, lines.empty() ? purchase.redraw : step(starterPackResultHero, purchase));
}

void showStarterPackResult(const Purchase& purchase)
{
    // The first name is the field in the package and also the key of the caption, the second is
    // part of the icon's file name: "element1" leads to "img/icon/i-r-met-1.png".
    constexpr std::pair<const char*, const char*> kResources[] = {
        {"gold", "gold"}, {"mineral", "mineral"}, {"element1", "met-1"}, {"element2", "met-2"}, {"element3", "met-3"}};
    std::vector<Line> lines;
    // A resource that the package lacks comes back as an empty text and gets no line.
    for (const auto& [resource, icon] : kResources)
        if (const std::string amount = DataMarket::getPackDataByCode(purchase.offer.code(), resource); !amount.empty())
            lines.push_back({format("img/icon/i-r-%s.png", icon), term(resource) + "\n" + number_format(amount)});
    showLines(term("result_get_resource"), lines, step(starterPackResultNext, purchase));
}

void showLevelPackResult(const Purchase& purchase)
{
    // The items of these packages are named by the entry's icon number, where a starter package
    // uses the id.
    showLines(term("result_get_item"), linesOf(packItemsOf(purchase.offer.product), &PackItem::icon), purchase.redraw);
}

void showMedalPrize(const Purchase&)
{
    // The prize was drawn by the server, so the offer can't tell it. The Purchase is taken only to
    // fit the signature that step() expects.
    const MedalPrize prize;
    const int value = prize.value;
    switch (prize.kind) {
    case MedalPrize::kItem:
        return showLines(term("result_get_item"),
                         {{Terms::getMyItemMiniImagePath(value),
                           DataItem::getNameById(value) + " x " + std::to_string(prize.count)}});
    case MedalPrize::kHero:
        return showHeroReceived(specialHeroRecord(value, value));
    case MedalPrize::kCrystals:
        return showLines(term("result_get_crystal"), {{kCrystalIcon, std::to_string(value)}});
    }
}
} // namespace

void showPurchaseResult(const Purchase& purchase)
{
    const int kind = purchase.offer.category;
    // Stays empty for everything but packages, so for other products the chain ends with the
    // announcement.
    Callback<> then;
    if (kind == category::kStarter)
        then = step(showStarterPackResult, purchase);
    else if (kind == category::kLevelPack || kind == category::kEventPack)
        then = step(showLevelPackResult, purchase);
    announce(purchase, pictureOf(purchase.offer), then);
}

void showMedalExchangeResult(const Purchase& purchase)
{
    announce(purchase, "", step(showMedalPrize, purchase));
}

void showCrystalResultPopup(int code, bool doubled, const Callback<>& then)
{
    playSound("popup_purchase");
    const pugi::xml_node product = DataMarket::getDataNodeByCode(code);
    std::vector<Line> lines = linesOf(bonusItemsOf(product), &PackItem::icon);
    // Widened to 64 bits before the doubling. An amount of 500 reads "X1000" when doubled; the
    // bonus items keep their own counts.
    const int64_t crystals = int64_t{numberOf(product, "amount")} * (doubled ? 2 : 1);
    // A code without a product gets no line for crystals, and the heading below falls back to the
    // general term. Otherwise the crystals stand before the bonus items.
    if (product)
        lines.insert(lines.begin(), {kCrystalIcon, term("crystal") + "\n X" + std::to_string(crystals)});
    showLines(product ? textOf(product, "msg_result") : term("result_get_item"), lines, then);
}
