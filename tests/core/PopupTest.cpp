/*
 * Checks who hears touches while popups, tooltips, a guide or the waiting indicator are up, what a
 * press of the back key takes away, and how a repeat battle runs and ends. The cases place buttons
 * with names at fixed points, act, and compare the names heard with an expected list. Closing a
 * popup takes frames, so the cases let frames or time pass between a close and the look at its
 * result.
 */
#include "core/Dialogs.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "tests/core/CoreTest.h"

namespace
{
// The points lie 100 apart and a test button is 60 wide, so one touch can't reach the buttons of
// two points.
constexpr Point kLeft{50, 50}, kMiddle{150, 50}, kRight{250, 50};

class PopupTest : public CoreTest
{
protected:
    /// Bare, with one button.
    Popup* addPopup(int tag, Point buttonAt = kRight)
    {
        // The tag also becomes the button's name, so a "30" among the names heard means that popup
        // 30 got the touch.
        auto* popup = create<Popup>(tag, 0);
        addButton(popup, std::to_string(tag), buttonAt);
        popups().addModalPopup(popup);
        return popup;
    }

    // Names come back in the order of the points, left to right, not in the order in which popups
    // opened. Reading them also empties the record: two looks in a row each give one "31".
    Heard whoListens()
    {
        for (const Point at : {kLeft, kMiddle, kRight})
            touch(at);
        return heard();
    }
};
} // namespace

// --- Who gets the touches ---

TEST_F(PopupTest, OnlyTheNewestPopupListensAndEachGivesTheTouchesBack)
{
    addButton(screen, "screen", kLeft);
    Popup* lower = addPopup(30, kMiddle);
    Popup* upper = addPopup(31);
    EXPECT_EQ(whoListens(), Heard{"31"});
    // Leaving the scene and coming back must not give the covered nodes their touches again.
    visitAnotherScene();
    EXPECT_EQ(whoListens(), Heard{"31"});
    upper->close();
    frame(2);
    EXPECT_EQ(whoListens(), Heard{"30"});
    lower->close();
    frame(2);
    EXPECT_EQ(whoListens(), Heard{"screen"});
}

TEST_F(PopupTest, ClosingTheLowerPopupFirstKeepsTheScreenCovered)
{
    addButton(screen, "screen", kLeft);
    Popup* lower = addPopup(30, kMiddle);
    Popup* upper = addPopup(31);
    // Closed out of order, the lower popup must not hand the touches back to the screen, because
    // the upper one still covers it.
    lower->close();
    frame(2);
    EXPECT_EQ(whoListens(), Heard{"31"});
    upper->close();
    frame(2);
    EXPECT_EQ(whoListens(), Heard{"screen"});
}

TEST_F(PopupTest, WhatChangesBeneathAPopupWaitsAndComesBackInItsOwnWay)
{
    Button* dropped = addButton(screen, "dropped", kLeft);
    Button* switchedOff = addButton(screen, "switched off", kRight);
    // Two buttons share the middle point. That "ahead" answers after the popup has closed shows
    // that its own priority came back with its touches.
    addButton(screen, "ahead", kMiddle)->setTouchPriority(-5);
    addButton(screen, "drawn on top", kMiddle);
    // The button is put far from the three points, so the popup itself adds no name to the lists.
    Popup* popup = addPopup(30, {500, 500});

    // All three changes happen while the popup covers the screen. Afterwards the left point gives
    // "rebuilt", the middle "ahead", and the right nothing, since closing must not switch on a
    // button that was switched off meanwhile.
    dropped->removeFromParent();
    switchedOff->setTouchEnabled(false);
    addButton(screen, "rebuilt", kLeft);
    EXPECT_EQ(whoListens(), Heard{});
    popup->close();
    frame(2);
    EXPECT_EQ(whoListens(), (Heard{"rebuilt", "ahead"}));
}

