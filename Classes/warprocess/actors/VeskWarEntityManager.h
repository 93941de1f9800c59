#pragma once

#include "engine/time/Scheduler.h"
#include "warprocess/actors/VeskWarEntity.h"
#include "warprocess/timeline/WarRecord.h"

#include <map>

class VeskWarEntityActor;
class VeskWarEntityCamera;
class VeskWarEntityFleet;

/// Owns all that takes part in a battle and the war clock that drives it. One for the whole process.
class VeskWarEntityManager : public Object
{
public:
    static VeskWarEntityManager* getInstance();

    // --- Before the war ---
    void addEntity(VeskWarEntity* entity);
    /// The first one keeps the name.
    void addEntity(VeskWarEntity* entity, const std::string& name);
    void addEntityActor(VeskWarEntityActor* actor);
    VeskWarEntityFleet* getFleet(const WarFleetKey& key) const;
    VeskWarEntity* getEntityBy(const std::string& name) const;
    VeskWarEntityCamera* getActiveCamera() const { return mCamera; }

    /// The node that holds the battle field.
    void setNodeWarContainer(Node* node);
    Node* getNodeWarContainer() const { return mWarContainer; }

    void setRoundKeyframe(int round, float time) { mRounds.setRoundKeyframe(round, time); }
    void setCloseBattleAt(float time) { mRounds.closeBattle = time; }
    void setScheduleDuration(float duration) { mDuration = duration; }
    float getWarDuration() const { return mDuration; }
    const VeskWarEntityRoundData& rounds() const { return mRounds; }

    // --- The war ---
    /// `end` is called 0.1 s after the war has ended, however it ended.
    void startWarScheduleWithEndMessageSelector(const Callback<>& end);
    void startWarSchedule();
    void endWarSchedule();
    /// The battle is left before its end: it stops and nobody is told.
    void abandonWarSchedule();
    bool isStopped() const { return mStopped; }
    float getWarTime() const { return mClock; }

    /// 0 pauses, 1 is normal; above 1 the camera shows the whole field.
    void setWarSpeed(float speed);
    float getWarSpeed() const { return mSpeed; }
    bool isStateFastForward() const { return mSpeed > 1; }
    /// Changes the clock alone, until the next war speed: the camera keeps its pace.
    void setTimeScale(float scale) { mScheduler->setTimeScale(scale); }
    /// Steps that are scheduled here run on war time.
    Scheduler* getScheduler() const { return mScheduler; }
    void invokeBroadcastMessage(const VeskEntityMessageObject& message);

    // --- After it ---
    void clearAllEntity();
    void resetManager();
    /// The replay leaves the stage: its pictures and sounds go.
    void clearManager();

    /// One step of the war clock.
    void update(float dt);

private:
    VeskWarEntityManager();
    friend VeskWarEntityManager* create<VeskWarEntityManager>();

    void prepareEntitys();
    void onEndIntoEntitys(float dt);
    void updateEntityActors(float time);
    void onEndWar();
    bool isSideWipedOut() const;
    void stopClock();

    VeskWarEntityRoundData mRounds;
    std::vector<Ref<VeskWarEntity>> mEntities; // in the order in which they are updated
    std::map<WarFleetKey, VeskWarEntityFleet*> mFleets;
    std::map<std::string, VeskWarEntity*> mNames;
    Ref<Scheduler> mScheduler; // its time scale is the war speed
    Ref<VeskWarEntityCamera> mCamera;
    Ref<Node> mWarContainer;
    Callback<> mEnd;
    float mClock = 0;
    float mDuration = 0;
    float mSpeed = 1;
    bool mStopped = true;
};
