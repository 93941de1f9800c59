#include "store/products/ProductRow.h"

#include "bases/Reward.h"
#include "core/Format.h"
#include "core/VeskCommon.h"
#include "engine/layouts/Layout.h"
#include "store/Showpieces.h"

void ProductRow::bind(Binder& layout)
{
    layout.member("mPrice", mPrice);
    layout.member("mSalePrice", mSalePrice);
    layout.member("mSaleLine", mSaleLine);
    layout.member("mSaleIcon", mSaleIcon);
    layout.member("mTimeNode", mTimeNode);
    layout.member("mTime", mTime);
    mItems.bind(layout);
    layout.button("onItemBtnClicked", this, &ProductRow::onItemBtnClicked);
}

void ProductRow::setOffer(VeskMarketShopDetail* list, const Offer& offer)
{
    mList = list;
    mOffer = offer;
    setTag(offer.code());
    if (isRunning())
        fill();
}

void ProductRow::fill()
{
    setShown(mTimeNode, false);
    if (mOffer.product)
        updateData();
}

void ProductRow::showPrices(const std::string& listed, const std::string& charged, bool onSale)
{
    setText(mPrice, listed);
    setText(mSalePrice, charged);
    for (Node* part : std::initializer_list<Node*>{mSalePrice, mSaleLine, mSaleIcon})
        setShown(part, onSale);
}

void ProductRow::setLeftTime(int seconds, const std::string& caption)
{
    mLeftTime = seconds;
    mTimeCaption = caption;
    schedule(&ProductRow::refreshTime, 1);
    showTime();
}

void ProductRow::refreshTime(float)
{
    mLeftTime = std::max(mLeftTime - 1, -1);
    showTime();
}

void ProductRow::showTime()
{
    setShown(mTimeNode, mLeftTime >= 0);
    setText(mTime, mLeftTime >= 0 ? mTimeCaption + time_format(mLeftTime) : "");
}

void ProductRow::buy(int crystals, int serverNumber, int leftTime)
{
    if (!mList)
        return;
    if (!category::costsMoney(mOffer.category) && crystals > store("info.user.credit").number())
        common().showBuyPopup("121");
    else
        mList->selectList(mOffer, serverNumber, leftTime);
}

void ProductRow::onItemBtnClicked(Object* sender, ControlEvent)
{
    if (auto* button = dynamic_cast<Node*>(sender))
        showItemTooltip(button, button->tag());
}
