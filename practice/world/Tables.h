#pragma once

#include <pugixml.hpp>

#include <map>
#include <string>

/// The game's own data files: what the practice galaxy names, costs and grants is looked up where the client looks it
/// up.
class Tables
{
public:
    explicit Tables(std::string folder) : mFolder(std::move(folder)) {}

    /// The root element of a data file: file("vqdata_item").
    pugi::xml_node file(const std::string& name);

    /// The record with this id, whichever way the file spells "id".
    pugi::xml_node record(const std::string& name, int64_t id);

    /// An article of the shop, in whichever group it stands.
    pugi::xml_node article(int64_t code);

private:
    std::string mFolder;
    std::map<std::string, pugi::xml_document> mFiles;
    std::map<std::string, std::map<int64_t, pugi::xml_node>> mRecords;
};

inline int64_t number(const pugi::xml_node& record, const char* field)
{
    return record.child(field).text().as_llong();
}

inline std::string text(const pugi::xml_node& record, const char* field)
{
    return record.child(field).text().get();
}

/// Among the forms of a special hero or tron, the one that players of a level are shown.
inline pugi::xml_node formFor(const pugi::xml_node& forms, int level)
{
    pugi::xml_node form = forms.first_child();
    while (form.next_sibling() && number(form, "max_level") < level)
        form = form.next_sibling();
    return form;
}

/// The first of some records with this number in a field; empty when there is none.
template <class Rows> pugi::xml_node rowWith(const Rows& rows, const char* field, int64_t value)
{
    for (const pugi::xml_node& row : rows)
        if (row.child(field) && number(row, field) == value)
            return row;
    return {};
}
