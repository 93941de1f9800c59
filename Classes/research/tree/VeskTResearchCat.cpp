/*
 * Labels the tabs of an ordinary tree's group and ties them to the tutorial. The base panel calls
 * updateTabs() on each update, and the tabs are worked out anew from the first tree of the group.
 */
#include "research/tree/VeskTResearchCat.h"

#include "bases/Fill.h"
#include "core/Features.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
constexpr const char* kLines[] = {"tech_beam",   "tech_missile", "tech_fighter", "tech_cannon",   "tech_hull",
                                  "tech_engine", "tech_armor",   "tech_device",  "tech_formation"};
constexpr int kBeamScreen = 202, kHullScreen = 211, kFirstTabGuide = 221;
} // namespace

int VeskTResearchCat::tutorialScreenOf(int treeId)
{
    // The four ship trees have screens in a row: tree 6 gives 211 + 6 - 5 = 212.
    if (treeId >= TechTree::kHull && treeId < TechTree::kFormation)
        return kHullScreen + treeId - TechTree::kHull;
    return treeId == TechTree::kBeam ? kBeamScreen : 0;
}

void VeskTResearchCat::bind(Binder& layout)
{
    TechTreePanel::bind(layout);
    layout.members("mResearchNode%d", mResearchNode, 1);
    layout.members("mResearchLabel%d", mResearchLabel, 1);
    layout.members("mResearchImg%d", mResearchImg, 1);
}

void VeskTResearchCat::updateTabs()
{
    for (int tab = 0; tab < kTabs && tab < std::ssize(mResearch); ++tab) {
        const int tree = firstOfGroup() + tab;
        // Formations are the last ordinary tree, 9, and begin a group of their own: tab 0 stays,
        // while tabs 1 to 3 would be trees 10 to 12 and are hidden.
        if (tree > TechTree::kFormation) {
            setShown(mResearchNode[tab], false);
            setEnabled(mResearch[tab], false);
            continue;
        }
        const std::string line = kLines[tree - 1];
        setText(mResearchLabel[tab], term(line));
        setImage(mResearchImg[tab], "img/icon_rch/i-" + line + ".png");
        if (firstOfGroup() == TechTree::kHull)
            features::tagForTutorial(mResearch[tab], tutorialScreenOf(treeId), kFirstTabGuide + tab, -1);
    }
}
