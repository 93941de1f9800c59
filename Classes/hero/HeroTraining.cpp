// A training takes three steps: what it would take, its popup, and the training itself with its result.

#include "bases/CostRows.h"
#include "bases/Reward.h"
#include "core/Dialogs.h"
#include "core/LostAnswer.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/DataSkill.h"
#include "data/Terms.h"
#include "hero/HeroPopup.h"
#include "hero/HeroRecord.h"
#include "popups/VeskActionPopup.h"

#include <algorithm>

namespace
{
constexpr int kStatsTrained = 143;

/// By the kind of training.
constexpr struct {
    // The rows must stay in the order of TrainKind, whose value picks one: kTrainAbility is 2 and
    // so leads to A16008 and the ability popup.
    const char *request, *page, *popup;
} kTrainings[] = {
    {"A16011", "/_content/hero_skillinfo.php", "VeskHeroStatTrainPopup"},
    {"A16011", "/_content/hero_skillinfo.php", "VeskHeroSkillPopup2"},
    {"A16008", "/_content/hero_jobinfo.php", "VeskHeroAbilityPopup"},
    {"A16067", "/_content/hero_leaderinfo.php", "VeskHeroLeaderPopup"},
    {"A16068", "/_content/hero_exptraininfo.php", "VeskHeroExpTrainPopup"},
};

// refresh_C16017 pairs these rows by position with the gains of trainedStats(), so the order
// counts, and more than three gains would run past the end.
constexpr struct {
    const char *field, *program;
} kStats[] = {{"att", "tp_att"}, {"def", "tp_def"}, {"gov", "tp_gov"}};

void showTrainingResult(const Deed& result)
{
    playSound("popup_training");
    announce(result);
}

/// The figures that a training changes; a promotion exchanges the skill itself.
std::vector<int> trainedFigures(int64_t id)
{
    std::vector<int> figures;
    for (const char* field :
         {"num_train", "skill_id", "skill_level", "leader_level", "num_stat_train", "tp_att", "tp_def", "tp_gov"})
        figures.push_back(heroAt(heroIndexOf(id))(field).integer());
    return figures;
}
} // namespace

void VeskHeroManage::beginTraining(TrainKind kind)
{
    const auto& training = kTrainings[kind];
    // The callback may hold the row by reference, because the table has static storage and is
    // still there when the reply arrives.
    ask(training.request, training.page, {{"h_id", mHeroId}}, {this, [this, &training] { showPopup(training.popup); }});
}

IfLost VeskHeroManage::tellIfTrained(const std::function<void()>& tell)
{
    // The figures are copied now, before the order goes out, and the id with them. Run later, the
    // check reads the stored hero again, and any difference counts as trained: num_train 4 before
    // and 5 after is enough.
    const auto isTrained = [id = mHeroId, before = trainedFigures(mHeroId)] { return trainedFigures(id) != before; };
    return tellIfDone(this, requestHeroList, isTrained, tell, {this, &VeskHeroManage::refreshHero});
}

// Shared by the trainings that end in a result popup of their own. The callbacks keep `result` as
// a bare pointer, so callers must pass a literal or something else that outlives the reply, while
// `effect` is copied. After a normal reply the list is fetched from the popup's OK; after a lost
// one tellIfTrained is already given that request.
void VeskHeroManage::train(const char* request, const char* page, const char* result, const std::string& effect)
{
    const Callback<> fetch{this, &VeskHeroManage::send_A16000};
    order(request, page, {{"h_id", mHeroId}},
          {.ifLost = tellIfTrained([=] { showTrainingResult({.name = term(result), .effect = effect}); }),
           .done = {this, [=] { showTrainingResult({.name = term(result), .effect = effect, .onOk = fetch}); }}});
}

void VeskHeroManage::send_A16009(const std::string& effect)
{
    train("A16009", "/_content/hero_jobtrain.php", "result_abilityup", effect);
}

void VeskHeroManage::send_A16012(const std::string& effect)
{
    train("A16012", "/_content/hero_skilltrain.php", "result_skillup", effect);
}

void VeskHeroManage::send_A16066(const std::string& effect)
{
    train("A16066", "/_content/hero_leadertrain.php", "result_leader_up", effect);
}

void VeskHeroManage::send_A16015()
{
    train("A16015", "/_content/hero_skillenhance.php", "result_skill_promote");
}

