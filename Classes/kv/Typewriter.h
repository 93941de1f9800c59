#pragma once

#include <algorithm>
#include <string>
#include <string_view>

/// Shared by the two typewriters, the tween and the label handler.
namespace typewriter
{
inline bool beginsCharacter(char byte)
{
    return (byte & 0xc0) != 0x80;
}

inline int countCharacters(std::string_view text)
{
    return static_cast<int>(std::ranges::count_if(text, beginsCharacter));
}

/// The text to type into a label that shows `shown`: one caught in the middle of `whole` starts that over.
inline std::string textToType(const std::string& shown, const std::string& whole)
{
    const bool halfTyped = shown.ends_with('_') && whole.size() >= shown.size() &&
                           whole.starts_with(std::string_view(shown).substr(0, shown.size() - 1));
    return halfTyped ? whole : shown;
}
} // namespace typewriter
