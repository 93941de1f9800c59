/*
 * Fills one row of the damage report. bind() gives the row its empty look and show() switches it
 * over when a fleet arrives, so a position without an entry stays empty. The hero comes separately
 * through setHero().
 */
#include "warroom/results/VeskWarResultDamagePopupOne.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "core/Format.h"
#include "engine/layouts/Layout.h"
#include "fleet/Fleet.h"

void VeskWarResultDamagePopupOne::bind(Binder& layout)
{
    mHero.bind(layout, {.image = "mHeroImg"}, HeroBadge::kLarge);
    BIND(layout, mFleetInfoContainer, mEmptyImage, mShipName, mShipOwn, mShipLost, mExpBooster, mExpGain, mExpTotal,
         mCurBar, mExpGainBar);
    BIND_OPTIONAL(layout, mShipImg, mExpBarContainer, mExpInfoContainer);
    setText(mShipName, "");
    setText(mShipLost, "");
    mHero.hide();
    setShown({mShipImg, mFleetInfoContainer, mExpBarContainer, mExpInfoContainer, mExpBooster}, false);
    setShown(mEmptyImage, true);
}

void VeskWarResultDamagePopupOne::show(const JsonView& fleet, bool boosted)
{
    const auto figure = [&fleet](const char* key) { return int64_t{fleet(key).integer()}; };
    setShown({mFleetInfoContainer, mExpBarContainer, mExpInfoContainer}, true);
    mEmptyImage->setVisible(false);
    setFittedText(mShipName, Fleet(fleet).name());
    mShipOwn->setText(std::to_string(figure("number")));
    mShipLost->setText("- " + std::to_string(figure("number_1") + figure("number_2")));

    const int64_t levelStart = figure("exp4"), gain = figure("exp3");
    // The totals count from before this level, so its start is subtracted. With exp4 1000, exp1
    // 1200, exp2 1500 and exp3 50, the label reads "250 / 500" and the bar gets 200 with a gain of
    // 50.
    const int64_t before = figure("exp1") - levelStart, needed = figure("exp2") - levelStart;
    // A negative gain larger than the progress shows 0, not a negative number.
    mExpTotal->setText(filledInOrder("%d / %d", {std::max<int64_t>(before + gain, 0), needed}));
    mExpGain->setText("+ " + std::to_string(gain));
    setGainBar(mCurBar, mExpGainBar, before, gain, needed, GainFrom::Edge);
    mExpBooster->setVisible(boosted);
}
