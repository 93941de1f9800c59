/*
 * Walks through the store as a customer: its tabs and shelves, the question before a purchase,
 * payment in crystals and in money, packages, boosters and the chip and medal shops. A purchase
 * usually runs from a row to its question, then to a request or to the phone's payment, and ends
 * with one or more results that have to be confirmed. Many tests disturb that path by holding,
 * losing or refusing answers, by moving the clock or by changing the price list. They then check
 * that the player pays what was shown, and is told once and correctly what has arrived.
 */
#include "bases/ResultPopup.h"
#include "core/Features.h"
#include "core/HttpGet.h"
#include "core/VeskPlatformModule.h"
#include "data/Terms.h"
#include "engine/scene/Director.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "platform/desktop/DesktopPhone.h"
#include "store/products/ProductRow.h"
#include "store/shop/VeskMarketPackageBannerOne.h"
#include "store/shop/VeskMarketScene.h"
#include "tabView/TabView.h"
#include "tests/store/StoreTest.h"
#include "tests/support/Fork.h"

using ShopTest = StoreTest;

TEST_F(ShopTest, TheOpeningCodeLeadsToWhatIsMissingAndBackLeadsOut)
{
    // A product of 0 means that the code opens a tab without a certain row to look for, as 0 and
    // 10012 do.
    const struct {
        int code, tab, product;
    } cases[] = {{0, 0, 0},      {121, 1, 3001}, {108, 2, 1201},  {114, 2, 1301},   {109, 2, 1101},   {154, 2, 4011},
                 {161, 2, 1401}, {209, 2, 1501}, {1001, 2, 2071}, {10009, 2, 5001}, {10015, 2, 3041}, {10012, 2, 0}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.code);
        openStore(test.code);
        EXPECT_TRUE(offers().inShop);
        EXPECT_EQ(TabView::active()->currentTab(), test.tab);
        EXPECT_TRUE(!test.product || cell(test.product));
        // On tab 2 a product lies in a list above the shelves, so it takes one step back to reach
        // the shop and another to leave it.
        if (test.tab == 2 && test.product)
            back();
        // An assertion, because a step back from the wrong place would upset the cases that
        // follow.
        ASSERT_TRUE(VeskMarketScene::running());
        back();
        ASSERT_FALSE(VeskMarketScene::running());
        EXPECT_FALSE(offers().inShop);
    }
}

TEST_F(ShopTest, AShelfTellsOfItsSaleAlsoWhenAShortageHasOpenedTheShop)
{
    // A "price2" below "price" makes a sale. The leading colons pick the free function, which the
    // fixture's own find() would otherwise hide.
    server.change("A12820", // minerals share a shelf with gold
                  [](Json::Value& body) { (*::find(body["data"]["price_list"], "code", 1301))["price2"] = 7; });
    openStore(209);
    back();
    EXPECT_TRUE(shown("mName6"));
    EXPECT_TRUE(shown("mSaleIcon6"));
    EXPECT_TRUE(shown("mSaleIcon4"));
    EXPECT_FALSE(shown("mSaleIcon5"));
}

TEST_F(ShopTest, EveryKindOfProductCostsWhatItsRowAndItsQuestionShow)
{
    // The kinds differ in the request they send and in the field that carries the product's code,
    // so both are part of the table.
    const struct {
        int opening, code;
        const char *request, *field;
        int price;
    } cases[] = {
        {108, 1202, "A12600", "item_code", 50},  {108, 1301, "A12400", "item_code", 10},
        {109, 1102, "A12800", "sub_code", 20},   {154, 4011, "A12800", "sub_code", 20},
        {154, 4031, "A12800", "sub_code", 100},  {161, 1411, "A12810", "sub_code", 30},
        {209, 1502, "A12865", "code", 160}, // on sale
        {1001, 2071, "A12100", "item_code", 60},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.code);
        // The credit is set anew for each case to exactly the price. The purchase must therefore
        // succeed and leave 0, which a wrong price in either direction would not.
        changeEmpire([&](Empire& empire) { empire.info()["user"]["credit"] = test.price; }); // just enough
        openStore(test.opening);
        // A row on sale shows both prices; the one that counts is then the sale price, in the row
        // as in the question.
        const bool onSale = !textIn(test.code, "mSalePrice").empty();
        EXPECT_EQ(textIn(test.code, onSale ? "mSalePrice" : "mPrice"), std::to_string(test.price));
        tapIn(test.code, "onBackButtonClicked");
        EXPECT_EQ(text(onSale ? "VeskMarketShopDetailPopup/mSale" : "VeskMarketShopDetailPopup/mPrice"),
                  std::to_string(test.price));
        tap("mButtonConfirm");
        EXPECT_EQ(server.last(test.request).number(test.field), test.code);
        EXPECT_EQ(crystals(), 0);
        // Braces in the text would be a placeholder that nobody has filled in.
        EXPECT_FALSE(says("{{"));
        confirmResult();
        tap("mHome");
    }
    // Eight cases, eight purchases: 42 of the 50 are left.
    EXPECT_EQ(settings().number("market_left"), 50 - 8);
    EXPECT_EQ(store("C16000.step2").integer(), 1);
    EXPECT_EQ(store("C16000.step4").integer(), 1);
}

