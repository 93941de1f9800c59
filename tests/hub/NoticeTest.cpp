/*
 * Checks which signs, notices and banners the hub shows for a given state. The fixture enters the
 * hub and keeps a copy of the store tree; notify() returns to that copy, lays a fragment of state
 * over it and refreshes the notices, after which a test asks whether nodes are shown. Tests about
 * time change the server's empire or the calendar instead and let the clock run, so that the hub
 * has to notice by itself. Settings and the calendar aren't put back by notify(), so they carry
 * over from one state to the next within a test.
 */
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Requests.h"
#include "engine/services/Settings.h"
#include "hub/NoticeRules.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/world/Versus.h"
#include "tests/hub/HubTest.h"

namespace
{
class HubNoticeTest : public HubTest
{
protected:
    HubNoticeTest()
    {
        enterHub();
        // Taken after entering, so that the copy includes whatever entering the hub has stored.
        mAtFirst = storeTree();
    }

    /// The notices as they stand with this over the veteran's state.
    void notify(const std::string& state)
    {
        // Without going back first, members of the previous state would remain beneath the new one
        // and could keep its signs on.
        storeTree() = mAtFirst;
        // Package events add candidates to the banner, so the ones in the copy are dropped and a
        // state has just those that it names.
        for (const char* events : {"event_pkg", "event_pkg2"})
            storeTree().removeMember(events);
        put(state);
        // Refreshed directly, so that a test can look at the nodes at once, without a frame or a
        // reply in between.
        features::refreshHubNotices();
    }

private:
    Json::Value mAtFirst;
};

// Like the states written out in the tests, the result is a list of members without outer braces,
// in single quotes: level(20) gives 'info': {'level': {'cur': 20}}.
std::string level(int number)
{
    return "'info': {'level': {'cur': " + std::to_string(number) + "}}";
}

std::string hyper(int stage)
{
    return "'info': {'user': {'hyper': " + std::to_string(stage) + "}}";
}

std::string mission(int id, int status)
{
    return "'info': {'tutorial_mission': {'id': " + std::to_string(id) + ", 'status': " + std::to_string(status) + "}}";
}

// The league's round is fixed at 3, so an ownRound of 2 lies before it and 3 is level with it. The
// table below expects the sign for league(3, 3), but not for league(3, 3, 1), where the reward is
// marked.
std::string league(int status, int ownRound, int rewarded = 0)
{
    return "'league': {'id': 1, 'e_league_id': 1, 'round': 3, 'status': " + std::to_string(status) +
           ", 'e_league_round': " + std::to_string(ownRound) + ", 'league_reward': " + std::to_string(rewarded) + "}";
}
} // namespace

TEST_F(HubNoticeTest, TheVersusSignTellsItsStageWhereALanguageHasNoPicturesOfItsOwn)
{
    for (const int language : {0, 1, 4}) {
        session().languageIndex = language;
        // The first text is spliced in behind 'status', so it can bring further members along: "1,
        // 'side': 2" becomes {'status': 1, 'side': 2}, which changes the caption from "Pick a
        // side" to "Versus".
        for (const auto& [status, caption] :
             {std::pair("1", "Pick a side"), {"1, 'side': 2", "Versus"}, {"2", "Versus"}, {"3", "Results"}}) {
            notify("'C01200': {'vsevent': {'status': " + std::string(status) + "}}");
            bool isTold = false;
            // The caption may be on any label below the sign. The |= keeps a match when later
            // nodes are other labels or no labels at all.
            eachNode(find("mNotifyVSEventNode"), [&](Node* node) {
                const auto* label = dynamic_cast<Label*>(node);
                isTold |= label && label->text() == caption;
            });
            EXPECT_TRUE(isTold) << caption << " in language " << language;
        }
    }
}

TEST_F(HubNoticeTest, TheVersusSignFollowsTheNextPhaseWhileTheHubStaysOpen)
{
    // This changes the empire on the server, so the hub has to be entered again before it can know
    // of the phase.
    changeEmpire([](Empire& empire) { skipVersusTo(empire, 1); });
    enterHub();
    EXPECT_TRUE(says("Pick a side"));
    changeEmpire([](Empire& empire) { skipVersusTo(empire, 3); });
    // Cuts the client's own countdown to one second, so that the phase ends during the wait below,
    // while the popup covers the hub.
    setStore("C01200.vsevent.left", 1);
    commonPopup1({.body = "The phase ends under it."});
    wait(5);
    features::refreshHubNotices(); // as any reply does
    back();
    // Reads and drops what was asked so far; the check below then counts just the requests made
    // once the popup is gone.
    server.newRequests();
    wait(10);
    EXPECT_TRUE(says("Results"));
    // One status request within ten seconds: the end of a phase is asked about once, not again
    // with each second that follows.
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});

    // The order matters. Phase 4 has no versus sign, and the hub must still count down during it
    // to find out that phase 1 has begun.
    for (const int phase : {4, 1}) {
        changeEmpire([phase](Empire& empire) { skipVersusTo(empire, phase); });
        setStore("C01200.vsevent.left", 1);
        wait(30);
        EXPECT_EQ(says("Pick a side"), phase == 1) << "the next contest follows a pause";
    }
}

