// From the war room's attack button to the replay, once or again and again.

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warroom/VeskWarSituationRoom.h"
#include "warroom/WarRoomNeighbours.h"
#include "warroom/room/VeskWarTip.h"

namespace
{
constexpr int kRepeatLevel = 20;

/// Their modes read these replies again, under their own ids.
bool isKeptByItsMode(const std::string& id)
{
    return id == "C16042" || id == "C17002" || id == "C07803";
}
} // namespace

void VeskWarSituationRoom::startBattle(bool thenRepeat)
{
    if (mAttacking)
        return;
    const Argument target{"tid", mOrder.targetId};
    switch (mOrder.type) {
    case kWarAdventure:
        return attack("A17002", "/_content//adventure_end.php");
    case kWarRaidBoss:
        return attack("A16042", "//_content/raid_attack.php", {{"rid", mOrder.raidId}, target});
    case kWarDrill:
        return attack("A16039", "//_content/friend_drill.php", {target});
    case kWarConquest:
        return attack("A07703", "//_content/conquer_attack.php");
    case kWarBreak:
        return attack("A07802", "/_content//break_start.php", breakStage());
    case kWarLeague:
        return attack("A06008", "//_content/league_attack.php", {target});
    case kWarOfRaces:
        break;
    default:
        return;
    }

    const int64_t shield = boosterLeft("peace");
    if (shield <= 0 || repeatBattle().autoWarOn)
        return attackRace(thenRepeat);
    const std::string question =
        filledInOrder("%s (%s %s)", {term("msg_break_shield"), time_format(shield), term("time_left")});
    commonPopup2(
        {.body = question, .isOffer = true, .onButton0 = {this, [this, thenRepeat] { attackRace(thenRepeat); }}});
}

void VeskWarSituationRoom::attackRace(bool thenRepeat)
{
    if (thenRepeat)
        repeatBattle().startAutoWar();
    attack("A07100", "//_content/war_process.php", {{"tid", mOrder.targetId}, {"tpid", -1}});
}

std::vector<Argument> VeskWarSituationRoom::breakStage() const
{
    return {{"bid", mOrder.breakRun.bid}, {"grade", mOrder.breakRun.grade}, {"sid", mOrder.breakRun.sid}};
}

void VeskWarSituationRoom::attack(const std::string& id, const std::string& script,
                                  const std::vector<Argument>& arguments)
{
    mAttacking = true;
    send(id, script, arguments, &VeskWarSituationRoom::onRecvBattle);
}

void VeskWarSituationRoom::onRecvBattle(const Reply& reply)
{
    if (reply.is("C07802")) { // the run is open: its first stage follows
        reply.keepAs("C7802");
        std::vector<Argument> stage = breakStage();
        stage.emplace_back("nid", mOrder.breakRun.nid);
        return attack("A07803", "/_content//break_attack.php", stage);
    }
    if (!reply.is(reply.id()) || !reply("result").isObject() || !isRunning()) {
        mAttacking = false;
        repeatBattle().stopAutoWar();
        return;
    }
    if (isKeptByItsMode(reply.id()))
        reply.keep();
    reply.keepAs("C07100");
    if (reply.is("C07102")) // a battle outside of the modes; it has no tip
        return replayAs(kWarAdventure);
    if (!reply.is("C17002") || !showRaidAlarm(reply("alien").integer()))
        showTip();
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
    const bool offered = kind().repeats;
    const bool unlocked = store("info.level.cur").number() >= kRepeatLevel;
    mButtonAutoNode->setVisible(offered);
    mButtonAuto->setEnabled(offered && unlocked && mOrder.repeatable);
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
    if (mOrder.type == kWarOfRaces) // the question about the peace shield comes first
        return startBattle(true);
    repeatBattle().startAutoWar();
    repeatBattle().setAutoWarTargetButton(mButtonWarStart);
}

void VeskWarSituationRoom::resumeAutoWarAndSetTarget(float)
{
    repeatBattle().resumeAutoWar();
    repeatBattle().setAutoWarTargetButton(mButtonWarStart);
}
