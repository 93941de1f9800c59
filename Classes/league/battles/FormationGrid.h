#pragma once

#include "engine/scene/Geometry.h"

/// A cell of a league formation: the column along a row, and the row from -1 to 1.
struct GridCell {
    int x = 0, y = 0;
};

/// The `index`-th cell of the `row`-th list, both from 0. An opponent stands turned by half a circle.
inline GridCell gridCellOf(int row, int index, bool own)
{
    const GridCell cell{index - (row == 1 ? 2 : 1), 1 - row};
    return own ? cell : GridCell{-cell.x, -cell.y};
}

inline float calFleetPositionX(GridCell cell)
{
    return 270 + 146.0f * static_cast<float>(cell.x) + 79.799995f * static_cast<float>(cell.y);
}

inline float calFleetPositionY(GridCell cell)
{
    return 40 - 33.0f * static_cast<float>(cell.x) + 78.0f * static_cast<float>(cell.y);
}

inline Point placeOf(GridCell cell)
{
    return {calFleetPositionX(cell), calFleetPositionY(cell)};
}
