#include "warprocess/actors/VeskWarEntityCamera.h"

#include "engine/scene/Director.h"
#include "warprocess/actors/VeskWarEntityActor.h"

namespace
{
constexpr float kFarZoomAtFirst = 0.35f;
constexpr float kZoomAtStart = 0.45f;
constexpr float kFollowZoom = 1.0f;
constexpr float kZoomRate = 0.2f; // share of the way that is covered in a frame
constexpr float kPositionRate = 0.17f;

/// Of the window as it is now.
Point middle()
{
    return {windowSize().width / 2 - 35, windowSize().height / 2 - 9};
}

void place(Node* node, Point position, float scale)
{
    if (!node)
        return;
    node->setPosition(position);
    node->setScale(scale);
}
} // namespace

void VeskWarEntityCamera::resetEntity()
{
    mFastForward = false;
    mWarContainer = mBackground = mOverlay = nullptr;
    mHalfSize = mOffset = {};
    mZoom = mFarZoom = kFarZoomAtFirst;
    clearAllTargetEntity();
}

void VeskWarEntityCamera::setNodeBackgroundContainer(Node* node)
{
    mBackground = node;
    if (node)
        node->setAnchor(0.5f, 0.5f);
}

void VeskWarEntityCamera::setNodeOverlayContainer(Node* node)
{
    mOverlay = node;
    if (node)
        node->setAnchor(0.5f, 0.5f);
}

void VeskWarEntityCamera::setNodeWarContainer(Node* node)
{
    mWarContainer = node;
    if (!node)
        return;
    node->setAnchor(0.5f, 0.5f);
    mZoom = kZoomAtStart;
    mHalfSize = {node->contentSize().width / 2, node->contentSize().height / 2};
    node->hanging().size = {}; // the fleets stand where this size has them
    mOffset = middle();
    place(node, middle(), mZoom);
}

void VeskWarEntityCamera::setTransform(float x, float y)
{
    mOffset = {x, y};
    place(mWarContainer, middle() + mOffset, mZoom);
    place(mBackground, middle() + mOffset * (mZoom * 0.1f), 1 - (1 - mZoom) * 0.3f);
    place(mOverlay, middle() + mOffset * (mZoom * 2), 2 * (1 - (1 - mZoom) * 1.2f));
}

void VeskWarEntityCamera::addFollowTargetEntity(VeskWarEntityActor* actor)
{
    removeFollowTargetEntity(actor); // one that asks again is the last again
    mTargets.push_back(actor);
}

void VeskWarEntityCamera::removeFollowTargetEntity(VeskWarEntityActor* actor)
{
    std::erase(mTargets, actor);
}

void VeskWarEntityCamera::beginExtent()
{
    mLeft = windowSize().width;
    mRight = 0;
}

void VeskWarEntityCamera::widenExtent(float left, float right)
{
    mLeft = std::min(mLeft, left);
    mRight = std::max(mRight, right);
}

void VeskWarEntityCamera::updateCamera(bool holdFarView)
{
    Point offset;
    const bool follows = hasFollowTarget() && !mFastForward;
    if (follows) {
        const VeskWarEntityActor* target = mTargets.back();
        offset = (mHalfSize - Point{target->getPositionFollowX(), target->getPositionFollowY()}) * mZoom;
    }
    mZoom += kZoomRate * ((follows ? kFollowZoom : mFarZoom) - mZoom);
    setTransform(mOffset.x + kPositionRate * (offset.x - mOffset.x),
                 mOffset.y + kPositionRate * (offset.y - mOffset.y));
    if (mRight <= mLeft || holdFarView) // with no fleet left the view stays
        return;
    // The camera looks at the middle of the field, also when one side has lost its outer fleets.
    const float reach = std::max(mHalfSize.x - mLeft, mRight - mHalfSize.x);
    mFarZoom = std::min(1.0f, windowSize().width / (2 * reach));
}
