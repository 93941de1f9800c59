/*
 * Offers a guest two ways to a provider's account: linking the present empire to it, or logging in
 * to the empire it already has. Both buttons go through begin, which differs only in the moves
 * flag, and the sign-in ends in entered or refused. The popup closes before the outcome is told,
 * and mIsUnderWay lets closed() know whether a sign-in has to be undone.
 */
#include "title/VeskInfoGuestSignInPopup.h"

#include "core/Dialogs.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "startup/DeviceId.h"

VeskInfoGuestSignInPopup* VeskInfoGuestSignInPopup::open(SignInProvider provider)
{
    auto* popup = readLayout<VeskInfoGuestSignInPopup>("ccb/VeskInfoGuestSignInPopup");
    if (!popup)
        return nullptr;
    // Set before the popup is shown, because updateData picks its texts and icons by provider.
    popup->mProvider = provider;
    popups().addModalPopup(popup);
    return popup;
}

void VeskInfoGuestSignInPopup::bind(Binder& layout)
{
    BIND(layout, mButton1, mBodyTitle, mButtonGlueAccount, mButtonAlreadyAccount, mGlueAccountTxt, mAlreadyAccountTxt,
         mGlueTypeIcon, mAlreadyTypeIcon);
    layout.button("onCloseClicked", this, &VeskInfoGuestSignInPopup::onCloseClicked);
    layout.button("onButtonGlueAccountClicked", this, &VeskInfoGuestSignInPopup::onButtonGlueAccountClicked);
    layout.button("onButtonAlreadyAccountClicked", this, &VeskInfoGuestSignInPopup::onButtonAlreadyAccountClicked);
}

std::string VeskInfoGuestSignInPopup::providerTerm(const std::string& key) const
{
    // Any provider but Facebook and Apple gets the Google texts, so "msg_login" becomes
    // "msg_login_googleplay". The icon in updateData is chosen the same way but has its own name
    // for Google.
    return term(key + (mProvider == Provider::Facebook ? "_facebook"
                       : mProvider == Provider::Apple  ? "_apple"
                                                       : "_googleplay"));
}

void VeskInfoGuestSignInPopup::updateData()
{
    mBodyTitle->setText(providerTerm("popup_guest"));
    mGlueAccountTxt->setText(providerTerm("msg_connect") + "\n" + providerTerm("desc_connect"));
    mAlreadyAccountTxt->setText(providerTerm("msg_login") + "\n" + providerTerm("desc_login"));
    const std::string icon = format("img/icon/i-%s.png", mProvider == Provider::Facebook ? "facebook"
                                                         : mProvider == Provider::Apple  ? "apple"
                                                                                         : "googleplus");
    mGlueTypeIcon->setImage(icon);
    mAlreadyTypeIcon->setImage(icon);
}

void VeskInfoGuestSignInPopup::begin(bool moves)
{
    // Once the popup is closing, a further touch starts no second sign-in.
    if (!isOpen())
        return;
    mIsUnderWay = true;
    signIn({mProvider, moves});
}

LoginRequest VeskInfoGuestSignInPopup::lookup(Provider provider) const
{
    // Apple's account is checked by the id that the sign-in left with the module manager; the
    // others are looked up by provider.
    return provider == Provider::Apple ? login::check(moduleManager().at(provider).id) : login::find(provider);
}

void VeskInfoGuestSignInPopup::entered(Change change)
{
    // Cleared before closeThen, because closed() would otherwise sign the player out of the
    // account just entered.
    mIsUnderWay = false;
    if (change.moves)
        takeFromGuest(ownAccount());
    rememberProvider(change.provider);
    // Linking is first confirmed by a message whose button leads to the title; a plain login goes
    // there directly.
    closeThen(this, change.moves ? &VeskInfoGuestSignInPopup::tellSuccess : &VeskInfoGuestSignInPopup::goTitle);
}

/// Unless something has come of it, the guest's account stays in use.
void VeskInfoGuestSignInPopup::closed()
{
    // Answers that arrive after the popup has closed must not reach it any more. A refusal leaves
    // mIsUnderWay set, so it ends in a sign-out here, as does closing in the middle of a sign-in.
    moduleManager().dropCallbacksOf(this);
    if (mIsUnderWay)
        moduleManager().signOut(mProvider);
}

void VeskInfoGuestSignInPopup::tellRefusal()
{
    commonPopup1({.body = providerTerm("result_fail") + "\n" + providerTerm("msg_fail")});
}

void VeskInfoGuestSignInPopup::tellSuccess()
{
    const Callback<> leave(this, &VeskInfoGuestSignInPopup::goTitle);
    commonPopup1({.body = providerTerm("result_success"), .onButton0 = leave.holding()});
}

void VeskInfoGuestSignInPopup::goTitle()
{
    moduleManager().goTitle();
}
