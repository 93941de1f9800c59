/*
 * Shows the damage report and then leaves the battle. fill() looks up the kind of the running
 * battle and hands the stored fleets to the rows at their positions. closed() uses that kind to
 * choose between leaving after the notices and first announcing a finished raid. After that
 * announcement send_A01200() asks for the status, and goReceive() opens the mail box.
 */
#include "warroom/results/VeskWarResultDamagePopup.h"

#include "core/News.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Sound.h"
#include "popups/VeskActionPopup.h"
#include "racewar/WarStatus.h"
#include "warprocess/WarNeeds.h"
#include "warroom/WarRoomApi.h"
#include "warroom/WarRoomNeeds.h"

void showWarResultDamage()
{
    popups().addModalPopup(readLayout<VeskWarResultDamagePopup>("ccb/VeskWarResultDamagePopup"));
}

void VeskWarResultDamagePopup::bind(Binder& layout)
{
    layout.members("mFleet%d", mFleet, 1);
    BIND(layout, mResultTxt, mButtonConfirm);
    layout.button("onButtonConfirmClicked", this, &VeskWarResultDamagePopup::onButtonConfirmClicked);
}

VeskWarResultDamagePopupOne* VeskWarResultDamagePopup::rowOf(int64_t position) const
{
    // The id is checked in its full 64 bits before it indexes the array, so a stray number from
    // the store yields null and the callers skip it.
    return position >= 0 && position < kPositions ? mFleet[position].get() : nullptr;
}

void VeskWarResultDamagePopup::fill()
{
    mKind = &runningWarKind();
    mResultTxt->setText(BattleResult().text("result_"));
    // An old battle of the league has its own heroes, and no booster of today had a part in it.
    const bool oldBattle = mKind->recorded;
    for (const JsonView fleet : store("C07100.result.m_fleet")) {
        VeskWarResultDamagePopupOne* row = rowOf(fleet("id").id());
        if (!row)
            continue;
        const Fleet own(mKind->fleets, fleet("id").integer());
        row->show(fleet, !oldBattle && store("info.booster.research").number() > 0);
        row->setHero(own.hasHero() && !oldBattle ? own.hero() : JsonView());
    }
    // Recorded heroes find their row by "assign". For other battles the loop gets an empty view,
    // and the heroes set above stay.
    for (const JsonView hero : oldBattle ? store("C07100.my_hero_list") : JsonView())
        if (VeskWarResultDamagePopupOne* row = rowOf(hero("assign").number()))
            row->setHero(hero);
}

void VeskWarResultDamagePopup::appeared()
{
    repeatBattle().setAutoWarTargetButton(mButtonConfirm);
}

// --- The ways out ---

void VeskWarResultDamagePopup::closed()
{
    sound().stopEffects();
    VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    // The callback copies the kind's pointer, so it does not depend on mKind when it runs later.
    if (!mKind->isAgainst(WarKind::Against::Boss) || BattleResult().code != BattleResult::kBossFinished)
        return afterNotices({this, [kind = mKind] { leaveBattle(*kind); }});
    announce({.name = term("result_raid_clear"), .onOk = {this, &VeskWarResultDamagePopup::send_A01200}});
}

void VeskWarResultDamagePopup::send_A01200()
{
    // A failed status request still leads out of the battle, just without the visit to the mail
    // box.
    requestStatus({this, &VeskWarResultDamagePopup::goReceive},
                  {.otherwise = {this, [kind = mKind] { leaveBattle(*kind); }}});
}

void VeskWarResultDamagePopup::goReceive()
{
    textures().dropUnused();
    features::refreshAreaMapOnReturn();
    if (!replaceWithFeatureScene("VeskMailBoxScene"))
        director().pop();
}
