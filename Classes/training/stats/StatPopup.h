#pragma once

#include "core/Server.h"
#include "training/TrainingPopup.h"
#include "training/stats/StatProgram.h"

/// The base of the two popups of stat training: the count of trainings, and dropping the hero's programme.
class StatPopup : public TrainingPopup
{
public:
    void bind(Binder& layout) override;

protected:
    using TrainingPopup::TrainingPopup;

    StatProgram program() const { return StatProgram::ofHero(hero()); }
    int trainings() const { return hero().at("num_stat_train").integer(); }
    void refresh() override;
    void askPlayer(const char* question, const Callback<>& confirmed);
    void showDisuseConfirmPopup() { askPlayer("popup_program_create_re", {this, &StatPopup::send_A16018}); }
    /// The hero has this programme now; the popup follows once that has been announced.
    void programChanged(const StatProgram& program, int action);
    /// Closes after a lost answer and fetches the hero; a programme that has changed is announced.
    IfLost tellIfChanged(int action);

private:
    void send_A16018();

    Ref<Label> mTrainNum;
};
