#include "training/stats/StatPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/SharedPopups.h"
#include "core/WhenAnswered.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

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
}

void StatPopup::ask(const char* question, const Callback<>& confirmed)
{
    commonPopup2({.body = term(question), .onButton0 = confirmed});
}

void StatPopup::announce(const StatProgram& program, int action)
{
    program.giveTo(heroIndex);
    sharedPopups().showActionPopup(action);
    news().setPostProcessCallback({this, &StatPopup::refresh});
}

void StatPopup::answerLost()
{
    confirm(&VeskHeroManage::send_A16000);
}

void StatPopup::send_A16018()
{
    HttpGet::getInstance()->send("A16018",
                                 gameAddress("/_content/hero_statprogram_d.php", {{"hid", hero().at("id").id()}}),
                                 whenAnswered(
                                     this, [this] { announce({}, kProgramDropped); }, [this] { answerLost(); }));
}
