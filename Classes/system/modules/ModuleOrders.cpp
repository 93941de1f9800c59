// What the player has the modules tab do: choose, identify, hurry, fit.
#include "system/modules/VeskSystemModule.h"

#include "core/DailyLimits.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "core/WhenAnswered.h"
#include "engine/services/Settings.h"
#include "popups/VeskActionPopup.h"
#include "system/VeskSystemScene.h"
#include "system/help/VeskSystemHelpPopup.h"
#include "system/own/VeskSystemInfoPopup.h"

namespace
{
constexpr int kIdentifiedResult = 161;

std::string announcedKey()
{
    return settingOfEmpire("ShowSystemModuleCompleteActionPopup");
}

void setAnnounced(bool announced)
{
    settings().setNumber(announcedKey(), announced);
}
} // namespace

void VeskSystemModule::onModuleTapped(int itemId)
{
    mSelectedModule = itemId == mSelectedModule ? 0 : itemId;
    if (mSelectedModule > 0)
        playSound("sound_tron_parts");
    updateData(true);
}

void VeskSystemModule::onHelpButtonClicked()
{
    VeskSystemScene::showSystemHelpPopup(VeskSystemHelpPopup::kModules, 0);
}

void VeskSystemModule::onAnalysisButtonClicked()
{
    if (!dailyLimits().isEnableChinaLimit(kDailyLimit, mChinaLimit, 1)) {
        commonErrorPopup1("922");
        return;
    }
    commonPopup2({.body = term("desc_module_identify"),
                  .title = term("popup_module_identify"),
                  .timeText = time_format_HM(identifySeconds()),
                  .timeLabel = term("time_identify"),
                  .costText = term("cost_identify"),
                  .costs = {goldCost(identifySetting("identify_gold"))},
                  .onButton0 = {this, &VeskSystemModule::send_A13002}});
}

void VeskSystemModule::onCompleteButtonClicked()
{
    commonPopup2({.body = term("msg_identify_stop"),
                  .costText = term("cost"),
                  .costs = {crystalCost(mCrystalPrice)},
                  .onButton0 = {this, &VeskSystemModule::send_A13003}});
}

void VeskSystemModule::offerModuleTo(int systemId)
{
    VeskSystemInfoPopup::show(VeskSystemInfoPopup::kFit, systemId,
                              {this, [this, systemId] { reopenSystem(systemId); }});
}

void VeskSystemModule::reopenSystem(int systemId)
{
    requestSystems(whenAnswered(this, [this, systemId] {
        onRecv_C13001();
        VeskSystemInfoPopup::show(VeskSystemInfoPopup::kFitted, systemId, {});
    }));
}

// --- Server ---

void VeskSystemModule::send_A13001()
{
    requestSystems(whenAnswered(this, &VeskSystemModule::onRecv_C13001));
}

void VeskSystemModule::send_A13002()
{
    if (mSelectedModule > 0)
        HttpGet::getInstance()->send("A13002",
                                     gameAddress("/_content/module_identify.php", {{"item_id", mSelectedModule}}), this,
                                     &VeskSystemModule::onRecv_C13002);
}

void VeskSystemModule::send_A13003()
{
    const auto finished = [this] { onRecv_C13003(); };
    HttpGet::getInstance()->send("A13003", gameAddress("/_content/module_finish.php"),
                                 whenAnswered(this, finished, [this] { send_A13001(); }));
}

void VeskSystemModule::onRecv_C13001()
{
    mSelectedModule = 0;
    updateData(true);
    updateModuleList();
}

void VeskSystemModule::onRecv_C13002(const Reply& reply)
{
    if (reply.isLost())
        return send_A13001(); // it may have begun all the same
    if (!reply.isAnswer())
        return;
    playSound("sound_module_analysing");
    storeTree()["C13002"] = reply("identify").json();
    setAnnounced(false);
    send_A13001();
    dailyLimits().decreaseChinaLimitLeft(kDailyLimit, mChinaLimit, 1);
    dailyLimits().updateChinaLimitInfo(kDailyLimit, mChinaLimit);
}

void VeskSystemModule::onRecv_C13003()
{
    showSystemModuleCompleteActionPopup();
    send_A13001();
}

// --- The end of an identification ---

void VeskSystemModule::announceCompletionOnce()
{
    if (settings().number(announcedKey()) == 0)
        showSystemModuleCompleteActionPopup();
}

void VeskSystemModule::showSystemModuleCompleteActionPopup()
{
    setAnnounced(true);
    VeskActionPopup* result = sharedPopups().showActionPopup(kIdentifiedResult);
    if (!result)
        return;
    result->setActionTitle(term("result_identify"));
    result->setActionData("", "", term("result_msg_identify"));
    result->setButton0KCallback(this, &VeskSystemModule::soundEffectReady);
}

void VeskSystemModule::soundEffectReady()
{
    playSound("sound_module_ready");
}
