#pragma once

#include "bases/Popup.h"
#include "player/info/WebLinks.h"

#include <array>

/// Switches music, effects and notifications, and links to the game's web pages. The switches are the device's; they
/// hold once confirmed, and the server is told of them.
class VeskInfoMyInfoOptionPopup : public Popup
{
public:
    VeskInfoMyInfoOptionPopup() : Popup(tags::VeskInfoMyInfoOptionPopup, 1301) {}
    void bind(Binder& layout) override;

private:
    struct Switch {
        const char *setting, *name;
        bool isOn = true;
        Ref<Button> on{}, off{};

        void turn(bool toOn);
    };
    enum { kMusic, kEffects, kNotifications };

    void fill() override;
    void appeared() override { requestOptionInfo_A01600(); }
    void setData();
    void requestOptionInfo_A01600();
    void requestOptionSave_A01700();
    void onButtonClicked(Object* sender);
    void onCloseClicked();
    void onLinkButtonClicked(Object* sender) { mLinks.open(sender); }

    std::array<Switch, 3> mSwitches{{{"option_bgm", "mButtonBgm"},
                                     {"option_effect", "mButtonEffect"},
                                     {"option_notification", "mButtonNotification"}}};
    WebLinks mLinks{WebLinks::kFanPage, WebLinks::kCommunity, WebLinks::kWiki, WebLinks::kSupport, WebLinks::kTerms};
};
