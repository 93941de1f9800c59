// A long list: 300 heroes.
#include "bench/Visit.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

namespace
{
// Null when the list isn't found or isn't a `ScrollView`.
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
    // Two frames for each card, so 600 for 300 heroes.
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
    if (list->container()->children().size() < 300)
        return state.SkipWithError("the list has fewer cards");
    const float end = list->lowestOffset().x;
    int frames = 0;
    besideBareDrawing(state, [&] {
        // Moves to and fro by one unit, so that no frame finds the list where the last one left
        // it. The recorded frame, the first, stands at exactly `end / 2`.
        list->setOffset({end / 2 + static_cast<float>(frames++ % 2), 0});
        engine().frame(kFrame);
    });

    constexpr int kSteps = 1000;
    const double taken = timeWithoutDriver([&] {
        for (int step = 0; step < kSteps; ++step) {
            // Goes from 0 to 999 thousandths of the way, a new offset for each frame.
            list->setOffset({end * static_cast<float>(step) / kSteps, 0});
            engine().frame(kFrame);
        }
    });
    state.counters["else_ms"] = taken / kSteps;
    state.SetLabel("aim: ratio 1.2, else_ms 2");
}
} // namespace

BENCHMARK(heroListOf300)->Iterations(100)->Unit(benchmark::kMillisecond);
