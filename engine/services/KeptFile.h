#pragma once

#include <functional>
#include <string>

// Files that the player can't get back: each is kept twice, the second time as "NAME.good".

bool writeKeptFile(const std::string& path, const std::string& content);

/// Offers the file to `take`, which says whether it reads and holds what every file of its kind does. For one that
/// doesn't, or is missing, the last good version steps in; a copy of it stays as "NAME.damaged-1". False when nothing
/// was taken; only where both are missing it's a fresh start.
bool readKeptFile(const std::string& path, const std::function<bool(const std::string& content)>& take);
