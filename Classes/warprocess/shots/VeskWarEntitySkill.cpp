/*
 * Plays a skill along the times of its record. invokeSkill has to come first, since
 * prepareBeforeStart takes the path and the status box from the fleets it looks up. After that
 * updateEntity drives each step: before the start it shows the name, from the start it hands the
 * camera to the target, and then the subclass places the effect in updateSkill. Flags keep the
 * name and the clean-up from running twice in one life.
 */
#include "warprocess/shots/VeskWarEntitySkill.h"

#include "data/DataLeader.h"
#include "data/DataSkill.h"
#include "data/Terms.h"
#include "engine/drawing/Label.h"
#include "kvext/KvCCElementLabelTextHandler.h"
#include "warprocess/actors/VeskWarEntityFleet.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/screen/VeskWarProcessOne.h"
#include "warprocess/timeline/VeskWarCustomData.h"

namespace
{
constexpr int kTitleTag = 1, kNameTag = 2; // in the status box
constexpr float kDrift = 10;               // points a second
constexpr float kPopTime = 0.5f, kPopScale = 5;

// The bool counts as 0 or 1, so the box's parent stands one above kZ while the box is shown and
// drops back to kZ when it is hidden.
void showStatusBox(Node& box, bool shown)
{
    box.setVisible(shown);
    if (Node* slot = box.parent())
        slot->setZ(VeskWarProcessOne::kZ + shown);
}
} // namespace

VeskWarEntitySkill::VeskWarEntitySkill() : mTypewriter(create<KvCCElementLabelTextHandler>())
{
    setSpeed(kDrift);
}

VeskWarEntitySkill::~VeskWarEntitySkill()
{
    mTypewriter->stopAllAnimate();
}

void VeskWarEntitySkill::invokeSkill(const WarSkill& skill)
{
    mSkill = skill;
    mName = DataSkill::isLeaderSkill(skill.id) ? DataLeader::getLeaderEffectById(skill.id)
                                               : DataSkill::getSkillNameById(skill.id);
    mBirth = skill.birth;
    mDeath = skill.death;
    enterWar();
    mUser = manager()->getFleet(skill.user);
    mTargetFleet = manager()->getFleet(skill.target);
}

void VeskWarEntitySkill::prepareBeforeStart()
{
    mStatusBox = mUser->getNodeShipStatus1();
    mCurrent = mStart = mUser->getPositionAt(mBirth, mSkill.turnIndex);
    // A skill without a target fleet ends where it starts, so its path has no length.
    mTarget = mTargetFleet ? mTargetFleet->getPositionAt(mDeath, mSkill.turnIndex) : mStart;
    mHeading = headingOf(mStart, mTarget);
    // The buffs of the opening turn all look alike.
    mEffect =
        VeskWarCustomData::getInstance()->cookEffectSkillDatas(std::to_string(mSkill.turnIndex < 1 ? 0 : mSkill.id));
    makeVariantPieces(mDeath, 0);
}

void VeskWarEntitySkill::updateEntity(float time)
{
    // Outside its life the exchange yields true just once after an active step, so finish runs a
    // single time, and not at all for steps before the birth.
    if (time < mBirth || time > mDeath) {
        if (std::exchange(mActive, false))
            finish();
        return;
    }
    mActive = true;
    // With a birth at 2 and a start at 3, a step at 2.5 shows the name, but if the first step
    // comes at 3.2 the name is left out.
    if (hasStarted(time))
        moveCameraToTarget();
    else if (!std::exchange(mNameShown, true))
        showName();
    if (const Node* slot = mUser->getEntity())
        mCurrent = slot->position();
    updateSkill(time);
}

void VeskWarEntitySkill::showName()
{
    if (mStatusBox) {
        if (mUser->showsSkillStatus())
            showStatusBox(*mStatusBox, true);
        if (auto* title = mStatusBox->childByTag<Label>(kTitleTag))
            title->setText(term(DataSkill::isLeaderSkill(mSkill.id) ? "war_leaderskill" : "war_heroskill"));
        if (auto* name = mStatusBox->childByTag<Label>(kNameTag)) {
            name->setText(mName);
            mTypewriter->setTarget(name);
            mTypewriter->animateTypewrite();
        }
    }
    // Remembered apart from mCameraFollows, so that finish can let go of the user when no step
    // fell between the start and the death.
    mFollowsUser = mCameraFollows;
    if (mFollowsUser)
        mUser->cameraFollow(true);
    onShowSkillName();
}

// Runs on each step from the start on, just before updateSkill, so a subclass that wants the
// camera off the target has to call releaseTarget on each of those steps too.
void VeskWarEntitySkill::moveCameraToTarget()
{
    if (!mCameraFollows)
        return;
    mFollowsUser = false;
    mUser->cameraFollow(false);
    if (mTargetFleet)
        mTargetFleet->cameraFollow(true);
}

void VeskWarEntitySkill::releaseTarget()
{
    if (mTargetFleet)
        mTargetFleet->cameraFollow(false);
}

void VeskWarEntitySkill::finish()
{
    if (mFollowsUser) // one long step has passed all of its effect
        mUser->cameraFollow(false);
    releaseTarget();
    if (mStatusBox)
        showStatusBox(*mStatusBox, false);
}

Node* VeskWarEntitySkill::popBuffIcon(const VeskWarEntityFleet& fleet, int buff)
{
    const Node* icons = fleet.getBuffContainer();
    Node* icon = icons ? icons->childByTag(buff) : nullptr;
    if (!icon)
        return nullptr;
    // An earlier pop may still be running and would pull at the same opacity and scale.
    icon->stopAllActions();
    icon->setOpacity(0);
    icon->setScale(kPopScale);
    icon->run(act::together({act::fadeIn(kPopTime), act::easeOut(act::scaleTo(kPopTime, 1), 0.3f)}));
    return icon;
}
