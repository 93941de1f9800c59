/*
 * Weighs the ships that one side sent into a battle against those it lost, and shows the result in
 * that side's block of the layout. The sum runs over the JsonView of fleets; show takes the
 * finished Losses and writes it as a percentage, as "lost / total" and as the length of a bar,
 * into the nodes that bind registered.
 */
#include "warroom/BattleSide.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

#include <algorithm>

Losses Losses::of(const JsonView& fleets, bool byHull)
{
    Losses losses;
    for (const JsonView fleet : fleets) {
        // Both loss counts are weighted like the total: at weight 5, 10 ships with losses of 2 and
        // 1 give 15 of 50.
        const int64_t weight = byHull ? DataShip::getDataById(fleet("type").integer(), "Eng").number() : 1;
        losses.total += weight * fleet("number").integer();
        losses.lost += weight * fleet("number_1").integer() + weight * fleet("number_2").integer();
    }
    return losses;
}

int Losses::percent() const
{
    // Clamping keeps the result within 0 to 100, and the division rounds down, so 199 of 200 is
    // 99. An empty side gives 0.
    return total > 0 ? static_cast<int>(std::clamp<int64_t>(lost, 0, total) * 100 / total) : 0;
}

void BattleSide::bind(Binder& layout, const std::string& side)
{
    layout.member("m" + side + "RaceIcon", mRaceIcon);
    layout.member("m" + side + "Name", mName);
    layout.member("m" + side + "Level", mLevel);
    layout.member("m" + side + "LostPer", mLostPer);
    layout.member("m" + side + "LostTotal", mLostTotal);
    layout.member("m" + side + "LostBar", mLostBar);
}

void BattleSide::show(int race, const std::string& name, const std::string& level, const Losses& losses) const
{
    setShown(mRaceIcon, race != 0);
    setImage(mRaceIcon, Terms::getRaceIconBigPath(race));
    setFittedText(mName, name);
    setText(mLevel, level);
    setText(mLostPer, format("%d%%", losses.percent()));
    setText(mLostTotal, filledInOrder("%d / %d", {losses.lost, losses.total}));
    setBar(mLostBar, losses.percent(), 100);
}
