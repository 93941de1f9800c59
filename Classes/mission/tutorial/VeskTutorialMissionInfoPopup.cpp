/*
 * Tells the current tutorial mission and claims its reward. setMissionData fills the popup and
 * keeps the mission's id and the hub; the button and the back key both end in close, so closed is
 * where the choice falls between resuming the guide and sending the claim. A successful claim goes
 * through onRecvPacket to the reward popup and prepares the next mission. A refused one sets
 * claimWaits, so that the claim can be made again.
 */
#include "mission/tutorial/VeskTutorialMissionInfoPopup.h"

#include "core/Features.h"
#include "core/LostAnswer.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/DataText.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "hub/VeskGameMain.h"
#include "mission/MissionData.h"
#include "mission/VeskTutorialMission.h"
#include "mission/tutorial/VeskTutorialMissionRewardPopup.h"
#include "platform/TrackingKit.h"

Node* VeskTutorialMission::makeTutorialMissionPopup(Node* mainScreen)
{
    auto* popup = readLayout<VeskTutorialMissionInfoPopup>("ccb/VeskTutorialMissionInfoPopup");
    if (popup)
        popup->setMissionData(dynamic_cast<VeskGameMain*>(mainScreen));
    return popup;
}

VeskTutorialMissionInfoPopup::VeskTutorialMissionInfoPopup() : Popup(tags::VeskTutorialMissionInfoPopup, kView) {}
VeskTutorialMissionInfoPopup::~VeskTutorialMissionInfoPopup() = default;

void VeskTutorialMissionInfoPopup::bind(Binder& layout)
{
    BIND(layout, mTitle, mDesc, mCompleted, mButton0);
    layout.button("onButton0Clicked", this, &VeskTutorialMissionInfoPopup::onButton0Clicked);
}

void VeskTutorialMissionInfoPopup::setMissionData(VeskGameMain* hub)
{
    const JsonView progress = store("info.tutorial_mission");
    const pugi::xml_node mission = tutorial().currentMission();
    const bool isComplete = progress("status").integer() != kMissionRunning;
    mGameMain = hub;
    // Kept because the store may hold the next mission by the time the reply is handled; isClaimed
    // and the reward popup both need the id that was shown.
    mMissionId = progress("id").integer();
    mTitle->setText(textOf(mission, "name"));
    mDesc->setText(textOf(mission, "title") +
                   format("\n(%d/%d)", progress("cur").integer(), progress("max").integer()));
    mCompleted->setVisible(isComplete);
    if (isComplete)
        tracking().trackEvent("tutorial", format("tutorial%d", mMissionId));
    else if (VeskGameMain* main = VeskGameMain::current())
        main->tutorialMissionTold(mMissionId);
}

void VeskTutorialMissionInfoPopup::appeared()
{
    repeatBattle().setAutoWarTargetButton(mButton0);
}

void VeskTutorialMissionInfoPopup::backKeyPressed()
{
    press(this, "onButton0Clicked");
}

void VeskTutorialMissionInfoPopup::closed()
{
    // The status is read anew instead of being kept from setMissionData, so a mission completed
    // while the popup was open is claimed when it closes.
    if (store("info.tutorial_mission.status").integer() > kMissionRunning)
        return send_A08100();
    tutorial().resume();
}

void VeskTutorialMissionInfoPopup::send_A08100()
{
    // A screen may be waiting for the end of the notices; the hub offers the claim again.
    const auto claimLater = [this] {
        if (!mGameMain)
            news().runPostProcessCallback();
        tutorial().claimWaits = true;
    };
    // A changed id in the store shows that the claim went through: if 7 was shown and the store
    // now holds 8, the reward was granted even though its answer was lost. The id is captured by
    // value, so the comparison stays with the mission of this claim.
    const auto isClaimed = [id = mMissionId] { return store("info.tutorial_mission.id").integer() != id; };
    const auto unlessClaimed = [=] {
        if (!isClaimed())
            claimLater();
    };
    const auto tell = [this] { onRecvPacket(); };
    const auto givenUp = [=] { // the hub may be open already, and then nobody enters it
        unlessClaimed();
        tutorial().startPending = true;
    };
    // Asks for the status again, so that isClaimed has a fresh id to judge by. If this request
    // fails too, givenUp sets startPending, and also puts the claim off if the stored id is still
    // the old one.
    const auto fetch = [=, this](const Callback<>& next) { requestStatus(next, {.otherwise = {this, givenUp}}); };
    requestMissionReward(tutorial().currentMissionId(),
                         {.ifLost = tellIfDone(this, fetch, isClaimed, tell, {this, unlessClaimed}, {this, claimLater}),
                          .done = {this, tell},
                          .refused = {this, claimLater}});
}

void VeskTutorialMissionInfoPopup::onRecvPacket()
{
    playSound("sound_rewards");
    showTutorialMissionRewardPopup();
    features::refreshHubNotices(); // it may have been finished in a popup over the hub
    // With a hub the next mission is read at once. Without one it waits in startPending until
    // features::startPendingTutorial finds a running hub and announces it.
    if (mGameMain)
        tutorial().setCurMissionID();
    else
        tutorial().startPending = true;
}

void VeskTutorialMissionInfoPopup::showTutorialMissionRewardPopup()
{
    auto* popup = readLayout<VeskTutorialMissionRewardPopup>("ccb/VeskTutorialMissionRewardPopup");
    if (!popup)
        return;
    // Looked up by the kept id, since the tutorial's current mission may already be the next one.
    popup->setData(missionEntry(mMissionId));
    // This decides how the reward popup goes on: with a hub it offers the next mission after the
    // notices, without one it ends like any other result popup.
    popup->gameMain = mGameMain;
    popups().addModalPopup(popup);
}
