#include "tron/pages/VeskTronParts.h"

#include "bases/Lists.h"
#include "core/Dialogs.h"
#include "core/HttpGet.h"
#include "core/News.h"
#include "core/OwnEmpire.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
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
#include "tron/cards/VeskTronPartsOne.h"

namespace
{
constexpr int kPartsDestroyed = 90, kPartUpgraded = 93;

int owned(int partId)
{
    return static_cast<int>(itemsIn(store("C16103.inventory"), partId));
}
} // namespace

void VeskTronParts::bind(Binder& layout)
{
    layout.member("mScrollView", mScrollView);
    layout.member("mMsg", mMsg);
}

void VeskTronParts::updateTronPartsListData()
{
    std::vector<Node*> cards;
    for (const int index : sortedParts(false))
        cards.push_back(VeskTronPartsOne::make(index, {this, &VeskTronParts::onPartsSelected}));
    placeStrip(mScrollView, cards, {.rows = 2, .keepsPlace = true});
    setShown(mMsg, cards.empty());
}

void VeskTronParts::onPartsSelected(VeskTronPartsOne* card)
{
    mSelectedPartId = card->partId();
    auto* dialog = commonPopup3({.body = DataItem::getDataById(mSelectedPartId, "desc"),
                                 .button0 = term("button_part_upgrade"),
                                 .button1 = term("button_part_destroy"),
                                 .title = DataItem::getNameById(mSelectedPartId),
                                 .titleIcon = Terms::getMyItemMediumImagePath(mSelectedPartId),
                                 .onButton0 = {this, &VeskTronParts::showTronPartUpgradeConfirmPopup},
                                 .onButton1 = {this, &VeskTronParts::showTronPartDestroyConfirmPopup}});
    if (dialog)
        dialog->setButton0Enabled(DataItem::getDataById(mSelectedPartId, "value").number() != kBestPartGrade);
}

void VeskTronParts::showTronPartUpgradeConfirmPopup()
{
    auto* dialog = commonPopup2({.body = term("msg_part_upgrade"),
                                 .button0 = term("button_part_upgrade_confirm"),
                                 .materialRows = mSelectedPartId,
                                 .tag = tags::kPartUpgrade,
                                 .buttonMiddle = term("button_part_upgrade_all"),
                                 .backKeyOnlyCloses = true,
                                 .onButton0 = {this, &VeskTronParts::send_A16114<kOne>},
                                 .onButtonMiddle = {this, &VeskTronParts::send_A16114<kAll>}});
    const int better = mSelectedPartId + kNextPartGrade;
    if (dialog)
        dialog->setTronPart(mSelectedPartId, owned(mSelectedPartId), better, owned(better));
}

void VeskTronParts::showTronPartDestroyConfirmPopup()
{
    commonPopup3({.body = term("msg_destroy_parts"),
                  .button0 = term("button_destroy"),
                  .button1 = term("button_destroy_all"),
                  .title = DataItem::getNameById(mSelectedPartId),
                  .titleIcon = Terms::getMyItemMediumImagePath(mSelectedPartId),
                  .onButton0 = {this, &VeskTronParts::send_A16105<kOne>},
                  .onButton1 = {this, &VeskTronParts::send_A16105<kAll>}});
}

void VeskTronParts::sendPart(const char* id, const char* endpoint, int amount, const char* sound)
{
    playSound(sound);
    HttpGet::getInstance()->send(id, gameAddress(endpoint, {{"tpid", mSelectedPartId}, {"mode", amount}}), this,
                                 &VeskTronParts::onRecvPacket);
}

void VeskTronParts::send_A16103()
{
    requestTronParts({this, &VeskTronParts::onRecvPacket});
}

void VeskTronParts::onRecvPacket(const Reply& reply)
{
    if (reply.is("C16103")) {
        reply.keep();
        updateTronPartsListData();
    } else if (const bool upgraded = reply.is("C16114"); upgraded || reply.is("C16105")) {
        reply.keep();
        VeskActionPopup* popup = sharedPopups().showActionPopup(upgraded ? kPartUpgraded : kPartsDestroyed);
        if (const int part = reply("step").integer(); popup && upgraded)
            popup->setActionData(Terms::getMyItemMediumImagePath(part), DataItem::getNameById(part), "",
                                 format("X%d", reply("step2").integer()));
        news().setPostProcessCallback({this, &VeskTronParts::send_A16103});
    }
}
