#pragma once

#include <functional>
#include <string>

// JSON files that the player can't get back: each is kept twice, the second time as "NAME.good", and ends in a checksum
// that stands in a comment. One without it, from an earlier version or a developer's hand, counts as sound.

/// False when it can't be stored: the next start finds what was there before.
bool writeKeptFile(const std::string& path, const std::string& content);

/// Offers the file to `take`, which says whether it reads and holds what every file of its kind does. For one that
/// doesn't, is missing or doesn't match its checksum, the last good version steps in; a copy of it stays as
/// "NAME.damaged-1". Where neither matches, the first that can be taken is. False when nothing was taken; only where
/// both are missing it's a fresh start.
bool readKeptFile(const std::string& path, const std::function<bool(const std::string& content)>& take);
