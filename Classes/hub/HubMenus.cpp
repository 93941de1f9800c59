/*
 * Drives the hub's menus from two tables: one joins layout handlers to a sound and a way into a
 * feature, the other joins captions to a button, label and picture. Binding fills mMenus row by
 * row from the captions' table, so dressMenus can read both by the same index. A press plays the
 * row's sound and then calls its way, which may go to a notice, send a request or push a scene.
 * The figures come from the state store in updateData, which has to run again after the store
 * changes; bind comes before both.
 */
#include "hub/HubMenus.h"

#include "bases/Fill.h"
#include "campaign/VeskNpcScene.h"
#include "conquest/ConquestRun.h"
#include "core/Addresses.h"
#include "core/Chance.h"
#include "core/Format.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/StatusRecord.h"
#include "core/StoreWriting.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "hero/VeskHeroScene.h"
#include "hub/HubNeeds.h"
#include "hub/HubNotice.h"
#include "hub/NoticeRules.h"
#include "mission/VeskTutorialMission.h"
#include "planet/VeskPlanetScene.h"
#include "system/VeskSystemScene.h"
#include "versus/VersusEvent.h"

namespace
{
// --- The ways. Most features ask for their data first; the reply is kept, and only then their scene comes ---

/// Some features need a server that lets players in; the player is told when it doesn't.
void pushIfServerIsOpen(const char* scene, const SceneOpening& opening = {})
{
    // True means the player has just been shown the error, so the scene is left out.
    if (!popups().showServerErrorPopup())
        pushFeatureScene(scene, opening);
}

void openPlanets(Node& hub)
{
    // While the notice is on, its own way is taken and the list is not requested here. An unknown
    // or switched-off notice gives false, and the menu goes its ordinary way.
    if (!openHubNotice("Planet", hub))
        requestPlanetList({&hub, [] { pushFeatureScene("VeskPlanetScene", {.mode = VeskPlanetScene::kOwn}); }});
}

void openResearch(Node& hub)
{
    if (!openHubNotice("Research", hub))
        pushIfServerIsOpen("VeskResearchScene");
}

void openHeroes(Node& hub)
{
    if (!openHubNotice("Hero", hub))
        features::send_A16000(hub, VeskHeroScene::kOwnHeroes);
}

void openTrons(Node& hub)
{
    requestTronList({&hub, [] { pushFeatureScene("VeskHeroScene", {.mode = VeskHeroScene::kOwnTrons}); }});
}

void openSystems(Node& hub)
{
    const auto open = [] {
        // Read inside the callback, after the systems have been fetched, so the choice of tab
        // rests on the store as it is then and not as it was at the press.
        const bool hasModules = store("ntf2.module").integer() > 0;
        pushFeatureScene("VeskSystemScene",
                         {.mode = hasModules ? VeskSystemScene::kModules : VeskSystemScene::kSystems});
    };
    requestSystems({&hub, open});
}

void openCampaign(Node& hub)
{
    const auto open = [] {
        constexpr int kFirstStep = 101;
        const int step = store(kCampaignStepOnMap).integer();
        // The map is opened on step 101 at the lowest, but the store below gets the step as it was
        // read. With 0 in the store, the map gets 101 and kCampaignStep gets 0.
        features::setAdventureStep(std::max(step, kFirstStep));
        putStore(kCampaignStep, step);
        pushFeatureScene("VeskNpcScene");
    };
    ask("A17000", "/_content/adventure_status.php", {}, {&hub, open});
}

void openPursuit(Node& hub)
{
    conquest::requestState({&hub, [] { pushFeatureScene("VeskConquerScene"); }});
}

void openBreakthrough(Node& hub)
{
    ask("A07800", "/_content/break_info.php", {}, {&hub, [] { pushFeatureScene("VeskBreakScene"); }});
}

void openRaids(Node&)
{
    pushIfServerIsOpen("VeskNpcScene", {.mode = VeskNpcScene::kRaids});
}

void openShop(Node&)
{
    constexpr int kLimitedShop = 1002;
    if (popups().showServerErrorPopup())
        return;
    // Asked once, before today's visit is written, and kept for the mode below: 1002 with news, 0
    // without. Asking again after the write could give another answer.
    const bool hasNews = notice::hasMarketNews();
    if (hasNews)
        settings().setNumber(notice::marketVisitKey(), notice::serverDay());
    pushFeatureScene("VeskMarketScene", {.mode = hasNews ? kLimitedShop : 0});
}

// The code and the flag are template arguments because the table holds plain function pointers,
// and a lambda that captured them would not convert to one.
template <int code, bool firstPurchase> void openOffer(Node&)
{
    pushFeatureScene("VeskMarketScene", {.mode = code, .firstPurchase = firstPurchase});
}

void openEmpire(Node& hub)
{
    // The notice replaces both the sound and the scene, so it is asked before either.
    if (openHubNotice("Defence", hub))
        return;
    playSound("ui_information");
    pushFeatureScene("VeskInfoScene");
}

void openMissions(Node& hub)
{
    requestMissionList({&hub, [&hub] { showFeaturePopup("ccb/VeskMissionPopup", &hub); }});
}

void openVersus(Node& hub)
{
    versus::fetch({&hub, [&hub] { showFeaturePopup("ccb/VeskVSEventPopup", &hub); }});
}

void hearCommander(Node&)
{
    constexpr int kVoices = 20;
    waiting().disableTouchForAWhile(3);
    // The file names count from 1: a draw of 0 plays sound_main1.
    playSound(format("sound_main%d", choice(kVoices) + 1));
}

// clang-format off
constexpr struct {
    // Has to match the handler's name in the layout letter for letter, as bind registers it under
    // this text.
    const char* handler;
    // Null where the press itself is silent; openEmpire and hearCommander play a sound of their
    // own.
    const char* sound;
    // A plain pointer keeps the table constexpr. Lambdas fit here as long as they capture nothing.
    void (*open)(Node& hub);
} kWays[] = {
    {"onPlanetListClicked",     "ui_planet",    openPlanets},
    {"onMenuResearchClicked",   "ui_research",  openResearch},
    {"onMenuHeroClicked",       "ui_hero",      openHeroes},
    {"onMenuTronClicked",       "ui_tron",      openTrons},
    {"onMenuFleetClicked",      "ui_fleet",     [](Node&) { pushIfServerIsOpen("VeskFleetScene"); }},
    {"onMenuSystemClicked",     "ui_system",    openSystems},
    {"onExploreClicked",        "ui_campaign",  openCampaign},
    {"onConquerClicked",        "ui_pursuit",   openPursuit},
    {"onRaidClicked",           "ui_raid",      openRaids},
    {"onBreakClicked",          nullptr,        openBreakthrough},
    {"onLeagueClicked",         nullptr,        [](Node&) { pushIfServerIsOpen("VeskLeagueScene"); }},
    {"onMenuMarketClicked",     "ui_market",    openShop},
    {"onMenuAllyClicked",       "ui_ally",      [](Node& hub) { showFeaturePopup("ccb/VeskFriendPopup", &hub); }},
    {"onMenuRankingClicked",    nullptr,        [](Node&) { platformModule().openUrl(addressOf(Server::Community)); }},
    {"onMenuInfoClicked",       nullptr,        openEmpire},
    {"onMenuInventoryClicked",  "ui_inventory", [](Node&) { pushFeatureScene("VeskInventoryScene"); }},
    {"onMenuMailBoxClicked",    "ui_inbox",     [](Node&) { pushFeatureScene("VeskMailBoxScene"); }},
    {"onNotifyMissionClicked",  "ui_mission",   openMissions},
    {"onNotifyVSEventClicked",  nullptr,        openVersus},
    {"onNotifyMainCharClicked", nullptr,        hearCommander},
    {"onNotifyTelegramClicked", nullptr,        [](Node&) {}},
    {"onNotifyLevPackClicked",  nullptr,        openOffer<10013, false>},
    {"onNotifyEventClicked",    nullptr,        openOffer<10014, false>},
    {"onNotifyInappClicked",    nullptr,        openOffer<10015, false>},
    {"onNotifyFirstClicked",    nullptr,        openOffer<10015, true>},
    {"onNotifyStarterClicked",  nullptr,        openOffer<10009, true>},
};

/// The parts of a menu by their names; a menu whose caption is a picture hides its label.
constexpr struct {
    // A null name means that the row has no such part. The last two rows have no button, and bind
    // leaves their button empty.
    const char* button;
    // 0 keeps the menu from the guide. The number is written out and not taken from the row's
    // position, so moving a row does not change what the guide points at.
    int guide;
    const char* label;
    const char* picture;
    // A key for term, whose result serves both as the written caption and as the picture's file
    // name without ".png".
    const char* caption;
} kCaptions[] = {
    {"mButtonPlanetlist", 1,  "mMenuPlanetLabel1",    "mMenuPlanetOver",   "main_planet"},
    {"mMenuResearch",     2,  "mMenuResearchLabel1",  "mMenuResearchOver", "main_research"},
    {"mMenuHero",         3,  "mMenuHeroLabel1",      "mMenuHeroOver",     "main_hero"},
    {"mMenuFleet",        4,  "mMenuFleetLabel1",     "mMenuFleetOver",    "main_fleet"},
    {"mExplore",          5,  "mExploreLabel1",       "mMenuExploreOver",  "main_explore"},
    {"mMenuMarket",       6,  "mMenuMarketLabel1",    nullptr,             "main_market"},
    {"mMenuAlly",         8,  "mMenuAllyLabel1",      nullptr,             "main_ally"},
    {"mMenuInfo",         9,  "mMenuInfoLabel1",      nullptr,             "main_info"},
    {"mRaid",             10, "mRaidLabel1",          "mMenuRaidOver",     "main_raid"},
    {"mMenuInventory",    11, "mMenuInventoryLabel1", nullptr,             "main_inventory"},
    {"mNotifyMission",    12, "mNotifyMissionLabel",  nullptr,             "main_mission"},
    {"mMenuTron",         13, "mMenuTronLabel1",      "mMenuTronOver",     "main_tron"},
    {"mBreak",            14, nullptr,                "mMenuBreakOver",    "main_break"},
    {"mMenuSystem",       0,  "mMenuSystemLabel1",    "mMenuSystemOver",   "main_system"},
    {"mConquer",          0,  "mConquerLabel1",       "mMenuConquerOver",  "main_conquest"},
    {"mLeague",           0,  "mLeagueLabel",         "mMenuLeagueOver",   "main_league"},
    {"mMenuMailBox",      16, "mMenuMailBoxLabel1",   nullptr,             "main_inbox"},
    {"mMenuRanking",      0,  nullptr,                nullptr,             "main_community"},
    {nullptr,             0,  "mWar",                 nullptr,             "main_war"},
    {nullptr,             0,  nullptr,                "mMenuWarOver",      "main_warroom"},
};
// clang-format on

template <class T> void bindIfNamed(Binder& layout, const char* name, Ref<T>& member)
{
    // With no name the reference stays empty, which is what dressMenus tests for before it touches
    // a label or picture.
    if (name)
        layout.member(name, member, Binder::Optional);
}

std::string conquestText()
{
    const int state = store("info.user.conquer").integer();
    // Nothing is shown below the first conquest level, nor for a state of 0 or less. Of the
    // positive states, kFreeStart reads as available and the others as in progress.
    if (ownLevel() < conquest::kFirstLevel || state <= 0)
        return "";
    return term(state == conquest::kFreeStart ? "conquest_available" : "conquest_progressing");
}
} // namespace

