// The announcement board's download, and the popups that open over the hub.

#include "announcement/BoardFile.h"
#include "announcement/VeskAnnouncement5.h"
#include "bridge/VeskModuleManager.h"
#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/Popups.h"
#include "core/Stage.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Http.h"
#include "engine/services/Settings.h"
#include "hub/HubNeeds.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMain.h"
#include "kv/Popup2Full.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"
#include "racewar/WarStatus.h"

namespace
{
constexpr int kReferralTab = 1002;

void showPopup(const char* layout, Object* owner, Node* parent = nullptr)
{
    popups().addModalPopup(readFeaturePopup(layout, owner), parent);
}

/// The guide's speech bubble while it shows: what opens then opens in it.
VeskTutorialMissionMent* shownSpeech()
{
    return tutorial().hasTutorialMissionMent() ? tutorial().getTutorialMissionMent() : nullptr;
}
} // namespace

// --- The announcement board ---

void VeskGameMain::requestAnnounce5()
{
    if (!std::exchange(mbAnnounceAsked, true))
        fetchBoard("announce", {this, &VeskGameMain::announcementArrived});
}

void VeskGameMain::onNotifyAnnouncementClicked()
{
    mbAnnounceOpenWanted = true;
    loadAndShowAnnouncement();
}

void VeskGameMain::loadAndShowAnnouncement()
{
    if (mbAnnounceLoaded)
        showAnnouncement5();
    else
        requestAnnounce5();
}

void VeskGameMain::announcementArrived(const HttpResponse& response)
{
    mbAnnounceAsked = false;
    mAnnounceText = response.body;
    mbAnnounceLoaded = response.succeeded && isBoard(mAnnounceText);
    if (!isRunning() || popups().hasPopup())
        mbAnnounceOpenWanted = false; // the player has gone on meanwhile
    if (mbAnnounceLoaded)
        showAnnouncement5();
}

void VeskGameMain::showAnnouncement5()
{
    const bool isNew = VeskAnnouncement5::setAnnounceData(mAnnounceText);
    const bool opens = std::exchange(mbAnnounceOpenWanted, false);
    mbNewAnnouncement = isNew && !opens;
    setBlinking(mNotifyAnnouncementNotice, mbNewAnnouncement);
    if (auto* board = opens ? readLayout<VeskAnnouncement5>("ccb/VeskAnnouncement5") : nullptr) {
        board->mbFirstBoard = std::exchange(mbIsFirstAnnouncement, false);
        if (hasNews("DailyBonus"))
            board->setChainCallback({this, &VeskGameMain::showDailyTabPopup});
        popups().addModalPopup(board, shownSpeech());
    }
    if (VeskTutorialMissionMent* speech = shownSpeech())
        speech->reorderZOrder(0);
}

// --- Friends ---

void VeskGameMain::onMenuAllyClicked()
{
    playSound("ui_ally");
    showPopup("ccb/VeskFriendPopup", this);
}

void VeskGameMain::goFriendReferral()
{
    touches().beforePress(this);
    playSound("ui_ally");
    if (auto* friends = dynamic_cast<Popup*>(readFeaturePopup("ccb/VeskFriendPopup", this))) {
        friends->subject = kReferralTab;
        popups().addModalPopup(friends, stage().mainScene);
    }
}

void VeskGameMain::showReferralInfoPopup()
{
    showPopup("ccb/VeskReferralInfoPopup", nullptr);
}

void VeskGameMain::showReferralSelectPopup()
{
    showPopup("ccb/VeskReferralSelectPopup", nullptr);
}

// --- Missions, rewards and events ---

void VeskGameMain::showMissionPopup()
{
    showPopup("ccb/VeskMissionPopup", this);
}

void VeskGameMain::showWarRewardPopup()
{
    showPopup("ccb/war/VeskWarRewardPopup", this);
}

void VeskGameMain::showDailyTabPopup()
{
    if (!popups().hasPopup(tags::VeskDailyTabPopup))
        showPopup("ccb/VeskDailyTabPopup", nullptr, shownSpeech());
}

void VeskGameMain::showWeekendEventInfoPopup()
{
    const bool both = racewar::phase() == racewar::kRest && calendar().dailyEventCode >= 1;
    showPopup(both ? "ccb/VeskWeekendEventInfo2Popup" : "ccb/VeskWeekendEventInfoPopup", this);
}

void VeskGameMain::showDropEventInfoPopup()
{
    showPopup("ccb/VeskDropEventInfoPopup", this);
}

void VeskGameMain::showExploreEventPopup()
{
    showPopup("ccb/VeskExploreEventPopup", this);
}

void VeskGameMain::showVSEventPopup()
{
    showPopup("ccb/VeskVSEventPopup", this);
}

// --- The phone's services ---

void VeskGameMain::onNotifyGoogleServiceClicked()
{
    moduleManager().moduleFunc(kGoogleLogin, this, &VeskGameMain::showGoogleServicePopup,
                               &VeskGameMain::showGoogleServicePopupFail);
}

void VeskGameMain::showGoogleServicePopup()
{
    // Off the stage the hub's timer would wait, and the indicator with it.
    if (!isRunning())
        return;
    waiting().showWaiting();
    scheduleOnce(&VeskGameMain::showGoogleServicePopupDelay, 1.2f);
}

void VeskGameMain::showGoogleServicePopupDelay(float)
{
    waiting().hideWaiting();
    showPopup("ccb/VeskGoogleServicePopup", this);
}

void VeskGameMain::showReviewPopup()
{
    auto* dialog = readLayout<Popup2Full>("ccb/Popup2Full_title_review");
    if (!dialog)
        return;
    popups().addModalPopup(dialog);
    dialog->setBodyTitle(term("title_review"));
    dialog->setBodyText(term("msg_review"));
    dialog->setButton0Text(term("button_review"));
    dialog->setButton1Text(term("button_later"));
    dialog->setButton0KCallback({this, &VeskGameMain::reviewPopupOkClicked});
    dialog->setButton1Callback({this, &VeskGameMain::reviewPopupLaterClicked});
}

void VeskGameMain::reviewPopupLaterClicked()
{
    touches().beforePress(this);
    settings().setNumber(notice::kReviewKey, notice::kReviewRevision);
    updateTopNotify();
}

void VeskGameMain::reviewPopupOkClicked()
{
    reviewPopupLaterClicked();
    platformModule().moduleFunc("javaShowReviewPage");
}
