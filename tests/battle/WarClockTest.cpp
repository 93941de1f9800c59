/*
 * Runs the shared battle manager on simulated frames and checks what comes out of it. The fixture
 * puts a new scene into the director and resets the manager before and after each test; clock
 * tests move time through wait(), which feeds the director frames of 0.01 s. They start a schedule
 * and count its end messages, while the others give the same manager entities, a fleet or a camera
 * extent and read positions or zoom back.
 */
#include "engine/scene/Director.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/VeskWarEntityManager.h"

#include <gtest/gtest.h>

namespace
{
class WarClock : public testing::Test, public Object
{
protected:
    void SetUp() override
    {
        director().replace(create<Scene>());
        wait(0.01f);
        war->resetManager();
    }
    void TearDown() override
    {
        // The manager is shared by the tests, so entities or a running schedule left in it would
        // reach the next one.
        war->resetManager();
        director().clear();
    }
    void start(float duration)
    {
        war->setScheduleDuration(duration);
        war->startWarScheduleWithEndMessageSelector(Callback<>(this, &WarClock::onEnd));
    }
    void wait(float seconds)
    {
        // Rounding gives 19 frames for 0.19f even if the float product falls just below 19.
        for (int frame = 0; frame < std::lround(seconds * 100); ++frame)
            director().frame(0.01f);
    }
    void onEnd() { ++ends; }

    VeskWarEntityManager* war = VeskWarEntityManager::getInstance();
    int ends = 0;
};

TEST_F(WarClock, RunsAtWarSpeedAndReportsItsEndOnce)
{
    start(2.1f);
    wait(0.19f);
    EXPECT_EQ(war->getWarTime(), 0);
    wait(1.02f);
    EXPECT_NEAR(war->getWarTime(), 1.0f, 0.03f);
    // Speed 0 holds the war time at about 1.0. At speed 5, 0.24 s adds 1.2, which passes the
    // duration of 2.1 and stops the clock before the end is reported.
    war->setWarSpeed(0);
    wait(1);
    EXPECT_NEAR(war->getWarTime(), 1.0f, 0.03f);
    war->setWarSpeed(5);
    wait(0.24f);
    EXPECT_TRUE(war->isStopped());
    EXPECT_EQ(ends, 0);
    wait(0.2f);
    war->endWarSchedule();
    wait(0.2f);
    EXPECT_EQ(ends, 1);
}

TEST_F(WarClock, ABattleThatIsLeftTellsNobodyAndTheNextOneStarts)
{
    start(1);
    war->abandonWarSchedule();
    wait(1.5f);
    EXPECT_EQ(ends, 0);
    start(1);
    wait(1.5f);
    EXPECT_EQ(ends, 1);
}

TEST_F(WarClock, EntitiesHearEachOtherAndTheirComponentsRunOnWarTime)
{
    struct Listener : VeskWarEntity {
        void onBroadcastMessage(const VeskEntityMessageObject& message) override { heard = message; }
        VeskEntityMessageObject heard;
    };
    struct Drift : KvEntityComponent {
        void update(float time) override { mEntity->setPosition(mEntity->position().x + 1, time); }
    };
    auto *first = create<Listener>(), *second = create<Listener>();
    war->addEntity(first, "twin");
    war->addEntity(second, "twin");
    EXPECT_EQ(war->getEntityBy("twin"), first);
    second->sendBroadcastMessage(7);
    EXPECT_EQ(first->heard.id, 7);
    EXPECT_EQ(first->heard.sender, second);

    second->makeEntity();
    // With room for one component, x grows by 1 per update and reaches 2; a second Drift would
    // make it 4. The y of 5 is 2 + 3, so components get the total war time, not the step.
    second->setComponentMaxCount(1);
    for (int i = 0; i < 2; ++i)
        second->addComponent(std::make_unique<Drift>());
    war->update(2);
    war->update(3);
    EXPECT_EQ(second->getEntity()->position(), (Point{2, 5}));
}

TEST_F(WarClock, AFleetMovesOneStageARound)
{
    auto* fleet = create<VeskWarEntityFleet>();
    fleet->initWithData(2, 11, 1101);
    fleet->setStartPosition({1000, 500});
    // One stage is a hundredth of this way: 28 across and 7.2 down. Two stages put the fleet at
    // 944, 485.6.
    fleet->setMovePosition({1000 - 2800, 500 - 720});
    war->addEntityActor(fleet);
    EXPECT_EQ(war->getFleet({2, 11}), fleet);
    for (int round = 0; round <= 30; ++round)
        war->setRoundKeyframe(round, 10.0f * round);
    struct Case {
        float time;
        int round;
        float stages;
    };
    for (auto [time, round, stages] :
         {Case{0, 0, -1}, {0.25f, 0, -0.5f}, {0.6f, 0, 0}, {30, 3, 2}, {39, 3, 3}, {251, 25, 20}}) {
        const Point place = fleet->getPositionAt(time, round);
        EXPECT_NEAR(place.x, 1000 - stages * 28, 0.1f) << time;
        EXPECT_NEAR(place.y, 500 - stages * 7.2f, 0.1f) << time;
    }
}

TEST_F(WarClock, TheFarViewTakesInEveryLivingFleet)
{
    VeskWarEntityCamera* camera = war->getActiveCamera();
    const float width = windowSize().width;
    const Ref<Node> field = create<Node>();
    field->setContentSize({width, 640});
    camera->setNodeWarContainer(field);
    // Losing the left side moves that edge from -300 to 100, yet the zoom stays, because the right
    // edge alone still asks for 300 on both sides.
    for (const float lost : {0, 400}) { // on the left side only
        camera->beginExtent();
        camera->widenExtent(lost - 300, width + 300);
        camera->updateCamera();
        EXPECT_FLOAT_EQ(camera->getFarZoom(), width / (width + 600));
    }
    camera->beginExtent(); // all are lost
    camera->updateCamera();
    EXPECT_FLOAT_EQ(camera->getFarZoom(), width / (width + 600));
}
} // namespace
