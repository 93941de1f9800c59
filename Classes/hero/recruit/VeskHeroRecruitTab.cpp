/*
 * Runs one tab of the recruitment screen, from the offer to the reveal of those who came. A button
 * leads through a stock check to confirm, then to sendInvitation, whose answer ends in
 * showInvited. That refreshes the tab and, on a scene, queues the new visitors for one large popup
 * after another until the visitors page opens. mKind steers nearly all of it and is settled in
 * fill, before the tags and texts that depend on it.
 */
#include "hero/recruit/VeskHeroRecruitTab.h"

#include "bases/Fill.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"
#include "hero/recruit/RecruitRules.h"
#include "hero/recruit/VeskHeroRecruitLargePopup.h"
#include "store/StoreApi.h"

namespace
{
constexpr int kInvitationShop = 154;
constexpr const char* kFreeTime = "info.user.hero_left_time";

/// By kind: where its invitations are counted, what its questions are called, and its tutorial tags.
constexpr struct {
    // Indexed by RecruitKind. Row 0 is empty because a free invitation is a mode of the request,
    // not a tab. The last two kinds share a stock and their texts but differ in screen tags. A
    // buttonGuide of 0 means that the button gets no tag.
    const char *stock, *item;
    int screen, buttonGuide;
} kKinds[] = {
    {},
    {kInvitations[0], "item1", 333, 377},
    {kInvitations[1], "item2", 332, 0},
    {kInvitations[2], "item4", 331, 0},
    {kInvitations[2], "item4", 335, 371},
};
// Listed in the order of scene->inviteTab, so the first tab gets 395.
constexpr int kInviteTabGuides[] = {395, 392, 393, 394, 391}, kOwnTabGuide = 309;
constexpr int kQuestionScreen = 304, kQuestionGuide = 321;

DataText crystalPrice(int count)
{
    return Terms::getSettingInfo(format("crystal_hero_invite_%d", count));
}
} // namespace

void VeskHeroRecruitTab::bind(Binder& layout)
{
    BIND(layout, mBanner, mTitle, mSubTitle, mButton1);
    BIND_OPTIONAL(layout, mDetailButton, mFreeTime, mFreeTimeLabel, mIcon1, mAmount1, mAmountFree, mCrystalAmount1,
                  mCrystalAmount10);
    layout.button("onHelpButtonClicked", this, &VeskHeroRecruitTab::onHelpButtonClicked);
    layout.button("onDetailButtonClicked", this, &VeskHeroRecruitTab::onDetailButtonClicked);
    layout.button("onButton1Clicked", this, &VeskHeroRecruitTab::onItemButtonClicked<1>);
    layout.button("onButton10Clicked", this, &VeskHeroRecruitTab::onItemButtonClicked<10>);
    layout.button("onCrystalButton1Clicked", this, &VeskHeroRecruitTab::onCrystalButtonClicked<1>);
    layout.button("onCrystalButton10Clicked", this, &VeskHeroRecruitTab::onCrystalButtonClicked<10>);
}

void VeskHeroRecruitTab::fill()
{
    // 0 means not yet chosen. Scene modes run down as kinds run up: a mode two below
    // kRecruitNormal gives 1 + 2 = 3, kSpecialRecruit. Without a scene the tab shows this month's
    // recruitment.
    if (mKind == 0)
        mKind = scene ? kNormalRecruit + (VeskHeroScene::kRecruitNormal - scene->mode()) : kThisMonthRecruit;
    tagForTutorial();
    updateData();
}

void VeskHeroRecruitTab::onExit()
{
    // Stopped first, so the countdown doesn't go on calling refreshRemainTime for a page that has
    // left.
    mFreeClock.stop();
    HeroPage::onExit();
}

void VeskHeroRecruitTab::tagForTutorial()
{
    if (!scene)
        return;
    const auto& kind = kKinds[mKind];
    for (size_t tab = 0; const int guide : kInviteTabGuides)
        features::tagForTutorial(scene->inviteTab(tab++), kind.screen, guide, -1);
    features::tagForTutorial(scene->subTab(0), kind.screen, kOwnTabGuide, -1);
    if (kind.buttonGuide)
        features::tagForTutorial(mButton1, kind.screen, kind.buttonGuide, -1);
}

// --- What is on offer ---

