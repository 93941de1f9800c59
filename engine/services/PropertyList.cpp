/*
 * Turns the XML tree of a property list into JSON values and picks numbers out of such a tree. The
 * conversion starts at the first element inside the root and goes down through dictionaries and
 * arrays, so the result mirrors the file. Numbers become doubles, and an element without a rule of
 * its own becomes a text.
 */
#include "engine/services/PropertyList.h"

#include "engine/services/Log.h"
#include "engine/services/ParseXml.h"

#include <cmath>
#include <cstdlib>
#include <cstring>

namespace
{
// Dictionaries and arrays this far down are no longer entered and become texts, which bounds the
// recursion.
constexpr int kDeepest = 32;

Json::Value valueOf(const pugi::xml_node& node, int depth = 0)
{
    const char* kind = node.name();
    if (std::strcmp(kind, "dict") == 0 && depth < kDeepest) {
        Json::Value dictionary(Json::objectValue);
        // A key "width" followed by a real of 12.5 gives 12.5 under "width"; of two equal keys the
        // later wins.
        for (pugi::xml_node key = node.child("key"); key; key = key.next_sibling("key"))
            dictionary[key.child_value()] = valueOf(key.next_sibling(), depth + 1);
        return dictionary;
    }
    if (std::strcmp(kind, "array") == 0 && depth < kDeepest) {
        Json::Value array(Json::arrayValue);
        for (const pugi::xml_node& element : node.children())
            array.append(valueOf(element, depth + 1));
        return array;
    }
    if (std::strcmp(kind, "integer") == 0 || std::strcmp(kind, "real") == 0)
        return std::strtod(node.child_value(), nullptr);
    if (std::strcmp(kind, "true") == 0 || std::strcmp(kind, "false") == 0)
        return *kind == 't';
    return node.child_value();
}
} // namespace

Json::Value readPropertyList(const std::string& name)
{
    pugi::xml_document document;
    if (!readXml(document, name)) {
        logLine("Property list %s can't be read", name.c_str());
        return {};
    }
    return valueOf(document.child("plist").first_child());
}

float listNumber(const Json::Value& dictionary, const char* key, float fallback)
{
    if (!dictionary.isObject() || !dictionary.isMember(key))
        return fallback;
    const Json::Value& value = dictionary[key];
    const double number = value.isNumeric()  ? value.asDouble()
                          : value.isString() ? std::strtod(value.asCString(), nullptr)
                                             : fallback;
    // `strtod` also reads "nan" and "inf", which must not reach the caller.
    return std::isfinite(number) ? static_cast<float>(number) : fallback;
}
