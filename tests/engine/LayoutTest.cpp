/*
 * Reads small layouts given as XML and checks the node trees that come out: which object gets
 * which named node, where boxes end up, how styles, templates and nested layouts merge, and how
 * timelines run. The fixture writes further layouts into a folder of its own, gathers log lines
 * and keeps the latest tree in mRoot, which its helpers look into, so a read must come before
 * them. Each read replaces mRoot, and a pointer from an earlier one stays good only while
 * something else holds that tree. Timeline tests drive the frames by hand, so their times are
 * exact and need no clock.
 */
#include "engine/layouts/Layout.h"

#include "engine/controls/ScrollView.h"
#include "engine/drawing/Progress.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/time/Action.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace
{
/// Binds whatever the test asks for.
struct Wiring {
    Ref<Label> label;
    // A Sprite, to show that the kind counts as well as the name: Screen asks for it under the
    // name of a label and must get nothing, while Owner asks under the name of a real sprite.
    Ref<Sprite> wrong;
    Ref<Node> node;
    std::vector<Ref<Node>> rows;
    std::string log;
    // Counts the calls of bind, which must come to one for an object however many names it asks
    // for.
    int binds = 0;
};

struct Screen : Layer, Wiring {
    void bind(Binder& layout) override
    {
        ++binds;
        layout.member("mLabel", label, Binder::Optional);
        layout.member("mWrong", wrong, Binder::Optional);
        layout.member("mNode", node, Binder::Optional);
        // Numbers start at 1, so rows[0] is mRow_1. A gap is filled up with a hidden node rather
        // than ending the row.
        layout.members("mRow_%d", rows, 1);
        layout.button("onPressed", this, &Screen::pressed);
        // The same handler name serves buttons and menu items; the kind of element decides whether
        // pressed or chosen is called.
        layout.menu("onPressed", this, &Screen::chosen);
    }
    void pressed(Object*, ControlEvent event) { log += event == ControlEvent::TouchUpInside ? "button " : "other "; }
    void chosen(Object*) { log += "item "; }
    void timelineEnded(const std::string& name) override { log += name + " "; }
};
// Adds nothing, but as a type of its own it lets a cast tell a nested object from the Screen
// around it.
struct Cell : Screen {
};
// A class whose init fails, which must make the whole read fail.
struct Refusing : Layer {
    bool init() override { return false; }
};
struct Needing : Layer {
    void bind(Binder& layout) override
    {
        // Unlike in Screen, nothing here is Optional, so a node that is missing or of the wrong
        // kind is logged and replaced by a hidden one, and code using these members needs no null
        // check.
        BIND(layout, mLabel, mCell);
        layout.members("mBar%d", mBars, 1);
    }
    Ref<Label> mLabel;
    Ref<Cell> mCell;
    std::vector<Ref<Progress>> mBars;
};

// An owner is no node of the tree. It is offered the names and handlers that the classes inside
// the layout didn't take, so its mLabel stays empty when a Screen around the label asks for the
// same name.
struct Owner : Object, Wiring {
    void bind(Binder& layout) override
    {
        ++binds;
        layout.member("mLabel", label, Binder::Optional);
        layout.member("mCell", node, Binder::Optional);
        layout.member("mOwners", wrong, Binder::Optional);
        layout.members("mRow_%d", rows, 1);
        layout.button("onOwnersPressed", this, &Owner::pressed);
    }
    void pressed(Object*, ControlEvent) { log += "owner "; }
};

class LayoutTest : public testing::Test
{
protected:
    // Runs once for LayoutTest and again for TimelineTest, which inherits it, so a program running
    // both registers these names twice.
    static void SetUpTestSuite()
    {
        registerLayoutClass<Screen>("Screen");
        registerLayoutClass<Cell>("Cell");
        registerLayoutClass<Refusing>("Refusing");
        registerLayoutClass<Needing>("Needing");
    }
    LayoutTest()
    {
        files().setSearchPaths({mFolder});
        setLogSink([this](const std::string& line) { mLog.push_back(line); });
        director().setPixels({1280, 640});
        // With pixels equal to the design, one unit is one pixel. FixedHeight keeps the height at
        // 640, so a test that changes the pixels to 960 wide sees the root's width follow.
        director().setDesign({1280, 640}, FitPolicy::FixedHeight);
    }
    ~LayoutTest() override
    {
        // The sink captured this, so it must go before the fixture does; otherwise the next log
        // line would write into a dead mLog.
        setLogSink({});
        setLayoutTexts({});
        std::filesystem::remove_all(mFolder);
        // The tree is let go before the pool is drained, so that nodes held by nothing else end
        // here and not in the next test.
        mRoot = nullptr;
        ObjectPool::drain();
    }
    // Names are relative to ccb/, so write("broken", ...) makes what readLayout("ccb/broken")
    // finds. The ASSERT leaves only this method: on a failed write the test is marked as failed
    // but goes on.
    void write(const std::string& name, const std::string& text)
    {
        ASSERT_TRUE(files().write(mFolder + "ccb/" + name + ".xml", text));
        files().contentChanged();
    }

    // Gives null both when the reading fails and when the root isn't a T. The pointer is borrowed
    // from mRoot and good until the next read.
    template <class T = Node> T* read(const std::string& text, Object* owner = nullptr)
    {
        mRoot = readLayoutText(text, owner);
        return dynamic_cast<T*>(mRoot.get());
    }
    // Looks among the root's direct children only; anything deeper needs another childByTag on the
    // result.
    Node* at(int tag) { return mRoot->childByTag(tag); }
    /// Where a child's box lies in the root.
    Rect box(int tag)
    {
        const Node* node = at(tag);
        if (!node)
            return {};
        const Rect box = node->boundingBox();
        // Halves round away from zero: a stretched button 57.5 wide at 127.5 - 67.5 = 60 counts as
        // 58 wide, and its neighbour at 127.5 as standing at 128.
        return {std::round(box.x), std::round(box.y), std::round(box.width), std::round(box.height)};
    }
    // Searches all lines since the test began, so a match may stem from an earlier read in the
    // same test.
    bool logged(const std::string& part)
    {
        return std::any_of(mLog.begin(), mLog.end(),
                           [&](const std::string& line) { return line.find(part) != std::string::npos; });
    }

    Ref<Node> mRoot;
    std::vector<std::string> mLog;
    // The process id keeps test programs that run side by side out of each other's files. The
    // closing slash is needed because names are appended as they are.
    std::string mFolder =
        std::filesystem::temp_directory_path().string() + "/layout_test_" + std::to_string(getpid()) + "/";
};
} // namespace

