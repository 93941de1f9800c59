/*
 * Fills one card from its record in the stored planet list and reports a tap with the planet's id.
 * setIndex must come before the card enters, since onEnter draws the record at that index. An
 * empty record leaves the card's figures as they were.
 */
#include "planet/list/VeskPlanetOne.h"

#include "bases/Fill.h"
#include "core/Features.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "planet/PlanetRecord.h"
#include "planet/list/StarChart.h"

void VeskPlanetOne::bind(Binder& layout)
{
    BIND(layout, mPlanetGo, mPlanetNo, mPlanetName, mPlanetPointNum, mPlanetGraph, mPlanetImg, mFPlanetGradeContent,
         mAssignedHero, mNoHero);
    layout.button("onPlanetGoClicked", this, &VeskPlanetOne::onPlanetGoClicked);
}

void VeskPlanetOne::setIndex(int index)
{
    constexpr int kListScreen = 101, kCardGuide = 101;
    mIndex = index;
    // The tag counts cards from 1, so index 0 is tagged 1.
    features::tagForTutorial(mPlanetGo, kListScreen, kCardGuide, index + 1);
}

void VeskPlanetOne::onEnter()
{
    Layer::onEnter();
    setTitle(mPlanetGo, "");
    updateData();
}

void VeskPlanetOne::updateData()
{
    const JsonView record = store("C02100.planet_list").at(mIndex);
    if (record.empty())
        return;
    const PlanetRecord planet = PlanetRecord::of(record);
    mPlanetId = planet.id;
    setText(mPlanetNo, format("P-%d", planet.id));
    setText(mPlanetPointNum, std::to_string(record("point").number()));
    setText(mPlanetName, planet.name());
    setImage(mFPlanetGradeContent, planet.gradeIcon());
    mPlanetImg->setImage(planet.picture());
    mPlanetImg->setScale(pictureScale(planet.size));
    // The bars carry their slot as a tag, counted from 0; a slot without a bar is passed over.
    for (int slot = 0; slot < record("build_list").size(); ++slot)
        if (Node* bar = mPlanetGraph->childByTag(slot))
            bar->setScale(1, buildingShare(slot, record("build_list").at(slot)("cur").integer()));
    setShown(mAssignedHero, record("hero_info").isObject());
    setShown(mNoHero, !record("hero_info").isObject());
}
