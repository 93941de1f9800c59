#pragma once

#include "practice/world/World.h"

/// Files and pages of one feature, which have no reply around them. Each is known by how its path ends
/// ("/community.html", ".tsv") or by a folder on its path ("/portraits/"); the longest that fits is asked.
class WebPages
{
public:
    /// An empty content is "not found".
    using Page = std::function<std::string(World& world, const PracticeRequest& request)>;
    WebPages(std::initializer_list<std::pair<const char*, Page>> pages);
    /// Null when no feature serves this path.
    static const Page* at(const std::string& path);
};

/// The bytes of a file; none when it can't be read.
std::string contentOf(const std::string& path);
