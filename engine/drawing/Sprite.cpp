/*
 * Draws one frame, a cut-out of a texture, as a quad that fills the node's content size. Each
 * change of picture ends in the setFrame() that takes a Frame, and that also gives the node the
 * frame's size until setContentSize() is called for the first time; from then on a new picture is
 * stretched to the size given.
 */
#include "engine/drawing/Sprite.h"

#include "engine/drawing/Renderer.h"
#include "engine/services/Log.h"

Sprite::Sprite()
{
    setCanFade(true);
    setAnchor(0.5f, 0.5f);
}

Sprite::Sprite(const std::string& path) : Sprite()
{
    setImage(path);
}

Sprite::Sprite(const Frame& frame) : Sprite()
{
    setFrame(frame);
}

Sprite* Sprite::ofFrame(const std::string& frameName)
{
    Sprite* sprite = create<Sprite>();
    sprite->setFrame(frameName);
    return sprite;
}

void Sprite::setImage(const std::string& path)
{
    if (path.empty())
        setFrame(Frame{});
    else
        setWholeTexture(textures().load(path));
}

void Sprite::setFrame(const std::string& frameName)
{
    const Frame frame = frames().find(frameName);
    if (frame || frameName.empty())
        setFrame(frame);
    else
        logLine("No loaded sheet has the picture %s", frameName.c_str());
}

void Sprite::setFrame(const Frame& frame)
{
    mFrame = frame;
    // The call goes to Node itself, since the override would set mOwnSize and later pictures would
    // no longer bring their size.
    if (!mOwnSize)
        Node::setContentSize(frame.rect.size());
}

void Sprite::setTexture(Texture* texture)
{
    if (!texture)
        return;
    if (mFrame && !mFrame.isWhole())
        mFrame.texture = texture;
    else
        setWholeTexture(texture);
}

void Sprite::setWholeTexture(Texture* texture)
{
    if (texture)
        setFrame(Frame::whole(texture));
}

void Sprite::setContentSize(Size size)
{
    mOwnSize = true;
    Node::setContentSize(size);
}

void Sprite::setFlipped(bool x, bool y)
{
    mFlipX = x;
    mFlipY = y;
}

void Sprite::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    if (!mFrame)
        return;
    Rect rect = mFrame.rect;
    // A negative width counts from the far edge: x 10 and width 30 become x 40 and width -30.
    if (mFlipX)
        rect = {rect.x + rect.width, rect.y, -rect.width, rect.height};
    if (mFlipY)
        rect = {rect.x, rect.y + rect.height, rect.width, -rect.height};
    renderer.quad(*mFrame.texture, rect, {0, 0, contentSize().width, contentSize().height}, world, shade, mBlend);
}
