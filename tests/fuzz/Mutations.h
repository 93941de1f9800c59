#pragma once

#include <json/json.h>

#include <random>
#include <string>
#include <vector>

using Chance = std::mt19937;

/// A whole number from 0 to below this one.
size_t below(size_t end, Chance& chance);

/// Changes a few bytes, numbers or pieces; `others` lend some of theirs.
std::string mutated(std::string text, const std::vector<std::string>& others, Chance& chance);
/// Stays XML: elements and attributes go, come twice, move in from others or get odd values.
std::string mutatedXml(const std::string& text, const std::vector<std::string>& others, Chance& chance);
/// Stays JSON: some of its values become others, or of another kind.
Json::Value mutated(Json::Value json, Chance& chance);
