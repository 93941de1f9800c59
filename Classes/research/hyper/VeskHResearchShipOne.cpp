/*
 * Fills a ship's card from one table of rows, which ties each pair of labels to a field of the
 * ship data, a key in the server's entry and the way an upgrade changes the value. bind() makes a
 * figure for each row, showValues() writes them and hands them to the base card, and preview()
 * gets an index into that list. So mRows and kRows must keep the same order and length.
 */
#include "research/hyper/VeskHResearchShipOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "data/DataShip.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
// Percentages are taken of the ship table's value, kPercentLess as a saving; kPoints are added as
// they are.
enum Gain { kPercentMore, kPercentLess, kPoints };
struct Row {
    int code;
    const char *value, *up; // its labels
    const char* field;      // in the ship table
    const char* key;        // in the server's "hull_info"; with an index, a list
    int index;
    Gain gain;
    bool hasDecimals = false;
};
// Code 103 stands twice, as one upgrade lowers both the gold and the mineral cost.
constexpr Row kRows[] = {
    {101, "mHPVal", "mHPUp", "HP", "health", -1, kPercentMore},
    {102, "mAttackVal", "mAttackUp", "attack", "attack", -1, kPercentMore, true},
    {103, "mGoldVal", "mGoldUp", "Gold", "cost_g", -1, kPercentLess},
    {103, "mMineralVal", "mMineralUp", "Mine", "cost_m", -1, kPercentLess},
    {111, "mResist0", "mResistUp0", "rss_beam", "resist", 0, kPoints},
    {112, "mResist1", "mResistUp1", "rss_missile", "resist", 1, kPoints},
    {113, "mResist2", "mResistUp2", "rss_fighter", "resist", 2, kPoints},
    {114, "mResist3", "mResistUp3", "rss_cannon", "resist", 3, kPoints},
    {121, "mEvasion0", "mEvasionUp0", "eva_beam", "dodge", 0, kPoints},
    {122, "mEvasion1", "mEvasionUp1", "eva_missile", "dodge", 1, kPoints},
    {123, "mEvasion2", "mEvasionUp2", "eva_fighter", "dodge", 2, kPoints},
    {124, "mEvasion3", "mEvasionUp3", "eva_cannon", "dodge", 3, kPoints},
};

double developedValue(const JsonView& entry, const Row& row)
{
    const JsonView value = entry("hull_info")(row.key);
    return (row.index < 0 ? value : value.at(row.index)).real();
}

std::string written(double value, const Row& row)
{
    // The bound keeps the conversion to a whole number defined for huge values. Fractions are cut
    // off, so 99.9 is written as 99.
    constexpr double kLargest = 1e15;
    return row.hasDecimals ? format("%.2f", value)
                           : number_format(static_cast<int64_t>(std::clamp(value, -kLargest, kLargest)));
}
} // namespace

void VeskHResearchShipOne::bind(Binder& layout)
{
    HyperCard::bind(layout);
    // A second bind would otherwise append the rows again and break the match with kRows.
    mRows.clear();
    for (const Row& row : kRows) {
        Figure& figure = mRows.emplace_back(row.code);
        layout.member(row.value, figure.value);
        layout.member(row.up, figure.up);
    }
    BIND(layout, mEnergyVal, mSlotVal, mDestroyVal);
}

bool VeskHResearchShipOne::isDeveloped() const
{
    return JsonView(mEntry)("hull_info.health").number() >= 1;
}

std::string VeskHResearchShipOne::image() const
{
    return Terms::getFleetBigImagePath(numberOf(mTech, "ID"), ownRace());
}

std::string VeskHResearchShipOne::partIcon(int code) const
{
    return Terms::getHyperUpCodeImagePath(code);
}

std::vector<HyperCard::Figure> VeskHResearchShipOne::showValues()
{
    const pugi::xml_node ship = DataShip::getNodeById(numberOf(mTech, "value"));
    for (size_t i = 0; i < mRows.size(); ++i) {
        const Row& row = kRows[i];
        if (isDeveloped())
            setText(mRows[i].value, written(developedValue(mEntry, row), row));
        else
            setText(mRows[i].value, ship ? written(textOf(ship, row.field).real(), row) : "");
    }
    setText(mEnergyVal, number_format(textOf(ship, "Eng")));
    setText(mSlotVal, number_format(textOf(ship, "Ds")));
    // Half of what is missing to 100: a Dst of 40 is shown as 30.0.
    setText(mDestroyVal, ship ? format("%.1f", (100.0 - numberOf(ship, "Dst")) * 0.5) : "");
    return mRows;
}

std::string VeskHResearchShipOne::preview(size_t figure, int gain) const
{
    const Row& row = kRows[figure];
    // The share is of the table's value and not of the upgraded one, so upgrades don't compound: a
    // gain of 5 on a base of 2000 is 100, and takes 2400 to 2500.
    const double share = gain * DataShip::getDataById(numberOf(mTech, "ID"), row.field).real() / 100;
    const double change = row.gain == kPoints ? gain : row.gain == kPercentMore ? share : -share;
    return written(developedValue(mEntry, row) + change, row);
}
