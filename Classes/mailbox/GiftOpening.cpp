// The inbox opens one gift: it leaves the list when the last popup that tells of it has been closed.

#include "mailbox/VeskInfoReceive.h"

#include "campaign/VeskNpcScene.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "core/VeskSound.h"
#include "core/WhenAnswered.h"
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

void showResult(const GiftResult& result, const Callback<>& next)
{
    auto* popup = VeskWarPointClearRewardPopup::show(VeskWarPointClearRewardPopup::kGift);
    if (!popup)
        return next();
    popup->setRewardData(0, result.reward.icon(), result.reward.name(), number_format(result.reward.amount));
    if (result.heading)
        popup->setTitleText(term(result.heading));
    popup->setButton0KCallback(next);
}
} // namespace

void VeskInfoReceive::onButtonReceiveClicked(int64_t id)
{
    const JsonView gift = entryWithId(store(kGiftList), id), points = store("info.resource.ap");
    if (!gift.exists())
        return;
    if (gift("type").integer() != kGiftActionPoints || points("cur").number() < points("max").number())
        send_A11410(id);
    else
        commonPopup2({.body = term("warning_ap_gift"), .onButton0 = {this, [this, id] { send_A11410(id); }}});
}

void VeskInfoReceive::send_A11410(int64_t gift)
{
    requestGiftOpening(gift, whenAnswered(this, [this, gift] { onGiftOpened(gift); }));
}

void VeskInfoReceive::onGiftOpened(int64_t id)
{
    const JsonView gift = entryWithId(store(kGiftList), id), opened = store("C11410");
    const int kind = gift("type").integer();
    if (gift.exists())
        playSoundOf(kind, opened("step").integer());
    if (kind == kGiftRaidHelp)
        return goRaid();
    if (kind == kGiftReferral)
        return reserveMainFriendReferral();
    const Callback<> taken(this, [this, id] { refreshList(id); });
    if (kind >= kGiftRaidBasic && kind <= kGiftRaidFinder)
        showRaidRewardPopup(gift, taken);
    else
        showResult(resultOfGift(opened), taken);
}

// --- A raid's rewards, which are told from the gift itself ---

void VeskInfoReceive::showRaidRewardPopup(const JsonView& gift, const Callback<>& taken)
{
    const GiftResult item{raidItemOf(gift), "result_get_item"};
    if (gift("type").integer() == kGiftRaidBasic) {
        const Callback<> basicRewardNext(this, [item, taken] { showResult(item, taken); });
        showResult({{Reward::Dark, gift("data").at(0).number()}, "result_get_dark"}, basicRewardNext);
    } else {
        showResult(item, {this, [this, item = item.reward.item, taken] { designCheck(item, taken); }});
    }
}

void VeskInfoReceive::designCheck(int item, const Callback<>& taken)
{
    constexpr int kDesign = 11;
    if (DataItem::isVailedIdwithType(item, kDesign))
        showDesignPopup(item, taken);
    else
        taken();
}

void VeskInfoReceive::showDesignPopup(int design, const Callback<>& taken)
{
    auto* popup = readLayout<VeskInfoReceiveDesignPopup>("ccb/VeskInfoReceiveDesignPopup");
    if (!popup)
        return taken();
    const DataText key = DataItem::getDataById(design, "value");
    pugi::xml_document technologies;
    loadXmlDoc(technologies, "vqdata_technology.xml");
    if (const pugi::xml_node technology = childByKey(technologies.child("blackmarketdata"), "iteminfo", "ID", key)) {
        popup->setActionData(Terms::getResearchIconPath(key.number()), textOf(technology, "Name"),
                             textOf(technology, "Desc"), "", "");
        popup->subject = design;
    }
    popup->setButton0KCallback(taken);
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
