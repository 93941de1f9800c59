#pragma once

#include "bases/ResultPopup.h"
#include "bases/Reward.h"
#include "bases/RewardPlacer.h"
#include "core/SharedPopups.h"

/// Shows what the player has just received, ten at a time; a tap anywhere turns the page or closes it. Opened by
/// `sharedPopups().showRewardType1Popup(id, entry, mode)`; the opener then sets its title and `setButton0KCallback`.
class VeskRewardType1Popup : public ResultPopup
{
public:
    /// Where the rewards come from.
    enum Mode {
        kProbeSquare,  ///< the entry of the reward table that is given, or else the one with that id
        kItemDraws,    ///< "C14011", joined with the entry with that id
        kHeroSkills,   ///< "C16062"
        kHeroSkill,    ///< "C16065"
        kGifts,        ///< "C11410", added up
        kBreakthrough, ///< as the first
        kVersusEvent,  ///< as the first
    };

    VeskRewardType1Popup() : ResultPopup(tags::VeskRewardType1Popup) {}
    void setRewards(int rewardId, const pugi::xml_node& entry, int mode);
    void setTitleText(const std::string& text) { setText(mTitle, text); }
    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    void showPage();
    void onConfirmButtonClicked();

    std::vector<Reward> mRewards;
    Reward::Picture mPicture = Reward::Picture::Medium;
    size_t mPageStart = 0;
    std::vector<Ref<Node>> mItem;
    Ref<RewardPlacer> mPlacer = create<RewardPlacer>("type1");
};
