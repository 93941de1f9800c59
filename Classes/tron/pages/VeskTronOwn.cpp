/*
 * Shows the stored trons as cards in a strip of two rows, with three views and sort orders that
 * belong to them. A fresh list goes through the loader card by card, and finishLoading then sorts
 * and places the cards; a change of view or order places the loaded cards again. View, order and
 * scroll place are stored when the page is left. A tap on a card opens its tron or offers to sell
 * it, and a sale or an unlocked slot ends in a request for a fresh list.
 */
#include "tron/pages/VeskTronOwn.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Features.h"
#include "core/KeptCards.h"
#include "core/ListedIds.h"
#include "core/Offers.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hero/HeroRecord.h"
#include "tron/TronOrder.h"
#include "tron/TronRequests.h"

#include <algorithm>

namespace
{
/// Two rows of different lengths as the cells of one strip; blanks fill the shorter one up.
std::vector<Node*> inTwoRows(const std::vector<Node*>& upper, const std::vector<Node*>& lower)
{
    std::vector<Node*> cells;
    // The cells go column by column: A, B, C above and D below become A, D, B, blank, C, blank.
    for (size_t column = 0; column < std::max(upper.size(), lower.size()); ++column) {
        for (const std::vector<Node*>* row : {&upper, &lower}) {
            cells.push_back(column < row->size() ? (*row)[column] : create<Node>());
            // The first card sets the size for the blanks too. With both rows empty the loop never
            // runs, so front() always has a card to return.
            cells.back()->setContentSize((upper.empty() ? lower : upper).front()->contentSize());
        }
    }
    return cells;
}
} // namespace

VeskTronOwn::VeskTronOwn()
    : HeroPage(kView), mViewMode(settings().number("tron_view_mode")),
      mSortMode(settings().number("tron_own_sort_mode"))
{
    // A stored number out of range falls back to a valid one. The view is put right first because
    // the first sort mode depends on it.
    if (mViewMode < 0 || mViewMode >= kViews)
        mViewMode = kAll;
    if (mSortMode < 0 || mSortMode >= kSortModes)
        mSortMode = firstSortOf(mViewMode);
}

int VeskTronOwn::firstSortOf(int view)
{
    // Sort modes are numbered through all the views, and each view starts at a number of its own.
    return view == kBattle ? kFirstBattleSort : view == kSupport ? kFirstSupportSort : kFirstWearerSort;
}

void VeskTronOwn::bind(Binder& layout)
{
    BIND(layout, mScrollView, mTronOwnContent, mMsg, mSortIcon1, mSortButtons1, mSortButtons2);
    restorePlace(mScrollView, "tron_own_scroll_offset"); // once: the scene forgets it when the shop covers it
    BIND_OPTIONAL(layout, mDescPopup, mButtonTronMakeNode, mButtonTronMake, mButtonTronUnlock);
    layout.members("mMode%d", mMode);
    layout.members("mSort_%d", mSort);
    std::ranges::reverse(mSort); // the layout numbers them from the last
    layout.member("mSort_7", mWearerSort[0]);
    layout.member("mSort_6", mWearerSort[1]);
    layout.button("onMode0Clicked", this, &VeskTronOwn::onModeClicked<kAll>);
    layout.button("onMode1Clicked", this, &VeskTronOwn::onModeClicked<kBattle>);
    layout.button("onMode2Clicked", this, &VeskTronOwn::onModeClicked<kSupport>);
    layout.button("onSort1Clicked", this, &VeskTronOwn::onSort1Clicked);
    layout.button("onSortButtonClicked1", this, &VeskTronOwn::onSortButtonClicked<0>);
    layout.button("onSortButtonClicked2", this, &VeskTronOwn::onSortButtonClicked<1>);
    layout.button("onSortButtonClicked3", this, &VeskTronOwn::onSortButtonClicked<2>);
    layout.button("onSortButtonClicked4", this, &VeskTronOwn::onSortButtonClicked<3>);
    layout.button("onSortButtonClicked5", this, &VeskTronOwn::onSortButtonClicked<4>);
    layout.button("onSortButtonClicked6", this, &VeskTronOwn::onSortButtonClicked<5>);
    layout.button("onButtonTronUnlockClicked", this, &VeskTronOwn::onButtonTronUnlockClicked);
}

void VeskTronOwn::fill()
{
    setShown({mDescPopup, mButtonTronMakeNode}, false);
    setEnabled(mButtonTronMake, false);
    setEnabled(mButtonTronUnlock, true);
    updateControls();
    updateTronListData();
    if (scene) {
        constexpr int kGuideScreen = 341, kGuideHome = 999, kGuideAssembly = 802;
        features::tagForTutorial(findNamed(scene, "mHome"), kGuideScreen, kGuideHome, -1);
        features::tagForTutorial(scene->subTab(1), kGuideScreen, kGuideAssembly, -1);
    }
}

void VeskTronOwn::onExit()
{
    // The loader calls back into this page, so it is stopped before the page goes.
    mLoader->stop();
    settings().setNumber("tron_own_sort_mode", mSortMode);
    storePlace(mScrollView, "tron_own_scroll_offset");
    settings().setNumber("tron_view_mode", mViewMode);
    // The id is static and would still be set on the next visit.
    VeskTronOne::mNewTronID = 0;
    HeroPage::onExit();
}

