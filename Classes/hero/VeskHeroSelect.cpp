/*
 * Shows a row of hero cards from which the player picks one for a given purpose, next to the hero
 * who holds the post now. Filling the popup schedules the loading: the heroes are sorted and
 * filtered into a list of positions, their cards are taken from the shared cache one by one, and
 * the row is laid out. Sorting again only rearranges the loaded cards. A pick closes the popup and
 * then reports the hero's id.
 */
#include "hero/VeskHeroSelect.h"

#include "bases/Fill.h"
#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Features.h"
#include "core/KeptCards.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "engine/layouts/Layout.h"
#include "hero/roster/RosterOrder.h"

#include <algorithm>

namespace
{
constexpr float kGap = 8, kRoomBehind = 48, kRoomOfCurrentHero = 230, kBesideCurrentHero = 20;
constexpr int kGovernorScreen = 110, kCommanderScreen = 403, kFreeHeroGuide = 301, kBusyHeroGuide = 302;
} // namespace

VeskHeroSelect* SharedPopups::heroSelectPopup(Node* owner, int sortKey)
{
    auto* popup = readLayout<VeskHeroSelect>("ccb/hero/VeskHeroSelect", owner);
    if (!popup)
        return nullptr;
    popup->setSortKey(sortKey);
    popups().addModalPopup(popup);
    return popup;
}

VeskHeroSelect::VeskHeroSelect() : Popup(tags::VeskHeroSelect, kView), mLoader(create<ListLoader>()) {}

void VeskHeroSelect::bind(Binder& layout)
{
    BIND(layout, mScrollView, mCurHero, mMountMark, mMsgEmpty);
    layout.members("mMode%d", mMode);
    layout.button("onMode0Clicked", this, &VeskHeroSelect::onModeClicked<VeskHeroOneSmall::kBasic>);
    layout.button("onMode1Clicked", this, &VeskHeroSelect::onModeClicked<VeskHeroOneSmall::kStats>);
    layout.button("onMode2Clicked", this, &VeskHeroSelect::onModeClicked<VeskHeroOneSmall::kTrons>);
    layout.button("onCloseClicked", this, &VeskHeroSelect::onCloseClicked);
    mSort = create<HeroSortMenu>(Callback<>(this, &VeskHeroSelect::sorted));
    mSort->bind(layout);
}

void VeskHeroSelect::fill()
{
    chooseTab(mMode, mViewMode);
    mSort->hide();
    // Put off rather than run here, because the filter reads the purpose and the current and
    // excluded heroes, which an opener can set only once it has the popup.
    scheduleOnce(&VeskHeroSelect::loadHeroes, 0);
}

void VeskHeroSelect::onExit()
{
    // The cards are the cache's, and may stand in another list before this one is seen again.
    mLoader->stop();
    mScrollView->removeAllChildren();
    // Otherwise setViewMode and arrangeCards would still reach cards that may by now belong to
    // another list.
    mHeroCards.clear();
    Popup::onExit();
}

// --- Who may be picked ---

void VeskHeroSelect::setCurHeroID(int id)
{
    mCurHeroId = id;
    // Id 0 means that nobody holds the post. An id that isn't in the hero list is treated the
    // same, through a negative index.
    const int index = id == 0 ? -1 : heroIndexOf(id);
    mMountMark->setVisible(index >= 0);
    mCurHero->setVisible(index >= 0);
    mCurHero->setHeroButtonEnabled(false);
    mCurHero->changeMountedView(true);
    mCurHero->setSource(VeskHeroOneSmall::kOwnHero, index);
    mCurHero->updateData();

    // With a current hero the row gives up the card's width and a gap: 210 + 20 takes a row of
    // 1000 down to 770. Without one it moves left by 230 into the free room. Both start from the
    // present geometry, so call this once per popup.
    const Size window = mScrollView->viewSize();
    if (index >= 0)
        mScrollView->setViewSize({window.width - mCurHero->contentSize().width - kBesideCurrentHero, window.height});
    else
        setX(mScrollView, mScrollView->position().x - kRoomOfCurrentHero);
    // Worked out after the row has been resized or moved, so that the message is centred on its
    // final place.
    setX(mMsgEmpty, mScrollView->position().x + mScrollView->viewSize().width / 2);
}

void VeskHeroSelect::setUnableHeroID(int slot, int id)
{
    // A slot outside the array is ignored.
    if (slot >= 0 && slot < std::ssize(mUnableHeroIds))
        mUnableHeroIds[slot] = id;
}

