/*
 * Checks the rules of the store as data, without opening its scenes: which offers a list holds for
 * a given player, how discounts, chip prices and exchange slots come out, and how the result of
 * using an item is presented. The offer lists are read from the global store tree, which is
 * therefore rebuilt before a case is applied. The price and slot rules need nothing but their
 * arguments. Lists are compared as a whole, so the order of the offers counts too.
 */
#include "store/Catalogue.h"
#include "core/StoreWriting.h"
#include "engine/services/Log.h"
#include "store/chips/ChipShopState.h"
#include "store/exchange/ExchangeOffer.h"
#include "store/inventory/ItemResult.h"
#include "tests/support/Game.h"

#include <filesystem>

using CatalogueTest = GameTest;

TEST_F(CatalogueTest, EachListOffersWhatThePlayerMayBuyNow)
{
    const std::string crate = R"({"id": 801, "code": 8010, "time": )";
    // The clock stands at 100. A crate that ends at 101 is on the banner; one that ends at 100 is
    // gone from there but remains in the event pack list. The path event_pkg may hold one object
    // or an array. An empty path leaves the player as he is, at level 15.
    const struct {
        int list;
        const char* path;
        std::string value;
        std::vector<int> codes;
    } cases[] = {
        {category::kResources, "", "", {1201, 1202, 1203, 1301, 1302, 1303}},
        {category::kStarter, "info.user.starter", "[1, 2, 5001]", {5001, 5002}},
        {category::kStarter, "info.user.starter", "[1, 5001]", {5002}},
        {category::kStarterBanner, "info.user.starter", "[1, 2, 5001]", {5002}},
        {category::kBeginnerBanner, "", "", {3031}},
        {category::kBeginnerBanner, "info.user.crystal_pack", "[3031]", {}},
        {category::kBeginnerBanner, "info.level.cur", "16", {}},
        {category::kLevelBanner, "special", R"({"code": 3031})", {3031}},
        {category::kLevelBanner, "info.level.cur", "16", {3032}},
        {category::kLevelPack, "special", R"({"id": 701, "code": 7020})", {7020}},
        {category::kTodayBanner, "event_pkg", crate + "101}", {8010}},
        {category::kTodayBanner, "event_pkg", "[" + crate + "100}]", {}},
        {category::kEventPack, "event_pkg", "[" + crate + "100}]", {8010}},
        {category::kMoneyPack, "event_pkg2", R"({"id": 304, "code": 3041})", {3041}},
    };
    load();
    for (const auto& test : cases) {
        // Replaces the whole tree, so that nothing put there by the case before can linger.
        storeTree() = json(R"({"info": {"time": 100, "level": {"cur": 15}}})");
        if (*test.path)
            putStore(test.path, json("[" + test.value + "]")[0]);
        std::vector<int> codes;
        for (const Offer& offer : offersOf(test.list))
            codes.push_back(offer.code());
        EXPECT_EQ(codes, test.codes) << test.list << " with " << test.value;
    }
    // With an end time equal to the present, the offer is still listed by both lists but already
    // counts as ended.
    for (const int list : {category::kLevelPack, category::kLevelBanner}) {
        storeTree() =
            json(R"({"info": {"time": 100, "level": {"cur": 15}}, "special": {"id": 701, "code": 7020, "time": 100}})");
        ASSERT_EQ(offersOf(list).size(), 1u);
        EXPECT_TRUE(offersOf(list)[0].hasEnded()) << list;
    }
    // No event_pkg2 is in the tree now, so with the second argument set the list falls back on a
    // single offer, 3020.
    ASSERT_EQ(offersOf(category::kMoneyPack, true).size(), 1u);
    EXPECT_EQ(offersOf(category::kMoneyPack, true)[0].code(), 3020);
}

