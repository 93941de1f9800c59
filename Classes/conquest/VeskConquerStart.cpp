/*
 * Offers the start of a run and sends it, for free or for crystals. updateData turns the stored
 * status into texts, a price and a running clock. A press checks the daily limit, asks for
 * confirmation during a rest, and sends "A07701". The reply is stored before the scene turns to
 * the run, whose page reads the store.
 */
#include "conquest/VeskConquerStart.h"

#include "bases/Fill.h"
#include "conquest/ConquestRun.h"
#include "conquest/VeskConquerScene.h"
#include "core/DailyLimits.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvScreenEffectSpace.h"

namespace
{
constexpr float kWarpSpeed = 10;
constexpr int kStartLimit = 3;
constexpr const char* kTimeLeft = "C07700.conquer.time";

/// The rest may end under the question.
bool isResting()
{
    // The stored status stays at kCooldown until a new state is stored, even when the time has run
    // out, so both are checked.
    return conquest::state("status").integer() == conquest::kCooldown && store(kTimeLeft).number() > 0;
}
} // namespace

void VeskConquerStart::bind(Binder& layout)
{
    BIND(layout, mStartButton, mTimeLabel, mTime, mStartLabel, mStartValue, mMsgConquestLevel, mChinaLimit,
         mCrystalIcon);
    layout.button("onStartButtonClicked", this, &VeskConquerStart::onStartButtonClicked);
}

void VeskConquerStart::fill()
{
    KvScreenEffectSpace::getInstance()->adjustSpeed(kWarpSpeed);
    updateData();
    dailyLimits().updateChinaLimitInfo(kStartLimit, mChinaLimit);
}

void VeskConquerStart::updateData()
{
    mStatus = conquest::state("status").integer();
    // Stopped before the early return below, so that no former watch goes on once the rest is
    // over.
    mRest.stop();
    const bool allowed = ownLevel() >= conquest::kFirstLevel;
    setShown(mMsgConquestLevel, !allowed);
    setEnabled(mStartButton, allowed);
    // With a status that belongs to a run, such as kChoosing, the texts and the price stay as they
    // are. The level message and the button have been set by then.
    if (allowed && mStatus != conquest::kCooldown && mStatus != conquest::kFreeStart)
        return;

    const bool resting = allowed && mStatus == conquest::kCooldown;
    setShown({mTimeLabel, mTime, mCrystalIcon}, resting);
    setText(mStartLabel, term(resting ? "button_conquest_quickstart" : "button_conquest_start"));
    setText(mStartValue, resting ? std::to_string(conquest::state("cost").number()) : term("conquest_free"));
    setShown(mStartValue, allowed);
    if (resting)
        mRest.watch(kTimeLeft, {this, &VeskConquerStart::showRest}, conquest::requestState,
                    {this, &VeskConquerStart::updateData});
}

void VeskConquerStart::showRest(int seconds)
{
    setText(mTime, waitText(seconds));
}

void VeskConquerStart::onStartButtonClicked()
{
    if (!dailyLimits().isEnableChinaLimit(kStartLimit, mChinaLimit, 1))
        commonErrorPopup1("923");
    else if (mStatus == conquest::kCooldown)
        showStartConfirm();
    else if (mStatus == conquest::kFreeStart)
        send_A07701();
}

void VeskConquerStart::showStartConfirm()
{
    // The price is a function, so each call works it out from the store: the stated cost while
    // time is left, 0 once the rest has ended.
    commonPopup2({.body = term("desc_conquest_quickstart"),
                  .title = term("msg_conquest_quickstart"),
                  .costText = term("cost"),
                  .crystals = [] { return isResting() ? conquest::state("cost").number() : 0; },
                  .onButton0 = {this, &VeskConquerStart::send_A07701}});
}

void VeskConquerStart::send_A07701()
{
    // Bound to the scene and not to this page, since fetching the state may put another page in
    // its place. If the answer is lost, the fetched status tells whether the run has begun.
    const Callback<> fetch{sceneAs<VeskConquerScene>(), &VeskConquerScene::fetchState};
    // The mode is worked out when the order is sent, not when the question was asked: 1 with time
    // left, otherwise 0.
    order("A07701", "/_content/conquer_start.php", {{"mode", isResting() ? 1 : 0}},
          {.ifLost = fetch, .done = {this, &VeskConquerStart::onRecvStart}});
}

void VeskConquerStart::onRecvStart(const Reply& reply)
{
    // Has to come before showPage, because the run's page fills itself from the store. The daily
    // count goes down only here, once the server has answered.
    conquest::keepRunOf(reply);
    dailyLimits().decreaseChinaLimitLeft(kStartLimit, mChinaLimit, 1);
    dailyLimits().updateChinaLimitInfo(kStartLimit, mChinaLimit);
    playSound("pursuit_enemy");
    if (auto* scene = sceneAs<VeskConquerScene>())
        scene->showPage(VeskConquerScene::kRun);
}
