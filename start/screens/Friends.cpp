/*
 * Registers the ways to the friend, referral and account popups. Most press from the hub, while
 * some load a layout straight into a popup. What a popup is to show, such as a linked account, a
 * remembered hero or a referral step, is put in place beforehand. Panels without a screen are set
 * into the opened friend popup.
 */
#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/StoreWriting.h"
#include "core/VeskModalLayer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "friends/VeskFriendPopup.h"
#include "friends/list/VeskFriendPopupGiftPopup.h"
#include "hero/HeroRecord.h"
#include "hub/HubNeeds.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
/// As if the player had come in by Facebook.
void linkToFacebook()
{
    // The added digit makes this id differ from the phone's own: 55 would become 552.
    moduleManager().setFaceBookId(desktopPhone().facebook.id + "2");
    moduleManager().setFaceBookUserName(desktopPhone().facebook.name);
    moduleManager().setFriendInfo(desktopPhone().friendList, std::string());
    // Comes last, so that the notices are refreshed with the account and friends set above.
    features::refreshHubNotices();
}

/// No screen hosts these panels: they borrow the friend popup's frame.
void inFriendPopup(const std::string& panel)
{
    pressInTurn({"mMenuAlly"});
    // The button shows that the popup has been filled; its contents are then cleared, so the panel
    // stands alone in the frame.
    whenShown("mSendAllButton", [panel] {
        Node* contents = findNamed(runningScene(), "VeskFriendPopup/mContents");
        contents->removeAllChildren();
        contents->addChild(readLayout("ccb/" + panel));
    });
}

/// With a hero whom the player has picked before.
void withGiftHero(const Presses& presses)
{
    // The order matters: the reply is kept before heroAt(0) is asked for a hero, and the id is
    // stored before the presses open the popup that looks for it. The presses sit in the handler
    // because the list arrives later.
    const ReplyHandler arrived(&session(), [presses](const Reply& reply) {
        reply.keep();
        putStore(VeskFriendPopupGiftPopup::kRememberedHero, heroAt(0).at("id").json());
        pressInTurn(presses);
    });
    // The handler is tied to the session and not to a scene, so a change of scene does not take
    // away its owner.
    requestHeroList(arrived);
}

const AtStart kFriendWays([] {
    registerWayIn("VeskFriendPopup", [] { pressInTurn({"mMenuAlly"}); });
    registerWayIn("VeskFriendPopup-facebook", [] {
        linkToFacebook();
        pressInTurn({"mMenuAlly"});
    });
    registerWayIn("VeskFriendPopupReferral", features::goFriendReferral);
    registerWayIn("VeskFriendPopupGameRequestAdd", [] {
        pressInTurn({"mMenuAlly"});
        whenShown("mSendAllButton", [] { VeskFriendPopup::current()->selectTab(VeskFriendPopup::kRequests); });
    });
    registerWayIn("VeskFriendPopupGiftPopup", [] { withGiftHero({"mMenuAlly", "VeskFriendPopupOne/mBtnR"}); });
    registerWayIn("VeskFriendPopupGiftProgressPopup", [] {
        withGiftHero({"mMenuAlly"});
        // Each press waits for what the one before brings up: a friend's row before sending to
        // all, then a hero's picture before confirming.
        whenShown("VeskFriendPopupOne", [] { pressInTurn({"mSendAllButton"}); });
        whenShown("mHeroImg", [] { pressInTurn({"mButtonConfirm"}); });
    });
    // The name serves both as the way in and as the layout after "ccb/". Capturing the bare
    // pointer is enough, because string literals last as long as the program.
    for (const char* panel : {"VeskFriendPopupGameAdd", "VeskFriendPopupGameRequest", "VeskFriendPopupFBConnect"})
        registerWayIn(panel, [panel] { inFriendPopup(panel); });
    registerWayIn("VeskAllySponsor", [] {
        // The step has to be in the empire before the friend popup is opened and the panel read.
        prepareEmpire([](Empire& empire) { empire["referrals"]["step"] = 2; });
        inFriendPopup("VeskAllySponsor");
    });

    registerWayIn("VeskReferralInfoPopup", [] {
        // Linking also refreshes the hub's notices, so it has to precede the press on the referral
        // notice.
        linkToFacebook();
        pressInTurn({"mNotifyReferral"});
    });
    registerWayIn("VeskReferralSelectPopup", [] {
        linkToFacebook();
        pressInTurn({"mNotifyReferral", "onReferButtonClicked"});
    });
    // No account is linked here and the layout is shown directly, which leaves the list without
    // friends to select.
    registerWayIn("VeskReferralSelectPopup-nobody", [] { showFeaturePopup("ccb/VeskReferralSelectPopup"); });

    registerWayIn("VeskInfoFacebookPopup", [] { showFeaturePopup("ccb/VeskInfoFacebookPopup"); });
    registerWayIn("VeskInfoFacebookAlertPopup", [] {
        showFeaturePopup("ccb/VeskInfoFacebookPopup");
        pressInTurn({"mButtonFacebookSelect", "mButtonGoogleToFacebook"});
    });
    registerWayIn("VeskInfoSNSPlatformPopup", [] {
        // The name is set before the layout is shown, so the popup can find it on opening.
        moduleManager().at(SignInProvider::Google).name = desktopPhone().google.name;
        showFeaturePopup("ccb/VeskInfoSNSPlatformPopup");
    });
    registerWayIn("VeskInfoSNSPlatformPopup-apple", [] {
        showFeaturePopup("ccb/VeskInfoSNSPlatformPopup");
        pressInTurn({"mButtonAppleSelect"});
    });
});
} // namespace
