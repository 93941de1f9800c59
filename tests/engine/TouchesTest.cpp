/*
 * Drives touches and the back key through a stage of logging layers and compares who was told
 * what, in which order. Probes append their name and a sign to one shared string: + began, ~
 * moved, - ended, x cancelled, < back key. A probe can also run an action inside a chosen
 * callback, which is how the tests change the tree or the switches in the middle of an event.
 * Modal adds popups that take the touches of everything outside them and hand them back on
 * closing, through a gate that registrations have to pass.
 */
#include "engine/controls/Button.h"
#include "tests/engine/Stage.h"

namespace
{
/// Writes down what it is told, and does something in the middle of one of its callbacks.
struct Probe : Layer {
    explicit Probe(std::string name = "", bool claims = true) : claims(claims)
    {
        setName(std::move(name));
        setTouchEnabled(true);
        setKeysEnabled(true);
    }
    static Probe* make(const std::string& name, int priority = 0, bool swallows = false)
    {
        auto* probe = create<Probe>(name);
        probe->setTouchPriority(priority);
        probe->setSwallowsTouches(swallows);
        return probe;
    }
    // Logs first and acts second, so whatever the action causes appears after its trigger in the
    // log. The sign in `when` has to match exactly.
    void tell(const std::string& what)
    {
        log() += name() + what + " ";
        if (what == when && act)
            act();
    }
    // The comma operator logs the touch and then returns whether the probe claims it.
    bool touchBegan(Touch*) override { return tell("+"), claims; }
    void touchMoved(Touch*) override { tell("~"); }
    void touchEnded(Touch*) override { tell("-"); }
    void touchCancelled(Touch*) override { tell("x"); }
    bool backPressed() override { return tell("<"), usesBack; }
    // Entering and leaving are counted but not logged. The action runs after the base class has
    // done its part, so it meets a layer that has already entered; onExit keeps the same order.
    void onEnter() override
    {
        ++enters;
        Layer::onEnter();
        if (when == "enter" && act)
            act();
    }
    void onExit() override
    {
        ++exits;
        Layer::onExit();
        if (when == "exit" && act)
            act();
    }

    // Shared by all probes, because the order between them is what the tests compare. It outlives
    // a test, hence the take() in the fixture's constructor.
    static std::string& log()
    {
        static std::string text;
        return text;
    }
    static std::string take() { return std::exchange(log(), ""); }

