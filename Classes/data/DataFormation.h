#pragma once

#include "data/DataTable.h"

#include <map>
#include <vector>

namespace veskformation
{
/// One cell of a formation's grid.
struct FormationPosition {
    int32_t x = 0;
    int32_t y = 0;
    bool operator==(const FormationPosition&) const = default;
};
} // namespace veskformation

/// The battle formations and the cells that their fleets take.
class DataFormation : public DataTable<DataFormation>
{
public:
    static constexpr TableLayout kLayout{"DataFormation", "vqdata_formation.xml", "formationdata", "formationinfo",
                                         "id"};

    static int getFormationCount() { return file().count(); }
    /// The code of a formation's n-th position; no entry past the end.
    static DataText getPosition(int id, int n);
    /// A formation's cells in their order. They stay where they are as long as the table lives.
    static const std::vector<veskformation::FormationPosition>& getFormationPosition(const std::string& id);
    static const std::vector<veskformation::FormationPosition>& getFormationPosition(int id);

private:
    std::map<int, std::vector<veskformation::FormationPosition>> mCells;
};
