#pragma once

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Format.h"
#include "engine/drawing/Label.h"
#include "engine/layouts/Layout.h"

/// One price of a research popup, red while the empire has less, as the layout template "research-price" lays it out.
class PriceTag
{
public:
    /// Not every price has a label for what is owned.
    void bind(Binder& layout, const std::string& price, const std::string& owned = "")
    {
        layout.member(price, mPrice, Binder::Optional);
        if (!owned.empty())
            layout.member(owned, mOwned, Binder::Optional);
        if (mPrice)
            mUsual = mPrice->color();
    }

    void show(const Reward& price, const std::string& beforeOwned = "", const std::string& afterOwned = "") const
    {
        const int64_t owned = price.owned();
        setText(mPrice, number_format(price.amount));
        setAlarmed(mPrice, owned < price.amount, mUsual);
        setText(mOwned, beforeOwned + number_format(owned) + afterOwned);
    }

private:
    Ref<Label> mPrice, mOwned;
    Color mUsual;
};
