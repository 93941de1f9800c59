/*
 * Follows requests from the address and body that go out to what the reply leaves behind: store
 * entries, dialogs, log lines and touches that work again. A typical case scripts the server's
 * answer, asks, lets the game settle and then looks at these. exchange() shortens this for a reply
 * given as a few JSON members. The last cases cover replies kept while the store changes, and the
 * refreshes by the hour and on return to the foreground.
 */
#include "core/Dialogs.h"
#include "core/Server.h"
#include "core/StoreWriting.h"
#include "platform/desktop/DesktopPhone.h"
#include "tests/core/CoreTest.h"

#include <regex>

using RequestTest = CoreTest;

TEST_F(RequestTest, TheSuffixFollowsTheAddressOrTheBodyAndHasTheKeyOnlyWhenSignedIn)
{
    std::vector<HttpRequest> sent;
    http().setStandIn([&](const HttpRequest& request) { sent.push_back(request); });
    // The time differs from run to run, so its ten digits become T. The pattern is tied to the end
    // of the text, which also requires the time to come last.
    const auto timeless = [](const std::string& text) {
        return std::regex_replace(text, std::regex("=\\d{10}$"), "=T");
    };

    HttpGet::getInstance()->send("A16000", "X?eid=1", nullptr);
    // A body turns the request into a POST. The suffix then goes to the body, and the address
    // stays as it was given.
    HttpGet::getInstance()->send("A02202", "X", nullptr, {.body = "eid=5&h_list=1"});
    // Has to be built while the login is still stored. The "&" and "=" inside the value must be
    // escaped, or the name would be read as two fields.
    const std::string escaped = gameAddress("/a.php", {{"name", "a&b=c"}, {"n", 3}});
    // Without a stored login the player counts as signed out, so the third request carries no key.
    storeTree().removeMember("login");
    HttpGet::getInstance()->send("A01000", "X?eid=1", nullptr);

    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(timeless(sent[0].address), "X?eid=1&rc=A16000&key=practice&version=31400&time_xxx=T");
    EXPECT_EQ(sent[1].kind, HttpRequest::Kind::Post);
    EXPECT_EQ(sent[1].address, "X");
    EXPECT_EQ(timeless(sent[1].body), "eid=5&h_list=1&rc=A02202&key=practice&version=31400&time_xxx=T");
    EXPECT_EQ(timeless(sent[2].address), "X?eid=1&rc=A01000&version=31400&time_xxx=T");
    EXPECT_TRUE(escaped.ends_with("/a.php?eid=1001&name=a%26b%3Dc&n=3")) << escaped;
    EXPECT_FALSE(waiting().hasWaiting()) << "nobody waits for a reply that has no target";
}

TEST(Base64, PadsEveryLength)
{
    // One byte left over needs two pad signs, two bytes need one. The last pair has bytes above
    // 0x7f, which must be read as unsigned to give "//79".
    for (const auto& [bytes, text] : {std::pair("", ""), {"f", "Zg=="}, {"fo", "Zm8="}, {"\xff\xfe\xfd!", "//79IQ=="}})
        EXPECT_EQ(base64_encode(bytes), text);
}

TEST_F(RequestTest, TheIndicatorHoldsTouchesOffUntilTheReplyWhichFindsItsScreenAlive)
{
    server.send("A09999", R"({"rc": "C09999", "err": "100", "data": {"n": 7}})");
    server.send("A02094", R"({"rc": "C02094", "err": "100"})");
    // From here the answers are held back until release(), which gives time to look at the state
    // while requests are under way.
    server.hold();
    // Neither request shows the indicator: this code brings none by itself, and the next one turns
    // it off by option.
    ask("A02094");
    ask("A09999", {.waiting = false});
    EXPECT_FALSE(waiting().hasWaiting());

    ask("A09999");
    // The test drops its own references, so that only the pending request can still keep the
    // screen alive. The weak one shows that it does until the reply is in, and that the screen
    // goes after that.
    const Weak<Witness> left = screen;
    screen->removeFromParent();
    screen = nullptr;
    wait(1);
    EXPECT_TRUE(waiting().hasWaiting());
    EXPECT_FALSE(touches().isEnabled());
    ASSERT_TRUE(left);

    server.release();
    frame(2);
    // The two requests without the indicator are answered first. The third is still out, so the
    // indicator has to stay.
    EXPECT_EQ(left->replies.back()("n").number(), 7);
    EXPECT_TRUE(waiting().hasWaiting()) << "those were the replies that nobody waits for";
    settle();
    EXPECT_EQ(whyDeaf(), "");
    EXPECT_FALSE(left);
}

