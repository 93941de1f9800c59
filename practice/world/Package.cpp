#include "practice/world/Package.h"

#include <minizip/zip.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include <unistd.h>

std::string makePackage(const std::map<std::string, std::string>& files)
{
    std::string path = (std::filesystem::temp_directory_path() / "packageXXXXXX").string();
    const int place = mkstemp(path.data());
    if (place < 0)
        return "";
    close(place);

    zipFile package = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (const auto& [name, content] : files) {
        zipOpenNewFileInZip64(package, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED,
                              Z_DEFAULT_COMPRESSION, 0);
        zipWriteInFileInZip(package, content.data(), static_cast<unsigned>(content.size()));
        zipCloseFileInZip(package);
    }
    zipClose(package, nullptr);

    std::ifstream file(path, std::ios::binary);
    std::ostringstream content;
    content << file.rdbuf();
    std::filesystem::remove(path);
    return content.str();
}
