/*
 * Takes the ways in which the engine calls into a screen and has the screen remove itself, its
 * parent or its neighbours from within the call. Screen leads its callbacks to called(), which
 * runs the act that a test has set. The tables pair the name of a way with a function that arms
 * it; arming mostly just queues something, and the frames that follow bring the call. The tests
 * then count calls and look through weak references to see that what was removed is really gone.
 * The order of the first table is itself under test.
 */
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TextField.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Http.h"
#include "engine/services/MainQueue.h"
#include "engine/services/Notices.h"
#include "tests/engine/Stage.h"

#include <set>

namespace
{
/// Does the same whichever way it is called.
struct Screen : Layer, TextFieldDelegate {
    // Takes whatever arguments a callback brings and ignores them, so one body fits handlers of
    // different signatures, such as called<float> for a timer.
    template <class... Args> void called(Args...)
    {
        // act may drop the last other reference to this screen, so whoever calls has to hold it
        // until the call returns.
        act();
        ++calls; // the sanitizer objects when it is gone by now
    }
    void update(float) override { called(); }
    void timelineEnded(const std::string&) override { called(); }
    void editingBegan(TextField*) override { fieldEvent("began"); }
    void editingEnded(TextField*) override { fieldEvent("ended"); }
    void textChanged(TextField*, const std::string&) override { fieldEvent("changed"); }
    void returned(TextField*) override { fieldEvent("returned"); }
    void fieldEvent(const std::string& event)
    {
        // One edit raises several events; only the awaited one counts, so that a test sees a
        // single kind of callback.
        if (event == awaited)
            called();
    }

    std::function<void()> act;
    std::string awaited;
    int calls = 0;
};

struct CallbacksTest : Stage {
    CallbacksTest()
    {
        // Answers with an empty response without any network; the reply still waits for its turn
        // in a later frame.
        http().setStandIn([](const HttpRequest& request) { http().answer(request, {}); });
    }
    ~CallbacksTest() override { http().setStandIn({}); }

    template <class T> T* control(Screen* screen) { return put(create<T>(), {0, 0, 100, 100}, screen); }
    void tapOnce()
    {
        // Both are only queued here; the frame plays them.
        touches().began(0, {50, 50});
        touches().ended(0, {50, 50});
    }
    void edit(Screen* screen, const std::string& event)
    {
        screen->awaited = event;
        control<TextField>(screen)->setDelegate(screen);
        tapOnce();
        // Two steps queued behind the tap: the first types a letter, the second presses return.
        // They ask for the focused field anew, because an earlier callback may have removed it
        // together with its screen.
        for (const bool returns : {false, true})
            touches().then([returns] {
                TextField* field = TextField::focused();
                if (field && returns)
                    field->returnPressed();
                else if (field)
                    field->typed("a");
            });
    }
    using Starts = std::vector<std::pair<std::string, std::function<void(Screen*)>>>;

