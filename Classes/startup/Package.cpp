/*
 * Tells which content packages are usable and which versions have been tried too often. The
 * knowledge is split between the settings, with a version and a list of tries for each package,
 * and a marker file in the package's folder. A stored version counts only beside its marker.
 * Blaming a package works through the same list of tries that limits fetching.
 */
#include "startup/Package.h"

#include "core/Addresses.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "startup/VeskAssetsManager.h"

#include <algorithm>
#include <filesystem>
#include <sstream>

namespace
{
constexpr int kMostTries = 3;
constexpr size_t kKeptTries = 12;

/// One number for each time, the latest last.
std::vector<int> triesIn(const char* key)
{
    std::istringstream text(settings().text(key));
    return {std::istream_iterator<int>(text), {}};
}

void keepTries(const char* key, const std::vector<int>& tries)
{
    std::string text;
    // Keeps the last twelve: of 14 tries it starts at index 2. The min() stops the unsigned
    // subtraction from wrapping when there are fewer.
    for (size_t i = tries.size() - std::min(tries.size(), kKeptTries); i < tries.size(); ++i)
        text += std::to_string(tries[i]) + " ";
    settings().setText(key, text);
}
} // namespace

std::string Package::address(const char* ending) const
{
    return addressOf(Server::PatchHost) + "/patch_real/" + mName + ending;
}

std::string Package::folder() const
{
    return files().writablePath() + mFolder;
}

int Package::installed() const
{
    // Without the marker a stored version means nothing, as the unpacking may have been broken
    // off.
    return files().exists(folder() + kMarker) ? std::max(settings().number(mVersionKey), kBuiltInVersion)
                                              : kBuiltInVersion;
}

bool Package::markWhole() const
{
    // The version goes to the disk first, so a failed flush leaves no marker behind.
    return settings().flush() && files().write(folder() + kMarker, "success");
}

bool Package::remove() const
{
    settings().setNumber(mVersionKey, kBuiltInVersion);
    std::error_code error;
    // A folder that is missing sets the error, so it goes on to be created below.
    if (std::filesystem::is_empty(folder(), error) && !error)
        return true;
    std::remove((folder() + kMarker).c_str()); // first: no part of the package may count as whole
    const bool isEmpty =
        VeskAssetsManager::removeDirectoryAndFile(folder()) && VeskAssetsManager::createDirectory(folder());
    files().contentChanged();
    return isEmpty;
}

bool Package::isTriedEnough(int version) const
{
    return std::ranges::count(triesIn(mTriesKey), version) >= kMostTries;
}

void Package::noteTry(int version) const
{
    std::vector<int> tries = triesIn(mTriesKey);
    tries.push_back(version);
    keepTries(mTriesKey, tries);
}

void Package::forgetLastTry() const
{
    std::vector<int> tries = triesIn(mTriesKey);
    if (!tries.empty())
        tries.pop_back();
    keepTries(mTriesKey, tries);
}

void Package::blame() const
{
    logLine("The %s %d is to blame for starts that failed: it isn't used any more.", mName, installed());
    // Three notes reach kMostTries at once. They have to come before the version is reset, or
    // installed() would name the built-in one.
    for (int i = 0; i < kMostTries; ++i)
        noteTry(installed());
    settings().setNumber(mVersionKey, kBuiltInVersion);
}

const std::array<Package, 2>& packages()
{
    static constexpr std::array kPackages{
        Package("expansion", "extension_dir/", "current-version-code-0", "package_fetched-0"),
        Package("patch", "patch_dir/", "current-version-code-1", "package_fetched-1")};
    return kPackages;
}

bool blamePackage(const std::string& brokenFile)
{
    const Package* culprit = nullptr;
    // A later installed package replaces an earlier one, unless the broken file lies in the
    // earlier one's folder.
    for (const Package& package : packages())
        if (package.isInstalled() && !(culprit && brokenFile.starts_with(culprit->folder())))
            culprit = &package;
    if (culprit)
        culprit->blame();
    return culprit != nullptr;
}
