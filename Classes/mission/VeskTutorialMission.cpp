#include "mission/VeskTutorialMission.h"

#include "core/InFront.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Store.h"
#include "core/Tags.h"
#include "core/VeskModalLayer.h"
#include "core/VeskPlatformModule.h"
#include "core/Waiting.h"
#include "data/DataFiles.h"
#include "data/DataText.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "engine/services/Notices.h"
#include "hero/HeroRecord.h"
#include "mission/VeskTutorialMissionMent.h"

namespace
{
Ref<VeskTutorialMission> instance;

constexpr int kLastMission = 1150;
constexpr int kHubScreen = 100;
constexpr float kFollowSeconds = 0.25f;
constexpr int64_t kScreenUnit = 10'000'000, kGuideUnit = 10'000;

int64_t keyOf(int screen, int guide, int param)
{
    return screen * kScreenUnit + guide * kGuideUnit + param;
}

int64_t keyOf(const Node* node)
{
    return keyOf(std::max(node->screenTag(), 0), std::max(node->guideTag(), 0), std::max(node->paramTag(), 0));
}

/// Null for what the guide isn't to know.
Node* tagged(Object* object)
{
    auto* node = dynamic_cast<Node*>(object);
    return node && (node->screenTag() >= 0 || node->guideTag() >= 0) ? node : nullptr;
}

/// False for hidden and disabled nodes, which lead nowhere: the step before holds.
bool isUsable(const Node* node)
{
    const auto* button = dynamic_cast<const Button*>(node);
    return !node->isRunning() || (node->isShown() && (!button || button->isEnabled()));
}

/// The popup's cross, which is drawn last, or else the button that closes or cancels.
Node* wayOutOf(Node* popup)
{
    Node* found = popup->tag() == tags::kWayOut && isUsable(popup) ? popup : nullptr;
    for (const Ref<Node>& child : popup->children())
        if (Node* later = wayOutOf(child))
            found = later;
    return found;
}

// Lists aren't known before a screen has asked for them.
bool hasNoFreeHero()
{
    for (const JsonView hero : heroList())
        if (heroStatus(hero) == HeroStatus::Ready)
            return false;
    return !heroList().empty();
}

bool hasNone(const char* list)
{
    return store(list).isList() && store(list).empty();
}

/// The page belongs to the story that a mission begins with, not to a step of its guide.
bool opensMission(const pugi::xml_node& page)
{
    return std::string_view(page.parent().name()).starts_with("start_scene");
}

bool leadsOut(const pugi::xml_node& step)
{
    return numberOf(step, "button_id") == VeskTutorialMission::kExitButton;
}
} // namespace

VeskTutorialMission::VeskTutorialMission() = default;
VeskTutorialMission::~VeskTutorialMission() = default;

VeskTutorialMission* VeskTutorialMission::getInstance()
{
    if (!instance)
        instance = new VeskTutorialMission;
    return instance;
}

void VeskTutorialMission::destroyInstance()
{
    if (!instance)
        logLine("%s function:%s line:%d", "VeskTutorialMission.cpp", __func__, __LINE__);
    instance = nullptr;
}

bool VeskTutorialMission::init()
{
    // The loading scene comes again after some errors: the guide then still listens once.
    for (const char* notice : {kNodeEntered, kNodeLeft})
        notices().ignore(notice, this);
    notices().listen(kNodeEntered, {this, &VeskTutorialMission::doNotificationOnEnter});
    notices().listen(kNodeLeft, {this, &VeskTutorialMission::doNotificationOnExit});
    mainScheduler().schedule(Callback<float>(this, &VeskTutorialMission::follow), kFollowSeconds);
    return reloadDoc();
}

bool VeskTutorialMission::initDoc()
{
    mGuide = mMission = mScene = {}; // they point into the old documents
    return loadXmlDoc(mTutorialDocument, "vqdata_tutorial.xml") && loadXmlDoc(mMissionDocument, "vqdata_mission.xml");
}

bool VeskTutorialMission::reloadDoc()
{
    if (!initDoc())
        return false;
    findEntries();
    return true;
}

// --- What it may point at ---

void VeskTutorialMission::setTutorialMissionParam(Node* node, int screen, int guide, int param)
{
    if (!node)
        return;
    const bool wasPointedAt = node == mArrowHolder;
    doNotificationOnExit(node);
    if (screen > 0)
        node->setScreenTag(screen);
    if (guide > 0)
        node->setGuideTag(guide);
    if (param > 0)
        node->setParamTag(param);
    doNotificationOnEnter(node);
    // It has served, but the mission isn't done, and its screen has nothing else to point at.
    if (wasPointedAt && !hasTutorialMissionArrow() && isGuiding())
        leadToHub();
}

