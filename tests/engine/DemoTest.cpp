#include "Folders.h"
#include "engine/Application.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Particles.h"
#include "engine/Progress.h"
#include "engine/Renderer.h"
#include "engine/ScrollView.h"
#include "engine/Slider.h"
#include "engine/TextField.h"

#include <gtest/gtest.h>

#ifdef __SANITIZE_ADDRESS__
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                         void (*)(const volatile void*));
#endif

namespace
{
struct Owner : Object, TextFieldDelegate {
    void bind(Binder& layout) override
    {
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
        setLogSink([this](const std::string& line) { log += line + "\n"; });
        ASSERT_TRUE(engine().start(*this, {.pixels = {568, 320}, .window = false}));
        ASSERT_TRUE(root);
        frame(90);
    }
    void TearDown() override
    {
        const Weak<Node> gone = root;
        root = nullptr;
        owner = nullptr;
        engine().stop();
        setLogSink({});
        EXPECT_FALSE(gone);
        EXPECT_EQ(log, "");
    }

    bool launched() override
    {
        resized(director().pixels());
        root = readLayout("tests/engine/demo/demo", owner);
        director().run(Scene::holding(root));
        return true;
    }
    void resized(Size pixels) override
    {
        director().setDesign({960, 640},
                             pixels.width > pixels.height * 1.5f ? FitPolicy::FixedHeight : FitPolicy::FixedWidth);
    }
    void background() override { owner->heard += "background "; }
    void foreground() override { owner->heard += "foreground "; }
    void ended() override {}

    void frame(int count = 1)
    {
        while (count-- > 0)
            engine().frame(1 / 60.0f, count == 0);
    }
    void touch(Phase phase, const std::string& name, Point part = {0.5f, 0.5f})
    {
        const Node* node = findNamed(root, name);
        ASSERT_TRUE(node) << name;
        const Point at = node->toWorld({node->contentSize().width * part.x, node->contentSize().height * part.y});
        engine().touch(phase, 0, at.x * director().pixelScale(),
                       (windowSize().height - at.y) * director().pixelScale());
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
};

TEST_F(DemoTest, EveryKindOfNodeAnswersThePlayer)
{
    EXPECT_EQ(root->timelines()->running(), "idle");
    EXPECT_EQ(owner->bar->percent(), 80);
    EXPECT_GT(owner->sparks->count(), 40);
    EXPECT_LE(renderer().drawCalls(), 12) << renderer().quads() << " quads share a few pages";

    for (const char* name : {"mGo", "mOff", "mClose", "mItem", "mCard1", "mCard5"})
        tap(name);
    EXPECT_EQ(std::exchange(owner->heard, ""), "mGo mClose mItem mCard1 ") << "the middle of the sixth card lies below the list";

    tap("mSlider", {0.75f, 0.5f});
    EXPECT_NEAR(owner->slider->value(), 75, 0.1f);

    touch(Phase::Began, "mList", {0.5f, 0.1f});
    touch(Phase::Moved, "mList", {0.5f, 0.9f});
    touch(Phase::Ended, "mList", {0.5f, 0.9f});
    frame(240);
    EXPECT_EQ(owner->list->offset().y, 0) << "thrown to its end";
    tap("mCard11");

    owner->field->setDelegate(owner.get());
    tap("mField");
    ASSERT_TRUE(owner->field->isEditing());
    owner->field->typed("함대 number one");
    tap("mGo");
    EXPECT_EQ(owner->heard, "mCard11 함대 number on mGo ");
}

TEST_F(DemoTest, NoTimePassesInTheBackgroundAndAFilmEndsAfterIt)
{
    engine().onVideoEnd = [&] { owner->heard += "film "; };
    engine().playVideo("missing", false);
    log.clear();
    root->runTimeline("appear");
    engine().pause();
    engine().pause();
    frame(120);
    engine().resume();
    engine().resume();
    frame(2);
    EXPECT_EQ(root->timelines()->running(), "appear");
    EXPECT_EQ(owner->heard, "background foreground film ");
    engine().onVideoEnd = nullptr;
}

void expectSamePlaces(const Node* node, const Node* sample, const std::string& path)
{
    const Rect box = node->boundingBox(), wanted = sample->boundingBox();
    for (float Rect::*side : {&Rect::x, &Rect::y, &Rect::width, &Rect::height})
        ASSERT_NEAR(box.*side, wanted.*side, 0.1f) << path;
    for (size_t i = 0; i < node->children().size(); ++i)
        expectSamePlaces(node->children()[i], sample->children()[i],
                         path + "/" + std::to_string(i) + node->children()[i]->name());
}

TEST_F(DemoTest, AfterAResizeAllStandsAsIfItHadBeenReadAtThatSize)
{
    root->stopAllActions();
    const struct {
        Size pixels, points;
    } shapes[] = {{{2160, 1080}, {1280, 640}},
                  {{480, 320}, {960, 640}},
                  {{600, 600}, {960, 960}},
                  {{0, 0}, {960, 960}},
                  {{900, 300}, {1920, 640}}};
    for (const auto& [pixels, points] : shapes) {
        SCOPED_TRACE(pixels.width);
        engine().resize(pixels);
        ASSERT_EQ(windowSize(), points);
        expectSamePlaces(root, readLayout("tests/engine/demo/demo"), "");
    }
}

#ifdef __SANITIZE_ADDRESS__
TEST_F(DemoTest, ASteadyFrameAllocatesNothing)
{
    findNamed(root, "mGo")
        ->run(act::forever(
            act::sequence({act::together({act::fadeTo(0.1f, 100), act::moveBy(0.1f, {1, 0})}), act::fadeIn(0.1f)})));
    frame(30);
    static thread_local int allocations = 0;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++allocations; },
                                              [](const volatile void*) {});
    for (int i = 0; i < 120; ++i)
        engine().frame(1 / 60.0f, false); // what the graphics driver allocates is not ours
    EXPECT_EQ(allocations, 0);
}
#endif
} // namespace
