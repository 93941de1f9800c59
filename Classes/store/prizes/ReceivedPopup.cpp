/*
 * Adds the way to the hero scene: the button closes the popup, then the roster is requested, and
 * its answer opens the scene.
 */
#include "store/prizes/ReceivedPopup.h"

#include "core/Openers.h"
#include "core/Popups.h"
#include "engine/layouts/Layout.h"

void ReceivedPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    layout.button("onGoHeroButtonClicked", this, &ReceivedPopup::onGoHeroButtonClicked);
}

void ReceivedPopup::onGoHeroButtonClicked()
{
    // A second press while the popup closes must not request the roster twice.
    if (isClosing())
        return;
    // Cleared before closing, so that the opener's follow-up does not run as well as the hero
    // scene.
    setButton0KCallback({});
    closeThen(this, &ReceivedPopup::requestRoster);
}

void ReceivedPopup::requestRoster()
{
    mRoster.request({this, &ReceivedPopup::onRecvRoster}, {});
}

void ReceivedPopup::onRecvRoster()
{
    popups().closePopup(tags::VeskDropEventInfoPopup); // it would still be open on the way back
    pushFeatureSceneOverHub("VeskHeroScene", {.mode = mRoster.mode});
}
