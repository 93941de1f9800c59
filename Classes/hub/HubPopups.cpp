// The announcement board's download, and the popups that open over the hub.

#include "announcement/BoardFile.h"
#include "announcement/VeskAnnouncement5.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"
#include "hub/VeskGameMain.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"

// --- The announcement board ---

void VeskGameMain::requestAnnounce5()
{
    // The flag is set and its old value tested in one step, so calls made while a download is
    // under way start no second one. announcementArrived clears it again, which lets a failed
    // download be repeated.
    if (!std::exchange(mbAnnounceAsked, true))
        fetchBoard("announce", {this, &VeskGameMain::announcementArrived});
}

void VeskGameMain::onNotifyAnnouncementClicked()
{
    // The wish is noted before loading, because showAnnouncement5 reads it either at once or only
    // when the download arrives.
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
    // An answer that came through but holds no board counts as not loaded, so the next click
    // downloads again.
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
    // A board about to open needs no badge: the notice blinks only for new text that stays closed.
    mbNewAnnouncement = isNew && !opens;
    setBlinking(mNotifyAnnouncementNotice, mbNewAnnouncement);
    if (auto* board = opens ? readLayout<VeskAnnouncement5>("ccb/VeskAnnouncement5") : nullptr) {
        // The first-board mark is used up only here, after the layout has been read; a layout that
        // fails leaves it for the next try.
        board->mbFirstBoard = std::exchange(mbIsFirstAnnouncement, false);
        const auto bonus = std::ranges::find(hubNotices(), "DailyBonus", &HubNotice::name);
        if (bonus != hubNotices().end() && bonus->hasNews())
            board->setChainCallback({this, [this, bonus] { bonus->open(*this); }});
        popups().addModalPopup(board, tutorial().shownMent());
    }
    if (VeskTutorialMissionMent* speech = tutorial().shownMent())
        speech->reorderZOrder(0);
}

// --- Popups ---

void VeskGameMain::onMenuAllyClicked()
{
    playSound("ui_ally");
    showFeaturePopup("ccb/VeskFriendPopup", this);
}

void VeskGameMain::showMissionPopup()
{
    showFeaturePopup("ccb/VeskMissionPopup", this);
}

void VeskGameMain::showVSEventPopup()
{
    showFeaturePopup("ccb/VeskVSEventPopup", this);
}
