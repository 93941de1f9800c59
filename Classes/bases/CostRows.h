#pragma once

#include "bases/Reward.h"
#include "core/Cost.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>
#include <cstdint>
#include <string>
#include <vector>

/// Any resource or item: costOf({Reward::Element2, 40}), costOf({Reward::Item, 3, itemId}, "C04101.inventory").
Cost costOf(const Reward& price, const std::string& inventory = "C14000.inventory");

/// The prices of a dialog or panel, as the layout templates "cost" and "cost-owned" lay them out: icon, name, amount
/// and what is owned. Each may be absent.
class CostRows
{
public:
    static constexpr int kMost = 6;

    /// Each pattern has a "%d" for the row's number from 0.
    void bind(Binder& layout, const std::string& icon = "mCostIcon%d", const std::string& name = "mCostLabel%d",
              const std::string& amount = "mCostNum%d", const std::string& owned = "mCostOwned%d");
    /// For layouts that name the amounts after their resources.
    void bindAmounts(Binder& layout, std::initializer_list<const char*> names);
    /// Fills a row and shows it; the price turns red when the player owns less.
    void set(int row, const Cost& cost);
    /// Fills as many rows as there are prices and hides the rest; true when the player can pay them all.
    bool set(const std::vector<Cost>& costs);
    void show(int row, bool shown);

    Sprite* icon(int row) const { return mIcons[row]; }
    Label* amount(int row) const { return mAmounts[row]; }

private:
    void noteColors();

    std::array<Ref<Sprite>, kMost> mIcons;
    std::array<Ref<Label>, kMost> mNames, mAmounts, mOwned;
    std::array<Color, kMost> mAffordable; // as laid out
};
