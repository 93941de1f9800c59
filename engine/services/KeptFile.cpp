#include "engine/services/KeptFile.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace
{
std::string spareOf(const std::string& path)
{
    return path + ".good";
}

/// A copy: the file itself stays in its place until a better one takes it. Gives the copy's name.
std::string copyAside(const std::string& path)
{
    std::error_code error;
    std::string aside;
    for (int number = 1; aside.empty() || fs::exists(aside, error); ++number)
        aside = path + ".damaged-" + std::to_string(number);
    fs::copy_file(path, aside, error);
    return aside;
}
} // namespace

bool writeKeptFile(const std::string& path, const std::string& content)
{
    return files().write(path, content) && files().write(spareOf(path), content);
}

bool readKeptFile(const std::string& name, const std::function<bool(const std::string&)>& take)
{
    std::error_code error;
    const std::string path = fs::absolute(name, error), spare = spareOf(path); // not looked up like shipped files
    const bool isThere = files().exists(path);
    if (!isThere && !files().exists(spare))
        return false;
    fs::permissions(path, fs::perms::owner_read | fs::perms::owner_write, error);
    if (const auto content = files().read(path); content && take(*content)) {
        if (!files().exists(spare))
            files().write(spare, *content);
        return true;
    }

    const std::string fate =
        isThere ? "is damaged and was set aside as " + fs::path(copyAside(path)).filename().string() : "is missing";
    const auto good = files().read(spare);
    const bool taken = good && take(*good);
    if (taken) {
        files().write(path, *good);
    } else {
        copyAside(spare);
        fs::remove(path, error);
        fs::remove(spare, error);
    }
    logLine("%s %s; %s.", path.c_str(), fate.c_str(),
            taken ? "its last good version is used" : "there is no good version, so it starts afresh");
    return taken;
}