TEST_F(RequestTest, AFailedTransferClosesThePopupThatHasOrderedAndNoOther)
{
    constexpr int kMenu = 30, kLevel = tags::VeskLevelupColonyPopup, kBuyer = 50;
    server.fail("A09999");
    // Without the flag the order is 30, 50, level-up; with it, 30, level-up, 50. The popup that
    // ordered is thus once beneath the level-up and once in front, and must be the one to close
    // both times.
    for (const bool isLevelToldBefore : {false, true}) {
        SCOPED_TRACE(isLevelToldBefore);
        for (const int tag : {kMenu, isLevelToldBefore ? kLevel : kBuyer, isLevelToldBefore ? kBuyer : kLevel}) {
            commonPopup1({.tag = tag});
            // The order goes out as soon as its popup stands, before another one can open in front
            // of it.
            if (tag == kBuyer)
                order("A09999", "/_content/any.php", {}, {.ifLost = nothingToFetch("nothing has changed")});
        }
        settle();
        EXPECT_FALSE(popups().hasPopup(kBuyer));
        // A braced list in a loop needs one type for its elements, so the enumerator is turned
        // into an int.
        for (const int tag : {int{tags::kError}, kLevel, kMenu}) {
            EXPECT_TRUE(popups().hasPopup(tag)) << tag;
            // Clears the popups that are meant to survive, so that the second round starts with
            // none.
            if (Node* open = popups().getPopup(tag))
                open->removeFromParent();
        }
        settle();
    }
}

TEST_F(RequestTest, EachErrorCodeEndsInItsDialog)
{
    // Each row gives the code, the tag of its dialog, the term on its first button and whether a
    // refresh is due afterwards. Codes 307 and 309 are refused as well, but without a dialog.
    const struct {
        const char* code;
        int tag; // 0: none
        const char* button;
        bool needsRefresh = false;
    } cases[] = {
        {"108", 12, "button_buy_gold"},
        {"114", 12, "button_buy_mineral"},
        {"121", 12, "button_buy_crystal"},
        {"161", 12, "button_buy_element"},
        {"209", 12, "button_buy_dark"},
        {"167", 12, "button_add_slot_hero"},
        {"335", 12, "button_add_slot_hero"},
        {"334", 12, "button_add_reserve_hero"},
        {"183", 12, "button_buy_tron_slot"},
        {"157", 11, "button_confirm", true},
        {"158", 13, "button_confirm", true},
        {"313", 13, "button_confirm", true},
        {"145", 11, "button_confirm"},
        {"999", 11, "button_confirm"},
        {"4711", 11, "button_confirm"},
        {"307", 0, ""},
        {"309", 0, ""},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.code);
        // The ntf2 member is there to be refused: had the reply been merged, ntf2.a would exist in
        // the store.
        const Reply reply = exchange(R"("ntf2": {"a": 1}, "err": ")" + std::string(one.code) + '"');
        EXPECT_FALSE(reply.isAccepted());
        EXPECT_FALSE(reply.is("C09999"));
        EXPECT_EQ(reply.error(), one.code);
        EXPECT_EQ(HttpGet::getInstance()->needsRefresh(), one.needsRefresh);
        EXPECT_FALSE(store("ntf2.a").exists());
        EXPECT_EQ(whyDeaf(), "");
        // For tag 0 the question is put without a tag, so that no popup at all may be open.
        ASSERT_EQ(one.tag ? popups().hasPopup(one.tag) : !popups().hasPopup(), true);
        if (one.tag) {
            EXPECT_EQ(text("mBodyText"), errorText(one.code));
            EXPECT_EQ(text("mButton0"), term(one.button));
            // Removed by hand, so the button's own action, such as opening a shop, doesn't run
            // between rows.
            popups().getPopup(one.tag)->removeFromParent();
        }
    }
}

