/*
 * Draws the stored offer of chips and turns taps into questions, and those into orders for a chip
 * or a renewal. The first fill hides the content and requests the shop; the answer clears the
 * first-load flag and fills again, now from the store. The reply to an order replaces the stored
 * record before anything is redrawn, because drawing reads nothing but the store. For a lost
 * answer each order also hands over a way to fetch the shop and a test that compares the stored
 * state with what was noted before the order.
 */
#include "store/chips/VeskMarketLDShopSkill.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "popups/VeskActionPopup.h"
#include "store/chips/ChipShopState.h"

namespace
{
constexpr int kChipBought = 65;
constexpr int kFaint = 80, kOpaque = 255;

int valueOf(int item)
{
    return DataItem::getDataById(item, "value").number();
}

int renewalsLeft()
{
    return store(kRenewalsLeft).integer();
}
} // namespace

void VeskMarketLDShopSkill::Place::bind(Binder& layout, int number)
{
    layout.row(number, {{"mSkillNode%d", node},
                        {"mSoldOutNode%d", soldOut},
                        {"mImg%d", image},
                        {"mName%d", name},
                        {"mChipButton%d", button},
                        {"mChipIcon%d", shardIcon},
                        {"mChipValue%d", shards},
                        {"mCrystalIcon%d", crystalIcon},
                        {"mCrystalValue%d", crystals}});
}

void VeskMarketLDShopSkill::bind(Binder& layout)
{
    for (int number = 0; Place & place : mPlaces) {
        place.bind(layout, number);
        // The number goes up only here, after the place was bound with it, so a place's nodes and
        // its button handler carry the same number.
        layout.button(format("onChipButton%dClicked", number++), this, &VeskMarketLDShopSkill::onChipButtonClicked);
    }
    BIND(layout, mTime, mOwnChipNum, mRefreshLabel, mRefreshValue, mRefreshButton);
    layout.button("onRefreshButtonClicked", this, &VeskMarketLDShopSkill::onRefreshButtonClicked);
}

// --- Drawing ---

/// All that it shows lies three levels above its places.
Node* VeskMarketLDShopSkill::content() const
{
    constexpr int kLevels = 3;
    Node* node = mPlaces[0].node;
    // The climb ends early at a missing parent, which gives null, or at this screen, so that it
    // never leaves the screen's own tree.
    for (int level = 0; level < kLevels && node && node != this; ++level)
        node = node->parent();
    return node;
}

void VeskMarketLDShopSkill::fill()
{
    // Until the first answer the places hold only what the layout put there, so the content stays
    // out of sight.
    setShown(content(), !mIsFirstLoad);
    if (mIsFirstLoad)
        send_A12860();
    else
        updateData();
}

void VeskMarketLDShopSkill::updateData()
{
    const int left = renewalsLeft(), shards = ChipCounts::stored().shards;
    setText(mRefreshValue, std::to_string(nextRenewalPrice()));
    setText(mRefreshLabel, term("button_refresh") + format("(%d/%d)", left, store(kRenewals).integer()));
    setEnabled(mRefreshButton, left > 0);
    setText(mOwnChipNum, std::to_string(shards));
    // A place's index is also its index in the stored item list. The tap handler and the sold-out
    // test rely on the same match.
    for (int place = 0; place < std::ssize(mPlaces); ++place)
        mPlaces[place].show(store("C12860.item").at(place).integer(), shards);
    // Set up again on each redraw, since a kept reply replaces the record that holds the seconds.
    mRenewal.watch(kNextRenewal, {this, &VeskMarketLDShopSkill::showTime}, requestChipShop,
                   {this, &VeskMarketLDShopSkill::onRecv_C12860});
}

void VeskMarketLDShopSkill::Place::show(int item, int ownedShards) const
{
    setShown(node, item != 0);
    setShown(soldOut, item == 0);
    setEnabled(button, item != 0);
    // There is no chip to look up for item 0, so the name, picture and price keep their last
    // content.
    if (item == 0)
        return;
    setText(name, DataItem::getNameById(item));
    setImage(image, Terms::getMyItemMediumImagePath(item));
    const ChipPrice price = ChipPrice::of(valueOf(item), ownedShards);
    setText(shards, std::to_string(price.shards));
    setText(crystals, std::to_string(price.crystals));
    // A part of the price that is 0 turns faint, except the crystal amount, which vanishes. With a
    // value of 10 and 12 shards owned the price is 10 shards and 0 crystals: the crystal icon is
    // faint and its number can't be seen.
    shardIcon->setOpacity(price.shards > 0 ? kOpaque : kFaint);
    shards->setOpacity(price.shards > 0 ? kOpaque : kFaint);
    crystalIcon->setOpacity(price.crystals > 0 ? kOpaque : kFaint);
    crystals->setOpacity(price.crystals > 0 ? kOpaque : 0);
}

