#include "engine/services/Trust.h"

#include <curl/curl.h>

#include <utility>

static std::string authorities;

void setAuthorities(std::string certificates)
{
    authorities = std::move(certificates);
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
    curl_blob blob{authorities.data(), authorities.size(), CURL_BLOB_NOCOPY};
    curl_easy_setopt(curl, CURLOPT_CAINFO_BLOB, &blob);
}
