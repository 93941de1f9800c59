#include "bases/Page.h"
#include "core/Tooltips.h"
#include "engine/services/Log.h"
#include "start/screens/WaysIn.h"
#include "store/exchange/ExchangeResultPopup.h"
#include "store/shop/VeskMarketPackageBannerOne.h"
#include "tests/whole/LongSweep.h"

#include <regex>

namespace
{
using Lines = std::multiset<std::string>;

constexpr char kEnd = '\x01';

enum Fate { kGood, kLostBefore, kLostAfter, kLate, kCut, kEmpty, kRefused, kNextLost, kAllLost, kFates };
constexpr const char* kFateNames[] = {
    "good",    "lost before it was done",           "lost after it was done",        "late", "cut", "empty",
    "refused", "good, but what follows it is lost", "lost with all for some seconds"};

/// Presses each button of a screen. What changes the galaxy's record is an order: it is played again from the same
/// moment with each fate that its answer can have. Then the screen has to show what the galaxy has noted.
class AnswersTest : public LongSweep
{
protected:
    void TearDown() override {}

    std::string faultsOf(const std::string& way)
    {
        mWay = way;
        open(way);
        wait(3);
        return explore(way, 2);
    }

    /// Opens the screen while the answer to a question, and all for some seconds after it, get lost. Once the server is
    /// heard from again it has to show what it would have shown at once.
    std::string faultsOfOpening(const std::string& way)
    {
        const auto opened = [&](int firstLost) {
            std::istringstream told(inACopy([&] {
                int asked = 0;
                double lostUntil = 0;
                const bool isOrder = false;
                server.everyAnswer = [&](const PracticeRequest& request, HttpResponse& response) {
                    if (!request.id.empty() && asked++ == firstLost)
                        lostUntil = serverTime + 4;
                    if (serverTime < lostUntil)
                        response = {.error = "Connection refused"};
                };
                openByName(way);
                const bool arrives = waitUntil(hasArrived, 25);
                wait(10);
                const int askedForIt = asked;
                dismiss();
                wait(30);
                dismiss();
                return format("%d\n%s\n", askedForIt, arrives && !isOrder ? pagesNow().c_str() : "") + figures();
            }));
            Opened screen;
            std::getline(told, screen.asked);
            std::getline(told, screen.place);
            screen.shown = linesOf(std::string(std::istreambuf_iterator(told), {}));
            return screen;
        };
        const Opened usual = opened(-1);
        std::string faults;
        for (int lost = 0; lost < std::atoi(usual.asked.c_str()); ++lost) {
            const Opened late = opened(lost);
            Lines lacks;
            std::ranges::set_difference(usual.shown, late.shown, std::inserter(lacks, lacks.end()));
            if (late.place != usual.place || lacks.empty()) // the way has ended earlier
                continue;
            faults += format("%s, answer %d lost, lacks:\n", way.c_str(), lost + 1);
            for (const std::string& line : lacks)
                faults += "    " + std::regex_replace(line, std::regex("\n"), " ") + "\n";
        }
        std::printf("%s: %s answers\n%s", way.c_str(), usual.asked.c_str(), faults.c_str());
        std::fflush(stdout);
        return faults;
    }

private:
    struct Opened {
        std::string asked, place;
        Lines shown;
    };

    /// Without what time changes by itself.
    static Json::Value record(Json::Value tree)
    {
        for (const char* name : {"rolls", "begun", "ntf", "tally", "today", "counts", "next_id"})
            tree.removeMember(name);
        for (const char* name : {"time", "resource", "level_up", "hero_level", "title_up"})
            tree["info"].removeMember(name);
        return tree;
    }

    /// The first request that changes the record, or nothing.
    std::string orderBehind(Node* button, std::string& next)
    {
        std::istringstream told(inACopy([&] {
            Json::Value known = record(veteran().tree());
            std::string order;
            server.everyAnswer = [&](const PracticeRequest& request, HttpResponse&) {
                if (request.id.empty() || !order.empty())
                    return;
                Json::Value now = record(veteran().tree());
                if (now != known)
                    order = request.id;
                known = std::move(now);
            };
            const Node* before = topmost();
            tapAt(middleOf(button));
            settle();
            return order + "\n" + (topmost() != before && dynamic_cast<Dialog*>(topmost()) ? "asks" : "");
        }));
        std::string order;
        std::getline(told, order);
        std::getline(told, next);
        return order;
    }

    /// AccountWalkTest walks those: opening the title anew would sign in again.
    static bool isSignIn(const std::string& order) { return order.starts_with("A010"); }

