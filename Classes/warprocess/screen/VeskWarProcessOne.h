#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

class VeskWarProcess;

/// A fleet's place on the battle field: carries its number, bars, icons and shield, and moves with it.
class VeskWarProcessOne : public Layer
{
public:
    static constexpr int kBuffsTag = 7, kHypersTag = 8;
    /// On the field; one more while its status box is shown, so that no neighbour writes over that.
    static constexpr int kZ = 200000;

    void setOwnerWarProcess(VeskWarProcess* owner);
    void setFleetSide(int side) { mSide = side; }
    int getFleetSide() const { return mSide; }
    /// The slot's number, 1 to 5, and the fleet's position code. A slot without a fleet stays hidden.
    void setFleet(int number, int position);

    Node* getNodeShipStatus1() const { return mShipStatus1; }
    Node* getNodeFleetContainer() const { return mFleetContainer; }

    void initData();
    /// Keeps the icons and the status box readable, and clear of the ship count and the weapon's sign, which begins at
    /// `weaponLeft`, however far away the camera is.
    void setZoom(float zoom, float weaponLeft);
    void reportFleetNumFromFleetEntity(int count);
    void playRepairAni(int amount);

    void onEnter() override;
    void timelineEnded(const std::string& name) override;

protected:
    void bind(Binder& layout) override;

private:
    Ref<Sprite> mShipImg;
    Ref<Label> mShipNo, mHeroSkillLbl;
    Ref<Node> mShipStatus1, mFleetContainer, mRepairNode;
    Ref<Label> mRepairNum;

    Weak<VeskWarProcess> mOwner;
    int mSide = -1;
    int mNumber = 0;
    int mPosition = -1;
    bool mEntered = false;
};