// Lets a failed comparison print a box in readable form, such as "60,0 58x40".
std::ostream& operator<<(std::ostream& out, const Rect& r)
{
    return out << r.x << "," << r.y << " " << r.width << "x" << r.height;
}

TEST_F(LayoutTest, ALabelThatFitsShrinksForALongTextAndRecovers)
{
    // Without a width, fit limits the width of a single line; with a width, the text wraps and fit
    // limits the height of the block.
    Node* root = read<Node>(R"(<layout>
        <label tag="1" text-size="20" fit="100" text="'1,234'"/>
        <label tag="2" text-size="20" width="120" fit="50" text="'Three lines are one too many here'"/>
      </layout>)");
    auto *line = root->childByTag<Label>(1), *block = root->childByTag<Label>(2);
    EXPECT_EQ(line->fontSize(), 20);
    line->setText("1,234,567,890");
    // Between 90 and 100: shrunk to fit, but not much further than needed.
    EXPECT_NEAR(line->contentSize().width, 95, 5);
    // The size asked for must outlast the shrinking, or a short text would stay small after a long
    // one.
    line->setText("12");
    EXPECT_EQ(line->fontSize(), 20);
    EXPECT_GT(block->lines(), 1);
    EXPECT_LE(block->contentSize().height, 50);
}

