/*
 * Registers the ways to the hero scene and the hero popups. Some go through the scene by presses,
 * while others put a popup straight onto the running scene, after fetching the hero list where
 * they read heroes from it.
 */
#include "core/HttpGet.h"
#include "core/VeskCommon.h"
#include "engine/scene/Director.h"
#include "hero/VeskHeroScene.h"
#include "hero/cards/VeskHeroFullPopup.h"
#include "hero/roster/VeskHeroSelect.h"
#include "start/ways/WaysIn.h"

namespace
{
constexpr int kUniqueHero = 40;

// The reply is kept before the step runs, since the steps below read heroes with heroAt.
void withHeroList(std::function<void()> step)
{
    const auto arrived = [step](const Reply& reply) {
        reply.keep();
        step();
    };
    HttpGet::getInstance()->send("A16000", gameAddress("/_content/hero_info.php"), ReplyHandler(&common(), arrived));
}

void openScene(int mode)
{
    pushFeatureScene("VeskHeroScene", {.mode = mode, .flag = true});
}
} // namespace

static const AtStart kWays([] {
    registerLayoutOwner<VeskHeroScene>("ccb/hero/VeskHero2");

    // Starts from the hub's own button, so no scene is pushed here.
    registerWayIn("VeskHeroScene", [] { pressInTurn({"onMenuHeroClicked"}); });
    registerWayIn("VeskHeroManage", [] {
        openScene(VeskHeroScene::kOwnHeroes);
        pressInTurn({"VeskHeroOneSmall/mHeroButton"});
    });
    registerWayIn("VeskHeroUnlockResultPopup", [] {
        openScene(VeskHeroScene::kOwnHeroes);
        pressInTurn({"onButtonUnlockHeroClicked", "Popup2Full/mButton0"});
    });
    registerWayIn("VeskHeroSelect", [] {
        withHeroList([] {
            VeskHeroSelect* popup = common().heroSelectPopup(runningScene(), 0);
            popup->purpose = VeskHeroSelect::kFleet;
            popup->setCurHeroID(heroAt(0)("id").integer());
        });
    });
    registerWayIn("VeskHeroFullPopup", [] { VeskHeroFullPopup::show(specialHeroIllustration(kUniqueHero, true)); });
    registerWayIn("VeskHeroSmallPopup", [] {
        withHeroList([] {
            // heroAt counts from zero, so this is the third hero. The record is stored before the
            // popup is asked for, as the call itself passes no hero.
            storeTree()["C02110"]["planet_info"]["hero_info"] = heroAt(2).json();
            common().heroSmallPopup(runningScene(), VeskHeroOneSmall::kGovernor);
        });
    });
});
