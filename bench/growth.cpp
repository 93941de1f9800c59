// The rest that an evening leaves behind: round after round through every feature, the chat and battles.
#include "bench/Allocations.h"
#include "bench/Visit.h"
#include "core/Popups.h"
#include "engine/controls/TextField.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

#include <malloc.h>

namespace
{
constexpr const char* kFeatures[] = {"VeskHeroScene",   "VeskTronOwn",     "VeskFleetScene",   "VeskResearchScene",
                                     "VeskPlanetScene", "VeskSystemScene", "VeskMarketScene",  "VeskInventoryScene",
                                     "VeskNpcScene",    "VeskWarScene",    "VeskBreakScene",   "VeskConquerScene",
                                     "VeskLeagueScene", "VeskInfoScene",   "VeskMailBoxScene", "VeskMissionPopup",
                                     "VeskFriendPopup"};
/// The first is watched to its end, from the war room on; the others are skipped.
constexpr const char* kBattles[] = {"VeskWarTip",           "VeskWarResultPointPopup", "VeskWarProcess-drill",
                                    "VeskWarProcess-raid",  "VeskWarProcess-conquest", "VeskWarProcess-break",
                                    "VeskWarProcess-league"};

/// One picture, for the letters and pages that drawing keeps.
void settleAndLook()
{
    Visit::settle();
    timeWithoutDriver([] { engine().frame(0); });
}

double heapBytes()
{
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd);
}

bool isAtHub()
{
    return director().stackSize() == 1 && findNamed(runningScene(), kHubWayIn) && !popups().hasPopup();
}

void pickCard()
{
    if (!press(runningScene(), "VeskWarResultSelectPopup/mConfirmBtn"))
        press(runningScene(), "VeskWarResultSelectPopup/onCardBtnClicked");
}

/// By the back key, and in a replay by its button; false when that doesn't lead to the hub.
bool leave()
{
    constexpr int kMostKeys = 30;
    for (int keys = 0; keys < kMostKeys && !isAtHub(); ++keys) {
        if (findNamed(runningScene(), "VeskWarResultSelectPopup"))
            pickCard();
        else if (popups().hasPopup() || !press(runningScene(), "mButtonSkip"))
            engine().backKey();
        settleAndLook();
    }
    return isAtHub();
}

bool visitFeature(const std::string& way)
{
    openByName(way);
    settleAndLook();
    return !isAtHub() && leave();
}

bool reach(const std::string& name)
{
    constexpr int kMostSeconds = 600;
    for (int seconds = 0; !findNamed(runningScene(), name); ++seconds) {
        if (seconds > kMostSeconds)
            return false;
        settleAndLook();
    }
    return true;
}

bool fight(const std::string& way)
{
    openByName(way);
    if (!reach("mButtonSkip"))
        return false;
    if (way == kBattles[0])
        while (findNamed(runningScene(), "mButtonSkip") && !popups().hasPopup())
            settleAndLook();
    return leave();
}

/// Says enough for the first rounds to fill the chat's board.
bool chat()
{
    constexpr int kLines = 3, kRestSeconds = 4;
    Visit::open("VeskChatPopup");
    auto* field = dynamic_cast<TextField*>(findNamed(runningScene(), "VeskChatPopup/mEditBox"));
    if (!field)
        return false;
    for (int line = 0; line < kLines; ++line) {
        field->setText("Good hunting");
        press(runningScene(), "VeskChatPopup/mSendButton");
        for (int second = 0; second < kRestSeconds; ++second)
            settleAndLook();
    }
    return field->text().empty() && leave(); // the echo empties the field
}

/// Names where it got stuck, if it did.
std::string playRound()
{
    for (const char* way : kFeatures)
        if (!visitFeature(way))
            return way;
    for (const char* way : kBattles)
        if (!fight(way))
            return way;
    return chat() ? "" : "the chat";
}

/// Each iteration is a round above one and the same hub. Reports what a round leaves behind once the caches are full:
/// blocks and bytes of `new`, and bytes of the whole heap. The galaxy is put back for each, so nothing runs out.
void roundsThroughEveryFeature(benchmark::State& state)
{
    constexpr int kFirstRounds = 10;
    const Visit visit(true);
    Json::Value belongings;
    prepareEmpire([&](Empire& empire) { belongings = empire.tree(); });
    const auto round = [&] {
        if (const std::string stuck = playRound(); !stuck.empty())
            state.SkipWithError(("no way in and back: " + stuck).c_str());
        prepareEmpire([&](Empire& empire) { empire.revertTo(belongings); });
    };
    for (int i = 0; i < kFirstRounds && !state.error_occurred(); ++i)
        round();
    const Allocations first = allocations();
    const double firstHeap = heapBytes();
    for (auto _ : state)
        round();
    const auto perRound = [](auto growth) {
        return benchmark::Counter(static_cast<double>(growth), benchmark::Counter::kAvgIterations);
    };
    const Allocations last = allocations();
    state.counters["blocks"] = static_cast<double>(last.living);
    state.counters["more_blocks"] = perRound(last.living - first.living);
    state.counters["more_bytes"] = perRound(last.livingBytes - first.livingBytes);
    state.counters["more_heap"] = perRound(heapBytes() - firstHeap);
    state.SetLabel("aim: more_ near 0");
}
} // namespace

BENCHMARK(roundsThroughEveryFeature)->Iterations(100)->Unit(benchmark::kMillisecond);
