/*
 * Makes answers get lost in many ways and checks what becomes of the requests. A lost question is
 * asked again until its answer is in or its page is given up, while a lost order is never repeated
 * and only its ifLost callback runs. The tests tell the practice server to fail, hang or hold,
 * wait for the error dialog, then lift the trouble with forget() or press back. What the screen
 * was told, and how often a request was sent, decides the result.
 */
#include "core/Server.h"
#include "tests/core/CoreTest.h"

namespace
{
// These codes are also the words that asks() notes, so heard() shows which questions were answered
// and in what order.
constexpr const char *kHeroes = "A16000", *kItems = "A14000", *kTrons = "A16100", *kPurchase = "A09999";

/// A screen on the hub asks and orders, and answers get lost.
class OwedAnswersTest : public CoreTest
{
protected:
    OwedAnswersTest()
    {
        enterHub();
        // This rule is for the purchase alone. fail("") covers every request and forget("") takes
        // only that back, so orders from buys() still get lost afterwards.
        server.fail(kPurchase);
    }

    /// Whatever is told afterwards stands in `heard()`.
    void asks(const std::string& question)
    {
        ::ask(question, "/_content/list.php", {}, notes(question), {.otherwise = notes("given up")});
    }
    // A lost order asks for the heroes, to learn what it may have changed. In these tests
    // "kHeroes" is therefore heard after a purchase, and "done" is not.
    void buys()
    {
        order(kPurchase, "/_content/buy.php", {},
              {.ifLost = {screen, [this] { asks(kHeroes); }}, .done = notes("done")});
    }
    Callback<> notes(const std::string& word)
    {
        return {screen, [this, word] { screen->heard.push_back(word); }};
    }

    bool hasDialog() { return popups().hasPopup(tags::kError); }
    /// A dialog stands and can be pressed.
    bool isTold(float seconds = 40)
    {
        // The dialog alone isn't enough: while a request is under way, touches are off and the
        // player couldn't answer it.
        return waitUntil([this] { return hasDialog() && touches().isEnabled(); }, seconds);
    }
    bool hears(float seconds = 60)
    {
        // Only looks at the words and leaves them there, unlike heard(), so a later check still
        // finds them.
        return waitUntil([this] { return !screen->heard.empty(); }, seconds);
    }
};
} // namespace

