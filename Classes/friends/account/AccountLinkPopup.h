#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "title/LoginRequests.h"

/// What the popups that change an account's sign-in provider share: an account page, a page to enter another
/// provider, and the steps of a change. It is never made in place: the flags are stored, and the title signs in anew.
class AccountLinkPopup : public Popup
{
public:
    AccountLinkPopup() : Popup(tags::AccountLinkPopup, 1200) {}
    void bind(Binder& layout) override;

protected:
    using Provider = SignInProvider;
    /// What a sign-in is for: playing that account's empire, or moving this empire there.
    struct Change {
        Provider provider = Provider::Google;
        bool moves = false;
    };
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
    /// What the login server is asked about the account that has just signed in.
    virtual LoginRequest lookup(Provider provider) const = 0;
    /// The game account that a move hands on; empty while it isn't known.
    virtual std::string ownAccount() const = 0;

    void showStatus(const char* key, const std::string& accountName);
    void showStatus(const char* key);
    void showProviderPage(const ProviderPage& page, bool mayMove);
    /// A question whose confirmation takes the step. What was awaited before it counts no more.
    void confirm(const char* question, const Callback<>& step);
    void warnOfMove(const std::string& body, const char* stay, const char* go, const Callback<>& step);

    /// Signs in to a provider, for its account's empire or to move this one there; only once the player has confirmed
    /// it.
    void signIn(Change change);
    /// Signs out of Google where it is the chosen provider, else in.
    void toggleGoogle();
    void anotherFacebookLogin();

private:
    void closed() override;
    void onCloseClicked() { close(); }
    void signedIn(Change change);
    void signInFailed();
    void empireExistCheck(Change change);
    void refuseMove(Provider provider);
    void moveEmpire(Provider provider);
    void switchTo(Provider provider);
    void signOutOfGoogle();
    void gameCenterReconnectNext();
    void gameCenterReconnectNextDelay(float dt);
    void gameCenterReconnectNextAnotherAccountConfirm() { switchTo(Provider::Google); }

    Ref<Label> mMsg1, mMsg2, mFacebookConnectName, mGoogleToFacebookName;
    Ref<Node> mConnectSelect, mAnotherSelect;
    Ref<Button> mButtonGoogleToFacebook;
};
