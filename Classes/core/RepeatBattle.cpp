// A repeat battle plays on without the player: popups that wait for a tap are pressed after a short delay.

#include "core/RepeatBattle.h"

#include "core/Shared.h"
#include "core/VeskModalLayer.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

RepeatBattle& repeatBattle()
{
    return shared<RepeatBattle>();
}

RepeatBattle::RepeatBattle() = default;
RepeatBattle::~RepeatBattle() = default;

bool RepeatBattle::startAutoWar()
{
    autoWarOn = true; // the overlay comes with the next scene or popup
    return true;
}

void RepeatBattle::stopAutoWar()
{
    hideAutoWarOverlay();
    autoWarButton = nullptr;
    // A press that is already scheduled would still come due; doAutoWarTargetButton would ignore
    // it only as long as nobody had started again and set a new target by then.
    mainScheduler().cancel(Callback<float>(this, &RepeatBattle::doAutoWarTargetButton));
    autoWarOn = false;
}

void RepeatBattle::pauseAutoWar()
{
    if (autoWarOn)
        hideAutoWarOverlay();
}

Node* RepeatBattle::resumeAutoWar()
{
    if (!autoWarOn)
        return nullptr;
    // Hiding first empties the pointer, so showAutoWarOverlay can't hand back the old overlay and
    // reads a new one into the scene that runs now.
    hideAutoWarOverlay();
    return showAutoWarOverlay();
}

Node* RepeatBattle::showAutoWarOverlay()
{
    if (!autoWarOn)
        return nullptr;
    // An overlay that hangs in a scene that was left counts as none, and a new one takes its
    // place.
    if (autoWarOverlay && autoWarOverlay->isInside(runningScene()))
        return autoWarOverlay;
    auto* overlay = readLayout<VeskModalLayer>("ccb/VeskAutoWarOverlay");
    autoWarOverlay = overlay;
    if (overlay && runningScene())
        runningScene()->addChild(overlay);
    return overlay;
}

void RepeatBattle::hideAutoWarOverlay()
{
    if (Node* overlay = std::exchange(autoWarOverlay, nullptr))
        overlay->removeFromParent();
}

void RepeatBattle::setAutoWarTargetButton(Button* button, int delay)
{
    if (!autoWarOn)
        return;
    autoWarButton = button;
    // A delay of 3 gives 3 seconds; 0, the default, or less gives the time from Terms.
    const float seconds = delay > 0 ? static_cast<float>(delay) : Terms::getInstance()->delayAutoBattle;
    mainScheduler().once(Callback<float>(this, &RepeatBattle::doAutoWarTargetButton), seconds);
}

void RepeatBattle::doAutoWarTargetButton(float)
{
    // While the delay ran the popup may have closed or the scene changed, so the button must still
    // hang in the running scene.
    if (autoWarOn && autoWarButton && autoWarButton->isInside(runningScene()))
        autoWarButton->sendEvent(ControlEvent::TouchUpInside);
}