TEST_F(PopupTest, TheGuideAndWhatComesOnTopOfAPopupKeepTheirTouches)
{
    Node* speech = create<Node>();
    addButton(speech, "guide", kLeft);
    runningScene()->addChild(speech, 0, tags::kTutorialSpeech);
    addPopup(30);
    Node* notice = create<Node>();
    addButton(notice, "notice", kMiddle);
    popups().addPopup(notice);
    // The tip goes at the first touch without swallowing it: all three names are heard, and at the
    // end there is no tooltip left to remove, hence the -1.
    tooltips().addTooltip(find("30"), 0, "Tip", "It goes at the next touch.");
    EXPECT_EQ(whoListens(), (Heard{"guide", "notice", "30"}));

    // A button that joins the guide while the popup is already open has to listen as well.
    speech->removeAllChildren();
    addButton(speech, "guide's next", kLeft);
    EXPECT_EQ(whoListens(), (Heard{"guide's next", "notice", "30"}));
    EXPECT_EQ(tooltips().removeTooltip(), -1);
}

// --- The back key ---

TEST_F(PopupTest, EachPressOfTheBackKeyClosesOnePopupByTheOrderOfTheTags)
{
    // The popups close as 122, 30, 85, which is neither the order of opening nor that of the
    // numbers. Tag 163 is not among those the three presses close, and the next press reaches the
    // screen.
    for (const int tag : {85, 163, 122, 30})
        addPopup(tag);
    for (const int tag : {122, 30, 85}) {
        EXPECT_TRUE(popups().hasPopup(tag));
        back();
        EXPECT_FALSE(popups().hasPopup(tag));
    }
    EXPECT_EQ(heard(), Heard{});
    tooltips().addTooltip(addButton(screen, "spot", kMiddle), 0, "Tip", "It goes, too.");
    back();
    EXPECT_EQ(heard(), Heard{"back"});
    EXPECT_EQ(tooltips().removeTooltip(), -1);
}

TEST_F(PopupTest, TheBackKeyWaitsWhileSomethingIsUnderWay)
{
    // True from closeFront() alone could also mean that the popup was closed. Only together with
    // popup 30 still standing does it mean that the press was swallowed.
    const auto isIgnored = [] { return popups().closeFront() && popups().hasPopup(30); };
    Popup* popup = addPopup(30);
    waiting().showWaiting();
    EXPECT_TRUE(isIgnored());
    // Asked without a tag, hasPopup() says no while the indicator is up, although popup 30 is
    // there.
    EXPECT_FALSE(popups().hasPopup());
    waiting().hideWaiting();
    waiting().showLoadingBar();
    EXPECT_TRUE(isIgnored());
    waiting().hideLoadingBar();
    popups().setClosePopupDelay(1);
    EXPECT_TRUE(isIgnored());
    wait(1.1f);
    popup->setVisible(false);
    EXPECT_TRUE(isIgnored());
    popup->setVisible(true);
    // A popup that is still closing holds the key back too. Once it has settled, the next press
    // closes popup 30.
    commonPopup1({.body = "On its way out"})->close();
    EXPECT_TRUE(isIgnored());
    settle();
    EXPECT_FALSE(isIgnored());
}

TEST_F(PopupTest, TheBackKeyAdvancesAGuideAndLeavesItStanding)
{
    struct Guide : Layer, HearsBackKey {
        // The count is never zero after the increment, so the touch is always claimed. The
        // argument isn't read, which is why the back key can pass nullptr.
        bool touchBegan(Touch*) override { return ++steps; }
        void backKeyPressed() override { touchBegan(nullptr); }
        int steps = 0;
    };
    for (const int tag : {776, 19998, 96}) {
        const Ref<Guide> guide = create<Guide>();
        runningScene()->addChild(guide, 0, tag);
        back();
        EXPECT_EQ(guide->steps, 1) << tag;
        EXPECT_TRUE(guide->parent()) << tag;
        guide->removeFromParent();
        wait(1);
    }
}

// --- The switch of all touches ---

