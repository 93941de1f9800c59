#pragma once

#include <json/json.h>

#include <cstdint>

class Empire;

/// Those on duty and those in reserve live in slots of their own.
int livingIn(Empire& empire, bool reserve);
/// Removes a hero from a list and gives the record; null when it isn't there.
Json::Value takeHero(Json::Value& list, int64_t id);
