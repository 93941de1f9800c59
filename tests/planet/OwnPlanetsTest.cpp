/*
 * Checks the empire's own planets: the list and its tabs, the buildings, the governor, inspections
 * and the sale. Most tests open a scene or popup, bend one server reply or the empire's data, tap,
 * and compare the texts, the store and the order of requests. An order is followed by a reload of
 * the planet through A02110, which waits until the player has confirmed the notices. The helpers
 * in PlanetTest confirm those notices and make the detour through the shop.
 */
#include "core/Popups.h"
#include "engine/controls/ScrollView.h"
#include "mission/VeskTutorialMission.h"
#include "planet/list/StarChart.h"
#include "planet/list/VeskPlanetOne.h"
#include "tests/planet/PlanetTest.h"

namespace
{
class OwnPlanetsTest : public PlanetTest
{
protected:
    void openPlanet(size_t index)
    {
        open("VeskPlanetScene");
        // Each card has a button of this name, so it is searched for within the card at the index
        // and not in the whole scene.
        tap(findNamed(all<VeskPlanetOne>().at(index), "mPlanetGo"));
    }
};

// The values pin down the edges of the formulas. A size of 60 gives 0.6, but 30 gives 0.33 and not
// 0.3, so small planets are drawn a little larger than in proportion. Zeros still give a bar of
// 0.1, so it never vanishes there.
TEST(StarChartTest, PicturesAndBarsFollowSizeAndLevel)
{
    EXPECT_FLOAT_EQ(pictureScale(60), 0.6f);
    EXPECT_FLOAT_EQ(pictureScale(30), 0.33f);
    EXPECT_FLOAT_EQ(buildingShare(0, 0), 0.1f);
    EXPECT_FLOAT_EQ(buildingShare(0, 25), 0.5f);
    EXPECT_FLOAT_EQ(buildingShare(6, 2), 2 / 3.0f);
    EXPECT_LT(chartSpread({{191, -59}, {-252, 24}}, {174, 150}), 1) << "they stand where the chart has them";
}

TEST_F(OwnPlanetsTest, NoCardCoversAnotherAndEachCanBeScrolledTo)
{
    open("VeskPlanetList");
    std::vector<Point> corners;
    const Node* content = find<ScrollView>("mPlanetScroll")->container();
    eachNode(find("VeskPlanetList"), [&](Node* node) {
        if (node->name() != "mPlanetGo")
            return;
        // Measured within the scrolled content, so the present scroll position does not matter.
        // What lies inside the content's bounds can be scrolled to.
        const Point low = content->toLocal(node->toWorld({0, 0}));
        const Point high = content->toLocal(node->toWorld({node->contentSize().width, node->contentSize().height}));
        EXPECT_TRUE(low.x >= 0);
        EXPECT_TRUE(low.y >= 0);
        EXPECT_TRUE(high.x <= content->contentSize().width);
        EXPECT_TRUE(high.y <= content->contentSize().height);
        // Cards of equal size are clear of each other when their lower left corners differ by at
        // least a width or a height. At a width of 200, corners at x 0 and 200 pass, while 0 and
        // 150 need a full height between them.
        for (const Point other : corners)
            EXPECT_TRUE(std::abs(other.x - low.x) >= high.x - low.x || std::abs(other.y - low.y) >= high.y - low.y)
                << corners.size();
        corners.push_back(low);
    });
    // One card for each planet. This also catches a search that finds no card, in which case no
    // check above would run.
    EXPECT_EQ(corners.size(), veteran()["planets"].size());
}

TEST_F(OwnPlanetsTest, TabsMoveOnlyWithTheirDataAndTheBackKeyLeavesOnce)
{
    open("VeskPlanetScene");
    server.refuse("A02201", "105");
    tap("mTabExpedition");
    // Closes the message of the refusal. The expedition's data did not come, so the list has to be
    // still there.
    back();
    EXPECT_TRUE(shown("VeskPlanetList"));
    EXPECT_FALSE(shown("VeskExpedition"));

    tap("mTabNew");
    EXPECT_TRUE(shown("VeskPlanetColonize"));
    EXPECT_FALSE(shown("VeskPlanetList"));
    tap("mPlanetRefresh");
    // The first press closes the question about the survey, and the second leaves for the main
    // scene without passing through the tabs seen before.
    back();
    EXPECT_TRUE(shown("VeskPlanetColonize"));
    back();
    EXPECT_TRUE(shown("VeskGameMain"));
}

TEST_F(OwnPlanetsTest, ABuildingRaisesTheYieldAndTheMapFollowsAfterTheNotices)
{
    open("VeskBuildingInfoPopup");
    // Read before the order, as its reply raises the value by the same 116 that the popup
    // announces.
    const int64_t yield = store("info.resource.mineral.delta").number();
    server.newRequests();
    tap("VeskBuildingInfoPopup/mButton0");
    EXPECT_EQ(text("VeskActionPopup/mDesc"), "Minerals: 2,208 an hour (+116)");
    EXPECT_EQ(store("info.resource.mineral.delta").number(), yield + 116);
    tap("mConfirmButton");
    EXPECT_TRUE(shown("VeskActionHeroPopup"));
    // While notices are open just the order itself has gone out. The reload A02110 follows after
    // the last is confirmed, so that it does not disturb them.
    EXPECT_EQ(server.newRequests(), Requests{"A03000"});
    confirmAll();
    EXPECT_EQ(server.newRequests(), Requests{"A02110"});
    EXPECT_TRUE(says("19 " + term("building_level")));
}

TEST_F(OwnPlanetsTest, BackFromTheShopTheBuildingIsOpenAgainOnce)
{
    open("VeskBuildingInfoPopup");
    visitShopAfter("A03000", "VeskBuildingInfoPopup/mButton0");
    EXPECT_TRUE(shown("VeskBuildingInfoPopup"));
    // One press has to be enough: a second copy of the popup beneath would still be shown.
    back();
    settle();
    EXPECT_FALSE(shown("VeskBuildingInfoPopup"));
    EXPECT_TRUE(shown("VeskPlanetInterior"));
}

TEST_F(OwnPlanetsTest, ARefusalRestsTheButtonAndARefusedRefreshBlocksNothing)
{
    open("VeskBuildingInfoPopup");
    server.refuse("A03000", "105");
    tap("VeskBuildingInfoPopup/mButton0");
    back();
    // After a refusal the button rests, which keeps a quick second press from sending the order
    // again. Five seconds later it must work once more.
    EXPECT_FALSE(find<Button>("VeskBuildingInfoPopup/mButton0")->isEnabled());
    wait(5);
    server.forget("A03000");
    // Now the order succeeds and the reload after it is refused. Once that message is closed, no
    // popup may remain and the way back to the list must be open.
    server.refuse("A02110", "105");
    tap("VeskBuildingInfoPopup/mButton0");
    confirmAll();
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(popups().hasPopup());
    tap("mBack");
    EXPECT_TRUE(shown("VeskPlanetList"));
}

TEST_F(OwnPlanetsTest, ThePlanetsSizeCapsABuildingAndAShortListHasNoFurtherSlots)
{
    server.change("A02110", [](Json::Value& body) {
        Json::Value& planet = body["data"]["planet_info"];
        // The building stands at level 18, so a size of 18 leaves no room to raise it. The bonus
        // of 3 is shown apart and does not count towards the cap here.
        planet["size"]["cur"] = 18;
        planet["build_list"][0]["delta"] = 3;
        // Cuts the list to three buildings, so the button of a fourth must not show.
        planet["build_list"].resize(3);
    });
    open("VeskBuildingInfoPopup");
    EXPECT_TRUE(says(term("msg_building_max")));
    EXPECT_FALSE(find<Button>("VeskBuildingInfoPopup/mButton0")->isEnabled());
    EXPECT_EQ(texts("mBuildingLevelContents", "mBuildingLevelDelta"), list("18", "+3"));
    EXPECT_FALSE(shown("mBuilding4"));
}

TEST_F(OwnPlanetsTest, TheRefineryWorksOnlyOnWhatTheRaceHolds)
{
    server.change("A02110", [](Json::Value& body) {
        // The three states in turn: 1 is held and yields 6 an hour, 3 is at war and 2 not
        // obtained, and both of these yield 0.
        body["info"]["rws"] = json(R"({"status": 1, "status_0": 1, "status_1": 3, "status_2": 2})");
    });
    open("VeskBuildingCosmentInfoPopup");
    EXPECT_EQ(texts("mElement1Cur", "mElement1Status"), list("+6 an hour", term("element_secure")));
    EXPECT_EQ(texts("mElement2Cur", "mElement2Status"), list("+0 an hour", term("element_war")));
    EXPECT_EQ(texts("mElement3Cur", "mElement3Status"), list("+0 an hour", term("element_unobtained")));
}

TEST_F(OwnPlanetsTest, AnInspectionTellsWhatWasFoundAndNothingElse)
{
    open("VeskPlanetInspectPopup");
    server.change("A03700", [](Json::Value& body) {
        // Gold of 0 is a find of nothing and is passed over, so the first popup starts with the
        // 1,500 minerals. The 2 in step3 is the number that the second popup shows.
        body["data"]["cost"] = json(R"({"gold": 0, "mineral": 1500, "cost_elem1": 3})");
        body["data"]["step2"] = 205;
        body["data"]["step3"] = 2;
    });
    server.newRequests();
    tap("mButtonOK");
    EXPECT_EQ(server.last("A03700").number("hid"), 203);
    EXPECT_EQ(texts("mName1", "mNum1"), list(term("mineral"), "1,500"));
    tap("mConfirmButton");
    EXPECT_EQ(text("mNum1"), "2");
    tap("mConfirmButton");
    EXPECT_TRUE(shown("VeskActionHeroPopup"));
    confirmAll();
    EXPECT_EQ(server.newRequests(), (Requests{"A03700", "A02110"}));

    // Two ways to find nothing: amounts of zero, even as the text "0" or beside a filled step2,
    // and a reply without fields. Neither may open a popup, yet both have to be followed by the
    // reload.
    for (const char* nothing : {R"({"cost": {"gold": 0}, "step2": 205, "step3": 0, "exp3": "0"})", "{}"}) {
        server.reply("A03700", json(nothing));
        tap("mInspect");
        tap("mButtonOK");
        settle();
        EXPECT_FALSE(popups().hasPopup());
        EXPECT_EQ(server.newRequests(), (Requests{"A03700", "A02110"}));
    }
}

TEST_F(OwnPlanetsTest, AnInspectionIsToldAlsoWhenItsActionPointsHaveGrownAgain)
{
    changeEmpire([](Empire& empire) { empire.info()["resource"]["ap"]["cur"] = 40; });
    open("VeskPlanetInspectPopup");
    server.fail("");
    tap("mButtonOK");
    // These 900 seconds give the points time to grow back, after which their count alone no longer
    // shows whether the inspection took place.
    wait(15 * 60);
    server.forget("");
    EXPECT_TRUE(waitUntil([this] { return says(term("msg_gains_unheard")); }, 5 * 60));
}

TEST_F(OwnPlanetsTest, AnAppointedGovernorCanInspect)
{
    openPlanet(2);
    EXPECT_FALSE(find<Button>("mInspect")->isEnabled());
    server.newRequests();
    tap("mAssignHero");
    tap("VeskHeroSelect/mScrollView/mHeroButton");
    confirmAll();
    // The list of heroes, the appointment, then the reload that makes the inspection available.
    // The appointment names planet 503, the one at index 2.
    EXPECT_EQ(server.newRequests(), (Requests{"A16000", "A16004", "A02110"}));
    EXPECT_EQ(server.last("A16004").number("h_f_id"), 503);
    EXPECT_TRUE(find<Button>("mInspect")->isEnabled());
}

TEST_F(OwnPlanetsTest, AnOrderNamesItsPlanetAndBuilding)
{
    openPlanet(2);
    press(runningScene(), "mBuilding2Button"); // it lies beyond the window's edge
    tap("VeskBuildingInfoPopup/mButton0");
    // The planet at index 2 has the id 503. Opening one other than the first shows that the order
    // takes the open planet and no default.
    EXPECT_EQ(server.last("A03000").number("pid"), 503);
    EXPECT_EQ(server.last("A03000").number("build_id"), 2);
}

TEST_F(OwnPlanetsTest, APlanetIsSoldForItsPriceButNeverTheLast)
{
    changeEmpire([](Empire& empire) { empire["planets"].resize(2); });
    openPlanet(1);
    const int64_t gold = store("info.resource.gold.cur").number();
    // The price of 48,000 is 20 for each of the 2,400 points. It can be right only if it is worked
    // out from the planet's fresh data and not from the list loaded before.
    changeEmpire([](Empire& empire) { empire["planets"][1]["point"] = 2400; }); // built since the list came
    tap("onDestroyClicked");
    EXPECT_TRUE(says("48,000"));
    tap("Popup2Full/mButton0");
    confirmAll();
    EXPECT_EQ(store("info.resource.gold.cur").number(), gold + 48000);
    EXPECT_EQ(text("mPlanetNo"), "P-501");

    tap("mPlanetGo");
    // Clears the requests made on opening the planet. The sale of the last one is then refused by
    // the client itself, with no request sent.
    server.newRequests();
    tap("onDestroyClicked");
    EXPECT_TRUE(says(errorText("150")));
    back();
    back();
    EXPECT_TRUE(shown("VeskPlanetList"));
    EXPECT_EQ(server.newRequests(), Requests());
}

TEST_F(OwnPlanetsTest, TheTutorialScrollsToTheFreeGroundAndFindsTheBuildButton)
{
    for (const char* request : {"A02100", "A02110"})
        server.change(request, [](Json::Value& body) {
            // Both pages carry the mission, so that loading the planet after the list does not
            // take it away again.
            body["info"]["tutorial_mission"] = json(R"({"id": 1003, "status": 1, "cur": 0, "max": 1})");
        });
    open("VeskPlanetInterior");
    wait(1);
    EXPECT_EQ(tutorial().arrowHolder(), find("mBuilding2Button"));
    // The guide's text has to stand more than 100 above the button, or it would cover what the
    // player is to tap.
    EXPECT_GT(find("mGuideMent")->toWorld({}).y, find("mBuilding2Button")->toWorld({}).y + 100) << "it is hidden";
    tapAt({500, 300}); // reads on
    tap("mBuilding2Button");
    EXPECT_EQ(tutorial().arrowHolder(), find("VeskBuildingInfoPopup/mButton0"));
}
} // namespace
