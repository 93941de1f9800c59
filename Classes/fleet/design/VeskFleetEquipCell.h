#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "fleet/design/ShipPart.h"

/// A weapon, armour, engine, device or hull with its figures: in the list of owned parts, or beside the one it
/// replaces.
class VeskFleetEquipCell : public Layer
{
public:
    static VeskFleetEquipCell* make();
    void bind(Binder& layout) override;

    void showPart(int slot, const ShipPart& part);
    void showHull(int hull);
    /// A part that is fitted says so, and can't be chosen.
    void setArmed(const std::string& text);
    Node* tutorialTarget() const { return mTutorialTarget; }

    Callback<> onChosen;

private:
    struct Figure {
        const char* caption;
        std::string value;
    };
    void showFigures(const std::vector<Figure>& figures);
    void onBackButtonClicked();

    Ref<Sprite> mImg;
    Ref<Label> mName, mLevel, mDescription, mShipArmed;
    std::array<Ref<Label>, 4> mCaption, mValue;
    Ref<Node> mBgMounted, mTutorialTarget;
};
