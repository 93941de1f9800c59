#pragma once

#include <json/value.h>

#include <string>

/// A property list (".plist", XML) as a tree of values; null and one log line when it can't be read.
Json::Value readPropertyList(const std::string& name);

/// A number of a dictionary, also when it is written as text; the fallback when it is missing.
float listNumber(const Json::Value& dictionary, const char* key, float fallback = 0);