// The vector gets its full size here, one entry for a row, and does not grow later, so the members
// handed to the binder stay where they are.
HubMenus::HubMenus(Node& hub) : mHub(hub), mMenus(std::size(kCaptions)) {}

void HubMenus::bind(Binder& layout)
{
    for (size_t i = 0; i < mMenus.size(); ++i) {
        bindIfNamed(layout, kCaptions[i].button, mMenus[i].button);
        bindIfNamed(layout, kCaptions[i].label, mMenus[i].label);
        bindIfNamed(layout, kCaptions[i].picture, mMenus[i].picture);
    }
    // The one figure that the layout must have; updateData writes to it directly, while the
    // optional ones go through setText.
    BIND(layout, mAllyInfo);
    // The menu in the middle comes with a layout of its own.
    BIND_OPTIONAL(layout, mBreakNode, mPlanetInfo, mFleetInfo, mHeroInfo, mExploreInfo, mResearchInfo, mConquerInfo,
                  mRaidInfo, mExplorePicture, mFleetPicture, mRaidImg, mRaidAlertIcon, mRaidCurHp);
    for (const auto& way : kWays) {
        // Holding the row by reference is sound because the table is static and outlives the
        // handlers; the loop variable is itself a reference to the row, not a copy.
        const auto pressed = [this, &way] {
            if (way.sound)
                playSound(way.sound);
            way.open(mHub);
        };
        layout.button(way.handler, &mHub, pressed);
    }
}

