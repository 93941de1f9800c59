/*
 * Finds files by name in a list of folders, reads them whole and replaces them in one step.
 * Lookups go through `resolve`, which remembers what it found in a map shared by the whole
 * process; `contentChanged` empties that map and runs the registered callbacks, and setting new
 * search paths ends with the same call. Writing takes its path as it stands, without a lookup.
 */
#include "engine/services/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unordered_map>

namespace
{
std::unordered_map<std::string, std::string>& resolvedNames()
{
    static std::unordered_map<std::string, std::string> names;
    return names;
}

bool isFile(const std::string& path)
{
    std::error_code error;
    return std::filesystem::is_regular_file(path, error);
}

/// Writes a file that only its owner may read: it may hold the key to an empire.
bool writeToDisk(const std::string& path, std::string_view content)
{
    unlink(path.c_str()); // a left-over file would keep its own rights
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0)
        return false;
    // One call may take only a part, so the loop cuts that off and goes on: of 10 bytes with 4
    // taken, 6 remain. An error or 0 ends it with a remainder, and then `arrived` is false.
    for (ssize_t written; !content.empty() && (written = write(file, content.data(), content.size())) > 0;)
        content.remove_prefix(static_cast<size_t>(written));
    const bool arrived = content.empty() && fsync(file) == 0;
    // `close` stands first, so that the file is closed even when the content didn't arrive.
    return close(file) == 0 && arrived;
}

/// Stores a folder's list of names: only then does a file's new name outlive a power cut.
void storeNames(const std::filesystem::path& folder)
{
    const int names = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (names < 0)
        return;
    fsync(names);
    close(names);
}
} // namespace

Files& files()
{
    static Files instance;
    return instance;
}

void Files::setWritablePath(const std::string& path)
{
    mWritablePath = path;
    if (mWritablePath.empty() || mWritablePath.back() != '/')
        mWritablePath += '/';
    std::error_code error;
    std::filesystem::create_directories(mWritablePath, error);
}

void Files::setSearchPaths(std::vector<std::string> paths)
{
    mSearchPaths = std::move(paths);
    // An empty path gets no slash: it would turn names into paths from the root.
    for (std::string& path : mSearchPaths)
        if (!path.empty() && path.back() != '/')
            path += '/';
    contentChanged();
}

std::string Files::resolve(const std::string& name) const
{
    if (name.empty() || name.front() == '/')
        return name;
    auto& names = resolvedNames();
    if (auto known = names.find(name); known != names.end())
        return known->second;
    for (const std::string& folder : mSearchPaths)
        if (isFile(folder + name))
            return names[name] = folder + name;
    // A miss isn't remembered, so a file that appears later is found at its next lookup. A hit
    // stays until `contentChanged`, even if the file is gone.
    return name;
}

bool Files::exists(const std::string& name) const
{
    return !name.empty() && isFile(resolve(name));
}

std::optional<std::string> Files::read(const std::string& name, size_t largest) const
{
    const std::string path = resolve(name);
    std::error_code error;
    if (name.empty() || !isFile(path) || std::filesystem::file_size(path, error) > largest)
        return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::ostringstream content;
    content << file.rdbuf();
    // An empty file sets the fail bit of `content` only, so it's read as an empty text, not as
    // none.
    if (!file)
        return std::nullopt;
    return std::move(content).str();
}

bool Files::write(const std::string& path, const std::string& content) const
{
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    const std::string fresh = path + ".new";
    if (!writeToDisk(fresh, content))
        return false;
    // Both names are in one folder and so on one file system, where a rename replaces the old file
    // in one step.
    std::filesystem::rename(fresh, path, error);
    storeNames(folder);
    return !error;
}

void Files::contentChanged()
{
    resolvedNames().clear();
    for (const auto& forget : mCaches)
        forget();
}
