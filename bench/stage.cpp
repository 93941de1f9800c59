// The engine by itself: a crowded scene, a long list, a layout.
#include "Folders.h"
#include "bench/Floor.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Renderer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Application.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "start/Desktop.h"

#include <pugixml.hpp>

#include <random>

namespace
{
constexpr float kFrame = 1 / 60.0f;

/// An engine that draws off screen, with the game's pictures and an empty scene.
struct Stage : Application {
    Stage()
    {
        files().setSearchPaths({folder.path(), MADE_ASSETS_FOLDER, ASSETS_FOLDER});
        engine().start(*this, {.window = false});
        director().setDesign({1136, 640}, FitPolicy::FixedWidth);
        director().run(create<Scene>());
        frame();
    }
    ~Stage() override { engine().stop(); }
    bool launched() override { return true; }
    void background() override {}
    void foreground() override {}
    void ended() override {}
    static void frame() { engine().frame(kFrame); }

    PassingFolder folder;
};

/// Groups of a node and four sprites of 40 pictures; the shown ones turn.
void addCrowd(int shownSprites, int nodes)
{
    std::minstd_rand dice;
    for (int group = 0; group < nodes / 5; ++group) {
        Node* ship = create<Node>();
        ship->setPosition(static_cast<float>(40 + dice() % 1056), static_cast<float>(40 + dice() % 560));
        for (int part = 0; part < 4; ++part) {
            auto* sprite = create<Sprite>(format("hero/small/hero-%d.png", static_cast<int>(dice() % 40)));
            sprite->setContentSize({24, 24});
            sprite->setPosition(static_cast<float>(part * 8), 0);
            ship->addChild(sprite);
        }
        runningScene()->addChild(ship);
        ship->setVisible(group < shownSprites / 4);
        if (ship->isVisible())
            ship->run(act::forever(act::rotateBy(60, 360)));
    }
}

/// 5,000 nodes, of which 1,500 are drawn.
void crowdDrawn(benchmark::State& state)
{
    const Stage stage;
    addCrowd(1500, 5000);
    Stage::frame();
    besideBareDrawing(state, Stage::frame);
}

/// The same frame up to the draw calls; its floor is that frame without the hidden nodes.
void crowdWithHiddenNodes(benchmark::State& state)
{
    const Stage stage;
    addCrowd(1500, 5000);
    const Ref<Scene> withHidden = runningScene();
    director().push(create<Scene>());
    Stage::frame();
    addCrowd(1500, 1875);
    // A window of one pixel leaves the driver nothing to do, and the walk all of it.
    auto walk = [](Scene* scene) {
        renderer().begin({1, 1}, 1);
        scene->visit(renderer(), {}, {});
    };
    besideItsFloor(
        state, [&] { walk(withHidden); }, [&] { walk(runningScene()); });
}

/// Timers, actions and the pool of that frame.
void crowdUndrawn(benchmark::State& state)
{
    const Stage stage;
    addCrowd(1500, 5000);
    for (auto _ : state)
        engine().frame(kFrame, false);
}

/// Ten nodes.
constexpr const char* kCard = R"(
    <node size="200x150">
      <button name="mButton" press="onPressed" fill="parent" image="img/ui/cell.png"/>
      <sprite name="mFace" image="hero/small/hero-7.png" size="72x72" at="left+10,top-10"/>
      <label name="mName" style="heading" text="'Admiral'" at="left+90,top-10"/>
      <label name="mLevel" style="caption" text="'Level 45'" at="left+90,top-44"/>
      <sprite image="img/ui/star.png" size="20x20" at="20,50"/>
      <sprite image="img/ui/star-off.png" size="20x20" at="44,50"/>
      <bitmaplabel name="mPower" font="fonts/bm_num.fnt" text="'12,500'" at="right-10,50"/>
      <patch style="bar" size="180x14" at="50%,20"/>
      <progress name="mBar" kind="bar" image="img/ui/bar-fill.png" size="176x10" at="50%,20" percent="60"/>
    </node>)";

std::string cards(int count)
{
    std::string text;
    while (count-- > 0)
        text += kCard;
    return text;
}

void listOf300Cards(benchmark::State& state)
{
    const Stage stage;
    auto* list = dynamic_cast<ScrollView*>(readLayoutText(
        R"(<scroll size="1040x560" direction="vertical" box="grid" columns="5" gap="8">)" + cards(300) + "</scroll>"));
    runningScene()->addChild(list);
    const float middle = list->lowestOffset().y / 2;
    int frames = 0;
    besideBareDrawing(state, [&] {
        list->setOffset({0, middle + static_cast<float>(frames++ % 2)});
        Stage::frame();
    });
}

/// Reading 100 nodes and letting them go again, the file known or not; the floor is the bare XML parse.
void layoutOf100Nodes(benchmark::State& state, bool cached)
{
    const Stage stage;
    const std::string text = R"(<layout box="grid" columns="5">)" + cards(10) + "</layout>";
    files().write(stage.folder.path() + "/ccb/cards.xml", text);
    auto read = [&] {
        if (!cached)
            forgetLayouts();
        benchmark::DoNotOptimize(readLayout("ccb/cards"));
        ObjectPool::drain();
    };
    besideItsFloor(state, read, [&] { pugi::xml_document().load_buffer(text.data(), text.size()); });
}
} // namespace

BENCHMARK(crowdDrawn)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK(crowdWithHiddenNodes)->Iterations(500)->Unit(benchmark::kMillisecond);
BENCHMARK(crowdUndrawn)->Unit(benchmark::kMillisecond);
BENCHMARK(listOf300Cards)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(layoutOf100Nodes, again, true)->Iterations(1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(layoutOf100Nodes, first, false)->Iterations(1000)->Unit(benchmark::kMillisecond);
