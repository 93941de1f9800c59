/*
 * Runs the page of a pursuit under way, with its steps, its enemies and the orders to refresh them
 * or give up. What it shows comes from the stored state, so replies are stored before anything is
 * drawn. The first fill draws the page and then lets rewardCheck open the ending that suits the
 * status. Later changes come through send_A07700 and the replies to the orders, without another
 * rewardCheck on this page.
 */
#include "conquest/run/VeskConquerMain.h"

#include "conquest/VeskConquerHelpPopup.h"
#include "conquest/VeskConquerScene.h"
#include "conquest/ending/VeskConquerRewardReceivePopup.h"
#include "conquest/run/VeskConquerEnemyInfoPopup.h"
#include "core/DailyLimits.h"
#include "core/Dialogs.h"
#include "core/LostAnswer.h"
#include "core/Popups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvScreenEffectSpace.h"
#include "kv/KvTween.h"

namespace
{
constexpr float kWarpSpeed = 200, kBetweenSteps = 0.05f, kBetweenCells = 0.1f, kShowSeconds = 0.3f;
constexpr int kRefreshLimit = 4;
} // namespace

void VeskConquerMain::bind(Binder& layout)
{
    BIND(layout, mRefreshValue, mCurDifficulty, mChinaLimit);
    layout.members("mEnemy%d", mEnemy);
    layout.members("mPoint%d", mPoint);
    layout.button("onRefreshButtonClicked", this, &VeskConquerMain::onRefreshButtonClicked);
    layout.button("onAbandonButtonClicked", this, &VeskConquerMain::onAbandonButtonClicked);
    layout.button("onHelpButtonClicked", this, &VeskConquerMain::onHelpButtonClicked);
}

void VeskConquerMain::fill()
{
    // Later fills do nothing; otherwise they would restart the animations and check for a reward
    // again.
    if (!std::exchange(mFirstFill, false))
        return;
    updateData();
    rewardCheck();
    KvTween::BlinkChildrenShow(mPoint[0]->parent(), kBetweenSteps, kShowSeconds);
    KvScreenEffectSpace::getInstance()->adjustSpeed(kWarpSpeed);
    dailyLimits().updateChinaLimitInfo(kRefreshLimit, mChinaLimit);
}

void VeskConquerMain::updateData()
{
    mRefreshCost = conquest::state("cost").number();
    setText(mRefreshValue, std::to_string(mRefreshCost));
    const int degree = conquest::state("degree").integer();
    setText(mCurDifficulty, std::to_string(degree));

    // Turns the degree, counted from 1, into an index that stays within mPoint: 1 gives 0, 10
    // gives 9, and a degree of 0 or 12 is held at 0 or 9.
    const int current = std::clamp(degree, 1, conquest::kSteps) - 1;
    for (int step = 0; step < conquest::kSteps; ++step)
        mPoint[step]->setStep(step, current);
    mPoint[current]->showReward(current, Exter(conquest::state("exter")));
    updateEnemyData();
    if (auto* scene = sceneAs<VeskConquerScene>())
        scene->refreshItemWith7700();
}

void VeskConquerMain::updateEnemyData()
{
    for (int choice = 0; choice < conquest::kChoices; ++choice) {
        VeskConquerEnemyOne* cell = mEnemy[choice];
        if (!cell)
            continue;
        cell->setTarget(conquest::state("target").at(choice).text());
        cell->onClicked = {this, &VeskConquerMain::onEnemyClicked};
        // A refresh may arrive while the cells are still opening, and the former animation would
        // run along with the new one. The cells start 0, 0.1 and 0.2 seconds in.
        cell->stopAllActions();
        KvTween::ScaleOpenShowVertical(cell, static_cast<float>(choice) * kBetweenCells, kShowSeconds, false, true);
    }
}

void VeskConquerMain::rewardCheck()
{
    const int status = conquest::state("status").integer();
    // mayGiveUpByItself uses up its one permission when called, so it must stand last: asked
    // earlier, it would be spent on a run that isn't lost.
    if (auto* scene = sceneAs<VeskConquerScene>(); status == conquest::kLost && scene && scene->mayGiveUpByItself())
        return send_A07705();
    if (status != conquest::kWon)
        return;
    // A win at degree 4 leads to the choice between stopping and going on, a win at 10 straight to
    // the last prize, as no further step is left. The choice is held back while another popup is
    // open.
    if (conquest::state("degree").number() >= conquest::kSteps)
        VeskConquerRewardReceivePopup::showLastStep(Exter(conquest::state("exter")));
    else if (!popups().hasPopup())
        popups().addModalPopup(readLayout<Popup>("ccb/VeskConquerRewardSelectPopup2"));
}

