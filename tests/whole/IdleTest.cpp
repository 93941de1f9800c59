#include "core/OwnEmpire.h"
#include "core/StoreWriting.h"
#include "core/Tags.h"
#include "engine/services/Log.h"
#include "tests/whole/Pressing.h"

#include <cstdio>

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

/// Misleading ones tell of no new wait, so the screen may end elsewhere.
enum Answers { kHeard, kLost, kMisleading };

struct Trouble {
    const char* name;
    Answers answers;
    double mostRequests; // a minute
    void (*begin)(ScriptedServer&);
};
const Trouble kTroubles[] = {
    {"well", kHeard, 1, [](ScriptedServer&) {}},
    {"dead", kLost, 2, [](ScriptedServer& server) { server.fail(""); }},
    {"silent", kLost, 2, [](ScriptedServer& server) { server.hang(""); }},
    {"refusing", kHeard, 2, [](ScriptedServer& server) { server.refuse("", "999"); }},
    {"late", kMisleading, 1, [](ScriptedServer& server) { server.change("", endWaits); }},
};

/// They go on by themselves: battles, and gifts one after the other. The last is a dialog like the one that is awaited.
const std::set<std::string> kNeverIdle{"VeskWarProcess-break", "VeskAutoWarOverlay", "VeskFriendPopupGiftProgressPopup",
                                       "VeskInfoReceiveProgressPopup", "Popup1Full"};

/// A question is asked, all waits end, and ten minutes pass without a touch. Whatever has become of the server, it is
/// hardly asked, touches are on, and no dialog opens but the one that tells of a lost answer, which stands. Once the
/// server is well again, that one closes by itself, and the screen is what it would be without the trouble.
class IdleTest : public GameTest, public testing::WithParamInterface<int>
{
protected:
    /// The screen in the end, and the faults in the lines that follow.
    std::string outcomeOf(const std::string& way, const Trouble& trouble)
    {
        open(way);
        wait(3); // what it asks on opening
        trouble.begin(server);
        const bool asks = ownEmpireId() > 0; // the title has none to ask about
        if (asks)
            offers().send_A01200();
        wait(50); // an answer's time, the status page's and that of another one before it
        popups().closePopup(tags::kError);
        wait(50); // an answer that is owed has its dialog there again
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
            faults += format("\n  %.1f requests a minute", minute);
        if (dialogs > 0)
            faults += format("\n  %d dialogs that nobody caused", dialogs);
        if (touchable < kSteps * 95 / 100)
            faults += format("\n  touches on %d %%, now: %s", 100 * touchable / kSteps, whyDeaf().c_str());
        if (popups().hasPopup(tags::kError) != (asks && trouble.answers == kLost))
            faults += last ? "\n  a dialog stands" : "\n  no dialog tells of the lost answer";
        server.forget("");
        wait(360); // the longest pause of what asks by itself
        if (popups().hasPopup(tags::kError))
            faults += "\n  the dialog stays though the server is well";
        offers().send_A01200(); // some screens follow time only when an answer tells of it
        wait(5);
        return testing::PrintToString(canBePressed()) + " at " + placeNow() + faults;
    }
};
} // namespace

TEST_P(IdleTest, TheServersTroubleStaysItsOwn)
{
    enterHub();
    std::vector<std::string> ways = chosenWays(GetParam());
    std::erase_if(ways, [](const std::string& way) { return kNeverIdle.contains(way); });
    for (const std::string& way : ways) {
        std::string usual;
        for (const Trouble& trouble : kTroubles) {
            const std::string outcome = inACopy([&] { return outcomeOf(way, trouble); }, 300);
            if (usual.empty() || trouble.answers == kMisleading) // which comes last
                usual = outcome.substr(0, outcome.find('\n'));
            EXPECT_EQ(outcome, usual) << "on the way in to " << way << ", the server " << trouble.name;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Shares, IdleTest, testing::Range(0, kShares));
