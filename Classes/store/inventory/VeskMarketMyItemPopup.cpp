/*
 * Asks how an owned item is to be used and hands the answer to ItemUse. show() picks one of four
 * layouts from the item's kind, stores the item and the reload callback in the popup and adds it
 * as a modal one. fill() draws from that stored item and adds cost rows for pieces and for boxes
 * that take materials, so its conditions have to agree with those in layoutOf(). The buttons close
 * the popup first and then run use(), which passes the reload callback on.
 */
#include "store/inventory/VeskMarketMyItemPopup.h"

#include "bases/Reward.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/Catalogue.h"
#include "store/Showpieces.h"
#include "store/inventory/ItemUse.h"

namespace
{
/// A random box that is opened one at a time.
constexpr int kBreachChargeId = 123;

bool isInvitation(int id)
{
    // The id 505 lies between the two ranges and is not an invitation: 504 and 506 pass, 505 does
    // not.
    return (id >= 501 && id <= 504) || (id >= 506 && id <= 508);
}

bool takesMaterials(const Item& item)
{
    // Both layoutOf() and fill() rely on this test, so a box gets material rows exactly when it
    // got the layout chosen for them.
    return item.is(Item::kRandomBox) && item.id != kBreachChargeId && item.needsMaterials();
}
} // namespace

const char* VeskMarketMyItemPopup::layoutOf(const Item& item)
{
    if (item.is(Item::kPieces))
        return "ccb/VeskMarketMyItemPopup2btnExchange";
    // A box that takes materials would also pass the random box test below, so it has to be caught
    // before it.
    if (takesMaterials(item))
        return "ccb/VeskMarketMyItemPopup2btnCost";
    // A cube gets the third button only from two owned up, since with one "all" would mean the
    // same as a single use. Box 123 is left out because it is opened one at a time.
    const bool canUseAll = item.is(Item::kGold) || item.is(Item::kMineral) || item.is(Item::kElements) ||
                           (item.is(Item::kRandomBox) && item.id != kBreachChargeId) ||
                           (item.type == Item::kCube && item.owned() > 1);
    return canUseAll ? "ccb/VeskMarketMyItemPopup3btn" : "ccb/VeskMarketMyItemPopup";
}

void VeskMarketMyItemPopup::show(const Item& item, const Callback<>& reload)
{
    auto* popup = readLayout<VeskMarketMyItemPopup>(layoutOf(item));
    if (!popup)
        return;
    // The item has to be in place before the popup is drawn, because fill() and the button
    // handlers read nothing else.
    popup->mItem = item;
    popup->mReload = reload;
    features::tagForTutorial(popup->mButtonConfirm, 632, 631, item.id);
    popups().addModalPopup(popup);
}

template <int row> void VeskMarketMyItemPopup::onCostItemTipClicked()
{
    showItemTooltip(mCostIcon[row], materialOf(row));
}

template <int row> void VeskMarketMyItemPopup::onExchangeItemTipClicked()
{
    // Row 0 is the pieces themselves, row 1 the whole they make, whose id stands in the field
    // "value".
    showItemTooltip(mCostIcon[row], row == 0 ? mItem.id : mItem.field("value").number());
}

void VeskMarketMyItemPopup::bind(Binder& layout)
{
    using Self = VeskMarketMyItemPopup;
    BIND(layout, mMsg, mMsgDesc, mItemImg, mButtonConfirm, mDailyEvent);
    // One class serves all four layouts, so the second use button and the cost rows are optional.
    BIND_OPTIONAL(layout, mButtonExt);
    layout.members("mCostItemNode%d", mCostItemNode, 1, Binder::Optional);
    layout.members("mCostIcon%d", mCostIcon, 1, Binder::Optional);
    layout.members("mItem%dCost", mItemCost, 1, Binder::Optional);
    layout.members("mItem%dHave", mItemHave, 1, Binder::Optional);
    layout.button("onButtonConfirmClicked", this, &Self::onButtonConfirmClicked);
    layout.button("onButtonExtClicked", this, &Self::onButtonExtClicked);
    layout.button("onButtonCancelClicked", this, &Self::onButtonCancelClicked);
    // The layout counts its rows from 1 and the code from 0: button 1 calls the handler for row 0.
    layout.button("onCostItem1TipButtonClicked", this, &Self::onCostItemTipClicked<0>);
    layout.button("onCostItem2TipButtonClicked", this, &Self::onCostItemTipClicked<1>);
    layout.button("onCostItem3TipButtonClicked", this, &Self::onCostItemTipClicked<2>);
    layout.button("onExchangeItem1TipButtonClicked", this, &Self::onExchangeItemTipClicked<0>);
    layout.button("onExchangeItem2TipButtonClicked", this, &Self::onExchangeItemTipClicked<1>);
}

