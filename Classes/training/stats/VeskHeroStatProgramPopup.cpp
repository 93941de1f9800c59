/*
 * Shows a popup with two states, told apart by program().exists(), which is asked again at each
 * refresh, redraw and click. Without a programme the player picks one of three types, sees its
 * outcomes with their odds and cost, and orders one; with a programme the outcome held is
 * highlighted and can be kept or dropped. refresh() settles the selected and recommended types,
 * and updateData() draws from them. The order sends the selected type, and programCreated() then
 * spends the item that updateData() last noted.
 */
#include "training/stats/VeskHeroStatProgramPopup.h"

#include "core/Chance.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
#include "core/StoreWriting.h"
#include "data/DataItem.h"
#include "data/DataOdd.h"
#include "data/DataStat.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "training/TrainingRecord.h"

namespace
{
constexpr int kProgramCreated = 141;
constexpr const char* kInventory = "C16011.inventory";
} // namespace

VeskHeroStatProgramPopup::VeskHeroStatProgramPopup() : StatPopup(tags::VeskHeroStatProgramPopup, kView) {}

void VeskHeroStatProgramPopup::bind(Binder& layout)
{
    StatPopup::bind(layout);
    BIND(layout, mTitle, mApplyButton, mCancelButton, mApplyArrow, mLDIcon, mLD);
    BIND_OPTIONAL(layout, mCostNode, mCostLabel);
    for (int n = 0; n < StatProgram::kStats; ++n) {
        // The names in the layout count from 0, like the arrays; the types count from 1, so the
        // tab at index 0 stands for type 1.
        layout.row(n, {{"mProgramTab%d", mTabs[n].button},
                       {"mArrow%d", mTabs[n].arrow},
                       {"mRecommendNode%d", mTabs[n].recommended},
                       {"mProgramHighlight%d", mOutcomes[n].highlight},
                       {"mPercent%d", mOutcomes[n].percent},
                       {"mEffect%d", mOutcomes[n].effect}});
    }
    for (int n = 0; Tab & tab : mTabs)
        layout.member(format("mProgramLabel%d", n++), tab.label, Binder::Optional);
    // Each instance of the template fixes the type of its tab, one above the number in the name:
    // tab 2 selects type 3.
    layout.button("onProgramTab0Clicked", this, &VeskHeroStatProgramPopup::onProgramTabClicked<1>);
    layout.button("onProgramTab1Clicked", this, &VeskHeroStatProgramPopup::onProgramTabClicked<2>);
    layout.button("onProgramTab2Clicked", this, &VeskHeroStatProgramPopup::onProgramTabClicked<3>);
    layout.button("onApplyButtonClicked", this, &VeskHeroStatProgramPopup::onApplyButtonClicked);
    layout.button("onCancelButtonClicked", this, &VeskHeroStatProgramPopup::onCancelButtonClicked);
}

void VeskHeroStatProgramPopup::refresh()
{
    // With a programme in hand nothing is recommended, and 0 matches no tab. The result is kept in
    // a member because a coin may decide it: asked again at each redraw, the mark could jump
    // between equal stats.
    mRecommendedType = program().exists() ? 0 : recommendedProgram(hero(), [] { return choice(2) != 0; });
    mSelectedType = program().exists() ? program().type() : mRecommendedType;
    StatPopup::refresh();
}

void VeskHeroStatProgramPopup::updateData()
{
    const bool choosing = !program().exists();
    const pugi::xml_node entry = DataStat::getStatNode(trainings(), mSelectedType);
    // The title names the training to come, not the last one done: after 4 trainings it says 5.
    setText(mTitle,
            filled(term(choosing ? "popup_program" : "popup_program_apply"), {{"{{num}}", int64_t{trainings()} + 1}}));
    setTitle(mCancelButton, term(choosing ? "button_cancel" : "button_program_disuse"));
    setTitle(mApplyButton, term(choosing ? "button_program_create" : "button_program_apply"));
    setShown(mApplyArrow, !choosing);
    setShown({mCostNode, mCostLabel, mLDIcon, mLD}, choosing);
    showTabs(choosing);
    showOutcomes(entry);

    // The item stands two levels above the entry, so the entries below that node share it. It is
    // kept for programCreated(), which has no entry at hand.
    mNeedItem = numberOf(entry.parent().parent(), "need_item");
    setImage(mLDIcon, DataItem::getItemPath(mNeedItem));
    // showNeeded() stands first in the condition so that it runs in both states; behind "!choosing
    // ||" it would be skipped whenever a programme is held. Keeping a programme costs nothing, so
    // the button is then enabled whatever the stock.
    setEnabled(mApplyButton, showNeeded(mLD, mNeedItem, numberOf(entry, "make_num"), kInventory) || !choosing);
}

void VeskHeroStatProgramPopup::showTabs(bool choosing)
{
    for (int type = 1; const Tab& tab : mTabs) {
        setShown({tab.button, tab.label}, choosing);
        // The selected tab is disabled as well as highlighted, so a second click on it does
        // nothing.
        setEnabled(tab.button, type != mSelectedType);
        if (tab.button)
            tab.button->setHighlighted(type == mSelectedType);
        setShown(tab.arrow, choosing && type == mSelectedType);
        setShown(tab.recommended, type == mRecommendedType);
        ++type;
    }
}

void VeskHeroStatProgramPopup::showOutcomes(const pugi::xml_node& entry)
{
    const pugi::xml_node odds = DataOdd::getOddNode(numberOf(entry, "odd_id"));
    for (int n = 0; const Outcome& row : mOutcomes) {
        const pugi::xml_node result = childAt(entry.child("results"), "result", n++);
        // A held programme is recognised by its three changes alone, so two results with equal
        // changes would both be highlighted.
        setShown(row.highlight, result && StatProgram::ofOutcome(result) == program());
        if (!result)
            continue;
        setText(row.percent, format("%.1f%%", DataOdd::getOddPercent(odds, numberOf(result, "odd"))));
        setText(row.effect, StatProgram::ofOutcome(result).inWords());
    }
}

template <int type> void VeskHeroStatProgramPopup::onProgramTabClicked()
{
    // This calls updateData() and not refresh(), which would put the selection back to the
    // recommended type.
    mSelectedType = type;
    updateData();
}

void VeskHeroStatProgramPopup::onApplyButtonClicked()
{
    // A held programme is already the hero's, so applying it needs no order: closing the popup
    // keeps it.
    if (program().exists())
        close();
    else
        askPlayer("popup_program_create", {this, &VeskHeroStatProgramPopup::send_A16016});
}

void VeskHeroStatProgramPopup::onCancelButtonClicked()
{
    if (program().exists())
        showDisuseConfirmPopup();
    else
        close();
}

void VeskHeroStatProgramPopup::send_A16016()
{
    // The type is sent, not an outcome; which changes it brings is known when programCreated()
    // runs.
    order("A16016", "/_content/hero_statprogram.php", {{"hid", hero().at("id").id()}, {"id", mSelectedType}},
          {.ifLost = tellIfChanged(kProgramCreated), .done = {this, &VeskHeroStatProgramPopup::programCreated}});
}

void VeskHeroStatProgramPopup::programCreated()
{
    const NewProgram created;
    spendItems(kInventory, mNeedItem, created.itemsUsed);
    programChanged({created.stats}, kProgramCreated);
}
