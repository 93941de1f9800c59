#pragma once

#include "data/DataTable.h"

/// The armour a ship can carry.
class DataArmor : public DataTable<DataArmor>
{
public:
    static constexpr TableLayout kLayout{"DataArmor", "vqdata_armor.xml", "ArmorData", "ArmorInfo", "ID"};
};
