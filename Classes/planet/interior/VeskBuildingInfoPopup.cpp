/*
 * Shows one building of the open planet and orders its next level. Names, texts and the highest
 * level come from the building file, while level, effect and costs come from the planet's stored
 * record. setSlot() connects the two through the building's place in the file, so it has to run
 * before the popup is filled. A press notes the present effect and sends the order through act();
 * showResult() then announces the new effect and the gain.
 */
#include "planet/interior/VeskBuildingInfoPopup.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "planet/PlanetRecord.h"
#include "popups/VeskActionPopup.h"
#include "racewar/WarStatus.h"

#include <algorithm>

namespace
{
constexpr int kConstructResult = 10;
constexpr Color kContestedColor{255, 39, 11}, kUnobtainedColor{150, 150, 150};
constexpr float kBonusGap = 5;
} // namespace

VeskBuildingInfoPopup::VeskBuildingInfoPopup() : PlanetActionPopup(tags::VeskBuildingInfoPopup, kView)
{
    // mBuilding is only a handle into this document, so the document has to stay loaded as long as
    // the popup uses it.
    loadXmlDoc(mBuildings, "vqdata_building.xml");
}

void VeskBuildingInfoPopup::bind(Binder& layout)
{
    layout.member("mButton0", mActionButton);
    BIND(layout, mBuildingName, mDesc, mBuildingImage, mBuildingLevelContents, mBuildingLevelDelta,
         mBuildingEffectContentIcon, mResourceNode, mWarningNode);
    BIND_OPTIONAL(layout, mBuildingEffectContent, mMsgBuildingMax);
    layout.members("mElement%dCur", mElementCur, 1, Binder::Optional);
    layout.members("mElement%dStatus", mElementStatus, 1, Binder::Optional);
    mCosts.bind(layout);
    mCosts.bindAmounts(layout, {"mAPCur", "mGoldCur", "mMineralCur"});
    layout.button("onButton0Clicked", this, &VeskBuildingInfoPopup::onButton0Clicked);
    layout.button("onCloseClicked", this, &VeskBuildingInfoPopup::onCloseClicked);
}

void VeskBuildingInfoPopup::setSlot(int slot)
{
    constexpr int kBuildingScreen = 103, kConstructGuide = 120;
    mSlot = slot;
    features::tagForTutorial(mActionButton, kBuildingScreen, kConstructGuide, slot);

    // A building's place in the file is its place in the planet's list.
    for (int index = 0; index < kBuildingSlots && !mBuilding; ++index) {
        // The slot is compared with the ID and isn't itself the index: if the entry with ID 5
        // stands third, slot 5 gives an mIndex of 2.
        const pugi::xml_node building = childAt(mBuildings.child("BuildingData"), "BuildingInfo", index);
        if (building && numberOf(building, "ID") == slot) {
            mBuilding = building;
            mIndex = index;
        }
    }
}

JsonView VeskBuildingInfoPopup::state() const
{
    // A slot that the file doesn't have yields an empty record, which fillCosts() treats as a
    // building that can't grow.
    return mBuilding ? openPlanet()("build_list").at(mIndex) : JsonView();
}

std::string VeskBuildingInfoPopup::effectText(const char* field, int64_t effect) const
{
    // With an effect of 12, a text such as "+{{server_effect}}%" becomes "+12%".
    return replaceString(textOf(mBuilding, field), "{{server_effect}}", effect);
}

void VeskBuildingInfoPopup::fill()
{
    setText(mBuildingName, textOf(mBuilding, "Name"));
    setText(mDesc, textOf(mBuilding, "Desc"));
    setText(mBuildingEffectContent,
            textOf(mBuilding, "EffectIconName") + " " + effectText("EffectDesc", state()("effect").number()));
    setImage(mBuildingEffectContentIcon, Terms::getEffectIconPath(textOf(mBuilding, "EffectIcon")));
    // The element building has an effect for each element instead, which fillElements() writes.
    setShown(mBuildingEffectContent, mSlot != kElementBuilding);
    fillLevel();
    if (mSlot == kElementBuilding)
        fillElements();
    fillCosts();
}

