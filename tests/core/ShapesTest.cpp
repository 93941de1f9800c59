/*
 * Checks the small parts that screens share: strips and rows in a scroll view, clocks that count
 * down a stored number, rewards and costs, bars and fitted names. The layout tests compare
 * positions worked out by hand, with y growing upwards. The clock tests put seconds into the
 * store, let time pass with wait, and count the A01200 requests that requestStatus sends. There
 * newRequests also empties the list, so each call covers only the time since the last one.
 */
#include "bases/Bars.h"
#include "bases/CostRows.h"
#include "bases/Fill.h"
#include "bases/Lists.h"
#include "core/Requests.h"
#include "core/StoreWriting.h"
#include "core/StoredClock.h"
#include "engine/controls/ScrollView.h"
#include "tests/support/Fork.h"
#include "tests/support/Game.h"

namespace
{
using ShapesTest = GameTest;

std::vector<Node*> cells(int count, Size size)
{
    std::vector<Node*> made;
    // A count of zero or less gives an empty list.
    while (count-- > 0) {
        made.push_back(create<Node>());
        made.back()->setContentSize(size);
    }
    return made;
}
} // namespace

TEST_F(ShapesTest, AStripReachesItsLastCardAndRowsHangFromTheTop)
{
    load();
    auto* view = create<ScrollView>();
    view->setViewSize({300, 210});
    const auto cards = cells(5, {100, 100});
    cards[4]->setAnchor(0.5f, 0.5f);
    view->setOffset({-900, 0});
    // Cards fill a column downwards before the next begins. Three columns need 10 + 3 * 100 + 2 *
    // 10 = 330, so the old offset of -900 is brought back to 300 - 330 = -30.
    placeStrip(view, cards, {.rows = 2, .gap = 10, .keepsPlace = true});
    EXPECT_EQ(cards[0]->position(), (Point{10, 110}));
    EXPECT_EQ(cards[3]->position(), (Point{120, 0}));
    // A position is that of the anchor: the third column starts at 230 and the upper row at 110,
    // and half a card more gives 280 and 160.
    EXPECT_EQ(cards[4]->position(), (Point{280, 160}));
    EXPECT_EQ(view->offset().x, -30);

    const auto narrow = cells(2, {100, 100});
    // The second card stands at 20 + 100 + 10 = 130, and the content ends at 130 + 100 + 30 = 260.
    placeStrip(view, narrow, {.gap = 10, .before = 20, .after = 30, .y = 5});
    EXPECT_EQ(narrow[1]->position(), (Point{130, 5}));
    EXPECT_EQ(view->contentSize().width, 260);
    EXPECT_EQ(view->offset().x, 0);
    // Without before, the gap also stands ahead of the first card. The width is 220, and half of
    // the 80 left over is the offset of 40.
    placeStrip(view, narrow, {.gap = 10, .centred = true});
    EXPECT_EQ(narrow[0]->position().x, 10);
    EXPECT_EQ(view->offset().x, 40);
    // An empty list is allowed and leaves no width behind.
    placeStrip(view, {});
    EXPECT_EQ(view->contentSize().width, 0);

    const auto few = cells(2, {300, 50});
    placeRows(view, few);
    EXPECT_FALSE(cards[0]->parent());
    EXPECT_EQ(few[0]->position(), (Point{0, 160}));
    placeRows(view, few, {.x = 12});
    // An empty x leaves each row where it stood, here at 12. The height is 210 - 5 - 50 = 155.
    placeRows(view, few, {.above = 5, .x = {}});
    EXPECT_EQ(few[0]->position(), (Point{12, 155}));

    placeRows(view, cells(10, {300, 50}));
    // Ten rows are 500 high, and 210 - 500 = -290 shows the first of them.
    EXPECT_EQ(view->offset().y, -290);
    view->setOffset({0, -200});
    // What is kept is the distance from the top: -200 is 90 away from -290, and with nine rows the
    // top is at 210 - 450 = -240, so -150 is 90 away again.
    placeRows(view, cells(9, {300, 50}), {.keepsPlace = true});
    EXPECT_EQ(view->offset().y, -150);

    const auto grid = cells(3, {100, 50});
    EXPECT_EQ(rowsOf(grid, 2, 10).size(), 2u);
    EXPECT_EQ(grid[1]->position(), (Point{110, 0}));
    // Cells are placed within their own row, so the third starts again at the origin.
    EXPECT_EQ(grid[2]->position(), Point());
}

