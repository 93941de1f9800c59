#pragma once

#include "bases/Page.h"
#include "racewar/opponents/SearchRadar.h"
#include "racewar/opponents/VeskWarRecommendOne.h"

/// The opponents of "C07200", revealed by a short search.
class VeskWarRecommend : public Page
{
public:
    VeskWarRecommend() : Page(kView) {}

    void bind(Binder& layout) override;
    void onEnter() override;
    void update(float dt) override;
    void timelineEnded(const std::string& name) override;

private:
    static constexpr int kView = 1508;
    /// So many fly in while the search runs; the others come at its end.
    static constexpr int kEarlyRows = 3;

    void updateData();
    void startWaiting();
    void onShowEnemy(int index);
    void onEndWaiting();
    void chooseRepeatTarget();
    void onTargetSelected(int64_t empireId);
    void onButtonWarRefreshClicked();
    void onRecvPacket();

    /// The rows that have an opponent.
    int mCount = 0;
    bool mEntered = false;
    float mElapsed = 0;
    std::array<float, kEarlyRows> mShowTimes{};

    std::vector<Ref<VeskWarRecommendOne>> mTargets;
    Ref<SearchRadar> mRadar = create<SearchRadar>();
    Ref<Button> mButtonWarRefresh;
    Ref<Sprite> mRaceIcon;
    Ref<Label> mWaitingMsg, mNoRecommend;
    Ref<Node> mContentNode;
};
