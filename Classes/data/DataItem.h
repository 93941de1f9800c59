#pragma once

#include "data/DataTable.h"

/// The items of the inventory: names, descriptions, kinds and pictures.
class DataItem : public DataTable<DataItem>
{
public:
    static constexpr TableLayout kLayout{"DataItem", "vqdata_item.xml", "itemlistdata", "iteminfo", "id"};

    static bool isVailedId(int id) { return file().record(id); }
    static bool isVailedIdwithType(int id, int type) { return hasNumber(id, "type", type); }
    static bool isVailedIdwithAttribute(int id, int attribute) { return hasNumber(id, "attribute", attribute); }

    static DataText getNameById(int id) { return getDataById(id, "name"); }

    /// The item's small picture, or a neutral one.
    static std::string getItemPath(int id);
    /// The item's large picture, or a neutral one.
    static std::string getItemBigPath(int id);

private:
    static bool hasNumber(int id, const char* field, int value);
};
