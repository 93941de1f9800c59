/*
 * Leads the player from a touched skill chip to its shards: offer asks how many to break, a second
 * dialog asks for confirmation, the order goes to the server, and its answer opens the notice of
 * what was gained. The choice between one and many travels as a template argument through the
 * second dialog and the request. The callbacks given to the dialogs are holding ones, since the
 * caller keeps no reference to the object.
 */
#include "store/inventory/ChipExtraction.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "kv/Popup2Full.h"
#include "popups/VeskActionPopup.h"
#include "store/chips/ChipShopState.h"
#include "store/inventory/ItemUse.h"

int ChipExtraction::mostAtOnce() const
{
    constexpr int64_t kMost = 10;
    // With 4 chips owned this gives 4, with 25 it gives 10. kMost is an int64_t because std::min
    // needs both sides to have the same type.
    return static_cast<int>(std::min(mChip.owned(), kMost));
}

template <bool many> void ChipExtraction::send_A12863()
{
    // The request carries only the mode, 1 for many and 0 for one; the number shown in the dialogs
    // is not sent.
    order("A12863", "/_content/ldchip_extract.php", {{"item_id", mChip.id}, {"mode", many ? 1 : 0}},
          {.ifLost = tellIfUsed(mChip, mReload), .done = {this, &ChipExtraction::showExtracted}});
}

template <bool many> void ChipExtraction::showSkillLDPopup()
{
    // The dialog can be null, and then there is nothing to put the chip and its amount on.
    if (auto* dialog = commonPopup2({.body = filled(term("msg_extract_ld"), {{"{{name}}", mChip.field("name")}}),
                                     .button0 = term("button_extract_ld"),
                                     .materialRows = mChip.id,
                                     .onButton0 = Callback<>(this, &ChipExtraction::send_A12863<many>).holding()}))
        dialog->setSkillLD(mChip.id, many ? mostAtOnce() : 1);
}

void ChipExtraction::offer()
{
    const std::string body = mChip.field("desc"), one = term("button_extract_chip");
    const std::string many = filled(term("button_extract_chip_10_low"), {{"{{num}}", mostAtOnce()}});
    const std::string icon = Terms::getMyItemMediumImagePath(mChip.id);
    const Callback<> extractOne = Callback<>(this, &ChipExtraction::showSkillLDPopup<false>).holding();
    const Callback<> extractMany = Callback<>(this, &ChipExtraction::showSkillLDPopup<true>).holding();
    // With one chip left both choices would come to the same, so only the button for one is
    // offered.
    if (mChip.owned() > 1)
        commonPopup3({.body = body,
                      .button0 = one,
                      .button1 = many,
                      .titleIcon = icon,
                      .onButton0 = extractOne,
                      .onButton1 = extractMany});
    else
        commonPopup2({.body = body, .button0 = one, .titleIcon = icon, .onButton0 = extractOne});
}

void ChipExtraction::showExtracted()
{
    constexpr int kExtracted = 63;
    playSound("popup_itemacq");
    // The amount comes from the store: 12 shards give the item's name, a line break and "+12". The
    // inventory is fetched again only through the notice's follow-up.
    announce({.kind = kExtracted,
              .image = Terms::getMyItemMediumImagePath(kShardItem),
              .name = DataItem::getNameById(kShardItem) + "\n+" + std::to_string(store(kShardsExtracted).integer()),
              .then = mReload});
}
