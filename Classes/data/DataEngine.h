#pragma once

#include "data/DataTable.h"

/// The engines a ship can carry.
class DataEngine : public DataTable<DataEngine>
{
public:
    static constexpr TableLayout kLayout{"DataEngine", "vqdata_engine.xml", "EngineData", "EngineInfo", "ID"};
};
