/*
 * Declares the coupon popup, whose enter button closes it first and sends the code afterwards.
 */
#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/TextField.h"

/// Takes a coupon's code, and sends it once it has closed.
class VeskRegisterCodePopup : public Popup, public TextFieldDelegate
{
public:
    VeskRegisterCodePopup() : Popup(tags::VeskRegisterCodePopup, 1302) {}
    void bind(Binder& layout) override;
    void returned(TextField* field) override;

protected:
    // There is no code yet; returned() enables the button.
    void fill() override { mButtonEnter->setEnabled(false); }
    void appeared() override;

private:
    void send_A02303();
    void onButtonEnterClicked() { closeThen(this, &VeskRegisterCodePopup::send_A02303); }
    void onButtonCloseClicked() { close(); }

    Ref<Label> mHiddenID;
    Ref<NinePatch> mEditBoxImg;
    Ref<Button> mButtonEnter;
    Ref<TextField> mEditBox;
    // A copy of the field's text, so that sending does not need the field once the popup has
    // closed.
    std::string mCouponCode;
};
