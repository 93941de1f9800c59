#include "engine/services/ParseJson.h"

#include <algorithm>

namespace
{
/// Two bytes of text can become a hundred of memory. Commas and brackets in texts count too, which does no harm.
bool unfoldsTooFar(const std::string& text)
{
    constexpr ptrdiff_t kMostValues = 500'000;
    ptrdiff_t values = 0;
    for (const char separator : {',', '[', '{'})
        values += std::count(text.begin(), text.end(), separator);
    return values > kMostValues;
}
} // namespace

std::optional<Json::Value> parseJson(const std::string& text, std::string* errors, bool isOurs)
{
    if (!isOurs && unfoldsTooFar(text)) {
        if (errors)
            *errors = "It holds too many values.";
        return std::nullopt;
    }
    Json::Reader reader;
    try {
        if (Json::Value value; reader.parse(text.data(), text.data() + text.size(), value, false))
            return value;
    } catch (const Json::Exception&) { // nested too deeply
    }
    if (errors)
        *errors = reader.getFormattedErrorMessages();
    return std::nullopt;
}
