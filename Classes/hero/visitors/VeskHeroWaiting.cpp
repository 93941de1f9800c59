/*
 * Lists the waiting visitors and carries out what the player decides about them. A card opens the
 * detail popup, whose buttons lead to send with the request for hiring or declining. Success is
 * announced or shown as a reward, and after that the list is fetched again. showHeroList ends the
 * round: it redraws the visitors who are left or, when none are, goes back to a recruitment page.
 */
#include "hero/visitors/VeskHeroWaiting.h"

#include "bases/Lists.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Offers.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/visitors/Hiring.h"
#include "hero/visitors/VeskHeroDetailInvitePopup.h"
#include "hero/visitors/VeskHeroWaitingOne.h"
#include "reward/VeskRewardType1Popup.h"

#include <pugixml.hpp>

namespace
{
constexpr int kScreen = 334, kVisitorGuide = 380, kNormalTabGuide = 393;
constexpr size_t kNormalTab = 2;
// Sent in place of a visitor's id to decline all of them with one request.
constexpr int kEveryVisitor = 999;

int64_t arrivalOf(const JsonView& visitor)
{
    // The later arrival has the larger key, and the id decides between equal times: ctime 1000
    // with ids 7 and 9 gives 100007 and 100009. The product needs 64 bits, since a 32-bit time
    // multiplied by 100 would overflow.
    return int64_t{static_cast<uint32_t>(visitor("ctime").number())} * 100 + visitor("id").integer();
}

std::string withCount(const char* key)
{
    return filled(term(key), {{"{{num}}", visitorList().size()}});
}
} // namespace

void VeskHeroWaiting::bind(Binder& layout)
{
    BIND(layout, mScrollView, mMsgHero, mMsgHeroWaiting, mRefuseButton);
    layout.button("onRefuseButtonClicked", this, &VeskHeroWaiting::onRefuseButtonClicked);
}

void VeskHeroWaiting::fill()
{
    if (scene)
        features::tagForTutorial(scene->inviteTab(kNormalTab), kScreen, kNormalTabGuide, -1);
    updateData();
}

void VeskHeroWaiting::onExit()
{
    markVisitorsSeen();
    HeroPage::onExit();
}

void VeskHeroWaiting::updateData()
{
    // The stored list itself is sorted, and this must happen before the cards are made: they carry
    // positions, which visitorAt later looks up in the same list.
    sortStoredList("C16000.hero_list2", Sort::Descending, arrivalOf);
    const int count = visitorList().size();
    mMsgHero->setVisible(count == 0);
    mMsgHeroWaiting->setVisible(count > 0);
    setOffered(mRefuseButton, count > 0);
    setTitle(mRefuseButton, withCount("button_refuse_all"));

    std::vector<Node*> cards;
    for (int position = 0; position < count; ++position) {
        // A card whose layout cannot be read is skipped, while the others keep their true
        // positions.
        if (auto* card = readLayout<VeskHeroWaitingOne>("ccb/hero/VeskHeroWaitingOne")) {
            card->setVisitor(position, {this, &VeskHeroWaiting::showVisitor});
            features::tagForTutorial(card->tutorialTarget(), kScreen, kVisitorGuide, position + 1);
            cards.push_back(card);
        }
    }
    placeStrip(mScrollView, cards, {.rows = 2, .y = 0});
}

// --- Deciding ---

void VeskHeroWaiting::showVisitor(int position)
{
    auto* popup = VeskHeroDetailInvitePopup::show(position);
    if (!popup)
        return;
    // The id is kept instead of the position, because the list may be fetched and sorted again
    // while the popup is open, and the position could then mean someone else.
    const int64_t visitor = visitorAt(position)("id").id();
    popup->setButton0KCallback({this, [this, visitor] { send_A16061(visitor); }});
    popup->setButtonRefuseCallback({this, [this, visitor] { send_A16062(visitor); }});
}

void VeskHeroWaiting::onRefuseButtonClicked()
{
    commonPopup2({.body = term("desc_refuse_all"),
                  .title = withCount("msg_refuse_all"),
                  .onButton0 = {this, [this] { send_A16062(kEveryVisitor); }}});
}

// --- Requests ---

