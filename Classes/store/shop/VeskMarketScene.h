#pragma once

#include "tabView/TabScene.h"

class Label;
class VeskMarket;

/// The store: packages, crystals and the item shop under the top bar. Its opening code, mostly the server's code for
/// what the player lacks, chooses the tab and the list that it opens on.
class VeskMarketScene : public TabScene
{
public:
    static constexpr int kItemShopTab = 2;

    explicit VeskMarketScene(int openingCode = 0, bool firstCrystal = false);
    ~VeskMarketScene() override;
    /// Null when another scene is on stage.
    static VeskMarketScene* running();

    void setBonusImg(bool visible);
    /// While the phone's store asks for payment; its result gives the key back.
    void holdBackKey();

    // One edition limits the purchases of a day. This one counts them, but never refuses one or shows the count.
    int getChinaMarketLimitLeft();
    int decreaseChinaMarketLimitLeft(int purchases);
    bool isEnableChinaMarketLimit(int purchases) const { return true; }
    void updateChinaMarketLimitInfo();
    void setChinaMarketLimitInfoVisible(bool) { updateChinaMarketLimitInfo(); }

    bool init() override;
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    void followOpeningCode();
    void releaseBackKey(float dt);

    int mOpeningCode;
    bool mFirstCrystal;
    Ref<VeskMarket> mRoot;
    Ref<Label> mMarketLimit;
};

/// Shows a page on top of the current tab of the store that is on stage.
void pushStorePage(const std::string& title, Node* page);
