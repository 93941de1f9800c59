#pragma once

#include "engine/Layer.h"

/// A window onto a larger container that the player drags.
///
/// Its one child is the container; `addChild` on the view adds to the container. The offset is the container's
/// position: (0, 0) shows the left and lower end. Setting offset or size never clamps and may come in either order.
class ScrollView : public Layer {
public:
    enum class Direction { Horizontal, Vertical, Both };

    ScrollView();
    bool init() override;

    Node* container() const { return mContainer; }
    void setContainer(Node* container);
    Size viewSize() const { return mViewSize; }
    void setViewSize(Size size);
    /// The container's size.
    Size contentSize() const;
    void setContentSize(Size size) override;

    Point offset() const;
    virtual void setOffset(Point offset);
    void setOffset(Point offset, float seconds);
    /// The offsets that show the upper right and the lower left end.
    Point lowestOffset() const;
    Point highestOffset() const;

    Direction direction() const { return mDirection; }
    void setDirection(Direction direction) { mDirection = direction; }
    void setBounces(bool bounces) { mBounces = bounces; }
    void setClips(bool clips) { mClips = clips; }
    /// How far the content follows the finger.
    void setDragFactor(float factor) { mDragFactor = factor; }
    /// Told inside the call that moves the content.
    void setOnScroll(const Callback<ScrollView*>& callback) { mOnScroll = callback; }

    bool isDragging() const { return mDragging; }
    /// The touch under way has moved more than a tap does.
    bool isTouchMoved() const { return mTouchMoved; }
    /// The view's box in the window's points.
    Rect worldBox() const;

    using Node::addChild;
    void addChild(Node* child, int z, int tag) override;
    void removeAllChildren(bool cleanUp = true) override;

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;
    void onExit() override;
    void visit(Renderer& renderer, const Transform& parent, const Shade& shade) override;

protected:
    /// What happens once the finger is lifted: glides on, then settles within the ends.
    virtual void settle();
    virtual void settleTick(float dt);
    /// The end nearest to where the content stands; content smaller than the view goes back to where code last put it.
    Point settledOffset() const;
    void moveContent(Point offset);

    std::vector<Weak<Touch>> mTouches;
    Point mScrollDistance;
    bool mDragging = false;
    bool mTouchMoved = false;

private:
    Ref<Node> mContainer;
    Size mViewSize { 200, 200 };
    Point mPlacedOffset;
    Direction mDirection = Direction::Both;
    Callback<ScrollView*> mOnScroll;
    float mDragFactor = 1;
    bool mBounces = true, mClips = true;
};
