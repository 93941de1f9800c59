/*
 * Draws one research line on a card and opens the info popup for it. The card remembers the line
 * it drew last, to compare it with the next one and to hand it to the popup.
 */
#include "research/general/VeskGResearchItem.h"

#include "bases/Fill.h"
#include "core/Popups.h"
#include "engine/layouts/Layout.h"
#include "research/general/VeskGResearchCat.h"
#include "research/general/VeskGResearchInfoPopup.h"

void VeskGResearchItem::bind(Binder& layout)
{
    BIND(layout, mName, mDescEffect, mProgress, mProgressBar, mLevel, mLevelBar, mIconResearch, mButtonGResearch);
    layout.button("mButtonGResearchClicked", this, &VeskGResearchItem::mButtonGResearchClicked);
    // The bars take their nodes from BIND above, so they can't be set up earlier.
    mStepSegments.setElementTarget(mProgressBar);
    mLevelSegments.setElementTarget(mLevelBar);
}

void VeskGResearchItem::setData(const ResearchLine& line)
{
    // Has to be worked out before mLine is overwritten. Going from 2 / 5 to 3 / 5 gives 1, the
    // same counts again give 0.
    const float blink = line.currentStep != mLine.currentStep || line.grade != mLine.grade ? 1 : 0;
    mLine = line;
    setText(mName, line.name);
    setText(mDescEffect, line.effect);
    setText(mProgress, line.stepsInWords(" / "));
    setText(mLevel, std::to_string(line.level()));
    setImage(mIconResearch, line.icon());
    mStepSegments.setValueAndMaxValue(line.stepsDone(), line.stepsNeeded(), blink);
    mLevelSegments.setValueAndMaxValue(line.level(), ResearchLine::kHighestLevel, blink);
}

void VeskGResearchItem::mButtonGResearchClicked()
{
    auto* popup = readLayout<VeskGResearchInfoPopup>("ccb/research/VeskGResearchInfoPopup");
    if (!popup)
        return;
    popup->setData(mLine, ownerPanel);
    // Leads back into this method, which makes a new popup from the line the card holds by then.
    popup->afterShop = {this, &VeskGResearchItem::mButtonGResearchClicked};
    popups().addModalPopup(popup);
}
