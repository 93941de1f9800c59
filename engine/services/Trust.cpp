#include "engine/services/Trust.h"

#include <curl/curl.h>

#include <utility>

static std::string authorities;

void setAuthorities(std::string certificates)
{
    authorities = std::move(certificates);
}

void trustAuthorities(void* curl)
{
    if (authorities.empty())
        return;
    curl_blob blob{authorities.data(), authorities.size(), CURL_BLOB_NOCOPY};
    curl_easy_setopt(curl, CURLOPT_CAINFO_BLOB, &blob);
}
