#pragma once

#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

class Reply;
class VeskMarketPackageBannerOne;

/// The store's first tab: a banner for each kind of package on offer. It fetches the price list for all tabs.
class VeskMarketShopPackage : public Layer
{
public:
    void createList();

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    void requestPrice();
    void onRecvPacket();
    void openFocusedPackage(const std::vector<VeskMarketPackageBannerOne*>& banners);
    void showNoPackage(bool shown);

    bool mNeedsPrices = true;
    StateWatch mOffers;
    Ref<ScrollView> mScroll;
    Ref<Label> mMsg;
    Ref<Button> mCrystalButton;
};
