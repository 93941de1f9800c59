#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "title/LoginRequests.h"

class TitleSignIn;

/// Asks how the player wants to sign in. Before a provider is called it asks the login server whether this device's
/// guest has an empire, which the player is then offered to take along.
class VeskTitleSignInPopup : public Popup
{
public:
    VeskTitleSignInPopup() : Popup(tags::VeskTitleSignInPopup) {}
    void bind(Binder& layout) override;
    void onCloseClicked();
    void choose(SignInProvider provider);

    Weak<TitleSignIn> mSignIn;

protected:
    void fill() override { updateData(); }
    void closed() override;

private:
    /// The way on once the popup has gone.
    enum class Choice { Nothing, WarnGuest, Link, SignIn };

    void updateData();
    void requestGuestEmpireInfo(bool fromTestServer);
    void onRecvPacket(const Reply& reply, bool fromTestServer);
    void showGuestWarning();
    void showGuestSignInPopup();
    void signIn();
    void onButtonGameCenterSelectClicked() { choose(SignInProvider::Google); }
    void onButtonFacebookSelectClicked() { choose(SignInProvider::Facebook); }
    void onButtonAppleSelectClicked() { choose(SignInProvider::Apple); }
    void onButtonGuestSelectClicked();

    Ref<Button> mButton1, mButtonGameCenterSelect, mButtonFacebookSelect, mButtonAppleSelect, mButtonGuestSelect;
    Ref<Node> mGameCenterNode, mFacebookNode, mGuestNode;
    Choice mChoice = Choice::Nothing;
    SignInProvider mProvider = SignInProvider::Google;
};
