/*
 * Shows one of three rankings at a time, all taken from the stored list "C06014.hof_list". A tab
 * sets mType, from 1 to 3, and updateData redraws captions and rows for it without asking the
 * server again.
 */
#include "league/fame/VeskLeagueHOFDetailPopup.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/LeagueState.h"
#include "league/fame/VeskLeagueHOFDetailOne.h"

namespace
{
// Indexed by mType - 1, as are the tabs.
constexpr const char* kCounted[] = {"league_point", "league_win_count", "league_5star_count"};
}

// The ranking is a template argument because the button handlers take no parameters.
template <int Type> void VeskLeagueHOFDetailPopup::onTabClicked()
{
    mType = Type;
    updateData();
}

void VeskLeagueHOFDetailPopup::bind(Binder& layout)
{
    layout.members("mTab%d", mTab);
    BIND(layout, mTitle, mDesc, mHeadPoint0, mScrollView, mNobody);
    layout.button("onTab0Clicked", this, &VeskLeagueHOFDetailPopup::onTabClicked<1>);
    layout.button("onTab1Clicked", this, &VeskLeagueHOFDetailPopup::onTabClicked<2>);
    layout.button("onTab2Clicked", this, &VeskLeagueHOFDetailPopup::onTabClicked<3>);
    layout.button("onCloseButtonClicked", this, &VeskLeagueHOFDetailPopup::close);
}

void VeskLeagueHOFDetailPopup::fill()
{
    setText(mTitle, seasonText(subject));
    updateData();
}

void VeskLeagueHOFDetailPopup::updateData()
{
    chooseTab(mTab, mType - 1);
    setText(mDesc, term(format("msg_hall_tab%d", mType)));
    setText(mHeadPoint0, term(kCounted[mType - 1]));
    attachContents();
}

void VeskLeagueHOFDetailPopup::attachContents()
{
    // The server sends each ranking in one piece.
    const JsonView entries = store("C06014.hof_list");
    const auto belongs = [&](int index) { return entries.at(index)("type").number() == mType; };
    // Narrows the list from both ends to the block of this type. Types 1, 1, 2, 2, 2, 3 with mType
    // 2 give first 2 and last 4. Without a match first passes last, no row is made and mNobody
    // appears.
    int first = 0, last = entries.size() - 1;
    while (first <= last && !belongs(first))
        ++first;
    while (last > first && !belongs(last))
        --last;

    std::vector<Node*> rows;
    for (int index = first; index <= last; ++index) {
        if (auto* row = readLayout<VeskLeagueHOFDetailOne>("ccb/VeskLeagueHOFDetailOne", this)) {
            row->setData(entries.at(index));
            rows.push_back(row);
        }
    }
    placeRows(mScrollView, rows);
    setShown(mNobody, rows.empty());
}
