#pragma once

#include "bases/TabPopup.h"
#include "core/StoredClock.h"
#include "versus/VersusHelp.h"

/// The versus event in four tabs, below the player's own standing. It shows the stored reply "C02320".
class VeskVSEventPopup : public TabPopup
{
public:
    VeskVSEventPopup() : TabPopup(tags::VeskVSEventPopup) {}

    /// Builds it anew from the stored event.
    void updateData();
    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override { updateData(); }
    Node* makeContents(int tab) override;
    void tabPressed(int tab) override;

private:
    enum Tab { kRewardTab, kRankingTab, kHelpTab, kStatusTab, kTabs };

    template <class Contents> Contents* attach(const char* layout);
    void keepTimeRunning();
    void refreshRemainTime(int) {}
    void refetch();
    void updateMyInfo();
    void onRecvPacket();

    int mChosenTab = kStatusTab;
    bool mHasTotalRanking = false;
    StoredClock mLeft{StoredClock::kOnce}, mFeverLeft{StoredClock::kOnce};
    Ref<VersusHelp> mHelp = create<VersusHelp>();
    Ref<Node> mMyInfoNode;
    Ref<Label> mTotalRankingCur, mSideRankingCur, mMyPointCur;
};
