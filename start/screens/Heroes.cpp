/*
 * Registers the ways to the hero screens. Pages of the hero scene are opened by mode, followed by
 * presses; popups outside it are built once a hero or fleet list has arrived. Rare heroes are
 * first written into the empire's list and then revealed by hand. Whatever reads a hero through
 * heroAt does so after the list's reply has been kept.
 */
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "fleet/FleetDoings.h"
#include "hero/VeskHeroFullPopup.h"
#include "hero/VeskHeroScene.h"
#include "hero/VeskHeroSelect.h"
#include "hero/cards/VeskHeroSmallPopup.h"
#include "hero/recruit/VeskHeroRecruitLargePopup.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
constexpr int kSpecialHero = 19, kMasterHero = 13, kUniqueHero = 40;

// Keeps the hero list before running the step, so that heroAt has records to give. The step does
// not run until the reply is there, and callers must put what depends on heroes inside it.
void withHeroList(std::function<void()> step)
{
    const auto arrived = [step](const Reply& reply) {
        reply.keep();
        step();
    };
    requestHeroList(ReplyHandler(&session(), arrived));
}

void openScene(int mode, Presses presses = {})
{
    // fetchesFirst is set for each page opened here, and the presses follow the push.
    pushFeatureScene("VeskHeroScene", {.mode = mode, .fetchesFirst = true});
    pressInTurn(std::move(presses));
}

void registerPage(const std::string& name, int mode, Presses presses = {})
{
    // The lambda holds its own copy of the presses and openScene takes them by value, so the move
    // there uses up a copy and the way can be taken again.
    registerWayIn(name, [=] { openScene(mode, presses); });
}

/// The entrance of one of the rarer heroes, whom no invitation is sure to bring. `name` is its layout's.
void registerReveal(const std::string& name, int hero)
{
    registerWayIn(name, [name, hero] {
        // The assignment yields the entry in the list, so the status "V" is written to the stored
        // record. With hero 19, the first entry becomes that hero's fresh record with this status.
        prepareEmpire(
            [hero](Empire& empire) { (empire["C16000"]["hero_list2"][0] = empire.recruit(hero, 1))["status"] = "V"; });
        // Asked for after the empire has been changed, so the reply can include the new hero.
        withHeroList([name] {
            Node* backdrop = readLayout("ccb/hero/VeskHeroRecruitLargePopupBack");
            auto* popup = readLayout<VeskHeroRecruitLargePopup>("ccb/hero/" + name);
            // Both layouts are read before either is attached; if one is missing, nothing appears.
            if (!backdrop || !popup)
                return;
            // The backdrop is a child of the scene and not of the popup, so closing the popup
            // would leave it behind. Both callbacks are therefore the same and remove it,
            // whichever way the popup ends.
            runningScene()->addChild(backdrop);
            const Callback<> leave(backdrop, [backdrop] { backdrop->removeFromParent(); });
            popup->setCallbacks(leave, leave);
            popups().addModalPopup(popup);
        });
    });
}
} // namespace