TEST_F(ShopTest, ARowAndItsQuestionTellWhatOnePaysForWhat)
{
    // The words stand in the order in which they are shown. On sale the old price comes before the
    // new one, and 160 instead of 200 gives the 20% off.
    const struct {
        int opening, code;
        const char *row, *question;
    } cases[] = {
        {108, 1202, "Heap of Gold | 120,000 | Gold for the treasury | 50",
         "Buy Heap of Gold? | 120,000 gold | Cost | Crystals | 50"},
        {109, 1102, "Reactor Cell | X 1 | Restores 50 action points | 20",
         "Buy Reactor Cell? | Restores 50 action points | You have 9 in your inventory.  | Cost | Crystals | 20"},
        {209, 1502, "Keg of Dark Matter | 600 | For star systems and hyper research | 200 | 160",
         "Buy Keg of Dark Matter? | 600 dark matter | Cost | Crystals | 200 | 160 | (20% off)"},
        {121, 3002, "Pouch of Crystals | +6% | INCLUDED | 320 | Rings when you shake it | $4.99",
         "Buy Pouch of Crystals? | 320 crystals | Cost | $4.99"},
    };
    // The question tells how many cells one has, so the number is brought to exactly 9.
    changeEmpire([](Empire& empire) { empire.addItem(121, 9 - empire.itemNumber(121)); });
    for (const auto& test : cases) {
        openStore(test.opening);
        EXPECT_EQ(wordsIn(cell(test.code)), test.row);
        tapIn(test.code, "onBackButtonClicked");
        EXPECT_EQ(wordsIn(find("VeskMarketShopDetailPopup")), test.question + std::string(" | Cancel | OK | Purchase"));
        // Leaving without a purchase keeps the counts as they are for the next row.
        back();
        tap("mHome");
    }
}

TEST_F(ShopTest, WhoSleepsInTheShopPaysWhatItShows)
{
    openStore(209);
    const int64_t before = crystals();
    // The shop has not fetched its prices again, so the question still says 160. The payment must
    // agree with that and not with the full price of 200.
    sleep(24 * 60 * 60); // the sale has ended
    tapIn(1502, "onBackButtonClicked");
    EXPECT_EQ(text("VeskMarketShopDetailPopup/mSale"), "160");
    tap("mButtonConfirm");
    EXPECT_EQ(crystals(), before - 160);
}

namespace
{
struct Opening {
    int code;
    bool firstPurchase = false;
};
// One player of a given level, with the openings that are tried in turn and the fewest products
// they must offer.
struct Customer {
    int level, package; // one for this level, behind a banner
    int products;       // at least
    std::vector<Opening> openings;
};
// GoogleTest finds this by the type's namespace and uses it to name the customer in its messages,
// instead of printing the bytes of the struct.
void PrintTo(const Customer& customer, std::ostream* out)
{
    *out << "level " << customer.level;
}
const Customer kCustomers[] = {
    {12, 3031, 3, {{0}, {10013}, {10015, true}}},
    {34, 3032, 40, {{0}, {108}, {109}, {121}, {154}, {161}, {209}, {1001}, {10009}, {10013}, {10014}, {10015}}},
};

// Joins the store's fixture with a parameter, so that a test can ask for its customer with
// GetParam().
struct PriceTest : ShopTest, testing::WithParamInterface<Customer> {
};
} // namespace

