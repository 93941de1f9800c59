/*
 * Sells the market's articles. A counter checks the request and hands it to buy, which takes
 * crystals; redeem takes receipts, and exchangeMedals takes medals for a draw. buy and redeem both
 * pass through deliver, which hands over the goods, and note, which counts the purchase and renews
 * the package offers. The prices told last decide what buy charges, through the "price_day" they
 * share. Offers are also renewed as time passes.
 */
#include "practice/world/Store.h"

#include "practice/shared/FeatureHooks.h"
#include "practice/shared/Schedule.h"
#include "practice/world/Heroes.h"

#include <algorithm>

// Phase 0 lasts two days and has the packages on sale; in phase 1, a day long, makeOffers leaves
// the offers empty.
static const Schedule kEventPackages("event packages", {2 * kDay, kDay});

/// Gold and minerals, dark matter and gold boosters take turns on sale. The shop asks for the prices as it opens, and
/// what it was told holds past midnight.
static int64_t toldPrice(Empire& empire, const pugi::xml_node& article)
{
    // An article's own sale price, where it has one, replaces the normal price before the day's
    // discount.
    const int64_t price = article.child("sale_price") ? number(article, "sale_price") : number(article, "price");
    const int64_t group = number(article.parent().parent(), "id");
    // One of the three is on sale by the day's remainder. The discount takes a fifth off and
    // rounds down: 99 becomes 792 / 10 = 79.
    const bool onSale[] = {group == 102 || group == 103, group == 114, group == 201};
    return onSale[empire["price_day"].asUInt() % 3] ? price * 8 / 10 : price;
}

static PracticeReply prices(Empire& empire, const PracticeRequest&)
{
    // Fixed here and not at the purchase, so that buy charges what the shop has shown.
    empire["price_day"] = whole(empire.now() / kDay);
    Json::Value data;
    data["price_list"] = Json::arrayValue;
    data["step"] = 0;
    data["strvalue"] = "";
    for (const pugi::xml_node& group : empire.tables().file("vqdata_market").children()) {
        for (const pugi::xml_node& article : group.child("subitems").children()) {
            Json::Value entry;
            entry["code"] = whole(number(article, "code"));
            entry["price"] = whole(number(article, "price"));
            entry["price2"] = whole(toldPrice(empire, article));
            entry["data"] = whole(number(article, "amount"));
            entry["buy"] = empire["bought"][text(article, "code")].asInt();
            data["price_list"].append(entry);
        }
    }
    PracticeReply reply = data;
    reply.isOnlyAQuestion = true;
    return reply;
}

void lengthenBooster(Empire& empire, int kind, int64_t hours)
{
    // In the order of the market's groups 201 to 207, from which deliver gets a kind of 1 to 7.
    static const char* const names[] = {"gold", "mineral", "research", "product", "attack", "defence", "peace"};
    if (kind < 1 || kind > 7)
        return;
    Json::Value& end = empire.info()["booster"][names[kind - 1]];
    // Time is added to a booster that still runs, and a lapsed one starts from now: with 2 hours
    // left, 8 more make 10, while one that ended yesterday gets just 8.
    end = whole(std::max(end.asInt64(), empire.now()) + hours * 3600);
}

/// The article's group decides what the empire gets.
static void deliver(Empire& empire, const pugi::xml_node& article)
{
    const int64_t group = number(article.parent().parent(), "id");
    const int64_t amount = number(article, "amount");
    // Groups with a resource of their own give `amount` of it. Otherwise `amount` is the hours of
    // a booster or the number of an item, and an article with neither goes on to its pack.
    switch (group) {
    case 102:
        empire.gain({.gold = amount});
        break;
    case 103:
        empire.gain({.mineral = amount});
        break;
    case 111:
        empire.gain({.element1 = amount});
        break;
    case 112:
        empire.gain({.element2 = amount});
        break;
    case 113:
        empire.gain({.element3 = amount});
        break;
    case 114:
        empire.gain({.dark = amount});
        break;
    default:
        if (group >= 201 && group <= 207)
            lengthenBooster(empire, static_cast<int>(group - 200), amount);
        else if (const int64_t item = number(article, "item_id"))
            empire.addItem(static_cast<int>(item), amount);
    }
    // What a pack holds comes on top of the article itself; without one the loop over its items
    // has nothing to do.
    const pugi::xml_node pack = article.child("pack_data");
    empire.gain(resourcesOf(pack));
    if (const pugi::xml_node hero = pack.child("hero_data"))
        welcome(empire, empire.recruit(hero));
    for (const pugi::xml_node& item : pack.child("item_datas").children())
        empire.addItem(static_cast<int>(number(item, "id")), number(item, "num"));
    // The item to give as a bonus is named by the field "icon".
    for (const pugi::xml_node& bonus : article.child("bonusdatas").children())
        empire.addItem(static_cast<int>(number(bonus, "icon")), number(bonus, "num"));
}

