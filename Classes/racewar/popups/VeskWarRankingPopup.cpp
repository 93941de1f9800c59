/*
 * Builds the ranking each time the layer is entered: the title follows the player's grade, and
 * each entry of the stored list becomes a row read from its own layout, placed in the scroll view
 * in list order.
 */
#include "racewar/popups/VeskWarRankingPopup.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "racewar/WarStatus.h"

void VeskWarRankingPopup::bind(Binder& layout)
{
    BIND(layout, mTtitleText, mNobody, mRankingScroll);
}

void VeskWarRankingPopup::onEnter()
{
    Layer::onEnter();
    setText(mTtitleText, term(format("war_reward_ranking_%d", racewar::grade())));
    std::vector<Node*> rows;
    for (const JsonView entry : store("C07030.rank_list")) {
        auto* row = readLayout<VeskWarRankingOne>("ccb/war/VeskWarRankingOne");
        // Without the row's layout the loop ends; if that happens at the first entry, the player
        // sees mNobody as with an empty list.
        if (!row)
            break;
        row->show({.rank = std::to_string(entry("R").number()),
                   .name = Terms::getURLDecode(entry("N").text()),
                   .level = std::to_string(entry("L").number()),
                   .figures = {number_format(entry("P").number())},
                   .title = entry("T").integer()});
        rows.push_back(row);
    }
    placeRows(mRankingScroll, rows);
    setShown(mNobody, rows.empty());
}
