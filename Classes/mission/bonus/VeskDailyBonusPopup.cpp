/*
 * Shows the reward that ReceivedBonus yields when fill() runs, so whoever opens the popup must
 * have it stored by then. show() sets the mode before adding the popup, because fill() chooses
 * both the texts and the reward by it.
 */
#include "mission/bonus/VeskDailyBonusPopup.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Popups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/MissionRecord.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"

namespace
{
// A comeback with an amount above 0 pays that amount in crystals. Otherwise crystals win over the
// item: crystals 5 with amount 200 gives 5 crystals.
Reward receivedReward(bool comeback)
{
    const ReceivedBonus bonus;
    if (comeback && bonus.amount > 0)
        return {Reward::Crystal, bonus.amount};
    return bonus.crystals > 0 ? Reward{Reward::Crystal, bonus.crystals} : Reward::ofItemId(bonus.item, bonus.amount);
}
} // namespace

VeskDailyBonusPopup* VeskDailyBonusPopup::show(bool comeback)
{
    auto* popup = readLayout<VeskDailyBonusPopup>("ccb/VeskDailyBonusPopup");
    if (popup)
        popup->mComeback = comeback;
    popups().addModalPopup(popup, tutorial().shownMent());
    return popup;
}

void VeskDailyBonusPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    layout.member("mTitleText", mTitle);
    layout.member("mIcon", mImage);
    BIND(layout, mName, mNum, mDesc);
}

void VeskDailyBonusPopup::backKeyPressed()
{
    // Back acts as the confirm button, so it takes the same path as a press.
    press(this, "onConfirmButtonClicked");
}

void VeskDailyBonusPopup::fill()
{
    ResultPopup::fill();
    const Reward reward = receivedReward(mComeback);
    setText(mTitle, mComeback ? term("title_comeback_bonus") : "");
    mDesc->setText(mComeback ? term("msg_comeback_bonus") : "");
    mImage->setImage(reward.kind == Reward::Item ? DataItem::getItemPath(reward.item) : reward.icon());
    mName->setText(reward.name());
    mNum->setText(std::to_string(reward.amount));
}
