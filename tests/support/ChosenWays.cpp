#include "tests/support/ChosenWays.h"

#include "Folders.h"
#include "start/screens/WaysIn.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace
{
/// The lines that git answers about this checkout; none where there is no git.
std::vector<std::string> askGit(const std::string& question)
{
    FILE* answer = popen(("git -c safe.directory='*' " + question + " 2>/dev/null").c_str(), "r");
    std::string text;
    for (int c; answer && (c = std::fgetc(answer)) != EOF;)
        text += static_cast<char>(c);
    if (answer)
        pclose(answer);
    std::istringstream lines(text);
    std::vector<std::string> all;
    for (std::string line; std::getline(lines, line);)
        all.push_back(line);
    return all;
}

/// Where the code of each class lies: its feature's folder.
std::map<std::string, std::string> foldersOfClasses()
{
    std::map<std::string, std::string> folders;
    const std::filesystem::path top = SOURCE_FOLDER "/Classes";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(top))
        if (entry.is_regular_file())
            folders[entry.path().stem()] = *entry.path().lexically_relative(top).begin();
    return folders;
}

/// The files that the last commit and the changes since then have touched.
class Change
{
public:
    Change()
    {
        for (const std::string& file : askGit("diff --name-only HEAD^")) {
            const std::filesystem::path path = file;
            mNames.insert(path.stem());
            if (file.starts_with("Classes/"))
                mFeatures.insert(*std::next(path.begin()));
        }
    }

    bool touchesScreen(const std::string& way) const { return mNames.contains(way) || mNames.contains(classOf(way)); }
    bool touchesFeature(const std::string& way) const
    {
        const auto folder = mFolders.find(classOf(way));
        return folder != mFolders.end() && mFeatures.contains(folder->second);
    }

private:
    /// Ways to one class in several states go on after its name.
    std::string classOf(std::string way) const
    {
        while (!way.empty() && !mFolders.contains(way))
            way.pop_back();
        return way;
    }

    const std::map<std::string, std::string> mFolders = foldersOfClasses();
    std::set<std::string> mNames, mFeatures;
};

std::vector<std::string> waysOfTheChange(size_t most)
{
    const std::vector<std::string> head = askGit("rev-parse HEAD");
    const std::string commit = head.empty() ? "" : head.front();
    std::vector<std::string> ways = waysIn(), chosen;
    std::ranges::sort(ways, {}, [&](const std::string& way) { return std::hash<std::string>()(commit + way); });
    const auto take = [&](size_t limit, const std::function<bool(const std::string&)>& wanted) {
        for (const std::string& way : ways)
            if (chosen.size() < limit && wanted(way) && !std::ranges::count(chosen, way))
                chosen.push_back(way);
    };
    const Change change;
    const size_t byChance = most / 4;
    take(most - byChance, std::bind_front(&Change::touchesScreen, &change));
    take(most - byChance, std::bind_front(&Change::touchesFeature, &change));
    take(most, [](const std::string&) { return true; });
    return chosen;
}
} // namespace

std::vector<std::string> chosenWays(int share, int shares, int each)
{
    const char* word = std::getenv("WAYS");
    std::vector<std::string> ways = word ? waysIn() : waysOfTheChange(static_cast<size_t>(shares * each)), mine;
    if (word)
        std::erase_if(ways, [wanted = std::regex(word)](const std::string& way) { return !regex_search(way, wanted); });
    if (ways.empty())
        ADD_FAILURE() << "no way in has a name that WAYS fits";
    for (size_t i = static_cast<size_t>(share); i < ways.size(); i += static_cast<size_t>(shares))
        mine.push_back(ways[i]);
    return mine;
}

bool isFirstTrial(const std::string& name)
{
    const char* folder = std::getenv("ONCE");
    std::error_code fault; // better once more than never
    return !folder || std::filesystem::create_directories(std::filesystem::path(folder) / name, fault) || fault;
}
