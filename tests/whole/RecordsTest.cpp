#include "Folders.h"

#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

namespace fs = std::filesystem;

/// Many replies only number their figures: "step", "step2" and so on. A feature's record gives them names, and all
/// other code goes by these. Some records are older than the names that end in Record or State.
TEST(RecordsTest, NumberedFiguresHaveTheirNamesInRecords)
{
    const fs::path classes = SOURCE_FOLDER "/Classes";
    const std::regex number(R"~("[^"]*\bstep([2-9]|%d)?")~"),
        record(R"~((ConquestRun|Fleet|LoginRequests|VersusEvent|WarStatus|.*(Record|State))\.(h|cpp))~");
    for (const auto& entry : fs::recursive_directory_iterator(classes)) {
        const fs::path file = entry.path().lexically_relative(classes);
        if (!entry.is_regular_file() || std::regex_match(file.filename().string(), record))
            continue;
        std::ifstream source(entry.path());
        for (std::string line; std::getline(source, line);)
            EXPECT_FALSE(std::regex_search(line, number)) << file.string() << ": " << line;
    }
}
