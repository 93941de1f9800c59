#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/TextField.h"

/// Gives the empire up for good, once the player has typed its name and level.
class VeskInfoMyInfoResetPopup : public Popup, public TextFieldDelegate
{
public:
    VeskInfoMyInfoResetPopup() : Popup(tags::VeskInfoMyInfoResetPopup, 1302) {}

    void bind(Binder& layout) override;
    void returned(TextField* field) override;
    /// Founds the next empire without passing the title.
    static void goVeskCreateEmpire();

private:
    void fill() override { setEnabled(mButtonConfirm, false); }
    void appeared() override { createEditbox(); }
    void createEditbox();
    void send_A01110();
    void onButtonConfirmClicked() { closeThen(this, &VeskInfoMyInfoResetPopup::send_A01110); }
    void onButtonCancelClicked() { close(); }

    Ref<NinePatch> mEditBoxImg;
    Ref<TextField> mEditBox;
    Ref<Button> mButtonConfirm;
};
