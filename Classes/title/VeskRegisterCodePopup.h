#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/TextField.h"

class Reply;

/// Takes a coupon's code, and sends it once it has closed.
class VeskRegisterCodePopup : public Popup, public TextFieldDelegate
{
public:
    VeskRegisterCodePopup() : Popup(tags::VeskRegisterCodePopup, 1302) {}
    void bind(Binder& layout) override;
    void returned(TextField* field) override;

protected:
    void fill() override { mButtonEnter->setEnabled(false); }
    void appeared() override;
    void closed() override;

private:
    void send_A02303();
    void onRecvPacket(const Reply& reply);
    void onButtonEnterClicked();
    void onButtonCloseClicked();

    Ref<Label> mHiddenID;
    Ref<NinePatch> mEditBoxImg;
    Ref<Button> mButtonEnter;
    Ref<TextField> mEditBox;
    std::string mCouponCode;
    bool mSend = false;
};
