#pragma once

#include "data/DataTable.h"

/// The weapons a ship can carry.
class DataWeapon : public DataTable<DataWeapon>
{
public:
    static constexpr TableLayout kLayout{"DataWeapon", "vqdata_weapon.xml", "WeaponData", "WeaponInfo", "ID"};
};
