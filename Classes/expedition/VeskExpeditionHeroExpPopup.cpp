/*
 * Shows one row for each hero in the finished expedition's results, with the gain and an
 * experience bar. Names and layout positions are bound first; fill then reads the results and
 * places as many rows as there are heroes. The heroes' looks come from the stored expedition and
 * not from the results, so that state should be replaced only after this popup is filled.
 */
#include "expedition/VeskExpeditionHeroExpPopup.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

namespace
{
/// The stored expedition still tells how its heroes look; for a stranger its first one stands in.
JsonView traveller(int id)
{
    const JsonView heroes = expedition::current()("hero");
    return heroes.at(std::max(indexOfId(heroes, id), 0));
}
} // namespace

void VeskExpeditionHeroExpPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    layout.member("mButtonConfirm", mConfirmButton);
    layout.button("onButtonConfirmClicked", this, &VeskExpeditionHeroExpPopup::onConfirmButtonClicked);
    int i = 0;
    for (Row& row : mRows) {
        layout.row(i, {{"mHeroNode%d", row.node},
                       {"mExpBooster%d", row.booster},
                       {"mCurBar%d", row.heldBar},
                       {"mExpGainBar%d", row.gainBar},
                       {"mExpGain%d", row.gain}});
        // The position from the layout is kept because fill moves the node; measured from it, a
        // second fill gives the same places.
        row.place = row.node->position().x;
        row.badge.bind(layout, {format("mHeroImg%d", i), format("mHeroGrade%d", i)}, HeroBadge::kLarge);
        ++i;
    }
}

void VeskExpeditionHeroExpPopup::fill()
{
    ResultPopup::fill();
    setText(mTitle, "");
    const JsonView results = store("C02203.hero");
    // Results beyond the number of rows are left out.
    const int count = std::min(results.size(), expedition::kMostHeroes);
    for (int i = 0; i < expedition::kMostHeroes; ++i)
        mRows[i].node->setVisible(i < count);
    // With places 100, 200 and 300, one hero is shifted by (300 - 100) / 2 to 200, and two by 50
    // to 150 and 250. Without results the loop is not entered, so index -1 is never read.
    for (int i = 0; i < count; ++i) {
        mRows[i].show(results.at(i));
        // Fewer stand in the middle.
        setX(mRows[i].node, mRows[i].place + (mRows.back().place - mRows[count - 1].place) / 2);
    }
}

void VeskExpeditionHeroExpPopup::Row::show(const JsonView& result) const
{
    const int64_t begin = result("exp4").integer();
    badge.show(traveller(result("id").integer()));
    setText(gain, format("+ %d", result("exp3").integer()));
    // Both totals are counted from exp4: with 1000 there, exp1 at 1300 and exp2 at 1500 become 300
    // and 500.
    setGainBar(heldBar, gainBar, result("exp1").integer() - begin, result("exp3").integer(),
               result("exp2").integer() - begin, GainFrom::Edge);
    setShown(booster, store("info.booster.research").number() > 0);
}
