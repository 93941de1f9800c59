/*
 * Runs the board of a region at war. fill draws everything from the store, then sets the clock,
 * the watches and the chat ticker that keep it up to date: a new balance redraws the gauge alone,
 * while a new situation fills the whole board again and asks for the latest status. The join
 * button leads either to a waiting reward or to the opponents, whose page the scene opens. The
 * clock and the ticker have to be let go when the page exits.
 */
#include "racewar/board/VeskWarGoingRegion.h"

#include "chat/VeskChatPopup.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Requests.h"
#include "core/Stage.h"
#include "core/VeskPlatformModule.h"
#include "core/Waiting.h"
#include "hub/VeskMainTop.h"
#include "racewar/VeskWarScene.h"

using namespace racewar;

namespace
{
constexpr int kWarLevel = 10;
constexpr int kScreen = 701, kJoinGuide = 701;
/// Losses in a row after which a race earns more points.
constexpr int kBuffAfter = 2;
constexpr int kChatLines = 5, kChatWidth = 42;
constexpr float kSearchBegins = 2;
// Indexed by the phase code, so the order must follow the Phase enum.
constexpr const char* kPhaseTexts[] = {"msg_war_ready", "msg_war_progressing", "war_x2_time"};

bool isOldEnough()
{
    return ownLevel() >= kWarLevel;
}

bool mayJoin()
{
    return phase() != kRest && isOldEnough();
}

void showPopup(const char* layout)
{
    popups().addModalPopup(readLayout<VeskModalLayer>(layout));
}

/// The oldest round first, the newest in a look of its own.
void showMarks(const Node* marks, const std::vector<Round>& newestFirst, int race)
{
    // Mark 0 is the oldest. With three rounds, marks 0, 1 and 2 get ages 2, 1 and 0, and marks 3
    // and 4 fall below zero and are hidden.
    for (int mark = 0; mark < kRecentRounds; ++mark) {
        auto* sprite = marks->childByTag<Sprite>(mark);
        const int age = static_cast<int>(newestFirst.size()) - 1 - mark;
        setShown(sprite, age >= 0);
        if (age >= 0)
            setImage(sprite, format("img/icon/i-war-%s%s.png", newestFirst[age].winner() == race ? "win" : "lose",
                                    age == 0 ? "-now" : ""));
    }
}

std::string tickerLine(const std::string& name, std::string message)
{
    // The separator is not counted. A name of 10 and a message of 40 pass the limit of 42, so the
    // message is cut to 32; a name that is too long by itself leaves it no room.
    if (utf8_len(name) + utf8_len(message) > kChatWidth)
        message = utf8_trim(message, std::max(kChatWidth - utf8_len(name), 0));
    return (name.empty() ? message : name + " : " + message) + "\n";
}
} // namespace

void VeskWarGoingRegion::bind(Binder& layout)
{
    using Board = VeskWarGoingRegion;
    mSides.bind(layout);
    mGauge.bind(layout);
    mStanding->bind(layout);
    // The layout's suffixes do not follow the phase codes: rest is "3", war has none and double
    // points is "2". The index moves on in the second call, after both slots of a phase are bound.
    for (int phase = kRest; const std::string number : {"3", "", "2"}) {
        layout.member("mLeftTimeNode" + number, mLeftTimeNode[phase]);
        layout.member("mLeftTime" + number, mLeftTime[phase++]);
    }
    layout.members("mRaceRecent%d", mRaceRecent, 1);
    layout.members("mWarBalanceIcon%d", mWarBalanceIcon, 1);
    layout.members("mBuff%dButton", mBuffButton, 1);
    layout.members("mWinLose%d", mWinLose, 1);
    BIND(layout, mAreaName, mAreaName2, mAreaName3, mAreaMent, mWarReward2Icon, mWarLvReq, mWarRest, mChat, mDescPopup,
         mButtonWarJoin);
    layout.button("onButtonWarJoinClicked", this, &Board::onButtonWarJoinClicked);
    layout.button("onWarRankClicked", this, &Board::onWarRankClicked);
    layout.button("onWarRewardClicked", this, &Board::onWarRewardClicked);
    layout.button("onWarMapClicked", this, &Board::onWarMapClicked);
    layout.button("onWarHistoryClicked", this, &Board::onWarHistoryClicked);
    layout.button("onBuff1Clicked", this, &Board::onBuffClicked);
    layout.button("onBuff2Clicked", this, &Board::onBuffClicked);
    layout.button("onDescCloseClicked", this, &Board::onDescCloseClicked);
    layout.button("onChatButtonClicked", this, &Board::onChatButtonClicked);
}

