/*
 * Shows the player's heroes as a strip of cards and switches between those on duty and those in
 * reserve. The state (list, order, view, scroll offsets) is taken from the scene in fill and given
 * back in onExit. In between, updateHeroListData rebuilds the strip: mOrder holds indices into the
 * stored hero list, the loader asks for the cards place by place, and loaded adds the slot for
 * sale and lays everything out. Hero cards are found by that same index, so a new order can reuse
 * them.
 */
#include "hero/roster/VeskHeroOwn.h"

#include "bases/Lists.h"
#include "core/Features.h"
#include "core/KeptCards.h"
#include "core/ListedIds.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRequests.h"
#include "hero/roster/RosterOrder.h"
#include "hero/roster/SlotCards.h"

#include <algorithm>

namespace
{
constexpr int kView = 202, kScreen = 301, kHeroGuide = 301, kRecruitGuide = 310;
// Limits how many empty cards are built, however many slots the store reports.
constexpr int kMostFreeSlots = 300;
constexpr float kGap = 10, kRoomBehind = 40;

constexpr struct {
    const char *icon, *text;
} kViews[VeskHeroOneSmall::kViewModes] = {{"img/icon/i-hero-view-basic.png", "hero_view_basic"},
                                          {"img/icon/i-hero-view-spec.png", "hero_view_stats"},
                                          {"img/icon/i-hero-view-tron.png", "hero_view_trons"}};
} // namespace

VeskHeroOwn::VeskHeroOwn() : HeroPage(kView), mLoader(create<ListLoader>()) {}

template <bool reserve> void VeskHeroOwn::onModeClicked()
{
    // The offset is filed under the current list, so it must be saved before the flag changes and
    // read back after.
    rememberPlace();
    mState.reserve = reserve;
    returnToPlace();
    updateHeroListData();
}

void VeskHeroOwn::bind(Binder& layout)
{
    BIND(layout, mScrollView, mHeroOwnContent, mViewIcon, mViewLabel);
    layout.members("mMode%d", mMode);
    layout.button("onMode0Clicked", this, &VeskHeroOwn::onModeClicked<false>);
    layout.button("onMode1Clicked", this, &VeskHeroOwn::onModeClicked<true>);
    layout.button("onViewClicked", this, &VeskHeroOwn::onViewClicked);
    mSort = create<HeroSortMenu>(Callback<>(this, &VeskHeroOwn::sorted));
    mSort->bind(layout);
}

void VeskHeroOwn::fill()
{
    if (scene) {
        mState = scene->roster;
        features::tagForTutorial(scene->subTab(1), kScreen, kRecruitGuide, -1);
    }
    mSort->setKey(mState.sortKey);
    updateViewMode();
    returnToPlace();
    updateHeroListData();
}

void VeskHeroOwn::onExit()
{
    // Ends the mark that noteHiredHero set, once the player has left the list.
    VeskHeroOneSmall::mNewHeroID = 0;
    // The offset is read while the strip still has its cards, and before the state is copied to
    // the scene.
    rememberPlace();
    if (scene)
        scene->roster = mState;
    // Stopped before the cards are dropped, so that no further card is loaded into the emptied
    // view.
    mLoader->stop();
    // The cards are the cache's, and may stand in another list before this one is seen again.
    mScrollView->removeAllChildren();
    mHeroCards.clear();
    mSlotCards.clear();
    HeroPage::onExit();
}

// --- The row ---

std::vector<int> VeskHeroOwn::listedHeroes() const
{
    // Sorts the whole list first and then drops the heroes of the other list. The indices that
    // remain still point into the full stored list.
    std::vector<int> order = rosterOrder(heroList(), mState.sortKey, kOwnListWeights);
    std::erase_if(order,
                  [this](int index) { return (heroStatus(heroAt(index)) == HeroStatus::Reserve) != mState.reserve; });
    return order;
}

void VeskHeroOwn::updateHeroListData()
{
    mSort->hide();
    mScrollView->removeAllChildren();
    mHeroCards.clear();
    mSlotCards.clear();
    chooseTab(mMode, mState.reserve);

    // Indices go wrong when the stored list changes, so a change of its ids has to rebuild the
    // strip.
    mHeroes.watch([] { return idsOf(heroList()); }, {this, &VeskHeroOwn::updateHeroListData});
    mOrder = listedHeroes();
    const int heroes = static_cast<int>(mOrder.size());
    const int slots = store(mState.reserve ? kReserveSlots : kHeroSlots).integer();
    mHeroOwnContent->setText(format("%d/%d", heroes, slots));

    // Tests the cache with the listed hero who stands first in the store. The check for an empty
    // order has to come first, because min of an empty range is undefined.
    const bool atOnce = mOrder.empty() || keptCards().checkHeroData(heroAt(std::ranges::min(mOrder))("id").id()) != 0;
    // There is a place for every hero even if the slots are fewer. With 12 heroes, 10 slots give
    // 12 places, 20 slots give 20 with 8 of them empty, and 1000 slots give 312.
    mLoader->start(std::clamp(slots, heroes, heroes + kMostFreeSlots), {this, &VeskHeroOwn::loadOneHero},
                   {this, &VeskHeroOwn::loaded}, atOnce);
}

