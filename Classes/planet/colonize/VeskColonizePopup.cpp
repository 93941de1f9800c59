/*
 * Shows the planet that is being colonized, or else one that was found, and orders one step with
 * each press. The percent in the reply decides what follows: below 100 the list is fetched anew
 * and the popup filled again, at 100 it closes and the result leads to the own planets. When the
 * answer is lost, the same decision is made from a fresh list. mHasChanged remembers until closing
 * that the panel beneath still shows the old state.
 */
#include "planet/colonize/VeskColonizePopup.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Requests.h"
#include "core/Tags.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "planet/PlanetRecord.h"
#include "planet/VeskPlanetScene.h"
#include "planet/colonize/VeskPlanetColonize.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kView = 902;
constexpr int kPlanetResult = 30;
// Both the percent that ends a colonization and the full length of the bar.
constexpr int kComplete = 100;

/// The one that is being colonized, else the last that was found; empty when there is neither.
JsonView chosenPlanet()
{
    JsonView found;
    for (const JsonView planet : newPlanets()) {
        // A started planet wins at once, wherever it stands, while a later found one replaces an
        // earlier. With "cur" values of 0, 35, 0 the second is chosen, with 0, 0 the last.
        if (planet("cur").number() > 0)
            return planet;
        if (planet("cur").number() == 0)
            found = planet;
    }
    return found;
}
} // namespace

VeskColonizePopup::VeskColonizePopup() : Popup(tags::VeskColonizePopup, kView) {}

void VeskColonizePopup::bind(Binder& layout)
{
    constexpr int kScreen = 130, kColonizeGuide = 141;
    BIND(layout, mButton0, mPlanetImage, mCPlanetColonizingBar, mCPlanetColonizingRate, mCPlanetSizeContent,
         mCPlanetEnvContent0, mCPlanetEnvContentIcon);
    BIND_OPTIONAL(layout, mResourceNode, mWarningNode);
    layout.members("mElement%dHave", mElementHave, 1);
    mCosts.bind(layout);
    mCosts.bindAmounts(layout, {"mAPCur", "mGoldCur", "mMineralCur", "mElement1Cur", "mElement2Cur", "mElement3Cur"});
    layout.button("onButton0Clicked", this, &VeskColonizePopup::onButton0Clicked);
    layout.button("onCloseClicked", this, &VeskColonizePopup::onCloseClicked);
    features::tagForTutorial(mButton0, kScreen, kColonizeGuide, -1);
}

void VeskColonizePopup::fill()
{
    const JsonView record = chosenPlanet();
    const int progress = record("cur").integer();
    mPlanet = PlanetRecord::of(record);
    const std::string environment = mPlanet.environmentName();

    // With no planet there is no id to order a step for, so the button is off while the rest is
    // drawn from the empty record.
    setEnabled(mButton0, record.exists());
    setTitle(mButton0, term(progress > 0 ? "button_colonize" : "button_colonize_new"));
    setText(mCPlanetColonizingRate, format("%d%%", progress));
    setBar(mCPlanetColonizingBar, progress, kComplete);
    setText(mCPlanetSizeContent, mPlanet.sizeText());
    setText(mCPlanetEnvContent0, environment.empty() ? "" : mPlanet.bonusText() + " " + environment);
    setImage(mCPlanetEnvContentIcon, mPlanet.bonusIcon());
    setImage(mPlanetImage, mPlanet.picture());
    setShown(mResourceNode, true);
    setShown(mWarningNode, false);
    fillCosts(record("extend"));
}

void VeskColonizePopup::checkPlanet()
{
    // The fresh list can arrive when the popup is already on its way out; it must then neither be
    // filled nor closed a second time.
    if (isClosing())
        return;
    if (!hasLostPlanet())
        return fill();
    close();
    withdrawError(); // after a refusal it only says that something is gone
    commonPopup1({.body = term("msg_planet_lost")});
}

void VeskColonizePopup::fillCosts(const JsonView& step)
{
    // The costs have to keep the order in which bind() names their labels: action points, gold,
    // minerals, then the three elements.
    std::vector<Cost> costs{costOf({Reward::ActionPoints, step("cost_ap").number()}),
                            goldCost(step("cost_gold").number()), mineralCost(step("cost_mineral").number())};
    int element = 0;
    for (const Reward::Kind kind : {Reward::Element1, Reward::Element2, Reward::Element3}) {
        // The fields count from 1 and the labels from 0, so "cost_rare1" belongs to
        // mElementHave[0]. The counter moves on only when the label is set.
        costs.push_back(costOf({kind, step(format("cost_rare%d", element + 1)).number()}));
        setText(mElementHave[element++], "/" + number_format(costs.back().owned));
    }
    mCosts.set(costs);
}

void VeskColonizePopup::onButton0Clicked()
{
    // Pairs compare by their first part, then by the second. The last step takes the planet off
    // the new list, so its percent falls, but the own planets grow by one: (3, 90) to (4, 0) still
    // counts as a rise. The id is copied, so that a refill with another planet can't change what
    // is compared.
    const auto standing = [id = mPlanet.id] {
        return std::pair(store("C02100.planet_list").size(), entryWithId(newPlanets(), id)("cur").integer());
    };
    const auto tell = [this] {
        if (hasLostPlanet()) // to the empire's own
            complete();
        else
            takeStep();
    };
    order("A03400", "/_content/planet_occupy.php", {{"p_id", mPlanet.id}},
          {.ifLost = tellIfDone(this, requestPlanetList, hasRisen(standing), tell,
                                {owner.get(), &VeskPlanetColonize::redraw}),
           .done = {this, &VeskColonizePopup::onRecv_C03400},
           .afterShop = afterShop});
}

void VeskColonizePopup::onRecv_C03400()
{
    if (colonizedPercent() >= kComplete)
        return complete();
    takeStep();
    requestPlanetList({this, &VeskColonizePopup::checkPlanet});
}

void VeskColonizePopup::takeStep()
{
    // Reached from the reply as well as from a fresh list after a lost answer.
    playSound("popup_colonizing");
    mHasChanged = true;
}

void VeskColonizePopup::complete()
{
    playSound("popup_colonizingcomplete");
    mHasChanged = false; // the result leads to a new list
    // Image and name are copied into the deed, and the deed into the callback, so the announcement
    // doesn't depend on the popup once it has closed.
    const Deed deed{.kind = kPlanetResult,
                    .image = mPlanet.picture(),
                    .name = mPlanet.name(),
                    .then = {dynamic_cast<VeskPlanetScene*>(runningScene()), &VeskPlanetScene::goPlanetList}};
    closeThen({this, [deed] { announce(deed); }});
}

void VeskColonizePopup::closed()
{
    // The owner is a weak reference, and the panel may be gone before the popup is.
    if (mHasChanged && owner)
        owner->sendPlanetList_A02100();
}
