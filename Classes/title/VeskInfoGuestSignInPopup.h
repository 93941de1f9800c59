#pragma once

#include "core/Session.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "title/ProviderPopup.h"

/// Lets a guest connect a provider's account: link this empire to it, or leave this empire for the one it has.
/// Either way the game starts again at the title.
class VeskInfoGuestSignInPopup : public ProviderPopup
{
public:
    VeskInfoGuestSignInPopup() : ProviderPopup(tags::VeskInfoGuestSignInPopup, 1200) {}
    static VeskInfoGuestSignInPopup* open(SignInProvider provider);
    void bind(Binder& layout) override;

    /// Set by the opener.
    SignInProvider mProvider = SignInProvider::Google;

private:
    void fill() override { updateData(); }
    void updateData();
    /// One of the provider's texts: "msg_connect" is "msg_connect_facebook".
    std::string providerTerm(const std::string& key) const;
    void begin(bool moves);
    LoginRequest lookup(Provider provider) const override;
    std::string ownAccount() const override { return session().deviceId; }
    void entered(Change change) override;
    void refused(Provider) override { closeThen(this, &VeskInfoGuestSignInPopup::tellRefusal); }
    void closed() override;
    void tellSuccess();
    void tellRefusal();
    void goTitle();
    void onButtonGlueAccountClicked() { begin(true); }
    void onButtonAlreadyAccountClicked() { begin(false); }
    void onCloseClicked() { close(); }

    Ref<Button> mButton1, mButtonGlueAccount, mButtonAlreadyAccount;
    Ref<Label> mBodyTitle, mGlueAccountTxt, mAlreadyAccountTxt;
    Ref<Sprite> mGlueTypeIcon, mAlreadyTypeIcon;
    bool mIsUnderWay = false;
};
