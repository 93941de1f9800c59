#pragma once

#include "engine/scene/Node.h"

/// A behaviour that can be hung on a battle entity.
class KvEntityComponent
{
public:
    /// Each frame, with the war time.
    virtual void update(float time) = 0;
    virtual ~KvEntityComponent() = default;

    void setEntity(Node* node) { mEntity = node; }

protected:
    /// The node that shows its entity; null while that has none.
    Weak<Node> mEntity;
};
