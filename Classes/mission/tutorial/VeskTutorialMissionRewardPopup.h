#pragma once

#include "bases/ResultPopup.h"
#include "hub/VeskGameMain.h"
#include "mission/MissionRewardSlots.h"

/// The reward of a tutorial mission. It ends the notices of a reply, and leads on to the next mission.
class VeskTutorialMissionRewardPopup : public ResultPopup
{
public:
    VeskTutorialMissionRewardPopup() : ResultPopup(tags::VeskTutorialMissionRewardPopup) {}

    void setData(const pugi::xml_node& mission);
    void bind(Binder& layout) override;
    void backKeyPressed() override;

    /// The hub that offers the next mission, when the claim was made there.
    Weak<VeskGameMain> gameMain;

protected:
    void appeared() override;
    void goOn() override;

private:
    void offerNextMission();

    MissionRewardSlots mRewards;
};