TEST_F(RequestTest, SomeCodesAreMergedAllTheSame)
{
    EXPECT_TRUE(exchange(R"("err": "153", "ntf2": {"a": 1})").is("C09999"));
    EXPECT_EQ(store("ntf2.a").number(), 1);
    // With showErrors off the judgement is left to the screen: the reply is accepted and merged,
    // yet is() still says no because of its code.
    const Reply judgedByItsScreen = exchange(R"("err": "108", "ntf2": {"a": 2})", "A09999", {.showErrors = false});
    EXPECT_TRUE(judgedByItsScreen.isAccepted());
    EXPECT_FALSE(judgedByItsScreen.is("C09999"));
    // This one is not merged, so ntf2.a keeps the 2 from the reply before.
    EXPECT_FALSE(exchange(R"("err": "142", "ntf2": {"a": 3})", "A11300").isAccepted());
    EXPECT_EQ(store("ntf2.a").number(), 2);
    EXPECT_FALSE(popups().hasPopup());

    EXPECT_FALSE(exchange(R"("err": "142", "ntf2": {"a": 3})").is("C09999")) << "it may not have been done";
    // Code 143 counts as done and is merged, and still brings a dialog. Its button ends the game
    // after a single call for the update page.
    EXPECT_TRUE(exchange(R"("err": "143", "ntf2": {"a": 4}, "data": {"b": 1})").is("C09999"));
    EXPECT_EQ(store("ntf2.a").number(), 4);
    EXPECT_EQ(text("mButton0"), term("button_update"));
    press(runningScene(), "mButton0");
    EXPECT_TRUE(waitUntil([] { return director().isEnding(); }));
    EXPECT_EQ(desktopPhone().callsOf("javaShowUpdatePage").size(), 1u);
}

TEST_F(RequestTest, UnreadableRepliesAreRefusedAndLeaveTheScreenListening)
{
    // The bodies are, in turn: empty, starting with a zero byte, cut off, a list instead of an
    // object, nested 5000 deep, with a number for the code, and with a broken number. The zero
    // byte needs the explicit length 3, since a plain literal would end there.
    for (const std::string& body :
         {std::string(), std::string("\0{}", 3), std::string(R"({"rc": "C09999", "err)"), std::string("[1, 2]"),
          std::string(5000, '['), std::string(R"({"rc": "C09999", "err": 100})"),
          std::string(R"({"rc": "C09999", "err": "100", "key": 4711e+})")}) {
        SCOPED_TRACE(body.substr(0, 40));
        server.send("A09999", body);
        ask("A09999");
        settle();
        EXPECT_FALSE(screen->replies.back().isAccepted());
        EXPECT_EQ(text("mBodyText"), errorText(914));
        EXPECT_TRUE(logged("No usable answer to A09999"));
        EXPECT_FALSE(logged("4711")) << "a key";
        log.clear();
        // Closes the dialog, so the next body is judged by a dialog of its own.
        tap("mButton0");
    }
}

