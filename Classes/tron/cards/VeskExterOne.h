#pragma once

#include "bases/ListCell.h"
#include "engine/controls/Button.h"
#include "tron/StatLines.h"

/// One exter with what it raises, or the empty slot for one.
class VeskExterOne : public ListCell
{
public:
    using Tap = Callback<VeskExterOne*>;

    VeskExterOne() : ListCell(501) {}

    /// The card of a position in the stored list; null when its layout can't be read.
    static VeskExterOne* make(int index, const Tap& tap);

    /// An exter that the stored list doesn't have shows the empty slot.
    void setExterIDAndUpdateIndex(int64_t id);
    int64_t exterId() const { return mExterId; }
    /// A card without a tap only shows.
    void setTap(const Tap& tap) { mTap = tap; }

    void updateData();
    void setFrameVisible(bool visible);
    /// Dims an exter that can't be chosen, and takes no taps.
    void setDisableIcon(bool disabled);

    void bind(Binder& layout) override;

private:
    void onClicked() { mTap(this); }

    int mExterIndex = -1;
    int64_t mExterId = -1;
    bool mDisabled = false;
    Tap mTap;

    Ref<Node> mOneNode, mEmptyNode, mItemFrame, mItemFrameDeco, mMountContainer, mDeployIcon, mDisableIcon, mNewTag;
    Ref<Sprite> mImage;
    Ref<Label> mName;
    Ref<Button> mExterOneButton, mExterEmptyButton;
    StatRows mRows;
};
