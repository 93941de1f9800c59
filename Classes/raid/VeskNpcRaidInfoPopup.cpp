/*
 * Fills a popup with the fighters of one raid from the stored answer "C16041", which has to be
 * there before the popup enters. The heading counts the stored fighters, and a notice takes the
 * place of the rows if there are none.
 */
#include "raid/VeskNpcRaidInfoPopup.h"

#include "bases/Lists.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskNpcRaidInfoPopup::bind(Binder& layout)
{
    BIND(layout, mTtitleText, mTtitleSub, mNobody, mRankingScroll);
    layout.button("onCloseClicked", this, &VeskNpcRaidInfoPopup::onCloseClicked);
}

void VeskNpcRaidInfoPopup::setBossName(const std::string& name)
{
    setText(mTtitleText, name + " " + term("popup_raid_status"));
}

void VeskNpcRaidInfoPopup::fill()
{
    const JsonView fighters = store("C16041.raid_info.dmg_list");
    // Titles are shown for the opposite race: own race 1 gives 2, any other gives 1.
    const int titleRace = ownRace() == 1 ? 2 : 1;
    setText(mTtitleSub, format("(%s : %d)", term("raid_total_join").c_str(), fighters.size()));
    std::vector<Node*> rows;
    for (const JsonView fighter : fighters) {
        auto* row = readLayout<VeskNpcRaidInfoPopupOne>("ccb/VeskNpcRaidInfoPopupOne");
        if (!row)
            break;
        // The row is added before it is filled, so the list's size is its rank: the first gets 1.
        // Nothing is sorted here; ranks follow the stored order.
        rows.push_back(row);
        row->show({.rank = std::to_string(rows.size()),
                   .name = urlDecode(fighter("name").text()),
                   .level = std::to_string(fighter("level").number()),
                   .figures = {number_format(fighter("dmg").number()), std::to_string(fighter("num").number())},
                   .title = fighter("title").integer(),
                   .race = titleRace});
    }
    placeRows(mRankingScroll, rows);
    setShown(mNobody, rows.empty());
}