TEST_F(RequestTest, AFailedTransferAsksTheStatusPage)
{
    const std::string noAnswer = errorText(901) + " (503)";
    // The list sits between two runs of slashes in an HTML page. The last two rows of the table
    // leave out one run or both, and the log tells which was missed.
    const auto page = [](const std::string& entries) {
        return "<p>///////{\"server_list\": [" + entries + "]}///////";
    };
    // A message is shown only from the entry whose name is exactly 001 and whose text is not "Ok";
    // in the other rows the plain failure text stays. The second row has an empty German text, so
    // the English one is used, and its percent sign must come through as it is.
    const struct {
        std::string page, shown, log;
    } cases[] = {
        {page(R"({"name": "002", "eng": "No"}, {"name": "001", "eng": "Back soon", "deu": "Gleich"})"), "Gleich",
         "Gleich"},
        {page(R"({"name": "001", "eng": "100% busy", "deu": ""})"), "100% busy", "100% busy"},
        {page(R"({"name": "001", "eng": "Ok"})"), noAnswer, "001 server is Ok"},
        {page(R"({"name": "001"})"), noAnswer, "server_list 0 [eng] not found"},
        {page(R"({}, {"name": "001", "eng": "Late"})"), noAnswer, "server_list 0 [name] not found"},
        {page(R"({"name": "test001", "eng": "Test"})"), noAnswer, "001 server message not found"},
        {page("oops"), noAnswer, "json error "},
        {"///////{}", noAnswer, "cannot find last"},
        {"<html>", noAnswer, "cannot find first"},
    };
    session().languageIndex = 3;
    // The script replaces the response with a bare 503, the number that the failure text ends in.
    server.script("A09999", [](auto&, HttpResponse& response) { response = {.status = 503}; });
    for (const auto& one : cases) {
        SCOPED_TRACE(one.page);
        server.send("A00000", one.page);
        ask("A09999");
        settle();
        // The loss itself triggers the question to the status page, so both codes appear, in this
        // order.
        EXPECT_EQ(server.newRequests(), (Requests{"A09999", "A00000"}));
        EXPECT_EQ(text("mBodyText"), one.shown);
        EXPECT_TRUE(HttpGet::getInstance()->serverCheckLog().starts_with(one.log));
        tap("mButton0");
    }
    HttpGet::getInstance()->sendServerCheck();
    settle();
    EXPECT_EQ(text("mBodyText"), noAnswer) << "the title's hidden button asks without a loss";
    tap("mButton0");
    EXPECT_FALSE(server.last("A00000").fields.contains("key")) << "the status page is public";
    // 3 << 20 is 3,145,728 letters, far more than a dialog can take. The text shown has to be cut
    // below 30,000.
    server.send("A00000", page(R"({"name": "001", "eng": ")" + std::string(3 << 20, 'W') + R"("})"));
    ask("A09999");
    settle();
    EXPECT_LT(text("mBodyText").size(), 30'000u) << "no frame could draw it all";
    tap("mButton0");
    // If the status page fails too, the dialog still appears, with the failure text, and touches
    // come back.
    server.fail("A00000");
    ask("A09999");
    settle();
    EXPECT_EQ(text("mBodyText"), noAnswer);
    EXPECT_EQ(whyDeaf(), "");
}

TEST_F(RequestTest, CommonKeysAreMergedEachByItsRule)
{
    // With no league stored there is none to move to prev_league, so the first reply must not
    // create that entry.
    storeTree().removeMember("league");
    storeTree().removeMember("prev_league");
    exchange(R"("event_pkg": [1], "event_pkg2": [2], "crystal_pack": [3], "special": {"code": 4}, "league": {"id": 1},
                "dailyevent": {"code": "3", "value": "20", "left": "600"})");
    EXPECT_FALSE(store("prev_league").exists());
    EXPECT_EQ(calendar().dailyEventValue, 20);

    // The same empty values have different effects: event_pkg is emptied, while event_pkg2,
    // crystal_pack, special and info keep what they had. The old league moves to prev_league. The
    // missing dailyevent sets the code to 0 but leaves its remaining time running.
    exchange(
        R"("event_pkg": [], "event_pkg2": [], "crystal_pack": {}, "special": {}, "league": {"id": 2}, "info": {})");
    EXPECT_EQ(store("event_pkg").size(), 0);
    EXPECT_EQ(store("event_pkg2.0").number(), 2);
    EXPECT_EQ(store("crystal_pack.0").number(), 3);
    EXPECT_EQ(store("special.code").number(), 4);
    EXPECT_EQ(store("prev_league.id").number(), 1);
    EXPECT_EQ(store("league.id").number(), 2);
    EXPECT_EQ(store("info.user.e_id").number(), 1001);
    EXPECT_EQ(calendar().dailyEventCode, 0);
    EXPECT_NEAR(calendar().dailyEventLeft, 600, 3);

    exchange(R"("info": {"user": {"e_id": 5}})", "A17003");
    EXPECT_EQ(store("info.user.e_id").number(), 1001) << "that reply tells of another empire";
    exchange(R"("info": {"tutorial_mission": {"id": 1201, "status": 1}})");
    EXPECT_EQ(store("info.tutorial_mission.id").number(), 0);

    // Each known key has a value of the wrong type here. The reply must still be accepted instead
    // of failing in the merge.
    EXPECT_TRUE(exchange(R"("info": "x", "ntf": [1], "dailyevent": 7, "league": true, "data": 3)").is("C09999"));
}

TEST_F(RequestTest, AKeptReplyReadsAsItCameWhateverBecomesOfTheStore)
{
    // Each change strikes the stored data after the reply has been kept. The third puts a value
    // elsewhere first, and the last keeps a second reply under the same code.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"nothing", [] {}},
        {"a value set", [] { setStore("C09999.list.0", 9); }},
        {"a value put", [] { putStore("C09999", 9); }},
        {"one put elsewhere, then here", [] { putStore("C09998", 9), putStore("C09999.list", 9); }},
        {"the list sorted", [] { sortStoredList("C09999.list", Sort::Ascending, std::mem_fn(&JsonView::number)); }},
        {"all dropped", [] { storeTree().removeMember("C09999"); }},
        {"another kept", [] { Reply::made(json(R"({"rc": "C09999", "data": 7})")).keep(); }},
    };
    const Json::Value body = json(R"({"rc": "C09999", "err": "100", "data": {"list": [3, 1, 2]}})");
    for (const auto& [name, change] : changes)
        for (const bool readBefore : {false, true}) {
            SCOPED_TRACE(name);
            const Reply reply = Reply::made(body);
            // In one round the list is read from the reply before it is kept, in the other from a
            // separate view of the body. What was read early must not change with the store
            // either.
            const JsonView early = readBefore ? reply("list") : JsonView(body)("data.list");
            // The reply is kept in three ways before the change. The entry "other" must hold its
            // data even when C09999 is overwritten or dropped.
            reply.keepWhole();
            reply.keepAs("other");
            reply.keep();
            EXPECT_EQ(store("C09999").json(), body["data"]);
            change();
            EXPECT_EQ(reply.body().json(), body);
            EXPECT_EQ(early.json(), body["data"]["list"]);
            EXPECT_EQ(store("other").json(), body["data"]);
        }
}

