/*
 * Looks after the node that shows an entity: one given to keepOwnEntity leaves its parent when the
 * entity is destroyed, one merely set stays.
 */
#include "warprocess/VeskWarEntity.h"

#include "engine/Sprite.h"
#include "warprocess/VeskWarEntityManager.h"

VeskWarEntity::~VeskWarEntity()
{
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

const VeskWarEntityRoundData& VeskWarEntity::rounds() const
{
    // Static, so that the returned reference stays valid for an entity without a manager.
    static const VeskWarEntityRoundData kNone;
    return mManager ? mManager->rounds() : kNone;
}
