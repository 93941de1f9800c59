// The end of a replay: its result, or in a break run the repairs and the next stage.

#include "core/Dialogs.h"
#include "core/News.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Server.h"
#include "core/Tags.h"
#include "core/VeskModalLayer.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warprocess/WarNeeds.h"
#include "warprocess/actors/VeskWarEntityManager.h"
#include "warprocess/actors/WarNodes.h"
#include "warprocess/screen/VeskWarProcess.h"

namespace
{
constexpr int kLastWinningResult = 100;
constexpr float kAfterRepairs = 3.0f, kWithoutRepairs = 0.1f;

std::string layoutOf(WarKind::Result result)
{
    switch (result) {
    case WarKind::Result::Spoils:
        return "ccb/VeskWarResultRewardPopup";
    case WarKind::Result::League:
        return "ccb/VeskLeagueWarResultPopup";
    default:
        return "ccb/VeskWarResultPointPopup";
    }
}
} // namespace

void VeskWarProcess::onWarProcessEnd()
{
    // A second call must not start another stage or popup, so just the first gets past here.
    if (std::exchange(mEnded, true))
        return;
    skipWarProcess();
    checkMissionComplete();

    if (isBreakRun()) {
        traceLine("onWarProcessEnd() SCENE_TAG_WARSITUATION_ROOM_BREAK");
        // With 5 stages, nid 3 still goes on and nid 4 is the last; a result above 100 also leads
        // to showResult.
        const bool goesOn = mReplay.breakRun.nid < mReplay.breakRun.stageCount - 1 &&
                            store("C07100.result.result").number() <= kLastWinningResult;
        // Noted before either way out, since breakRun is what the next stage's scene is given.
        mReplay.breakRun.skipped = mSpeed != 1;
        if (goesOn) {
            // Repairs that play get 3 seconds before the next stage is asked for; without them 0.1
            // will do.
            scheduleOnce(&VeskWarProcess::requestBreakResultInfo_7803, playRepairs() ? kAfterRepairs : kWithoutRepairs);
            return;
        }
    }
    showResult();
}

void VeskWarProcess::skipWarProcess()
{
    for (Node* control : std::initializer_list<Node*>{mButtonSkip, mButtonPause, mSkipIcon, mPauseIcon, mPauseOverlay,
                                                      mLeagueStarContainer}) {
        if (control) {
            control->stopAllActions();
            control->setVisible(false);
        }
    }
    // The entity manager is shared, so a battle that doesn't have the field must leave it alone.
    if (sOnField != this)
        return;
    VeskWarEntityManager::getInstance()->endWarSchedule();
    VeskWarEntityManager::getInstance()->clearAllEntity();
}

void VeskWarProcess::checkMissionComplete()
{
    if (!news().missionCompleteDeferred)
        return;
    // The deferred flag is lowered at the end, so a second call does nothing and a held-back
    // mission is announced once.
    news().missionCompletePending = true;
    news().showMissionCompletePopup();
    news().missionCompleteDeferred = false;
}

// Notices wait until showResult has run, and then as long as a popup other than the repeat
// battle's is open.
bool VeskWarProcess::holdsNotices() const
{
    return !mShowsResult || popups().hasPopupExceptTag(tags::kRepeatBattle);
}

void VeskWarProcess::showResult()
{
    mShowsResult = true;
    const std::string layout = layoutOf(mKind->result);
    // When this gives no popup, the damage report stands in for it, without the league data.
    VeskModalLayer* popup = readFeaturePopup(layout, runningScene());
    if (!popup) // the damage report knows the way out of every kind of battle
        popup = readFeaturePopup("ccb/VeskWarResultDamagePopup", runningScene());
    else if (isLeague())
        features::setLeagueWarResult(popup, mReplay);
    popups().addModalPopup(popup);
}

// --- The break run ---

bool VeskWarProcess::playRepairs()
{
    bool any = false;
    const JsonView fleets = store("C07100.my_info.m_fleet");
    // Each repair is matched by fleet id, as its place in the list needn't be the fleet's slot;
    // one whose slot holds no fleet plays nothing and doesn't count.
    for (const JsonView repair : store("C07100.pair_list")) {
        for (int k = 0; k < std::min(fleets.size(), WarRecord::kSlots); ++k) {
            if (fleets.at(k).at("id").id() != repair.at("id").id() || !mOwn.fleets[k])
                continue;
            mOwn.fleets[k]->playRepairAni(repair.at("num").integer());
            any = true;
            break;
        }
    }
    return any;
}

// Moves on one stage and then asks; retries go straight to requestBreakResultInfo_7803_void, so
// that nid isn't raised twice for one stage.
void VeskWarProcess::requestBreakResultInfo_7803(float)
{
    ++mReplay.breakRun.nid;
    requestBreakResultInfo_7803_void();
}

void VeskWarProcess::requestBreakResultInfo_7803_void()
{
    unschedule(&VeskWarProcess::offerRetryWhenIdle);
    const WarReplay::BreakRun& run = mReplay.breakRun;
    // After a lost or refused request, looks every 0.5 seconds whether a waiting sign or popup is
    // in the way, and offers the retry once there is none.
    const Callback<> retry{this, [this] { schedule(&VeskWarProcess::offerRetryWhenIdle, 0.5f); }};
    order(mKind->attack.id, mKind->attack.script,
          {{"bid", run.bid}, {"grade", run.grade}, {"sid", run.sid}, {"nid", run.nid}},
          {.ifLost = retry, .done = {this, &VeskWarProcess::onRecvPacket}, .refused = retry});
}

void VeskWarProcess::onRecvPacket(const Reply& reply)
{
    // Takes the place of the reply from which this stage's ending read its result, fleets and
    // repairs.
    reply.keepAs("C07100");
    repeatBattle().pauseAutoWar();
    director().replace(create<VeskWarProcessScene>(kWarBreak, WarReplay{.breakRun = mReplay.breakRun}));
}

void VeskWarProcess::offerRetryWhenIdle(float)
{
    if (!waiting().hasWaiting() && !popups().hasPopup())
        showBreakRetryPopup();
}

void VeskWarProcess::showBreakRetryPopup()
{
    commonPopup2({.body = term("popup_break_error"),
                  .button0 = term("break_retry"),
                  .button1 = term("break_home"),
                  .onButton0 = {this, &VeskWarProcess::requestBreakResultInfo_7803_void},
                  .onButton1 = {this, &VeskWarProcess::goBreakMap}});
}

void VeskWarProcess::goBreakMap()
{
    // Otherwise the timer could offer the retry again while the scene is leaving.
    unschedule(&VeskWarProcess::offerRetryWhenIdle);
    textures().dropUnused();
    features::refreshBreakMapOnReturn();
    director().pop();
}
