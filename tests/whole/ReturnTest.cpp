/*
 * Lets the game sleep at many moments and checks where the player stands on waking: at the hub
 * with working controls, unless mayStay names a reason to be elsewhere. For each way, faultsOf
 * tries three lengths of absence and then the buttons, each trial in a copy that runs faultsAfter.
 * That one sleeps, lets held answers go, reads the results and only then judges. The single tests
 * fix the cases in which something was ordered, asked or refused before the sleep.
 */
#include "core/BeforeNotices.h"
#include "core/Features.h"
#include "core/Offers.h"
#include "core/Stage.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "start/screens/WaysIn.h"
#include "tests/whole/Pressing.h"

namespace
{
constexpr int kHour = 3600;

/// The player puts the phone away and takes it up again hours, or weeks, later.
class ReturnTest : public PressingTest
{
protected:
    // The tag alone is not enough, since a popup may still lie over the hub.
    static bool isAtHub() { return runningScene()->tag() == tags::kHub && topmost() == runningScene(); }

    /// A battle goes on, and so does the shop. Before the sign-in there is no hub, and accounts are linked in peace.
    static bool mayStay()
    {
        return !stage().mainTop || repeatBattle().autoWarOn || offers().inShop ||
               popups().hasPopup(tags::AccountLinkPopup) ||
               findNamed(runningScene(), "VeskWarResultSelectPopup"); // a battle's
    }

    static bool isToBeRead()
    {
        const auto* result = dynamic_cast<const BeforeNotices*>(topmost());
        return result && result->holdsNotices() && !mayStay();
    }

    /// One after the other, and chooses where one has to.
    void readResults()
    {
        for (int popup = 0; popup < 12 && isToBeRead(); ++popup) {
            waitUntil([this] { return whyDeaf().empty(); }, 60);
            const Node* open = topmost();
            back();
            settle();
            // The same node on top means that the back key didn't close it, so an answer is
            // pressed. The choice moves on with each round: of three answers, rounds 0 to 3 press
            // the first, second, third and first again, so that one which leads nowhere isn't
            // pressed forever.
            if (const std::vector<Node*> answers = pressable(); topmost() == open && !answers.empty())
                tapAt(middleOf(answers[popup % answers.size()]));
            wait(3);
            settle();
        }
    }

    std::string faultsAfter(int seconds)
    {
        sleep(seconds);
        // Only after the sleep, so that an answer held since before it arrives when the player is
        // back. Without a held answer the same path serves for the plain absences.
        server.release();
        settle();
        readResults();
        const bool fine = waitUntil([] { return isAtHub() || mayStay(); }); // what was being opened loads first
        waitUntil([this] { return whyDeaf().empty(); }, 5);
        // An empty text means no fault. Even at the right place the player is at fault if the
        // controls still don't react.
        return fine ? whyDeaf() : "stands at " + placeNow();
    }

    std::string faultsOf(const std::string& way)
    {
        open(way);
        wait(3);
        std::string faults;
        const auto tell = [&](const std::string& when, const std::string& fault) {
            faults += fault.empty() ? "" : "  " + when + ": " + fault + "\n";
        };
        for (const int hours : {2, 9, 21 * 24})
            tell(std::to_string(hours) + " hours later", inACopy([&] { return faultsAfter(hours * kHour); }));
        for (Node* button : buttonsToPress())
            for (const bool isUnderWay : {false, !isAtHub()}) // what one opens from the hub is of now
                tell(nameOf(button) + (isUnderWay ? ", unanswered" : ""), inACopy([&] {
                         // Has to come before the tap, or the button's request would be answered
                         // at once instead of waiting through the nine hours.
                         if (isUnderWay)
                             server.hold();
                         tapAt(middleOf(button));
                         wait(2);
                         return faultsAfter(9 * kHour);
                     }));
        return faults;
    }
};
} // namespace

