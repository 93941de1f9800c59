/*
 * Runs the screen of one hero: it fills the large card, decides which buttons are open, and sends
 * the requests for reserve and dismissal. The hero is remembered by id, because the place in the
 * stored list can change whenever the list is fetched again; refreshHero finds the place anew and
 * hands it to changeHero. That passes the hero on to the card, an open training menu and the
 * scene, or goes back to the list if the record is gone. Replies therefore end either in
 * refreshHero or in returnToList.
 */
#include "hero/VeskHeroManage.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Offers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroPopup.h"
#include "hero/HeroRequests.h"
#include "hero/TrainingRules.h"
#include "hero/VeskHeroFullPopup.h"
#include "hero/VeskHeroOneSmall.h"
#include "kv/Popup3Full.h"

namespace
{
constexpr int kScreen = 305, kTrainGuide = 330, kTronGuide = 332;
constexpr int64_t kDay = 86'400, kServiceBeforeRetiring = 7 * kDay;
} // namespace

VeskHeroManage::VeskHeroManage() : HeroPage(kView) {}

void VeskHeroManage::bind(Binder& layout)
{
    BIND(layout, mVeskHeroOneLarge, mHeroOwnContent, mButtonHeroSkill, mButtonHeroAbility, mButtonHeroLeader,
         mButtonHeroUnify, mButtonHeroFire, mButtonHeroActivate, mHeroFullButtonNode, mHeroFullButton);
    layout.button("onButtonHeroSkillClicked", this, &VeskHeroManage::onTrainClicked<kTrainSkill>);
    layout.button("onButtonHeroAbilityClicked", this, &VeskHeroManage::onTrainClicked<kTrainAbility>);
    layout.button("onButtonHeroLeaderClicked", this, &VeskHeroManage::onTrainClicked<kTrainLeader>);
    layout.button("onButtonHeroUnifyClicked", this, &VeskHeroManage::onButtonHeroUnifyClicked);
    layout.button("onButtonHeroFireClicked", this, &VeskHeroManage::onButtonHeroFireClicked);
    layout.button("onButtonHeroActivateClicked", this, &VeskHeroManage::onButtonHeroActivateClicked);
    layout.button("onHeroFullClicked", this, &VeskHeroManage::onHeroFullClicked);
}

// A hero already shown is looked up again by id; the first time, the scene's index is taken, or 0
// without a scene.
void VeskHeroManage::fill()
{
    features::tagForTutorial(mButtonHeroUnify, kScreen, kTrainGuide, -1);
    features::tagForTutorial(mVeskHeroOneLarge->fittingTronButton(), kScreen, kTronGuide, -1);
    mVeskHeroOneLarge->scene = scene;
    mVeskHeroOneLarge->onHeroChanged = {this, &VeskHeroManage::refreshHero};
    // Back from the shop, the stored list may be another one.
    mHeroIndex = mHeroId != 0 ? heroIndexOf(mHeroId) : scene ? scene->heroIndex : 0;
    // Leaving is scheduled rather than done here, so that the scene doesn't change pages while
    // this one is still being filled.
    if (!heroAt(mHeroIndex).exists())
        return scheduleOnce(&VeskHeroManage::returnToList, 0);
    if (scene)
        scene->heroIndex = mHeroIndex;
    updateHeroData();
}

// --- The hero ---

void VeskHeroManage::updateHeroData()
{
    mHeroOwnContent->setText(heroesInSlots());
    // The index has to be set before updateData, which reads the record at that place.
    mVeskHeroOneLarge->heroIndex = mHeroIndex;
    mVeskHeroOneLarge->retakeOwnValues();
    mVeskHeroOneLarge->updateData();

    const JsonView hero = heroAt(mHeroIndex);
    const HeroStatus status = heroStatus(hero);
    // From here on the id stands for the hero; requests and later lookups use it.
    mHeroId = hero("id").id();
    updateButton();
    mFullImagePath = status == HeroStatus::Visiting ? "" : specialHeroIllustration(hero("collection_id").integer());
    const bool illustrated = isVeskFileExist(mFullImagePath);
    mHeroFullButtonNode->setVisible(illustrated);
    mHeroFullButton->setEnabled(illustrated);
    // The same two statuses that onButtonHeroActivateClicked acts on; in any other the switch
    // isn't offered.
    setOffered(mButtonHeroActivate, status == HeroStatus::Ready || status == HeroStatus::Reserve);
    setTitle(mButtonHeroActivate, term(status == HeroStatus::Reserve ? "button_hero_return" : "button_hero_reserve"));
}

void VeskHeroManage::updateButton()
{
    const JsonView hero = heroAt(mHeroIndex);
    // Open from grade 3 while fewer than 19 trainings are done: a hero of grade 3 with 18 may
    // train, with 19 no longer.
    mButtonHeroAbility->setEnabled(canTrainAbility(hero));
    mButtonHeroSkill->setEnabled(hero("skill_id").flag());
    mButtonHeroLeader->setEnabled(hero("leader_id").flag());
    mButtonHeroFire->setEnabled(true);
}

