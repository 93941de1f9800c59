/*
 * Builds the scrollable sheet of a technology tree once and refreshes the node states on each
 * update. fill() makes the nodes from the tree's table, then updateData() feeds the stored reply
 * to the tree and hands every node its new status. A tab click goes to the scene, which shows
 * another page.
 */
#include "research/tree/TechTreePanel.h"

#include "bases/Tabs.h"
#include "data/DataFiles.h"
#include "engine/layouts/Layout.h"
#include "research/VeskResearchScene.h"

namespace
{
constexpr float kLeftMargin = 160, kTopMargin = 40; // the tabs lie over the left one
}

TechTreePanel::TechTreePanel(std::string nodeLayout, Size pitch) : mNodeLayout(std::move(nodeLayout)), mPitch(pitch)
{
    // The tree's records and those given to the nodes are handles into this document, so it has to
    // stay loaded as long as they are used.
    loadXmlDoc(mDocument, "vqdata_technology.xml");
}

// On tree 6 of the group that begins at 5, the tab with index 3 stands for tree 8, so the mode
// moves on by 5 + 3 - 6 = 2.
template <int Tab> void TechTreePanel::onTabClicked()
{
    // The trees of a group have modes that follow each other as they do.
    if (auto* scene = sceneAs<VeskResearchScene>())
        scene->showPage(scene->mode() + firstOfGroup() + Tab - treeId);
}

void TechTreePanel::bind(Binder& layout)
{
    BIND(layout, mScrollList);
    layout.members("mResearch%d", mResearch, 1);
    layout.button("onResearch1Clicked", this, &TechTreePanel::onTabClicked<0>);
    layout.button("onResearch2Clicked", this, &TechTreePanel::onTabClicked<1>);
    layout.button("onResearch3Clicked", this, &TechTreePanel::onTabClicked<2>);
    layout.button("onResearch4Clicked", this, &TechTreePanel::onTabClicked<3>);
}

void TechTreePanel::fill()
{
    // The tree is built at the first fill only, with the treeId of that moment.
    if (std::exchange(mTableToBuild, false))
        makeTechTable();
    updateData();
}

void TechTreePanel::makeTechTable()
{
    mTree = TechTree(mDocument, treeId);
    const Size view = mScrollList->viewSize();
    Size content;
    // A node's arrows reach far beyond it. The view leaves out nodes beyond its edges, but not a layer without a size.
    auto* sheet = create<Layer>();
    sheet->setContentSize({});
    sheet->hanging() = {{0, 1}, {}, Node::Hanging::Fit::Parts}; // from the view's upper edge
    mScrollList->addChild(sheet);
    for (const auto& [id, tech] : mTree.table()) {
        auto* node = readLayout<TechNode>(mNodeLayout);
        if (!node)
            continue;
        const Size size = node->contentSize();
        content = {std::max(mTree.columnCount() * mPitch.width + size.width + kLeftMargin, view.width),
                   std::max(mTree.rowCount() * mPitch.height + size.height - kTopMargin, view.height)};
        node->setData(tech.node, id, this);
        node->setArrowVisible(mTree.arrowsOf(tech));
        // Heights count from the bottom, so each further row is subtracted: with a pitch of 180,
        // row 1 lies 180 below row 0.
        node->setPosition(tech.column * mPitch.width + kLeftMargin,
                          std::trunc(content.height - tech.row * mPitch.height - size.height - kTopMargin));
        sheet->addChild(node);
        mNodes[id] = node;
    }
    mScrollList->setContentSize(content);
    // Starts at the top: content 900 high in a view of 600 gets the offset -300, and both upper
    // edges meet.
    mScrollList->setOffset({0, view.height - content.height});
}

void TechTreePanel::updateData()
{
    chooseTab(mResearch, treeId - firstOfGroup());
    updateTabs();
    mTree.update(store("C04101"));
    for (const auto& [id, node] : mNodes)
        node->setStatus(mTree.table().at(id).status);
}
