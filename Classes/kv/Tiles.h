#pragma once

#include "engine/drawing/SpriteBatch.h"

#include <functional>

/// Tiles of one picture that cover an area, beyond its right and upper edge. They go along when its size changes.
class Tiles : public SpriteBatch
{
public:
    explicit Tiles(const Frame& picture) : SpriteBatch(picture.texture), mPicture(picture) {}
    void setContentSize(Size size) override;
    /// Does this to each tile, and to those that a larger area will need, which begin unseen.
    void dress(const std::function<void(Node*)>& look);

private:
    Frame mPicture;
    int mColumns = 0, mRows = 0;
    std::function<void(Node*)> mLook;
};