// --- Stats: the reply tells the gains, and no new list is fetched ---

HeroPopup* VeskHeroManage::showHeroStatProgramPopup()
{
    return showPopup("VeskHeroStatProgramPopup");
}

void VeskHeroManage::send_A16017()
{
    // The gains are added to the stored hero only after this announcement, and only when a reply
    // brought them. After a lost answer the fetched list is what holds the new values, so nothing
    // is added there.
    const auto trained = [this] { announce({.kind = kStatsTrained, .then = {this, &VeskHeroManage::refresh_C16017}}); };
    order("A16017", "/_content/hero_stattrain.php", {{"hid", mHeroId}},
          {.ifLost = tellIfTrained([] { announce({.kind = kStatsTrained}); }), .done = {this, trained}});
}

// Brings the stored record up to date without a request: one more training, the gains added, and
// the program of each trained stat set back to 0. A gain may be negative, but the stat stops at 0:
// 120 with -3 becomes "117", 2 with -5 becomes "0". If the hero has left the list, nothing
// happens.
void VeskHeroManage::refresh_C16017()
{
    Json::Value* hero = storedHero(heroIndexOf(mHeroId));
    if (!hero)
        return;
    // Widened to 64 bits, so that adding a gain can't overflow an int.
    const auto valueOf = [hero](const char* field) { return int64_t{JsonView(*hero).at(field).integer()}; };
    (*hero)["num_stat_train"] = Json::Int64{valueOf("num_stat_train") + 1};
    for (size_t i = 0; const int gain : trainedStats()) {
        const auto& stat = kStats[i++];
        (*hero)[stat.field] = std::to_string(std::max<int64_t>(valueOf(stat.field) + gain, 0));
        (*hero)[stat.program] = 0;
    }
    refreshHero();
}

// --- A skill's promotion ---

void VeskHeroManage::showHeroSkillEnhancePopup()
{
    showPopup("VeskHeroSkillEnhancePopup");
}

void VeskHeroManage::showHeroSkillEnhanceConfirmPopup()
{
    const int skill = heroAt(heroIndexOf(mHeroId)).at("skill_id").integer();
    // The item's row refers to C16011.inventory, the answer to the request that beginTraining
    // sends for a skill, so that answer has to be stored before this popup opens.
    const Reward item{Reward::Item, DataSkill::getAdvSkillAdvItemNum(skill), DataSkill::getAdvSkillAdvItemID(skill)};
    commonPopup2({.body = term("popup_skill_promote"),
                  .costText = term("cost"),
                  .costs = {goldCost(DataSkill::getAdvSkillCost(skill)), costOf(item, "C16011.inventory")},
                  .onButton0 = {this, &VeskHeroManage::send_A16015}});
}

// --- Experience: the training menu closes once the hero's level-ups have been seen ---

void VeskHeroManage::send_A16069(int itemId, int count)
{
    // Keeps a second tap from sending the order twice. Only a refusal enables the buttons again,
    // since both other outcomes close the menu. The pointer is weak and is checked anew at each
    // use.
    if (mTrainingMenu)
        mTrainingMenu->setAllButtonEnable(false);
    const auto refused = [this] {
        if (mTrainingMenu) {
            mTrainingMenu->setAllButtonEnable(true);
            // Has to follow the general enabling, so that the menu's own rules have the last word.
            mTrainingMenu->updateButton();
        }
    };
    order("A16069", "/_content/hero_exptrain.php", {{"h_id", mHeroId}, {"p_id", itemId}, {"num", count}},
          {.ifLost = {this, &VeskHeroManage::closeTraining},
           .done = {this, &VeskHeroManage::showHeroExpEffectPopup},
           .refused = {this, refused}});
}

void VeskHeroManage::showHeroExpEffectPopup()
{
    showTrainingResult({.name = term("result_expup"), .then = {this, &VeskHeroManage::closeTraining}});
}

/// With the hero's new values.
void VeskHeroManage::closeTraining()
{
    // refreshHero may lead back to the list, which removes the menu, so the pointer is checked
    // after it and not before.
    const auto close = [this] {
        refreshHero();
        waiting().disableTouchForAWhile();
        if (mTrainingMenu)
            mTrainingMenu->close();
    };
    // The same step runs if the list can't be fetched; otherwise the menu would stay open with its
    // buttons disabled.
    requestHeroList({this, close}, {.otherwise = {this, close}});
}
