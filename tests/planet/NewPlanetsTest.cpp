/*
 * Follows new planets from the survey through the steps of colonization to their loss, their
 * abandoning or their place among the empire's own. The tests set the stage in three ways:
 * changeEmpire() alters the server's world, tell() rewrites the replies to A02100, and setStore()
 * changes what the client holds until a reply overwrites it. newRequests() hands out the requests
 * since its last call, so a bare call clears the list before the step under test.
 */
#include "core/News.h"
#include "core/Openers.h"
#include "engine/scene/Director.h"
#include "planet/VeskPlanetScene.h"
#include "tests/planet/PlanetTest.h"

namespace
{
class NewPlanetsTest : public PlanetTest
{
protected:
    void openTab()
    {
        open("VeskExpedition");
        tap("mTabNew");
    }

    /// The list of new planets and the player's level, as the server tells them from now on.
    void tell(const std::string& planets, int level = 34)
    {
        // Captured by value, because the change is applied to later replies, after this call and
        // its arguments are gone. Calling tell() again sets what the following replies carry.
        server.change("A02100", [=](Json::Value& body) {
            body["data"]["unplanet_list"] = json(planets);
            body["info"]["level"]["cur"] = level;
        });
    }
};

TEST_F(NewPlanetsTest, FourStepsMakeAPlanetTheEmpiresOwn)
{
    open("VeskColonizePopup");
    tap("VeskColonizePopup/mButton0");
    EXPECT_EQ(text("VeskColonizePopup/mCPlanetColonizingRate"), "25%");
    // Closing the popup between two steps loses nothing: the panel shows the planet at 25%, and
    // the three steps below bring it to 100%.
    back();
    EXPECT_TRUE(shown("mCPlanetNode"));
    EXPECT_TRUE(shown("mNextPlanetTimeNode"));

    tap("onColonizeClicked");
    for (int step = 0; step < 3; ++step)
        tap("VeskColonizePopup/mButton0");
    EXPECT_TRUE(says("Midland Eden Solace"));
    confirmAll();
    EXPECT_TRUE(shown("VeskPlanetList"));
    EXPECT_EQ(store("C02100.planet_list").size(), 4);
    EXPECT_EQ(store("info.user.planet_num").number(), 4);
}

TEST_F(NewPlanetsTest, AbandoningFreesTheSlotAndASurveyReplacesTheFoundPlanet)
{
    open("VeskPlanetColonize");
    // The found planet cannot be colonized while another is under way; giving that one up frees
    // the slot.
    EXPECT_FALSE(find<Button>("mColonizeMini")->isEnabled());
    server.newRequests();
    tap("onGiveUpClicked");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.newRequests(), (Requests{"A03500", "A02100"}));
    EXPECT_EQ(server.last("A03500").number("p_id"), 511);
    EXPECT_TRUE(find<Button>("mColonizeMini")->isEnabled());

    // Both are read before the survey, which overwrites them. Afterwards the list still has one
    // entry but with another id, so the planet was replaced and not added, and the 30 crystals
    // shown are the 30 taken.
    const int64_t before = store("C02100.unplanet_list.0.id").number(), crystals = store("info.user.credit").number();
    EXPECT_EQ(text("mCrystalValue"), "30");
    tap("mPlanetRefresh");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(store("C02100.unplanet_list").size(), 1);
    EXPECT_NE(store("C02100.unplanet_list.0.id").number(), before);
    EXPECT_EQ(store("info.user.credit").number(), crystals - 30);
}

TEST_F(NewPlanetsTest, AFoundPlanetIsLostInTimeAndTheNextSurveyFindsAnother)
{
    // Set before the tab opens, so that its first reply carries both times. The waits of 25
    // seconds leave five beyond the 20 that are counted down.
    changeEmpire([](Empire& empire) {
        empire["new_planets"][0]["left_time"] = 20;
        empire["survey_time"] = 20;
    });
    openTab();
    EXPECT_TRUE(waitUntil([&] { return shown("mNextPlanetTimeNode"); }, 25));
    setStore("info.level.cur", 15); // too low for an empty panel
    EXPECT_TRUE(waitUntil([&] { return shown("mFPlanetNode"); }, 25));
}

