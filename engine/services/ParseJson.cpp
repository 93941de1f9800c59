#include "engine/services/ParseJson.h"

std::optional<Json::Value> parseJson(const std::string& text, std::string* errors)
{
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
