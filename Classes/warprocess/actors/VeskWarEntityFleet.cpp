/*
 * Plays one fleet's part in a battle from the war time. prepareFleetView fills mEffect, and
 * prepareBeforeStart turns it into pieces, so the look has to be found first. In each frame
 * updateEntity sets the place, notices lost ships and refreshes the displays, then
 * lateUpdateEntity starts and places the pieces that are due. mDestroyed is the switch between the
 * two phases: before it the living pieces play, after it those of the wreck. Places are worked out
 * without a slot too, but the displays need one.
 */
#include "warprocess/actors/VeskWarEntityFleet.h"

#include "data/DataMarket.h"
#include "data/DataShip.h"
#include "engine/services/Log.h"
#include "warprocess/actors/VeskBufShield.h"
#include "warprocess/actors/VeskWarEntityCamera.h"
#include "warprocess/actors/WarNodes.h"
#include "warprocess/actors/WarSound.h"
#include "warprocess/screen/VeskWarProcessOne.h"
#include "warprocess/timeline/VeskWarCustomData.h"
#include "warprocess/timeline/WarChance.h"
#include "warprocess/timeline/WarPlaces.h"

namespace
{
using Kind = VeskShotEffectViewData::Kind;

constexpr Point kStage{WarPlaces::POS_DISTANCE_X_DELTA, WarPlaces::POS_DISTANCE_Y_DELTA};
constexpr float kRoomInView = 300;        // to each side of a fleet
constexpr float kNameShown = 1;           // seconds
constexpr int kLiving = 0, kWrecked = -1; // the `state` of a look's pieces
constexpr Color kStealthTint{50, 50, 50};

// Children of a slot.
constexpr int kNameTag = 5, kRingTag = 30, kBuffFrameTag = 69;
constexpr int kBuffsTag = VeskWarProcessOne::kBuffsTag, kHypersTag = VeskWarProcessOne::kHypersTag;
} // namespace

// --- Set-up ---

void VeskWarEntityFleet::initWithData(int side, int fleetId, int hullType)
{
    static int made = 0;
    mInstance = ++made;
    mSide = side;
    mFleetId = fleetId;
    mHullType = hullType;
}

void VeskWarEntityFleet::setFleetOneInstance(VeskWarProcessOne* slot)
{
    mSlot = slot;
    setEntity(slot);
}

void VeskWarEntityFleet::setMovePosition(Point target)
{
    // Reads mStart, so the start has to be set before this call. The speed covers one stage in
    // POS_DISTANCE_DELTA_SEC.
    mTarget = target;
    mHeading = headingOf(mStart, mTarget);
    setSpeed(kStage.length() / WarPlaces::POS_DISTANCE_DELTA_SEC);
}

std::string VeskWarEntityFleet::lookKey() const
{
    const std::string ofSide = format("fleet-r%d-s%d-", mRace, mSide);
    if (const DataText flagship = DataMarket::getSpecialHeroFlagshipByImage(mHeroImage); !flagship.empty())
        return ofSide + flagship;
    // A hyper hull keeps its full number. Others lose their last two digits: 1234 / 100 * 10 is
    // 120, and the added 0 makes it 1200.
    return ofSide + (DataShip::isHyper(mHullType) ? format("%d", mHullType) : format("%d0", mHullType / 100 * 10));
}

void VeskWarEntityFleet::prepareFleetView()
{
    mEffect = VeskWarCustomData::getInstance()->cookEffectFleetDatas(lookKey());
    int images = 0;
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        // Only entries with an idx above 0 stand for ships. The others keep their place and size
        // and are not counted as images.
        if (entry.idx <= 0)
            continue;
        // Each ship is drawn in toward the fleet's middle by its own chance factor, so that fleets
        // of one look don't all stand alike. An rx of 100 ends between 70 and 100.
        entry.rx = static_cast<int>(entry.rx * warChance(0.7f, 1));
        entry.ry = static_cast<int>(entry.ry * warChance(0.7f, 1));
        if (entry.scale > 0)
            entry.scale *= 0.8f;
        images += entry.def == 1;
    }
    setImageCount(images);
}

