/*
 * Keeps a stack of scenes and runs the steps of a frame in a fixed order. Pushing, popping and
 * replacing only alter the stack and raise a flag; the next frame starts by acting on it, when the
 * old scene leaves the stage and the new top enters. Design size and pixels together give the size
 * that stacked scenes are refitted to.
 */
#include "engine/scene/Director.h"

#include "engine/controls/Touches.h"
#include "engine/scene/ResizeRules.h"
#include "engine/services/Http.h"
#include "engine/services/MainQueue.h"
#include "engine/time/Action.h"

#include <algorithm>

Scene::Scene()
{
    setContentSize(windowSize());
    setPlacedByCorner(true);
}

// A null screen gives null, which `replace()` and `push()` ignore. Nothing references the new
// scene yet, so it must be stacked before the pool is drained.
Scene* Scene::holding(Node* screen, int tag)
{
    if (!screen)
        return nullptr;
    Scene* scene = create<Scene>();
    scene->setTag(tag);
    scene->addChild(screen);
    return scene;
}

Director& director()
{
    static Director instance;
    return instance;
}

void Director::replace(Scene* scene)
{
    if (!scene)
        return;
    const Ref<Scene> held = scene;
    if (!mStack.empty()) {
        mLeaving.push_back(mStack.back());
        mStack.pop_back();
    }
    mStack.push_back(held);
    mChanged = true;
}

void Director::push(Scene* scene)
{
    if (!scene)
        return;
    mStack.emplace_back(scene);
    mChanged = true;
}

void Director::pop()
{
    // Raised even for an empty stack, so that the next frame calls `end()`.
    mChanged = true;
    if (mStack.empty())
        return;
    mLeaving.push_back(mStack.back());
    mStack.pop_back();
}

void Director::popToRoot()
{
    while (mStack.size() > 1)
        pop();
}

void Director::end()
{
    mEnding = true;
}

bool Director::isOnStack(const Node* scene) const
{
    return std::find(mStack.begin(), mStack.end(), scene) != mStack.end();
}

void Director::applyChanges()
{
    if (!std::exchange(mChanged, false))
        return;
    if (mStack.empty()) // the last scene stays for the last frame
        return end();
    const Ref<Scene> old = mRunning;
    auto top = [&] { return mStack.empty() ? Ref<Scene>() : mStack.back(); };
    if (old && old != top())
        old->leaveStage(); // still the running scene while it exits

    // Swapped out first: a scene popped during `cleanUp()` joins `mLeaving`, not the list being
    // walked. One replaced by itself is still stacked and keeps its state.
    std::vector<Ref<Scene>> leaving;
    leaving.swap(mLeaving);
    for (const Ref<Scene>& scene : leaving)
        if (!isOnStack(scene))
            scene->cleanUp();

    mRunning = top();
    if (mRunning)
        mRunning->enterStage();
}

void Director::setDesign(Size design, FitPolicy policy)
{
    mDesign = design;
    mPolicy = policy;
    fit();
}

void Director::setPixels(Size pixels)
{
    if (pixels.width < 1 || pixels.height < 1)
        return;
    mPixels = pixels;
    fit();
}

void Director::fit()
{
    // A 960x720 design on 1920x1080 pixels becomes 960x540 with a fixed width, otherwise 1280x720.
    if (mPolicy == FitPolicy::FixedWidth)
        mSize = {mDesign.width, mDesign.width * mPixels.height / mPixels.width};
    else
        mSize = {mDesign.height * mPixels.width / mPixels.height, mDesign.height};
    for (const Ref<Scene>& scene : mStack)
        refit(*scene, mSize);
}

void Director::frame(float dt, const std::function<void()>& draw)
{
    mainScheduler().mFrameBegun = true;
    applyChanges();
    mainScheduler().mFrameBegun = false;
    mainScheduler().tick(dt);
    actions().tick(dt);
    touches().deliver();
    http().deliverOne();
    drainMainQueue();
    actions().startNew();
    if (draw)
        draw();
    // Last, so that whatever was released during the frame outlives the drawing.
    ObjectPool::drain();
}

void Director::clear()
{
    if (const Ref<Scene> old = mRunning) {
        old->leaveStage();
        old->cleanUp();
    }
    mRunning = nullptr;
    // The stack is emptied before the loop, so `cleanUp()` can't alter what is being walked.
    for (const Ref<Scene>& scene : std::vector<Ref<Scene>>(std::exchange(mStack, {})))
        scene->cleanUp();
    mLeaving.clear();
    mChanged = mEnding = false;
    ObjectPool::drain();
}
