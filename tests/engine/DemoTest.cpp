/*
 * Reads a layout into the running engine and drives it with frames, touches and window events,
 * then checks what the nodes report and what gets drawn. DemoTest is both the test fixture and the
 * engine's application: start() leads to launched(), which sets the design size first and then
 * reads the layout, tying its nodes and handlers to Owner. The handlers add names and texts to one
 * string, so a test can compare a whole run of input at once. WindowTest runs the same setup with
 * a window and feeds it SDL events instead of direct touches. At the end the tree must be gone and
 * the log empty.
 */
#include "Folders.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TextField.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Progress.h"
#include "engine/drawing/Renderer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/time/Action.h"

#include <SDL_image.h>

#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

#include <SDL.h>

#ifdef __SANITIZE_ADDRESS__
// Belongs to the address sanitizer's runtime and links only in builds with it; the test that uses
// it stands under the same condition.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                         void (*)(const volatile void*));
#endif

namespace
{
struct Owner : Object, TextFieldDelegate {
    void bind(Binder& layout) override
    {
        // Ties names used in the layout to fields and handlers; a renamed node or handler has to
        // change in both places.
        layout.member("mField", field);
        layout.member("mSlider", slider);
        layout.member("mList", list);
        layout.member("mBar", bar);
        layout.member("mSparks", sparks);
        layout.button("onPressed", this, &Owner::pressed);
        layout.button("onCard", this, &Owner::cardPressed);
        layout.menu("onClose", this, &Owner::chosen);
    }
    void pressed(Object* sender, ControlEvent) { chosen(sender); }
    // The button lies inside the card and the name that counts is the card's, hence the parent.
    void cardPressed(Object* sender, ControlEvent) { chosen(static_cast<Node*>(sender)->parent()); }
    void chosen(Object* sender) { heard += static_cast<Node*>(sender)->name() + " "; }
    void returned(TextField* sender) override { heard += sender->text() + " "; }

    Ref<TextField> field;
    Ref<Slider> slider;
    Ref<ScrollView> list;
    Ref<Progress> bar;
    Ref<Particles> sparks;
    std::string heard;
};

/// The layout with every kind of node, in an engine that draws, driven as a window drives it.
struct DemoTest : testing::Test, Application {
    using Phase = Engine::TouchPhase;

    void SetUp() override
    {
        files().setSearchPaths({MADE_ASSETS_FOLDER, ASSETS_FOLDER, SOURCE_FOLDER});
        // TearDown expects this text to be empty, so a single line logged during a test makes it
        // fail.
        setLogSink([this](const std::string& line) { log += line + "\n"; });
        ASSERT_TRUE(engine().start(*this, {.pixels = {568, 320}, .window = hasWindow}));
        ASSERT_TRUE(root);
        // One and a half seconds, by which time the idle timeline is running.
        frame(90);
    }
    void TearDown() override
    {
        // Shows at the end whether the tree was really freed. The root and the owner, whose fields
        // hold nodes too, must be let go before the engine stops.
        const Weak<Node> gone = root;
        root = nullptr;
        owner = nullptr;
        engine().stop();
        // The sink captures this fixture and must not outlive it.
        setLogSink({});
        EXPECT_FALSE(gone);
        EXPECT_EQ(log, "");
    }

    bool launched() override
    {
        // Comes before the reading, because the layout places its nodes by the window size in
        // points.
        resized(director().pixels());
        root = readLayout("tests/engine/demo/demo", owner);
        director().run(Scene::holding(root));
        return true;
    }
    void resized(Size pixels) override
    {
        // 568 x 320 is wider than 1.5 to 1, so the height becomes 640 points and the width 1136.
        // 480 x 320 is exactly 1.5 to 1 and falls to the fixed width of 960.
        director().setDesign({960, 640},
                             pixels.width > pixels.height * 1.5f ? FitPolicy::FixedHeight : FitPolicy::FixedWidth);
    }
    void background() override { owner->heard += "background "; }
    void foreground() override { owner->heard += "foreground "; }
    void ended() override {}

