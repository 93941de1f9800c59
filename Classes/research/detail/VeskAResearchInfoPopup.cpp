/*
 * Fills the requirement part of a technology popup priced in dark matter and a blueprint. bind()
 * has to run first, because it saves the blueprint label's normal colour, which showRequirements()
 * passes along with the alarm state.
 */
#include "research/detail/VeskAResearchInfoPopup.h"

#include "core/OwnEmpire.h"
#include "data/DataItem.h"
#include "data/Terms.h"

namespace
{
bool haveBlueprint(int itemId)
{
    return itemsIn(store("C04101.inventory"), itemId) > 0;
}
} // namespace

void VeskAResearchInfoPopup::bind(Binder& layout)
{
    TechInfoPopup::bind(layout);
    mDark.bind(layout, "mDarkCur", "mDarkHave");
    BIND(layout, mTechRequiredContent1);
    BIND_OPTIONAL(layout, mWarningNode, mTechRequiredContent2, mTechRequiredContent3);
    mBlueprintColor = mTechRequiredContent1->color();
}

bool VeskAResearchInfoPopup::showRequirements()
{
    setShown(mWarningNode, false);
    setText(mTechRequiredContent2, "");
    setText(mTechRequiredContent3, "");
    mDark.show({Reward::Dark, numberOf(mRecord, "dark")}, "/");
    const DataText blueprint = textOf(mRecord, "itemrequired");
    setText(mTechRequiredContent1, blueprint.empty() ? DataText() : DataItem::getNameById(blueprint.number()));
    // A finished technology raises no alarm even when the blueprint is no longer in the inventory.
    setAlarmed(mTechRequiredContent1, mStatus != TechTree::kDone && !haveBlueprint(blueprint.number()),
               mBlueprintColor);

    // The result depends on the earlier technology alone, and a "preitem" of 0 means there is
    // nothing to wait for.
    const int earlier = numberOf(mRecord, "preitem");
    const bool waits = earlier > 0 && !isDeveloped(earlier);
    setTitle(researchButton(), term(waits ? "button_disable_no_preitem" : "button_tech_research"));
    return !waits;
}
