#pragma once

#include "engine/drawing/SpriteBatch.h"

#include <map>

namespace pugi
{
class xml_node;
}

/// The batches that a battle's effects are drawn in, one for each sheet of effects. Even sets are additive.
class KvEntityManager
{
public:
    virtual ~KvEntityManager() = default;
    static KvEntityManager* getInstance();

    /// Made when it is first asked for.
    SpriteBatch* getEntityBatchNode(int set);
    SpriteBatch* addEntityBatchNode(int set);
    /// Forgets the batches and leaves them where they are.
    void resetManager() { mBatchMap.clear(); }
    void clearAllEntity();
    void cookEntity(const pugi::xml_node&, Node*) {}

    /// Where new batches go; the battle sets it.
    Weak<Node> mContainer;

private:
    std::map<int, Weak<SpriteBatch>> mBatchMap;
};
