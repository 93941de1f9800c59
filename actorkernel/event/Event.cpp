/*
 * Turns an event into one line of JSON and such a line back into an event. Writing and reading
 * both walk nested lists and maps by recursion: the function for a single value calls those for
 * lists and maps, which call it for what they hold. A value with no counterpart on the other side
 * comes back empty and its container skips it, so the rest still goes through.
 */
#include "actorkernel/event/Event.h"

#include "actorkernel/Process.h"

#include <json/json.h>

#include <optional>

namespace pelmo::kernel::event
{
namespace
{
std::optional<Json::Value> write_value(const boost::any& value);

/// A list or map with nothing to write stays null.
Json::Value write_map(const Map& map)
{
    Json::Value object;
    for (const auto& [key, value] : map)
        if (const auto json = write_value(value))
            object[key] = *json;
    return object;
}

Json::Value write_list(const List& list)
{
    // A skipped element leaves no gap: an int 1, a bool and an int 3 become [1,3].
    Json::Value array;
    for (const boost::any& value : list)
        if (const auto json = write_value(value))
            array.append(*json);
    return array;
}

std::optional<Json::Value> write_value(const boost::any& value)
{
    // A pointer cast matches the stored type exactly and gives null for another, so a const char*
    // or a float falls through to the end.
    if (const auto* text = boost::any_cast<std::string>(&value))
        return *text;
    if (const auto* number = boost::any_cast<int>(&value))
        return *number;
    if (const auto* number = boost::any_cast<unsigned>(&value))
        return *number;
    if (const auto* number = boost::any_cast<double>(&value))
        return *number;
    if (const auto* number = boost::any_cast<unsigned long long>(&value))
        return static_cast<Json::UInt64>(*number);
    if (const auto* list = boost::any_cast<List_Ptr>(&value); list && *list)
        return write_list(**list);
    if (const auto* map = boost::any_cast<Map_Ptr>(&value); map && *map)
        return write_map(**map);
    return std::nullopt;
}

boost::any read_value(const Json::Value& json);

// Entries go into the given map, which must not be null: a key that it has is overwritten, the
// others stay.
Map_Ptr read_map(const Json::Value& object, Map_Ptr map)
{
    for (auto member = object.begin(); member != object.end(); ++member)
        if (boost::any value = read_value(*member); !value.empty())
            (*map)[member.name()] = std::move(value);
    return map;
}

List_Ptr read_list(const Json::Value& array)
{
    auto list = boost::make_shared<List>();
    for (const Json::Value& element : array)
        if (boost::any value = read_value(element); !value.empty())
            list->push_back(std::move(value));
    return list;
}

/// Empty for null, truth values and integers beyond 32 bits.
boost::any read_value(const Json::Value& json)
{
    switch (json.type()) {
    case Json::intValue:
    case Json::uintValue:
        // The first kind that fits wins: 5 comes back as int even if it was written from an
        // unsigned, 3000000000 as unsigned, 5000000000 as nothing.
        return json.isInt() ? boost::any(json.asInt()) : json.isUInt() ? boost::any(json.asUInt()) : boost::any();
    case Json::realValue:
        return json.asDouble();
    case Json::stringValue:
        return json.asString();
    case Json::arrayValue:
        return read_list(json);
    case Json::objectValue:
        return read_map(json, make_data());
    default:
        return {};
    }
}

/// As much of the line's object as could be read; null when it holds none.
Json::Value read_root(const std::string& line)
{
    Json::Value root;
    try {
        Json::Reader().parse(line, root, false);
    } catch (const Json::Exception&) { // nested too deeply
        return {};
    }
    return root.isObject() ? root : Json::Value();
}

std::string text_of(const Json::Value& json)
{
    return json.isString() ? json.asString() : "";
}
} // namespace

Event::Event(std::string type, std::string name, Map_Ptr data)
    : mType(std::move(type)), mName(std::move(name)), mData(std::move(data))
{
}

std::string Event::serialize() const
{
    Json::Value root;
    root["type"] = mType;
    root["name"] = mName;
    root["data"] = write_map(*mData);
    Json::StreamWriterBuilder compact;
    // Without indentation the writer adds no line breaks, and those inside texts are escaped, so
    // the one appended at the end is the only one.
    compact["indentation"] = "";
    compact["emitUTF8"] = true;
    return Json::writeString(compact, root) + "\n";
}

void Event::deserialize(const std::string& line)
{
    const Json::Value root = read_root(line);
    // A missing type or name becomes empty, whereas data is merged into the map that copies of
    // this event share.
    mType = text_of(root["type"]);
    mName = text_of(root["name"]);
    if (root["data"].isObject())
        read_map(root["data"], mData);
    trace(serialize());
}

} // namespace pelmo::kernel::event
