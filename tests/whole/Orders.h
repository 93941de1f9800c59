#pragma once

#include "bases/Page.h"
#include "core/Tooltips.h"
#include "engine/services/Log.h"
#include "hub/VeskMainTop.h"
#include "racewar/opponents/VeskWarRecommendOne.h"
#include "start/screens/WaysIn.h"
#include "store/exchange/ExchangeResultPopup.h"
#include "store/shop/VeskMarketPackageBannerOne.h"
#include "tabView/TabView.h"
#include "tests/whole/LongSweep.h"
#include "training/VeskHeroLevelup.h"
#include "versus/VeskVSEventRankingOne.h"

#include <regex>

using Lines = std::multiset<std::string>;

/// Gives the orders behind a screen's buttons. What changes the galaxy's record is one. Then the screen has to show
/// what the galaxy has noted.
class OrderSweep : public LongSweep
{
protected:
    static constexpr char kEnd = '\x01'; // of a line: texts have several

    /// A button, and the popup or scene that had it.
    struct Press {
        std::string place, name;
    };
    using Path = std::vector<Press>;
    /// Begins before the last press of the path, which gives the order.
    using Trial = std::function<std::string(const Path& path, Node* button, const std::string& order)>;

    void TearDown() override {}

    /// What the trial tells of each order that a few presses lead to.
    std::string eachOrder(const std::string& way, const Trial& trial)
    {
        mWay = way;
        open(way);
        wait(3);
        mStart = topmost();
        return explore({}, {}, trial);
    }

    std::string inWords(const Path& path) const
    {
        std::string all = mWay;
        for (const Press& press : path)
            all += " > " + press.name;
        return all;
    }

    /// Once all has been read: where the screen differs from the same screen opened anew, and the means from the
    /// galaxy's record.
    std::string untruths()
    {
        std::string faults = balance();
        if (!whyDeaf().empty())
            faults += whyDeaf() + kEnd;
        for (const std::string& flaw : flaws(log))
            faults += flaw + kEnd;
        const std::string place = pagesNow();
        const Lines shown = linesOf(figures());
        openAnew();
        closePopups();
        if (pagesNow() != place)
            return faults;
        const Lines truth = linesOf(figures());
        for (const std::string& line : without(shown, truth))
            faults += "shows " + line + kEnd;
        for (const std::string& line : without(truth, shown))
            faults += "lacks " + line + kEnd;
        return faults;
    }

