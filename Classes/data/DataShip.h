#pragma once

#include "data/DataTable.h"

/// The ships a player can build.
class DataShip : public DataTable<DataShip>
{
public:
    static constexpr TableLayout kLayout{"DataShip", "vqdata_ship.xml", "ShipData", "ShipInfo", "ID"};

    static pugi::xml_node getNodeById(int id) { return file().record(id); }
    /// The ship's class, 0 when unknown.
    static int getTypeByShipId(int id) { return numberOf(file().record(id), "type"); }
    static bool isHyper(int id) { return numberOf(file().record(id), "hyper") == 1; }
};
