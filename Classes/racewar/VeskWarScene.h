#pragma once

#include "bases/FeatureScene.h"
#include "core/StateWatch.h"

/// The race war and its medal shop. Its mode is a page, or the page of the first region plus that region from 0.
class VeskWarScene : public FeatureScene
{
public:
    enum Pages { kMap = 1, kBoard = 10, kEndedRegion = 20, kOpponents = 30, kWarRoom = 41, kMedalShop = 50 };

    VeskWarScene() : FeatureScene("ccb/war/VeskWar", kView) {}

    /// The board of a region that is at war, else what has become of it.
    void showRegion(int region);
    void showOpponents(int region) { showPage(kOpponents + region - 1); }
    /// The war room opens over the opponents.
    void attack(int64_t empireId);

    void open(const SceneOpening& opening) override;
    void bind(Binder& layout) override;
    void updateTab() override;
    void goBack() override;

private:
    static constexpr int kView = 1501;

    Node* makePage(int mode) override;
    void showFirstPage() override;
    void fill() override;
    /// The page follows the reply; a board only while a war is on, and then that war's.
    void send_A07010(int page);
    void onTabWarClicked();
    void onTabHonorShopClicked();

    StateWatch mRegion;
    bool mReloadOnEnter = false;
    Ref<Button> mTabWar, mTabHonorShop;
    Ref<Node> mTabTitle;
};
