#include "engine/services/Settings.h"

#include "engine/services/Files.h"
#include "engine/services/KeptFile.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"

#include <charconv>
#include <json/json.h>
#include <map>
#include <memory>
#include <optional>

namespace
{
using Values = std::map<std::string, std::string>;

/// Every value is kept as a text, so what was stored as a number also reads as a text and the other way round.
struct Store {
    Values values;
    std::optional<std::string> folder; // that they were read from
    bool changed = false;
};

Store& store()
{
    static Store instance;
    return instance;
}

/// The settings belong to the writable folder: they are read on first use, and again when it changes.
Values& values()
{
    if (store().folder != files().writablePath())
        settings().load();
    return store().values;
}

std::string filePath()
{
    return files().writablePath() + "settings.json";
}

Values parse(const std::string& text)
{
    const Json::Value root = parseJson(text, nullptr, true).value_or(Json::nullValue);
    Values values;
    if (!root.isObject())
        return values;
    for (auto member = root.begin(); member != root.end(); ++member)
        if (member->isString())
            values[member.name()] = member->asString();
    return values;
}
} // namespace

Settings& settings()
{
    static Settings instance;
    return instance;
}

void Settings::load()
{
    store() = {{}, files().writablePath(), false};
    if (files().writablePath().empty())
        return;
    readKeptFile(filePath(), [](const std::string& text) {
        store().values = parse(text);
        return !store().values.empty(); // the game never stores none
    });
}

bool Settings::flush()
{
    values();
    if (!store().changed || files().writablePath().empty())
        return true;
    Json::Value root(Json::objectValue);
    for (const auto& [key, value] : store().values)
        root[key] = value;
    Json::StreamWriterBuilder builder;
    builder["indentation"] = "  ";
    builder["emitUTF8"] = true; // bytes stay as they are, also those of a text cut in the middle of a character
    if (writeKeptFile(filePath(), Json::writeString(builder, root)))
        store().changed = false;
    else
        logLine("The settings can't be stored; trying again at the next change.");
    return !store().changed;
}

std::string Settings::text(const std::string& key, const std::string& fallback) const
{
    const auto value = values().find(key);
    return value == values().end() ? fallback : value->second;
}

int Settings::number(const std::string& key, int fallback) const
{
    const std::string value = text(key);
    int number = 0;
    const auto result = std::from_chars(value.data(), value.data() + value.size(), number);
    return result.ec == std::errc() ? number : fallback;
}

bool Settings::flag(const std::string& key, bool fallback) const
{
    return number(key, fallback) != 0;
}

void Settings::setText(const std::string& key, const std::string& value)
{
    const auto [place, added] = values().try_emplace(key, value);
    if (!added && place->second == value)
        return;
    place->second = value;
    store().changed = true;
}

void Settings::setNumber(const std::string& key, int value)
{
    setText(key, std::to_string(value));
}

void Settings::setFlag(const std::string& key, bool value)
{
    setNumber(key, value);
}

void Settings::remove(const std::string& key)
{
    if (values().erase(key) > 0)
        store().changed = true;
}

/// The system tells it, and on a phone the activity; SDL would ask an activity of its own there.
std::string deviceLanguage()
{
    const auto isLetter = [](char c) { return c >= 'a' && c <= 'z'; };
    for (const char* name : {"LANGUAGE", "LC_ALL", "LANG"}) {
        const std::string value = std::getenv(name) ? std::getenv(name) : "";
        if (value.size() >= 2 && isLetter(value[0]) && isLetter(value[1]) && !isLetter(value.c_str()[2]))
            return value.substr(0, 2);
    }
    return "en";
}
