// A countdown bound to a label and a button, the wait for a purchase to arrive, and one edition's daily counters.

#include "bases/Countdown.h"
#include "bases/Fill.h"
#include "core/DailyAllowance.h"
#include "core/Format.h"
#include "core/Purchases.h"
#include "core/Requests.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/drawing/Label.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"

#include <deque>

// --- Countdown ---

void VeskCommon::startWaitTime(Label* label, Button* button, int seconds)
{
    setTimeLblAndBtn(label, button);
    setShown(label, true);
    if (button)
        button->setEnabled(false);
    if (!mWaitTime)
        mWaitTime = create<Countdown>();
    mWaitTime->start(seconds, {this, &VeskCommon::showWaitTime});
}

void VeskCommon::setTimeLblAndBtn(Label* label, Button* button)
{
    waitLabel = label;
    waitButton = button;
}

// Handler of the countdown. Above zero it changes only the text; at zero or below it also hides
// the label, wakes the button and lets go of both.
void VeskCommon::showWaitTime(int seconds)
{
    setText(waitLabel, time_format(seconds));
    if (seconds > 0)
        return;
    setShown(waitLabel, false);
    if (waitButton)
        waitButton->setEnabled(true);
    setTimeLblAndBtn(nullptr, nullptr);
}

// --- A purchase whose crystals are still on their way ---

static std::deque<std::pair<int, int>> nextRecharges; // codes and tries

// Has two uses: a positive code with positive tries asks for a new wait, while other arguments
// count one more try of the wait that is running. Unless it returns early, it then notes the
// credit and has rechargeStep run in 1.5 seconds.
void VeskCommon::waitQsdkRecharge(int code, int tries)
{
    if (code >= 1 && tries >= 1) {
        // A non-zero rechargeCode means that a wait is running, so the new one queues up with its
        // tries until waitForNextRecharge takes it.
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
    // Read anew on each try, before the request goes out.
    rechargeCreditBefore = store("info.user.credit").integer();
    showWaitingTimer(15);
    mainScheduler().once(Callback<float>(this, &VeskCommon::rechargeStep), 1.5f);
}

void waitForNextRecharge()
{
    if (nextRecharges.empty())
        return;
    // A copy, not a reference: pop_front destroys the entry before its values are passed on.
    const auto [code, tries] = nextRecharges.front();
    nextRecharges.pop_front();
    common().waitQsdkRecharge(code, tries);
}

// A step already scheduled is not cancelled here; rechargeStep finds the code at 0 and sends
// nothing.
void forgetRecharges()
{
    VeskCommon& state = common();
    state.rechargeCode = state.rechargeTries = state.rechargeBuy = 0;
    nextRecharges.clear();
}

/// False when there is none left.
bool VeskCommon::countRechargeTry()
{
    // Three tries allow three requests: the count goes from 3 to 2 and from 2 to 1 with true, then
    // at 1 the wait ends.
    if (rechargeTries-- > 1)
        return true;
    // Cleared before the next one is taken, or waitQsdkRecharge would see a wait still running and
    // queue that purchase again.
    rechargeCode = rechargeTries = rechargeBuy = 0;
    commonErrorPopup1("926");
    waitForNextRecharge();
    return false;
}

void VeskCommon::rechargeStep(float)
{
    if (rechargeCode != 0) // the player may have gone back to the title
        send_A12820();
}

void VeskCommon::send_A12820()
{
    // Drops a step still pending, so that a direct call isn't followed by a second request.
    mainScheduler().cancel(Callback<float>(this, &VeskCommon::rechargeStep));
    requestShopPrices({this, &VeskCommon::onRecvPacket});
}

// --- Daily counters of one edition; in this one they never block ---

namespace
{
struct DailyLimit {
    const char* label;
    const char* maximum;
    const char* left;

    DailyAllowance allowance() const { return {maximum, "china_date", left}; }
};

// The position here is the index that callers pass, so the order must stay: 0 is the planet entry,
// 5 the onemore one.
constexpr DailyLimit kDailyLimits[] = {
    {"planet_limit_chn", "max_planet_chn", "planet_chn_left"},
    {"hyper_limit_chn", "max_hyper_chn", "hyper_chn_left"},
    {"module_limit_chn", "max_module_chn", "module_chn_left"},
    {"pursuit_limit_chn", "max_pursuit_chn", "pursuit_chn_left"},
    {"pursuit2_limit_chn", "max_pursuit2_chn", "pursuit2_chn_left"},
    {"onemore_limit_chn", "max_onemore_chn", "onemore_chn_left"},
};
} // namespace

void VeskCommon::updateChinaLimitInfo(int, Label* label)
{
    if (label)
        label->setVisible(false);
}

bool VeskCommon::isEnableChinaLimit(int, Label*, int)
{
    return true;
}

int VeskCommon::getChinaLimitLeft(int index, Label* label)
{
    if (index < 0 || index >= static_cast<int>(std::size(kDailyLimits)))
        return 0;
    const DailyLimit& limit = kDailyLimits[index];
    if (limit.allowance().renew()) {
        // They share their date: each of the others starts anew when it is next asked for.
        for (const DailyLimit& other : kDailyLimits)
            if (&other != &limit)
                settings().remove(other.left);
        settings().flush();
        if (label)
            label->setText(filled(term(limit.label), {{"{{num}}", limit.allowance().left()}}));
    }
    return limit.allowance().left();
}

int VeskCommon::decreaseChinaLimitLeft(int index, Label* label, int amount)
{
    if (index < 0 || index >= static_cast<int>(std::size(kDailyLimits)))
        return 0;
    // Called for its renewal: the counter has to be brought up to date before the amount is taken
    // from it.
    getChinaLimitLeft(index, label);
    return kDailyLimits[index].allowance().take(amount);
}
