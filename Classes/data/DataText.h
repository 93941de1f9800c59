#pragma once

#include <pugixml.hpp>

#include <string>

/// A text out of a data file. False when the file has no such entry at all; reads as a number where it holds one.
class DataText : public std::string
{
public:
    DataText() = default;
    DataText(std::string text) : std::string(std::move(text)), mFound(true) {}
    DataText(const char* text) : std::string(text ? text : ""), mFound(text) {}

    explicit operator bool() const { return mFound; }

    /// The digits it begins with, 0 when there are none.
    int number() const;
    double real() const;

private:
    bool mFound = false;
};

/// A record's field: no entry when there is no record, empty when the record lacks the field.
DataText textOf(const pugi::xml_node& record, const std::string& field);
int numberOf(const pugi::xml_node& record, const std::string& field);

/// The n-th child with this name, from 0.
pugi::xml_node childAt(const pugi::xml_node& list, const char* name, int n);
int countChildren(const pugi::xml_node& list, const char* name);

/// The first child with this name whose key element reads as this number.
pugi::xml_node childByKey(const pugi::xml_node& list, const char* name, const char* key, int value);
/// The same for keys that are compared as they are written.
pugi::xml_node childByKey(const pugi::xml_node& list, const char* name, const char* key, const std::string& value);
