/*
 * Checks the arrow that leads a player through a tutorial mission, and the bubble of speech that
 * can come with a step. A mission has a list of steps, each naming an element by screen, guide tag
 * and sometimes a parameter; the arrow goes to the element of the latest step that is present. The
 * fixture writes a small guide document and sets the current mission in the store, after which the
 * tests add tagged nodes to the scene and ask which one holds the arrow. The last test runs over
 * the game's own missions instead.
 */
#include "core/Dialogs.h"
#include "core/Tags.h"
#include "engine/controls/ScrollView.h"
#include "engine/services/Files.h"
#include "kv/Popup1Full.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"
#include "tests/support/Game.h"

namespace
{
// Mission 1003 has a step for the way out, which is button 999, and then three more; the third of
// its four steps has speech, with separate pages for another race. Mission 1005 has a single step
// and no way out.
constexpr const char* kGuides = R"(<tutorialguidedata><tutorialguide><mission_id>1003</mission_id><guidedatas>
  <guidedata><screen_id>1</screen_id><button_id>999</button_id></guidedata>
  <guidedata><screen_id>100</screen_id><button_id>1</button_id></guidedata>
  <guidedata><screen_id>101</screen_id><button_id>2</button_id><item_id>3</item_id>
    <scenes><scene><name>Iven</name><ment>First page</ment></scene><scene><ment>Second page</ment></scene></scenes>
    <scenes_2><scene><ment>Other race</ment></scene></scenes_2></guidedata>
  <guidedata><screen_id>102</screen_id><button_id>112</button_id></guidedata>
</guidedatas></tutorialguide><tutorialguide><mission_id>1005</mission_id><guidedatas>
  <guidedata><screen_id>100</screen_id><button_id>3</button_id></guidedata>
</guidedatas></tutorialguide></tutorialguidedata>)";

// The guide takes its mission from the store, so both values have to be there before
// setCurMissionID() is called.
void setMission(int id, int status)
{
    setStore("info.tutorial_mission.id", id);
    setStore("info.tutorial_mission.status", status);
    tutorial().setCurMissionID();
}

class TutorialGuideTest : public GameTest
{
protected:
    // The document goes into a folder of its own at the front of the search paths, where it is
    // found before the game's own. The search paths and the mission are set before reloadDoc()
    // reads it.
    TutorialGuideTest()
    {
        signIn();
        setStore("info.user.r_id", 1);
        files().write(files().writablePath() + "own/data/ENG/vqdata_tutorial.xml", kGuides);
        std::vector<std::string> paths = files().searchPaths();
        paths.insert(paths.begin(), files().writablePath() + "own");
        files().setSearchPaths(paths);
        setMission(1003, 1);
        EXPECT_TRUE(tutorial().reloadDoc());
    }

    Node* element(int screen, int guide, int param = -1, Point at = {})
    {
        // The tags are set before the node joins the scene, so it is complete when it enters.
        Node* node = create<Node>();
        node->setPosition(at);
        node->setScreenTag(screen);
        node->setGuideTag(guide);
        node->setParamTag(param);
        runningScene()->addChild(node);
        return node;
    }
    Node* pointedAt()
    {
        // The arrow is a child of the element it points at, so its parent is the answer.
        return tutorial().hasTutorialMissionArrow() ? tutorial().getTutorialMissionArrow()->parent() : nullptr;
    }
    void tapAnywhere()
    {
        tapAt({20, 620});
        settle();
    }
};
} // namespace

TEST_F(TutorialGuideTest, TheArrowFollowsTheLastStepWhoseElementIsThere)
{
    // The step asks for item 3 and this element has 4, so it doesn't match.
    element(101, 2, 4);
    EXPECT_EQ(pointedAt(), nullptr);
    // This is the last step, so it keeps the arrow although an element of an earlier step is added
    // after it. When it goes, the arrow falls back to the earlier one.
    Node* last = element(102, 112);
    Node* first = element(100, 1);
    EXPECT_EQ(pointedAt(), last);
    last->removeFromParent();
    EXPECT_EQ(pointedAt(), first);
    EXPECT_FALSE(last->childByTag(tags::kTutorialArrow));

    // A value of -1 leaves a tag as it is. Guide tag 5 belongs to no step and takes the arrow
    // away; with 1 back, the element matches again on screen 100.
    tutorial().setTutorialMissionParam(first, -1, 5, -1);
    EXPECT_EQ(pointedAt(), nullptr);
    tutorial().setTutorialMissionParam(first, -1, 1, -1);
    EXPECT_EQ(pointedAt(), first) << "the screen tag has stayed";

    // Tagged, but gone without ever having entered.
    tutorial().setTutorialMissionParam(create<Node>(), 102, 112, -1);
    frame();
    tutorial().processTutorialMission();
    EXPECT_EQ(pointedAt(), first);

    setMission(0, 0);
    EXPECT_FALSE(tutorial().hasTutorialMission());
}

