/*
 * Leads from the friends popup to the account links. The popup is looked up and removed before the
 * new scene is pushed, because current() searches only the running scene.
 */
#include "friends/VeskFriendPopupFBConnect.h"

#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopup.h"

VeskFriendPopupFBConnect* VeskFriendPopupFBConnect::createOne(Node* owner)
{
    return readLayout<VeskFriendPopupFBConnect>("ccb/VeskFriendPopupFBConnect", owner);
}

void VeskFriendPopupFBConnect::takeOut(Node* row)
{
    // Null is accepted, so a list whose layout has no invitation can call this too.
    if (row)
        row->removeFromParent();
}

void VeskFriendPopupFBConnect::bind(Binder& layout)
{
    layout.button("onBtnConnectClicked", this, &VeskFriendPopupFBConnect::onBtnConnectClicked);
}

void VeskFriendPopupFBConnect::onBtnConnectClicked()
{
    constexpr int kWithAccountLinks = 1;
    if (VeskFriendPopup* popup = VeskFriendPopup::current())
        popup->removeFromParent();
    pushFeatureScene("VeskInfoScene", {.mode = kWithAccountLinks});
}
