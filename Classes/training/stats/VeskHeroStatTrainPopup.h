/*
 * Declares the popup that trains a hero's stats by the programme held. updateData() chooses
 * between showProgram(), which ends in the forecast, and the forecast alone.
 */
#pragma once

#include "engine/controls/Button.h"
#include "training/stats/StatPopup.h"

/// Trains attack, defence and govern by the hero's programme, with a forecast of all three.
class VeskHeroStatTrainPopup : public StatPopup
{
public:
    VeskHeroStatTrainPopup();
    void bind(Binder& layout) override;

private:
    static constexpr int kView = 405;

    void updateData() override;
    void showProgram(const StatProgram& held);
    void showForecast(const StatProgram& held);

    void onTrainButtonClicked();
    void onAddButtonClicked();
    void onDisuseButtonClicked() { showDisuseConfirmPopup(); }
    void onCancelButtonClicked() { close(); }

    Ref<Node> mHaveNode, mNeedNode, mArrow, mCostNode, mCostLabel, mGoldIcon;
    Ref<Button> mTrainButton, mAddButton, mDisuseButton;
    Ref<Sprite> mProgramIcon;
    Ref<Label> mProgramName, mGold;
    // Indexed like StatProgram::changes, so one index links a stat's value, its delta and its
    // change.
    std::array<Ref<Label>, StatProgram::kStats> mValues, mDeltas;
};
