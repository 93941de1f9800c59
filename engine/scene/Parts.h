#pragma once

#include "engine/scene/Node.h"

#include <vector>

/// The own parts of a control, such as title and background: drawn by it and on the stage with it, but not among its
/// children, so that walks and indexes see only what was added.
class Parts
{
public:
    explicit Parts(Node* owner) : mOwner(owner) {}
    ~Parts();
    Parts(const Parts&) = delete;
    Parts& operator=(const Parts&) = delete;

    /// Replaces what is in the slot. One node may be in several slots.
    template <class T> void put(Ref<T>& slot, T* part)
    {
        if (part == slot.get())
            return;
        const Ref<T> old = std::exchange(slot, part);
        take(part);
        drop(old);
    }

    void enter();
    void exit();
    void cleanUp();

private:
    void take(Node* part);
    void drop(Node* part);

    Node* mOwner;
    std::vector<Ref<Node>> mParts;
};
