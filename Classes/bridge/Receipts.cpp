#include "bridge/Receipts.h"

#include "bridge/VeskModuleManager.h"
#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Purchases.h"
#include "core/Recharges.h"
#include "core/Session.h"
#include "data/DataMarket.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "engine/services/Settings.h"
#include "engine/time/Scheduler.h"
#include "tabView/TabView.h"

#include <algorithm>
#include <set>

namespace
{
enum Category { kCrystals = 3, kPack = 15, kLevelPack = 17 };
enum class Sent { InQuery, InBody, InBoth };

/// How one store's receipts travel.
struct Counter {
    const char* crystalPage;
    const char* packPage;
    Sent sent;
    const char* beforeCrystalCode = "&";
};
enum CounterNumber { kGooglePlay, kAmazon, kOneStore, kDmm }; // stored with a receipt that waits
constexpr Counter kCounters[] = {
    {"buy_credit_toCash_GooglePlay.php", "buy_credit_pack_ggl.php", Sent::InQuery, "&&"},
    {"buy_credit_toCash_amazon.php", "buy_credit_pack_amazon.php", Sent::InBody},
    {"buy_credit_toCash_onestore.php", "buy_credit_pack_onestore.php", Sent::InBody},
    {"buy_credit_toCash_dmm.php", "buy_credit_pack_dmm.php", Sent::InBoth},
};

constexpr const char* kDeliveredAlready = "147";

void rememberItem(int itemCode)
{
    settings().setNumber("key_ios_buy_code", itemCode);
    settings().flush();
}

/// The Java layer has escaped what it wants escaped; this only keeps a text from breaking out of its field.
std::string asGiven(const std::string& text)
{
    std::string safe;
    for (const unsigned char byte : text)
        safe +=
            byte <= ' ' || byte >= 0x7f || byte == '&' || byte == '#' ? format("%%%02X", byte) : std::string(1, byte);
    return safe;
}

std::string inBase64(const std::string& bytes)
{
    return escapeQuery(base64_encode(bytes));
}

std::string buyerKey(int itemCode)
{
    return "buyer_of_" + std::to_string(itemCode);
}

/// Its galaxy and number; empty while none is being played.
std::string playedEmpire()
{
    const auto empire = store("login.empire_id").id();
    if (empire == 0 || store("info.user.e_id").id() != empire || moduleManager().getTitleLayer())
        return "";
    return format("%d %d ", session().serverType, session().serverId) + std::to_string(empire);
}

/// All that the store has said of it: the same words mean the same receipt.
std::string nameOf(const JsonView& receipt)
{
    std::string name;
    for (const char* part : {"counter", "item", "buyer", "proof"})
        name += receipt.at(part).text() + " ";
    return name;
}

/// What was paid and hasn't been answered yet, from one run to the next. Each receipt waits for the empire that was
/// played when its purchase began.
class Till : public Object
{
public:
    void add(CounterNumber counter, int itemCode, const std::string& buyer, const std::string& proof);
    void lookEvery(float seconds) { mainScheduler().schedule(Callback<float>(this, &Till::look), seconds); }
    void answered(const std::string& receipt, const Reply& reply);

private:
    static Json::Value waiting() { return parseJson(settings().text("waiting_receipts")).value_or(Json::arrayValue); }
    static void keep(const Json::Value& receipts);
    void look(float);
    void sendAll();

    std::set<std::string> mSent; // with the key of their sign-in
};

Till& till()
{
    static const Ref<Till> only = new Till;
    return *only;
}

/// Waits for the server's answer in place of the shop's page: the player may have left the shop while paying.
class Delivery : public Object
{
public:
    explicit Delivery(const JsonView& receipt) : mItemCode(receipt.at("item").integer()), mReceipt(nameOf(receipt)) {}

