/*
 * Uses, opens, sells and breaks up items through the inventory, and also spends action point cells
 * from outside it. Most tests give the empire an exact set of items, touch one of them and answer
 * its popup. What they check is the request that was sent, the words of the result and the number
 * that is left. The numbers come from the fetched list, so a use has to be followed by a new list
 * before they can be trusted to match the server. The last tests cover a use without that list and
 * a use whose answer is lost.
 */
#include "core/Openers.h"
#include "store/inventory/Item.h"
#include "tests/store/StoreTest.h"

namespace
{
class InventoryTest : public StoreTest
{
protected:
    /// Opens the inventory of an empire that owns these items and nothing else.
    void own(const std::map<int, int>& items)
    {
        changeEmpire([&](Empire& empire) {
            empire["C14000"]["inventory"] = Json::arrayValue;
            for (const auto& [id, number] : items)
                empire.addItem(id, number);
        });
        open("VeskInventoryScene");
    }

    // Changes to the item's tab first, as its field "tab" names the sorting button; the button of
    // the open tab is disabled and is left alone. The cell may lie outside the visible part of the
    // list, so it is scrolled into view before the tap. A failed assertion leaves this helper but
    // not the test that called it.
    void touch(int item)
    {
        if (const std::string tab = "mSort" + Item(item).field("tab"); find<Button>(tab)->isEnabled())
            tap(tab);
        Node* cell = keptCards().getItemNode(item);
        ASSERT_TRUE(cell->isRunning());
        bringIntoView(cell);
        tap(findNamed(cell, "mBackButton"));
    }

    static int64_t owned(int item) { return Item(item).owned(); }
};
} // namespace

TEST_F(InventoryTest, EachItemShowsOnceOnItsTabAndFindsRunBackwards)
{
    // Item 143 comes twice and the later number, 7, has to win; 121 comes with none. The higher
    // ids go first: 161 and 143 share a column, and 107 starts the next.
    server.reply("A14000", json(R"({"inventory": [{"id": 143, "number": 1}, {"id": 121, "number": 0},
        {"id": 161, "number": 2}, {"id": 143, "number": 7}, {"id": 107, "number": 3}]})"));
    open("VeskInventoryScene");
    tap("mSort3");
    const auto at = [](int item) { return keptCards().getItemNode(item)->position(); };
    EXPECT_EQ(at(161).x, at(143).x);
    EXPECT_GT(at(161).y, at(143).y);
    EXPECT_GT(at(107).x, at(143).x);
    EXPECT_TRUE(says("X 7"));
    EXPECT_FALSE(says("X 1"));
}

TEST_F(InventoryTest, EachKindIsUsedByItsOwnRequestAndTheListFollows)
{
    // There are 12 of each item. One use leaves 11, using them up leaves 0, and the star chart
    // takes ten pieces and leaves 2. The results follow from that: 12 of item 132 bring 600,000,
    // or 50,000 apiece.
    const struct {
        int item;
        const char *button, *caption, *request, *option, *result;
        int left;
    } cases[] = {
        {121, "mButtonConfirm", "OK", "A14010", "", "50 action points restored", 11},
        {132, "mButtonExt", "All of them", "A14010", "1", "600,000", 0},
        {137, "mButtonConfirm", "OK", "A14010", "", "100", 11},
        {126, "mButtonConfirm", "All of them", "A14010", "1", "Memory Shard 60", 0},
        {146, "mButtonConfirm", "OK", "A14010", "", "Star Chart 1", 2},
        {161, "mButtonExt", "Open all", "A14010", "1", "Dark matter 300", 0},
        {143, "mButtonConfirm", "OK", "A14010", "", "5,000", 11},
        {144, "mButtonExt", "All of them", "A14011", "", "240,000", 0},
    };
    // The items of the whole table are given at once, since the inventory is opened a single time
    // and each case works on its own item.
    std::map<int, int> items;
    for (const auto& test : cases)
        items[test.item] = 12;
    own(items);
    for (const auto& test : cases) {
        SCOPED_TRACE(test.item);
        touch(test.item);
        server.newRequests();
        EXPECT_EQ(text(test.button), test.caption);
        tap(test.button);
        EXPECT_TRUE(says(test.result));
        confirmResult();
        // The second request fetches the list again, which the count below relies on.
        EXPECT_EQ(server.newRequests(), (Requests{test.request, "A14000"}));
        EXPECT_EQ(server.last(test.request).text("option"), test.option);
        EXPECT_EQ(owned(test.item), test.left);
    }
}

TEST_F(InventoryTest, ABoxStaysShutWithoutItsMaterials)
{
    // Two boxes but a single 125: the first box uses it up, and the second shows 0 of 1 with its
    // button disabled. Nine pieces of 146 are one short of the ten it takes.
    own({{124, 2}, {125, 1}, {146, 9}, {200, 20}});
    touch(124);
    EXPECT_FALSE(shown("mCostItemNode3"));
    tap("mButtonConfirm");
    confirmResult();
    touch(124);
    EXPECT_EQ(texts("mItem1Have", "mItem1Cost"), list("0", "/1"));
    EXPECT_FALSE(find<Button>("mButtonConfirm")->isEnabled());

    back();
    touch(146);
    tap("mButtonConfirm");
    settle();
    EXPECT_TRUE(says("enough pieces"));
}

