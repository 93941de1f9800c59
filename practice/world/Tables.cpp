/*
 * Loads the XML data files on first use, keeps them in memory and finds records by id or shop
 * code; a lookup without a match gives an empty node.
 */
#include "practice/world/Tables.h"

#include "engine/services/Log.h"

pugi::xml_node Tables::file(const std::string& name)
{
    const auto known = mFiles.find(name);
    if (known != mFiles.end())
        return known->second.document_element();
    // The entry exists before loading, so a missing file is logged once and then counts as empty.
    pugi::xml_document& document = mFiles[name];
    if (!document.load_file((mFolder + "/" + name + ".xml").c_str()))
        logLine("The practice galaxy misses the data file %s.xml", name.c_str());
    return document.document_element();
}

pugi::xml_node Tables::record(const std::string& name, int64_t id)
{
    std::map<int64_t, pugi::xml_node>& records = mRecords[name];
    // The index is built at the first lookup; of two records with one id the first counts.
    if (records.empty())
        for (const pugi::xml_node& record : file(name).children())
            if (const pugi::xml_node key = record.child("id") ? record.child("id") : record.child("ID"))
                records.emplace(key.text().as_llong(), record);
    const auto found = records.find(id);
    return found != records.end() ? found->second : pugi::xml_node();
}

pugi::xml_node Tables::article(int64_t code)
{
    for (const pugi::xml_node& group : file("vqdata_market").children())
        for (const pugi::xml_node& article : group.child("subitems").children())
            if (number(article, "code") == code)
                return article;
    return {};
}
