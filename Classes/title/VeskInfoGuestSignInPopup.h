#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "title/LoginRequests.h"

/// Lets a guest connect a provider's account: link this empire to it, or leave this empire for the one it has.
/// Either way the game starts again at the title.
class VeskInfoGuestSignInPopup : public Popup
{
public:
    VeskInfoGuestSignInPopup() : Popup(tags::VeskInfoGuestSignInPopup, 1200) {}
    static VeskInfoGuestSignInPopup* open(SignInProvider provider);
    void bind(Binder& layout) override;

    /// Set by the opener; neither means Google.
    bool mIsFacebook = false, mIsApple = false;

protected:
    void fill() override { updateData(); }
    void closed() override;

private:
    enum class LinkState { Idle = 0, Linking = 1, Linked = 2, Refused = 3, Switching = 11, Switched = 12 };

    /// One of the provider's texts: "msg_connect" is "msg_connect_facebook".
    std::string providerTerm(const std::string& key) const;
    bool isOpen() const { return parent() && !isClosing(); }
    SignInProvider provider() const;
    const std::string& user() const;
    void updateData();
    void begin(LinkState way);
    void SignIn();
    void empireExistCheck();
    void glueAccount();
    void onRecvLookup(bool taken);
    void finish(LinkState state);
    void rememberProvider();
    void signOut();
    void goTitle();
    void onButtonGlueAccountClicked() { begin(LinkState::Linking); }
    void onButtonAlreadyAccountClicked() { begin(LinkState::Switching); }
    void onCloseClicked() { close(); }

    Ref<Button> mButton1, mButtonGlueAccount, mButtonAlreadyAccount;
    Ref<Label> mBodyTitle, mGlueAccountTxt, mAlreadyAccountTxt;
    Ref<Sprite> mGlueTypeIcon, mAlreadyTypeIcon;
    LinkState mLinkState = LinkState::Idle;
};
