/*
 * Joins a system's fixed XML data with the player's state from the stored C13001 reply. of()
 * copies id, level and status into the record, while module stocks are read from the store at each
 * call and so stay current.
 */
#include "system/SystemRecord.h"

#include "bases/Reward.h"
#include "core/OwnEmpire.h"
#include "core/Store.h"
#include "data/DataItem.h"
#include "data/Terms.h"

// A system that is not in the player's list keeps the record's default index, level and status. A
// negative level is raised to 0.
SystemRecord SystemRecord::of(const pugi::xml_node& data)
{
    SystemRecord system{data, numberOf(data, "id")};
    const JsonView states = store("C13001.ht_system");
    for (int index = 0; index < states.size(); ++index) {
        const JsonView state = states.at(index);
        if (state("id").integer() == system.id)
            return {data, system.id, index, std::max(state("level").integer(), 0), state("status").integer()};
    }
    return system;
}

bool SystemRecord::isLocked() const
{
    return ownLevel() < numberOf(data, "limit_lv");
}

// A cooling system always counts down, an active one only if its type is 3; neither does before it
// is built.
bool SystemRecord::isCounting() const
{
    constexpr int kLasting = 3;
    return isBuilt() && (status == kCooling || (status == kActive && numberOf(data, "system_type") == kLasting));
}

std::string SystemRecord::timePath() const
{
    // Built from the position in the server's list, not the id, so it only fits a system that of()
    // found there.
    return format("C13001.ht_system.%d.time", index);
}

pugi::xml_node SystemRecord::levelEntry() const
{
    return childByKey(data.child("system_leveldatas"), "system_leveldata", "lv", level);
}

int SystemRecord::moduleItem(int kind) const
{
    // Kinds count from 0 but the fields from 1: kind 0 reads part_item_1.
    return numberOf(data, format("part_item_%d", kind + 1));
}

int SystemRecord::modulesOwned(int kind) const
{
    return static_cast<int>(itemsIn(store("C13001.inventory"), moduleItem(kind)));
}

int SystemRecord::modulesNeeded() const
{
    const pugi::xml_node entry = levelEntry();
    // A level without an entry needs 1 module of each kind.
    return entry ? numberOf(entry, "up_part_num") : 1;
}

bool SystemRecord::hasAllModules() const
{
    // Every kind needs the same number, so with 4 needed, stocks of 4, 4, 4, 4 and 3 are not
    // enough.
    for (int kind = 0; kind < kModuleKinds; ++kind)
        if (modulesOwned(kind) < modulesNeeded())
            return false;
    return true;
}

std::string systemPicture(int id)
{
    return format("img/icon/system_img_%d.png", id);
}

std::string systemIcon(int id)
{
    return format("img/icon/system_icon_%d.png", id);
}

std::string identifiedPicture(int module)
{
    constexpr int kIdentifiedOffset = 10;
    // Module 31 would show the picture of item 41; an id that is not valid falls back to item 0.
    return DataItem::getItemBigPath(DataItem::isVailedId(module) ? module + kIdentifiedOffset : 0);
}

int kindOfModule(int module)
{
    return DataItem::getDataById(module, "value").number();
}
