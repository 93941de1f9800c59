/*
 * Checks that answers which arrive late don't act on whatever the player has opened since. Most
 * tests give an order while the scripted server loses answers, close the dialogs and move on to
 * another hero, planet, fleet or tab. Clearing `everyAnswer` lets answers through again, and the
 * test then looks at the ids sent or the texts shown. The moment of clearing matters: it has to
 * come after the player has moved on, or nothing would be late.
 */
#include "fleet/list/VeskFleetOwnOne.h"
#include "hero/VeskHeroOneSmall.h"
#include "hero/visitors/VeskHeroWaitingOne.h"
#include "planet/list/VeskPlanetOne.h"
#include "tests/support/Game.h"

namespace
{
/// What follows an order comes when the player has gone on.
class LateAnswersTest : public GameTest
{
protected:
    /// Until `everyAnswer` is cleared. The status page answers.
    void loseAllFrom(const std::string& order, bool itsOwnToo = false)
    {
        server.answerStatusPage();
        // The flag can rise before or after the check. By default it rises after, so the order's
        // own answer still arrives and only later ones are lost; with `itsOwnToo` it rises before,
        // and that answer is lost as well. A00000 is let through in both cases.
        server.everyAnswer = [=, lost = false](const PracticeRequest& request, HttpResponse& response) mutable {
            lost |= itsOwnToo && request.id == order;
            if (lost && request.id != "A00000")
                response = {.error = "Connection refused"};
            lost |= request.id == order;
        };
    }
    void closePopups()
    {
        // Waits before each look, so a dialog that opens after the last step back is closed too.
        for (wait(2); popups().hasPopup(); wait(2))
            back();
    }
    // The hero must have a card on the screen.
    void openHero(int id)
    {
        const auto cards = all<VeskHeroOneSmall>();
        pressIn(*std::ranges::find(cards, id, &VeskHeroOneSmall::heroId), "mHeroButton");
    }
    /// The list still shows the first one, until the late one comes.
    void dismissThenOpen(int dismissed, int chosen)
    {
        // Leaves the answers lost on return; the caller clears `everyAnswer` when the late ones
        // may come.
        open("VeskHeroScene");
        openHero(dismissed);
        loseAllFrom("A16003");
        tap("onButtonHeroFireClicked");
        tap("Popup3Full/mButton1");
        closePopups();
        back();
        openHero(chosen);
    }
};
} // namespace

TEST_F(LateAnswersTest, WhatIsPaidForGoesToThePlanetThatIsShown)
{
    const auto visitAnother = [this] { pressIn(all<VeskPlanetOne>().at(1), "mPlanetGo"); };
    open("VeskPlanetInterior");
    loseAllFrom("A16004");
    tap("mAssignHero");
    tap("VeskHeroSelect/mScrollView/mHeroButton");
    closePopups();
    back();
    settle();
    visitAnother(); // in vain
    closePopups();
    server.everyAnswer = {};
    visitAnother();
    wait(2);
    tap("mBuilding1Button");
    tap("VeskBuildingInfoPopup/mButton0");
    // The planet visited last, not the one on which the hero was assigned.
    EXPECT_EQ(server.last("A03000").number("pid"), 502);
}

TEST_F(LateAnswersTest, WhoWasChosenRetires)
{
    constexpr int kDismissed = 207, kChosen = 210;
    dismissThenOpen(kDismissed, kChosen);
    tap("onButtonHeroFireClicked");
    tap("Popup3Full/mButton0");
    tap("VeskHeroInitiatePopup/mHeroButton");
    // Answers come back while the popup is already open, so a late hero list arrives between the
    // choice of hero 210 and the order for him.
    server.everyAnswer = {};
    tap("VeskHeroSelect/mScrollView/mHeroButton");
    tap("VeskHeroInitiatePopup/mButton0");
    confirm();
    EXPECT_EQ(server.last("A16118").number("h_id"), kChosen);
}

TEST_F(LateAnswersTest, ATrainedHeroShowsNewFigures)
{
    constexpr int kTrained = 207;
    const auto leadership = [this] { return text("VeskHeroManage/mLeadership"); };
    open("VeskHeroExpTrainPopup");
    const std::string before = leadership();
    loseAllFrom("A16069");
    tap("onLevelUpButtonClicked1");
    tap("onTrainButtonClicked");
    closePopups();
    back();
    // Opened while answers are still lost, so the new figure has to reach a screen that is already
    // showing.
    openHero(kTrained);
    server.everyAnswer = {};
    EXPECT_TRUE(waitUntil([&] { return leadership() != before; }, 40));
}

TEST_F(LateAnswersTest, WhoOnlyTriesATronStaysInFront)
{
    constexpr int kDismissed = 207, kChosen = 204;
    changeEmpire([](Empire& empire) {
        Json::Value& heroes = empire["C16000"]["hero_list"];
        // Brings hero 207 to the head of the list by trading places with whoever stood there.
        heroes[0].swap(*::find(heroes, "id", kDismissed));
    });
    dismissThenOpen(kDismissed, kChosen);
    // Read before the answers return, as the measure for who must still be in front at the end.
    const std::string name = text("VeskHeroOneLarge/mName");
    server.everyAnswer = {};
    tap("mTronTaButton");
    EXPECT_TRUE(shown("VeskTronSelect/mChosen")) << "the worn one isn't offered";
    tap("VeskTronSelect/mTronButton"); // takes it off, and leadership with it
    tap("VeskTronSelect/mCloseButton");
    tap("Popup2Full/mButton1");
    EXPECT_EQ(text("VeskHeroOneLarge/mName"), name);
}