TEST_F(InventoryTest, ADossierBringsItsHeroOnceAndChipsAfterThat)
{
    // The first dossier brings the hero. The second finds her already there and turns into 5 of
    // item 206.
    own({{441, 2}});
    touch(441);
    tap("mButtonConfirm");
    confirmResult();
    EXPECT_TRUE(says("Mirela Voss"));
    tap("onGoItemButtonClicked");
    touch(441);
    tap("mButtonConfirm");
    confirmResult();
    EXPECT_EQ(owned(206), 5);
}

TEST_F(InventoryTest, ATronOutOfACasketCanBeSoldOnTheSpot)
{
    own({{433, 1}});
    touch(433);
    tap("mButtonConfirm");
    confirmResult();
    tap("mSellTronButton");
    tap("Popup2Full/mButton0");
    // The tron to be sold is known by the id that came with the casket's answer, so the sale has
    // to name that one.
    EXPECT_EQ(server.last("A16101").number("t_id"), store("C14010.tron.id").number());
    tap("VeskActionPopup/mConfirmButton");
    settle();
    EXPECT_FALSE(popups().hasPopup());
    EXPECT_EQ(owned(433), 0);
}

TEST_F(InventoryTest, HeroAndPlanetItemsLeadToTheirScenes)
{
    std::vector<int> modes;
    // These stand in for the real scenes: they note the mode they were opened with and return no
    // scene, so the inventory stays open for the next item.
    for (const char* name : {"VeskHeroScene", "VeskPlanetScene"})
        registerFeatureScene(name, [&](const SceneOpening& opening) { return modes.push_back(opening.mode), nullptr; });
    own({{506, 1}, {507, 1}, {508, 1}, {148, 1}});
    for (const int item : {506, 507, 508, 148}) {
        touch(item);
        tap("mButtonConfirm");
    }
    confirmResult();
    EXPECT_EQ(modes, (std::vector{6, 5, 3, 1}));
    // Four items but one request: the other three lead to their scene without being used.
    EXPECT_EQ(server.count("A14010"), 1);
}

TEST_F(InventoryTest, ChipsAreBrokenUpToTenAtATime)
{
    // The 12 chips go in three steps: ten at once, then one of the remaining two, then the last.
    // With a single chip left there is nothing to choose, so the popup has two buttons instead of
    // three.
    own({{211, 12}});
    touch(211);
    EXPECT_EQ(text("Popup3Full/mButton1"), "Break 10");
    tap("Popup3Full/mButton1");
    tap("Popup2Full/mButton0");
    confirmResult();
    EXPECT_EQ(owned(200), 10) << "as many as the question has said";
    touch(211);
    EXPECT_EQ(text("Popup3Full/mButton1"), "Break 2");
    tap("Popup3Full/mButton0");
    tap("Popup2Full/mButton0");
    confirmResult();
    touch(211);
    tap("Popup2Full/mButton0");
    tap("Popup2Full/mButton0");
    EXPECT_EQ(server.last("A12863").text("mode"), "0");
}

TEST_F(InventoryTest, TheWarpTakesElevenSecondsAndEndsAtTheTitle)
{
    own({{147, 1}});
    touch(147);
    press(runningScene(), "mButtonConfirm");
    ASSERT_TRUE(waitUntil([] { return waiting().hasLoadingBar(); }));
    // The two waits enclose the eleven seconds: at 10.5 the bar is still there, at 11.5 the title
    // has come.
    wait(10.5f);
    EXPECT_TRUE(waiting().hasLoadingBar());
    wait(1);
    EXPECT_TRUE(find("VeskTitle"));
}

TEST_F(InventoryTest, AShortageOfActionPointsUsesACellWithoutTheList)
{
    enterHub();
    const int before = store("info.resource.ap.cur").integer();
    offers().showBuyPopup("109", 3);
    tap("Popup2Full/mButton0");
    confirmResult();
    EXPECT_EQ(store("info.resource.ap.cur").integer(), before + 50);
    // The cell was spent without the inventory being fetched, neither before nor after.
    EXPECT_EQ(server.count("A14000"), 0);
}

/// The top bar uses one where the stored inventory is old, or was never fetched.
TEST_F(InventoryTest, ACellWhoseAnswerWasLostIsToldIfItWasUsed)
{
    changeEmpire([](Empire& empire) { empire.addItem(121, 9); });
    enterHub();
    // After fail() the server has done the work and its answer is lost; after hang() the work is
    // not done. The player sees the same silence, so the client must find out from the inventory
    // whether the cell is gone. The third pass repeats the first with a list that is already
    // known.
    for (const bool isUsed : {true, false, true}) {
        if (isUsed)
            server.fail("A14010");
        else
            server.hang("A14010");
        tap("mBtnApCharge");
        tap("Popup2Full/mButton0");
        wait(10);
        EXPECT_EQ(says("Done!"), isUsed);
        // The server has to answer normally again before the popups are closed and the next cell
        // is used.
        server.forget("A14010");
        while (popups().hasPopup())
            back();
        tap("mBtnApCharge"); // the list that was fetched meanwhile is old again
        tap("Popup2Full/mButton0");
        back();
    }
}
