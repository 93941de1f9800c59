/*
 * Checks the small war map on its own, in an emptied scene and over a war record written straight
 * into the store. A case calls show with a new record and then reads the region looks, the balance
 * bar and the clocks, with waits to let the map count down and notice changes in the store.
 */
#include "engine/drawing/NinePatch.h"
#include "tests/support/Game.h"

namespace
{
class MiniMapTest : public GameTest
{
protected:
    void show(const char* war)
    {
        signIn();
        runningScene()->removeAllChildren();
        storeTree()["info"]["rws"] = json(war);
        runningScene()->addChild(readLayout("ccb/VeskWarMiniMap"));
    }
    /// For each region: the looks that show, "!" for its marker, "o" for a pulsing ring.
    std::string regions()
    {
        std::string seen;
        for (const std::string region : {"1", "2", "3"}) {
            for (const Ref<Node>& look : find("mAreaImage" + region)->children())
                seen += look->isVisible() ? std::to_string(look->tag()) : "";
            seen += shown("mAreaPoint" + region) && shown("mAreaName" + region) ? "!" : "";
            seen += find("mAreaRing" + region)->hasActions() ? "o " : " ";
        }
        return seen;
    }
    float share()
    {
        // The bar is measured against its parent: 10 points against 30 must fill 10/40, a quarter.
        return find("mBalanceBar")->contentSize().width / find("mBalanceBar")->parent()->contentSize().width;
    }
};
} // namespace

TEST_F(MiniMapTest, ItShowsHoldersWarsPointsAndTheClockOfThePhase)
{
    show(R"({"status":1, "time":3661, "status_0":2, "status_1":3, "status_2":0, "point_0":10, "point_1":30})");
    // The third region shows no look at all, so only its blank remains at the end.
    EXPECT_EQ(regions(), "2 3!o  ");
    EXPECT_FLOAT_EQ(share(), 0.25f);
    EXPECT_TRUE(says("Auralite Drift"));
    EXPECT_TRUE(says("01:01:01"));
    wait(2.1f);
    EXPECT_EQ(text("mLeftTime"), "01:00:59");
    EXPECT_FALSE(shown("mLeftTimeNode2"));
    // Changed without a new reply; the map must notice by itself, and 90 of 120 is 0.75.
    setStore("info.rws.point_0", 90);
    wait(1.1f);
    EXPECT_FLOAT_EQ(share(), 0.75f);

    show(R"({"status":2, "time":1, "status_0":3, "status_1":1, "status_2":1})");
    // Without points on either side the bar stands at one half.
    EXPECT_FLOAT_EQ(share(), 0.5f);
    EXPECT_TRUE(says("Double points\n00:00:01"));
    EXPECT_FALSE(shown("mLeftTimeNode"));
    wait(1.5f); // soon after the end it asks for the next phase
    EXPECT_EQ(text("mLeftTime2"), "Double points\n00:00:00");
    // The clock stops at zero although more time has passed.
    EXPECT_EQ(store("info.rws.time").integer(), 0);

    show(R"({"status":0, "time":50, "status_0":3, "status_1":1, "status_2":2})");
    EXPECT_EQ(regions(), "3! 1 2 ");
    EXPECT_TRUE(says("Truce"));
    EXPECT_FALSE(shown("mLeftTimeNode"));
    EXPECT_FALSE(shown("mLeftTimeNode2"));
}