// An index without a record leads back to the list and leaves the remembered hero as it was.
// Otherwise updateHeroData must run before the menu is told, because it sets the mHeroId that the
// menu receives.
void VeskHeroManage::changeHero(int index)
{
    if (!heroAt(index).exists()) {
        returnToList();
        return;
    }
    mHeroIndex = index;
    updateHeroData();
    if (mTrainingMenu) {
        mTrainingMenu->heroId = mHeroId;
        mTrainingMenu->updateButton();
    }
    if (scene) {
        scene->heroIndex = index;
        scene->updateTab();
    }
}

void VeskHeroManage::refreshHero()
{
    changeHero(heroIndexOf(mHeroId));
}

void VeskHeroManage::returnToList(float)
{
    if (mTrainingMenu)
        mTrainingMenu->removeFromParent();
    if (scene)
        scene->showPage(VeskHeroScene::kOwnHeroes);
}

// Gives null if the layout can't be read. The hero and the owner are set before the popup is
// added, so that it has both when it opens.
HeroPopup* VeskHeroManage::showPopup(const char* layout)
{
    auto* popup = readLayout<HeroPopup>(std::string("ccb/hero/") + layout, this);
    if (!popup)
        return nullptr;
    popup->heroId = mHeroId;
    popup->owner = this;
    popups().addModalPopup(popup);
    return popup;
}

// --- Buttons ---

void VeskHeroManage::onButtonHeroUnifyClicked()
{
    // A failed popup gives a null cast, and the screen then acts as if no menu were open.
    mTrainingMenu = dynamic_cast<TrainingMenu*>(showPopup("VeskHeroManagePopup"));
}

void VeskHeroManage::onHeroFullClicked()
{
    VeskHeroFullPopup::show(mFullImagePath);
}

// Calling a hero back goes out at once; only the way into the reserve is confirmed first.
void VeskHeroManage::onButtonHeroActivateClicked()
{
    const HeroStatus status = heroStatus(heroAt(mHeroIndex));
    if (status == HeroStatus::Reserve)
        send_A16019();
    else if (status == HeroStatus::Ready)
        confirmReserve({this, &VeskHeroManage::send_A16019});
}

void VeskHeroManage::onButtonHeroFireClicked()
{
    const JsonView hero = heroAt(mHeroIndex);
    const HeroStatus status = heroStatus(hero);
    if (status == HeroStatus::Fleet || status == HeroStatus::Planet || status == HeroStatus::Expedition) {
        commonErrorPopup1(refusal::kHeroBusy);
        return;
    }
    // A start of service that lies ahead of the clock counts as no service at all.
    const int64_t served = std::max<int64_t>(secondsSince(hero("ctime")), 0);
    // Exactly seven days, 604,800 seconds, isn't enough yet; one second more is. Until then the
    // alarm text tells the full days served: 200,000 seconds give 2.
    const bool mayRetire = served > kServiceBeforeRetiring;
    commonPopup3({.body = term(mayRetire ? "desc_hero_retire" : "desc_hero_fire"),
                  .button0 = term("button_hero_retire"),
                  .button0Enabled = mayRetire,
                  .button1 = term("button_hero_fire_direct"),
                  .title = term("msg_hero_retire"),
                  .alarm = mayRetire ? "" : filled(term("hero_day"), {{"{{day}}", served / kDay}}),
                  .onButton0 = {this, &VeskHeroManage::showHeroInitiatePopup},
                  .onButton1 = {this, &VeskHeroManage::send_A16003}});
}

// --- Requests ---

void VeskHeroManage::send_A16000()
{
    // A hero who was dismissed isn't in it: back to the list.
    requestHeroList({this, &VeskHeroManage::refreshHero});
}

void VeskHeroManage::send_A16003()
{
    // The list is fetched before the page changes, so that the dismissed hero is no longer in it
    // when it shows.
    const auto leave = [this] { requestHeroList({this, [this] { returnToList(); }}); };
    const auto dismissed = [this, leave] {
        playSound("sound_hero_fire");
        news().afterNotices({this, leave});
    };
    // After a lost answer it is unknown whether the hero is gone. The fetched list decides:
    // refreshHero either shows the hero again or returns to the list.
    order("A16003", "/_content/hero_dismiss.php", {{"h_id", mHeroId}},
          {.ifLost = {this, &VeskHeroManage::send_A16000}, .done = {this, dismissed}});
}

void VeskHeroManage::send_A16019()
{
    const Callback<> fetch{this, &VeskHeroManage::send_A16000};
    // A confirmed switch is entered in the stored record without fetching, and before the page
    // changes, so that the list shows the new status.
    const auto switched = [this] {
        flipReserve(heroIndexOf(mHeroId));
        returnToList();
    };
    // After a lost answer the record isn't flipped, since the switch may not have happened; the
    // list is fetched instead.
    requestHeroSwitch(mHeroIndex, {.ifLost = fetch,
                                   .done = {this, switched},
                                   .refused = {this, [fetch] { offers().setHeroUnlockCallback(fetch); }}}); // a slot
}
