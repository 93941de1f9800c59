/*
 * Shows a mission's progress and runs the claim of its reward for both kinds of rows. setData()
 * fills the common part and leaves the rewards to the subclass. The button opens the info popup
 * while a sponsor is asked for, and otherwise sends the claim, whose success ends in
 * onRecvPacket().
 */
#include "mission/list/MissionRow.h"

#include "bases/Bars.h"
#include "core/LostAnswer.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/MissionData.h"
#include "mission/list/VeskMissionInfoPopup.h"

void MissionRow::bind(Binder& layout)
{
    BIND(layout, mDesc, mMissionIcon, mProgressBar, mGetReward);
    BIND_OPTIONAL(layout, mProgressText);
    layout.button("onGetRewardClicked", this, &MissionRow::onGetRewardClicked);
}

void MissionRow::setData(const pugi::xml_node& mission, int status, int max, int cur)
{
    constexpr int kDoneAtOnce = 7101;
    // Id and status are set first, because asksForSponsor() below relies on them.
    mMissionId = numberOf(mission, "id");
    mStatus = status;
    const bool isComplete = status == kMissionComplete;
    mMissionIcon->setImage(Terms::getMissionIconPath(numberOf(mission, "tag")));
    setFittedText(mDesc, textOf(mission, "title") +
                             (isComplete ? " - " + term("mission_complete") : format(" (%d/%d)", cur, max)));
    setText(mProgressText, "");
    // For this type a cur of 1 fills the bar, even where the text says (1/50).
    showProgress(cur, numberOf(mission, "type") == kDoneAtOnce ? 1 : max);
    showRewards(mission);
    mGetReward->setEnabled(isComplete || asksForSponsor());
    if (asksForSponsor())
        mGetReward->setTitles(term("button_type"));
}

void MissionRow::showProgress(double done, double needed)
{
    constexpr float kNarrowest = 10;
    setBar(mProgressBar, done, needed);
    // A filled part of 10 or less is hidden: a share of 0.05 in a width of 200 shows no bar.
    mProgressBar->setVisible(shareOf(done, needed) * mProgressBar->parent()->contentSize().width > kNarrowest);
}

bool MissionRow::asksForSponsor() const
{
    return mMissionId == kSponsorMission && mStatus != kMissionComplete;
}

void MissionRow::showMissionInfo()
{
    auto* popup = readLayout<VeskMissionInfoPopup>("ccb/VeskMissionInfoPopup");
    if (!popup)
        return;
    // The popup needs the screen to send the sponsor's name and to refresh the list.
    popup->screen = screen;
    popup->setMissionData(missionEntry(mMissionId), mStatus);
    popups().addModalPopup(popup);
}

void MissionRow::onGetRewardClicked()
{
    if (asksForSponsor())
        showMissionInfo();
    else
        send_A08100();
}

void MissionRow::send_A08100()
{
    screen->saveMissionScrollOffsetTab(); // more may wait there
    const auto fetch = [this](const Callback<>& next) { screen->send_A08000(next); };
    // A claimed mission leaves the stored list, so a missing entry counts as success.
    const auto isClaimed = [id = mMissionId] { return !entryWithId(store(kStoredMissions), id).exists(); };
    requestMissionReward(mMissionId, {.ifLost = tellIfDone(this, fetch, isClaimed, [this] { onRecvPacket(); }),
                                      .done = {this, &MissionRow::onRecvPacket}});
}

void MissionRow::onRecvPacket()
{
    playSound("sound_rewards");
    screen->forget(mMissionId);
    showMissionRewardPopup(missionEntry(mMissionId));
}
