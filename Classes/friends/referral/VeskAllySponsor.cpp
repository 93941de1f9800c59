/*
 * Fills a table of reward steps in two passes. The names, icons and amounts come from local data
 * and are drawn at once; the counts and reached marks wait for the server's answer. That answer
 * can also open a popup for the latest reward. Steps are counted from 1 throughout, while the
 * arrays start at 0.
 */
#include "friends/referral/VeskAllySponsor.h"

#include "campaign/VeskWarPointClearRewardPopup.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/referral/SponsorRecord.h"

namespace
{
/// Empty for a step that doesn't exist.
std::string rewardIcon(int step)
{
    constexpr int kCrystals = 0;
    // Indexed by step - 1: step 1 gives the crystal picture, step 2 that of item 506, and step 8
    // is past the end and gives an empty path.
    constexpr int kItems[] = {kCrystals, 506, 507, kCrystals, 433, kCrystals, 503};
    if (step < 1 || step > std::ssize(kItems))
        return "";
    return kItems[step - 1] == kCrystals ? "img/icon/i-r-crystal.png" : DataItem::getItemPath(kItems[step - 1]);
}

std::string stepText(int step, const char* what)
{
    // Step 2 with "name" asks for the term "rec2_name".
    return term("rec" + std::to_string(step) + "_" + what);
}
} // namespace

void VeskAllySponsor::bind(Binder& layout)
{
    BIND(layout, mMyName, mMySponsorNum, mMySponsorNumOver10);
    layout.members("mSponsor%d", mSponsors, 1);
}

void VeskAllySponsor::fill()
{
    updateStaticData();
    send_A12930();
}

void VeskAllySponsor::updateStaticData()
{
    for (int step = 1; step <= std::ssize(mSponsors); ++step)
        if (VeskAllySponsorOne* row = mSponsors[step - 1])
            row->setStep(stepText(step, "name"), rewardIcon(step), stepText(step, "reward"), stepText(step, "num"));
}

void VeskAllySponsor::send_A12930()
{
    ask("A12930", "/_content/sponsor_info.php", {}, {this, &VeskAllySponsor::updateData});
}

void VeskAllySponsor::updateData()
{
    // Its fields read the store as it is constructed, so it must be made after the answer has
    // arrived.
    const SponsoredPlayers sponsored;
    setFittedText(mMyName, ownEmpireName());
    setText(mMySponsorNum, number_format(sponsored.all));
    setText(mMySponsorNumOver10, number_format(sponsored.aboveLevel10));
    for (int step = 1; step <= std::ssize(mSponsors); ++step)
        if (VeskAllySponsorOne* row = mSponsors[step - 1])
            row->setReached(step <= sponsored.rewardsReached);
    // Only the highest step reached is announced, even if several were passed since the last
    // visit.
    if (sponsored.hasNewReward)
        showRewardPopup(sponsored.rewardsReached);
}

void VeskAllySponsor::showRewardPopup(int step)
{
    auto* popup = VeskWarPointClearRewardPopup::show(VeskWarPointClearRewardPopup::kSponsor);
    if (!popup)
        return;
    popup->setRewardData(0, rewardIcon(step), stepText(step, "reward"), stepText(step, "num"));
    popup->setTitleText(term("title_get_item"));
}
