/*
 * Runs a scene graph frame by frame through the director and the main scheduler, and checks that
 * enters, exits, scene changes and timers stay in step when callbacks change the tree in the
 * middle of a walk. The fixture owns a root scene and keeps a reference to each actor made through
 * add, so its counters can be read after the tree has let go of it. start puts the root on the
 * stage and plays one frame; from then on a node added below it enters at once. Scene changes wait
 * for the next frame, so a test asks for them first and then calls frame.
 */
#include "engine/scene/Director.h"
#include "engine/services/Notices.h"

#include <gtest/gtest.h>

namespace
{
/// Counts its enters and exits and does something in the middle of one of them.
struct Actor : Node {
    // Both hooks run after the base class has done its part, so they see a node that has already
    // entered or left.
    std::function<void()> entering, exiting;
    int enters = 0, exits = 0;
    void onEnter() override
    {
        ++enters;
        Node::onEnter();
        if (entering)
            entering();
    }
    void onExit() override
    {
        ++exits;
        Node::onExit();
        if (exiting)
            exiting();
    }
    // A running actor has one enter more than exits, such as 2 and 1; off the stage the two are
    // equal.
    bool balanced() const { return enters == exits + (isRunning() ? 1 : 0); }
};

struct NodeTest : testing::Test {
    NodeTest() { root = create<Scene>(); }
    ~NodeTest() override
    {
        director().clear();
        root = nullptr;
        ObjectPool::drain();
    }
    Actor* add(Node* parent)
    {
        // The pool holds a new actor only until it is drained. The reference in all keeps the raw
        // pointer valid for the rest of the test.
        auto* actor = create<Actor>();
        parent->addChild(actor);
        all.emplace_back(actor);
        return actor;
    }
    void start()
    {
        director().run(root);
        director().frame(0.01f);
    }
    void expectBalanced()
    {
        for (const Ref<Actor>& actor : all)
            EXPECT_TRUE(actor->balanced()) << actor->enters << " enters, " << actor->exits << " exits";
    }
    Ref<Scene> root;
    std::vector<Ref<Actor>> all;
};

TEST_F(NodeTest, EachEnterHasItsExitWhateverHappensDuringTheWalk)
{
    Actor* parent = add(root);
    Actor *first = add(parent), *second = add(parent), *third = add(parent);
    Actor* late = nullptr;
    first->entering = [&] {
        second->removeFromParent(); // a neighbour that has not entered yet
        first->removeFromParent();  // itself
        late = add(parent);         // enters inside addChild, not once more by the walk
        EXPECT_TRUE(late->isRunning());
        parent->addChild(third); // moved within the same parent
    };
    // This fires when parent is taken off further down: parent is then removed a second time while
    // its first removal is still under way.
    third->exiting = [&] { parent->removeFromParent(); };
    start();
    EXPECT_EQ(first->enters, 1);
    EXPECT_EQ(second->enters, 0);
    EXPECT_EQ(late->enters, 1);
    EXPECT_TRUE(third->isRunning());

    third->entering = [&] { parent->removeFromParent(); }; // takes the whole branch off in the middle of its enter
    parent->removeFromParent();
    root->addChild(parent);
    EXPECT_FALSE(parent->isRunning());
    expectBalanced();

    // The new scene makes root leave, so what is still on the stage must count its exit now.
    director().replace(create<Scene>());
    director().frame(0.01f);
    expectBalanced();
}

TEST_F(NodeTest, ANodeThatMovesOnWhileItIsMovedEndsWithOneParent)
{
    Actor *moved = add(root), *goal = add(root), *refuge = add(root);
    start();
    moved->exiting = [&] {
        // Without the limit to the first exit, a later exit would send the node back to refuge
        // again.
        if (moved->exits == 1)
            refuge->addChild(moved);
    };
    goal->addChild(moved);
    // Which parent wins is left open. A sum of 2 would mean two parents, 0 a lost node.
    EXPECT_EQ(goal->children().size() + refuge->children().size(), 1u);
    EXPECT_TRUE(moved->isRunning());
    expectBalanced();
    // The hook refers to locals of this test, and the fixture clears the director after they are
    // gone.
    moved->exiting = nullptr;
}

TEST_F(NodeTest, NoNodeGetsInsideItself)
{
    Actor *child = add(root), *parent = add(root);
    start();
    // On its way into parent, child takes parent in as its own child. If both moves went through,
    // each would be inside the other.
    child->exiting = [&] { child->addChild(parent); };
    parent->addChild(child);
    EXPECT_FALSE(child->isInside(child));
    child->exiting = nullptr;
}

TEST_F(NodeTest, SceneChangesOfOneCallbackAddUp)
{
    start();
    Ref<Scene> second = create<Scene>(), third = create<Scene>(), last = create<Scene>();
    Actor* onSecond = add(second);
    Actor* onThird = add(third);
    Actor* onRoot = add(root);
    // While root's nodes leave, the director must still name root as the running scene.
    onRoot->exiting = [&] { EXPECT_EQ(runningScene(), root); };

    // Two pushes before one frame count as one change: root stays until the frame, then third
    // enters, and second lies in the stack without ever having entered.
    director().push(second);
    director().push(third);
    EXPECT_EQ(runningScene(), root);
    director().frame(0.01f);
    EXPECT_EQ(runningScene(), third);
    EXPECT_EQ(onSecond->enters, 0);

    // The stack is root, second, third. Going back leaves root, which last then replaces, so one
    // scene remains.
    director().popToRoot();
    director().replace(last);
    director().frame(0.01f);
    EXPECT_EQ(runningScene(), last);
    EXPECT_EQ(director().stackSize(), 1);
    EXPECT_EQ(onRoot->enters, 1); // neither uncovered on the way, nor left a second time
    EXPECT_EQ(onThird->exits, 1);
    expectBalanced();
}

TEST_F(NodeTest, ChildrenKeepTheOrderOfDepthThenInsertion)
{
    Actor *a = add(root), *b = add(root), *c = add(root);
    c->setZ(-1);
    // Going to 5 and back to 0 must not put a behind b: among equal depths the order of insertion
    // counts, not that of the latest change.
    a->setZ(5);
    a->setZ(0);
    std::vector<Node*> order;
    for (const Ref<Node>& child : root->children())
        order.push_back(child);
    EXPECT_EQ(order, (std::vector<Node*>{c, a, b}));
}

TEST_F(NodeTest, PlacesTurnClockwiseAboutTheAnchor)
{
    Actor* node = add(root);
    node->setContentSize({100, 50});
    node->setAnchor(0.5f, 0.5f);
    node->setPosition(200, 100);
    node->setRotation(90);
    // The corner lies at (-50, -25) from the anchor. A clockwise quarter turn takes (x, y) to (y,
    // -x), here (-25, 50), and adding (200, 100) gives (175, 150).
    const Point corner = node->toWorld({0, 0});
    EXPECT_NEAR(corner.x, 175, 0.01f);
    EXPECT_NEAR(corner.y, 150, 0.01f);
    EXPECT_NEAR(node->toLocal(corner).x, 0, 0.01f);
    node->setPlacedByCorner(true);
    node->setRotation(0);
    EXPECT_EQ(node->toWorld({0, 0}), (Point{200, 100}));
}

struct Ticker : Node {
    std::vector<float> calls;
    std::function<void()> then;
    void tick(float dt)
    {
        // The call is recorded before the hook runs, because the hook may drop the ticker.
        calls.push_back(dt);
        if (then)
            then();
    }
};

TEST_F(NodeTest, TimersKeepTheirRhythmAndWaitOffTheStage)
{
    start();
    Ref<Ticker> ticker = create<Ticker>();
    ticker->schedule(&Ticker::tick, 0.25f);
    director().frame(1);
    EXPECT_TRUE(ticker->calls.empty()); // has not entered yet
    root->addChild(ticker);
    // Calls fall due at 0.25, 0.5, 0.75 and 1.0 and come with the first frame that reaches them.
    // Counting 0.25 from the latest call instead would give only three: 0.3, 0.6 and 0.9.
    for (int i = 0; i < 10; ++i)
        director().frame(0.1f);
    EXPECT_EQ(ticker->calls.size(), 4u); // at 0.3, 0.5, 0.8 and 1.0
    EXPECT_NEAR(ticker->calls[1], 0.2f, 1e-4f);
    director().frame(2); // missed calls are dropped
    EXPECT_EQ(ticker->calls.size(), 5u);

    // Without clean-up the timer is kept, but a frame off the stage brings no call.
    ticker->removeFromParent(false);
    director().frame(1);
    root->addChild(ticker);
    EXPECT_EQ(ticker->calls.size(), 5u);
    ticker->removeFromParent(); // with clean-up the timer ends
    root->addChild(ticker);
    director().frame(1);
    EXPECT_EQ(ticker->calls.size(), 5u);
}

TEST_F(NodeTest, ATimerMayRescheduleItselfOrDestroyItsOwner)
{
    start();
    Ref<Ticker> ticker = create<Ticker>();
    const Callback<float> tick(ticker.get(), &Ticker::tick);
    // Each call asks for the next one from inside the scheduler's own walk; that one has to wait
    // for the following frame.
    ticker->then = [&] { mainScheduler().once(tick, 0); };
    mainScheduler().once(tick, 0);
    director().frame(0.1f);
    director().frame(0.1f);
    EXPECT_EQ(ticker->calls.size(), 2u); // never twice in one frame
    ticker->then = [&] { ticker = nullptr; };
    director().frame(0.1f);
    EXPECT_FALSE(mainScheduler().isScheduled(tick));
}

TEST_F(NodeTest, ADrivenSchedulerIsStillCalledWhenItsTimeStandsStill)
{
    Ref<Scheduler> war = create<Scheduler>();
    Ref<Ticker> ticker = create<Ticker>();
    mainScheduler().everyFrame(Callback<float>(war.get(), &Scheduler::tick));
    war->everyFrame(Callback<float>(ticker.get(), &Ticker::tick));
    // The factor applies to the time passed on: 0.5 times 0 is recorded as 0, and later 0.5 times
    // 2 as 1. The third frame adds nothing, since the second call has cancelled war.
    war->setTimeScale(0);
    director().frame(0.5f);
    war->setTimeScale(2);
    ticker->then = [&] { mainScheduler().cancelAll(war); };
    director().frame(0.5f);
    director().frame(0.5f);
    EXPECT_EQ(ticker->calls, (std::vector<float>{0, 1}));
}

TEST_F(NodeTest, ANodeThatIsRescuedOutOfAnExitStaysOnTheStage)
{
    Actor* leaving = add(root);
    Actor *first = add(leaving), *second = add(leaving);
    start();
    // second is moved to root while leaving is still sending its children off, so the rest of that
    // walk must not make it exit again.
    first->exiting = [&] { root->addChild(second); };
    leaving->removeFromParent();
    EXPECT_TRUE(second->isRunning());
    expectBalanced();
}

TEST_F(NodeTest, PoppingTheLastSceneEndsTheGameUnlessAnotherFollows)
{
    start();
    const Ref<Scene> next = create<Scene>();
    director().pop();
    // The push comes before the frame that would carry out the pop, so the stack is not empty when
    // it counts.
    director().push(next);
    director().frame(0.01f);
    EXPECT_FALSE(director().isEnding());
    EXPECT_FALSE(root->isRunning());

    director().pop();
    director().frame(0.01f);
    EXPECT_TRUE(director().isEnding());
    EXPECT_EQ(runningScene(), next);
}

TEST_F(NodeTest, AtOnceMeansAfterTheFirstPictureOfANewSceneAndAnyPointerCancels)
{
    struct Base : Actor {
        int ticks = 0;
        void tick(float) { ++ticks; }
    };
    struct Derived : Base {
    };
    auto* node = create<Derived>();
    root->addChild(node);
    node->entering = [&] { node->schedule(&Base::tick); };
    start();
    EXPECT_EQ(node->ticks, 0);
    director().frame(0.01f);
    // The timer was set through the node and is cancelled through a pair built from a Derived
    // pointer; both must name the same target.
    mainScheduler().cancel({node, &Base::tick});
    director().frame(0.01f);
    EXPECT_EQ(node->ticks, 1);
}
} // namespace
