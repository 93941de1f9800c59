#pragma once

#include "data/DataTable.h"

/// The modules of star systems and what their levels bring.
class DataSystem : public DataTable<DataSystem>
{
public:
    static constexpr TableLayout kLayout{"DataSystem", "vqdata_system.xml", "system_datas", "system_data", "id"};

    static DataText getDataByID(int id, const std::string& field) { return getDataById(id, field); }
    static pugi::xml_node getXmlNodeByID(int id) { return file().record(id); }
    static DataText getDataByIDLevel(int id, int level, const std::string& field);
};