// Buys whatever the openings put on sale. For each row it compares the row's price, the price in
// the question and what was really paid, and it taps the confirming button twice to see that one
// purchase comes of it.
TEST_P(PriceTest, EveryPriceIsPaidOnceAsItStandsInTheRowAndInTheQuestion)
{
    // Level and credit are set before the first opening, since the packages depend on the level.
    // The credit is large enough not to run out on the way.
    changeEmpire([](Empire& empire) {
        empire.info()["user"]["credit"] = 1000000;
        empire.info()["level"]["cur"] = GetParam().level;
    });
    int products = 0;
    for (const auto& [opening, firstPurchase] : GetParam().openings) {
        // The plain opening shows the package for this customer's level when the calendar names it
        // as the banner's target.
        if (opening == 0)
            calendar().packageBannerTarget = GetParam().package;
        openStore(opening, firstPurchase);
        // The codes are collected before anything is bought: a purchase can remove rows from the
        // list, and pointers to them would not outlast that.
        std::vector<int> codes;
        for (const ProductRow* row : all<ProductRow>())
            codes.push_back(row->tag());
        for (const int code : codes) {
            SCOPED_TRACE(code);
            // A row may be gone by now, as a package leaves the list once it is bought.
            if (code == kShowpieceCode || !cell(code))
                continue;
            ++products;
            const std::string sale = textIn(code, "mSalePrice"), price = sale.empty() ? textIn(code, "mPrice") : sale;
            // Packages have a buying button of their own; with other products the row itself is
            // tapped.
            const bool isPackage = findNamed(cell(code), "onBuyBtnClicked");
            tapIn(code, isPackage ? "onBuyBtnClicked" : "onBackButtonClicked");
            const char* asked = shown("VeskMarketShopDetailPopup/mSale") ? "VeskMarketShopDetailPopup/mSale"
                                                                         : "VeskMarketShopDetailPopup/mPrice";
            EXPECT_EQ(text(asked), price);
            const int64_t before = crystals();
            // Forgets the payments of earlier products, so that those found below belong to this
            // one.
            desktopPhone().forgetCalls();
            // The place is noted before the first tap, because the button may have gone by the
            // second. The second tap then lands where an impatient finger would.
            const Point button = middleOf(find("mButtonConfirm"));
            tapAt(button);
            tapAt(button);
            wait(2);
            settle();
            const std::vector<JavaArguments> paid = desktopPhone().callsOf("javaSingularRevenue");
            // Money leaves the balance out of it: the phone must have been told of one payment,
            // whose second argument is the amount, as 4.99 for "$4.99". For crystals the balance
            // must have fallen by the price, and a double purchase would show as twice that.
            if (price.starts_with("$")) {
                ASSERT_EQ(paid.size(), 1u);
                EXPECT_EQ(format("$%.2f", paid[0][1].real()), price);
            } else {
                EXPECT_EQ(std::to_string(before - crystals()), price);
            }
            // A package can bring several results, one after the other.
            while (popups().hasPopup())
                confirmResult();
        }
        tap("mHome");
    }
    // Guards against a run that passes because it found hardly anything to buy.
    EXPECT_GE(products, GetParam().products);
}
INSTANTIATE_TEST_SUITE_P(Store, PriceTest, testing::ValuesIn(kCustomers));

TEST_F(ShopTest, WhatCameWithALostAnswerIsToldAndOnlyThat)
{
    const std::string yes = "Popup2Full/mButton0";
    // Each order is a window, the taps that buy something in it and the request whose answer gets
    // lost.
    const struct {
        const char* way;
        std::vector<std::string> taps;
        const char* request;
    } orders[] = {
        {"VeskMarketShopDetailPopup", {"mButtonConfirm"}, "A12851"},
        {"VeskMarketLDShopSkill", {"mChipButton1", yes}, "A12862"},
        {"VeskMarketLDShopTrain", {"mExchange0", yes}, "A12864"},
        {"VeskConquerMarket", {"ExchangeCell/onItemBtnClicked", yes}, "A07708"},
    };
    constexpr int kBounty = 107;
    changeEmpire([](Empire& empire) { empire.addItem(kBounty, 1000); });
    enterHub();
    for (const auto& order : orders)
        for (const bool isDone : {true, false}) {
            // Each case runs in a copy of the process, so it starts from the same hub and leaves
            // no purchase behind for the next. What it saw comes back as a string and is judged
            // out here.
            const std::string told = inACopy([&] {
                // Done but unanswered, or not done at all: the client sees silence in both cases
                // and may announce a result in the first alone.
                if (isDone)
                    server.fail(order.request);
                else
                    server.hang(order.request);
                open(order.way);
                for (const std::string& name : order.taps)
                    tap(name);
                wait(25);
                return std::string(all<ResultPopup>().empty() ? "nothing" : "a result");
            });
            EXPECT_EQ(told, isDone ? "a result" : "nothing") << order.request;
        }
}

