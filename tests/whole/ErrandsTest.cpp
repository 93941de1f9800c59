/*
 * Plays two long errands by taps and compares what the screen says with the client's store and the
 * galaxy's own records. Evening supplies the taps: tapWithNews prepares a level, a title and
 * perhaps a mission for the next reply, then goes on until the named screen has come to rest. The
 * steps build on each other, so each tap needs the screen that the one before it left.
 */
#include "data/Terms.h"
#include "fleet/list/VeskFleetOwnOne.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroOneSmall.h"
#include "store/products/ProductRow.h"
#include "tests/whole/Evening.h"

namespace
{
/// The veteran's errands between battles.
class ErrandsTest : public Evening
{
protected:
    void tapHero(int64_t id)
    {
        // The cards are looked up only after this wait, since the tap before may have just opened
        // their list.
        wait(1);
        for (VeskHeroOneSmall* card : all<VeskHeroOneSmall>())
            if (card->heroId() == id)
                return reachAndTap(findNamed(card, "mHeroButton"));
        FAIL() << "no card of hero " << id;
    }

    /// The fleet whose command has room for more ships.
    void openFleet()
    {
        reachAndTap("mMenuFleet");
        // Index 1 is the same fleet that fleet() reads and that the store calls slot_1; the three
        // have to change together.
        tap(findNamed(all<VeskFleetOwnOne>().at(1), "mBackButton"));
    }

    // A reference into the galaxy's live record, not the client's store, so a number needed for a
    // later comparison must be copied first.
    Json::Value& fleet() { return veteran()["fleets"]["slots"][1]; }
};
} // namespace

TEST_F(ErrandsTest, AHeroIsRecruitedTrainedEquippedAndGivenAFleetWithNewsAtEveryStep)
{
    enterHub();
    reachAndTap("mMenuHero");
    for (const char* name : {"mTabSub1", "mInviteTab2", "onButton1Clicked"})
        tap(name);
    tapWithNews("Popup2Full/mButton0", "VeskHeroWaitingOne");
    tap("VeskHeroWaitingOne/onHeroButtonClicked");
    tapWithNews("VeskHeroDetailInvitePopup/mButton0", "mTabSub0");
    // The new hero's id is taken from the request that the tap sent, and later finds the same
    // hero's card in two different lists.
    const int64_t hero = server.last("A16061").number("h_id");

    tap("mTabSub0");
    // Read before the hero's card is opened, to be compared with the count on the hero's own
    // screen.
    const std::string slots = text("VeskHeroOwn/mHeroOwnContent");
    tapHero(hero);
    EXPECT_EQ(text("VeskHeroManage/mHeroOwnContent"), slots) << "the reserve takes no slot";
    for (const char* name : {"mButtonHeroUnify", "VeskHeroManagePopup/mButton4", "mTrainItem1"})
        tap(name);
    tapWithNews("mTrainButton", "mTronTaButton");
    tap("mTronTaButton");
    tap("VeskTronSelect/mTronButton");
    tapWithNews("VeskTronSelect/mCloseButton", "mTronTaButton");
    tap("mHome");

    openFleet();
    tap("mButtonMiniAddHero");
    tapHero(hero);
    tapWithNews("VeskFleetAlertPopup/mButtonConfirm", "VeskFleetInfo");
    const JsonView commander = store("C05100.fleet_list.slot_1.hero_info");
    EXPECT_EQ(commander("id").number(), hero);
    EXPECT_EQ(commander("level.cur").integer(), 21) << "one more than at the arrival";
    EXPECT_EQ(commander("tron").size(), 1u);
    EXPECT_TRUE(says(heroName(commander)));
    tap("mHome");
    ASSERT_TRUE(comesToRestAt("mNotifyMissionComplete"));
}

TEST_F(ErrandsTest, AShortageLeadsThroughTheShopBackToTheOrderWithNewsOnTheWay)
{
    // Emptied before the hub is entered, so that the first order runs into the shortage.
    veteran().info()["resource"]["gold"]["cur"] = 0;
    enterHub();
    const int ships = fleet()["number"].asInt();
    const int64_t strength = store("info.user.fleet_power").number();
    openFleet();
    tap("mButtonShipProduction");
    tap("mButtonShipProductionConfirm");
    ASSERT_TRUE(says(term("button_buy_gold")));
    tap("Popup2Full/mButton0");

    settle();
    tap(findNamed(all<ProductRow>().back(), "onBackButtonClicked")); // gold comes first, and lies on top
    tapWithNews("mButtonConfirm", "VeskMarketShopDetailOne");
    back(); // to the shelves
    back();
    // The order is confirmed a second time on the screen where it was refused, now with the gold
    // just bought.
    tapWithNews("mButtonShipProductionConfirm", "VeskFleetInfo");
    EXPECT_GT(fleet()["number"].asInt(), ships);
    EXPECT_EQ(text("VeskFleetInfo/mShipNum"), fleet()["number"].asString());
    EXPECT_GT(store("info.user.fleet_power").number(), strength);
    tap("mHome");
    ASSERT_TRUE(comesToRestAt("mNotifyMissionComplete"));
}
