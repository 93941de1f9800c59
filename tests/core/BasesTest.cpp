/*
 * Tests three building blocks on an otherwise empty scene: a paged help popup, a loader that fills
 * a list over several frames, and a bar comparing two powers. The witness on that scene collects
 * the loader's callbacks, and reading them empties the collection.
 */
#include "bases/HelpPopup.h"
#include "bases/ListLoader.h"
#include "bases/PowerBar.h"
#include "tests/core/CoreTest.h"

using BasesTest = CoreTest;

TEST_F(BasesTest, HelpTurnsItsPagesWithinEachTab)
{
    provide("data/help.xml", "<tabs><tab><page><text>A</text><text>B</text></page><page><text>C</text></page></tab>"
                             "<tab><page><text>D</text></page></tab></tabs>");
    registerLayoutClass("Help", [] { return create<HelpPopup>(95, 0, "help.xml", 2); });
    auto* help = static_cast<HelpPopup*>(readLayoutText(
        R"(<layout class="Help" extends="help" title="'Help'" tab0="'One'" tab1="'Two'" tab2="'Own'"/>)"));
    EXPECT_EQ(takeLayoutMistakes(), std::vector<std::string>());
    popups().addModalPopup(help);
    help->arrangeContents(0, 0);
    EXPECT_EQ(texts("mHelpText", "mPageText"), list("A\n\nB", "1/2"));
    EXPECT_FALSE(find<Button>("mLeftButton")->isEnabled());

    tap("mRightButton");
    // Going further than the second page leaves the tab there, with "2/2" and the right button
    // disabled.
    help->arrangeHelpContents(0, 2);
    EXPECT_EQ(texts("mHelpText", "mPageText"), list("C", "2/2"));
    EXPECT_FALSE(find<Button>("mRightButton")->isEnabled());

    // The file has pages for two tabs, so the third shows neither help text nor navigation. A tab
    // with one page shows its text without navigation.
    tap("mTab2");
    EXPECT_FALSE(shown("mHelpText"));
    EXPECT_FALSE(shown("mPageNavi"));
    tap("mTab1");
    EXPECT_TRUE(says("D"));
    EXPECT_FALSE(shown("mPageNavi"));
    // Tab 0 was left on page 2 but opens on page 1 again.
    tap("mTab0");
    EXPECT_TRUE(says("1/2"));
}

TEST_F(BasesTest, ALongListLoadsBehindTheBarAndNeverLeavesItStanding)
{
    const Callback<int> place(screen, [&](int position) { screen->heard.push_back(std::to_string(position)); });
    const Callback<> complete(screen.get(), &Witness::first);
    Ref<ListLoader> loader = create<ListLoader>();
    loader->start(3, place, complete);
    frame();
    EXPECT_TRUE(waiting().hasLoadingBar());
    EXPECT_EQ(heard(), Heard{"0"});
    // A new start drops the old run: positions begin at 0 again, 2 is never placed, and completion
    // is told once.
    loader->start(2, place, complete); // sorted anew midway
    frame(5);
    EXPECT_EQ(heard(), (Heard{"0", "1", "first"}));
    EXPECT_FALSE(waiting().hasLoadingBar());

    // With the last argument true everything is placed before the call returns, without a frame in
    // between.
    loader->start(2, place, complete, true);
    EXPECT_EQ(heard(), (Heard{"0", "1", "first"}));

    loader->start(300, place, complete);
    // Letting go of the loader midway must still remove the bar and leave touches enabled.
    loader = nullptr;
    frame(2);
    EXPECT_TRUE(touches().isEnabled());
    EXPECT_FALSE(waiting().hasLoadingBar());
}

TEST_F(BasesTest, ThePowerBarReachesToTheStrongerSide)
{
    struct Owner : Object {
        void bind(Binder& layout) override { bar.bind(layout); }
        PowerBar bar;
    };
    const Ref<Owner> owner = create<Owner>();
    screen->addChild(readLayoutText("<layout><patch extends='power-bar' size='208x22'/></layout>", owner));
    // -1 stands for a hidden bar, as opposed to a visible one of length 0.
    const auto length = [&](const char* bar) { return shown(bar) ? find(bar)->contentSize().width : -1; };
    // The length is the difference as a percentage of the sum: 300 and 100 give 200 / 400, so 50,
    // and 1000 and 500 give 33, rounded down. Equal powers show no bar. INT64_MAX would overflow
    // if multiplied by 100 first.
    const struct {
        int64_t own, enemy;
        float left, right;
    } cases[] = {{300, 100, 50, -1}, {100, 300, -1, 50},      {7, 7, -1, -1},
                 {1, 0, 0, -1},      {0, INT64_MAX, -1, 100}, {1000, 500, 33, -1}};
    for (const auto& one : cases) {
        owner->bar.show(one.own, one.enemy);
        EXPECT_NEAR(length("mVsCurBarLeft"), one.left, 0.01) << one.own << " against " << one.enemy;
        EXPECT_NEAR(length("mVsCurBarRight"), one.right, 0.01) << one.own << " against " << one.enemy;
    }
}
