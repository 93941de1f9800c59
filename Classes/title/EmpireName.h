#pragma once

#include <string>
#include <string_view>

/// The first rule that a name for an empire breaks.
enum class NameFault { None, Character, TooLong, TooShort, Abuse };

NameFault checkEmpireName(const std::string& name);

/// The code points of a text. A byte that can't be read gives U+FFFD, which no name may hold.
std::u32string UTF8toUCS2(std::string_view text);
