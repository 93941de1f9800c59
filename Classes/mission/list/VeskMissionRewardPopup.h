#pragma once

#include "bases/ResultPopup.h"
#include "mission/MissionRewardSlots.h"
#include "mission/list/VeskMissionPopup.h"

/// The reward of a daily or lasting mission. When it has closed, the mission screen fetches its list again.
class VeskMissionRewardPopup : public ResultPopup
{
public:
    VeskMissionRewardPopup() : ResultPopup(tags::VeskMissionRewardPopup) {}

    void setData(const pugi::xml_node& mission);
    void bind(Binder& layout) override;

    Weak<VeskMissionPopup> screen;

protected:
    void goOn() override;

private:
    MissionRewardSlots mRewards;
};
