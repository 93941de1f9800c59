/*
 * Fills the popup that reports added tron slots. The gain is written with its sign, so a stored 5
 * reads +5. The confirm button is blanked while filling and set to full screen only in appeared.
 */
#include "tron/popups/VeskTronUnlockResultPopup.h"

#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void VeskTronUnlockResultPopup::bind(Binder& layout)
{
    layout.member("mTitleText", mTitleText);
    layout.member("mNum", mNum);
    layout.member("mConfirmButton", mConfirmButton);
    layout.button("onConfirmButtonClicked", this, &VeskTronUnlockResultPopup::onConfirmButtonClicked);
}

void VeskTronUnlockResultPopup::fill()
{
    setText(mTitleText, term("result_tron_expand"));
    setText(mNum, format("%+d", store("C16115.step3").integer()));
    setButtonBlank(mConfirmButton);
}

void VeskTronUnlockResultPopup::appeared()
{
    setButtonFullScreen(mConfirmButton);
}
