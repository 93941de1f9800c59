/*
 * Declares a cell that knows its formation id and leaves the choice among cells to its owner.
 */
#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

/// One formation in the formation choice, by its name or by its effects.
class VeskFormationOne : public Layer
{
public:
    void bind(Binder& layout) override;

    void setFormationId(int id, bool inUse);
    int formationId() const { return mFormationId; }
    void tabChange(bool effects);
    void setSelected(bool selected);

    // Gets the tapped id. The cell doesn't mark itself, so the receiver has to call setSelected.
    Callback<int> onChosen;

private:
    void onButtonClicked();

    // Stays -1 until setFormationId is called.
    int mFormationId = -1;
    Ref<Button> mButton, mButtonFormation0;
    Ref<Sprite> mFormationIcon;
    Ref<Label> mFormationName, mFormationDesc1, mFormationDesc2;
    Ref<Node> mItemFrame, mEffect, mEffectShadow, mDeployIcon, mIconLock;
};
