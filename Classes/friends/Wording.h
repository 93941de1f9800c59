#pragma once

#include <string>

/// A text with its "{{name}}" filled in.
std::string termWithName(const std::string& key, const std::string& name);
/// Numbered texts, one a line.
std::string termLines(const std::string& stem, int first, int last);