    void frame(int count = 1)
    {
        // Only the last of the frames is drawn, so a question about draw calls afterwards is about
        // that one.
        while (count-- > 0)
            engine().frame(1 / 60.0f, count == 0);
    }
    /// Counts from the upper left corner.
    Point pixelOf(const std::string& name, Point part = {0.5f, 0.5f}) const
    {
        const Node* node = findNamed(root, name);
        // part is a share of the node's size, counted from its lower left corner.
        const Point at = node->toWorld({node->contentSize().width * part.x, node->contentSize().height * part.y});
        // World points count from below and pixels from above, so y is turned over before scaling.
        // With 640 points at a scale of 0.5, a point at height 600 lies 20 pixels from the top.
        return Point{at.x, windowSize().height - at.y} * director().pixelScale();
    }
    void touch(Phase phase, const std::string& name, Point part = {0.5f, 0.5f})
    {
        const Point at = pixelOf(name, part);
        engine().touch(phase, 0, at.x, at.y);
        // A frame after each phase, so that the engine handles one before the next arrives.
        frame();
    }
    void tap(const std::string& name, Point part = {0.5f, 0.5f})
    {
        touch(Phase::Began, name, part);
        touch(Phase::Ended, name, part);
    }

    Ref<Owner> owner = create<Owner>();
    Ref<Node> root;
    std::string log;
    bool hasWindow = false;
};

TEST_F(DemoTest, EveryKindOfNodeAnswersThePlayer)
{
    EXPECT_EQ(root->timelines()->running(), "idle");
    EXPECT_EQ(owner->bar->percent(), 80);
    EXPECT_GT(owner->sparks->count(), 40);
    // The process number keeps test runs that go side by side from sharing the picture.
    const std::string file = std::filesystem::temp_directory_path() / ("demo" + std::to_string(getpid()) + ".png");
    ASSERT_TRUE(renderer().save(file));
    SDL_Surface* picture = IMG_Load(file.c_str());
    const auto green = [&](float along) {
        const Point spot = pixelOf("mBar", {along, 0.5f});
        // Rows are pitch bytes apart. The second byte of a pixel is green in RGB as well as in BGR
        // order.
        return static_cast<const uint8_t*>(
            picture->pixels)[static_cast<int>(spot.y) * picture->pitch +
                             static_cast<int>(spot.x) * picture->format->BytesPerPixel + 1];
    };
    EXPECT_GT(green(0.1f), green(0.9f) + 50) << "80 percent, from the left";
    SDL_FreeSurface(picture);
    std::filesystem::remove(file);
    EXPECT_LE(renderer().drawCalls(), 12) << renderer().quads() << " quads share a few pages";

    // mOff and mCard5 are tapped too but must not be heard.
    for (const char* name : {"mGo", "mOff", "mClose", "mItem", "mCard1", "mCard5"})
        tap(name);
    EXPECT_EQ(std::exchange(owner->heard, ""), "mGo mClose mItem mCard1 ")
        << "the middle of the sixth card lies below the list";

    tap("mSlider", {0.75f, 0.5f});
    EXPECT_NEAR(owner->slider->value(), 75, 0.1f);

    touch(Phase::Began, "mList", {0.5f, 0.1f});
    touch(Phase::Moved, "mList", {0.5f, 0.9f});
    touch(Phase::Ended, "mList", {0.5f, 0.9f});
    // Four seconds for the thrown list to come to rest; after that mCard11 can be tapped.
    frame(240);
    EXPECT_EQ(owner->list->offset().y, 0) << "thrown to its end";
    tap("mCard11");

    owner->field->setDelegate(owner.get());
    tap("mField");
    ASSERT_TRUE(owner->field->isEditing());
    // Thirteen characters, of which the field keeps twelve. It counts characters and not bytes:
    // each of the two Korean ones takes three bytes in UTF-8.
    owner->field->typed("함대 number one");
    tap("mGo");
    // The tap on mGo ends the editing first, so the text is heard before the button.
    EXPECT_EQ(owner->heard, "mCard11 함대 number on mGo ");
}

TEST_F(DemoTest, NoTimePassesInTheBackgroundAndAFilmEndsAfterIt)
{
    engine().onVideoEnd = [&] { owner->heard += "film "; };
    engine().playVideo("missing", false);
    // The film does not exist and whatever that logs is expected here; left in place it would fail
    // TearDown.
    log.clear();
    root->runTimeline("appear");
    engine().pause();
    // The second pause and the second resume must not be reported again.
    engine().pause();
    // Two seconds go by while paused, yet the timeline is still running after the resume, and the
    // end of the film is heard only after the return to the foreground.
    frame(120);
    engine().resume();
    engine().resume();
    frame(2);
    EXPECT_EQ(root->timelines()->running(), "appear");
    EXPECT_EQ(owner->heard, "background foreground film ");
    // The function captures this test, while the engine is shared with the next one.
    engine().onVideoEnd = nullptr;
}

void expectSamePlaces(const Node* node, const Node* sample, const std::string& path)
{
    const Rect box = node->boundingBox(), wanted = sample->boundingBox();
    // A failed assertion leaves only this call: what lies below a misplaced node is skipped, while
    // its siblings are still compared.
    for (float Rect::*side : {&Rect::x, &Rect::y, &Rect::width, &Rect::height})
        ASSERT_NEAR(box.*side, wanted.*side, 0.1f) << path;
    for (size_t i = 0; i < node->children().size(); ++i)
        expectSamePlaces(node->children()[i], sample->children()[i],
                         path + "/" + std::to_string(i) + node->children()[i]->name());
}

TEST_F(DemoTest, AfterAResizeAllStandsAsIfItHadBeenReadAtThatSize)
{
    // A running action could carry nodes away from where a freshly read layout puts them.
    root->stopAllActions();
    const struct {
        Size pixels, points;
    } shapes[] = {{{2160, 1080}, {1280, 640}},
                  {{480, 320}, {960, 640}},
                  {{600, 600}, {960, 960}},
                  {{0, 0}, {960, 960}},
                  {{900, 300}, {1920, 640}}};
    // 2160 x 1080 is wide, so 640 points of height give 1280 of width; 600 x 600 gets the fixed
    // width and becomes 960 x 960. A size of zero leaves the previous 960 x 960 in place.
    for (const auto& [pixels, points] : shapes) {
        SCOPED_TRACE(pixels.width);
        engine().resize(pixels);
        frame(13);
        ASSERT_EQ(windowSize(), points);
        expectSamePlaces(root, readLayout("tests/engine/demo/demo"), "");
    }
}

/// The same in a window that no display shows, with the events that a desktop sends.
struct WindowTest : DemoTest {
    WindowTest()
    {
        // SDL looks at this hint when its video starts, which happens in SetUp, after this
        // constructor. The override priority makes it win over an environment variable.
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
        hasWindow = true;
    }