void VeskMarketLDShopSkill::showTime(int seconds)
{
    setText(mTime, waitText(seconds));
}

// --- Questions ---

void VeskMarketLDShopSkill::onChipButtonClicked(Object* sender)
{
    int item = 0;
    for (int place = 0; place < std::ssize(mPlaces); ++place)
        if (sender == mPlaces[place].button.get())
            item = store("C12860.item").at(place).integer();

    // The price is worked out again from the store, by the same rule as the labels, so the dialog
    // doesn't depend on what is drawn.
    const int owned = ChipCounts::stored().shards, value = valueOf(item);
    const ChipPrice price = ChipPrice::of(value, owned);
    std::vector<Cost> costs;
    // For a value of 10, a player without shards sees 40 crystals alone, one with 4 shards sees 4
    // shards and 24 crystals, and one with 12 sees 10 shards alone.
    if (owned >= 1)
        costs.push_back(
            {Terms::getMyItemMiniImagePath(kShardItem), DataItem::getNameById(kShardItem), price.shards, owned});
    if (owned < 1 || value >= owned)
        costs.push_back(crystalCost(price.crystals));
    // The callback holds its own copy of the item, so the order names the chip that was asked
    // about even if the offer renews under the dialog.
    commonPopup2({.body = DataItem::getDataById(item, "desc"),
                  .button0 = term("button_buy_ld_chip"),
                  .title = filled(term("msg_buy_ld_chip"), {{"{{name}}", DataItem::getNameById(item)}}),
                  .titleIcon = Terms::getMyItemMediumImagePath(item),
                  .costText = term("cost"),
                  .costs = costs,
                  .onButton0 = {this, [this, item] { send_A12862(item); }}});
}

void VeskMarketLDShopSkill::onRefreshButtonClicked()
{
    commonPopup2({.body = term("desc_ld_refresh"),
                  .button0 = term("button_ld_refresh"),
                  .title = term("msg_ld_refresh"),
                  .costText = term("cost"),
                  .costs = {crystalCost(nextRenewalPrice())},
                  .onButton0 = {this, &VeskMarketLDShopSkill::send_A12861}});
}

// --- Requests ---

void VeskMarketLDShopSkill::send_A12860()
{
    requestChipShop({this, &VeskMarketLDShopSkill::onRecv_C12860});
}

void VeskMarketLDShopSkill::onRecv_C12860()
{
    // Has to come before fill, which would otherwise hide the content and send the same request
    // again.
    mIsFirstLoad = false;
    fill();
}

void VeskMarketLDShopSkill::send_A12861()
{
    if (store(kNextRenewal).number() <= 0) // it has renewed itself under the question: other chips, another price
        return send_A12860();
    const auto tell = [] { playSound("sound_market_buy1"); };
    const auto renewed = [this, tell](const Reply& reply) {
        reply.keepAs("C12860");
        tell();
        fill();
    };
    // The count is noted now, before the order goes out. If 3 were left and the store later says
    // 2, the renewal has gone through.
    const auto isRenewed = [left = renewalsLeft()] { return renewalsLeft() < left; };
    order("A12861", "/_content/ldshop_refresh.php", {},
          {.ifLost = tellIfDone(this, requestChipShop, isRenewed, tell, {this, &VeskMarketLDShopSkill::onRecv_C12860}),
           .done = {this, renewed}});
}

void VeskMarketLDShopSkill::send_A12862(int item)
{
    // The reply is kept first because the redraw comes from the announcement's `then`, which reads
    // the store.
    const auto bought = [this, item](const Reply& reply) {
        reply.keepAs("C12860");
        showChip(item);
    };
    // The place is looked up before the order, because a sale turns its entry into 0 and the item
    // could no longer be found in the list.
    int place = 0;
    while (place < std::ssize(mPlaces) && store("C12860.item").at(place).integer() != item)
        ++place;
    const auto isSoldOut = [place] {
        const JsonView left = store("C12860.item").at(place);
        // A missing entry doesn't count as a sale; the entry has to be there and hold 0.
        return left.exists() && left.integer() == 0;
    };
    order("A12862", "/_content/ldshop_buy.php", {{"item_id", item}},
          {.ifLost = tellIfDone(this, requestChipShop, isSoldOut, [this, item] { showChip(item); },
                                {this, &VeskMarketLDShopSkill::onRecv_C12860}),
           .done = {this, bought}});
}

void VeskMarketLDShopSkill::showChip(int item)
{
    playSound("popup_purchase");
    announce({.kind = kChipBought,
              .image = Terms::getMyItemMediumImagePath(item),
              .name = DataItem::getNameById(item) + "\n+1",
              .then = {this, &VeskMarketLDShopSkill::updateData}});
}
