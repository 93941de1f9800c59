/*
 * Moves one scene between three tabs whose panels share a layout. Pressing a tab asks the server
 * for data first; the handler of the reply fills the panel and starts a timeline, and the
 * timeline's listener then records which tab is in sight. So currentTab is where the scene is
 * heading and mShownTab is where it stands, and the two differ while the panels move. Which panel
 * or message appears depends on the data and on the player's level.
 */
#include "planet/VeskPlanetScene.h"

#include "bases/Tabs.h"
#include "core/Calendar.h"
#include "core/Features.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/time/Timelines.h"
#include "expedition/VeskExpedition.h"
#include "expedition/VeskExpeditionPrepareScene.h"
#include "planet/colonize/VeskPlanetColonize.h"
#include "planet/interior/VeskPlanetInteriorScene.h"
#include "planet/list/VeskPlanetList.h"

namespace
{
constexpr int kView = 901;
/// The timeline between two tabs is named after both: "list2colonize".
const std::string kTabNames[] = {"list", "colonize", "expedition"};

// The expedition tab depends on this alone, while the new planets also open at a lower level as
// soon as there is one to show.
bool mayExplore()
{
    constexpr int kFirstLevel = 20;
    return ownLevel() >= kFirstLevel;
}
} // namespace

VeskPlanetScene::VeskPlanetScene() : FeatureScene("ccb/VeskPlanet", kView) {}

VeskPlanetScene::~VeskPlanetScene() = default;

void VeskPlanetScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    layout.member("mTabOwn", mTabs[kOwn]);
    layout.member("mTabNew", mTabs[kNew]);
    layout.member("mTabExpedition", mTabs[kExpedition]);
    BIND(layout, mVeskPlanetList, mVeskPlanetColonize, mVeskExpedition, mPlanetNotYetNode, mExpeditionLimitNode);
    BIND_OPTIONAL(layout, mPlanetNotYet, mExpeditionLimit);
    layout.button("onTabOwnClicked", this, &VeskPlanetScene::onTabOwnClicked);
    layout.button("onTabNewClicked", this, &VeskPlanetScene::onTabNewClicked);
    layout.button("onTabExpeditionClicked", this, &VeskPlanetScene::onTabExpeditionClicked);
}

void VeskPlanetScene::open(const SceneOpening& opening)
{
    // Any other mode falls back to the own planets, so currentTab is always a valid index into
    // mTabs and kTabNames.
    currentTab = opening.mode == kNew || opening.mode == kExpedition ? opening.mode : kOwn;
    if (currentTab == kNew)
        sendPlanetList_A02100();
}

void VeskPlanetScene::onEnter()
{
    constexpr int kScreen = 101, kNewPlanetsGuide = 150;
    features::tagForTutorial(mTabs[kNew], kScreen, kNewPlanetsGuide, -1);
    FeatureScene::onEnter();
    if (!mLayoutRoot)
        return;
    // The listener has to be in place before moveToCurrentTab() below starts a timeline, because
    // tabReached() is what brings mShownTab up to date.
    mLayoutRoot->timelines()->setListener({this, &VeskPlanetScene::tabReached});
    chooseTab(mTabs, currentTab);
    if (currentTab == kNew)
        updateColonizeData();
    else if (currentTab == kExpedition)
        updateExpeditionData();
    // Opened on the new planets, currentTab is 1 while mShownTab is still 0, so a message that was
    // just set is hidden again. On a return to that tab both are 1 and it stays.
    if (currentTab != mShownTab || currentTab == kOwn)
        showMessageOf(kOwn); // what a tab lacks is told once its own data has come
    moveToCurrentTab();
}

// --- Tabs ---

void VeskPlanetScene::goPlanetList()
{
    sendPlanetList_A02100();
    // Set without waiting for the reply, because onRecv_C02100() serves two tabs and reads
    // currentTab to know which panel to fill.
    currentTab = kOwn;
}

void VeskPlanetScene::onTabNewClicked()
{
    sendPlanetList_A02100();
    currentTab = kNew;
}

void VeskPlanetScene::onTabExpeditionClicked()
{
    // Here currentTab changes only in the reply's handler, so without a reply the scene stays on
    // its tab.
    requestExpedition({this, &VeskPlanetScene::onRecv_C02201});
}

