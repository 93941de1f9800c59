/*
 * Ties a battle entity to its node, its components and its manager. Until the manager has taken it
 * in, its messages go nowhere and its rounds are empty.
 */
#include "warprocess/actors/VeskWarEntity.h"

#include "engine/drawing/Sprite.h"
#include "engine/time/Action.h"
#include "warprocess/actors/VeskWarEntityManager.h"

VeskWarEntity::~VeskWarEntity()
{
    // A node handed in by `setEntity` alone belongs to someone else and stays on the stage.
    if (mOwnsEntity && mEntity)
        mEntity->removeFromParent();
}

Node* VeskWarEntity::makeEntity()
{
    keepOwnEntity(create<Sprite>());
    return mEntity;
}

void VeskWarEntity::keepOwnEntity(Node* node)
{
    mEntity = node;
    mOwnsEntity = true;
}

void VeskWarEntity::sendBroadcastMessage(int id)
{
    if (mManager)
        mManager->invokeBroadcastMessage({id, this});
}

void VeskWarEntity::delayCall(const Callback<>& call, float delay)
{
    if (mEntity)
        mEntity->run(act::sequence({act::wait(delay), act::callBack(call)}));
}

void VeskWarEntity::addComponent(std::unique_ptr<KvEntityComponent> component)
{
    // The limit must be raised before the first component comes; one that is refused is destroyed
    // with the parameter.
    if (component && mComponents.size() < mMostComponents)
        mComponents.push_back(std::move(component));
}

const VeskWarEntityRoundData& VeskWarEntity::rounds() const
{
    // One shared empty object, so that a reference can be returned even without a manager.
    static const VeskWarEntityRoundData kNone;
    return mManager ? mManager->rounds() : kNone;
}