    void openAnew()
    {
        setWorldOfWaysIn(nullptr); // it prepares no empire again
        openByName(kHubWayIn);
        settle();
        openByName(mWay);
        settle();
        wait(3);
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

    /// Says no to questions and reads all else, until the screen is free.
    void dismiss()
    {
        for (int calm = 0, step = 0; step < 40 && calm < 3; ++step) {
            readStory();
            Node* control = wayOut();
            calm = control ? 0 : calm + 1;
            if (control)
                tapAt(middleOf(control));
            wait(0.7f);
        }
    }

    /// The "no" of a question, the only button of what tells something.
    Node* wayOut() const
    {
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
        return control && whyDeaf().empty() && whyUntouchable(control).empty() ? control : nullptr;
    }

    /// With the scene's pages and chosen tabs.
    static std::string pagesNow()
    {
        const TabView* tabs = TabView::active();
        const std::set<const Node*> pages{popups().front(), tabs ? tabs->getCurNode() : nullptr};
        std::string place = placeNow();
        eachNode(runningScene(), [&](Node* node) {
            const auto* tab = nameOf(node).starts_with("mTab") ? dynamic_cast<Button*>(node) : nullptr;
            const bool isPage = dynamic_cast<Page*>(node) || pages.contains(node);
            if (node->isShown() && (isPage || (tab && !tab->isEnabled())))
                place += std::string(" ") + typeid(*node).name() + nameOf(node);
        });
        return place;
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

    static Lines linesOf(const std::string& told)
    {
        Lines lines;
        std::istringstream stream(told);
        for (std::string line; std::getline(stream, line, kEnd);)
            lines.insert(line);
        return lines;
    }

    static Lines without(const Lines& some, const Lines& others)
    {
        Lines left;
        std::ranges::set_difference(some, others, std::inserter(left, left.end()));
        return left;
    }

    static std::string listed(const Lines& lines)
    {
        std::string all;
        for (const std::string& line : lines)
            all += "    " + std::regex_replace(line, std::regex("\n"), " ") + "\n";
        return all;
    }

private:
    /// Presses what can be pressed now and couldn't before.
    std::string explore(const Path& path, Names seen, const Trial& trial)
    {
        constexpr size_t kMostPresses = 4;
        constexpr char kOrder = '\x02';
        std::vector<Node*> buttons = buttonsToPress();
        std::erase_if(buttons, [&](const Node* button) {
            const bool isElsewhere = liesIn<VeskMainTop>(button) && mWay != kHubWayIn; // the same on each scene
            return !seen.insert(placeNow() + " " + nameOf(button)).second || isElsewhere;
        });
        std::string faults;
        for (Node* button : buttons) {
            Path longer = path;
            longer.push_back({placeNow(), nameOf(button)});
            const auto press = [&]() -> std::string {
                if (const std::string order = orderBehind(button); !order.empty())
                    return kOrder + order;
                const bool isThere = mStart && mStart->isRunning();
                return isThere && longer.size() < kMostPresses ? explore(longer, seen, trial) : "";
            };
            const std::string found = inACopy(press, 2000);
            const std::string order = found.starts_with(kOrder) ? found.substr(1) : "";
            if (found == "crashes" || found == "hangs")
                faults += inWords(longer) + ": " + found + "\n";
            else if (order.empty())
                faults += found;
            else if (isOrder(order) && isFirstTrial(order))
                faults += trial(longer, button, order);
        }
        return faults;
    }

    /// Presses it, and tells the first request that changes the record.
    std::string orderBehind(Node* button)
    {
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
        tapAt(middleOf(button));
        settle();
        server.everyAnswer = {};
        return order;
    }

    /// Without what time changes by itself.
    static Json::Value record(Json::Value tree)
    {
        for (const char* name : {"rolls", "begun", "ntf", "tally", "today", "counts", "next_id"})
            tree.removeMember(name);
        for (const char* name : {"time", "resource", "level_up", "hero_level", "title_up"})
            tree["info"].removeMember(name);
        return tree;
    }

    /// AccountWalkTest walks signing in: opening the title anew would do so again. And the status brings what is due.
    static bool isOrder(const std::string& request) { return !request.starts_with("A010") && request != "A01200"; }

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
        for (const auto& [path, truth] : means) {
            const int grown = std::string(path).ends_with("ap.cur"); // one a minute, and the game asks a second later
            if (std::abs(store(path).number() - truth) > grown)
                faults += format("%s is stale%c", path, kEnd);
        }
        return faults;
    }

    /// What grows by the second, goes by chance, takes turns or is new only once. The means are held against the
    /// record: opening a screen may claim something.
    static bool changesByItself(const Node* node)
    {
        static const std::regex names(
            "Cur$|^mRacePoint|^m(My|Target)Point$|^mSidePoint|^mEnemyContent$|^mLevelDetail$|"
            "^mNotifyPackageBanner$|^mHeroMent$|^mLostTipContent$|^mCrystalValue$|^mCrystal$");
        return std::regex_search(nameOf(node), names) || liesIn<VeskMarketPackageBannerOne>(node) ||
               liesIn<VeskHeroLevelup>(node) || liesIn<VeskWarRecommendOne>(node) ||
               (nameOf(node) == "mPoint" && liesIn<VeskVSEventRankingOne>(node));
    }

    std::string mWay;
    Weak<Node> mStart; // what lies beneath or elsewhere has ways in of its own
};
