#pragma once

#include "engine/Node.h"
#include "warprocess/VeskWarEntityRoundData.h"

class VeskWarEntityManager;

/// Something that takes part in a replayed battle. It works out its look from the war time alone, so the battle can run
/// at any speed or stand still.
class VeskWarEntity : public Object
{
public:
    ~VeskWarEntity() override;

    /// The node that shows it.
    Node* getEntity() const { return mEntity; }
    void setEntity(Node* node) { mEntity = node; }
    /// Makes a node of its own, which goes when the entity goes.
    virtual Node* makeEntity();

    /// Everything is created and has its times; the clock is about to start.
    virtual void prepareBeforeStart() {}
    virtual void clearEntity() {}
    virtual void beforeUpdateEntity(float) {}
    virtual void updateEntity(float) {}
    /// After all others have been updated.
    virtual void lateUpdateEntity(float) {}

protected:
    friend class VeskWarEntityManager;

    /// The manager that it was added to; null before.
    VeskWarEntityManager* manager() const { return mManager; }
    const VeskWarEntityRoundData& rounds() const;
    void keepOwnEntity(Node* node);

private:
    VeskWarEntityManager* mManager = nullptr;
    Ref<Node> mEntity;
    bool mOwnsEntity = false;
};