TEST_F(LayoutTest, NamesAndHandlersFindTheirClassOrTheOwner)
{
    const Ref<Owner> owner = create<Owner>();
    auto* screen = read<Screen>(R"(
        <layout class="Screen">
          <label name="mLabel"/>
          <label name="mWrong"/>
          <sprite name="mOwners"/>
          <node name="mRow_1"/><node name="mRow_2"/><node name="mRow_4"/>
          <button press="onPressed" name="mButton"/>
          <item press="onPressed" name="mItem"/>
          <button press="onOwnersPressed"/>
          <layer class="Cell" name="mCell"><label name="mLabel"/><node><node name="mNode"/></node></layer>
        </layout>)",
                                owner);
    ASSERT_TRUE(screen);
    // Screen doesn't ask for mCell, so the name passes on to the owner. Names within the cell stop
    // at the cell, even mNode, which sits one plain node deeper, so the screen's own node stays
    // null.
    auto* cell = dynamic_cast<Cell*>(owner->node.get());
    ASSERT_TRUE(cell) << "the name of a class's node goes to who is around it, here on to the owner";
    EXPECT_EQ(screen->label->parent(), screen);
    EXPECT_EQ(cell->label->parent(), cell);
    EXPECT_FALSE(screen->node);
    EXPECT_TRUE(cell->node);
    EXPECT_FALSE(screen->wrong) << "a label is no sprite";
    EXPECT_TRUE(logged("mWrong")) << "and the log says where it was asked for";
    EXPECT_TRUE(logged("LayoutTest.cpp"));
    // The highest number, 4, sets the length; mRow_3 is absent, and rows[2] holds a hidden node in
    // its place.
    ASSERT_EQ(screen->rows.size(), 4u);
    EXPECT_FALSE(screen->rows[2]->isShown()) << "a missing row ends none";
    EXPECT_TRUE(owner->wrong);
    EXPECT_FALSE(owner->label) << "the screen took it";
    EXPECT_EQ(screen->binds, 1);
    EXPECT_EQ(cell->binds, 1);
    EXPECT_EQ(owner->binds, 1);

    EXPECT_TRUE(press(screen, "mButton"));
    EXPECT_TRUE(press(screen, "mItem"));
    // This button has no name and is found by its handler.
    EXPECT_TRUE(press(screen, "onOwnersPressed"));
    EXPECT_EQ(screen->log, "button item ");
    EXPECT_EQ(owner->log, "owner ");
    findNamed(screen, "mButton")->setVisible(false);
    EXPECT_FALSE(press(screen, "mButton"));
    // Both the screen and the cell have an mLabel; the path with the class name in front picks the
    // cell's.
    EXPECT_EQ(findNamed(mRoot, "Cell/mLabel"), cell->label.get());
}

TEST_F(LayoutTest, ReadingForAnotherLayoutLeavesTheOwnersMembersAlone)
{
    const Ref<Owner> owner = create<Owner>();
    read(R"(<layout><label name="mLabel"/><node name="mRow_1"/></layout>)", owner);
    // Keeps the first tree alive, since the next read lets go of mRoot.
    const Ref<Node> first = mRoot;
    read(R"(<layout class="Screen"><label name="mLabel"/><node name="mRow_1"/></layout>)", owner);
    // In the second layout the Screen took both names, so the owner was offered neither. Its
    // members must not be emptied or resized on that account.
    EXPECT_EQ(owner->label->parent(), first.get());
    ASSERT_EQ(owner->rows.size(), 1u);
    EXPECT_EQ(owner->rows[0]->parent(), first.get());
    first->removeAllChildren();
}

TEST_F(LayoutTest, NestedLayoutsShareTheOwnerAndTakeTheOutersAttributes)
{
    // The inner size is worked out against the outer layout: 50% of 400 is 200. Name, tag, place
    // and visibility come from the element that nests it, and the ending .ccbi leads to the .xml
    // file.
    write("part/Inner", R"(<layout size="50%x40"><label name="mLabel" at="right,bottom"/></layout>)");
    const Ref<Owner> owner = create<Owner>();
    read(
        R"(<layout size="400x300"><node layout="ccb/part/Inner.ccbi" name="mCell" tag="5" at="100,50" visible="no"/></layout>)",
        owner);
    EXPECT_EQ(owner->node.get(), at(5));
    EXPECT_EQ(box(5), (Rect{100, 50, 200, 40}));
    EXPECT_FALSE(at(5)->isVisible());
    EXPECT_EQ(owner->label->parent(), at(5));
    EXPECT_TRUE(at(5)->timelines()) << "each layout has its own";
    EXPECT_NE(at(5)->timelines(), mRoot->timelines());
}

