#pragma once

#include "core/ExchangeSort.h"
#include "core/Store.h"

/// Writes a value and makes the path to it. What stands in the way and is no object (servers send `[]` for an empty
/// one) becomes one; an index leads into a list that has it.
void putStore(const std::string& path, const Json::Value& value);

/// The stored list itself, to reorder or shorten it; null when there is no list at that path.
Json::Value* storedList(const std::string& path);

/// Takes the entries out of a stored list that have this number in a field.
void eraseFromStoredList(const std::string& path, const char* field, int64_t value);

/// Sorts a stored list in place by `key(JsonView)`; anything else at that path stays as it is.
template <class Key> void sortStoredList(const std::string& path, Sort order, Key key)
{
    if (Json::Value* list = storedList(path))
        exchangeSort(*list, order, [&](const Json::Value& entry) { return key(JsonView(entry)); });
}