void HubMenus::dressMenus()
{
    for (size_t i = 0; i < mMenus.size(); ++i) {
        const auto& [button, label, picture] = mMenus[i];
        // Looked up afresh on each call, so dressing the menus again follows a change of language.
        const std::string caption = term(kCaptions[i].caption);
        if (kCaptions[i].guide)
            tutorial().setTutorialMissionParam(button, kTutorialScreen, kCaptions[i].guide, -1);
        // A language without pictures of its captions has them written.
        const bool drawn = picture && (!label || files().exists(caption + ".png"));
        // Three cases meet here. A label without a picture is written. With both, the picture wins
        // if its file exists, and otherwise the label is written and the picture hidden. A picture
        // without a label, as in the "mBreak" row, stays visible even if there is no file, since
        // nothing could stand in for it.
        if (label) {
            label->setText(caption);
            label->setVisible(!drawn);
        }
        if (picture) {
            picture->setVisible(drawn);
            // Without a file the picture keeps the image from the layout.
            if (files().exists(caption + ".png"))
                picture->setImage(caption + ".png");
        }
    }
    setShown(mBreakNode, true);
}

void HubMenus::updateData()
{
    const JsonView user = store("info.user");
    setText(mPlanetInfo, std::to_string(user("planet_num").number()));
    setText(mFleetInfo, std::to_string(user("fleet_power").number()));
    setText(mHeroInfo, std::to_string(user("hero_num").number()));
    mAllyInfo->setText(std::to_string(user("allynum").number()));
    // Each race flies ships of its own.
    setImage(mExplorePicture, format("img/hub/card-explore-%d.png", ownRace()));
    setImage(mFleetPicture, format("img/hub/card-fleet-%d.png", ownRace()));
    // Hidden before the early return below, so no boss from an earlier update stays on the card
    // while the status is missing.
    setShown(mRaidImg, false);
    // The figures from here on wait until this record is in the store; those above need just the
    // user's record.
    if (store("C01200").empty())
        return;
    setText(mExploreInfo, term("main_ep") + std::to_string(features::adventureChapter(store(kCampaignStep).integer())));
    setText(mConquerInfo, conquestText());
    setText(mResearchInfo, std::to_string(store(kDiscoveries).number()));
    updateRaidBoss();
}

