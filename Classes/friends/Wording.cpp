/*
 * Composes texts from stored terms.
 */
#include "friends/Wording.h"

#include "core/Format.h"
#include "data/Terms.h"

std::string termWithName(const std::string& key, const std::string& name)
{
    return filled(term(key), {{"{{name}}", name}});
}

// Both ends are included: stem "help_" from 1 to 3 joins help_1, help_2 and help_3.
std::string termLines(const std::string& stem, int first, int last)
{
    std::string lines = term(stem + std::to_string(first));
    for (int line = first + 1; line <= last; ++line)
        lines += "\n" + term(stem + std::to_string(line));
    return lines;
}