    /// All of them arrive before the next frame.
    void send(const std::vector<SDL_Event>& events)
    {
        for (const SDL_Event& event : events)
            engine().handle(event); // over SDL 3, the library's queue takes no text from a program
        EXPECT_TRUE(engine().pumpEvents());
        frame();
    }
    static SDL_Event mouse(Uint32 type, Point at)
    {
        const int x = static_cast<int>(at.x), y = static_cast<int>(at.y);
        // The button mask marks the motion as a drag with the left button held.
        if (type == SDL_MOUSEMOTION)
            return {.motion = {.type = type, .state = SDL_BUTTON_LMASK, .x = x, .y = y}};
        if (type == SDL_MOUSEWHEEL)
            return {.wheel = {.type = type, .preciseY = -1, .mouseX = x, .mouseY = y}};
        return {.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = x, .y = y}};
    }
    void click(const std::string& name)
    {
        send({mouse(SDL_MOUSEBUTTONDOWN, pixelOf(name)), mouse(SDL_MOUSEBUTTONUP, pixelOf(name))});
    }
    static SDL_Event key(SDL_Keycode code, Uint16 held = 0)
    {
        return {.key = {.type = SDL_KEYDOWN, .keysym = {.sym = code, .mod = held}}};
    }
    static SDL_Event text(Uint32 type, const char* words)
    {
        SDL_Event event{.type = type};
        // SDL gives both kinds of event a text buffer of the same size, so one limit serves for
        // both; longer words are cut.
        SDL_strlcpy(type == SDL_TEXTINPUT ? event.text.text : event.edit.text, words, sizeof(event.text.text));
        return event;
    }
    static SDL_Event window(Uint8 what) { return {.window = {.type = SDL_WINDOWEVENT, .event = what}}; }
};

