/*
 * Removes from upright quads what later opaque areas hide. add gathers the covers in rising order,
 * which the binary search in cut relies on to find the first one with a higher number than the
 * quad. From there cutFrom splits the quad around each worthwhile cover and hands the pieces on to
 * the covers that remain. A quad that is wholly hidden appends nothing.
 */
#include "engine/drawing/Occlusion.h"

#include <algorithm>
#include <cmath>

namespace
{
/// Smaller covers save less than the cutting costs.
constexpr float kLeastArea = 100 * 100;
/// A quad is cut up only when that spares so many pixels.
constexpr float kLeastGain = 40 * 40;

/// The part of an upright quad that lies in the box.
Quad partOf(const Quad& quad, const PixelBox& box)
{
    const Corner &from = quad[0], &to = quad[2];
    Quad part = quad;
    for (Corner& corner : part) {
        corner.x = std::clamp(corner.x, box.left, box.right);
        corner.y = std::clamp(corner.y, box.top, box.bottom);
        // An edge from x 0 to 200 with u from 0 to 1, clamped to 50, gets u 0.25. Neither side can
        // be 0 here, as cutFrom asks for a hidden area first.
        corner.u = std::lerp(from.u, to.u, (corner.x - from.x) / (to.x - from.x));
        corner.v = std::lerp(from.v, to.v, (corner.y - from.y) / (to.y - from.y));
    }
    return part;
}
} // namespace

PixelBox PixelBox::around(const Quad& quad)
{
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    return {left, top, right, bottom};
}

PixelBox PixelBox::within(const PixelBox& other) const
{
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
            std::min(bottom, other.bottom)};
}

float PixelBox::area() const
{
    return right > left && bottom > top ? (right - left) * (bottom - top) : 0;
}

bool isUpright(const Quad& quad)
{
    return quad[0].y == quad[1].y && quad[1].x == quad[2].x && quad[2].y == quad[3].y && quad[3].x == quad[0].x;
}

void Occlusion::add(size_t number, const PixelBox& box)
{
    // Rounded inwards, so a pixel that is covered only in part never counts as hidden: 10.4 to
    // 200.6 becomes 11 to 200.
    const PixelBox whole{std::ceil(box.left), std::ceil(box.top), std::floor(box.right), std::floor(box.bottom)};
    if (whole.area() >= kLeastArea)
        mCovers.push_back({number, whole});
}

void Occlusion::cut(size_t number, const Quad& quad, std::vector<Quad>& seen) const
{
    cutFrom(std::ranges::upper_bound(mCovers, number, {}, &Cover::number), quad, seen);
}

void Occlusion::cutFrom(Position cover, const Quad& quad, std::vector<Quad>& seen) const
{
    const PixelBox all = cover == mCovers.end() ? PixelBox{} : PixelBox::around(quad);
    for (; cover != mCovers.end(); ++cover) {
        const PixelBox hidden = all.within(cover->box);
        // Holds for slanted quads too, because their whole bounding box is covered.
        if (hidden == all)
            return;
        if (hidden.area() < kLeastGain || !isUpright(quad))
            continue;
        // Strips above, left, right and below, without overlap, so nothing is drawn twice. A cover
        // from 100 to 200 in a quad from 0 to 300, both ways, leaves 300x100, 100x100, 100x100 and
        // 300x100.
        for (const PixelBox& rest : {PixelBox{all.left, all.top, all.right, hidden.top},
                                     PixelBox{all.left, hidden.top, hidden.left, hidden.bottom},
                                     PixelBox{hidden.right, hidden.top, all.right, hidden.bottom},
                                     PixelBox{all.left, hidden.bottom, all.right, all.bottom}})
            if (rest.area() > 0)
                cutFrom(cover + 1, partOf(quad, rest), seen);
        return;
    }
    seen.push_back(quad);
}