void VeskWarGoingRegion::fill()
{
    updateStaticData();
    updateBalance();
    mStanding->show();
    updateRecords();
    updateJoinButton();
    features::tagForTutorial(mButtonWarJoin, kScreen, kJoinGuide, -1);
    startCountdown();
    // Runs again whenever warWentOn calls fill, so each step here has to bear being repeated.
    mWar.watch(situation, {this, &VeskWarGoingRegion::warWentOn});
    setShown(mDescPopup, false);
    setText(mChat, "");
    VeskChatPopup::setTickerBoard({this, &VeskWarGoingRegion::updateChatData});

    // A player who may not join has the repeat stopped before the resume below, which is the
    // counterpart of the pause in onRecvOpponents.
    if (!mayJoin())
        repeatBattle().stopAutoWar();
    repeatBattle().resumeAutoWar();
    repeatBattle().setAutoWarTargetButton(mButtonWarJoin);
}

void VeskWarGoingRegion::onExit()
{
    mClock.stop();
    // The ticker board holds a callback to this page, so it is cleared before the page is gone.
    VeskChatPopup::clearTickerBoard();
    Page::onExit();
}

// --- What it shows ---

void VeskWarGoingRegion::updateStaticData()
{
    const bool doubled = rewardsAreDoubled();
    mSides.show();
    setText(mAreaName, regionName(region));
    setText(mAreaMent, replaceString(term("element_fighting"), "{{element}}", term(format("element%d", region))));
    // A rest comes first in this text, even while rewards are doubled; the two marks below go by
    // the doubling alone.
    setText(mAreaName2, term(phase() == kRest ? "msg_war_ready" : doubled ? "msg_war_x2" : "msg_war_progressing"));
    setShown(mAreaName3, doubled);
    setShown(mWarReward2Icon, doubled);
    mGauge.showRing(phase() != kRest);
}

void VeskWarGoingRegion::updateBalance()
{
    mGauge.show();
    // Only the gauge hangs on the points, so a new balance does not start the standing's count or
    // the countdown again.
    mBalance.watch(balance, {this, &VeskWarGoingRegion::updateBalance});
}

void VeskWarGoingRegion::updateRecords()
{
    const std::vector<Round> rounds = recentRounds();
    for (size_t side = 0; side < mWinLose.size(); ++side) {
        const Record record(rounds, RaceSides::raceOf(side));
        setText(mRaceRecent[side],
                format("%d%s %d%s", record.wins, term("win").c_str(), record.losses, term("loss").c_str()));
        showMarks(mWinLose[side], rounds, RaceSides::raceOf(side));

        // A run of 1 shows nothing, 2 shows the first icon and 3 or more the second.
        const bool buffed = record.losingRun >= kBuffAfter;
        setImage(mWarBalanceIcon[side],
                 format("img/icon/i-war-balance-a%d.png", record.losingRun > kBuffAfter ? 2 : 1));
        setShown(mWarBalanceIcon[side], buffed);
        setOffered(mBuffButton[side], buffed);
    }
}

void VeskWarGoingRegion::updateJoinButton()
{
    setShown({mWarRest, mWarRest->parent()}, phase() == kRest);
    setShown(mWarLvReq->parent(), !isOldEnough());
    // The button needs both a running war and the level, while the two notices above each tell of
    // one hindrance.
    setEnabled(mButtonWarJoin, mayJoin());
}

void VeskWarGoingRegion::startCountdown()
{
    // The clock is given requestRaceWar together with this method, so that the countdown begins
    // anew on the time that the answer brings.
    mClock.watch(kClock, {this, &VeskWarGoingRegion::refreshRemainTime}, requestRaceWar,
                 {this, &VeskWarGoingRegion::startCountdown});
}

