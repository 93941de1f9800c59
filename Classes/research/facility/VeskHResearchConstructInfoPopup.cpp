/*
 * Shows what a building stage costs and passes the player's consent on. setData() takes one stage
 * record, turns its attributes into a list of rewards with costsOf(), and lays them out over the
 * slots. bind() must come first, as it connects the labels, prices and gate that setData() fills.
 */
#include "research/facility/VeskHResearchConstructInfoPopup.h"

#include "data/Terms.h"

namespace
{
std::vector<Reward> costsOf(const pugi::xml_node& stage)
{
    std::vector<Reward> costs;
    // The order here is the order of the slots, with resources ahead of items. Amounts of zero
    // take no slot.
    for (const char* resource : {"gold", "mineral", "element1", "element2", "element3", "dark"})
        if (const int amount = numberOf(stage, resource); amount > 0)
            costs.push_back(Reward::ofName(resource, amount));
    for (const std::string item : {"item1", "item2"})
        if (const int amount = numberOf(stage, item + "_num"); amount != 0 && numberOf(stage, item) > 0)
            costs.push_back({Reward::Item, amount, numberOf(stage, item)});
    return costs;
}
} // namespace

void VeskHResearchConstructInfoPopup::bind(Binder& layout)
{
    BIND(layout, mName, mDesc, mTimeReq, mButtonConstruct);
    layout.members("mItem%dNode", mItemNode);
    layout.members("mItem%dIcon", mItemIcon);
    for (int i = 0; i < kSlots; ++i)
        mPrices[i].bind(layout, format("mItem%dReq", i), format("mItem%dHave", i));
    mGate.bind(layout);
    layout.button("onButtonConstructClicked", this, &VeskHResearchConstructInfoPopup::onButtonConstructClicked);
    layout.button("onCloseClicked", this, &VeskHResearchConstructInfoPopup::onCloseClicked);
}

void VeskHResearchConstructInfoPopup::setData(const pugi::xml_node& stage, const Callback<>& construct)
{
    // Kept until the button is clicked, when closeThen() receives it.
    mConstruct = construct;
    setText(mName, textOf(stage, "name"));
    setText(mDesc, textOf(stage, "desc"));
    setText(mTimeReq, textOf(stage, "time_tag") + term("time_hour"));
    showCosts(costsOf(stage));
    // The button depends on research power alone; the costs are displayed without affecting it.
    setEnabled(mButtonConstruct, mGate.show(numberOf(stage, "rprequired")));
}

void VeskHResearchConstructInfoPopup::showCosts(const std::vector<Reward>& costs)
{
    for (int i = 0; i < kSlots; ++i) {
        // With two costs, slots 0 and 1 are filled and slots 2 to 4 are hidden. The check below
        // then keeps `costs[i]` within the list.
        setShown(mItemNode[i], i < std::ssize(costs));
        if (i >= std::ssize(costs))
            continue;
        setImage(mItemIcon[i], costs[i].icon(Reward::Picture::PlainMedium));
        mPrices[i].show(costs[i], "", costs[i].kind == Reward::Item ? " " + term("own") : "");
    }
}
