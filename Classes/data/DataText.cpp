/*
 * Reads numbers and entries out of XML nodes. Integer fields and numeric keys go through the same
 * readNumber, so a key matches exactly when its field would read as that number.
 */
#include "data/DataText.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <limits>

static int readNumber(const char* text)
{
    // A long may be wider than an int: 3000000000 becomes 2147483647 here, where a plain cast
    // would change its sign.
    constexpr long kLowest = std::numeric_limits<int>::min(), kHighest = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(std::strtol(text, nullptr, 10), kLowest, kHighest));
}

int DataText::number() const
{
    return readNumber(c_str());
}

double DataText::real() const
{
    return std::strtod(c_str(), nullptr);
}

DataText textOf(const pugi::xml_node& record, const std::string& field)
{
    // Pugixml gives an empty string for a missing record too, so this test is what keeps the two
    // cases apart.
    return record ? DataText(record.child_value(field.c_str())) : DataText();
}

int numberOf(const pugi::xml_node& record, const std::string& field)
{
    return readNumber(record.child_value(field.c_str()));
}

pugi::xml_node childAt(const pugi::xml_node& list, const char* name, int n)
{
    // Without this a negative position would skip the loop below and return the first child.
    if (n < 0)
        return {};
    pugi::xml_node child = list.child(name);
    while (child && n-- > 0)
        child = child.next_sibling(name);
    return child;
}

int countChildren(const pugi::xml_node& list, const char* name)
{
    const auto children = list.children(name);
    return static_cast<int>(std::distance(children.begin(), children.end()));
}

pugi::xml_node childByKey(const pugi::xml_node& list, const char* name, const char* key, int value)
{
    // A key written "07" matches 7, and a missing key reads as 0.
    for (const pugi::xml_node& child : list.children(name))
        if (readNumber(child.child_value(key)) == value)
            return child;
    return {};
}

pugi::xml_node childByKey(const pugi::xml_node& list, const char* name, const char* key, const std::string& value)
{
    for (const pugi::xml_node& child : list.children(name))
        if (value == child.child_value(key))
            return child;
    return {};
}
