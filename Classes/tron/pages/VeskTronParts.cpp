/*
 * Lists the tron parts in the stores and sends the two orders a player can give for them, upgrade
 * and destroy. A tap on a card opens a choice of both, each choice leads to a second popup that
 * offers one piece or all, and its buttons send the order. Nothing here changes the stored parts
 * directly: the orders lead to a new request for them, and its callback rebuilds the cards from
 * the store.
 */
#include "tron/pages/VeskTronParts.h"

#include "bases/Lists.h"
#include "core/Dialogs.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"
#include "popups/VeskActionPopup.h"
#include "tron/TronForecast.h"
#include "tron/TronOrder.h"
#include "tron/TronRecord.h"
#include "tron/cards/VeskTronPartsOne.h"

namespace
{
constexpr int kPartsDestroyed = 90, kPartUpgraded = 93;

// Reads the amount from the inventory as last stored, so it is as old as the last answer to
// send_A16103.
int owned(int partId)
{
    return static_cast<int>(itemsIn(store("C16103.inventory"), partId));
}
} // namespace

void VeskTronParts::bind(Binder& layout)
{
    BIND(layout, mScrollView, mMsg);
}

// Rebuilds all cards from the stored list, so it serves both the first fill and each later
// refetch. The message shows only when no card was made.
void VeskTronParts::updateTronPartsListData()
{
    std::vector<Node*> cards;
    for (const int index : sortedParts(false))
        cards.push_back(VeskTronPartsOne::make(index, {this, &VeskTronParts::onPartsSelected}));
    placeStrip(mScrollView, cards, {.rows = 2, .y = 0, .keepsPlace = true});
    setShown(mMsg, cards.empty());
}

void VeskTronParts::onPartsSelected(VeskTronPartsOne* card)
{
    // The id is taken from the card now and captured by value, because the buttons are pressed
    // later and a rebuild of the list may have replaced the card by then.
    const int part = card->partId();
    // A part of the best grade has nothing above it, so its upgrade button is disabled while
    // destroying stays possible.
    commonPopup3({.body = DataItem::getDataById(part, "desc"),
                  .button0 = term("button_part_upgrade"),
                  .button0Enabled = DataItem::getDataById(part, "value").number() != kBestPartGrade,
                  .button1 = term("button_part_destroy"),
                  .titleIcon = Terms::getMyItemMediumImagePath(part),
                  .onButton0 = {this, [this, part] { showTronPartUpgradeConfirmPopup(part); }},
                  .onButton1 = {this, [this, part] { showTronPartDestroyConfirmPopup(part); }}});
}

void VeskTronParts::showTronPartUpgradeConfirmPopup(int part)
{
    auto* dialog = commonPopup2({.body = term("msg_part_upgrade"),
                                 .button0 = term("button_part_upgrade_confirm"),
                                 .materialRows = part,
                                 .tag = tags::kPartUpgrade,
                                 .buttonMiddle = term("button_part_upgrade_all"),
                                 .backKeyOnlyCloses = true,
                                 .onButton0 = {this, [this, part] { send_A16114(part, kOne); }},
                                 .onButtonMiddle = {this, [this, part] { send_A16114(part, kAll); }}});
    // The next grade's id lies a fixed step above this one. That holds only below the best grade,
    // which the disabled button in onPartsSelected ensures.
    const int better = part + kNextPartGrade;
    if (dialog)
        dialog->setTronPart(part, owned(part), better, owned(better));
}

void VeskTronParts::showTronPartDestroyConfirmPopup(int part)
{
    commonPopup3({.body = term("msg_destroy_parts"),
                  .button0 = term("button_destroy"),
                  .button1 = term("button_destroy_all"),
                  .titleIcon = Terms::getMyItemMediumImagePath(part),
                  .onButton0 = {this, [this, part] { send_A16105(part, kOne); }},
                  .onButton1 = {this, [this, part] { send_A16105(part, kAll); }}});
}

void VeskTronParts::send_A16105(int part, Amount amount)
{
    playSound("sound_tronparts_destroy");
    // The mode sent is the number of the Amount, 0 for kOne and 1 for kAll, so the order of that
    // enum is part of the request.
    order("A16105", "/_content/tron_part_destroy.php", {{"tpid", part}, {"mode", static_cast<int>(amount)}},
          thenTell(this, {.kind = kPartsDestroyed, .then = {this, &VeskTronParts::send_A16103}}));
}

void VeskTronParts::send_A16114(int part, Amount amount)
{
    playSound("sound_tronparts_upgrade");
    // Shared by both outcomes. A lost answer doesn't tell whether the upgrade took place, so the
    // parts are asked for again then too.
    const Callback<> fetch{this, &VeskTronParts::send_A16103};
    const auto upgraded = [fetch](const Reply& reply) {
        // What is announced comes from the answer and not from the part that was sent; a count of
        // 3 is shown as X3.
        const GainedParts better(reply.data());
        announce({.kind = kPartUpgraded,
                  .image = Terms::getMyItemMediumImagePath(better.part),
                  .name = DataItem::getNameById(better.part),
                  .amount = format("X%d", better.count),
                  .then = fetch});
    };
    order("A16114", "/_content/tron_part_upgrade.php", {{"tpid", part}, {"mode", static_cast<int>(amount)}},
          {.ifLost = fetch, .done = {this, upgraded}});
}

void VeskTronParts::send_A16103()
{
    requestTronParts({this, &VeskTronParts::updateTronPartsListData});
}
