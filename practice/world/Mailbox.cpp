// The mailbox: the operators' messages, and the gifts that other features post.

#include "core/Store.h"
#include "engine/services/Http.h"
#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Grants.h"

namespace
{
enum { kFromPlayer = 2, kRaidHelp = 9, kRaidBasic = 10, kGold = 21, kReferral = 31, kLevel = 32, kCrystals = 33 };
constexpr int kCompliments = 40;

// Both accessors return references into the empire's own tree, so taking out of or appending to
// them changes the stored mailbox itself.
Json::Value& gifts(Empire& empire)
{
    return empire["C11400"]["giftbox_list"];
}

Json::Value& messages(Empire& empire)
{
    return empire["C11400"]["opmsg_list"];
}

// The draw is made when the gift is opened, and gold and mineral grow with the level at that
// moment: at level 5 the choice holds 1000 gold or 750 mineral.
Goods surprise(Empire& empire)
{
    const Goods choice[] = {{.ap = 2},
                            {.gold = 200 * empire.level()},
                            {.mineral = 150 * empire.level()},
                            {.element1 = 10},
                            {.item = 100, .itemNumber = 2}};
    return choice[empire.roll(0, std::size(choice) - 1)];
}

// Only an exact level has a reward: 30 gives three of item 504, while 31 is not in the table and
// gives empty goods.
Goods levelReward(int level)
{
    static const std::map<int, std::pair<int, int>> items{
        {10, {503, 1}}, {20, {504, 1}}, {30, {504, 3}}, {40, {406, 1}}, {50, {102, 500}}};
    const auto found = items.find(level);
    return found == items.end() ? Goods{} : Goods{.item = found->second.first, .itemNumber = found->second.second};
}

// The gift's type decides how its "data" array is read, and posting must use the same order. Types
// without a case, such as kCompliments, are left to goodsOfGift.
Goods contents(Empire& empire, const Json::Value& gift)
{
    const JsonView data = JsonView(gift)("data");
    switch (gift["type"].asInt()) {
    case kFromPlayer:
        return surprise(empire);
    case kRaidHelp:
    case kReferral:
        return {};
    case kRaidBasic:
        // The item's number comes before its id here: data of 5, 2, 100 means 5 dark and two of
        // item 100.
        return {.dark = data.at(0).number(), .item = data.at(2).integer(), .itemNumber = data.at(1).number()};
    case kGold:
        return {.gold = data.at(0).number()};
    case kLevel:
        // A level gift stores the level, not the goods; they are looked up on opening.
        return levelReward(data.at(0).integer());
    case kCrystals:
        return {.crystal = data.at(0).number()};
    default:
        return goodsOfGift(gift);
    }
}

/// The reply tells of one thing, in a numbering of its own.
Json::Value resultOf(const Goods& goods)
{
    // The order of the rows decides which good is told when a gift holds several: 20 ap with 50
    // crystals answers step 1, step2 20, step3 0, although the crystals are gained too.
    const struct {
        int64_t amount, step, which;
    } kinds[] = {{goods.ap, 1, 0},       {goods.itemNumber, 2, goods.item},
                 {goods.gold, 3, 0},     {goods.mineral, 4, 0},
                 {goods.element1, 5, 1}, {goods.element2, 5, 2},
                 {goods.element3, 5, 3}, {goods.crystal, 6, 0},
                 {goods.dark, 8, 0}};
    Json::Value data = Json::objectValue;
    for (const auto& [amount, step, which] : kinds) {
        // Once a row has filled the data, later rows are passed over. With no goods at all the
        // answer stays an empty object.
        if (amount > 0 && data.empty()) {
            data["step"] = whole(step);
            // A good with an id puts the id first and the amount second, so three of item 504 give
            // step2 504 and step3 3; plain 25000 gold gives step2 25000 and step3 0.
            data["step2"] = whole(which ? which : amount);
            data["step3"] = whole(which ? amount : 0);
        }
    }
    return data;
}

PracticeReply openGift(Empire& empire, const PracticeRequest& request)
{
    // The gift has to leave the list before anything is gained, so that asking again with the same
    // gid is refused and pays nothing.
    const Json::Value gift = takeOut(gifts(empire), request.number("gid"));
    if (gift.isNull())
        return PracticeReply::refuse(refusal::kGone);
    const Goods goods = contents(empire, gift);
    empire.gain(goods);
    // Counted after the removal, so the notice tells how many gifts are still waiting.
    empire["ntf"]["gift"] = gifts(empire).size();
    return resultOf(goods);
}

PracticeReply deleteMessage(Empire& empire, const PracticeRequest& request)
{
    return takeOut(messages(empire), request.number("mid")).isNull() ? PracticeReply::refuse(refusal::kGone)
                                                                     : PracticeReply();
}

void postMessage(Empire& empire, const std::string& body, const std::string& caption = "", const std::string& link = "")
{
    Json::Value message;
    message["id"] = messages(empire).size() + 1;
    message["date"] = whole(empire.now());
    message["msg"] = escapeQuery(body);
    message["l_name"] = escapeQuery(caption);
    message["l_url"] = escapeQuery(link);
    messages(empire).append(message);
}

void postWelcome(Empire& empire)
{
    // Makes the list an array even if no gift follows, as for an empire that begins at level 1.
    if (!gifts(empire).isArray())
        gifts(empire) = Json::arrayValue;
    postMessage(empire,
                "Welcome to the practice galaxy.\n\nEverything here stays on your own machine: the other "
                "empires are ours, and nothing costs money. Try whatever you like.\n\nFleet Command",
                "Read the guide", "https://example.com/vesk/wiki");
    postMessage(empire, "Clear skies, and good hunting!");
    if (empire.level() == 1)
        return;
    postGoods(empire, kCompliments, {.ap = 20, .crystal = 50});
    postGift(empire, kGold, {25000});
}

const FeatureHooks kMailboxHooks("mailbox", {.begin = postWelcome});
const Answers kMailboxAnswers{{"A11410", openGift}, {"A11420", deleteMessage}};
} // namespace
