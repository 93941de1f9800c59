#pragma once

#include "engine/scene/Node.h"

class VeskWarEntityActor;

/// Moves and zooms the battle field: toward the actor it follows, or back to where every fleet is in sight. The layers
/// behind and before the field move along at other rates, for depth.
class VeskWarEntityCamera : public Object
{
public:
    VeskWarEntityCamera() { resetEntity(); }
    void resetEntity();

    void setNodeBackgroundContainer(Node* node);
    void setNodeOverlayContainer(Node* node);
    void setNodeWarContainer(Node* node);
    void setTransform(float x, float y);

    /// The last one added is followed.
    void addFollowTargetEntity(VeskWarEntityActor* actor);
    void removeFollowTargetEntity(VeskWarEntityActor* actor);
    void clearAllTargetEntity() { mTargets.clear(); }
    bool hasFollowTarget() const { return !mTargets.empty(); }

    float getZoomScale() const { return mZoom; }
    float getFarZoom() const { return mFarZoom; }
    void setFastForward(bool on) { mFastForward = on; }

    /// Each frame the living fleets say where they are; the far view takes them all in.
    void beginExtent();
    void widenExtent(float left, float right);
    /// `holdFarView`: the far zoom stays as it is.
    void updateCamera(bool holdFarView = false);

private:
    Ref<Node> mWarContainer, mBackground, mOverlay;
    std::vector<VeskWarEntityActor*> mTargets; // the manager owns them, and empties this before they go
    Point mHalfSize, mOffset;
    float mZoom = 0, mFarZoom = 0;
    float mLeft = 0, mRight = 0;
    bool mFastForward = false;
};
