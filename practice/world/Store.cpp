#include "practice/shared/Grants.h"
#include "practice/world/World.h"

#include <algorithm>

/// Every third day gold and minerals are on sale.
static int64_t priceOf(Empire& empire, const pugi::xml_node& article)
{
    const int64_t price = article.child("sale_price") ? number(article, "sale_price") : number(article, "price");
    const int64_t group = number(article.parent().parent(), "id");
    return (group == 102 || group == 103) && empire.now() / 86400 % 3 == 0 ? price * 8 / 10 : price;
}

static PracticeReply prices(Empire& empire, const PracticeRequest&)
{
    Json::Value data;
    data["price_list"] = Json::arrayValue;
    data["step"] = 0;
    data["strvalue"] = "";
    for (const pugi::xml_node& group : empire.tables().file("vqdata_market").children()) {
        for (const pugi::xml_node& article : group.child("subitems").children()) {
            Json::Value entry;
            entry["code"] = whole(number(article, "code"));
            entry["price"] = whole(number(article, "price"));
            entry["price2"] = whole(priceOf(empire, article));
            entry["data"] = whole(number(article, "amount"));
            entry["buy"] = empire["bought"][text(article, "code")].asInt();
            data["price_list"].append(entry);
        }
    }
    return data;
}

static void lengthenBooster(Empire& empire, int kind, int64_t hours)
{
    static const char* const names[] = {"gold", "mineral", "research", "product", "attack", "defence", "peace"};
    if (kind < 1 || kind > 7)
        return;
    Json::Value& end = empire.info()["booster"][names[kind - 1]];
    end = whole(std::max(end.asInt64(), empire.now()) + hours * 3600);
}

/// What the article's group stands for decides what the empire gets.
static void deliver(Empire& empire, const pugi::xml_node& article)
{
    const int64_t group = number(article.parent().parent(), "id");
    const int64_t amount = number(article, "amount");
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
    const pugi::xml_node pack = article.child("pack_data");
    empire.gain({.gold = number(pack, "gold"),
                 .mineral = number(pack, "mineral"),
                 .element1 = number(pack, "element1"),
                 .element2 = number(pack, "element2"),
                 .element3 = number(pack, "element3")});
    for (const pugi::xml_node& item : pack.child("item_datas").children())
        empire.addItem(static_cast<int>(number(item, "id")), number(item, "num"));
    for (const pugi::xml_node& bonus : article.child("bonusdatas").children())
        empire.addItem(static_cast<int>(number(bonus, "icon")), number(bonus, "num"));
}

static PracticeReply buy(Empire& empire, const PracticeRequest& request)
{
    int64_t code = 0;
    for (const char* name : {"item_code", "sub_code", "code"})
        code = code ? code : request.number(name);
    const pugi::xml_node article = empire.tables().article(code);
    const int64_t shelf = number(article.parent().parent(), "type");
    // What is paid in money is no matter for this counter.
    if (!article || shelf == 3 || shelf == 15)
        return PracticeReply::refuse("101");
    Json::Value& user = empire.info()["user"];
    const bool once = shelf == 9;
    for (const Json::Value& bought : user["starter"])
        if (once && bought.asInt64() == code)
            return PracticeReply::refuse("105");
    if (shelf == 10) {
        if (user["medal_num"].asInt64() < number(article, "price"))
            return PracticeReply::refuse("105");
        user["medal_num"] = whole(user["medal_num"].asInt64() - number(article, "price"));
    } else {
        const std::string missing = empire.pay({.crystal = priceOf(empire, article)});
        if (!missing.empty())
            return PracticeReply::refuse(missing);
    }
    if (once)
        user["starter"].append(whole(code));
    Json::Value& count = empire["bought"][std::to_string(code)];
    count = count.asInt() + 1;
    deliver(empire, article);
    return {};
}

/// Paid in money: the practice store's receipts are good, each of them once.
static PracticeReply redeem(Empire& empire, const PracticeRequest& request)
{
    const std::string receipt = request.text("receipt") + request.text("txid");
    const int64_t code = request.number("item_code");
    const pugi::xml_node article = empire.tables().article(code);
    const int64_t category = number(article, "category");
    if (request.id == "A12700" ? category != 3 : category != 15 && category != 17)
        return PracticeReply::refuse("101");
    if (!receipt.starts_with("practice-"))
        return PracticeReply::refuse("103");
    if (empire["receipts"].isMember(receipt))
        return PracticeReply::refuse("147");
    empire["receipts"][receipt] = whole(code);
    Json::Value& count = empire["bought"][std::to_string(code)];
    count = count.asInt() + 1;
    if (category != 3)
        empire.info()["user"]["crystal_pack"].append(whole(code));
    empire.gain({.crystal = number(article, "amount")});
    deliver(empire, article);
    return {};
}

static Goods contentOf(int64_t attribute, int64_t value)
{
    switch (attribute) {
    case 500:
        return {.gold = value};
    case 600:
        return {.mineral = value};
    case 700:
        return {.element1 = value, .element2 = value, .element3 = value};
    case 710:
        return {.element1 = value};
    case 720:
        return {.element2 = value};
    case 730:
        return {.element3 = value};
    case 740:
        return {.dark = value};
    case 750:
        return {.crystal = value};
    default:
        return {};
    }
}

static PracticeReply use(Empire& empire, const PracticeRequest& request)
{
    const int id = static_cast<int>(request.number("item_id"));
    const pugi::xml_node item = empire.tables().record("vqdata_item", id);
    const bool all = request.number("option") == 1 || request.id == "A14011";
    const int64_t times = all ? empire.itemNumber(id) : 1;
    if (!item || empire.itemNumber(id) < 1)
        return PracticeReply::refuse("101");
    const int64_t type = number(item, "type");
    const int64_t attribute = number(item, "attribute");
    const int64_t value = number(item, "value");

    Json::Value data;
    data["step"] = whole(value * times);
    data["step2"] = 0;
    if (type == 4 && attribute == 211) {
        // Pieces that make a whole when there are enough of them.
        const int64_t need = number(item, "level");
        if (empire.itemNumber(id) < need)
            return PracticeReply::refuse("105");
        empire.addItem(id, -need);
        empire.addItem(static_cast<int>(value), 1);
        data["step"] = whole(value);
        data["step2"] = 1;
        return data;
    }
    for (int64_t i = 0; i < times; ++i) {
        if (type == 4 && attribute == 1000)
            grantReward(empire, value);
        else if (type == 4)
            empire.gain(contentOf(attribute, value));
        else if (type == 6)
            lengthenBooster(empire, static_cast<int>(attribute), value);
        else if (type == 8)
            empire.gain({.ap = value});
        else if (type == 11)
            empire.gain({.dark = value});
        else
            return PracticeReply::refuse("105");
    }
    if (attribute >= 710 && attribute <= 730)
        data["step2"] = whole(value * times);
    empire.addItem(id, -times);
    return data;
}

static const Answers kAnswers{
    {"A12820", prices}, {"A12000", buy},    {"A12100", buy}, {"A12400", buy}, {"A12600", buy},
    {"A12700", redeem}, {"A12710", redeem}, {"A12800", buy}, {"A12810", buy}, {"A12830", buy},
    {"A12851", buy},    {"A12865", buy},    {"A14010", use}, {"A14011", use},
};
