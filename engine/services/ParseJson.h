#pragma once

#include <json/json.h>

#include <optional>
#include <string>

/// None for a text that is no JSON, is nested too deeply or holds too many values, unless it `isOurs`; `errors` then
/// says what is wrong with it.
std::optional<Json::Value> parseJson(const std::string& text, std::string* errors = nullptr, bool isOurs = false);
