/*
 * Drives a tab view inside a pushed scene and compares what it shows with short descriptions.
 * openTabs() builds the scene above the one from signing in, and seen() condenses visible pages,
 * heading or tab buttons, and back button into one string. Pages put on with setNewChild() stack
 * above a tab's root, and the cases follow how the back key, the buttons and tab changes move
 * through those stacks. Leaving is checked by comparing the running scene with the one remembered
 * in below.
 */
#include "tabView/TabView.h"
#include "core/Dialogs.h"
#include "tests/support/Game.h"

namespace
{
class TabViewTest : public GameTest
{
protected:
    /// A scene with so many tabs, above an empty one.
    void openTabs(int count, int sceneTag = Node::kNoTag)
    {
        signIn();
        // This must be read before the push, since afterwards runningScene() is the tab scene.
        below = runningScene();
        Node* root = readLayoutText("<layout><layer extends='tabs'/></layout>");
        // Reading the layout already makes its tab view the active one, so tabs can be added
        // before the scene is on stage.
        tabs = TabView::active();
        for (int i = 0; i < count; ++i)
            tabs->addTab("Tab " + std::to_string(i), page("root " + std::to_string(i)));
        director().push(Scene::holding(root, sceneTag));
        settle();
    }

    static Layer* page(const std::string& name)
    {
        auto* layer = create<Layer>();
        layer->setName(name);
        return layer;
    }

    /// The pages that show, then the sub-title or the tab buttons, then the back button.
    std::string seen() const
    {
        std::string words;
        // A visible page away from the origin is marked as parked, so a slide that stopped halfway
        // fails the comparison.
        for (const Node* one : find("mContentsContainer")->children())
            if (one->isVisible())
                words += one->name() + (one->position() == Point{} ? "" : " (parked)");
        if (shown("mTabGroup"))
            words += ", tabs";
        if (shown("mTabSubTitle") && !text("mTabSubTitle").empty())
            words += ", " + text("mTabSubTitle");
        return shown("mBack") ? words + ", back" : words;
    }

    // The scene holds the tab view; a weak reference lets the test outlive it once the scene is
    // left.
    Weak<TabView> tabs;
    Scene* below = nullptr;
};
} // namespace

TEST_F(TabViewTest, BackClosesOnePopupOrPageThenLeaves)
{
    openTabs(3);
    EXPECT_FALSE(shown("mTab4"));
    tabs->setNewChild("First", page("a"));
    tabs->setNewChild("Second", page("b"));
    commonPopup1({.body = "Hello"});
    settle();
    back();
    settle();
    EXPECT_EQ(seen(), "b, Second, back");
    tap("mBack");
    EXPECT_EQ(seen(), "a, First, back");
    // While the waiting overlay shows, the back key must close nothing, so page "a" is still in
    // front afterwards.
    waiting().showWaiting();
    back();
    waiting().hideWaiting();
    EXPECT_EQ(tabs->getCurNode()->name(), "a");
    back();
    EXPECT_EQ(seen(), "root 0, tabs");
    back();
    frame(2);
    EXPECT_EQ(runningScene(), below);
    EXPECT_EQ(TabView::active(), nullptr);
}

TEST_F(TabViewTest, EachTabKeepsItsPages)
{
    openTabs(3);
    tabs->setNewChild("", page("a"));
    tap("mTab3");
    EXPECT_EQ(seen(), "root 2, tabs");
    // Buttons are numbered from 1 and tabs from 0: mTab3 selects tab 2, whose button is then
    // disabled.
    EXPECT_FALSE(tabs->getTabButton(2)->isEnabled());
    tabs->setNewChild("", page("c"));
    tap("mTab1");
    EXPECT_EQ(seen(), "a, tabs, back");

    // A second tab view takes over as the active one while it is on top, and the first has to
    // become active again with its pages intact.
    director().push(Scene::holding(readLayoutText("<layout><layer extends='tabs'/></layout>")));
    frame();
    EXPECT_NE(TabView::active(), tabs.get());
    director().pop();
    frame();
    EXPECT_EQ(TabView::active(), tabs.get());
    EXPECT_EQ(seen(), "a, tabs, back");

    tabs->goTabMain(2);
    EXPECT_EQ(tabs->getTabChildNode(2, 0), nullptr);
    EXPECT_EQ(seen(), "a, tabs");
    // Page "a" is already on this tab, so 1 to 9 bring the stack to ten above the root, and 10 and
    // 11 are not taken.
    for (int i = 1; i < 12; ++i)
        tabs->setNewChild("Deep", page(std::to_string(i)));
    EXPECT_EQ(seen(), "9, Deep, back") << "ten pages at most";
    tabs->goTabMain();
    EXPECT_EQ(seen(), "root 0, tabs");
}

TEST_F(TabViewTest, ASingleTabIsAHeading)
{
    openTabs(1);
    EXPECT_EQ(seen(), "root 0, Tab 0");
    tabs->setNewChild("Detail", page("a"));
    tap("mBack");
    EXPECT_EQ(seen(), "root 0, tabs");
    EXPECT_TRUE(says("Tab 0"));
    EXPECT_FALSE(shown("mTab2"));

    tabs->setNewChild("Detail", page("a"));
    // With this set, back leaves the scene although a page is still open above the root.
    tabs->setLeavesScene(true);
    tap("mBack");
    EXPECT_EQ(runningScene(), below);
}

TEST_F(TabViewTest, AClosedServerKeepsTheSecondTabShut)
{
    openTabs(2);
    tap("mTab2");
    EXPECT_EQ(seen(), "root 1, tabs");
    tap("mTab1");
    // The tab opened a moment ago, so the server has to be checked at the tap and not just when
    // the tabs are built.
    session().serverId = 9999;
    tap("mTab2");
    EXPECT_EQ(tabs->currentTab(), 0);
    EXPECT_TRUE(find("Popup1Full"));
}

TEST_F(TabViewTest, HomeWaitsForTheEmpiresStatus)
{
    constexpr int kMailbox = 213;
    openTabs(2, kMailbox);
    tabs->setNewChild("Letter", page("a"));
    // A refused status keeps the player on the open page, behind a popup; going home needs the
    // reply first.
    server.refuse("A01200", "347");
    tap("mHome");
    EXPECT_EQ(seen(), "a, Letter, back");
    tap("Popup1Full/mButton0");

    server.reply("A01200", json(R"({"fresh": 1})"));
    back(); // in the mailbox, the key leads home
    settle();
    EXPECT_EQ(runningScene(), below);
    EXPECT_EQ(store("C01200.fresh").number(), 1);
}

TEST_F(TabViewTest, AShortageInsideAPageLeadsToTheOtherTabAndBack)
{
    openTabs(2);
    tabs->setNewChild("Boosters", page("a"));
    // The sub-title has replaced the tab buttons here, so the handler is called directly instead
    // of through a tap.
    tabs->onTab2Clicked();
    EXPECT_EQ(seen(), "root 1, tabs");
    tap("mTab1");
    EXPECT_EQ(seen(), "a, Boosters, back");
}
