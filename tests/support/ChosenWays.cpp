/*
 * Deals the ways in out to the tests of a sweep and lets several processes agree through folders
 * who takes a trial.
 */
#include "tests/support/ChosenWays.h"

#include "start/screens/WaysIn.h"
#include "tests/support/Environment.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <regex>

std::vector<std::string> chosenWays(int share, int each)
{
    std::vector<std::string> ways = waysIn(), mine;
    if (const char* word = std::getenv("WAYS")) {
        std::erase_if(ways, [wanted = std::regex(word)](const std::string& way) { return !regex_search(way, wanted); });
    } else {
        const std::string seed = std::to_string(fromEnvironment("SEED", 1));
        // Each share sorts by the same hash of seed and name, so they agree on one order.
        std::ranges::sort(ways, {}, [&](const std::string& way) { return std::hash<std::string>()(seed + way); });
        ways.resize(static_cast<size_t>(kShares * each));
    }
    if (ways.empty())
        ADD_FAILURE() << "no way in has a name that WAYS fits";
    // Share 2 takes ways 2, 10, 18 and so on.
    for (size_t i = static_cast<size_t>(share); i < ways.size(); i += kShares)
        mine.push_back(ways[i]);
    return mine;
}

bool isFirstTrial(const std::string& name)
{
    const char* folder = std::getenv("ONCE");
    std::error_code fault; // better once more than never
    // Creating the folder succeeds just for whoever comes first.
    return !folder || std::filesystem::create_directories(std::filesystem::path(folder) / name, fault) || fault;
}
