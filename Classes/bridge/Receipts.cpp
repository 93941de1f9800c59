/*
 * Brings what the different stores hand over after a payment into one stored form, and turns that
 * form into a request to the game server. The store functions escape their texts into ready query
 * fields, and receive() passes them to pendingReceipts(), which keeps them and calls send() when
 * one may leave, perhaps in a later run. So send() works from the stored receipt and the empire
 * being played. QSDK goes another way: no receipt is kept, and recharges() does the waiting.
 */
#include "bridge/Receipts.h"

#include "bridge/PendingReceipts.h"
#include "core/OwnEmpire.h"
#include "core/Recharges.h"
#include "core/Session.h"
#include "data/DataMarket.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "tabView/TabView.h"

#include <algorithm>

namespace
{
enum Category { kCrystals = 3, kPack = 15, kLevelPack = 17 };
enum class Sent { InQuery, InBody, InBoth };

/// How one store's receipts travel.
struct Counter {
    const char* crystalPage;
    const char* packPage;
    Sent sent;
    // Stands between the buyer's field and "item_code=" for crystals only; a pack has its
    // "item_id" there.
    const char* beforeCrystalCode = "&";
};
// The numbers index kCounters, so both must keep one order, and a new store goes at the end: a
// waiting receipt would otherwise be sent to another store's page.
enum CounterNumber { kGooglePlay, kAmazon, kOneStore, kDmm }; // stored with a receipt that waits
constexpr Counter kCounters[] = {
    {"buy_credit_toCash_GooglePlay.php", "buy_credit_pack_ggl.php", Sent::InQuery, "&&"},
    {"buy_credit_toCash_amazon.php", "buy_credit_pack_amazon.php", Sent::InBody},
    {"buy_credit_toCash_onestore.php", "buy_credit_pack_onestore.php", Sent::InBody},
    {"buy_credit_toCash_dmm.php", "buy_credit_pack_dmm.php", Sent::InBoth},
};

void rememberItem(int itemCode)
{
    settings().setNumber("key_ios_buy_code", itemCode);
    settings().flush();
}

/// The Java layer has escaped what it wants escaped; this only keeps a text from breaking out of its field.
std::string asGiven(const std::string& text)
{
    std::string safe;
    // The text "a b&c" becomes "a%20b%26c", while "%" passes unchanged, so nothing is escaped
    // twice. The byte must be unsigned: a negative char would be widened and printed as
    // "%FFFFFFC3" instead of "%C3".
    for (const unsigned char byte : text)
        safe +=
            byte <= ' ' || byte >= 0x7f || byte == '&' || byte == '#' ? format("%%%02X", byte) : std::string(1, byte);
    return safe;
}

std::string inBase64(const std::string& bytes)
{
    // Base64 may hold "+", "/" and "=", which have meanings of their own in a query.
    return escapeQuery(base64_encode(bytes));
}

/// As noted at the tap; the catalogue's, where nobody has tapped.
int categoryOf(const JsonView& receipt)
{
    const JsonView noted = receipt.at("category");
    return noted.exists() ? noted.integer() : DataMarket::getCateByCode(receipt.at("item").integer());
}

/// `buyer` and `proof` are ready fields, each beginning with "&"; the item stands between them.
void receive(CounterNumber counter, int itemCode, const std::string& buyer, const std::string& proof)
{
    receipts::enableBackKey();
    rememberItem(itemCode);
    // PendingReceipts tells receipts apart by these four parts, so the same receipt handed over
    // again has to give the same texts here.
    Json::Value receipt;
    receipt["counter"] = counter;
    receipt["item"] = itemCode;
    receipt["buyer"] = buyer;
    receipt["proof"] = proof;
    pendingReceipts().add(receipt);
}
} // namespace

bool receipts::isForMoney(const JsonView& receipt)
{
    const int category = categoryOf(receipt);
    return category == kCrystals || category == kPack || category == kLevelPack;
}

