#pragma once

#include "bases/FeatureScene.h"
#include "tron/TronRecord.h"

/// The pursuit: its start page or its run, as the stored status says, and its shop.
class VeskConquerScene : public FeatureScene
{
public:
    enum Mode { kStart = 1, kRun, kShop };

    VeskConquerScene() : FeatureScene("ccb/war/VeskConquer2", 2700) {}
    /// Null while another scene runs.
    static VeskConquerScene* running() { return dynamic_cast<VeskConquerScene*>(runningScene()); }

    /// Fetches the pursuit's state, and shows its page.
    void fetchState();
    /// Builds the page that the status asks for.
    void refreshWith7700();
    void refreshItemWith7700();
    /// A decision's answer was lost: once the player has read that, a run that has ended hands out its prize.
    void findOutcome(const Exter& prize);
    /// A lost run is closed by itself once in a visit. If that fails, its button is left.
    bool mayGiveUpByItself() { return std::exchange(mMayGiveUp, false); }

    void open(const SceneOpening&) override { setMode(kStart); }
    void bind(Binder& layout) override;
    void updateTab() override;
    void onEnter() override;
    void onExit() override;

private:
    Node* makePage(int mode) override;
    void showFirstPage() override { refreshWith7700(); }
    void refreshItemWith7707();
    void showAmounts(int64_t bounty, int64_t trophies);
    void onTabSubShopClicked();

    bool mMayGiveUp = true;
    Ref<Node> mEffectNode;
    Ref<Button> mTabSubConquer, mTabSubShop;
    Ref<Label> mTabTitle, mAmount107, mAmount108;
};
