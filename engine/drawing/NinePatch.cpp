/*
 * Draws a picture as three by three fields of which the corners keep their size. A new picture
 * passes through setFrame, which derives insets and size from it until setInsets or setContentSize
 * has fixed them. draw then works out four lines per axis, in the picture and in the node, for the
 * renderer's grid.
 */
#include "engine/drawing/NinePatch.h"

#include "engine/drawing/Renderer.h"
#include "engine/services/Log.h"

namespace
{
/// Where the three strips of a side begin and end. Corners that don't fit shrink together.
Renderer::Lines strips(float length, float first, float last)
{
    const float fit = first + last > length ? length / (first + last) : 1;
    // With a length of 100 and corners of 80 and 120, fit is 0.5 and the lines are 0, 40, 40, 100.
    // The max keeps rounding from crossing the middle ones.
    return {0, first * fit, std::max(first * fit, length - last * fit), length};
}
} // namespace

NinePatch::NinePatch()
{
    setCanFade(true);
    setAnchor(0.5f, 0.5f);
}

NinePatch::NinePatch(const std::string& path) : NinePatch()
{
    setImage(path);
}

NinePatch::NinePatch(const std::string& path, Insets insets) : NinePatch(path)
{
    setInsets(insets);
}

NinePatch* NinePatch::ofFrame(const std::string& frameName)
{
    const Frame frame = frames().find(frameName);
    if (!frame)
        logLine("No loaded sheet has the picture %s", frameName.c_str());
    NinePatch* patch = create<NinePatch>();
    patch->setFrame(frame);
    return patch;
}

void NinePatch::setImage(const std::string& path)
{
    Texture* texture = textures().load(path);
    if (texture || path.empty())
        setFrame(Frame::whole(texture));
}

void NinePatch::setFrame(const Frame& frame)
{
    mFrame = frame;
    if (!mOwnInsets) {
        const Size third = frame.rect.size() * (1 / 3.0f);
        mInsets = {third.width, third.height, third.width, third.height};
    }
    if (!mOwnSize)
        Node::setContentSize(frame.rect.size());
}

void NinePatch::setInsets(Insets insets)
{
    mOwnInsets = true;
    mInsets = insets;
}

void NinePatch::setContentSize(Size size)
{
    mOwnSize = true;
    Node::setContentSize(size);
}

void NinePatch::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    const Size size = contentSize();
    if (!mFrame || !(size.width > 0 && size.height > 0))
        return;
    const Rect& rect = mFrame.rect;
    Renderer::Lines u = strips(rect.width, mInsets.left, mInsets.right);
    Renderer::Lines v = strips(rect.height, mInsets.bottom, mInsets.top);
    const Renderer::Lines x = strips(size.width, u[1], u[3] - u[2]), y = strips(size.height, v[1], v[3] - v[2]);
    // Comes after x and y, which need u[1] and v[1] as plain corner sizes. v is turned over
    // because the strips count from the bottom edge, the picture's rows from the top.
    for (size_t i = 0; i < 4; ++i) {
        u[i] += rect.x;
        v[i] = rect.y + rect.height - v[i];
    }
    renderer.grid(*mFrame.texture, x, y, u, v, world, shade, mBlend);
}