TEST_F(ShopTest, AListThatOpensBeforeThePricesHaveComeTakesThemOn)
{
    // The first visit fetches prices without this sale. The second therefore has an old list to
    // show while the new one is held back.
    openStore(0);
    back();
    server.change("A12820",
                  [](Json::Value& body) { (*::find(body["data"]["price_list"], "code", 1201))["price2"] = 7; });
    server.hold();
    features::pushShop(108);
    // Long enough for the list to open, while the answer is still held.
    wait(0.5f);
    EXPECT_EQ(textIn(1201, "mSalePrice"), "");
    server.release();
    settle();
    EXPECT_EQ(textIn(1201, "mSalePrice"), "7");
}

TEST_F(ShopTest, TheBoostersFillTheirShelfAfterALostAnswer)
{
    enterHub();
    server.fail("");
    features::pushShop(1001);
    // The loss must have been reported before the server recovers, or the test would not show that
    // the shelf fills after it.
    ASSERT_TRUE(waitUntil([] { return popups().hasPopup(tags::kError); }));
    EXPECT_FALSE(cell(2071));
    server.forget("");
    // The shelf has to fill by itself; nothing is tapped or opened again.
    EXPECT_TRUE(waitUntil([this] { return cell(2071) != nullptr; }, 60));
}

TEST_F(ShopTest, ARowForMoneyHidesWhatOnlyOtherOffersHave)
{
    signIn();
    // A row with just the parts the checks look at. The price stands at 90, to the right of the
    // crystal at 50, so its move to the left can be measured.
    auto* row = dynamic_cast<ProductRow*>(readLayoutText(
        "<layout class='VeskMarketShopCrystalOne'><sprite name='mBuyType' image='img/icon/i-r-crystal-a.png' "
        "at='50,0'/>"
        "<label name='mPrice' text=\"''\" at='90,0'/><node name='mFirstPayNode'/><node name='mLimitedTxt'/>"
        "<node name='mTimeNode'/></layout>"));
    // An offer for money from the crystal category, which has no use for the crystal, the limit or
    // the time.
    row->setOffer(nullptr, offersOf(category::kCrystals).front());
    runningScene()->addChild(row);
    for (const char* name : {"mBuyType", "mFirstPayNode", "mLimitedTxt", "mTimeNode"})
        EXPECT_FALSE(findNamed(row, name)->isVisible()) << name;
    EXPECT_LT(findNamed(row, "mPrice")->position().x, 90) << "it takes the crystal's place";
}

TEST_F(ShopTest, TheFirstAnswerDecidesAndARefusalIsNoPurchase)
{
    openStore(108);
    // Two buttons are pressed one straight after the other, the second being the confirming one.
    // After a cancel nothing may be sent; after a confirmation the second press must add nothing,
    // so the count goes from 0 to 1.
    for (const auto& [first, purchases] : {std::pair{"onButtonCancelClicked", 0}, {"mButtonConfirm", 1}}) {
        server.refuse("A12600", "105");
        tapIn(1201, "onBackButtonClicked");
        for (const char* button : {first, "mButtonConfirm"})
            press(runningScene(), button);
        wait(1);
        EXPECT_EQ(server.count("A12600"), purchases);
    }
    EXPECT_FALSE(find("VeskActionPopup"));
    EXPECT_TRUE(popups().hasPopup(tags::kError));
}

