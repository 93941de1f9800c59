#pragma once

#include "engine/drawing/Sprite.h"
#include "friends/account/AccountLinkPopup.h"
#include "friends/account/VeskInfoSNSContent.h"

/// The account's link among Game Center, Facebook and Apple. Game Center is served by the calls of Google Play Games.
/// No screen opens it.
class VeskInfoSNSPlatformPopup : public AccountLinkPopup
{
public:
    void bind(Binder& layout) override;

private:
    using Self = VeskInfoSNSPlatformPopup;

    void fill() override;
    void showAccountPage() override;
    void showPageOf(Provider provider);
    void gameCenterChosen();
    void facebookChosen();
    void appleChosen();
    void anotherAppleLogin();
    void enterGoogle() { signIn({Provider::Google}); }
    void moveToPage() { signIn({.provider = mPage, .moves = true}); }
    void onButtonFacebookConnectClicked() override;
    void onButtonGoogleToFacebookClicked() override;
    LoginRequest lookup(Provider provider) const override;
    std::string ownAccount() const override { return moduleManager().getGameCenterId(false); }

    Provider mHolder = Provider::Google, mPage = Provider::Google;
    Ref<VeskInfoSNSContent> mContent;
    Ref<Sprite> mFacebookConnectIconR, mGoogleToFacebookIconR;
};
