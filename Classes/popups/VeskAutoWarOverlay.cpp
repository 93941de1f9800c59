#include "popups/VeskAutoWarOverlay.h"

#include "core/RepeatBattle.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"

void VeskAutoWarOverlay::bind(Binder& layout)
{
    BIND(layout, mMsg, mStopButton, mAutoplayPContainer);
    layout.button("onStopButtonClicked", this, &VeskAutoWarOverlay::onStopButtonClicked);
}

void VeskAutoWarOverlay::fill()
{
    float pause = 1; // a little longer for each, so that the dots drift out of step
    for (const Ref<Node>& dot : mAutoplayPContainer->children()) {
        dot->stopAllActions();
        dot->run(act::forever(act::sequence({act::fadeIn(0.5f), act::fadeOut(0.5f), act::wait(pause)})));
        pause += 0.1f;
    }
}

void VeskAutoWarOverlay::onExit()
{
    Popup::onExit();
    if (isClosing()) // a popup or the next scene takes it away before it has faded: the player's "stop" holds
        repeatBattle().autoWarOn = false;
}

void VeskAutoWarOverlay::closed()
{
    repeatBattle().stopAutoWar();
}