TEST_F(OwedAnswersTest, AQuestionIsAskedAgainUntilItsAnswerIsIn)
{
    // Each of these counts as no answer, even the last, which is sound JSON but has a number where
    // the error code should be text.
    const std::pair<const char*, std::function<void()>> losses[] = {
        {"dead", [this] { server.fail(""); }},
        {"empty", [this] { server.send("", ""); }},
        {"a gateway's page", [this] { server.send("", "<html>"); }},
        {"cut", [this] { server.send("", R"({"rc": "C16000", "err)"); }},
        {"a number for a code", [this] { server.send("", R"({"rc": "C16000", "err": 100})"); }},
    };
    for (const auto& [name, lose] : losses) {
        SCOPED_TRACE(name);
        lose();
        asks(kHeroes);
        ASSERT_TRUE(isTold());
        // The server is still silent, so the repeated question is lost too and the dialog has to
        // come back.
        back();
        EXPECT_TRUE(isTold()) << "nobody touches what lies beneath";
        EXPECT_EQ(heard(), Heard{});

        server.forget("");
        EXPECT_TRUE(hears()) << "without a touch";
        settle();
        EXPECT_FALSE(hasDialog());
        EXPECT_EQ(heard(), Heard{kHeroes});
    }
}

TEST_F(OwedAnswersTest, OneDialogStandsForAllThatIsOwed)
{
    server.fail("");
    for (const char* question : {kHeroes, kItems, kTrons})
        asks(question);
    ASSERT_TRUE(isTold());
    wait(5);
    EXPECT_EQ(std::ranges::count(runningScene()->children(), int{tags::kError}, &Node::tag), 1);
    server.forget("");
    // One press sends all three again, and the answers arrive in the order in which they were
    // asked.
    back();
    EXPECT_FALSE(hasDialog());
    EXPECT_EQ(heard(), (Heard{kHeroes, kItems, kTrons}));
}

TEST_F(OwedAnswersTest, AnOrderIsNotRepeatedAndItsDialogStaysUntilItIsRead)
{
    server.fail("");
    buys();
    ASSERT_TRUE(isTold());
    // Reading the dialog runs ifLost, whose question fails as well, so there is a dialog again.
    back();
    EXPECT_TRUE(isTold()) << "nobody knows yet what it has changed";
    server.forget("");
    EXPECT_TRUE(hears());
    settle();
    EXPECT_FALSE(hasDialog()) << "it has been read";

    buys();
    // The server answers everything but purchases now. A dialog about a question would go by
    // itself; this one stays the full minute until it is read.
    wait(60);
    EXPECT_TRUE(hasDialog());
    back();
    EXPECT_FALSE(hasDialog());
    // Two losses led to two questions for the heroes. The first word is still there because
    // hears() has not taken it.
    EXPECT_EQ(heard(), (Heard{kHeroes, kHeroes}));
    EXPECT_EQ(server.count(kPurchase), 2);
}

TEST_F(OwedAnswersTest, WhatIsAskedBehindADialogLeavesOnceThatIsRead)
{
    server.fail("");
    order(kPurchase, "/_content/buy.php", {}, {.ifLost = notes("lost")});
    ASSERT_TRUE(isTold());
    wait(1);
    // Asked while the dialog about the order stands, the question is held back until that is read.
    // "lost" is therefore heard first.
    asks(kItems);
    server.forget("");
    back();
    EXPECT_EQ(heard(), (Heard{"lost", kItems}));
}

TEST_F(OwedAnswersTest, AnOrderFromWhatHasOpenedOverTheDialogLeavesOnce)
{
    for (const bool isAboutAnOrder : {false, true}) {
        SCOPED_TRACE(isAboutAnOrder ? "an order was lost before" : "a question was lost");
        server.fail("");
        if (isAboutAnOrder) {
            order(kTrons, "/_content/sell.php", {}, {.ifLost = nothingToFetch("the question follows below")});
            ASSERT_TRUE(isTold());
        }
        asks(kHeroes);
        ASSERT_TRUE(isTold());
        server.forget("");
        // Answers are kept back for a moment, so the test can see that touches are off while the
        // owed question and the new order are under way.
        server.hold();
        const int before = server.count(kPurchase);
        buys();
        EXPECT_FALSE(touches().isEnabled());
        server.release();
        EXPECT_TRUE(hears());
        settle();
        // What was owed is answered before anything that follows from the new order. The count
        // then shows that the order went out once.
        EXPECT_EQ(heard().front(), kHeroes);
        EXPECT_EQ(server.count(kPurchase), before + 1);
        back();
    }
}

TEST_F(OwedAnswersTest, AnUpdateThatWasOfferedBeforeALossWaitsForThePlayer)
{
    // Error 142 offers an update, whose dialog leads out of the game. Later losses must neither
    // confirm it for the player nor replace its text.
    server.send(kItems, R"({"rc": "C14000", "err": "142", "data": {"step": 1}})");
    asks(kItems);
    ASSERT_TRUE(isTold());
    server.fail("");
    for (const char* order : {"the first", "one behind what is owed"}) {
        buys();
        wait(5);
        EXPECT_FALSE(director().isEnding()) << order;
    }
    EXPECT_TRUE(says(errorText("142")));
}

TEST_F(OwedAnswersTest, APageThatNeverAnswersIsGivenUpWhileOthersDo)
{
    for (const bool hangs : {false, true})
        for (const bool isPatient : {true, false}) {
            SCOPED_TRACE(std::string(hangs ? "hangs, " : "fails, ") + (isPatient ? "patient" : "impatient"));
            if (hangs)
                server.hang(kHeroes);
            else
                server.fail(kHeroes);
            // A scene above the hub makes giving up visible: the page is popped and the stack
            // falls back to one.
            director().push(create<Scene>());
            frame();
            const int before = server.count(kHeroes);
            const double begun = serverTime;
            asks(kHeroes);
            // Game time bounds the loop in case the page is never given up. The impatient player
            // presses back every 30 frames, which must not raise the number of requests beyond the
            // same limit.
            while (director().stackSize() > 1 && serverTime < begun + 600) {
                frame(30);
                if (!isPatient && director().stackSize() > 1)
                    engine().backKey();
            }
            EXPECT_LT(serverTime - begun, 200);
            EXPECT_LE(server.count(kHeroes) - before, 8);
            ASSERT_TRUE(isTold());
            back();
            wait(60);
            EXPECT_FALSE(hasDialog());
            // Once given up, the question is settled. No answer may follow in the minute after,
            // although other requests work.
            EXPECT_EQ(heard(), Heard{"given up"});
        }
}

/// The answers by which the game learns that the server is there are also what screens ask for.
TEST_F(OwedAnswersTest, ThePagesThatTellOfTheServerAreGivenUpLikeAnyOther)
{
    for (const char* page : {"A12820", "A01200"}) {
        SCOPED_TRACE(page);
        server.fail(page);
        director().push(create<Scene>());
        frame();
        offers().inShop = page == std::string("A12820");
        asks(page);
        EXPECT_TRUE(waitUntil([] { return director().stackSize() == 1; }, 300));
        server.forget(page);
        // The server answers this page again, but too late: the screen must hear only that it was
        // given up.
        wait(10);
        back();
        EXPECT_EQ(heard(), Heard{"given up"});
    }
}

TEST_F(OwedAnswersTest, APopupOverTheHubGoesWithItsPage)
{
    // There is no page to pop on the hub itself, so the popup over it is removed instead. The
    // other question and the step waiting behind the notices go with it and are not told.
    const Ref<Popup> popup = create<Popup>();
    popups().addModalPopup(popup);
    server.fail(kHeroes);
    asks(kHeroes);
    asks(kItems);
    news().afterNotices(notes("goes on"));
    EXPECT_TRUE(waitUntil([popup] { return !popup->parent(); }, 300));
    ASSERT_TRUE(isTold());
    back();
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(heard(), Heard{"given up"});
}

TEST_F(OwedAnswersTest, ASilentServerHoldsTouchesOffForTwoAnswersAtMost)
{
    // Two answers of 15 seconds each and one to spare make 31. After the first press another 15
    // may pass for a request that nobody waits for, which makes 46.
    constexpr float kMost = 2 * 15 + 1, kUnasked = 15; // the real queue breaks off what nobody has asked for
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"a question", [this] { asks(kHeroes); }},
        {"an order", [this] { buys(); }},
        {"a screen that asks for more", [this] { asks(kHeroes), asks(kItems), asks(kTrons); }},
    };
    for (const auto& [name, begin] : cases) {
        SCOPED_TRACE(name);
        server.hang("");
        // The purchase already has a rule of its own from the constructor, so it has to be set to
        // hang by name.
        server.hang(kPurchase);
        begin();
        for (int presses = 0; presses < 4; ++presses) {
            EXPECT_TRUE(isTold(presses == 0 ? kMost : kMost + kUnasked));
            engine().backKey();
            wait(1);
        }
        server.forget("");
        ASSERT_TRUE(waitUntil([this] { return !hasDialog() && touches().isEnabled(); }, 100));
    }
}

TEST_F(OwedAnswersTest, WhoSignsInNextHearsNothingOfIt)
{
    for (const bool isUnderWay : {false, true}) {
        SCOPED_TRACE(isUnderWay);
        server.fail("");
        asks(kHeroes);
        ASSERT_TRUE(isTold());
        server.forget("");
        // In the second round the question has been sent again and is still open when the player
        // leaves for the title.
        if (isUnderWay) {
            server.hang(kHeroes);
            engine().backKey();
            wait(1);
        }
        HttpGet::getInstance()->goTitle();
        settle();
        // From here on the server would answer. A minute without a new request or a word shows
        // that the old question was dropped and not just delayed.
        server.forget(kHeroes);
        const int before = server.count(kHeroes);
        wait(60);
        EXPECT_EQ(server.count(kHeroes), before);
        EXPECT_EQ(heard(), Heard{});
    }
}