bool VeskHeroSelect::isSelectableHeroID(int id, HeroStatus status) const
{
    // The present holder and heroes in reserve or on an expedition are out for every purpose.
    if (id == mCurHeroId || status == HeroStatus::Reserve || status == HeroStatus::Expedition)
        return false;
    // Counts only for expeditions and transfers; the other purposes go by status alone.
    const bool excluded = std::ranges::count(mUnableHeroIds, id) > 0;
    switch (purpose) {
    case kFleet:
        return status != HeroStatus::Planet && status != HeroStatus::Research;
    case kGovernor:
    case kHyperResearch:
        return status != HeroStatus::Fleet;
    case kGift:
        return true;
    case kExpedition:
        return status == HeroStatus::Ready && !excluded;
    case kTransfer:
        return !excluded;
    default:
        return false;
    }
}

std::vector<int> VeskHeroSelect::selectableHeroes() const
{
    std::vector<int> order = rosterOrder(heroList(), mSort->key(), kSelectWeights);
    // The entries are positions in the hero list, not ids, and erasing keeps their sorted order.
    std::erase_if(order, [this](int index) {
        return !isSelectableHeroID(heroAt(index)("id").integer(), heroStatus(heroAt(index)));
    });
    return order;
}

// --- The row ---

void VeskHeroSelect::loadHeroes(float)
{
    mListIndexes = selectableHeroes();
    mMsgEmpty->setVisible(mListIndexes.empty());
    // One hero that fails the check makes this false; an empty list makes it true.
    const bool cached = std::ranges::all_of(
        mListIndexes, [](int index) { return keptCards().checkHeroData(heroAt(index)("id").id()); });
    mLoader->start(static_cast<int>(mListIndexes.size()), {this, &VeskHeroSelect::loadOneHero},
                   {this, &VeskHeroSelect::arrangeCards}, cached);
}

void VeskHeroSelect::loadOneHero(int place)
{
    const int index = mListIndexes[place];
    auto* card = dynamic_cast<VeskHeroOneSmall*>(keptCards().getHeroNode(heroAt(index)("id").id()));
    // A hero without a card leaves a gap in the row, which arrangeCards closes by skipping him.
    if (!card)
        return;
    // The card may still hang in another list. Its source is set before its handlers because
    // setHandlers reads the stored record.
    card->removeFromParent();
    card->setSource(VeskHeroOneSmall::kOwnHero, index);
    card->setViewMode(mViewMode);
    card->setHandlers({this, &VeskHeroSelect::onSelectHero});
    if (purpose == kGovernor || purpose == kFleet)
        features::tagForTutorial(card->tutorialTarget(), purpose == kFleet ? kCommanderScreen : kGovernorScreen,
                                 heroStatus(heroAt(index)) == HeroStatus::Ready ? kFreeHeroGuide : kBusyHeroGuide,
                                 index + 1);
    // A first place until arrangeCards lays out the row: with cards 210 wide, place 0 stands at 8
    // and place 2 at 8 + 2 * 218 = 444.
    card->setPosition(kGap + static_cast<float>(place) * (card->contentSize().width + kGap), 0);
    mScrollView->addChild(card);
    // Keyed by position in the hero list, not by place in the row, so that a new order finds the
    // same cards.
    mHeroCards[index] = card;
}

void VeskHeroSelect::arrangeCards()
{
    std::vector<Node*> cards;
    for (const int index : mListIndexes)
        if (const auto card = mHeroCards.find(index); card != mHeroCards.end())
            cards.push_back(card->second);
    placeStrip(mScrollView, cards, {.gap = kGap, .after = kRoomBehind});
}

void VeskHeroSelect::sorted()
{
    // Sorting by one of these keys also turns on the stats view, where the compared figures can be
    // seen.
    if (mSort->key() <= kSortByDefence)
        setViewMode(VeskHeroOneSmall::kStats);
    mListIndexes = selectableHeroes();
    arrangeCards();
}

void VeskHeroSelect::setViewMode(int mode)
{
    // Choosing the current mode again does nothing, so the cards don't replay their reveal. Cards
    // loaded later take mViewMode in loadOneHero.
    if (std::exchange(mViewMode, mode) == mode)
        return;
    chooseTab(mMode, mode);
    mCurHero->setViewMode(mode);
    for (const auto& [index, card] : mHeroCards)
        card->setViewMode(mode);
}

void VeskHeroSelect::onSelectHero(int index)
{
    // Leaving the parent may drop the last other reference to the popup, yet its members are still
    // used below. The callback runs last, when the popup is already gone from the screen.
    const Ref<VeskHeroSelect> held = this;
    mSelectedHeroId = heroAt(index)("id").integer();
    removeFromParent();
    mPickedId(mSelectedHeroId);
}
