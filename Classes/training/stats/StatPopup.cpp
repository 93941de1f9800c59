/*
 * Shows how many stat trainings are used and keeps the hero's programme in step with the server's
 * answers. A change is first written to the stored hero, then announced, and the popup refreshes
 * after that.
 */
#include "training/stats/StatPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionPopup.h"

namespace
{
constexpr int kProgramDropped = 142;
}

void StatPopup::bind(Binder& layout)
{
    TrainingPopup::bind(layout);
    BIND(layout, mTrainNum);
}

void StatPopup::refresh()
{
    const std::string most = Terms::getSettingInfo("max_train_stat");
    setText(mTrainNum, filled(term("train_stat_num"), {{"{{num}}", trainings()}, {"{{num2}}", most}}));
    TrainingPopup::refresh();
    // The name is emptied after the base has refreshed, so that nothing the base writes there
    // remains.
    setText(mHeroName, "");
}

void StatPopup::askPlayer(const char* question, const Callback<>& confirmed)
{
    commonPopup2({.body = term(question), .onButton0 = confirmed});
}

void StatPopup::programChanged(const StatProgram& program, int action)
{
    // refresh() reads the programme from the stored hero, so the record has to be changed before
    // it runs.
    program.giveTo(heroIndex());
    announce({.kind = action, .then = {this, &StatPopup::refresh}});
}

IfLost StatPopup::tellIfChanged(int action)
{
    return closeAndFetch(owner->tellIfTrained([action] { announce({.kind = action}); }));
}

void StatPopup::send_A16018()
{
    // Dropping goes the same way as a new programme, only with one that changes nothing.
    order("A16018", "/_content/hero_statprogram_d.php", {{"hid", hero().at("id").id()}},
          {.ifLost = tellIfChanged(kProgramDropped), .done = {this, [this] { programChanged({}, kProgramDropped); }}});
}