TEST_F(HubNoticeTest, MidnightBringsNewGiftsToTheHubAlsoUnderAWindow)
{
    constexpr int kDay = 86400;
    // Marks the bonuses with today's day number, time divided by 86400, so that none is waiting
    // before midnight.
    changeEmpire([](Empire& empire) {
        for (Json::Value& bonus : empire["bonuses"])
            bonus["day"] = static_cast<Json::Int64>(empire.now() / kDay);
    });
    // Moves the server to ten seconds before the next midnight. At 100000 the remainder is 13600,
    // so 72790 is added, which gives 172790, and the day ends at 172800.
    serverTime += kDay - static_cast<int64_t>(serverTime) % kDay - 10;
    requestStatus({&session(), features::refreshHubNotices});
    // Five of the ten seconds pass, so the notice has to be off still.
    wait(5);
    EXPECT_FALSE(shown("mNotifyDailyBonusNotice"));
    storeTree()["C01200"].removeMember("vsevent"); // whose next phase is asked for, too
    commonPopup1({.body = "The day ends under it."});
    // Long enough for midnight to pass while the popup lies over the hub.
    wait(50);
    features::refreshHubNotices(); // as any reply does
    back();
    EXPECT_TRUE(waitUntil([this] { return shown("mNotifyDailyBonusNotice"); }));
}

TEST_F(HubNoticeTest, EachShowsWhenItsConditionHolds)
{
    // Each string is a state of its own, tried with the rest of the veteran's values: level(20)
    // and 'ntf': {'planet': 2} both have to show the planet sign separately.
    const struct {
        const char* node;
        // Where a condition has a limit, the two lists hold its neighbours: level 20 against 19, a
        // score of 100 against 99, a time of 86400 against 86399, and mission 1122 with status 2
        // against 1121 with status 2.
        std::vector<std::string> on, off;
    } notices[] = {
        {"mNotifyAidNode", {"'ntf': {'gift': 1}"}, {"'ntf': {'gift': 0}", "'ntf': null"}},
        {"mNotifyDefenceNode", {"'ntf': {'defence': 2}"}, {"'ntf': {'defence': 0}"}},
        {"mNotifyHeroNode", {"'info': {'user': {'hero_left_time': 0}}"}, {"'info': {'user': {'hero_left_time': -1}}"}},
        {"mNotifyPlanetNode",
         {level(20), "'ntf': {'planet': 2}"},
         {level(19), "'ntf': {'planet': 1}", "'ntf': {'planet': 3}"}},
        {"mNotifySystemNode", {"'ntf2': {'module': 1}"}, {"'ntf2': {'module': 0}"}},
        {"mNotifyResearchNode",
         {hyper(100), hyper(109), hyper(999), hyper(1009)},
         {hyper(99), hyper(110), hyper(1000), hyper(1019)}},
        {"mNotifyRewardNode", {"'info': {'rws': {'reward': 1}}"}, {"'info': {'rws': {'reward': 0}}"}},
        {"mNotifyMissionNode",
         {mission(0, 0), mission(1122, 2), mission(1123, 1)},
         {mission(1, 1), mission(1121, 2), mission(1122, 1)}},
        {"mNotifyMissionComplete", {"'ntf': {'mission': 1}"}, {"'ntf': {'mission': 0}"}},
        {"mNotifyMissionNotice",
         {"'info': {'level': {'cur': 10}, 'tutorial_mission': []}"},
         {"'info': {'level': {'cur': 11}, 'tutorial_mission': []}", level(10)}},
        {"mNotifyTutorialMissionNode", {mission(1001, 0), mission(1001, 2)}, {mission(1001, 3), mission(0, 1)}},
        {"mNotifyTutorialMissionComplete", {mission(1001, 2)}, {mission(1001, 1)}},
        {"mNotifyMainCharNode", {mission(0, 0)}, {mission(1001, 1)}},
        {"mNotifyMarketNode", {"'info': {'time': 86400}"}, {"'info': {'time': 86399}", mission(1001, 1)}},
        {"mLeagueNotifyNode",
         {league(1, 2), league(2, 3), league(3, 3)},
         {league(1, 3), league(2, 2), league(3, 3, 1), league(3, 2), league(4, 3), level(0)}},
        {"mNotifyDailyBonusNotice",
         {"'C01200': {'bonus': [{'reward': 0}, {'reward': 1}]}"},
         {"'C01200': {'bonus': [{'reward': 2}]}"}},
        {"mNotifyDropEventNode",
         {"'dropevent': {'status': 1}", "'dropevent': {'status': 2}"},
         {"'dropevent': {'status': 3}", "'dropevent': {'status': 11}"}},
        {"mNotifyExploreEventNode",
         {"'dropevent': {'status': 11}", "'dropevent': {'status': 12}"},
         {"'dropevent': {'status': 13}"}},
        {"mNotifyReviewNode", {level(15), level(90)}, {level(16), level(105)}},
        {"mNotifyVSEventNode", {"'C01200': {'vsevent': {'status': 3}}"}, {"'C01200': {'vsevent': {'status': 4}}"}},
        {"mNotifyVSEventNotice",
         {"'C01200': {'vsevent': {'status': 1}}", "'C01200': {'vsevent': {'status': 2, 'score': 100}}"},
         {"'C01200': {'vsevent': {'status': 1, 'side': 2}}", "'C01200': {'vsevent': {'status': 2, 'score': 99}}"}},
        {"mNotifyVSEventFeverNode",
         {"'C01200': {'vsevent': {'status': 2, 'fever': 1}}"},
         {"'C01200': {'vsevent': {'status': 3, 'fever': 1}}"}},
    };
    for (const auto& [node, on, off] : notices) {
        // The off states matter as much as the on states, because a sign that is stuck on would
        // pass the first half.
        for (const bool expected : {true, false}) {
            for (const std::string& state : expected ? on : off) {
                notify(state);
                EXPECT_EQ(shown(node), expected) << node << " with " << state;
            }
        }
    }
}

