/*
 * Hides the name and icon of an alien technology and blocks its button and icon while it is
 * locked; otherwise a tap opens its popup straight away.
 */
#include "research/tree/VeskAResearchItem.h"

#include "bases/Fill.h"
#include "core/Popups.h"
#include "research/detail/TechInfoPopup.h"

void VeskAResearchItem::setStatus(TechTree::Status status)
{
    TechNode::setStatus(status);
    const bool known = status != TechTree::kLocked;
    setShown(mName, known);
    setShown(mIcon, known);
    setEnabled(mCardButton, known);
    mIcon->setEnabled(known);
}

void VeskAResearchItem::tapped()
{
    if (TechInfoPopup* popup = readPopup("ccb/research/VeskAResearchInfoPopup"))
        popups().addModalPopup(popup);
}
