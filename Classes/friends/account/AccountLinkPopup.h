#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "title/ProviderPopup.h"

/// The base of popups that change an account's sign-in provider: an account page, a page to enter another
/// provider, and the questions before a change.
class AccountLinkPopup : public ProviderPopup
{
public:
    AccountLinkPopup() : ProviderPopup(tags::AccountLinkPopup, 1200) {}
    void bind(Binder& layout) override;

protected:
    /// The texts of the page on which another provider is entered.
    struct ProviderPage {
        const char *heading, *connect, *move;
    };
    static constexpr ProviderPage kFacebookPage{"popup_facebook_login", "select_another_login",
                                                "select_connect_facebook"};

    /// The page that tells who holds the account.
    virtual void showAccountPage() = 0;
    virtual void onButtonFacebookConnectClicked() = 0;
    virtual void onButtonGoogleToFacebookClicked() = 0;

    /// With the name of who is signed in there.
    void showStatus(const char* key, Provider provider);
    void showStatus(const char* key);
    void showProviderPage(const ProviderPage& page, bool mayMove);
    /// A question whose confirmation takes the step. What was awaited before it counts no more.
    void confirm(const char* question, const Callback<>& step);
    void warnOfMove(const std::string& body, const char* stay, const char* go, const Callback<>& step);

    /// Signs out of Google where it is the chosen provider, else in.
    void toggleGoogle();
    void anotherFacebookLogin();

private:
    using Self = AccountLinkPopup;

    void closed() override;
    void onCloseClicked() { close(); }
    void entered(Change change) override { switchTo(change.provider); }
    void refused(Provider provider) override;
    void switchTo(Provider provider);
    void signOutOfGoogle();
    void gameCenterReconnectNext();
    void gameCenterReconnectNextDelay(float dt);
    void gameCenterReconnectNextAnotherAccountConfirm() { switchTo(Provider::Google); }

    Ref<Label> mMsg1, mMsg2, mFacebookConnectName, mGoogleToFacebookName;
    Ref<Node> mConnectSelect, mAnotherSelect;
    Ref<Button> mButtonFacebookConnect, mButtonGoogleToFacebook;
};
