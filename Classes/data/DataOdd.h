#pragma once

#include "data/DataTable.h"

/// The chances behind random results, as the screens show them.
class DataOdd : public DataTable<DataOdd>
{
public:
    static constexpr TableLayout kLayout{"DataOdd", "vqdata_odd.xml", "odd_systems", "odd_system", "id"};

    static pugi::xml_node getOddNode(int id) { return file().record(id); }
    /// The chance of one outcome in percent.
    static float getOddPercent(const pugi::xml_node& system, int value);
};
