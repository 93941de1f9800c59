// Shows what a reply has brought, one popup after the other: the player's new level, each hero's, each earned title in
// three steps, the finished tutorial mission. Each popup starts the next step when it has closed. One that can't be
// made is passed over: the screen that waits for the end of the chain may be holding all touches.

#include "core/News.h"

#include "bases/Popup.h"
#include "core/BeforeNotices.h"
#include "core/Features.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Shared.h"
#include "core/Store.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "platform/TrackingKit.h"
#include "popups/VeskLevelupColonyPopup.h"

#include <algorithm>

namespace
{
/// The first earned title that has not been shown whole; "0" marks one that has.
int pendingTitle(int* position = nullptr)
{
    int index = 0;
    for (const JsonView entry : store("info.title_up")) {
        if (store("info.title_up").isList() && entry.number() != 0) {
            if (position)
                *position = index;
            return entry.integer();
        }
        ++index;
    }
    return 0;
}

/// A level or a title is being told. The missions' popups send requests, whose notices don't wait for them.
bool isRunningStep(const std::string& kind, const Node* popup)
{
    return popup->isRunning() && kind != "tutorial" && !kind.starts_with("mission");
}
} // namespace

News& news()
{
    return shared<News>();
}

void News::awaitNotices()
{
    mainScheduler().schedule(Callback<float>(this, &News::startNoticesWhenFree), 0);
}

/// A screen that waits for their end doesn't hold them up.
bool News::areHeldUp() const
{
    const auto comesFirst = [this](const Node* child) {
        const auto* first = dynamic_cast<const BeforeNotices*>(child);
        return first && child != mPostProcess.target() && first->holdsNotices();
    };
    return !runningScene() || waiting().hasWaiting() || waiting().hasLoadingBar() ||
           std::ranges::any_of(runningScene()->children(), comesFirst);
}

bool News::areTold()
{
    return !areHeldUp() && !mPostProcess &&
           !mainScheduler().isScheduled(Callback<float>(this, &News::startNoticesWhenFree));
}

void News::startNoticesWhenFree(float)
{
    if (areHeldUp())
        return;
    mainScheduler().cancel(Callback<float>(this, &News::startNoticesWhenFree));
    showMissionCompletePopup();
    showLevelupColonyPopup();
}

Node* News::keepPopup(const std::string& kind, Node* popup)
{
    if (popup)
        mKeptPopups[kind] = popup;
    else
        mKeptPopups.erase(kind);
    return popup;
}

Node* News::showLevelupColonyPopup()
{
    // Both the request layer and a screen may start it for one reply: the chain that is under way goes on.
    for (const auto& [kind, popup] : mKeptPopups)
        if (isRunningStep(kind, popup))
            return popup;

    const JsonView levelUp = store("info.level_up");
    if (levelUp.empty() || !levelUp.isObject())
        return showHeroLevelup(true);
    playSound("sound_levelup_user");
    auto* popup = readLayout<VeskLevelupColonyPopup>("ccb/VeskLevelupColonyPopup");
    if (!keepPopup("level", popup))
        return showHeroLevelup(true);
    const int level = levelUp.at("cur").integer();
    popups().addPopup(popup);
    popup->setLevelData(level);
    storeTree()["info"].removeMember("level_up");
    features::reportRole();
    platformModule().analyticLevelAchieved(level);
    tracking().setUserLevel(level);
    tracking().trackEvent("level_up", format("level%03d", level));
    return popup;
}

bool News::hasHeroLevelup() const
{
    return store("info.hero_level").isList() && store("info.hero_level").size() > 0;
}

Node* News::showHeroLevelup(bool restart)
{
    heroLevelupIndex = restart ? 0 : heroLevelupIndex + 1;
    if (!hasHeroLevelup())
        return showTitleGetNoticePopup();
    if (heroLevelupIndex >= store("info.hero_level").size()) {
        setStore("info.hero_level", Json::Value(Json::arrayValue));
        return showTitleGetNoticePopup();
    }
    Node* popup = keepPopup("hero_level", readLayout("ccb/hero/VeskHeroLevelup"));
    if (!popup)
        return showHeroLevelup(false);
    playSound("sound_levelup_hero");
    popups().addPopup(popup);
    return popup;
}

Node* News::showTitleStep(const char* layout, Node* (News::*next)())
{
    int position = 0;
    const int title = pendingTitle(&position);
    if (title == 0)
        return showTutorialMissionCompletePopup();
    Node* popup = keepPopup(layout, readLayout(layout));
    if (auto* own = dynamic_cast<Popup*>(popup))
        own->subject = title;
    popups().addPopup(popup);
    if (next == &News::showTitleGetNoticePopup) // this title's last step
        setStore("info.title_up." + std::to_string(position), "0");
    return popup ? popup : (this->*next)();
}

Node* News::showTitleGetNoticePopup()
{
    return showTitleStep("ccb/VeskTitleGetNoticePopup", &News::showTitleGetContentPopup);
}
Node* News::showTitleGetContentPopup()
{
    return showTitleStep("ccb/VeskTitleGetContentPopup", &News::showTitleGetRewardPopup);
}
Node* News::showTitleGetRewardPopup()
{
    return showTitleStep("ccb/VeskTitleGetRewardPopup", &News::showTitleGetNoticePopup);
}

Node* News::showTutorialMissionCompletePopup()
{
    const bool pending = std::exchange(tutorialCompletePending, false);
    Node* popup = pending ? keepPopup("tutorial", features::makeTutorialMissionInfo()) : nullptr;
    if (popup)
        popups().addPopup(popup);
    else
        runPostProcessCallback();
    return popup;
}

Node* News::showMissionCompletePopup()
{
    if (!std::exchange(missionCompletePending, false))
        return nullptr;
    Node* popup = keepPopup("mission", readLayout("ccb/VeskMissionCompletePopup"));
    popups().addPopup(popup);
    return popup;
}

Node* News::showMissionRewardPopup()
{
    Node* popup = keepPopup("mission_reward", readLayout("ccb/VeskMissionRewardPopup"));
    popups().addPopup(popup);
    return popup;
}

// --- The step that a screen has left for the end ---

void News::setPostProcessCallback(const Callback<>& callback)
{
    mPostProcess = dynamic_cast<Popup*>(callback.target()) ? callback.holding() : callback;
}

void News::afterNotices(const Callback<>& step)
{
    setPostProcessCallback(step);
    awaitNotices();
}

void News::runPostProcessCallback()
{
    const Callback<> callback = std::exchange(mPostProcess, {});
    callback();
    features::startPendingTutorial();
}

void News::forget()
{
    mPostProcess = {};
    missionCompletePending = missionCompleteDeferred = tutorialCompletePending = false;
}

bool News::checkTutorialMissionComplete()
{
    constexpr int kRunning = 1;
    const JsonView mission = store("info.tutorial_mission");
    tutorialCompletePending = tutorialState() == TutorialState::Complete;
    if (mission("id").number() > 0 && mission("status").integer() != kRunning) {
        features::hideTutorialArrow();
        features::hideTutorialSpeech();
    }
    return tutorialCompletePending;
}
