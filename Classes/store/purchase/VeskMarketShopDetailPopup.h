#pragma once

#include "bases/Popup.h"
#include "bases/VeskDailyEvent.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "store/purchase/Purchase.h"

/// Asks before every purchase, whether for crystals, medals or money. The purchase goes out once it has closed.
class VeskMarketShopDetailPopup : public Popup
{
public:
    VeskMarketShopDetailPopup() : Popup(tags::VeskMarketShopDetailPopup, 2001) {}
    /// `boosterEnd`: of one that runs and would be lengthened, in the server's time.
    static void show(const Purchase& purchase, int64_t boosterEnd = 0);

    /// Called again when a new price list has come.
    void showPrice();

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    const Offer& offer() const { return mPurchase.offer; }
    void setPurchase(const Purchase& purchase, int64_t boosterEnd);
    void showSale(const Price& price);
    void setReferral();
    void showTime(int);
    void sendOwnNum();
    void onRecvPacket();
    void onButtonConfirmClicked();

    Purchase mPurchase;
    int64_t mBoosterEnd = 0;
    StoredClock mClock;

    Ref<Label> mMsg, mMsgDesc, mMsgEtc, mMsgFirstBuy, mPrice, mSale, mPercent, mCostLabel;
    Ref<Sprite> mCrystal, mCrystal2, mSaleLine;
    Ref<Button> mButtonConfirm;
    Ref<VeskDailyEvent> mDailyEvent;
};