void VeskHeroRecruitTab::updateData()
{
    // Free invitations exist just for the normal kind. The watch is set again at each updateData,
    // so it follows a wait that an invitation has renewed.
    if (mKind == kNormalRecruit)
        mFreeClock.watch(kFreeTime, {this, &VeskHeroRecruitTab::refreshRemainTime});
    // The kinds below have neither a featured hero nor a price in crystals.
    if (mKind < kSpecialRecruit)
        return;
    showFeaturedHero();
    setText(mCrystalAmount1, crystalPrice(1));
    setText(mCrystalAmount10, crystalPrice(10));
}

void VeskHeroRecruitTab::showFeaturedHero()
{
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_herounique.xml");
    // A stored id above 0 picks that entry, otherwise the first one begun is taken. The entry is a
    // handle into table, which must therefore outlive it.
    const pugi::xml_node entry = currentUniqueRecruitment(
        table.child("herouniquedatas"), store(kFeaturedVisitors).integer(), store("info.time").number());
    // Without an entry the banner and titles keep what the layout gave them, and mFeaturedHero
    // keeps its value.
    if (!entry)
        return;
    const auto field = [&](const std::string& name) {
        // One entry serves two tabs: the special one reads "banner", this month's reads "banner2",
        // and so on for each field.
        return textOf(entry, mKind == kSpecialRecruit ? name : name + "2");
    };
    setImageIfThere(mBanner, field("banner"));
    setText(mTitle, term(field("title")));
    setText(mSubTitle, term(field("sub_title")));
    mFeaturedHero = field("main_hero").number();
    setShown(mDetailButton, mFeaturedHero > 0);
}

/// At 0 the next invitation is free; below 0 none is offered.
void VeskHeroRecruitTab::refreshRemainTime(int seconds)
{
    setText(mFreeTime, waitText(seconds));
    setShown(mFreeTime, seconds > 0);
    setShown(mFreeTimeLabel, seconds > 0);
    // At 90 seconds the wait and the item's icon and amount show. At 0 just the free label
    // remains. At -1 the icon and amount show without a wait.
    setShown(mIcon1, seconds != 0);
    setShown(mAmount1, seconds != 0);
    setShown(mAmountFree, seconds == 0);
}

void VeskHeroRecruitTab::onHelpButtonClicked()
{
    if (auto* popup = readLayout<Popup>("ccb/hero/VeskHeroRecruitHelpPopup", this)) {
        // The help popup highlights the column of this kind.
        popup->subject = mKind;
        popups().addModalPopup(popup);
    }
}

void VeskHeroRecruitTab::onDetailButtonClicked()
{
    if (mFeaturedHero > 0)
        showMarketHeroInfoPopup(mFeaturedHero, false);
}

// --- Inviting ---

void VeskHeroRecruitTab::inviteWithItems(int count)
{
    if (popups().showServerErrorPopup())
        return;
    // The free invitation comes before the stock, so no item is spent while one is due. Ten at
    // once are never free: with 9 items in stock they lead to the shop.
    if (count == 1 && mKind == kNormalRecruit && store(kFreeTime).integer() == 0) {
        confirm({.free = true});
    } else if (store(kKinds[mKind].stock).number() >= count) {
        confirm({.count = count});
    } else {
        offers().goShopByError(kInvitationShop);
    }
}

void VeskHeroRecruitTab::inviteWithCrystals(int count)
{
    if (!popups().showServerErrorPopup() && mKind >= kSpecialRecruit)
        confirm({.count = count, .rich = true});
}

void VeskHeroRecruitTab::confirm(const Invitation& invitation)
{
    // Builds the shared end of both text keys: ten invitations of the advanced kind ask
    // "desc_hero_item2_x10", ten for crystals "desc_hero_crystal_x10".
    std::string question = invitation.free ? "free" : invitation.rich ? "crystal" : kKinds[mKind].item;
    if (invitation.count > 1)
        question += "_x10";
    std::vector<Cost> costs;
    if (invitation.rich)
        costs = {crystalCost(crystalPrice(invitation.count).number())};
    // The tutorial points at the question for a single invitation that costs no crystals.
    const bool isGuided = !invitation.rich && invitation.count == 1;
    commonPopup2({.body = term("desc_hero_" + question),
                  .title = term("msg_hero_" + question),
                  .costText = term("cost_invite_hero"),
                  .costs = costs,
                  .guide = isGuided ? Guide{kQuestionScreen, kQuestionGuide} : Guide{},
                  .onButton0 = {this, [this, invitation] { sendInvitation(invitation); }}});
}

