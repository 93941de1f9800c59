/*
 * Plays through the screens for systems and their modules as a player would: a test opens a
 * layout, taps buttons, and checks labels, button states and the requests that reached the
 * scripted server. Replies are altered or the empire changed before the screen opens, so that it
 * loads that state. Where requests are compared, newRequests() is called beforehand to drop those
 * made by opening.
 */
#include "bases/GlowIcon.h"
#include "core/Calendar.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "tests/planet/PlanetTest.h"

namespace
{
// Cards are found by their place in the scroll view, counted from 0. Names are looked up inside
// one card, because the cards share them.
class SystemsTest : public PlanetTest
{
protected:
    Node* card(size_t index) const { return find<ScrollView>("mScrollView")->container()->children().at(index); }
    std::string onCard(size_t index, const char* name) const
    {
        return dynamic_cast<Label*>(findNamed(card(index), name))->text();
    }
    void tapCard(size_t index) { tap(findNamed(card(index), "onSystemButtonClicked")); }
};

TEST_F(SystemsTest, CardsTellEachStateAndALockedOneStaysShut)
{
    server.change("A13001", [](Json::Value& body) {
        // One level short of the Lv.24 that the sixth card demands.
        body["info"]["level"]["cur"] = 23;
        body["data"]["ht_system"] = json(R"([{"id": 5, "level": 1, "status": 1, "time": -3},
            {"id": 1, "level": 2, "status": 1, "time": 50}, {"id": 2, "level": 3, "status": 2, "time": 3725},
            {"id": 4, "level": 1, "status": 0}])");
    });
    open("VeskSystemScene");
    wait(2);
    // Read after the wait, since the countdown from 3725 has been running meanwhile.
    const int left = store("C13001.ht_system.2.time").integer();
    // The cards stand in order of id, not of the reply: id 2 is the second, and id 3, absent from
    // the reply, is the one not built. The time of -3 for id 5 shows as zero, not as a negative
    // countdown.
    const std::string expected[] = {
        term("system_activating"), term("system_cool") + time_format(left), term("system_not_built"),
        term("system_ready_use"),  term("system_activating") + "00:00:00",  term("system_level_limit") + "Lv.24"};
    for (size_t index = 0; index < std::size(expected); ++index)
        EXPECT_EQ(onCard(index, "mDesc0") + onCard(index, "mDesc1"), expected[index]);
    EXPECT_EQ(onCard(4, "mName") + onCard(5, "mName"), "War Horn");
    EXPECT_TRUE(findNamed(card(2), "mUpgrade")->isVisible());
    EXPECT_FALSE(findNamed(card(3), "mUpgrade")->isVisible());

