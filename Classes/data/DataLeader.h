#pragma once

#include "data/DataTable.h"

/// The skills of heroes as leaders of a fleet.
class DataLeader : public DataTable<DataLeader>
{
public:
    static constexpr TableLayout kLayout{
        "DataLeader", "vqdata_heroleader.xml", "heroleaderdatas", "heroleaderdata", "id", "[unknown]"};

    static bool isLeaderSkill(int id) { return id > 3000; }
    static DataText getLeaderNameById(int id) { return getDataById(id, "name"); }
    static DataText getLeaderEffectById(int id) { return getDataById(id, "lead_effect"); }
    /// The first level that costs nothing more to raise.
    static int getLeaderMaxLevel(int id);
    static DataText getLeaderSpec(int id, int level, const std::string& field);
};
