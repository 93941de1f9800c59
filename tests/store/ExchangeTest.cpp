/*
 * Plays the shops of the conquest, the league and the drop event, and the preview of a tron,
 * against a practice server. A test sets up the empire or the answers first, opens a window by its
 * name, and then taps and reads it as a player would. The helpers split a purchase in two: one
 * goes as far as the result, the next closes it, so that a test can look at what lies between.
 */
#include "practice/shared/TimedEvents.h"
#include "store/StoreApi.h"
#include "tests/store/StoreTest.h"

namespace
{
class ExchangeTest : public StoreTest
{
protected:
    void exchange(int rid)
    {
        tapIn(rid, "onItemBtnClicked");
        tap("Popup2Full/mButton0");
    }
    void confirmExchange() { tap("mButton0"); }

    // The filled share of the gauge, measured against its parent's height. A hidden bar counts as
    // 0, whatever size it still has.
    float gaugeOf(int rid) const
    {
        const Node* bar = findNamed(cell(rid), "mProgressBar");
        return bar->isVisible() ? bar->contentSize().height / bar->parent()->contentSize().height : 0;
    }
};
} // namespace

TEST_F(ExchangeTest, TheConquestShopShowsTheTronAndThenTheNextOfItsSlot)
{
    // Adding the difference leaves exactly 60, whatever the empire held before. The exchange of
    // 102 takes 50 of them, so 103 shows 10 of 80 afterwards and is refused.
    changeEmpire([](Empire& empire) { empire.addItem(107, 60 - empire.itemNumber(107)); });
    open("VeskConquerMarket");
    EXPECT_NEAR(gaugeOf(101), 0.5, 0.01);
    EXPECT_NEAR(gaugeOf(102), 1, 0.01);
    tapIn(102, "onItemInfoClicked");
    EXPECT_EQ(text("mSpec2"), "+12");
    back();

    // Drops what was asked so far, so that the comparison below sees the exchange and the new list
    // alone.
    server.newRequests();
    exchange(102);
    EXPECT_EQ(wordsIn(popups().front()), "A new tron! | Tap to continue");
    confirmExchange();
    EXPECT_FALSE(shown("mSellTronButton"));
    confirmResult();
    EXPECT_EQ(server.newRequests(), (Requests{"A07708", "A07707"}));
    EXPECT_EQ(list(textIn(103, "mHave"), textIn(103, "mPrice")), list("10", "/80"));

    exchange(103);
    EXPECT_FALSE(find("ExchangeResultPopup")) << "the server has refused";
    back();
    tap("VeskConquerMarket/mTab1");
    EXPECT_EQ(textIn(201, "mHave"), std::to_string(store("C07707.step2").integer()));
}

TEST_F(ExchangeTest, ATronsPreviewLeavesNoGapForAnEmptyOption)
{
    enterHub();
    showTronPreview(json(R"({"id": -1, "type": 13, "grade": 2, "level": 1, "skill": 1234,
        "option": [{"id": "", "val": ""}, {"id": "2", "val": "1500"}, null, {"id": "3", "val": "1.5"}]})"));
    EXPECT_EQ(wordsIn(popups().front()),
              "Memory Mk.1 | Support tron | Level 1 | Experience | +1,234% | Attack | +1,500 | Defence | +1.5 | "
              "Close | About this tron");
}

TEST_F(ExchangeTest, TheLeagueShopSaysWhenItIsSoldOutOrClosed)
{
    int status = 1;
    // The status is captured by reference: setting it to 4 further down changes the later answers
    // without a new rule.
    server.change("A06011", [&](Json::Value& body) {
        body["league"]["status"] = status;
        body["data"] = json(R"({"step": 1500, "id_list": [101, 102, 103, 104, 105]})");
    });
    open("VeskLeagueMarket");
    EXPECT_EQ(text("mLeaguePoint"), "1,500");
    EXPECT_TRUE(says("every reward"));
    tap("VeskLeagueMarket/mTab1");
    EXPECT_FALSE(shown("mEndText"));
    exchange(201);
    status = 4;
    back();
    EXPECT_TRUE(says("opens again"));
    EXPECT_FALSE(find("ExchangeCell"));
}

TEST_F(ExchangeTest, WhatIsLeftIsAskedForAgainAfterABadMomentOfTheLine)
{
    open("VeskLeagueMarketRewardPopup");
    ASSERT_EQ(text("mLeaguePoint"), "1,400");
    EXPECT_EQ(wordsIn(popups().front()), "Exchanged | Crystals | 100 | Tap to continue");
    bool wasLost = false;
    server.script("A06011", [&](const PracticeRequest&, HttpResponse& response) {
        // std::exchange returns the old value, so the first request is lost and the second gets
        // through. The points then fall from 1,400 to 1,250.
        if (!std::exchange(wasLost, true))
            response = {.error = "Connection refused"};
    });
    confirmExchange();
    EXPECT_TRUE(waitUntil([&] { return text("mLeaguePoint") == "1,250"; }));
}

TEST_F(ExchangeTest, TheLeaguesShopOpensWithTheNextSeason)
{
    open("VeskLeagueMarket-closed");
    ASSERT_FALSE(find("ExchangeCell"));
    sleep(store("league.duration").integer() + 5);
    EXPECT_TRUE(waitUntil([this] { return find("ExchangeCell"); }));
}

TEST_F(ExchangeTest, TheDropEventCountsDownAndItsHeroLeadsToTheHeroes)
{
    changeEmpire([](Empire& empire) { empire.addItem(109, 500); });
    open("VeskDropEventInfoPopup");
    // 3726 seconds less the one that is waited are 3725, or 1 hour, 2 minutes and 5 seconds.
    setStore("dropevent.left", 3726);
    wait(1);
    EXPECT_TRUE(text("VeskDropEventInfoPopup/mTime").ends_with(" : 01:02:05"));

    // The event ends on the server while its window is open; the exchange of 30 must still go
    // through and bring up 31.
    changeEmpire([](Empire& empire) { kTimedEvents.skipTo(empire, kDropEnds); });
    exchange(30);
    confirmExchange();
    wait(2);
    EXPECT_TRUE(cell(31));
    EXPECT_EQ(text("VeskDropEventInfoPopup/mTime"), "The event has ended");

    exchange(10);
    confirmExchange();
    tap("onGoHeroButtonClicked");
    const JsonView heroes = store("C16000.hero_list");
    EXPECT_EQ(heroes.at(heroes.size() - 1)("name").text(), "Zahra%20Nassim");
    EXPECT_EQ(director().stackSize(), 2);
    director().pop();
    settle();
    EXPECT_FALSE(popups().hasPopup());
}
