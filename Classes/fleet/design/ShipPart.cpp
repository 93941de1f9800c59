/*
 * Builds ShipPart records by joining the game's part tables with the stored lists of what the
 * empire has. ownedParts() walks a whole table and partById() looks for one id; both hand the id
 * and the stored entry to described(), which fills the common fields and leaves the rest to the
 * function for that slot. For weapons, armour and engines the figures of a stored entry go before
 * those of the table. The slot number picks the table and the stored list throughout.
 */
#include "fleet/design/ShipPart.h"

#include "core/Format.h"
#include "data/DataArmor.h"
#include "data/DataDevice.h"
#include "data/DataEngine.h"
#include "data/DataWeapon.h"
#include "data/Terms.h"

#include <algorithm>

namespace
{
/// The devices of these types take their figures from the server.
constexpr int kFirstResearchedType = 3000, kLastResearchedType = 3999;

/// A field of a part's table; the devices' table writes the three common ones in lower case.
DataText field(int slot, int id, const std::string& name)
{
    switch (slot) {
    case kWeaponSlot:
        return DataWeapon::getDataById(id, name);
    case kArmorSlot:
        return DataArmor::getDataById(id, name);
    case kEngineSlot:
        return DataEngine::getDataById(id, name);
    default:
        return DataDevice::getDataById(id, name == "Name" ? "name" : name == "Lv" ? "lv" : name);
    }
}

// ownedParts() counts the rows up until this gives a text that tests false, which ends its walk
// through the table.
DataText idAt(int slot, int row)
{
    switch (slot) {
    case kWeaponSlot:
        return DataWeapon::getDataByStep(row, "ID");
    case kArmorSlot:
        return DataArmor::getDataByStep(row, "ID");
    case kEngineSlot:
        return DataEngine::getDataByStep(row, "ID");
    default:
        return DataDevice::getDataByStep(row, "id");
    }
}

JsonView storedList(int slot)
{
    return store(partKindOf(slot).reply).at(partKindOf(slot).list);
}

ByWeapon tableFigures(int slot, int id)
{
    return {field(slot, id, "Bm").number(), field(slot, id, "Ms").number(), field(slot, id, "Ft").number(),
            field(slot, id, "Cn").number()};
}

int64_t rounded(float value)
{
    return static_cast<int64_t>(std::clamp(value + 0.5, -1e9, 1e9));
}

/// A weapon that the empire doesn't list gains as much from research as the first one that it does.
int64_t estimatedAttack(int id, float attackFactor)
{
    const int damage = field(kWeaponSlot, id, "DmgC").number();
    const JsonView first = storedList(kWeaponSlot).at(0);
    const auto plain = static_cast<float>(field(kWeaponSlot, first("id").integer(), "DmgC").real());
    // The gain from research is a quotient by this figure, so 0 can't be used.
    if (plain == 0)
        return damage;
    // With 200 in the table, and the first listed weapon at 120 against 100 in its own table row,
    // this gives 200 * 1.2 = 240; a hull factor of 1.5 makes that 360.
    return rounded(static_cast<float>(damage) * (static_cast<float>(first("damage").integer()) / plain) * attackFactor);
}

void describeWeapon(ShipPart& part, const JsonView& owned, float attackFactor)
{
    // One choice for each figure: the stored value under `key` when the empire lists the weapon,
    // else the table's `column`.
    const auto figure = [&](const char* key, const char* column) {
        return owned.exists() ? owned(key).integer() : field(kWeaponSlot, part.id, column).number();
    };
    part.weaponKind = field(kWeaponSlot, part.id, "Type1").number();
    part.attack = owned.exists() ? rounded(static_cast<float>(owned("damage").integer()) * attackFactor)
                                 : estimatedAttack(part.id, attackFactor);
    part.accuracy = figure("accuracy", "Acc");
    part.range = figure("range", "range");
    part.rate = figure("rate", "time");
}

void describeArmor(ShipPart& part, const JsonView& owned)
{
    part.healthPercent = owned.exists() ? owned("health").integer() : field(kArmorSlot, part.id, "Hp").number();
    part.resist = owned.exists() ? byWeapon(owned("resist")) : tableFigures(kArmorSlot, part.id);
}

void describeEngine(ShipPart& part, const JsonView& owned)
{
    part.speed = owned.exists() ? owned("speed").integer() : field(kEngineSlot, part.id, "Spd").number();
    part.evasion = owned.exists() ? byWeapon(owned("dodge")) : tableFigures(kEngineSlot, part.id);
    for (int64_t& evasion : part.evasion)
        evasion += part.speed;
}

void describeDevice(ShipPart& part, const JsonView& owned)
{
    const auto column = [&](const std::string& name) { return field(kFirstDevice, part.id, name); };
    const int type = column("type").number();
    const bool researched = type >= kFirstResearchedType && type <= kLastResearchedType;
    // Only researched types read the stored values; for other devices they stay 0 and the table
    // alone counts.
    const ByWeapon values = researched ? byWeapon(owned("data")) : ByWeapon{};
    part.description = column("desc");
    part.healthPercent = column("hp").number();
    part.speed = column("speed").number();
    for (size_t i = 0; i < values.size(); ++i) {
        const std::string kind = kWeaponKinds[i];
        // A cell that starts with a value placeholder takes the stored figure for this weapon
        // kind; the number inside the placeholder isn't read. With stored values of 5, 8, 0 and 0,
        // such a cell for the second kind gives 8.
        const auto filledIn = [&](const DataText& text) {
            return text.starts_with("{{value") ? values[i] : text.number();
        };
        part.attackPercent[i] = column("dmg_" + kind).number();
        part.moreAccuracy[i] = column("acc_" + kind).number();
        part.resist[i] = filledIn(column("rss_" + kind));
        part.evasion[i] = filledIn(column("eva_" + kind));
        // Placeholders in the text count from 1 and the array from 0, so {{value1}} gets
        // values[0].
        if (researched)
            part.description = replaceString(part.description, format("{{value%zu}}", i + 1), values[i]);
    }
}

ShipPart described(int slot, int id, const JsonView& owned, float attackFactor)
{
    ShipPart part;
    // The describe functions look up their columns by part.id, so it is set before they run.
    part.id = id;
    part.name = partName(slot, id);
    part.level = field(slot, id, "Lv");
    if (slot == kWeaponSlot)
        describeWeapon(part, owned, attackFactor);
    else if (slot == kArmorSlot)
        describeArmor(part, owned);
    else if (slot == kEngineSlot)
        describeEngine(part, owned);
    else
        describeDevice(part, owned);
    return part;
}
} // namespace

