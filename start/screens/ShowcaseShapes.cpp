/*
 * Fills a popup with made-up figures to show the shared building blocks for rewards, prices, a
 * gain bar and a ranking. The blocks are bound in bind and given their values in fill, so nothing
 * here asks a server or reads a player's data. The ranking rows are a layout class of their own,
 * read one at a time and then placed together in the scroll view. Both classes are registered at
 * the start, along with the way in that opens the popup.
 */
#include "bases/Bars.h"
#include "bases/CostRows.h"
#include "bases/Lists.h"
#include "bases/Popup.h"
#include "core/Popups.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "player/RankingRow.h"
#include "start/screens/WaysIn.h"

namespace
{
class ShowcaseRankingOne : public RankingRow
{
public:
    // Names the two figure labels of a row; show below passes its two figures in the same order,
    // so "1,204,500" belongs to mPoint and "312" to mWins.
    ShowcaseRankingOne() : RankingRow({.figures = {"mPoint", "mWins"}}) {}
};

/// Rewards, prices, a bar and a ranking, filled as a feature would.
class ShowcaseShapes : public Popup
{
public:
    void bind(Binder& layout) override
    {
        mRewards.bind(layout);
        mCosts.bind(layout);
        BIND(layout, mBar, mGainBar, mScroll);
        layout.menu("onCloseClicked", this, &ShowcaseShapes::close);
    }

private:
    void fill() override
    {
        constexpr int kChip = 205;
        mRewards.set({{Reward::Gold, 1250000}, {Reward::Dark, 40}, {Reward::Item, 3, kChip}});
        mRewards.centre();
        mCosts.set({goldCost(52000), costOf({Reward::Element3, 90000}), costOf({Reward::ActionPoints, 5})});
        setGainBar(mBar, mGainBar, 40, 25, 100);

        std::vector<Node*> rows;
        for (const char* name : {"Ashen Crown", "The Most Serene League of the Outer Rim", "Halcyon", "Tern"}) {
            auto* row = readLayout<RankingRow>("ccb/showcase/ShowcaseRankingOne");
            // The row is added before it is shown, so the size of the list is already its rank:
            // the first row gets "1", and the last flag is true for the third, Halcyon.
            rows.push_back(row);
            row->show({std::to_string(rows.size()), name, "Lv.34", {"1,204,500", "312"}, 0, 1, rows.size() == 3});
        }
        placeRows(mScroll, rows);
    }

    RewardSlots mRewards;
    CostRows mCosts;
    Ref<Node> mBar, mGainBar;
    Ref<ScrollView> mScroll;
};

const AtStart kShowcaseShapes([] {
    registerLayoutClass<ShowcaseRankingOne>("ShowcaseRankingOne");
    registerLayoutClass<ShowcaseShapes>("ShowcaseShapes");
    registerWayIn("ShowcaseShapes", [] { popups().addModalPopup(readLayout<Popup>("ccb/showcase/ShowcaseShapes")); });
});
} // namespace
