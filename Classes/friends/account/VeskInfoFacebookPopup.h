#pragma once

#include "friends/account/AccountLinkPopup.h"
#include "friends/account/ProviderButton.h"

/// The account's link to Facebook or Google Play Games, and the ways to change it.
class VeskInfoFacebookPopup : public AccountLinkPopup
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override;
    void showAccountPage() override;
    void onButtonGameCenterSelectClicked(Object*, ControlEvent);
    void onButtonFacebookSelectClicked(Object*, ControlEvent);
    void onButtonFacebookConnectClicked(Object*, ControlEvent) override;
    void onButtonGoogleToFacebookClicked(Object*, ControlEvent) override;
    void signInAndWait();
    void empireExistCheck() override;
    void moveEmpire() override;

    Provider mHolder = kGoogle;
    ProviderButton mGoogle, mFacebook;
};
