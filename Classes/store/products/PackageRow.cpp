/*
 * Draws the texts and both prices of a package and lines the prices up from the right, since their
 * widths change with the numbers. Derived rows call showPackage() with their own spacing.
 */
#include "store/products/PackageRow.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"
#include "store/Showpieces.h"

namespace
{
constexpr float kBeforeSalePrice = 20;

/// The left edge of a node that is anchored at its right side.
float leftOf(const Node* node)
{
    // With its right edge at 300 and a width of 80, the node begins at 220.
    return node->position().x - node->contentSize().width;
}
} // namespace

void PackageRow::bind(Binder& layout)
{
    ProductRow::bind(layout);
    BIND(layout, mMsgDesc);
    BIND_OPTIONAL(layout, mDescEffect, mBuyType2);
    layout.button("onBuyBtnClicked", this, &PackageRow::onBuyBtnClicked);
}

void PackageRow::showPackage(const PriceLine& line)
{
    setText(mMsgDesc, mOffer.field("msg_desc"));
    setText(mDescEffect, mOffer.field("desc_effect"));
    const bool forMoney = isCrystalPack(mOffer.code());
    // Crystal packs list "show_price_x" and charge "show_price"; other packages list "price" and
    // charge "sale_price".
    showPrices(mOffer.field(forMoney ? "show_price_x" : "price"), mOffer.field(chargedField()), true);
    setShown(mBuyType2, !forMoney);
    arrangePrices(line);
}

void PackageRow::arrangePrices(const PriceLine& line)
{
    if (!mSalePrice || !mSaleIcon || !mSaleLine)
        return;
    // The order counts, as each position is measured from the node placed before it. A sale price
    // at 300, 60 wide, puts the icon at 220; an icon 30 wide and a gap of 10 then put the listed
    // price at 180.
    setX(mSaleIcon, leftOf(mSalePrice) - kBeforeSalePrice);
    setX(mPrice, leftOf(mSaleIcon) - line.gap);
    if (mBuyType2)
        setX(mBuyType2, mSaleIcon->position().x - mBuyType2->contentSize().width);
    setX(mSaleLine, leftOf(mPrice) - line.lineBefore);
    mSaleLine->setScale(lineWidthOf(mPrice, line.characterWidth) + line.lineBeyond, 1);
}

void PackageRow::onBuyBtnClicked()
{
    buy(mOffer.field(chargedField()).number());
}