void HubMenus::updateRaidBoss()
{
    const int boss = store(kRaidBoss).integer();
    setShown(mRaidImg, boss != 0);
    // The parent is switched rather than the bar, so whatever else it holds comes and goes with
    // the bar.
    if (mRaidCurHp)
        mRaidCurHp->parent()->setVisible(boss != 0);
    // Runs opposite to the boss's picture: the alert is shown while there is no boss.
    setShown(mRaidAlertIcon, boss == 0);
    if (boss == 0)
        return setText(mRaidInfo, "---");
    const int fleets = Terms::getRaidBossFleetNum(boss);
    // A boss with no fleets counts as 0, which avoids a division by zero. With 3 of 12 beaten the
    // share is 0.25: the bar is drawn at a quarter of its width and the text reads "25%".
    const float beaten = fleets > 0 ? static_cast<float>(store(kRaidFleetsBeaten).real() / fleets) : 0;
    setImage(mRaidImg, Terms::getNPCBossSmallImgePath(boss));
    if (mRaidCurHp) {
        // Scaling works from the anchor, so with it at the left edge the bar grows to the right
        // instead of from its middle.
        mRaidCurHp->setAnchor(0, 0);
        mRaidCurHp->setScale(beaten, 1);
    }
    setText(mRaidInfo, format("%0.0f%%", beaten * 100));
}
