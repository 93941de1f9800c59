/*
 * Holds the include lines under Classes against the tables in its README.md. House reads the
 * tables once into floor heights and door headers. The test then walks the sources: an include
 * that leaves its own top folder must lead to an equal or lower height, and if it leads into a
 * feature, the header must be a listed door. The headers met on the way are collected, so that a
 * door nobody uses fails at the end.
 */
#include "Folders.h"

#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <set>

namespace
{
namespace fs = std::filesystem;
const fs::path kClasses = SOURCE_FOLDER "/Classes";

std::vector<std::string> enclosed(const std::string& line, char quote)
{
    std::vector<std::string> words;
    std::istringstream pieces(line);
    // Each round reads twice: the text before the opening quote is overwritten, the text up to the
    // closing one is kept.
    for (std::string word; std::getline(pieces, word, quote) && std::getline(pieces, word, quote);)
        words.push_back(word);
    return words;
}

/// The floors, the highest first, and the doors, as the README's tables name them: "bases/", "hero/HeroBadge.h".
struct House {
    House()
    {
        std::ifstream page(kClasses / "README.md");
        std::string line;
        while (std::getline(page, line) && line != "## Doors between features") {
        }
        // Skipped lines use up a height too, so only the order of the heights has a meaning, not
        // their distance.
        for (int height = 99; std::getline(page, line); --height) {
            const std::vector<std::string> words = enclosed(line, '`');
            if (!line.starts_with("| `"))
                continue;
            const bool isFloor =
                std::ranges::all_of(words, [](const std::string& word) { return word.ends_with('/'); });
            // The first word is the feature's folder, the others are its headers without their
            // ending.
            for (size_t i = 1; i < words.size() && !isFloor; ++i)
                doors.insert(words[0] + words[i] + ".h");
            for (size_t i = 0; i < words.size() && isFloor; ++i)
                floors[words[i]] = height;
        }
    }

    /// Which of the floors a folder is; a feature stands above them all.
    int heightOf(const std::string& folder) const
    {
        const auto floor = floors.find(folder);
        return floor == floors.end() ? 100 : floor->second;
    }

    std::map<std::string, int> floors;
    std::set<std::string> doors;
};

std::string folderOf(const std::string& path)
{
    // "hero/list/A.h" gives "hero/". Without a slash, npos + 1 wraps to 0 and the result is empty.
    return path.substr(0, path.find('/') + 1);
}
} // namespace

TEST(DoorsTest, FeaturesMeetOnlyAtTheirDoors)
{
    const House house;
    std::set<std::string> used;
    for (const auto& entry : fs::recursive_directory_iterator(kClasses)) {
        const std::string file = entry.path().lexically_relative(kClasses);
        std::ifstream source(entry.path());
        for (std::string line; entry.is_regular_file() && std::getline(source, line);) {
            const std::string header = line.starts_with("#include \"") ? enclosed(line, '"').at(0) : "";
            // Lines other than quoted includes leave the header empty, and with it the folder, so
            // the next check drops them.
            const std::string folder = folderOf(header);
            if (folder.empty() || folder == folderOf(file) || !fs::exists(kClasses / header))
                continue;
            EXPECT_LE(house.heightOf(folder), house.heightOf(folderOf(file))) << file << " includes " << header;
            if (house.floors.contains(folder))
                continue;
            EXPECT_TRUE(house.doors.contains(header)) << file << " includes " << header << ", which is no door";
            used.insert(header);
        }
    }
    for (const std::string& door : house.doors)
        EXPECT_TRUE(used.contains(door)) << "no other feature includes " << door;
}
