#pragma once

#include <string>
#include <string_view>

/// What is wrong with a name for an empire; the first rule that it breaks.
enum class NameFault { None, Character, TooLong, TooShort, Abuse };

NameFault checkEmpireName(const std::string& name);

/// The code points of a text. A byte that can't be read gives U+FFFD, which no name may hold.
std::u32string UTF8toUCS2(std::string_view text);
