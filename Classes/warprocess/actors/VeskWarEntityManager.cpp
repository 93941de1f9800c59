/*
 * Runs a battle on two linked schedulers: after a short wait the main one ticks a private one each
 * frame, and that one calls the update with time scaled by the war speed. Each update moves the
 * clock, derives the round from it, updates the entities, then the camera, then the views. The
 * entity list owns its members, while the maps by name and by fleet key hold plain pointers into
 * it. The stopped flag guards both ends, so a second start or a second end does nothing.
 */
#include "warprocess/actors/VeskWarEntityManager.h"

#include "engine/drawing/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/time/Action.h"
#include "kv/KvEntityManager.h"
#include "warprocess/actors/VeskWarEntityAssetManager.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/actors/VeskWarEntityFleet.h"

namespace
{
// Counted on the main scheduler, so the war speed neither stretches nor pauses this wait.
constexpr float kBeforeClock = 0.2f;
constexpr float kAfterWar = 0.1f;
} // namespace

VeskWarEntityManager* VeskWarEntityManager::getInstance()
{
    // The Ref itself is allocated and never deleted, so no destructor runs at process exit, when
    // other statics may already be gone.
    static auto* instance =
        new Ref<VeskWarEntityManager>(create<VeskWarEntityManager>()); // lives as long as the process
    return *instance;
}

VeskWarEntityManager::VeskWarEntityManager() : mScheduler(create<Scheduler>()), mCamera(create<VeskWarEntityCamera>())
{
}

void VeskWarEntityManager::addEntity(VeskWarEntity* entity)
{
    entity->mManager = this;
    mEntities.emplace_back(entity);
}

void VeskWarEntityManager::addEntity(VeskWarEntity* entity, const std::string& name)
{
    // An entity whose name is taken is still added and updated below; it just can't be found by
    // name.
    mNames.emplace(name, entity);
    addEntity(entity);
}

void VeskWarEntityManager::addEntityActor(VeskWarEntityActor* actor)
{
    addEntity(actor);
    // A later fleet with the same side and id takes over the key, while both stay in the entity
    // list.
    if (auto* fleet = dynamic_cast<VeskWarEntityFleet*>(actor))
        mFleets[{fleet->getSideId(), fleet->getFleetId()}] = fleet;
}

VeskWarEntityFleet* VeskWarEntityManager::getFleet(const WarFleetKey& key) const
{
    auto found = mFleets.find(key);
    return found == mFleets.end() ? nullptr : found->second;
}

VeskWarEntity* VeskWarEntityManager::getEntityBy(const std::string& name) const
{
    auto found = mNames.find(name);
    return found == mNames.end() ? nullptr : found->second;
}

void VeskWarEntityManager::setNodeWarContainer(Node* node)
{
    mWarContainer = node;
    mCamera->setNodeWarContainer(node);
    VeskWarEntityAssetManager::getInstance()->setParent(node);
    KvEntityManager::getInstance()->mContainer = node;
}

void VeskWarEntityManager::startWarScheduleWithEndMessageSelector(const Callback<>& end)
{
    mEnd = end;
    startWarSchedule();
}

void VeskWarEntityManager::startWarSchedule()
{
    if (!mStopped)
        return;
    // Cleared before the wait begins, so a second start within it can't schedule the clock twice.
    mStopped = false;
    prepareEntitys();
    mainScheduler().once(Callback<float>(this, &VeskWarEntityManager::onEndIntoEntitys), kBeforeClock);
}

void VeskWarEntityManager::prepareEntitys()
{
    // Set first, because entities read the rounds while they prepare, as a state does to work out
    // its life.
    mRounds.duration = mDuration;
    // Looping by index with the size read anew lets an entity add others while it prepares; they
    // are reached too.
    for (size_t i = 0; i < mEntities.size(); ++i)
        mEntities[i]->prepareBeforeStart();
}

void VeskWarEntityManager::onEndIntoEntitys(float)
{
    if (mStopped)
        return;
    mainScheduler().everyFrame(Callback<float>(mScheduler.get(), &Scheduler::tick));
    mScheduler->everyFrame(Callback<float>(this, &VeskWarEntityManager::update));
    // Puts the war speed back in force if a time scale was set on its own before.
    setTimeScale(mSpeed);
}

