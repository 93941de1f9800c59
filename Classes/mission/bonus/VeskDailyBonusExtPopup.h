/*
 * Declares a popup that tells of the reward on closing, not on the server's answer, so that the
 * stamp can play out first.
 */
#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "mission/bonus/VeskDailyBonusExtPopupOne.h"

#include <array>

/// Ten days of login bonuses in a strip; today's is received here.
class VeskDailyBonusExtPopup : public Popup
{
public:
    VeskDailyBonusExtPopup() : Popup(tags::VeskDailyBonusExtPopup) {}
    void bind(Binder& layout) override;

protected:
    void fill() override { updateData(); }
    void closed() override
    {
        if (mReceived)
            tellBonus();
    }

private:
    void updateData();
    void nextStep() { close(); }
    void onConfirmButtonClicked() { close(); }
    void onReceiveButtonClicked() { send_A12910(); }
    void send_A12910();
    void onReceived();
    void tellBonus();

    // The count before the receipt, and so the index from 0 of the day being received.
    int mDaysDone = 0;
    // Keeps a popup closed without a receipt from telling a reward.
    bool mReceived = false;
    std::array<Ref<VeskDailyBonusExtPopupOne>, 10> mDayGroup;
    Ref<Button> mReceiveButton;
};
