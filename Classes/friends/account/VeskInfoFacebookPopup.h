/*
 * Splits the ways to change the account's link into two requests, entering Google and moving to
 * Facebook, and runs both through one waiting sign-in.
 */
#pragma once

#include "friends/account/AccountLinkPopup.h"
#include "friends/account/ProviderButton.h"

/// The account's link to Facebook or Google Play Games, and the ways to change it.
class VeskInfoFacebookPopup : public AccountLinkPopup
{
public:
    void bind(Binder& layout) override;

private:
    using Self = VeskInfoFacebookPopup;

    void fill() override;
    void showAccountPage() override;
    void onButtonGameCenterSelectClicked();
    void onButtonFacebookSelectClicked();
    void onButtonFacebookConnectClicked() override;
    void onButtonGoogleToFacebookClicked() override;
    // Both requests below end here. Only the move to Facebook sets moves; entering Google leaves
    // that field at its default.
    void signInAndWait(Change change);
    void enterGoogle() { signInAndWait({Provider::Google}); }
    void moveToFacebook() { signInAndWait({.provider = Provider::Facebook, .moves = true}); }
    std::string ownAccount() const override { return moduleManager().getUID(); }

    Provider mHolder = Provider::Google;
    ProviderButton mGoogle, mFacebook;
};
