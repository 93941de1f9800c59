#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "fleet/design/ShipPart.h"

/// A weapon, armour, engine, device or hull with its figures: in the list of owned parts, or beside the one it
/// replaces. Each kind has a layout of its own, named after the kind.
class VeskFleetEquipCell : public Layer
{
public:
    explicit VeskFleetEquipCell(int slot) : mSlot(slot) {}
    static VeskFleetEquipCell* make(int slot);
    /// "VeskFleetEquipWeapon" and so on.
    static const char* layoutOf(int slot);
    void bind(Binder& layout) override;

    void showPart(const ShipPart& part);
    void showHull(int hull);
    /// A part that is fitted says so, and can't be chosen.
    void setArmed(const std::string& text);
    Node* tutorialTarget() const { return mTutorialTarget; }

    Callback<> onChosen;

private:
    void showFigures(const std::vector<std::string>& figures);
    void onBackButtonClicked();

    const int mSlot;
    Ref<Sprite> mImg;
    Ref<Label> mName, mLevel, mShipArmed;
    std::vector<Ref<Label>> mFigures;
    Ref<Node> mBgMounted, mTutorialTarget;
};