TEST_F(WindowTest, AFieldTakesKeysAnInputMethodAndTheClipboard)
{
    owner->field->setDelegate(owner.get());
    EXPECT_FALSE(SDL_IsTextInputActive());
    // No field is being edited, so this text must be dropped.
    send({text(SDL_TEXTINPUT, "for nobody")});
    click("mField");
    EXPECT_TRUE(SDL_IsTextInputActive());

    // The backspace belongs to the input method while it composes.
    send({text(SDL_TEXTINPUT, "ab"), key(SDLK_BACKSPACE), text(SDL_TEXTEDITING, "ㅎ"), key(SDLK_BACKSPACE),
          text(SDL_TEXTEDITING, "하")});
    // The first backspace takes the b. The second comes while a letter is being composed and
    // leaves the text alone, and what is being composed does not count as text yet.
    EXPECT_EQ(owner->field->text(), "a");
    // One syllable is finished and the other still being composed when the click ends the editing;
    // both are kept.
    send({text(SDL_TEXTINPUT, "함"), text(SDL_TEXTEDITING, "대")});
    click("mGo");
    EXPECT_EQ(std::exchange(owner->heard, ""), "a함대 mGo ") << "what was seen in the field counts";
    EXPECT_FALSE(SDL_IsTextInputActive());

    SDL_SetClipboardText("Флот\nof many words");
    click("mField");
    // A plain v types nothing, since letters arrive as text events; with Ctrl it pastes. Three
    // characters are there already, so nine of the clipboard fit once its line break is gone: 3 +
    // 4 + 5 = 12.
    send({key(SDLK_v), key(SDLK_v, KMOD_LCTRL), key(SDLK_RETURN)});
    EXPECT_EQ(owner->heard, "a함대Флотof ma ") << "one line of twelve characters";
}

TEST_F(WindowTest, TheMouseDragsAndTurnsTheList)
{
    const float top = owner->list->offset().y;
    send({mouse(SDL_MOUSEWHEEL, pixelOf("mList"))});
    frame(30);
    // One notch of the wheel moves the list by 60 points, reached within half a second.
    EXPECT_EQ(owner->list->offset().y, top + 60);

    const Point from = pixelOf("mCard2");
    send({mouse(SDL_MOUSEBUTTONDOWN, from)});
    // Two motions within one frame, 20 pixels upwards in all; at a scale of 0.5 that is 40 points.
    send({mouse(SDL_MOUSEMOTION, from - Point{0, 10}), mouse(SDL_MOUSEMOTION, from - Point{0, 20})});
    EXPECT_NEAR(owner->list->offset().y, top + 60 + 20 / director().pixelScale(), 0.1f);
    send({mouse(SDL_MOUSEBUTTONUP, from - Point{0, 20})});
    EXPECT_EQ(owner->heard, "") << "a drag presses no card";
}

TEST_F(WindowTest, AListSurvivesADragOfTheWindowsEdge)
{
    const Size content = owner->list->contentSize();
    const float view = owner->list->viewSize().height;
    ASSERT_GT(content.height, view);
    // Together with the line above this makes sure that 400 more pixels take the view past the
    // height at which the whole list fits.
    ASSERT_LT(content.height, view + 400 / director().pixelScale());
    const Size pixels = director().pixels();
    for (int i = -400; i <= 400; ++i) { // past the height at which all of the list is in view, and back
        // The extra height climbs from 0 to 400 pixels and returns to 0, one pixel at a time. On
        // the way, from 379 pixels of height at a width of 568, the design also changes from fixed
        // height to fixed width.
        engine().resize({pixels.width, pixels.height + static_cast<float>(400 - std::abs(i))});
        engine().frame(1 / 60.0f, false);
    }
    frame(13);
    EXPECT_EQ(owner->list->viewSize().height, view);
    EXPECT_EQ(owner->list->contentSize(), content);
}

