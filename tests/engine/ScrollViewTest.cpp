/*
 * Drives scroll views with a pretend finger and checks where the content comes to rest and who
 * gets the touch. The fixture's usual list has a y offset between -700, its upper end, and 0. Each
 * press, move or lift also runs one frame, so the distance between two moves is the finger's
 * speed. Taps receives the callbacks, counting taps and recording offsets. Something in the list
 * appears at 100 plus the offset plus its own y, which is how the touch points were picked.
 */
#include "engine/controls/ScrollView.h"
#include "engine/controls/Button.h"
#include "engine/controls/Menu.h"
#include "engine/drawing/Renderer.h"
#include "tests/engine/Stage.h"

namespace
{
struct ScrollViewTest : Stage {
    /// A list of 200 × 300 points, at (100, 100), that shows its upper end.
    template <class View = ScrollView> View* list(float height = 1000)
    {
        auto* view = create<View>();
        view->setPosition(100, 100);
        // With y pointing up, the upper end shows when the tops of content and box meet: 300 -
        // 1000 gives -700. A height of 100 gives 200, so short content hangs from the top as well.
        view->setOffset({0, 300 - height});
        view->setViewSize({200, 300});
        view->setContentSize({200, height});
        view->setDirection(ScrollView::Direction::Vertical);
        root->addChild(view);
        return view;
    }
    void drag(Point from, Point to, int steps)
    {
        press(from);
        for (int i = 1; i <= steps; ++i)
            move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
        lift(to);
    }
};

struct Taps : Layer {
    void pressed(Object*, ControlEvent) { ++count; }
    void chosen(Object*) { ++count; }
    void scrolled(ScrollView* view) { offsets.push_back(view->offset().y); }
    int count = 0;
    std::vector<float> offsets;
};

TEST_F(ScrollViewTest, AButtonInItIsTappedUnlessTheListIsDragged)
{
    struct Case {
        const char* what;
        // Positions relative to where the finger went down, not to the step before.
        std::vector<Point> way;
        bool taps, scrolls;
    };
    // The jitter stays within 3 points of the start and remains a tap. The slow drag moves 2
    // points a step but reaches 8, so the distance counts from the press. Going 20 points sideways
    // scrolls nothing, yet costs the button its tap, although the finger is still on it.
    const Case cases[] = {
        {"a tap", {}, true, false},
        {"a jitter", {{2, 2}, {-2, -2}, {2, 1}, {-2, 2}, {0, 0}}, true, false},
        {"a drag", {{0, 20}, {0, 40}}, false, true},
        {"a slow drag", {{0, 2}, {0, 4}, {0, 6}, {0, 8}}, false, true},
        {"a drag and back", {{0, 30}, {0, 0}}, false, true},
        {"along the other direction", {{10, 0}, {20, 0}}, false, false},
        {"away from the button", {{100, 0}}, false, false},
    };
    const Ref<Taps> screen = create<Taps>();
    for (const int priority : {-3, 0, 2}) {
        for (const Case& test : cases) {
            SCOPED_TRACE(std::string(test.what) + ", priority " + std::to_string(priority));
            ScrollView* view = list();
            view->setOnScroll(Callback<ScrollView*>(screen.get(), &Taps::scrolled));
            Button* button = put(create<Button>(), {50, 900, 80, 50}, view);
            button->setHandler(ControlHandler(screen.get(), &Taps::pressed));
            button->setTouchPriority(priority);
            auto* menu = create<Menu>();
            menu->setTouchPriority(priority);
            view->addChild(menu);
            auto* item = put(create<MenuItem>(), {50, 800, 80, 50}, menu);
            item->setHandler(MenuHandler(screen.get(), &Taps::chosen));

            // At offset -700 the button covers y 300 to 350 on the screen and the menu item 200 to
            // 250, so each start hits one of them.
            for (const Point start : {Point{160, 320}, Point{160, 220}}) {
                view->setOffset({0, -700});
                screen->count = 0;
                screen->offsets.clear();
                press(start);
                for (const Point step : test.way)
                    move(start + step);
                lift(test.way.empty() ? start : start + test.way.back());
                // A count against a bool: a tap must arrive exactly once, so a second report fails
                // too.
                EXPECT_EQ(screen->count, test.taps);
                EXPECT_EQ(!screen->offsets.empty(), test.scrolls);
                EXPECT_FALSE(button->isHighlighted());
            }
            view->removeFromParent();
        }
    }
}

TEST_F(ScrollViewTest, ButtonsTakeTouchesOnlyWithinTheBox)
{
    const Ref<Taps> screen = create<Taps>();
    ScrollView* view = list();
    auto* whole = create<ScrollView>(); // a list in the list
    whole->setViewSize({200, 1000});
    view->addChild(whole);
    // On the screen it spans y 0 to 150 (100 - 700 + 600 is 0), but the outer box begins at 100.
    // The inner list's own box would let the whole button through.
    Button* inside = put(create<Button>(), {0, 600, 80, 150}, whole); // its lower part is cut off by the outer one
    Button* given = put(create<Button>(), {400, 0, 80, 600});
    // A child of the scene, not of the list: setScrollView alone ties its touches to the list's
    // box, which spans x 100 to 300.
    given->setScrollView(view);
    for (Button* button : {inside, given})
        button->setHandler(ControlHandler(screen.get(), &Taps::pressed));
    tap({110, 90});
    EXPECT_EQ(screen->count, 0);
    tap({110, 110});
    EXPECT_EQ(screen->count, 1);
    tap({410, 110});
    EXPECT_EQ(screen->count, 1);
    // The box now reaches x 500 and takes in the button at 400, though still not its part below y
    // 100.
    view->setViewSize({400, 300});
    tap({410, 110});
    EXPECT_EQ(screen->count, 2);
    tap({410, 50});
    EXPECT_EQ(screen->count, 2);
}

TEST_F(ScrollViewTest, FollowsTheFingerGlidesOnAndSettles)
{
    const Ref<Taps> screen = create<Taps>();
    ScrollView* view = list();
    view->setOnScroll(Callback<ScrollView*>(screen.get(), &Taps::scrolled));
    press({150, 150});
    move({150, 170});
    EXPECT_FLOAT_EQ(view->offset().y, -680);
    move({150, 190});
    EXPECT_FLOAT_EQ(view->offset().y, -660);
    EXPECT_TRUE(view->isDragging());
    EXPECT_TRUE(view->isTouchMoved());
    lift({150, 190});
    frame(200);
    const float rest = view->offset().y;
    EXPECT_GT(rest, -600);
    EXPECT_LT(rest, 0);
    // Gliding may only slow down, apart from rounding. Starting at 3 keeps the finger's own steps
    // of 20 out of the comparison.
    for (size_t i = 3; i < screen->offsets.size(); ++i)
        EXPECT_LE(screen->offsets[i] - screen->offsets[i - 1], screen->offsets[i - 1] - screen->offsets[i - 2] + 0.01f);

    // A finger that rests before it is lifted throws nothing.
    press({150, 150});
    move({150, 190});
    frame(20);
    lift({150, 190});
    frame(100);
    EXPECT_NEAR(view->offset().y, rest + 40, 0.5f);

    // Beyond the end it follows less, and comes back.
    view->setOffset({0, 0});
    press({150, 150});
    move({150, 250});
    // The finger went 100 points past the end at 0, so an offset below 90 proves the resistance.
    EXPECT_GT(view->offset().y, 20);
    EXPECT_LT(view->offset().y, 90);
    lift({150, 250});
    frame(200);
    EXPECT_EQ(view->offset().y, 0);

    view->setBounces(false);
    screen->offsets.clear();
    drag({150, 350}, {150, 390}, 2);
    frame(100);
    EXPECT_TRUE(screen->offsets.empty());
    drag({150, 390}, {150, 110}, 3);
    frame(300);
    EXPECT_EQ(view->offset().y, -700);
    EXPECT_GE(*std::min_element(screen->offsets.begin(), screen->offsets.end()), -700);
}

TEST_F(ScrollViewTest, ShortContentComesBackToWhereCodePutIt)
{
    ScrollView* view = list(100);
    view->setOffset({0, 200}); // at the upper end
    drag({150, 150}, {150, 250}, 4);
    EXPECT_NE(view->offset().y, 200);
    frame(200);
    // The content is shorter than the box, so it returns to 300 - 100 = 200, where it hangs from
    // the top, rather than to 0.
    EXPECT_EQ(view->offset(), (Point{0, 200}));
}

TEST_F(ScrollViewTest, CodeMovesItAtOnceOrWithinATime)
{
    const Ref<Taps> screen = create<Taps>();
    ScrollView* view = list();
    EXPECT_EQ(view->lowestOffset(), (Point{0, -700}));
    view->setOnScroll(Callback<ScrollView*>(screen.get(), &Taps::scrolled));
    view->setOffset({0, -5000});
    EXPECT_EQ(screen->offsets, std::vector<float>{-5000});
    frame(10);
    EXPECT_EQ(view->offset().y, -5000); // never clamps

    view->setOffset({0, -400}, 0.5f);
    // With a duration nothing moves before the next frame. Half a second takes 30 frames; the tap
    // and the wait give 42.
    EXPECT_EQ(view->offset().y, -5000);
    tap({150, 150}); // a tap does not stop it
    frame(40);
    EXPECT_EQ(view->offset().y, -400);

    Node* replaced = create<Node>();
    replaced->setContentSize({200, 400});
    view->setContainer(replaced);
    EXPECT_EQ(view->children(), std::vector<Ref<Node>>{replaced});
    EXPECT_EQ(view->lowestOffset(), (Point{0, -100}));
}

TEST_F(ScrollViewTest, TheWheelTurnsTheListUnderTheMouse)
{
    ScrollView* view = list();
    auto turn = [&](Point at, float way) {
        touches().wheel(at, {0, way});
        frame(20);
        return view->offset().y;
    };
    EXPECT_EQ(turn({150, 150}, 60), -640);
    EXPECT_EQ(turn({50, 150}, 60), -640);
    // -640 - 100 would be -740; unlike setOffset, the wheel stops at the end.
    EXPECT_EQ(turn({150, 150}, -100), -700);
}

TEST_F(ScrollViewTest, LosingItsTouchItComesToRest)
{
    ScrollView* view = list();
    view->setOffset({0, 0});
    press({150, 150});
    move({150, 250});
    // This takes the finger away without a lift, and the list must still come back from beyond its
    // end.
    touches().setEnabled(false);
    frame(200);
    EXPECT_FALSE(view->isDragging());
    EXPECT_EQ(view->offset().y, 0);
    touches().setEnabled(true);

    press({150, 150});
    move({150, 250});
    view->removeFromParent(false);
    EXPECT_FALSE(view->isDragging());
    root->addChild(view);
    frame(200);
    EXPECT_EQ(view->offset().y, 0);
}

/// Turns pages by itself when a drag ends, ahead of every other handler.
struct Pager : ScrollView {
    void registerTouches() override { touches().add(this, std::numeric_limits<int>::min(), false); }
    void touchEnded(Touch* touch) override
    {
        // Only the last finger of a drag that really moved starts the glide, with the distance of
        // its latest step as the speed.
        if (mTouches.size() == 1 && mTouches[0].get() == touch && mTouchMoved) {
            way = mScrollDistance.x;
            schedule(&Pager::brake);
        }
        // Done in the same call, so that brake finds mDragging false on its first run and doesn't
        // give up.
        std::erase_if(mTouches, [&](const Weak<Touch>& known) { return known.get() == touch; });
        if (mTouches.empty())
            mDragging = mTouchMoved = false;
    }
    // Glides on each frame, 15 percent slower every time, until a step is at most 1 point, then
    // settles on the nearest multiple of 200. A new drag in the meantime ends it without settling.
    void brake(float)
    {
        if (!mDragging) {
            setOffset(offset() + mScrollDistance);
            mScrollDistance = mScrollDistance * 0.85f;
            if (std::abs(mScrollDistance.x) > 1)
                return;
            setOffset({std::round(offset().x / 200) * 200, 0}, 0.15f);
        }
        unschedule(&Pager::brake);
    }
    float way = 0;
};

TEST_F(ScrollViewTest, ASubclassTurnsPages)
{
    auto* pages = list<Pager>(300);
    pages->setOffset({0, 0});
    pages->setContentSize({800, 300});
    pages->setDirection(ScrollView::Direction::Horizontal);
    auto* above = create<Layer>(); // swallows nothing, but comes first
    above->setTouchEnabled(true);
    root->addChild(above);
    drag({290, 150}, {230, 180}, 3);
    EXPECT_FLOAT_EQ(pages->way, -20);
    EXPECT_EQ(pages->offset().y, 0);
    frame(100);
    // The drag leaves it at -60 and the glide adds about -127 in 19 frames; -187 rounds to -200.
    // The drag below starts the glide at -180, which ends near -119 and still rounds to -200.
    EXPECT_EQ(pages->offset(), (Point{-200, 0}));
    drag({150, 150}, {170, 150}, 2);
    frame(100);
    EXPECT_EQ(pages->offset(), (Point{-200, 0}));
    EXPECT_FLOAT_EQ(pages->way, 10);
}

TEST_F(ScrollViewTest, CardsThatCannotBeSeenCostNothing)
{
    struct Card : Node {
        explicit Card(int* drawn) : drawn(drawn) {}
        void draw(Renderer&, const Transform&, const Shade&) override { ++*drawn; }
        int* drawn;
    };
    int drawn = 0;
    ScrollView* view = list(30000);
    // It offers no box to judge by, so the cards have to be left out one by one.
    Node* group = create<Node>(); // without a size
    view->addChild(group);
    for (int i = 0; i < 300; ++i)
        put(create<Card>(&drawn), {0, static_cast<float>(i * 100), 200, 100}, group);
    auto draw = [&] {
        drawn = 0;
        renderer().begin({1136, 640}, 1);
        root->visit(renderer(), {}, {});
        return drawn;
    };
    // Three cards of 100 fill the box of 300; up to 5 allows for neighbours that touch its edges.
    EXPECT_GE(draw(), 3);
    EXPECT_LE(drawn, 5);
    view->setPosition(2000, 100);
    EXPECT_EQ(draw(), 0);
}
} // namespace
