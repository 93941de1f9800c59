#include "store/inventory/ChipExtraction.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"
#include "popups/VeskActionPopup.h"
#include "store/chips/ChipShopState.h"

int ChipExtraction::mostAtOnce() const
{
    constexpr int64_t kMost = 10;
    return static_cast<int>(std::min(mChip.owned(), kMost));
}

void ChipExtraction::send_A12863(bool many)
{
    HttpGet::getInstance()->send(
        "A12863", gameAddress("/_content/ldchip_extract.php", {{"item_id", mChip.id}, {"mode", many ? 1 : 0}}), this,
        &ChipExtraction::onRecvPacket);
}

void ChipExtraction::showSkillLDPopup(bool many)
{
    Popup2Full* dialog = commonPopup2({.body = filled(term("msg_extract_ld"), {{"{{name}}", mChip.field("name")}}),
                                       .button0 = term("button_extract_ld"),
                                       .materialRows = mChip.id});
    if (!dialog)
        return;
    dialog->setSkillLD(mChip.id, many ? mostAtOnce() : 1);
    dialog->setButton0KCallback({this, [this, many] { send_A12863(many); }});
    dialog->holdTargets();
}

void ChipExtraction::offer()
{
    const std::string body = mChip.field("desc"), one = term("button_extract_chip");
    const std::string many = filled(term("button_extract_chip_10_low"), {{"{{num}}", mostAtOnce()}});
    const bool hasMany = mChip.owned() > 1;
    ChoiceDialog* dialog =
        hasMany ? static_cast<ChoiceDialog*>(commonPopup3({.body = body, .button0 = one, .button1 = many}))
                : commonPopup2({.body = body, .button0 = one});
    if (!dialog)
        return;
    dialog->setTitleIcon(Terms::getMyItemMediumImagePath(mChip.id));
    dialog->setButton0KCallback({this, [this] { showSkillLDPopup(false); }});
    if (hasMany)
        dialog->setButton1Callback({this, [this] { showSkillLDPopup(true); }});
    dialog->holdTargets();
}

void ChipExtraction::onRecvPacket(const Reply& reply)
{
    constexpr int kExtracted = 63;
    if (!reply.is("C12863"))
        return;
    reply.keep();
    playSound("popup_itemacq");
    if (VeskActionPopup* popup = sharedPopups().showActionPopup(kExtracted))
        popup->setActionData(Terms::getMyItemMediumImagePath(kShardItem),
                             DataItem::getNameById(kShardItem) + "\n+" + std::to_string(reply("step2").integer()));
    news().setPostProcessCallback(mReload);
}
