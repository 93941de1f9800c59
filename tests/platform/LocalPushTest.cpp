/*
 * Checks which reminders the game hands to the phone's Java side, with which delay, text and id. A
 * table of cases alters one common state and lists the calls expected for it; the second test
 * covers leaving the game before and after signing in.
 */
#include "data/Terms.h"
#include "tests/platform/PhoneTest.h"

using LocalPushTest = PhoneTest;

TEST_F(LocalPushTest, EachReminderComesAtItsTimeOrNotAtAll)
{
    signIn();
    const Json::Value all = json(R"({
        "info": {"time": 1000, "user": {"r_id": 2}, "level": {"cur": 50}, "resource": {"ap": {"cur": 7, "max": 10}},
                 "rws": {"status": 0, "time": 3000000}},
        "league": {"duration": 20, "status": 1, "id": 4, "e_league_id": 4, "round": 6, "e_league_round": 6},
        "ntf": {"planet": 1}})");
    settings().setNumber("key_expedition_end_time", 1090);
    const auto push = [](const char* delay, const std::string& key, int id) {
        return JavaArguments{delay + ("/" + term("msg_push_" + key)), id};
    };
    const auto league = [&](const char* key) { return push("20000", key, 4); };
    // Delays are in milliseconds: 3 missing points at 60 seconds each make 180000, and an
    // expedition ending at 1090 is 90 seconds away from 1000. The war's 3000000000 exceeds a
    // signed 32-bit integer, so the sum must be done in a wider type.
    const JavaArguments points = push("180000", "ap", 1), war = push("3000000000", "war_start_2", 3),
                        start = league("league_start"), expedition = push("90000", "expedition_end", 2);
    // Each row names what differs from the common state. In the third, 1091 is past the
    // expedition's end at 1090, so that reminder is left out.
    const struct {
        std::map<std::string, int> changes;
        Calls expected;
    } cases[] = {
        {{}, {points, war, start, expedition}},
        {{{"info.resource.ap.cur", 11}, {"info.user.r_id", 3}, {"ntf.planet", 2}}, {start}},
        {{{"info.rws.time", -1}, {"info.time", 1091}, {"info.level.cur", 0}}, {points}},
        {{{"info.rws.status", 1}, {"info.user.r_id", 1}, {"league.status", 2}},
         {points, push("3000000000", "war_race1", 3), league("league_end"), expedition}},
        {{{"league.e_league_id", 3}}, {points, war, expedition}},
        {{{"league.status", 3}, {"league.round", 1}}, {points, war, league("league_ready"), expedition}},
        {{{"league.status", 3}, {"league.e_league_round", 7}}, {points, war, expedition}},
    };
    java().callNative("nativeInitPush"); // no second of the sign-in is left to count
    newCalls("javaRegisterPush");
    for (const auto& test : cases) {
        // Copied anew for each case, so that no change carries over into the next.
        storeTree() = all;
        for (const auto& [path, value] : test.changes)
            setStore(path, value);
        java().callNative("nativeInitPush");
        EXPECT_EQ(newCalls("javaRegisterPush"), test.expected);
    }

    // The store still holds a case that gave three reminders, so the option alone silences them.
    settings().setText("option_notification", "0");
    java().callNative("nativeInitPush");
    EXPECT_EQ(newCalls("javaRegisterPush"), Calls{});
}

TEST_F(LocalPushTest, LeavingTheGameLeavesRemindersOnceSomebodyIsSignedIn)
{
    load();
    engine().pause();
    engine().resume();
    EXPECT_EQ(newCalls("javaRegisterPush"), Calls{});

    signIn();
    java().callNative("nativeModuleTerminate");
    EXPECT_NE(newCalls("javaRegisterPush"), Calls{});
    EXPECT_TRUE(director().isEnding());
}
