#pragma once

#include "bases/ResultPopup.h"
#include "bases/Reward.h"

/// Tells of up to three things that the player has just received; a tap anywhere closes it and runs the callback of
/// `setButton0KCallback`. Whoever shows it fills it afterwards.
class VeskWarPointClearRewardPopup : public ResultPopup
{
public:
    enum Kind { kPlain = 1, kSponsor, kGift, kInspection, kInspectionExtra };

    VeskWarPointClearRewardPopup() : ResultPopup(tags::VeskWarPointClearRewardPopup) {}
    /// On the running scene; null when its layout can't be read.
    static VeskWarPointClearRewardPopup* show(Kind kind);

    void setTitleText(const std::string& text);
    void setDescText(const std::string& text);
    /// Boxes 0 to 2; those that are not set stay hidden.
    void setRewardData(int index, const std::string& iconPath, const std::string& name, const std::string& count);
    void setButtonText(const std::string& text) { setTitle(mConfirmButton, text); }

    /// Set before it enters.
    int popupKind = kPlain;

    void bind(Binder& layout) override;

private:
    void fill() override;

    Ref<Node> mTitleNode, mDescNode;
    Ref<Label> mTitleText, mDescText;
    RewardSlots mRewards;
    bool mEntered = false;
};
