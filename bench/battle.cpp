// The long battle: five fleets a side, thirty rounds, all of its shots made before the clock starts.
#include "practice/battle/Battle.h"
#include "bench/Allocations.h"
#include "bench/Floor.h"
#include "bench/Game.h"
#include "core/Store.h"
#include "warprocess/VeskWarProcessScene.h"
#include "warprocess/actors/VeskWarEntityManager.h"

#include <numeric>

namespace
{
VeskWarEntityManager& war()
{
    return *VeskWarEntityManager::getInstance();
}

struct Battle : Game {
    explicit Battle(bool draws)
    {
        engine().start(application, {.draws = draws, .window = false});
        skipLoading();
        signInAtOnce(std::string(kHost), unseenFrame);
        storeTree()["C07100"] = longBattle();
    }
    static void begin()
    {
        director().replace(create<VeskWarProcessScene>(kWarOfRaces));
        unseenFrame();
    }
};

int countNodes(const Node* node)
{
    int count = 1;
    for (const Ref<Node>& child : node->children())
        count += countNodes(child);
    return count;
}

/// Every frame of the battle at a speed, without drawing. The floor looks at each node on the stage once.
void battleFrameUndrawn(benchmark::State& state)
{
    Battle battle(false);
    std::vector<double> frames;
    double least = 0, withoutAllocation = 0;
    for (auto _ : state) {
        Battle::begin();
        war().setWarSpeed(static_cast<float>(state.range(0)));
        while (!war().isStopped()) {
            const size_t before = allocations().made;
            const double start = processorTime();
            Game::unseenFrame();
            const double middle = processorTime();
            withoutAllocation += allocations().made == before;
            benchmark::DoNotOptimize(countNodes(runningScene()));
            least += processorTime() - middle;
            frames.push_back(middle - start);
        }
    }
    const double count = static_cast<double>(frames.size());
    const double rounds = static_cast<double>(state.iterations());
    reportBesideFloor(state, std::accumulate(frames.begin(), frames.end(), 0.0) / count * rounds,
                      least / count * rounds);
    std::ranges::sort(frames);
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
    state.counters["worst_ms"] = frames.back();
    state.counters["no_alloc_share"] = withoutAllocation / count;
}

/// In the thick of it, held still: a frame in which nothing begins or ends.
void battleFrameDrawn(benchmark::State& state)
{
    Battle battle(true);
    Battle::begin();
    while (war().rounds().current < 20)
        Game::unseenFrame();
    besideBareDrawing(state, [] { engine().frame(0); });
    const size_t before = allocations().made;
    engine().frame(0);
    state.counters["allocations"] = static_cast<double>(allocations().made - before);
    state.counters["nodes"] = countNodes(runningScene());
}

/// Measures from the stored record to the first frame. The floor copies the record.
void battleSetUp(benchmark::State& state)
{
    Battle battle(false);
    besideItsFloor(state, Battle::begin, [] { benchmark::DoNotOptimize(Json::Value(storeTree()["C07100"])); });
}
} // namespace

BENCHMARK(battleFrameUndrawn)->ArgName("speed")->Arg(1)->Arg(10)->Iterations(3)->Unit(benchmark::kMillisecond);
BENCHMARK(battleFrameDrawn)->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK(battleSetUp)->Iterations(20)->Unit(benchmark::kMillisecond);
