#pragma once

#include "engine/scene/Node.h"
#include "kv/KvEntityComponent.h"
#include "warprocess/timeline/VeskWarEntityRoundData.h"

#include <memory>

class VeskWarEntity;
class VeskWarEntityManager;

/// A message of one entity to all of the battle.
struct VeskEntityMessageObject {
    int id = 0;
    VeskWarEntity* sender = nullptr;
};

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

    /// The camera has moved the field for this frame.
    virtual void viewMoved() {}

    /// Every entity hears it, the sender too.
    void sendBroadcastMessage(int id);
    virtual void onBroadcastMessage(const VeskEntityMessageObject&) {}
    /// After so many seconds of real time on the stage. It needs its node for that.
    void delayCall(const Callback<>& call, float delay);

    /// Components beyond this number are dropped; it is 0 at first.
    void setComponentMaxCount(size_t count) { mMostComponents = count; }
    void addComponent(std::unique_ptr<KvEntityComponent> component);
    void updateComponents(float time)
    {
        for (size_t i = 0; i < mComponents.size(); ++i) {
            mComponents[i]->setEntity(mEntity);
            mComponents[i]->update(time);
        }
    }

protected:
    friend class VeskWarEntityManager;

    /// The manager that it was added to; null before.
    VeskWarEntityManager* manager() const { return mManager; }
    const VeskWarEntityRoundData& rounds() const;
    void keepOwnEntity(Node* node);

private:
    VeskWarEntityManager* mManager = nullptr;
    Ref<Node> mEntity;
    std::vector<std::unique_ptr<KvEntityComponent>> mComponents;
    size_t mMostComponents = 0;
    bool mOwnsEntity = false;
};
