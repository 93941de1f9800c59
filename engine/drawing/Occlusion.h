#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

/// As the graphics library takes it: pixels from the upper left, and shares of a page.
struct Corner {
    float x, y;
    uint32_t color;
    float u, v;
};

/// A triangle has its last corner twice.
using Quad = std::array<Corner, 4>;

/// In pixels from the upper left.
struct PixelBox {
    float left = 0, top = 0, right = 0, bottom = 0;

    static PixelBox around(const Quad& quad);
    PixelBox within(const PixelBox& other) const;
    float area() const;
    bool operator==(const PixelBox&) const = default;
};

/// Its first side is level, its second plumb.
bool isUpright(const Quad& quad);

/// The large opaque areas of one picture. What lies under a popup's panel is most of a screen, several times over, and
/// needn't be drawn.
class Occlusion
{
public:
    void clear() { mCovers.clear(); }
    /// Hides this much of all quads before the one with that number; numbers come in rising order.
    void add(size_t number, const PixelBox& box);
    /// Appends what is still to be seen of the quad with that number.
    void cut(size_t number, const Quad& quad, std::vector<Quad>& seen) const;

private:
    struct Cover {
        size_t number;
        PixelBox box;
    };
    using Position = std::vector<Cover>::const_iterator;
    void cutFrom(Position cover, const Quad& quad, std::vector<Quad>& seen) const;

    std::vector<Cover> mCovers;
};
