#include "bridge/PendingReceipts.h"

#include "bridge/Receipts.h"
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Refusals.h"
#include "core/Session.h"
#include "core/Shared.h"
#include "core/StoredClock.h"
#include "core/VeskPlatformModule.h"
#include "core/VeskSound.h"
#include "data/DataMarket.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "engine/services/Settings.h"
#include "engine/time/Scheduler.h"
#include "engine/time/SteadyClock.h"
#include "tabView/TabView.h"

#include <algorithm>

namespace
{
/// A store has handed over by then what was paid, and a server's passing trouble is over.
constexpr int64_t kThreeDays = 3 * 24 * 60 * 60;
/// The store covers the game within a minute, or answers late; after three it never will.
constexpr double kStoreSeconds = 60, kLateSeconds = 180;
constexpr const char *kNotArrivedYet = "926", *kNotCharged = "903";

/// The last purchase of each item: its "empire", "since" when it is open, and where it stood in the shop.
constexpr const char* kPurchases = "money_purchases";
/// Those that were answered stay until the store has sold their item again: it may hand them over once more.
constexpr const char* kReceipts = "waiting_receipts";

Json::Value stored(const char* setting, Json::ValueType type)
{
    const Json::Value value = parseJson(settings().text(setting)).value_or(Json::nullValue);
    return value.type() == type ? value : Json::Value(type);
}

void keep(const char* setting, const Json::Value& value)
{
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    settings().setText(setting, Json::writeString(writer, value));
}

/// The galaxy and number of the empire that is being played; empty without one.
std::string playedEmpire()
{
    const int64_t empire = ownEmpireId();
    if (empire == 0 || store("info.user.e_id").id() != empire || moduleManager().getTitleLayer())
        return "";
    return format("%d %d ", session().serverType, session().serverId) + std::to_string(empire);
}

/// A receipt's name: all that the store has said of it, so two with one name are the same.
std::string nameOf(const JsonView& receipt)
{
    std::string name;
    for (const char* part : {"counter", "item", "buyer", "proof"})
        name += receipt.at(part).text() + " ";
    return name;
}

bool isWithinThreeDays(const JsonView& since)
{
    return since.flag() && secondsSince(since) < kThreeDays;
}

/// A receipt without a note of its buyer is for whoever plays.
bool canBeSentFor(const std::string& empire, const JsonView& receipt)
{
    const std::string buyer = receipt.at("empire").text();
    return !empire.empty() && !receipt.at("answered").flag() && (buyer.empty() || buyer == empire) &&
           receipts::isForMoney(receipt);
}

/// The last word only after three days, and not at once: a player who was away may meet two short troubles.
void noteTrouble(Json::Value& receipt)
{
    if (!JsonView(receipt).at("doubted").flag())
        receipt["doubted"] = store(kServerTime).json();
    else if (!isWithinThreeDays(receipt["doubted"]))
        receipt[receipt.isMember("doubtedAgain") ? "answered" : "doubtedAgain"] = true;
}
} // namespace

PendingReceipts& pendingReceipts()
{
    return shared<PendingReceipts>();
}

// --- The phone's store ---

std::string PendingReceipts::begin(int itemCode)
{
    const std::string buyer = playedEmpire();
    const Json::Value before = stored(kPurchases, Json::objectValue);
    const JsonView last = JsonView(before).at(std::to_string(itemCode));
    const bool isOpen = isWithinThreeDays(last.at("since"));
    if (steadySeconds() < mBusyUntil || (isOpen && last.at("empire").text() != buyer))
        return kNotArrivedYet;

    Json::Value purchases = before;
    Json::Value& purchase = purchases[std::to_string(itemCode)] = Json::objectValue;
    purchase["empire"] = buyer;
    purchase["since"] = store(kServerTime).json();
    purchase["category"] = DataMarket::getCateByCode(itemCode); // it may leave the catalogue before its receipt comes
    purchase["shelf"] = DataMarket::getIdByCode(itemCode);
    keep(kPurchases, purchases);
    if (buyer.empty() || !settings().flush()) {
        keep(kPurchases, before);
        return kNotCharged;
    }
    mBusyUntil = steadySeconds() + kStoreSeconds;
    std::erase_if(mTaps, [](const Tap& tap) { return tap.at + kLateSeconds < steadySeconds(); });
    mTaps.push_back({itemCode, steadySeconds(), isOpen ? last.json() : Json::Value()});
    return "";
}

/// While several taps are unanswered it may be for any of them, so all stay open.
void PendingReceipts::cameToNothing()
{
    mBusyUntil = 0;
    if (mTaps.size() == 1)
        withdraw(mTaps.front());
    else if (mTaps.size() > 1 && mTaps[0].item == mTaps[1].item)
        mTaps[1].before = mTaps[0].before; // whichever it was for, one of the two is left
    if (!mTaps.empty())
        mTaps.erase(mTaps.begin());
}

/// "You own it already" is a failure, too: an earlier purchase that has brought no receipt is waited for as before.
void PendingReceipts::withdraw(Tap& tap)
{
    const int item = std::exchange(tap.item, 0);
    if (item == 0)
        return;
    Json::Value purchases = stored(kPurchases, Json::objectValue);
    Json::Value& purchase = purchases[std::to_string(item)];
    if (tap.before.isNull())
        purchase["since"] = 0;
    else
        purchase = tap.before;
    keep(kPurchases, purchases);
    settings().flush();
}

