/*
 * Lets the player pick QQ or WeChat and starts that sign-in only when the popup closes. Each
 * button runs its own instance of choose(), which records the choice and calls close(); closed()
 * then turns the record into a call on the module manager or the title.
 */
#include "bridge/VeskTitleYsdkSignInPopup.h"

#include "engine/layouts/Layout.h"
#include "title/VeskTitle.h"

VeskTitleYsdkSignInPopup::VeskTitleYsdkSignInPopup() : Popup(tags::VeskTitleYsdkSignInPopup) {}

void VeskTitleYsdkSignInPopup::setTitle(VeskTitle* title)
{
    mTitle = title;
}

template <VeskTitleYsdkSignInPopup::Choice choice> void VeskTitleYsdkSignInPopup::choose()
{
    // A second tap during closing can't replace the first choice.
    if (isClosing())
        return;
    // Stored before close(), because closed() reads it.
    mChoice = choice;
    close();
}

void VeskTitleYsdkSignInPopup::bind(Binder& layout)
{
    BIND(layout, mGuestNode, mButtonGuestSelect);
    layout.button("onCloseClicked", this, &VeskTitleYsdkSignInPopup::choose<Choice::None>);
    layout.button("onButtonQQClicked", this, &VeskTitleYsdkSignInPopup::choose<Choice::QQ>);
    layout.button("onButtonWeChatClicked", this, &VeskTitleYsdkSignInPopup::choose<Choice::WeChat>);
    layout.button("onButtonGuestSelectClicked", this, &VeskTitleYsdkSignInPopup::choose<Choice::Guest>);
}

void VeskTitleYsdkSignInPopup::fill()
{
    // The edition lets no guest in.
    mGuestNode->setVisible(false);
    mButtonGuestSelect->setEnabled(false);
}

void VeskTitleYsdkSignInPopup::closed()
{
    // With the title gone, not even the QQ or WeChat login starts.
    if (!mTitle)
        return;
    switch (mChoice) {
    case Choice::QQ:
        return moduleManager().moduleYsdkQQLogin();
    case Choice::WeChat:
        return moduleManager().moduleYsdkWeChatLogin();
    case Choice::Guest:
        return mTitle->signIn().guestLogin();
    case Choice::None:
        return;
    }
}
