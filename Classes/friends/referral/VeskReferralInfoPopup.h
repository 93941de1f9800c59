#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

/// Tells what naming a referrer brings, and leads on to the choice.
class VeskReferralInfoPopup : public Popup
{
public:
    VeskReferralInfoPopup() : Popup(145, 3000) {}
    void bind(Binder& layout) override;

private:
    void fill() override;
    void onCloseClicked(Object*, ControlEvent) { close(); }
    void onReferButtonClicked(Object*, ControlEvent);

    Ref<Label> mDesc, mCrystalValue;
};
