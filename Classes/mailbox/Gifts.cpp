/*
 * Turns the type and data of a gift into what the inbox shows and what the player gets. lookOfGift
 * builds the text, picture and amount, taking the reward from contentsOfGift except for raid
 * rewards, which go their own way through lookOfRaidGift. raidItemOf reads the item of a raid gift
 * for the popups after opening. requestGiftOpening sends the order and leaves the handling of the
 * answer to the caller's steps.
 */
#include "mailbox/Gifts.h"

#include "core/Format.h"
#include "data/Terms.h"

#include <map>

namespace
{
constexpr const char* kParcelIcon = "img/icon/i-r-m-gift.png";

// The level has to match a key exactly: 30 gives three of item 504, while 35 gives one of item 0.
Reward levelReward(int level)
{
    static const std::map<int, Reward> rewards{{10, {Reward::Item, 1, 503}},
                                               {20, {Reward::Item, 1, 504}},
                                               {30, {Reward::Item, 3, 504}},
                                               {40, {Reward::Item, 1, 406}},
                                               {50, {Reward::Item, 500, 102}}};
    const auto found = rewards.find(level);
    return found == rewards.end() ? Reward{Reward::Item, 1, 0} : found->second;
}

GiftLook lookOf(const std::string& text, const Reward& reward)
{
    return {text, reward.icon(), number_format(reward.amount)};
}

// The data holds a reward code, an amount and an item id, in this order.
Reward usualReward(const JsonView& data)
{
    return Reward::ofGiftCode(data.at(0).integer(), data.at(1).number(), data.at(2).integer());
}

GiftLook lookOfRaidGift(int kind, const JsonView& gift)
{
    // The top kinds are counted from the basic one, so kGiftRaidBasic + 1 reads present_raid_top1.
    const std::string key = kind == kGiftRaidBasic    ? "present_raid_basic"
                            : kind == kGiftRaidFinder ? "present_raid_finder"
                                                      : format("present_raid_top%d", kind - kGiftRaidBasic);
    // In a raid gift the name field holds the number of a raid, not a sender.
    const std::string monster = Terms::getRaidInfoByKey(gift("name").integer(), "name");
    const std::string text = urlDecode(filled(term(key), {{"{{name}}", monster}}));
    // Just the dark matter is shown in the list; the item at positions 1 and 2 appears when the
    // gift is opened.
    if (kind == kGiftRaidBasic)
        return lookOf(text, {Reward::Dark, gift("data").at(0).number()});
    Reward reward = usualReward(gift("data"));
    if (reward.kind == Reward::Dark) // that code doesn't stand for dark matter here
        reward.kind = kind == kGiftRaidFinder ? Reward::Item : Reward::ActionPoints;
    return lookOf(text, reward);
}
} // namespace

void requestGiftOpening(int64_t id, const Order& steps)
{
    order("A11410", "/_content/giftbox_open.php", {{"gid", id}}, steps);
}

GiftLook lookOfGift(const JsonView& gift)
{
    constexpr int64_t kLongAmount = 1000000;
    const int kind = gift("type").integer();
    const JsonView first = gift("data").at(0);
    // The sender is decoded here and once more as part of the whole sentence below.
    const std::string sender = urlDecode(gift("name").text()), key = format("present_msg_%d", kind);
    // Some servers encode names twice.
    const auto sentence = [&](const std::string& text) {
        return urlDecode(filled(term(text), {{"{{name}}", sender}, {"{{id}}", sender}, {"{{level}}", first.text()}}));
    };
    // Raid rewards leave before the switch, because their name field and reward codes are read
    // differently.
    if (kind >= kGiftRaidBasic && kind <= kGiftRaidFinder)
        return lookOfRaidGift(kind, gift);
    const Reward contents = contentsOfGift(gift);
    switch (kind) {
    case kGiftActionPoints:
        // The amount is shown as the text the server sent, without number formatting, and there is
        // no sentence.
        return {"", contents.icon(), first.text()};
    case kGiftFromPlayer:
        return {sentence(key), kParcelIcon, "1"};
    case kGiftRaidHelp:
        return {sentence("msg_raid_help"), kParcelIcon, ""};
    case kGiftGold:
        // 999999 is still written out in full; from 1000000 on numberConvert writes the amount.
        return {term(key), contents.icon(),
                contents.amount < kLongAmount ? number_format(contents.amount) : numberConvert(contents.amount)};
    case kGiftReferral:
        return {sentence(key), "", ""};
    case kGiftLevel:
    case kGiftCrystals:
        return lookOf(sentence(key), contents);
    default:
        return lookOf(term(key), contents);
    }
}

// Three kinds give an empty reward, which tests as false. The opening code uses that to tell
// whether the contents are known before the server answers.
Reward contentsOfGift(const JsonView& gift)
{
    const JsonView first = gift("data").at(0);
    switch (gift("type").integer()) {
    case kGiftFromPlayer:
    case kGiftRaidHelp:
    case kGiftReferral:
        return {};
    case kGiftActionPoints:
        return {Reward::ActionPoints, first.number()};
    case kGiftGold:
        return {Reward::Gold, first.number()};
    case kGiftLevel:
        return levelReward(first.integer());
    case kGiftCrystals:
        return {Reward::Crystal, first.number()};
    default:
        return usualReward(gift("data"));
    }
}

// Position 0 is left out on purpose: in a basic raid gift it is the amount of dark matter. The
// kind is always an item here, whatever code the data holds.
Reward raidItemOf(const JsonView& gift)
{
    return {Reward::Item, gift("data").at(1).number(), gift("data").at(2).integer()};
}
