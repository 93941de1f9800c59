#include "mission/bonus/VeskDailyBonusPopup.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"

namespace
{
Reward receivedBonus(bool comeback)
{
    const int amount = store("C12910.step2").integer(), crystals = store("C12910.step3").integer();
    if (comeback && amount > 0)
        return {Reward::Crystal, amount};
    return crystals > 0 ? Reward{Reward::Crystal, crystals} : Reward::ofItemId(store("C12910.step").integer(), amount);
}
} // namespace

VeskDailyBonusPopup* VeskDailyBonusPopup::show(bool comeback)
{
    auto* popup = readLayout<VeskDailyBonusPopup>("ccb/VeskDailyBonusPopup");
    if (popup)
        popup->mComeback = comeback;
    popups().addModalPopup(popup, tutorial().hasTutorialMissionMent() ? tutorial().getTutorialMissionMent() : nullptr);
    return popup;
}

void VeskDailyBonusPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    layout.member("mIcon", mImage);
    BIND(layout, mName, mNum, mDesc);
}

void VeskDailyBonusPopup::backKeyPressed()
{
    press(this, "onConfirmButtonClicked");
}

void VeskDailyBonusPopup::fill()
{
    ResultPopup::fill();
    const Reward reward = receivedBonus(mComeback);
    setText(mTitle, mComeback ? term("title_comeback_bonus") : "");
    mDesc->setText(mComeback ? term("msg_comeback_bonus") : "");
    mImage->setImage(reward.kind == Reward::Item ? DataItem::getItemPath(reward.item) : reward.icon());
    mName->setText(reward.name());
    mNum->setText(number_format(reward.amount));
}
