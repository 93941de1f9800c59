/*
 * Shows the result of a slot purchase, choosing title and number by whether the subject is the
 * reserve.
 */
#include "hero/roster/VeskHeroUnlockResultPopup.h"

#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskHeroUnlockResultPopup::bind(Binder& layout)
{
    layout.member("mNum", mNum);
    layout.member("mTitleText", mTitleText);
    layout.member("mConfirmButton", mConfirmButton);
    layout.button("onConfirmButtonClicked", this, &VeskHeroUnlockResultPopup::onConfirmButtonClicked);
}

void VeskHeroUnlockResultPopup::fill()
{
    const bool reserve = subject == 1;
    mTitleText->setText(term(reserve ? "result_add_reserve_hero" : "result_add_slot_hero"));
    // The sign is always printed, so 5 added slots read "+5". Each kind of purchase has its own
    // stored answer.
    mNum->setText(format("%+d", store(reserve ? "C16022.step3" : "C16014.step3").integer()));
}

void VeskHeroUnlockResultPopup::appeared()
{
    setButtonFullScreen(mConfirmButton);
}
