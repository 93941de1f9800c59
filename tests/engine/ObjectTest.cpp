/*
 * Checks how long an object lives: a dropped object stays until the pool is drained, a weak
 * reference or callback does not keep it, and a holding callback does. Counted keeps the number of
 * living objects in the test's own variable, which can still be read after they are gone.
 */
#include "engine/objects/Callback.h"

#include <gtest/gtest.h>

namespace
{
struct Counted : Object {
    explicit Counted(int* alive) : alive(alive) { ++*alive; }
    ~Counted() override { --*alive; }
    void dropHolder()
    {
        *holder = nullptr;
        ++*alive; // still our own memory: the pool keeps us until the frame ends
        --*alive;
    }
    int* alive;
    Ref<Counted>* holder = nullptr;
};

TEST(ObjectTest, LivesToTheEndOfTheFrameInWhichItLosesItsLastReference)
{
    int alive = 0;
    Ref<Counted> holder = create<Counted>(&alive);
    Weak<Counted> watcher = holder;
    holder->holder = &holder;
    // Draining takes away the pool's own reference to the new object, which leaves the holder's as
    // the only one.
    ObjectPool::drain();
    EXPECT_EQ(holder->references(), 1);

    Callback<>(holder.get(), &Counted::dropHolder)();
    EXPECT_EQ(alive, 1);
    EXPECT_TRUE(watcher);
    ObjectPool::drain();
    EXPECT_EQ(alive, 0);
    EXPECT_FALSE(watcher);
}

TEST(ObjectTest, ACallbackIsSilentOnceItsTargetIsGoneUnlessItHoldsIt)
{
    int alive = 0;
    auto* target = create<Counted>(&alive);
    int calls = 0;
    Callback<int> weak(target, [&](int n) { calls += n; });
    {
        // The holding copy carries the target through the drain, so the call with 2 counts. After
        // the block the target goes, and the call with 4 adds nothing.
        Callback<int> holding = weak.holding();
        ObjectPool::drain();
        EXPECT_EQ(alive, 1);
        weak(2);
    }
    ObjectPool::drain();
    weak(4);
    EXPECT_EQ(calls, 2);
    EXPECT_EQ(alive, 0);
}
} // namespace
