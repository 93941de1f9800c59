/*
 * Covers expeditions from the pure rules up to the screens played against the practice server. The
 * rules test feeds small area records and states straight into the functions. The others open a
 * page, press its buttons and compare labels, requests and the local store, some of them after
 * changing the server's reply or its clock.
 */
#include "core/Calendar.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "expedition/ExpeditionRules.h"
#include "tests/planet/PlanetTest.h"

namespace
{
using expedition::AreaState;

class ExpeditionTest : public PlanetTest
{
protected:
    // Opens the result of a finished expedition. A changed reply to A02203 has to be in place
    // before this call. The ASSERT leaves just this helper, so a failed wait does not stop the
    // calling test.
    void finishOne()
    {
        open("VeskExpeditionHeroExpPopup");
        ASSERT_TRUE(waitUntil([&] { return shown("VeskExpeditionHeroExpPopup"); }));
        settle();
    }

    void seat(int number)
    {
        tap("mHeroButton" + std::to_string(number));
        tap("VeskHeroSelect/mScrollView/mHeroButton");
    }
};

TEST(ExpeditionRulesTest, AnAreasStateFollowsTheExpeditionAndItsChart)
{
    const struct {
        int type;
        const char* state;
        AreaState expected;
    } cases[] = {
        {1, "{}", AreaState::Possible},
        {1, R"({"status": 1, "id": 7})", AreaState::Progress},
        {1, R"({"status": 2, "id": 7})", AreaState::End},
        {1, R"({"status": 2, "id": 8})", AreaState::Impossible},
        {2, R"({"info3": 1000})", AreaState::Invisible},
        {2, R"({"info2": 999})", AreaState::Impossible},
        {3, R"({"info3": 1000})", AreaState::Possible},
        {3, R"({"info3": 1000, "status": 1, "id": 8})", AreaState::Impossible},
        {3, R"({"info3": 0, "status": 2, "id": 7})", AreaState::End},
    };
    for (const auto& one : cases) {
        pugi::xml_document area;
        area.append_child("id").text() = 7;
        area.append_child("type").text() = one.type;
        const Json::Value state = json(one.state);
        EXPECT_EQ(expedition::stateOf(area, state), one.expected) << one.type << one.state;
    }
    EXPECT_FLOAT_EQ(expedition::searchRingScale(500), 5.5f);
}

TEST_F(ExpeditionTest, ThreeHeroesWithGearSetOutAndBringWhatWasForecast)
{
    open("VeskExpedition");
    tap("mAreaButton1");
    EXPECT_EQ(texts("mItemAmount0", "mItemAmount1", "mItemAmount2"), list("X 2", "X 2", "X 1"));
    EXPECT_FALSE(find<Button>("mGoButton")->isEnabled());
    seat(0);
    // Seats are filled in order: with one hero seated the third button stays off until the second
    // is taken.
    EXPECT_FALSE(find<Button>("mHeroButton2")->isEnabled());
    seat(1);
    seat(2);
    // The hero list was opened three times but asked for once.
    EXPECT_EQ(server.count("A16000"), 1);
    tap("mItemButton0");
    tap("mItemButton1");
    EXPECT_EQ(text("mExp"), term("expedition_exp") + " 883");
    tap("mGoButton");
    tap("Popup2Full/mButton0");

    const PracticeRequest start = server.last("A02202");
    // Read after the start, so the ids sent in h_list are compared with the crew the game itself
    // now holds.
    const JsonView crew = expedition::current()("hero");
    EXPECT_TRUE(start.posted);
    EXPECT_EQ(start.text("h_list"),
              base64_encode("[" + crew("0.id").text() + "," + crew("1.id").text() + "," + crew("2.id").text() + "]"));
    EXPECT_EQ(list(start.text("item_h"), start.text("item_t"), start.text("item_e"), start.text("item_r")),
              list("571", "572", "573", "0"));
    // The store holds the seconds left, the calendar the moment of the end; both must describe the
    // same 360 seconds, give or take the time the test takes.
    EXPECT_NEAR(store(expedition::kLeftTime).integer(), 360, 3);
    EXPECT_NEAR(calendar().getExpeditionEndTime(), serverTime + 360, 3);

    const int64_t crystals = store("info.user.credit").number();
    EXPECT_EQ(text("mCrystalValue"), "6");
    tap("onReturnButtonClicked");
    tap("Popup2Full/mButton0");
    // What is taken is the price shown before, and the same 6 appears afterwards as the amount
    // paid.
    EXPECT_EQ(store("info.user.credit").number(), crystals - 6);
    EXPECT_TRUE(shown("mPaid"));
    EXPECT_TRUE(text("mPaid") == "6");
    tap("onEndButtonClicked");
    tap("Popup3Full/mButton0");
    // The forecast made before the start and the gain at the end have to agree on 883.
    EXPECT_EQ(text("mExpGain2"), "+ 883");
    EXPECT_EQ(text("mTitle"), "");
    EXPECT_GT(find("mExpGainBar2")->contentSize().width, find("mCurBar2")->contentSize().width);
}

TEST_F(ExpeditionTest, OneUnderWayOpensByItselfOnceAndEndsByTheClock)
{
    open("VeskExpeditionUnderWay");
    ASSERT_TRUE(shown("mProgressNode"));
    // After going back, the chart has to stay in view instead of the progress page opening again.
    back();
    EXPECT_EQ(text("mAreaName1"), term("expedition_ing"));
    EXPECT_FALSE(find<Button>("mAreaButton0")->isEnabled());
    const int left = store(expedition::kLeftTime).integer();
    wait(3);
    EXPECT_EQ(text("mAreaTime1"), countdownText(left - 3));
    tap("mAreaButton3");
    EXPECT_TRUE(says(term("tag_expedition_special")));

    // Moves the server's clock past the end. Leaving the tab and returning then has to bring up
    // the end page without a press on the area.
    serverTime += 600;
    tap("mTabOwn");
    tap("mTabExpedition");
    ASSERT_TRUE(waitUntil([&] { return shown("mEndNode"); }));
    EXPECT_FALSE(shown("mPaid")) << "nobody has hurried it";
    wait(1);
    EXPECT_GT(middleOf(find("onEndButtonClicked")).y, 0) << "its band stays below the window";
}

TEST_F(ExpeditionTest, ResultsComeInTurnAndADiscoveryLeadsToTheNewPlanets)
{
    server.change("A02203", [](Json::Value& body) {
        // One reply holds all the results: step2 is the amount shown as 12,345, step3 the item
        // shown by its name, and step4 the discovery. Three of the four hero entries are empty and
        // must be coped with.
        body["data"] = json(R"({"step": 2, "step2": 12345, "step3": 791, "step4": 1,
            "hero": [{"id": 208, "exp1": 5, "exp2": 5, "exp3": 1, "exp4": 5}, {}, {}, {}]})");
        body["info"].removeMember("hero_level");
    });
    finishOne();
    EXPECT_FALSE(shown("mCurBar0"));
    // The back key confirms like the button and moves on to the next result.
    back();
    EXPECT_EQ(text("mItemNum"), "12,345");
    tap("mConfirmButton");
    EXPECT_EQ(text("mItemNum"), "Sealed Anchor");
    tap("mConfirmButton");
    EXPECT_TRUE(says(term("result_discover_planet")));
    tap("mConfirmButton");
    settle();
    EXPECT_TRUE(shown("VeskPlanetColonize"));
}

TEST_F(ExpeditionTest, WithoutNewsTheTabFollowsTheItemAndTheHeroesAreFree)
{
    // With step4 at 0 there is no discovery, so confirming ends at the chart and not at the new
    // planets.
    server.change("A02203", [](Json::Value& body) { body["data"]["step4"] = 0; });
    finishOne();
    tap("mButtonConfirm");
    confirmAll();
    EXPECT_EQ(text("mAreaName1"), term("expedition_area_2"));
    // Changes nothing; it looks into the galaxy's own record, where the hero must be free again.
    changeEmpire([](Empire& empire) { EXPECT_EQ((*empire.hero(207))["status"], "N"); });
}
} // namespace
