/*
 * Stores a text with a checksum in two copies and, on reading, picks the best one that the caller
 * accepts. The order is the main file if sound, the spare if sound, then whichever has a wrong
 * checksum, main file first. Whatever is taken in place of a sound main file is written back to
 * both. `take` may run more than once in a read, so a refused attempt must not spoil the next.
 */
#include "engine/services/KeptFile.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <zlib.h>

#include <filesystem>
#include <optional>

namespace fs = std::filesystem;

namespace
{
constexpr const char* kMark = "\n// checksum ";

std::string signatureOf(const std::string& content)
{
    const auto* bytes = reinterpret_cast<const Bytef*>(content.data());
    // The digits are padded to eight, so a plain comparison of texts is enough to check them.
    return kMark + format("%08lx\n", crc32(0, bytes, static_cast<uInt>(content.size())));
}

struct Kept {
    std::string content;
    bool isSound = true;
};

std::optional<Kept> readOne(const std::string& path)
{
    std::optional<std::string> text = files().read(path);
    if (!text)
        return std::nullopt;
    // The last mark counts, as the content may hold the same words itself.
    const size_t end = text->rfind(kMark);
    if (end == std::string::npos)
        return Kept{std::move(*text)};
    const std::string content = text->substr(0, end);
    // All from the mark to the end is compared, so text added behind the checksum makes the file
    // unsound too.
    return Kept{content, text->substr(end) == signatureOf(content)};
}

std::string spareOf(const std::string& path)
{
    return path + ".good";
}

/// A copy: the file itself stays in its place until a better one takes it. Gives the copy's name, or none when there is
/// no room for it.
std::string copyAside(const std::string& path)
{
    std::error_code error;
    std::string aside;
    // The empty name forces a first round; with 1 and 2 taken, it ends at 3.
    for (int number = 1; aside.empty() || fs::exists(aside, error); ++number)
        aside = path + ".damaged-" + std::to_string(number);
    if (fs::copy_file(path, aside, error))
        return aside;
    fs::remove(aside, error);
    return "";
}
} // namespace

bool writeKeptFile(const std::string& path, const std::string& content)
{
    const std::string whole = content + signatureOf(content);
    // The spare is touched only once the main file is stored, so a failure leaves the old spare as
    // it was.
    const bool isStored = files().write(path, whole);
    if (isStored)
        files().write(spareOf(path), whole); // without it only the next damage would cost something
    return isStored;
}

bool readKeptFile(const std::string& name, const std::function<bool(const std::string&)>& take)
{
    std::error_code error;
    const std::string path = fs::absolute(name, error), spare = spareOf(path); // not looked up like shipped files
    const bool isThere = files().exists(path);
    if (!isThere && !files().exists(spare))
        return false;
    fs::permissions(path, fs::perms::owner_read | fs::perms::owner_write, error);
    const std::optional<Kept> kept = readOne(path), good = readOne(spare);
    if (kept && kept->isSound && take(kept->content)) {
        if (!good)
            writeKeptFile(path, kept->content);
        return true;
    }

    // Must come before `writeKeptFile`, which replaces the damaged file.
    const std::string aside = isThere ? copyAside(path) : "";
    std::string spareAside, fate = isThere ? "is damaged" : "is missing";
    if (!aside.empty())
        fate += " and was set aside as " + fs::path(aside).filename().string();
    const char* cure = "its last good version is used";
    const Kept* taken = good && good->isSound && take(good->content) ? &*good : nullptr;
    if (!taken) {
        spareAside = copyAside(spare);
        cure = "there is no good version, so what can be read is used";
        // Sound copies have been offered and refused by now, so only those with a wrong checksum
        // are tried.
        for (const std::optional<Kept>* damaged : {&kept, &good})
            if (!taken && *damaged && !(*damaged)->isSound && take((*damaged)->content))
                taken = &**damaged;
    }
    if (taken) {
        writeKeptFile(path, taken->content);
    } else {
        cure = "there is no good version, so it starts afresh";
        // Removed only if a copy lies aside; otherwise it stays, as it's the only one.
        if (!aside.empty())
            fs::remove(path, error);
        if (!spareAside.empty())
            fs::remove(spare, error);
    }
    logLine("%s %s; %s.", path.c_str(), fate.c_str(), cure);
    return taken != nullptr;
}
