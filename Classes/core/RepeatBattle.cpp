// A repeat battle plays on without the player: popups that wait for a tap are pressed after a short delay.

#include "bases/VeskModalLayer.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"

bool VeskCommon::startAutoWar()
{
    autoWarOn = true; // the overlay comes with the next scene or popup
    return true;
}

void VeskCommon::stopAutoWar()
{
    hideAutoWarOverlay();
    autoWarButton = nullptr;
    mainScheduler().cancel(Callback<float>(this, &VeskCommon::doAutoWarTargetButton));
    autoWarOn = false;
}

void VeskCommon::pauseAutoWar()
{
    if (autoWarOn)
        hideAutoWarOverlay();
}

Node* VeskCommon::resumeAutoWar()
{
    if (!autoWarOn)
        return nullptr;
    hideAutoWarOverlay();
    return showAutoWarOverlay();
}

Node* VeskCommon::showAutoWarOverlay()
{
    if (!autoWarOn)
        return nullptr;
    if (autoWarOverlay && autoWarOverlay->isInside(runningScene()))
        return autoWarOverlay;
    auto* overlay = readLayout<VeskModalLayer>("ccb/VeskAutoWarOverlay", this);
    autoWarOverlay = overlay;
    addModalPopup(overlay);
    return overlay;
}

void VeskCommon::hideAutoWarOverlay()
{
    if (Node* overlay = std::exchange(autoWarOverlay, nullptr))
        overlay->removeFromParent();
}

void VeskCommon::setAutoWarTargetButton(Button* button, int delay)
{
    if (!autoWarOn)
        return;
    autoWarButton = button;
    const float seconds = delay > 0 ? static_cast<float>(delay) : Terms::getInstance()->delayAutoBattle;
    mainScheduler().once(Callback<float>(this, &VeskCommon::doAutoWarTargetButton), seconds);
}

void VeskCommon::doAutoWarTargetButton(float)
{
    if (autoWarOn && autoWarButton && autoWarButton->isInside(runningScene()))
        autoWarButton->sendEvent(ControlEvent::TouchUpInside);
}

void setButtonBlank(Button* button)
{
    if (!button)
        return;
    for (const int state : {Control::Normal, Control::Highlighted, Control::Disabled, Control::Selected}) {
        button->setTitle("", state);
        button->setBackground(create<NinePatch>("img/blank.png"), state);
    }
}

void setButtonFullScreen(Button* button)
{
    if (!button || !button->parent())
        return;
    const Size window = windowSize();
    const Point center{window.width / 2, window.height / 2};
    button->setPosition(button->position() + center - button->parent()->toWorld(button->position()));
    button->setPreferredSize(window);
}
