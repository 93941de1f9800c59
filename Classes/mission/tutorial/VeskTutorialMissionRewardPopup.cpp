#include "mission/tutorial/VeskTutorialMissionRewardPopup.h"

#include "core/VeskCommon.h"
#include "engine/layouts/Layout.h"

void VeskTutorialMissionRewardPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    mRewards.bind(layout);
    layout.member("mButton0", mConfirmButton);
    layout.button("onButton0Clicked", this, &VeskTutorialMissionRewardPopup::onConfirmButtonClicked);
}

void VeskTutorialMissionRewardPopup::setData(const pugi::xml_node& mission)
{
    mRewards.show(mission);
    mRewards.centrePair();
}

void VeskTutorialMissionRewardPopup::backKeyPressed()
{
    press(this, "onButton0Clicked");
}

void VeskTutorialMissionRewardPopup::goOn()
{
    common().runPostProcessCallback();
    if (gameMain && gameMain->isTutorialMissionWaiting())
        gameMain->onNotifyTutorialMissionClicked(nullptr, ControlEvent::None);
}
