#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "store/purchase/Purchase.h"

class Reply;

/// Asks before every purchase, whether for crystals, medals or money. The purchase goes out once it has closed.
class VeskMarketShopDetailPopup : public Popup
{
public:
    static constexpr int kTag = 85;
    VeskMarketShopDetailPopup() : Popup(kTag, 2001) {}
    /// `leftTime`: of a booster that runs and would be lengthened.
    static void show(const Purchase& purchase, int leftTime = 0);

    /// Anew, too, when another price list has come.
    void showPrice();

    void bind(Binder& layout) override;

protected:
    void fill() override;

private:
    const Offer& offer() const { return mPurchase.offer; }
    void setPurchase(const Purchase& purchase, int leftTime);
    void showSale(const Price& price);
    void setReferral();
    void showTime();
    void refreshTime(float dt);
    void sendOwnNum();
    void onRecvPacket(const Reply& reply);
    void onButtonConfirmClicked(Object* sender, ControlEvent event);
    void onButtonCancelClicked(Object*, ControlEvent) { close(); }

    Purchase mPurchase;
    int mLeftTime = 0;

    Ref<Label> mMsg, mMsgDesc, mMsgEtc, mMsgFirstBuy, mPrice, mSale, mPercent, mCostLabel;
    Ref<Sprite> mCrystal, mCrystal2, mSaleLine;
    Ref<Button> mButtonConfirm;
    Ref<Node> mDailyEvent;
};