void VeskTutorialMission::doNotificationOnEnter(Object* object)
{
    if (Node* node = tagged(object)) {
        mRegistry[keyOf(node)] = node;
        processTutorialMission();
    }
}

void VeskTutorialMission::doNotificationOnExit(Object* object)
{
    Node* node = tagged(object);
    if (!node)
        return;
    mRegistry.erase(keyOf(node));
    if (node != mArrowHolder)
        return;
    hideTutorialMissionArrow();
    mArrowHolder = nullptr;
    processTutorialMission();
}

std::vector<Node*> VeskTutorialMission::exitButtons() const
{
    std::vector<Node*> buttons;
    for (const auto& [key, node] : mRegistry)
        if (key / kGuideUnit % 1000 == kExitButton && withinReach(key))
            buttons.push_back(node);
    if (Node* popup = popups().get<VeskModalLayer>())
        if (Node* button = wayOutOf(popup))
            buttons.push_back(button);
    return buttons;
}

Node* VeskTutorialMission::withinReach(int64_t key) const
{
    const auto found = mRegistry.find(key);
    Node* node = found == mRegistry.end() ? nullptr : found->second.get();
    return node && isUsable(node) && !VeskModalLayer::above(node) ? node : nullptr;
}

Node* VeskTutorialMission::targetOf(const pugi::xml_node& step) const
{
    if (exitStepArmed && leadsOut(step)) {
        const std::vector<Node*> buttons = exitButtons();
        return buttons.empty() ? nullptr : buttons.back();
    }
    return withinReach(keyOf(numberOf(step, "screen_id"), numberOf(step, "button_id"), numberOf(step, "item_id")));
}

// --- The mission ---

void VeskTutorialMission::setCurMissionID()
{
    mMissionId = store("info.tutorial_mission.id").integer();
    if (mMissionId == 0) {
        hideTutorialMissionArrow();
        hideTutorialMissionMent();
        return;
    }
    const bool isComplete = tutorialState() == TutorialState::Complete;
    claimWaits = claimWaits && isComplete;
    if (isComplete) {
        guidePaused = true;
        hideTutorialMissionArrow();
        if (mMissionId == kLastMission)
            platformModule().analyticTutorialCompletion();
    }
    findEntries();
}

void VeskTutorialMission::findEntries()
{
    if (mMissionId <= 0)
        return;
    mMission = childByKey(mMissionDocument.child("missiondata"), "missioninfo", "id", mMissionId);
    const auto guideOf = [this](int id) {
        return childByKey(mTutorialDocument.child("tutorialguidedata"), "tutorialguide", "mission_id", id);
    };
    const pugi::xml_node detour = guideOf(mDetour);
    mGuide = detour ? detour : guideOf(mMissionId);
}

bool VeskTutorialMission::isGuiding() const
{
    return mGuide && mMissionId >= 1 && !guidePaused && !popups().hasPopup(tags::VeskTutorialMissionInfoPopup);
}

void VeskTutorialMission::startThisTutorialMission(bool fromMainScreen)
{
    if (!mGuide || mMissionId < 1)
        return;
    if (!fromMainScreen && !std::exchange(startPending, false))
        return;
    if (!fromMainScreen && numberOf(mMission, "series") != 1) {
        if (tutorialState() == TutorialState::Complete) {
            // Done early, it is claimed on the spot; a scene that is just being left must not take the popup along.
            exitStepArmed = true;
            const auto offerClaim = [this](float) { showTutorialMissionPopup(nullptr); };
            return mainScheduler().once(Callback<float>(this, offerClaim), 0);
        }
        resume();
    } else if (mMission.child("start_scene")) {
        say(mMission, "start_scene");
    } else {
        showTutorialMissionPopup(nullptr);
    }
}

void VeskTutorialMission::resume()
{
    guidePaused = false;
    if (guide999())
        return;
    processTutorialMission();
    // The mission before was done far from where this one begins.
    if (isGuiding() && !isOnTheWay())
        leadToHub();
}

