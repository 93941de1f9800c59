#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/NinePatch.h"
#include "engine/drawing/Sprite.h"
#include "store/exchange/ExchangeStrip.h"

/// One slot of an exchange shop: the reward, and a gauge that rises as the player saves up for it.
class ExchangeCell : public Node
{
public:
    void show(const ExchangeOffer& offer, ExchangeStrip* strip);
    void bind(Binder& layout) override;

private:
    void showReward();
    void showGauge(int64_t owned);
    void onItemBtnClicked();
    void onItemInfoClicked();

    ExchangeOffer mOffer;
    Weak<ExchangeStrip> mStrip;
    Ref<Sprite> mItemImg, mDropIcon;
    Ref<Label> mItemDesc, mPrice, mHave;
    Ref<Node> mItemInfoNode;
    Ref<Button> mItemInfo;
    Ref<NinePatch> mProgressBar, mFrame;
};
