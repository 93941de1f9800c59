// The way from the war room's attack button to the replay, once or again and again.

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warprocess/WarNeeds.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/WarRoomNeeds.h"
#include "warroom/results/BattleResult.h"
#include "warroom/room/VeskWarTip.h"

static constexpr int kRepeatLevel = 20;

void VeskWarSituationRoom::startBattle(bool thenRepeat)
{
    if (mAttacking || !kind().attack.id)
        return;
    const int64_t ceasefire = kind().atWarFront ? boosterLeft("peace") : 0;
    if (ceasefire <= 0 || repeatBattle().autoWarOn)
        return attack(thenRepeat);
    const std::string question =
        filledInOrder("%s (%s %s)", {term("msg_break_shield"), time_format(ceasefire), term("time_left")});
    const Callback<> confirmed{this, [this, thenRepeat] { attack(thenRepeat); }};
    commonPopup2({.body = question, .isOffer = true, .onButton0 = confirmed});
}

void VeskWarSituationRoom::attack(bool thenRepeat)
{
    if (thenRepeat)
        repeatBattle().startAutoWar();
    mAttacking = true;
    if (kind().run.id && !mRunBegun)
        beginRun();
    else
        sendAttack();
}

void VeskWarSituationRoom::beginRun()
{
    order(kind().run.id, kind().run.script, argumentsOf(kind().run),
          {.ifLost = {this, &VeskWarSituationRoom::findRun},
           .done = {this, &VeskWarSituationRoom::onRecvRun},
           .refused = {this, &VeskWarSituationRoom::attackFailed},
           .keep = false});
}

void VeskWarSituationRoom::onRecvRun(const Reply& reply)
{
    mRunBegun = true;
    reply.keepAs("C7802");
    sendAttack();
}

/// The server may have taken an attempt all the same, and then the next press fights it.
void VeskWarSituationRoom::findRun()
{
    attackFailed();
    features::refreshBreakMapOnReturn();
    const WarRequest& state = kind().runState;
    const auto told = [this](const Reply& reply) {
        mRunBegun = breakAttemptsIn(reply.data()) < store(kBreakAttempts).number();
    };
    ask(state.id, state.script, argumentsOf(state), {this, told}, {.keep = false});
}

void VeskWarSituationRoom::sendAttack()
{
    order(kind().attack.id, kind().attack.script, argumentsOf(kind().attack),
          {.ifLost = {this, &VeskWarSituationRoom::battleUnheard},
           .done = {this, &VeskWarSituationRoom::onRecvBattle},
           .refused = {this, &VeskWarSituationRoom::attackFailed},
           .keep = false});
}

void VeskWarSituationRoom::onRecvBattle(const Reply& reply)
{
    if (!reply.data().isObject())
        return attackFailed();
    reply.keepAs("C07100");
    if (reply.id() == "C07803" || reply.id() == "C16042" || reply.id() == "C17002")
        reply.keep();
    if (kind().isAgainst(WarKind::Against::Captain) && showRaidAlarm(reply("alien").integer()))
        return;
    if (reply.id() == "C07102") // a battle outside of the modes; it has no tip
        replayAs(kWarAdventure);
    else
        showTip();
}

/// The battle may have been fought all the same. A run goes on with it at the next press; any other would be a second
/// battle, so the way leads back, as after a battle, to the screen that asks how things stand.
void VeskWarSituationRoom::battleUnheard(const Reply& reply)
{
    repeatBattle().stopAutoWar();
    if (!kind().run.id) {
        const auto tell = [] { commonPopup1({.body = term("msg_battle_unheard")}); };
        const auto leave = [this] { news().afterNotices({this, [this] { leaveBattle(kind()); }}); };
        const IfLost look = tellIfDone(this, requestStatus, [] { return true; }, tell, {this, leave});
        return look(reply); // a target that has gone is told by the dialog that is open
    }
    mAttacking = false;
    features::refreshBreakMapOnReturn();
    updateData();
}

void VeskWarSituationRoom::attackFailed()
{
    mAttacking = false;
    repeatBattle().stopAutoWar();
}

bool VeskWarSituationRoom::showRaidAlarm(int bossId)
{
    if (bossId == 0)
        return false;
    repeatBattle().stopAutoWar();
    Node* alarm = features::makeRaidDetectPopup(bossId);
    if (!alarm)
        return false;
    for (const Ref<Node>& child : children())
        child->setVisible(child.get() == mBackdrop.get());
    addChild(alarm);
    return true;
}

void VeskWarSituationRoom::showTip()
{
    auto* tip = readLayout<VeskWarTip>("ccb/VeskWarTip");
    if (!tip)
        return warStart();
    tip->onRead = {this, &VeskWarSituationRoom::warStart};
    popups().addModalPopup(tip);
}

void VeskWarSituationRoom::warStart()
{
    repeatBattle().pauseAutoWar();
    replayAs(mOrder.type);
}

void VeskWarSituationRoom::replayAs(int type)
{
    const WarReplay replay{.breakRun = mOrder.breakRun, .league = mOrder.league};
    director().replace(create<VeskWarProcessScene>(type, replay));
}

// --- Repeat battle ---

void VeskWarSituationRoom::updateButtonAuto()
{
    const bool unlocked = ownLevel() >= kRepeatLevel;
    mButtonAuto->setEnabled(kind().repeats && unlocked && mOrder.repeatable);
    setTitle(mButtonAuto, term(unlocked ? "button_repeat_battle" : "button_repeat_battle_20"));
}

void VeskWarSituationRoom::onButtonAutoClicked()
{
    const std::string body =
        term("desc_repeat_battle1") + "\n\n" + term("desc_repeat_battle2") + "\n" + term("desc_repeat_battle3");
    commonPopup2(
        {.body = body, .title = term("desc_repeat_battle"), .onButton0 = {this, &VeskWarSituationRoom::startAutoWar}});
}

void VeskWarSituationRoom::startAutoWar()
{
    if (kind().atWarFront) // the question about the ceasefire comes first
        return startBattle(true);
    repeatBattle().startAutoWar();
    repeatBattle().setAutoWarTargetButton(mButtonWarStart);
}

void VeskWarSituationRoom::resumeAutoWarAndSetTarget(float)
{
    repeatBattle().resumeAutoWar();
    repeatBattle().setAutoWarTargetButton(mButtonWarStart);
}
