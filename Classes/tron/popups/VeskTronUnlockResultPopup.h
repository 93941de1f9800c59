#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"

/// Tells how many slots the tron rack has gained; a tap anywhere closes it.
class VeskTronUnlockResultPopup : public SlotResultPopup
{
public:
    static constexpr int kTag = 40;
    VeskTronUnlockResultPopup() : SlotResultPopup(kTag, 0) {}
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void appeared() override;

private:
    void onConfirmButtonClicked(Object*, ControlEvent) { close(); }

    Ref<Label> mTitleText, mNum;
    Ref<Button> mConfirmButton;
};