void VeskHeroWaiting::send(const char* request, const char* page, int64_t visitor, const ReplyHandler& done)
{
    // The number of visitors is noted before sending. If the answer gets lost, a shorter list
    // shows that the request did go through: 5 before and 4 after means decided.
    const auto isDecided = [waiting = visitorList().size()] { return visitorList().size() < waiting; };
    order(request, page, {{"h_id", visitor}},
          {.ifLost = tellIfDone(this, requestHeroList, isDecided, [this, visitor] { tellDecided(visitor); },
                                {this, &VeskHeroWaiting::showHeroList}),
           .done = done,
           .refused = {this, [this, visitor](const Reply& reply) { onRefused(reply, visitor); }},
           .afterShop = {this, [this, visitor] { showVisitor(visitorIndexOf(visitor)); }}});
}

/// What those who were declined have left is among the items; only the list of it got lost.
void VeskHeroWaiting::tellDecided(int64_t visitor)
{
    // With the answer lost, the hero list has to tell which decision it was. A visitor found among
    // the hired gets the same treatment as after a normal answer.
    if (const JsonView hero = hiredVisitor(visitor); hero.exists())
        hired(hero);
    else
        tellUnseen();
}

void VeskHeroWaiting::onRefused(const Reply& reply, int64_t visitor)
{
    // The refusal may have opened an offer for a slot. After that purchase this screen fetches the list itself: the
    // default only stores it and redraws nothing.
    offers().setHeroUnlockCallback({this, &VeskHeroWaiting::send_A16000});
    // A hero the player already has cannot be hired, so closing the message leads on to the
    // request that brings a hero skill instead.
    if (reply.error() == refusal::kHasHeroAlready)
        commonErrorPopup1(refusal::kHasHeroAlready, {this, [this, visitor] { send_A16065(visitor); }});
}

void VeskHeroWaiting::send_A16000()
{
    requestHeroList({this, &VeskHeroWaiting::showHeroList});
}

void VeskHeroWaiting::send_A16061(int64_t visitor)
{
    send("A16061", "/_content/hero_hire.php", visitor,
         {this, [this](const Reply& reply) { hired(reply("hero_info")); }});
}

void VeskHeroWaiting::hired(const JsonView& hero)
{
    // The hero is marked before the announcement, whose callback fetches the list again. Both the
    // normal answer and tellDecided come through here.
    noteHiredHero(hero);
    announceHiredHero({this, &VeskHeroWaiting::send_A16000});
}

void VeskHeroWaiting::send_A16062(int64_t visitor)
{
    const auto declined = [this](const Reply& reply) {
        // Without any pairs there is nothing to show, and the list is fetched at once. Otherwise
        // this waits for the reward popup's button.
        if (reply("pair_list").empty())
            send_A16000();
        else
            showKeepsakes(VeskRewardType1Popup::kHeroSkills);
    };
    send("A16062", "/_content/hero_sendoff.php", visitor, {this, declined});
}

void VeskHeroWaiting::send_A16065(int64_t visitor)
{
    send("A16065", "/_content/hero_unique_item.php", visitor,
         {this, [this] { showKeepsakes(VeskRewardType1Popup::kHeroSkill); }});
}

void VeskHeroWaiting::showKeepsakes(int mode)
{
    playSound("popup_itemacq");
    VeskRewardType1Popup* popup = sharedPopups().showRewardType1Popup(0, {}, mode);
    // If the popup cannot be shown, nobody will press its button, so the list is fetched here; the
    // screen would otherwise keep showing visitors who have gone.
    if (!popup) {
        send_A16000();
        return;
    }
    popup->setTitleText(term("result_get_heroskill"));
    popup->setButton0KCallback(this, &VeskHeroWaiting::send_A16000);
}

void VeskHeroWaiting::showHeroList()
{
    // The answer can arrive without a scene to update, and then there is nothing to redraw.
    if (!scene)
        return;
    if (!visitorList().empty()) {
        scene->updateTab();
        updateData();
        return;
    }
    const int before = scene->previousMode();
    // Returns to the recruitment page the player came from. Any other previous mode, such as the
    // own list, leads to kRecruitThisMonth, so an empty visitors page is not left standing.
    const bool wasTab = before >= VeskHeroScene::kRecruitThisMonth && before <= VeskHeroScene::kRecruitNormal;
    scene->showPage(wasTab ? before : VeskHeroScene::kRecruitThisMonth);
}
