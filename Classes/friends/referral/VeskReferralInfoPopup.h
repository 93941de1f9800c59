#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

/// Tells what naming a referrer brings, and leads on to the choice.
class VeskReferralInfoPopup : public Popup
{
public:
    VeskReferralInfoPopup() : Popup(tags::VeskReferralInfoPopup, 3000) {}
    void bind(Binder& layout) override;

private:
    void fill() override;
    void onCloseClicked() { close(); }
    void onReferButtonClicked();

    Ref<Label> mDesc, mCrystalValue;
    Ref<Button> mReferButton;
};