TEST_F(TutorialGuideTest, AfterAMissionItPausesAndThenPointsTheWayOut)
{
    Node* lowExit = element(5, 999);
    Node* highExit = element(7, 999);
    Node* door = element(100, 1);
    // With status 2 the mission is over, and elements that would otherwise match get no arrow, nor
    // does either way out.
    setMission(1003, 2);
    door->removeFromParent();
    element(102, 112)->removeFromParent();
    EXPECT_EQ(pointedAt(), nullptr);

    setMission(1003, 1);
    // An armed exit step isn't enough for the callback; a start must be pending too. Then the
    // arrow goes to the way out on screen 5 and the arming is used up. Armed once more, it leads
    // on to the one on screen 7.
    tutorial().exitStepArmed = true;
    news().runPostProcessCallback();
    EXPECT_EQ(pointedAt(), nullptr) << "no start is pending";
    tutorial().startPending = true;
    news().runPostProcessCallback();
    EXPECT_EQ(pointedAt(), lowExit);
    EXPECT_FALSE(tutorial().exitStepArmed);

    tutorial().exitStepArmed = true;
    tutorial().processTutorialMission();
    EXPECT_EQ(pointedAt(), highExit);
}

TEST_F(TutorialGuideTest, ItStaysAtAButtonThatRestsWhileAnAnswerIsAwaited)
{
    element(100, 1);
    auto* order = create<Button>();
    order->setScreenTag(102);
    order->setGuideTag(112);
    runningScene()->addChild(order);
    // The button stays disabled to the end. The arrow holds on for 5 seconds and for 10 more
    // behind the waiting cover; only when that has been gone for a second does it return to the
    // earlier step.
    order->setEnabled(false);
    wait(5);
    EXPECT_EQ(pointedAt(), order);
    waiting().showWaiting();
    wait(10);
    EXPECT_EQ(pointedAt(), order);
    waiting().hideWaiting();
    wait(1);
    EXPECT_EQ(pointedAt(), runningScene()->children().front()) << "it leads nowhere";
}

TEST_F(TutorialGuideTest, WhatHasServedWithoutEndingTheMissionLeadsOut)
{
    Node* exit = element(5, 999);
    Node* served = element(102, 112);
    EXPECT_EQ(pointedAt(), served);
    // The new tag matches no step, but the mission goes on, so the arrow leads to the way out. A
    // fresh element of the last step wins it back at once.
    tutorial().setTutorialMissionParam(served, -1, 5, -1);
    EXPECT_EQ(pointedAt(), exit);
    Node* next = element(102, 112);
    EXPECT_EQ(pointedAt(), next);
}

TEST_F(TutorialGuideTest, WhoStraysIsLedBackThoughTheMissionHasNoWayOutOfItsOwn)
{
    setMission(1005, 1);
    Node* exit = element(1, 999);
    // With no way out among its steps, the mission has nothing to show at first. After 5 seconds
    // there is still no arrow, after 7 it points to the exit, and it moves as soon as the real
    // target appears.
    wait(5);
    EXPECT_EQ(pointedAt(), nullptr) << "the screen may still be looking for the target";
    wait(2);
    EXPECT_EQ(pointedAt(), exit);
    Node* door = element(100, 3);
    EXPECT_EQ(pointedAt(), door);
}

TEST_F(TutorialGuideTest, TheAideAndTheSpeechLeaveWhatTheArrowPointsAtInSight)
{
    const auto hides = [this](const char* part) {
        Node* node = find(part);
        const Size size = node->contentSize();
        // Takes the place of the target into the part's own coordinates, where its box starts at
        // zero.
        return Rect{0, 0, size.width, size.height}.contains(node->toLocal(pointedAt()->toWorld({})));
    };
    for (const Point at : {Point{130, 110}, {320, 120}, {600, 100}, {620, 400}}) {
        const Ref<Node> target = element(101, 2, 3, at);
        wait(0.5f);
        EXPECT_FALSE(hides("mSpeaker") || hides("mMessageFrame")) << at.x;
        // Hides the speech, so that the next target brings it up anew and both parts have to find
        // their places again.
        tutorial().hideTutorialMissionMent();
        target->removeFromParent();
    }
}

TEST_F(TutorialGuideTest, TheFirstBuildingsGroundIsScrolledIntoView)
{
    auto* view = create<ScrollView>();
    view->setContentSize({1500, 640});
    runningScene()->addChild(view);
    tutorial().registeredScrollView = view;
    element(102, 112);
    wait(0.4f);
    // The content is 1500 wide, so an offset of 1136 - 1500 = -364 means the view has been
    // scrolled to its right end.
    EXPECT_FLOAT_EQ(view->offset().x, 1136 - 1500);
}

TEST_F(TutorialGuideTest, WhatANarrowerWindowHidesOfAListComesBackIntoSight)
{
    auto* view = create<ScrollView>();
    view->setViewSize({1100, 640});
    view->setContentSize({1500, 640});
    runningScene()->addChild(view);
    // The element joins the running scene first and is then moved into the list. At x = 1000 it
    // lies inside a view 1100 wide but outside one of 600, so the list must scroll after the
    // change.
    view->addChild(element(102, 112, -1, {1000, 300}));
    wait(2);
    view->setViewSize({600, 640});
    wait(2);
    EXPECT_TRUE(view->worldBox().contains(pointedAt()->toWorld({})));
}

