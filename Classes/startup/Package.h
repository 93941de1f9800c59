#pragma once

#include <array>
#include <string>

/// A package of content that the patch host offers in ever newer versions. It lies unpacked in a folder of its own and
/// wins over what was shipped.
class Package
{
public:
    /// That of the shipped content: no package up to it is of any use.
    static constexpr int kBuiltInVersion = 31570;
    /// In its folder once it is whole; never unpacked from a package.
    static constexpr const char* kMarker = "success.txt";

    constexpr Package(const char* name, const char* folder, const char* versionKey, const char* triesKey)
        : mName(name), mFolder(folder), mVersionKey(versionKey), mTriesKey(triesKey)
    {
    }

    /// The address of its version file or its archive on the patch host.
    std::string address(const char* ending) const;
    std::string folder() const;
    const char* versionKey() const { return mVersionKey; }

    /// The version that lies here whole, or the built-in one.
    int installed() const;
    bool isInstalled() const { return installed() > kBuiltInVersion; }
    /// False when its version can't be stored, which would leave the package in doubt.
    bool markWhole() const;
    /// False when something can't be removed: then nothing may be unpacked among it.
    bool remove() const;

    /// A version that was fetched three times is passed over from then on.
    bool isTriedEnough(int version) const;
    /// Stored with the next settings, like the others here.
    void noteTry(int version) const;
    void forgetLastTry() const;
    /// Has it read no more, and this version never fetched again.
    void blame() const;

private:
    const char *mName, *mFolder, *mVersionKey, *mTriesKey;
};

/// In the order in which they are brought up to date; the last one wins over those before it.
const std::array<Package, 2>& packages();
/// The one that brought the broken file, else the patch, or the expansion when there is no patch. Stored with the next
/// settings. False when neither is installed.
bool blamePackage(const std::string& brokenFile = "");
