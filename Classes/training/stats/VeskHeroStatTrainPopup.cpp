/*
 * Shows what the next training would make of the hero's three stats, and starts it. updateData()
 * reads the held programme once and passes it on: with one, showProgram() finds its cost, name and
 * icon and goes on to the forecast; without one, the forecast shows question marks and the player
 * can open the popup that creates one. When that popup closes, refresh() runs here, so a new
 * programme appears at once.
 */
#include "training/stats/VeskHeroStatTrainPopup.h"

#include "data/DataStat.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "training/stats/VeskHeroStatProgramPopup.h"

#include <algorithm>

namespace
{
// Both tables follow the order of StatProgram::kFields, so the row "Politics" shows "gov". A
// change of order there must be made here too.
constexpr const char* kRows[] = {"Attack", "Defense", "Politics"};
constexpr const char* kIcons[] = {"img/icon/i-hero-att-up.png", "img/icon/i-hero-def-up.png",
                                  "img/icon/i-hero-pla-up.png"};
} // namespace

VeskHeroStatTrainPopup::VeskHeroStatTrainPopup() : StatPopup(tags::VeskHeroStatTrainPopup, kView) {}

void VeskHeroStatTrainPopup::bind(Binder& layout)
{
    StatPopup::bind(layout);
    BIND(layout, mHaveNode, mNeedNode, mArrow, mTrainButton, mAddButton, mDisuseButton, mProgramIcon, mProgramName,
         mGold);
    BIND_OPTIONAL(layout, mCostNode, mCostLabel, mGoldIcon);
    for (int stat = 0; stat < StatProgram::kStats; ++stat) {
        layout.member(format("m%sValue", kRows[stat]), mValues[stat]);
        layout.member(format("m%sDelta", kRows[stat]), mDeltas[stat]);
    }
    layout.button("onTrainButtonClicked", this, &VeskHeroStatTrainPopup::onTrainButtonClicked);
    layout.button("onAddButtonClicked", this, &VeskHeroStatTrainPopup::onAddButtonClicked);
    layout.button("onDisuseButtonClicked", this, &VeskHeroStatTrainPopup::onDisuseButtonClicked);
    layout.button("onCancelButtonClicked", this, &VeskHeroStatTrainPopup::onCancelButtonClicked);
}

void VeskHeroStatTrainPopup::updateData()
{
    const StatProgram held = program();
    setShown({mHaveNode, mArrow, mCostNode, mCostLabel, mGoldIcon, mGold}, held.exists());
    setShown(mNeedNode, !held.exists());
    setEnabled(mAddButton, !held.exists());
    setEnabled(mDisuseButton, held.exists());
    setEnabled(mTrainButton, held.exists());
    if (held.exists())
        showProgram(held);
    else
        showForecast(held);
}

void VeskHeroStatTrainPopup::showProgram(const StatProgram& held)
{
    // A programme that raises no stat has type 0. It is treated as type 1, which also keeps the
    // index into kIcons from falling below 0.
    const int type = std::max(held.type(), 1);
    const pugi::xml_node entry = DataStat::getStatNode(trainings(), type);
    if (entry)
        showGold(mGold, numberOf(entry, "train_cost"));
    // The held programme knows its changes but not its grade, so the grade comes from the result
    // with the same changes. Type 2 with grade 3 gives the term "program23".
    for (const pugi::xml_node& result : entry.child("results").children("result")) {
        if (StatProgram::ofOutcome(result) == held) {
            setText(mProgramName, term(format("program%d%d", type, numberOf(result, "grade"))));
            setImage(mProgramIcon, kIcons[type - 1]);
            return showForecast(held);
        }
    }
}

void VeskHeroStatTrainPopup::showForecast(const StatProgram& held)
{
    for (int stat = 0; stat < StatProgram::kStats; ++stat) {
        const int64_t now = hero().at(StatProgram::kFields[stat]).integer();
        // The forecast stops at 0 while the delta stays as it is: a stat of 3 with a change of -5
        // reads "3 > 0" and "-5".
        const std::string then = held.exists() ? std::to_string(std::max<int64_t>(now + held.changes[stat], 0)) : "?";
        setText(mValues[stat], std::to_string(now) + " > " + then);
        setText(mDeltas[stat], held.exists() ? format("%+d", held.changes[stat]) : "");
    }
}

void VeskHeroStatTrainPopup::onTrainButtonClicked()
{
    confirm(&VeskHeroManage::send_A16017);
}

void VeskHeroStatTrainPopup::onAddButtonClicked()
{
    // Without an owner, or when no popup of this class comes back, there is nothing to attach the
    // callback to.
    if (auto* popup = owner ? dynamic_cast<VeskHeroStatProgramPopup*>(owner->showHeroStatProgramPopup()) : nullptr)
        popup->setClosedCallback({this, &VeskHeroStatTrainPopup::refresh});
}
