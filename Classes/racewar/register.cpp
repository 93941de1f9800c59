/*
 * Makes the race war known to the rest of the program at the start: its scene, the classes that
 * layouts create by name, and a notice in the hub. The notice shows while a reward is waiting;
 * opening it requests the reward and then shows the popup.
 */
#include "core/AtStart.h"
#include "core/Features.h"
#include "core/Openers.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "hub/HubNotice.h"
#include "racewar/VeskWarMiniMap.h"
#include "racewar/VeskWarScene.h"
#include "racewar/board/VeskWarGoingRegion.h"
#include "racewar/map/VeskWarEndRegion.h"
#include "racewar/map/VeskWarMain.h"
#include "racewar/opponents/VeskWarRecommend.h"
#include "racewar/popups/VeskWarRankingPopup.h"
#include "racewar/popups/VeskWarRecentResultPopup.h"
#include "racewar/popups/VeskWarRewardInfoContentNew.h"
#include "racewar/popups/VeskWarRewardInfoPopupNew.h"
#include "racewar/popups/VeskWarRewardPopup.h"
#include "racewar/popups/WarTabPopups.h"

namespace
{
void openReward(Node& hub)
{
    const auto show = [&hub] {
        // The popup fills itself from the stored "C07020", so it is opened from the request's
        // callback and not beside the request. The notices are refreshed after it, so that they
        // follow the store as the request left it.
        showFeaturePopup("ccb/war/VeskWarRewardPopup", &hub);
        features::refreshHubNotices();
    };
    requestRaceWarReward({&hub, show});
}

// Nothing uses this constant by name; it exists to hand over the function that does the
// registering.
const AtStart kRaceWar([] {
    registerFeatureScene<VeskWarScene>("VeskWarScene");
    registerLayoutClass<VeskWarMiniMap>("VeskWarMiniMap");
    registerLayoutClass<VeskWarMain>("VeskWarMain");
    registerLayoutClass<VeskWarEndRegion>("VeskWarEndRegion");
    registerLayoutClass<VeskWarGoingRegion>("VeskWarGoingRegion");
    registerLayoutClass<VeskWarRecommend>("VeskWarRecommend");
    registerLayoutClass<VeskWarRecommendOne>("VeskWarRecommendOne");
    registerLayoutClass<VeskWarMapTabPopup>("VeskWarMapTabPopup");
    registerLayoutClass<VeskWarRankingTabPopup>("VeskWarRankingTabPopup");
    registerLayoutClass<VeskWarRecentResultPopup>("VeskWarRecentResultPopup");
    registerLayoutClass<VeskWarRankingPopup>("VeskWarRankingPopup");
    // The rows need their own entry, since the ranking reads each of them from a separate layout.
    registerLayoutClass<VeskWarRankingOne>("VeskWarRankingOne");
    registerLayoutClass<VeskWarRewardInfoPopupNew>("VeskWarRewardInfoPopupNew");
    registerLayoutClass<VeskWarRewardInfoContentNew>("VeskWarRewardInfoContentNew");
    registerLayoutClass<VeskWarRewardPopup>("VeskWarRewardPopup");
    registerHubNotice(
        {.name = "Reward", .isOn = [] { return store("info.rws.reward").integer() > 0; }, .open = openReward});
});
} // namespace
