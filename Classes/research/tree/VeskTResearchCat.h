#pragma once

#include "engine/drawing/Label.h"
#include "research/tree/TechTreePanel.h"

#include <array>

/// One of the four weapon trees, of the four ship trees, or the tree of formations.
class VeskTResearchCat : public TechTreePanel
{
public:
    VeskTResearchCat() : TechTreePanel("ccb/research/VeskTResearchItem", {354, 180}) {}

    /// The tutorial's screen of a tree; 0 for one that it never visits.
    static int tutorialScreenOf(int treeId);

    void bind(Binder& layout) override;

protected:
    int firstOfGroup() const override { return treeId - (treeId - 1) % kTabs; }
    void updateTabs() override;

private:
    static constexpr int kTabs = 4;

    std::array<Ref<Node>, kTabs> mResearchNode;
    std::array<Ref<Label>, kTabs> mResearchLabel;
    std::array<Ref<Sprite>, kTabs> mResearchImg;
};
