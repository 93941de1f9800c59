/*
 * Reads the state store, one JSON tree, by dotted paths and through views that never fail. A
 * JsonView points into a tree or at nothing; every reading goes through json(), which puts a
 * shared null value in place of nothing, so lookups can be chained without checks. Figures pass
 * through the bounds below before they are handed out, ids mostly as they are. setStore overwrites
 * in place what a path leads to.
 */
#include "core/Store.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace
{
const Json::Value kNothing;

/// Follows "a.b.c" as far as it goes; null where a member is missing or no object holds it.
const Json::Value* follow(const Json::Value* value, std::string_view path)
{
    // For "a.b", start goes 0, 2, 4 and the loop ends past the length 3. A trailing dot still asks
    // for a member with an empty name.
    size_t start = 0;
    while (value && start <= path.size()) {
        size_t end = path.find('.', start);
        if (end == path.npos)
            end = path.size();
        if (value->isObject())
            value = value->find(path.data() + start, path.data() + end);
        else if (value->isArray()) {
            // The whole part has to be an index that the list has: "2x", "-1" and one past the end
            // give null.
            unsigned index = 0;
            auto [rest, error] = std::from_chars(path.data() + start, path.data() + end, index);
            value =
                error == std::errc() && rest == path.data() + end && index < value->size() ? &(*value)[index] : nullptr;
        } else
            return nullptr;
        start = end + 1;
    }
    return value;
}

/// No figure of the game comes near it, and a few of them can be added without overflow.
constexpr int64_t kLargestNumber = (int64_t{1} << 60) - 1;

int64_t bounded(int64_t number)
{
    return std::clamp(number, -kLargestNumber, kLargestNumber);
}

double bounded(double number)
{
    // As a double this rounds up to 2^60, which still fits an int64_t. NaN has to go first, since
    // clamp would let it through and its conversion to an integer is undefined.
    constexpr auto kLargest = static_cast<double>(kLargestNumber);
    return std::isnan(number) ? 0 : std::clamp(number, -kLargest, kLargest);
}
} // namespace

const Json::Value& JsonView::json() const
{
    return mValue ? *mValue : kNothing;
}

JsonView JsonView::operator()(std::string_view path) const
{
    const Json::Value* found = follow(&json(), path);
    return found ? JsonView(*found) : JsonView();
}

JsonView JsonView::at(const std::string& key) const
{
    // Unlike a path, the key is taken whole, dots included. JsonCpp's find must not be asked of a
    // list or text.
    if (!json().isObject())
        return {};
    const Json::Value* found = json().find(key.data(), key.data() + key.size());
    return found ? JsonView(*found) : JsonView();
}

JsonView JsonView::at(int index) const
{
    if (!json().isArray() || index < 0 || index >= static_cast<int>(json().size()))
        return {};
    return JsonView(json()[index]);
}

int64_t JsonView::number() const
{
    return bounded(id());
}

int64_t JsonView::id() const
{
    const Json::Value& value = json();
    switch (value.type()) {
    case Json::intValue:
    case Json::uintValue:
    case Json::realValue:
        // Whole numbers within int64_t stay exact. Others go through a bounded double and lose
        // their fraction: 3.7 gives 3.
        return value.isInt64() ? value.asInt64() : static_cast<int64_t>(bounded(value.asDouble()));
    case Json::booleanValue:
        return value.asBool();
    case Json::stringValue:
        // Leading digits count and the rest is dropped: "12ab" gives 12.
        return std::strtoll(value.asCString(), nullptr, 10);
    default:
        return 0;
    }
}

double JsonView::real() const
{
    const Json::Value& value = json();
    if (value.isString())
        return bounded(std::strtod(value.asCString(), nullptr));
    return value.isNumeric() || value.isBool() ? bounded(value.asDouble()) : 0.0;
}

std::string JsonView::text() const
{
    const Json::Value& value = json();
    // asString throws for a list or an object, so these read as an empty text.
    return value.isString() || value.isNumeric() || value.isBool() ? value.asString() : std::string();
}

int JsonView::size() const
{
    return json().isArray() || json().isObject() ? static_cast<int>(json().size()) : 0;
}

bool JsonView::empty() const
{
    return json().isNull() || ((json().isArray() || json().isObject()) && json().empty());
}

bool JsonView::has(const std::string& key) const
{
    return json().isObject() && json().isMember(key);
}

JsonView::Iterator JsonView::begin() const
{
    // For a text or a number both ends come from kNothing, so a loop over it runs zero times.
    return Iterator(json().isArray() || json().isObject() ? json().begin() : kNothing.begin());
}

JsonView::Iterator JsonView::end() const
{
    return Iterator(json().isArray() || json().isObject() ? json().end() : kNothing.end());
}

JsonView store(std::string_view path)
{
    return JsonView(storeTree())(path);
}

void setStore(const std::string& path, const Json::Value& value)
{
    // Views of members of the old value dangle after this.
    if (const Json::Value* found = follow(&storeTree(), path))
        const_cast<Json::Value&>(*found) = value;
}

Json::Value& storeTree()
{
    static Json::Value instance(Json::objectValue);
    return instance;
}

int indexOfId(const JsonView& list, int64_t id)
{
    for (int index = 0; const JsonView entry : list) {
        // An entry without an id reads as 0, so a search for 0 finds the first such entry.
        if (entry.at("id").id() == id)
            return index;
        ++index;
    }
    return -1;
}

JsonView entryWithId(const JsonView& list, int64_t id)
{
    for (const JsonView entry : list)
        if (entry.at("id").id() == id)
            return entry;
    return {};
}
