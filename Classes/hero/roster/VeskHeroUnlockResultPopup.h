#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"

/// Tells how many hero slots a purchase brought. Its subject is 1 for the reserve.
class VeskHeroUnlockResultPopup : public SlotResultPopup
{
public:
    VeskHeroUnlockResultPopup() : SlotResultPopup(40, 0) {}
    void bind(Binder& layout) override;

private:
    void fill() override;
    void appeared() override;
    void onConfirmButtonClicked(Object*, ControlEvent) { close(); }

    Ref<Label> mNum, mTitleText;
    Ref<Button> mConfirmButton;
};
