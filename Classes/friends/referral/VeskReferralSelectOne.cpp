/*
 * Builds a row for one candidate from its layout, shows the friend in it, and passes that friend
 * to the stored callback when the row's button is clicked.
 */
#include "friends/referral/VeskReferralSelectOne.h"

#include "engine/layouts/Layout.h"

VeskReferralSelectOne* VeskReferralSelectOne::createOne(Node* owner)
{
    return readLayout<VeskReferralSelectOne>("ccb/VeskReferralSelectOne", owner);
}

void VeskReferralSelectOne::bind(Binder& layout)
{
    bindRow(layout, "mLevel", "mImage");
    layout.button("onButtonClicked", this, &VeskReferralSelectOne::onButtonClicked);
}

void VeskReferralSelectOne::setData(const Acquaintance& who, const Callback<const Acquaintance&>& chosen)
{
    show(who, "icon_lv");
    mChosen = chosen;
}
