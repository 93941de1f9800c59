/*
 * Makes the hero feature known by name to the rest of the program and holds the way into it from
 * the hub. A static object takes a lambda that registers the scene, the classes for its layouts
 * and a notice for the hub. Opening the notice goes through send_A16000, which asks for the hero
 * list first and pushes the scene from the handler, under the very name registered here.
 */
#include "core/AtStart.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroFullPopup.h"
#include "hero/VeskHeroManage.h"
#include "hero/VeskHeroScene.h"
#include "hero/VeskHeroSelect.h"
#include "hero/cards/VeskHeroSmallPopup.h"
#include "hero/collection/VeskHeroCollection.h"
#include "hero/collection/VeskHeroCollectionOne.h"
#include "hero/guests/VeskHeroInvitePopup.h"
#include "hero/guests/VeskHeroNew.h"
#include "hero/guests/VeskHeroNew3Hero.h"
#include "hero/guests/VeskHeroOneSummary.h"
#include "hero/guests/VeskHeroRecruitPointPopup.h"
#include "hero/guests/VeskHeroRecruitPopup.h"
#include "hero/recruit/VeskHeroRecruitHelpPopup.h"
#include "hero/recruit/VeskHeroRecruitLargePopup.h"
#include "hero/recruit/VeskHeroRecruitTab.h"
#include "hero/roster/SlotCards.h"
#include "hero/roster/VeskHeroOwn.h"
#include "hero/roster/VeskHeroUnlockResultPopup.h"
#include "hero/visitors/VeskHeroDetailInvitePopup.h"
#include "hero/visitors/VeskHeroWaiting.h"
#include "hero/visitors/VeskHeroWaitingOne.h"
#include "hub/HubNeeds.h"
#include "hub/HubNotice.h"

static const AtStart kHeroes([] {
    registerFeatureScene<VeskHeroScene>("VeskHeroScene");

    // The names are plain strings that the compiler cannot check against the class beside them, so
    // renaming a class means looking at its string as well.
    registerLayoutClass<VeskHeroFullPopup>("VeskHeroFullPopup");
    registerLayoutClass<VeskHeroOneLarge>("VeskHeroOneLarge");
    registerLayoutClass<VeskHeroOneSmall>("VeskHeroOneSmall");
    registerLayoutClass<VeskHeroSmallPopup>("VeskHeroSmallPopup");

    registerLayoutClass<VeskHeroEmpty>("VeskHeroEmpty");
    registerLayoutClass<VeskHeroManage>("VeskHeroManage");
    registerLayoutClass<VeskHeroOwn>("VeskHeroOwn");
    registerLayoutClass<VeskHeroSelect>("VeskHeroSelect");
    registerLayoutClass<VeskHeroUnlock>("VeskHeroUnlock");
    registerLayoutClass<VeskHeroUnlockResultPopup>("VeskHeroUnlockResultPopup");

    registerLayoutClass<VeskHeroRecruitHelpPopup>("VeskHeroRecruitHelpPopup");
    registerLayoutClass<VeskHeroRecruitLargePopup>("VeskHeroRecruitLargePopup");
    registerLayoutClass<VeskHeroRecruitTab>("VeskHeroRecruitTab");
    registerLayoutClass<VeskHeroDetailInvitePopup>("VeskHeroDetailInvitePopup");
    registerLayoutClass<VeskHeroWaiting>("VeskHeroWaiting");
    registerLayoutClass<VeskHeroWaitingOne>("VeskHeroWaitingOne");

    registerLayoutClass<VeskHeroCollection>("VeskHeroCollection");
    registerLayoutClass<VeskHeroCollectionOne>("VeskHeroCollectionOne");

    registerLayoutClass<VeskHeroInvitePopup>("VeskHeroInvitePopup");
    registerLayoutClass<VeskHeroNew>("VeskHeroNew");
    registerLayoutClass<VeskHeroNew3Hero>("VeskHeroNew3Hero");
    registerLayoutClass<VeskHeroOneSummary>("VeskHeroOneSummary");
    registerLayoutClass<VeskHeroRecruitPointPopup>("VeskHeroRecruitPointPopup");
    registerLayoutClass<VeskHeroRecruitPopup>("VeskHeroRecruitPopup");

    // The notice is on while hero_left_time is 0 and off at any other value. The store is read
    // anew at every call, so no copy of the value can go stale here.
    registerHubNotice({.name = "Hero",
                       .isOn = [] { return store("info.user.hero_left_time").integer() == 0; },
                       .open = [](Node& hub) { features::send_A16000(hub, VeskHeroScene::kRecruitNormal); },
                       .pulses = true});
});

void features::send_A16000(Node& hub, int heroSceneMode)
{
    // The mode is captured by value, because the lambda may run after this function has returned
    // and its parameter is gone.
    const auto open = [heroSceneMode] {
        markVisitorsSeen();
        pushFeatureScene("VeskHeroScene", {.mode = heroSceneMode});
    };
    // The handler is tied to the hub node. Visitors are marked as seen only when it runs, just
    // before the scene is pushed, and not already at the tap.
    requestHeroList({&hub, open});
}
