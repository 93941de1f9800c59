/*
 * Plays the visitor pages of the hero scene against a scripted server. A test first bends a reply
 * or the stored empire, then opens a page, taps through the popups and checks the requests sent
 * and the texts shown. A reply has to be arranged before the tap that asks for it. Since
 * openScene() drops the requests of the opening, newRequests() tells just what the test itself set
 * off.
 */
#include "core/Offers.h"
#include "engine/scene/Director.h"
#include "tests/hero/HeroTest.h"

using HeroGuestsTest = HeroTest;

TEST_F(HeroGuestsTest, TheCountdownAsksForTheNextVisitorOnce)
{
    openScene(Mode::kOwnHeroes);
    // One second is left, so the countdown runs out early in the wait below.
    setStore("C16000.left_time", "1");
    scene()->showPage(Mode::kThreeVisitors);
    EXPECT_EQ(text("mHeroTimeContent"), "00:00:01");
    // The new list says -1, which is still past due. A page that asked again whenever the time is
    // up would send A16000 over and over in these 40 seconds.
    server.change("A16000", [](Json::Value& body) { body["data"]["left_time"] = "-1"; });
    wait(40);
    EXPECT_EQ(server.newRequests(), Requests{"A16000"});
    EXPECT_EQ(text("mHeroTimeContent"), "00:00:00");
}

TEST_F(HeroGuestsTest, AnInvitationEndsInAChatThatBringsPoints)
{
    // 290 points and the 10 of the reply below make the 300 that are checked later.
    changeEmpire([](Empire& empire) { empire["C16000"]["step5"] = 290; });
    server.reply("A16007", json(R"({"step": 10, "step2": 211})"));
    openScene(Mode::kThreeVisitors);
    EXPECT_FALSE(enabled("VeskHeroNew3Hero/mButton3"));
    EXPECT_FALSE(shown("mHeroSummary2"));
    tap("VeskHeroNew3Hero/mButton1");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil([&] { return shown("VeskHeroRecruitPointPopup"); }));
    // One confirmed invitation sets off three requests in this order: the invitation, the new list
    // and then the chat, for which there is no further tap.
    EXPECT_EQ(server.newRequests(), (Requests{"A16002", "A16000", "A16007"}));
    EXPECT_TRUE(says("+10"));
    EXPECT_EQ(server.last("A16002").text("mode"), "2");
    EXPECT_EQ(texts("mHeroSummary2/mName", "mHeroSummary2/mLevel"),
              list(heroName(visitorAt(2)), visitorAt(2)("level.cur").text()));
    EXPECT_TRUE(says("Training chips received"));
    EXPECT_FALSE(shown("mItemNode0"));
    EXPECT_EQ(text("mAmount4"), "300\u00a0P");
    tap("mConfirmButton");
    EXPECT_TRUE(says("300 hero points"));
    tap("Popup1Full/mButton0");

    // visitorAt() counts from zero, so 2 is the visitor of mHeroSummary2. The id is read before
    // the hire, while the visitor is sure to be in the list.
    const int64_t third = visitorAt(2)("id").number();
    tap("mHeroSummary2/mHeroButton");
    tap("VeskHeroDetailInvitePopup/mButton0");
    EXPECT_EQ(server.last("A16001").number("h_id"), third);
}

TEST_F(HeroGuestsTest, AChatWhoseAnswerWasLostIsHeldOnceAndItsPointsShow)
{
    openScene(Mode::kThreeVisitors);
    const std::string points = text("mAmount4");
    server.fail("A16007"); // after the galaxy has given them
    tap("VeskHeroNew3Hero/mButton1");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(waitUntil([&] { return shown("Popup1Full"); }));
    tap("Popup1Full/mButton0");
    EXPECT_NE(text("mAmount4"), points);
    // Gives a repeated chat ten seconds to be sent; the count has to stay at one.
    wait(10);
    EXPECT_EQ(server.count("A16007"), 1);
}

