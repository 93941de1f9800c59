/*
 * Closes a league battle by showing the losses of both sides and then counting up the stars. The
 * opener hands over the battle through setLeagueWarResult before fill, which reads the stars and
 * decides who stands on which side. Touches are off from fill until appeared, where the star
 * animation starts. Closing waits for notices, then goLeague brings the music back and pops the
 * scene.
 */
#include "league/battles/VeskLeagueWarResultPopup.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Sound.h"
#include "kv/KvUICore.h"
#include "league/EmpireSigns.h"
#include "warprocess/BattleRecord.h"
#include "warprocess/WarNeeds.h"

namespace
{
constexpr float kFirstStarDelay = 0.1f, kStarInterval = 0.4f;

int storedStars(const char* path)
{
    // Keeps the count within what the star row can hold: a stored -1 becomes 0.
    return std::clamp(store(path).integer(), 0, VeskLeagueStar::kStars);
}
} // namespace

void features::setLeagueWarResult(Node* popup, const WarReplay& replay)
{
    if (auto* result = dynamic_cast<VeskLeagueWarResultPopup*>(popup))
        result->battle = replay;
}

void VeskLeagueWarResultPopup::bind(Binder& layout)
{
    mAttacker.bind(layout, "My");
    mDefender.bind(layout, "Target");
    BIND(layout, mLeagueStar);
    layout.button("onButtonConfirmClicked", this, &VeskLeagueWarResultPopup::close);
}

void VeskLeagueWarResultPopup::fill()
{
    VeskSound::getInstance()->stopBGM();
    setShown(mLeagueStar, false);
    touches().setEnabled(false);
    // Without a result both star counts stay 0 and the sides stay blank, but appeared still gives
    // the touches back.
    if (store("C07100.result").empty())
        return;
    mPreviousStars = storedStars(kStarsBefore);
    mBattleStars = storedStars(kStarsWon);
    // Equalling the earlier stars counts as a loss: 2 before and 2 now plays the losing sound.
    playSound(mPreviousStars < mBattleStars ? "sound_win_league" : "sound_lose_league");
    showSides();
}

void VeskLeagueWarResultPopup::showSides()
{
    const auto level = [](const JsonView& level) { return term("war_userlevel") + std::to_string(level.integer()); };
    const Losses attacker = Losses::of(store("C07100.result.m_fleet"));
    const Losses defender = Losses::of(store("C07100.result.t_fleet"));
    const auto show = [&](const JsonView& empire, bool attacked) {
        (attacked ? mAttacker : mDefender)
            .show(raceOf(empire), nameOf(empire), level(empire("level")), attacked ? attacker : defender);
    };
    // In a defence replay the recorded opponent is the attacker; otherwise it is the defender. The
    // league owner takes the other side, and an empty owner stands for the player's own empire.
    const bool defended = battle.defenceReplay;
    show(battle.league, defended);
    if (const JsonView owner(battle.leagueOwner); !owner.empty())
        show(owner, !defended);
    else
        (defended ? mDefender : mAttacker)
            .show(ownRace(), ownEmpireName(), level(store("info.level.cur")), defended ? defender : attacker);
}

void VeskLeagueWarResultPopup::appeared()
{
    waiting().enableTouch();
    showLeagueStar();
}

void VeskLeagueWarResultPopup::onExit()
{
    Popup::onExit();
    waiting().enableTouch(); // the back key may have come before the end of "appear"
}

void VeskLeagueWarResultPopup::showLeagueStar()
{
    mLeagueStar->animate = true;
    mLeagueStar->setStarNum(0);
    mLeagueStar->setNewStarNum(0);
    mLeagueStar->setVisible(true);
    // Both counts share delay and interval, so old and new stars advance in step.
    if (mPreviousStars > 0)
        schedule(&VeskLeagueWarResultPopup::increasePrevStar, kStarInterval, mPreviousStars, kFirstStarDelay);
    if (mBattleStars > 0)
        schedule(&VeskLeagueWarResultPopup::increaseThisStar, kStarInterval, mBattleStars, kFirstStarDelay);
}

void VeskLeagueWarResultPopup::increasePrevStar(float)
{
    playSound("sound_oldstar");
    mLeagueStar->increaseStarNum();
}

void VeskLeagueWarResultPopup::increaseThisStar(float)
{
    // New stars that merely match old ones get no sound here, as increasePrevStar already plays
    // one. With 1 before and 3 now, the second and third sound.
    if (mNewStarsShown++ >= mPreviousStars)
        playSound("sound_newstar");
    mLeagueStar->increaseNewStarNum();
}

void VeskLeagueWarResultPopup::goLeague()
{
    textures().dropUnused();
    sound().stopEffects();
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    director().pop();
}
