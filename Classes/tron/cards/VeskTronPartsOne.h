#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"

/// One kind of tron part, with how many of it the player owns.
class VeskTronPartsOne : public Layer
{
public:
    using Tap = Callback<VeskTronPartsOne*>;

    /// The card of a position in the stored inventory; null when its layout can't be read.
    static VeskTronPartsOne* make(int index, const Tap& tap);

    int partId() const { return mPartId; }
    bool isSelected() const { return mSelected; }
    void setSelected(bool selected);
    Node* tutorialTarget() const { return mTutorialTarget; }

    void bind(Binder& layout) override;

private:
    void updateData(int index);
    void onPartsButtonClicked() { mTap(this); }

    int mPartId = -1;
    bool mSelected = false;
    Tap mTap;

    Ref<Node> mItemFrameDeco, mTutorialTarget;
    Ref<Sprite> mImage;
    Ref<Label> mName, mAmountLabel;
};