    void onRecvPacket(const Reply& reply)
    {
        rememberItem(mItemCode); // another receipt may have come meanwhile
        till().answered(mReceipt, reply);
        features::finishPurchase(mPage, reply);
    }

private:
    int mItemCode;
    std::string mReceipt;
    Ref<Node> mPage = TabView::active() ? TabView::active()->getCurNode() : nullptr;
};

void send(const JsonView& receipt)
{
    const Counter& counter = kCounters[std::clamp(receipt.at("counter").integer(), 0, int{kDmm})];
    const int itemCode = receipt.at("item").integer(), category = DataMarket::getCateByCode(itemCode);
    const bool crystals = category == kCrystals;
    if (!crystals && category != kPack && category != kLevelPack)
        return; // not sold for money
    const std::string fields =
        "eid=" + std::to_string(store("login.empire_id").id()) + receipt.at("buyer").text() +
        (crystals ? counter.beforeCrystalCode : format("&item_id=%d&", DataMarket::getIdByCode(itemCode))) +
        format("item_code=%d", itemCode) + receipt.at("proof").text();
    const std::string page = session().gameBase + "/_content/" + (crystals ? counter.crystalPage : counter.packPage);
    HttpGet::getInstance()->send(crystals ? "A12700" : "A12710",
                                 counter.sent == Sent::InBody ? page : page + "?" + fields, create<Delivery>(receipt),
                                 &Delivery::onRecvPacket, {.body = counter.sent == Sent::InQuery ? "" : fields});
}

/// `buyer` and `proof` are ready fields, each beginning with "&"; the item stands between them.
void Till::add(CounterNumber counter, int itemCode, const std::string& buyer, const std::string& proof)
{
    rememberItem(itemCode);
    Json::Value receipt;
    receipt["counter"] = counter;
    receipt["item"] = itemCode;
    receipt["buyer"] = buyer;
    receipt["proof"] = proof;
    Json::Value receipts = waiting();
    const auto isSame = [&](const Json::Value& known) { return nameOf(known) == nameOf(receipt); };
    if (std::none_of(receipts.begin(), receipts.end(), isSame)) { // stores repeat theirs at each start
        receipt["empire"] = settings().text(buyerKey(itemCode));
        receipts.append(receipt);
        keep(receipts);
    }
    sendAll();
    lookEvery(1);
}

void Till::keep(const Json::Value& receipts)
{
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    settings().setText("waiting_receipts", receipts.empty() ? "" : Json::writeString(writer, receipts));
    settings().flush();
}

void Till::look(float)
{
    if (waiting().empty())
        mainScheduler().cancel(Callback<float>(this, &Till::look));
    else if (!popups().hasPopup())
        sendAll();
}

void Till::sendAll()
{
    const std::string empire = playedEmpire(), signIn = store("login.key").text();
    if (empire.empty())
        return;
    const Json::Value all = waiting();
    for (const JsonView receipt : JsonView(all)) {
        const std::string buyer = receipt.at("empire").text();
        if ((buyer.empty() || buyer == empire) && mSent.insert(signIn + nameOf(receipt)).second)
            send(receipt);
    }
}

void Till::answered(const std::string& receipt, const Reply& reply)
{
    constexpr float kPatience = 30;
    if (reply.isLost()) { // lost; a dialog has said so
        mSent.erase(store("login.key").text() + receipt);
        return lookEvery(kPatience);
    }
    if (!reply.isSuccess() && !endsPurchase(reply))
        return; // the next sign-in may fare better
    Json::Value left = Json::arrayValue;
    const Json::Value all = waiting();
    for (const JsonView other : JsonView(all))
        if (nameOf(other) != receipt)
            left.append(other.json());
    keep(left);
    if (reply.error() == kDeliveredAlready)
        offers().send_A01200(); // the reply that told of it was lost
}
} // namespace

void receipts::enableBackKey()
{
    if (TabView* view = TabView::active())
        view->setKeysEnabled(true);
}

void receipts::rememberBuyer(int itemCode)
{
    settings().setText(buyerKey(itemCode), playedEmpire());
    settings().flush();
}

void receipts::deliverWaiting()
{
    till().lookEvery(1);
}

void receipts::fromGooglePlay(const std::string& receipt, const std::string& mac, int itemCode, const std::string& sign,
                              const std::string& rec)
{
    enableBackKey();
    till().add(kGooglePlay, itemCode, "",
               "&receipt=" + asGiven(receipt) + "&mac=" + asGiven(mac) + "&sign=" + escapeQuery(sign) +
                   "&rec=" + inBase64(rec));
}

void receipts::fromAmazon(int itemCode, const std::string& receipt, const std::string& userId)
{
    enableBackKey();
    till().add(kAmazon, itemCode, "&user_id=" + asGiven(userId), "&receipt=" + asGiven(receipt));
}

void receipts::fromOneStore(int itemCode, const std::string& txid, const std::string& signdata)
{
    enableBackKey();
    till().add(kOneStore, itemCode, "", "&txid=" + asGiven(txid) + "&signdata=" + inBase64(signdata));
}

void receipts::fromDmm(const std::string& receipt, int itemCode)
{
    enableBackKey();
    till().add(kDmm, itemCode, "", "&receipt=" + asGiven(receipt));
}

void receipts::fromQsdk(const std::string& sdkOrderId, const std::string& cpOrderId, const std::string& extras)
{
    constexpr int kTries = 4;
    enableBackKey();
    traceLine("Vesk_nativeRequestBuyItemQsdk sdkOrderID=%s cpOrderID=%s extrasParams=%s", sdkOrderId.c_str(),
              cpOrderId.c_str(), extras.c_str());
    const size_t comma = extras.find(',');
    const int itemCode = comma == std::string::npos ? 0 : DataText(extras.substr(comma + 1)).number();
    rememberItem(itemCode);
    if (sdkOrderId == "-1")
        traceLine("The purchase was cancelled");
    else if (sdkOrderId == "0")
        logLine("The purchase has failed");
    else
        recharges().waitQsdkRecharge(itemCode, kTries);
}
