#include "core/Recharges.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Requests.h"
#include "core/Shared.h"
#include "core/VeskPlatformModule.h"
#include "core/Waiting.h"
#include "data/DataMarket.h"
#include "engine/scene/Director.h"

#include <algorithm>

Recharges& recharges()
{
    return shared<Recharges>();
}

static int crystals()
{
    return store("info.user.credit").integer();
}

/// How often the player has bought the item; nothing where the price list doesn't tell.
static std::optional<int> timesBought(int code)
{
    for (const JsonView price : store("C12820.price_list"))
        if (price.at("code").integer() == code)
            return price.at("buy").integer();
    return {};
}

void Recharges::begin(int code)
{
    mTapped = {code, 0, timesBought(code)};
}

void Recharges::forget()
{
    mPurchases.clear();
    mTapped = {};
}

void Recharges::waitQsdkRecharge(int code, int tries)
{
    if (code >= 1 && tries >= 1) {
        const Purchase tapped = std::exchange(mTapped, {});
        mPurchases.push_back({code, tries, tapped.code == code ? tapped.before : timesBought(code)});
        if (mPurchases.size() == 1)
            askSoon();
    } else if (isWaiting() && --mPurchases.front().tries > 0) {
        askSoon();
    } else if (isWaiting()) {
        mPurchases.pop_front();
        commonErrorPopup1("926");
        if (isWaiting())
            askSoon();
    }
}

void Recharges::askSoon()
{
    mCrystalsBefore = crystals();
    waiting().showWaitingTimer(15);
    mainScheduler().once(Callback<float>(this, &Recharges::ask), 1.5f);
}

void Recharges::ask(float)
{
    const auto failed = [this](const Reply& reply) {
        if (reply.isLost()) // it has been asked for again and again
            forget();
        else
            waitQsdkRecharge(0, 0);
    };
    if (isWaiting()) // the player may have gone back to the title
        requestShopPrices({this, &Recharges::receivePrices}, {.otherwise = {this, failed}});
}

/// The list also tells of crystals that came before the kit's word, or have been spent since.
bool Recharges::hasCome() const
{
    const Purchase& next = mPurchases.front();
    return mCrystalsBefore < crystals() || (next.before && timesBought(next.code) > next.before);
}

void Recharges::receivePrices()
{
    features::showNewPrices();
    if (!isWaiting())
        return;
    traceLine("crystal before=%d -> after=%d", mCrystalsBefore, crystals());
    if (!hasCome())
        return waitQsdkRecharge(0, 0);
    while (isWaiting() && hasCome()) { // several may have arrived together
        const Purchase purchase = mPurchases.front();
        const bool isDoubled = purchase.before.value_or(0) == 0; // as the first of its kind
        mPurchases.pop_front();
        for (Purchase& next : mPurchases)
            if (next.code == purchase.code && next.before)
                ++*next.before;
        platformModule().moduleFunc("javaIapBuyFinish");
        features::finishPurchase(nullptr, purchase.code, isDoubled);
        const int brought = DataMarket::getDataByCode(purchase.code, "amount").number() * (isDoubled ? 2 : 1);
        mCrystalsBefore = std::min(mCrystalsBefore + brought, crystals());
    }
    if (isWaiting())
        askSoon();
}
