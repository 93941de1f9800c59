/*
 * Carries a confirmed purchase to the server, or to the phone's store if no request fits and the
 * product costs money. The server's answer leads to bought(), which reports the purchase, brings
 * stored values up to date and opens the result popups. The callbacks hold their own copy of the
 * purchase and are tied to the session, so they need neither the popup nor the list.
 */
#include "store/purchase/Purchase.h"

#include "core/LostAnswer.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/StoreWriting.h"
#include "core/VeskPlatformModule.h"
#include "hero/HeroRecord.h"
#include "platform/TrackingKit.h"
#include "store/purchase/Results.h"
#include "store/shop/VeskMarketScene.h"

namespace
{
/// A request that buys something, and what it calls the product's shelf and code.
struct Counter {
    const char* request;
    const char* endpoint;
    // Null when the request doesn't take the shelf, as with gold; sendBuy() then leaves the
    // argument out. The same holds for the code's name.
    const char* groupName;
    const char* codeName;
};

// Most kinds are told by their category, but gold and mineral by their shelf, which is why they
// are tested after the switch. An empty result isn't an error: sendBuy() goes on to ask whether
// the product costs money.
std::optional<Counter> counterOf(const Offer& offer)
{
    switch (offer.category) {
    case category::kActionPoints:
        return Counter{"A12000", "/_content/buy_ap_toCredit.php", nullptr, "item_code"};
    case category::kBoosters:
    case category::kShields:
        return Counter{"A12100", "/_content/buy_booster_toCredit.php", "item_id", "item_code"};
    case category::kStarter:
        return Counter{"A12830", "/_content/buy_starter.php", "item_id", "item_code"};
    case category::kLevelPack:
    case category::kEventPack:
        return Counter{"A12851", "/_content/buy_special.php", "id", "code"};
    case category::kHeroItems:
    case category::kApItems:
    case category::kItems:
        return Counter{"A12800", "/_content/buy_shop_item.php", "sub_id", "sub_code"};
    case category::kElements:
        return Counter{"A12810", "/_content/buy_element_toCash.php", "sub_id", "sub_code"};
    case category::kDarkMatter:
        return Counter{"A12865", "/_content//buy_dark.php", "id", "code"};
    }
    if (offer.group() == shelf::kGold)
        return Counter{"A12600", "/_content/buy_gold_toCredit.php", nullptr, "item_code"};
    if (offer.group() == shelf::kMineral)
        return Counter{"A12400", "/_content/buy_mineral_toCredit.php", nullptr, "item_code"};
    if (offer.category == category::kMedals)
        return Counter{"A12840", "/_content/exchange_warpoint.php", nullptr, nullptr};
    return {};
}

void report(const Offer& offer)
{
    tracking().trackEvent("crystal", textOf(offer.product.parent().parent(), "name"), offer.field("amount").number(),
                          offer.field("sale_price").number());
    if (offer.category == category::kStarter)
        platformModule().analyticEvent("purchase_starter_" + std::to_string(offer.code()), "", 0);
    // The daily count is lowered in the scene, and only for codes that count towards it. When the
    // player has left the market there is nothing to lower or redraw.
    if (VeskMarketScene* scene = VeskMarketScene::running(); scene && countsTowardsDailyLimit(offer.code())) {
        scene->decreaseChinaMarketLimitLeft(1);
        scene->updateChinaMarketLimitInfo();
    }
}

/// The recruiting office counts its invitations from the stored hero list, which the reply doesn't renew.
void countInvitations(int code)
{
    constexpr struct {
        int code;
        const char* stock;
        int more;
    } kBought[] = {{4011, kInvitations[0], 1},
                   {4012, kInvitations[0], 5},
                   {4021, kInvitations[1], 1},
                   {4022, kInvitations[1], 5},
                   {4031, kInvitations[2], 1}};
    // Code 4012 adds 5 to the first stock, so 7 becomes 12. A code that isn't in the table changes
    // nothing.
    for (const auto& invitation : kBought)
        if (invitation.code == code)
            putStore(invitation.stock, Json::Int64{store(invitation.stock).integer()} + invitation.more);
}

// An exchange of medals leaves early: it isn't reported, and its prize has popups of its own.
// Boosters and shields are redrawn here, after the store is written, so the list finds the new
// values. Packages are redrawn later, from the last of their popups.
void bought(const Purchase& purchase)
{
    const int kind = purchase.offer.category;
    if (kind == category::kMedals) {
        purchase.redraw();
        return showMedalExchangeResult(purchase);
    }
    report(purchase.offer);
    if (kind == category::kHeroItems)
        countInvitations(purchase.offer.code());
    if (kind == category::kBoosters || kind == category::kShields) {
        putStore("C12100", store("info").json());
        purchase.redraw();
    }
    showPurchaseResult(purchase);
}
} // namespace

void sendBuy(const Purchase& purchase)
{
    const Offer& offer = purchase.offer;
    if (const std::optional<Counter> counter = counterOf(offer)) {
        std::vector<Argument> arguments;
        if (counter->groupName)
            arguments.emplace_back(counter->groupName, offer.group());
        if (counter->codeName)
            arguments.emplace_back(counter->codeName, offer.code());
        const auto tell = [purchase] { bought(purchase); };
        const bool isDraw = offer.category == category::kMedals; // only the answer tells the prize
        // The balance that pays for the purchase, medals for a draw and credits for the rest. It
        // serves as the sign of whether an order went through when its answer is lost.
        const auto means = [isDraw] { return store(isDraw ? "info.user.medal_num" : "info.user.credit").number(); };
        // The results of other purchases are built from the offer and the product data, so they
        // can be shown in full even without the answer.
        const auto tellLate = [isDraw, tell] {
            if (isDraw)
                tellUnseen();
            else
                tell();
        };
        order(counter->request, counter->endpoint, arguments,
              {.ifLost = tellIfDone(&session(), requestStatus, hasFallen(means), tellLate, purchase.redraw),
               .done = {&session(), tell}});
    } else if (category::costsMoney(offer.category)) {
        // No callback goes along with buyItem(), so this Purchase ends here. The result of a
        // purchase for money is shown by features::finishPurchase() from the item's code.
        if (VeskMarketScene* scene = VeskMarketScene::running())
            scene->holdBackKey();
        platformModule().buyItem(offer.code(), false);
    }
}
