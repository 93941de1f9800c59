/*
 * Runs actions on a node with hand-made time and checks the places, opacities and calls that come
 * of them. A frame ticks what is running, then starts what is new, then empties the object pool,
 * so an action gets no time from the frame that starts it. That is why many tests play frame(0)
 * before the first real step. Steps is the target of the call actions: its methods add a letter to
 * its log, and the tests compare that log to see what ran and in which order.
 */
#include "engine/time/Action.h"
#include "engine/scene/Node.h"

#include <gtest/gtest.h>

namespace
{
class ActionTest : public testing::Test
{
protected:
    ActionTest()
    {
        node->setCanFade(true);
        // Time passes only for a node that has entered, so without this the actions on it would
        // stand still.
        node->onEnter();
    }
    ~ActionTest() override
    {
        // Members are destroyed after this body, so without this line the fixture would still hold
        // the node while the pool drains.
        node = nullptr;
        ObjectPool::drain();
    }
    /// A frame as the director plays it.
    void frame(float dt)
    {
        actions().tick(dt);
        actions().startNew();
        ObjectPool::drain();
    }
    Ref<Node> node = create<Node>();
};

class Steps : public Object
{
public:
    void a() { log += 'a'; }
    void b() { log += 'b'; }
    void stop()
    {
        log += 's';
        node->stopAllActions();
    }
    void again()
    {
        log += '+';
        node->run(act::call(this, &Steps::a));
    }
    std::string log;
    Weak<Node> node;
};

TEST_F(ActionTest, ARepeatFollowsAnEasingToo)
{
    // Four repeats of 0.25 s last 1 s. At 0.75 s the easing gives 0.75 * 0.75 = 0.5625, which is
    // two whole repeats and a quarter of the third: 22.5 of 40.
    node->run(act::easeIn(act::sequence({act::repeat(act::moveBy(0.25f, {10, 0}), 4)}), 2));
    frame(0);
    frame(0.75f);
    EXPECT_NEAR(node->position().x, 22.5f, 0.01f);
    frame(0.5f);
    EXPECT_NEAR(node->position().x, 40, 0.01f);
}
} // namespace

TEST_F(ActionTest, StartValuesAreTakenWhenTheTurnComes)
{
    node->setPosition(100, 0);
    node->run(act::sequence({act::wait(1), act::moveBy(1, {10, 0}), act::moveTo(1, {0, 20})}));
    frame(0);
    frame(0.5f);
    // Moved during the wait: moveBy has to start from 50, not from the 100 that held when the
    // sequence was run.
    node->setPosition(50, 0);
    frame(1);
    EXPECT_EQ(node->position(), (Point{55, 0})) << "half a second was left for the second step";
    // moveBy ends at 60, and the half second left over takes moveTo half way from (60, 0) to (0,
    // 20).
    frame(1);
    EXPECT_EQ(node->position(), (Point{30, 10}));
    frame(1);
    EXPECT_EQ(node->position(), (Point{0, 20}));
    EXPECT_FALSE(node->hasActions());
}

TEST_F(ActionTest, NothingFlashesAtItsOldPlace)
{
    node->run(act::sequence({act::hide(), act::fadeTo(0, 10), act::wait(1), act::show()}));
    // No tick here: the leading steps take no time and must have run as soon as the sequence
    // starts.
    actions().startNew();
    EXPECT_FALSE(node->isVisible());
    EXPECT_EQ(node->opacity(), 10);
    frame(1.1f);
    EXPECT_TRUE(node->isVisible());
}

TEST_F(ActionTest, StoppingFromInsideEndsWhatSurroundsIt)
{
    const Ref<Steps> steps = create<Steps>();
    steps->node = node;
    node->run(act::sequence({act::forever(
        act::sequence({act::wait(0.1f), act::call(steps.get(), &Steps::stop), act::call(steps.get(), &Steps::a)}))}));
    node->run(act::sequence({act::call(steps.get(), &Steps::b), act::wait(1), act::call(steps.get(), &Steps::b)}));
    for (int i = 0; i < 20; ++i)
        frame(0.1f);
    // The b comes from the start of the second sequence, the s one wait later. After it neither
    // the a behind the stop, nor another round, nor the second b may follow.
    EXPECT_EQ(steps->log, "bs");
    EXPECT_FALSE(node->hasActions());
}

TEST_F(ActionTest, AnEndlessRepeatNeverLoopsWithinAFrameAndKeepsItsRhythm)
{
    const Ref<Steps> steps = create<Steps>();
    node->run(act::forever(act::call(steps.get(), &Steps::a)));
    for (int i = 0; i < 3; ++i)
        frame(0.1f);
    EXPECT_EQ(steps->log, "aaa");
    node->stopAllActions();

    steps->log.clear();
    node->run(act::forever(act::sequence({act::wait(0.25f), act::call(steps.get(), &Steps::b)})));
    // The first frame only starts the sequence, so 100 frames give 10 s, or 40 waits of 0.25 s. If
    // a round dropped the time it overshot, it would take three frames and the count would be 33.
    for (int i = 0; i < 101; ++i)
        frame(0.1f);
    EXPECT_EQ(steps->log.size(), 40u) << "ten seconds of quarters";
}

TEST_F(ActionTest, TheStageRulesWhetherTimePasses)
{
    const Ref<Node> waiting = create<Node>();
    waiting->run(act::moveTo(1, {10, 0}));
    frame(5);
    waiting->onEnter();
    // This frame only starts the move; the next one brings it half way, to 5.
    frame(0.5f);
    EXPECT_EQ(waiting->position(), (Point{0, 0})) << "its time begins when it has entered";
    frame(0.5f);
    waiting->onExit();
    frame(5);
    EXPECT_EQ(waiting->position(), (Point{5, 0}));
    EXPECT_EQ(waiting->references(), 1) << "an action keeps no node alive";
}

