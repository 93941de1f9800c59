#pragma once

#include "bases/VeskDailyEvent.h"
#include "engine/controls/ScrollView.h"
#include "store/Catalogue.h"

class Label;
class ProductRow;

/// The store's product list: a strip of rows for one category, or for the packages behind one banner.
class VeskMarketShopDetail : public Layer
{
public:
    VeskMarketShopDetail();
    ~VeskMarketShopDetail() override;
    /// `firstCrystal`: the list of money packages shows the offer for a first purchase instead.
    static VeskMarketShopDetail* make(int category, bool firstCrystal = false);

    void updateData();
    /// Makes the rows anew; without `reset` it only fills those that are there.
    void createList(bool reset);
    /// Another price list has come.
    void refreshPrices();
    /// Asks the player to confirm the purchase. `boosterEnd`: of one that runs, in the server's time.
    void selectList(const Offer& offer, int serverNumber, int64_t boosterEnd);
    /// An offer's time has run out while it was shown.
    void tellOfEnd();

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    bool isOfBanner() const { return mCategory >= category::kBeginnerBanner; }
    void removeRows();
    void addRows(const std::vector<Offer>& offers);
    void showMessage();
    void scrollToFocus();
    void requestPriceInfo();
    void reloadPacket();
    void onRecv_C12820();
    void onRecv_C01200();

    int mCategory = -1;
    bool mFirstCrystal = false;
    std::vector<Ref<ProductRow>> mRows;
    Ref<ScrollView> mScroll;
    Ref<Label> mMsg;
    Ref<VeskDailyEvent> mDailyEvent;
};
