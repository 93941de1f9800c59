/*
 * Makes the mailbox known to the rest of the program by name: its scene, the classes that its
 * layouts create, and its notice in the hub.
 */
#include "core/AtStart.h"
#include "core/Openers.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "mailbox/VeskInfoReceive.h"
#include "mailbox/VeskInfoReceiveDesignPopup.h"
#include "mailbox/VeskInfoReceiveOne.h"
#include "mailbox/VeskInfoReceiveProgressPopup.h"
#include "mailbox/VeskMailBox.h"
#include "mailbox/VeskMailBoxScene.h"
#include "mailbox/VeskReadMessagePopup.h"

static const AtStart kMailbox([] {
    // The hub notice below opens the scene by this same name, so the two must change together.
    registerFeatureScene("VeskMailBoxScene", [](const SceneOpening&) -> Scene* { return create<VeskMailBoxScene>(); });
    registerLayoutClass<VeskMailBox>("VeskMailBox");
    // The strings are the names under which layouts find their C++ class.
    registerLayoutClass<VeskInfoReceive>("VeskInfoReceive");
    registerLayoutClass<VeskInfoReceiveOne>("VeskInfoReceiveOne");
    registerLayoutClass<VeskInfoReceiveProgressPopup>("VeskInfoReceiveProgressPopup");
    registerLayoutClass<VeskInfoReceiveDesignPopup>("VeskInfoReceiveDesignPopup");
    registerLayoutClass<VeskReadMessagePopup>("VeskReadMessagePopup");
    // Shown while the stored number of waiting gifts is above 0.
    registerHubNotice({.name = "Aid",
                       .isOn = [] { return store("ntf.gift").integer() > 0; },
                       .open = [](Node&) { pushFeatureScene("VeskMailBoxScene"); }});
});