TEST_F(LayoutTest, WhatIsBrokenGivesALogLineAndAnAnswer)
{
    write("broken", "<layout><label></layout>");
    write("endless", R"(<layout><node layout="ccb/endless"/></layout>)");
    EXPECT_EQ(readLayout("ccb/nowhere"), nullptr);
    EXPECT_TRUE(logged("ccb/nowhere.xml"));
    EXPECT_EQ(readLayout("ccb/broken.ccbi"), nullptr);
    EXPECT_TRUE(logged("ccb/broken.xml:1"));
    EXPECT_EQ(read(R"(<layout><layer class="Refusing"/></layout>)"), nullptr);
    EXPECT_TRUE(logged("Refusing"));
    EXPECT_TRUE(readLayout("ccb/endless")) << "ends at some depth";
    // Each level holds two of the next, so the count doubles with depth and reaches the limit on
    // nodes long before a deep nesting is complete. That gives null, whereas the plain endless
    // nesting above is cut off and still gives a tree.
    write("doubling", R"(<layout><node repeat="2" layout="ccb/doubling"/></layout>)");
    EXPECT_EQ(readLayout("ccb/doubling"), nullptr);
    EXPECT_TRUE(logged("too many nodes"));
    // Asks for 150 times 150, or 22,500, elements whose layout doesn't exist, so the work must be
    // limited by elements as well as by nodes. The next case asks for a million.
    write("hollow", R"(<layout><node repeat="150" layout="ccb/nowhere"/></layout>)");
    EXPECT_EQ(read(R"(<layout><node repeat="150" layout="ccb/hollow"/></layout>)"), nullptr);
    EXPECT_EQ(read(R"(<layout><node repeat="1000"><node repeat="1000"/></node></layout>)"), nullptr);
    EXPECT_TRUE(logged("too many elements"));
    std::string opened, closed;
    // A reader that went down one call per level without a limit could run out of stack here; it
    // has to give up with a log line.
    for (int level = 0; level < 100'000; ++level) {
        opened += "<node>";
        closed += "</node>";
    }
    EXPECT_EQ(read("<layout>" + opened + closed + "</layout>"), nullptr);
    EXPECT_TRUE(logged("nested too deeply"));

    // Sizes beyond reason must be cut down before a child takes them over: the filling child's
    // area stays below 1e9.
    ASSERT_TRUE(read(R"(<layout size="1e30x70099999999999999"><node fill="parent" tag="1"/></layout>)"));
    EXPECT_LT(at(1)->contentSize().width * at(1)->contentSize().height, 1e9f);
    // 2147483647 is the largest 32-bit int, so numbering three repeats from it runs past the end.
    // The reading must still give a tree.
    EXPECT_TRUE(read(R"(<layout><node repeat="3" first="2147483647" tag="%d"/></layout>)"));

    // An unknown class is logged, and the element falls back to its own kind, here a plain label.
    ASSERT_TRUE(read(R"(<layout><label class="Nobody" tag="1" text="'a'"/></layout>)"));
    EXPECT_TRUE(dynamic_cast<Label*>(at(1)));
    EXPECT_TRUE(logged("Nobody"));
    registerLayoutClass<Cell>("Cell");
    EXPECT_TRUE(logged("Cell: two classes"));

    // Taking the mistakes also empties their list, so those of the broken layouts above aren't
    // counted below.
    takeLayoutMistakes();
    // Five mistakes: an unknown attribute, an unknown style, a colour of two digits, a place that
    // isn't a number, and an unknown element. The label stands after the first line break, hence
    // ":2" in the first.
    ASSERT_TRUE(read("<layout>\n<label txet=\"'a'\" style=\"none\" color=\"#12\" at=\"left+x\"/>\n<lable/></layout>"));
    const std::vector<std::string> mistakes = takeLayoutMistakes();
    EXPECT_EQ(mistakes.size(), 5u);
    EXPECT_NE(mistakes[0].find(":2"), std::string::npos) << mistakes[0];
}

TEST_F(LayoutTest, WhatAClassNeedsAndTheLayoutLacksIsThereUnseen)
{
    auto* needing = read<Needing>(R"(<layout class="Needing"><node name="mLabel"/><progress name="mBar2"/></layout>)");
    ASSERT_TRUE(needing);
    EXPECT_TRUE(logged("mLabel is of another kind"));
    EXPECT_TRUE(logged("mCell is missing"));
    EXPECT_TRUE(logged("mBar1 is missing"));
    ASSERT_TRUE(needing->mLabel && needing->mCell && needing->mBars.size() == 2 && needing->mBars[0]);
    EXPECT_EQ(needing->mBars[1]->parent(), needing);
    EXPECT_EQ(needing->mCell->binds, 1) << "a class of its own has its members, too";
    for (const Node* node : std::initializer_list<Node*>{needing->mLabel, needing->mCell, needing->mBars[0]}) {
        EXPECT_TRUE(node->isInside(needing)) << "what it runs comes to its end";
        node->parent()->setVisible(true); // code may show what is around it
        // The hiding can't rest on the parent alone, because the line above has just shown it.
        EXPECT_FALSE(node->isShown());
    }

    needing = read<Needing>(R"(<layout class="Needing"><bitmaplabel name="mLabel" text="'7'"/></layout>)");
    EXPECT_EQ(needing->mLabel->text(), "7") << "a label of either kind";
}