    /// Every way to be called, but for touches, keys, enter and exit; in the order of a frame.
    const Starts inFrameOrder = {
        {"update", [](Screen* s) { s->scheduleUpdate(); }},
        {"timer", [](Screen* s) { s->schedule(&Screen::called<float>); }},
        {"button",
         [this](Screen* s) {
             control<Button>(s)->setHandler({s, &Screen::called<Object*, ControlEvent>});
             tapOnce();
         }},
        {"reply",
         [](Screen* s) {
             http().send({.reply = {s, &Screen::called<const HttpResponse&>}});
         }},
        {"queue", [](Screen* s) { onMainThread([call = Callback<>(s, &Screen::called<>)] { call(); }); }},
        {"first step", [](Screen* s) { s->run(act::callBack(Callback<>(s, &Screen::called<>))); }},
    };
    const Starts others = {
        {"action",
         [](Screen* s) {
             // The wait puts the call into a tick after the start, unlike the first step above,
             // which runs as the action starts.
             s->run(act::forever(act::sequence({act::wait(0.01f), act::callBack(Callback<>(s, &Screen::called<>))})));
         }},
        {"timeline", [](Screen* s) { s->runTimeline("disappear"); }},
        {"notice",
         [](Screen* s) {
             notices().listen("news", {s, &Screen::called<Object*>});
             // Listening twice must still end in one call, since the first one removes the screen.
             notices().listen("news", {s, &Screen::called<Object*>});
             notices().post("news", s);
         }},
        {"menu item",
         [this](Screen* s) {
             put(create<MenuItem>(), {0, 0, 100, 100}, control<Menu>(s))->setHandler({s, &Screen::called<Object*>});
             tapOnce();
         }},
        {"slider",
         [this](Screen* s) {
             control<Slider>(s)->setHandler({s, &Screen::called<Object*, ControlEvent>});
             tapOnce();
         }},
        {"scrolling",
         [this](Screen* s) {
             ScrollView* view = control<ScrollView>(s);
             view->setOnScroll({s, &Screen::called<ScrollView*>});
             view->setOffset({0, 50}, 1);
         }},
        {"editing begins", [this](Screen* s) { edit(s, "began"); }},
        {"text changes", [this](Screen* s) { edit(s, "changed"); }},
        {"editing ends", [this](Screen* s) { edit(s, "ended"); }},
        {"return key", [this](Screen* s) { edit(s, "returned"); }},
    };
};

TEST_F(CallbacksTest, AScreenMayRemoveItselfInEveryKindOfCallback)
{
    for (const Starts* starts : {&inFrameOrder, &others})
        for (const auto& [kind, start] : *starts) {
            SCOPED_TRACE(kind);
            // Weak, so that the test does not keep the screen alive itself.
            const Weak<Screen> screen = put(create<Screen>(), {0, 0, 100, 100});
            int calls = 0;
            screen->act = [&] {
                ++calls;
                root->removeAllChildren();
            };
            start(screen);
            // Runs on past the first call, so a timer or an endless action that outlived its
            // screen would raise the count.
            frame(4);
            EXPECT_EQ(calls, 1);
            EXPECT_FALSE(screen) << "something still holds it";
            EXPECT_FALSE(TextField::focused());
        }
}

TEST_F(CallbacksTest, ItMayRemoveItsParentOrANeighbourWhoseOwnCallIsDueInTheSameFrame)
{
    const std::set<std::string> kinds = {"update", "timer", "reply", "first step", "action", "timeline"};
    for (const Starts* starts : {&inFrameOrder, &others})
        for (const auto& [kind, start] : *starts)
            for (const std::string victim : {"itself", "parent", "neighbours"}) {
                // Left out are the ways that do not call all three screens on their own, such as a
                // tap, which goes to one control.
                if (!kinds.contains(kind))
                    continue;
                SCOPED_TRACE(kind + " removes " + victim);
                const Weak<Node> group = put(create<Node>(), {});
                std::array<Weak<Screen>, 3> screens;
                std::array<bool, 3> called{};
                for (size_t i = 0; i < screens.size(); ++i) {
                    screens[i] = put(create<Screen>(), {}, group);
                    screens[i]->act = [&, i] {
                        // The three screens note that they were called, but only the middle one
                        // removes anything, and only the first time.
                        if (std::exchange(called[i], true) || i != 1)
                            return;
                        if (victim == "neighbours")
                            group->removeChild(screens[0]), group->removeChild(screens[2]);
                        else
                            (victim == "parent" ? group.get() : screens[1].get())->removeFromParent();
                    };
                    start(screens[i]);
                }
                frame(5);
                // Only a reply still reaches a screen that has left.
                EXPECT_EQ(called, (std::array{true, true, victim == "itself" || kind == "reply"}));
                // With "neighbours" the middle screen lives and the outer two go; with "itself" it
                // is the other way round; with "parent" all three go.
                EXPECT_EQ(!screens[1], victim != "neighbours");
                EXPECT_EQ(!screens[0] && !screens[2], victim != "itself");
                // What the victim left standing must not be called again in the next round.
                root->removeAllChildren();
            }
}

TEST_F(CallbacksTest, AFrameHasItsOrder)
{
    std::string heard;
    // Armed in reverse, so the order heard can only come from the frame and not from the order of
    // arming.
    for (auto start = inFrameOrder.rbegin(); start != inFrameOrder.rend(); ++start) {
        Screen* screen = put(create<Screen>(), {0, 0, 100, 100});
        screen->act = [&heard, kind = start->first] { heard += kind + ", "; };
        start->second(screen);
    }
    // A single frame has to bring all of them, with the drawing last.
    director().frame(0.01f, [&] { heard += "drawing"; });
    EXPECT_EQ(heard, "update, timer, button, reply, queue, first step, drawing");
}

TEST_F(CallbacksTest, RepliesComeOneAFrameAndKeepTheirTargetUntilThen)
{
    // The screen never enters the stage and this reference is weak, so once the pool lets go, only
    // the waiting replies hold it.
    const Weak<Screen> screen = create<Screen>();
    int calls = 0;
    screen->act = [&] { ++calls; };
    for (int i = 0; i < 3; ++i)
        http().send({.reply = {screen.get(), &Screen::called<const HttpResponse&>}});
    for (int i = 1; i <= 3; ++i) {
        // Before the second and third frame the replies still to come must be keeping the screen
        // alive.
        ASSERT_TRUE(screen);
        frame();
        EXPECT_EQ(calls, i);
    }
    EXPECT_FALSE(screen);
}
} // namespace
