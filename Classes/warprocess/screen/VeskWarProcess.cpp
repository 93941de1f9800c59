/*
 * Runs the controls of a battle replay: entering, pausing, speeding up and leaving. setReplay()
 * has to come before the first onEnter(), which starts the battle; later entries only resume it.
 * The buttons and the back key change mSpeed and mPaused, and applySpeed() turns these two into
 * one speed for the entity manager. All replays share that manager, so sOnField names the screen
 * whose battle it holds, and the others must leave it alone.
 */
#include "warprocess/screen/VeskWarProcess.h"

#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "kv/Dialog.h"
#include "kv/KvTween.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/actors/WarNodes.h"
#include "warprocess/screen/VeskWarProcessOption.h"

namespace
{
constexpr float kSkipSpeed = 5, kRaidSkipSpeed = 10;
constexpr int kBlinkOpacity = 80;

/// A button has done this itself; the back key and a repeat battle have none.
void actPressed(const Object* sender)
{
    if (sender)
        return;
    touches().beforePress(nullptr);
}
} // namespace

VeskWarProcess::VeskWarProcess()
{
    setKeysEnabled(true);
}

VeskWarProcess::~VeskWarProcess()
{
    // Covers a screen that is destroyed without cleanUp(). After cleanUp() this does nothing, as
    // sOnField no longer points here.
    leaveField();
}

// The prefixes complete the layout's member names: "mMy" and "Player" give mMyHeroList and mMyLev,
// but mFleetPlayer%d for the fleets.
void VeskWarProcess::Side::bind(Binder& layout, const std::string& owner, const std::string& fleetOwner)
{
    layout.members("mFleet" + fleetOwner + "%d", fleets, 1);
    layout.members(owner + "Hero%d", heroes, 1);
    layout.member(owner + "HeroList", heroList);
    layout.member(owner + "Lev", level);
    layout.member(owner + "Name", name);
    layout.member(owner + "Formation", formation);
    layout.member(owner + "FormationIcon", formationIcon);
    layout.members(owner + "FormationDesc%d", formationText, 1);
    layout.member(owner + "BoosterAllNode", boosters);
    layout.members(owner + "Booster%dIcon", boosterIcon);
}

void VeskWarProcess::bind(Binder& layout)
{
    mOwn.bind(layout, "mMy", "Player");
    mEnemy.bind(layout, "mEnemy", "Enemy");
    BIND(layout, mWarBack, mWarOverlay, mMyFleet, mButtonSkip, mButtonPause, mSkipIcon, mPauseIcon, mPauseOverlay,
         mWarProgress, mBigTextContainer, mWarOption, mStageTxt, mRoundLeftTxt, mReplayNode, mReplayLabel,
         mLeagueStarContainer, mLeagueMedalLabel, mMyId);
    layout.button("onButtonSkipClicked", this, &VeskWarProcess::onButtonSkipClicked);
    layout.button("onButtonPauseClicked", this, &VeskWarProcess::onButtonPauseClicked);
    layout.button("onButtonResumeClicked", this, &VeskWarProcess::onButtonResumeClicked);
}

void VeskWarProcess::setReplay(int warType, const WarReplay& replay)
{
    // Before this call mKind points to the kind for 0, so isLeague() and its like never meet a
    // null pointer.
    mKind = &warKind(warType);
    mReplay = replay;
}

// --- On the stage and off it ---

void VeskWarProcess::onEnter()
{
    Layer::onEnter();
    VeskSound::getInstance()->nativePlayBGM("sound_battle", true);
    // The layer enters again when a scene above it goes away. The exchange returns the old flag,
    // so start() runs on the first entry only.
    if (std::exchange(mStarted, true))
        comeBack();
    else
        start();
}

void VeskWarProcess::start()
{
    showNode(mPauseOverlay, false);
    setTitle(mButtonSkip, term("war_skip"));
    showNode(mStageTxt, isBreakRun());
    // nid counts from 0: nid 4 of 20 stages is shown as 5/20.
    setText(mStageTxt, format("%d/%d", mReplay.breakRun.nid + 1, mReplay.breakRun.stageCount));
    setText(mRoundLeftTxt, term("war_turnleft"));
    VeskWarProcessOption::ParseOption(mWarOption->text());
    if (isLeague())
        loadWarStar(); // the first score may move them
    initData();
    if (isRaid())
        playSound("popup_warning");

    // A repeat battle goes through the button's handler and so gets the raid speed in a raid. The
    // null sender tells actPressed() that no button was touched.
    if (repeatBattle().autoWarOn)
        onButtonSkipClicked(nullptr);
    else if (isBreakRun() && mReplay.breakRun.skipped)
        skipAt(kSkipSpeed);
}

// onExit() has set the speed to 0, so it must be restored from mSpeed and mPaused. If the field
// was lost, the end is scheduled rather than run in the middle of onEnter().
void VeskWarProcess::comeBack()
{
    if (sOnField == this)
        applySpeed();
    else if (!mEnded) // another replay has taken the field meanwhile
        scheduleOnce(&VeskWarProcess::endWithoutField, 0);
}