// --- Packages that come and go ---

/// An empty offer has the code 0: the game would keep the last one if none came.
static Json::Value packageOffer(Empire& empire, const pugi::xml_node& article, const Schedule::Turn& turn)
{
    const Json::Value& boughtIn = empire.tree()["bought_in"][text(article, "code")];
    const bool comesBack = number(article, "category") != 13;
    // Open if never bought, or if it comes back and was bought in another round than this one.
    // Category 13 is sold once, whatever the round.
    const bool open = article && (boughtIn.isNull() || (comesBack && boughtIn.asInt64() != turn.round));
    Json::Value offer;
    offer["id"] = whole(open ? number(article.parent().parent(), "id") : 0);
    offer["code"] = whole(open ? number(article, "code") : 0);
    // The moment when the offer ends, not the time left.
    offer["time"] = whole(open ? empire.now() + turn.left : 0);
    return offer;
}

// The unnamed argument lets the function serve as the passTime hook as well; the time passed
// doesn't matter, as the schedule is asked afresh.
static void makeOffers(Empire& empire, int64_t = 0)
{
    constexpr int kRankShelf = 701, kSmugglersCrate = 8010, kCrystalConvoy = 3041;
    const Schedule::Turn turn = kEventPackages.turn(empire);
    const pugi::xml_node forRank =
        empire.tables()
            .record("vqdata_market", kRankShelf)
            .child("subitems")
            .find_child([&](const pugi::xml_node& pack) {
                // Both ends belong to the range, and the first pack that fits the empire's level
                // is taken.
                return number(pack, "min_lv") <= empire.level() && empire.level() <= number(pack, "max_lv");
            });
    const auto whileOn = [&](const pugi::xml_node& article) {
        // Outside phase 0 an empty node goes in, which packageOffer turns into the offer with the
        // code 0.
        return packageOffer(empire, turn.phase == 0 ? article : pugi::xml_node(), turn);
    };
    empire["special"] = whileOn(forRank);
    empire["event_pkg"] = whileOn(empire.tables().article(kSmugglersCrate));
    empire["event_pkg2"] = whileOn(empire.tables().article(kCrystalConvoy));
}

static bool isOffered(Empire& empire, int64_t code)
{
    return empire["special"]["code"].asInt64() == code || empire["event_pkg"]["code"].asInt64() == code;
}

// Besides the count, it keeps the round of the purchase, by which packageOffer closes the package.
// The offers are made again at once, so that a package just bought is gone from them.
static void note(Empire& empire, int64_t code)
{
    Json::Value& count = empire["bought"][std::to_string(code)];
    count = count.asInt() + 1;
    empire["bought_in"][std::to_string(code)] = whole(kEventPackages.turn(empire).round);
    makeOffers(empire);
}

// Marks each article with a banner as bought, without payment or delivery. Those on a shelf of
// type 9 also join the starters, the list by which buy refuses a second one.
void buyUpPackages(Empire& empire)
{
    for (const pugi::xml_node& shelf : empire.tables().file("vqdata_market").children())
        for (const pugi::xml_node& article : shelf.child("subitems").children()) {
            if (!article.child("pack_banner"))
                continue;
            const int64_t code = number(article, "code");
            if (number(shelf, "type") == 9)
                empire.info()["user"]["starter"].append(whole(code));
            note(empire, code);
        }
}

// Empties the purchase counts and both lists, so buy no longer holds an earlier starter against
// the empire.
void forgetPackages(Empire& empire)
{
    empire["bought"] = Json::objectValue;
    for (const char* list : {"starter", "crystal_pack"})
        empire.info()["user"][list] = Json::arrayValue;
}

// --- The counters ---

static PracticeReply buy(Empire& empire, int64_t code)
{
    const pugi::xml_node article = empire.tables().article(code);
    const int64_t shelf = number(article.parent().parent(), "type");
    // Purchases with money or medals are no matter for this counter.
    if (!article || shelf == 3 || shelf == 10 || shelf == 15 || shelf == 17)
        return PracticeReply::refuse(refusal::kGone);
    const bool isStarter = shelf == 9;
    // A starter is sold once, and shelves 13 and 14 sell only what is on offer at this moment.
    if ((isStarter && holds(empire.info()["user"]["starter"], code)) ||
        ((shelf == 13 || shelf == 14) && !isOffered(empire, code)))
        return PracticeReply::refuse(refusal::kGone);
    // The last step that may refuse. Delivery and the note follow only once the crystals are paid.
    if (const std::string missing = empire.pay({.crystal = toldPrice(empire, article)}); !missing.empty())
        return PracticeReply::refuse(missing);
    if (isStarter)
        empire.info()["user"]["starter"].append(whole(code));
    deliver(empire, article);
    note(empire, code);
    return {};
}