TEST_F(ReturnTest, WhatWasOrderedIsDoneAndToldBefore)
{
    open("VeskFleetProductionPopup");
    server.hold();
    tapAt(middleOf(find("mButtonShipProductionConfirm")));
    wait(1);
    sleep(9 * kHour);
    wait(1);
    // As long as the order has no answer, even nine hours don't take its popup away. The way to
    // the hub is free only once the result has been read.
    EXPECT_TRUE(shown("VeskFleetProductionPopup"));
    server.release();
    ASSERT_TRUE(waitUntil([this] { return says(term("result_production")); }));
    dismissResult();
    EXPECT_TRUE(waitUntil(isAtHub));
    // The return must not send the order a second time.
    EXPECT_EQ(server.count("A05700"), 1);
}

TEST_F(ReturnTest, AQuestionOfThenIsWithdrawn)
{
    open("VeskFleetScene-formation");
    tap("mTab1");
    pressIn(find("VeskFleetOwnOneUnlock"), "onBackButtonClicked");
    settle();
    ASSERT_TRUE(shown("Popup2Full"));
    // Takes away what was asked so far, so that the comparison below sees only the requests of the
    // return itself.
    server.newRequests();
    sleep(kHour);
    EXPECT_TRUE(waitUntil(isAtHub));
    EXPECT_EQ(server.newRequests(), (Requests{"A01200", "A08000"}));

    open("VeskConquerRewardSelectPopup");
    tap("onButtonStopClicked");
    ASSERT_TRUE(shown("Popup2Full"));
    sleep(kHour);
    EXPECT_TRUE(waitUntil(isAtHub));
}

TEST_F(ReturnTest, AnAccountIsLinkedAndAPrizeTakenInPeace)
{
    enterHub();
    for (const auto& [way, popup] : {std::pair("VeskInfoFacebookAlertPopup", "Popup2Full"),
                                     std::pair("VeskConquerRewardReceivePopup-lost", "VeskConquerRewardReceivePopup")})
        EXPECT_EQ(inACopy([&] {
                      open(way);
                      sleep(kHour);
                      wait(1);
                      return shown(popup) ? "" : "gone";
                  }),
                  "")
            << way;
}

TEST_F(ReturnTest, TheShopIsLeftForTheHubUnlessAnOrderWaitsForIt)
{
    for (const bool orderWaits : {false, true}) {
        open("VeskFleetScene");
        bool goesOn = false;
        const Callback<> order(runningScene(), [&goesOn] { goesOn = true; });
        // An empty callback stands for a visit to the shop with no order waiting. In both cases
        // the shop stays open through the sleep, and the difference shows only on leaving it.
        offers().goShopByError(1101, orderWaits ? order : Callback<>());
        settle();
        sleep(kHour);
        wait(1);
        EXPECT_TRUE(offers().inShop);
        while (offers().inShop)
            back();
        wait(3);
        // With an order waiting, leaving the shop runs it and doesn't end at the hub; without one
        // the hub is the only right place.
        EXPECT_EQ(isAtHub(), !orderWaits);
        EXPECT_EQ(goesOn, orderWaits);
    }
}

TEST_F(ReturnTest, WhoHasSignedInElsewhereReadsItOnce)
{
    open("VeskFleetProductionPopup");
    server.hold();
    // Two requests are refused with the same code, yet the message may come only once: the tap
    // below closes it, and the wait after that must see no other.
    for (const char* request : {"A01200", "A05700"})
        server.refuse(request, "145");
    tapAt(middleOf(find("mButtonShipProductionConfirm")));
    sleep(kHour);
    server.release();
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(waitUntil([this] { return shown("Popup1Full"); }));
    EXPECT_TRUE(shown("VeskTitle"));
}

TEST_P(ReturnTest, WhoWasAwayForLongFindsTheHub)
{
    enterHub();
    EXPECT_EQ(onEachWay(GetParam(), [this](const std::string& way) { return faultsOf(way); }), "");
}

INSTANTIATE_TEST_SUITE_P(Shares, ReturnTest, testing::Range(0, kShares));