// --- Buttons ---

void VeskConquerMain::onEnemyClicked(int targetId)
{
    if (auto* popup = readLayout<VeskConquerEnemyInfoPopup>("ccb/VeskConquerEnemyInfoPopup2")) {
        popup->subject = targetId;
        popups().addModalPopup(popup);
    }
}

void VeskConquerMain::onRefreshButtonClicked()
{
    if (!dailyLimits().isEnableChinaLimit(kRefreshLimit, mChinaLimit, 1)) {
        commonErrorPopup1("924");
        return;
    }
    // The price is the one updateData last took from the state, the same that the page shows.
    commonPopup2({.body = term("desc_conquest_refresh"),
                  .title = term("msg_conquest_refresh"),
                  .costText = term("cost"),
                  .costs = {crystalCost(mRefreshCost)},
                  .onButton0 = {this, &VeskConquerMain::send_A07706}});
}

void VeskConquerMain::onAbandonButtonClicked()
{
    commonPopup2({.body = term("desc_conquest_giveup"),
                  .button0 = term("button_conquest_giveup_confirm"),
                  .title = term("msg_conquest_giveup"),
                  .onButton0 = {this, &VeskConquerMain::send_A07705}});
}

void VeskConquerMain::onHelpButtonClicked()
{
    if (auto* help = readLayout<VeskConquerHelpPopup>("ccb/VeskConquerHelpPopup")) {
        popups().addModalPopup(help);
        help->arrangeContents(0, 0);
    }
}

// --- Requests ---

void VeskConquerMain::send_A07700()
{
    conquest::requestState({this, &VeskConquerMain::updateData});
}

void VeskConquerMain::send_A07705()
{
    auto* scene = sceneAs<VeskConquerScene>();
    // Adds up the amounts of all items in the stored state, so the check needn't know which item
    // the consolation is.
    const auto items = [] {
        double all = 0;
        for (const JsonView entry : store("C07700.data.inventory"))
            all += entry("number").real();
        return all;
    };
    // hasRisen gets the sum before the order goes out. If it was 12 and the fetched state gives
    // 13, and the status is at kFreeStart or below, the run was given up although the answer got
    // lost.
    const auto isConsoled = [hasMore = hasRisen(items)] { // some may have been used since the state was told
        return conquest::state("status").integer() <= conquest::kFreeStart && hasMore();
    };
    order("A07705", "/_content/conquer_giveup.php", {},
          {.ifLost = tellIfDone(scene, conquest::requestState, isConsoled, [] { tellUnseen(); },
                                {scene, &VeskConquerScene::refreshWith7700}),
           .done = {this, &VeskConquerMain::onRecvGiveUp}});
}

void VeskConquerMain::send_A07706()
{
    // If the answer is lost, the fetched state shows whether the enemies have changed, and the
    // page is drawn from it either way.
    order("A07706", "/_content/conquer_refresh.php", {},
          {.ifLost = {this, &VeskConquerMain::send_A07700}, .done = {this, &VeskConquerMain::onRecvRefresh}});
}

void VeskConquerMain::onRecvGiveUp(const Reply& reply)
{
    reply.keepWhole();
    // The item is taken out of the reply now, as the reply is only a reference and the callback
    // runs after another request.
    const auto ended = [this, consolation = conquest::consolation(reply)] {
        if (auto* scene = sceneAs<VeskConquerScene>())
            scene->refreshWith7700();
        // A 0 must not get through: the popup takes item 0 for the last step won, and would send a
        // stop when closed.
        if (consolation != 0)
            VeskConquerRewardReceivePopup::showConsolation(consolation);
    };
    // The page changes only when the new state is stored, since refreshWith7700 chooses it by the
    // stored status.
    conquest::requestState({this, ended});
}

void VeskConquerMain::onRecvRefresh(const Reply& reply)
{
    // Comes first because updateEnemyData reads the new targets from the store. The daily count
    // goes down only now that the server has carried out the refresh.
    conquest::keepRunOf(reply);
    playSound("pursuit_enemy");
    updateEnemyData();
    dailyLimits().decreaseChinaLimitLeft(kRefreshLimit, mChinaLimit, 1);
    dailyLimits().updateChinaLimitInfo(kRefreshLimit, mChinaLimit);
}