void PendingReceipts::add(Json::Value receipt)
{
    mHandedOverLast = nameOf(receipt);
    const int itemCode = receipt["item"].asInt();
    Json::Value receipts = Json::arrayValue;
    const Json::Value before = stored(kReceipts, Json::arrayValue);
    for (const JsonView old : JsonView(before)) {
        if (nameOf(old) == mHandedOverLast) {
            if (old.at("answered").flag())
                finishWithStore();
            if (const auto tap = std::ranges::find(mTaps, itemCode, &Tap::item); tap != mTaps.end()) {
                commonErrorPopup1(old.at("answered").flag() ? kNotCharged : kNotArrivedYet);
                withdraw(*tap); // nothing new was sold, which the store may go on to say
                mBusyUntil = 0;
            }
            return lookSoon();
        }
        if (old.at("item").integer() != itemCode || !old.at("answered").flag())
            receipts.append(old.json());
    }

    const std::string item = std::to_string(itemCode);
    Json::Value purchases = stored(kPurchases, Json::objectValue);
    if (purchases.isMember(item)) {
        for (const char* part : {"empire", "category", "shelf"})
            receipt[part] = purchases[item][part];
        purchases[item]["since"] = 0;
        keep(kPurchases, purchases);
    } else {
        receipt["empire"] = settings().text("buyer_of_" + item); // as earlier versions have noted it
    }
    receipts.append(receipt);
    keep(kReceipts, receipts);
    settings().flush();
    if (std::ranges::count(mTaps, itemCode, &Tap::item) > 0) {
        mJustPaid = mHandedOverLast;
        mBusyUntil = 0;
    }
    // To a tap that found an earlier purchase open the store may still say no: the receipt may be that one's.
    std::erase_if(mTaps, [=](const Tap& tap) { return tap.item == itemCode && tap.before.isNull(); });
    for (Tap& tap : mTaps)
        if (tap.item == itemCode)
            tap.item = 0;
    lookSoon();
}

void PendingReceipts::finishWithStore()
{
    mHandedOverLast = "";
    platformModule().moduleFunc("javaIapBuyFinish");
}

// --- The game's server ---

bool PendingReceipts::areAwaited() const
{
    const std::string empire = playedEmpire();
    const Json::Value purchases = stored(kPurchases, Json::objectValue), receipts = stored(kReceipts, Json::arrayValue);
    const auto isOpen = [&](const JsonView& purchase) {
        return purchase.at("empire").text() == empire && isWithinThreeDays(purchase.at("since"));
    };
    const auto isUnanswered = [&](const JsonView& receipt) {
        return receipt.at("empire").text() == empire && !receipt.at("answered").flag();
    };
    return std::ranges::any_of(purchases, isOpen) || std::ranges::any_of(receipts, isUnanswered);
}

void PendingReceipts::deliver()
{
    mSent.clear();
    lookSoon();
}

void PendingReceipts::lookSoon()
{
    mainScheduler().schedule(Callback<float>(this, &PendingReceipts::look), 1, kForever, 0);
}

/// Until all that can be sent is on its way.
void PendingReceipts::look(float)
{
    const std::string empire = playedEmpire();
    Json::Value receipts = stored(kReceipts, Json::arrayValue);
    bool isDone = true;
    for (Json::Value& receipt : receipts) {
        if (!canBeSentFor(empire, receipt) || mSent.contains(nameOf(receipt)))
            continue;
        if (send(receipt))
            receipt["sent"] = true;
        else
            isDone = false;
    }
    if (isDone)
        mainScheduler().cancel(Callback<float>(this, &PendingReceipts::look));
    keep(kReceipts, receipts);
    settings().flush();
}

/// A receipt that was just paid is an order. Anything else is sent without a word, and doesn't come between the player
/// and a popup. False when it has to wait.
bool PendingReceipts::send(const Json::Value& receipt)
{
    const std::string name = nameOf(receipt);
    const bool isNews = name == mJustPaid;
    const Sending sending{name, isNews, !receipt.isMember("sent"),
                          TabView::active() ? TabView::active()->getCurNode() : nullptr};
    if (isNews)
        mJustPaid = "";
    else if (popups().hasPopup())
        return false;
    const auto arrived = [this, sending](const Reply& reply) { answered(sending, reply); };
    if (!receipts::send(receipt, {this, arrived}, !isNews))
        return false;
    mSent.insert(name);
    return true;
}

void PendingReceipts::answered(const Sending& sending, const Reply& reply)
{
    if (reply.isLost()) {
        mSent.erase(sending.receipt);
        return lookSoon();
    }
    Json::Value receipts = stored(kReceipts, Json::arrayValue);
    const auto found = std::ranges::find(receipts, sending.receipt, nameOf);
    if (found == receipts.end() || found->isMember("answered"))
        return;
    const std::string& error = reply.error();
    if (error == refusal::kServerTrouble)
        noteTrouble(*found);
    else if (reply.isAnswer() || error == refusal::kNotPaid || error == refusal::kDeliveredAlready)
        (*found)["answered"] = true;
    keep(kReceipts, receipts);
    settings().flush();
    if (!found->isMember("answered"))
        return; // the next sign-in may fare better

    if (mHandedOverLast == sending.receipt)
        finishWithStore();
    if (reply.isAnswer() || (error == refusal::kDeliveredAlready && !sending.isFirst)) {
        features::finishPurchase(sending.page, (*found)["item"].asInt());
    } else if (!sending.isNews) {
        playSound("sound_error");
        commonErrorPopup1(error);
    }
    if (error == refusal::kDeliveredAlready)
        HttpGet::getInstance()->refreshBalance();
}
