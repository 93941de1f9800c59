/*
 * Ties the friends' screens to the rest of the game: it registers their layout classes by name,
 * adds the hub notice that leads to naming a referrer, and opens the friends popup on its referral
 * tab. The first two happen in the function given to kFriends, the last in goFriendReferral(),
 * which VeskReferralSelectPopup runs as it closes.
 */
#include "bridge/VeskModuleManager.h"
#include "core/AtStart.h"
#include "core/Popups.h"
#include "core/Stage.h"
#include "core/VeskSound.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "friends/VeskFriendPopup.h"
#include "friends/VeskFriendPopupFBConnect.h"
#include "friends/VeskFriendPopupOne.h"
#include "friends/account/VeskInfoFacebookPopup.h"
#include "friends/account/VeskInfoSNSContent.h"
#include "friends/account/VeskInfoSNSPlatformPopup.h"
#include "friends/list/VeskFriendPopupGiftPopup.h"
#include "friends/list/VeskFriendPopupGiftProgressPopup.h"
#include "friends/list/VeskFriendPopupKakaoList.h"
#include "friends/referral/VeskAllySponsor.h"
#include "friends/referral/VeskAllySponsorOne.h"
#include "friends/referral/VeskFriendPopupReferral.h"
#include "friends/referral/VeskFriendPopupReferralOne.h"
#include "friends/referral/VeskReferralInfoPopup.h"
#include "friends/referral/VeskReferralSelectOne.h"
#include "friends/referral/VeskReferralSelectPopup.h"
#include "friends/requests/VeskFriendPopupGameAdd.h"
#include "friends/requests/VeskFriendPopupGameRequest.h"
#include "friends/requests/VeskFriendPopupGameRequestAdd.h"
#include "hub/HubNeeds.h"
#include "hub/HubNotice.h"
#include "hub/VeskGameMain.h"

/// A player who signs in with Facebook may name the friend who brought them.
static bool canNameSponsor()
{
    // A stored sponsor of 0 counts as none named yet: with Facebook connected, 0 gives true and
    // 512 gives false. Without the connection the store isn't even read.
    return moduleManager().isFacebookConnected() && store("info.user.sponsor").integer() == 0;
}

// The names are plain strings that the compiler doesn't check against the classes. Renaming a
// class leaves its string as it was, and whatever looks the class up by that string must still
// agree with it.
static const AtStart kFriends([] {
    registerLayoutClass<VeskFriendPopup>("VeskFriendPopup");
    registerLayoutClass<VeskFriendPopupFBConnect>("VeskFriendPopupFBConnect");
    registerLayoutClass<VeskFriendPopupOne>("VeskFriendPopupOne");
    registerLayoutClass<VeskInfoFacebookPopup>("VeskInfoFacebookPopup");
    registerLayoutClass<VeskInfoSNSContent>("VeskInfoSNSContent");
    registerLayoutClass<VeskInfoSNSPlatformPopup>("VeskInfoSNSPlatformPopup");
    registerLayoutClass<VeskFriendPopupGiftPopup>("VeskFriendPopupGiftPopup");
    registerLayoutClass<VeskFriendPopupGiftProgressPopup>("VeskFriendPopupGiftProgressPopup");
    registerLayoutClass<VeskFriendPopupKakaoList>("VeskFriendPopupKakaoList");
    registerLayoutClass<VeskAllySponsor>("VeskAllySponsor");
    registerLayoutClass<VeskAllySponsorOne>("VeskAllySponsorOne");
    registerLayoutClass<VeskFriendPopupReferral>("VeskFriendPopupReferral");
    registerLayoutClass<VeskFriendPopupReferralOne>("VeskFriendPopupReferralOne");
    registerLayoutClass<VeskReferralInfoPopup>("VeskReferralInfoPopup");
    registerLayoutClass<VeskReferralSelectOne>("VeskReferralSelectOne");
    registerLayoutClass<VeskReferralSelectPopup>("VeskReferralSelectPopup");
    registerLayoutClass<VeskFriendPopupGameAdd>("VeskFriendPopupGameAdd");
    registerLayoutClass<VeskFriendPopupGameRequest>("VeskFriendPopupGameRequest");
    registerLayoutClass<VeskFriendPopupGameRequestAdd>("VeskFriendPopupGameRequestAdd");

    // The notice receives canNameSponsor itself, not its result, so the answer can change while
    // the game runs, for instance once a sponsor is stored.
    registerHubNotice({.name = "Referral", .place = 9, .isOn = canNameSponsor, .open = [](Node&) {
                           showFeaturePopup("ccb/VeskReferralInfoPopup");
                       }});
});

void features::goFriendReferral()
{
    touches().beforePress(nullptr);
    playSound("ui_ally");
    // If the layout can't be read, no popup opens, though the sound has already been played.
    if (auto* friends = readLayout<VeskFriendPopup>("ccb/VeskFriendPopup", VeskGameMain::current())) {
        // The tab is set before the popup is added to the scene, so that it is already known when
        // the popup enters.
        friends->setFirstEnterTab(VeskFriendPopup::kReferral);
        popups().addModalPopup(friends, stage().mainScene);
    }
}
