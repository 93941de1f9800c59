/*
 * Builds the page of collectable heroes from a data table, in two shelves that each have a header,
 * a spacer and rows of five cards. The store tells which of the ids the player has, both for the
 * count in the title and for each card. All of it goes into one scroll view.
 */
#include "hero/collection/VeskHeroCollection.h"

#include "bases/Lists.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/collection/VeskHeroCollectionOne.h"

#include <algorithm>

namespace
{
constexpr size_t kColumns = 5;
constexpr float kGap = 6;

bool haveHeroID(int id)
{
    return indexOfId(store("C16064.hero_collection"), id) >= 0;
}

std::vector<int> idsOf(const pugi::xml_document& table, int category)
{
    std::vector<int> ids;
    for (const pugi::xml_node entry : table.child("herospecialdatas").children("herospecialdata"))
        if (const int id = numberOf(entry, "collection_id"); id > 0 && numberOf(entry, "category") == category)
            ids.push_back(id);
    return ids;
}
} // namespace

void VeskHeroCollection::bind(Binder& layout)
{
    BIND(layout, mScrollView);
    layout.member("mHeroCollectUniqueNode", mUnique.header);
    layout.member("mHeroCollectSpecialNode", mSpecial.header);
    layout.member("mHeroCollectUnique", mUnique.title);
    layout.member("mHeroCollectSpecial", mSpecial.title);
}

void VeskHeroCollection::fill()
{
    // The rows are built on the first call; a later one would add every card again.
    if (std::exchange(mFilled, true))
        return;
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_herospecial2.xml");
    std::vector<Node*> rows;
    for (const Shelf* shelf : {&mUnique, &mSpecial}) {
        const std::vector<int> ids = idsOf(table, shelf->category);
        // With 3 of 12 heroes collected, the title ends in (3/12).
        shelf->title->setText(
            format("%s (%td/%zu)", term(shelf->text).c_str(), std::ranges::count_if(ids, haveHeroID), ids.size()));
        rows.insert(rows.end(), {shelf->header, create<Node>()});
        // An empty node serves as a spacer; just its height matters to the column.
        rows.back()->setContentSize({0, shelf->roomBelowHeader});
        std::ranges::copy(rowsOf(cellsOf(*shelf, ids), kColumns, kGap), std::back_inserter(rows));
    }
    // The last row stands for the width of all, which works because cellsOf fills it up. A view of
    // 600 and a row of 480 give x = 57.
    const float free = mScrollView->viewSize().width - rows.back()->contentSize().width - kGap;
    placeRows(mScrollView, rows, {.gap = kGap, .x = std::trunc(free / 2)});
}

/// The last row is filled up with heroes yet to come.
std::vector<Node*> VeskHeroCollection::cellsOf(const Shelf& shelf, const std::vector<int>& ids)
{
    std::vector<Node*> cells;
    // Seven ids make ten cells, the last three blank; no ids make none, as 0 is already a multiple
    // of five.
    for (size_t place = 0; place < ids.size() || place % kColumns != 0; ++place) {
        auto* cell = readLayout<VeskHeroCollectionOne>(shelf.cell);
        if (!cell)
            break;
        if (place < ids.size())
            cell->setHero(ids[place], haveHeroID(ids[place]));
        cells.push_back(cell);
    }
    return cells;
}