    std::string when;
    std::function<void()> act;
    bool claims = true, usesBack = false;
    int enters = 0, exits = 0;
};

struct TouchesTest : Stage {
    TouchesTest() { Probe::take(); }
    Probe* add(const std::string& name, int priority = 0, bool swallows = false, Node* parent = nullptr, int z = 0)
    {
        auto* probe = Probe::make(name, priority, swallows);
        (parent ? parent : root.get())->addChild(probe, z);
        return probe;
    }
};

TEST_F(TouchesTest, SmallerPrioritiesComeFirstThenWhatIsDrawnOnTop)
{
    add("low");
    Node* group = create<Node>();
    root->addChild(group, 5);
    add("group", 0, false, group);
    add("behind", 0, false, group, -1);
    add("top", 0, false, nullptr, 9);
    add("first", std::numeric_limits<int>::min());
    add("last", 1, true, nullptr, 20);
    add("never", 2);
    press({10, 10});
    // The priority decides first, so "last" with 1 comes after the zeros despite its z of 20.
    // Among equals the drawing order is followed from the top down: z 9, then the group at 5 with
    // its own children by their z, then "low" at 0. "last" swallows the touch, so "never" with 2
    // hears nothing.
    EXPECT_EQ(Probe::take(), "first+ top+ group+ behind+ low+ last+ ");
    touches().moved(0, {20, 10});
    touches().moved(0, {30, 10}); // one move a frame
    frame();
    EXPECT_EQ(Probe::take(), "first~ top~ group~ behind~ low~ last~ ");
    lift({30, 10});
    EXPECT_EQ(Probe::take(), "first- top- group- behind- low- last- ");
}

TEST_F(TouchesTest, AnEventReachesThoseItWasMeantForAndNobodyAddedByIt)
{
    Probe* first = add("first", -1);
    Probe* silenced = add("silenced");
    Probe* removed = add("removed");
    first->when = "+";
    // Three changes in the middle of one event: a handler taken away, a node taken off the stage
    // and a probe added.
    first->act = [&] {
        touches().remove(silenced);
        removed->removeFromParent();
        add("new", 5);
    };
    press({1, 1});
    // "silenced" still gets the event under way and then its cancel, while "removed", which was
    // drawn above it and would have come before it, gets nothing. "new" has to wait for the next
    // touch.
    EXPECT_EQ(Probe::take(), "first+ silenced+ silencedx ");
    // Without this the second press would run the action again, add another "new" and use
    // `removed` after it has left the stage.
    first->act = {};
    move({9, 9});
    lift({9, 9});
    EXPECT_EQ(Probe::take(), "first~ first- ");
    press({1, 1});
    EXPECT_EQ(Probe::take(), "first+ new+ ");
}

TEST_F(TouchesTest, WhoeverLosesATouchIsToldOnce)
{
    const std::map<std::string, std::function<void(Probe*)>> ways{
        {"its handler goes", [](Probe* probe) { touches().remove(probe); }},
        {"touch off", [](Probe* probe) { probe->setTouchEnabled(false); }},
        {"hidden", [](Probe* probe) { probe->setVisible(false); }},
        {"hidden for a moment", [](Probe* probe) { probe->setVisible(false), probe->setVisible(true); }},
        {"in a hidden group", [](Probe* probe) { probe->parent()->setVisible(false); }},
        {"off the stage", [](Probe* probe) { probe->removeFromParent(); }},
        {"all touches off", [](Probe*) { touches().setEnabled(false); }},
        {"off for a moment", [](Probe*) { touches().setEnabled(false), touches().setEnabled(true); }},
    };
    for (const auto& [way, lose] : ways) {
        SCOPED_TRACE(way);
        Node* group = create<Node>();
        root->addChild(group);
        // The Ref keeps the probe alive in the case that takes it off the stage.
        const Ref<Probe> holder = add("holder", 0, false, group);
        press({1, 1});
        lose(holder);
        // The log is read after this frame, so a way may cancel at once or with the frame, as long
        // as it does so once.
        frame();
        touches().setEnabled(true);
        move({9, 9});
        lift({9, 9});
        // The same for all ways: switching something off and straight on again does not give the
        // touch back, so the move and the lift find nobody.
        EXPECT_EQ(Probe::take(), "holder+ holderx ");
        group->removeFromParent();
    }
}

TEST_F(TouchesTest, SwitchingOffInMidTouchFinishesTheEventAndCancelsTheRest)
{
    Probe* first = add("first", -1);
    add("second");
    press({1, 1});
    first->when = "~";
    // The switch is thrown while the move is being handed out. "second" still gets its move, and
    // the cancels follow once the round is complete.
    first->act = [] { touches().setEnabled(false); };
    move({2, 2});
    EXPECT_EQ(Probe::take(), "first+ second+ first~ second~ firstx secondx ");

    // A touch that begins while they are off reaches nobody later, not even its end.
    touches().began(1, {3, 3});
    touches().setEnabled(true);
    frame();
    move({4, 4}, 1);
    lift({4, 4}, 1);
    EXPECT_EQ(Probe::take(), "");
}

TEST_F(TouchesTest, NodesMayRemoveThemselvesTheirParentAndTheirNeighboursAnywhere)
{
    for (const std::string when : {"+", "~", "-", "x", "<", "enter", "exit"}) {
        for (const std::string victim :
             {"itself", "its parent", "its neighbours", "everything", "itself, and comes back"}) {
            SCOPED_TRACE(when + " removes " + victim);
            Node* group = create<Node>();
            root->addChild(group);
            std::vector<Ref<Probe>> probes;
            for (int i = 0; i < 3; ++i)
                probes.emplace_back(Probe::make(std::to_string(i)));
            // The middle one of three acts, so it has a neighbour on either side in the order of
            // delivery.
            Probe* actor = probes[1];
            actor->when = when;
            // `acted` lives in the lambda and lets the action run once. Otherwise coming back from
            // inside its own enter or exit would set it off again without end.
            actor->act = [&, acted = false]() mutable {
                if (std::exchange(acted, true))
                    return;
                if (victim == "itself")
                    actor->removeFromParent();
                else if (victim == "its parent")
                    group->removeFromParent();
                else if (victim == "its neighbours")
                    probes[0]->removeFromParent(), probes[2]->removeFromParent();
                else if (victim == "everything")
                    root->removeAllChildren();
                else
                    root->addChild(actor);
            };
            for (const Ref<Probe>& probe : probes)
                group->addChild(probe);
            // Takes the probes through every callback named above: entering happened in addChild,
            // leaving follows in the loop below, and "x" needs the explicit cancel.
            press({1, 1});
            move({9, 9});
            touches().backKey();
            if (when == "x")
                touches().cancelled(0);
            lift({9, 9});
            tap({1, 1});
            // Must run until the root is empty: the actions refer to locals of this round, so no
            // probe may stay on the stage beyond it.
            while (!root->children().empty()) // one comes back out of its own exit
                root->removeAllChildren();
            frame();
            for (const Ref<Probe>& probe : probes) {
                // An uneven count would mean a node left without having entered, or the reverse. A
                // handler still registered would outlast its layer.
                EXPECT_EQ(probe->enters, probe->exits);
                EXPECT_FALSE(touches().has(probe));
            }
        }
    }
}

TEST_F(TouchesTest, TheBackKeyGoesToTheTopmostLayerThatUsesIt)
{
    Probe* bottom = add("bottom");
    add("off")->setKeysEnabled(false);
    Probe* hidden = add("hidden");
    hidden->setVisible(false);
    Probe* top = add("top");
    top->setZ(3);
    top->when = "<";
    top->act = [&] { add("new", 0, false, nullptr, 9); };
    touches().setEnabled(false); // keys stay on
    touches().backKey();
    frame();
    // Topmost first by z. A hidden layer still gets the key, one with its keys off does not, and
    // "new" arrived too late for this press.
    EXPECT_EQ(Probe::take(), "top< hidden< bottom< ");
    top->act = {};
    hidden->usesBack = true;
    touches().backKey();
    frame();
    // "hidden" now uses the key, so it stops there. "bottom" is still on the stage, as the last
    // check shows, and simply was not reached.
    EXPECT_EQ(Probe::take(), "new< top< hidden< ");
    EXPECT_TRUE(bottom->isRunning());
}

TEST_F(TouchesTest, NothingNewIsPressedWhileASceneIsOnItsWay)
{
    const std::function<void()> ways[] = {[] { director().pop(); }, [] { director().replace(create<Scene>()); }};
    for (const std::function<void()>& leave : ways) {
        for (const bool byTimer : {false, true}) {
            const Ref<Scene> second = create<Scene>();
            director().push(second);
            frame();
            auto* page = Probe::make("page");
            page->when = "<";
            page->act = leave;
            page->usesBack = true;
            second->addChild(page);
            // The timer leaves the scene in the same frame that would hand out the waiting keys
            // and the touch, and comes before them, so the page hears nothing. Without it the
            // first key reaches the page, which leaves, and the second key and the touch are
            // dropped.
            if (byTimer)
                mainScheduler().once(Callback<float>(page, [&](float) { leave(); }), 0);
            for (int times = 0; times < 2; ++times) // in one frame that was held up
                touches().backKey();
            touches().began(0, {1, 1});
            frame();
            EXPECT_EQ(Probe::take(), byTimer ? "" : "page< ");
        }
    }
}

/// A popup as the game has them: while it is open, only it has touches.
struct Modal : Layer {
    static std::vector<Modal*>& open()
    {
        static std::vector<Modal*> popups;
        return popups;
    }
    // The gate: true means the layer is kept back and remembered by the top popup, false lets it
    // register. The top popup itself and whatever lies inside it pass.
    static bool keepForLater(Layer* layer)
    {
        if (open().empty() || layer == open().back() || layer->isInside(open().back()))
            return false;
        open().back()->saved.emplace_back(layer);
        return true;
    }
    // Walks the tree and collects the layers that have touches now, skipping the popup's own
    // branch.
    void takeTouches(Node* node)
    {
        if (node == this)
            return;
        if (auto* layer = dynamic_cast<Layer*>(node); layer && touches().has(layer)) {
            touches().remove(layer);
            saved.emplace_back(layer);
        }
        for (const Ref<Node>& child : node->children())
            takeTouches(child);
    }
    void setParent(Node* parent) override
    {
        Layer::setParent(parent);
        // Comes before both branches. A popup attached again must not be listed twice, and a
        // closing one must be off the list before it gives touches back, or the gate would hand
        // them straight back to it.
        std::erase(open(), this);
        if (parent) {
            open().push_back(this);
            takeTouches(runningScene());
            return;
        }
        // The list is emptied before the walk, and registering passes the gate again: if another
        // popup is on top, the layers move into its list instead of getting touches. Weak entries
        // let layers that died meanwhile drop out.
        for (const Weak<Layer>& layer : std::exchange(saved, {}))
            if (layer && layer->isRunning() && !layer->isInside(this))
                layer->registerTouches();
    }
    std::vector<Weak<Layer>> saved;
};

struct PopupTest : TouchesTest {
    PopupTest() { touches().setGate(&Modal::keepForLater); }
    Probe* row(const std::string& name, int priority, Node* parent) { return add(name, priority, true, parent); }
    std::string tapped()
    {
        tap({5, 5});
        return Probe::take();
    }
};

// Closes two popups in either order while the screen beneath changes.
TEST_F(PopupTest, StackedPopupsGiveTouchesBackWithEachOnesOwnPriority)
{
    for (const bool inOrder : {true, false}) {
        SCOPED_TRACE(inOrder);
        Node* list = create<Node>();
        root->addChild(list);
        row("urgent", -7, list);
        row("plain", 2, list); // drawn on top, but later
        EXPECT_EQ(tapped(), "urgent+ urgent- ");

        const Ref<Modal> lower = create<Modal>(), upper = create<Modal>();
        root->addChild(lower);
        row("lower", 1, lower);
        EXPECT_EQ(tapped(), "lower+ lower- ");
        root->addChild(upper);
        row("upper", 3, upper);
        EXPECT_EQ(tapped(), "upper+ upper- ");

        // The list beneath is filled anew, and one of the lower popup's rows wakes up.
        list->removeAllChildren();
        row("new urgent", -7, list);
        row("new plain", 2, list);
        // With -9 this row would win over the others, so it would show at once if closing a popup
        // brought back touches that had been switched off.
        row("off", -9, list)->setTouchEnabled(false);
        row("late", 0, lower);
        EXPECT_EQ(tapped(), "upper+ upper- ");

        (inOrder ? upper : lower)->removeFromParent();
        // Closing the upper one lets "late" with 0 go before "lower" with 1. Closing the lower one
        // first leaves the upper in charge.
        EXPECT_EQ(tapped(), inOrder ? "late+ late- " : "upper+ upper- ");
        (inOrder ? lower : upper)->removeFromParent();
        EXPECT_EQ(tapped(), "new urgent+ new urgent- ");
        root->removeAllChildren();
    }
}

TEST_F(PopupTest, APopupOpenedByAPressCancelsWhatItCovers)
{
    Probe* screen = add("screen", std::numeric_limits<int>::min() + 2);
    row("button", 1, nullptr);
    const Ref<Modal> popup = create<Modal>();
    screen->when = "~";
    screen->act = [&] { root->addChild(popup); };
    press({1, 1});
    move({9, 9});
    lift({9, 9});
    // The popup opens during the screen's move: the button still gets that move, then both are
    // cancelled and the lift reaches neither.
    EXPECT_EQ(Probe::take(), "screen+ button+ screen~ button~ screenx buttonx ");
    popup->removeFromParent();
    screen->act = {};
    EXPECT_EQ(tapped(), "screen+ button+ screen- button- ");
}
} // namespace
