#pragma once

#include <json/json.h>

#include <optional>
#include <string>

/// None for a text that is no JSON, or is nested too deeply; `errors` then says what is wrong with it.
std::optional<Json::Value> parseJson(const std::string& text, std::string* errors = nullptr);
