#include "mission/tutorial/VeskTutorialMissionRewardPopup.h"

#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/RepeatBattle.h"
#include "engine/layouts/Layout.h"

void VeskTutorialMissionRewardPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    mRewards.bind(layout);
    layout.member("mButton0", mConfirmButton);
    layout.button("onButton0Clicked", this, &VeskTutorialMissionRewardPopup::onConfirmButtonClicked);
    layout.menu("onCloseClicked", this, &VeskTutorialMissionRewardPopup::onConfirmButtonClicked);
}

void VeskTutorialMissionRewardPopup::setData(const pugi::xml_node& mission)
{
    mRewards.show(mission);
    mRewards.centrePair();
}

void VeskTutorialMissionRewardPopup::appeared()
{
    ResultPopup::appeared();
    repeatBattle().setAutoWarTargetButton(mConfirmButton);
}

void VeskTutorialMissionRewardPopup::backKeyPressed()
{
    press(this, "onButton0Clicked");
}

/// The claim may have brought a level or a title. The screen that waits for the notices goes on after them.
void VeskTutorialMissionRewardPopup::goOn()
{
    news().tutorialCompletePending = false; // the next mission is started first, also when it is done already
    if (gameMain)
        afterNotices({this, &VeskTutorialMissionRewardPopup::offerNextMission});
    else
        ResultPopup::goOn();
}

void VeskTutorialMissionRewardPopup::offerNextMission()
{
    if (gameMain && tutorialState() != TutorialState::None)
        gameMain->onNotifyTutorialMissionClicked();
}
