#pragma once

#include "bases/Page.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "research/tree/TechNode.h"

#include <vector>

/// A technology tree to scroll through, with tabs for the other trees of its group.
class TechTreePanel : public Page
{
public:
    /// Set before it enters.
    int treeId = TechTree::kBeam;

    /// Tabs and node states, from the stored reply.
    void updateData();

    void bind(Binder& layout) override;

protected:
    TechTreePanel(std::string nodeLayout, Size pitch);
    void fill() override;

    /// The tree of the first tab.
    virtual int firstOfGroup() const = 0;
    virtual void updateTabs() {}

    std::vector<Ref<Button>> mResearch;

private:
    void makeTechTable();
    template <int Tab> void onTabClicked();

    std::string mNodeLayout;
    Size mPitch;
    pugi::xml_document mDocument;
    TechTree mTree;
    bool mTableToBuild = true;
    Ref<ScrollView> mScrollList;
    std::map<int, Ref<TechNode>> mNodes;
};