void VeskHeroRecruitTab::sendInvitation(const Invitation& invitation)
{
    const bool single = invitation.count == 1;
    const auto refused = [this](const Reply& reply) {
        // A full house leads on to the visitors page. Other refusals get no treatment here.
        if (reply.error() == refusal::kVisitorsFull)
            commonErrorPopup1(refusal::kVisitorsFull, {this, &VeskHeroRecruitTab::goVeskHeroWaiting});
    };
    // Counted before the request goes out. With 2 visitors and ten invited, 12 are expected; if
    // the answer is lost, a fetched list of at least 12 proves that the invitation went through.
    const int expected = visitorList().size() + invitation.count;
    const auto fetch = [](const Callback<>& next) {
        // Must precede the fetch: whoever the list then adds still counts as new, which is how
        // beginReveals finds them.
        markVisitorsSeen();
        requestHeroList(next);
    };
    const auto haveCome = [expected] { return visitorList().size() >= expected; };
    // One and ten have requests of their own. A free invitation sends kFreeRecruit as its mode in
    // place of the tab's kind.
    order(single ? "A16002" : "A16063", single ? "/_content/hero_invite.php" : "/_content/hero_invite10.php",
          {{"mode", invitation.free ? kFreeRecruit : mKind}, {"rich", invitation.rich ? 1 : 0}},
          {.ifLost = tellIfDone(this, fetch, haveCome, [this, invitation] { showInvited(invitation); },
                                {this, &VeskHeroRecruitTab::refresh}),
           .done = {this, [this, invitation](const Reply& reply) { onRecvInvitation(reply, invitation); }},
           .refused = {this, refused}});
}

void VeskHeroRecruitTab::onRecvInvitation(const Reply& reply, const Invitation& invitation)
{
    // The earlier visitors are marked before the reply is stored. The other way round the
    // newcomers would count as seen and none would be revealed.
    markVisitorsSeen();
    keepInvited(reply.data());
    showInvited(invitation);
}

void VeskHeroRecruitTab::showInvited(const Invitation& invitation)
{
    // Reached from a normal answer and from a lost one that proved done, so both count towards the
    // day. Free invitations don't.
    if (!invitation.free)
        decreaseChinaHeroRecruitLeft(invitation.count);
    refresh();
    if (scene)
        beginReveals();
}

void VeskHeroRecruitTab::refresh()
{
    if (scene)
        scene->updateBottomInfo();
    updateData();
}

// --- Who has come ---

void VeskHeroRecruitTab::beginReveals()
{
    // Holds positions, not ids, so they are good just as long as the visitor list stays unchanged
    // during the reveals.
    mNewVisitors.clear();
    for (int position = 0; position < visitorList().size(); ++position)
        if (isNewVisitor(visitorAt(position)("id").id()))
            mNewVisitors.push_back(position);
    // Takes away a backdrop from an earlier round before the new one replaces it in mBackdrop.
    removeBackground();
    mBackdrop = readLayout("ccb/hero/VeskHeroRecruitLargePopupBack", this);
    if (mBackdrop)
        scene->addChild(mBackdrop);
    revealNextHero();
}

void VeskHeroRecruitTab::revealNextHero()
{
    // Null when the queue is empty or the layout can't be read; both end the series on the
    // visitors page. With positions 4 and 5 queued, next shows 4, then 5, then that page.
    auto* popup = mNewVisitors.empty() ? nullptr : VeskHeroRecruitLargePopup::of(mNewVisitors.front());
    if (!popup) {
        goVeskHeroWaiting();
        return;
    }
    // Removed before the popup opens, so that its next callback finds the following visitor in
    // front.
    mNewVisitors.pop_front();
    popup->setCallbacks({this, &VeskHeroRecruitTab::revealNextHero}, {this, &VeskHeroRecruitTab::goVeskHeroWaiting});
    popups().addModalPopup(popup);
}

void VeskHeroRecruitTab::removeBackground()
{
    if (mBackdrop)
        mBackdrop->removeFromParent();
}

void VeskHeroRecruitTab::goVeskHeroWaiting()
{
    // The backdrop is a child of the scene, not of this tab, so changing the page wouldn't take it
    // away.
    removeBackground();
    if (scene)
        scene->showPage(VeskHeroScene::kVisitors);
}
