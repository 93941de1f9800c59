// What a reply brought is shown one popup after the other: the player's new level, each hero's, each earned title in
// three steps, the finished tutorial mission. Each popup starts the next step when it has closed. One that can't be
// made is passed over: the screen that waits for the end of the chain may be holding all touches.

#include "bases/Popup.h"
#include "core/BeforeNotices.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/VeskCommon.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "platform/TrackingKit.h"
#include "popups/VeskActionExterAcquirePopup.h"
#include "popups/VeskActionHeroPopup.h"
#include "popups/VeskActionItemAcquirePopup.h"
#include "popups/VeskLevelupColonyPopup.h"

#include <algorithm>

namespace
{
/// The first earned title that has not been shown whole; "0" marks one that has.
int pendingTitle(int* position = nullptr)
{
    // Counts skipped entries too, since showTitleStep writes its mark back at this position. With
    // a list of "0", 7, 9 the result is 7 and the position 1. With nothing pending the result is 0
    // and `position` is left as it was.
    int index = 0;
    for (const JsonView entry : store("info.title_up")) {
        // Anything but a list counts as having no titles, because a position could not address its
        // entries.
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
    // The prefix covers both "mission" and "mission_reward". Titles are kept under their layout's
    // path, so they count as steps here.
    return popup->isRunning() && kind != "tutorial" && !kind.starts_with("mission");
}

bool isHeldUp(const Scene* scene)
{
    // Only direct children of the scene are asked; one that sits deeper does not hold the notices
    // up.
    return std::ranges::any_of(scene->children(), [](const Node* child) {
        const auto* first = dynamic_cast<const BeforeNotices*>(child);
        return first && first->holdsNotices();
    });
}
} // namespace

void VeskCommon::awaitNotices()
{
    // Stays scheduled until startNoticesWhenFree finds the moment right and cancels it, so a busy
    // moment merely delays the chain.
    mainScheduler().schedule(Callback<float>(this, &VeskCommon::startNoticesWhenFree), 0);
}

void VeskCommon::startNoticesWhenFree(float)
{
    // The scene is tested first because isHeldUp needs one. Returning here leaves the schedule in
    // place, and the next tick tries again.
    if (!runningScene() || hasWaiting() || hasLoadingBar() || isHeldUp(runningScene()))
        return;
    // Cancelled before the first popup, or each further tick would start the chain again. The
    // callback has to name the same target and method as the one in awaitNotices.
    mainScheduler().cancel(Callback<float>(this, &VeskCommon::startNoticesWhenFree));
    showLevelupColonyPopup();
}

Node* VeskCommon::keepPopup(const std::string& kind, Node* popup)
{
    // A popup that could not be made also removes the earlier one of its kind, so that
    // showLevelupColonyPopup doesn't find an old popup under that name.
    if (popup)
        mKeptPopups[kind] = popup;
    else
        mKeptPopups.erase(kind);
    return popup;
}

Node* VeskCommon::showLevelupColonyPopup()
{
    // Both the request layer and a screen may start it for one reply: the chain that is under way goes on.
    for (const auto& [kind, popup] : mKeptPopups)
        if (isRunningStep(kind, popup))
            return popup;

    const JsonView levelUp = store("info.level_up");
    // No new level for the player: the chain goes straight on to the heroes, from the first one.
    if (levelUp.empty() || !levelUp.isObject())
        return showHeroLevelup(true);
    playSound("sound_levelup_user");
    auto* popup = readLayout<VeskLevelupColonyPopup>("ccb/VeskLevelupColonyPopup", this);
    if (!keepPopup("level", popup))
        return showHeroLevelup(true);
    // Copied out now, because the record it is read from is removed a few lines below.
    const int level = levelUp.at("cur").integer();
    addPopup(popup);
    popup->setLevelData(level);
    // Without this the next start of the chain would tell the same level again.
    storeTree()["info"].removeMember("level_up");
    features::reportRole();
    VeskPlatformModule::getInstance()->analyticLevelAchieved(level);
    tracking().setUserLevel(level);
    // The number is padded to three digits: level 7 is tracked as "level007".
    tracking().trackEvent("level_up", format("level%03d", level));
    return popup;
}

bool VeskCommon::hasHeroLevelup() const
{
    return store("info.hero_level").isList() && store("info.hero_level").size() > 0;
}

Node* VeskCommon::showHeroLevelup(bool restart)
{
    // With two heroes the index runs 0, 1, 2; at 2 the list is used up and the titles follow.
    // Calling with `false` therefore means "the next hero", and `true` begins a new list.
    heroLevelupIndex = restart ? 0 : heroLevelupIndex + 1;
    if (!hasHeroLevelup())
        return showTitleGetNoticePopup();
    if (heroLevelupIndex >= store("info.hero_level").size()) {
        // Emptied only after the last hero, since the index points into this list while the popups
        // are being shown.
        setStore("info.hero_level", Json::Value(Json::arrayValue));
        return showTitleGetNoticePopup();
    }
    Node* popup = keepPopup("hero_level", readLayout("ccb/hero/VeskHeroLevelup", this));
    // Passes over this hero. The recursion ends because each call raises the index until it
    // reaches the list's size.
    if (!popup)
        return showHeroLevelup(false);
    playSound("sound_levelup_hero");
    addPopup(popup);
    return popup;
}

// One step of the first pending title. `next` serves twice: it is the step to take at once if this
// popup can't be made, and it tells whether this is the title's last step.
Node* VeskCommon::showTitleStep(const char* layout, Node* (VeskCommon::*next)())
{
    int position = 0;
    const int title = pendingTitle(&position);
    // All titles are told, so the chain moves on to the tutorial mission.
    if (title == 0)
        return showTutorialMissionCompletePopup();
    Node* popup = keepPopup(layout, readLayout(layout, this));
    // The popup learns here which title it is about. The cast gives null for a popup that wasn't
    // made, so that case needs no test of its own.
    if (auto* own = dynamic_cast<Popup*>(popup))
        own->subject = title;
    addPopup(popup);
    // Done even if the popup failed. Otherwise three failing layouts would call each other in a
    // circle for ever, as pendingTitle would keep finding the same title.
    if (next == &VeskCommon::showTitleGetNoticePopup) // this title's last step
        setStore("info.title_up." + std::to_string(position), "0");
    return popup ? popup : (this->*next)();
}

Node* VeskCommon::showTitleGetNoticePopup()
{
    return showTitleStep("ccb/VeskTitleGetNoticePopup", &VeskCommon::showTitleGetContentPopup);
}
Node* VeskCommon::showTitleGetContentPopup()
{
    return showTitleStep("ccb/VeskTitleGetContentPopup", &VeskCommon::showTitleGetRewardPopup);
}
Node* VeskCommon::showTitleGetRewardPopup()
{
    // Leads back to the first step, which finds the next pending title or, if there is none,
    // leaves the titles.
    return showTitleStep("ccb/VeskTitleGetRewardPopup", &VeskCommon::showTitleGetNoticePopup);
}

Node* VeskCommon::showTutorialMissionCompletePopup()
{
    // Read and cleared in one go, so the finished mission is told once however often the chain
    // runs.
    const bool pending = std::exchange(tutorialCompletePending, false);
    Node* popup = pending ? keepPopup("tutorial", features::makeTutorialMissionInfo()) : nullptr;
    if (popup)
        addPopup(popup);
    else
        runPostProcessCallback();
    return popup;
}

Node* VeskCommon::showMissionCompletePopup()
{
    // Outside the chain: with nothing pending it returns null and starts no other step.
    if (!std::exchange(missionCompletePending, false))
        return nullptr;
    Node* popup = keepPopup("mission", readLayout("ccb/VeskMissionCompletePopup", this));
    addPopup(popup);
    return popup;
}

Node* VeskCommon::showMissionRewardPopup()
{
    Node* popup = keepPopup("mission_reward", readLayout("ccb/VeskMissionRewardPopup", this));
    addPopup(popup);
    return popup;
}

// --- Hero experience and acquired things ---

VeskActionHeroPopup* VeskCommon::showActionHeroPopup(bool hideBooster)
{
    // The hero's data comes from one stored reply and the experience steps from another, so both
    // have to be in the store before this is called.
    const JsonView hero = store("C02110.planet_info.hero_info");
    if (!hero.isObject())
        return nullptr;
    auto* popup = showActionHeroPopup(store("C03000"), hero("level.cur").integer(), hero.at("image").integer(),
                                      hero.at("skill_id").integer(), hero.at("grade").text(), hideBooster);
    // Null is a normal result here: the overload below makes no popup when there is nothing to
    // gain.
    if (popup)
        popup->setHeroName(urlDecode(hero.at("name").text()));
    return popup;
}

VeskActionHeroPopup* VeskCommon::showActionHeroPopup(const JsonView& reply, int level, int image, int skillId,
                                                     const std::string& grade, bool hideBooster)
{
    return showActionHeroPopup(reply.at("step").integer(), reply.at("step2").integer(), reply.at("step3").integer(),
                               reply.at("step4").integer(), level, image, skillId, grade, hideBooster);
}

VeskActionHeroPopup* VeskCommon::showActionHeroPopup(int step, int step2, int step3, int step4, int level, int image,
                                                     int skillId, const std::string& grade, bool hideBooster)
{
    // Tested before the sound is played, so that a call without a gain stays silent as well as
    // invisible.
    if (step3 <= 0)
        return nullptr;
    playSound("sound_heroexp");
    auto* popup = readLayout<VeskActionHeroPopup>("ccb/VeskActionHeroPopup", this);
    if (!popup)
        return nullptr;
    addModalPopup(popup);
    // The order differs from this method's own parameters: `step4` comes second. Steps 10, 20, 30,
    // 40 are passed as 10, 40, 20, 30.
    popup->setHeroData(image, skillId, step, step4, step2, step3, level, grade, hideBooster);
    return popup;
}

VeskActionItemAcquirePopup* VeskCommon::showActionItemAcquirePopup()
{
    // Filling it is left to the caller, who gets the popup when it is already on the stage.
    auto* popup = readLayout<VeskActionItemAcquirePopup>("ccb/VeskActionItemAcquirePopup");
    addModalPopup(popup);
    return popup;
}

VeskActionExterAcquirePopup* VeskCommon::showActionExterAcquirePopup()
{
    auto* popup = readLayout<VeskActionExterAcquirePopup>("ccb/VeskActionExterAcquirePopup");
    addModalPopup(popup);
    return popup;
}
