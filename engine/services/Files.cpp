#include "engine/services/Files.h"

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
    return name;
}

bool Files::exists(const std::string& name) const
{
    return !name.empty() && isFile(resolve(name));
}

std::optional<std::string> Files::read(const std::string& name) const
{
    const std::string path = resolve(name);
    if (name.empty() || !isFile(path))
        return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::ostringstream content;
    content << file.rdbuf();
    if (!file)
        return std::nullopt;
    return std::move(content).str();
}

bool Files::write(const std::string& path, const std::string& content) const
{
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    const std::string fresh = path + ".new";
    {
        std::ofstream file(fresh, std::ios::binary | std::ios::trunc);
        file.write(content.data(), static_cast<std::streamsize>(content.size()));
        file.flush();
        if (!file)
            return false;
    }
    std::filesystem::rename(fresh, path, error);
    return !error;
}

void Files::contentChanged()
{
    resolvedNames().clear();
    for (const auto& forget : mCaches)
        forget();
}
