// The inbox opens one gift: it leaves the list when the last popup that tells of it has been closed.

#include "mailbox/VeskInfoReceive.h"

#include "campaign/VeskNpcScene.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "hub/VeskGameMain.h"
#include "mailbox/VeskInfoReceiveDesignPopup.h"

namespace
{
void playSoundOf(int kind, int result)
{
    constexpr int kItemResult = 2, kOtherItemResult = 7;
    if (result == kItemResult || result == kOtherItemResult)
        playSound("popup_itemacq");
    else if (kind != kGiftRaidHelp && kind != kGiftReferral)
        playSound("popup_resourceacq");
}
} // namespace

void VeskInfoReceive::onButtonReceiveClicked(int64_t id)
{
    mGiftId = id;
    if (!curGift().exists())
        return;
    const JsonView points = store("info.resource.ap");
    if (curGift()("type").integer() != kGiftActionPoints || points("cur").number() < points("max").number())
        send_A11410();
    else
        commonPopup2({.body = term("warning_ap_gift"), .onButton0 = {this, &VeskInfoReceive::send_A11410}});
}

void VeskInfoReceive::send_A11410()
{
    requestGiftOpening(mGiftId, {this, &VeskInfoReceive::onRecvPacket});
}

void VeskInfoReceive::onGiftOpened(const Reply& reply)
{
    reply.keep();
    const int kind = curGift()("type").integer();
    if (curGift().exists())
        playSoundOf(kind, reply("step").integer());
    if (kind == kGiftRaidHelp)
        return goRaid();
    if (kind == kGiftReferral)
        return reserveMainFriendReferral();
    if (kind >= kGiftRaidBasic && kind <= kGiftRaidFinder)
        showRaidRewardPopup();
    else
        showGiftPopup();
    news().showLevelupColonyPopup();
}

void VeskInfoReceive::showResult(const GiftResult& result, void (VeskInfoReceive::*next)())
{
    auto* popup = VeskWarPointClearRewardPopup::show(VeskWarPointClearRewardPopup::kGift);
    if (!popup)
        return (this->*next)();
    popup->setRewardData(0, result.reward.icon(), result.reward.name(), number_format(result.reward.amount));
    if (result.heading)
        popup->setTitleText(term(result.heading));
    popup->setButton0KCallback(this, next);
}

void VeskInfoReceive::showGiftPopup()
{
    showResult(resultOfGift(store("C11410")), &VeskInfoReceive::refreshList);
}

// --- A raid's rewards, which are told from the gift itself ---

void VeskInfoReceive::showRaidRewardPopup()
{
    const JsonView gift = curGift();
    if (gift("type").integer() == kGiftRaidBasic)
        showResult({{Reward::Dark, gift("data").at(0).number()}, "result_get_dark"}, &VeskInfoReceive::basicRewardNext);
    else
        showResult({raidItemOf(gift), "result_get_item"}, &VeskInfoReceive::designCheck);
}

void VeskInfoReceive::basicRewardNext()
{
    if (curGift().exists())
        showResult({raidItemOf(curGift()), "result_get_item"}, &VeskInfoReceive::refreshList);
}

void VeskInfoReceive::designCheck()
{
    constexpr int kDesign = 11;
    if (DataItem::isVailedIdwithType(raidItemOf(curGift()).item, kDesign))
        showDesignPopup();
    else
        refreshList();
}

void VeskInfoReceive::showDesignPopup()
{
    auto* popup = readLayout<VeskInfoReceiveDesignPopup>("ccb/VeskInfoReceiveDesignPopup");
    if (!popup)
        return refreshList();
    const int design = raidItemOf(curGift()).item;
    const DataText key = DataItem::getDataById(design, "value");
    pugi::xml_document technologies;
    loadXmlDoc(technologies, "vqdata_technology.xml");
    if (const pugi::xml_node technology = childByKey(technologies.child("blackmarketdata"), "iteminfo", "ID", key)) {
        popup->setActionData(Terms::getResearchIconPath(key.number()), textOf(technology, "Name"),
                             textOf(technology, "Desc"), "", "");
        popup->subject = design;
    }
    popup->setButton0KCallback(this, &VeskInfoReceive::refreshList);
    popups().addModalPopup(popup);
}

// --- Gifts that lead elsewhere ---

void VeskInfoReceive::goRaid()
{
    pushFeatureSceneOverHub("VeskNpcScene", {.mode = VeskNpcScene::kRaids});
}

void VeskInfoReceive::reserveMainFriendReferral()
{
    director().popToRoot();
    if (VeskGameMain* hub = VeskGameMain::current())
        hub->reserveFriendReferral();
}