/// A phone's battery feels each picture.
TEST_F(WindowTest, OnlyWhatHasChangedIsDrawn)
{
    // Asks for a picture in every frame and counts those in which something was really drawn.
    const auto drawn = [this](int frames) {
        int pictures = 0;
        while (frames-- > 0) {
            frame();
            pictures += renderer().drawCalls() > 0;
        }
        return pictures;
    };
    auto* mark = create<ColorLayer>();
    mark->setContentSize({50, 50});
    // A scene with nothing but a still mark, so no animation of the demo causes a picture.
    director().push(Scene::holding(mark));
    frame(2);
    EXPECT_EQ(drawn(60), 0);
    // The window's contents may be lost, so a picture is due although nothing in the scene has
    // changed.
    send({window(SDL_WINDOWEVENT_EXPOSED)});
    EXPECT_GT(renderer().drawCalls(), 0);
    mark->setContentSize({60, 50});
    EXPECT_EQ(drawn(2), 1) << "it has grown, as a bar does";

    mark->run(act::forever(act::sequence({act::fadeTo(1, 10), act::fadeTo(1, 200)})));
    EXPECT_GE(drawn(60), 58);
    frame(300); // nobody touches it
    // After five seconds without a touch, a small fade is drawn only in every third frame, and so
    // is the small move that follows.
    EXPECT_EQ(drawn(60), 20);
    mark->run(act::moveBy(2, {100, 0}));
    EXPECT_EQ(drawn(60), 20);
    // The same move on a mark as large as the window brings back the full rate.
    mark->setContentSize(windowSize());
    mark->run(act::moveBy(2, {100, 0}));
    EXPECT_GE(drawn(60), 58);
}

TEST_F(WindowTest, EscapeGoesBackMinimisingPausesAndClosingEnds)
{
    struct Screen : Layer {
        // Counts and, as the count is then above zero, also answers true.
        bool backPressed() override { return ++backs; }
        int backs = 0;
    };
    Screen* screen = create<Screen>();
    screen->setKeysEnabled(true);
    root->addChild(screen);
    click("mField");
    SDL_Event held = key(SDLK_ESCAPE);
    // A repeat from the key being held must not count as a second press; otherwise the screen
    // would hear of two.
    held.key.repeat = 1;
    send({key(SDLK_ESCAPE), held, key(SDLK_ESCAPE)});
    EXPECT_FALSE(owner->field->isEditing());
    EXPECT_EQ(screen->backs, 1) << "the first press only leaves the field";

    // Hiding and minimising arrive together but make one trip to the background, as showing and
    // restoring make one back.
    send({window(SDL_WINDOWEVENT_HIDDEN), window(SDL_WINDOWEVENT_MINIMIZED)});
    EXPECT_EQ(owner->heard, "background ");
    send({window(SDL_WINDOWEVENT_SHOWN), window(SDL_WINDOWEVENT_RESTORED)});
    EXPECT_EQ(owner->heard, "background foreground ");

    SDL_Event quit{.type = SDL_QUIT};
    // runWindow() fetches its events from the SDL queue itself, so this one has to wait there.
    SDL_PushEvent(&quit);
    EXPECT_EQ(engine().runWindow(), 0);
    EXPECT_FALSE(engine().isRunning());
}

#ifdef __SANITIZE_ADDRESS__
TEST_F(DemoTest, ASteadyFrameAllocatesNothing)
{
    findNamed(root, "mGo")
        ->run(act::forever(
            act::sequence({act::together({act::fadeTo(0.1f, 100), act::moveBy(0.1f, {1, 0})}), act::fadeIn(0.1f)})));
    // Half a second, in which the 0.2 s loop goes round twice before the counting begins.
    frame(30);
    // Static, because the hook is a plain function pointer and its lambda can capture nothing; one
    // per thread, so that allocations of other threads do not count.
    static thread_local int allocations = 0;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++allocations; },
                                              [](const volatile void*) {});
    for (int i = 0; i < 120; ++i)
        engine().frame(1 / 60.0f, false); // what the graphics driver allocates is not ours
    EXPECT_EQ(allocations, 0);
}
#endif
} // namespace
