/*
 * Follows single purchases from the shop to the server and back: the item is bought through the
 * platform module, the scripted phone answers as a store would, and the receipt goes out in the
 * form of that store. Some tests let the phone answer by itself, others keep it silent and call
 * the native methods as Java does, which lets them choose the moment. They check the crystals
 * credited, the requests sent and whether the shop's back key works again.
 */
#include "bridge/PendingReceipts.h"
#include "core/Tags.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "tabView/TabView.h"
#include "tests/platform/PhoneTest.h"

namespace
{
// kCrystals brings 60 crystals, kPack is a pack that brings 300, and for kGold no receipt is sent.
constexpr int kCrystals = 3001, kPack = 3020, kGold = 1201;

class PurchaseTest : public PhoneTest
{
protected:
    /// As the shop leaves it when a purchase starts.
    TabView* openShop()
    {
        auto* view = create<TabView>();
        // Held here so that the tests can still ask the view about its keys after the purchase.
        shop = view;
        TabView::setActiveTabView(view);
        // Off to begin with, so that a later areKeysEnabled() proves that the purchase has given
        // them back.
        view->setKeysEnabled(false);
        return view;
    }
    int64_t crystals() { return store("info.user.credit").number(); }

    Ref<TabView> shop;
};

// The parameter is the market the phone reports.
struct StorePurchaseTest : PurchaseTest, testing::WithParamInterface<int> {
};
} // namespace

TEST_P(StorePurchaseTest, WhatIsPaidIsDeliveredAlsoAfterTheShopHasGone)
{
    phone.marketType = GetParam();
    signIn();
    const int64_t before = crystals();
    // No shop is opened here, so both deliveries have to manage without an active view. Together
    // they add 60 + 300 = 360 crystals.
    for (const int item : {kCrystals, kPack}) {
        platformModule().buyItem(item, false);
        wait(1);
        // Holds the item bought last in each of these markets, whatever its name suggests.
        EXPECT_EQ(settings().number("key_ios_buy_code"), item);
    }
    EXPECT_EQ(crystals(), before + 60 + 300);
}
INSTANTIATE_TEST_SUITE_P(Stores, StorePurchaseTest, testing::Values(1, 3, kMarketOneStore, kMarketDmmGame));

TEST_F(PurchaseTest, APurchaseThatComesToNothingGivesTheBackKeyBack)
{
    signIn();
    const int64_t before = crystals();
    // A cancelled purchase ends quietly, while the other two show an error. Each round gets a new
    // shop with its keys off.
    for (const auto outcome : {Cancelled, Refused, Fails}) {
        phone.purchase = outcome;
        openShop();
        platformModule().buyItem(kCrystals, false);
        wait(1);
        EXPECT_TRUE(shop->areKeysEnabled());
        EXPECT_EQ(popups().hasPopup(tags::kError), outcome != Cancelled);
        // Left open, it would count as the error of the next round.
        popups().closePopup(tags::kError);
    }
    EXPECT_EQ(crystals(), before);
    EXPECT_EQ(phone.callsOf("javaIapBuyFinish").size(), 1u) << "the server has refused the bad receipt";
    EXPECT_EQ(phone.callsOf("buyItem")[0],
              (JavaArguments{kCrystals, "crystal_60", 1, session().deviceId, "Handful of Crystals"}));
}

TEST_F(PurchaseTest, AReceiptWaitsForItsBuyersEmpireAndForAnAnswer)
{
    enterHub();
    const int64_t before = crystals();
    phone.purchase = Silent; // the game ends before the store has answered
    platformModule().buyItem(kCrystals, false);
    // Changes the empire in both places the game reads it from, then lets the waiting receipts be
    // tried, as after a sign-in.
    const auto play = [](int64_t empire) {
        storeTree()["login"]["empire_id"] = storeTree()["info"]["user"]["e_id"] = Json::Int64{empire};
        pendingReceipts().deliver();
    };
    play(0);
    // The receipt arrives while no empire is known. Neither this nor the sign-in of empire 1002
    // may send it, as it was bought by kVeteran.
    java().callNative("nativeRequestBuyItem", {"practice-1", "m", kCrystals, "s", "{}"});
    play(1002);
    wait(3);
    EXPECT_EQ(server.count("A12700"), 0);

    // Drops what is only in memory. The receipt has to come back from the stored settings, as
    // after a real restart.
    settings().load();
    server.fail("A12700");
    play(kVeteran);
    EXPECT_TRUE(waitUntil([&] { return popups().hasPopup(tags::kError); }));
    EXPECT_FALSE(says("try again")) << "one would pay twice";
    server.forget("A12700");
    wait(40);
    EXPECT_EQ(server.count("A12700"), 1) << "one message at a time";
    // As long as the error is open the receipt is not sent again. Closing it lets the second
    // request go out, which makes two in all and credits the 60 crystals.
    popups().closePopup(tags::kError);
    wait(40);
    EXPECT_EQ(server.last("A12700").number("eid"), kVeteran);
    EXPECT_EQ(server.count("A12700"), 2);
    EXPECT_EQ(crystals(), before + 60);
}

