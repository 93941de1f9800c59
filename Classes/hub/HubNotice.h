#pragma once

#include <functional>
#include <string>
#include <vector>

class Node;

/// A sign on the hub that something waits, with the way there. Its feature's `register.cpp` registers it; the hub's
/// layouts have its node, "mNotifyReferralNode", and in it the button "mNotifyReferral" with the handler
/// "onNotifyReferralClicked".
struct HubNotice {
    std::string name;           // "Referral"
    int place = 0;              // in the event strip, from the right; 0: beside a menu
    std::function<bool()> isOn; // reads the state store afresh
    /// Also from the menu, while the notice is on. Requests and popups belong to `hub`. None for a mere sign, or one
    /// whose button another part of the hub hears.
    std::function<void(Node& hub)> open{};
    bool pulses = false;
    std::function<bool()> hasNews{}; // its mark, "mNotifyReferralNotice", blinks
};

void registerHubNotice(const HubNotice& notice);
/// The notices of all features, in the order of their places.
std::vector<HubNotice>& hubNotices();
/// Goes the way of that notice; false while it is off.
bool openHubNotice(const std::string& name, Node& hub);
/// An event's popup, once its data are there; the event may have ended since its notice was drawn.
void showUnlessOver(Node& hub, const std::string& popup, int overStatus);
