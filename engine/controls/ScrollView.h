#pragma once

#include "engine/scene/Layer.h"

/// A window onto a larger container that the player drags.
///
/// Its one child is the container; `addChild` on the view adds to the container. The offset is the container's
/// position: (0, 0) shows the left and lower end. Setting offset or size never clamps and may come in either order.
class ScrollView : public Layer
{
public:
    enum class Direction { Horizontal, Vertical, Both, None };

    ScrollView();

    Node* container() const { return mContainer; }
    void setContainer(Node* container);
    Size viewSize() const { return mViewSize; }
    void setViewSize(Size size);
    /// The container's size.
    Size contentSize() const { return mContainer->contentSize(); }
    void setContentSize(Size size) override { mContainer->setContentSize(size); }

    Point offset() const { return mContainer->position(); }
    /// Ends any motion; the content stays there until the player drags it.
    virtual void setOffset(Point offset);
    void setOffset(Point offset, float seconds);
    /// The offsets that show the upper right and the lower left end.
    Point lowestOffset() const;
    Point highestOffset() const { return {}; }

    Direction direction() const { return mDirection; }
    void setDirection(Direction direction) { mDirection = direction; }
    bool bounces() const { return mBounces; }
    void setBounces(bool bounces) { mBounces = bounces; }
    void setClips(bool clips) { mClips = clips; }
    /// How far the content follows the finger.
    void setDragFactor(float factor) { mDragFactor = factor; }
    /// Told inside the call that moves the content.
    void setOnScroll(const Callback<ScrollView*>& callback) { mOnScroll = callback; }

    /// A finger lies on the view.
    bool isDragging() const { return mDragging; }
    /// The touch under way has moved more than a tap does.
    bool isTouchMoved() const { return mTouchMoved; }
    /// The view's box in the window's points.
    Rect worldBox() const;

    using Node::addChild;
    void addChild(Node* child, int z, int tag) override { mContainer->addChild(child, z, tag); }
    void removeChild(Node* child, bool cleanUp = true) { mContainer->removeChild(child, cleanUp); }
    void removeAllChildren(bool cleanUp = true) override { mContainer->removeAllChildren(cleanUp); }

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;
    /// A scroll view sees each drag that begins on something inside it.
    bool followsTouchesOf(const Layer* swallower) const override { return swallower->isInside(this); }
    bool wheelTurned(Point at, Point way) override;
    void onExit() override;
    void visit(Renderer& renderer, const Transform& parent, const Shade& shade) override;

    // --- For what lies in scroll views, or belongs to one (`own`) without lying in it ---
    /// The nearest view around a node, or null.
    static ScrollView* around(const Node* node);
    /// The point of the window lies on the node, and within the views around it.
    static bool showsAt(Point world, const Node* node, const ScrollView* own = nullptr, float margin = 0);
    /// The player drags a view around the node, so that the touch is no tap.
    static bool isDraggedAround(const Node* node, const ScrollView* own = nullptr);

protected:
    /// Once the last finger is lifted: glides on, then settles within the ends.
    virtual void settle();
    virtual void settleTick(float dt);
    /// The end nearest to where the content stands; content smaller than the view goes back to where code last put it.
    Point settledOffset() const { return withinEnds(offset()); }
    /// How far a view that bounces may be pulled beyond its ends.
    Point bounceInset() const { return {mViewSize.width * 0.2f, mViewSize.height * 0.2f}; }
    void moveContent(Point offset);

    std::vector<Weak<Touch>> mTouches; // those on the view; only a single one drags it
    Point mScrollDistance;             // of the last move
    bool mDragging = false;
    bool mTouchMoved = false;

private:
    Point alongDirection(Point way) const;
    Point withinEnds(Point offset) const;
    void stopMotion();
    void speedTick(float dt);
    void animationTick(float dt);
    void sampleSpeed(float dt);
    void drawSeen(Renderer& renderer, Node* group, const Transform& parent, const Shade& shade);

    Ref<Node> mContainer;
    Size mViewSize{200, 200};
    Point mPlacedOffset;
    Direction mDirection = Direction::Both;
    Callback<ScrollView*> mOnScroll;
    float mDragFactor = 1;
    bool mBounces = true, mClips = true;

    Point mSpeed;     // points a second
    Point mUnsampled; // moved since the last frame
    Point mFrom, mTo; // of the motion that code has started
    float mElapsed = 0, mDuration = 0;
    bool mAnimating = false;
};
