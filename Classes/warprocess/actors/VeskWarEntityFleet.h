#pragma once

#include "warprocess/actors/VeskWarEntityActor.h"
#include "warprocess/actors/WarFleetCourse.h"
#include "warprocess/actors/WarFleetGauge.h"
#include "warprocess/actors/WarFleetWreck.h"
#include "warprocess/screen/WarBuffIcons.h"
#include "warprocess/screen/WarBulletDisplay.h"
#include "warprocess/screen/WarHyperIcons.h"
#include "warprocess/timeline/VeskWarEntityShotData.h"

class VeskBufShield;
class VeskWarProcessOne;

/// A fleet's weapon: how far it reaches, and the rounds it takes to reload.
struct VeskWarFleetWeaponData {
    int range = 0;
    int rate = 0;
};

/// One fleet on the battle field. Where it stands and how many of its ships are left follows from the war time.
class VeskWarEntityFleet : public VeskWarEntityActor, public WarFleetCourse
{
public:
    // --- Set-up ---
    void initWithData(int side, int fleetId, int hullType);
    void setFleetRace(int race) { mRace = race; }
    void setFleetHeroImage(int image) { mHeroImage = image; }
    /// The slot of the layout that it is drawn in; becomes its entity node.
    void setFleetOneInstance(VeskWarProcessOne* slot);
    /// 20 stages toward the enemy; it passes one in each round.
    void setMovePosition(Point target);
    /// Finds its look by race, side and hull.
    virtual void prepareFleetView();

    /// The fleet's number among all that the process has made, from 1.
    int getInstanceNumber() const { return mInstance; }
    int getSideId() const { return mSide; }
    int getFleetId() const { return mFleetId; }
    int getFleetRace() const { return mRace; }
    int getFleetHeroImage() const { return mHeroImage; }

    // --- Places ---
    Point getPositionAt(float time, int round) const override;
    float getPositionFollowX() const override;
    float getPositionFollowY() const override;
    // The points that shots leave from and hit: now, at a time, or for one of the fleet's ships.
    Point getShotPosition() const { return mCurrent + kMiddle; }
    Point getBodyPosition() const { return mCurrent + bodyOffset(); }
    Point getShotPositionAt(float time, int round) const { return getPositionAt(time, round) + kMiddle; }
    Point getBodyPositionAt(float time, int round) const { return getPositionAt(time, round) + bodyOffset(); }
    virtual Point getShotPositionAtWithIndex(float time, int ship, int round) const;
    virtual Point getBodyPositionAtWithIndex(float time, int ship, int round) const;
    /// Where a ship stands in its fleet.
    Point getFleetRelativePosition(int ship) const;

    // --- Parts of its slot; null without one ---
    /// The box that names a skill: child 1 its title, child 2 its name.
    Node* getNodeShipStatus1() const;
    virtual bool showsSkillStatus() const { return true; }
    /// Its children are the buff icons, each tagged with its code.
    Node* getBuffContainer() const { return mBuffIcons.container(); }
    VeskBufShield* getShield() const;

    // --- What shots and skills do to it ---
    void showActiveDefenceEffect();
    /// `rounds` 0: until it is switched off.
    void setHyper(int code, bool on, int rounds);
    int getHyper(int code) const { return mHyperIcons.state(code); }
    static bool isHyperBuff(int code) { return code == 21 || code == 2291 || code == 2391 || code == 2491; }

    void setWeapon(const VeskWarFleetWeaponData& weapon) { mWeapon = weapon; }
    /// The weapon is shown from the fleet's first shot on; later shots change nothing.
    void addWeapone(const VeskWarEntityShotData& firstShot);
    void markFired() { mBullets.markFired(); }
    /// Follows `adjustWeaponTimes`.
    void updateBulletStateData() { mBullets.setAdjustment(getWeaponTimes()); }
    /// Its weapon has to load again from this round on.
    void resetBulletRound();

    void prepareBeforeStart() override;
    void updateEntity(float time) override;
    void lateUpdateEntity(float time) override;
    void viewMoved() override;
    void clearEntity() override;

protected:
    /// The way from a slot's corner to the middle of its ships.
    static constexpr Point kMiddle{69, 80};

    virtual Point bodyOffset() const { return kMiddle; }
    virtual WarFleetGauge::Place gaugePlace() const { return {.label = {69, 140}, .bar = {69, 120}}; }

private:
    float direction() const { return mSide == 1 ? 1.0f : -1.0f; }
    std::string lookKey() const;
    void makeFleetEffect();
    void updateViewFleetImage(int count);
    void onChangeFleetCount(int count);
    void enableStealthState(bool on);
    void updateDisplays(float time);
    void onActiveShield();
    void onDestoryAll();
    void showShip(VeskShotEffectViewData& entry) const;

    int mInstance = 0;
    int mSide = 0;
    int mFleetId = 0;
    int mHullType = -1;
    int mRace = -1;
    int mHeroImage = 0;
    VeskWarFleetWeaponData mWeapon;

    VeskWarProcessOne* mSlot = nullptr; // held as the entity node
    Ref<Node> mRing;
    WarFleetGauge mGauge;
    WarBuffIcons mBuffIcons;
    WarHyperIcons mHyperIcons;
    WarBulletDisplay mBullets;
    WarFleetWreck mWreck;

    Point mDestructionPoint;
    int mShownCount = 0;
    int mShownImages = 0;
    bool mDestroyed = false;
    bool mStealthed = false;
    bool mActivationShown = false;
    bool mNameFaded = false;
};
