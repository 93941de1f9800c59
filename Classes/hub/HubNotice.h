#pragma once

#include <functional>
#include <string>
#include <vector>

class VeskGameMain;

/// A sign on the hub that something waits, with the way there. Its feature's `register.cpp` registers it; the hub's
/// layouts have its node, "mNotifyReferralNode", and in it the button "mNotifyReferral" with the handler
/// "onNotifyReferralClicked".
struct HubNotice {
    std::string name;                        // "Referral"
    int place = 0;                           // in the event strip, from the right; 0: beside a menu
    std::function<bool()> isOn;              // reads the state store afresh
    std::function<void(VeskGameMain&)> open; // also from the menu, while the notice is on
    bool pulses = false;
    std::function<bool()> hasNews{}; // its mark, "mNotifyReferralNotice", blinks
};

void registerHubNotice(const HubNotice& notice);
/// The notices of all features, in the order of their places.
std::vector<HubNotice>& hubNotices();
