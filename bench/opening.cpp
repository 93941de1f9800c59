// The time that each screen and popup takes from its reply to its first picture.
#include "bench/Visit.h"
#include "engine/drawing/Texture.h"
#include "kv/KvUIBackground.h"

#include <ranges>
#include <regex>
#include <thread>

using namespace std::chrono_literals;

static bool picturesStay = false;

// Textures::dropUnused, by which the hub empties the cache each time it is entered.
extern "C" void __real__ZN8Textures10dropUnusedEv(Textures* cache);
extern "C" void __wrap__ZN8Textures10dropUnusedEv(Textures* cache)
{
    if (!picturesStay)
        __real__ZN8Textures10dropUnusedEv(cache);
}

namespace
{
constexpr double kAim = 50; // milliseconds

struct Opening {
    std::string way;
    /// The two heaviest frames in a row, with all of their drawing but the driver's work: one takes the reply, the next
    /// enters the scene.
    double making = 0;
    PictureTimes picture;
    double uncached = 0; // the total of a first visit, which reads its pictures and layouts
    double total() const { return making + picture.ours; }
};

double timeMaking(const Game& game, const std::string& way)
{
    double heaviest = 0, before = 0;
    const auto timed = [&](const std::function<void()>& step) {
        const double galaxyBefore = game.serverTime + timeSpentPreparing();
        double taken = timeWithoutDriver(step);
        taken -= game.serverTime + timeSpentPreparing() - galaxyBefore;
        heaviest = std::max(heaviest, std::exchange(before, taken) + taken);
    };
    timed([&] { openByName(way); });
    Visit::settle([&] { timed([] { engine().frame(kLongFrame); }); });
    return heaviest;
}

/// The better of two visits, after one that finds no picture of its own in the cache.
Opening timeOpening(const Game& game, const std::string& way)
{
    const auto visit = [&] {
        const double making = timeMaking(game, way);
        const Opening opening{way, making, timePicture([] { engine().frame(0); })};
        Visit::returnToHub();
        return opening;
    };
    picturesStay = true;
    const double uncached = timeMaking(game, way);
    Visit::returnToHub();
    Opening best = std::ranges::min({visit(), visit()}, {}, &Opening::total);
    picturesStay = false;
    textures().dropUnused();
    best.uncached = uncached + best.picture.ours;
    return best;
}

/// The hub as it first appears. The title prepares its pictures while it waits for the server.
Opening timeHub(const Game& game)
{
    constexpr std::chrono::milliseconds kAnswered(300);
    Visit::open("VeskTitle");
    textures().dropUnused();
    KvUIBackground::prepare();
    for (auto waited = 0ms; waited < kAnswered; waited += 20ms) {
        engine().frame(kFrame);
        std::this_thread::sleep_for(20ms);
    }
    return timeOpening(game, kHubWayIn);
}

void print(const char* title, const auto& openings)
{
    std::printf("  %-40s %8s = %8s + %8s | %8s | %8s\n", title, "ms", "making", "picture", "floor", "uncached");
    for (const Opening& one : openings)
        std::printf("  %-40s %8.1f = %8.1f + %8.1f | %8.1f | %8.1f\n", one.way.c_str(), one.total(), one.making,
                    one.picture.ours, one.picture.floor, one.uncached);
}

/// Every way in: its making and a picture of all that it finally shows, beside that picture's bare calls. Names the
/// five slowest at a first visit and later; WAYS=Hero measures and lists only those that match.
void everyScreenOpened(benchmark::State& state)
{
    const char* chosen = std::getenv("WAYS");
    const Visit visit(true);
    std::vector<Opening> openings;
    for (auto _ : state) {
        openings.push_back(timeHub(visit));
        for (const std::string& way : waysIn())
            if (way != kHubWayIn && (!chosen || std::regex_search(way, std::regex(chosen))))
                openings.push_back(timeOpening(visit, way));
    }
    if (openings.empty())
        return state.SkipWithError("no way in matches");

    const auto report = [&](const char* title, auto milliseconds) {
        std::ranges::sort(openings, std::greater(), milliseconds);
        print(title, openings | std::views::take(chosen ? openings.size() : 5));
        return static_cast<double>(std::ranges::count_if(
            openings, [&](const Opening& one) { return std::invoke(milliseconds, one) >= kAim; }));
    };
    state.counters["first_over_aim"] = report("the slowest first visits", &Opening::uncached);
    state.counters["first_worst_ms"] = openings.front().uncached;
    state.counters["over_aim"] = report("the slowest screens", &Opening::total);
    state.counters["worst_ms"] = openings.front().total();
    double ours = 0, least = 0;
    for (const Opening& opening : openings) {
        ours += opening.total();
        least += opening.picture.floor;
    }
    const double count = static_cast<double>(openings.size());
    reportBesideFloor(state, ours / count, least / count);
    state.counters["screens"] = count;
    state.SetLabel("aim: worst_ms 50, first_worst_ms 50");
}
} // namespace

BENCHMARK(everyScreenOpened)->Iterations(1)->Unit(benchmark::kMillisecond);
