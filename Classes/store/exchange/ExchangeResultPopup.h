#pragma once

#include "bases/ResultPopup.h"
#include "store/exchange/ExchangeOffer.h"

/// Tells what an exchange has given; a hero or tron is only announced, and shown by the next popup.
class ExchangeResultPopup : public ResultPopup
{
public:
    /// `title`: for crystals and items.
    void setData(const ExchangeOffer& offer, const std::string& title);
    void bind(Binder& layout) override;

private:
    Ref<Node> mRewardNode, mSurprise;
    Ref<Sprite> mIcon;
    Ref<Label> mNum;
};

/// The drop event's, whose button the back key presses.
class VeskDropEventRewardPopup : public ExchangeResultPopup
{
public:
    void backKeyPressed() override;
};