void VeskTutorialMission::processTutorialMission()
{
    if (!isGuiding())
        return;
    pugi::xml_node chosen;
    Node* target = nullptr;
    for (const pugi::xml_node& step : mGuide.child("guidedatas").children("guidedata")) {
        if (Node* node = targetOf(step)) {
            chosen = step;
            target = node;
        }
    }
    if (!target && mArrowHolder && !isUsable(mArrowHolder)) {
        hideTutorialMissionArrow();
        mArrowHolder = nullptr; // so that it gets the arrow back
    }
    if (target && target->screenTag() == kHubScreen)
        exitStepArmed = false; // the way out has been taken
    if (!target || target == mArrowHolder)
        return;
    setArrow(target);
    const bool wasCovered = std::exchange(mTarget, target) == target; // by a window that the arrow has led out of
    if (chosen.child("scenes") && !wasCovered)
        say(chosen, "scenes");
    else
        mScene = {};
}

bool VeskTutorialMission::guide999()
{
    if (!isGuiding() || !exitStepArmed || !mGuide.child("guidedatas").find_child(leadsOut))
        return false;
    const std::vector<Node*> buttons = exitButtons();
    if (buttons.empty())
        return false;
    setArrow(buttons.front());
    exitStepArmed = false;
    return true;
}

void VeskTutorialMission::leadToHub()
{
    constexpr int kFinishedMission = 17;
    const std::vector<Node*> buttons = exitButtons();
    setArrow(buttons.empty() ? withinReach(keyOf(kHubScreen, kFinishedMission, 0)) : buttons.front());
}

// --- What the mission takes ---

VeskTutorialMission::Detour VeskTutorialMission::detour() const
{
    constexpr std::pair<const char*, const char*> kStocks[] = {{"ap", "info.resource.ap.cur"},
                                                               {"gold", "info.resource.gold.cur"},
                                                               {"mineral", "info.resource.mineral.cur"},
                                                               {"cash", "info.user.credit"}};
    const pugi::xml_node takes = mMission.child("takes");
    const auto isShort = [&](const auto& stock) { return store(stock.second).number() < numberOf(takes, stock.first); };
    const bool wantsHero = takes.child("hero") && hasNoFreeHero();
    const bool wantsVisitor = (wantsHero || takes.child("visitor")) && hasNone("C16000.hero_list2");
    const bool wantsTron = takes.child("tron") && hasNone("C16100.tron_list");
    const bool wantsShips = takes.child("fleet_power") && ownFleetPower() <= 0;
    // How many items there are is not known here: what waits in the mailbox may be the missing one.
    const bool wantsItems = takes.child("item1_id") || wantsVisitor || wantsTron || wantsShips;
    if (store("ntf.gift").flag() && (wantsItems || std::ranges::any_of(kStocks, isShort)))
        return kToSupplies;
    if (wantsVisitor)
        return kToVisitor;
    if (wantsHero)
        return kToHero;
    if (wantsTron)
        return kToTron;
    return wantsShips ? kToShips : kNoDetour;
}

/// Follows what no element tells by coming or going: supplies that run out, a target that is disabled, and the player
/// who strays to a screen that the mission doesn't know.
void VeskTutorialMission::follow(float seconds)
{
    if (!ownEmpireId()) // the player is back at the title
        return;
    constexpr float kPatience = 6; // the war front looks for opponents for four
    if (claimWaits && !isPointing())
        leadToHub();
    if (!isGuiding() || isAnswerAwaited(seconds))
        return;
    const Detour wanted = detour();
    const bool turnsOff = std::exchange(mDetour, wanted) != wanted;
    if (turnsOff) {
        findEntries();
        mTarget = nullptr; // there it may have another speech
        if (!opensMission(mScene))
            hideTutorialMissionMent(); // it spoke of the other way
    }
    processTutorialMission();
    mAstray = isPointing() ? 0 : mAstray + seconds;
    if ((turnsOff && !isOnTheWay()) || mAstray >= kPatience)
        leadToHub();
    bringIntoSight();
}

bool VeskTutorialMission::isAnswerAwaited(float seconds)
{
    constexpr float kRest = 6; // after a press, whatever the answer
    const auto* button = dynamic_cast<const Button*>(mArrowHolder.get());
    const bool rests = mArrow && button && button->isRunning() && button->isShown() && !button->isEnabled();
    mResting = rests ? mResting + seconds : 0;
    return waiting().hasWaiting() || (rests && mResting < kRest);
}

bool VeskTutorialMission::isOnTheWay() const
{
    return std::ranges::any_of(mGuide.child("guidedatas").children("guidedata"),
                               [this](const pugi::xml_node& step) { return targetOf(step); });
}

bool VeskTutorialMission::isPointing() const
{
    return mArrow && isInFront(mArrow);
}

