// The ways from the hub's buttons. Most features open in two steps: the hub asks for their data, keeps the reply and
// only then pushes their scene.

#include "campaign/VeskNpcScene.h"
#include "conquest/ConquestRun.h"
#include "core/Addresses.h"
#include "core/Chance.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/StatusRecord.h"
#include "core/StoreWriting.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "hero/VeskHeroScene.h"
#include "hub/HubNeeds.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMain.h"
#include "mission/VeskTutorialMission.h"
#include "planet/VeskPlanetScene.h"
#include "racewar/WarStatus.h"
#include "system/VeskSystemScene.h"
#include "versus/VersusEvent.h"

namespace
{
constexpr int kLimitedShop = 1002;
constexpr int kFirstAdventureStep = 101;

/// Some features need a server that lets players in; the player is told when it doesn't.
void pushIfServerIsOpen(const char* scene, const SceneOpening& opening = {})
{
    if (!popups().showServerErrorPopup())
        pushFeatureScene(scene, opening);
}
} // namespace

template <int code, bool firstPurchase> void VeskGameMain::onOfferClicked()
{
    pushFeatureScene("VeskMarketScene", {.mode = code, .firstPurchase = firstPurchase});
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
        {"onNotifyMissionClicked", &Hub::onNotifyMissionClicked},
        {"onNotifyAnnouncementClicked", &Hub::onNotifyAnnouncementClicked},
        {"onNotifyVSEventClicked", &Hub::onNotifyVSEventClicked},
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
    if (!openHubNotice("Research", *this))
        pushIfServerIsOpen("VeskResearchScene");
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
    const bool hasNews = notice::hasMarketNews();
    if (hasNews)
        settings().setNumber(notice::marketVisitKey(), notice::serverDay());
    pushFeatureScene("VeskMarketScene", {.mode = hasNews ? kLimitedShop : 0});
}

void VeskGameMain::onMenuInfoClicked()
{
    if (openHubNotice("Defence", *this))
        return;
    playSound("ui_information");
    pushFeatureScene("VeskInfoScene");
}

void VeskGameMain::onMenuInventoryClicked()
{
    playSound("ui_inventory");
    pushFeatureScene("VeskInventoryScene");
}

void VeskGameMain::onMenuMailBoxClicked()
{
    playSound("ui_inbox");
    pushFeatureScene("VeskMailBoxScene");
}

void VeskGameMain::onMenuRankingClicked()
{
    platformModule().openUrl(addressOf(Server::Community));
}

void VeskGameMain::onNotifyTutorialMissionClicked()
{
    mLastTutorialMissionId = store("info.tutorial_mission.id").integer(); // told now, not again at the next visit
    if (tutorialState() == TutorialState::Complete)
        tutorial().showTutorialMissionPopup(this);
    else
        tutorial().startThisTutorialMission(true);
}

void VeskGameMain::onNotifyMainCharClicked()
{
    constexpr int kVoices = 20;
    waiting().disableTouchForAWhile(3);
    playSound(format("sound_main%d", choice(kVoices) + 1));
}

// --- Features that need their data first ---

void VeskGameMain::onPlanetListClicked()
{
    if (!openHubNotice("Planet", *this))
        requestPlanetList({this, [] { pushFeatureScene("VeskPlanetScene", {.mode = VeskPlanetScene::kOwn}); }});
    playSound("ui_planet");
}

void VeskGameMain::onMenuSystemClicked()
{
    const auto open = [] {
        const bool hasModules = store("ntf2.module").integer() > 0;
        pushFeatureScene("VeskSystemScene",
                         {.mode = hasModules ? VeskSystemScene::kModules : VeskSystemScene::kSystems});
    };
    playSound("ui_system");
    requestSystems({this, open});
}

void VeskGameMain::onMenuHeroClicked()
{
    if (!openHubNotice("Hero", *this))
        features::send_A16000(*this, VeskHeroScene::kOwnHeroes);
    playSound("ui_hero");
}

void VeskGameMain::onMenuTronClicked()
{
    requestTronList({this, [] { pushFeatureScene("VeskHeroScene", {.mode = VeskHeroScene::kOwnTrons}); }});
    playSound("ui_tron");
}

void VeskGameMain::onExploreClicked()
{
    const auto open = [] {
        const int step = store(kCampaignStepOnMap).integer();
        features::setAdventureStep(std::max(step, kFirstAdventureStep));
        putStore(kCampaignStep, step);
        pushFeatureScene("VeskNpcScene");
    };
    playSound("ui_campaign");
    ask("A17000", "/_content/adventure_status.php", {}, {this, open});
}

void VeskGameMain::onConquerClicked()
{
    playSound("ui_pursuit");
    conquest::requestState({this, [] { pushFeatureScene("VeskConquerScene"); }});
}

void VeskGameMain::onBreakClicked()
{
    ask("A07800", "/_content/break_info.php", {}, {this, [] { pushFeatureScene("VeskBreakScene"); }});
}

void VeskGameMain::onNotifyMissionClicked()
{
    playSound("ui_mission");
    requestMissionList({this, &VeskGameMain::showMissionPopup});
}

void VeskGameMain::onNotifyVSEventClicked()
{
    versus::fetch({this, &VeskGameMain::showVSEventPopup});
}

// --- The race war. Both buttons are silent, since they do nothing in the first second ---

void VeskGameMain::onWarRoomClicked()
{
    if (!mbMainReady)
        return;
    playSound("sound_touch");
    playSound("ui_war");
    zoomIntoWarMap(racewar::kOnMap);
}

void VeskGameMain::onWarButtonClicked()
{
    if (!mbMainReady)
        return;
    playSound("sound_touch");
    playSound("ui_war");
    waiting().disableTouchForAWhile(1);
    if (racewar::regionAtWar())
        requestRaceWar({this, [this] { zoomIntoWarMap(racewar::kOnRegionAtWar); }});
}

void VeskGameMain::zoomIntoWarMap(int moveMode)
{
    mOnZoomedIn = {this, [this, moveMode] { openWar(moveMode); }};
    runTimeline("minimap_zoomin");
    waiting().disableTouchForAWhile(0.4f);
}

void VeskGameMain::timelineEnded(const std::string& name)
{
    if (name == "minimap_zoomin")
        std::exchange(mOnZoomedIn, {})();
}

void VeskGameMain::openWar(int moveMode)
{
    waiting().enableTouch();
    if (!pushFeatureScene("VeskWarScene", {.mode = moveMode}))
        runTimeline("main_appear");
}