TEST_F(PurchaseTest, APackThatHasLeftTheCatalogueIsStillDelivered)
{
    enterHub();
    phone.purchase = Silent;
    platformModule().buyItem(kPack, false);
    // An empty catalogue takes the pack away between payment and receipt. The request must still
    // carry item_id 302, which the catalogue can no longer supply.
    provide("data/ENG/vqdata_market.xml", "<itemdata/>");
    DataMarket::getInstance()->init();
    java().callNative("nativeRequestBuyItem", {"practice-1", "m", kPack, "s", "{}"});
    EXPECT_TRUE(waitUntil([this] { return server.last("A12710").text("item_id") == "302"; }));
}

TEST_F(PurchaseTest, ReceiptsTravelInTheFormOfTheirStore)
{
    signIn();
    std::string sent;
    // Catches each request and reduces it to its tag, the address after "buy_credit_" (11 letters)
    // and the body. Both are cut at "&rc=", so that only the part that belongs to the purchase is
    // compared.
    http().setStandIn([&](const HttpRequest& request) {
        const auto own = [](const std::string& text) { return text.substr(0, text.find("&rc=")); };
        sent = request.tag + " " + own(request.address.substr(request.address.find("buy_credit_") + 11)) + " " +
               own(request.body);
    });
    // ">>>" is "Pj4+" in Base64.
    const struct {
        const char* native;
        JavaArguments arguments;
        const char* expected;
    } cases[] = {
        {"nativeRequestBuyItem",
         {"a%20+b", "m&#", kCrystals, "s+/=", ">>>"},
         "A12700 "
         "toCash_GooglePlay.php?eid=1001&&item_code=3001&receipt=a%20+b&mac=m%26%23&sign=s%2B%2F%3D&rec=Pj4%2B "},
        {"nativeRequestBuyItem",
         {"r", "m", kPack, "s", ""},
         "A12710 pack_ggl.php?eid=1001&item_id=302&item_code=3020&receipt=r&mac=m&sign=s&rec= "},
        {"nativeRequestBuyItemAmazon",
         {kCrystals, "r \n", "u="},
         "A12700 toCash_amazon.php eid=1001&user_id=u=&item_code=3001&receipt=r%20%0A"},
        {"nativeRequestBuyItemAmazon",
         {kPack, "r", "u"},
         "A12710 pack_amazon.php eid=1001&user_id=u&item_id=302&item_code=3020&receipt=r"},
        {"nativeRequestBuyItemTStore",
         {kCrystals, "t", ">>>"},
         "A12700 toCash_onestore.php eid=1001&item_code=3001&txid=t&signdata=Pj4%2B"},
        {"nativeRequestBuyItemDmm",
         {"r", kPack},
         "A12710 pack_dmm.php?eid=1001&item_id=302&item_code=3020&receipt=r "
         "eid=1001&item_id=302&item_code=3020&receipt=r"},
        {"nativeRequestBuyItemAmazon", {kGold, "r", "u"}, ""},
    };
    for (const auto& test : cases) {
        // kGold expects no request at all, so nothing of the case before may be left.
        sent.clear();
        openShop();
        // The item is the only whole number among the arguments but stands in a different place
        // for each store: third for Google, first for Amazon, second for DMM. Searching by kind
        // finds it in each.
        pendingReceipts().begin(std::ranges::find(test.arguments, 'I', &JavaValue::kind)->integer());
        java().callNative(test.native, test.arguments);
        frame();
        EXPECT_EQ(sent, test.expected);
        // Holds for kGold too: the keys come back even when nothing is sent.
        EXPECT_TRUE(shop->areKeysEnabled());
    }
}

TEST_F(PurchaseTest, AQsdkPurchaseWaitsForTheCrystalsOnlyWhenItIsPaid)
{
    phone.marketType = kMarketQsdk;
    signIn();
    setStore("info.user.e_name", "A%20B");
    setStore("info.user.credit", 70);
    // Succeeds has to come last, as it leaves the game waiting for the crystals and the other two
    // are expected not to.
    for (const auto outcome : {Cancelled, Refused, Succeeds}) {
        phone.purchase = outcome;
        platformModule().buyItem(kCrystals, false);
        wait(0.5f);
        EXPECT_EQ(recharges().isWaiting(), outcome == Succeeds);
    }
    // The name is stored as "A%20B" but handed over decoded, and the balance of 70 goes out as
    // text.
    EXPECT_EQ(phone.callsOf("javaQsdkPay")[0],
              (JavaArguments{"1", "Meridian", "A B", "1001", "34", "vip1", "70", "Crystals", "3001", 60, 99}));
    setStore("info.user.r_id", 1);
    manager.qsdkSetRoleInfo(true);
    EXPECT_EQ(phone.callsOf("javaQsdkSetRoleInfo")[0][10], term("race_axis"));

    java().callNative("nativeModuleGoTitle", {2});
    // Takes what was sent so far off the list, so that the count below covers only the time at the
    // title.
    server.newRequests();
    wait(3);
    EXPECT_EQ(server.count("A12820"), 0) << "nobody waits at the title";
}