TEST_F(ShopTest, ARunningBoosterShowsItsTimeAndIsLengthened)
{
    openStore(1001);
    tapIn(2011, "onBackButtonClicked");
    tap("mButtonConfirm");
    confirmResult();
    // 2011 runs for eight hours, and 2012 is of the same kind and shows the time too. The last
    // digit is left open because the clock is running. 2021 belongs to another kind and shows
    // none.
    EXPECT_TRUE(textIn(2012, "mTime").starts_with("07:59:5"));
    EXPECT_EQ(textIn(2021, "mTime"), "");
    tapIn(2012, "onBackButtonClicked");
    EXPECT_TRUE(says("Add 24 hours?"));
}

TEST_F(ShopTest, TooFewCrystalsLeadToTheCrystalTabOfTheSameStore)
{
    // One crystal less than 1201 costs.
    changeEmpire([](Empire& empire) { empire.info()["user"]["credit"] = 9; });
    openStore(108);
    const int scenes = director().stackSize();
    tapIn(1201, "onBackButtonClicked");
    tap("Popup2Full/mButton0");
    // The store changes its tab instead of opening a second store above itself.
    EXPECT_EQ(director().stackSize(), scenes);
    tapIn(3001, "onBackButtonClicked");
    tap("mButtonConfirm");
    wait(1);
    confirmResult();
    tap("mTab3");
    tapIn(1201, "onBackButtonClicked");
    tap("mButtonConfirm");
    // 9 crystals, 60 bought and 10 spent leave 59.
    EXPECT_EQ(crystals(), 9 + 60 - 10);
}

TEST_F(ShopTest, TheWayBackOffersTheSlotThatCrystalsWereMissingFor)
{
    enterHub();
    server.refuse("A16014", "121");
    offers().showHeroUnlockPopup(false);
    // The first tap accepts the slot, which the server refuses for want of crystals; the second
    // accepts the way to the shop.
    tap("Popup2Full/mButton0");
    tap("Popup2Full/mButton0");
    ASSERT_TRUE(VeskMarketScene::running());
    back();
    // Turns the offer down. The next visit comes from another shortage, and leaving it must not
    // bring the slot up again.
    tap("Popup2Full/mButton1");

    offers().goShopByError(121);
    settle();
    back();
    EXPECT_FALSE(popups().hasPopup()) << "it was turned down";
}

TEST_F(ShopTest, AStarterPackageShowsAllItHeldAndLeavesTheList)
{
    enterHub();
    calendar().packageBannerTarget = 5002;
    openStore(0);
    tapIn(5002, "onHeroBtnClicked");
    EXPECT_TRUE(says("Reads the small print"));
    back();
    tapIn(5002, "onBuyBtnClicked");
    tap("mButtonConfirm");
    // The package's contents come as four results in this order, each shown once the one before is
    // confirmed.
    for (const char* words : {"settlers wave", "150,000", "Orbital Crane", "Leopold Wick"}) {
        EXPECT_TRUE(says(words)) << words;
        confirmResult();
    }
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_FALSE(cell(5002));
    EXPECT_TRUE(cell(5001));
}

TEST_F(ShopTest, AnOfferThatEndsWhileItIsReadLeavesTheList)
{
    openStore(10014);
    tapIn(8010, "onBuyBtnClicked");
    // The offer has just under 48 hours left, so 50 hours later it has ended although its question
    // is still open.
    serverTime += 50 * 3600;
    tap("mButtonConfirm");
    EXPECT_TRUE(says("This is gone already."));
    tap("Popup1Full/mButton0");
    EXPECT_FALSE(cell(8010));
}

TEST_F(ShopTest, ABannerShowsItsPackagesInTurnAndOpensOnTheOneShown)
{
    openStore(0);
    const auto banners = all<VeskMarketPackageBannerOne>(); // the first lies on top
    EXPECT_EQ(wordsIn(banners.front()), "+33% | INCLUDED | 800 | Captain's Trunk | For those who have seen a war | "
                                        "$9.99 | For your level");
    Node* banner = banners.back();
    // The banner writes the next package into the same label, so the pointer stays good while the
    // names change.
    const auto* name = dynamic_cast<Label*>(findNamed(banner, "mName"));
    EXPECT_EQ(name->text(), "First Fleet");
    wait(10.5f);
    EXPECT_EQ(name->text(), "First Colony");
    tap(findNamed(banner, "mBackButton"));
    // Gives the list time to move to the package that was tapped.
    wait(0.6f);
    ASSERT_TRUE(cell(5002));
    // The row must be within reach of a finger and not merely exist somewhere in the list.
    EXPECT_EQ(whyUntouchable(findNamed(cell(5002), "onBuyBtnClicked")), "");
}

