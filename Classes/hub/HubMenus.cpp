// What the hub's buttons lead to. Most features open in two steps: the hub asks for their data, keeps the reply and
// only then pushes their scene.

#include "campaign/VeskNpcScene.h"
#include "conquest/ConquestRun.h"
#include "core/Addresses.h"
#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroScene.h"
#include "hub/HubFeatures.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMain.h"
#include "mission/VeskTutorialMission.h"
#include "planet/VeskPlanetScene.h"
#include "racewar/WarStatus.h"
#include "system/VeskSystemScene.h"
#include "versus/VersusEvent.h"

namespace
{
constexpr int kWarMap = 0, kRegionAtWar = 1;
constexpr int kLimitedShop = 1002;
constexpr int kFirstAdventureStep = 101;

/// Some features need a server that lets players in; the player is told when it doesn't.
void pushIfServerIsOpen(const char* scene, const SceneOpening& opening = {})
{
    if (!popups().showServerErrorPopup())
        pushFeatureScene(scene, opening);
}
} // namespace

template <int code, bool flag> void VeskGameMain::onOfferClicked()
{
    pushFeatureScene("VeskMarketScene", {.mode = code, .flag = flag});
}

void VeskGameMain::bindMenus(Binder& layout)
{
    using Hub = VeskGameMain;
    static constexpr std::pair<const char*, void (Hub::*)()> kHandlers[] = {
        {"onNotifyTutorialMissionClicked", &Hub::onNotifyTutorialMissionClicked},
        {"onPlanetListClicked", &Hub::onPlanetListClicked},
        {"onMenuResearchClicked", &Hub::onMenuResearchClicked},
        {"onMenuSystemClicked", &Hub::onMenuSystemClicked},
        {"onMenuFleetClicked", &Hub::onMenuFleetClicked},
        {"onMenuHeroClicked", &Hub::onMenuHeroClicked},
        {"onMenuTronClicked", &Hub::onMenuTronClicked},
        {"onMenuMarketClicked", &Hub::onMenuMarketClicked},
        {"onMenuAllyClicked", &Hub::onMenuAllyClicked},
        {"onMenuRankingClicked", &Hub::onMenuRankingClicked},
        {"onMenuInfoClicked", &Hub::onMenuInfoClicked},
        {"onMenuInventoryClicked", &Hub::onMenuInventoryClicked},
        {"onMenuMailBoxClicked", &Hub::onMenuMailBoxClicked},
        {"onExploreClicked", &Hub::onExploreClicked},
        {"onConquerClicked", &Hub::onConquerClicked},
        {"onRaidClicked", &Hub::onRaidClicked},
        {"onBreakClicked", &Hub::onBreakClicked},
        {"onLeagueClicked", &Hub::onLeagueClicked},
        {"onWarRoomClicked", &Hub::onWarRoomClicked},
        {"onNotifyPlanetClicked", &Hub::onNotifyPlanetClicked},
        {"onNotifyHeroClicked", &Hub::onNotifyHeroClicked},
        {"onNotifyDefenceClicked", &Hub::onNotifyDefenceClicked},
        {"onNotifyAidClicked", &Hub::onNotifyAidClicked},
        {"onNotifyRewardClicked", &Hub::onNotifyRewardClicked},
        {"onNotifyMissionClicked", &Hub::onNotifyMissionClicked},
        {"onNotifyDailyBonusClicked", &Hub::onNotifyDailyBonusClicked},
        {"onNotifyAnnouncementClicked", &Hub::onNotifyAnnouncementClicked},
        {"onNotifyDropEventClicked", &Hub::onNotifyDropEventClicked},
        {"onNotifyExploreEventClicked", &Hub::onNotifyExploreEventClicked},
        {"onNotifyVSEventClicked", &Hub::onNotifyVSEventClicked},
        {"onNotifyWeekendEventClicked", &Hub::onNotifyWeekendEventClicked},
        {"onNotifyRegisterEventClicked", &Hub::onNotifyRegisterEventClicked},
        {"onNotifyGoogleServiceClicked", &Hub::onNotifyGoogleServiceClicked},
        {"onNotifyReferralClicked", &Hub::onNotifyReferralClicked},
        {"onNotifyReviewClicked", &Hub::onNotifyReviewClicked},
        {"onNotifyHelpShiftClicked", &Hub::onNotifyHelpShiftClicked},
        {"onNotifyMainCharClicked", &Hub::onNotifyMainCharClicked},
        {"onNotifyTelegramClicked", &Hub::onNotifyTelegramClicked},
        {"onNotifyLevPackClicked", &Hub::onOfferClicked<10013, false>},
        {"onNotifyEventClicked", &Hub::onOfferClicked<10014, false>},
        {"onNotifyInappClicked", &Hub::onOfferClicked<10015, false>},
        {"onNotifyFirstClicked", &Hub::onOfferClicked<10015, true>},
        {"onNotifyStarterClicked", &Hub::onOfferClicked<10009, true>},
    };
    for (const auto& [name, handler] : kHandlers)
        layout.button(name, this, handler);
}