TEST_F(ShapesTest, AStripStandsStillUnlessTheWindowIsTooNarrowForIt)
{
    load();
    auto* view = create<ScrollView>();
    runningScene()->addChild(view);
    view->setViewSize({300, 100});
    placeStrip(view, cells(2, {100, 100}), {.gap = 0, .centred = true});
    drag({150, 50}, {60, 50});
    // The 200 wide strip fits into 300 and stays centred at 50, whatever the drag.
    EXPECT_EQ(view->offset().x, 50);
    view->setViewSize({150, 100});
    drag({120, 50}, {20, 50});
    // In a window of 150 the strip can move, but no further than 150 - 200 = -50.
    EXPECT_EQ(view->offset().x, -50);
}

TEST_F(ShapesTest, AStoredClockFallsOnceASecondHoweverManyWatch)
{
    load();
    storeTree()["C1"] = Json::arrayValue;
    putStore("C1.event.left", 3);
    // On the heap, so that it can go in the middle of the test while the second clock watches on.
    auto first = std::make_unique<StoredClock>();
    StoredClock second, missing;
    std::vector<int> told;
    first->watch("C1.event.left", {&session(), [](int) {}});
    second.watch("C1.event.left", {&session(), [&](int left) { told.push_back(left); }});
    missing.watch("C1.other.left", {&session(), [](int) {}});
    wait(1.1f);
    first.reset();
    wait(3);
    // The number is told at once and then each second: 3, then 2, 1, 0 and 0 within 4.1 seconds.
    // It never falls below zero, and two clocks on one number don't take off two seconds at a
    // time.
    EXPECT_EQ(told, (std::vector{3, 2, 1, 0, 0}));
    // Watching a number that isn't there must not create it.
    EXPECT_FALSE(store("C1.other").exists());
}

TEST_F(ShapesTest, AWaitThatIsOverIsAskedAboutEverMoreRarelyUntilAnAnswerBringsANewOne)
{
    signIn();
    storeTree()["C1"] = Json::objectValue;
    putStore("C1.left", 2);
    StoredClock clock;
    // A std::function, so that the answer's callback can set the same watch again by name.
    const std::function<void()> watch = [&] {
        clock.watch("C1.left", {}, requestStatus, {runningScene(), [&] { watch(); }});
    };
    watch();
    server.newRequests();
    server.fail("A01200");
    wait(10);
    // The failed request is not followed by another within these ten seconds.
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});
    server.forget("A01200");
    wait(300);
    // The answers leave C1.left at zero, so the clock keeps asking, but ever more rarely. Asking
    // every ten seconds would have made 30 requests.
    EXPECT_NEAR(server.newRequests().size(), 5, 1);
    // A new wait starts the asking afresh, with one request soon after its end.
    putStore("C1.left", 2);
    wait(10);
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});

    // Stopped, or its requests would be counted among those of the next clock.
    clock.stop();
    StoredClock once(StoredClock::kOnce);
    const std::function<void()> watchOnce = [&] {
        once.watch("C1.left", {}, requestStatus, {runningScene(), [&] { watchOnce(); }});
    };
    watchOnce();
    server.fail("A01200");
    wait(10);
    watchOnce(); // the screen is drawn anew for another reason
    server.forget("A01200");
    server.newRequests();
    wait(300);
    // The question that failed is asked once more when the server can be heard, and its answer,
    // though it sets the watch again, brings no further one.
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});
}

TEST_F(ShapesTest, WhatAClockHasAskedForIsNothingToAScreenThatWasLeft)
{
    signIn();
    storeTree()["C1"] = Json::objectValue;
    putStore("C1.left", 2);
    auto* screen = create<Layer>();
    runningScene()->addChild(screen);
    bool told = false;
    StoredClock clock;
    // The callback belongs to the screen and not to the clock. The clock lives on, but the answer
    // arrives after the screen has gone and must reach nobody.
    clock.watch("C1.left", {}, requestStatus, {screen, [&] { told = true; }});
    server.newRequests();
    server.hold();
    wait(10);
    EXPECT_EQ(server.newRequests(), Requests{"A01200"});
    screen->removeFromParent();
    server.release();
    settle();
    EXPECT_FALSE(told);
}

