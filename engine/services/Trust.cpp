#include "engine/services/Trust.h"

#include "engine/services/Files.h"

#include <curl/curl.h>

#include <utility>

/// The certificates, and their file; none when it can't be written.
static std::string authorities, authoritiesFile;

void setAuthorities(std::string certificates)
{
    authorities = std::move(certificates);
    const std::string file = files().writablePath() + "authorities.pem";
    const bool isKept = files().read(file) == authorities || files().write(file, authorities);
    authoritiesFile = isKept ? file : "";
}

static bool isOnThisMachine(const std::string& address)
{
    const size_t scheme = address.find("//");
    const size_t start = scheme == std::string::npos ? 0 : scheme + 2;
    const std::string host = address.substr(start, address.find_first_of(":/?", start) - start);
    return host == "127.0.0.1" || host == "localhost";
}

void beginTransfer(void* curl, const std::string& address)
{
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    if (isOnThisMachine(address))
        curl_easy_setopt(curl, CURLOPT_PROXY, "");
    if (authorities.empty())
        return;
    // The library remembers what it has read only of a file alone. A text, or a folder beside it, it reads for each
    // request anew, which takes a phone a tenth of a second.
    if (!authoritiesFile.empty()) {
        curl_easy_setopt(curl, CURLOPT_CAINFO, authoritiesFile.c_str());
        curl_easy_setopt(curl, CURLOPT_CAPATH, nullptr);
        return;
    }
    curl_blob blob{authorities.data(), authorities.size(), CURL_BLOB_NOCOPY};
    curl_easy_setopt(curl, CURLOPT_CAINFO_BLOB, &blob);
}
