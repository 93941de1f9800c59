/*
 * Runs the page of the open planet: it draws the stored record, puts the scaled map into the
 * scroll view, and opens the popups for building, inspecting, selling and choosing a governor.
 * Requests come back through the onRecv methods, which read the store and take no arguments. A new
 * governor leads to a fresh fetch of the planet, whose changed fields are copied into the stored
 * planet list before the redraw. A sale leads to a fresh list, after which the scene is popped.
 */
#include "planet/interior/VeskPlanetInterior.h"

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "hero/HeroBadge.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroSelect.h"
#include "mission/VeskTutorialMission.h"
#include "planet/interior/VeskBuildingInfoPopup.h"
#include "planet/interior/VeskPlanetInspectPopup.h"
#include "popups/VeskActionPopup.h"

namespace
{
int planetId()
{
    return openPlanet()("id").integer();
}

/// The price that the open planet would fetch, as the planet list has it.
JsonView salePrice()
{
    // Stays a default view if the list doesn't hold the planet, which showDestroyInfoPopup takes
    // as no offer and requestDestroyExecute as sold.
    JsonView price;
    for (const JsonView planet : store("C02100.planet_list"))
        if (planet("id").integer() == planetId())
            price = planet("give_cost");
    return price;
}
} // namespace

VeskPlanetInterior::VeskPlanetInterior() : Page(kView) {}

void VeskPlanetInterior::bind(Binder& layout)
{
    BIND(layout, mScrollMap, mInspect, mAssignHero, mPlanetName, mPlanetHero, mPlanetPointContent, mPlanetEnvLabel,
         mPlanetEnvContent, mPlanetSizeContent, mHeroImage, mFPlanetGradeContent, mPlanetEnvIcon);
    layout.button("mAssignHeroClicked", this, &VeskPlanetInterior::onAssignHeroClick);
    layout.button("onDestroyClicked", this, &VeskPlanetInterior::onDestroyClicked);
    layout.button("onInspectClicked", this, &VeskPlanetInterior::onInspectClicked);
}

void VeskPlanetInterior::onEnter()
{
    // Before the map enters: the guide scrolls as soon as it finds the ground it points at.
    tutorial().registeredScrollView = mScrollMap.get();
    constexpr int kScreen = 102, kGovernorGuide = 119;
    features::tagForTutorial(mAssignHero, kScreen, kGovernorGuide, -1);
    Page::onEnter();
}

void VeskPlanetInterior::onExit()
{
    // The tutorial was given a bare pointer, which must not outlast the page's time on screen.
    tutorial().registeredScrollView = nullptr;
    Page::onExit();
}

void VeskPlanetInterior::setPlanetMap()
{
    // Runs again when the window's size changes, so the map is read anew and the old one is
    // removed below. If the layout can't be read, mMap is null and updateData draws the page
    // without it.
    mMap = readLayout<VeskPlanetMap>("ccb/VeskPlanetMap1", this);
    if (!mMap)
        return;
    mMap->interior = this;
    // A window that is wider or higher than the land is filled by it all the same.
    const Size land = mMap->contentSize();
    // The larger ratio wins and 1 is the floor, so the map is never shrunk. Land of 1000 by 800 in
    // a window of 1200 by 800 gives 1.2 and 1, so the scale is 1.2 and the scrolled width 1200.
    const float scale = std::max({1.0f, windowSize().width / land.width, windowSize().height / land.height});
    mMap->setAnchor(0, 0);
    mMap->setScale(scale);
    mScrollMap->removeAllChildren();
    mScrollMap->setContentSize({land.width * scale, land.height});
    mScrollMap->addChild(mMap);
    mWindow.watch(windowSize, {this, &VeskPlanetInterior::setPlanetMap});
}

void VeskPlanetInterior::updateData()
{
    const PlanetRecord planet = PlanetRecord::of(openPlanet());
    setFittedText(mPlanetName, replaceString(term("title_planet"), "{{name}}", planet.name()));
    setText(mPlanetSizeContent, std::to_string(planet.size) + " " + term("icon_lv"));
    if (const std::string environment = planet.environmentName(); !environment.empty())
        setText(mPlanetEnvLabel, environment);
    setText(mPlanetEnvContent, planet.bonusText());
    setImage(mPlanetEnvIcon, planet.bonusIcon());
    setText(mPlanetPointContent, std::to_string(openPlanet()("point").number()));
    setImage(mFPlanetGradeContent, planet.gradeIcon());
    updateGovernor();
    if (mMap)
        mMap->updateData();
}

void VeskPlanetInterior::updateGovernor()
{
    const JsonView hero = openPlanet()("hero_info");
    const bool governed = hero.isObject();
    setPortrait(mHeroImage, hero);
    setTitle(mAssignHero, term(governed ? "button_planet_change_hero" : "button_assign_hero"));
    setText(mPlanetHero, term("planet_hero") + (governed ? " " + term("icon_lv") + hero("level.cur").text() : ""));
    // VeskPlanetInspectPopup sends the governor's id, so without one there is nobody to send.
    setEnabled(mInspect, governed);
}

