#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"

/// Tells how many hero or tron slots a purchase brought; a tap anywhere closes it.
class SlotsAddedPopup : public SlotResultPopup
{
public:
    SlotsAddedPopup() : SlotResultPopup(tags::SlotsAddedPopup) {}
    void bind(Binder& layout) override;

protected:
    /// A text key, and the stored reply that counts the slots.
    void showResult(const char* title, const char* reply);

private:
    void appeared() override;

    Ref<Label> mTitleText, mNum;
    Ref<Button> mConfirmButton;
};
