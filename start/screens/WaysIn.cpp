/*
 * Keeps a registry of named functions that open a screen or popup, and plays scripted presses that
 * lead to one. openByName tries a registered way first and otherwise builds the layout or class as
 * it stands. Steps that have to wait are counted in stepsAhead until they run, so hasArrived can
 * tell when a way is done. lookFor polls the running scene and then runs its step, schedules
 * another look or gives the way up, which leaves the count raised.
 */
#include "start/screens/WaysIn.h"

#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/Tags.h"
#include "core/VeskModalLayer.h"
#include "engine/controls/Touches.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <map>

namespace
{
// Both are in seconds: 20 / 0.05 makes about 400 looks before a name is given up.
constexpr float kLookInterval = 0.05f, kPatience = 20;

World* preparedWorld = nullptr;
std::clock_t preparing = 0;
// Steps scheduled or awaited, plus one for each way that was given up.
int stepsAhead = 0;

/// Timers are told apart by their targets, so each waiting step has one of its own.
void after(float seconds, std::function<void()> step)
{
    ++stepsAhead;
    const auto walk = [step](float) {
        // Lowered before the step runs: a step that schedules the next one raises it again within
        // the same call, so nobody outside sees a zero between two steps.
        --stepsAhead;
        step();
    };
    mainScheduler().once(Callback<float>(create<Node>(), walk).holding(), seconds);
}

/// For a way that never arrives.
void loseTheWay(const std::string& missing)
{
    // Nothing lowers this one again, which keeps hasArrived false.
    ++stepsAhead;
    logLine("The way in goes no further: there is no %s to press.", missing.c_str());
}

void lookFor(const std::string& name, const std::function<void()>& step, float patience)
{
    const Node* found = findNamed(runningScene(), name);
    // A node can be on stage before a player could use it, so a pending request, disabled touches
    // or an error popup each hold the step back.
    const bool isFree = http().waiting() == 0 && touches().isEnabled() && !popups().hasPopup(tags::kError);
    if (found && found->isShown() && isFree)
        step();
    else if (patience > 0)
        after(kLookInterval, [=] { lookFor(name, step, patience - kLookInterval); });
    else
        loseTheWay(name);
}

std::map<std::string, std::function<void()>>& ways()
{
    // Built on the first call, so a registration that runs before the statics here are set up
    // still finds a map.
    static std::map<std::string, std::function<void()>> all;
    return all;
}

/// Every layout that ships: its name and the name code reads it by.
std::map<std::string, std::string> layouts()
{
    std::map<std::string, std::string> found;
    for (const std::string& root : files().searchPaths()) {
        // With an error code, a search path that has no ccb folder gives an empty walk instead of
        // an exception.
        std::error_code error;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root + "ccb", error)) {
            const std::filesystem::path& path = entry.path();
            // The first file with a given stem wins, so earlier search paths go before later ones.
            // For example ccb/hero/VeskHero2.xml is entered as VeskHero2 with the path
            // ccb/hero/VeskHero2.
            if (path.extension() == ".xml" && path.stem() != "styles" && path.parent_path().filename() != "templates")
                found.emplace(path.stem(), std::filesystem::relative(path, root, error).replace_extension().string());
        }
    }
    return found;
}

/// A layout by its own name or by its root's class; else a registered class as it is made.
Node* readByName(const std::string& name)
{
    const auto all = layouts();
    if (const auto layout = all.find(name); layout != all.end())
        return readLayout(layout->second, &session());
    // An unregistered name must stop here, as the last line would otherwise ask for a class that
    // nobody has registered.
    if (!std::ranges::count(layoutClasses(), name))
        return nullptr;
    for (const auto& [layout, path] : all)
        if (layoutClassOf(path) == name)
            return readLayout(path, &session());
    return readLayoutText("<layout class='" + name + "'/>");
}

