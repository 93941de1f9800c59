#pragma once

#include "actorkernel/event/Event_Dispatcher.h"

namespace pelmo::kernel
{

/// An object that the kernel keeps under a path.
class Node : public event::Event_Dispatcher
{
public:
    virtual bool is_null() const = 0;
};

/// Stands in for a path that has no entry.
class Null_Node : public Node
{
public:
    bool is_null() const override { return true; }
};

/// Base of the nodes that really are there.
class Root_Node : public Node
{
public:
    bool is_null() const override { return false; }
};

} // namespace pelmo::kernel
