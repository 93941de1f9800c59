/*
 * Answers questions about an item from two sources: its traits come from the item table by id, the
 * owned amount from the stored record C14000. keepInventory replaces that record, so the amounts
 * are as fresh as the last reply stored.
 */
#include "store/inventory/Item.h"

#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "data/DataItem.h"

#include <algorithm>
#include <map>

// field reads id, so id has to stay declared before type and attribute in the struct.
Item::Item(int id) : id(id), type(field("type").number()), attribute(field("attribute").number()) {}

DataText Item::field(const std::string& name) const
{
    return DataItem::getDataById(id, name);
}

int64_t Item::owned() const
{
    return itemsIn(store("C14000.inventory"), id);
}

bool Item::isOnlyDescribed() const
{
    constexpr int kTypes[] = {1, 2, 3, 10, 13, 14};
    // Chips with an attribute of 10 or less are also only described.
    return std::ranges::count(kTypes, type) > 0 || (type == kChip && !isSkillChip());
}

bool Item::needsMaterials() const
{
    return !field("need_item_id1").empty() || !field("need_item_id2").empty() || !field("need_item_id3").empty();
}

void keepInventory(const JsonView& records)
{
    std::map<int, Json::Value> byId;
    // Of two records with the same id the later one wins, and the map hands them back in ascending
    // order.
    for (const JsonView record : records)
        byId[record("id").integer()] = record.json();
    Json::Value kept;
    // Set to an array at once, so that an empty inventory is stored as an empty list and not as
    // null.
    kept["inventory"] = Json::arrayValue;
    for (auto& [id, record] : byId)
        kept["inventory"].append(std::move(record));
    storeTree()["C14000"] = std::move(kept);
}
