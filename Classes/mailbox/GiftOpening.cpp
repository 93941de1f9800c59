// The inbox opens one gift: it leaves the list when the last popup that tells of it has been closed.

#include "mailbox/VeskInfoReceive.h"

#include "campaign/VeskNpcScene.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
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
#include "reward/RewardRecord.h"

namespace
{
// Gold has no case of its own and shares the resource heading with all other kinds.
const char* headingOf(const Reward& reward)
{
    switch (reward.kind) {
    case Reward::ActionPoints:
        return "result_present";
    case Reward::Item:
        return "result_get_item";
    case Reward::Crystal:
        return "result_get_crystal";
    case Reward::Dark:
        return "result_get_dark";
    default:
        return "result_get_resource";
    }
}

// Whoever calls this can rely on next: it runs at once if the popup can't be made, otherwise on
// the popup's button. Without that the chain would stop and the gift would stay in the list.
void showResult(const Reward& reward, const Callback<>& next)
{
    auto* popup = VeskWarPointClearRewardPopup::show(VeskWarPointClearRewardPopup::kGift);
    if (!popup)
        return next();
    popup->setRewardData(0, reward.icon(), reward.name(), number_format(reward.amount));
    // An empty reward keeps the popup's own title.
    if (reward)
        popup->setTitleText(term(headingOf(reward)));
    popup->setButton0KCallback(next);
}
} // namespace

// Opens the gift at once unless it brings action points to a player who is already full. With 80
// of 100 points it is sent straight away, with 100 of 100 or more the player is asked first. An id
// no longer in the list is ignored.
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

void VeskInfoReceive::send_A11410(int64_t id)
{
    // A copy, because the callbacks run later, when the list may have been fetched again without
    // this gift.
    const Json::Value gift = entryWithId(store(kGiftList), id).json();
    const Reward contents = contentsOfGift(gift);
    // In the normal case the contents come from the server's reply, not from the gift.
    const auto opened = [this, gift](const Reply& reply) { onGiftOpened(gift, openedGift(reply.data())); };
    const auto fetch = [this](const Callback<>& next) { fetchGifts(next); };
    // Meant for use after a new fetch: a gift that is gone from the list has been opened, though
    // its answer was lost.
    const auto isOpened = [id] { return !entryWithId(store(kGiftList), id).exists(); };
    const int kind = JsonView(gift)("type").integer();
    // Else only the answer tells what was in it.
    const bool isKnown = contents || kind == kGiftReferral || (kind >= kGiftRaidHelp && kind <= kGiftRaidFinder);
    // Used when the answer was lost. Raid help, referrals and raid rewards can be told without
    // contents, since onGiftOpened works from the gift itself for them.
    const auto tell = [=, this] {
        if (isKnown)
            onGiftOpened(gift, contents);
        else
            tellUnseen();
    };
    requestGiftOpening(id, {.ifLost = tellIfDone(this, fetch, isOpened, tell), .done = {this, opened}});
}

// Plays the sound, then either leads to another scene or shows the contents. Raid help and
// referrals return before the taken callback is made, so they don't call refreshList.
void VeskInfoReceive::onGiftOpened(const Json::Value& gift, const Reward& contents)
{
    const int kind = JsonView(gift)("type").integer();
    if (contents.kind == Reward::Item || isUnnamedItem(store("C11410")))
        playSound("popup_itemacq");
    else if (kind != kGiftRaidHelp && kind != kGiftReferral)
        playSound("popup_resourceacq");
    if (kind == kGiftRaidHelp)
        return goRaid();
    if (kind == kGiftReferral)
        return reserveMainFriendReferral();
    // This takes the gift off the list. It is handed down through the popups and run by the last
    // of them. It holds a copy of the id, because the gift reference won't outlive this call.
    const Callback<> taken(this, [this, id = JsonView(gift)("id").id()] { refreshList(id); });
    // The range test needs the raid kinds to have consecutive numbers from kGiftRaidBasic to
    // kGiftRaidFinder.
    if (kind >= kGiftRaidBasic && kind <= kGiftRaidFinder)
        showRaidRewardPopup(gift, taken);
    else
        showResult(contents, taken);
}

// --- A raid's rewards, which are told from the gift itself ---

void VeskInfoReceive::showRaidRewardPopup(const JsonView& gift, const Callback<>& taken)
{
    // A basic raid gift holds two rewards and shows them one after the other: data of 500, 2, 504
    // shows 500 dark matter first, then two of item 504. The other raid kinds show just the item,
    // followed by the design check.
    const Reward item = raidItemOf(gift);
    if (gift("type").integer() == kGiftRaidBasic) {
        const Callback<> basicRewardNext(this, [item, taken] { showResult(item, taken); });
        showResult({Reward::Dark, gift("data").at(0).number()}, basicRewardNext);
    } else {
        showResult(item, {this, [this, item = item.item, taken] { designCheck(item, taken); }});
    }
}

void VeskInfoReceive::designCheck(int item, const Callback<>& taken)
{
    constexpr int kDesign = 11;
    // Any item that isn't of the design type ends the chain here, so the gift leaves the list
    // without another popup.
    if (DataItem::isVailedIdwithType(item, kDesign))
        showDesignPopup(item, taken);
    else
        taken();
}

void VeskInfoReceive::showDesignPopup(int design, const Callback<>& taken)
{
    auto* popup = readLayout<VeskInfoReceiveDesignPopup>("ccb/VeskInfoReceiveDesignPopup");
    // A popup that can't be read must not hold the gift back, so the chain goes on.
    if (!popup)
        return taken();
    // The item's value is the ID of a technology, which supplies the picture, name and
    // description.
    const DataText key = DataItem::getDataById(design, "value");
    pugi::xml_document technologies;
    loadXmlDoc(technologies, "vqdata_technology.xml");
    if (const pugi::xml_node technology = childByKey(technologies.child("blackmarketdata"), "iteminfo", "ID", key)) {
        popup->setActionData(Terms::getResearchIconPath(key.number()), textOf(technology, "Name"),
                             textOf(technology, "Desc"), "", "");
        popup->subject = design;
    }
    // Set outside the condition, so the popup can finish the chain even when no technology was
    // found.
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
    // The scenes above the root are left first, then the hub is told to take up the referral.
    // Without a current hub nothing is reserved.
    director().popToRoot();
    if (VeskGameMain* hub = VeskGameMain::current())
        hub->reserveFriendReferral();
}