// --- Features that open at once ---

void VeskGameMain::onMenuResearchClicked()
{
    playSound("ui_research");
    pushIfServerIsOpen("VeskResearchScene", {.flag = mResearch.node->isVisible()});
}

void VeskGameMain::onMenuFleetClicked()
{
    playSound("ui_fleet");
    pushIfServerIsOpen("VeskFleetScene");
}

void VeskGameMain::onRaidClicked()
{
    playSound("ui_raid");
    pushIfServerIsOpen("VeskNpcScene", {.mode = VeskNpcScene::kRaids});
}

void VeskGameMain::onLeagueClicked()
{
    if (!popups().showServerErrorPopup())
        goLeague();
}

void VeskGameMain::goLeague()
{
    pushFeatureScene("VeskLeagueScene");
}

void VeskGameMain::onMenuMarketClicked()
{
    playSound("ui_market");
    if (popups().showServerErrorPopup())
        return;
    const bool hasNews = mMarket.node->isVisible();
    if (hasNews) {
        settings().setNumber(notice::marketVisitKey(), notice::serverDay());
        settings().flush();
    }
    pushFeatureScene("VeskMarketScene", {.mode = hasNews ? kLimitedShop : 0});
}

void VeskGameMain::onNotifyPackageClicked()
{
    if (popups().showServerErrorPopup())
        return;
    calendar().packageBannerTarget = mPackageCode;
    pushFeatureScene("VeskMarketScene");
}

void VeskGameMain::onMenuInfoClicked()
{
    if (store("ntf.defence").integer() > 0)
        return onNotifyDefenceClicked();
    playSound("ui_information");
    pushFeatureScene("VeskInfoScene");
}

void VeskGameMain::onNotifyDefenceClicked()
{
    pushFeatureScene("VeskInfoScene", {.flag = true});
}

void VeskGameMain::onMenuInventoryClicked()
{
    playSound("ui_inventory");
    pushFeatureScene("VeskInventoryScene");
}

void VeskGameMain::onMenuMailBoxClicked()
{
    playSound("ui_inbox");
    onNotifyAidClicked();
}

void VeskGameMain::onNotifyAidClicked()
{
    pushFeatureScene("VeskMailBoxScene");
}

void VeskGameMain::onMenuRankingClicked()
{
    platformModule().openUrl(addressOf(Server::Community));
}

void VeskGameMain::onNotifyTutorialMissionClicked()
{
    constexpr int kComplete = 2;
    if (store("info.tutorial_mission.status").integer() < kComplete)
        tutorial().startThisTutorialMission(true);
    else
        tutorial().showTutorialMissionPopup(this);
}

void VeskGameMain::onNotifyHelpShiftClicked()
{
    setBlinking(mNotifyHelpShiftNotice, false);
}

void VeskGameMain::onNotifyMainCharClicked()
{
    constexpr int kVoices = 20;
    waiting().disableTouchForAWhile(3);
    playSound(format("sound_main%d", std::rand() % kVoices + 1));
}

// --- Features that need their data first ---

void VeskGameMain::request(const char* id, const char* endpoint)
{
    HttpGet::getInstance()->send(id, gameAddress(endpoint), this, &VeskGameMain::onRecvPacket);
}

void VeskGameMain::onPlanetListClicked()
{
    if (notice::isExpeditionWaiting()) {
        onNotifyPlanetClicked();
    } else {
        mPlanetSceneMode = VeskPlanetScene::kOwn;
        request(requestPlanetList);
    }
    playSound("ui_planet");
}

void VeskGameMain::onNotifyPlanetClicked()
{
    mPlanetSceneMode = VeskPlanetScene::kExpedition;
    request(requestExpedition);
}

void VeskGameMain::onMenuSystemClicked()
{
    playSound("ui_system");
    request(requestSystems);
}

void VeskGameMain::onMenuHeroClicked()
{
    send_A16000(notice::isRecruitWaiting() ? VeskHeroScene::kRecruitNormal : VeskHeroScene::kOwnHeroes);
    playSound("ui_hero");
}

void VeskGameMain::onNotifyHeroClicked()
{
    send_A16000(VeskHeroScene::kRecruitNormal);
}

void VeskGameMain::send_A16000(int heroSceneMode)
{
    mHeroSceneMode = heroSceneMode;
    request(requestHeroList);
}

void VeskGameMain::onMenuTronClicked()
{
    mHeroSceneMode = VeskHeroScene::kOwnTrons;
    request(requestTronList);
    playSound("ui_tron");
}

void VeskGameMain::onExploreClicked()
{
    playSound("ui_campaign");
    request("A17000", "/_content/adventure_status.php");
}

