#pragma once

#include <string>

/// Letters change in some scripts with what stands beside them, and some run to the left. Both steps leave other texts
/// as they are.

/// Arabic letters joined to their neighbours, and the Hindi vowel that is spoken after its consonant but stands before.
std::u32string joined(const std::u32string& text);
/// One line in the order in which it stands from left to right.
std::u32string leftToRight(const std::u32string& line);
