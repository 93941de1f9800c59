#pragma once

#include "data/DataTable.h"

/// The names of what can be researched. Read when it is first asked.
class DataResearch : public DataTable<DataResearch>
{
public:
    static constexpr TableLayout kLayout{"DataResearch", "vqdata_research.xml", "ResearchData", "ResearchInfo", "ID"};

    DataResearch() { init(); }

    static DataText getNameById(int id) { return getDataById(id, "Name"); }
};
