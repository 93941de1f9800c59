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

void Recharges::begin()
{
    if (!isWaiting())
        mCrystalsBefore = crystals();
}

void Recharges::forget()
{
    mPurchases.clear();
    mCrystalsBefore = kUnknown;
}

void Recharges::waitQsdkRecharge(int code, int tries)
{
    if (code >= 1 && tries >= 1) {
        mPurchases.push_back({code, tries});
        if (mPurchases.size() == 1)
            beginNext();
    } else if (isWaiting() && --mPurchases.front().tries > 0) {
        askSoon();
    } else if (isWaiting()) {
        mPurchases.pop_front();
        commonErrorPopup1("926");
        beginNext();
    }
}

void Recharges::beginNext()
{
    if (!isWaiting())
        return;
    mIsDoubled = true;
    for (const JsonView price : store("C12820.price_list"))
        if (price.at("code").integer() == mPurchases.front().code)
            mIsDoubled = !price.at("buy").flag();
    askSoon();
}

void Recharges::askSoon()
{
    mCrystalsBefore = std::min(mCrystalsBefore, crystals());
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

void Recharges::receivePrices()
{
    features::showNewPrices();
    if (!isWaiting())
        return;
    const int after = crystals();
    traceLine("crystal before=%d -> after=%d", mCrystalsBefore, after);
    if (mCrystalsBefore >= after)
        return waitQsdkRecharge(0, 0);
    while (isWaiting() && mCrystalsBefore < after) { // several may have arrived together
        const int code = mPurchases.front().code, before = mCrystalsBefore;
        const bool isDoubled = mIsDoubled;
        mPurchases.pop_front();
        platformModule().moduleFunc("javaIapBuyFinish");
        features::finishPurchase(nullptr, code, isDoubled);
        beginNext();
        const int brought = DataMarket::getDataByCode(code, "amount").number() * (isDoubled ? 2 : 1);
        mCrystalsBefore = std::min(before + brought, after);
    }
}
