/*
 * Shows received rewards in pages of up to ten, and the confirm button leads through them until it
 * closes the popup. The mode chooses which stored reply or table entry the rewards come from.
 * setRewards() has to run before fill(), which shows the first page from the list it leaves.
 */
#include "reward/VeskRewardType1Popup.h"

#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "data/DataText.h"
#include "engine/layouts/Layout.h"
#include "reward/RewardRecord.h"

namespace
{
constexpr size_t kPageSize = 10;
constexpr int kIconTag = 1, kNameTag = 2, kAmountTag = 3;

/// An entry has one page.
std::vector<Reward> rewardsOfEntry(int rewardId, const pugi::xml_node& entry)
{
    // Has to live until the rewards are read, because the entry found by id is only a handle into
    // it.
    pugi::xml_document table;
    std::vector<Reward> rewards = entry ? rewardsOf(entry) : certainRewardsOf(rewardEntry(table, rewardId));
    // Only ever shortens the list: 14 rewards become 10, while 3 stay 3.
    rewards.resize(std::min(rewards.size(), kPageSize));
    return rewards;
}
} // namespace

VeskRewardType1Popup* SharedPopups::showRewardType1Popup(int rewardId, const pugi::xml_node& reward, int mode)
{
    auto* popup = readLayout<VeskRewardType1Popup>("ccb/VeskRewardType1Popup");
    // Without a layout there is nothing to fill, and the caller gets null back.
    if (popup)
        popup->setRewards(rewardId, reward, mode);
    popups().addModalPopup(popup);
    return popup;
}

void VeskRewardType1Popup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    mPlacer->bind(layout);
    layout.members("mItem%d", mItem);
    layout.button("onConfirmButtonClicked", this, &VeskRewardType1Popup::onConfirmButtonClicked);
}

void VeskRewardType1Popup::setRewards(int rewardId, const pugi::xml_node& entry, int mode)
{
    // Declared outside the switch so that the entry looked up in it stays valid while the draws
    // are matched with it.
    pugi::xml_document table;
    switch (mode) {
    case kItemDraws:
        mRewards = drawnRewards(store("C14011.reward_rcv_list"), rewardEntry(table, rewardId));
        break;
    case kHeroSkills:
        mRewards = listedItems(store("C16062.pair_list"));
        break;
    case kHeroSkill:
        mRewards = {keepsake()};
        break;
    case kGifts:
        mRewards = giftTotals(store("C11410"));
        // Gifts alone change the picture size; the other modes keep the popup's own setting.
        mPicture = Reward::Picture::Mini;
        break;
    default:
        mRewards = rewardsOfEntry(rewardId, entry);
    }
}

void VeskRewardType1Popup::fill()
{
    ResultPopup::fill();
    showPage();
}

/// A page that passes over an unknown reward fills up from the next one, which still begins at its own place.
void VeskRewardType1Popup::showPage()
{
    size_t filled = 0;
    for (size_t i = mPageStart; i < mRewards.size() && filled < mItem.size(); ++i) {
        if (!mRewards[i])
            continue;
        // Slots are counted apart from rewards, so a skipped reward leaves no gap.
        const Node* slot = mItem[filled++];
        setImage(slot->childByTag<Sprite>(kIconTag), mRewards[i].icon(mPicture));
        setText(slot->childByTag<Label>(kNameTag), mRewards[i].name());
        setText(slot->childByTag<Label>(kAmountTag), mRewards[i].amountText());
    }
    mPlacer->arrange(mItem, static_cast<int>(filled));
}

void VeskRewardType1Popup::onConfirmButtonClicked()
{
    // With 25 rewards the pages start at 0, 10 and 20; the third click finds 20 + 10 >= 25 and
    // closes. An empty list closes at the first click.
    if (mPageStart + kPageSize >= mRewards.size())
        return close();
    mPageStart += kPageSize;
    showPage();
    sparkle();
}
