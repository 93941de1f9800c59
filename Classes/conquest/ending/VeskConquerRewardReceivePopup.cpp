/*
 * Shows how a run ended and hands out its reward. show sets mExter and mItemId before the popup is
 * added, because the later steps branch on them: item 0 means the last step was won, any other
 * value is a consolation. A consolation is handed out when the popup has closed, while the exter
 * of the last step waits for the server's answer to the stop.
 */
#include "conquest/ending/VeskConquerRewardReceivePopup.h"

#include "conquest/ConquestDialogue.h"
#include "conquest/ConquestRun.h"
#include "conquest/VeskConquerScene.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionItemAcquirePopup.h"

namespace
{
void handOutItem(int item)
{
    if (VeskActionItemAcquirePopup* popup = sharedPopups().showActionItemAcquirePopup()) {
        popup->setActionData("", term("result_conquest_reward"));
        popup->insertItem(Terms::getMyItemMiniImagePath(item), DataItem::getNameById(item));
    }
}

/// Then the scene shows that the run is over, and the notices come.
void handOutExter(const Exter& exter)
{
    VeskActionExterAcquirePopup* popup = sharedPopups().showActionExterAcquirePopup();
    if (!popup)
        return;
    popup->setActionData(term("result_conquest_reward"));
    popup->setExter(static_cast<int>(exter.id), exter.type, exter.grade, exter.value, exter.special, exter.value2);
    // The new state must be in the store by now, since the scene reads the status from there when
    // the button is pressed. Without a running scene the exter is shown all the same.
    if (VeskConquerScene* scene = VeskConquerScene::running())
        popup->setButton0KCallback(scene, &VeskConquerScene::refreshWith7700);
}
} // namespace

void VeskConquerRewardReceivePopup::showConsolation(int item)
{
    show({}, item);
}

void VeskConquerRewardReceivePopup::showStop(const Exter& exter)
{
    playSound("pursuit_reward");
    handOutExter(exter);
}

void VeskConquerRewardReceivePopup::showLastStep(const Exter& exter)
{
    // The run's page can be built anew while this popup is open and then asks for it again. A
    // second popup would send a second stop.
    if (!popups().hasPopup(tags::VeskConquerRewardReceivePopup))
        show(exter, 0);
}

void VeskConquerRewardReceivePopup::show(const Exter& exter, int item)
{
    if (auto* popup = readLayout<VeskConquerRewardReceivePopup>("ccb/VeskConquerRewardReceivePopup")) {
        popup->mExter = exter;
        popup->mItemId = item;
        popups().addModalPopup(popup);
    }
}

void VeskConquerRewardReceivePopup::bind(Binder& layout)
{
    BIND(layout, mTitle);
    mPrize.bind(layout, "m");
    layout.button("onButtonReceiveClicked", this, &VeskConquerRewardReceivePopup::close);
}

void VeskConquerRewardReceivePopup::fill()
{
    setText(mTitle, term(isLastStep() ? "conquest_gostop_end" : "conquest_join_reward"));
    if (isLastStep())
        mPrize.show(mExter);
    else
        mPrize.showItem(mItemId);
}

void VeskConquerRewardReceivePopup::appeared()
{
    showConquestLine(tags::kConquestEndLine, nullptr, term(isLastStep() ? "npc_conquest_end" : "msg_conquest_fail"));
    if (isLastStep())
        playSound("pursuit_reward");
}

void VeskConquerRewardReceivePopup::closed()
{
    if (isLastStep())
        send_A07704();
    else
        handOutItem(mItemId);
}

void VeskConquerRewardReceivePopup::send_A07704()
{
    VeskConquerScene* scene = VeskConquerScene::running();
    // The prize is copied beforehand, because keepState replaces the stored state it came from.
    // Storing comes before handing out, so that the scene finds the ended run.
    const auto stopped = [prize = mExter](const Reply& reply) {
        conquest::keepState(reply);
        handOutExter(prize);
    };
    // If the answer is lost, it is unknown whether the stop went through, so the scene fetches the
    // state and hands out the prize only for an ended run.
    conquest::sendDecision(conquest::kStop, {.ifLost = {scene, [scene, prize = mExter] { scene->findOutcome(prize); }},
                                             .done = {this, stopped}});
}