// Edit distance without regard to case, kept in a single row: "Fleet" and "fleets" are 1 apart.
int distance(const std::string& a, const std::string& b)
{
    std::vector<int> row(b.size() + 1);
    for (size_t j = 0; j <= b.size(); ++j)
        row[j] = static_cast<int>(j);
    for (size_t i = 1; i <= a.size(); ++i) {
        // Holds the previous row's value up and to the left, which the exchange below would
        // otherwise have overwritten by the time it is needed.
        int corner = std::exchange(row[0], static_cast<int>(i));
        for (size_t j = 1; j <= b.size(); ++j) {
            const bool same = std::tolower(a[i - 1]) == std::tolower(b[j - 1]);
            corner = std::exchange(row[j], std::min({row[j] + 1, row[j - 1] + 1, corner + (same ? 0 : 1)}));
        }
    }
    return row.back();
}
} // namespace

void registerWayIn(const std::string& name, std::function<void()> open)
{
    enterOnce(ways(), name, std::move(open));
}

std::vector<std::string> waysIn()
{
    std::vector<std::string> names;
    for (const auto& [name, open] : ways())
        names.push_back(name);
    return names;
}

bool openByName(const std::string& name)
{
    // A registered way goes first, since its name may also be that of a layout or class.
    if (const auto way = ways().find(name); way != ways().end()) {
        way->second();
        return true;
    }
    Node* node = readByName(name);
    if (!node)
        return false;
    // A popup needs a scene beneath it; without one it gets a scene of its own, as other nodes do.
    if (auto* popup = dynamic_cast<VeskModalLayer*>(node); popup && runningScene())
        popups().addModalPopup(popup);
    else
        director().push(Scene::holding(node));
    return true;
}

bool hasArrived()
{
    return stepsAhead == 0;
}

std::vector<std::string> namesLike(const std::string& name)
{
    std::vector<std::pair<int, std::string>> ranked;
    auto rank = [&](const std::string& other) {
        // A name that contains the typed text, in the same case, ranks with exact matches: "Fleet"
        // puts VeskFleetInfo at 0.
        const bool contains = other.find(name) != std::string::npos;
        ranked.emplace_back(contains ? 0 : distance(name, other), other);
    };
    for (const std::string& way : waysIn())
        rank(way);
    for (const auto& [layout, path] : layouts())
        rank(layout);
    for (const std::string& className : layoutClasses())
        rank(className);
    // The same name from two sources has the same rank, so sorting puts duplicates side by side
    // for unique to drop.
    std::sort(ranked.begin(), ranked.end());
    ranked.erase(std::unique(ranked.begin(), ranked.end()), ranked.end());
    std::vector<std::string> names;
    for (size_t i = 0; i < ranked.size() && i < 8; ++i)
        names.push_back(ranked[i].second);
    return names;
}

void setWorldOfWaysIn(World* world)
{
    preparedWorld = world;
}

void prepareEmpire(const std::function<void(Empire&)>& change)
{
    const std::clock_t start = std::clock();
    if (preparedWorld)
        preparedWorld->change(ownEmpireId(), change);
    preparing += std::clock() - start;
}

double timeSpentPreparing()
{
    return 1000.0 * static_cast<double>(preparing) / CLOCKS_PER_SEC;
}

void afterStatus(std::function<void()> step)
{
    // Raised before the request goes out, and lowered only by a reply with the code C01200.
    ++stepsAhead;
    const ReplyHandler arrived(&session(), [step](const Reply& reply) {
        if (!reply.is("C01200"))
            return;
        --stepsAhead;
        reply.keep();
        step();
    });
    requestStatus(arrived);
}

void inNextScene(std::function<void()> step)
{
    after(kLookInterval, std::move(step));
}

void whenShown(const std::string& name, std::function<void()> step)
{
    // Even the first look waits one interval, which gives a scene asked for in the same call time
    // to come on.
    after(kLookInterval, [=] { lookFor(name, step, kPatience); });
}

void pressInTurn(Presses names)
{
    if (names.empty())
        return;
    // Each round presses the front name and hands on the rest: {a, b} becomes {b}, then the empty
    // list that ends it.
    whenShown(names.front(), [names] {
        if (press(runningScene(), names.front()))
            pressInTurn({names.begin() + 1, names.end()});
        else
            loseTheWay(names.front());
    });
}

std::map<std::string, MakeOwner>& layoutOwners()
{
    static std::map<std::string, MakeOwner> owners;
    return owners;
}