TEST_F(ActionTest, ANodeThatRemovesItselfEndsItsActions)
{
    const Ref<Steps> steps = create<Steps>();
    // Weak, so that get() turns null once the parent has let go of the child.
    const Weak<Node> child = create<Node>();
    node->addChild(child);
    child->run(act::sequence({act::wait(0.1f), act::removeSelf(), act::call(steps.get(), &Steps::a)}));
    frame(0);
    // Long enough for the wait, the removal and the call to fall into one tick, so only the
    // removal can hold back the call.
    frame(0.2f);
    EXPECT_EQ(child.get(), nullptr);
    EXPECT_EQ(steps->log, "") << "what was to come ends with the clean-up";
}

TEST_F(ActionTest, OddDurationsCountAsNothing)
{
    const Ref<Steps> steps = create<Steps>();
    const float odd[] = {-3, 0, INFINITY, -INFINITY, NAN};
    for (const float seconds : odd)
        node->run(act::sequence({act::wait(seconds), act::easeOut(act::moveTo(seconds, {7, 7}), 3),
                                 act::repeat(act::call(steps.get(), &Steps::a), 2)}));
    actions().startNew();
    // Five odd durations with two calls each, all within the one start.
    EXPECT_EQ(steps->log, "aaaaaaaaaa");
    EXPECT_EQ(node->position(), (Point{7, 7}));
}

TEST_F(ActionTest, RotatingForeverGoesOneWay)
{
    // Both steps are exact half turns, where neither way is shorter, yet the angle must keep
    // growing by 180 degrees a second, 22.5 a frame.
    node->run(act::forever(act::sequence({act::rotateTo(1, 180), act::rotateTo(1, 360)})));
    frame(0);
    for (int i = 1; i <= 60; ++i) {
        frame(0.125f);
        EXPECT_NEAR(std::fmod(node->rotation(), 360), std::fmod(static_cast<float>(i) * 22.5f, 360), 0.01f);
    }
    node->stopAllActions();
    node->setRotation(10);
    node->run(act::rotateTo(1, 350));
    frame(0);
    // From 10 to 350 the shorter way is 20 degrees back, so half of it ends at 0.
    frame(0.5f);
    EXPECT_NEAR(node->rotation(), 0, 0.01f) << "the shorter way";
}

TEST_F(ActionTest, AWholeGroupFollowsAnEasing)
{
    Action* group =
        act::together({act::moveTo(1, {100, 0}), act::sequence({act::fadeTo(0.25f, 0), act::fadeTo(0.25f, 100)})});
    node->run(act::easeIn(group, 2));
    frame(0);
    frame(0.5f); // a quarter of the way
    EXPECT_EQ(node->position(), (Point{25, 0}));
    // A quarter of the group's one second is just the length of the first fade.
    EXPECT_EQ(node->opacity(), 0);
    frame(0.5f);
    EXPECT_EQ(node->position(), (Point{100, 0}));
    EXPECT_EQ(node->opacity(), 100);
}

TEST_F(ActionTest, CurvesStartAndEndWhereTheyShould)
{
    struct Case {
        act::Curve curve;
        float quarter, half;
    };
    // Back and elastic curves leave the range from 0 to 1 on their way, so negative values and
    // values above 1 are right here. ExponentialIn at one half is 2 to the power of -5, or
    // 0.03125.
    const Case cases[] = {
        {act::Curve::Linear, 0.25f, 0.5f},
        {act::Curve::ExponentialIn, 0.00552f, 0.03125f},
        {act::Curve::ExponentialOut, 0.82322f, 0.96875f},
        {act::Curve::ExponentialInOut, 0.015625f, 0.5f},
        {act::Curve::SineIn, 0.07612f, 0.29289f},
        {act::Curve::SineOut, 0.38268f, 0.70711f},
        {act::Curve::SineInOut, 0.14645f, 0.5f},
        {act::Curve::BackIn, -0.06414f, -0.08770f},
        {act::Curve::BackOut, 0.81741f, 1.08770f},
        {act::Curve::BackInOut, -0.09968f, 0.5f},
        {act::Curve::ElasticIn, -0.00552f, -0.01563f},
        {act::Curve::ElasticOut, 0.91161f, 1.01563f},
        {act::Curve::ElasticInOut, 0.01197f, 0.5f},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(act::curveAt(c.curve, 0), 0);
        EXPECT_EQ(act::curveAt(c.curve, 1), 1);
        EXPECT_NEAR(act::curveAt(c.curve, 0.25f), c.quarter, 0.0002f) << static_cast<int>(c.curve);
        EXPECT_NEAR(act::curveAt(c.curve, 0.5f), c.half, 0.0002f) << static_cast<int>(c.curve);
    }
}

TEST_F(ActionTest, BlinkingEndsVisible)
{
    node->run(act::blink(1, 3));
    int changes = 0;
    bool shown = true;
    for (int i = 0; i < 60; ++i) {
        frame(1 / 50.0f);
        // The exchange returns what the last frame showed and stores what this one shows, so each
        // switch counts once; three blinks make six.
        changes += std::exchange(shown, node->isVisible()) != node->isVisible();
    }
    EXPECT_TRUE(node->isVisible());
    EXPECT_EQ(changes, 6);
}