void VeskWarProcess::onExit()
{
    if (sOnField == this) // the battle waits beneath another scene
        VeskWarEntityManager::getInstance()->setWarSpeed(0);
    Layer::onExit();
}

void VeskWarProcess::cleanUp()
{
    leaveField();
    Layer::cleanUp();
}

// Only the owner may empty the manager; a screen that closes after another has taken the field
// would otherwise wipe out the other's battle.
void VeskWarProcess::leaveField()
{
    if (sOnField != this)
        return;
    sOnField = nullptr;
    VeskWarEntityManager::getInstance()->clearManager();
    VeskWarEntityManager::getInstance()->resetManager();
}

// --- Skip, pause and the back key ---

void VeskWarProcess::onButtonSkipClicked(Object* sender)
{
    actPressed(sender);
    skipAt(isRaid() ? kRaidSkipSpeed : kSkipSpeed);
}

// The speed is kept even during a pause: applySpeed() still sends 0 then, and resuming picks up
// the new value.
void VeskWarProcess::skipAt(float speed)
{
    mButtonSkip->setEnabled(false);
    KvTween::BlinkForever(mSkipIcon, 0, 0.4f, kBlinkOpacity);
    mSpeed = speed;
    applySpeed();
}

void VeskWarProcess::onButtonPauseClicked(Object* sender)
{
    if (mEnded || mPaused)
        return;
    actPressed(sender);
    KvTween::BlinkForever(mPauseIcon, 0, 0.8f, kBlinkOpacity);
    mPaused = true;
    applySpeed();
}

void VeskWarProcess::onButtonResumeClicked(Object* sender)
{
    actPressed(sender);
    // The blink may be cut off while the icon is half faded, hence the return to full opacity.
    mPauseIcon->stopAllActions();
    mPauseIcon->setOpacity(255);
    mPaused = false;
    applySpeed();
}

// With mSpeed at 5, a pause sends 0 and a resume sends 5 again. The overlay also goes when the
// battle has ended, even if mPaused is still set.
void VeskWarProcess::applySpeed()
{
    showNode(mPauseOverlay, mPaused && !mEnded);
    if (sOnField == this)
        VeskWarEntityManager::getInstance()->setWarSpeed(mPaused ? 0 : mSpeed);
}

// An open popup takes the key first, and once the battle has ended the pause is no longer toggled.
// Each path returns true, so the key counts as handled here.
bool VeskWarProcess::backPressed()
{
    if (popups().closeFront())
        return true;
    mCardPopupExit();
    if (mEnded)
        return true;
    if (mPaused)
        onButtonResumeClicked(nullptr);
    else
        onButtonPauseClicked(nullptr);
    return true;
}

// --- Boosters and the league's medals ---

void VeskWarProcess::updateBoosterStatus()
{
    if (!mOwn.boosters || !mEnemy.boosters)
        return;
    const bool againstEmpire = mKind->isAgainst(WarKind::Against::Empire);
    constexpr const char* kOwn[] = {"info.booster.defence", "info.booster.attack"};
    constexpr const char* kEnemy[] = {"C07100.init.target_info.b_d", "C07100.init.target_info.b_a"};
    // Own boosters are stored as end times: one that ends at 500 shows at time 499 and no longer
    // at 500. The enemy's are flags, where 1 shows the icon. Both key lists must keep the order of
    // boosterIcon.
    for (int i = 0; i < 2; ++i) {
        showNode(mOwn.boosterIcon[i], mKind->boosters > 0 && store(kOwn[i]).number() > store("info.time").number());
        showNode(mEnemy.boosterIcon[i], againstEmpire && store(kEnemy[i]).number() == 1);
    }
    mOwn.boosters->setVisible(true);
    mEnemy.boosters->setVisible(true);
}

void VeskWarProcess::loadWarStar()
{
    showNode(mLeagueMedalLabel, true);
    setText(mLeagueMedalLabel, term("league_medal"));
    // The layouts count from 1, so mStars[0] comes from VeskWarStar1. One that cannot be read
    // leaves its entry null, which is why the score report tests each star.
    for (size_t i = 0; i < mStars.size(); ++i) {
        if (!(mStars[i] = readLayout<VeskWarStar>(format("ccb/VeskWarStar%zu", i + 1), this)))
            continue;
        mStars[i]->setPosition(0, 0);
        mLeagueStarContainer->addChild(mStars[i]);
    }
}

// Slot numbers arrive counted from 1, while the score counts from 0. The count is stored in every
// kind of war, but only a league goes on to move its stars and show the text. Stars count from 1
// as well: star 3 is mStars[2].
void VeskWarProcess::reportFleetNumFromWarProcessOne(int sideNumber, int slotNumber, int count)
{
    mScore.setCount(sideNumber, slotNumber - 1, count);
    if (!isLeague())
        return;
    for (const auto& [star, animation] : mScore.moveStars(sideNumber)) {
        if (mStars[star - 1])
            mStars[star - 1]->playAnimation(std::string(animation));
    }
    showNode(mMyId, true);
    setText(mMyId, mScore.text());
}
