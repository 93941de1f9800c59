#pragma once

#include <functional>
#include <string>
#include <vector>

/// Cuts a text into lines of a greatest width; 0 cuts only where the text itself does.
///
/// Latin, Cyrillic and Korean texts break between words, Chinese and Japanese ones between characters, but never
/// before a closing sign or after an opening one. "\n" and "\r\n" are one break each.
std::vector<std::u32string> brokenIntoLines(const std::u32string& text, float width,
                                            const std::function<float(char32_t)>& advance);

/// The same, but in a few lines the last one takes at least this share of the width, where it can without one more: a
/// single word below the others looks lost. With a share of 1 all are about equally long.
std::vector<std::u32string> brokenEvenly(const std::u32string& text, float width, float leastShare,
                                         const std::function<float(char32_t)>& advance);