void VeskGameMain::onConquerClicked()
{
    playSound("ui_pursuit");
    request(requestConquest);
}

void VeskGameMain::onBreakClicked()
{
    request("A07800", "/_content/break_info.php");
}

void VeskGameMain::onNotifyRewardClicked()
{
    request(requestRaceWarReward);
}

void VeskGameMain::onNotifyMissionClicked()
{
    playSound("ui_mission");
    send_A08000(true);
}

void VeskGameMain::send_A08000(bool showPopup)
{
    mbShowMissionPopup = showPopup;
    request(requestMissionList);
}

void VeskGameMain::onNotifyDropEventClicked()
{
    request("A02301", "/_content/drop_event_info.php");
}

void VeskGameMain::onNotifyExploreEventClicked()
{
    request(requestProbeEvent);
}

void VeskGameMain::onNotifyVSEventClicked()
{
    request(requestVersusEvent);
}

// --- Replies ---

void VeskGameMain::onRecvPacket(const Reply& reply)
{
    // The request has kept the hub alive; the player may have been sent back to the title meanwhile.
    if (current() != this)
        return;
    onRecvFeature(reply);
    onRecvEvent(reply);
    if (reply.request() == "A07010" && !reply.is("C07010"))
        setReadyMain(0);
}

void VeskGameMain::onRecvFeature(const Reply& reply)
{
    if (reply.is("C02100") || reply.is("C02201")) {
        reply.keep();
        if (reply.is("C02201"))
            calendar().setExpeditionEndTime();
        pushFeatureScene("VeskPlanetScene", {.mode = mPlanetSceneMode});
    } else if (reply.is("C16000") || reply.is("C16100")) {
        reply.keep();
        if (reply.is("C16000"))
            markVisitorsSeen();
        pushFeatureScene("VeskHeroScene", {.mode = mHeroSceneMode});
    } else if (reply.is("C13001")) {
        reply.keep();
        pushFeatureScene("VeskSystemScene", {.mode = store("ntf2.module").integer() > 0 ? VeskSystemScene::kModules
                                                                                        : VeskSystemScene::kSystems});
    } else if (reply.is("C17000")) {
        reply.keep();
        features::setAdventureStep(std::max(reply("step").integer(), kFirstAdventureStep));
        putStore("C01200.step", reply("step").integer());
        pushFeatureScene("VeskNpcScene");
    } else if (reply.is("C07700")) {
        conquest::keepState(reply);
        pushFeatureScene("VeskConquerScene");
    } else if (reply.is("C07800")) {
        reply.keep();
        pushFeatureScene("VeskBreakScene");
    } else if (reply.is("C07010")) {
        reply.keep();
        if (mWarMoveMode == kRegionAtWar)
            zoomIntoWarMap();
    }
}

void VeskGameMain::onRecvEvent(const Reply& reply)
{
    constexpr int kDropEventOver = 3, kExploreEventOver = 13;
    if (reply.is("C07020")) {
        reply.keep();
        showWarRewardPopup();
        updateData();
        news().showLevelupColonyPopup();
    } else if (reply.is("C08000")) {
        reply.keep();
        if (mbShowMissionPopup) {
            showMissionPopup();
            news().showLevelupColonyPopup();
        }
    } else if (reply.is("C02301") || reply.is("C02304")) {
        reply.keep();
        const bool isDrop = reply.is("C02301");
        if (store("dropevent.status").integer() == (isDrop ? kDropEventOver : kExploreEventOver)) {
            commonErrorPopup1("912");
            updateNotify();
        } else if (isDrop) {
            showDropEventInfoPopup();
        } else {
            showExploreEventPopup();
        }
    } else if (versus::take(reply)) {
        showVSEventPopup();
    }
}

// --- The race war. Both buttons are silent, since they do nothing in the first second ---

void VeskGameMain::onWarRoomClicked()
{
    if (!mbMainReady)
        return;
    playSound("sound_touch");
    playSound("ui_war");
    mWarMoveMode = kWarMap;
    zoomIntoWarMap();
}

void VeskGameMain::onWarButtonClicked()
{
    if (!mbMainReady)
        return;
    playSound("sound_touch");
    playSound("ui_war");
    waiting().disableTouchForAWhile(1);
    if (!racewar::regionAtWar())
        return;
    mbMainReady = false;
    mWarMoveMode = kRegionAtWar;
    request(requestRaceWar);
}

void VeskGameMain::zoomIntoWarMap()
{
    runTimeline("minimap_zoomin");
    waiting().disableTouchForAWhile(0.4f);
}

void VeskGameMain::timelineEnded(const std::string& name)
{
    if (name != "minimap_zoomin")
        return;
    waiting().enableTouch();
    if (!pushFeatureScene("VeskWarScene", {.mode = mWarMoveMode})) {
        runTimeline("main_appear");
        setReadyMain(0);
    }
}