TEST_F(NewPlanetsTest, ATimeThatIsOverIsAskedAboutButNotBelowLevel10)
{
    tell(R"([{"id": 1, "cur": 0, "left_time": 20}])");
    openTab();
    // Set after the tab has opened, as the reply to A02100 writes level 34. At level 9 the 20
    // seconds run out within the minute, yet nothing is asked and the clock stops at zero instead
    // of going below.
    setStore("info.level.cur", 9);
    server.newRequests();
    wait(60);
    EXPECT_EQ(server.newRequests(), Requests());
    EXPECT_EQ(text("mFPlanetTimeContent"), "00:00:00");

    // At level 10 the time that is over is asked about. The answer holds two times that are over
    // as well, and still a single request goes out in ten seconds: a reply like this must not
    // start an endless round of asking.
    tell(R"([{"id": 1, "cur": 0, "left_time": -4}, {"id": 2, "cur": 0, "left_time": -1}])");
    setStore("info.level.cur", 10);
    wait(10);
    EXPECT_EQ(server.newRequests(), Requests{"A02100"});
}

TEST_F(NewPlanetsTest, APlanetThatIsShownNowhereIsNotColonized)
{
    // Planet 2 has a cur of -1 and no time left to show. The order must name planet 1, which the
    // panel shows, and not the last of the list.
    tell(R"([{"id": 1, "cur": 0, "left_time": 99}, {"id": 2, "cur": -1}])");
    openTab();
    tap("mColonizeMini");
    tap("VeskColonizePopup/mButton0");
    EXPECT_EQ(server.last("A03400").number("p_id"), 1);
}

TEST_F(NewPlanetsTest, APlanetThatWasLostUnderThePopupIsSaidOnceAndLeavesThePanel)
{
    openTab();
    tap("mColonizeMini");
    // The planet goes from the server's world while the popup still offers it, so the loss comes
    // to light with the answer to the order. One press of the back key must then leave no popup at
    // all.
    changeEmpire([](Empire& empire) { empire["new_planets"].clear(); });
    tap("VeskColonizePopup/mButton0");
    EXPECT_TRUE(says(term("msg_planet_lost")));
    back();
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_TRUE(shown("mNextPlanetTimeNode"));
}

TEST_F(NewPlanetsTest, BelowLevel20AnEmptyTabSaysSoAlsoAfterItWasCovered)
{
    tell("[]", 19);
    openTab();
    // For one frame another scene lies on top, so the tab is covered and uncovered again, and its
    // text must survive that.
    director().push(create<Scene>());
    frame();
    director().pop();
    settle();
    EXPECT_TRUE(says(term("msg_planet_notyet")));
    EXPECT_FALSE(shown("VeskPlanetColonize"));
    for (const char* other : {"mTabOwn", "mTabExpedition"}) {
        tap(other);
        EXPECT_FALSE(find("mPlanetNotYetNode")->isVisible()) << "a layout may have it outside the tab";
        tap("mTabNew");
    }

    server.hold(); // the planet that an item has found is on its way
    replaceWithFeatureScene("VeskPlanetScene", {.mode = VeskPlanetScene::kNew});
    wait(1);
    EXPECT_FALSE(says(term("msg_planet_notyet")));
}

TEST_F(NewPlanetsTest, BelowLevel20TheTimeUntilTheNextSurveyFollowsAnAbandonedPlanet)
{
    tell(R"([{"id": 511, "cur": 50}])", 19);
    openTab();
    // The same level and the same empty list as in the test above, but here a planet was given up,
    // so the time until the next survey shows in place of the text.
    tell("[]", 19);
    tap("onGiveUpClicked");
    tap("Popup2Full/mButton0");
    EXPECT_TRUE(shown("mNextPlanetTimeNode"));
}

TEST_F(NewPlanetsTest, BackFromTheShopTheColonizationGoesOn)
{
    open("VeskColonizePopup");
    tap("VeskColonizePopup/mButton0");
    visitShopAfter("A03400", "VeskColonizePopup/mButton0");
    EXPECT_TRUE(shown("VeskColonizePopup"));
    EXPECT_FALSE(shown("Popup2Full"));
}

TEST_F(NewPlanetsTest, ALevelUpShowsOnceThoughTwoStartTheNotices)
{
    openTab();
    server.change("A02200", [](Json::Value& body) { body["info"]["level_up"]["cur"] = 35; });
    tap("mPlanetRefresh");
    tap("Popup2Full/mButton0");
    tap("VeskLevelupColonyPopup/mConfirmButton");
    // The notices have shown the level-up already. A second start must find nothing left to show
    // and return false.
    EXPECT_FALSE(news().showLevelupColonyPopup());
    EXPECT_FALSE(shown("VeskLevelupColonyPopup"));
}
} // namespace