TEST_F(PopupTest, TouchesComeBackOnlyWhenNothingHoldsThemOff)
{
    // The second call starts the rest anew at 0.3 s: touches are still off at 0.6 s and on again
    // at 0.7 s, so it lasts between 0.3 and 0.4 s.
    waiting().disableTouchForAWhile();
    wait(0.3f);
    waiting().disableTouchForAWhile(-1);
    wait(0.3f);
    EXPECT_FALSE(touches().isEnabled());
    wait(0.1f);
    EXPECT_TRUE(touches().isEnabled());

    // Three holds overlap. After 2.1 s the rest and the timer are over, and the loading bar alone
    // keeps touches off.
    waiting().disableTouchForAWhile();
    waiting().showWaitingTimer(2);
    waiting().showLoadingBar();
    wait(2.1f);
    EXPECT_FALSE(waiting().hasWaiting());
    EXPECT_FALSE(touches().isEnabled());
    waiting().hideLoadingBar();
    EXPECT_TRUE(touches().isEnabled());

    waiting().disableTouchForAWhile();
    waiting().showWaiting();
    wait(0.1f);
    waiting().hideWaiting();
    EXPECT_FALSE(touches().isEnabled()) << "a quick answer doesn't end the rest after a press";
    wait(0.3f);
    EXPECT_TRUE(touches().isEnabled());
}

TEST_F(PopupTest, TheIndicatorLeavesNoSceneDeafWhenItsOwnIsCovered)
{
    for (const bool both : {true, false}) {
        if (both)
            waiting().showWaiting();
        waiting().showLoadingBar();
        wait(0.4f);
        // The new scene covers the one that has the indicator. It must listen all the same, and
        // after the return neither kind of waiting may still be counted.
        director().push(create<Scene>());
        wait(0.4f);
        EXPECT_EQ(whyDeaf(), "");
        director().pop();
        frame(3);
        EXPECT_FALSE(waiting().hasWaiting());
        EXPECT_FALSE(waiting().hasLoadingBar());
    }
}

TEST_F(PopupTest, WhatWasKeptOffTheStageFollowsTheWindow)
{
    // The reference keeps the popup alive while it has no parent. It misses the resize and must
    // take the new width when it is added again.
    const Ref<Popup> kept = create<Popup>();
    popups().addPopup(kept);
    kept->removeFromParent();
    engine().resize({960, 640});
    wait(2);
    popups().addPopup(kept);
    waiting().showWaiting();
    EXPECT_EQ(kept->contentSize().width, 960);
    EXPECT_EQ(waiting().indicator()->contentSize().width, 960);
}

// --- Repeat battle ---

TEST_F(PopupTest, ARepeatBattleConfirmsPopupsBeneathItsOverlay)
{
    repeatBattle().startAutoWar();
    EXPECT_FALSE(popups().hasPopup(tags::kRepeatBattle));
    exchange(R"("info": {"level_up": {"cur": 5}})");
    // The last child is drawn on top, so the overlay has to come after the level-up popup that has
    // just opened.
    EXPECT_EQ(runningScene()->children().back()->tag(), tags::kRepeatBattle);
    tapAt(kLeft);
    wait(0.3f);
    EXPECT_TRUE(popups().hasPopup(tags::VeskLevelupColonyPopup)) << "only the stop button listens to the player";
    EXPECT_TRUE(waitUntil([] { return !popups().hasPopup(tags::VeskLevelupColonyPopup); }, 1));

    // The wait of 4 below outlasts the 3 given here, so a press of the target that the stop had
    // not called off would show in heard().
    repeatBattle().setAutoWarTargetButton(addButton(screen, "next", kLeft), 3);
    repeatBattle().pauseAutoWar();
    EXPECT_FALSE(popups().hasPopup(tags::kRepeatBattle));
    repeatBattle().resumeAutoWar();
    tap("mStopButton");
    wait(4);
    EXPECT_FALSE(repeatBattle().autoWarOn);
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(heard(), Heard{});
}

TEST_F(PopupTest, WhatEndsARepeatBattle)
{
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"the back key", [this] { back(); }},
        {"an error", [] { commonErrorPopup1("101"); }},
        {"a shortage", [] { offers().showBuyPopup("109"); }},
        {"stop, just before a popup opens",
         [this] {
             press(runningScene(), "mStopButton");
             addPopup(30);
         }},
    };
    for (const auto& [what, end] : ends) {
        repeatBattle().startAutoWar();
        // Each round must really be running before its ending is tried, or the checks below would
        // pass without proving anything.
        ASSERT_TRUE(repeatBattle().resumeAutoWar());
        end();
        settle();
        EXPECT_FALSE(repeatBattle().autoWarOn) << what;
        EXPECT_FALSE(popups().hasPopup(tags::kRepeatBattle)) << what;
        // Takes away a dialog or popup that the ending left open, so that the next round starts
        // without it.
        back();
    }
}
