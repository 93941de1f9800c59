/*
 * Disables the button at once and has the main scheduler enable it again after the given seconds.
 */
#include "bases/RestButton.h"

#include "engine/controls/Button.h"

void restButton(Button* button, float seconds)
{
    if (!button)
        return;
    button->setEnabled(false);
    mainScheduler().once(Callback<float>(button, [button](float) { button->setEnabled(true); }), seconds);
}