void VeskWarEntityManager::setWarSpeed(float speed)
{
    mSpeed = speed;
    setTimeScale(speed);
    mCamera->setFastForward(isStateFastForward());
}

void VeskWarEntityManager::update(float dt)
{
    mClock += dt;
    renderer().drawAnew(); // nobody touches a battle, and everybody looks
    mCamera->beginExtent();
    mRounds.current = mRounds.getRoundByWartime(mClock);
    updateEntityActors(mClock);
    mCamera->updateCamera(isSideWipedOut()); // it would close in on the empty middle of the field
    // Views follow once the camera has moved, so that they are placed for this frame's view and
    // not the last one's.
    for (size_t i = 0; i < mEntities.size(); ++i)
        mEntities[i]->viewMoved();
    if (mDuration < mClock)
        onEndWar();
}

// Two passes, so that in the second one each entity finds all the others already moved to the same
// time.
void VeskWarEntityManager::updateEntityActors(float time)
{
    for (size_t i = 0; i < mEntities.size(); ++i) {
        mEntities[i]->beforeUpdateEntity(time);
        mEntities[i]->updateEntity(time);
    }
    for (size_t i = 0; i < mEntities.size(); ++i) {
        mEntities[i]->lateUpdateEntity(time);
        mEntities[i]->updateComponents(time);
    }
}

void VeskWarEntityManager::invokeBroadcastMessage(const VeskEntityMessageObject& message)
{
    for (size_t i = 0; i < mEntities.size(); ++i)
        mEntities[i]->onBroadcastMessage(message);
}

void VeskWarEntityManager::onEndWar()
{
    endWarSchedule();
    mSpeed = 1;
}

// Index 0 is side 1, index 1 the other. If both came and only side 1 has a fleet left, `came` is
// {1, 1} and `stands` {1, 0}, which gives true. A side that never had a fleet doesn't count as
// wiped out.
bool VeskWarEntityManager::isSideWipedOut() const
{
    bool came[2] = {}, stands[2] = {};
    for (const auto& [key, fleet] : mFleets) {
        came[key.side != 1] = true;
        stands[key.side != 1] |= !fleet->isEliminatedAt(mClock);
    }
    return came[0] != stands[0] || came[1] != stands[1];
}

void VeskWarEntityManager::stopClock()
{
    mStopped = true;
    mainScheduler().cancel(Callback<float>(this, &VeskWarEntityManager::onEndIntoEntitys));
    mainScheduler().cancel(Callback<float>(mScheduler.get(), &Scheduler::tick));
    mScheduler->cancel(Callback<float>(this, &VeskWarEntityManager::update));
}

void VeskWarEntityManager::endWarSchedule()
{
    if (mStopped)
        return;
    stopClock();
    // Emptied before use, so the callback runs once and can't leak into the next war. The wait
    // runs on the scene, not on the stopped war clock.
    const Callback<> end = std::exchange(mEnd, {});
    if (end && runningScene())
        runningScene()->run(act::sequence({act::wait(kAfterWar), act::callBack(end)}));
}

void VeskWarEntityManager::abandonWarSchedule()
{
    mEnd = {};
    stopClock();
}

void VeskWarEntityManager::clearAllEntity()
{
    mCamera->clearAllTargetEntity();
    for (size_t i = 0; i < mEntities.size(); ++i)
        mEntities[i]->clearEntity();
    // The maps go before the list, which may hold the last references to what they point to.
    mFleets.clear();
    mNames.clear();
    mEntities.clear();
}

void VeskWarEntityManager::resetManager()
{
    // The clock must stop first, or an update could run on entities that are being cleared.
    abandonWarSchedule();
    mClock = mDuration = 0;
    mSpeed = 1;
    clearAllEntity();
    mCamera->resetEntity();
    VeskWarEntityAssetManager::getInstance()->resetAssetManager();
    KvEntityManager::getInstance()->resetManager();
    mWarContainer = nullptr;
    mRounds = {};
}

void VeskWarEntityManager::clearManager()
{
    VeskWarEntityAssetManager::getInstance()->clearAllAsset();
    KvEntityManager::getInstance()->clearAllEntity();
}