bool receipts::send(const JsonView& receipt, const ReplyHandler& handler, bool again)
{
    // A stored number outside the table is held to its ends: 7 is read as 3.
    const Counter& counter = kCounters[std::clamp(receipt.at("counter").integer(), 0, int{kDmm})];
    const int itemCode = receipt.at("item").integer();
    const bool crystals = categoryOf(receipt) == kCrystals;
    const JsonView shelf = receipt.at("shelf");
    // For empire 42, item 501 and shelf 7, a Google Play pack gives
    // "eid=42&item_id=7&item_code=501&receipt=..." and crystals give
    // "eid=42&&item_code=501&receipt=...". The shelf noted at the tap comes first, as the item may
    // have left the catalogue since.
    const std::string fields =
        "eid=" + std::to_string(ownEmpireId()) + receipt.at("buyer").text() +
        (crystals ? counter.beforeCrystalCode
                  : format("&item_id=%d&", shelf.exists() ? shelf.integer() : DataMarket::getIdByCode(itemCode))) +
        format("item_code=%d", itemCode) + receipt.at("proof").text();
    const std::string page = session().gameBase + "/_content/" + (crystals ? counter.crystalPage : counter.packPage);
    return HttpGet::getInstance()->send(
        crystals ? "A12700" : "A12710", counter.sent == Sent::InBody ? page : page + "?" + fields, handler,
        {.body = counter.sent == Sent::InQuery ? "" : fields, .isOrder = true, .unasked = again});
}

void receipts::enableBackKey()
{
    if (TabView* view = TabView::active())
        view->setKeysEnabled(true);
}

void receipts::cameToNothing()
{
    enableBackKey();
    pendingReceipts().cameToNothing();
}

// Unlike cameToNothing(), this leaves the tap and its purchase open, so a late receipt is still
// matched to them.
void receipts::storeHasClosed()
{
    enableBackKey();
    pendingReceipts().storeHasClosed();
}

void receipts::fromGooglePlay(const std::string& receipt, const std::string& mac, int itemCode, const std::string& sign,
                              const std::string& rec)
{
    receive(kGooglePlay, itemCode, "",
            "&receipt=" + asGiven(receipt) + "&mac=" + asGiven(mac) + "&sign=" + escapeQuery(sign) +
                "&rec=" + inBase64(rec));
}

void receipts::fromAmazon(int itemCode, const std::string& receipt, const std::string& userId)
{
    receive(kAmazon, itemCode, "&user_id=" + asGiven(userId), "&receipt=" + asGiven(receipt));
}

void receipts::fromOneStore(int itemCode, const std::string& txid, const std::string& signdata)
{
    receive(kOneStore, itemCode, "", "&txid=" + asGiven(txid) + "&signdata=" + inBase64(signdata));
}

void receipts::fromDmm(const std::string& receipt, int itemCode)
{
    receive(kDmm, itemCode, "", "&receipt=" + asGiven(receipt));
}

void receipts::fromQsdk(const std::string& sdkOrderId, const std::string& cpOrderId, const std::string& extras)
{
    constexpr int kTries = 4;
    enableBackKey();
    traceLine("Vesk_nativeRequestBuyItemQsdk sdkOrderID=%s cpOrderID=%s extrasParams=%s", sdkOrderId.c_str(),
              cpOrderId.c_str(), extras.c_str());
    // The item code follows the first comma: "abc,501" gives 501, and a text without a comma gives
    // 0.
    const size_t comma = extras.find(',');
    const int itemCode = comma == std::string::npos ? 0 : DataText(extras.substr(comma + 1)).number();
    rememberItem(itemCode);
    // Order ids "-1" and "0" end here with a log line; any other id starts the wait for the
    // crystals.
    if (sdkOrderId == "-1")
        traceLine("The purchase was cancelled");
    else if (sdkOrderId == "0")
        logLine("The purchase has failed");
    else
        recharges().waitQsdkRecharge(itemCode, kTries);
}
