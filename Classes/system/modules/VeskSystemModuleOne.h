#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// The card of one kind of sealed module.
class VeskSystemModuleOne : public Node
{
public:
    /// `tapped` is told the item's id.
    void setModule(int itemId, int64_t number, const Callback<int>& tapped);
    int itemId() const { return mItemId; }
    void setSelected(bool selected);
    void setLocked(bool locked);

    void bind(Binder& layout) override;

private:
    void onModuleButtonClicked() { mTapped(mItemId); }

    int mItemId = -1;
    Callback<int> mTapped;
    Ref<Button> mModuleButton;
    Ref<Sprite> mImage;
    Ref<Label> mName, mAmount;
    Ref<Node> mFrameDeco;
};
