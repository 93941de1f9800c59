/*
 * Follows what the game offers when the server refuses a request with an error code: an item to
 * use, the shop, or more room in a full list. exchange() makes a request that is answered with the
 * given fields; the tests then tap through the popups and compare the requests sent, the scene on
 * top and the callbacks told. offers().inShop tells whether the shop is open, and a test that
 * enters it has to leave it by popping the scene.
 */
#include "core/Dialogs.h"
#include "engine/services/Log.h"
#include "tests/core/CoreTest.h"

namespace
{
class OffersTest : public CoreTest
{
protected:
    OffersTest()
    {
        // Both result popups get a minimal layout of the same class, so a purchase can show its
        // result for either kind of slot.
        registerLayoutClass("SlotResult", [] { return create<SlotResultPopup>(40, 0); });
        for (const char* kind : {"Hero", "Tron"})
            provide(std::string("ccb/hero/Vesk") + kind + "UnlockResultPopup.xml", "<layout class='SlotResult'/>");
    }
    bool wentToShop() const { return offers().inShop; }
};
} // namespace

TEST_F(OffersTest, MissingActionPointsLeadToTheShopUnlessThePlayerOwnsACell)
{
    // "sub" is the number of items the player owns. With it the dialog offers to use one; without
    // it the same error offers the shop.
    exchange(R"("err": "109", "sub": 3)");
    EXPECT_TRUE(says(term("msg_ap_use") + "\n(" + term("own_apitem") + " : 3)"));
    EXPECT_EQ(text("mButton0"), term("button_use_apitem"));
    tap("mButton0");
    EXPECT_EQ(server.last("A14010").number("item_id"), 121);
    tap("mConfirmButton");
    EXPECT_FALSE(wentToShop());

    exchange(R"("err": "109")");
    EXPECT_TRUE(says(term("msg_ap_buy")));
    tap("mButton1");
    EXPECT_FALSE(wentToShop());

    // An older question lies beneath the offer. Going to the shop must close it too, or it would
    // still be waiting on the return.
    commonPopup2({.body = "The question that led to it"});
    exchange(R"("err": "109")");
    const Ref<Scene> scene = runningScene();
    tap("mButton0");
    EXPECT_TRUE(wentToShop());
    director().pop();
    settle();
    EXPECT_FALSE(scene->childByTag(tags::Popup2Full));
}

TEST_F(OffersTest, HoweverOftenTheShopIsAskedForTheScreenBeneathStays)
{
    const Ref<Scene> scene = runningScene();
    // The second call comes while the shop may already be open. It must not open another, because
    // a single pop has to bring the first screen back.
    for (const int code : {114, 1001}) {
        offers().goShopByError(code);
        settle();
    }
    if (offers().inShop)
        director().pop();
    settle();
    EXPECT_EQ(runningScene(), scene.get());
    EXPECT_TRUE(screen->isRunning());
}

TEST_F(OffersTest, WhatAShortageHasInterruptedGoesOnOnceAfterTheShop)
{
    const Callback<> first{screen.get(), &Witness::first};
    // Answers a shortage with the given button, makes sure that the shop is visited in any case,
    // meets another shortage inside it, and returns what was told after leaving.
    const auto visitShop = [&](const std::string& error, const std::string& button) {
        exchange(R"("sub": 3, "err": ")" + error + '"', "A09999", {.afterShop = first});
        tap(button);
        if (shown("VeskActionPopup"))
            dismissResult();
        // Turned down or paid with an item, the offer opens no shop. It is opened another way here
        // to show that this later visit doesn't run the old callback.
        if (!wentToShop())
            offers().goShopByError(154);
        settle();
        offers().goShopByError(114); // a shortage in the shop itself
        settle();
        director().pop();
        settle();
        EXPECT_FALSE(wentToShop());
        return heard();
    };
    EXPECT_EQ(visitShop("108", "mButton1"), Heard{}) << "turned down";
    EXPECT_EQ(visitShop("108", "mButton0"), Heard{"first"});
    EXPECT_EQ(visitShop("109", "mButton0"), Heard{}) << "an item was used in its place";

    exchange(R"("err": "108")", "A09999", {.afterShop = first});
    tap("mButton0");
    // Holding the screen keeps the callback's target alive, so only the end of its scene can be
    // what silences it.
    const Ref<Witness> held = screen; // it could still be told, as the state store can
    director().popToRoot();
    director().replace(create<Scene>());
    settle();
    offers().goShopByError(154);
    settle();
    director().pop();
    settle();
    EXPECT_EQ(heard(), Heard{}) << "its scene has gone";
}