void VeskWarEntityFleet::addWeapone(const VeskWarEntityShotData& firstShot)
{
    if (mBullets.isBuilt() || !mSlot)
        return;
    mBullets.build(firstShot.weaponType, mWeapon.rate, firstShot.turnIndex);
    updateBulletStateData();
}

void VeskWarEntityFleet::prepareBeforeStart()
{
    mDeath = rounds().duration;
    mShownCount = getCountFleetMax();
    mCurrent = mStart;
    // Worked out ahead from the time and round of the loss, so the explosion doesn't depend on
    // which frame notices it.
    mDestructionPoint = getBodyPositionAt(getWarTimeEliminateFleet(), getRoundDestoryAll());
    updateBulletStateData();
    if (!mSlot)
        return;
    if (Node* ships = mSlot->getNodeFleetContainer())
        ships->setVisible(false);
    // No sprites exist yet; this sets mShownImages, which showShip reads when the pieces start.
    updateViewFleetImage(mShownCount);
    mGauge.prepare(mSlot, gaugePlace(), mShownCount);
    viewMoved();
    if ((mRing = mSlot->childByTag(kRingTag)))
        mRing->setVisible(false);
    mBuffIcons.prepare(mSlot->childByTag(kBuffsTag), *this);
    mHyperIcons.prepare(mSlot->childByTag(kHypersTag));
    if (Node* frame = mSlot->childByTag(kBuffFrameTag))
        frame->setVisible(false);

    if (mShownCount > 0) {
        makeFleetEffect();
    } else {
        // A fleet that starts without ships is hidden and loses its pieces, and its life ends at
        // 0.
        mSlot->setVisible(false);
        mEffect = {};
        mDeath = 0;
    }
}

void VeskWarEntityFleet::makeFleetEffect()
{
    // A negative elimination time means that the fleet survives, so its pieces last until mDeath,
    // the end of the battle.
    makeEffectPieces(getWarTimeEliminateFleet() >= 0 ? getWarTimeEliminateFleet() : mDeath);
}

void VeskWarEntityFleet::clearEntity()
{
    mWreck.clear();
    mGauge.clear();
    mBullets.clear();
    if (mRing)
        mRing->removeFromParent();
    // The survivors stay in sight behind the result, and go with their batch.
    for (VeskShotEffectViewData& entry : mEffect.entries)
        entry.sprite = nullptr;
    VeskWarEntityActor::clearEntity();
}

// --- Places ---

Point VeskWarEntityFleet::getPositionAt(float time, int round) const
{
    // Side 1 moves along kStage and the other side against it. During a round the fleet goes from
    // stage - 1 to stage: in round 3 with half the way done it stands 2.5 stages from its start.
    const float forward = direction();
    if (round > WarPlaces::POS_MOVE_STAGE_COUNT)
        return mStart + kStage * (WarPlaces::POS_MOVE_STAGE_COUNT * forward);
    // Rounds after the last one played count as the last, so the fleet holds the place it reached
    // there.
    const int stage = std::min(round, rounds().last);
    const float way = getSpeed() * (time - rounds().getWartimeByRound(stage)) / kStage.length();
    if (std::abs(way) > 1) // the stage is reached
        return mStart + kStage * (stage * forward);
    return mStart + kStage * ((stage - 1 + way) * forward);
}

float VeskWarEntityFleet::getPositionFollowX() const
{
    return VeskWarEntityActor::getPositionFollowX() + kMiddle.x;
}

float VeskWarEntityFleet::getPositionFollowY() const
{
    return VeskWarEntityActor::getPositionFollowY() + kMiddle.y;
}

