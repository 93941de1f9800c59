#pragma once

#include "probe/cards/ProbeCardPopup.h"

/// The big chance: the player turns up to fourteen cards one by one. Rewards pay, multipliers raise the next reward,
/// and the exit ends the game. The picks stand in "C02310", so an unfinished game can be taken up again.
class VeskRewardType4Popup : public ProbeCardPopup
{
public:
    VeskRewardType4Popup() : ProbeCardPopup(tags::VeskRewardType4Popup, "type4", 1) {}

    /// `resume`: the stored picks belong to this game.
    void setGame(const pugi::xml_node& entry, bool resume);
    void bind(Binder& layout) override;

protected:
    void deal() override;
    void cover(int card) override;
    void beginChoosing() override;
    void pick(int card) override;
    void picked(int card) override;

private:
    void showCard(int card, const Candidate& shown);
    void showMultiplied(int card, const Reward& reward);
    void showTotal(int64_t multiplier);
    /// `live`: the last pick has just been made, and gets its sound and effect.
    void replayPicks(bool live);
    void flyMultiplier(int onto, int64_t multiplier, const Reward& multiplied);
    void landMultiplier(float);
    void enableCards(float);

    bool mResume = false, mExitReached = false;
    Reward mEffectReward;
    int mEffectCard = 0;
    Ref<Label> mMultiplyTotal, mFlyingTotal;
    std::vector<Ref<Label>> mMultiply;
};
