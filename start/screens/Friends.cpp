#include "bridge/VeskModuleManager.h"
#include "core/Openers.h"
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
#include "hub/VeskGameMain.h"
#include "platform/desktop/DesktopPhone.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
/// As if the player had come in by Facebook.
void linkToFacebook()
{
    moduleManager().setFaceBookId(desktopPhone().facebook.id + "2");
    moduleManager().setFaceBookUserName(desktopPhone().facebook.name);
    moduleManager().setFriendInfo(desktopPhone().friendList, std::string());
    if (VeskGameMain* hub = VeskGameMain::current())
        hub->updateNotify();
}

void openPopup(const char* layout)
{
    popups().addModalPopup(readFeaturePopup(layout, nullptr));
}

/// No screen hosts these panels: they borrow the friend popup's frame.
void inFriendPopup(const std::string& panel)
{
    pressInTurn({"mMenuAlly"});
    whenShown("mSendAllButton", [panel] {
        Node* contents = findNamed(runningScene(), "VeskFriendPopup/mContents");
        contents->removeAllChildren();
        contents->addChild(readLayout("ccb/" + panel));
    });
}

/// With a hero whom the player has picked before.
void withGiftHero(const Presses& presses)
{
    const ReplyHandler arrived(&session(), [presses](const Reply& reply) {
        reply.keep();
        putStore(VeskFriendPopupGiftPopup::kRememberedHero, heroAt(0).at("id").json());
        pressInTurn(presses);
    });
    requestHeroList(arrived);
}

const AtStart kFriendWays([] {
    registerWayIn("VeskFriendPopup", [] { pressInTurn({"mMenuAlly"}); });
    registerWayIn("VeskFriendPopup-facebook", [] {
        linkToFacebook();
        pressInTurn({"mMenuAlly"});
    });
    registerWayIn("VeskFriendPopupReferral", [] { VeskGameMain::current()->goFriendReferral(); });
    registerWayIn("VeskFriendPopupGameRequestAdd", [] {
        pressInTurn({"mMenuAlly"});
        whenShown("mSendAllButton", [] { VeskFriendPopup::current()->selectTab(VeskFriendPopup::kRequests); });
    });
    registerWayIn("VeskFriendPopupGiftPopup", [] { withGiftHero({"mMenuAlly", "VeskFriendPopupOne/mBtnR"}); });
    registerWayIn("VeskFriendPopupGiftProgressPopup", [] {
        withGiftHero({"mMenuAlly"});
        whenShown("VeskFriendPopupOne", [] { pressInTurn({"mSendAllButton"}); });
        whenShown("mHeroImg", [] { pressInTurn({"mButtonConfirm"}); });
    });
    for (const char* panel : {"VeskFriendPopupGameAdd", "VeskFriendPopupGameRequest", "VeskFriendPopupFBConnect"})
        registerWayIn(panel, [panel] { inFriendPopup(panel); });
    registerWayIn("VeskAllySponsor", [] {
        prepareEmpire([](Empire& empire) { empire["referrals"]["step"] = 2; });
        inFriendPopup("VeskAllySponsor");
    });

    registerWayIn("VeskReferralInfoPopup", [] {
        linkToFacebook();
        pressInTurn({"mNotifyReferral"});
    });
    registerWayIn("VeskReferralSelectPopup", [] {
        linkToFacebook();
        pressInTurn({"mNotifyReferral", "onReferButtonClicked"});
    });
    registerWayIn("VeskReferralSelectPopup-nobody", [] { VeskGameMain::current()->showReferralSelectPopup(); });

    registerWayIn("VeskInfoFacebookPopup", [] { openPopup("ccb/VeskInfoFacebookPopup"); });
    registerWayIn("VeskInfoFacebookAlertPopup", [] {
        openPopup("ccb/VeskInfoFacebookPopup");
        pressInTurn({"mButtonFacebookSelect", "mButtonGoogleToFacebook"});
    });
    registerWayIn("VeskInfoSNSPlatformPopup", [] {
        moduleManager().at(SignInProvider::Google).name = desktopPhone().google.name;
        openPopup("ccb/VeskInfoSNSPlatformPopup");
    });
    registerWayIn("VeskInfoSNSPlatformPopup-apple", [] {
        openPopup("ccb/VeskInfoSNSPlatformPopup");
        pressInTurn({"mButtonAppleSelect"});
    });
});
} // namespace
