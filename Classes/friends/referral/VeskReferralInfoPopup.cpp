/*
 * Explains the referral reward with texts from the term and setting data, and leads on to the
 * popup where a referrer is selected.
 */
#include "friends/referral/VeskReferralInfoPopup.h"

#include "core/Openers.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "friends/Wording.h"

void VeskReferralInfoPopup::bind(Binder& layout)
{
    BIND(layout, mDesc, mCrystalValue);
    BIND_OPTIONAL(layout, mReferButton);
    layout.button("onCloseClicked", this, &VeskReferralInfoPopup::onCloseClicked);
    layout.button("onReferButtonClicked", this, &VeskReferralInfoPopup::onReferButtonClicked);
}

void VeskReferralInfoPopup::fill()
{
    setText(mDesc, termLines("msg_set_refer_", 1, 4));
    setText(mCrystalValue, Terms::getSettingInfo("crystal_referal"));
    setTitle(mReferButton, ""); // its words lie over it, beside the reward
}

void VeskReferralInfoPopup::onReferButtonClicked()
{
    // The next popup is opened through closeThen(), and its lambda captures nothing, so it needs
    // no part of this popup.
    closeThen({this, [] { showFeaturePopup("ccb/VeskReferralSelectPopup"); }});
}