TEST_F(TutorialGuideTest, TouchesAndTheBackKeyTurnThePagesOfTheOwnRace)
{
    Node* speaker = element(101, 2, 3);
    EXPECT_EQ(texts("mHeroName", "mGuideMent"), list("Iven", "First page"));
    tapAnywhere();
    EXPECT_EQ(text("mGuideMent"), "Second page");
    // Stands for the back key. On the last page it closes the bubble, while the arrow stays.
    popups().closeFront();
    EXPECT_FALSE(tutorial().hasTutorialMissionMent());
    EXPECT_EQ(pointedAt(), speaker);

    speaker->removeFromParent();
    setStore("info.user.r_id", 2);
    element(101, 2, 3);
    EXPECT_EQ(text("mGuideMent"), "Other race");
    // Reloads the document while one of its pages is on view. The next tap must still end the
    // bubble.
    tutorial().reloadDoc();
    tapAnywhere();
    EXPECT_FALSE(tutorial().hasTutorialMissionMent());
}

TEST_F(TutorialGuideTest, TheBubbleLeavesTouchesOffWhileAReplyIsAwaited)
{
    element(101, 2, 3);
    // The reference keeps the bubble alive outside the scene, so the same one can enter again, now
    // with a reply awaited.
    const Ref<Node> bubble = tutorial().getTutorialMissionMent();
    bubble->removeFromParent(false);
    waiting().showWaiting();
    bool everOn = false;
    runningScene()->addChild(bubble);
    // Looks after each of 90 frames, so touches that came on for a single one would be noticed.
    for (int i = 0; i < 90; ++i, frame())
        everOn |= touches().isEnabled();
    EXPECT_FALSE(everOn);
}

TEST_F(TutorialGuideTest, TheBubbleCoversPopupsButAnErrorStaysAboveAndUsable)
{
    element(101, 2, 3);
    Node* bubble = tutorial().getTutorialMissionMent();
    Popup1Full* note = commonPopup1({.body = "A note"});
    note->setZ(40);
    Popup1Full* error = commonErrorPopup1("903");
    wait(1.1f);
    EXPECT_TRUE(note->z() < bubble->z());
    EXPECT_TRUE(bubble->z() < error->z());

    // Closing the error mustn't turn the page as well. The next tap lands where the note's button
    // lies, but the bubble is above it: the page turns and the note stays open.
    tap(findNamed(error, "onButton0Clicked"));
    EXPECT_FALSE(popups().hasPopup(tags::kError));
    EXPECT_EQ(text("mGuideMent"), "First page");
    tapAt(middleOf(findNamed(note, "onButton0Clicked")));
    settle();
    EXPECT_TRUE(note->isRunning());
    EXPECT_EQ(text("mGuideMent"), "Second page");
}

TEST_F(TutorialGuideTest, APopupOnTheBubbleHasTheTouchesToItselfAndOutlastsIt)
{
    auto* beneath = create<Layer>();
    beneath->setTouchEnabled(true);
    runningScene()->addChild(beneath);
    element(101, 2, 3);
    Node* bubble = tutorial().getTutorialMissionMent();

    commonPopup1({.body = "A board", .parent = bubble});
    // With the board up, a tap beside it reaches neither the bubble nor the layer beneath, so the
    // first page is still there when the board has been closed.
    tapAnywhere();
    EXPECT_FALSE(touches().has(beneath));
    tap("onButton0Clicked");
    EXPECT_EQ(text("mGuideMent"), "First page");
    tapAnywhere();
    EXPECT_EQ(text("mGuideMent"), "Second page");

    commonPopup1({.body = "A board", .parent = bubble});
    // The bubble goes while it is the parent of an open board. The board must remain until it is
    // closed itself, and the layer beneath gets its touches back after that.
    tutorial().hideTutorialMissionMent();
    tap("onButton0Clicked");
    EXPECT_FALSE(says("A board"));
    EXPECT_TRUE(touches().has(beneath));
}

using TutorialOnHubTest = GameTest;

TEST_F(TutorialOnHubTest, EveryTutorialMissionPointsAtSomethingOnTheHub)
{
    // Nothing is written to the search paths here, so these are the game's own missions. Each one
    // of category 1 becomes the current mission in turn, and the arrow must be at an element with
    // the hub's screen tag, 100. A failure names the mission.
    enterHub();
    for (const pugi::xml_node& mission : tutorial().missionDocument().document_element().children()) {
        if (mission.child("category").text().as_int() != 1)
            continue;
        setMission(mission.child("id").text().as_int(), 1);
        tutorial().setArrow(runningScene());
        tutorial().processTutorialMission();
        EXPECT_EQ(tutorial().arrowHolder()->screenTag(), 100) << tutorial().currentMissionId();
    }
}
