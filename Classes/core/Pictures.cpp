/*
 * Downloads pictures and either hands them over as textures or keeps their bytes in the writable
 * folder. Both ways go through the same decoding, which accepts only a successful reply with
 * status 200. For a kept picture startOver comes first, tying the name to its address and emptying
 * the file, and keep then fills it.
 */
#include "core/Pictures.h"

#include "engine/drawing/Texture.h"
#include "engine/services/Downloads.h"
#include "engine/services/Files.h"
#include "engine/services/Settings.h"

#include <filesystem>

namespace
{
Texture* decoded(const std::string& address, const HttpResponse& response)
{
    constexpr int kWhole = 200;
    return response.succeeded && response.status == kWhole ? textures().fromBytes(address, response.body) : nullptr;
}

bool write(const std::string& name, const std::string& address, const HttpResponse& response)
{
    // Decoding is the test that the body is a picture; when it fails, the file stays as it was.
    if (!decoded(address, response))
        return false;
    // The texture was needed for the test only.
    textures().drop(address);
    if (!files().write(pictures::pathOf(name), response.body))
        return false;
    // A texture loaded from the former file must not outlive it under the same path.
    textures().drop(pictures::pathOf(name));
    return true;
}
} // namespace

void pictures::fetch(const std::string& address, const Callback<Texture*>& arrived)
{
    download(address, {arrived.target(), [=](const HttpResponse& response) { arrived(decoded(address, response)); }});
}

void pictures::keep(const std::string& name, const std::string& address, const Callback<bool>& done)
{
    download(address, {done.target(), [=](const HttpResponse& response) { done(write(name, address, response)); }});
}

void pictures::startOver(const std::string& name, const std::string& address)
{
    files().write(pathOf(name), "");
    settings().setText(name, address);
}

bool pictures::isFrom(const std::string& name, const std::string& address)
{
    // True also for the empty file that startOver leaves; isKept tells whether anything has
    // arrived in it.
    return settings().text(name) == address && files().exists(pathOf(name));
}

bool pictures::isKept(const std::string& name)
{
    std::error_code missing;
    // With an error code a missing file doesn't throw.
    const auto size = std::filesystem::file_size(pathOf(name), missing);
    return !missing && size > 0;
}

std::string pictures::pathOf(const std::string& name)
{
    return files().writablePath() + name;
}
