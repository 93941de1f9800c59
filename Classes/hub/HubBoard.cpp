/*
 * Downloads the announcements and decides between opening the board and lighting its sign. A press
 * notes the wish to open, then either shows the text already there or requests it; the reply comes
 * back through announcementArrived to the same showing step. That step uses up the wish, so a
 * later load without a press lights the sign at most.
 */
#include "hub/HubBoard.h"

#include "announcement/BoardFile.h"
#include "announcement/VeskAnnouncement5.h"
#include "bases/Fill.h"
#include "core/Popups.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotices.h"
#include "mission/VeskTutorialMission.h"
#include "mission/VeskTutorialMissionMent.h"

void HubBoard::bind(Binder& layout)
{
    BIND_OPTIONAL(layout, mNotifyAnnouncementNotice);
    layout.button("onNotifyAnnouncementClicked", &mHub, [this] { onNotifyAnnouncementClicked(); });
    setShown(mNotifyAnnouncementNotice, mbNewAnnouncement); // the layout shows it
}

void HubBoard::onNotifyAnnouncementClicked()
{
    mbAnnounceOpenWanted = true;
    loadAndShowAnnouncement();
}

void HubBoard::loadAndShowAnnouncement()
{
    if (mbAnnounceLoaded)
        showAnnouncement5();
    else
        requestAnnounce5();
}

void HubBoard::requestAnnounce5()
{
    const auto arrived = [this](const HttpResponse& response) { announcementArrived(response); };
    // Sets the flag and tests its old value in one step, so a second press during the download
    // sends no second request. The reply clears it, which lets a failed download be tried again.
    if (!std::exchange(mbAnnounceAsked, true))
        fetchBoard("announce", {&mHub, arrived});
}

void HubBoard::announcementArrived(const HttpResponse& response)
{
    mbAnnounceAsked = false;
    mAnnounceText = response.body;
    mbAnnounceLoaded = response.succeeded && isBoard(mAnnounceText);
    if (!mHub.isRunning() || popups().hasPopup())
        mbAnnounceOpenWanted = false; // the player has gone on meanwhile
    if (mbAnnounceLoaded)
        showAnnouncement5();
}

void HubBoard::showAnnouncement5()
{
    const bool isNew = VeskAnnouncement5::setAnnounceData(mAnnounceText);
    // Taken and cleared at once; news that opens right away needs no blinking sign.
    const bool opens = std::exchange(mbAnnounceOpenWanted, false);
    mbNewAnnouncement = isNew && !opens;
    setBlinking(mNotifyAnnouncementNotice, mbNewAnnouncement);
    if (auto* board = opens ? readLayout<VeskAnnouncement5>("ccb/VeskAnnouncement5") : nullptr) {
        board->mbFirstBoard = std::exchange(mbIsFirstAnnouncement, false);
        const auto bonus = std::ranges::find(hubNotices(), "DailyBonus", &HubNotice::name);
        // The callback keeps its place in the notices' vector, so none may be registered while the
        // board is open.
        if (bonus != hubNotices().end() && bonus->hasNews())
            board->setChainCallback({&mHub, [this, bonus] { bonus->open(mHub); }});
        popups().addModalPopup(board, tutorial().shownMent());
    }
    if (VeskTutorialMissionMent* speech = tutorial().shownMent())
        speech->reorderZOrder(0);
}
