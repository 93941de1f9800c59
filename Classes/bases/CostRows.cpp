#include "bases/CostRows.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

Cost crystalCost(int64_t price)
{
    return {"img/icon/i-r-crystal-d.png", term("crystal"), price, store("info.user.credit").number()};
}

Cost goldCost(int64_t price)
{
    return {"img/icon/i-r-gold-d.png", term("gold"), price, store("info.resource.gold.cur").number()};
}

Cost mineralCost(int64_t price)
{
    return {"img/icon/i-r-mineral-d.png", term("mineral"), price, store("info.resource.mineral.cur").number()};
}

void CostRows::bind(Binder& layout, const std::string& icon, const std::string& name, const std::string& amount)
{
    layout.members(icon, mIcons);
    layout.members(name, mNames);
    layout.members(amount, mAmounts);
    for (int row = 0; row < kMost; ++row)
        if (mAmounts[row])
            mAffordable[row] = mAmounts[row]->color();
}

void CostRows::set(int row, const Cost& cost)
{
    show(row, true);
    if (mIcons[row])
        mIcons[row]->setImage(cost.icon);
    setText(mNames[row], cost.name);
    setText(mAmounts[row], number_format(cost.price));
    if (cost.owned < cost.price)
        setAlarmed(mAmounts[row]);
    else if (mAmounts[row])
        mAmounts[row]->setColor(mAffordable[row]);
}

void CostRows::show(int row, bool shown)
{
    setShown(mIcons[row], shown);
    setShown(mNames[row], shown);
    setShown(mAmounts[row], shown);
}
