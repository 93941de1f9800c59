/*
 * Turns trons and exters into lines of text and puts them into the rows of a layout. tronLines()
 * and exterLines() build the lines without touching the layout; StatRows::show() then needs its
 * rows bound first. A line's bonus and special flag travel with it and decide the colours and the
 * dot.
 */
#include "tron/StatLines.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"

#include <utility>

namespace
{
constexpr int kDotTag = 1;
constexpr Color kPlain{255, 255, 255};

std::string plus(int64_t value, bool percent = false)
{
    return "+" + number_format(value) + (percent ? "%" : "");
}

StatLine optionLine(int stat, const std::string& value, int bonus = 0)
{
    return {Terms::getTronOptionIconPath(stat), Terms::getTronOptionName(stat), value, bonus};
}
} // namespace

std::vector<StatLine> tronLines(const Tron& tron, const Exter& exter, size_t mostOptions)
{
    int unspent = exter.value;
    // Hands out the exter's value once: the first line that asks with its stat gets it, and later
    // ones get 0. With an exter of 5 and two options of its stat at 10 and 8, the lines read +15
    // and +8. The order of the calls thus matters, and the effect asks first.
    const auto share = [&](int stat) { return stat != 0 && stat == exter.type ? std::exchange(unspent, 0) : 0; };

    const int bonus = share(exterStatOf(tron.type));
    std::vector<StatLine> lines{{Terms::getTronEffectIconPath(tron.type), Terms::getTronEffectName(tron.type),
                                 plus(int64_t{tron.skill} + bonus, tron.type == kTronExperience), bonus}};
    for (size_t i = 0; i < std::min(tron.options.size(), mostOptions); ++i) {
        const Tron::Option& option = tron.options[i];
        const int added = share(option.stat);
        lines.push_back(optionLine(option.stat, plus(int64_t{option.value} + added), added));
    }
    // The special's whole value counts as bonus, since the tron itself has no part in it.
    if (exter.hasSpecial()) {
        lines.push_back(optionLine(exter.special, "+" + std::to_string(exter.value2), exter.value2));
        lines.back().special = true;
    }
    return lines;
}

std::vector<StatLine> exterLines(const Exter& exter)
{
    std::vector<StatLine> lines{optionLine(exter.type, plus(exter.value, exter.type == kTronExperience))};
    if (exter.special != 0)
        lines.push_back(optionLine(exter.special, plus(exter.value2)));
    return lines;
}

void StatRows::bind(Binder& layout, int first, const std::string& stem)
{
    layout.members(stem + "SpecNode%d", mRows, first);
    layout.members(stem + "SpecName%d", mNames, first);
    layout.members(stem + "Spec%d", mValues, first);
}

// Optional: without this call mIcons stays empty, and show() leaves the icons alone.
void StatRows::bindIcons(Binder& layout, int first)
{
    layout.members("mSpecIcon%d", mIcons, first);
}

void StatRows::show(const std::vector<StatLine>& lines) const
{
    // The shortest of the three lists sets the limit, so uneven layouts stay in range. Lines
    // beyond the last row are not shown.
    for (size_t row = 0; row < std::min({mRows.size(), mNames.size(), mValues.size()}); ++row) {
        if (!mRows[row] || !mNames[row] || !mValues[row])
            continue;
        mRows[row]->setVisible(row < lines.size());
        if (row >= lines.size())
            continue;
        const StatLine& line = lines[row];
        mNames[row]->setText(line.name);
        mNames[row]->setColor(line.special ? KvUICore::UpgradeColor : kPlain);
        mValues[row]->setText(line.value);
        mValues[row]->setColor(line.bonus > 0 ? KvUICore::UpgradeColor : kPlain);
        // The dot is a sibling of the value label, found by its tag under their common parent.
        KvUICore::setLabelDot(mValues[row]->parent()->childByTag(kDotTag), line.special ? 2 : 1);
        if (row < mIcons.size() && mIcons[row])
            mIcons[row]->setImage(line.icon);
    }
}
