/*
 * Fills the rows of a hyper card from the abilities in the tech's data and, once developed, from
 * the values in the server's entry. kAbilities links an ability's code to its place in that entry.
 * showValues returns a code and two labels for each row, and HyperCard uses these to call preview
 * for the row that a chosen part would change.
 */
#include "research/hyper/HyperAbilityCard.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr int kDamage = 201, kRate = 204;

struct Ability {
    int code;
    const char* key; // with an index, a list
    int index = -1;
};
// Code 513 reads element 2 of the "resist" list, while 221, 231 and 241 all read the plain
// "value". A code that isn't in this table counts as 0 and gets no preview.
constexpr Ability kAbilities[] = {
    {kDamage, "damage"}, {202, "accuracy"},  {203, "range"},     {kRate, "rate"},    {221, "value"},
    {231, "value"},      {241, "value"},     {222, "value2"},    {232, "value2"},    {242, "value2"},
    {511, "resist", 0},  {512, "resist", 1}, {513, "resist", 2}, {514, "resist", 3}, {521, "dodge", 0},
    {522, "dodge", 1},   {523, "dodge", 2},  {524, "dodge", 3},  {591, "stealth"},   {592, "debuf"},
    {593, "aggro"},
};

const Ability* abilityOf(int code)
{
    const auto found = std::ranges::find(kAbilities, code, &Ability::code);
    return found == std::end(kAbilities) ? nullptr : found;
}
} // namespace

void HyperAbilityCard::bind(Binder& layout)
{
    HyperCard::bind(layout);
    BIND(layout, mDesc);
    layout.members("mSpecNode%d", mSpecNode);
    layout.members("mSpecIcon%d", mSpecIcon);
    layout.members("mSpecLabel%d", mSpecLabel);
    layout.members("mSpecVal%d", mSpecVal);
    layout.members("mSpecUp%d", mSpecUp);
    // The nodes decide the number of rows. The other lists are brought to that length so that one
    // index fits all of them; what the layout lacks is then an empty Ref.
    const size_t rows = mSpecNode.size();
    mSpecIcon.resize(rows);
    for (auto* labels : {&mSpecLabel, &mSpecVal, &mSpecUp})
        labels->resize(rows);
}

pugi::xml_node HyperAbilityCard::abilityAt(size_t index) const
{
    return childAt(mTech.child("abil_datas"), "abil_data", static_cast<int>(index));
}

int HyperAbilityCard::getValueByUpcode(int code) const
{
    const Ability* ability = abilityOf(code);
    if (!ability)
        return 0;
    const JsonView value = JsonView(mEntry)(mInfo)(ability->key);
    return (ability->index < 0 ? value : value.at(ability->index)).integer();
}

bool HyperAbilityCard::isDeveloped() const
{
    // There is no flag for this: a single value other than 0 makes the card developed, and an
    // entry with none counts as undeveloped.
    return std::ranges::any_of(kAbilities, [this](const Ability& one) { return getValueByUpcode(one.code) != 0; });
}

std::string HyperAbilityCard::image() const
{
    return Terms::getResearchIconPath(numberOf(mTech, "ID"));
}

std::string HyperAbilityCard::partIcon(int code) const
{
    return textOf(childByKey(mTech.child("abil_datas"), "abil_data", "abil_upcode", code), "icon");
}

std::vector<HyperCard::Figure> HyperAbilityCard::showValues()
{
    setText(mDesc, textOf(mTech, "Desc"));
    const bool developed = isDeveloped();
    std::vector<Figure> figures;
    for (size_t i = 0; i < mSpecNode.size(); ++i) {
        const pugi::xml_node ability = abilityAt(i);
        setShown(mSpecNode[i], !ability.empty());
        if (!ability)
            continue;
        const int code = numberOf(ability, "abil_upcode");
        // Before development the row shows the data file's figure, afterwards the entry's.
        const std::string value =
            developed ? number_format(getValueByUpcode(code)) : number_format(textOf(ability, "abil_value"));
        setImage(mSpecIcon[i], textOf(ability, "icon"));
        setText(mSpecLabel[i], textOf(ability, "abil_name"));
        setText(mSpecVal[i], value + textOf(ability, "abil_tag"));
        // preview finds the ability by the figure's place in this list, so figures must be added
        // in row order.
        figures.push_back({code, mSpecVal[i], mSpecUp[i]});
    }
    return figures;
}

std::string HyperAbilityCard::preview(size_t figure, int gain) const
{
    const pugi::xml_node ability = abilityAt(figure);
    const int code = numberOf(ability, "abil_upcode");
    if (!abilityOf(code))
        return "";
    const double points = gain;
    // Damage gains a percentage of the data file's base value, not of the present one: a base of
    // 150 and a gain of 5 add 7.5, so 160 becomes 167, as the cast drops the fraction. Rate goes
    // down instead: 30 with a gain of 2 becomes 28.
    const double change = code == kDamage ? points * numberOf(ability, "abil_value") / 100
                          : code == kRate ? -points
                                          : points;
    return number_format(static_cast<int64_t>(getValueByUpcode(code) + change)) + textOf(ability, "abil_tag");
}
