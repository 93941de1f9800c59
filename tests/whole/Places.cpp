#include "tests/whole/Places.h"

#include "Folders.h"

#include <filesystem>

std::vector<std::string> shippedLayouts()
{
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ASSETS_FOLDER "/ccb")) {
        const std::string name = entry.path().lexically_relative(ASSETS_FOLDER).replace_extension();
        if (entry.path().extension() == ".xml" && name != "ccb/styles" && !name.starts_with("ccb/templates/"))
            names.push_back(name);
    }
    std::ranges::sort(names);
    return names;
}
