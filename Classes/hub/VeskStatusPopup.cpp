/*
 * Fills the status popup from the state store and keeps its moving figures current. updateData
 * draws the level, the experience bar and the crystals, then hands refreshData to mClock, which
 * watches the server time. From then on the clock drives the resource and booster figures, while
 * the level and crystals wait for the next updateData. A booster's place in kBoosters is also its
 * index in the label, value and gauge arrays, so that order has to match the numbering in the
 * layout.
 */
#include "hub/VeskStatusPopup.h"

#include "core/Format.h"
#include "core/Offers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hub/EmpireFigures.h"
#include "kv/ProgressStandIn.h"

namespace
{
constexpr int kCrystalShop = 121, kResourceShop = 114, kBoosterShop = 1001;
// The tag of the ring sprite that stands beside a booster's value, under the same parent.
constexpr int kGaugeTag = 1;

/// Each booster's key under "info.booster", which holds its end in server time, and its name.
constexpr std::pair<const char*, const char*> kBoosters[] = {
    {"peace", "booster_peace"},       {"gold", "booster_gold"},       {"mineral", "booster_mineral"},
    {"research", "booster_research"}, {"product", "booster_product"}, {"attack", "booster_attack"},
    {"defence", "booster_defense"},
};

std::string amountOf(const char* path)
{
    return number_format(store(path).number());
}
} // namespace

// The shop code is a template argument because the layout binds a member function that takes none,
// so each button gets its own instance. When showServerErrorPopup answers true, no shop is opened.
template <int code> void VeskStatusPopup::onShopButtonClicked()
{
    if (!popups().showServerErrorPopup())
        offers().goShopByError(code);
}

void VeskStatusPopup::bind(Binder& layout)
{
    BIND(layout, mLevelCur, mLevelRate, mExpBar, mCrystalHave, mEnergyCur, mFleetScaleCur, mDarkCur, mProductCur,
         mResearchCur);
    mAP.bind(layout, "AP");
    mGold.bind(layout, "Gold");
    mMineral.bind(layout, "Mineral");
    // Layout names count from 1: index 0 binds mElement1Cur, mElement1Rate and mIconAddElement1.
    for (size_t i = 0; i < mElements.size(); ++i)
        mElements[i].bind(layout, format("Element%zu", i + 1));
    // Both sets are optional, and a slot without a label stays null. updateBoosterValue therefore
    // tests the label and the value separately.
    layout.members("mBooster%dLabel", mBoosterLabel, 1, Binder::Optional);
    layout.members("mBooster%dValue", mBoosterValue, 1, Binder::Optional);
    layout.button("onCloseClicked", this, &VeskStatusPopup::onCloseClicked);
    layout.button("onCrystalButtonClicked", this, &VeskStatusPopup::onShopButtonClicked<kCrystalShop>);
    layout.button("onResourceButtonClicked", this, &VeskStatusPopup::onShopButtonClicked<kResourceShop>);
    layout.button("onBoosterButtonClicked", this, &VeskStatusPopup::onShopButtonClicked<kBoosterShop>);
}

void VeskStatusPopup::updateData()
{
    const FameProgress fame(store("info.level"));
    mLevelCur->setText(std::to_string(ownLevel()));
    mLevelRate->setText(fame.text(" / "));
    const Size room = mExpBar->parent()->contentSize();
    // Capped at the full room, so that a ratio above 1 cannot push the bar out of its frame. With
    // a room of 200, a ratio of 0.25 gives 50 and a ratio of 1.3 gives 200.
    const float width = room.width * std::min(fame.ratio(), 1.0f);
    // Anchored at the lower left, so that a wider bar grows to the right only.
    mExpBar->setAnchor(0, 0);
    mExpBar->setPreferredSize({std::max(width, 0.0f), room.height});
    mExpBar->setVisible(width > 0);
    mCrystalHave->setText(amountOf("info.user.credit"));

    mClock.watch(kServerTime, {this, &VeskStatusPopup::refreshData});
}

void VeskStatusPopup::refreshData(int)
{
    refreshResource();
    refreshBooster();
}

// --- Resources ---