TEST_F(HubNoticeTest, WhatThisEmpireHasSeenStaysOff)
{
    // Both keys end in the empire's id, 1001, so that several empires on one phone keep separate
    // notes of what they have seen.
    settings().setNumber("HResearchConstruct1001", 1);
    settings().setNumber("LastUpdateLDShop1001", 1);
    // 172799 is the last second of day 1, since 172799 / 86400 is 1 in whole numbers, so the shop
    // note of 1 still holds.
    notify("'info': {'time': 172799, 'user': {'hyper': 100}}");
    EXPECT_FALSE(shown("mNotifyResearchNode"));
    EXPECT_FALSE(shown("mNotifyMarketNode"));

    // The state differs from the one above by the e_id alone. Nothing is noted for 1002, so both
    // signs return.
    notify("'info': {'time': 172799, 'user': {'e_id': 1002, 'hyper': 100}}");
    EXPECT_TRUE(shown("mNotifyResearchNode"));
    EXPECT_TRUE(shown("mNotifyMarketNode"));
}

TEST_F(HubNoticeTest, TheStripFillsFromTheRightWithoutGaps)
{
    // Keeps the weekend sign off. It must then take up no room between the others.
    calendar().dailyEventCode = 0;
    notify("'dropevent': {'status': 1}, 'info': {'level': {'cur': 30}, 'rws': {'status': 1}}, "
           "'C01200': {'vsevent': {'status': 2}}");
    const Rect view = find<ScrollView>("mScrollViewTop")->worldBox();
    float right = view.x + view.width;
    // Listed from right to left, the order in which the strip is filled.
    for (const char* name : {"Announcement", "DailyBonus", "GoogleService", "DropEvent", "Review", "VSEvent"}) {
        const Node* node = find(std::string("mNotify") + name + "Node");
        // Each sign must begin exactly its own width left of the one before. With the edge at 900
        // and widths of 100 and 80, the left sides are 800 and 720; room kept for a hidden sign
        // would shift all that follow.
        right -= node->contentSize().width;
        EXPECT_FLOAT_EQ(node->toWorld({}).x, right) << name;
    }
    EXPECT_FALSE(shown("mNotifyWeekendEventNode"));
}

