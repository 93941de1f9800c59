/*
 * Fills the price rows of a dialog from Cost values. Binding collects the nodes and notes the
 * colour each amount was laid out with; set() turns an amount red when the player is short and
 * gives it the noted colour otherwise. Nodes that the layout lacks stay null, which the setters
 * pass over.
 */
#include "bases/CostRows.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "engine/layouts/Layout.h"

Cost costOf(const Reward& price, const std::string& inventory)
{
    return {price.icon(), price.name(), price.amount, price.owned(inventory)};
}

void CostRows::bind(Binder& layout, const std::string& icon, const std::string& name, const std::string& amount,
                    const std::string& owned)
{
    layout.members(icon, mIcons, 0, Binder::Optional);
    layout.members(name, mNames, 0, Binder::Optional);
    layout.members(amount, mAmounts, 0, Binder::Optional);
    layout.members(owned, mOwned, 0, Binder::Optional);
    noteColors();
}

void CostRows::bindAmounts(Binder& layout, std::initializer_list<const char*> names)
{
    // The names fill the rows from 0 in the order given; there may be at most kMost of them.
    for (size_t row = 0; const char* name : names)
        layout.member(name, mAmounts[row++], Binder::Optional);
    noteColors();
}

// Has to run after the amounts are bound and before the first set(), or an alarmed red would be
// noted as the usual colour.
void CostRows::noteColors()
{
    for (int row = 0; row < kMost; ++row)
        if (mAmounts[row])
            mAffordable[row] = mAmounts[row]->color();
}

void CostRows::set(int row, const Cost& cost)
{
    show(row, true);
    setImage(mIcons[row], cost.icon);
    setText(mNames[row], cost.name);
    setText(mAmounts[row], number_format(cost.price));
    setAlarmed(mAmounts[row], cost.isShort(), mAffordable[row]);
    setText(mOwned[row], number_format(cost.owned));
}

bool CostRows::set(const std::vector<Cost>& costs)
{
    // Goes through all the rows rather than all the prices, so that rows left from a longer list
    // disappear.
    for (int row = 0; row < kMost; ++row) {
        if (row < std::ssize(costs))
            set(row, costs[row]);
        else
            show(row, false);
    }
    // An empty list counts as payable.
    return std::ranges::none_of(costs, &Cost::isShort);
}

void CostRows::show(int row, bool shown)
{
    setShown(mIcons[row], shown);
    setShown(mNames[row], shown);
    setShown(mAmounts[row], shown);
    setShown(mOwned[row], shown);
}
