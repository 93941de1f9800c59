/*
 * Names the layouts in the assets folder, and gathers faults from the log and from the scene as it
 * stands.
 */
#include "tests/whole/Places.h"

#include "Folders.h"

#include <filesystem>
#include <regex>

std::vector<std::string> shippedLayouts()
{
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ASSETS_FOLDER "/ccb")) {
        const std::string name = entry.path().lexically_relative(ASSETS_FOLDER).replace_extension();
        if (entry.path().extension() == ".xml" && name != "ccb/styles" && !name.starts_with("ccb/templates/"))
            names.push_back(name);
    }
    // Directory iteration has no fixed order; sorting gives each run the same list.
    std::ranges::sort(names);
    return names;
}

std::vector<std::string> flaws(const std::vector<std::string>& log)
{
    // The last sign needs four digits of days: "20000d 3h ago" is caught, "12d 3h ago" is not.
    static const std::regex kSigns(R"(\{\{|\? <|unknown|\d{4}d .*ago)");
    std::vector<std::string> found = log;
    std::erase_if(found, [](const std::string& line) { return line.starts_with("No usable answer to "); });
    eachNode(runningScene(), [&](Node* node) {
        if (const std::string text = textOf(node); node->isShown() && std::regex_search(text, kSigns))
            found.push_back(text);
    });
    return found;
}
