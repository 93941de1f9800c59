#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// The game's files: what ships with it, what was unpacked later, and the folder it may write to.
/// Names are case-sensitive; full paths work wherever names do.
class Files
{
public:
    /// The folder that the game may write to; ends in "/".
    const std::string& writablePath() const { return mWritablePath; }
    void setWritablePath(const std::string& path);

    /// Folders that names are looked up in, first match wins.
    const std::vector<std::string>& searchPaths() const { return mSearchPaths; }
    void setSearchPaths(std::vector<std::string> paths);

    /// The full path of a name, or the name itself when nothing is found.
    std::string resolve(const std::string& name) const;
    bool exists(const std::string& name) const;

    /// The whole content, or none when it can't be read or is larger than `largest`.
    std::optional<std::string> read(const std::string& name, size_t largest = SIZE_MAX) const;

    /// Writes to a new file first and then renames, so that a crash leaves the old one. Creates missing folders.
    bool write(const std::string& path, const std::string& content) const;

    /// Files have appeared or gone (a package was unpacked): drops resolved names and everything read from files.
    void contentChanged();
    /// For whoever keeps read files in memory: `forget` runs when the content changes.
    void addCache(std::function<void()> forget) { mCaches.push_back(std::move(forget)); }

private:
    std::string mWritablePath;
    std::vector<std::string> mSearchPaths;
    std::vector<std::function<void()>> mCaches;
};

Files& files();