// --- Views and orders ---

void VeskTronOwn::updateControls()
{
    setShown(mSortButtons1, false);
    setShown(mSortButtons2, false);
    chooseTab(mMode, mViewMode);
    setImage(mSortIcon1, mViewMode == kAll ? "img/icon/i-tron-assign-no.png" : "img/icon/i-tron-type-desc.png");
    const int first = firstSortOf(mViewMode);
    chooseSwitch(mWearerSort, mSortMode % 2); // also of a mode that belongs to another view
    // The button is the distance of the mode from the first one of this view.
    chooseSwitch(mSort, mSortMode - first);
    if (mViewMode != kAll)
        for (int choice = 0; choice < kEffectButtons; ++choice)
            setTitle(mSort[choice], term(sortTitle(first + choice)));
}

void VeskTronOwn::onSort1Clicked()
{
    if (Node* panel = mViewMode == kAll ? mSortButtons2 : mSortButtons1)
        panel->setVisible(!panel->isVisible());
}

template <int choice> void VeskTronOwn::onSortButtonClicked()
{
    // A button that reaches past the last mode keeps the current one; arrange still runs, which
    // rewinds the strip and closes the panels.
    const int mode = firstSortOf(mViewMode) + choice;
    arrange(mViewMode, mode < kSortModes ? mode : mSortMode);
}

void VeskTronOwn::arrange(int view, int sortMode)
{
    mViewMode = view;
    mSortMode = sortMode;
    // placeStrip keeps the scroll place, so a new arrangement has to be sent back to its start
    // here.
    mScrollView->setOffset({});
    updateControls();
    updateTronByViewMode();
}

// --- The list ---

void VeskTronOwn::updateTronListData()
{
    // Set up again on each refresh; a change in the ids of the stored trons then runs this method
    // once more.
    mTrons.watch([] { return idsOf(storedTrons()); }, {this, &VeskTronOwn::updateTronListData});
    const int count = storedTrons().size();
    setShown(mMsg, count == 0);
    setText(mTronOwnContent, format("%d/%d", count, store(kTronSlots).integer()));
    mScrollView->removeAllChildren();
    // One empty place per tron must exist before the loader starts, since loadOneTron writes by
    // index.
    mCards.assign(count, nullptr);
    bool cached = true;
    // Stays true when keptCards knows each tron, and also when there is none; a single unknown one
    // makes it false.
    for (const JsonView tron : storedTrons())
        cached = cached && keptCards().checkTronData(tron("id").id()) != 0;
    mLoader->start(count, {this, &VeskTronOwn::loadOneTron}, {this, &VeskTronOwn::finishLoading}, cached);
}

void VeskTronOwn::loadOneTron(int index)
{
    // An assignment and not a comparison: a card that can't be had stays null, gets no taps and is
    // passed over by cardsOf.
    if ((mCards[index] = VeskTronOne::cached(index)))
        mCards[index]->setTaps({this, &VeskTronOwn::openTron}, {this, &VeskTronOwn::showSellTron});
}

void VeskTronOwn::finishLoading()
{
    keptCards().updateTronData(true);
    updateTronByViewMode();
}

std::vector<Node*> VeskTronOwn::cardsOf(bool support) const
{
    // These indexes come from the stored list as it is now, which may be longer than when mCards
    // was filled, hence the check against its size below.
    std::vector<int> trons = tronsOfKind(support);
    if (mViewMode == kAll)
        sortByWearer(trons, mSortMode);
    else
        sortByEffect(trons, mSortMode);
    std::vector<Node*> cards;
    for (const size_t index : trons)
        if (index < mCards.size() && mCards[index])
            cards.push_back(mCards[index]);
    return cards;
}

void VeskTronOwn::updateTronByViewMode()
{
    // The view of all trons puts the support ones in the upper row and the others in the lower.
    // The other two views hand over one sorted list, which the strip spreads over its two rows.
    const std::vector<Node*> cells =
        mViewMode == kAll ? inTwoRows(cardsOf(true), cardsOf(false)) : cardsOf(mViewMode == kSupport);
    placeStrip(mScrollView, cells, {.rows = 2, .rowGap = 10, .after = 8, .y = 0, .keepsPlace = true});
}

// --- What the player does with a tron ---

void VeskTronOwn::openTron(VeskTronOne* card)
{
    if (!scene)
        return;
    // Set before either way on, because the tron's page reads its index from the scene.
    scene->tronIndex = card->tronIndex();
    if (heroList().empty()) // its screen shows who wears it
        scene->requestPage(VeskHeroScene::kManageTron, requestHeroList);
    else
        scene->showTron(card->tronIndex());
}

void VeskTronOwn::showSellTron(VeskTronOne* card)
{
    const Tron tron = tronAt(card->tronIndex());
    // The id is copied, as the card and its position may have changed by the time the player
    // agrees.
    offerTronPrice(tron, {this, [this, id = tron.id] { sellTron(id, {this, &VeskTronOwn::send_A16100}); }});
}

void VeskTronOwn::onButtonTronUnlockClicked()
{
    // The callback is in place before the request goes out, so the answer finds it.
    offers().setTronUnlockCallback({this, &VeskTronOwn::send_A16100});
    offers().send_A16116();
}

void VeskTronOwn::send_A16100()
{
    requestTronList({this, &VeskTronOwn::updateTronListData});
}
