/*
 * Shows the owned items of the chosen tab as a strip of cells and answers a touch on one. The
 * first fill and each reload fetch the inventory; the reply is stored, and the list is then built
 * from the store, so changing tabs needs no request. A touched cell calls back here, and the
 * item's kind decides between a description, the extraction of a chip and the popup for its use.
 */
#include "store/inventory/VeskMarketMyItem.h"

#include "bases/Lists.h"
#include "bases/Tabs.h"
#include "core/Dialogs.h"
#include "core/KeptCards.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "engine/layouts/Layout.h"
#include "store/inventory/ChipExtraction.h"
#include "store/inventory/VeskMarketMyItemOne.h"
#include "store/inventory/VeskMarketMyItemPopup.h"

#include <algorithm>

namespace
{
// Weak, so that this pointer does not keep a closed list alive. One that still exists may have
// left the stage, which is why current also asks whether it is running.
Weak<VeskMarketMyItem> gCurrent;
}

VeskMarketMyItem* VeskMarketMyItem::current()
{
    return gCurrent && gCurrent->isRunning() ? gCurrent.get() : nullptr;
}

template <int tab> void VeskMarketMyItem::onSortClicked()
{
    mTab = tab;
    // Tabs count from 1, the buttons in mSort from 0.
    chooseTab(mSort, mTab - 1);
    // Another tab starts from its beginning, whereas a reloaded list keeps its place.
    createList(0);
}

void VeskMarketMyItem::bind(Binder& layout)
{
    BIND(layout, mScroll);
    layout.members("mSort%d", mSort, 1);
    layout.button("onSort1Clicked", this, &VeskMarketMyItem::onSortClicked<1>);
    layout.button("onSort2Clicked", this, &VeskMarketMyItem::onSortClicked<2>);
    layout.button("onSort3Clicked", this, &VeskMarketMyItem::onSortClicked<3>);
    layout.button("onSort4Clicked", this, &VeskMarketMyItem::onSortClicked<4>);
}

void VeskMarketMyItem::fill()
{
    gCurrent = this;
    chooseTab(mSort, mTab - 1);
    sendOwnItem();
}

void VeskMarketMyItem::onExit()
{
    mScroll->removeAllChildren(); // the cells go back to the state store's cache
    Screen::onExit();
}

void VeskMarketMyItem::sendOwnItem()
{
    // Not kept by the request, because onRecvPacket stores the inventory itself, sorted and
    // without duplicates.
    requestInventory({this, &VeskMarketMyItem::onRecvPacket}, {.keep = false});
}

void VeskMarketMyItem::onRecvPacket(const Reply& reply)
{
    keepInventory(reply("inventory"));
    createList(true);
}

std::vector<int> VeskMarketMyItem::shownItems() const
{
    constexpr int kFindsTab = 3;
    std::vector<int> ids;
    // Records with a number of 0 stay in the store but get no cell.
    for (const JsonView record : store("C14000.inventory"))
        if (record("number").number() != 0 && Item(record("id").integer()).field("tab").number() == mTab)
            ids.push_back(record("id").integer());
    std::ranges::sort(ids);
    // This tab puts the highest ids first: 12, 40 and 35 are shown as 40, 35, 12.
    if (mTab == kFindsTab)
        std::ranges::reverse(ids);
    return ids;
}

void VeskMarketMyItem::createList(bool keepsPlace)
{
    std::vector<Node*> cells;
    for (const int id : shownItems()) {
        // The cast gives null for no node as well as for one of another class; such an item is
        // left out of the strip.
        if (auto* cell = dynamic_cast<VeskMarketMyItemOne*>(keptCards().getItemNode(id))) {
            cell->show(Item(id), this);
            cells.push_back(cell);
        }
    }
    placeStrip(mScroll, cells, {.rows = 2, .y = 0, .keepsPlace = keepsPlace});
}

void VeskMarketMyItem::popupItemUse(int itemId)
{
    // A further touch while a popup is open must not start a second use.
    if (popups().hasPopup())
        return;
    const Item item(itemId);
    const Callback<> reload(this, &VeskMarketMyItem::sendOwnItem);
    if (item.isOnlyDescribed())
        commonPopup1({.body = item.field("desc")});
    else if (item.isSkillChip())
        create<ChipExtraction>(itemId, reload)->offer();
    else
        VeskMarketMyItemPopup::show(item, reload);
}
