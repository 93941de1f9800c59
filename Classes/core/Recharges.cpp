// A purchase whose crystals are still on their way.

#include "core/Recharges.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Purchases.h"
#include "core/Requests.h"
#include "core/Shared.h"
#include "core/Waiting.h"
#include "engine/scene/Director.h"

#include <deque>

static std::deque<std::pair<int, int>> nextRecharges; // codes and tries

Recharges& recharges()
{
    return shared<Recharges>();
}

void Recharges::waitQsdkRecharge(int code, int tries)
{
    if (code >= 1 && tries >= 1) {
        if (rechargeCode != 0) {
            nextRecharges.emplace_back(code, tries);
            return;
        }
        rechargeCode = code;
        rechargeTries = tries;
        for (const JsonView price : store("C12820.price_list"))
            if (price.at("code").integer() == code) {
                rechargeBuy = price.at("buy").integer();
                break;
            }
    } else if (!countRechargeTry()) {
        return;
    }
    rechargeCreditBefore = store("info.user.credit").integer();
    waiting().showWaitingTimer(15);
    mainScheduler().once(Callback<float>(this, &Recharges::rechargeStep), 1.5f);
}

void waitForNextRecharge()
{
    if (nextRecharges.empty())
        return;
    const auto [code, tries] = nextRecharges.front();
    nextRecharges.pop_front();
    recharges().waitQsdkRecharge(code, tries);
}

void forgetRecharges()
{
    Recharges& state = recharges();
    state.rechargeCode = state.rechargeTries = state.rechargeBuy = 0;
    nextRecharges.clear();
}

/// False when there is none left.
bool Recharges::countRechargeTry()
{
    if (rechargeTries-- > 1)
        return true;
    rechargeCode = rechargeTries = rechargeBuy = 0;
    commonErrorPopup1("926");
    waitForNextRecharge();
    return false;
}

void Recharges::rechargeStep(float)
{
    if (rechargeCode != 0) // the player may have gone back to the title
        send_A12820();
}

void Recharges::send_A12820()
{
    mainScheduler().cancel(Callback<float>(this, &Recharges::rechargeStep));
    const auto askLater = [this] {
        if (rechargeCode != 0)
            waitQsdkRecharge(rechargeCode, 0);
    };
    requestShopPrices({this, features::receiveShopPrices}, {.otherwise = {this, askLater}});
}
