/*
 * Fills the result popup in one of two forms: crystals and items show their picture, name and
 * amount, while a hero or tron gets only a title and the surprise node. The nodes must be bound
 * before the data is set.
 */
#include "store/exchange/ExchangeResultPopup.h"

#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void ExchangeResultPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    // The layout's names differ from those of these two members, so they are bound by explicit
    // name.
    layout.member("mTitleText", mTitle);
    layout.member("mButton0", mConfirmButton);
    BIND(layout, mRewardNode, mIcon, mName, mNum);
    BIND_OPTIONAL(layout, mSurprise);
    layout.button("onButton0Clicked", this, &ExchangeResultPopup::onConfirmButtonClicked);
}

void ExchangeResultPopup::setData(const ExchangeOffer& offer, const std::string& title)
{
    const bool isCrystals = offer.type == ExchangeOffer::kCrystals;
    const bool isCounted = isCrystals || offer.type == ExchangeOffer::kItem;
    setShown(mRewardNode, isCounted);
    setShown(mSurprise, !isCounted);
    setText(mTitle, offer.type == ExchangeOffer::kHero   ? term("result_new_hero")
                    : offer.type == ExchangeOffer::kTron ? term("result_new_tron")
                                                         : title);
    // The reward node is hidden for a hero or tron, so its contents needn't be set.
    if (!isCounted)
        return;
    setText(mNum, std::to_string(offer.amount));
    setText(mName, isCrystals ? term("crystal") : std::string(DataItem::getNameById(offer.id)));
    setImage(mIcon, isCrystals ? "img/icon/i-cristal-ex.png" : Terms::getMyItemMediumImagePath(offer.id));
}

void VeskDropEventRewardPopup::backKeyPressed()
{
    // This is the handler name that bind registers; the two have to stay the same.
    press(this, "onButton0Clicked");
}
