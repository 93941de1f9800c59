/*
 * Draws the visitor screens from the stored hero list and sends their requests, leaving the cards
 * and buttons to the derived page. Inviting ends in a new fetch of the list, which reaches the
 * page through onHeroList. When a visitor's entrance is over, requestHeroRecruitInfo sends the
 * chat; onRecvChat then books its points and hands over to showChatReward.
 */
#include "hero/guests/GuestPage.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Offers.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/visitors/Hiring.h"
#include "kv/KvUICore.h"
#include "mission/VeskTutorialMission.h"

namespace
{
constexpr int kView = 201, kOwnTabGuide = 309;
constexpr int kPointsToTell = 300;
} // namespace

GuestPage::GuestPage() : HeroPage(kView) {}

void GuestPage::bind(Binder& layout)
{
    BIND(layout, mHeroNode, mHeroTimeContainer, mTimeNode, mHeroTimeContent, mMsgHeroTimeContent, mHeroOwnContent);
}

void GuestPage::fill()
{
    if (scene)
        features::tagForTutorial(scene->subTab(0), kScreen, kOwnTabGuide, -1);
    updateHeroData();
}

void GuestPage::updateHeroData()
{
    // Copied before showVisitors is called, because derived pages ask isChatOffered there to
    // choose between playing and skipping the entrance.
    mChatOffered = store(kChatOffered).flag();
    mHeroOwnContent->setText(heroesInSlots());
    // A negative time means that no visitor is coming, so the clock is stopped and the countdown
    // shows zero.
    if (store(kNextVisitor).integer() >= 0) {
        const auto request = [](const ReplyHandler& next, const Question& question) {
            return !store(kChatOffered).flag() && requestHeroList(next, question); // else the entrance would begin anew
        };
        mNextVisitor.watch(kNextVisitor, {this, &GuestPage::showLeftTime}, request, {this, &GuestPage::onHeroList});
    } else { // nobody is on the way
        mNextVisitor.stop();
        showLeftTime(0);
    }

    const bool visited = showVisitors();
    mHeroNode->setVisible(visited);
    mHeroTimeContainer->setVisible(visited);
    mTimeNode->setVisible(!visited);
    // The buttons rest just while a visitor is there with a chat still on offer, that is, during
    // the entrance; requestHeroRecruitInfo enables them again.
    enableButtons(!visited || !mChatOffered);
    KvUICore::adjust(kView);
}

void GuestPage::showLeftTime(int seconds)
{
    mHeroTimeContent->setText(waitText(seconds));
    mMsgHeroTimeContent->setText(waitText(seconds));
}

// --- Requests ---

void GuestPage::send_A16000()
{
    requestHeroList({this, &GuestPage::onHeroList});
}

/// The refusal may have offered a slot.
void GuestPage::awaitNewSlot()
{
    offers().setHeroUnlockCallback({this, &GuestPage::send_A16000});
}

// A hire can be confirmed in two ways: by the hero_info of the reply or, if the reply was lost, by
// finding the visitor among the hired heroes. Both end in the same tell, so the hero is noted
// before onHired runs.
void GuestPage::send_A16001(int64_t visitor, const Callback<>& afterShop)
{
    const auto tell = [this](const JsonView& hero) {
        noteHiredHero(hero);
        onHired();
    };
    const auto isHired = [visitor] { return hiredVisitor(visitor).exists(); };
    order("A16001", "/_content/hero_detail.php", {{"h_id", visitor}},
          {.ifLost = tellIfDone(this, requestHeroList, isHired, [=] { tell(hiredVisitor(visitor)); },
                                {this, &GuestPage::onHeroList}),
           .done = {this, [tell](const Reply& reply) { tell(reply("hero_info")); }},
           .refused = {this, &GuestPage::awaitNewSlot},
           .afterShop = afterShop});
}

// A lost reply is handled like a good one: the fetched list shows whether the invitation worked.
void GuestPage::send_A16002(int mode)
{
    const Callback<> fetch{this, &GuestPage::send_A16000};
    order("A16002", "/_content/hero_invite.php", {{"mode", mode}},
          {.ifLost = fetch, .done = fetch, .refused = {this, &GuestPage::awaitNewSlot}});
}

void GuestPage::send_A16006()
{
    const Callback<> fetch{this, &GuestPage::send_A16000};
    order("A16006", "/_content/hero_recruit.php", {},
          {.ifLost = fetch, .done = fetch, .refused = {this, &GuestPage::awaitNewSlot}});
}

void GuestPage::requestHeroRecruitInfo()
{
    // A page that still offers the chat isn't drawn anew: it would send this again by itself.
    const auto isOver = [] { return !store(kChatOffered).flag(); };
    const auto tell = [this] {
        updateHeroData();
        tellUnseen();
    };
    // Without a chat on offer nothing is sent, and the buttons are simply released.
    if (mChatOffered)
        order("A16007", "/_content/hero_chat.php", {},
              {.ifLost = tellIfDone(this, requestHeroList, isOver, tell), .done = {this, &GuestPage::onRecvChat}});
    enableButtons(true);
}

// --- The chat ---

void GuestPage::onRecvChat()
{
    // Clearing the stored offer lets the countdown fetch the list again and keeps the next drawing
    // from repeating the entrance.
    putStore(kChatOffered, 0);
    const int64_t held = store(kHeroPoints).integer(), now = held + ChatGain().points;
    putStore(kHeroPoints, Json::Int64{now});
    // True just for the chat that crosses the mark: 290 + 15 sets it, 305 + 15 does not.
    mCrossed300 = held < kPointsToTell && now >= kPointsToTell;
    enableButtons(true);
    if (!tutorial().hasTutorialMission())
        showChatReward();
}

void GuestPage::showOver300Popup()
{
    // The flag is cleared as it is read, so one crossing is told once.
    if (std::exchange(mCrossed300, false))
        commonPopup1({.body = term("msg_invite_point_full")});
}
