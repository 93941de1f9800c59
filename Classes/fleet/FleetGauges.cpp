/*
 * Draws five gauges with resistance and evasion from a ShipFigures, and explains their captions in
 * tooltips. bind() has to come first, since show() and mark() write into the bound controls.
 * show() sets values and bars while mark() sets only the guides, so a screen can show one ship and
 * mark another for comparison.
 */
#include "fleet/FleetGauges.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/Tooltips.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kvext/KvCCElementHandlerFleetSpec.h"

#include <algorithm>

namespace
{
constexpr int64_t kResistCap = 95;
constexpr Color kCapped{255, 127, 39}, kPlain{255, 255, 255};

// The gauges take int, so larger sums stop at INT32_MAX and negative ones at 0 instead of
// wrapping.
int narrowed(int64_t value)
{
    return static_cast<int>(std::clamp<int64_t>(value, 0, INT32_MAX));
}

/// Opens the tooltip of a caption.
class Tips : public Object
{
public:
    // The first name makes the handler, the second the text keys: "HP" in the family "ship" gives
    // onShipHPTipButtonClicked, ship_hp and tip_ship_hp. The gauge names in bind() are a separate
    // set, with "Hp" and "Rate".
    static constexpr std::pair<const char*, const char*> kFigures[] = {
        {"Attack", "attack"},   {"Accuracy", "accuracy"}, {"HP", "hp"},     {"Resist", "resist"},
        {"Evasion", "evasion"}, {"Range", "range"},       {"Time", "time"},
    };
    static std::string handlerOf(const std::string& figure) { return "onShip" + figure + "TipButtonClicked"; }

    explicit Tips(std::string family) : mFamily(std::move(family)) {}

    // One handler serves all seven captions and tells them apart by the button's handler name; a
    // sender that isn't a Node opens nothing.
    void onTipButtonClicked(Object* sender)
    {
        auto* button = dynamic_cast<Node*>(sender);
        for (const auto& [figure, key] : kFigures)
            if (button && button->handlerName() == handlerOf(figure))
                tooltips().addTooltip(button, 0, term(mFamily + "_" + key), term("tip_" + mFamily + "_" + key));
    }

private:
    std::string mFamily;
};
} // namespace

// "Attack" binds mShipAttack, mShipAttackBar and mShipAttackGuide; of the three, only the guide is
// optional.
void FleetGauges::Gauge::bind(Binder& layout, const std::string& name)
{
    layout.member("mShip" + name, value);
    layout.member("mShip" + name + "Bar", bar);
    layout.member("mShip" + name + "Guide", guide, Binder::Optional);
}

void FleetGauges::bind(Binder& layout)
{
    mAttack.bind(layout, "Attack");
    mAccuracy.bind(layout, "Accuracy");
    mHp.bind(layout, "Hp");
    mRange.bind(layout, "Range");
    mRate.bind(layout, "Rate");
    for (size_t i = 0; i < mResist.size(); ++i) {
        const std::string number = i == 0 ? "" : std::to_string(i + 1);
        layout.member("mShipResist" + number, mResist[i]);
        layout.member("mShipEvasion" + number, mEvasion[i]);
    }
}

void FleetGauges::bindTips(Binder& layout, const std::string& family)
{
    Tips* tips = create<Tips>(family);
    mTips = tips;
    for (const auto& [figure, key] : Tips::kFigures)
        layout.button(Tips::handlerOf(figure), tips, &Tips::onTipButtonClicked);
}

void FleetGauges::show(const ShipFigures& figures, bool shortNumbers)
{
    // Attack and hit points fill their gauges by what one ship has, so that no sum outgrows the gauge's numbers.
    const auto ofOne = [&](int64_t sum) { return narrowed(sum / std::max(figures.count, 1)); };
    const auto written = [&](int64_t sum) { return shortNumbers ? numberConvert(sum) : std::to_string(sum); };
    const KvCCElementHandlerFleetSpec spec(figures.upkeep);
    // nullptr leaves the labels of attack and hit points to the lines below, which write the whole
    // sum: 120000 for 100 ships fills the gauge by 1200.
    spec.setATTSpecValueWithGauge(false, ofOne(figures.attack), nullptr, mAttack.bar, 1);
    spec.setACCSpecValueWithGauge(false, narrowed(figures.accuracy), mAccuracy.value, mAccuracy.bar);
    spec.setHPSpecValueWithGauge(false, ofOne(figures.health), nullptr, mHp.bar, 1);
    spec.setRangeSpecValueWithGauge(false, narrowed(figures.range), mRange.value, mRange.bar);
    spec.setRateSpecValueWithGauge(false, narrowed(figures.rate), mRate.value, mRate.bar);
    setText(mAttack.value, written(figures.attack));
    setText(mHp.value, written(figures.health));

    for (size_t i = 0; i < mResist.size(); ++i) {
        setText(mEvasion[i], std::to_string(figures.evasion[i]));
        setText(mResist[i], std::to_string(std::min(figures.resist[i], kResistCap)));
        // A resistance of 97 is written as 95; the colour changes from 95 on, so a figure exactly
        // at the cap is marked too.
        mResist[i]->setColor(figures.resist[i] >= kResistCap ? kCapped : kPlain);
    }
}

// Nothing is divided by the count here, unlike in show(), so the figures should be those of one
// ship.
void FleetGauges::mark(const ShipFigures& figures)
{
    // Only the gauges of attack and hit points grow with the hull's energy.
    const KvCCElementHandlerFleetSpec byEnergy(figures.upkeep), plain(1);
    byEnergy.setATTSpecGuideWithGuide(false, narrowed(figures.attack), mAttack.guide);
    plain.setACCSpecGuideWithGuide(false, narrowed(figures.accuracy), mAccuracy.guide);
    byEnergy.setHPSpecGuideWithGuide(false, narrowed(figures.health), mHp.guide);
    plain.setRangeSpecGuideWithGuide(false, narrowed(figures.range), mRange.guide);
    plain.setRateSpecGuideWithGuide(false, narrowed(figures.rate), mRate.guide);
}