void VeskStatusPopup::Yield::bind(Binder& layout, const std::string& name)
{
    layout.member("m" + name + "Cur", amount);
    layout.member("m" + name + "Rate", rate);
    layout.member("mIconAdd" + name, plus);
}

// The rate is converted to an hourly figure from the growth and its period, whatever that period
// is. The plus mark depends on the growth alone, not on whether the store is full.
void VeskStatusPopup::Yield::show(int64_t owned, const JsonView& delta, const JsonView& period,
                                  float blinkSeconds) const
{
    amount->setText(number_format(owned));
    rate->setText("+" + number_format(hourlyRate(delta.real(), period.real())) + "/" + term("time_hour"));
    blink(delta.number() > 0, blinkSeconds);
}

// One call fades the mark once, from full to 50. The blinking comes from the next refresh, which
// stops the old fade and starts again at 255. Without the stop, fades from successive refreshes
// would run over each other.
void VeskStatusPopup::Yield::blink(bool grows, float seconds) const
{
    if (!plus)
        return;
    plus->stopAllActions();
    plus->setOpacity(grows ? 255 : 0);
    if (grows)
        plus->run(act::fadeTo(seconds, 50));
}

void VeskStatusPopup::refreshResource()
{
    const JsonView resource = store("info.resource");
    const JsonView ap = resource("ap"), gold = resource("gold"), mineral = resource("mineral");
    const JsonView element = resource("element");
    mAP.amount->setText(number_format(ap("cur").number()) + " / " + number_format(ap("max").number()));
    mAP.rate->setText("+1/" + term("time_min"));
    // Action points grow only below their maximum: at 7 of 10 the mark blinks, at 10 of 10 it is
    // invisible.
    mAP.blink(ap("cur").number() < ap("max").number(), 0.9f);
    mGold.show(gold("cur").number(), gold("delta"), gold("max_time"), 0.91f);
    mMineral.show(mineral("cur").number(), mineral("delta"), mineral("max_time"), 0.93f);
    // The elements have their own amounts and growths, rare1 with delta1 and so on, but share one
    // max_time.
    for (size_t i = 0; i < mElements.size(); ++i)
        mElements[i].show(element(format("rare%zu", i + 1)).number(), element(format("delta%zu", i + 1)),
                          element("max_time"), 0.95f);

    // Both labels read the energy block: mFleetScaleCur takes its cur and mEnergyCur its max.
    mFleetScaleCur->setText(amountOf("info.resource.energy.cur"));
    mEnergyCur->setText(amountOf("info.resource.energy.max"));
    mDarkCur->setText(amountOf("info.user.dark"));
    mProductCur->setText(amountOf("info.user.produce_power"));
    mResearchCur->setText(amountOf("info.user.research_power"));
}

// --- Boosters ---

void VeskStatusPopup::refreshBooster()
{
    for (size_t row = 0; const auto& [key, name] : kBoosters)
        updateBoosterValue(row++, term(name), boosterLeft(key));
}

// Serves two kinds of row. With a value label, the name and the time are shown apart, and an ended
// booster reads "---". Without one, the name label carries both: the name and the time on one
// line, or dashes on a second line once less than 1 is left.
void VeskStatusPopup::updateBoosterValue(size_t index, const std::string& text, int64_t left)
{
    Label* value = mBoosterValue[index];
    if (Label* label = mBoosterLabel[index])
        label->setText(value ? text : left < 1 ? text + "\n-- : -- : --" : text + " " + time_format(left));
    if (!value)
        return;
    value->setText(left < 1 ? "---" : time_format(left));
    autoSetBoosterValueGraph(index, value, left);
}

// The gauge is made on the first refresh that finds time left, then kept in mBoosterGraph and
// reused. Until then the ring stays as laid out. Once made, the gauge is also updated when the
// booster has ended, so that it does not stop at its last reading.
void VeskStatusPopup::autoSetBoosterValueGraph(size_t index, Node* value, int64_t left)
{
    Ref<Progress>& gauge = mBoosterGraph[index];
    if (auto* ring = value->parent()->childByTag<Sprite>(kGaugeTag); ring && !gauge && left >= 1)
        gauge = standInFor(ring, Progress::Kind::Radial);
    if (gauge)
        gauge->setPercent(static_cast<float>(boosterPercent(left)));
}
