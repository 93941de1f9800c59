/*
 * Copies one step's texts and icon into the nodes that bind() has found, and switches its end
 * mark.
 */
#include "friends/referral/VeskAllySponsorOne.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"

void VeskAllySponsorOne::bind(Binder& layout)
{
    BIND(layout, mName, mReward, mNum, mImage, mEndNode);
}

void VeskAllySponsorOne::setStep(const std::string& name, const std::string& icon, const std::string& reward,
                                 const std::string& amount)
{
    setText(mName, name);
    setImage(mImage, icon);
    setText(mReward, reward);
    setText(mNum, amount);
}

void VeskAllySponsorOne::setReached(bool reached)
{
    // Also hides the mark, so the same row can follow a later answer.
    setShown(mEndNode, reached);
}