Point VeskWarEntityFleet::getFleetRelativePosition(int ship) const
{
    for (const VeskShotEffectViewData& entry : mEffect.entries) {
        // Ships count from 0 here but idx from 1, so ship 0 is the entry with idx 1. A ship
        // without an entry gets no offset, which is the fleet's middle.
        if (entry.idx == ship + 1)
            return entry.offset();
    }
    return {};
}

Point VeskWarEntityFleet::getBodyPositionAtWithIndex(float time, int ship, int round) const
{
    return getPositionAt(time, round) + kMiddle + getFleetRelativePosition(ship);
}

Point VeskWarEntityFleet::getShotPositionAtWithIndex(float time, int ship, int round) const
{
    // Shots leave one stage ahead of the ship, toward the enemy.
    return getBodyPositionAtWithIndex(time, ship, round) + kStage * direction();
}

Node* VeskWarEntityFleet::getNodeShipStatus1() const
{
    return mSlot ? mSlot->getNodeShipStatus1() : nullptr;
}

VeskBufShield* VeskWarEntityFleet::getShield() const
{
    return mSlot ? mSlot->childByTag<VeskBufShield>(VeskBufShield::kTagInSlot) : nullptr;
}

// --- Each frame ---

void VeskWarEntityFleet::updateEntity(float time)
{
    // Set before the slot is checked, because getShotPosition and getBodyPosition read it for
    // fleets without a slot as well.
    mCurrent = getPositionAt(time, rounds().current);
    if (!mSlot)
        return;
    if (const int count = getCountFleetAt(time); count != mShownCount)
        onChangeFleetCount(count);
    mSlot->setPosition(mCurrent);
    enableStealthState(isStealthAt(time));

    if (!isEliminatedAt(time)) {
        // Only fleets still alive widen the camera's extent, so the far view closes in as outer
        // fleets are lost. A fleet at x 500 asks for 200 to 800.
        camera()->widenExtent(mCurrent.x - kRoomInView, mCurrent.x + kRoomInView);
        updateDisplays(time);
        return;
    }
    if (!mDestroyed)
        onDestoryAll();
    const float since = time - getWarTimeEliminateFleet();
    mWreck.drift(since);
    // Half a second after the loss the scale is 1, after a whole second 2.
    mScaleX = mScaleY = 2 * since; // the blast wave grows
}

void VeskWarEntityFleet::updateDisplays(float time)
{
    mBullets.update(rounds().current, mCurrent);
    if (!mActivationShown && getActivationTime() > 0 && time >= getActivationTime())
        onActiveShield();
    mHyperIcons.update(*this, rounds(), time);
    // When the buffs report a change, the weapon times are adjusted first and then handed to the
    // bullet display, which would otherwise keep the old ones.
    if (mBuffIcons.update(*this, time)) {
        adjustWeaponTimes(1);
        updateBulletStateData();
    }
    if (!mNameFaded && time - mBirth > kNameShown) {
        mNameFaded = true;
        Node* name = mSlot->childByTag(kNameTag);
        if (Node* badge = name ? name->childByTag(1) : nullptr)
            badge->run(act::fadeOut(0.5f));
    }
}

void VeskWarEntityFleet::viewMoved()
{
    if (!mSlot)
        return;
    mGauge.setZoom(camera()->getZoomScale());
    mBullets.setZoom(camera()->getZoomScale());
    // The slot comes last because it takes the left edge of the bullets, which have just been
    // given the new zoom.
    mSlot->setZoom(camera()->getZoomScale(), mBullets.left());
}

void VeskWarEntityFleet::lateUpdateEntity(float time)
{
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        // Only entries with a negative def are played here.
        if (entry.cleared || entry.def >= 0 || entry.kind == Kind::None)
            continue;
        if (!entry.started && time >= entry.startTime && entry.state == (mDestroyed ? kWrecked : kLiving)) {
            setAndRunSpriteAnimation(entry);
            // A piece may start after its ship was lost, so its visibility is set at once from
            // mShownImages.
            showShip(entry);
        }
        if (entry.shown)
            placePieceOnPath(entry, kMiddle);
    }
}

// --- Losses ---

