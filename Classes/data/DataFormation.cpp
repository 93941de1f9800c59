/*
 * Reads a formation's position codes from its record and turns them into grid cells, which are
 * worked out once per id and then kept in the table.
 */
#include "data/DataFormation.h"

using veskformation::FormationPosition;

DataText DataFormation::getPosition(int id, int n)
{
    const pugi::xml_node positions = file().record(id).child("positiondata");
    if (!positions)
        return kLayout.unknown;
    const pugi::xml_node position = childAt(positions, "position", n);
    return position ? position.child_value() : DataText();
}

/// Codes count along the rows from the front. The rows up to 19 begin one cell late, the last one doesn't.
static FormationPosition cellOf(int code)
{
    // Code 1 becomes 2 and gives x 1, y 2; code 21 stays and gives x 2, y 0. The sum is 64 bits
    // wide, as the largest int plus one would overflow.
    const int64_t place = code >= 20 && code <= 29 ? code : code + int64_t{1};
    return {static_cast<int>(3 - place % 10), static_cast<int>(2 - place / 10)};
}

const std::vector<FormationPosition>& DataFormation::getFormationPosition(const std::string& id)
{
    return getFormationPosition(DataText(id).number());
}

const std::vector<FormationPosition>& DataFormation::getFormationPosition(int id)
{
    // An id without positions keeps an empty list too, so its record isn't read again.
    const auto [entry, isNew] = getInstance()->mCells.try_emplace(id);
    if (isNew)
        for (const pugi::xml_node& position : file().record(id).child("positiondata").children("position"))
            entry->second.push_back(cellOf(DataText(position.child_value()).number()));
    return entry->second;
}
