#pragma once

#include "engine/scene/Geometry.h"

#include <optional>
#include <string>
#include <vector>

class Node;
class ScrollView;

// Both put the cells into the view in place of what it held, whatever their anchors, and size the content to their real
// extent. A cell that is in the view already stays on stage; null cells are passed over.

struct Strip {
    int rows = 1; ///< a column is filled from the top before the next begins
    float gap = 8, rowGap = gap;
    float before = gap, after = 0; ///< the first and the last column
    std::optional<float> y = {};   ///< of the lowest row; else the rows stand in the middle of the view's height
    bool centred = false;          ///< a strip that is narrower than the view stands in its middle
    bool keepsPlace = false;       ///< stays where the view stands, as far as it reaches, in place of its left end
    bool firstOnTop = false;       ///< what hangs over a card's edge lies on the next one
};
/// Cards from left to right. They stand still when all of them show.
void placeStrip(ScrollView* view, const std::vector<Node*>& cells, const Strip& strip = {});

/// Where a strip stands, kept on the device between two visits; then place it with `keepsPlace`.
void storePlace(const ScrollView* view, const std::string& setting);
void restorePlace(ScrollView* view, const std::string& setting);

/// Glides from the strip's left end until the cell and `margin` behind it are in sight, if they aren't there already.
void scrollToCell(ScrollView* view, const Node* cell, float margin, float seconds);

struct Rows {
    float gap = 0;
    float above = 0, below = 0; ///< the first and the last row
    std::optional<float> x = 0; ///< of their left edges; without it each stays as far to the right as it is
    bool keepsPlace = false;    ///< stays as far below the top as it was, where a redraw would show the top
};
/// Rows that hang from the top of the view, the first one uppermost.
void placeRows(ScrollView* view, const std::vector<Node*>& rows, const Rows& how = {});
/// A grid's rows: so many cells side by side in each.
std::vector<Node*> rowsOf(const std::vector<Node*>& cells, size_t columns, float gap);
