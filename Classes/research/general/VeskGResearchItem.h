#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "kvext/KvProgressBarElement.h"
#include "research/general/ResearchLine.h"

class VeskGResearchCat;

/// The card of one line of general research: its effect, level and steps. A tap opens its popup.
class VeskGResearchItem : public Node
{
public:
    Weak<VeskGResearchCat> ownerPanel;

    /// The bars flicker when the steps have changed.
    void setData(const ResearchLine& line);
    Button* button() const { return mButtonGResearch; }

    void bind(Binder& layout) override;

private:
    void mButtonGResearchClicked();

    ResearchLine mLine;
    Ref<Label> mName, mDescEffect, mProgress, mLevel;
    Ref<Node> mProgressBar, mLevelBar;
    Ref<Sprite> mIconResearch;
    Ref<Button> mButtonGResearch;
    KvProgressBarElement mStepSegments, mLevelSegments;
};
