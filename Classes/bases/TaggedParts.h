#pragma once

#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

/// For parts that a layout marks with tags, not names: like a member, each is there afterwards. Gives the last one.
template <class T = Node>
T* needTagged(Binder& layout, Node* parent, std::initializer_list<int> tags,
              Binder::Where where = Binder::Where::current())
{
    Ref<T> part;
    for (const int tag : tags) {
        part = parent->childByTag<T>(tag);
        if (part)
            continue;
        layout.member(format("the part with the tag %d", tag), part, Binder::Required, where);
        part->setTag(tag);
        part->setVisible(false);
        parent->addChild(part);
    }
    return part;
}
