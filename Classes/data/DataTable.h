#pragma once

#include "data/DataFiles.h"
#include "data/DataText.h"
#include "engine/services/Log.h"

#include <memory>

/// How a table's file is built: records under a root, each found by a number that its key element holds.
struct TableLayout {
    const char* table; // the class that answers from it
    const char* file;
    const char* root;
    const char* record;
    const char* key;
    const char* unknown = "unknown"; // what a lookup answers for what the file doesn't have
};

/// One file of records. The first record that fits answers; the server decides every rule, this only explains them.
class TableFile
{
public:
    explicit TableFile(const TableLayout& layout) : mLayout(layout) {}

    bool load() { return loadXmlDoc(mDocument, mLayout.file); }

    pugi::xml_node root() const { return mDocument.child(mLayout.root); }
    auto records() const { return root().children(mLayout.record); }
    pugi::xml_node record(int id) const { return record(id, mLayout.key); }
    pugi::xml_node record(int id, const char* key) const { return childByKey(root(), mLayout.record, key, id); }
    pugi::xml_node recordAt(int n) const { return childAt(root(), mLayout.record, n); }
    int count() const { return countChildren(root(), mLayout.record); }

    /// A field of a record, or the table's word for "unknown" when either is missing.
    DataText known(const pugi::xml_node& record, const std::string& field) const
    {
        const pugi::xml_node found = record.child(field.c_str());
        return found ? found.child_value() : mLayout.unknown;
    }

    /// The same for an entry whose fields may be left out: a missing field is empty.
    DataText text(const pugi::xml_node& entry, const std::string& field) const
    {
        return entry ? textOf(entry, field) : mLayout.unknown;
    }

    /// Walks all records with this id until one of them has what is looked for.
    template <class Find> pugi::xml_node search(int id, Find find) const
    {
        for (const pugi::xml_node& one : records())
            if (numberOf(one, mLayout.key) == id)
                if (const pugi::xml_node found = find(one))
                    return found;
        return {};
    }

private:
    TableLayout mLayout;
    pugi::xml_document mDocument;
};

/// The base of all static tables. A table is its layout, `static constexpr TableLayout kLayout`, and its own lookups:
///     class DataWeapon : public DataTable<DataWeapon> { ... };
///     DataWeapon::getDataById(id, "Name")
template <class Table> class DataTable
{
public:
    /// Empty until `init` has read the file.
    static Table* getInstance()
    {
        if (!instance())
            instance().reset(new Table);
        return instance().get();
    }

    static void destroyInstance()
    {
        if (!instance())
            logLine("%s.h function:%s line:%d", Table::kLayout.table, __func__, __LINE__);
        instance().reset();
    }

    /// Reads the file again, in the language of the moment.
    bool init() { return mFile.load(); }

    static DataText getDataById(int id, const std::string& field) { return file().known(file().record(id), field); }

    /// By position in the file, from 0; no entry past the end, so that screens can walk the table.
    static DataText getDataByStep(int n, const std::string& field) { return textOf(file().recordAt(n), field); }

    static DataText getErrorMsg(const std::string& code)
    {
        const pugi::xml_node found = file().root().child("error").child(("error" + code).c_str());
        return found ? found.child_value() : "unknown error";
    }

protected:
    DataTable() : mFile(Table::kLayout) {}

    static const TableFile& file() { return getInstance()->mFile; }

private:
    static std::unique_ptr<Table>& instance()
    {
        static std::unique_ptr<Table> table;
        return table;
    }

    TableFile mFile;
};