    std::string explore(const std::string& path, int depth)
    {
        std::string faults;
        std::set<std::string> tried;
        for (Node* button : pressable()) {
            const std::string name = nameOf(button);
            if (dynamic_cast<TextField*>(button) || !tried.insert(name).second)
                continue;
            std::string next;
            const std::string order = orderBehind(button, next);
            if (order == "crashes" || order == "hangs")
                faults += path + " > " + name + ": " + order + "\n";
            else if (!order.empty() && !isSignIn(order) && isFirstTrial(order))
                faults += faultsOfOrder(path + " > " + name + " " + order, button, order);
            else if (!next.empty() && depth > 0)
                faults += inACopy(
                    [&] {
                        tapAt(middleOf(button));
                        settle();
                        return explore(path + " > " + name, depth - 1);
                    },
                    2000);
        }
        return faults;
    }

    /// A line that is wrong after a good answer, too, is no matter of the answer.
    std::string faultsOfOrder(const std::string& path, Node* button, const std::string& order)
    {
        std::string faults;
        const Lines usual = linesOf(play(button, order, kGood));
        for (int fate = kLostBefore; fate < kFates; ++fate) {
            if (order == "A13002" && fate == kLostBefore) // the list is fetched, and lets go of the chosen module
                continue;
            Lines wrong;
            std::ranges::set_difference(linesOf(play(button, order, static_cast<Fate>(fate))), usual,
                                        std::inserter(wrong, wrong.end()));
            if (!wrong.empty())
                faults += path + ", " + kFateNames[fate] + ":\n";
            for (const std::string& line : wrong)
                faults += "    " + std::regex_replace(line, std::regex("\n"), " ") + "\n";
        }
        std::printf("%s\n%s", path.c_str(), faults.c_str());
        std::fflush(stdout);
        return faults;
    }

    /// The faults in the end: figures that the same screen shows otherwise when it is opened anew.
    std::string play(Node* button, const std::string& order, Fate fate)
    {
        return inACopy([&] {
            log.clear();
            bool once = false;
            const auto change = [&](const std::function<void(HttpResponse&)>& edit) {
                server.script(order, [&once, edit](const PracticeRequest&, HttpResponse& response) {
                    if (!std::exchange(once, true))
                        edit(response);
                });
            };
            if (fate == kLostAfter)
                change([](HttpResponse& response) { response = {.error = "Connection refused"}; });
            if (fate == kCut)
                change([](HttpResponse& response) { response.body.resize(response.body.size() / 2); });
            if (fate == kEmpty)
                change([](HttpResponse& response) { response.body.clear(); });
            if (fate == kLostBefore)
                server.hang(order);
            if (fate == kRefused)
                server.turnAway(order);
            if (fate == kLate)
                server.hold();
            if (fate == kNextLost || fate == kAllLost) {
                server.everyAnswer = [=, this, ordered = false, until = 0.0](const PracticeRequest& request,
                                                                             HttpResponse& response) mutable {
                    if (fate == kAllLost && request.id == order && until == 0)
                        until = serverTime + 10;
                    if (fate == kNextLost && ordered && !request.id.empty() && until == 0)
                        until = serverTime;
                    ordered |= request.id == order;
                    if (until >= serverTime)
                        response = {.error = "Connection refused"};
                };
            }
            const Point at = middleOf(button);
            tapAt(at);
            if (fate == kLate) {
                wait(5);
                tapAt(at);
                server.release();
            }
            wait(fate == kLostBefore ? 16 : 1);
            server.forget(order);
            settle();
            dismiss();
            wait(25); // the balance is asked for by itself
            closePopups();
            std::string faults = balance();
            if (!whyDeaf().empty())
                faults += whyDeaf() + kEnd;
            for (const std::string& line : log)
                faults += "log: " + line + kEnd;
            const std::string place = pagesNow();
            const Lines shown = linesOf(figures());
            setWorldOfWaysIn(nullptr); // it prepares no empire again
            openByName(kHubWayIn);
            settle();
            openByName(mWay);
            settle();
            wait(3);
            closePopups();
            if (pagesNow() != place)
                return faults;
            const Lines truth = linesOf(figures());
            Lines wrong;
            std::ranges::set_difference(shown, truth, std::inserter(wrong, wrong.end()));
            for (const std::string& line : wrong)
                faults += "shows " + line + kEnd;
            wrong.clear();
            std::ranges::set_difference(truth, shown, std::inserter(wrong, wrong.end()));
            for (const std::string& line : wrong)
                faults += "lacks " + line + kEnd;
            return faults;
        });
    }