void VeskWarEntityFleet::onChangeFleetCount(int count)
{
    mAlive = count > 0;
    // The exchange hands the gauge the old count while storing the new one.
    mGauge.change(std::exchange(mShownCount, count), count);
    updateViewFleetImage(count);
    mSlot->reportFleetNumFromFleetEntity(count);
}

void VeskWarEntityFleet::updateViewFleetImage(int count)
{
    mShownImages = std::min(getCountFleetViewOf(count), count); // three ships don't look like five
    for (VeskShotEffectViewData& entry : mEffect.entries)
        showShip(entry);
}

void VeskWarEntityFleet::showShip(VeskShotEffectViewData& entry) const
{
    // With three images shown, idx 1 to 3 are visible and 4 and up hidden. Pieces with idx 0 or
    // less belong to no ship and are left alone.
    if (entry.shown && entry.sprite && entry.idx > 0)
        entry.sprite->setVisible(entry.idx <= mShownImages);
}

void VeskWarEntityFleet::enableStealthState(bool on)
{
    // Goes on only when the state changes, so the sprites aren't coloured anew in every frame.
    if (std::exchange(mStealthed, on) == on)
        return;
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        if (entry.sprite)
            entry.sprite->setColor(on ? kStealthTint : Color{});
    }
}

void VeskWarEntityFleet::onDestoryAll()
{
    // Set first of all: updateEntity calls this only while it is false, and lateUpdateEntity
    // starts the wreck's pieces once it is true.
    mDestroyed = true;
    mAlive = false;
    for (VeskShotEffectViewData& entry : mEffect.entries) {
        if (entry.state == kLiving)
            clearEffectAnimation(entry);
    }
    mGauge.showDestroyed();
    mBullets.hide();
    for (const int icons : {kBuffsTag, kHypersTag}) // they would fly on through empty space
        showNode(mSlot->childByTag(icons), false);
    if (mRing) {
        mRing->stopAllActions();
        mRing->setVisible(false);
    }
    // The wreck hangs on the slot's parent, at the point worked out before the start, and not on
    // the slot itself.
    mWreck.explode(mSlot->parent(), mDestructionPoint, mHeading);
    playWarSound("sound_fleet_explosion");
}

// --- What shots and skills do ---

void VeskWarEntityFleet::showActiveDefenceEffect()
{
    if (!mRing || mDestroyed)
        return;
    // Both ring effects use the same node, so a running one is stopped and its opacity and scale
    // are set anew before the next begins.
    mRing->stopAllActions();
    mRing->setOpacity(255);
    mRing->setScale(1);
    mRing->setVisible(true);
    mRing->run(act::together({act::fadeTo(0.5f, 0), act::easeOut(act::scaleTo(0.5f, 0), 0.3f)}));
}

void VeskWarEntityFleet::onActiveShield()
{
    // Set before the ring is checked, so the sound plays once even for a fleet without a ring.
    mActivationShown = true;
    playWarSound("sound_sdsd");
    if (!mRing)
        return;
    mRing->stopAllActions();
    mRing->setScale(0);
    mRing->setOpacity(0);
    mRing->setVisible(true);
    // The ring grows for 0.8 seconds, then fades for 1.5, so it is gone after 2.3.
    mRing->run(act::sequence(
        {act::together({act::easeOut(act::scaleTo(0.8f, 1), 0.3f), act::fadeIn(0.5f)}), act::fadeTo(1.5f, 0)}));
}

void VeskWarEntityFleet::setHyper(int code, bool on, int roundCount)
{
    if (on)
        mHyperIcons.switchOn(code, rounds().current, roundCount);
    else
        mHyperIcons.switchOff(code);
}

void VeskWarEntityFleet::resetBulletRound()
{
    mBullets.resetRound(rounds().current);
    // onDestoryAll has hidden the bullets of a destroyed fleet, so they are not updated again.
    if (!mDestroyed)
        mBullets.update(rounds().current, mCurrent);
}
