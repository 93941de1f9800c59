/*
 * Fills a sheet with one fleet's ships, gauges and hero. show() takes its figures from the Fleet
 * it is given and leaves the hero part to showHero(). bind() has to run before, because the
 * controls are used unchecked.
 */
#include "fleet/FleetSheet.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/FleetDoings.h"
#include "hero/HeroRecord.h"

void FleetSheet::bind(Binder& layout)
{
    mGauges.bind(layout);
    mHero.bind(layout, {"mHeroImage", "mHeroGrade", "mHeroLevel", "mHeroSkill"}, HeroBadge::kLarge);
    BIND(layout, mFleetImg, mFleetName, mShipNum, mShipNumReserve, mShipCapaBar, mAttackBoosterIcon,
         mDefenseBoosterIcon, mHeroLevelLbl, mHeroName, mHeroJobLbl, mHeroSkillLbl);
}

void FleetSheet::show(const Fleet& fleet)
{
    if (!fleet.exists())
        return;
    setFittedText(mFleetName, fleet.name());
    mFleetImg->setImage(Terms::getFleetBigImagePath(fleet.hull(), ownRace()));
    mShipNum->setText(std::to_string(fleet.ships()));
    mShipNumReserve->setText(std::to_string(fleet.reserve()));
    drawFleetCapacity(mShipCapaBar, fleet.capacityPercent());
    mGauges.show(ShipFigures::ofFleet(fleet), true);
    // The icons follow the same boosterLeft() test that Fleet uses for the boosted figures in the
    // gauges.
    mAttackBoosterIcon->setVisible(boosterLeft("attack") > 0);
    mDefenseBoosterIcon->setVisible(boosterLeft("defence") > 0);
    showHero(fleet);
}

void FleetSheet::showHero(const Fleet& fleet)
{
    const JsonView hero = fleet.hasHero() ? fleet.hero() : JsonView();
    mHero.show(hero);
    // Runs before the early return, so that a fleet without a hero hides the captions of the one
    // shown before it.
    setShown({mHeroLevelLbl, mHeroJobLbl, mHeroSkillLbl}, fleet.hasHero());
    setFittedText(mHeroName, fleet.hasHero() ? heroName(hero) : "-");
    if (!fleet.hasHero())
        return;
    mHeroJobLbl->setText(heroAbilityLine(hero, hero("effect").integer()));
    mHeroSkillLbl->setText(heroSkillLine(hero("skill_id").integer(), hero("skill_level").integer()));
}
