/*
 * Covers an area with a grid of equal sprites and resizes that grid with the area. A resize
 * removes the tiles outside the new grid and creates just the missing ones, going by the counts of
 * the last resize. The look that dress keeps is put on those late tiles too.
 */
#include "kv/Tiles.h"

#include <algorithm>

void Tiles::setContentSize(Size size)
{
    SpriteBatch::setContentSize(size);
    const float width = mPicture.rect.width, height = mPicture.rect.height;
    constexpr float kSmallest = 8; // a package may bring any frame
    if (std::min(width, height) < kSmallest)
        return;
    // An area 100 wide with tiles of 40 gets 2 + 2 = 4 columns.
    const int columns = static_cast<int>(size.width / width) + 2, rows = static_cast<int>(size.height / height) + 2;
    // Walks a copy, because removeChild changes the list of children.
    for (const Ref<Node>& tile : std::vector(children()))
        if (tile->position().x >= columns * width || tile->position().y >= rows * height)
            removeChild(tile);
    for (int row = 0; row < rows; ++row) {
        for (int column = row < mRows ? mColumns : 0; column < columns; ++column) {
            auto* tile = create<Sprite>(mPicture);
            tile->setAnchor(0, 0);
            tile->setPosition(column * width, row * height);
            addChild(tile);
            if (mLook) {
                tile->setOpacity(0);
                mLook(tile);
            }
        }
    }
    mColumns = columns;
    mRows = rows;
}

void Tiles::dress(const std::function<void(Node*)>& look)
{
    mLook = look;
    for (Node* tile : children())
        look(tile);
}
