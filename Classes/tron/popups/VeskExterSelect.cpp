/*
 * Offers the exters for one tron, narrowed by a grade button. Each fill or button press works out
 * the matching indexes, empties the strip and lets the loader make the cards before they are
 * placed. `subject` has to hold the tron's id before the popup fills.
 */
#include "tron/popups/VeskExterSelect.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/VeskSound.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "tron/TronOrder.h"

VeskExterSelect::VeskExterSelect() : Popup(tags::VeskExterSelect, kView)
{
    subject = -1;
}

void VeskExterSelect::bind(Binder& layout)
{
    BIND(layout, mScrollView, mNoExterMsg);
    layout.members("mSort%d", mSort, 1);
    for (Button* sort : mSort)
        sort->setSilent(true);
    layout.button("onCloseButtonClicked", this, &VeskExterSelect::close);
    // Buttons count from 1 and grades from 0, so the first button gives 0, which shows all.
    layout.button("onSort1Clicked", this, &VeskExterSelect::onSortClicked<0>);
    layout.button("onSort2Clicked", this, &VeskExterSelect::onSortClicked<1>);
    layout.button("onSort3Clicked", this, &VeskExterSelect::onSortClicked<2>);
}

void VeskExterSelect::onExit()
{
    mLoader->stop();
    Popup::onExit();
}

template <int grade> void VeskExterSelect::onSortClicked()
{
    mGrade = grade;
    updateExterListData();
}

void VeskExterSelect::updateExterListData()
{
    chooseSwitch(mSort, mGrade);
    mShownIndexes = extersForTron(tronIndexOf(subject), mGrade);
    // The strip is placed once without cards, so that those of the previous grade don't stay while
    // the new ones load.
    mCards.clear();
    placeCards();
    setShown(mNoExterMsg, mShownIndexes.empty());
    mLoader->start(static_cast<int>(mShownIndexes.size()), {this, &VeskExterSelect::loadOneExter},
                   {this, &VeskExterSelect::placeCards});
}

void VeskExterSelect::loadOneExter(int position)
{
    // With mShownIndexes of {2, 5}, position 1 loads the exter stored at 5.
    const int index = mShownIndexes[position];
    if (auto* card = VeskExterOne::make(index, {this, &VeskExterSelect::onSelectExter})) {
        card->setDisableIcon(!storedExters().at(index).at("installable").flag());
        mCards.emplace_back(card);
    }
}

void VeskExterSelect::placeCards()
{
    placeStrip(mScrollView, {mCards.begin(), mCards.end()}, {.gap = 5, .after = 5, .y = 10});
}

void VeskExterSelect::onSelectExter(VeskExterOne* card)
{
    playSound("sound_tron_mount");
    mSelect(card->exterId());
    // Comes last, since removal can release the popup and its card.
    removeFromParent();
}
