/*
 * Shows the exters that no tron carries as a strip of cards, turns their order round, and destroys
 * one after a confirmation. Each refresh reads the free indexes, builds the cards through the
 * loader and lays them out when it finishes, while a change of order lays the same cards out
 * again. A destroyed exter leads to a request for a fresh list, which starts the refresh anew.
 */
#include "tron/pages/VeskExterOwn.h"

#include "bases/Lists.h"
#include "core/Dialogs.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "popups/VeskActionPopup.h"
#include "tron/TronOrder.h"

namespace
{
constexpr int kExterDestroyed = 91;
}

VeskExterOwn::VeskExterOwn() : HeroPage(0), mAscending(settings().number("exter_own_sort_mode") == 1) {}

void VeskExterOwn::bind(Binder& layout)
{
    BIND(layout, mScrollView, mMsg, mExterOwn, mSort1, mSortIcon1);
    mSort1->setSilent(true);
    layout.button("onSort1Clicked", this, &VeskExterOwn::onSort1Clicked);
}

void VeskExterOwn::fill()
{
    updateSortIcon();
    // The place is restored before there are cards; placeCards asks the strip to keep it.
    restorePlace(mScrollView, "exter_own_scroll_offset");
    updateExterListData();
}

void VeskExterOwn::onExit()
{
    mLoader->stop();
    // Stored as 1 or 0; the constructor takes a value other than 1 as descending.
    settings().setNumber("exter_own_sort_mode", mAscending);
    storePlace(mScrollView, "exter_own_scroll_offset");
    HeroPage::onExit();
}

void VeskExterOwn::updateSortIcon()
{
    setImage(mSortIcon1, mAscending ? "img/icon/i-exter-asc.png" : "img/icon/i-exter-dsc.png");
}

void VeskExterOwn::updateExterListData()
{
    mShownIndexes = freeExters();
    const int count = static_cast<int>(mShownIndexes.size());
    setText(mExterOwn, format("%s %d, %s %d/%d", term("exter_available").c_str(), count, term("exter_own").c_str(),
                              storedExters().size(), store(kExterSlots).integer()));
    setShown(mMsg, count == 0);
    // The keys are positions in the stored list and may mean other exters after a change, so no
    // card is carried over.
    mCards.clear();
    mScrollView->removeAllChildren();
    mLoader->start(count, {this, &VeskExterOwn::loadOneExter}, {this, &VeskExterOwn::placeCards});
}

void VeskExterOwn::loadOneExter(int position)
{
    const int index = mShownIndexes[position];
    mCards[index] = VeskExterOne::make(index, {this, &VeskExterOwn::onSelectExter});
}

void VeskExterOwn::placeCards()
{
    // Sorts the indexes in place; the cards are found by index, so they needn't be built again.
    sortExters(mShownIndexes, mAscending);
    std::vector<Node*> cells;
    for (const int index : mShownIndexes)
        cells.push_back(mCards[index]);
    placeStrip(mScrollView, cells, {.rows = 2, .y = 8, .keepsPlace = true});
}

void VeskExterOwn::onSort1Clicked()
{
    playSound("sound_touch");
    mAscending = !mAscending;
    updateSortIcon();
    placeCards();
}

void VeskExterOwn::onSelectExter(VeskExterOne* card)
{
    // The id is copied into the callback, which therefore doesn't need the card once the player
    // confirms.
    commonPopup2({.body = term("msg_destroy_parts"),
                  .button0 = term("button_destroy"),
                  .onButton0 = {this, [this, exter = card->exterId()] { send_A16113(exter); }}});
}

void VeskExterOwn::send_A16113(int64_t exterId)
{
    playSound("sound_exter_destroy");
    order("A16113", "/_content/exter_destroy.php", {{"exid", exterId}},
          thenTell(this, {.kind = kExterDestroyed, .then = {this, &VeskExterOwn::send_A16100}}));
}

void VeskExterOwn::send_A16100()
{
    requestTronList({this, &VeskExterOwn::updateExterListData});
}
