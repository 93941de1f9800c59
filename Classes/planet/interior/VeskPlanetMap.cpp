/*
 * Draws the open planet from the store: its land, a building for each slot, and other own planets
 * in the sky. Names come from the building table and levels from build_list, matched by position,
 * so both must keep the same order. Entering draws it all once and updateData draws it again, with
 * each slot remembering its last level to tell a change. Taps go to the interior page with the
 * slot's number, counted from 1.
 */
#include "planet/interior/VeskPlanetMap.h"

#include "bases/Fill.h"
#include "bases/Sparks.h"
#include "core/Features.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "planet/interior/VeskPlanetInterior.h"

namespace
{
constexpr int kNameTag = 2, kLevelTag = 3;
constexpr Color kBonusColor{255, 194, 53}, kFlashColor{141, 218, 250}, kPlainColor{255, 255, 255};
constexpr float kFlashSeconds = 2;

void flash(Sprite* image)
{
    sparkleOn(image->parent(), image->contentSize());
    image->stopAllActions();
    image->run(act::sequence({act::tintTo(0, kFlashColor), act::tintTo(kFlashSeconds, kPlainColor)}));
}
} // namespace

VeskPlanetMap::VeskPlanetMap()
{
    loadXmlDoc(mBuildings, "vqdata_building.xml");
}

void VeskPlanetMap::bind(Binder& layout)
{
    BIND(layout, mLand);
    layout.members("mPlanet%d", mPlanets);
    bindSlots<1>(layout);
}

// The click handler takes its slot number as a template argument, so the slots are bound by
// recursion from 1 to kBuildingSlots; Number 3 fills mSlots[2].
template <int Number> void VeskPlanetMap::bindSlots(Binder& layout)
{
    Slot& slot = mSlots[Number - 1];
    layout.row(Number,
               {{"mBuilding%d", slot.node}, {"mBuilding%dButton", slot.button}, {"mStructImage%d", slot.image}});
    layout.button(format("onBuilding%dClicked", Number), this, &VeskPlanetMap::onBuildingClicked<Number>);
    if constexpr (Number < kBuildingSlots)
        bindSlots<Number + 1>(layout);
}

template <int Number> void VeskPlanetMap::onBuildingClicked()
{
    if (interior)
        interior->onBuildingClicked(Number);
}

void VeskPlanetMap::onEnter()
{
    // The -1 leaves the sixth slot without a guide.
    constexpr int kScreen = 102, kGuides[kBuildingSlots] = {111, 112, 113, 114, 115, -1, 116};
    for (int index = 0; index < kBuildingSlots; ++index)
        if (kGuides[index] > 0)
            features::tagForTutorial(mSlots[index].button, kScreen, kGuides[index], -1);
    Layer::onEnter();
    updateData();
    playSound("sound_planet_in");
}

void VeskPlanetMap::updateData()
{
    setImage(mLand, Terms::getPlanetBackImagePath(openPlanet()("env.env").integer()));
    for (int index = 0; index < kBuildingSlots; ++index)
        drawSlot(mSlots[index], childAt(mBuildings.child("BuildingData"), "BuildingInfo", index),
                 openPlanet()("build_list").at(index));
    drawSky();
}

void VeskPlanetMap::drawSlot(Slot& slot, const pugi::xml_node& building, const JsonView& state)
{
    const bool exists = building && state.isObject();
    setShown(slot.node, exists);
    setOffered(slot.button, exists);
    if (!exists || !slot.node || !slot.image)
        return;

    const int level = state("cur").integer();
    const int64_t bonus = state("delta").number();
    // The picture goes by the built level alone, while the label adds the bonus: level 5 with
    // delta 2 reads 7, in the bonus colour.
    slot.image->setImage(Terms::getPlanetScapeBuildingImagePath(0, state("id").integer(), level));
    slot.image->setVisible(level > 0);
    setText(slot.node->childByTag<Label>(kNameTag), textOf(building, "Name"));
    if (auto* label = slot.node->childByTag<Label>(kLevelTag)) {
        // Kept from the first draw, before setColor changes it, so that the label can go back to
        // it when the bonus ends.
        slot.laidOut = slot.laidOut.value_or(label->color());
        label->setText(std::to_string(level + bonus) + " " + term("building_level"));
        label->setColor(bonus > 0 ? kBonusColor : *slot.laidOut);
    }
    // On the first draw no level is stored, so value_or compares the level with itself and nothing
    // flashes; a later step from 3 to 4 does.
    if (std::exchange(slot.level, level).value_or(level) != level)
        flash(slot.image);
}

void VeskPlanetMap::drawSky()
{
    size_t drawn = 0;
    for (const JsonView planet : store("C02100.planet_list")) {
        if (drawn == mPlanets.size() || !mPlanets[drawn])
            break;
        // Passed over without using up a sprite, so the sky fills without a gap.
        if (planet("id").id() == openPlanet()("id").id())
            continue;
        mPlanets[drawn]->setImage(PlanetRecord::of(planet).picture());
        mPlanets[drawn++]->setVisible(true);
    }
}
