// The real screens: a long list of heroes, the time that each screen takes to open, and what an evening leaves behind.
#include "bench/Allocations.h"
#include "bench/Floor.h"
#include "bench/Game.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Touches.h"
#include "engine/drawing/Renderer.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "start/ways/WaysIn.h"

#include <malloc.h>

#include <iostream>
#include <ranges>

namespace
{
constexpr float kLongFrame = 0.05f; // lets time pass faster where no frame is looked at
constexpr float kQuietSeconds = 1, kPatience = 20;

/// The veteran at the hub.
struct Visit : Game {
    explicit Visit(bool draws)
    {
        std::cout.setstate(std::ios::failbit); // the chat finds no server, and would say so each time
        setWorldOfWaysIn(&world);
        engine().start(application, {.draws = draws, .window = false});
        skipLoading();
        signInAtOnce(std::string(kHost), unseenFrame);
        returnToHub();
    }
    ~Visit()
    {
        setWorldOfWaysIn(nullptr);
        std::cout.clear();
    }

    /// Until for a second no reply was awaited and touches were on.
    static void settle(const std::function<void()>& frame = [] { engine().frame(kLongFrame, false); })
    {
        for (float quiet = 0, waited = 0; quiet < kQuietSeconds && waited < kPatience; waited += kLongFrame) {
            frame();
            quiet = http().waiting() == 0 && touches().isEnabled() ? quiet + kLongFrame : 0;
        }
    }
    static void open(const std::string& way)
    {
        openByName(way);
        settle();
    }
    static void returnToHub() { open(kHubWayIn); }
};

// --- The list of heroes ---

ScrollView* openRosterOf(int heroes)
{
    prepareEmpire([heroes](Empire& empire) {
        constexpr int kKinds = 40, kLevel = 30;
        Json::Value& list = empire["C16000"]["hero_list"];
        while (static_cast<int>(list.size()) < heroes)
            list.append(empire.recruit(1 + static_cast<int>(list.size()) % kKinds, kLevel));
        empire["C16000"]["step"] = heroes;
    });
    Visit::open("VeskHeroScene");
    for (int frames = 0; frames < 2 * heroes; ++frames) // the cards come one by one
        Game::unseenFrame();
    return dynamic_cast<ScrollView*>(findNamed(runningScene(), "VeskHeroOwn/mScrollView"));
}

/// Drawn in the middle of the row. "else_ms" is a frame without the driver's work, scrolling from end to end.
void heroListOf300(benchmark::State& state)
{
    const Visit visit(true);
    ScrollView* list = openRosterOf(300);
    if (!list)
        return state.SkipWithError("the list never came");
    const float end = list->lowestOffset().x;
    int frames = 0;
    besideBareDrawing(state, [&] {
        list->setOffset({end / 2 + static_cast<float>(frames++ % 2), 0});
        engine().frame(kFrame);
    });

    constexpr int kSteps = 1000;
    const double taken = timeWithoutDriver([&] {
        for (int step = 0; step < kSteps; ++step) {
            list->setOffset({end * static_cast<float>(step) / kSteps, 0});
            Game::unseenFrame();
            renderer().begin(director().pixels(), director().pixelScale());
            runningScene()->visit(renderer(), {}, {});
        }
    });
    state.counters["else_ms"] = taken / kSteps;
}

// --- Opening ---

struct Opening {
    std::string way;
    double making = 0; // the two heaviest frames in a row, undrawn: one takes the reply, the next enters the scene
    double firstPicture = 0; // also sets the texts
    double laterPicture = 0;
    double total() const { return making + firstPicture; }
};

double timeOfPicture()
{
    const double start = processorTime();
    engine().frame(0);
    finishDrawing();
    return processorTime() - start;
}

Opening timeOpening(const Game& game, const std::string& way)
{
    Opening opening{way};
    double before = 0;
    const auto timed = [&](const std::function<void()>& step) {
        const double start = processorTime() - game.serverTime;
        step();
        const double taken = processorTime() - game.serverTime - start;
        opening.making = std::max(opening.making, std::exchange(before, taken) + taken);
    };
    timed([&] { openByName(way); });
    if (http().waiting() > 0) // the clock starts with the reply; until now the galaxy was prepared
        opening.making = before = 0;
    Visit::settle([&] { timed([] { engine().frame(kLongFrame, false); }); });
    opening.firstPicture = timeOfPicture();
    opening.laterPicture = timeOfPicture();
    return opening;
}

/// Every way in, the second time that it is taken; the floor is a later picture of the same screen. Names the slowest.
void everyScreenOpened(benchmark::State& state)
{
    const Visit visit(true);
    std::vector<Opening> openings;
    for (auto _ : state) {
        for (const std::string& way : waysIn()) {
            timeOpening(visit, way); // fills the caches
            Visit::returnToHub();
            openings.push_back(timeOpening(visit, way));
            Visit::returnToHub();
        }
    }
    double ours = 0, least = 0;
    for (const Opening& opening : openings) {
        ours += opening.total();
        least += opening.laterPicture;
    }
    const double count = static_cast<double>(openings.size());
    reportBesideFloor(state, ours / count, least / count);
    state.counters["screens"] = count;

    std::ranges::sort(openings, std::greater(), [](const Opening& one) { return one.total() - one.laterPicture; });
    for (const Opening& slow : openings | std::views::take(5))
        std::printf("  %-40s made in %5.1f ms, first picture %5.1f ms, later ones %5.1f ms\n", slow.way.c_str(),
                    slow.making, slow.firstPicture, slow.laterPicture);
}

// --- Growth ---

constexpr const char* kFeatures[] = {"VeskHeroScene",   "VeskTronOwn",     "VeskFleetScene",   "VeskResearchScene",
                                     "VeskPlanetScene", "VeskSystemScene", "VeskMarketScene",  "VeskInventoryScene",
                                     "VeskNpcScene",    "VeskWarScene",    "VeskBreakScene",   "VeskConquerScene",
                                     "VeskLeagueScene", "VeskInfoScene",   "VeskMailBoxScene", "VeskMissionPopup",
                                     "VeskFriendPopup", "VeskChatPopup"};

/// In, and out again by the back key; false when that doesn't lead to the hub.
bool visitFeature(const std::string& way)
{
    constexpr int kMostKeys = 5;
    Visit::open(way);
    const auto inside = [&] { return director().stackSize() > 1 || findNamed(runningScene(), way); };
    const bool entered = inside();
    for (int keys = 0; keys < kMostKeys && inside(); ++keys) {
        engine().backKey();
        Visit::settle();
    }
    return entered && !inside();
}

/// Each iteration is a round through every feature, above one and the same hub. Reports what a round leaves behind once
/// the caches are full: blocks and bytes of `new`, and bytes of the whole heap.
void roundsThroughEveryFeature(benchmark::State& state)
{
    constexpr int kFirstRounds = 100; // the desktop's records of recent events take that long to fill
    const Visit visit(false);
    const auto round = [&] {
        for (const std::string way : kFeatures)
            if (!visitFeature(way))
                return state.SkipWithError(("no way in and back: " + way).c_str());
    };
    for (int i = 0; i < kFirstRounds; ++i)
        round();
    const Allocations first = allocations();
    const double firstHeap = static_cast<double>(mallinfo2().uordblks);
    for (auto _ : state)
        round();
    const auto perRound = [](auto growth) {
        return benchmark::Counter(static_cast<double>(growth), benchmark::Counter::kAvgIterations);
    };
    const Allocations last = allocations();
    state.counters["blocks"] = static_cast<double>(last.living);
    state.counters["more_blocks"] = perRound(last.living - first.living);
    state.counters["more_bytes"] = perRound(last.livingBytes - first.livingBytes);
    state.counters["more_heap"] = perRound(static_cast<double>(mallinfo2().uordblks) - firstHeap);
}
} // namespace

BENCHMARK(heroListOf300)->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK(everyScreenOpened)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(roundsThroughEveryFeature)->Iterations(100)->Unit(benchmark::kMillisecond);