TEST_F(LayoutTest, PlacesAndSizesFollowTheParent)
{
    for (const float width : {960.0f, 1280.0f}) {
        // Two widths tell places that follow the parent from ones that only happen to be right at
        // 1280.
        director().setPixels({width, 640});
        read(R"(
            <layout>
              <node tag="1" at="50%,100%-40" size="50%-80x20"/>
              <button tag="2" at="right-20,top-10" size="100x40"/>
              <button tag="3" size="100x40"/>
              <layer tag="4" at="center,bottom+5" size="200x30"/>
              <layer tag="5" fill="parent" margin="10,20"/>
              <node tag="6" anchor="right bottom" size="30x30"/>
              <button tag="7" fill="width" margin="50" height="40" at="50%,2*30+40"/>
              <mark tag="-203" at="3,2"/>
              <fill tag="8"/>
            </layout>)");
        EXPECT_EQ(mRoot->contentSize(), (Size{width, 640}));
        EXPECT_EQ(box(1), (Rect{width / 2, 600, width / 2 - 80, 20}));
        // A word such as right or top lines up that edge of the box: 20 from the right with a
        // width of 100 begins at width - 120, and 10 below the top with a height of 40 begins at
        // 590.
        EXPECT_EQ(box(2), (Rect{width - 120, 590, 100, 40}));
        EXPECT_EQ(box(3), (Rect{width / 2 - 50, 300, 100, 40}));
        EXPECT_EQ(box(4), (Rect{width / 2 - 100, 5, 200, 30}));
        EXPECT_EQ(box(5), (Rect{10, 20, width - 20, 600}));
        EXPECT_EQ(box(6), (Rect{width - 30, 0, 30, 30}));
        // 2*30+40 puts the button's middle at 100, so with a height of 40 it begins at 80. The
        // margin of 50 comes off both sides.
        EXPECT_EQ(box(7), (Rect{50, 80, width - 100, 40}));
        EXPECT_EQ(at(-203)->position(), (Point{3, 2}));
        EXPECT_EQ(box(8), (Rect{0, 0, width, 640}));
    }
}

TEST_F(LayoutTest, LabelsGrowAwayFromWhereTheyStand)
{
    read(R"(
        <layout size="400x300">
          <label tag="1" align="left" at="20,50%" text="'a'"/>
          <label tag="2" at="right-20,top-20" text="'a'"/>
          <label tag="3" text="'a'"/>
        </layout>)");
    // The text changes after the reading, so the edge or middle named in the layout must be kept
    // by the label itself. The right edge stays at 400 - 20 = 380 and the top at 300 - 20 = 280.
    for (const int tag : {1, 2, 3})
        dynamic_cast<Label*>(at(tag))->setText("much longer");
    EXPECT_EQ(box(1).x, 20);
    EXPECT_EQ(box(2).x + box(2).width, 380);
    EXPECT_EQ(box(2).y + box(2).height, 280);
    EXPECT_NEAR(box(3).x + box(3).width / 2, 200, 1);
}

TEST_F(LayoutTest, BoxesArrangeTheirChildren)
{
    struct Case {
        const char* text;
        Size size;
        std::vector<Rect> boxes; // of the children tagged 1, 2, ...
    };
    // Y counts upwards, so the first child of a column has the highest y. In the first row the
    // width is 5 + 50 + 10 + 30 + 5 = 100; the mark takes no room, not even a gap. With stretch,
    // 300 - 50 - 20 = 230 is shared 1 to 3 as 57.5 and 172.5. In the wide grid a column gets (210
    // - 10) / 2 = 100, so the 40 wide button begins at 30. In the last case the scaled button
    // takes 20x10, and the one with its own place is left out of the column.
    const Case cases[] = {
        {R"(<row gap="10" padding="5"><button size="50x20" tag="1"/><mark tag="-100"/><button size="30x40" tag="2"/></row>)",
         {100, 50},
         {{5, 15, 50, 20}, {65, 5, 30, 40}}},
        {R"(<column gap="10" align="left"><button size="50x20" tag="1"/><layer size="30x40" tag="2"/></column>)",
         {50, 70},
         {{0, 50, 50, 20}, {0, 0, 30, 40}}},
        {R"(<column size="100x200" align="top"><button size="50x20" tag="1"/><button height="20" width="100%" tag="2"/></column>)",
         {100, 200},
         {{25, 180, 50, 20}, {0, 160, 100, 20}}},
        {R"(<column><button width="100%" height="10" tag="1"/><button size="50x20" tag="2"/></column>)",
         {50, 30},
         {{0, 20, 50, 10}, {0, 0, 50, 20}}},
        {R"(<row size="300x40" gap="10"><button size="50x20" tag="1"/><button stretch="1" height="100%" tag="2"/><button stretch="3" height="10" tag="3"/></row>)",
         {300, 40},
         {{0, 10, 50, 20}, {60, 0, 58, 40}, {128, 15, 173, 10}}},
        {R"(<row size="300x40"><button size="50x40" tag="1"/><space/><button size="50x40" tag="2"/><space size="20x0"/></row>)",
         {300, 40},
         {{0, 0, 50, 40}, {230, 0, 50, 40}}},
        {R"(<row size="300x40" align="right top"><button size="50x20" tag="1"/><button size="50x20" tag="2"/></row>)",
         {300, 40},
         {{200, 20, 50, 20}, {250, 20, 50, 20}}},
        {R"(<grid columns="2" gap="10,5"><button repeat="3" first="1" size="40x20" tag="%d"/></grid>)",
         {90, 45},
         {{0, 25, 40, 20}, {50, 25, 40, 20}, {0, 0, 40, 20}}},
        {R"(<grid columns="2" width="210" gap="10"><button size="40x20" tag="1"/><button width="100%" height="20" tag="2"/></grid>)",
         {210, 20},
         {{30, 0, 40, 20}, {110, 0, 100, 20}}},
        {R"(<node size="100x60" box="column" align="bottom"><button size="40x20" tag="1" scale="0.5"/><button at="0,0" size="10x10" tag="2"/></node>)",
         {100, 60},
         {{40, 0, 20, 10}, {-5, -5, 10, 10}}},
    };
    for (const Case& c : cases) {
        ASSERT_TRUE(read(c.text)) << c.text;
        EXPECT_EQ(mRoot->contentSize(), c.size)
            << c.text << mRoot->contentSize().width << "x" << mRoot->contentSize().height;
        for (size_t i = 0; i < c.boxes.size(); ++i)
            EXPECT_EQ(box(static_cast<int>(i) + 1), c.boxes[i]) << c.text << " child " << i + 1;
    }
    // Reading the cases must not leave a mistake behind either; an empty list proves that every
    // attribute used was understood.
    EXPECT_EQ(takeLayoutMistakes(), std::vector<std::string>());
}

