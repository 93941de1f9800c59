/*
 * Draws one fleet as a card. show() sets either the empty look or the hero, hull and ships, and
 * prepares the figures whether or not they are visible. setDetail() then just switches them on or
 * off.
 */
#include "warroom/room/FleetFace.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"

void FleetFace::bind(Binder& layout)
{
    mHero.bind(layout, {.image = "mHeroImg", .grade = "mHeroGrade", .skill = "mHeroSkillIcon"}, HeroBadge::kLarge);
    BIND(layout, mForceInfoContainer, mEmptyImage, mDark, mDetail, mDetailOverlay, mShipImg, mWeaponTypeIcon,
         mShipNumber, mAtkLbl, mAccLbl, mDurLbl, mEvaLbl, mRssLbl);
    BIND_OPTIONAL(layout, mActive, mDeployIcon, mHandleContainer, mHeroLv, mShipNumberBg, mItemFrame);
    setShown({mDetail, mActive, mDeployIcon, mHandleContainer, mHeroLv}, false);
}

void FleetFace::show(const Fleet& fleet)
{
    const bool led = !fleet.hero().empty();
    setShown({mForceInfoContainer, mShipImg, mShipNumber, mShipNumberBg, mItemFrame}, fleet.exists());
    mEmptyImage->setVisible(!fleet.exists());
    // A card is darkened when its fleet has no hero or no ships left, which includes an empty
    // slot.
    mDark->setVisible(!led || fleet.ships() <= 0);
    if (!fleet.exists())
        return mHero.hide();

    const int kind = fleet.weaponKind();
    mHero.show(fleet.hero());
    mShipImg->setImage(Terms::getFleetBattleImagePath(fleet.hull(), ownRace(), 1));
    mShipNumber->setText(std::to_string(fleet.ships()));
    // Kinds 2 to 4 map to indexes 1 to 3, so 3 takes index 2. Other values fall back to index 0
    // and cannot read outside the table.
    mWeaponTypeIcon->setImage(Terms::getEffectIconPath(kWeaponKinds[kind >= 2 && kind <= 4 ? kind - 1 : 0]));
    mDetailOverlay->setColor(KvUICore::getPrimaryColor());
    // Without a hero the figures are those of an empty fleet, even if ships are present.
    showFigures(led ? fleet : Fleet(JsonView()));
}

void FleetFace::showFigures(const Fleet& fleet)
{
    mAtkLbl->setText(numberConvert(fleet.attack(fleet.ships())));
    mAccLbl->setText(std::to_string(fleet("accuracy").integer()));
    mDurLbl->setText(numberConvert(fleet.health(fleet.ships())));
    mEvaLbl->setText(slashed(fleet.dodge()));
    mRssLbl->setText(slashed(fleet.resist()));
}

void FleetFace::setDetail(bool shown)
{
    mDetail->setVisible(shown);
}
