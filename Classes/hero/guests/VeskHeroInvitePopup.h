#pragma once

#include "bases/Popup.h"
#include "hero/guests/GuestPage.h"

#include <array>

/// Lets the player choose what to invite with: one of three items, or hero points.
class VeskHeroInvitePopup : public Popup
{
public:
    VeskHeroInvitePopup() : Popup(tags::VeskHeroInvitePopup, 406) {}
    Weak<GuestPage> owner;
    void bind(Binder& layout) override;

private:
    void fill() override;
    template <int mode> void onItemButtonClicked() { chooseItem(mode); }
    void chooseItem(int mode);
    void onPointsButtonClicked() { closeThen(owner.get(), &GuestPage::send_A16006); }
    void onCloseClicked() { close(); }

    std::array<Ref<Label>, 4> mAmount, mLabel;
    std::array<Ref<Button>, 4> mButton;
};