TEST_F(ShopTest, APackageTellsWhatItHoldsAndForHowLong)
{
    const struct {
        int opening, code;
        const char *part, *text;
    } cases[] = {{10009, 5002, "mItem2Name", "Gold Rush (8 h)\n X 2"},
                 {10014, 8010, "mTime", "Ends in 47:59"},
                 {10015, 3041, "mTime", "47:59"},
                 {10015, 3041, "mBonusNum", "+100%"}};
    for (const auto& test : cases) {
        openStore(test.opening);
        // Compares the beginning, since a running clock adds its seconds behind it.
        EXPECT_TRUE(textIn(test.code, test.part).starts_with(test.text)) << textIn(test.code, test.part);
        tap("mHome");
    }
}

TEST_F(ShopTest, EachReceiptIsCompletedAsItsOwnProductWhereverThePlayerIs)
{
    openStore(121);
    // With the answers held, both purchases are open at the same time and the player has left the
    // shop before either is settled. Each receipt must still bring its own amount, 320 and 640.
    server.hold();
    for (const int code : {3002, 3041}) {
        platformModule().buyItem(code, false);
        wait(0.5f);
    }
    director().pop();
    frame(2);
    server.release();
    settle();
    EXPECT_TRUE(says("X320"));
    EXPECT_TRUE(says("X640"));
    EXPECT_EQ(desktopPhone().callsOf("javaIapBuyFinish").size(), 1u);
    // The phone hands over the first receipt once more, as it may do with one it thinks
    // unfinished; after that none may be left open.
    desktopPhone().handOver(3002);
    EXPECT_TRUE(desktopPhone().unfinishedPurchases.empty());
}

TEST_F(ShopTest, APaymentThatComesToNothingShowsNothingAndGivesTheBackKeyBack)
{
    using enum DesktopPhone::Outcome;
    openStore(121);
    for (const auto outcome : {Cancelled, Fails, Silent}) {
        desktopPhone().purchase = outcome;
        tapIn(3001, "onBackButtonClicked");
        tap("mButtonConfirm");
        // A cancelled or failed payment gives the keys back at once. A silent one keeps them
        // locked for a while, and the wait below checks that this ends too.
        EXPECT_EQ(TabView::active()->areKeysEnabled(), outcome != Silent);
        EXPECT_TRUE(waitUntil([] { return TabView::active()->areKeysEnabled(); }));
        EXPECT_FALSE(find("VeskActionItemAcquirePopup"));
        if (popups().hasPopup())
            back();
    }
}

TEST_F(ShopTest, TheWaitForARechargeEndsWhenTheCrystalsHaveComeAndDoublesAFirstPurchase)
{
    openStore(121);
    recharges().waitQsdkRecharge(3001, 4);
    wait(2);
    EXPECT_FALSE(find("VeskActionItemAcquirePopup"));
    // The crystals arrive after the wait has begun. 3001 normally holds 60, and a first purchase
    // doubles them to 120.
    changeEmpire([](Empire& empire) { empire.gain({.crystal = 120}); });
    wait(6);
    EXPECT_TRUE(says("X120"));
    EXPECT_EQ(desktopPhone().callsOf("javaIapBuyFinish").size(), 1u);
    EXPECT_FALSE(recharges().isWaiting());
}

TEST_F(ShopTest, ARechargeIsAwaitedThroughALostReplyAndEachIsAnnouncedAsItself)
{
    openStore(121);
    server.fail("A12820");
    recharges().waitQsdkRecharge(3001, 4);
    // Two recharges wait together while the price list cannot be fetched. The gain of 120 must be
    // taken for the first alone, and the 640 that follow for the second.
    recharges().waitQsdkRecharge(3002, 4);
    wait(2);
    server.forget("A12820");
    changeEmpire([](Empire& empire) { empire.gain({.crystal = 120}); });
    EXPECT_TRUE(waitUntil([this] { return says("X120"); }));
    EXPECT_FALSE(says("X640"));
    changeEmpire([](Empire& empire) { empire.gain({.crystal = 640}); });
    wait(5);
    EXPECT_TRUE(says("X640"));
    EXPECT_FALSE(recharges().isWaiting());
}

