/*
 * Registers the probe event's layout classes by name and adds its notice to the hub, by way of a
 * static object set up at program start. Opening the notice first requests the event's data; the
 * popup is asked for in the callback, not at the press.
 */
#include "core/AtStart.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "probe/VeskExploreEventHelpPopup.h"
#include "probe/VeskExploreEventPopup.h"
#include "probe/VeskExploreEventTrapPopup.h"
#include "probe/cards/VeskRewardType2Popup.h"
#include "probe/cards/VeskRewardType3Popup.h"
#include "probe/cards/VeskRewardType4Popup.h"

namespace
{
bool isEventOn()
{
    // Status 11 and 12 count as on; 13, the value that openEvent passes as over, does not.
    const int status = store("dropevent.status").integer();
    return status == 11 || status == 12;
}

void openEvent(Node& hub)
{
    constexpr int kOver = 13;
    requestProbeEvent({&hub, [&hub] { showUnlessOver(hub, "ccb/VeskExploreEventPopup", kOver); }});
}
} // namespace

static const AtStart kProbe([] {
    registerLayoutClass<VeskExploreEventPopup>("VeskExploreEventPopup");
    registerLayoutClass<VeskExploreEventPoint>("VeskExploreEventPoint");
    registerLayoutClass<VeskExploreEventTrapPopup>("VeskExploreEventTrapPopup");
    registerLayoutClass<VeskExploreEventHelpPopup>("VeskExploreEventHelpPopup");
    registerLayoutClass<VeskRewardType2Popup>("VeskRewardType2Popup");
    registerLayoutClass<VeskRewardType3Popup>("VeskRewardType3Popup");
    registerLayoutClass<VeskRewardType4Popup>("VeskRewardType4Popup");
    registerHubNotice({.name = "ExploreEvent", .place = 6, .isOn = isEventOn, .open = openEvent});
});
