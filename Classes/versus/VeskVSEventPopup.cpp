/*
 * Runs the versus event popup: its tabs, the player's own places and score, and the countdowns.
 * Tab presses and fetched answers both end in updateData, which draws everything from the stored
 * event and sets the countdowns again. These in turn can fetch the event and come back to
 * updateData, so the popup follows the phases by itself.
 */
#include "versus/VeskVSEventPopup.h"

#include "core/Features.h"
#include "core/Format.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "versus/VersusEvent.h"
#include "versus/VeskVSEventReward.h"
#include "versus/VeskVSEventStatus.h"

namespace
{
constexpr int kShutOpacity = 60;

// A place below 1 means that the player has none yet.
std::string placeText(const char* ranking)
{
    return versus::figure(ranking) < 1 ? "-" : number_format(versus::figure(ranking));
}
} // namespace

void VeskVSEventPopup::bind(Binder& layout)
{
    mHelp->bind(layout);
    for (int tab = 0; tab < kTabs; ++tab)
        bindTab(layout, tab, format("mTitleButton%d", tab), "onTitleButtonClicked");
    layout.member("mContent", mContents);
    BIND(layout, mMyInfoNode, mTotalRankingCur, mSideRankingCur, mMyPointCur);
    layout.button("onButton0Clicked", this, &VeskVSEventPopup::onCloseClicked);
}

void VeskVSEventPopup::onExit()
{
    mHelp->hide();
    mLeft.stop();
    mFeverLeft.stop();
    features::refreshHubNotices();
    TabPopup::onExit();
}

void VeskVSEventPopup::updateData()
{
    keepTimeRunning();
    // Hidden first, so that the help doesn't stay under another tab; makeContents shows it again
    // for its own.
    mHelp->hide();
    showTab(mChosenTab);
    updateMyInfo();
    // A disabled tab looks chosen: the ranking, which is shut until the contest begins, is dimmed as well.
    const bool isShut = versus::figure("status") == versus::kEntry;
    mTabs[kRankingTab]->setOpacity(isShut ? kShutOpacity : 255);
    if (isShut)
        mTabs[kRankingTab]->setEnabled(false);
}

/// Watches the event's time also while no tab shows it.
void VeskVSEventPopup::keepTimeRunning()
{
    const Callback<int> tell{this, &VeskVSEventPopup::refreshRemainTime};
    const Callback<> next{this, &VeskVSEventPopup::updateData};
    // An event that is over has no further phase to fetch, so the countdowns get no request.
    const auto request = versus::figure("status") < versus::kOver ? versus::fetch : nullptr;
    mLeft.watch(versus::kStored + ".left", tell, request, next);
    if (versus::figure("fever") == 1)
        mFeverLeft.watch(versus::kStored + ".f_left", tell, request, next);
    else
        mFeverLeft.stop();
}

void VeskVSEventPopup::refetch()
{
    versus::fetch({this, &VeskVSEventPopup::updateData});
}

// Gives the contents a way to reload the event through this popup. Null is passed on if the layout
// can't be read.
template <class Contents> Contents* VeskVSEventPopup::attach(const char* layout)
{
    auto* contents = readLayout<Contents>(layout);
    if (contents)
        contents->refetch = {this, &VeskVSEventPopup::refetch};
    return contents;
}

Node* VeskVSEventPopup::makeContents(int tab)
{
    switch (tab) {
    case kRewardTab:
        return attach<VeskVSEventReward>("ccb/VeskVSEventReward");
    case kRankingTab:
        return readLayout("ccb/VeskVSEventRanking");
    case kHelpTab:
        mHelp->show();
        // Null is no failure here: mHelp draws on nodes of the popup's own layout, bound in bind.
        return nullptr;
    default:
        return attach<VeskVSEventStatus>("ccb/VeskVSEventStatus");
    }
}

void VeskVSEventPopup::updateMyInfo()
{
    const int phase = versus::figure("status");
    // Shown from the contest to the end, and only to a player with a side. During entry it stays
    // hidden even if a side is already chosen.
    mMyInfoNode->setVisible(phase >= versus::kContest && phase <= versus::kOver && versus::figure("side") >= 1);
    mTotalRankingCur->setText(placeText("trank"));
    mSideRankingCur->setText(placeText("srank"));
    mMyPointCur->setText(number_format(versus::figure("score")));
}

void VeskVSEventPopup::tabPressed(int tab)
{
    // The first press only asks for the ranking of all, and the old tab stays until the answer is
    // there.
    if (tab == kRankingTab && !mHasTotalRanking)
        return versus::askRanking(0, {this, &VeskVSEventPopup::onRecvPacket});
    mChosenTab = tab;
    updateData();
}

void VeskVSEventPopup::onRecvPacket()
{
    // Set before the tab is pressed again, as tabPressed would otherwise send the same request
    // once more and never reach the tab.
    mHasTotalRanking = true;
    tabPressed(kRankingTab);
}