    void closePopups()
    {
        tooltips().removeTooltip();
        tooltips().removeTooltipReward();
        dismiss();
        for (int presses = 0; presses < 5 && topmost() != runningScene(); ++presses) {
            back();
            dismiss();
        }
    }

    /// With the scene's pages and chosen tabs.
    static std::string pagesNow()
    {
        std::string place = placeNow();
        eachNode(runningScene(), [&](Node* node) {
            const auto* tab = nameOf(node).starts_with("mTab") ? dynamic_cast<Button*>(node) : nullptr;
            if (node->isShown() && (dynamic_cast<Page*>(node) || (tab && !tab->isEnabled())))
                place += std::string(" ") + typeid(*node).name() + nameOf(node);
        });
        return place;
    }

    static Lines linesOf(const std::string& told)
    {
        Lines lines;
        std::istringstream stream(told);
        for (std::string line; std::getline(stream, line, kEnd);)
            lines.insert(line);
        return lines;
    }

    /// Says no to questions and reads all else, until the screen is free.
    void dismiss()
    {
        for (int calm = 0, step = 0; step < 40 && calm < 3; ++step) {
            readStory();
            Node* control = nullptr;
            if (auto* dialog = dynamic_cast<Dialog*>(topmost())) {
                control = findNamed(dialog, "mButton1");
                if (!control || !whyUntouchable(control).empty())
                    control = dialog->button0();
            } else if (topmost() != runningScene()) {
                control = findNamed(topmost(), "mConfirmButton");
                if (!control && dynamic_cast<ExchangeResultPopup*>(topmost()))
                    control = findNamed(topmost(), "mButton0");
            }
            const bool can = control && whyDeaf().empty() && whyUntouchable(control).empty();
            calm = can ? 0 : calm + 1;
            if (can)
                tapAt(middleOf(control));
            wait(0.7f);
        }
    }

    /// Where the player's means differ from the galaxy's record.
    std::string balance()
    {
        const Json::Value& info = veteran().info();
        std::string faults;
        const std::pair<const char*, int64_t> means[] = {
            {"info.user.credit", info["user"]["credit"].asInt64()},
            {"info.level.fame", info["level"]["fame"].asInt64()},
            {"info.resource.ap.cur", info["resource"]["ap"]["cur"].asInt64()},
            {"info.resource.element.rare1", info["resource"]["element"]["rare1"].asInt64()},
        };
        for (const auto& [path, truth] : means)
            if (store(path).number() != truth)
                faults += format("%s is stale%c", path, kEnd);
        return faults;
    }

    /// What grows by the second, goes by chance, takes turns or is new only once. The means are held against the
    /// record: opening a screen may claim something.
    static bool changesByItself(const Node* node)
    {
        static const std::regex names("Cur$|^mRacePoint|^m(My|Target)Point$|^mEnemyContent$|^mLevelDetail$|"
                                      "^mNotifyPackageBanner$|^mCrystalValue$|^mCrystal$");
        return std::regex_search(nameOf(node), names) || liesIn<VeskMarketPackageBannerOne>(node);
    }

    /// The texts that the player reads, without clocks.
    static std::string figures()
    {
        static const std::regex clock(R"(\d+:\d\d(:\d\d)?|\d+ ?[dhms]\b( ?\d+ ?[dhms]\b)*( ago)?|just now)");
        std::string all;
        eachNode(runningScene(), [&](Node* node) {
            if (!node->isShown() || changesByItself(node))
                return;
            const auto* button = dynamic_cast<Button*>(node);
            const std::string text = textOf(node);
            if (!text.empty() && text != "NEW")
                all += nameOf(node) + "=" + std::regex_replace(text, clock, "<time>") + kEnd;
            if (button && !button->isEnabled())
                all += nameOf(node) + " is off" + kEnd;
        });
        return all;
    }

    std::string mWay;
};
} // namespace

TEST_P(AnswersTest, WhateverBecomesOfAnAnswerTheScreenShowsWhatIsTrue)
{
    sweep([this](const std::string& way) { return faultsOf(way); });
}

TEST_P(AnswersTest, AScreenOpenedOnABadLineIsFilledOnceTheServerIsHeardFromAgain)
{
    sweep([this](const std::string& way) { return faultsOfOpening(way); });
}

INSTANTIATE_TEST_SUITE_P(Shares, AnswersTest, testing::Range(0, kShares));