/// Each counter has its own names for the article and its shelf; some don't ask for the shelf.
static Answers::Answer counter(const char* articleField, const char* shelfField = nullptr)
{
    // Copies the two pointers, as the function lives on in the table of answers; they must point
    // to text that lasts, such as the literals given there.
    return [=](Empire& empire, const PracticeRequest& request) {
        const int64_t code = request.number(articleField);
        const pugi::xml_node shelf = empire.tables().article(code).parent().parent();
        if (shelfField && request.number(shelfField) != number(shelf, "id"))
            return PracticeReply::refuse(refusal::kGone);
        return buy(empire, code);
    };
}

/// Paid in money: the practice store's receipts are good, each of them once.
static PracticeReply redeem(Empire& empire, const PracticeRequest& request)
{
    // The receipt comes in either field, and joining them takes whichever is filled.
    const std::string receipt = request.text("receipt") + request.text("txid");
    const int64_t code = request.number("item_code");
    const pugi::xml_node article = empire.tables().article(code);
    const int64_t category = number(article, "category");
    // Each request has its own articles: A12700 those of category 3, A12710 those of 15 and 17.
    if (request.id == "A12700" ? category != 3 : category != 15 && category != 17)
        return PracticeReply::refuse(refusal::kGone);
    if (!receipt.starts_with("practice-"))
        return PracticeReply::refuse(refusal::kNotPaid);
    if (empire["receipts"].isMember(receipt))
        return PracticeReply::refuse(refusal::kDeliveredAlready);
    // Kept before anything is handed out; the receipt is the key, so showing it again is refused.
    empire["receipts"][receipt] = whole(code);
    note(empire, code);
    if (category != 3)
        empire.info()["user"]["crystal_pack"].append(whole(code));
    // The crystals come from `amount`, and deliver adds what else the article holds.
    empire.gain({.crystal = number(article, "amount")});
    deliver(empire, article);
    return {};
}

/// Now and then the hero, sometimes crystals, mostly one of the items.
static PracticeReply exchangeMedals(Empire& empire, const PracticeRequest&)
{
    enum { kItem = 1, kHero, kCrystals };
    constexpr int kDrawer = 6001, kPurse = 100;
    const pugi::xml_node article = empire.tables().article(kDrawer), pack = article.child("pack_data");
    Json::Value& medals = empire.info()["user"]["medal_num"];
    if (medals.asInt64() < number(article, "price"))
        return PracticeReply::refuse(refusal::kNoMedals);
    // The medals are spent before the draw, whatever it brings.
    medals = whole(medals.asInt64() - number(article, "price"));

    Json::Value data;
    const int luck = empire.roll(1, 10), hero = static_cast<int>(number(pack.child("hero_data"), "id"));
    // Only a 10 tries for the hero. If welcome doesn't take the hero, the 10 falls through to the
    // crystals with 8 and 9, while 1 to 7 give an item.
    if (luck == 10 && welcome(empire, empire.recruit(hero))) {
        data["step"] = kHero;
        data["step2"] = hero;
    } else if (luck > 7) {
        data["step"] = kCrystals;
        data["step2"] = kPurse;
        empire.gain({.crystal = kPurse});
    } else {
        data["step"] = kItem;
        // Copied into a vector because the pack's children can't be picked by index.
        const std::vector<pugi::xml_node> items(pack.child("item_datas").begin(), pack.child("item_datas").end());
        const pugi::xml_node item = items[empire.roll(0, static_cast<int>(items.size()) - 1)];
        data["step2"] = whole(number(item, "id"));
        data["step3"] = whole(number(item, "num"));
        empire.addItem(data["step2"].asInt(), number(item, "num"));
    }
    return data;
}

static const Answers kStoreAnswers{
    {"A12820", prices},
    {"A12000", counter("item_code")},
    {"A12100", counter("item_code", "item_id")},
    {"A12400", counter("item_code")},
    {"A12600", counter("item_code")},
    {"A12700", redeem},
    {"A12710", redeem},
    {"A12800", counter("sub_code", "sub_id")},
    {"A12810", counter("sub_code", "sub_id")},
    {"A12830", counter("item_code", "item_id")},
    {"A12840", exchangeMedals},
    {"A12851", counter("code", "id")},
    {"A12865", counter("code", "id")},
};
// Keeps packages coming and going with the schedule even when nothing is bought.
static const FeatureHooks kStoreHooks("store", {.passTime = makeOffers});
