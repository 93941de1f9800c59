/*
 * Shows up to three visitors as cards and the buttons that invite more. Tapping a card opens its
 * detail popup, whose button sends A16001 to hire. The four item buttons all pass through
 * offerInvitation, which leads to a question and A16002 or to the shop, while the points button
 * asks and then sends A16006. A new hero list goes through updateHeroData, inherited like the
 * requests themselves from GuestPage.
 */
#include "hero/guests/VeskHeroNew3Hero.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Offers.h"
#include "core/Waiting.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/guests/VeskHeroRecruitPointPopup.h"
#include "hero/visitors/Hiring.h"
#include "hero/visitors/VeskHeroDetailInvitePopup.h"

namespace
{
// An index into kInvitations, counted from 0, so it means the item of mode 4.
constexpr size_t kRarestItem = 3;
} // namespace

void VeskHeroNew3Hero::bind(Binder& layout)
{
    GuestPage::bind(layout);
    layout.members("mHeroSummary%d", mHeroSummary);
    layout.members("mButton%d", mButton);
    layout.members("mAmount%d", mAmount);
    BIND(layout, mName4);
    // The layout numbers its buttons from 0, the modes start at 1: onButton0Clicked gives mode 1,
    // which offerInvitation turns back into kInvitations[0].
    layout.button("onButton0Clicked", this, &VeskHeroNew3Hero::onItemButtonClicked<1>);
    layout.button("onButton1Clicked", this, &VeskHeroNew3Hero::onItemButtonClicked<2>);
    layout.button("onButton2Clicked", this, &VeskHeroNew3Hero::onItemButtonClicked<3>);
    layout.button("onButton3Clicked", this, &VeskHeroNew3Hero::onItemButtonClicked<4>);
    layout.button("onButton4Clicked", this, &VeskHeroNew3Hero::onPointsButtonClicked);
}

void VeskHeroNew3Hero::fill()
{
    constexpr int kInviteGuide = 311, kVisitorGuide = 312;
    features::tagForTutorial(mButton[0], kScreen, kInviteGuide, -1);
    features::tagForTutorial(mHeroSummary[0], kScreen, kVisitorGuide, -1);
    mName4->setText(" " + term("button_use_hero_point_num") + " " + term("button_use_hero_point"));
    GuestPage::fill();
}

bool VeskHeroNew3Hero::showVisitors()
{
    const int count = visitorList().size();
    for (int position = 0; position < std::ssize(mHeroSummary); ++position) {
        VeskHeroOneSummary* card = mHeroSummary[position];
        card->setVisible(position < count);
        // With two visitors the third card is hidden and skipped, so visitorAt is never asked for
        // a position past the end of the list.
        if (position >= count)
            continue;
        card->setVisitor(position, {this, &VeskHeroNew3Hero::showVisitor});
        if (isChatOffered())
            card->animateHeroIntro();
        else
            card->skipAnimateHeroIntro();
    }
    // Cards move in just when a chat is on offer, so touch is held off for that entrance and
    // entranceEnded then requests the recruit info. Without an offer nothing is scheduled here.
    if (count > 0 && isChatOffered()) {
        waiting().disableTouchForAWhile(HeroEntrance::kSeconds);
        scheduleOnce(&VeskHeroNew3Hero::entranceEnded, HeroEntrance::kGoesOnAfter);
    }
    return count > 0;
}

void VeskHeroNew3Hero::enableButtons(bool enabled)
{
    for (size_t i = 0; i < std::size(kInvitations); ++i) {
        const int owned = store(kInvitations[i]).integer();
        mAmount[i]->setText(format("x%d", owned));
        // The first three items stay enabled at a stock of 0, because offerInvitation then leads
        // to the shop. The item at kRarestItem needs at least one in stock.
        mButton[i]->setEnabled(enabled && (i != kRarestItem || owned > 0));
    }
    constexpr size_t kPoints = 4;
    const int points = store(kHeroPoints).integer();
    mAmount[kPoints]->setText(std::to_string(points) + term("own_p"));
    mButton[kPoints]->setEnabled(enabled && points >= store(kPointsForVisitor).integer());
    for (VeskHeroOneSummary* card : mHeroSummary)
        card->setEnabled(enabled);
}

// --- Inviting ---

void VeskHeroNew3Hero::offerInvitation(int mode)
{
    // Modes count from 1: mode 2 reads kInvitations[1] but the texts "desc_hero_item2" and
    // "msg_hero_item2".
    if (store(kInvitations[mode - 1]).integer() <= 0) {
        offers().goShopByError(kInvitationShop, {this, &VeskHeroNew3Hero::send_A16000});
        return;
    }
    constexpr int kQuestionScreen = 304, kQuestionGuide = 321;
    commonPopup2({.body = term(format("desc_hero_item%d", mode)),
                  .title = term(format("msg_hero_item%d", mode)),
                  .guide = {kQuestionScreen, kQuestionGuide},
                  .onButton0 = {this, [this, mode] { send_A16002(mode); }}});
}

void VeskHeroNew3Hero::onPointsButtonClicked()
{
    commonPopup2({.body = term("msg_hero_point"),
                  .title = term("desc_hero_point"),
                  .onButton0 = {this, &VeskHeroNew3Hero::send_A16006}});
}

void VeskHeroNew3Hero::onHeroList()
{
    updateHeroData();
}

void VeskHeroNew3Hero::showChatReward()
{
    if (const ChatGain gain; gain.points > 0 || gain.item > 0)
        VeskHeroRecruitPointPopup::show({this, &VeskHeroNew3Hero::showOver300Popup});
}

// --- Hiring ---

void VeskHeroNew3Hero::showVisitor(int position)
{
    auto* popup = VeskHeroDetailInvitePopup::show(position, false);
    if (!popup)
        return;
    // The callbacks keep the id because a position can shift when the list changes. A visitor
    // tapped at position 2 is found again at 1 once an earlier one has left.
    const int64_t visitor = visitorAt(position)("id").id();
    const Callback<> showAgain{this, [this, visitor] { showVisitor(visitorIndexOf(visitor)); }};
    popup->setButton0KCallback({this, [=, this] { send_A16001(visitor, showAgain); }});
}

void VeskHeroNew3Hero::onHired()
{
    announceHiredHero({this, &VeskHeroNew3Hero::send_A16000});
}
