#include "engine/objects/Object.h"

#include <vector>

namespace
{
std::vector<Object*>& pool()
{
    static auto& objects = *new std::vector<Object*>; // outlives every static that holds an object
    return objects;
}
} // namespace

Object::~Object()
{
    if (!mCell)
        return;
    mCell->object = nullptr;
    if (--mCell->watchers == 0)
        delete mCell;
}

void Object::release()
{
    --mReferences;
    poolIfUnheld();
}

void Object::poolIfUnheld()
{
    if (mReferences == 0 && !mPooled)
        ObjectPool::add(this);
}

WeakCell* Object::watch()
{
    if (!mCell)
        mCell = new WeakCell{this, 1}; // the object itself is the first watcher
    ++mCell->watchers;
    return mCell;
}

void ObjectPool::add(Object* object)
{
    object->mPooled = true;
    pool().push_back(object);
}

void ObjectPool::drain()
{
    // Destroying one object may pool others; they go in the same sweep.
    for (size_t i = 0; i < pool().size(); ++i) {
        Object* object = pool()[i];
        if (object->mReferences > 0) {
            object->mPooled = false;
            continue;
        }
        if (object->mCell)
            object->mCell->object = nullptr; // destructors already see it as gone
        delete object;                       // it still counts as pooled, so nothing in there pools it again
    }
    pool().clear();
}