TEST_F(LayoutTest, AListBeginsAtItsTopAndIsAsLongAsItsCells)
{
    auto* list = read<ScrollView>(R"(
        <scroll size="200x100" direction="vertical" box="column" gap="10"><layer repeat="5" first="1" size="200x40" tag="%d"/></scroll>)");
    ASSERT_TRUE(list);
    EXPECT_EQ(list->viewSize(), (Size{200, 100}));
    // Five cells of 40 and four gaps of 10 make 240. The view shows 100, so the list begins at 100
    // - 240 = -140, which brings the first cell, at 200, to the top.
    EXPECT_EQ(list->contentSize(), (Size{200, 240}));
    EXPECT_EQ(list->offset(), (Point{0, -140}));
    EXPECT_EQ(list->container()->childByTag(1)->position(), (Point{0, 200}));

    list = read<ScrollView>(
        R"(<scroll size="200x100" direction="vertical" box="column"><layer size="200x40" tag="1"/></scroll>)");
    // A single cell of 40 belongs at 100 - 40 = 60. The sum is checked because either the cell's
    // place or the offset may bring it there.
    EXPECT_EQ(list->container()->childByTag(1)->position() + list->offset(), (Point{0, 60})) << "a short one, too";
}

TEST_F(LayoutTest, RepeatsNumberWhatTheyMake)
{
    // With words to repeat over, %s is the word and %d its index from 0, giving tags 10 and 11.
    // The inner element has its own count, starting at 3, so its second node gets 4.
    read(R"(
        <layout>
          <node repeat="gold mineral" tag="10+%d" name="m_%s"><node repeat="2" first="3" tag="%d" name="mInner%d"/></node>
        </layout>)");
    EXPECT_EQ(at(10)->name(), "m_gold");
    EXPECT_EQ(at(11)->name(), "m_mineral");
    EXPECT_EQ(at(11)->childByTag(4)->name(), "mInner4");
    EXPECT_EQ(at(11)->children().size(), 2u);
}

TEST_F(LayoutTest, StylesGiveWhatAnElementDoesNotSay)
{
    // What an element says itself wins over its styles, "big" wins over the "title" it extends,
    // and of two styles named together the later wins, so "big title" gives 26, not 40.
    write("styles", R"(
        <styles>
          <colors cyan="#4fd3ff"/>
          <label text-size="20"/>
          <label style="title" text-size="26" color="cyan"/>
          <label style="big" extends="title" text-size="40"/>
          <button size="100x50"/>
        </styles>)");
    read(R"(
        <layout>
          <label tag="1"/><label tag="2" style="title"/><label tag="3" style="big" color="#f00"/><label tag="4" style="big title"/>
          <button tag="5" width="30"/>
        </layout>)");
    const float sizes[] = {20, 26, 40, 26};
    const Color colors[] = {{}, {0x4f, 0xd3, 0xff}, {255, 0, 0}, {0x4f, 0xd3, 0xff}};
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(dynamic_cast<Label*>(at(i + 1))->fontSize(), sizes[i]) << i;
        EXPECT_EQ(at(i + 1)->color(), colors[i]) << i;
    }
    // The element's width replaces only that half of the style's 100x50.
    EXPECT_EQ(at(5)->contentSize(), (Size{30, 50}));
}

