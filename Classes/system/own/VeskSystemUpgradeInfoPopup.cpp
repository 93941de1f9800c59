/*
 * Shows what building or upgrading a star system brings and costs, and runs the caller's callback
 * once the player confirms. show copies the record into the popup before handing it to the popup
 * stack, since fill reads everything from that copy. fill sets the present level beside the next
 * one, lists the prices and lets the research gate decide about the confirm button.
 */
#include "system/own/VeskSystemUpgradeInfoPopup.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskSystemUpgradeInfoPopup::show(const SystemRecord& system, const Callback<>& confirmed)
{
    if (auto* popup = readLayout<VeskSystemUpgradeInfoPopup>("ccb/research/VeskSystemUpgradeInfoPopup")) {
        popup->mSystem = system;
        popup->mConfirmed = confirmed;
        popups().addModalPopup(popup);
    }
}

void VeskSystemUpgradeInfoPopup::bind(Binder& layout)
{
    int number = 0;
    for (Side* side : {&mNow, &mNext}) {
        // The row number takes the place of %d: row 0 ties mLevel0, mDesc00 and mDesc01 to mNow,
        // row 1 ties mLevel1, mDesc10 and mDesc11 to mNext.
        layout.row(number++, {{"mLevel%d", side->level}, {"mDesc%d0", side->effect}, {"mDesc%d1", side->effect2}});
    }
    BIND(layout, mTitle, mUpgradeButton);
    mCosts.bind(layout);
    mCosts.bind(layout, "mItem%dIcon", "", "mItem%dReq", "mItem%dHave");
    layout.members("mItem%dNode", mItemNode, 0, Binder::Optional);
    mGate.bind(layout);
    layout.button("onUpgradeButtonClicked", this, &VeskSystemUpgradeInfoPopup::onUpgradeButtonClicked);
    layout.button("onCloseButtonClicked", this, &VeskSystemUpgradeInfoPopup::close);
}

void VeskSystemUpgradeInfoPopup::Side::show(const pugi::xml_node& entry) const
{
    // An empty entry hides all three labels, as for mNow before the system is built.
    setShown({level, effect, effect2}, !entry.empty());
    setText(level, levelText(numberOf(entry, "lv")));
    setText(effect, textOf(entry, "effect_text_1"));
    setText(effect2, textOf(entry, "effect_text_2"));
}

void VeskSystemUpgradeInfoPopup::fill()
{
    const bool builds = mSystem.level < 1;
    setTitle(mUpgradeButton, term(builds ? "button_system_construct_confirm" : "button_system_upgrade_confirm"));
    setText(mTitle, replaceString(term(builds ? "popup_system_construct" : "popup_system_upgrade"), "{{name}}",
                                  textOf(mSystem.data, "name")));
    const pugi::xml_node entry = mSystem.levelEntry();
    if (!entry)
        return;
    mNow.show(builds ? pugi::xml_node() : entry);
    if (builds) {
        // The empty entry has just hidden this label with the rest of its side, so it has to be
        // shown again.
        setText(mNow.effect, term("system_not_built"));
        setShown(mNow.effect, true);
    }
    mNext.show(mSystem.nextEntry());
    fillCosts(entry);
    setEnabled(mUpgradeButton, mGate.show(numberOf(entry, "up_rp")));
}

void VeskSystemUpgradeInfoPopup::fillCosts(const pugi::xml_node& entry)
{
    constexpr std::pair<const char*, Reward::Kind> kPrices[] = {
        {"up_gold", Reward::Gold},         {"up_cosment1", Reward::Element1}, {"up_cosment2", Reward::Element2},
        {"up_cosment3", Reward::Element3}, {"up_dark", Reward::Dark},
    };
    std::vector<Cost> costs;
    // A price that isn't above 0 takes no row, and the later ones move up: with only gold and dark
    // to pay, they fill slots 0 and 1, and the nodes of slots 2 to 4 are hidden below.
    for (const auto& [field, kind] : kPrices)
        if (const Reward price{kind, numberOf(entry, field)}; price.amount > 0)
            costs.push_back({price.icon(Reward::Picture::Plain), price.name(), price.amount, price.owned()});
    mCosts.set(costs);
    for (size_t slot = 0; slot < mItemNode.size(); ++slot)
        setShown(mItemNode[slot], slot < costs.size());
}
