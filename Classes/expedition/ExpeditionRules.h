#pragma once

#include "core/Store.h"

#include <pugixml.hpp>

namespace expedition
{
enum Status { kIdle, kRunning, kEnded };
enum class AreaState { Possible, Progress, End, Impossible, Invisible };

inline constexpr int kMostHeroes = 3;
/// A special area opens when it is charted whole; its progress counts tenths of a percent.
inline constexpr int kCharted = 1000;
inline constexpr const char* kLeftTime = "C02201.exped_info.left_time";

/// The player's one expedition, as stored.
inline JsonView current()
{
    return store("C02201.exped_info");
}

inline bool isUnderWay(int status)
{
    return status == kRunning || status == kEnded;
}

bool isSpecial(const pugi::xml_node& area);
int chartedOf(const pugi::xml_node& area, const JsonView& expedition);
AreaState stateOf(const pugi::xml_node& area, const JsonView& expedition);
/// The ring that closes in on a special area as it is charted.
float searchRingScale(int charted);

std::string nameOf(const pugi::xml_node& area);
/// The file of "image_1" or "image_2"; empty when there is none.
std::string pictureOf(const pugi::xml_node& area, const char* field);

int64_t forecastSeconds(const pugi::xml_node& area, int percentSaved);
/// A share of what the player's level asks beyond the one before it, in the table `leveldata`.
int64_t forecastExperience(const pugi::xml_node& area, const pugi::xml_node& levels, int level, int percentMore);
} // namespace expedition
