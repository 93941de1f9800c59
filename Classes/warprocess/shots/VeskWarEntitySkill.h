#pragma once

#include "warprocess/actors/VeskWarEntityActor.h"
#include "warprocess/timeline/WarScript.h"

class KvCCElementLabelTextHandler;
class VeskWarEntityFleet;

/// A skill being used: from its birth its name is typed into the user's status box, from its start its effect plays and
/// the camera goes over to the target.
class VeskWarEntitySkill : public VeskWarEntityActor
{
public:
    VeskWarEntitySkill();
    ~VeskWarEntitySkill() override;

    /// Takes its times, and joins the manager and its war container. The user is a fleet of the field.
    void invokeSkill(const WarSkill& skill);
    void setCameraFollow(bool follows) { mCameraFollows = follows; }
    float getTimeSkillStart() const { return mSkill.start; }

    void prepareBeforeStart() override;
    void updateEntity(float time) override;
    void lateUpdateEntity(float time) override { playPiecesOnPath(time, 0); }

protected:
    /// Each frame of its life; the current position is the user's corner until this says otherwise.
    virtual void updateSkill(float time) = 0;
    virtual void onShowSkillName() {}

    bool hasStarted(float time) const { return time >= mSkill.start; }
    void releaseTarget();
    /// A buff's icon drops onto its place. Returns it, or null when the fleet has no such icon.
    static Node* popBuffIcon(const VeskWarEntityFleet& fleet, int buff);

    WarSkill mSkill;
    VeskWarEntityFleet* mUser = nullptr; // the manager holds fleets as long as their skills
    VeskWarEntityFleet* mTargetFleet = nullptr;

private:
    void showName();
    void moveCameraToTarget();
    void finish();

    std::string mName;
    Ref<Node> mStatusBox;
    Ref<KvCCElementLabelTextHandler> mTypewriter;
    bool mCameraFollows = true;
    bool mActive = false, mNameShown = false, mFollowsUser = false;
};
