/*
 * Tests the hub's menu: which request and which scene or popup a button leads to, what the replies
 * leave in the store, and how the hub behaves on refusals, on the way back from a feature and
 * under the guide's arrow. HubMenuTest swaps the features' scenes for empty ones that note their
 * opening, so a test compares a short text instead of a screen. State is laid over the store with
 * put() and reaches the hub with a refresh or a return to it. Tests of popups and of the hub
 * itself use plain HubTest.
 */
#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/scene/Bounds.h"
#include "engine/services/Files.h"
#include "hub/HubNeeds.h"
#include "hub/VeskMainScene.h"
#include "kv/KvUICore.h"
#include "kv/KvUIObserver.h"
#include "mission/VeskTutorialMission.h"
#include "platform/desktop/DesktopPhone.h"
#include "start/screens/WaysIn.h"
#include "tests/hub/HubTest.h"

namespace
{
/// Every feature's scene is an empty one that says how it was opened.
class HubMenuTest : public HubTest
{
protected:
    HubMenuTest()
    {
        // The name is a copy of its own in each lambda, which runs long after the loop has ended.
        for (const std::string name : {"Planet", "Hero", "Research", "System", "Market", "Info", "Npc", "War", "Fleet",
                                       "Inventory", "MailBox", "Conquer", "Break", "League"})
            registerFeatureScene("Vesk" + name + "Scene", [this, name](const SceneOpening& opening) {
                // Adds to the text instead of replacing it, so a tap that opened two scenes would
                // show.
                opened += name + " " + std::to_string(opening.mode) + (opening.hyperResearch ? " hyper" : "") +
                          (opening.attacks ? " attacks" : "");
                return create<Scene>();
            });
        enterHub();
    }

    // Such as "Hero 6" or "Info 0 attacks"; it stays empty as long as no scene was opened.
    std::string opened;
};
} // namespace

TEST_F(HubMenuTest, EachButtonAsksForItsDataAndOpensItsFeature)
{
    // The order of the rows matters. put() merges into the store and nothing is taken back between
    // rows, so a row builds on those before it, as the second tap on the market does.
    const struct {
        const char *state, *button, *request, *endpoint, *scene;
    } cases[] = {
        {"'info': {'level': {'cur': 19}}", "mButtonPlanetlist", "A02100", "planet_list", "Planet 0"},
        {"'ntf': {'planet': 1}", "mButtonPlanetlist", "A02100", "planet_list", "Planet 0"},
        {"'ntf': {'planet': 2}", "mButtonPlanetlist", "A02201", "exped_info", "Planet 2"},
        {"'ntf': {'planet': 2}", "mNotifyPlanet", "A02201", "exped_info", "Planet 2"},
        {"", "mMenuHero", "A16000", "hero_info", "Hero 0"},
        {"'info': {'user': {'hero_left_time': 0}}", "mMenuHero", "A16000", "hero_info", "Hero 6"},
        {"'info': {'user': {'hero_left_time': 0}}", "mNotifyHero", "A16000", "hero_info", "Hero 6"},
        {"", "mMenuTron", "A16100", "tron_list", "Hero 9"},
        {"", "mMenuSystem", "A13001", "ht_system_info", "System 0"},
        {"", "mExplore", "A17000", "adventure_status", "Npc 0"},
        {"", "mConquer", "A07700", "conquer_info", "Conquer 0"},
        {"", "mBreak", "A07800", "break_info", "Break 0"},
        {"'info': {'rws': {'status_1': 3}}", "mWarButton", "A07010", "racewar_info", "War 1"},
        {"", "onWarRoomClicked", nullptr, nullptr, "War 0"},
        {"", "mMenuResearch", nullptr, nullptr, "Research 0"},
        {"'info': {'user': {'hyper': 109}}", "mMenuResearch", nullptr, nullptr, "Research 0 hyper"},
        {"", "mMenuFleet", nullptr, nullptr, "Fleet 0"},
        {"", "mRaid", nullptr, nullptr, "Npc 2"},
        {"", "mLeague", nullptr, nullptr, "League 0"},
        {"", "mMenuMarket", nullptr, nullptr, "Market 1002"},
        {"", "mMenuMarket", nullptr, nullptr, "Market 0"}, // the day's news has been seen
        {"", "mMenuInfo", nullptr, nullptr, "Info 0"},
        {"'ntf': {'defence': 1}", "mMenuInfo", nullptr, nullptr, "Info 0 attacks"},
        {"'ntf': {'defence': 1}", "mNotifyDefence", nullptr, nullptr, "Info 0 attacks"},
        {"'ntf': {'gift': 1}", "mNotifyAid", nullptr, nullptr, "MailBox 0"},
        {"", "mNotifyPackage", nullptr, nullptr, "Market 0"},
        {"", "mMenuInventory", nullptr, nullptr, "Inventory 0"},
        {"", "mMenuMailBox", nullptr, nullptr, "MailBox 0"},
    };
    for (const auto& [state, button, request, endpoint, scene] : cases) {
        SCOPED_TRACE(std::string(button) + " with " + state);
        put(state);
        features::refreshHubNotices();
        tapMenu(button);
        // Empties the note for the next row while comparing it.
        ASSERT_EQ(std::exchange(opened, ""), scene);
        if (request) {
            EXPECT_EQ(server.last(request).path, std::string("/veskglo_php/_content/") + endpoint + ".php");
            // A reply is stored under its request's digits with a C in front: A02100 leaves
            // C02100.
            EXPECT_TRUE(store("C" + std::string(request + 1)).exists());
        }
        director().pop();
        // Outlasts the second for which the war buttons don't answer after a return.
        wait(1.5f);
    }
    EXPECT_FALSE(logged("has no answer"));
}