// --- Drawing ---

void VeskMarketMyItemPopup::fill()
{
    const bool isCube = mItem.type == Item::kCube;
    setText(mMsg, filled(mItem.field("msg_item_use"), {{"{{item}}", mItem.field("name")}}));
    setText(mMsgDesc, mItem.field("desc"));
    setImage(mItemImg, Terms::getMyItemMediumImagePath(mItem.id));
    // Being used at once outranks being a cube here. The title then says "all", which agrees with
    // onButtonConfirmClicked() running use<true>.
    setTitle(mButtonConfirm, term(mItem.is(Item::kUsedAtOnce) ? "button_item_use_all"
                                  : isCube                    ? "button_extract_cube"
                                                              : "button_confirm"));
    setTitle(mButtonExt, term(isCube ? "button_extract_cube_all" : "button_item_use_all"));
    mDailyEvent->offer(isInvitation(mItem.id));
    if (mItem.is(Item::kPieces))
        showExchange();
    else if (takesMaterials(mItem))
        showMaterials();
}

int VeskMarketMyItemPopup::materialOf(int row) const
{
    // Row 0 reads "need_item_id1", row 2 reads "need_item_id3".
    return mItem.field(format("need_item_id%d", row + 1)).number();
}

void VeskMarketMyItemPopup::showMaterials()
{
    for (int row = 0; row < kRows; ++row) {
        // An empty id hides its row, but the loop goes on, so a later row is still drawn after a
        // gap.
        const bool isNeeded = !mItem.field(format("need_item_id%d", row + 1)).empty();
        setShown(mCostItemNode[row], isNeeded);
        if (!isNeeded)
            continue;
        const int needed = mItem.field(format("need_item_num%d", row + 1)).number();
        const int64_t owned = Item(materialOf(row)).owned();
        setImage(mCostIcon[row], DataItem::getItemPath(materialOf(row)));
        setText(mItemCost[row], "/" + std::to_string(needed));
        setText(mItemHave[row], std::to_string(owned));
        // One short row is enough to turn the confirm button off, and no later row turns it on
        // again. With 2 owned of 3 needed the row reads "2" and "/3" and is marked. A needed
        // number of 0 also counts as not met.
        if (owned < needed || needed == 0) {
            setEnabled(mButtonConfirm, false);
            setAlarmed(mItemCost[row]);
        }
    }
}

void VeskMarketMyItemPopup::showExchange()
{
    // For pieces the field "level" holds how many of them make one whole.
    const int needed = mItem.field("level").number();
    setImage(mCostIcon[0], DataItem::getItemPath(mItem.id));
    setText(mItemCost[0], "/" + std::to_string(needed));
    setText(mItemHave[0], std::to_string(mItem.owned()));
    if (mItem.owned() < needed)
        setAlarmed(mItemCost[0]);
    setImage(mCostIcon[1], DataItem::getItemPath(mItem.field("value").number()));
    // Whole division drops the rest: 25 pieces at 10 each give "X2". A needed number of 0 gives
    // "X0" instead of a division by zero.
    setText(mItemHave[1], "X" + std::to_string(needed > 0 ? mItem.owned() / needed : 0));
    // The second row is what comes out of the exchange, so it has no cost to show.
    setShown(mItemCost[1], false);
}

// --- The answer ---

template <bool all> void VeskMarketMyItemPopup::use()
{
    // A hero item takes the way of goHeroNew() and sends no use request from here, so `all` has no
    // effect on it.
    auto* use = create<ItemUse>(mItem.id, mReload);
    if (mItem.type == Item::kHeroItem)
        use->goHeroNew();
    else
        use->requestItemUse(all);
}

void VeskMarketMyItemPopup::onButtonConfirmClicked()
{
    closeThen(this,
              mItem.is(Item::kUsedAtOnce) ? &VeskMarketMyItemPopup::use<true> : &VeskMarketMyItemPopup::use<false>);
}

void VeskMarketMyItemPopup::onButtonExtClicked()
{
    closeThen(this, &VeskMarketMyItemPopup::use<true>);
}
