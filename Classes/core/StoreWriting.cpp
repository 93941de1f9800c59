/*
 * Changes the shape of the state store, where setStore only overwrites: makes missing paths, hands
 * out lists for changing and filters them.
 */
#include "core/StoreWriting.h"

#include <charconv>
#include <ranges>

namespace
{
Json::Value& enter(Json::Value& value, const std::string& key)
{
    // On an empty tree, "a.b" first makes "a" as null, which becomes an object when "b" is
    // entered. A list without the index asked for is replaced by an object, entries and all.
    unsigned index = 0;
    const auto [rest, error] = std::from_chars(key.data(), key.data() + key.size(), index);
    if (value.isArray() && error == std::errc() && rest == key.data() + key.size() && index < value.size())
        return value[index];
    if (!value.isObject())
        value = Json::objectValue;
    return value[key];
}
} // namespace

void putStore(const std::string& path, const Json::Value& value)
{
    Json::Value copy = value; // it may lie in what is about to be replaced
    Json::Value* place = &storeTree();
    for (const auto key : std::views::split(path, '.'))
        place = &enter(*place, {key.begin(), key.end()});
    *place = std::move(copy);
}

Json::Value* storedList(const std::string& path)
{
    const JsonView list = JsonView(storeTree())(path);
    return list.isList() ? const_cast<Json::Value*>(&list.json()) : nullptr;
}

void eraseFromStoredList(const std::string& path, const char* field, int64_t value)
{
    Json::Value kept = Json::arrayValue;
    // Entries without the field read as 0 and go when value is 0.
    for (const JsonView entry : store(path))
        if (entry.at(field).number() != value)
            kept.append(entry.json());
    setStore(path, kept);
}
