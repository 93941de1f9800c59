/*
 * Lays out cells in a scroll view, as a strip of columns or as rows from the top. placeStrip and
 * placeRows both let hold swap the view's children, then place the cells by their bounding boxes
 * and set content size and offset. rowsOf packs cells into row nodes that placeRows can take. An x
 * offset of 0 shows a strip's left end, and a negative one looks further right.
 */
#include "bases/Lists.h"

#include "engine/controls/ScrollView.h"
#include "engine/services/Settings.h"

#include <algorithm>
#include <unordered_set>

namespace
{
Size extentOf(const Node* cell)
{
    const Rect box = cell->boundingBox();
    return {box.width, box.height};
}

// Shifts the cell by the distance between its box's corner and the wanted one, so the anchor
// doesn't matter: a cell at 50 whose box starts at 30 moves to 20 for corner 0.
void putCornerAt(Node* cell, Point corner)
{
    const Rect box = cell->boundingBox();
    cell->setPosition(cell->position() + corner - Point{box.x, box.y});
}

/// Leaves exactly these cells in the view, and gives those that exist.
std::vector<Node*> hold(ScrollView* view, std::vector<Node*> cells)
{
    std::erase(cells, nullptr);
    const std::unordered_set<const Node*> wanted(cells.begin(), cells.end());
    // Walks a copy, since removeChild changes the list of children.
    for (const Ref<Node>& child : std::vector(view->container()->children()))
        if (!wanted.contains(child.get()))
            view->removeChild(child);
    for (Node* cell : cells)
        if (cell->parent() != view->container())
            view->addChild(cell);
    return cells;
}
} // namespace

void placeStrip(ScrollView* view, const std::vector<Node*>& cells, const Strip& strip)
{
    if (!view)
        return;
    const std::vector<Node*> held = hold(view, cells);
    const size_t rows = static_cast<size_t>(std::max(strip.rows, 1));
    const Size window = view->viewSize();
    float rowHeight = 0;
    for (const Node* cell : held)
        rowHeight = std::max(rowHeight, extentOf(cell).height);
    // With 2 rows of height 100, a rowGap of 8 and a window 300 high, above is 108, the lower row
    // starts at (300 - 108 - 100) / 2 = 46 and the upper one at 154.
    const float above = static_cast<float>(rows - 1) * (rowHeight + strip.rowGap);
    const float lowest = strip.y.value_or((window.height - above - rowHeight) / 2);

    float left = 0, right = 0;
    for (size_t i = 0; i < held.size(); ++i) {
        // right is the furthest edge so far, so a new column clears the widest cell before it.
        if (i % rows == 0)
            left = i == 0 ? strip.before : right + strip.gap;
        putCornerAt(held[i], {left, lowest + above - static_cast<float>(i % rows) * (rowHeight + strip.rowGap)});
        right = std::max(right, left + extentOf(held[i]).width);
        held[i]->hanging().corner.y = strip.y ? 0 : 0.5f;
        if (strip.firstOnTop)
            held[i]->setZ(static_cast<int>(held.size() - i));
    }
    // A strip 1000 wide in a window of 600 has free = -400, and a kept place of -700 is clamped to
    // that. The test for free > 0 below keeps the clamp's bounds in order.
    const float width = right + strip.after, free = window.width - width;
    const float place = strip.keepsPlace ? view->offset().x : 0;
    view->setContentSize({width, window.height});
    const float share = strip.centred ? 0.5f : 0; // of the free room lies on the left, in a wider window too
    view->container()->hanging().corner.x = share;
    view->setOffset({free > 0 ? free * share : std::clamp(place, free, 0.0f), 0});
    view->setBounces(free < 0);
}

void storePlace(const ScrollView* view, const std::string& setting)
{
    if (view)
        settings().setNumber(setting, static_cast<int>(view->offset().x));
}

void restorePlace(ScrollView* view, const std::string& setting)
{
    if (view)
        view->setOffset({static_cast<float>(settings().number(setting)), 0});
}

void scrollToCell(ScrollView* view, const Node* cell, float margin, float seconds)
{
    // A cell at 900, 100 wide, with a margin of 20 in a view of 600 gives 420, so the view glides
    // to -420. Without a cell nothing moves.
    const float beyond = cell ? cell->position().x + cell->contentSize().width + margin - view->viewSize().width : 0;
    if (beyond > 0)
        view->setOffset({-std::trunc(beyond), 0}, seconds);
}

void placeRows(ScrollView* view, const std::vector<Node*>& rows, const Rows& how)
{
    if (!view)
        return;
    const Size window = view->viewSize();
    // How far the top was scrolled away, read before the content gets its new height: offset -300,
    // content 1000 and window 600 give 100.
    const float scrolled = how.keepsPlace ? view->offset().y + view->contentSize().height - window.height : 0;
    const std::vector<Node*> held = hold(view, rows);
    // One gap is taken off in advance, because the loop adds one after the last row too.
    float total = how.above + how.below - how.gap;
    for (const Node* row : held)
        total += extentOf(row).height + how.gap;
    // At least the window's height, so that a few rows still hang from the top and the lowest
    // offset never exceeds 0.
    const float height = std::max(total, window.height);

    float y = height - how.above;
    for (Node* row : held) {
        y -= extentOf(row).height;
        putCornerAt(row, {how.x.value_or(row->boundingBox().x), y});
        row->hanging().corner.y = 1;
        y -= how.gap;
    }
    view->setContentSize({window.width, height});
    view->setOffset({0, std::clamp(window.height - height + scrolled, window.height - height, 0.0f)});
}

std::vector<Node*> rowsOf(const std::vector<Node*>& cells, size_t columns, float gap)
{
    std::vector<Node*> rows;
    for (size_t i = 0; i < cells.size(); ++i) {
        // columns must be at least 1, as it divides here.
        if (i % columns == 0)
            rows.push_back(create<Node>());
        Node* row = rows.back();
        // The row's width so far tells where the next cell starts: after 100 with a gap of 8, at
        // 108.
        const Size cell = extentOf(cells[i]), filled = row->contentSize();
        const float left = i % columns == 0 ? 0 : filled.width + gap;
        putCornerAt(cells[i], {left, 0});
        row->addChild(cells[i]);
        row->setContentSize({left + cell.width, std::max(filled.height, cell.height)});
    }
    return rows;
}
