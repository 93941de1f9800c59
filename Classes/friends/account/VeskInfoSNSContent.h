/*
 * Binds three provider cards and turns a tap on each into a call of a public callback. The strip
 * decides nothing about the account: its owner fills the callbacks and gives them their meaning.
 */
#pragma once

#include "engine/layouts/Layout.h"
#include "engine/scene/Layer.h"
#include "friends/account/ProviderButton.h"

/// The strip of three providers' cards; it hands their taps to its popup.
class VeskInfoSNSContent : public Layer
{
public:
    ProviderButton gameCenter, facebook, apple;
    // A tap calls whatever is held here at that moment, so the owner can replace these without
    // binding the buttons again.
    Callback<> gameCenterChosen, facebookChosen, appleChosen;

    void bind(Binder& layout) override
    {
        gameCenter.bind(layout, "GameCenter");
        facebook.bind(layout, "Facebook");
        apple.bind(layout, "Apple");
        layout.button("onButtonGameCenterSelectClicked", this, &VeskInfoSNSContent::onButtonGameCenterSelectClicked);
        layout.button("onButtonFacebookSelectClicked", this, &VeskInfoSNSContent::onButtonFacebookSelectClicked);
        layout.button("onButtonAppleSelectClicked", this, &VeskInfoSNSContent::onButtonAppleSelectClicked);
    }

private:
    void onButtonGameCenterSelectClicked() { gameCenterChosen(); }
    void onButtonFacebookSelectClicked() { facebookChosen(); }
    void onButtonAppleSelectClicked() { appleChosen(); }
};