TEST_F(LateAnswersTest, NoOtherFleetGetsTheHero)
{
    constexpr int kIdler = 207;
    const auto openSecond = [this] { pressIn(all<VeskFleetOwnOne>().at(1), "mBackButton"); };
    open("VeskFleetScene");
    openSecond();
    loseAllFrom("A05010");
    tap("onButtonShipDisbandClicked");
    tap("VeskFleetAlertPopup/mButtonConfirm");
    closePopups();
    // The old list is still shown, so the same position leads to the fleet just disbanded.
    openSecond();
    server.everyAnswer = {};
    tap("mButtonMiniAddHero");
    openHero(kIdler);
    EXPECT_EQ(server.count("A16004"), 0) << "its own is gone";
}

TEST_F(LateAnswersTest, NobodyWaitsForGiftsThatAreNotOpened)
{
    open("VeskMailBoxScene");
    // The first gift's answer arrives and raises the flag, so the second one's is lost and the
    // progress popup has something left to wait for.
    loseAllFrom("A11410"); // there are two
    tap("mButtonReceiveAll");
    closePopups();
    server.everyAnswer = {};
    tap("mButtonReceiveAll");
    EXPECT_TRUE(waitUntil([this] { return !shown("VeskInfoReceiveProgressPopup"); }));
}

TEST_F(LateAnswersTest, TheVisitorWhoIsShownIsHired)
{
    open("VeskHeroWaiting");
    // Here the answer to the invitation itself is lost, so its outcome is still open when the
    // second visitor is shown.
    loseAllFrom("A16062", true);
    pressIn(all<VeskHeroWaitingOne>().at(0), "onHeroButtonClicked");
    tap("VeskHeroDetailInvitePopup/mButton2");
    closePopups();
    pressIn(all<VeskHeroWaitingOne>().at(1), "onHeroButtonClicked");
    const std::string name = text("VeskHeroDetailInvitePopup/mName");
    server.everyAnswer = {};
    wait(40);
    EXPECT_EQ(text("VeskHeroDetailInvitePopup/mName"), name);
}

TEST_F(LateAnswersTest, NobodyIsLedBackFromAnotherTab)
{
    open("VeskHResearchConstructInfoPopup");
    loseAllFrom("A04302");
    tap("mButtonConstruct");
    closePopups();
    tap("mTab2");
    // Answers return only after the change of tab, which must then outlast them.
    server.everyAnswer = {};
    wait(40);
    EXPECT_TRUE(shown("VeskGResearchMain"));
}

TEST_F(LateAnswersTest, OneThatComesDamagedTwiceIsStillAskedFor)
{
    open("VeskBuildingInfoPopup");
    // The counter goes 2, 1, 0: two answers are spoilt and the third passes untouched.
    server.script("A02110", [bad = 2](const PracticeRequest&, HttpResponse& response) mutable {
        if (bad-- > 0)
            response.body = "<html>";
    });
    tap("VeskBuildingInfoPopup/mButton0");
    closePopups();
    // Leaves time for the second damaged answer, whose dialog is closed next.
    wait(20);
    closePopups();
    tap("mBuilding1Button");
    tap("VeskBuildingInfoPopup/mButton0"); // fails when it takes another price than it shows
}

TEST_F(LateAnswersTest, TheDialogAboutAnotherQuestionStays)
{
    open("VeskBuildingInfoPopup");
    loseAllFrom("A03000");
    tap("VeskBuildingInfoPopup/mButton0");
    closePopups();
    // Replaces the rule set by `loseAllFrom`, so other answers arrive again. The exchange gives
    // false only once, so just the first A16000 is lost, and its dialog must outlast the answers
    // that come in meanwhile.
    server.everyAnswer = [lost = false](const PracticeRequest& request, HttpResponse& response) mutable {
        if (request.id == "A16000" && !std::exchange(lost, true))
            response = {.error = "Connection refused"};
    };
    tap("mAssignHero");
    wait(2);
    EXPECT_TRUE(shown("Popup1Full")) << "the press has done nothing";
}

/// The question about the first one leaves while the popup that confirms the second one closes.
TEST_F(LateAnswersTest, ALostInvitationIsPaidOnce)
{
    open("VeskHeroRecruitSpecial");
    server.fail("A16063");
    server.fail("A00000");
    tap("onCrystalButton10Clicked");
    confirm();
    tap("Popup1Full/mButton0");
    server.forget("A16063");
    server.forget("A00000");
    // Holding the answers keeps the question about the balance under way while the second popup is
    // confirmed; released any earlier, the two would no longer overlap.
    server.hold();
    tapAt(middleOf(find("onCrystalButton10Clicked")));
    wait(1);
    ASSERT_TRUE(waitUntil([] { return http().waiting() > 0; })) << "the balance is asked for";
    tapAt(middleOf(find("Popup2Full/mButton0")));
    server.release();
    wait(5);
    EXPECT_EQ(server.count("A16063"), 1);
}

TEST_F(LateAnswersTest, AQuestionThatIsLostTwiceLeavesOnceMore)
{
    open("VeskHeroAbilityPopup");
    int asked = 0;
    server.script("A16000", [&asked](const PracticeRequest&, HttpResponse& response) {
        if (++asked <= 2)
            response = {.error = "Connection refused"};
    });
    server.fail("A00000");
    tap("VeskHeroAbilityPopup/mButton0");
    closePopups();
    wait(120);
    // Two questions are lost by the script, so a count above two proves that another one left
    // without a further press.
    EXPECT_GT(asked, 2);
}
