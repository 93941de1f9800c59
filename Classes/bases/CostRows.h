#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>
#include <cstdint>
#include <string>

struct Cost {
    std::string icon;
    std::string name;
    int64_t price = 0;
    int64_t owned = 0;
};

/// A price beside what the player owns of it now.
Cost crystalCost(int64_t price);
Cost goldCost(int64_t price);
Cost mineralCost(int64_t price);

/// The prices of a dialog or panel, as the layout template "cost" lays them out: icon, name and amount. Each may be
/// absent.
class CostRows
{
public:
    static constexpr int kMost = 6;

    /// Each pattern has a "%d" for the row's number from 0.
    void bind(Binder& layout, const std::string& icon = "mCostIcon%d", const std::string& name = "mCostLabel%d",
              const std::string& amount = "mCostNum%d");
    /// Fills a row and shows it; the price turns red when the player owns less.
    void set(int row, const Cost& cost);
    void show(int row, bool shown);

    Sprite* icon(int row) const { return mIcons[row]; }
    Label* name(int row) const { return mNames[row]; }
    Label* amount(int row) const { return mAmounts[row]; }

private:
    std::array<Ref<Sprite>, kMost> mIcons;
    std::array<Ref<Label>, kMost> mNames, mAmounts;
    std::array<Color, kMost> mAffordable; // as laid out
};
