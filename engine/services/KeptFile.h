#pragma once

#include <functional>
#include <string>

// Files that the player can't get back: each is kept twice, the second time as "NAME.good".

bool writeKeptFile(const std::string& path, const std::string& content);

/// Offers the file to `take`, which says whether it reads. One that doesn't is set aside as "NAME.damaged-1", and the
/// last good version takes its place. False when nothing was taken; a missing file is a fresh start.
bool readKeptFile(const std::string& path, const std::function<bool(const std::string& content)>& take);