TEST_F(ShopTest, ARechargeThatComesBeforeTheKitsWordIsToldOnce)
{
    desktopPhone().marketType = 15;
    openStore(121);
    // The kit's word comes five seconds late, so the server knows of the purchase first.
    desktopPhone().delay = 5;
    tapIn(3001, "onBackButtonClicked");
    tap("mButtonConfirm");
    // The balance does not grow here, so the recharge has to be recognized by the record of the
    // purchase.
    changeEmpire([](Empire& empire) { empire["bought"]["3001"] = 1; }); // and its crystals have been spent
    HttpGet::getInstance()->refreshBalance();
    EXPECT_TRUE(waitUntil([this] { return says("X120"); }, 40));
    back();

    // A gain of 50 from elsewhere must not be mistaken for the recharge that the kit reports next.
    // 3001 has been told already, so the player hears that nothing has arrived yet.
    changeEmpire([](Empire& empire) { empire.gain({.crystal = 50}); });
    HttpGet::getInstance()->refreshBalance();
    wait(3);
    java().callNative("nativeRequestBuyItemQsdk", {"1", "1", "Crystals,3001"});
    EXPECT_TRUE(waitUntil([this] { return says("hasn't arrived yet"); }, 40));
}

TEST_F(ShopTest, AnUpdateThatIsOfferedAfterALostAnswerWaitsForThePlayer)
{
    open("VeskMarketShopDetailPopup");
    server.fail("");
    tap("mButtonConfirm");
    wait(25);
    server.forget("");
    // The update is offered just when the client signs in again after the loss. It must neither
    // end the game nor push aside the result of the purchase, which the server did carry out.
    server.change("A01200", [](Json::Value& body) { body["err"] = "142"; });
    tap("Popup1Full/mButton0"); // about the loss
    wait(5);
    EXPECT_FALSE(director().isEnding());
    EXPECT_TRUE(says(errorText("142")));
    EXPECT_FALSE(all<ResultPopup>().empty());
}

TEST_F(ShopTest, AnUpdateThatIsOfferedOnTheWayToAHeroWaitsForThePlayer)
{
    open("VeskMarketActionHeroPopup");
    server.change("A16000", [](Json::Value& body) { body["err"] = "142"; });
    tap("onGoHeroButtonClicked");
    // The player is already on the way back when the update is offered, so the message has to
    // appear over the scene beneath.
    director().pop();
    wait(2);
    EXPECT_FALSE(director().isEnding());
    EXPECT_TRUE(says(errorText("142")));
}

TEST_F(ShopTest, APriceListThatIsGivenUpIsAskedForNoMoreByARecharge)
{
    enterHub();
    server.fail("A12820");
    recharges().waitQsdkRecharge(3001, 4);
    wait(300);
    // Five minutes are far more than the attempts take: the count stops at four and the waiting
    // recharge is given up with the list.
    EXPECT_EQ(server.count("A12820"), 4);
    EXPECT_FALSE(recharges().isWaiting());
}

TEST_F(ShopTest, TheOpenShopShowsThePriceOfToday)
{
    openStore(209);
    tapIn(1502, "onBackButtonClicked");
    EXPECT_EQ(text("VeskMarketShopDetailPopup/mSale"), "160");
    server.change("A12820", [](Json::Value& body) {
        // Equal prices mean that there is no sale.
        for (Json::Value& entry : body["data"]["price_list"])
            entry["price2"] = entry["price"];
    });
    // A new price list comes with this. Unlike after a long sleep without one, the open question
    // has to change, and the row behind it as well.
    HttpGet::getInstance()->refreshBalance();
    settle();
    EXPECT_FALSE(shown("VeskMarketShopDetailPopup/mSale"));
    back();
    EXPECT_EQ(textIn(1502, "mSalePrice"), "");
}

TEST_F(ShopTest, ALostRenewalAsksForTheNextPrice)
{
    openStore(1002);
    // The empty response counts as lost. The restock may have happened on the server, so the next
    // one is offered at the higher price of 20.
    server.script("A12861", [](const PracticeRequest&, HttpResponse& response) { response = {}; });
    tap("mRefreshButton");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(text("mRefreshValue"), "20");
}