TEST_F(HubTest, EachPopupOpensOrIsMissedInTheLogAndTheHubGoesOn)
{
    const struct {
        const char *state, *button, *popup;
    } cases[] = {
        {"", "mMenuAlly", "VeskFriendPopup"},
        {"", "mNotifyMission", "VeskMissionPopup"},
        {"", "onChatClicked", "VeskChatPopup"},
        {"", "mNotifyDailyBonus", "VeskDailyTabPopup"},
        {"", "mNotifyReferral", "VeskReferralInfoPopup"},
        {"", "mNotifyGoogleService", "VeskGoogleServicePopup"},
        {"'info': {'level': {'cur': 20}}", "mNotifyRegisterEvent", "VeskRegisterCodePopup"},
        {"'info': {'rws': {'status': 0}}", "mNotifyWeekendEvent", "VeskWeekendEventInfoPopup"},
        {"'info': {'rws': {'reward': 1}}", "mNotifyReward", "VeskWarRewardPopup"},
        {"'dropevent': {'status': 1}", "mNotifyDropEvent", "VeskDropEventInfoPopup"},
        {"'dropevent': {'status': 11}", "mNotifyExploreEvent", "VeskExploreEventPopup"},
        {"'C01200': {'vsevent': {'status': 1}}", "mNotifyVSEvent", "VeskVSEventPopup"},
    };
    enterHub();
    desktopPhone().googleKnowsPlayer = true;
    moduleManager().setFaceBookId("1000200030004");
    server.reply("A07020", json("{}"));
    for (const auto& [state, button, popup] : cases) {
        SCOPED_TRACE(button);
        put(state);
        calendar().dailyEventCode = 0;
        features::refreshHubNotices();
        tap(button);
        // The popup is either up or named in the log as missing. Without this wait back() could
        // come too early.
        ASSERT_TRUE(waitUntil([&] { return shown(popup) || logged(std::string("/") + popup); }));
        settle();
        // With no popup open, back() would bring the question whether to quit.
        if (shown(popup))
            back();
        EXPECT_FALSE(popups().hasPopup());
    }
    // The hub still has to answer after the whole row of popups.
    tap("mStatus");
    EXPECT_TRUE(shown("VeskStatusPopup"));
}