void VeskWarGoingRegion::refreshRemainTime(int seconds)
{
    // An unknown phase code counts as rest, which also keeps the index within the three slots.
    const int shown = phase() == kWar || phase() == kDoublePoints ? phase() : kRest;
    if (seconds <= 0 || phase() == kRest)
        mGauge.ceaseFire();
    // Below zero only the war's label is set to zero; the nodes and the ring stay as they were
    // until a new time comes.
    if (seconds < 0)
        return setText(mLeftTime[kWar], time_format(0));
    for (int each = 0; each < std::ssize(mLeftTimeNode); ++each)
        setShown(mLeftTimeNode[each], each == shown);
    setText(mLeftTime[shown], term(kPhaseTexts[shown]) + "\n" + time_format(seconds));
    mGauge.showRing(shown != kRest);
}

/// The last rounds come only with an answer of their own.
void VeskWarGoingRegion::warWentOn()
{
    fill();
    // fill has drawn the rounds already stored. A finished war adds a round whose id is part of
    // the situation, so the watch can notice it once the answer is in.
    requestRaceWar({this, &VeskWarGoingRegion::startCountdown}, {.unasked = true});
}

void VeskWarGoingRegion::updateChatData()
{
    std::string lines;
    const VeskChatPopup* chat = VeskChatPopup::current();
    // Without a chat the loop does not run and the ticker is emptied; missing lines are skipped.
    for (int n = 0; chat && n < kChatLines; ++n)
        if (const VeskChatOne* line = chat->getLastChat(n))
            lines += tickerLine(line->senderName(), line->message());
    setText(mChat, lines);
}

// --- Buttons ---

void VeskWarGoingRegion::onButtonWarJoinClicked()
{
    // Asked again at the press, because the phase may have changed since the button was last
    // updated.
    if (!mayJoin())
        return;
    // A waiting reward is fetched first. Its answer only opens the popup, so going on to the
    // opponents takes another press.
    if (store("info.rws.reward").number() > 0)
        requestRaceWarReward({this, &VeskWarGoingRegion::onRecvReward});
    else
        requestOpponents({this, &VeskWarGoingRegion::onRecvOpponents});
}

void VeskWarGoingRegion::onRecvReward()
{
    showPopup("ccb/war/VeskWarRewardPopup");
    updateJoinButton();
}

void VeskWarGoingRegion::onRecvOpponents()
{
    auto* scene = sceneAs<VeskWarScene>();
    // The answer may come when the war scene is no longer there.
    if (!scene)
        return;
    waiting().disableTouchForAWhile(kSearchBegins);
    repeatBattle().pauseAutoWar();
    scene->showOpponents(region);
}

void VeskWarGoingRegion::onWarRankClicked()
{
    const auto open = [] { showPopup("ccb/war/VeskWarRankingTabPopup"); };
    // The popup opens only with the answer, so its list has something to read.
    ask("A07030", "/_content/racewar_rank_list.php", {}, {this, open});
}

void VeskWarGoingRegion::onWarRewardClicked()
{
    showPopup("ccb/war/VeskWarRewardInfoPopupNew");
}

void VeskWarGoingRegion::onWarMapClicked()
{
    showPopup("ccb/war/VeskWarMapTabPopup");
}

void VeskWarGoingRegion::onWarHistoryClicked()
{
    // Despite the name this opens no list of wars: it asks first, and button 0 leads to the help
    // page.
    commonPopup2({.body = term("msg_wiki_war"), .onButton0 = {this, &VeskWarGoingRegion::goWikiPage}});
}

void VeskWarGoingRegion::goWikiPage()
{
    platformModule().openUrl(term("url_help_war"));
}

void VeskWarGoingRegion::onBuffClicked()
{
    // The popup has to be visible before its timeline runs. On closing it is the other way round:
    // timelineEnded hides it only after "desc_disappear" has played out.
    setShown(mDescPopup, true);
    runTimeline("desc_appear");
}

void VeskWarGoingRegion::timelineEnded(const std::string& name)
{
    if (name == "desc_disappear")
        setShown(mDescPopup, false);
}

void VeskWarGoingRegion::onChatButtonClicked()
{
    if (VeskMainTop* bar = stage().mainTop)
        bar->showChatPopup();
}
