#pragma once

#include "bases/Popup.h"
#include "hero/guests/GuestPage.h"

#include <array>

/// Spends hero points on a visitor who excels in attack, in defence or in governing.
class VeskHeroRecruitPopup : public Popup
{
public:
    VeskHeroRecruitPopup() : Popup(tags::VeskHeroRecruitPopup) {}
    Weak<GuestPage> owner;
    void bind(Binder& layout) override;

private:
    void fill() override;
    template <int direction> void onButtonClicked() { confirm(direction); }
    void confirm(int direction);
    void send_A16006(int direction);
    void send_A16000();
    void onCloseClicked() { close(); }

    Ref<Label> mHeroRecruitPoint;
    std::array<Ref<Label>, 3> mPoint;
    std::array<Ref<Button>, 3> mButton;
};