void VeskPlanetScene::sendPlanetList_A02100()
{
    requestPlanetList({this, &VeskPlanetScene::onRecv_C02100});
}

void VeskPlanetScene::onRecv_C02100()
{
    if (currentTab == kNew)
        updateColonizeData();
    else if (currentTab == kOwn)
        updatePlanetListData();
    moveToCurrentTab();
}

void VeskPlanetScene::onRecv_C02201()
{
    currentTab = kExpedition;
    calendar().setExpeditionEndTime();
    updateExpeditionData();
    moveToCurrentTab();
}

/// Says what the tab lacks. The own planets have no such message.
void VeskPlanetScene::showMessageOf(int tab)
{
    // Passing kOwn hides both messages, which is how the callers say that nothing is lacking.
    setShown({mPlanetNotYetNode, mPlanetNotYet}, tab == kNew);
    setShown({mExpeditionLimitNode, mExpeditionLimit}, tab == kExpedition);
}

void VeskPlanetScene::updatePlanetListData()
{
    showMessageOf(kOwn);
    if (mVeskPlanetList)
        mVeskPlanetList->updatePlanetListData();
}

void VeskPlanetScene::updateColonizeData()
{
    if (!mVeskPlanetColonize)
        return;
    // The player who loses the last planet while looking at it goes on seeing when the next survey ends.
    const bool inSight = mShownTab == kNew && mVeskPlanetColonize->isVisible();
    // The panel's update has to come first in this condition: behind mayExplore() it would be
    // skipped from level 20 on, and the panel would keep its old content. At level 12, with no
    // planet and the tab not yet in sight, all three are false and the message appears instead.
    const bool open = mVeskPlanetColonize->updateColonizeData() || mayExplore() || inSight;
    showMessageOf(open ? kOwn : kNew);
    mVeskPlanetColonize->setVisible(open);
}

void VeskPlanetScene::updateExpeditionData()
{
    showMessageOf(mayExplore() ? kOwn : kExpedition);
    setShown(mVeskExpedition, mayExplore());
    if (mVeskExpedition && mayExplore())
        mVeskExpedition->updateExpeditionData();
}

void VeskPlanetScene::moveToCurrentTab()
{
    if (!mLayoutRoot || currentTab == mShownTab)
        return;
    // From mShownTab 0 to currentTab 2 this gives "list2expedition".
    const std::string timeline = kTabNames[mShownTab] + "2" + kTabNames[currentTab];
    // A second reply during the move must not start the same timeline again from its beginning.
    if (mLayoutRoot->timelines()->running() != timeline)
        mLayoutRoot->runTimeline(timeline);
}

void VeskPlanetScene::tabReached(const std::string& timeline)
{
    // Only the end of the name counts: "colonize2list" and "expedition2list" both lead to index 0.
    // The "2" belongs to the match, and a timeline that leads to no tab is ignored.
    const auto* reached =
        std::ranges::find_if(kTabNames, [&](const std::string& tab) { return timeline.ends_with("2" + tab); });
    if (reached == std::end(kTabNames))
        return;
    // The position in kTabNames serves as the Tab value, so the names must keep the order of the
    // enum.
    mShownTab = static_cast<int>(reached - kTabNames);
    waiting().enableTouch();
    chooseTab(mTabs, mShownTab);
    if (mShownTab == kNew && mVeskPlanetColonize)
        mVeskPlanetColonize->tagForTutorial();
    else if (mShownTab == kExpedition && mVeskExpedition)
        mVeskExpedition->goExpeditionPrepare();
}

// --- Ways on ---

void VeskPlanetScene::pushAndGoVeskPlanetInteriorScene()
{
    if (auto* scene = create<VeskPlanetInteriorScene>())
        director().push(scene);
}

VeskExpeditionPrepareScene* VeskPlanetScene::pushAndGoVeskExpeditionPrepareScene(int area,
                                                                                 const pugi::xml_node& areaNode)
{
    auto* scene = create<VeskExpeditionPrepareScene>();
    if (!scene)
        return nullptr;
    // The area and the host are handed over before the push, so that the scene has them when it
    // enters.
    scene->setPrepareData(area, areaNode);
    scene->hostScene = this;
    director().push(scene);
    return scene;
}

void VeskPlanetScene::goHome()
{
    director().pop();
}
