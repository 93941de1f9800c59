#include "engine/Object.h"

#include <vector>

namespace {
std::vector<Object*>& pool()
{
    static std::vector<Object*> objects;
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
        mCell = new WeakCell { this, 1 }; // the object itself is the first watcher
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
    while (!pool().empty()) {
        std::vector<Object*> objects;
        objects.swap(pool());
        for (Object* object : objects) {
            object->mPooled = false;
            if (object->mReferences > 0)
                continue;
            if (object->mCell)
                object->mCell->object = nullptr; // destructors already see it as gone
            object->mPooled = true;              // nothing that happens in its destructor pools it again
            delete object;
        }
    }
}