void VeskBuildingInfoPopup::fillLevel()
{
    const int level = state()("cur").integer(), bonus = state()("delta").integer();
    setImage(mBuildingImage, Terms::getBuildingImagePath(0, mSlot, level));
    mBuildingLevelContents->setText(std::to_string(level));
    mBuildingLevelDelta->setText(format("+%d", bonus));
    mBuildingLevelDelta->setVisible(bonus > 0);
    // The width is right only after the level's text was set above. A level at x 100 that is 20
    // wide puts the bonus at 125.
    setX(mBuildingLevelDelta,
         mBuildingLevelContents->position().x + mBuildingLevelContents->contentSize().width + kBonusGap);
}

/// Only an element that the player's race holds in the race war is refined.
void VeskBuildingInfoPopup::fillElements()
{
    for (size_t element = 0; element < mElementCur.size(); ++element) {
        // Regions count from 1 and the labels from 0. The holder is either a race or the code for
        // a region at war.
        const int holder = racewar::regionCode(static_cast<int>(element) + 1);
        const bool held = holder == ownRace();
        // An element that the race doesn't hold shows an effect of 0, whatever the building's
        // level.
        setText(mElementCur[element], effectText("EffectDesc", held ? state()("effect").number() : 0));

        Label* status = mElementStatus[element];
        if (!status)
            continue;
        if (held) {
            status->setText(term("element_secure"));
        } else if (holder == racewar::kAtWar) {
            status->setText(term(racewar::phase() != racewar::kRest ? "element_war" : "element_prepare"));
            status->setColor(kContestedColor);
        } else {
            status->setText(term("element_unobtained"));
            status->setColor(kUnobtainedColor);
        }
    }
}

void VeskBuildingInfoPopup::fillCosts()
{
    const JsonView building = state();
    mCosts.set({costOf({Reward::ActionPoints, building("cost_ap").number()}), goldCost(building("cost_gold").number()),
                mineralCost(building("cost_mineral").number())});

    // The planet's size limits the level as well as the building's own maximum. With a maximum of
    // 20 and a size of 12, level 11 can still grow and level 12 can't.
    const int highest = std::min(numberOf(mBuilding, "max"), openPlanet()("size.cur").integer());
    // Without the check for an object, a missing record could pass for a building at a low level.
    const bool grows = building.isObject() && building("cur").integer() < highest;
    setShown(mResourceNode, grows);
    setShown(mWarningNode, !grows);
    setText(mMsgBuildingMax, grows ? "" : term("msg_building_max"));
    // The button is only switched off here, never on, so that filling the popup again doesn't wake
    // a button that act() has put to rest.
    if (!grows)
        setEnabled(mActionButton, false);
}

void VeskBuildingInfoPopup::onButton0Clicked()
{
    // Noted before the order, because by the time of the result the planet's record may already
    // hold the new effect.
    mEffectBefore = state()("effect").integer();
    // showResult() reads this stored reply. One left from an earlier construction would give a
    // wrong effect if the new answer got lost.
    forgetAnswer("C03000");
    // After a lost answer, a higher level in the fetched record shows that the construction was
    // done.
    act("A03000", "/_content/build_construct.php", {{"pid", openPlanet()("id").integer()}, {"build_id", mSlot}},
        hasRisen([this] { return state()("cur").integer(); }));
}

void VeskBuildingInfoPopup::showResult()
{
    // The planet's record has it only when it was fetched after a lost answer.
    const int effect = std::max(store("C03000.effect").integer(), state()("effect").integer());
    // If the effect was 40, the reply says 46 and the record still says 40, the larger one counts
    // and the gain is 6. Widening the first operand keeps the subtraction from overflowing an int.
    const int64_t gain = int64_t{effect} - mEffectBefore;
    announce({.kind = kConstructResult,
              .image = Terms::getBuildingImagePath(0, mSlot, 1),
              .name = textOf(mBuilding, "Name"),
              .effect = effectText("EffectResult", effect) + " (+" + std::to_string(gain) + ")",
              .then = refresh});
}
