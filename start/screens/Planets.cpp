/*
 * Registers named shortcuts to the planet, colonizing and expedition screens of the practice game.
 * A shortcut first changes the empire's JSON where its screen needs a certain state, then replays
 * button presses that lead there. The presses come last, so the screens they open find the
 * prepared data. Two helpers put the common first presses in front of those that a shortcut names,
 * and a third writes the state of an expedition.
 */
#include "practice/world/Planets.h"
#include "core/AtStart.h"
#include "expedition/VeskExpeditionPrepareScene.h"
#include "planet/VeskPlanetScene.h"
#include "planet/interior/VeskPlanetInteriorScene.h"
#include "start/screens/WaysIn.h"

namespace
{
enum { kIdle, kRunning, kEnded };

/// The hub's button leads to the own planets only while an expedition runs; here the tab does.
void fromOwnPlanets(Presses presses)
{
    // Both go in front of the caller's presses: {"mPlanetGo"} is pressed as onPlanetListClicked,
    // mTabOwn, mPlanetGo.
    presses.insert(presses.begin(), {"onPlanetListClicked", "mTabOwn"});
    pressInTurn(presses);
}

void fromExpeditions(Presses presses)
{
    presses.emplace(presses.begin(), "onNotifyPlanetClicked");
    pressInTurn(presses);
}

// Rewrites the empire's expedition: a running one has 540 left and no credit, an ended one 0 left
// and a credit of 9. Call it before fromExpeditions().
void sendExpedition(int status)
{
    prepareEmpire([status](Empire& empire) {
        Json::Value& trip = empire["expedition"];
        trip["status"] = status;
        trip["id"] = 2;
        trip["left_time"] = status == kRunning ? 540 : 0;
        trip["item_e"] = 1;
        trip["credit"] = status == kEnded ? 9 : 0;
        // A hero that the empire lacks comes back as null and stays out of the trip.
        for (const int id : {207, 208}) {
            if (Json::Value* hero = empire.hero(id)) {
                (*hero)["status"] = "E";
                // append() returns the copy it has stored. There the bare cur value replaces the
                // level object, which the empire's own hero keeps. The status is set before, so
                // the copy has it too.
                trip["hero"].append(*hero)["level"] = (*hero)["level"]["cur"];
            }
        }
    });
}
} // namespace

static const AtStart kPlanetWays([] {
    registerLayoutOwner<VeskPlanetScene>("ccb/VeskPlanet");
    registerLayoutOwner<VeskPlanetInteriorScene>("ccb/VeskPlanetInterior");
    registerLayoutOwner<VeskExpeditionPrepareScene>("ccb/VeskExpeditionPrepare");

    registerWayIn("VeskPlanetScene", [] { fromOwnPlanets({}); });
    registerWayIn("VeskPlanetList", [] {
        prepareEmpire([](Empire& empire) {
            // The loop ends because grantPlanet() lengthens this list; with 35 or more planets it
            // grants none.
            while (empire["planets"].size() < 35)
                grantPlanet(empire);
        });
        fromOwnPlanets({});
    });
    registerWayIn("VeskPlanetInterior", [] { fromOwnPlanets({"mPlanetGo"}); });
    registerWayIn("VeskBuildingInfoPopup", [] { fromOwnPlanets({"mPlanetGo", "mBuilding1Button"}); });
    registerWayIn("VeskBuildingCosmentInfoPopup", [] { fromOwnPlanets({"mPlanetGo", "mBuilding7Button"}); });
    registerWayIn("VeskPlanetInspectPopup", [] { fromOwnPlanets({"mPlanetGo", "mInspect"}); });
    registerWayIn("VeskPlanetColonize", [] {
        prepareEmpire([](Empire& empire) {
            empire["new_planets"][0]["cur"] = 50;
            findPlanet(empire);
        });
        fromExpeditions({"mTabNew"});
    });
    registerWayIn("VeskPlanetColonize-none", [] {
        // clear() removes the entries but leaves an array, so the tab opens on an empty list.
        prepareEmpire([](Empire& empire) { empire["new_planets"].clear(); });
        fromExpeditions({"mTabNew"});
    });
    registerWayIn("VeskColonizePopup", [] { fromExpeditions({"mTabNew", "mColonizeMini"}); });

    registerWayIn("VeskExpedition", [] { fromExpeditions({}); });
    registerWayIn("VeskExpeditionPrepare", [] { fromExpeditions({"mAreaButton0"}); });
    registerWayIn("VeskExpeditionUnderWay", [] {
        sendExpedition(kRunning);
        fromExpeditions({});
    });
    registerWayIn("VeskExpeditionPrepare-returned", [] {
        sendExpedition(kEnded);
        fromExpeditions({});
    });
    registerWayIn("VeskExpeditionHeroExpPopup", [] {
        sendExpedition(kEnded);
        fromExpeditions({"onEndButtonClicked", "Popup3Full/mButton0"});
    });
    registerWayIn("VeskExpeditionRewardPopup", [] {
        sendExpedition(kEnded);
        // Goes one popup further than the way above, by confirming the heroes' experience.
        fromExpeditions({"onEndButtonClicked", "Popup3Full/mButton0", "VeskExpeditionHeroExpPopup/mButtonConfirm"});
    });
});