static const AtStart kHeroWays([] {
    for (const char* layout : {"ccb/hero/VeskHero2", "ccb/hero/VeskTronLeftTab"})
        registerLayoutOwner<VeskHeroScene>(layout);

    registerWayIn("VeskHeroScene", [] { pressInTurn({"onMenuHeroClicked"}); });
    using Mode = VeskHeroScene::Mode;
    const std::string confirm = "Popup2Full/mButton0";
    registerPage("VeskHeroManage", Mode::kOwnHeroes, {"VeskHeroOneSmall/mHeroButton"});
    registerPage("VeskHeroOwn_stats", Mode::kOwnHeroes, {"onViewClicked", "onSortClicked"});
    // The view button moves on by one view a press: once for the stats page above, twice for this
    // one.
    registerPage("VeskHeroOwn_trons", Mode::kOwnHeroes, {"onViewClicked", "onViewClicked"});
    registerPage("VeskHeroOwn_reserve", Mode::kOwnHeroes, {"onMode1Clicked"});
    registerPage("VeskHeroUnlockResultPopup", Mode::kOwnHeroes, {"onButtonUnlockHeroClicked", confirm});
    registerPage("VeskHeroCollection", Mode::kCollection);

    registerPage("VeskHeroRecruitThisMonth", Mode::kRecruitThisMonth);
    registerPage("VeskHeroRecruitSpecial", Mode::kRecruitSpecial);
    registerPage("VeskHeroRecruitAdvanced", Mode::kRecruitAdvanced);
    registerPage("VeskHeroRecruitNormal", Mode::kRecruitNormal);
    registerPage("VeskHeroRecruitHelpPopup", Mode::kRecruitAdvanced, {"onHelpButtonClicked"});
    registerPage("VeskHeroRecruitLargePopup", Mode::kRecruitSpecial, {"onButton10Clicked", confirm});
    registerReveal("VeskHeroRecruitLargePopup5", kSpecialHero);
    registerReveal("VeskHeroRecruitLargePopup5m", kMasterHero);
    registerReveal("VeskHeroRecruitLargePopup6", kUniqueHero);
    // The same hero as on the line before, since the two layouts differ and not the hero.
    registerReveal("VeskHeroRecruitLargePopup6_JAP", kUniqueHero);
    // Starts like the large recruit popup; the added skip leaves the reveal and goes on to the
    // heroes waiting behind it.
    registerPage("VeskHeroWaiting", Mode::kRecruitSpecial, {"onButton10Clicked", confirm, "onSkipButtonClicked"});
    registerPage("VeskHeroDetailInvitePopup", Mode::kVisitors, {"VeskHeroWaitingOne/onHeroButtonClicked"});

    registerPage("VeskHeroNew3Hero", Mode::kThreeVisitors);
    registerPage("VeskHeroNew", Mode::kSingleVisitor);
    registerPage("VeskHeroInvitePopup", Mode::kSingleVisitor, {"onButtonInviteClicked"});
    registerPage("VeskHeroRecruitPopup", Mode::kSingleVisitor, {"onButtonRecruitClicked"});
    registerWayIn("VeskHeroRecruitPointPopup", [] {
        // Must be set before the scene is opened, as the scene fetches its data first.
        prepareEmpire([](Empire& empire) { empire["C16000"]["step7"] = 1; });
        openScene(Mode::kThreeVisitors);
    });

    registerWayIn("VeskHeroSelect", [] {
        withHeroList([] {
            VeskHeroSelect* popup = sharedPopups().heroSelectPopup(runningScene(), 0);
            if (!popup)
                return;
            // The purpose is set before the current hero, whose id comes from the first record of
            // the list just kept.
            popup->purpose = VeskHeroSelect::kFleet;
            popup->setCurHeroID(heroAt(0)("id").integer());
        });
    });
    registerWayIn("VeskHeroFullPopup", [] { VeskHeroFullPopup::show(specialHeroIllustration(kUniqueHero, true)); });
    registerWayIn("VeskHeroSmallPopup", [] {
        withHeroList([] {
            // The third hero of the list is stored as the planet's hero before the governor's
            // popup is asked for.
            putStore("C02110.planet_info.hero_info", heroAt(2).json());
            sharedPopups().heroSmallPopup(runningScene(), VeskHeroOneSmall::kGovernor);
        });
    });
    registerWayIn("VeskHeroSmallPopup-commander", [] {
        // The commander's popup shows a fleet, so it waits for the fleet list and not for the
        // heroes; showFleet(0) is called if the popup was made.
        requestFleetList({&session(), [] {
                              if (auto* popup =
                                      sharedPopups().heroSmallPopup(runningScene(), VeskHeroOneSmall::kCommander))
                                  popup->showFleet(0);
                          }});
    });
});
