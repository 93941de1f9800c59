#pragma once

#include "engine/drawing/Sprite.h"
#include "friends/account/AccountLinkPopup.h"
#include "friends/account/VeskInfoSNSContent.h"

/// The account's link among Game Center, Facebook and Apple. Game Center is served by the calls of Google Play Games.
class VeskInfoSNSPlatformPopup : public AccountLinkPopup
{
public:
    void bind(Binder& layout) override;

private:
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
    void empireExistCheck() override;
    void moveEmpire() override;
    /// Nothing is sent without an account.
    void sendFor(const std::string& account, const char* id, const char* endpoint,
                 const std::vector<Argument>& arguments);

    Provider mHolder = Provider::Google, mPage = Provider::Google;
    Ref<VeskInfoSNSContent> mContent;
    Ref<Sprite> mFacebookConnectIconR, mGoogleToFacebookIconR;
};