    auto* list = find<ScrollView>("mScrollView");
    // Scrolled to the end so that the eighth card can be reached; otherwise the missing popup
    // would prove nothing about its lock.
    list->setOffset(list->lowestOffset());
    tapCard(7);
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(SystemsTest, AnActivatedSystemYieldsCoolsDownAndIsReadyAgain)
{
    open("VeskSystemInfoPopup");
    server.newRequests();
    tap("mActivateButton");
    EXPECT_EQ(text("mItem1Name"), term("gold") + "\n36,000");
    EXPECT_FALSE(shown("mItem2Group"));
    confirmAll();
    settle();
    // The action is followed by A13001, which fetches the systems' state anew.
    EXPECT_EQ(server.newRequests(), (Requests{"A13006", "A13001"}));
    tapCard(0);
    EXPECT_FALSE(enabled("mActivateButton"));
    EXPECT_EQ(text("mTime"), onCard(0, "mDesc1"));

    // Ten minutes are enough for the cooldown to end; the popup is then opened afresh to show it.
    serverTime += 600;
    back();
    back();
    open("VeskSystemInfoPopup");
    EXPECT_TRUE(enabled("mActivateButton"));
}

TEST_F(SystemsTest, BuildingTakesAllModulesAndEnoughResearch)
{
    open("VeskSystemScene");
    tapCard(1);
    // One module is missing, which alone keeps the button disabled.
    EXPECT_EQ(text("mModuleNum2"), "(2/3)");
    EXPECT_FALSE(enabled("mUpgradeButton"));
    back();

    tapCard(2);
    server.newRequests();
    // One point too few, then exactly enough. 400 comes last because the building below needs it
    // to stay in the store.
    for (const int power : {399, 400}) {
        setStore("info.user.research_power", power);
        tap("mUpgradeButton");
        // The popup's name is part of the path, since the page beneath has an `mUpgradeButton`
        // too.
        EXPECT_EQ(enabled("VeskSystemUpgradeInfoPopup/mUpgradeButton"), power == 400);
        back();
    }
    tap("mUpgradeButton");
    EXPECT_EQ(text("mCostOwned0"), number_format(store("info.resource.gold.cur").number()));
    tap("VeskSystemUpgradeInfoPopup/mUpgradeButton");
    EXPECT_TRUE(says(term("result_system_construct")));
    confirmAll();
    settle();
    EXPECT_EQ(server.newRequests(), (Requests{"A13005", "A13001"}));
    EXPECT_EQ(onCard(2, "mDesc0"), term("system_ready_use"));
}

TEST_F(SystemsTest, TheLastLevelCannotBeUpgraded)
{
    // Level 10 is the last; it is set before opening, so the popup loads with it.
    changeEmpire([](Empire& empire) { empire["systems"][0]["level"] = 10; });
    open("VeskSystemInfoPopup");
    EXPECT_FALSE(enabled("mUpgradeButton"));
}

TEST_F(SystemsTest, AModuleIsIdentifiedHurriedAndFitted)
{
    open("VeskSystemModule");
    tap("mModuleButton");
    // The module's button toggles: after the first tap nothing can be analysed, and the second
    // makes it possible again.
    EXPECT_FALSE(enabled("mAnalysisButton"));
    tap("mModuleButton");
    server.newRequests();
    tap("mAnalysisButton");
    EXPECT_EQ(text("mTimeNum"), "2m");
    tap("Popup2Full/mButton0");
    // Of the two minutes, one second has passed by the time the label is read.
    EXPECT_EQ(text("mLeftTime"), "00:01:59");
    EXPECT_EQ(server.last("A13002").number("item_id"), 791);
    EXPECT_FALSE(enabled("mModuleButton"));
    EXPECT_EQ(text("mCrystalValue"), "2");
    mayInventPrices = true; // the galaxy knows nothing of this day's discount
    calendar().dailyEventCode = 11;
    // Gives the open page time to take up the new price, from 2 crystals to 1, without being
    // reopened.
    wait(1);
    EXPECT_EQ(text("mCrystalValue"), "1");

    tap("onCompleteButtonClicked");
    tap("Popup2Full/mButton0");
    tap("mConfirmButton");
    EXPECT_FALSE(popups().hasPopup());
    // Kept before fitting, whose closing A13001 loads the state again; the `sid` sent must match
    // it.
    const int system = store("C13001.identify.value2").integer();
    tap("mAssignButton1");
    EXPECT_TRUE(shown("mRoad0"));
    const std::string before = text("mModuleNum0");
    tap("mApplyButton");
    tap("mConfirmButton");
    settle();
    EXPECT_EQ(server.last("A13004").number("sid"), system);
    // Identifying, hurrying and fitting, in this order, with the state fetched after each.
    EXPECT_EQ(server.newRequests(), (Requests{"A13002", "A13001", "A13003", "A13001", "A13004", "A13001"}));
    EXPECT_NE(text("mModuleNum0"), before);
    EXPECT_FALSE(enabled("mApplyButton"));
    back();
    EXPECT_TRUE(enabled("mModuleButton"));
}

TEST_F(SystemsTest, AnIdentificationThatEndedMeanwhileOpensItsTabAndIsAnnouncedOnce)
{
    open("VeskSystemModuleAnalysis");
    // Five minutes outlast the identification while its page is open.
    serverTime += 300;
    back();
    open("VeskSystemScene");
    EXPECT_TRUE(says(term("result_identify")));
    back();
    tap("mTab");
    tap("mTab2");
    EXPECT_TRUE(shown("mAssignNode"));
    EXPECT_FALSE(shown("mCompleteButtonNode"));
    // The result was announced in the scene above, so the tab must not bring it up again.
    EXPECT_FALSE(popups().hasPopup());
}

TEST_F(SystemsTest, AModuleOfNoKnownKindIsFittedWithoutARoad)
{
    // The change applies to later A13001 replies too, including one fetched after fitting.
    server.change("A13001", [](Json::Value& body) { body["data"]["identify"]["id"] = 9999; });
    open("VeskSystemModuleFitting");
    tap("mApplyButton");
    // Polled, since the result may take some frames to appear.
    EXPECT_TRUE(waitUntil([&] { return says(term("result_system_module")); }));
}

TEST_F(SystemsTest, HelpOpensOnTheSystemsLevelsAndItsTabOnTheFirst)
{
    open("VeskSystemScene");
    tapCard(3);
    tap("VeskSystemInfoPopup/onHelpButtonClicked");
    EXPECT_EQ(text("VeskSystemHelpLevelContent/mName"), "Pulse Heart");
    EXPECT_EQ(texts("VeskSystemHelpLevelContent/mLevel0", "mTime0"), list("1", "10 h"));
    EXPECT_EQ(find<ScrollView>("VeskSystemHelpPopup/mScrollView")->contentSize().height, 392);
    // Icons count from 0 like the cards, so the fourth card's system has icon 3.
    EXPECT_TRUE(find<GlowIcon>("mVeskSystemIcon3")->isGlowing());

    // Leaving the tab and returning drops the choice made by the card: the first system is shown
    // and icon 3 stops glowing.
    tap("VeskSystemHelpPopup/mTab0");
    tap("VeskSystemHelpPopup/mTab2");
    EXPECT_EQ(text("VeskSystemHelpLevelContent/mName"), "Golden Lattice");
    EXPECT_FALSE(find<GlowIcon>("mVeskSystemIcon3")->isGlowing());
    tap("mVeskSystemIcon7/onButtonClicked");
    EXPECT_EQ(text("VeskSystemHelpLevelContent/mName"), "Night Well");
}
} // namespace
