/*
 * Declares a result popup that is filled by one call, setLevelData; it writes into the label and
 * reward slots that bind has connected, so bind comes first.
 */
#pragma once

#include "bases/ResultPopup.h"
#include "bases/Reward.h"

/// Announces the empire's new level and what it brings.
class VeskLevelupColonyPopup : public ResultPopup
{
public:
    VeskLevelupColonyPopup() : ResultPopup(tags::VeskLevelupColonyPopup) {}
    void setLevelData(int level);
    void bind(Binder& layout) override;
    bool blocksScene() const override { return false; }

protected:
    void fill() override;
    void appeared() override;
    void goOn() override;

private:
    Ref<Label> mMsg;
    RewardSlots mRewards;
};
