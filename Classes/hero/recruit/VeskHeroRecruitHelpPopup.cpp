/*
 * Fills a table of chances, four columns by seven rows, and highlights the column of the subject.
 * Each cell has a usual rate and an event rate, and show decides from their texts whether both are
 * needed.
 */
#include "hero/recruit/VeskHeroRecruitHelpPopup.h"

#include "bases/Fill.h"
#include "core/Calendar.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/recruit/RecruitRules.h"

namespace
{
constexpr int kRecruitmentEvent = 6;
} // namespace

void VeskHeroRecruitHelpPopup::bind(Binder& layout)
{
    layout.members("mOverlay%d", mOverlay, 1);
    for (int column = 0; column < kColumns; ++column) {
        for (int row = 0; row < kRows; ++row) {
            Cell& cell = mCells[column][row];
            // Column 2, row 5 binds "25" for the usual rate and "25e" for the event rate; fill
            // builds the text key "tb_hero_25" from the same numbers.
            layout.member(format("%d%d", column, row), cell.rate);
            layout.member(format("%d%de", column, row), cell.eventRate);
            // The original place is kept because show moves the label; measuring from the moved
            // one would shift it further each time.
            cell.laidOutX = cell.rate ? cell.rate->position().x : 0;
        }
    }
    layout.button("onCloseClicked", this, &VeskHeroRecruitHelpPopup::onCloseClicked);
}

void VeskHeroRecruitHelpPopup::fill()
{
    // The first overlay stands for kNormalRecruit, so subject 2 lights the second.
    for (int kind = kNormalRecruit; Node * overlay : mOverlay)
        overlay->setVisible(kind++ == subject);
    for (int column = 0; column < kColumns; ++column)
        for (int row = 0; row < kRows; ++row)
            mCells[column][row].show(format("tb_hero_%d%d", column, row),
                                     calendar().dailyEventCode == kRecruitmentEvent);
}

void VeskHeroRecruitHelpPopup::Cell::show(const std::string& key, bool eventRuns) const
{
    rate->setText(term(key));
    eventRate->setText(term(eventRuns ? key + "_e" : key));
    // The texts match outside the event, and also during it where the chance doesn't change. The
    // event label is then hidden and the usual one moves right by half its width: from 100 to 120
    // if it is 40 wide.
    const bool alone = rate->text() == eventRate->text();
    eventRate->setVisible(!alone);
    setX(rate, laidOutX + (alone ? rate->contentSize().width / 2 : 0));
}
