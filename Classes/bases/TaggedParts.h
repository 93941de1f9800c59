#pragma once

#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"

/// For parts that a layout marks with tags, not names: like a member, each is needed for the layout to be made.
template <class T = Node>
void needTagged(Binder& layout, const Node* parent, std::initializer_list<int> tags,
                Binder::Where where = Binder::Where::current())
{
    for (const int tag : tags)
        if (Ref<Node> absent; !parent || !parent->childByTag<T>(tag))
            layout.member(format("the part with the tag %d", tag), absent, Binder::Required, where);
}