TEST_F(HeroGuestsTest, ARefusedChatIsNotHeldAgainWhenTheNextVisitorIsDue)
{
    // Whenever the list is fetched it says that the next visitor is due, so the cause for another
    // chat stays. The refusal must end it all the same.
    server.change("A16000", [](Json::Value& body) {
        body["data"]["left_time"] = "0";
        body["data"]["step7"] = 1;
    });
    server.refuse("A16007", "999");
    openScene(Mode::kThreeVisitors);
    ASSERT_TRUE(waitUntil([&] { return shown("Popup1Full"); }));
    tap("Popup1Full/mButton0");
    wait(60);
    EXPECT_EQ(server.count("A16007"), 1);
}

TEST_F(HeroGuestsTest, AHeadhuntedGovernorIsHiredAndHeadsTheList)
{
    server.reply("A16007", json(R"({"step": 0, "step2": 0})"));
    changeEmpire([](Empire& empire) { empire["C16000"]["step5"] = empire["C16000"]["step6"]; }); // just enough points
    openScene(Mode::kSingleVisitor);
    tap("mButtonRecruit");
    tap("VeskHeroRecruitPopup/mButton3");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.last("A16006").text("type"), "3");
    ASSERT_TRUE(waitUntil([&] { return server.count("A16007") == 1; }));
    EXPECT_EQ(text("VeskHeroOneLarge/mName"), "Adaeze Bright");

    tap("mButtonHeroHire");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(scene()->mode(), Mode::kOwnHeroes);
    // Index 0 is the leftmost card, so the newcomer stands before the heroes who were there
    // already.
    EXPECT_EQ(cardIds("VeskHeroOwn")[0], server.last("A16001").number("h_id"));
}

TEST_F(HeroGuestsTest, ASlotBoughtForAGuestShowsAtOnce)
{
    // The empire has 18 heroes, so 18 slots leave none free and the hire leads to the sale of a
    // slot.
    changeEmpire([](Empire& empire) { empire["C16000"]["step"] = 18; });
    server.reply("A16007", json(R"({"step": 0, "step2": 0})"));
    openScene(Mode::kSingleVisitor);
    for (const char* step : {"mButtonRecruit", "VeskHeroRecruitPopup/mButton3", "Popup2Full/mButton0"})
        tap(step);
    ASSERT_TRUE(waitUntil([&] { return server.count("A16007") == 1; }));
    for (const char* step :
         {"mButtonHeroHire", "Popup2Full/mButton0", "Popup2Full/mButton0", "Popup2Full/mButton0", "mConfirmButton"})
        tap(step);
    // The slots grow from 18 to 19 while the heroes stay at 18: the purchase alone doesn't hire
    // the guest.
    EXPECT_EQ(text("mHeroOwnContent"), "18/19");
}

TEST_F(HeroGuestsTest, BoughtInvitationsAreCountedAndOfferedAtOnceAfterTheShop)
{
    // Adding the negative of what is there leaves none, whatever the empire started with.
    changeEmpire([](Empire& empire) { empire.addItem(506, -empire.itemNumber(506)); });
    server.reply("A16007", json(R"({"step": 0, "step2": 0})"));
    openScene(Mode::kSingleVisitor);
    tap("mButtonInvite");
    EXPECT_EQ(text("VeskHeroInvitePopup/mLabel0"), "Buy invitations");
    tap("VeskHeroInvitePopup/mButton0");
    ASSERT_TRUE(offers().inShop);
    // Stands for the purchase: the items come in while the shop is open, and popping its scene is
    // the way back.
    changeEmpire([](Empire& empire) { empire.addItem(506, 2); });
    director().pop();
    frame(3);
    settle();
    // The label has two lines, and just the number in the first one matters here.
    EXPECT_EQ(text("VeskHeroInvitePopup/mAmount0").substr(0, 2), "2\n");
}
