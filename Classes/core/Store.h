#pragma once

#include <json/json.h>

#include <cstdint>
#include <string>
#include <string_view>

/// A light, tolerant view of any JSON: what is missing or of another kind reads as 0, "" or empty, and digits in a
/// text count as a number. Not held beyond the handler that asked for it.
class JsonView
{
public:
    class Iterator;

    JsonView() = default;
    JsonView(const Json::Value& value) : mValue(&value) {}
    JsonView(Json::Value&&) = delete;

    /// A member, or a member of a member: view("user.credit").
    JsonView operator()(std::string_view path) const;
    JsonView at(const std::string& key) const;
    JsonView at(int index) const;
    JsonView at(const char* key) const { return at(std::string(key)); }

    /// A figure, kept so small that a few of them can be added.
    int64_t number() const;
    /// An id, whole: those of accounts are longer than any figure.
    int64_t id() const;
    int integer() const { return static_cast<int>(number()); }
    double real() const;
    std::string text() const;
    bool flag() const { return number() != 0; }

    int size() const;
    /// Missing, null, or an empty list or object (an empty text or 0 is a value).
    bool empty() const;
    bool exists() const { return !json().isNull(); }
    bool isList() const { return json().isArray(); }
    bool isObject() const { return json().isObject(); }
    bool isText() const { return json().isString(); }
    bool has(const std::string& key) const;

    const Json::Value& json() const;

    Iterator begin() const;
    Iterator end() const;

private:
    const Json::Value* mValue = nullptr;
};

/// Walks the entries of a list or the members of an object.
class JsonView::Iterator
{
public:
    explicit Iterator(Json::Value::const_iterator position) : mPosition(position) {}
    JsonView operator*() const { return JsonView(*mPosition); }
    Iterator& operator++()
    {
        ++mPosition;
        return *this;
    }
    bool operator!=(const Iterator& other) const { return mPosition != other.mPosition; }

private:
    Json::Value::const_iterator mPosition;
};

/// Looks into the state store's tree: store("info.user.credit").number().
JsonView store(std::string_view path);

/// Writes a value that exists already; a missing path stays missing. Countdowns and counters use it.
void setStore(const std::string& path, const Json::Value& value);

/// The whole tree, for the few places that add to it.
Json::Value& storeTree();

/// The first entry of a list with this "id": its position or -1, and itself or nothing.
int indexOfId(const JsonView& list, int64_t id);
JsonView entryWithId(const JsonView& list, int64_t id);
