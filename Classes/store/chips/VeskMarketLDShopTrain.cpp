/*
 * Exchanges the two kinds of training chips for one another and shows how many of each the player
 * owns. The first fill requests the shop, and later ones draw from the stored counts. A tap leads
 * to a question and from there to the order, whose answer gives the yield; the new counts are
 * worked out from those noted before the order and written back to the store. If the answer is
 * lost, the yield is taken as the difference between the stored counts and the noted ones.
 */
#include "store/chips/VeskMarketLDShopTrain.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"
#include "popups/VeskActionPopup.h"
#include "store/chips/ChipShopState.h"

namespace
{
constexpr int kChipsExchanged = 64;
constexpr int kTrainingChipsGiven = 10, kMasterChipsGiven = 1;

// Adds in 64 bits, so the sum can't overflow before it is clamped to the range from 0 to the
// largest int: 3 and -10 give 0.
int plus(int count, int more)
{
    return static_cast<int>(std::clamp<int64_t>(int64_t{count} + more, 0, INT32_MAX));
}
} // namespace

void VeskMarketLDShopTrain::bind(Binder& layout)
{
    layout.members("mExchange%d", mExchange);
    layout.members("mOwnVal%d", mOwnVal);
    layout.button("onExchange0Clicked", this, &VeskMarketLDShopTrain::onExchangeClicked<kToMaster>);
    layout.button("onExchange1Clicked", this, &VeskMarketLDShopTrain::onExchangeClicked<kToTraining>);
}

void VeskMarketLDShopTrain::fill()
{
    if (mIsFirstLoad)
        send_A12860();
    else
        updateData();
}

void VeskMarketLDShopTrain::updateData()
{
    const ChipCounts owned = ChipCounts::stored();
    // Each button needs the amount that its exchange takes off the counts, so these limits and the
    // sums in send_A12864 share their constants.
    setEnabled(mExchange[0], owned.training >= kTrainingChipsGiven);
    setEnabled(mExchange[1], owned.master >= kMasterChipsGiven);
    setText(mOwnVal[0], std::to_string(owned.training));
    setText(mOwnVal[1], std::to_string(owned.master));
    KvUICore::adjust(view());
}

void VeskMarketLDShopTrain::send_A12860()
{
    requestChipShop({this, &VeskMarketLDShopTrain::onRecv_C12860});
}

void VeskMarketLDShopTrain::onRecv_C12860()
{
    // Without this the next fill would request the shop again instead of drawing it.
    mIsFirstLoad = false;
    updateData();
}

void VeskMarketLDShopTrain::askToExchange(Option option)
{
    const bool toMaster = option == kToMaster;
    const std::string given = term(toMaster ? "ld_exchange_10" : "ld_exchange_adv_1"),
                      taken = term(toMaster ? "ld_exchange_adv_1" : "ld_exchange_5");
    commonPopup2({.body = filled(term("msg_exchange_ld"), {{"{{given}}", given}, {"{{taken}}", taken}}),
                  .onButton0 = {this, [this, option] { send_A12864(option); }}});
}

void VeskMarketLDShopTrain::send_A12864(Option option)
{
    const ChipCounts before = ChipCounts::stored();
    const auto exchanged = [this, option, before] { // the reply brings no new counts
        const int received = store(kChipsReceived).integer();
        ChipCounts owned = before;
        // With 25 training and 2 master chips, an exchange into master chips that yields 1 leaves
        // 15 and 3.
        owned.training = plus(owned.training, option == kToMaster ? -kTrainingChipsGiven : received);
        owned.master = plus(owned.master, option == kToMaster ? received : -kMasterChipsGiven);
        // The counts must be stored before the announcement, whose `then` redraws from the store.
        owned.keep();
        showExchanged(option, received);
    };
    // Reads the store at the moment of the call, so it tells something only after the shop has
    // been fetched again: master chips going from 7 to 8 give 1, and unchanged counts give 0,
    // which is taken as not exchanged.
    const auto received = [option, before] {
        const ChipCounts owned = ChipCounts::stored();
        return option == kToMaster ? owned.master - before.master : owned.training - before.training;
    };
    order("A12864", "/_content/trainld_exchange.php", {{"option", static_cast<int>(option)}},
          {.ifLost = tellIfDone(
               this, requestChipShop, [=] { return received() > 0; }, [=, this] { showExchanged(option, received()); },
               {this, &VeskMarketLDShopTrain::onRecv_C12860}),
           .done = {this, exchanged}});
}

void VeskMarketLDShopTrain::showExchanged(Option option, int received)
{
    playSound("popup_itemacq");
    const int item = option == kToMaster ? kMasterChipItem : kTrainingChipItem;
    announce({.kind = kChipsExchanged,
              .image = Terms::getMyItemMediumImagePath(item),
              .name = DataItem::getNameById(item) + "\n+" + std::to_string(received),
              .then = {this, &VeskMarketLDShopTrain::updateData}});
}
