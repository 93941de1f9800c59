/*
 * A list cell that remembers its position and reports it to the owner's callback when tapped.
 */
#pragma once

#include "bases/ListCell.h"
#include "engine/drawing/Label.h"
#include "hero/HeroBadge.h"

/// The card of one visitor.
class VeskHeroWaitingOne : public ListCell
{
public:
    /// `tapped` is told the visitor's position.
    void setVisitor(int position, const Callback<int>& tapped);
    Node* tutorialTarget() const { return mTutorialTarget; }
    void bind(Binder& layout) override;

private:
    void onHeroButtonClicked() { mTapped(mPosition); }

    // Stays -1 until setVisitor, which also sets mTapped; a tap needs both.
    int mPosition = -1;
    Callback<int> mTapped;
    HeroBadge mBadge;
    Ref<Label> mName;
    Ref<Node> mNewTag, mFrameGrade5m, mFrameGrade6, mTutorialTarget;
};
