/*
 * Lists the trons that fit a hero's slot and reports each tap while staying open. setSlot has to
 * run before the popup fills, because the slot kind, the hero and the sort decide the list. Cards
 * are loaded once per fill and kept by their stored position, so a change of sort only places the
 * same cards in a new order.
 */
#include "tron/popups/VeskTronSelect.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Features.h"
#include "core/KeptCards.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hero/HeroRecord.h"
#include "tron/TronOrder.h"

namespace
{
constexpr int kGuideSupport = 330, kGuideBattle = 340, kGuideCard = 360, kGuideClose = 998;
constexpr const char* kSortLabels[] = {"tron_sort_level", "tron_sort_grade", "tron_sort_type"};
} // namespace

// The slot is set before the popup is added, so that filling finds it in place. Callers have to
// expect null if the layout gives no popup.
VeskTronSelect* SharedPopups::tronSelectPopup(Node* owner, int slotKind, int heroIndex)
{
    auto* popup = readLayout<VeskTronSelect>("ccb/hero/VeskTronSelect", owner);
    if (popup)
        popup->setSlot(slotKind, heroIndex);
    popups().addModalPopup(popup);
    return popup;
}

VeskTronSelect::VeskTronSelect() : Popup(tags::VeskTronSelect, kView) {}

void VeskTronSelect::setSlot(int slotKind, int heroIndex)
{
    mSlotKind = slotKind;
    mHeroId = heroIndex < 0 ? -1 : heroAt(heroIndex)("id").id();
    mSortMode = slotKind == kSupportSlot ? kFirstSupportSort : kFirstBattleSort;
    settings().setNumber("tron_select_sort_mode", mSortMode);
    // Each opening starts with the kind's first sort and unscrolled; onExit writes back what the
    // player left.
    settings().setNumber("tron_select_scroll_offset", 0);
}

void VeskTronSelect::bind(Binder& layout)
{
    BIND(layout, mScrollView, mMsg, mCloseButton);
    layout.members("mSort%d", mSort, 1);
    for (Button* sort : mSort)
        sort->setSilent(true);
    layout.members("arrowIcon%d", mArrows, 1);
    layout.members("mSortLabel%d", mSortLabels, 1, Binder::Optional);
    layout.button("onCloseButtonClicked", this, &VeskTronSelect::onCloseButtonClicked);
    layout.button("onSort1Clicked", this, &VeskTronSelect::onSortClicked<0>);
    layout.button("onSort2Clicked", this, &VeskTronSelect::onSortClicked<1>);
    layout.button("onSort3Clicked", this, &VeskTronSelect::onSortClicked<2>);
}

void VeskTronSelect::fill()
{
    for (int n = 0; Label * label : mSortLabels)
        setText(label, term(kSortLabels[n++]));
    updateSortIcon();
    mLoading = shownTrons();
    mCards.clear();
    // Tells a player without any tron from one whose trons just don't fit this slot.
    setText(mMsg, term(storedTrons().empty() ? "msg_no_tron" : "msg_no_tron_available"));
    setShown(mMsg, mLoading.empty());
    // With no card to tap, the tutorial is pointed at the close button instead.
    if (mLoading.empty())
        features::tagForTutorial(mCloseButton, guideScreen(), kGuideClose, -1);
    mLoader->start(static_cast<int>(mLoading.size()), {this, &VeskTronSelect::loadOneTron},
                   {this, &VeskTronSelect::finishLoading});
}

void VeskTronSelect::onExit()
{
    mLoader->stop();
    settings().setNumber("tron_select_sort_mode", mSortMode);
    storePlace(mScrollView, "tron_select_scroll_offset");
    Popup::onExit();
}

void VeskTronSelect::onCloseButtonClicked()
{
    // Has to be set before close, because closed() picks between the exit and the cancel callback
    // by it.
    mClosedByButton = true;
    close();
}

int VeskTronSelect::firstSort() const
{
    return mSlotKind == kBattleSlot ? kFirstBattleSort : kFirstSupportSort;
}

int VeskTronSelect::guideScreen() const
{
    return mSlotKind == kSupportSlot ? kGuideSupport : kGuideBattle;
}

std::vector<int> VeskTronSelect::shownTrons() const
{
    return tronsForSlot(mSlotKind, mHeroId, mSortMode);
}

void VeskTronSelect::updateSortIcon()
{
    // Each button owns two modes in a row, the even one descending and the odd one ascending. This
    // needs a first sort that is a multiple of six: starting from 6, button 1 owns 8 and 9, and
    // both give 1 here.
    chooseSwitch(mSort, mSortMode / 2 % kSortButtons);
    for (int button = 0; button < kSortButtons; ++button) {
        setTitle(mSort[button], term(sortTitle(firstSort() + 2 * button)));
        setShown(mArrows[button], mSortMode / 2 % kSortButtons == button);
        mArrows[button]->setRotation(mSortMode % 2 ? 180 : 0);
    }
}

// The first press sorts descending, the next ascending, and so on in turn: with a first sort of 0,
// button 2 gives 4, 5, then 4 again.
template <int button> void VeskTronSelect::onSortClicked()
{
    const int descending = firstSort() + 2 * button;
    mSortMode = mSortMode == descending ? descending + 1 : descending;
    updateSortIcon();
    placeCards();
}

void VeskTronSelect::loadOneTron(int position)
{
    // mLoading is fixed by fill, so pressing a sort button while cards load doesn't shift the
    // positions. With {4, 1}, position 0 puts the card of tron 4 into mCards[4].
    const int index = mLoading[position];
    if (VeskTronOne* card = VeskTronOne::cached(index)) {
        card->setChoice({this, &VeskTronSelect::onSelectTron});
        features::tagForTutorial(card->tutorialTarget(), guideScreen(), kGuideCard, index + 1);
        mCards[index] = card;
    }
}

void VeskTronSelect::finishLoading()
{
    placeCards();
    keptCards().updateTronData(false);
}

void VeskTronSelect::placeCards()
{
    std::vector<Node*> cells;
    for (const int index : shownTrons())
        if (const auto card = mCards.find(index); card != mCards.end())
            cells.push_back(card->second);
    placeStrip(mScrollView, cells, {.gap = 5, .after = 5, .y = 20});
}

// Only reports the id. The frame is drawn by markSelectedID, which whoever gets the id has to
// call.
void VeskTronSelect::onSelectTron(VeskTronOne* card)
{
    playSound("sound_tron_mount");
    mSelect(card->tronId());
}

void VeskTronSelect::markSelectedID(int64_t id)
{
    for (const auto& [index, card] : mCards)
        card->setFrameVisible(id != 0 && card->tronId() == id);
    if (id > 0)
        features::tagForTutorial(mCloseButton, guideScreen(), kGuideClose, -1);
}