TEST_F(HubNoticeTest, SignsComeAndGoWithTheClockToo)
{
    calendar().dailyEventCode = 1;
    calendar().dailyEventLeft = 2;
    // Nothing is refreshed by hand after this. The hero's time has to run down from 2 to 0 on the
    // hub's own clock for its sign to appear, just as the weekend event has to run out.
    notify("'info': {'rws': {'status': 1}, 'user': {'hero_left_time': 2}}");
    EXPECT_TRUE(shown("mNotifyWeekendEventNode"));
    EXPECT_FALSE(shown("mNotifyHeroNode"));
    wait(3);
    EXPECT_FALSE(shown("mNotifyWeekendEventNode"));
    EXPECT_TRUE(shown("mNotifyHeroNode"));
}

TEST_F(HubNoticeTest, TheStripHasRoomForAllThatMayBeOnAtOnce)
{
    moduleManager().setFaceBookId("77");
    calendar().dailyEventCode = 1;
    // Together with the two lines above, this turns on the six signs named below.
    notify("'dropevent': {'status': 1}, 'info': {'level': {'cur': 15}, 'user': {'sponsor': 0}}, "
           "'C01200': {'vsevent': {'status': 1}}");
    const float left = find("mScrollViewTop")->toWorld({}).x;
    for (const char* name : {"DropEvent", "WeekendEvent", "RegisterEvent", "Referral", "Review", "VSEvent"}) {
        const std::string node = std::string("mNotify") + name + "Node";
        // The strip grows to the left, so a sign that finds no room would begin left of the view's
        // edge.
        EXPECT_TRUE(shown(node) && find(node)->toWorld({}).x >= left) << name;
    }
}

TEST_F(HubNoticeTest, EitherAnswerEndsTheAskingForAReview)
{
    // mButton1 has to come first. Each round begins by demanding that the review page was never
    // opened, and mButton0 is the answer that opens it, hence the single call at the end.
    for (const char* answer : {"mButton1", "mButton0"}) {
        // The answer of the previous round is kept under this key; with it in place there would be
        // no sign to tap.
        settings().remove(notice::kReviewKey);
        notify(level(30));
        EXPECT_TRUE(desktopPhone().callsOf("javaShowReviewPage").empty());
        tap("mNotifyReview");
        tap(answer);
        EXPECT_FALSE(shown("mNotifyReviewNode")) << answer;
    }
    EXPECT_EQ(desktopPhone().callsOf("javaShowReviewPage").size(), 1u);
}

TEST_F(HubNoticeTest, TheBannerOffersWhatFitsAndIsNotBoughtYet)
{
    // A state that has nothing to offer by itself, as the last case shows, so any candidate in the
    // cases built on it comes from an event.
    const std::string bought =
        "'special': null, 'info': {'time': 100, 'user': {'starter': [5001, 5002]}, 'level': {'cur': 61}}";
    // The lists are compared with their order. An event counts while its time lies ahead: at 100
    // the one with 101 is offered and the one with 100 is not. Events may come as an array or as a
    // single object.
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"'special': null, 'info': {'level': {'cur': 15}, 'user': {'starter': []}}", {3031, 5001, 5002}},
        {"'special': null, 'info': {'level': {'cur': 15}, 'user': {'crystal_pack': [3031], 'starter': [5001]}}",
         {5002}},
        {"'special': {'code': 7010}, 'info': {'level': {'cur': 16}, 'user': {'starter': []}}",
         {5001, 5002, 3032, 7010}},
        {bought + ", 'event_pkg': [{'time': 101, 'code': 3020}, {'time': 100, 'code': 3031}]", {3020}},
        {bought + ", 'event_pkg2': {'time': 101, 'code': 3031}", {3031}},
        {bought, {}},
    };
    for (const auto& [state, codes] : cases) {
        notify(state);
        EXPECT_EQ(notice::packageCandidates(), codes) << state;
        EXPECT_EQ(shown("mGameMainPackage"), !codes.empty()) << state;
    }

    server.hold(); // another day's news would be the galaxy's own
    // With a single candidate the banner can show no other package, so its text and its target are
    // certain.
    notify(bought + ", 'event_pkg': {'time': 101, 'code': 3031}");
    EXPECT_EQ(text("mNotifyPackageBanner"), "Cadet's Kit");
    wait(1);
    EXPECT_EQ(find("mGameMainPackage")->timelines()->running(), "banner");
    press(runningScene(), "mNotifyPackage");
    // Pressing the banner leaves the code of the package it showed in the calendar.
    EXPECT_EQ(calendar().packageBannerTarget, 3031);
}