TEST_F(LayoutTest, ATemplateIsFilledAndChanged)
{
    // Parameters have defaults that whoever extends the frame may replace. Children without a slot
    // name go into the unnamed slot, and a timeline of the same name replaces the one given here.
    write("templates/frame", R"(
        <layout touch="yes">
          <parameters title="" width="300"/>
          <label if="{title}" tag="1" text="'{title}'"/>
          <node if="not {title}" tag="2"/>
          <node tag="3" size="{width}x100"><slot/></node>
          <node tag="4"><slot name="buttons"><button tag="1"/></slot></node>
          <timeline name="appear" time="1"/>
          <timeline name="disappear" time="2"/>
        </layout>)");
    // Stands between frame and the layout read below: it passes its own head on as the frame's
    // title, and its slot lies within what it puts into the frame's slot, so a child travels
    // through both.
    write("templates/dialog", R"(
        <layout extends="frame" title="{head}" width="500">
          <parameters head="Hello"/>
          <slot/>
          <button slot="buttons" tag="7"/>
        </layout>)");
    read(R"(<layout extends="frame" tag="9"><label tag="5"/><timeline name="appear" time="3"/></layout>)");
    EXPECT_EQ(mRoot->tag(), 9);
    EXPECT_TRUE(dynamic_cast<Layer*>(mRoot.get())->isTouchEnabled());
    EXPECT_FALSE(at(1));
    EXPECT_TRUE(at(2));
    EXPECT_TRUE(at(3)->childByTag(5));
    EXPECT_TRUE(at(4)->childByTag(1)) << "an unfilled slot keeps what stands in it";
    EXPECT_EQ(mRoot->timelines()->duration("appear"), 3);
    EXPECT_EQ(mRoot->timelines()->duration("disappear"), 2);

    read(R"(<layout extends="dialog" class="Screen"><label name="mLabel" tag="5"/></layout>)");
    EXPECT_TRUE(dynamic_cast<Screen*>(mRoot.get())->label);
    EXPECT_EQ(dynamic_cast<Label*>(at(1))->text(), "Hello");
    EXPECT_EQ(at(3)->contentSize().width, 500);
    EXPECT_EQ(at(3)->childByTag(5)->tag(), 5);
    // Filling the slot drops the button that stood in it.
    EXPECT_FALSE(at(4)->childByTag(1));
    EXPECT_TRUE(at(4)->childByTag(7));
    EXPECT_EQ(takeLayoutMistakes(), std::vector<std::string>());
}

