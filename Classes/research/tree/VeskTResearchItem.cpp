/*
 * Opens the popup of an ordinary technology in two steps: a tap requests the inventory, and
 * showPopup() runs as the callback of that request. The tree's id, taken from the panel in
 * setData(), decides which popup layout is read and whether the icon is tagged for the tutorial.
 */
#include "research/tree/VeskTResearchItem.h"

#include "core/Features.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "research/detail/TechInfoPopup.h"
#include "research/tree/VeskTResearchCat.h"

namespace
{
constexpr int kNodeGuide = 220, kPopupScreen = 221, kResearchButtonGuide = 251;
}

void VeskTResearchItem::setData(const pugi::xml_node& record, int id, TechTreePanel* panel)
{
    TechNode::setData(record, id, panel);
    mTreeId = panel->treeId;
    // Screen 0 means that the tutorial has none for this tree, so the icon stays untagged.
    if (const int screen = VeskTResearchCat::tutorialScreenOf(mTreeId))
        features::tagForTutorial(mIcon, screen, kNodeGuide, id);
}

void VeskTResearchItem::tapped()
{
    requestInventory({this, &VeskTResearchItem::showPopup});
}

void VeskTResearchItem::showPopup()
{
    TechInfoPopup* popup = readPopup(mTreeId == TechTree::kFormation ? "ccb/research/VeskSResearchInfoPopup"
                                                                     : "ccb/research/VeskTResearchInfoPopup");
    if (!popup)
        return;
    features::tagForTutorial(popup->researchButton(), kPopupScreen, kResearchButtonGuide, techId());
    popups().addModalPopup(popup);
}
