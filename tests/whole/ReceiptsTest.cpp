/*
 * Compares what the veteran owns before and after a tap, and demands that the net differences be
 * readable in texts seen meanwhile. explore tries the buttons of the present screen, each through
 * press in a copy, and press calls explore again where a tap only led further on. A hook on the
 * server's answers names the requests that changed something, while readScreen gathers the texts
 * that isTold searches at the end.
 */
#include "bases/Page.h"
#include "engine/services/Log.h"
#include "hub/VeskMainTop.h"
#include "tests/whole/LongSweep.h"
#include "tests/whole/Means.h"

#include <regex>

namespace
{
/// Presses each button of a screen. What that gives or takes has to stand in what the player reads on the way.
class ReceiptsTest : public LongSweep
{
protected:
    void TearDown() override {}

    std::string faultsOf(const std::string& way)
    {
        open(way);
        wait(3);
        return explore(way, 1);
    }

private:
    std::string explore(const std::string& path, int depth)
    {
        std::string faults;
        Names tried;
        for (Node* button : pressable()) {
            const std::string name = nameOf(button);
            // The order matters: a name already tried in this call never reaches isFirstTrial,
            // which is asked by place and name together.
            if (dynamic_cast<TextField*>(button) || !tried.insert(name).second || !isFirstTrial(placeOf(button) + name))
                continue;
            const std::string told = inACopy([&] { return press(path + " > " + name, button, depth); }, 400);
            faults += told == "crashes" || told == "hangs" ? path + " > " + name + " " + told + "\n" : told;
        }
        return faults;
    }

    std::string press(const std::string& path, Node* button, int depth)
    {
        std::string orders;
        const Means before = meansOf(veteran());
        Means known = before;
        server.everyAnswer = [&](const PracticeRequest& request, HttpResponse&) {
            Means now = meansOf(veteran());
            if (!request.id.empty() && !changes(known, now).empty())
                orders += " " + request.id;
            // Taken over after each answer, so that the next request is charged only with its own
            // change. What has to be told is the sum: -100 and then +30 must be read as 70.
            known = std::move(now);
        };
        readScreen();
        const Weak<Node> start = topmost();
        tapAt(middleOf(button));
        settle();
        // Without an order the tap was only a step on the way. The depth starts at 1, so the
        // screen's own buttons and those of what they open are tried, and nothing deeper.
        if (orders.empty() && start != topmost() && !dynamic_cast<Dialog*>(topmost()) && depth > 0)
            return explore(path, depth - 1);
        agreeToAll();

        std::string gains, untold;
        for (const auto& [what, amount] : changes(before, known)) {
            const std::string change = format(" %s %+lld,", what.c_str(), static_cast<long long>(amount));
            gains += change;
            untold += isTold(std::abs(amount)) ? "" : change;
        }
        if (orders.empty())
            return "";
        std::printf("%s%s:%s\n    %s\n", path.c_str(), orders.c_str(), gains.c_str(), mRead.c_str());
        std::fflush(stdout);
        return untold.empty() ? "" : path + orders + " doesn't tell" + untold + "\n";
    }

    /// Says yes to questions and reads what follows, until the screen is free.
    void agreeToAll()
    {
        // Four free rounds in a row are needed, as a popup that comes late sets the count back to
        // 0.
        for (int step = 0, calm = 0; step < 150 && calm < 4; ++step) {
            readScreen();
            const bool free = topmost() == runningScene() && !shown("VeskWarProcess") && whyDeaf().empty();
            calm = free ? calm + 1 : 0;
            if (auto* dialog = dynamic_cast<Dialog*>(topmost()))
                tapAt(middleOf(dialog->button0()));
            else if (!free)
                goOn();
            for (int look = 0; look < 4; ++look) {
                wait(0.25f);
                readScreen();
            }
        }
    }

    /// Adds each text once. What one owns, in the top bar, tells of no gift.
    void readScreen()
    {
        eachNode(topmost(), [this](Node* node) {
            const auto* label = dynamic_cast<Label*>(node);
            // The bars make whole texts comparable: "|5|" is not taken for read because "|15|"
            // was. An empty label, or no label, gives "||" and fails the size check.
            const std::string text = "|" + (label ? label->text() : "") + "|";
            if (text.size() > 2 && node->isShown() && mRead.find(text) == std::string::npos &&
                !liesIn<VeskMainTop>(node))
                mRead += text;
        });
    }

    bool isTold(int64_t amount) const
    {
        // The figure must stand alone: 50 is found in "x50", but not in "150", "1,050" or
        // "50,000". The sign is not looked at, and a change of 1 needs no figure.
        const std::string figure = std::to_string(amount) + "|" + number_format(amount);
        return amount == 1 || std::regex_search(mRead, std::regex("(^|[^0-9,])(" + figure + ")([^0-9,]|$)"));
    }

    /// For long sweeps: the top bar, or else the popup or page.
    static std::string placeOf(const Node* button)
    {
        std::string place = liesIn<VeskMainTop>(button) ? "top bar " : placeNow() + " ";
        for (const Node* node = button; node; node = node->parent())
            if (dynamic_cast<const Page*>(node))
                place += std::string(typeid(*node).name()) + " ";
        return place;
    }

    std::string mRead;
};
} // namespace

TEST_P(ReceiptsTest, WhatATapGivesOrTakesIsTold)
{
    sweep([this](const std::string& way) { return faultsOf(way); });
}

INSTANTIATE_TEST_SUITE_P(Shares, ReceiptsTest, testing::Range(0, kShares));
