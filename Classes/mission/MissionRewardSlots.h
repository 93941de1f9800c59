#pragma once

#include "bases/Reward.h"

/// The three slots in which popups and rows show what a mission brings.
class MissionRewardSlots
{
public:
    /// `names` is the pattern of the labels that name the rewards.
    void bind(Binder& layout, const std::string& names = "mName%d");
    void show(const pugi::xml_node& mission, Reward::Picture picture = Reward::Picture::Mini);
    /// For a layout whose first slot lies between the other two: a pair moves to both sides of the middle.
    void centrePair() const;

private:
    RewardSlots mSlots;
    size_t mUsed = 0;
};