void VeskHeroOwn::loadOneHero(int place)
{
    Node* card = place < std::ssize(mOrder) ? heroCard(mOrder[place]) : slotCard("ccb/hero/VeskHeroEmpty");
    if (!card)
        return;
    // A first position for use while loading; arrangeCards lays out the strip at the end. At a
    // width of 100, place 2 starts at 10 + 2 * 110 = 230.
    const Size size = card->contentSize();
    card->setPosition(kGap + static_cast<float>(place) * (size.width + kGap),
                      (mScrollView->viewSize().height - size.height) / 2);
    mScrollView->addChild(card);
}

Node* VeskHeroOwn::heroCard(int index)
{
    auto* card = dynamic_cast<VeskHeroOneSmall*>(keptCards().getHeroNode(heroAt(index)("id").id()));
    if (!card)
        return nullptr;
    // The kept card may still hang in another parent, and a node can have only one. Its source,
    // view and handlers are set again for the same reason: its last user may have left others.
    card->removeFromParent();
    card->setSource(VeskHeroOneSmall::kOwnHero, index);
    card->setViewMode(mState.viewMode);
    card->setHandlers({this, &VeskHeroOwn::openHero}, {this, &VeskHeroOwn::send_A16019});
    features::tagForTutorial(card->tutorialTarget(), kScreen, kHeroGuide, index + 1);
    return mHeroCards[index] = card;
}

Node* VeskHeroOwn::slotCard(const char* layout)
{
    auto* card = readLayout<HeroSlotCard>(layout);
    if (!card)
        return nullptr;
    card->setSlot(scene, mState.reserve);
    // Plain pointers that do not keep the cards alive, so they are cleared wherever the view drops
    // its children.
    mSlotCards.push_back(card);
    return card;
}

void VeskHeroOwn::loaded()
{
    // Counts heroes and free slots together: with 12 and 8, the card for sale appears only if the
    // setting is above 20.
    if (std::ssize(mOrder) + std::ssize(mSlotCards) < setting("max_hero_num"))
        slotCard("ccb/hero/VeskHeroUnlock");
    arrangeCards();
    keptCards().updateHeroData(false);
}

void VeskHeroOwn::arrangeCards()
{
    std::vector<Node*> cards;
    // A hero whose card could not be had is left out, and the next one closes the gap.
    for (const int index : mOrder)
        if (const auto card = mHeroCards.find(index); card != mHeroCards.end())
            cards.push_back(card->second);
    cards.insert(cards.end(), mSlotCards.begin(), mSlotCards.end());
    placeStrip(mScrollView, cards, {.gap = kGap, .after = kRoomBehind, .keepsPlace = true});
}

void VeskHeroOwn::rememberPlace()
{
    mState.offsets[mState.reserve] = mScrollView->offset().x;
}

void VeskHeroOwn::returnToPlace()
{
    mScrollView->setOffset({mState.offsets[mState.reserve], 0});
}

// --- Order and view ---

void VeskHeroOwn::sorted()
{
    // The menu calls back later than the tap, and the page may have been left by then.
    if (!isRunning())
        return;
    mState.sortKey = mSort->key();
    // A new order starts at the beginning of the strip, since the old offset would point at other
    // heroes. The cards are only moved, not loaded again.
    mScrollView->setOffset({});
    mOrder = listedHeroes();
    arrangeCards();
}

void VeskHeroOwn::onViewClicked()
{
    mSort->hide();
    // Wraps round, so the last view is followed by the first.
    mState.viewMode = (mState.viewMode + 1) % VeskHeroOneSmall::kViewModes;
    updateViewMode();
}

void VeskHeroOwn::updateViewMode()
{
    mViewIcon->setImage(kViews[mState.viewMode].icon);
    mViewLabel->setText(term(kViews[mState.viewMode].text));
    for (const auto& [index, card] : mHeroCards)
        card->setViewMode(mState.viewMode);
}

// --- A card's two buttons ---

void VeskHeroOwn::openHero(int index)
{
    if (scene)
        scene->showHero(index);
}

void VeskHeroOwn::send_A16019(int index)
{
    // The status has to be flipped first, because the rebuild filters by it; the card then
    // disappears from the list being shown.
    const auto switched = [this, index] {
        flipReserve(index);
        updateHeroListData();
    };
    requestHeroSwitch(index, {.ifLost = {scene.get(), &VeskHeroScene::refresh},
                              .done = {this, switched},
                              .refused = {scene.get(), &VeskHeroScene::refreshAfterNewSlot}}); // it may offer a slot
}
