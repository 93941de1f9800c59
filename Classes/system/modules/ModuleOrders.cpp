// The player's orders on the modules tab: choose, identify, hurry, fit.
#include "system/modules/VeskSystemModule.h"

#include "core/DailyLimits.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "engine/services/Settings.h"
#include "popups/VeskActionPopup.h"
#include "system/VeskSystemScene.h"
#include "system/help/VeskSystemHelpPopup.h"
#include "system/own/VeskSystemInfoPopup.h"

namespace
{
constexpr int kIdentifiedResult = 161;

// The flag is kept for each empire: 0 means that the end of the current identification has not
// been announced yet.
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
    // A second tap on the chosen card gives 0, which clears the choice.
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
    // Time and cost follow the chosen module's level, so they are worked out when the dialog
    // opens. Nothing is sent until its button calls send_A13002.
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
    // The price is handed over as a function, not as a number, because it depends on the time
    // left.
    commonPopup2({.body = term("msg_identify_stop"),
                  .costText = term("cost"),
                  .crystals = finishPrice,
                  .onButton0 = {this, &VeskSystemModule::send_A13003}});
}

void VeskSystemModule::offerModuleTo(int systemId)
{
    // The callback runs once the fitting has been announced, and leads to reopenSystem.
    VeskSystemInfoPopup::show(VeskSystemInfoPopup::kFit, systemId,
                              {this, [this, systemId] { reopenSystem(systemId); }});
}

void VeskSystemModule::reopenSystem(int systemId)
{
    // The page is refreshed from the new reply before the popup opens, so both show the state
    // after the fitting. The empty callback ends the chain: closing this popup causes no further
    // request.
    const auto arrived = [this, systemId] {
        onRecv_C13001();
        VeskSystemInfoPopup::show(VeskSystemInfoPopup::kFitted, systemId, {});
    };
    requestSystems({this, arrived});
}

// --- Server ---

void VeskSystemModule::send_A13001()
{
    requestSystems({this, &VeskSystemModule::onRecv_C13001});
}

void VeskSystemModule::send_A13002()
{
    // Clears the flag for the new identification; with the old one still set,
    // announceCompletionOnce would stay silent at its end.
    setAnnounced(false);
    if (mSelectedModule > 0)
        order("A13002", "/_content/module_identify.php", {{"item_id", mSelectedModule}},
              {.ifLost = {this, &VeskSystemModule::send_A13001}, .done = {this, &VeskSystemModule::onRecv_C13002}});
}

void VeskSystemModule::send_A13003()
{
    order("A13003", "/_content/module_finish.php", {},
          {.ifLost = {this, &VeskSystemModule::send_A13001}, .done = {this, &VeskSystemModule::onRecv_C13003}});
}

void VeskSystemModule::onRecv_C13001()
{
    // The choice is dropped first, and readState takes the module from the store again if an
    // identification is running or done. The list comes second, because it locks its cards by the
    // state that updateData has just set.
    mSelectedModule = 0;
    updateData(true);
    updateModuleList();
}

void VeskSystemModule::onRecv_C13002(const Reply& reply)
{
    playSound("sound_module_analysing");
    storeTree()["C13002"] = reply("identify").json();
    // The page reads its state from C13001, not from the part stored above, so it has to be
    // fetched again to show the running identification.
    send_A13001();
    dailyLimits().decreaseChinaLimitLeft(kDailyLimit, mChinaLimit, 1);
    dailyLimits().updateChinaLimitInfo(kDailyLimit, mChinaLimit);
}

void VeskSystemModule::onRecv_C13003()
{
    // Announcing first sets the flag, so the refresh that follows finds the identification done
    // without announcing it twice.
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
    // Set before the announcement goes out, so that an updateData in the meantime doesn't start a
    // second one.
    setAnnounced(true);
    announce({.kind = kIdentifiedResult,
              .title = term("result_identify"),
              .effect = term("result_msg_identify"),
              .onOk = {this, &VeskSystemModule::soundEffectReady}});
}

void VeskSystemModule::soundEffectReady()
{
    playSound("sound_module_ready");
}