TEST_F(ShopTest, TheChipShopSellsOutRestocksAndAsksAgainWhenItsTimeIsUp)
{
    openStore(1002);
    EXPECT_EQ(find("mCrystalValue1")->opacity(), 0) << "shards are enough";
    tap("mChipButton1");
    tap("Popup2Full/mButton0");
    confirmResult();
    EXPECT_TRUE(shown("mSoldOutNode1"));
    EXPECT_LT(std::stoi(text("mOwnChipNum")), 46);
    tap("mRefreshButton");
    tap("Popup2Full/mButton0");
    EXPECT_FALSE(shown("mSoldOutNode1"));
    EXPECT_EQ(text("mRefreshLabel"), "Restock (4/5)");
    EXPECT_EQ(text("mRefreshValue"), "20");

    // One second is left on the shop's clock. When it runs out the shop asks for its goods again:
    // once on opening and once now makes two.
    setStore("C12860.step6", 1);
    wait(4);
    EXPECT_EQ(server.count("A12860"), 2);

    // This time the clock runs out while the question about a paid restock is open. Saying yes
    // must then send nothing: the goods are asked for a third time, while the paid request stays
    // at the one from before.
    tap("mRefreshButton");
    setStore("C12860.step6", 1);
    wait(4);
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.count("A12860"), 3) << "it has restocked itself meanwhile";
    EXPECT_EQ(server.count("A12861"), 1);
}

TEST_F(ShopTest, AShortageInTheChipShopLeavesItOpenBeneath)
{
    openStore(0);
    tap("mTab3");
    tap("onBackButton2Clicked");
    server.refuse("A12862", "209");
    tap("mChipButton1");
    tap("Popup2Full/mButton0");
    // The first tap agrees to the exchange, which is refused for lack of dark matter; this one
    // goes to the shelf that sells it.
    tap("Popup2Full/mButton0");
    EXPECT_TRUE(cell(1501)) << "dark matter";
    // The way back passes two layers: first the shelves, then the chip shop that was left open
    // beneath them.
    back();
    EXPECT_TRUE(shown("VeskMarketShop")) << "the other shelves can be reached";
    back();
    EXPECT_TRUE(shown("mChipButton1"));
}

TEST_F(ShopTest, TrainingChipsAreCountedAnewAfterAnExchange)
{
    // Of 19 chips ten are handed in and two of the next kind come back. The 9 that are left do not
    // pay for another exchange, so its button is disabled.
    server.reply("A12860", json(R"({"strvalue3": "0 19 0"})"));
    server.reply("A12864", json(R"({"step2": 2})"));
    open("VeskMarketLDShopTrain");
    tap("mExchange0");
    tap("Popup2Full/mButton0");
    confirmResult();
    EXPECT_EQ(texts("mOwnVal0", "mOwnVal1"), list("9", "2"));
    EXPECT_FALSE(find<Button>("mExchange0")->isEnabled());
    EXPECT_TRUE(find<Button>("mExchange1")->isEnabled());
}

TEST_F(ShopTest, MedalsBringWhatTheServerDraws)
{
    open("VeskMarketMedalShop");
    tap("onBuyBtnClicked");
    EXPECT_EQ(wordsIn(find("VeskMarketShopDetailPopup")), "Hand in 50 war medals? | The quartermaster chooses what you "
                                                          "get. | Cost | 50 | Cancel | OK | Purchase");
    tap("mButtonConfirm");
    // The 50 that were handed in must be gone from the count as soon as the answer is there.
    EXPECT_TRUE(text("mMedalDesc").ends_with(" 70)"));
    confirmResult();
    confirmResult();
    // "step" tells the kind of prize: 1 is an item with its number in "step3", 2 a hero and 3 an
    // amount, which "step2" holds itself.
    for (const auto& [prize, words] : {std::pair{R"({"step": 1, "step2": 121, "step3": 2})", "Reactor Cell x 2"},
                                       {R"({"step": 2, "step2": 39})", "Kasimir Rook"},
                                       {R"({"step": 3, "step2": 4711})", "4711"}}) {
        server.reply("A12840", json(prize));
        tap("onBuyBtnClicked");
        tap("mButtonConfirm");
        confirmResult();
        EXPECT_TRUE(says(words)) << words;
        confirmResult();
    }
}
