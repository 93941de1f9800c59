/*
 * Shows one gain of an expedition in a modal popup: a resource, an item or a piece of news. show()
 * reads the layout and sets the mode, and fill() branches on that mode. The caller passes no
 * result, because fill() constructs its own ExpeditionResult.
 */
#include "expedition/VeskExpeditionRewardPopup.h"

#include "bases/Fill.h"
#include "bases/Reward.h"
#include "core/Popups.h"
#include "core/VeskSound.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "expedition/ExpeditionRecord.h"

namespace
{
// Codes 1 to 5 become a gift of that kind; any other, such as 0 or 6, gives a Reward that carries
// only the amount.
Reward resourceOf(const ExpeditionResult& result)
{
    constexpr int kKinds = 5; // numbered as in gifts: gold, minerals, the elements
    const bool isKnown = result.resource >= 1 && result.resource <= kKinds;
    return isKnown ? Reward::ofGiftCode(result.resource, result.amount) : Reward{.amount = result.amount};
}
} // namespace

void VeskExpeditionRewardPopup::show(Mode mode, const Callback<>& next)
{
    auto* popup = readLayout<VeskExpeditionRewardPopup>("ccb/VeskExpeditionRewardPopup");
    // The callback still runs without a layout, so a caller that chains popups isn't left waiting.
    if (!popup)
        return next();
    // Set before the popup is handed over, since fill() picks its texts and pictures by the mode.
    popup->rewardMode = mode;
    popup->setButton0KCallback(next);
    popups().addModalPopup(popup);
}

void VeskExpeditionRewardPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mItemImg, mItemNum, mNewsEmblem);
}

void VeskExpeditionRewardPopup::fill()
{
    ResultPopup::fill();
    const ExpeditionResult result;
    const Reward resource = resourceOf(result);
    if (rewardMode == kResource)
        fillReward("popup_resourceacq", "result_get_resource", resource.icon(Reward::Picture::Plain),
                   resource.amountText());
    else if (rewardMode == kItem)
        fillReward("popup_itemacq", "result_get_item", DataItem::getItemPath(result.item),
                   DataItem::getNameById(result.item));
    else
        fillNews();
}

void VeskExpeditionRewardPopup::fillReward(const char* sound, const char* title, const std::string& picture,
                                           const std::string& caption)
{
    playSound(sound);
    setText(mTitle, term(title));
    setImage(mItemImg, picture);
    setText(mItemNum, caption);
}

// The picture and the number give way to the emblem. A news value that isn't in the table leaves
// the title as ResultPopup::fill() set it.
void VeskExpeditionRewardPopup::fillNews()
{
    using enum ExpeditionResult::News;
    constexpr std::pair<int, const char*> kTitles[] = {{kPlanetFound, "result_discover_planet"},
                                                       {kFirstAreaCharted, "result_expedition_info_2"},
                                                       {kSecondAreaCharted, "result_expedition_info_1"}};
    setShown(mItemImg, false);
    setShown(mItemNum, false);
    setShown(mNewsEmblem, true);
    for (const auto& [news, title] : kTitles)
        if (news == ExpeditionResult().news)
            setText(mTitle, term(title));
}
