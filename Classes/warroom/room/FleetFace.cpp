#include "warroom/room/FleetFace.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"

void FleetFace::bind(Binder& layout)
{
    mHero.bind(layout, {.image = "mHeroImg", .grade = "mHeroGrade", .skill = "mHeroSkillIcon"}, HeroBadge::kLarge);
    layout.member("mForceInfoContainer", mForceInfoContainer);
    layout.member("mEmptyImage", mEmptyImage);
    layout.member("mDark", mDark);
    layout.member("mDetail", mDetail);
    layout.member("mDetailOverlay", mDetailOverlay);
    layout.member("mShipImg", mShipImg);
    layout.member("mWeaponTypeIcon", mWeaponTypeIcon);
    layout.member("mShipNumber", mShipNumber);
    layout.member("mAtkLbl", mAtkLbl);
    layout.member("mAccLbl", mAccLbl);
    layout.member("mDurLbl", mDurLbl);
    layout.member("mEvaLbl", mEvaLbl);
    layout.member("mRssLbl", mRssLbl);
}

void FleetFace::show(const Fleet& fleet)
{
    const bool led = !fleet.hero().empty();
    mForceInfoContainer->setVisible(fleet.exists());
    mEmptyImage->setVisible(!fleet.exists());
    mDark->setVisible(!led || fleet.ships() <= 0);
    if (!fleet.exists())
        return;

    const int kind = fleet.weaponKind();
    mHero.show(fleet.hero());
    mShipImg->setImage(Terms::getFleetBattleImagePath(fleet.hull(), KvUICore::getRaceID(), 1));
    mShipNumber->setText(std::to_string(fleet.ships()));
    mWeaponTypeIcon->setImage(Terms::getEffectIconPath(kWeaponKinds[kind >= 2 && kind <= 4 ? kind - 1 : 0]));
    mDetailOverlay->setColor(KvUICore::getPrimaryColor());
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
