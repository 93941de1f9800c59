#include "core/StoreWriting.h"
#include "core/Tags.h"
#include "engine/services/Log.h"
#include "tests/support/ChosenWays.h"
#include "tests/support/Fork.h"
#include "tests/support/Game.h"

#include <cstdio>
#include <set>

namespace
{
constexpr float kStep = 0.1f;
constexpr int kSteps = 6000; // ten minutes

/// The waits of screens that ask the server at their end.
constexpr const char* kWaits[] = {"C16000.left_time",
                                  "C12860.step6",
                                  "C07700.conquer.time",
                                  "C02100.planet_list.0.left_time",
                                  "C02100.unplanet_list.0.left_time",
                                  "league.duration",
                                  "info.rws.time",
                                  "C01200.vsevent.left",
                                  "C02320.vsevent.left",
                                  "C02320.vsevent.f_left"};

/// What has ended stays so: the answer to a question about it brings no new wait.
void endWaits(Json::Value& reply)
{
    eachField(reply, [](const std::string& name, Json::Value& value) {
        const bool isWait =
            std::ranges::any_of(kWaits, [&](std::string_view path) { return path.ends_with("." + name); });
        if (isWait && std::abs(JsonView(value).number()) < 10'000'000) // else it is the server's clock
            value = 0;
    });
}

struct Trouble {
    const char* name;
    void (*begin)(ScriptedServer&);
    double mostRequests; // a minute
};
const Trouble kTroubles[] = {
    {"well", [](ScriptedServer&) {}, 1},
    {"late", [](ScriptedServer& server) { server.change("", endWaits); }, 1},
    {"dead", [](ScriptedServer& server) { server.fail(""); }, 2},
    {"silent", [](ScriptedServer& server) { server.hang(""); }, 2},
    {"refusing", [](ScriptedServer& server) { server.refuse("", "999"); }, 2},
};

/// They go on by themselves: a battle, and gifts one after the other.
const std::set<std::string> kNeverIdle{"VeskWarProcess-break", "VeskFriendPopupGiftProgressPopup",
                                       "VeskInfoReceiveProgressPopup"};

/// An answer has been lost, all waits end, and ten minutes pass without a touch. Whatever has become of the server,
/// touches are on, no dialog opens and it is hardly asked.
class IdleTest : public GameTest, public testing::WithParamInterface<int>
{
protected:
    std::string faultsOf(const std::string& way, const Trouble& trouble)
    {
        open(way);
        wait(3); // what it asks on opening
        trouble.begin(server);
        offers().send_A01200();
        for (int lost = 0; lost < 3; ++lost) { // the first closes a result, which may ask in its turn, too
            wait(50);                          // an answer's time, the status page's and that of another one before it
            popups().closePopup(tags::kError);
            settle();
        }
        for (const char* path : kWaits)
            if (store(path).number() > 0)
                setStore(path, 1);
        server.newRequests();
        int touchable = 0, dialogs = 0;
        const Node* last = popups().getPopup(tags::kError);
        for (int step = 0; step < kSteps; ++step) {
            serverTime += kStep;
            server.timePassed();
            engine().frame(kStep, false);
            touchable += touches().isEnabled();
            const Node* dialog = popups().getPopup(tags::kError);
            dialogs += dialog && dialog != last;
            last = dialog;
        }
        const Requests asked = server.newRequests();
        const double minute = static_cast<double>(asked.size()) * 60 / (kSteps * kStep);
        std::printf("%-8s %-40s %5.1f a minute, %d dialogs, touches on %5.1f %%  %s\n", trouble.name, way.c_str(),
                    minute, dialogs, 100.0 * touchable / kSteps,
                    testing::PrintToString(std::set<std::string>(asked.begin(), asked.end())).c_str());
        std::fflush(stdout);
        std::string faults;
        if (minute > trouble.mostRequests)
            faults += format("  %s: %.1f requests a minute\n", trouble.name, minute);
        if (dialogs > 0)
            faults += format("  %s: %d dialogs that nobody caused\n", trouble.name, dialogs);
        if (touchable < kSteps * 95 / 100)
            faults +=
                format("  %s: touches on %d %%, now: %s\n", trouble.name, 100 * touchable / kSteps, whyDeaf().c_str());
        return faults;
    }
};
} // namespace

TEST_P(IdleTest, TheServersTroubleStaysItsOwn)
{
    enterHub();
    std::vector<std::string> ways = chosenWays(GetParam());
    std::erase_if(ways, [](const std::string& way) { return kNeverIdle.contains(way); });
    for (const std::string& way : ways)
        for (const Trouble& trouble : kTroubles)
            EXPECT_EQ(inACopy([&] { return faultsOf(way, trouble); }, 300), "") << "on the way in to " << way;
}

INSTANTIATE_TEST_SUITE_P(Shares, IdleTest, testing::Range(0, kShares));