TEST_F(ShapesTest, TheExchangeSortMovesEqualKeysAsPlayersKnowIt)
{
    // Descending, a is exchanged directly with c, which gives c, b, a; b and a are equal and stay
    // so. A stable sort would give c, a, b.
    putStore("list", json(R"([{"k": 1, "id": "a"}, {"k": 1, "id": "b"}, {"k": 2, "id": "c"}])"));
    sortStoredList("list", Sort::Descending, [](const JsonView& entry) { return entry("k").number(); });
    EXPECT_EQ(list(store("list.0.id").text(), store("list.1.id").text(), store("list.2.id").text()),
              list("c", "b", "a"));
}

TEST_F(ShapesTest, EachNumberingOfRewardsMeansItsOwnResource)
{
    signIn();
    // The same 3 is crystals as a type but Element1 in a gift code, so a number must go through
    // the function for its own numbering.
    EXPECT_EQ(Reward::ofType(3, 1).kind, Reward::Crystal);
    EXPECT_EQ(Reward::ofGiftCode(3, 1).kind, Reward::Element1);
    EXPECT_EQ(Reward::ofGiftCode(-1, 1).kind, Reward::ActionPoints);
    EXPECT_EQ(Reward::ofItemId(156, 1).kind, Reward::Crystal);
    EXPECT_EQ(Reward::ofName("cash", 1).kind, Reward::Crystal);
    EXPECT_FALSE(Reward::ofType(8, 1));

    putStore("C1.inventory", json(R"([{"id": 205, "number": 2}])"));
    // Having exactly the amount is enough, and an item missing from the inventory counts as none.
    EXPECT_FALSE(costOf({Reward::Item, 2, 205}, "C1.inventory").isShort());
    EXPECT_TRUE(costOf({Reward::Item, 1, 206}, "C1.inventory").isShort());
}

TEST_F(ShapesTest, SomeResultsAndPricesShowPlainResources)
{
    const struct {
        const char *way, *button, *picture;
    } kPlaces[] = {
        {"VeskBreakResultRewardPopup", "", "mIcon0"},
        {"VeskExpeditionRewardPopup", "", "mItemImg"},
        {"VeskHResearchConstructInfoPopup", "", "mItem0Icon"},
        {"VeskPlanetInspectPopup", "mButtonOK", "VeskWarPointClearRewardPopup/mIcon1"},
        {"VeskSystemInfoPopup", "mActivateButton", "mItem1Img"},
        {"VeskSystemUpgradeInfoPopup", "", "mCostIcon0"},
    };
    server.change("A02203", [](Json::Value& body) { body["data"]["step"] = 1; });
    server.change("A03700", [](Json::Value& body) { body["data"]["cost"]["gold"] = 1; });
    enterHub();
    for (const auto& [way, button, picture] : kPlaces)
        EXPECT_EQ(inACopy([&] {
                      open(way);
                      if (*button)
                          tap(button);
                      return find<Sprite>(picture)->texture()->path();
                  }),
                  "img/icon/i-r-gold.png")
            << way;
}

TEST_F(ShapesTest, BarsAndNamesStayInsideTheirRoom)
{
    load();
    Node* room = cells(1, {200, 10})[0];
    Node* bar = cells(1, {})[0];
    room->addChild(bar);
    // One of four fills 50 of the room's 200. Too large a part stops at 200, a negative one at 0,
    // and a whole of 0 gives 0 instead of a division by it.
    for (const auto [part, whole, width] : {std::array{1, 4, 50}, {9, 4, 200}, {-1, 4, 0}, {1, 0, 0}}) {
        setBar(bar, part, whole);
        EXPECT_EQ(bar->contentSize().width, width);
    }

    auto* name = readLayoutText("<layout><label name='mName'/></layout>")->children()[0].get();
    room->addChild(name);
    // Much too long and with a line break: the label must still fit the room's width once scaled,
    // with a little allowance for rounding.
    setFittedText(static_cast<Label*>(name), "two\nlines" + std::string(5000, 'W'));
    EXPECT_LE(name->contentSize().width * name->scale(), 200.01f);
    EXPECT_LT(name->contentSize().height, 40);
}