const PartKind& partKindOf(int slot)
{
    static constexpr PartKind kKinds[] = {
        {"A05200", "//_content/equipment_weapon.php", "C05200", "weapon_list", "title_select_weapon", 412},
        {"A05300", "//_content/equipment_armor.php", "C05300", "armor_list", "title_select_armor", 413},
        {"A05400", "//_content/equipment_engine.php", "C05400", "engine_list", "title_select_engine", 414},
        {"A05500", "//_content/equipment_device.php", "C05500", "device_list", "title_select_device", 415},
    };
    // Slots 4, 5 and 6 give rows 0, 1 and 2; all other numbers share the devices' row 3.
    return kKinds[slot >= kWeaponSlot && slot <= kEngineSlot ? slot - kWeaponSlot : 3];
}

std::string partName(int slot, int id)
{
    return field(slot, id, "Name");
}

std::string partIcon(int slot, int id)
{
    switch (slot) {
    case kWeaponSlot:
        return Terms::getEquipWeaponIconPath(id);
    case kArmorSlot:
        return Terms::getEquipArmorIconPath(id);
    case kEngineSlot:
        return Terms::getEquipEngineIconPath(id);
    case kHullSlot:
        return Terms::getResearchIconPath(id);
    default:
        return Terms::getEquipDeiveIconPath(id);
    }
}

std::vector<ShipPart> ownedParts(int slot, float attackFactor)
{
    std::vector<ShipPart> parts;
    // The table is the outer loop and so gives the result its order. Listed ids that the table
    // lacks are left out, and an id listed twice comes out twice.
    for (int row = 0; const DataText id = idAt(slot, row); ++row)
        for (const JsonView owned : storedList(slot))
            if (owned("id").integer() == id.number())
                parts.push_back(described(slot, id.number(), owned, attackFactor));
    return parts;
}

ShipPart partById(int slot, int id, float attackFactor)
{
    // Stays a view that doesn't exist if the list lacks the id, which sends the describe functions
    // to the tables.
    JsonView found;
    for (const JsonView owned : storedList(slot))
        if (owned("id").integer() == id)
            found = owned;
    return described(slot, id, found, attackFactor);
}
