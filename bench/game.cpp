// The game around the engine: a large reply, and the way from the start to the title.
#include "bench/Game.h"
#include "Folders.h"
#include "bench/Floor.h"
#include "core/HttpGet.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "title/VeskTitle.h"

#include <pugixml.hpp>

#include <filesystem>

namespace
{
std::string largeReply(size_t bytes)
{
    std::string heroes;
    for (int i = 0; heroes.size() < bytes; ++i)
        heroes += format(
            R"(%s{"id":%d,"name":"Admiral %d","level":45,"exp":"123456","skills":[101,205,309],"stats":{"attack":310,"defence":280,"lead":95}})",
            i ? "," : "", i, i);
    Json::StreamWriterBuilder writer;
    writer["indentation"] = "";
    return R"({"rc":"C16000","err":"100","info":)" + Json::writeString(writer, store("info").json()) +
           R"(,"data":{"list":[)" + heroes + "]}}";
}

/// Measures from sending to the payload kept in the store, which the handler may read as well; the floor is the bare
/// JSON parse.
void replyOf200Kilobytes(benchmark::State& state)
{
    Game game;
    engine().start(game.application, {.draws = false});
    skipLoading();
    signInAtOnce(std::string(kHost), Game::unseenFrame);
    game.reply = largeReply(200'000);
    const Ref<Object> screen = create<Object>();
    const bool readsToo = state.range(0);
    const ReplyHandler handler(screen, [readsToo](const Reply& reply) {
        reply.keep();
        if (readsToo)
            benchmark::DoNotOptimize(reply("list").size());
    });
    auto exchange = [&] {
        HttpGet::getInstance()->send("A16000", gameAddress("/heroes"), handler, {.waiting = false});
        Game::unseenFrame();
    };
    auto parse = [&] {
        Json::Value body;
        const std::unique_ptr<Json::CharReader> reader(Json::CharReaderBuilder().newCharReader());
        reader->parse(game.reply.data(), game.reply.data() + game.reply.size(), &body, nullptr);
    };
    besideItsFloor(state, exchange, parse);
    if (store("C16000.list").size() == 0)
        state.SkipWithError("the reply was not kept");
    state.SetLabel("aim: ratio 1.5");
}

// --- A start fills singletons, so each one gets a process of its own, which prints its time ---

constexpr const char* kStartKind = "MEASURE_START";

bool showsTitle()
{
    return std::ranges::any_of(runningScene()->children(),
                               [](Node* child) { return dynamic_cast<VeskTitle*>(child) != nullptr; });
}

/// The splash's waits pass unseen; the first picture and the title's are drawn.
double startOnce()
{
    Game game;
    const double start = processorTime();
    engine().start(game.application, {.window = false});
    engine().frame(kFrame);
    for (int frames = 0; !showsTitle(); ++frames) {
        if (frames > 60 / kFrame)
            return 0;
        Game::unseenFrame();
    }
    engine().frame(kFrame);
    return processorTime() - start;
}

/// Opens the picture, draws one, and parses every text and table that ships.
double floorOnce()
{
    struct Nothing : Application {
        bool launched() override { return true; }
        void background() override {}
        void foreground() override {}
        void ended() override {}
    } nothing;
    const double start = processorTime();
    engine().start(nothing, {.window = false});
    director().run(Scene::holding(create<ColorLayer>()));
    engine().frame(kFrame);
    for (const auto& file : std::filesystem::directory_iterator(MADE_ASSETS_FOLDER "/data/ENG"))
        pugi::xml_document().load_file(file.path().c_str());
    return processorTime() - start;
}

double inNewProcess(const char* kind)
{
    setenv(kStartKind, kind, 1);
    FILE* child = popen("exec /proc/$PPID/exe --benchmark_filter=^startToTitle 2>/dev/null", "r");
    unsetenv(kStartKind);
    double milliseconds = 0;
    if (!child)
        return 0;
    const bool told = std::fscanf(child, "%lf", &milliseconds) == 1;
    pclose(child);
    return told ? milliseconds : 0;
}

void startToTitle(benchmark::State& state)
{
    if (const char* kind = std::getenv(kStartKind)) {
        std::printf("%f\n", std::string_view(kind) == "game" ? startOnce() : floorOnce());
        std::fflush(stdout);
        std::_Exit(0);
    }
    double ours = 0, least = 0;
    for (auto _ : state) {
        ours += inNewProcess("game");
        least += inNewProcess("floor");
    }
    if (ours == 0)
        state.SkipWithError("the title never came");
    reportBesideFloor(state, ours, least);
    state.SetLabel("aim: ms 1000");
}
} // namespace

BENCHMARK(replyOf200Kilobytes)->ArgName("read")->Arg(0)->Arg(1)->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK(startToTitle)->Iterations(5)->Unit(benchmark::kMillisecond);
