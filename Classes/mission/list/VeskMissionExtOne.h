#pragma once

#include "bases/Reward.h"
#include "mission/list/MissionRow.h"

/// The row of a commander's mission, which brings a hero or a tron and things along with it.
class VeskMissionExtOne : public MissionRow
{
public:
    void bind(Binder& layout) override;

protected:
    void showRewards(const pugi::xml_node& mission) override;
    void showMissionRewardPopup(const pugi::xml_node& mission) override;

private:
    /// False when the pack holds neither hero nor tron.
    bool showPrize(const pugi::xml_node& prize);
    void nextStep();

    RewardSlots mRewards;
};
