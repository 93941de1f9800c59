#pragma once

#include "bases/Popup.h"
#include "core/SharedPopups.h"
#include "hero/VeskHeroOneSmall.h"

/// The card of a planet's governor or a fleet's commander, with a button to change them. Opened by
/// `sharedPopups().heroSmallPopup`, which no screen calls.
class VeskHeroSmallPopup : public Popup
{
public:
    VeskHeroSmallPopup() : Popup(tags::VeskHeroSmallPopup) {}
    void setPurpose(VeskHeroOneSmall::DataType purpose);
    /// Which entry of the stored fleet list a commander's card shows.
    void showFleet(int index);
    /// The planet's way to choose another governor; for a commander the button only closes.
    void setChangeGovernorCallback(const Callback<>& callback) { mChangeGovernor = callback; }

    void bind(Binder& layout) override;

private:
    void fill() override;
    void onCloseClicked() { removeFromParent(); }
    void onChangeHeroClicked();

    VeskHeroOneSmall::DataType mPurpose = VeskHeroOneSmall::kGovernor;
    Callback<> mChangeGovernor;
    Ref<VeskHeroOneSmall> mVeskHeroOneSmall;
    Ref<Button> mChangeHero;
};