void VeskTutorialMission::showTutorialMissionPopup(Node* mainScreen)
{
    if (hasTutorialMissionMent()) { // the task is read first; then the arrow comes back, and says that again
        hideTutorialMissionMent();
        hideTutorialMissionArrow();
        mArrowHolder = nullptr;
        mTarget = nullptr;
    }
    popups().addPopup(makeTutorialMissionPopup(mainScreen));
}

// --- The arrow ---

void VeskTutorialMission::setArrow(Node* node)
{
    if (!node || !node->isRunning())
        return;
    hideTutorialMissionArrow();
    mArrowHolder = node;
    Node* arrow = readLayout("ccb/VeskTutorialMissionArrow");
    if (!arrow)
        return;
    arrow->setPosition(node->contentSize().width / 2, node->contentSize().height / 2);
    arrow->setTag(tags::kTutorialArrow);
    node->addChild(arrow);
    mArrow = arrow;
    scrollToArrow();
}

/// The ground that the first building is to stand on lies at the right end of the planet.
void VeskTutorialMission::scrollToArrow()
{
    constexpr int kFirstBuilding = 1003, kPlanetScreen = 102, kFreeGround = 112;
    if (mMissionId != kFirstBuilding || mArrowHolder->screenTag() != kPlanetScreen ||
        mArrowHolder->guideTag() != kFreeGround || !registeredScrollView)
        return;
    const float hidden = registeredScrollView->container()->contentSize().width - windowSize().width;
    if (hidden > 0)
        registeredScrollView->setOffset({-hidden, 0}, 0.3f);
}

/// Once for each place of the arrow in a list, and for each size of the list: then the player may look elsewhere.
void VeskTutorialMission::bringIntoSight()
{
    ScrollView* list = mArrow ? ScrollView::around(mArrow) : nullptr;
    if (!list || mArrowHolder->screenTag() == kHubScreen) // the hub does so when its speeches are over
        return;
    const Size size = mArrowHolder->contentSize(), view = list->viewSize();
    const Point at = mArrowHolder->toWorld({size.width / 2, size.height / 2}), place = list->container()->toLocal(at);
    const Point centred{view.width / 2 - place.x, view.height / 2 - place.y};
    if ((std::exchange(mCentred, centred) - centred).length() < 1 || list->worldBox().contains(at))
        return;
    const Point lowest = list->lowestOffset();
    list->setOffset(
        {std::clamp(centred.x, std::min(lowest.x, 0.0f), 0.0f), std::clamp(centred.y, std::min(lowest.y, 0.0f), 0.0f)},
        0.3f);
}

void VeskTutorialMission::hideTutorialMissionArrow()
{
    if (Node* arrow = std::exchange(mArrow, nullptr))
        arrow->removeFromParent();
}

Node* VeskTutorialMission::getTutorialMissionArrow() const
{
    return mArrow;
}

// --- The bubble ---

/// Each race has pages of its own.
void VeskTutorialMission::say(const pugi::xml_node& parent, const std::string& pages)
{
    mScene = parent.child((ownRace() == 1 ? pages : pages + "_2").c_str()).child("scene");
    showTutorialMissionMent();
    if (mBubble)
        mBubble->setGuideMentNode(mScene);
}

void VeskTutorialMission::showTutorialMissionMent()
{
    if (!mBubble)
        mBubble = readLayout<VeskTutorialMissionMent>("ccb/VeskTutorialMissionMent");
    if (!mBubble)
        return;
    if (!hasTutorialMissionMent()) {
        mBubble->setTag(tags::kTutorialSpeech);
        popups().addPopup(mBubble);
    }
    mBubble->reorderZOrder();
}

void VeskTutorialMission::hideTutorialMissionMent()
{
    if (!hasTutorialMissionMent())
        return;
    mBubble->handOverPopups();
    mBubble->removeFromParent(false);
}

bool VeskTutorialMission::hasTutorialMissionMent()
{
    return mBubble && mBubble->parent() && mBubble->parent() == runningScene();
}

VeskTutorialMissionMent* VeskTutorialMission::getTutorialMissionMent() const
{
    return mBubble;
}

int VeskTutorialMission::advanceTutorialMission(Object*)
{
    if (!mScene || !hasTutorialMissionMent()) {
        hideTutorialMissionMent();
        return 0;
    }
    const bool isOpening = opensMission(mScene);
    mScene = mScene.next_sibling("scene");
    if (mScene) {
        mBubble->setGuideMentNode(mScene);
        return 0;
    }
    hideTutorialMissionMent();
    if (isOpening) {
        waiting().disableTouchForAWhile();
        showTutorialMissionPopup(nullptr);
    }
    return 0;
}