TEST_F(LayoutTest, TextsAreLookedUpWhenRead)
{
    setLayoutTexts([](const std::string& key) { return "<" + key + ">"; });
    // Text without quotes is a key to look up; text in quotes is used as it stands. Only the outer
    // pair is taken off, so the apostrophe in "it's" remains.
    read(
        R"(<layout><label tag="1" text="button_ok"/><label tag="2" text="'it's 12,000'"/><button tag="3" text="button_no"/></layout>)");
    EXPECT_EQ(dynamic_cast<Label*>(at(1))->text(), "<button_ok>");
    EXPECT_EQ(dynamic_cast<Label*>(at(2))->text(), "it's 12,000");
    EXPECT_EQ(dynamic_cast<Button*>(at(3))->title(Control::Disabled), "<button_no>");
}

// --- Timelines ---

namespace
{
class TimelineTest : public LayoutTest
{
protected:
    // The panel is known to tracks by its id and the group by its name. No running scene holds
    // this tree, so onEnter is called by hand; it is what starts a timeline marked start="yes".
    Screen* screen(const std::string& timelines)
    {
        auto* screen = read<Screen>(
            R"(<layout class="Screen" size="200x100"><button id="panel" tag="1" size="100x40"/><node name="mGroup" tag="2"/>)" +
            timelines + "</layout>");
        screen->onEnter();
        return screen;
    }
    // What already runs gets the time first, and only then are new actions started. An action
    // begun since the last frame therefore spends none of this dt.
    void frame(float dt)
    {
        actions().tick(dt);
        actions().startNew();
        ObjectPool::drain();
    }
};

struct Restarting : Screen {
    // Starts or stops timelines from within the report of an end, while the one that ended still
    // has a successor waiting.
    void timelineEnded(const std::string& name) override
    {
        log += name + " ";
        if (name == "first")
            runTimeline("second");
        if (name == "second")
            stopAllActions();
    }
};
} // namespace

TEST_F(TimelineTest, MovesItsNodesAndTellsTheEndFromTheFrameLoop)
{
    Screen* root = screen(R"(
        <timeline name="appear" time="1.5">
          <track of="panel" move="0: -100%,10; 1: 0,0" scale="0: 0.5; 1: 1 in-2"/>
          <track of="mGroup" opacity="0.5: 0; 1: 200" visible="0: no; 0.5: yes"/>
        </timeline>)");
    const Point place = at(1)->position();
    root->runTimeline("appear");
    // The -100% is measured against the panel's own width of 100, not the root's 200.
    EXPECT_EQ(at(1)->position(), place + (Point{-100, 10})) << "stands in its first frame at once";
    EXPECT_FALSE(at(2)->isVisible());
    EXPECT_EQ(root->timelines()->running(), "appear");
    at(1)->setPosition(at(1)->position() + Point{7, 0}); // code may put things elsewhere meanwhile
    frame(0.5f);
    EXPECT_EQ(at(1)->position(), place + (Point{-93, 10})) << "its time begins with the next frame";
    frame(0.5f);
    // Half a second in, the move stands at (-50, 5), and the 7 added by code stays on top. The
    // scale eases in as a square: 0.5 + 0.5 * 0.25 = 0.625.
    EXPECT_EQ(at(1)->position(), place + (Point{-43, 5}));
    EXPECT_FLOAT_EQ(at(1)->scale(), 0.625f);
    EXPECT_TRUE(at(2)->isVisible());
    frame(0.25f);
    // At 0.75 the opacity is halfway between its keys at 0.5 and 1.
    EXPECT_EQ(at(2)->opacity(), 100);
    frame(0.5f);
    EXPECT_EQ(at(1)->position(), place + (Point{7, 0}));
    EXPECT_EQ(root->log, "");
    frame(0.25f);
    EXPECT_EQ(root->log, "appear ");
    EXPECT_EQ(root->timelines()->running(), "");
}

TEST_F(TimelineTest, AMissingOneEndsOnTheNextFrame)
{
    Screen* root = screen("");
    root->runTimeline("disappear");
    frame(0.1f);
    // The first frame only starts it; the end comes with the second. Code that waits for the end
    // to go on thus gets its call even if the layout has no such timeline.
    EXPECT_EQ(root->log, "");
    EXPECT_FALSE(root->timelines()->has("disappear"));
    frame(0.1f);
    EXPECT_EQ(root->log, "disappear ");
}

TEST_F(TimelineTest, SuccessorsLoopsAndStops)
{
    Screen* root = screen(R"(
        <timeline name="in" time="0.1" next="idle"/>
        <timeline name="idle" loop="yes"><track of="panel" rotation="0: 10; 1: 20"/></timeline>
        <timeline name="enter" time="5" start="yes"/>)");
    EXPECT_EQ(root->timelines()->running(), "enter");
    // Takes the place of "enter", whose end must then not be reported.
    root->runTimeline("in");
    frame(0);
    frame(0.1f);
    EXPECT_EQ(root->log, "in ");
    EXPECT_EQ(root->timelines()->running(), "idle");
    frame(0.1f);
    frame(2.5f);
    // The loop lasts until its last key at 1, so after about 2.5 seconds it is halfway, at 15. The
    // tolerance leaves room for the 0.1 of the frame before, which would make it 16.
    EXPECT_NEAR(at(1)->rotation(), 15, 1.1f);
    root->stopAllActions();
    EXPECT_EQ(at(1)->rotation(), 10) << "as in its first frame";
    EXPECT_EQ(root->timelines()->running(), "");
    frame(1);
    EXPECT_EQ(root->log, "in ") << "what is stopped or replaced isn't reported";
}

TEST_F(TimelineTest, TheOneWhoIsToldMayStartAnotherOrStopAll)
{
    registerLayoutClass<Restarting>("Restarting");
    auto* root = read<Restarting>(R"(
        <layout class="Restarting"><timeline name="first" next="third"/><timeline name="second" next="third"/><timeline name="third"/></layout>)");
    root->onEnter();
    root->runTimeline("first");
    for (int i = 0; i < 6; ++i)
        frame(0.1f);
    // Starting "second" cancels the successor of "first", and stopping all cancels that of
    // "second", so "third" never gets into the log.
    EXPECT_EQ(root->log, "first second ");
}
