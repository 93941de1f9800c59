/*
 * Fills the reset question with its texts and amounts, and ties its two buttons to confirming and
 * closing.
 */
#include "research/hyper/VeskHResearchResetPopup.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataItem.h"
#include "engine/layouts/Layout.h"

void VeskHResearchResetPopup::bind(Binder& layout)
{
    BIND(layout, mBodyTitle, mFrom, mTo, mRetrievalIcon, mRetrievalNum, mCostNum);
    layout.button("onButton0Clicked", this, &VeskHResearchResetPopup::onButton0Clicked);
    layout.button("onButton1Clicked", this, &VeskHResearchResetPopup::onButton1Clicked);
}

void VeskHResearchResetPopup::setBodyTitle(const std::string& text)
{
    setText(mBodyTitle, text);
}

void VeskHResearchResetPopup::setCost(int64_t crystals)
{
    setText(mCostNum, number_format(crystals));
}

void VeskHResearchResetPopup::setRetrieval(int itemId, int64_t amount)
{
    setImage(mRetrievalIcon, DataItem::getItemPath(itemId));
    setText(mRetrievalNum, number_format(amount));
}

void VeskHResearchResetPopup::setFromTo(int from, int to)
{
    // The level reached is one below the next upgrade: 5 and 0 are shown as 4 and 0.
    setText(mFrom, number_format(from - 1));
    setText(mTo, number_format(to));
}
