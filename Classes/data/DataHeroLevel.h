#pragma once

#include "data/DataTable.h"

/// The experience that each hero level takes. Level 200 is the last one.
class DataHeroLevel : public DataTable<DataHeroLevel>
{
public:
    static constexpr TableLayout kLayout{
        "DataHeroLevel", "vqdata_herolevel.xml", "heroleveldata", "herolevelinfo", "level", "[unknown]"};

    /// The total experience at which a level begins.
    static DataText getLevelMinExp(int level);
    /// The total experience at which the next level begins.
    static DataText getLevelMaxExp(int level);
    /// The experience from this level to the next.
    static DataText getRequireExp(int level);

private:
    static constexpr int kLastLevel = 200;

    /// The level's entry, or that of the last level when it comes first.
    static pugi::xml_node entry(int level);
};
