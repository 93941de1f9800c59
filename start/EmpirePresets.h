#pragma once

#include <string>

class World;

/// Makes another empire of the veteran, before anybody signs in, to see the screens as that one would. "cadet" is just
/// founded, without the tutorial; "newcomer" owns as little, but has the level that opens every feature; "magnate" and
/// its rivals have the widest names and the figures of a late game. False for any other name than these and "veteran".
bool takePreset(World& world, const std::string& name);