TEST(StorePricesTest, DiscountsAreCutOffAndChipsTakeShardsFirst)
{
    EXPECT_EQ((Price{100, 70}).discount(), 30);
    // 101 off 300 is 33.67 percent, cut to 33. An old price of 0 has no discount at all, which
    // also avoids dividing by it.
    EXPECT_EQ((Price{300, 199}).discount(), 33);
    EXPECT_EQ((Price{0, 5}).discount(), std::nullopt);
    // A shard that the player lacks costs 4 crystals: with 15 of 20 owned, the other 5 come to 20.
    // With 99 owned no more than 20 are taken.
    for (const auto [owned, shards, crystals] : {std::array{0, 0, 80}, {15, 15, 20}, {20, 20, 0}, {99, 20, 0}}) {
        EXPECT_EQ(ChipPrice::of(20, owned).shards, shards);
        EXPECT_EQ(ChipPrice::of(20, owned).crystals, crystals);
    }
}

TEST(ExchangeSlotsTest, EachOrderShowsItsLowestRewardThatIsLeft)
{
    // The fields are the reward id, the tab and the order. Orders 3 to 6 on tab 1 make four slots,
    // and the unused order 5 shows as 0. 12 hides 15 until it is gone.
    const std::vector<ExchangeOffer> offers{{15, 1, 3}, {12, 1, 3}, {20, 1, 4}, {30, 1, 6}, {40, 2, 1002}};
    const struct {
        int tab;
        std::set<int> gone;
        std::vector<int> rids;
    } cases[] = {
        {1, {}, {12, 20, 0, 30}},
        {1, {12, 20}, {15, 0, 0, 30}},
        {1, {12, 15, 20, 30}, {0, 0, 0, 0}},
        {2, {}, {0, 0, 40}},
        {3, {}, {}},
    };
    for (const auto& test : cases) {
        std::vector<int> rids;
        for (const auto& slot : slotsOf(offers, test.tab, test.gone))
            rids.push_back(slot ? slot->rid : 0);
        EXPECT_EQ(rids, test.rids);
    }
}

TEST_F(CatalogueTest, AnItemsResultIsToldByItsKind)
{
    // Where the amount stands depends on the item: 132 has it in step, 139 in step2. For 146 and
    // the first 441, step names the item received and step2 its number; the second 441 receives
    // nothing countable and takes form 60 without a picture.
    const struct {
        int item, step, step2, step3;
        int form;
        const char *image, *text, *sound;
    } cases[] = {
        {132, 50000, 0, 0, 61, "i-r-gold-a", "50,000", "popup_resourceacq"},
        {139, 0, 1200, 0, 61, "i-r-met-2", "1,200", "popup_resourceacq"},
        {411, 5000, 0, 0, 61, "i-r-gold-a", "Gold 5000", "sound_market_buy3"},
        {451, 1, 500, 0, 61, "i-r-met-2", "Auralite 500", "sound_market_buy3"},
        {161, 25, 0, 0, 61, "i-r-dark", "Dark matter 25", "popup_resourceacq"},
        {146, 147, 2, 0, 61, "inven-m-147", "Star Chart 2", "sound_market_buy3"},
        {441, 206, 5, 1, 61, "inven-m-206", "Master Training Chip 5", "sound_market_buy3"},
        {441, 13, 0, 0, 60, "", "", "sound_market_buy3"},
        {121, 121, 0, 0, 60, "inven-m-121", "", "popup_aprecover"},
        {148, 148, 0, 0, 60, "inven-m-148", "", "popup_newplanet"},
        {137, 1, 2, 3, 62, "", "", "popup_resourceacq"},
    };
    load();
    for (const auto& test : cases) {
        // Names the item in a failure. 441 occurs twice, so there the values have to tell the two
        // apart.
        SCOPED_TRACE(test.item);
        const Json::Value data =
            json(format(R"({"step": %d, "step2": %d, "step3": %d})", test.step, test.step2, test.step3));
        const ItemResult result(Item(test.item), ItemYield(data));
        EXPECT_EQ(result.form, test.form);
        // Only the bare file name is compared, so folder and extension may change freely.
        EXPECT_EQ(std::filesystem::path(result.image).stem(), test.image);
        EXPECT_EQ(result.text, test.text);
        EXPECT_EQ(result.sound, test.sound);
    }
}
