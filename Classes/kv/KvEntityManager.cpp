/*
 * Hands out one sprite batch for each effect set, loading its sheet and hanging the batch in the
 * battle's container on first demand. Later requests find it in the map.
 */
#include "kv/KvEntityManager.h"

#include "engine/services/Log.h"

KvEntityManager* KvEntityManager::getInstance()
{
    static auto* instance = new KvEntityManager;
    return instance;
}

SpriteBatch* KvEntityManager::getEntityBatchNode(int set)
{
    SpriteBatch* batch = mBatchMap[set];
    return batch ? batch : addEntityBatchNode(set);
}

SpriteBatch* KvEntityManager::addEntityBatchNode(int set)
{
    const std::string sheet = format("img/eff_battle/entityset_%d", set);
    frames().load(sheet + ".plist", sheet + ".png");
    auto* batch = create<SpriteBatch>(sheet + ".png");
    mBatchMap[set] = batch;
    if (set % 2 == 0)
        batch->setBlend(Blend::Additive);
    // Higher sets are drawn over lower ones: set 3 gets order 1003.
    if (mContainer)
        mContainer->addChild(batch, set + 1000);
    return batch;
}

void KvEntityManager::clearAllEntity()
{
    // The map is emptied first, so the batches are taken down from a copy.
    for (const auto& [set, batch] : std::exchange(mBatchMap, {})) {
        if (batch) {
            batch->removeAllChildren();
            batch->removeFromParent();
        }
    }
}
