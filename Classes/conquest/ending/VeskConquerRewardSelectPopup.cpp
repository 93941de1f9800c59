/*
 * Asks after a won step whether to stop or go on, and carries out the answer. fill shows both
 * exters and the price from the stored state, and appeared fetches that state once more without
 * filling again. Either button leads through a confirmation to requestGoStop_A07704. Its answer
 * and the loss of it both end in leaveFor, which marks the popup as decided, so that closed
 * doesn't leave the scene.
 */
#include "conquest/ending/VeskConquerRewardSelectPopup.h"

#include "conquest/VeskConquerScene.h"
#include "conquest/ending/VeskConquerRewardReceivePopup.h"
#include "conquest/run/VeskConquerMain.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Stage.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/VeskMainTop.h"

namespace
{
void enableTopBar(bool enabled)
{
    if (VeskMainTop* bar = stage().mainTop)
        bar->setClickEnabled(enabled);
}
} // namespace

void VeskConquerRewardSelectPopup::bind(Binder& layout)
{
    mCur.bind(layout, "mCur");
    mNext.bind(layout, "mNext");
    BIND(layout, mButtonNext, mDifficultyDesc, mAmount107, mNode107, mFreeNode);
    BIND_OPTIONAL(layout, mFree);
    layout.button("onButtonNextClicked", this, &VeskConquerRewardSelectPopup::onButtonNextClicked);
    layout.button("onButtonStopClicked", this, &VeskConquerRewardSelectPopup::onButtonStopClicked);
}

void VeskConquerRewardSelectPopup::fill()
{
    // Pairs with onExit, which makes the bar clickable again however the popup goes.
    enableTopBar(false);
    mCur.show(Exter(conquest::state("exter")));
    mNext.show(Exter(conquest::state("new_exter")));
    setText(mDifficultyDesc,
            filledInOrder("%s %d", {term("conquest_difficulty"), conquest::state("degree").integer()}));
    showPrice();
}

void VeskConquerRewardSelectPopup::showPrice()
{
    const int64_t price = conquest::state("cost2").number();
    // A price below 1 is free. With a price of 500, a bounty of 500 is enough, while 499 disables
    // the button and marks the amount.
    const bool free = price < 1, affordable = free || conquest::owned(conquest::kBountyItem) >= price;
    setShown({mFreeNode, mFree}, free);
    setShown(mNode107, !free);
    setText(mAmount107, number_format(price));
    setEnabled(mButtonNext, affordable);
    if (!affordable)
        setAlarmed(mAmount107);
}

void VeskConquerRewardSelectPopup::onExit()
{
    enableTopBar(true);
    Popup::onExit();
}

void VeskConquerRewardSelectPopup::appeared()
{
    ask("A07700", "//_content/conquer_info.php", {}, {this, conquest::keepState});
}

void VeskConquerRewardSelectPopup::askPlayer(const char* question, conquest::Decision decision)
{
    commonPopup2({.body = term(question), .onButton0 = {this, [this, decision] { requestGoStop_A07704(decision); }}});
}

void VeskConquerRewardSelectPopup::requestGoStop_A07704(conquest::Decision decision)
{
    // Read before the order is sent, because the reply replaces the stored state and with it this
    // exter.
    const Exter prize(conquest::state("exter"));
    const auto decided = [this, decision, prize](const Reply& reply) {
        conquest::keepState(reply);
        const VeskConquerScene* scene = VeskConquerScene::running();
        if (decision == conquest::kStop)
            return leaveFor({this, [prize] { VeskConquerRewardReceivePopup::showStop(prize); }});
        playSound("pursuit_enemy");
        // The run's page was filled long ago and ignores further fills, so it has to fetch the
        // state itself to show the next step.
        leaveFor({scene ? scene->pageAs<VeskConquerMain>() : nullptr, &VeskConquerMain::send_A07700});
    };
    // Serves both decisions: findOutcome shows the prize only if the run has ended, so a lost "go
    // on" gives none.
    const auto unheard = [this, prize] {
        VeskConquerScene* scene = VeskConquerScene::running();
        leaveFor({scene, [scene, prize] { scene->findOutcome(prize); }});
    };
    conquest::sendDecision(decision, {.ifLost = {this, unheard}, .done = {this, decided}});
}

void VeskConquerRewardSelectPopup::leaveFor(const Callback<>& next)
{
    // Must be set before closing, since closed would otherwise take the player out of the pursuit.
    mDecided = true;
    closeThen(next);
}

void VeskConquerRewardSelectPopup::closed()
{
    // The check for the scene keeps another scene from being popped in its place.
    if (!mDecided && VeskConquerScene::running())
        director().pop();
}
