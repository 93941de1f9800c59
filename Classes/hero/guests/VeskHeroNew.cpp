/*
 * Presents the newest visitor on a large card, with buttons to hire him or to invite others.
 * showVisitors chooses the visitor and keeps his id and price, which the hire question then uses.
 * After a hire the list is fetched once more, and onHeroList leads on to the recruits instead of
 * drawing this page again. A chat's rewards are shown one after another, each popup opening the
 * next step when it is done.
 */
#include "hero/guests/VeskHeroNew.h"

#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/News.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/guests/VeskHeroInvitePopup.h"
#include "hero/guests/VeskHeroRecruitPointPopup.h"
#include "hero/guests/VeskHeroRecruitPopup.h"

namespace
{
constexpr int kHireGuide = 311, kInviteGuide = 312, kQuestionScreen = 303, kQuestionGuide = 313;

// Searches from the end, so the latest visitor wins; -1 if there is none or the list is empty.
int lastVisitorAmongHeroes()
{
    int index = heroList().size() - 1;
    while (index >= 0 && heroStatus(heroAt(index)) != HeroStatus::Visiting)
        --index;
    return index;
}
} // namespace

void VeskHeroNew::bind(Binder& layout)
{
    GuestPage::bind(layout);
    BIND(layout, mVeskHeroOneLarge, mButtonHeroHire, mButtonInvite, mButtonRecruit);
    layout.button("onButtonHeroHireClicked", this, &VeskHeroNew::onButtonHeroHireClicked);
    layout.button("onButtonInviteClicked", this, &VeskHeroNew::onButtonInviteClicked);
    layout.button("onButtonRecruitClicked", this, &VeskHeroNew::onButtonRecruitClicked);
}

void VeskHeroNew::fill()
{
    features::tagForTutorial(mButtonHeroHire, kScreen, kHireGuide, -1);
    features::tagForTutorial(mButtonInvite, kScreen, kInviteGuide, -1);
    GuestPage::fill();
}

bool VeskHeroNew::showVisitors()
{
    // A server that keeps visitors in a list of their own has none among the heroes.
    VeskHeroOneLarge* card = mVeskHeroOneLarge;
    const int listed = lastVisitorAmongHeroes();
    // Visitors among the heroes come first, and the separate list is used if there are none. If
    // that is empty too, the index is -1, the record doesn't exist and mVisitorId becomes -1,
    // which keeps the hire button off.
    card->isVisitor = listed < 0;
    card->heroIndex = card->isVisitor ? visitorList().size() - 1 : listed;
    const JsonView hero = card->isVisitor ? visitorAt(card->heroIndex) : heroAt(listed);
    mVisitorId = hero.exists() ? hero("id").id() : -1;
    if (!hero.exists())
        return false;

    // A visitor from the separate list carries his own price; those among the heroes share the one
    // stored in C16000.
    mPrice = (card->isVisitor ? hero : store("C16000"))("cost_gold").number();
    // The same card shows one visitor after another, so the own values are retaken before the new
    // data is drawn.
    card->retakeOwnValues();
    card->updateData();
    // The entrance plays while the chat is still on offer, and its end sends the chat. Later
    // drawings skip it.
    if (isChatOffered())
        card->animateHeroIntro({this, &VeskHeroNew::requestHeroRecruitInfo});
    else
        card->skipAnimateHeroIntro();
    return true;
}

void VeskHeroNew::enableButtons(bool enabled)
{
    // updateHeroData calls this after showVisitors, so mVisitorId already belongs to the visitor
    // on the card.
    mButtonHeroHire->setEnabled(enabled && mVisitorId != -1);
    mButtonInvite->setEnabled(enabled);
    mButtonRecruit->setEnabled(enabled);
}

// --- Buttons ---

void VeskHeroNew::onButtonHeroHireClicked()
{
    // Passed on as afterShop, so that a player who had to buy gold first is asked again.
    const Callback<> askAgain{this, &VeskHeroNew::onButtonHeroHireClicked};
    commonPopup2({.body = term("msg_hero_hire"),
                  .button0 = term("button_hero_hire"),
                  .title = term("popup_alert"),
                  .message = term("popup_message"),
                  .costText = term("msg_hero_cost"),
                  .costs = {goldCost(mPrice)},
                  .guide = {kQuestionScreen, kQuestionGuide},
                  .onButton0 = {this, [=, this, visitor = mVisitorId] { send_A16001(visitor, askAgain); }}});
}

void VeskHeroNew::onButtonInviteClicked()
{
    auto* popup = readLayout<VeskHeroInvitePopup>("ccb/hero/VeskHeroInvitePopup", this);
    if (!popup)
        return;
    // Both are set before the popup is added: its buttons send their requests through owner, and
    // afterShop brings the player back here.
    popup->owner = this;
    popup->afterShop = {this, &VeskHeroNew::onReturnFromShop};
    popups().addModalPopup(popup);
}

void VeskHeroNew::onButtonRecruitClicked()
{
    auto* popup = readLayout<VeskHeroRecruitPopup>("ccb/hero/VeskHeroRecruitPopup", this);
    if (!popup)
        return;
    popup->owner = this;
    popups().addModalPopup(popup);
}

// --- Replies ---

void VeskHeroNew::onHeroList()
{
    // After a hire the fetched list is used to move on to the recruits. Without a scene to do so,
    // the page is drawn again as usual.
    if (mHired && scene) {
        scene->showRecruits();
        return;
    }
    updateHeroData();
}

/// The invitations have to count what was bought.
void VeskHeroNew::onReturnFromShop()
{
    const auto arrived = [this] {
        updateHeroData();
        onButtonInviteClicked();
    };
    requestHeroList({this, arrived});
}

void VeskHeroNew::onHired()
{
    // Set before the list is requested, since onHeroList decides by it where to go.
    mHired = true;
    news().afterNotices({this, &VeskHeroNew::send_A16000});
}

void VeskHeroNew::showChatReward()
{
    // Points come first, then the item, then the message about 300 points. A part with no gain is
    // skipped: 20 points and no item give one popup before the last check.
    if (ChatGain().points > 0)
        VeskHeroRecruitPointPopup::show({this, &VeskHeroNew::showHeroRecruitExtraPopup});
    else
        showHeroRecruitExtraPopup();
}

void VeskHeroNew::showHeroRecruitExtraPopup()
{
    if (ChatGain().item > 0)
        VeskHeroRecruitPointPopup::show({this, &VeskHeroNew::showOver300Popup});
    else
        showOver300Popup();
}
