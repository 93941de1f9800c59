// The load on a phone's battery: a game at rest, and the requests of its taps.
#include "bench/Visit.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Trust.h"
#include "engine/time/SteadyClock.h"
#include "tests/engine/SecureServer.h"

#include <SDL_hints.h>

#include <thread>

namespace
{
void stopBelow(Node* node)
{
    node->stopAllActions();
    for (const Ref<Node>& child : node->children())
        stopBelow(child);
}

/// A second of the hub that nobody has touched for a while; its floor draws every picture.
void idleHub(benchmark::State& state)
{
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    const Visit visit(true, true);
    const bool blinks = state.range(0);
    // Not the machine's, which goes on between the rounds.
    double now = steadySeconds();
    setSteadyClock([&] { return now; });
    int pictures = 0;
    const auto pass = [&](int frames, bool drawsAll = false) {
        for (int frame = 0; frame < frames; ++frame) {
            if (drawsAll)
                renderer().drawAnew();
            now += kFrame;
            engine().frame(kFrame);
            if (renderer().drawCalls() == 0)
                continue;
            finishDrawing(); // off screen, the driver would put it off into somebody else's time
            pictures += !drawsAll;
        }
    };
    if (!blinks)
        stopBelow(runningScene());
    pass(12 * 60); // until a clock has shown each digit
    pictures = 0;
    besideItsFloor(
        state, [&] { pass(60); }, [&] { pass(60, true); });
    state.counters["pictures"] = pictures / (1.0 + static_cast<double>(state.max_iterations)); // one round goes before
    state.SetLabel(blinks ? "aim: ratio 0.34" : "aim: ratio 0.01");
    setSteadyClock(nullptr);
}

/// With as many authorities as a phone has; the first request reads them.
void secureRequest(benchmark::State& state)
{
    const PassingFolder folder;
    files().setWritablePath(folder.path());
    const SecureServer server(files().writablePath(), static_cast<int>(state.max_iterations) + 1);
    setAuthorities(files().read("/etc/ssl/certs/ca-certificates.crt").value_or("") +
                   files().read(server.certificate).value_or(""));
    const Ref<Object> player = create<Object>();
    int answers = 0;
    const auto request = [&] {
        const int before = answers;
        http().send({.address = server.address,
                     .reply = Callback<const HttpResponse&>(
                         player, [&](const HttpResponse& response) { answers += response.succeeded; })});
        while (http().waiting() > 0) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            http().deliverOne();
        }
        if (answers == before)
            state.SkipWithError("no answer");
    };
    request();
    const double start = processorTime();
    for (auto _ : state)
        request();
    state.counters["ms"] = {processorTime() - start, benchmark::Counter::kAvgIterations};
    state.SetLabel("aim: ms 25");
    http().stop();
    setAuthorities("");
}
} // namespace

BENCHMARK(idleHub)->ArgName("notices")->Arg(0)->Arg(1)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(secureRequest)->Iterations(20)->Unit(benchmark::kMillisecond);
