/*
 * Packs named contents into a zip archive and returns its bytes, or an empty string when no
 * temporary file can be had.
 */
#include "practice/world/Package.h"

#include "practice/shared/WebPages.h"

#include <minizip/zip.h>

#include <cstdio>
#include <memory>

std::string makePackage(const std::map<std::string, std::string>& files)
{
    // The file has no name to clean up and vanishes when closed, so it must stay open until its
    // content has been read back.
    const std::unique_ptr<FILE, int (*)(FILE*)> nameless(std::tmpfile(), &std::fclose);
    if (!nameless)
        return "";
    const std::string path = "/proc/self/fd/" + std::to_string(fileno(nameless.get()));
    zipFile package = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (const auto& [name, content] : files) {
        zipOpenNewFileInZip64(package, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                              Z_DEFAULT_COMPRESSION, 0);
        zipWriteInFileInZip(package, content.data(), static_cast<unsigned>(content.size()));
        zipCloseFileInZip(package);
    }
    // Closing writes the archive's central directory; read any earlier, the zip would be
    // incomplete.
    zipClose(package, nullptr);
    return contentOf(path);
}