TEST_F(OffersTest, AFullListLeadsThroughOfferAndPurchaseToWhatComesAfter)
{
    // The requests are the offer, the purchase and, where no callback is told, the hero list for
    // the heroes. Error 167 runs the hero callback instead of fetching the list. 334 is the one
    // priced by step5, 70, and the others take step2, 12,000.
    const struct {
        const char *error, *price;
        Requests requests;
        Heard told;
    } cases[] = {
        {"167", "12,000", {"A16013", "A16014"}, {"first"}},
        {"335", "12,000", {"A16013", "A16014", "A16000"}, {}},
        {"334", "70", {"A16013", "A16022", "A16000"}, {}},
        {"183", "12,000", {"A16116", "A16115"}, {}},
    };
    mayInventPrices = true;
    for (const char* offer : {"A16013", "A16116"})
        server.reply(offer, json(R"({"step": 8, "step2": 12000, "step4": 3, "step5": 70})"));
    for (const auto& one : cases) {
        SCOPED_TRACE(one.error);
        offers().setHeroUnlockCallback({screen.get(), &Witness::first});
        offers().setTronUnlockCallback({screen.get(), &Witness::second});
        exchange(R"("err": ")" + std::string(one.error) + '"');
        // Empties the list, so the refused request is not counted among those that follow.
        server.newRequests();
        tap("mButton0");
        EXPECT_EQ(text("mCostNum0"), one.price);
        EXPECT_TRUE(says(std::string(" ") + one.price + " crystals"));
        tap("mButton0");
        ASSERT_TRUE(popups().hasPopup(tags::SlotsAddedPopup));
        back();
        EXPECT_EQ(server.newRequests(), one.requests);
        EXPECT_EQ(heard(), one.told);
    }
    EXPECT_GT(store("C16000.hero_list").size(), 0);
}

TEST_F(OffersTest, AtTheLimitNothingIsOffered)
{
    // The step has already reached the limit from the settings. That comes out only when the offer
    // is asked for, so the first question still appears and the refusal follows the tap.
    server.reply("A16013", json(format(R"({"step": %d, "step4": 0})", setting("max_hero_num"))));
    server.reply("A16116", json(format(R"({"step": %d})", setting("max_tron_expand"))));
    for (const auto& [error, message] : {std::pair("167", "msg_slot_hero_limit"), {"183", "msg_max_tron"}}) {
        exchange(R"("err": ")" + std::string(error) + '"');
        tap("mButton0");
        EXPECT_EQ(text("Popup1Full/mBodyText"), term(message));
        back();
    }
}

TEST_F(OffersTest, APurchaseThatNeverArrivesIsAskedForUntilTheTriesAreUsed)
{
    storeTree()["C12820"] = json(R"({"price_list": [{"code": 4, "buy": 1}, {"code": 5, "buy": 300}]})");
    storeTree()["info"]["user"]["credit"] = veteran().info()["user"]["credit"];
    recharges().waitQsdkRecharge(5, 2);
    EXPECT_TRUE(waiting().hasWaiting());
    // Each wait is long enough for one more request and too short for two. After the second, the
    // error is shown and the waiting ends.
    for (int tries = 1; tries <= 2; ++tries) {
        wait(1.6f);
        EXPECT_EQ(server.count("A12820"), tries);
    }
    EXPECT_EQ(text("mBodyText"), errorText(926));
    EXPECT_FALSE(recharges().isWaiting());
}
