/*
 * Fills the part that the training popups share, and gives them two ways to show a price against
 * what the player owns.
 */
#include "training/TrainingPopup.h"

#include "bases/CostRows.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroBadge.h"

void TrainingPopup::bind(Binder& layout)
{
    BIND(layout, mHeroImage, mHeroName, mHeroLevel);
}

void TrainingPopup::refresh()
{
    // Without a hero, `updateData` isn't called from here either.
    if (!hero().isObject())
        return;
    setPortrait(mHeroImage, hero());
    setFittedText(mHeroName, heroName(hero()));
    setText(mHeroLevel, levelText(hero()("level.cur").number()));
    updateData();
}

void TrainingPopup::confirm(void (VeskHeroManage::*step)())
{
    // The step runs on the owner, as this popup is closed by then.
    closeThen(owner.get(), step);
}

void showGold(Label* label, int64_t price, Color usual)
{
    setText(label, number_format(price));
    setAlarmed(label, goldCost(price).isShort(), usual);
}

bool showNeeded(Label* label, int item, int64_t needed, const std::string& inventory, Color usual)
{
    // Exactly enough is enough: owning 3 of 3 needed isn't red and gives true.
    const int64_t owned = itemsIn(store(inventory), item);
    setText(label, std::to_string(needed) + " / (" + std::to_string(owned) + " " + term("own") + ")");
    setAlarmed(label, owned < needed, usual);
    return owned >= needed;
}