// --- Popups ---

void VeskPlanetInterior::onBuildingClicked(int slot)
{
    // Both layouts are read as the same class; only the element building has a layout of its own.
    auto* popup = readLayout<VeskBuildingInfoPopup>(
        slot == kElementBuilding ? "ccb/VeskBuildingCosmentInfoPopup" : "ccb/VeskBuildingInfoPopup", this);
    if (!popup)
        return;
    popup->setSlot(slot);
    // After the shop the same slot is opened again in a new popup. Of the next two, refresh asks
    // the server for the planet, while redraw shows what the store already holds.
    popup->afterShop = {this, [this, slot] { onBuildingClicked(slot); }};
    popup->refresh = {this, &VeskPlanetInterior::send_A02110};
    popup->redraw = {this, &VeskPlanetInterior::onRecv_C02110};
    popups().addModalPopup(popup);
}

void VeskPlanetInterior::onInspectClicked()
{
    auto* popup = readLayout<VeskPlanetInspectPopup>("ccb/VeskPlanetInspectPopup", this);
    if (!popup)
        return;
    popup->refresh = {this, &VeskPlanetInterior::send_A02110};
    popup->redraw = {this, &VeskPlanetInterior::onRecv_C02110};
    popups().addModalPopup(popup);
}

void VeskPlanetInterior::onDestroyClicked()
{
    if (store("C02100.planet_list").size() == 1) {
        commonErrorPopup1(refusal::kLastPlanet);
        return;
    }
    requestPlanetList({this, &VeskPlanetInterior::showDestroyInfoPopup}); // what was built since is paid for, too
}

void VeskPlanetInterior::showDestroyInfoPopup()
{
    const JsonView price = salePrice();
    if (price.empty())
        return;
    commonPopup2({.body = term("msg_planet_sell_1") + "\n" + term("msg_planet_sell_2"),
                  .button0 = term("button_planet_sell"),
                  .sixResources = true,
                  .costText = term("planet_sell_price"),
                  .costs = gainsOf(price, "gold", "mineral"),
                  .onButton0 = {this, &VeskPlanetInterior::requestDestroyExecute}});
}

// --- Server ---

void VeskPlanetInterior::send_A02110()
{
    requestPlanet(planetId(), {this, &VeskPlanetInterior::onRecv_C02110});
}

void VeskPlanetInterior::send_A02100()
{
    requestPlanetList({this, &VeskPlanetInterior::onRecv_C02100});
}

void VeskPlanetInterior::send_A16000()
{
    requestHeroList({this, &VeskPlanetInterior::onRecv_C16000});
}

void VeskPlanetInterior::send_A16004(int heroId)
{
    // Should the answer get lost, the planet is fetched again, so the page shows the governor that
    // the server has.
    requestHeroPost(
        heroId, HeroPost::Planet, planetId(),
        {.ifLost = {this, &VeskPlanetInterior::send_A02110}, .done = {this, &VeskPlanetInterior::onRecv_C16004}});
}

void VeskPlanetInterior::requestDestroyExecute()
{
    // A lost answer is judged by the planet list: once the planet has no price there it counts as
    // sold, and the sale is told as after a proper answer.
    const auto isSold = [] { return !salePrice().exists(); };
    const Callback<> tell{this, &VeskPlanetInterior::onRecv_C03600};
    order("A03600", "/_content/planet_give.php", {{"pid", planetId()}},
          {.ifLost = tellIfDone(this, requestPlanetList, isSold, tell, {}, {this, &VeskPlanetInterior::send_A02100}),
           .done = tell});
}

void VeskPlanetInterior::onRecv_C02100()
{
    director().pop();
}

// Three fields of the fetched planet are copied over its entry in the list; for the third planet,
// point goes to C02100.planet_list.2.point. A planet that the list doesn't hold has an index below
// 0 and is only redrawn.
void VeskPlanetInterior::onRecv_C02110()
{
    // The back key leads to the list as it is stored.
    if (const int index = indexOfId(store("C02100.planet_list"), planetId()); index >= 0)
        for (const char* field : {"build_list", "hero_info", "point"})
            putStore(format("C02100.planet_list.%d.%s", index, field), openPlanet()(field).json());
    updateData();
}

void VeskPlanetInterior::onRecv_C03600()
{
    // The planet is gone by now, so OK fetches the list, and onRecv_C02100 then leaves the page.
    announce({.name = term("result_planet_sell"), .onOk = {this, &VeskPlanetInterior::send_A02100}});
}

void VeskPlanetInterior::onRecv_C16000()
{
    VeskHeroSelect* popup = sharedPopups().heroSelectPopup(this, kSortByGovern);
    if (!popup)
        return;
    popup->setCurHeroID(openPlanet()("hero_info.id").integer());
    popup->purpose = VeskHeroSelect::kGovernor;
    popup->setSelectHeroCallback(this, &VeskPlanetInterior::send_A16004);
}

void VeskPlanetInterior::onRecv_C16004()
{
    playSound("sound_heroebatch");
    news().afterNotices({this, &VeskPlanetInterior::send_A02110});
}
