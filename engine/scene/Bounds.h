#pragma once

#include "engine/scene/Geometry.h"

#include <algorithm>

/// The upright box around an area of that size, once it is moved, turned and scaled.
inline Rect boxOf(const Transform& transform, Size size)
{
    const Point corners[] = {transform({0, 0}), transform({size.width, 0}), transform({0, size.height}),
                             transform({size.width, size.height})};
    Point low = corners[0], high = corners[0];
    for (const Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
