/*
 * Declares a popup that remembers which button was pressed and starts the matching sign-in from
 * closed().
 */
#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"

class VeskTitle;

/// The publisher edition's choice between QQ and WeChat.
class VeskTitleYsdkSignInPopup : public Popup
{
public:
    VeskTitleYsdkSignInPopup();
    void setTitle(VeskTitle* title);
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void closed() override;

private:
    enum class Choice { None, QQ, WeChat, Guest };

    template <Choice choice> void choose();

    Weak<VeskTitle> mTitle;
    // Stays None until a button is pressed, and closed() starts nothing for it.
    Choice mChoice = Choice::None;
    Ref<Node> mGuestNode;
    Ref<Button> mButtonGuestSelect;
};
