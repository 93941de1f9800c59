#pragma once

#include "store/products/ProductRow.h"

/// The base of the rows of packages: descriptions, and both prices of the catalogue in a line from the right.
class PackageRow : public ProductRow
{
public:
    void bind(Binder& layout) override;

protected:
    /// In points, but for the share of the font size that a character is taken to be wide.
    struct PriceLine {
        float gap, lineBefore, characterWidth, lineBeyond;
    };

    void showPackage(const PriceLine& line);

private:
    void arrangePrices(const PriceLine& line);
    void onBuyBtnClicked();

    /// The field of the catalogue that holds what is paid.
    const char* chargedField() const { return isCrystalPack(mOffer.code()) ? "show_price" : "sale_price"; }

    Ref<Label> mMsgDesc, mDescEffect;
    Ref<Sprite> mBuyType2;
};