TEST_F(RequestTest, TheMissionsAreFetchedOnceInEachNewHour)
{
    const auto status = [this] {
        ask("A01200");
        settle();
        return server.newRequests();
    };
    // An empty entry alone doesn't cause a fetch. Only the new hour does, after 3600 seconds, and
    // then once.
    storeTree().removeMember("C08000");
    EXPECT_EQ(status(), Requests{"A01200"});
    serverTime += 3600;
    EXPECT_EQ(status(), (Requests{"A01200", "A08000"}));
    EXPECT_FALSE(store("C08000").empty());
    EXPECT_EQ(status(), Requests{"A01200"});
}

TEST_F(RequestTest, ComingBackToTheForegroundRefreshesOnlyAQuietGame)
{
    enterHub();
    const auto refreshes = [this] {
        // Each try comes 20 seconds after the last, so that a refusal is due to the state of the
        // game and not to a refresh just made.
        wait(20); // since the last one
        VeskApplication().foreground();
        settle();
        // The comparison is exact: extra requests would count as no refresh, just like none at
        // all.
        return server.newRequests() == Requests{"A01200"};
    };
    EXPECT_TRUE(refreshes());
    runningScene()->setTag(tags::kFirstBattle);
    EXPECT_FALSE(refreshes());
    // This scene does not stand in the way itself: the last successful refresh happens under the
    // same tag. The shop and the popup are what block it.
    runningScene()->setTag(tags::kMailbox);
    offers().inShop = true;
    EXPECT_FALSE(refreshes());
    offers().inShop = false;
    sharedPopups().showActionPopup(70);
    EXPECT_FALSE(refreshes());
    back();
    EXPECT_TRUE(refreshes());
    storeTree().removeMember("login");
    EXPECT_FALSE(refreshes());
}