TEST_F(HubMenuTest, TheArrowAtTheBorderScrollsToTheEndAndOpensNothing)
{
    const auto* menu = find<ScrollView>("mScrollViewCenter");
    const Point arrow = middleOf(find("ScrollHint"));
    drag(arrow, arrow - Point{50, 0});
    EXPECT_LT(menu->offset().x, -20) << "it is no obstacle to a drag";
    // The arrow goes away at the end of the menu, which ends the loop; five presses are the limit
    // should it stay.
    for (int press = 0; press < 5 && shown("ScrollHint"); ++press) {
        tap("onScrollHintClicked");
        wait(0.5f);
    }
    // Offsets run from 0 down to a negative lowest one, so this is the far end.
    EXPECT_EQ(menu->offset().x, menu->lowestOffset().x);
    EXPECT_EQ(opened, "");
}

TEST_F(HubMenuTest, RepliesLeaveWhatTheFeaturesRead)
{
    server.reply("A17000", json(R"({"step": 151})"));
    server.change("A07700", [](Json::Value& body) { body["conquer"]["status"] = 2; });
    for (const char* button : {"mExplore", "mConquer", "mMenuHero"}) {
        tapMenu(button);
        director().pop();
        wait(1);
    }
    EXPECT_EQ(text("mExploreInfo"), "Chapter 6");
    EXPECT_EQ(features::adventureChapter(201), 10) << "whoever has finished the campaign stays in its last chapter";
    // The status of the reply's conquer part becomes a plain number in C01200, while C07700 keeps
    // the parts of the reply.
    EXPECT_EQ(store("C01200.conquer").integer(), 2);
    EXPECT_TRUE(store("C07700").has("conquer"));
    EXPECT_TRUE(store("C07700").has("data"));
    EXPECT_EQ(store("old_list2").size(), 2);
}

TEST_F(HubMenuTest, ARefusalAClosedServerOrAnEndedEventOpensNothing)
{
    // Closes the error again, as it would cover the next button.
    const auto expectError = [&](const char* button, const char* code) {
        tapMenu(button);
        EXPECT_TRUE(says(errorText(code))) << button;
        back();
    };
    server.refuse("A13001", "105");
    expectError("mMenuSystem", "105");
    // A refused reply must not be stored, or a feature would take it for data.
    EXPECT_FALSE(store("C13001").exists());

    put("'dropevent': {'status': 1}");
    // The return makes the hub show the event's button before the server ends the event.
    comeBack();
    // The hub still believes in the event, and the reply says it is over. That gives an error and
    // takes the button away.
    server.change("A02301", [](Json::Value& body) { body["dropevent"]["status"] = 3; });
    expectError("mNotifyDropEvent", "912");
    EXPECT_FALSE(shown("mNotifyDropEventNode"));

    // With this server id even the buttons that open their scene without a request meet an error.
    session().serverId = 3;
    for (const char* button :
         {"mMenuResearch", "mMenuFleet", "mMenuMarket", "mRaid", "mLeague", "mNotifyPackage", "mBtnApCharge"})
        expectError(button, "347");
    EXPECT_EQ(opened, "");
}

TEST_F(HubMenuTest, TheWarButtonsWaitASecond)
{
    VeskGameMain* hub = VeskGameMain::current();
    put("'info': {'rws': {'status_2': 3}}");
    // Pushed and popped by hand, as comeBack() would wait 1.5 seconds and so outlast the pause
    // that is tested here.
    director().push(create<Scene>());
    frame();
    director().pop();
    wait(0.8f);
    // Both buttons are pressed 0.8 seconds after the return, still within the second.
    hub->onWarButtonClicked();
    press(hub, "onWarRoomClicked");
    // Now 1.4 seconds have passed, so a press that was merely put off would show as well.
    wait(0.6f);
    EXPECT_EQ(server.count("A07010"), 0);
    EXPECT_EQ(opened, "");

    server.refuse("A07010", "105");
    hub->onWarButtonClicked();
    settle();
    back();

    // Neither the refusal nor a tap on a map at peace leaves the war room shut.
    put("'info': {'rws': {'status_2': 1}}");
    tapMenu("mWarButton");
    tapMenu("onWarRoomClicked");
    EXPECT_EQ(opened, "War 0");
}

