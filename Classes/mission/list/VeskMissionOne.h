#pragma once

#include "mission/MissionRewardSlots.h"
#include "mission/list/MissionRow.h"

/// The row of a daily or lasting mission; a tap on it tells the details.
class VeskMissionOne : public MissionRow
{
public:
    void bind(Binder& layout) override;

protected:
    void showRewards(const pugi::xml_node& mission) override { mRewards.show(mission, Reward::Picture::Plain); }
    void showMissionRewardPopup(const pugi::xml_node& mission) override;

private:
    void onMissionButtonClicked() { showMissionInfo(); }

    MissionRewardSlots mRewards;
};
