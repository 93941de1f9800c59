/*
 * Registers the ways to a hero's training, skill, leader and retirement popups. Nearly all of them
 * go through withHero, which opens the hero scene, picks one hero and runs the next step once the
 * managing screen is shown. Two fixed heroes are used, the admiral for training and the idler for
 * experience and retirement. Where a popup needs a certain state, the practice empire is changed
 * before the hero scene is opened, because the scene fetches its data first.
 */
#include "core/Popups.h"
#include "data/DataLeader.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroPopup.h"
#include "hero/HeroRecord.h"
#include "practice/shared/HeroGrowth.h"
#include "start/screens/WaysIn.h"

namespace
{
/// The veteran's heroes: one with every kind of training, and one without a post.
constexpr int kAdmiral = 201, kIdler = 207;
constexpr int kMostTrainings = 20, kHighestSkill = 15;

/// Opens a hero's screen and goes on from there.
void withHero(int id, std::function<void()> step)
{
    // The steps are nested because each screen comes after the one before: the list has to be
    // shown before a hero can be picked, and the managing screen before the step can press
    // anything on it.
    pushFeatureScene("VeskHeroScene", {.mode = VeskHeroScene::kOwnHeroes, .fetchesFirst = true});
    whenShown("VeskHeroOwn", [=] {
        // A hero who is not in the list gives a negative index, which max turns into the first
        // hero.
        if (auto* scene = dynamic_cast<VeskHeroScene*>(runningScene()))
            scene->showHero(std::max(heroIndexOf(id), 0));
        whenShown("VeskHeroManage", step);
    });
}

void wayFromMenu(const std::string& name, Presses presses)
{
    // Puts the menu's button in front, so the callers name only what follows.
    // VeskHeroSkillEnhancePopup thus presses mButtonHeroUnify, VeskHeroManagePopup/mButton1 and
    // mButtonEnhance.
    presses.insert(presses.begin(), "mButtonHeroUnify");
    registerWayIn(name, [presses] { withHero(kAdmiral, [presses] { pressInTurn(presses); }); });
}

/// The same, once there is nothing left for the admiral to learn.
void wayOfMaster(const std::string& name, Presses presses)
{
    registerWayIn(name, [presses] {
        prepareEmpire([](Empire& empire) {
            Json::Value* hero = empire.hero(kAdmiral);
            // An empire without the admiral is left as it is.
            if (!hero)
                return;
            (*hero)["num_stat_train"] = (*hero)["num_train"] = kMostTrainings;
            (*hero)["skill_level"] = kHighestSkill;
            (*hero)["leader_level"] = DataLeader::getLeaderMaxLevel(JsonView(*hero)("leader_id").integer());
        });
        withHero(kAdmiral, [presses] { pressInTurn(presses); });
    });
}

/// Only a hero who has served for a week may retire.
void retire(Presses presses)
{
    prepareEmpire([](Empire& empire) {
        // Dates the hero's start 30 days back, or 2,592,000 seconds, which is well past the week.
        // The time is stored as a string.
        if (Json::Value* hero = empire.hero(kIdler))
            (*hero)["ctime"] = std::to_string(empire.now() - 30 * 86400);
    });
    // Both go in front in this order: the dismissal first, then the first button of the popup that
    // asks about it.
    presses.insert(presses.begin(), {"onButtonHeroFireClicked", "Popup3Full/mButton0"});
    withHero(kIdler, [presses] { pressInTurn(presses); });
}

void showShortSkillPopup()
{
    auto* screen = dynamic_cast<VeskHeroManage*>(findNamed(runningScene(), "VeskHeroManage"));
    auto* popup = readLayout<HeroPopup>("ccb/hero/VeskHeroSkillPopup");
    if (!screen || !popup)
        return;
    // The hero and the owner are set before the popup is added, so that they are there when it is
    // shown. The hero is the one the screen stands on, not a fixed id.
    popup->heroId = heroAt(screen->heroIndex())("id").id();
    popup->owner = screen;
    popups().addModalPopup(popup);
}
} // namespace

static const AtStart kTrainingWays([] {
    const std::string menu = "VeskHeroManagePopup/";
    wayFromMenu("VeskHeroManagePopup", {});
    wayFromMenu("VeskHeroStatTrainPopup", {menu + "mButton0"});
    wayFromMenu("VeskHeroStatProgramPopup", {menu + "mButton0", "mAddButton"});
    wayFromMenu("VeskHeroSkillPopup2", {menu + "mButton1"});
    wayFromMenu("VeskHeroSkillEnhancePopup", {menu + "mButton1", "mButtonEnhance"});
    wayFromMenu("VeskHeroAbilityPopup", {menu + "mButton2"});
    wayFromMenu("VeskHeroLeaderPopup", {menu + "mButton3"});
    // Unlike wayFromMenu this adds no press in front, so the menu's button is named here, and the
    // two below can go straight to the skill and the leader.
    wayOfMaster("VeskHeroManagePopup_max", {"mButtonHeroUnify"});
    wayOfMaster("VeskHeroSkillPopup2_max", {"mButtonHeroSkill"});
    wayOfMaster("VeskHeroLeaderPopup_max", {"mButtonHeroLeader"});
    registerWayIn("VeskHeroExpTrainPopup", [menu] {
        withHero(kIdler, [menu] { pressInTurn({"mButtonHeroUnify", menu + "mButton4"}); });
    });

    // The game itself opens the long form; its reply brings the stores that both read.
    registerWayIn("VeskHeroSkillPopup", [] {
        withHero(kAdmiral, [] {
            pressInTurn({"mButtonHeroSkill"});
            whenShown("VeskHeroSkillPopup2", [] {
                // The long popup has done its part once it is shown; it is closed first so that
                // the short one does not lie over it.
                popups().closeFront();
                showShortSkillPopup();
            });
        });
    });

    registerWayIn("VeskHeroInitiatePopup", [] { retire({}); });
    registerWayIn("VeskHeroInitiateResultPopup", [] {
        retire({"VeskHeroInitiatePopup/mHeroButton", "VeskHeroSelect/mScrollView/mHeroButton",
                "VeskHeroInitiatePopup/mButton0", "Popup2Full/mButton0"});
        // There is nothing left to press; the empty step just makes the way wait until the result
        // is shown.
        whenShown("VeskHeroInitiateResultPopup", [] {});
    });
    registerWayIn("VeskHeroLevelup", [] {
        prepareEmpire([](Empire& empire) {
            // Gives the idler 20000 experience at once; no screen is opened here, and the empty
            // afterStatus below only waits for the new state.
            if (Json::Value* hero = empire.hero(kIdler))
                gainExperience(empire, *hero, 20000);
        });
        afterStatus([] {});
    });
});
