#pragma once

#include "data/DataTable.h"

/// The classes of ships, each with its hyper ship.
class DataShipType : public DataTable<DataShipType>
{
public:
    static constexpr TableLayout kLayout{"DataShipType", "vqdata_shiptype.xml", "shiptypedata", "shiptypeinfo", "id"};

    static int getShipTypeNum() { return file().count(); }
    /// The class that this hyper ship belongs to.
    static DataText getDataByHyperID(int hyperShipId, const std::string& field)
    {
        return file().known(file().record(hyperShipId, "hid"), field);
    }
    static int getUpkeepEnergyById(int id) { return numberOf(file().record(id), "energy"); }

    /// The part of a fleet's capacity that whole ships can use: the largest multiple of one ship's energy.
    static int calMaxEnergy(int unit, int total) { return unit ? static_cast<int>(total - int64_t{total} % unit) : 0; }
};
