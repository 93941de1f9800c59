// A training takes three steps: what it would take, its popup, and the training itself with its result.

#include "bases/Reward.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/SharedPopups.h"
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
constexpr int kCommonResult = 143;

/// By the kind of training.
constexpr struct {
    const char *request, *endpoint, *reply, *popup;
} kTrainings[] = {
    {"A16011", "/_content/hero_skillinfo.php", "C16011", "VeskHeroStatTrainPopup"},
    {"A16011", "/_content/hero_skillinfo.php", "C16011", "VeskHeroSkillPopup2"},
    {"A16008", "/_content/hero_jobinfo.php", "C16008", "VeskHeroAbilityPopup"},
    {"A16067", "/_content/hero_leaderinfo.php", "C16067", "VeskHeroLeaderPopup"},
    {"A16068", "/_content/hero_exptraininfo.php", "C16068", "VeskHeroExpTrainPopup"},
};

constexpr struct {
    const char *reply, *text;
} kResults[] = {
    {"C16009", "result_abilityup"},
    {"C16012", "result_skillup"},
    {"C16066", "result_leader_up"},
    {"C16015", "result_skill_promote"},
};

constexpr struct {
    const char *field, *program, *gain, *name;
} kStats[] = {
    {"att", "tp_att", "step", "hero_attack"},
    {"def", "tp_def", "step2", "hero_defense"},
    {"gov", "tp_gov", "step3", "hero_govern"},
};

std::string statGains(const Reply& reply)
{
    std::string line;
    for (const auto& stat : kStats)
        line += format("%s%s %+d", line.empty() ? "" : "    ", term(stat.name).c_str(), reply(stat.gain).integer());
    return line;
}
} // namespace

void VeskHeroManage::send(const char* request, const char* endpoint, const char* heroField)
{
    HttpGet::getInstance()->send(request, gameAddress(endpoint, {{heroField, mHeroId}}), this,
                                 &VeskHeroManage::onRecvTraining);
}

void VeskHeroManage::beginTraining(TrainKind kind)
{
    mTrainKind = kind;
    if (kind != kTrainNothing)
        send(kTrainings[kind].request, kTrainings[kind].endpoint);
}

void VeskHeroManage::send_A16009()
{
    send("A16009", "/_content/hero_jobtrain.php");
}

void VeskHeroManage::send_A16012()
{
    send("A16012", "/_content/hero_skilltrain.php");
}

void VeskHeroManage::send_A16015()
{
    send("A16015", "/_content/hero_skillenhance.php");
}

void VeskHeroManage::send_A16017()
{
    send("A16017", "/_content/hero_stattrain.php", "hid");
}

void VeskHeroManage::send_A16066()
{
    send("A16066", "/_content/hero_leadertrain.php");
}

void VeskHeroManage::onRecvTraining(const Reply& reply)
{
    if (mTrainKind != kTrainNothing && reply.is(kTrainings[mTrainKind].reply)) {
        reply.keep();
        showPopup(kTrainings[mTrainKind].popup);
    } else if (reply.is("C16017")) {
        reply.keep();
        refresh_C16017();
        if (VeskActionPopup* popup = sharedPopups().showActionPopup(kCommonResult))
            popup->setActionData("", term("result_statup"), statGains(reply));
    }
    for (const auto& result : kResults) {
        if (reply.is(result.reply)) {
            reply.keep();
            showTrainingResult(result.text, &VeskHeroManage::send_A16000);
        }
    }
}

void VeskHeroManage::showTrainingResult(const char* text, void (VeskHeroManage::*next)())
{
    playSound("popup_training");
    if (VeskActionPopup* popup = announceDeed(term(text)))
        popup->setButton0KCallback(this, next);
}

// --- Stats: the reply tells the gains, and no new list is fetched ---

HeroPopup* VeskHeroManage::showHeroStatProgramPopup()
{
    return showPopup("VeskHeroStatProgramPopup");
}

void VeskHeroManage::refresh_C16017()
{
    Json::Value* hero = storedHero(heroIndexOf(mHeroId));
    if (!hero)
        return;
    const auto valueOf = [hero](const char* field) { return int64_t{JsonView(*hero).at(field).integer()}; };
    (*hero)["num_stat_train"] = Json::Int64{valueOf("num_stat_train") + 1};
    for (const auto& stat : kStats) {
        const int64_t trained = valueOf(stat.field) + store("C16017").at(stat.gain).integer();
        (*hero)[stat.field] = std::to_string(std::max<int64_t>(trained, 0));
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
    const Reward item{Reward::Item, DataSkill::getAdvSkillAdvItemNum(skill), DataSkill::getAdvSkillAdvItemID(skill)};
    commonPopup2({.body = term("popup_skill_promote"),
                  .costText = term("cost"),
                  .costs = {goldCost(DataSkill::getAdvSkillCost(skill)), costOf(item, "C16011.inventory")},
                  .onButton0 = {this, &VeskHeroManage::send_A16015}});
}

// --- Experience: the result comes first, so that the level-ups can follow it ---

void VeskHeroManage::showHeroExpEffectPopup(int itemId, int count)
{
    mExpItemId = itemId;
    mExpItemCount = count;
    if (mTrainingMenu)
        mTrainingMenu->setAllButtonEnable(false);
    showTrainingResult("result_expup", &VeskHeroManage::send_A16069);
}

void VeskHeroManage::send_A16069()
{
    const std::string address =
        gameAddress("/_content/hero_exptrain.php", {{"h_id", mHeroId}, {"p_id", mExpItemId}, {"num", mExpItemCount}});
    HttpGet::getInstance()->send("A16069", address, this, &VeskHeroManage::onRecvExperience);
}

void VeskHeroManage::onRecvExperience(const Reply& reply)
{
    if (!reply.is("C16069")) {
        if (mTrainingMenu) {
            mTrainingMenu->setAllButtonEnable(true);
            mTrainingMenu->updateButton();
        }
        return;
    }
    reply.keep();
    mCloseMenuOnRefresh = true;
    waiting().disableTouchForAWhile();
    news().afterNotices({this, &VeskHeroManage::send_A16000});
}
