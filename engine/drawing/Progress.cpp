/*
 * Shows a share of a picture by drawing only that part of its frame through the renderer. Setting
 * a sprite copies frame, blend and size, so drawing reads nothing from the sprite itself. Each
 * draw turns the percentage into a share above 0 and up to 1, then cuts either one rectangle or a
 * fan of triangles. Both work in a unit square with y up and flip y for the texture, whose y runs
 * down.
 */
#include "engine/drawing/Progress.h"

#include "engine/drawing/Renderer.h"

#include <numbers>

namespace
{
constexpr float kTurn = 2 * std::numbers::pi_v<float>;

/// Clockwise from straight up, 0..kTurn.
float angleOf(Point way)
{
    // With x and y swapped, zero lies straight up and angles grow clockwise: (1, 0) gives a
    // quarter turn, (-1, 0) gives -90° and so 270°.
    const float angle = std::atan2(way.x, way.y);
    return angle < 0 ? angle + kTurn : angle;
}

/// Where a ray from a point within the unit square leaves it.
Point rim(Point from, float angle)
{
    const Point way{std::sin(angle), std::cos(angle)};
    // An axis along which the ray hardly moves answers 2, longer than any way through the square,
    // so the other axis decides and nothing is divided by zero.
    auto reach = [](float at, float step) { return std::abs(step) < 1e-6f ? 2 : (step > 0 ? 1 - at : -at) / step; };
    return from + way * std::min(reach(from.x, way.x), reach(from.y, way.y));
}
} // namespace

Progress::Progress()
{
    setCanFade(true);
    setAnchor(0.5f, 0.5f);
}

Progress::Progress(Sprite* sprite, Kind kind) : Progress()
{
    mKind = kind;
    setSprite(sprite);
}

void Progress::setSprite(Sprite* sprite)
{
    mFrame = sprite ? sprite->frame() : Frame{};
    if (!sprite)
        return;
    mBlend = sprite->blend();
    setContentSize(sprite->contentSize());
}

void Progress::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    // Written as a negation so that a percentage that is not a number draws nothing either.
    if (!mFrame || !(mPercent > 0))
        return;
    const float part = std::min(mPercent / 100, 1.0f);
    // A full pie is the whole picture, which one quad shows; with a share of 1 the bar ignores
    // midpoint and change rate.
    if (mKind == Kind::Bar || part == 1)
        drawBar(renderer, part, world, shade);
    else
        drawPie(renderer, part, world, shade);
}

void Progress::drawBar(Renderer& renderer, float part, const Transform& world, const Shade& shade) const
{
    // The shown part grows evenly around its midpoint, and is pushed back where that would leave the picture.
    auto start = [](float middle, float length) { return std::max(0.0f, std::min(middle - length / 2, 1 - length)); };
    // At a share of 0.25 and a rate of (1, 0), the width is 0.25 and the height stays 1. A
    // midpoint of 0.5 then starts it at 0.375, one of 0 at 0.
    const float width = 1 - mChangeRate.x * (1 - part), height = 1 - mChangeRate.y * (1 - part);
    const float x = start(mMidpoint.x, width), y = start(mMidpoint.y, height);
    const Rect& rect = mFrame.rect;
    const Size size = contentSize();
    renderer.quad(
        *mFrame.texture,
        {rect.x + x * rect.width, rect.y + (1 - y - height) * rect.height, width * rect.width, height * rect.height},
        {x * size.width, y * size.height, width * size.width, height * size.height}, world, shade, mBlend);
}

void Progress::drawPie(Renderer& renderer, float part, const Transform& world, const Shade& shade) const
{
    // Worked out clockwise in a unit square; a reversed pie is its mirror image.
    auto mirrored = [&](Point p) { return mReversed ? Point{1 - p.x, p.y} : p; };
    auto vertex = [&](Point unit) -> Renderer::Vertex {
        const Point p = mirrored(unit);
        const Rect& rect = mFrame.rect;
        return {{p.x * contentSize().width, p.y * contentSize().height},
                {rect.x + p.x * rect.width, rect.y + (1 - p.y) * rect.height}};
    };
    // Kept off the edges, the centre sees the four corners at rising angles, which the loop below
    // relies on. It is mirrored here and again in each vertex, so it ends up where the midpoint
    // was set.
    const Point centre = mirrored({std::clamp(mMidpoint.x, 0.001f, 0.999f), std::clamp(mMidpoint.y, 0.001f, 0.999f)});
    Point last{centre.x, 1};
    auto sliceTo = [&](Point next) {
        const Renderer::Vertex slice[] = {vertex(centre), vertex(std::exchange(last, next)), vertex(next)};
        renderer.triangles(*mFrame.texture, slice, world, shade, mBlend);
    };
    // Half a pie around the middle passes the corners at 45° and 135°, then closes at the rim at
    // 180°: three triangles.
    for (const Point corner : {Point{1, 1}, Point{1, 0}, Point{0, 0}, Point{0, 1}})
        if (angleOf(corner - centre) < part * kTurn)
            sliceTo(corner);
    sliceTo(rim(centre, part * kTurn));
}