TEST_F(HubMenuTest, AnAnswerThatComesOnceThePhoneHasLedToTheTitleOpensNothing)
{
    // Holds the answer back until the title has taken the hub's place. It then arrives for a hub
    // that is gone and must not open its scene.
    server.hold();
    press(runningScene(), "mBreak");
    moduleManager().goTitle();
    frame(2);
    server.release();
    settle();
    EXPECT_EQ(opened, "");
}

TEST_F(HubTest, AWarSceneThatCannotOpenGivesTheHubBack)
{
    // A factory that gives null stands for a scene that can't be opened.
    registerFeatureScene("VeskWarScene", [](const SceneOpening&) { return nullptr; });
    enterHub();
    tapMenu("onWarRoomClicked");
    wait(1);
    const Node* menu = find("mScrollViewCenter")->parent();
    // Full opacity and a scale of 1 mean that the menu is back as it was, and the tap below proves
    // that it answers again.
    EXPECT_EQ(menu->opacity(), 255);
    EXPECT_EQ(menu->scale(), 1);
    tap("mMenuRanking");
    EXPECT_EQ(desktopPhone().callsOf("javaOpenUrl").size(), 1u);
}

TEST_F(HubTest, EveryDrawnCaptionHasItsPicture)
{
    load();
    // The term's text is the picture's file name without its ending, so a changed term without a
    // matching file fails here.
    for (const std::string key : {"planet", "research", "system", "hero", "tron", "fleet", "warroom", "conquest",
                                  "league", "raid", "break", "explore"})
        EXPECT_TRUE(files().exists(term("main_" + key) + ".png")) << key;
}

TEST_F(HubTest, TheRaidCardShowsHowMuchOfTheBossIsBeaten)
{
    enterHub();
    const int fleets = Terms::getRaidBossFleetNum(301);
    // The first row has as many fleets beaten as the boss has, hence 100%. With 9999 three beaten
    // fleets still read 0%, and 0 shows dashes.
    const std::pair<std::string, const char*> cases[] = {{format("'step3': 301, 'step4': %d", fleets), "100%"},
                                                         {"'step3': 9999, 'step4': 3", "0%"},
                                                         {"'step3': 0", "---"}};
    for (const auto& [status, words] : cases) {
        put("'C01200': {" + status + "}");
        features::refreshHubNotices();
        EXPECT_EQ(text("mRaidInfo"), words);
        // One of the two is shown and never both, whatever the status.
        EXPECT_NE(shown("mRaidCurHp"), shown("mRaidAlertIcon"));
    }
    EXPECT_TRUE(shown("mRaidAlertIcon"));
}

TEST_F(HubTest, TheMenuKeepsItsPlaceAndMakesWayForTheGuide)
{
    enterHub();
    auto* menu = find<ScrollView>("mScrollViewCenter");
    drag({900, 300}, {700, 300});
    // Lets the menu come to rest, so that the place read next is its final one.
    wait(3);
    const float place = menu->offset().x;
    ASSERT_LT(place, -100);
    EXPECT_EQ(server.newRequests(), Requests()) << "a drag is no tap";
    comeBack();
    EXPECT_FLOAT_EQ(menu->offset().x, place);

    auto* observer = KvUICore::getUI<KvUIObserver>(VeskGameMain::kView, VeskGameMain::current()->childByTag(0));
    const auto tell = [&](int event) {
        observer->delagateEvent(event);
        wait(1);
        return menu->offset().x;
    };
    // Event 101 brings the menu to its start for the guide, and 102 puts it back where the player
    // had left it.
    EXPECT_EQ(tell(101), 0);
    EXPECT_FLOAT_EQ(tell(102), place);
    tell(101);
    // While the guide points at a button, 102 doesn't go back to the old place but brings that
    // button to x = 500.
    tutorial().setArrow(find("mMenuFleet"));
    tell(102);
    EXPECT_NEAR(middleOf(find("mMenuFleet")).x, 500, 1);
}

