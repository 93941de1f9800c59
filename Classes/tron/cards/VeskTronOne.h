#pragma once

#include "core/CachedCard.h"
#include "engine/controls/Button.h"
#include "tron/StatLines.h"

/// One tron: picture, grade, what it raises, its exter, and whether it is worn or new.
class VeskTronOne : public CachedCard
{
public:
    using Tap = Callback<VeskTronOne*>;

    /// The tron that was assembled last; its cards say "new" until the own list is left.
    static inline int64_t mNewTronID = 0;

    /// The kept card of the tron at a position of the stored list, drawn as that tron is now.
    static VeskTronOne* cached(int index);

    /// A position in the stored list.
    void setTronIndex(int index);
    int tronIndex() const { return mTronIndex; }
    int64_t tronId() const { return mTronId; }
    /// A kept card goes from list to list, so each one says anew what its buttons do. It sells only with a `sell`.
    void setTaps(const Tap& tap, const Tap& sell = {});
    /// The same in a list to choose from, where the framed tron is the chosen one and not just in use.
    void setChoice(const Tap& tap);
    /// Shows the tron that has just been assembled, without buttons.
    void showAssembled();
    void updateData();
    void setFrameVisible(bool visible);
    Node* tutorialTarget() const { return mTutorialTarget; }

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    Tron record() const;
    void showMarks(const Tron& tron);
    void onTronButtonClicked() { mTap(this); }
    void onButtonDisassembleClicked() { mSell(this); }

    int mTronIndex = -1;
    int64_t mTronId = -1;
    bool mAssembled = false, mChoice = false;
    Tap mTap, mSell;

    Ref<Node> mItemFrameDeco, mChosen, mMountContainer, mNewTag, mDeployIcon, mDeploy, mTutorialTarget;
    Ref<Sprite> mImage, mGrade, mExterImage;
    Ref<Label> mName;
    Ref<Button> mTronButton, mButtonDisassemble;
    StatRows mRows;
};