TEST_F(HubTest, TheGuidesArrowHidesNoCaptionOfTheSideMenu)
{
    enterHub();
    // Boxes in world coordinates can be compared although the nodes have different parents.
    const auto boxOfNode = [](const Node* node) { return boxOf(node->worldTransform(), node->contentSize()); };
    const std::string buttons[] = {"mMenuMarket", "mMenuMailBox", "mMenuInventory", "mMenuAlly", "mMenuInfo"};
    for (const std::string& pointedAt : buttons) {
        tutorial().setArrow(find(pointedAt));
        wait(0.5f);
        const Rect arrow = boxOfNode(find("mTip")->children().front());
        for (const std::string& button : buttons) {
            const Rect caption = boxOfNode(find(button + "Label1"));
            // Two boxes overlap when they do so on both axes; edges that merely touch are allowed.
            // Each of the five arrow positions is held against all five captions.
            EXPECT_FALSE(arrow.x < caption.x + caption.width && caption.x < arrow.x + arrow.width &&
                         arrow.y < caption.y + caption.height && caption.y < arrow.y + arrow.height)
                << pointedAt << " and " << button;
        }
    }
}

TEST_F(HubTest, TheBackKeyClosesWhatIsOpenBeforeItOffersToQuit)
{
    open("VeskStatusPopup");
    // The first press is spent on the web notice, so the popup beneath it stays.
    platformModule().mWebNoticeShown = true;
    back();
    EXPECT_TRUE(shown("VeskStatusPopup"));
    back();
    EXPECT_FALSE(popups().hasPopup());
    back();
    EXPECT_TRUE(says(term("msg_quit_game")));
    // A second press takes the question back; just its button quits.
    back();
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_FALSE(director().isEnding());

    back();
    tap("Popup3Full/mButton0");
    EXPECT_TRUE(director().isEnding());
    EXPECT_FALSE(desktopPhone().callsOf("javaRegisterPush").empty());
}

TEST_F(HubTest, AWaitingWarRewardIsFetchedAndTheBoardOnlyLightsItsNotice)
{
    signIn();
    // Set in the server's world as well as in the store, so that the server's answers don't take
    // the reward away again.
    server.world().empire(1001)->info()["rws"]["reward"] = 1;
    put("'info': {'rws': {'reward': 1}}");
    server.refuse("A07020", "105");
    director().replace(create<VeskMainScene>());
    settle();
    tap("Popup1Full/mButton0");
    EXPECT_TRUE(shown("mNotifyAnnouncementNotice"));
    server.forget("A07020");
    wait(20);
    director().replace(create<VeskMainScene>());
    settle();
    // One request was refused and one answered. The new hub asked again because the reward was
    // still waiting.
    EXPECT_EQ(server.count("A07020"), 2);
    EXPECT_FALSE(shown("mNotifyRewardNode"));
    EXPECT_FALSE(find("VeskAnnouncement5"));
}

TEST_F(HubTest, ATutorialMissionStartsByItselfOnlyOnce)
{
    signIn();
    put("'info': {'tutorial_mission': {'id': 1001, 'status': 1}}");
    // Takes the mission from the store, so it has to come after put() and before the hub opens.
    tutorial().setCurMissionID();
    enterHub();
    ASSERT_TRUE(tutorial().hasTutorialMissionMent());
    // The limit keeps a mission whose pages don't end from hanging the test.
    for (int page = 0; page < 20 && tutorial().hasTutorialMissionMent(); ++page)
        tutorial().advanceTutorialMission(nullptr);
    tap("onButton0Clicked");
    // On the return the mission must stay quiet; after that a tap on its notice brings it back.
    comeBack();
    EXPECT_FALSE(tutorial().hasTutorialMissionMent());
    tap("mNotifyTutorialMission");
    EXPECT_TRUE(tutorial().hasTutorialMissionMent());
}

TEST_F(HubTest, ANewHubCanComeWhileTheVersusPopupIsOpen)
{
    open("VeskVSEventStatus");
    // Builds another hub while the popup belongs to the old one. The change must not bring up the
    // event's main popup.
    openByName(kHubWayIn);
    settle();
    EXPECT_FALSE(shown("VeskVSEventPopup"));
}
